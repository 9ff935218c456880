# The stones of the city's viaduct. They are large and worn, and hardly differ in tone, so that the wall is calm from afar and rich from close by.
from ground import surface
from kit import *

BAY, MIDDLE = 8, 4
FACE = 6.3  # the depth of the wall
HALF = 2.5  # of an opening
UPPER, LOWER = (-1.5, -4.55), (-6.9, -10.4)  # crown and floor
DEEP = (-13, -17), (-19.6, -24.4)  # the flat ones below
LIGHTS = (0, .54), (-8, .34), (-14, .26), (DEEPEST, .18)  # height, tone: light falls on the wall from above, and leaves its foot in calm shade

WALL, TRIM = "viaduct", "viaduct2"  # masonry, and dressed stones such as those of piers and arches
LAMP, REACH = -2.1, 2.9  # a pier's lamp: the height of the place that it lights most, and how far its light reaches
LONG = BAY / 6  # of a stone
COURSES = *(2.6 - .65 * k for k in range(17)), -9.1, -10.4, -11.7, -13, -14.3  # a level road hides the first four
DEEP_COURSES = -14.3, -16.4, -18.4, -20.6, -23, -26
if PLAIN:
    COURSES = 2.6, -1.3, UPPER[1], -7.8, DEEPEST
polish(viaduct=.02, viaduct2=.02)  # nobody sees it: it only keeps out the patches that grass and earth have
BRIGHT.update((WALL, TRIM))  # a course may be close to the road on one hill, and far below it on another


def light(z):
    """Of the wall at this height."""
    for (high, above), (low, below) in zip(LIGHTS, LIGHTS[1:]):
        if z >= low:
            return min(below + (above - below) * (z - low) / (high - low), LIGHTS[0][1])


def light_between(high, low):
    """On one stone. The lowest ones of a plain wall are as light as what shows of them."""
    return light((high + max(low, -14.3)) / 2)


def lamplit(x, z, tone):
    """By day it is the same to the eye."""
    far = math.hypot(min(x, BAY - x), .8 * (z - LAMP)) / REACH
    return tone + (.98 - tone) * max(1 - far, 0) ** 1.1


def block(left, low, right, high):
    """A stone's corners from the lower left one on, against the clock."""
    return [(left, low), (right, low), (right, high), (left, high)]


def stones(colour, blocks, back=-.03, worn=.08, is_flush=False, has_sides=True, **kw):
    """blocks: for each its corners, how far its face stands out, and its tone. back: where its edges end. worn: how broad they are; 0 for stones
    without any. At the tile's ends, a stone goes on in the next one. is_flush: a wall's
    stones lie in one plane, or one would see through the joints from the side. Only their lower and their right edge are dark: that draws every joint.
    has_sides: of small ones that stand out, only the slope down to the wall is seen."""
    def build(b):
        tones = b.verts.layers.float.new("tone")

        def row(corners, out, tone):
            points = [b.verts.new((x, -FACE - out, z)) for x, z in corners]
            for point, (x, z) in zip(points, corners):
                point[tones] = lamplit(x, z, max(tone, .02))
            return points

        for corners, out, tone in blocks:
            if PLAIN or not worn:
                b.faces.new(row(corners, out, tone))
                continue
            if is_flush:
                b.faces.new(row(lines := under_joints(corners, worn), 0, tone))
                for (x, z), (i, k), (to, end), (far, foot) in zip(corners, lines, corners[1:] + corners[:1], lines[1:] + lines[:1]):
                    if (x - i) * (end - z) or (z - k) * (to - x):
                        b.faces.new(row([(x, z), (to, end), (far, foot), (i, k)], 0, tone - .2))
                continue
            rows = [row(corners, back, tone - .09), row(face_of(corners, worn), out, tone)]
            if has_sides and out > .08 and corners[0][1] > LOWER[0]:  # it has sides, too
                rows.insert(1, row(corners, out - .6 * worn, tone - .04))
            b.faces.new(rows[-1])
            for k, (x, _) in enumerate(corners):
                if x not in (0, BAY) or corners[k - 1][0] != x:
                    for low, high in zip(rows, rows[1:]):
                        b.faces.new((low[k - 1], low[k], high[k], high[k - 1]))
    return part(mesh(build), colour, **kw)


