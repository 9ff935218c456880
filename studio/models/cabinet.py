# The cabinet with the player's vehicles: one shelf, which is repeated, its upper end, the niche of each vehicle, the stand for a single one, and
# the package of one that is for sale. A niche's wall is of one colour here; the game paints it in the colour of the vehicle's world.
# blender -b -P make.py -- cabinet <output folder>
from kit import *

HIGH, HALF, FRONT, BACK = 5.6, 11.4, -2.7, 4.6
BOARD = 1.02  # as high as its front has room for a name plate
NICHE, ARCH, FRIEZE = 5.7, 1.5, 1.28  # as wide as one of four; its vehicle stands before the arch, and the world's sign hangs above it
BESIDE = 30  # it is built into a wall, which is as wide as the widest window shows


def veneer(wide, low, high, y, lines, x=0):
    """A wooden front with fine dark and light lines along it."""
    rnd, columns = random.Random(lines), 8 if PLAIN else 16
    places, rows = [x + (i / columns - .5) * wide for i in range(columns + 1)], []
    for j in range(lines + 1):
        tone, ways = rnd.uniform(.35, .75), [rnd.uniform(0, 6.3) for _ in range(3)]
        rows.append([(at, y, low + (high - low) * j / lines, tone + .09 * sum(math.sin(a + .3 * k * at) for k, a in enumerate(ways, 1))) for at in places])
    woven(rows, "bark")


def shelf():
    """Its board's top is at 0."""
    veneer(2 * HALF, -BOARD + .08, -.08, FRONT - .01, 16)
    box((2 * HALF, BACK - FRONT, BOARD), (0, (BACK + FRONT) / 2, -BOARD / 2), "bark", bevel=.1, segments=3)
    for z in (-.07, -BOARD + .07):
        rod(.075, 2 * HALF, (0, FRONT - .02, z), "gold", axis="x", sides=12)
    box((2 * HALF, .16, .1), (0, FRONT + .3, -BOARD - .03), "lamp", bevel=.03, segments=1)
    box((2 * HALF + 1, .2, HIGH), (0, BACK + .3, HIGH / 2 - BOARD), "bark", 0)
    for s in (-1, 1):
        veneer(12, -BOARD, HIGH - BOARD, FRONT - .26, 50, s * (HALF + 6))
        box((BESIDE, BACK - FRONT, HIGH + .02), (s * (HALF + BESIDE / 2), (BACK + FRONT) / 2 - .25, HIGH / 2 - BOARD), "bark", 0)
        rod(.11, HIGH + .02, (s * (HALF + .3), FRONT - .25, HIGH / 2 - BOARD), "gold", axis="z", sides=12)
    finish("shelf.glb", reach=2.2, darkest=.4, brightest=.7)


def top():
    """Stands on the uppermost shelf's sides."""
    box((2 * HALF + 2 * BESIDE, BACK - FRONT + .4, 9), (0, (BACK + FRONT) / 2 - .1, 4.5), "bark", bevel=.16)
    veneer(2 * HALF + 2 * BESIDE, 0, 9, FRONT - .32, 100)
    rod(.11, 2 * HALF + 2 * BESIDE, (0, FRONT - .3, .12), "gold", axis="x", sides=12)
    finish("shelftop.glb", reach=2, darkest=.4, brightest=.7)


def rounded(wide, high, corner, foot=0):
    """An outline with round corners, from its lower right one on."""
    corners = (1, 0, 3), (1, 1, 0), (-1, 1, 1), (-1, 0, 2)
    return [(s * (wide / 2 - corner) + corner * math.cos(a), foot + (high - corner if t else corner) + corner * math.sin(a))
            for s, t, turn in corners for a in ((turn + k / 6) * math.pi / 2 for k in range(7))]


