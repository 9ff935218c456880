# The city's ground: a street on a viaduct. A tile is one bay of it, 8 units along +x, with one arch above the other in its middle; height 0 is
# the driving line. The track bends it (see ground.py): the road and the middle of each pier follow the slope, and whatever belongs to an arch
# stays upright and round, as masons build it on any hill.
# blender -b -P viaduct.py -- <output folder>
import os, sys
sys.path.append(os.path.dirname(os.path.abspath(__file__)))
import archways
from ground import BACK, DARKEST, surface
from kit import *
from roadmarks import cover, crossing, hopscotch, painted, patch, rabbit

BAY, MIDDLE = 8, 4
FACE, DEEP = 6.3, 1.7  # the depth of the wall, and how deep its arches are
HALF = 2.5  # of an opening
UPPER, LOWER = (-1.5, -5.2), (-7, DEEPEST)  # crown and floor
NIGHT = -14  # here it gets as dark as at the foot
LIGHTS = (0, .56), (-3, .42), (-6.5, .14), (NIGHT, .04), (DEEPEST, .02)  # height, tone: the picture ends calmly below
WALL, STONE = "house3", "wall"
polish(house3=.02)  # nobody sees it: it only keeps out the patches that grass and earth have


def light(z):
    """Of the wall at this height."""
    for (high, above), (low, below) in zip(LIGHTS, LIGHTS[1:]):
        if z >= low:
            return below + (above - below) * (z - low) / (high - low)


def along(depth, height, step=1, *more):
    """Points from the tile's beginning to its end, which follow the road."""
    return [(x, depth, height, *more) for x in range(0, BAY + 1, step)]


def built(line, depth, tone):
    """Points of an arch from its outline (x, height): they stay upright with it."""
    return [(x, depth, z, tone(z), MIDDLE) for x, z in line]


def vault(crown, wider=0):
    """The outline of an arch from left to right."""
    r, steps = HALF + wider, 8 if PLAIN else 16
    return [(MIDDLE - r * math.cos(a), crown - HALF + r * math.sin(a)) for a in (math.pi * k / steps for k in range(steps + 1))]


def levels(crown, floor):
    """Heights of an opening's straight sides."""
    return [crown - HALF, *([NIGHT] if floor < NIGHT else []), floor]


def sides(z):
    return [(MIDDLE - HALF, z), (MIDDLE + HALF, z)]


# The wall

def wall():
    """It begins under the road: a hill opens the joints between the kerb's stones."""
    top = -.55 if PLAIN else -.03
    above = along(FACE, top, 2 if PLAIN else 1, light(top), 0)
    if not PLAIN:
        surface(WALL, (above, along(FACE, -.6, 1, light(-.6), 0)))
        above = along(FACE, -.6, 1, light(-.6), 0)
    for opening in (UPPER, LOWER):
        above = storey(above, *opening)


def storey(above, crown, floor):
    """What is around an opening, below a line. Returns its lower edge. The stones at the opening throw their shade no further than to a second line
    around it."""
    lines = [built(vault(crown, wider), FACE, light) for wider in ((0,) if PLAIN else (.5, 0))]
    heights = levels(crown, floor)
    if not PLAIN and floor > DEEPEST:
        heights.append(floor - .5)
    left = [[(0, FACE, z, light(z), 0), *built([(line[0][0], z) for line in lines], FACE, light)] for z in heights]
    right = [[(BAY - x, *more) for x, *more in line[::-1]] for line in left]
    surface(WALL, (above, [left[0][0], *lines[0], right[0][-1]]), lines)
    ends = len(levels(crown, floor))
    surface(WALL, left[:ends], right[:ends], [a + b for a, b in zip(left[ends - 1:], right[ends - 1:])])
    return left[-1] + right[-1]


