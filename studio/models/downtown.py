# The towers behind the city's houses, in groups of three rows. Landmarks that players remember stand in the middle, one unit high, with lower companions
# and open sky beside them; before them are blocks of flats, and behind them towers that the air makes paler. Each stands with a corner towards the
# viewer, so that one side lies in the light and one in the shade. Their windows are drawn by content/shaders/towers.fs, which learns here where storeys
# and rooms are. Plain sisters have a few windows of their own.
# blender -b -P make.py -- downtown <output folder>
from kit import *

STONE, GLASS, BRICK = "tower", "tower2", "brick"
WINDOWS, PILLARS, SHORT, PANES, BANDS = range(5)  # how the shader draws them
USUAL = {STONE: (WINDOWS, PILLARS), BRICK: (SHORT,), GLASS: (PANES, BANDS)}
ROOM, STOREY = .031, .032  # as wide and as high is one
ROOMS = 15  # that the shader can count from one edge
FIRST, STOREYS = 5, 50  # it counts the storeys of each kind of windows from another number
LOWEST = .2  # houses hide what is below
GLOWS = {"flags": (0, SHINES)}  # in the dark, by itself
BEHIND, BEFORE = .8, -.62  # from the landmarks to the row behind them, and to the flats before them

rnd = random.Random(3)


def outline(wide, deep, turn, cut):
    """A rectangle from above, whose corner before the viewer is cut off."""
    a = math.radians(turn)
    corners = [(x * wide / 2, y * deep / 2) for x, y in ((-1, -1), (1, -1), (1, 1), (-1, 1))]
    corners = [Vector((x * math.cos(a) - y * math.sin(a), x * math.sin(a) + y * math.cos(a))) for x, y in corners]
    first = min(range(4), key=lambda i: corners[i].y)
    corner, before, after = corners[first], corners[first - 1], corners[(first + 1) % 4]
    edge = [corner + (other - corner).normalized() * cut for other in (before, after)] if cut else [corner]
    return [*edge, *(corners[(first + i) % 4] for i in (1, 2, 3))]


def circle(wide, sides):
    return [Vector((math.cos(a), math.sin(a))) * wide / 2 for a in (2 * math.pi * (i + .5) / sides for i in range(sides))]


def seen(points):
    """The sides that face players, and the way that each looks."""
    sides = [(p, q, Vector((q.y - p.y, p.x - q.x)).normalized()) for p, q in zip(points, points[1:] + points[:1])]
    return [side for side in sides if side[2].y < .12]


def walls(points, at, low, high, colour, tone, style=None):
    """Rooms are counted from the tower's outer edges, where the evening sun draws a line of light. Without a style there are none."""
    first = rnd.randint(1, 12)
    for is_left in (True, False):
        across = 0
        for p, q, out in sorted((side for side in seen(points) if (side[2].x < 0) == is_left), key=lambda side: -abs(side[2].x)):
            count = 0 if style is None else int((q - p).length / ROOM + .4)
            ends = (across, across + count) if is_left else (across + count, across)
            wall(p, q, at, low, high, colour, tone, ends, FIRST + STOREYS * style + first if count else None)
            across += count
            if PLAIN and count:
                plain_windows(p, q, at, low if at[1] < 0 else max(low, LOWEST), high, colour, tone)


def wall(p, q, at, low, high, colour, tone, ends, first):
    storeys = round((high - low) / STOREY)
    if PLAIN:  # one side lies in the light
        tone += .1 if q.y < p.y else -.14

    def build(b):
        rooms = b.verts.layers.float_vector.new("rooms")
        corners = []
        for point, room, height, storey in ((p, ends[0], low, 0), (q, ends[1], low, 0), (q, ends[1], high, storeys), (p, ends[0], high, storeys)):
            corner = b.verts.new((at[0] + point.x, at[1] + point.y, height))
            corner[rooms] = (room / ROOMS, (first + storey) / 255, 0) if first else (0, SHINES if colour == "windowLit" else 0, 0)
            corners.append(corner)
        b.faces.new(corners)
    part(mesh(build), colour, shade=(tone, tone))