def face_of(corners, worn):
    """What is left of it between its worn edges."""
    def towards(middle, place):
        return place + math.copysign(min(worn, abs(middle - place) / 2), middle - place)

    x, z = (sum(corner[i] for corner in corners) / len(corners) for i in (0, 1))
    return [(i if i in (0, BAY) else towards(x, i), towards(z, k)) for i, k in corners]


def under_joints(corners, worn):
    """What is left of a stone beside the joints on its right and below it."""
    right, foot = max(x for x, _ in corners), min(z for _, z in corners)
    return [(x - worn if x == right and x != BAY else x, z + worn if z == foot else z) for x, z in corners]


def laid(colour, blocks, pivot=MIDDLE, **kw):
    """In level courses, which the road cuts off."""
    stones(colour, blocks, pivot=(pivot, 0, 0), flags=(1, 1), **kw)


# The wall

def foundations():
    """Only the steepest climbs show these: large old stones, and one row of flat arches below the other."""
    own = random.Random(8)
    courses = list(enumerate(zip(DEEP_COURSES, DEEP_COURSES[1:])))
    for row, (high, low) in courses:
        ends = [0, *(BAY * (k + .5 * (row % 2)) / 3 + own.uniform(-.3, .3) for k in range(0 if row % 2 else 1, 3)), BAY]
        laid(WALL, [(block(left, low, right, high), 0, light(high) + own.uniform(-.07, .05)) for left, right in zip(ends, ends[1:])], worn=0)
    for x, left, right in ((0, 0, .6), (BAY, BAY - .6, BAY)):  # the feet of the piers
        laid(TRIM, [(block(left, low, right, high), .1, light(high) + (.04, .1)[row % 2]) for row, (high, low) in courses], x, worn=0)
    for crown, floor in DEEP:
        blind_arch(crown, floor)
    for left in (-.9, .08):  # somebody is at home in the upper one
        upright([(left + x, DEEP[0][1] + z) for x, z in block(0, .9, .82, 2.9)], "window", .08)


def blind_arch(crown, floor):
    def outline(r):
        return [(-r, floor), *((-r * math.cos(a), crown - HALF + r * math.sin(a)) for a in (math.pi * k / 6 for k in range(7))), (r, floor)]

    around = ((HALF + .45, light(crown) + .12), (HALF, light(crown)))
    surface(TRIM, [[(MIDDLE + x, FACE + .1, z, tone, MIDDLE) for x, z in outline(r)] for r, tone in around])
    upright(outline(HALF)[::-1], WALL, .05, shade=(.02, light(crown) - .2))


def upright(corners, colour, out, **kw):
    """A flat shape in the middle of the wall."""
    flat([(MIDDLE + x, -FACE - out, z) for x, z in corners], colour, pivot=(MIDDLE, 0, 0), flags=(0, 1), **kw)


def wall():
    """Courses around two openings, between two piers."""
    blocks, own = [], random.Random(3)
    for row, (high, low) in enumerate(zip(COURSES, COURSES[1:])):
        if PLAIN:  # with nothing behind them, they have to meet at their corners, also where the road cuts them off
            ends = range(0, BAY + 1, 2 if high > UPPER[1] else 4)
        else:
            long = LONG if high > LOWER[1] else 1.5 * LONG  # only climbs show the others
            ends = [0, *(long * (k + .5 * (row % 2)) + own.uniform(-.14, .14) for k in range(0 if row % 2 else 1, math.ceil(BAY / long))), BAY]
        for left, right in zip(ends, ends[1:]):
            corners = beside_openings(left, low, right, high)
            if corners:
                blocks.append((corners, -.06 if PLAIN else own.uniform(0, .03), light_between(high, low) + own.choice((-.03, -.01, 0, 0, .02, .03))))
    laid(WALL, blocks, worn=.12, is_flush=True)
    if not PLAIN:
        core()
        foundations()
        # It follows the road, which courses don't: so it begins behind them.
        surface(WALL, [[(x, FACE - .1, z, light(z)) for x in (0, BAY)] for z in (COURSES[-1] + 2.5, DEEPEST)])
    for x in (0, BAY):
        pier(x)
    cornice()
    lantern()