def hollow(crown, floor, jambs, back):
    """What is seen in an opening. jambs, back: a colour, and its tone above and below."""
    def toned(look, share=1):
        _, above, below = look
        foot = max(floor, NIGHT)
        return lambda z: share * (below + (above - below) * max(z - foot, 0) / (crown - foot))

    arch, deep = vault(crown), FACE - DEEP
    around = [*arch[len(arch) // 2:], sides(floor)[1]] if PLAIN else [sides(floor)[0], *arch, sides(floor)[1]]  # the left side looks away from most viewers
    surface(jambs[0], [built(around, FACE, toned(jambs)), built(around, deep, toned(jambs, .6))])
    straight = [built(sides(z), deep, toned(back)) for z in levels(crown, floor)]
    surface(back[0], (built(arch, deep, toned(back)), straight[0]), straight)
    if floor > DEEPEST:
        surface(jambs[0], [built(sides(floor), depth, toned(jambs)) for depth in (deep, FACE)])


def block(size, x, z, colour, tones, y=-FACE, beside=MIDDLE):
    box(size, (x, y, z), colour, .05, segments=1, shade=tones, pivot=(beside, 0, 0), flags=(0, 1))


def frame(crown, floor, shade):
    """Stones around an opening, with a taller one in the middle, and a sill. They have the wall's colour, but are lighter, or a dark wall would have no
    shape at all. shade: how light they are above and below."""
    above, below = shade

    def tone(z):
        return below + (above - below) * (z - floor) / (crown - floor)

    if PLAIN:
        surface(WALL, [built(vault(crown, wider), FACE + .04, tone) for wider in (.42, 0)])
    else:
        count = 9
        for k in range(count):
            turns = [math.pi * (k + share) / count for share in (.03, .97)]
            reach = HALF - .03, HALF + (.62 if k == count // 2 else .46)
            corners = [(turns[0], reach[0]), (turns[0], reach[1]), (turns[1], reach[1]), (turns[1], reach[0])]
            own = tone(crown - HALF + HALF * math.sin(sum(turns) / 2)) + .04 * (k % 2)
            slab([(MIDDLE - r * math.cos(a), crown - HALF + r * math.sin(a)) for a, r in corners], .4, WALL, .06, 1, y=.06 - FACE, shade=(own, own),
                pivot=(MIDDLE, 0, 0), flags=(0, 1))
    block((2 * HALF + .7, .5, .26), MIDDLE, floor - .1, WALL, (below, below + .16), y=.1 - FACE)


def niche(crown, floor):
    """Somebody has walled up this arch long ago: it is hardly deeper than its frame."""
    back, shaded, around = FACE - .42, lambda z: max(light(z) - .12, .02), [sides(floor)[0], *vault(crown), sides(floor)[1]]
    surface(WALL, [built(around, depth, lambda z: max(light(z) - out, .01)) for depth, out in ((FACE, .2), (back, .3))])
    straight = [built(sides(z), back, shaded) for z in levels(crown, floor)]
    surface(WALL, (built(vault(crown), back, shaded), straight[0]), straight, [built(sides(floor), depth, light) for depth in (back, FACE)])


def bricks(high, rows):
    """A few that stand out beside the pier's middle, in rows from the top down. rows: where their bricks begin, counted in half bricks from 0 to 2.
    They are on the right, where a climb leaves the most room."""
    for row, places in enumerate([] if PLAIN else rows):
        for place in places:
            x = BAY - .8 + .27 * place
            block((.5, .2, .22), x, high - .26 * row, WALL, (light(high) + .04, light(high) + .16), beside=x)


# The road

# The kerb from the road over its edge, which catches the sun, down to the wall: the depth, the height and the tone of each line.
KERB = ((5.69, .16, .38), (6.3, .17, .42), (6.42, .17, 1), (6.56, .06, .96)), ((6.56, .06, .4), (6.56, -.3, .28))
CORNICE = (6.56, -.3, .2), (6.44, -.36, .2), (6.44, -.55, .3), (FACE, -.55, .2)


def kerb(is_painted):
    """Its stones are 2 long. is_painted: the first one warns of the edge."""
    def lines(section, first, last):
        return [[(x, depth, height, tone) for x in range(first, last + 1, 2 if PLAIN else 1)] for depth, height, tone in section]

    if is_painted:
        surface("hazard", *(lines(part, 0, 2) for part in KERB))
    surface("kerb", *(lines(part, 2 if is_painted else 0, BAY) for part in KERB))
    surface(STONE, lines(CORNICE, 0, BAY))
    for x in range(0, 0 if PLAIN else BAY, 2):  # joints
        surface("kerb", [[(x + side, depth, height + .008, .08) for side in (.01, .07)] for depth, height in ((5.69, .16), (6.3, .17), (6.42, .17))])
        surface("kerb", [[(x + side, 6.57, height, .08) for side in (.01, .07)] for height in (.05, -.3)])


def crack(x, depth, path):
    """A dark line in the asphalt. path: places to the right of x and nearer than the depth."""
    if not PLAIN:
        for (left, far), (right, near) in zip(path, path[1:]):
            painted([(x + left - .05, depth + far), (x + left + .06, depth + far), (x + right + .06, depth + near), (x + right - .05, depth + near)], "asphalt", .06)


def road():
    """From the far pavement to the kerb. Asphalt is worn smooth where wheels run, with a clear edge."""
    surface("kerb", [along(d, z, 1, tone) for d, z, tone in ((BACK, -.4, .36), (BACK, .16, .36), (-6.1, .16, .42), (-6, .16, .9), (-5.9, -.04, .2))])
    for start, end, tone in ((-5.9, -5.4, .7), (-5.4, -2.4, .5), (-2.4, 2.4, .56), (2.4, 5.3, .5), (5.3, 5.7, .7)):
        surface("asphalt", [along(d, 0, 1, tone) for d in (start, end)])
    for middle in (-4.8, -3, 3, 4.8):
        surface("asphalt", [along(middle + out, .008, 1, .36) for out in (-.24, .24)])
    for x in (1, 2, 5, 6):
        surface("white", [[(x + end, d, .014, .5) for end in (0, 1)] for d in (-.1, .1)])


def plain_road():
    """From the far pavement over the road to the kerb."""
    pavement, gutter = along(-5.9, 0), along(5.69, 0)
    surface("kerb", (along(BACK, -.4), along(BACK, .16), along(-6, .16), pavement))
    surface("asphalt", (pavement, gutter))
    for x in (1, 2, 5, 6):  # in pieces as long as the road's, or a hill would cover them
        surface("white", [[(x + end, d, .012) for end in (0, 1)] for d in (-.08, .08)])


# The bays. Rooms: how their sides and their back are painted; see hollow().
LIT = ("plank", .5, .34), ("windowLit", .42, .2)
WATER = ("teal", .5, .3), ("teal", .7, .25)


def bay(name, street, scene=None, room=LIT, relief=(), is_painted=False):
    """street: what is painted on the road. scene: who lives in the upper arch, and in what room. Without one it is walled up. relief: where bricks()
    stand out. is_painted: see kerb()."""
    (plain_road if PLAIN else road)()
    kerb(is_painted)
    street()
    wall()
    if scene:
        hollow(*UPPER, *room)
        archways.furnish(scene, MIDDLE, DEEP - FACE, UPPER[1])
        frame(*UPPER, (1, .76))
    else:
        niche(*UPPER)
        frame(*UPPER, (.9, .62))
    niche(*LOWER)
    if relief:
        bricks(*relief)
    finish(name, reach=1.6, rays=160, darkest=DARKEST or .4, repeats=BAY)


# They take turns, and every third one is a home. A short piece of road has only the first ones.
BAYS = (
    dict(street=lambda: cover(2, 2.2), relief=(-1.2, ((0, 2), (1,), (0,))), is_painted=True),
    dict(street=lambda: patch(4, 2.1, 3, 1.2, .26)),
    dict(street=lambda: None, scene=archways.cat),
    dict(street=lambda: crossing(3), relief=(-1.5, ((1,), (0, 2), (1,))), is_painted=True),
    dict(street=lambda: crack(4, 2.2, ((0, 0), (.5, .6), (.2, 1.3), (.8, 2), (.6, 2.8)))),
    dict(street=lambda: cover(5, -2.4), scene=archways.aquarium, room=WATER),
    dict(street=lambda: patch(2, -4.6, 3, 1.7, .7), is_painted=True),
    dict(street=lambda: hopscotch(1, 3.3), relief=(-4.6, ((0, 2), (1,)))),
    dict(street=lambda: patch(2, 2.9, 3, 1.5, .26), scene=archways.fans),
    dict(street=lambda: crack(3, -4.9, ((0, 0), (.6, .7), (.3, 1.5), (1, 2.3))), relief=(-1.1, ((2,), (1,), (0, 2))), is_painted=True),
    dict(street=lambda: cover(3, 3.6)),
    dict(street=lambda: None, scene=archways.workshop),
    dict(street=lambda: patch(3, 3.2, 3, 1.5, .28), is_painted=True),
    dict(street=lambda: rabbit(4, -1.8), relief=(-1.9, ((0,), (1,), (0, 2), (1,)))),
    dict(street=lambda: patch(2, -4.4, 3, 1.6, .28), scene=archways.underground),
    dict(street=lambda: cover(6, 2.4), is_painted=True),
    dict(street=lambda: crack(2, 2.4, ((0, 0), (.4, .9), (0, 1.6), (.5, 2.4))), relief=(-5, ((1,), (0, 2)))),
    dict(street=lambda: None, scene=archways.grocer),
)

for number, its in enumerate(BAYS):
    bay(f"ground{number + 1 if number else ''}_city.glb", **its)