def plain_windows(p, q, at, low, high, colour, tone):
    """Columns of them, in which a few rooms shine at night: the processor draws them all."""
    along, up = q - p, high - low
    if up < .1 or along.length < .08:
        return
    out = Vector((along.y, -along.x)).normalized() * .002

    def pane(column, foot, top, own, shade, layer):
        a, b = (p + along * share + out * layer + Vector(at) for share in (column - .09, column + .09))
        flat([(*a, foot), (*b, foot), (*b, top), (*a, top)], own, shade=(shade, shade))
    columns, is_landmark = (.2, .5, .8), abs(at[1]) < .2
    for column in columns if is_landmark and out.x < 0 else ():
        pane(column, low, high - .03, colour, tone - .26, 1)
    for _ in range(2 + round(up * along.length * 40) if is_landmark else 2 if out.x < 0 else 0):
        foot = low + up * rnd.uniform(.06 if is_landmark else .4, .8)
        pane(rnd.choice(columns), foot, foot + .032, "window", .7, 2)


def tower(x, y, wide, *tiers, turn=38, colour=STONE, tone=.5, sides=0, style=None, trim=True):
    """tiers: the share of its width and the height up to which each reaches, from the ground."""
    low, style = 0, rnd.choice(USUAL[colour]) if style is None else style
    for share, high in tiers:
        points = circle(wide * share, sides) if sides else outline(wide * share, wide * share, turn, 0 if PLAIN else wide * .045)
        walls(points, (x, y), low, high, colour, tone, style)
        if trim and not PLAIN:
            walls([point * 1.07 for point in points], (x, y), high - .006, high + .012, colour, min(tone + .22, .9))
        low = high


def spire(x, y, low, high, r=.012, light=True):
    rod(r, high - low, (x, y, (low + high) / 2), STONE, "z", r2=.003, sides=5, shade=(.5, .8))
    if light and not PLAIN:
        box((.013, .013, .013), (x, y - .004, high), "tail", 0, **GLOWS)


def roof(x, y, wide, low, high, turn=38, colour=GLASS):
    """A steep one."""
    rod(wide * .71, high - low, (x, y, (low + high) / 2), colour, "z", r2=.004, sides=4, turn=(0, 0, math.radians(turn + 45)), shade=(.5, .72))


def crown(x, y, wide, low, high, turn=38):
    """A lantern of glass that shines at night."""
    walls(outline(wide, wide, turn, wide * .06), (x, y), low, high, "windowLit", .5)


def tank(x, y, foot, size=.036):
    if PLAIN:
        return
    for s in (-1, 1):
        box((.005, .005, size), (x + s * size * .34, y, foot + size / 2), "dark", 0)
    rod(size * .55, size * .9, (x, y, foot + size * 1.3), "wood", "z", sides=9, shade=(.4, .6))
    rod(size * .66, size * .5, (x, y, foot + size * 2), "wood", "z", r2=.003, sides=9, shade=(.2, .4))


def garden(x, y, wide, foot, turn=38, count=4):
    """Bushes along the edge of a terrace."""
    for p, q, out in seen(outline(wide * .9, wide * .9, turn, 0)) if not PLAIN else ():
        for i in range(count if (q - p).length > .03 else 0):
            place = p + (q - p) * ((i + rnd.uniform(.3, .7)) / count)
            ball(rnd.uniform(.011, .018), (x + place.x, y + place.y, foot + .012), "leaf2" if rnd.random() < .3 else "leaf", 1, soft=True, shade=(.3, .75))