def core():
    """What the joints show, and stones where the road cuts through them."""
    behind, spring = FACE - .06, UPPER[0] - HALF
    above = [(x, behind, -.5, .4, 0) for x in range(BAY + 1)]
    surface(WALL, (above, [(x, behind, z, .3, MIDDLE) for x, z in ((0, spring), *vault(UPPER[0], .1), (BAY, spring))]))

    def strip(*lines):
        surface(WALL, [[(x, behind, z, light(z) - .12, MIDDLE) for x, z in line] for line in lines])

    left, right = MIDDLE - HALF - .1, MIDDLE + HALF + .1
    below, foot, spring = UPPER[1], COURSES[-1], LOWER[0] - HALF
    for x, end in ((0, left), (right, BAY)):
        strip([(x, UPPER[0] - HALF), (end, UPPER[0] - HALF)], [(x, below), (end, below)])
        strip([(x, spring), (end, spring)], [(x, foot), (end, foot)])
    strip([(0, below), (BAY, below)], [(0, spring), *vault(LOWER[0], .1), (BAY, spring)])


def beside_openings(left, low, right, high):
    """A stone's outline, cut to fit around the openings. Empty if nothing is left."""
    corners = block(left, low, right, high)
    for crown, floor in (UPPER,) if PLAIN else (UPPER, LOWER):
        if high > floor + .01 and low < crown:
            corners = cut_out(corners, crown - HALF)
    return corners


def cut_out(corners, spring):
    """Of an outline, what lies outside of an opening whose arch begins at this height."""
    r = HALF + (.14 if PLAIN else .1)  # few corners bring a plain one closer

    def up(x):
        return spring + (r * r - (x - MIDDLE) ** 2) ** .5 if abs(x - MIDDLE) < r else -math.inf

    def half(z):
        return r if z <= spring else max(r * r - (z - spring) ** 2, 0) ** .5

    path = []
    for (x, z), (to, end) in zip(corners, corners[1:] + corners[:1]):
        crossed = [(MIDDLE - half(z), z), (MIDDLE + half(z), z)][::1 if to > x else -1] if z == end else [(x, up(x))]
        path += [(x, z)] + [(i, k) for i, k in crossed if min(x, to) < i < max(x, to) or min(z, end) < k < max(z, end)]
    kept = [(x, z) for x, z in path if abs(x - MIDDLE) > half(z) - 1e-6]
    fitted = []
    for (x, z), (to, end) in zip(kept, kept[1:] + kept[:1]):  # along the arch, it is round
        fitted.append((x, z))
        i, k = (x + to) / 2, (z + end) / 2
        if abs(i - MIDDLE) < half(k) - .01 and k > spring:
            far = r / math.hypot(i - MIDDLE, k - spring)
            fitted.append((MIDDLE + (i - MIDDLE) * far, spring + (k - spring) * far))
    return fitted if len(kept) > 2 else []