def niche():
    """An alcove with a round back, as high as the gap between two boards. Its floor is at 0. The light of a lamp is painted on its wall."""
    high, half = HIGH - BOARD, NICHE / 2

    def wall(a, z):
        x, deep = (math.copysign(abs(way) ** .5, way) for way in (math.cos(a), math.sin(a)))
        return x * (half - .1), ARCH + (BACK - ARCH) * deep, z * high, .25 + .5 * math.exp(-(x / .62) ** 2 - ((z - .55) / .45) ** 2)
    woven([[wall(math.pi * (1 - i / 28), j / 18) for i in range(29)] for j in range(19)], "house3")
    # Its front has round shoulders and a golden edge.
    arch = rounded(NICHE - .36, high - FRIEZE + .95, 1, -.95)
    outer = [(math.copysign(half, x), high if z > 2 else z) for x, z in arch]
    woven([[(x, ARCH + deep, z) for x, z in line] for line, deep in ((outer, 0), (arch, 0), (arch, .5))], "bark", shade=(.45, .6))
    tube([(x, ARCH, z) for x, z in arch], .07, "gold", 8)
    finish("niche.glb", reach=1.6, darkest=.4)


def stand():
    """Its top is at 0. How much of it rises from the ground is up to the stage."""
    rod(3, 2.2, (0, 0, -1.2), "blue", axis="z", sides=96, bevel=.02, shade=(.3, .62))
    rod(3.14, .2, (0, 0, -.1), "gold", axis="z", sides=96, bevel=.06, segments=3, shade=(.3, .5))
    rod(2.96, .02, (0, 0, 0), "cream", axis="z", r2=2.8, sides=96, shade=(.25, .25))
    finish("stand.glb", darkest=.8)


def package():
    """The package of a toy that nobody has unpacked yet: a printed card with rays, and a tray. Its foot is at 0, and its front is open."""
    wide, high, y, middle = 5.4, 3.8, 1.5, 1.65

    def print_on(layer, outlines, colour, shade=(.6, .8)):
        paint(outlines, (0, y - .08 - .02 * layer, 0), colour, shade=shade)

    def edge(a):
        x, z = math.sin(a), math.cos(a)
        r = ((x / 2.52) ** 8 + (z / 1.5) ** 8) ** -.125
        return r * x, middle + r * z
    slab(rounded(wide, high, .45), .12, "yellow", bevel=.03, y=y)
    print_on(0, [rounded(wide - .3, high - .3, .34, .15)], "blue", (.3, .5))
    print_on(1, [[edge((k + 1) * math.pi / 22), edge(k * math.pi / 22), (0, middle)] for k in range(0, 44, 2)], "teal")
    print_on(2, [star(2.15, 1.55, 0, middle, 16)[::-1]], "yellow")
    print_on(3, [star(1.75, 1.26, 0, middle, 16)[::-1]], "cream")
    # Its head has a hole, by which it hangs in a shop.
    print_on(4, [rounded(wide - .3, .6, .25, high - .75)], "red", (.5, .65))
    print_on(5, [rounded(.9, .22, .11, high - .56)], "dark", (.1, .1))
    print_on(5, [star(.24, .11, s * x, high - .45)[::-1] for s in (-1, 1) for x in (.95, 1.55, 2.1)], "yellow")
    box((wide, 3.6, .3), (0, y - 1.8, .15), "red", bevel=.1, segments=3, shade=(.4, .6))
    box((wide - .3, 3.3, .04), (0, y - 1.8, .31), "yellow", bevel=.02, shade=(.5, .6))
    finish("package.glb", reach=1.6, darkest=.8)


def blister():
    """The clear cover over the toy in its package, and what it mirrors."""
    box((5, 3.3, 3.15), (0, -.15, 1.72), "white", bevel=.75, segments=6)
    finish("blister.glb", darkest=1)
    paint([[(x, .75), (x + wide, .75), (x + wide + .9, 2.75), (x + .9, 2.75)] for x, wide in ((-2, .5), (-1.3, .16), (.9, .3))], (0, -1.83, 0), "white")
    finish("shine.glb", darkest=1)


for build in (shelf, top, niche, stand, package, blister):
    build()