def clock(x, y, high, r=.034):
    if PLAIN:
        return rod(r, .004, (x, y - .008, high), "windowLit", "y", sides=24)
    rod(r * 1.2, .004, (x, y, high), STONE, "y", sides=18, shade=(.85, .85))
    rod(r, .006, (x, y - .002, high), "cream", "y", sides=18, **GLOWS)
    for corners in ([(-.003, -.003), (.003, -.003), (.003, r * .8), (-.003, r * .8)], [(0, -.003), (r * .6, .008), (r * .6, .013), (0, .004)]):
        flat([(x + i, y - .007, high + k) for i, k in corners], "dark")


def sign(x, y, foot, wide, high, colour):
    """On a roof, with a light frame and letters that nobody can read from here."""
    if PLAIN:
        return

    def board(left, right, low, top, out, own):
        flat([(left, y - out, low), (right, y - out, low), (right, y - out, top), (left, y - out, top)], own, **GLOWS)
    for s in (-1, 1):
        box((.004, .004, .03), (x + s * wide * .35, y, foot + .01), "dark", 0)
    low = foot + .02
    board(x - wide / 2, x + wide / 2, low, low + high, 0, "cream")
    board(x - wide / 2 + .004, x + wide / 2 - .004, low + .004, low + high - .004, .002, colour)
    for i in range(3):
        left = x + (i - 1) * wide * .27
        board(left - wide * .09, left + wide * .09, low + .014, low + high - .014, .004, "cream")


def far_row(*towers):
    """Each as its place, width, height and colour."""
    for x, wide, high, colour in towers:
        tiers = ((1, high),) if rnd.random() < .5 or PLAIN else ((1, high * .86), (.66, high))
        tower(x, BEHIND, wide, *tiers, turn=rnd.choice((30, 38, 52)), colour=colour, tone=.56, trim=False)


def near_row(*heights):
    """Up to those of the next group. Houses hide most of them, so the plain sister has only the outer ones, where nothing else stands."""
    for i, high in enumerate(heights):
        if PLAIN and 0 < i < len(heights) - 1:
            continue
        x = (i - (len(heights) - 1) / 2) * 2.8 / len(heights)
        tower(x + rnd.uniform(-.03, .03), BEFORE + rnd.uniform(-.08, .08), rnd.uniform(.21, .26), (1, high), turn=rnd.choice((28, 40, 54)),
            colour=(BRICK, STONE, GLASS, STONE)[(i + len(heights)) % 4], tone=rnd.uniform(.5, .62), style=SHORT)


def district(name):
    finish(name, reach=.12, rays=24, darkest=.8, smallest=0, stands=True, faces=True, pixels=50, lived=not PLAIN)


# A tower in steps with a lantern, as high as a cathedral.
tower(-.06, 0, .25, (1, .52), (.78, .7), (.56, .82), turn=40, tone=.56, style=PILLARS)
crown(-.06, 0, .1, .82, .865, 40)
roof(-.06, 0, .1, .87, .95, 40)
spire(-.06, 0, .94, 1.03, .007)
garden(-.06, 0, .25, .52, 40)
tower(.2, .05, .17, (1, .6), turn=52, colour=GLASS, tone=.54, style=PANES)
tower(-.33, .04, .17, (1, .44), (.8, .5), turn=34, colour=BRICK, tone=.6)
tank(-.33, .04, .5)
tower(.46, .02, .18, (1, .34), (.7, .44), turn=36, tone=.6)
garden(.46, .02, .18, .34, 36, 3)
tower(-.56, 0, .15, (1, .3), turn=50, colour=GLASS, tone=.6, style=BANDS)
near_row(.2, .24, .18, .22, .17, .25, .2, .23)
far_row((-.78, .2, .5, STONE), (-.46, .2, .72, GLASS), (.36, .2, .78, STONE), (.64, .18, .56, GLASS), (.9, .2, .4, STONE))
district("downtown_spire.glb")

# Two sisters with a bridge between them.
box((.14, .03, .04), (0, .02, .6), GLASS, 0, shade=(.4, .6))
for side, top in ((-1, .78), (1, .9)):
    tower(side * .115, 0, .145, (1, top), turn=40, colour=GLASS, tone=.54, style=PANES)
    roof(side * .115, 0, .145, top + .01, top + .08, 40, STONE)