def pier(x):
    """The half of one that belongs to this tile, with long and short stones in turn."""
    def half(wide, low, high):
        return block(x, low, x + wide, high) if x == 0 else block(x - wide, low, x, high)

    high = [z for z in COURSES if z > UPPER[1]]
    courses = (COURSES[0], LAMP, UPPER[1], COURSES[-1]) if PLAIN else [*high, *COURSES[len(high)::2]]  # few see the others
    rows = enumerate(zip(courses, courses[1:]))
    laid(TRIM, [(half((.5, .64)[row % 2], low, high), .16, light_between(high, low) + (.02, .07)[row % 2]) for row, (high, low) in rows], x)
    stones(TRIM, [(half(.74, -1, -.55), .26, .56)])


def cornice():
    """Small brackets carry it."""
    if not PLAIN:
        stones(TRIM, [(block(x - .17, -.86, x + .17, -.52), .17, .42) for x in (1.12 + .96 * k for k in range(7))], worn=.06, has_sides=False)


def lantern():
    """On the tile's first pier."""
    out = FACE + .5
    if PLAIN:
        flat([(x, -out, z) for x, z in ((-.13, -1.79), (.13, -1.79), (.19, -1.45), (-.19, -1.45))], "lamp")
        flat([(x, -out, z) for x, z in ((-.25, -1.45), (.25, -1.45), (0, -1.3))], "dark")
        return
    rod(.035, .5, (0, -FACE - .3, -1.28), "dark", "y", sides=6)
    rod(.13, .34, (0, -out, -1.62), "lamp", "z", r2=.19, sides=8, soft=True)
    rod(.25, .16, (0, -out, -1.39), "dark", "z", r2=.05, sides=8)


# Openings

def vault(crown, wider=0):
    """The outline of an arch from left to right."""
    r, steps = HALF + wider, 8 if PLAIN else 16 if crown == UPPER[0] else 10
    return [(MIDDLE - r * math.cos(a), crown - HALF + r * math.sin(a)) for a in (math.pi * k / steps for k in range(steps + 1))]


def sides(z, wider=0):
    return [(MIDDLE - HALF - wider, z), (MIDDLE + HALF + wider, z)]


def room(crown, floor, deep, jambs, back):
    """What is seen in an opening. jambs, back: a colour, and its tone above and below."""
    def built(line, depth, look, share=1):
        _, above, below = look
        return [(x, depth, z, share * (below + (above - below) * (z - floor) / (crown - floor)), MIDDLE) for x, z in line]

    def side(wider):
        arch = vault(crown, wider)
        if PLAIN:  # the left side looks away from most viewers
            return [*arch[len(arch) // 2:], (MIDDLE + HALF + wider, floor)]
        return [sides(floor)[0], *arch, sides(floor)[1]]

    arch, behind = vault(crown), FACE - deep
    front = side(.08 if PLAIN else 0)  # so a plain one leaves no gap beside the wall
    surface(jambs[0], [built(front, FACE, jambs), built(side(0), behind, jambs, .6)])
    # A plain one ends where the arch hides it: few large faces cost less than its outline.
    top = crown - .15 * deep
    end = [(MIDDLE + x, z) for x, z in ((-HALF, crown - 1.4), (-1.6, top), (1.6, top), (HALF, crown - 1.4))] if PLAIN else arch
    surface(back[0], (built(end, behind, back), built(sides(floor), behind, back)))
    surface(jambs[0], [built(sides(floor, wider), depth, jambs) for wider, depth in ((0, behind), (.15 if PLAIN else 0, FACE))])
    frame(crown, floor)


def painted_arch(crown, floor):
    """The plain sister of a room that only climbs show, with a window."""
    arch = [(2 * math.cos(a), crown - 2 + 2 * math.sin(a)) for a in (k * math.pi / 5 for k in range(6))]
    pane = [(-.8, floor + 1), (.8, floor + 1), (.8, floor + 2.6), (-.8, floor + 2.6)]
    for colour, corners, out in ((WALL, [(-2, floor), (2, floor), *arch], 0), ("window", pane, .03)):
        upright(corners, colour, out, shade=(.1, .1))


def bricks(crown, floor, deep):
    """Of a wall that closes an opening. They hardly differ, and are in its shade."""
    own, spring = random.Random(4), crown - HALF
    for row in range(0 if PLAIN else 7):
        low, high = floor + .44 * row, floor + .44 * row + .4
        half = max(HALF ** 2 - max(high - spring, 0) ** 2, 0) ** .5
        joints = [.9 * (k + .5 * (row % 2)) for k in range(-3, 4)]
        ends = [-half, *(x for x in joints if abs(x) < half - .2), half]
        for left, right in zip(ends, ends[1:]):
            if own.random() < .6:
                tone = light(low) - .12 + own.uniform(0, .06)
                upright(block(left + .03, low, right - .03, high), WALL, .02 - deep, shade=(tone, tone))


def frame(crown, floor):
    """Stones around an opening, with a taller one in the middle, and a sill."""
    count, spring, blocks = 5 if PLAIN else 11, crown - HALF, []
    for k in range(count):
        is_key = k == count // 2
        reach = HALF + (.66 if is_key else .46)
        around = [(HALF - .04, k), (HALF - .04, k + 1), (reach, k + 1), (reach, k)]
        corners = [(MIDDLE - r * math.cos(math.pi * turn / count), spring + r * math.sin(math.pi * turn / count)) for r, turn in around]
        blocks.append((corners, .3 if is_key else .22, light(crown) + (.05 if is_key else (-.01, .02)[k % 2])))
    for k in range(0 if PLAIN else 2):  # upright ones at its sides
        low, high = (floor + (spring - floor) * (k + share) / 2 for share in (0, 1))
        near, far = HALF - .04, HALF + (.46, .34)[k]
        blocks += [(block(MIDDLE + left, low, MIDDLE + right, high), .2, light(floor) + .06) for left, right in ((-far, -near), (near, far))]
    blocks.append((block(MIDDLE - 2.95, floor - .26, MIDDLE + 2.95, floor + .02), .36, light(floor) + .1))
    stones(TRIM, blocks, pivot=(MIDDLE, 0, 0), flags=(0, 1), worn=.07 if crown == UPPER[0] else 0)  # only climbs show the lower arch


# What hangs on the wall

def ivy():
    """It has come over the kerb, and hangs down between pier and arch. A plain wall has none: with so few corners, leaves look like shards."""
    own = random.Random(5)
    for x, length in () if PLAIN else ((.78, 1.5), (1.02, 2.5), (1.3, 1.9), (1.62, 1.2), (1.95, .8), (2.3, .5)):
        steps = round(length / .17)
        for k in range(steps):
            size = own.uniform(.2, .27) * (1 - .45 * k / steps)
            leaf(x + own.uniform(-.13, .13), -.24 - length * k / steps, size, own)


def leaf(x, z, size, own):
    """Its tip hangs down and away from the wall."""
    lean, tone = own.uniform(-.6, .6), own.uniform(.3, .62)
    turn = Matrix.Rotation(lean, 3, "Y") * size
    outline = [(0, -.3, -1), (.8, 0, .1), (.45, .2, .8), (-.45, .2, .8), (-.8, 0, .1)]
    corners = [Vector((x, -FACE - .3, z)) + turn @ Vector(corner) for corner in outline]
    flat(corners, own.choice(("cactus", "cactus", "pine")), shade=(tone - .12, tone), pivot=(x, 0, 0))


def pipe():
    """Rain runs down here from the road."""
    x = BAY - 1.02
    if PLAIN:
        flat([(x + side, -FACE - .14, z) for side, z in ((-.09, -12.9), (.09, -12.9), (.09, -.9), (-.09, -.9))], "iron", shade=(.2, .6))
        return
    rod(.09, 12, (x, -FACE - .14, -6.9), "iron", "z", sides=8, ends=False, shade=(.2, .6))
    box((.34, .26, .3), (x, -FACE - .14, -1.02), "iron", .05, segments=1, shade=(.4, .65))