tower(-.36, .06, .19, (1, .5), (.72, .6), turn=38, tone=.58, style=WINDOWS)
garden(-.36, .06, .19, .5, 38, 3)
tower(.37, .04, .18, (1, .46), turn=50, colour=BRICK, tone=.6)
sign(.37, -.02, .46, .12, .05, "teal")
tower(-.6, 0, .16, (1, .34), turn=34, colour=GLASS, tone=.6, style=BANDS)
near_row(.22, .18, .25, .2, .24, .17, .22)
far_row((-.85, .2, .46, GLASS), (-.5, .18, .74, STONE), (.3, .19, .7, GLASS), (.58, .2, .8, STONE), (.86, .18, .44, GLASS))
district("downtown_keyhole.glb")

# A television tower with a round restaurant.
rod(.042, .72, (.05, 0, .36), STONE, "z", r2=.02, sides=10, shade=(.55, .75))
rod(.06, .03, (.05, 0, .695), STONE, "z", r2=.1, sides=16, shade=(.5, .6))
rod(.1, .022, (.05, 0, .72), "windowLit", "z", sides=16, **GLOWS)
rod(.104, .04, (.05, 0, .75), STONE, "z", r2=.05, sides=16, shade=(.7, .8))
spire(.05, 0, .76, 1.02, .014)
tower(.3, .06, .2, (1, .5), (.74, .62), (.48, .68), turn=40, tone=.56, style=PILLARS)
spire(.3, .06, .68, .76, .006)
tower(-.18, .06, .18, (1, .54), turn=52, colour=GLASS, tone=.56, style=BANDS)
tower(-.42, 0, .18, (1, .38), turn=36, colour=BRICK, tone=.6)
tank(-.42, 0, .38)
tower(.56, 0, .17, (1, .36), (.7, .42), turn=50, colour=GLASS, tone=.58, style=PANES)
near_row(.18, .23, .2, .25, .18, .21, .24, .19)
far_row((-.66, .2, .56, GLASS), (-.34, .19, .78, STONE), (.44, .2, .74, GLASS), (.74, .2, .5, STONE))
district("downtown_ball.glb")

# The town hall's clock, between lower houses.
tower(0, 0, .15, (1, .48), (1.04, .62), turn=0, colour=BRICK, tone=.6)
clock(0, -.083, .56)
roof(0, 0, .16, .63, .78, 0)
spire(0, 0, .77, .82, .005, light=False)
tower(.22, .05, .2, (1, .4), (.76, .48), turn=38, tone=.6, style=WINDOWS)
garden(.22, .05, .2, .4, 38)
tower(-.23, .04, .19, (1, .46), turn=50, colour=GLASS, tone=.56, style=PANES)
near_row(.2, .17, .24, .21, .18, .23, .2)
far_row((-.5, .2, .56, GLASS), (-.16, .18, .72, STONE), (.38, .2, .62, GLASS), (.66, .18, .42, STONE))
district("downtown_low_a.glb")

# A round house of glass, and one with gardens on every terrace.
tower(.04, 0, .2, (1, .6), (.8, .66), colour=GLASS, tone=.58, sides=10, style=BANDS)
tower(-.22, 0, .25, (1, .3), (.8, .4), (.58, .5), (.36, .58), turn=42, tone=.62, style=WINDOWS)
for share, foot in ((1, .3), (.8, .4), (.58, .5)):
    garden(-.22, 0, .25 * share, foot, 42, 3)
tower(.29, .04, .18, (1, .42), turn=36, colour=BRICK, tone=.58)
sign(.29, -.02, .42, .1, .06, "purple")
near_row(.24, .2, .17, .22, .25, .18, .21, .23)
far_row((-.62, .2, .48, STONE), (-.36, .19, .7, GLASS), (.26, .2, .78, STONE), (.54, .2, .54, GLASS))
district("downtown_low_b.glb")
