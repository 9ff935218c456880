# Where journeys begin, what they pass, and where they arrive: three great sights for each world. Each stands at its foot, and its front
# looks at the viewer.
# blender -b -P make.py -- arrivals <output folder>
from backdrop import *
from settlers import worn_rock

ROCK = 4  # beside the canyon's rim the land lies deep: what stands there has a rock of its own, up to where one sees its foot
NEAR = dict(smallest=.28, stands=True, faces=True, pixels=30)


def walls(at, width, length, high, ridge, colour, turn=0, tiles=None, rows=4):
    """A house with a roof of overlapping tiles. Its gable looks at the viewer, or with a quarter turn the longer side."""
    def line(t, up):
        reach = width / 2 + .4
        return reach * t, ridge - (ridge - high) / (width / 2) * reach * t + up

    slab([(-width / 2, -1), (width / 2, -1), (width / 2, high), (0, ridge), (-width / 2, high)], length, colour, 0, at=at, turn=(0, 0, turn), shade=(.32, .62))
    rows = fewer(rows, 2)
    edge = [line(0, .14)]
    for k in range(rows):
        t = (k + 1) / rows
        edge += [line(t, .32), line(t - .05, .1)]
    edge[-1] = line(1, -.04)
    under = [line(0, -.1)]
    slab([*((-x, z) for x, z in reversed(edge[1:])), *edge, *under], length + .7, tiles, 0, at=at, turn=(0, 0, turn), shade=(.36, .66))


def pane(x, y, z, wide=.55, high=.75, frame="cream"):
    """A lit window in a wall that looks at the viewer."""
    if not PLAIN:
        box((wide + .2, .12, high + .2), (x, y, z), frame, 0, shade=(.45, .6))
    box((wide, .16, high), (x, y - .02, z), "windowLit", 0)


def circle(r, x=0, z=0, sides=10):
    sides = fewer(sides, 5, .5)
    return [(x + r * math.cos(a), z + r * math.sin(a)) for a in (2 * math.pi * (k + .5) / sides for k in range(sides))]


def person(x, y, colour, z=GROUND, hat=None, waves=False, size=1):
    """A toy person as others are, but so far away that nobody counts its corners."""
    if PLAIN:
        return
    rod(.34 * size, 1.05 * size, (x, y, z + .52 * size), colour, "z", r2=.2 * size, sides=8, shade=(.4, .62))
    ball(.29 * size, (x, y, z + 1.25 * size), "cream", 1, soft=True, shade=(.45, .62))
    for s in (-1, 1):
        tube([(x + s * .18 * size, y, z + .9 * size), (x + s * .55 * size, y - .1 * size, z + (1.45 if waves and s > 0 else .55) * size)], .08 * size, colour, 4)
    if hat:
        rod(.32 * size, .26 * size, (x, y, z + 1.46 * size), hat, "z", r2=.14 * size, sides=7)


def arch(wide, high, x=0, z=0, steps=6):
    """The outline of a gate whose top is half a circle."""
    r, steps = wide / 2, fewer(steps, 4)
    return [(x - r, z), (x + r, z), *((x + r * math.cos(math.pi * k / steps), z + high - r + r * math.sin(math.pi * k / steps)) for k in range(steps + 1))]


def clock(x, y, z):
    """It looks at the viewer. Its hands are one part: each alone is so small that plain machines would do without it."""
    def hand(turn, length, thick=.05):
        across, up = math.sin(turn), math.cos(turn)
        return [(s * thick * up + t * length * across, -s * thick * across + t * length * up) for s, t in ((-1, 0), (1, 0), (1, 1), (-1, 1))]

    rod(.72, .14, (x, y, z), "gold", "y", sides=20)
    rod(.6, .18, (x, y - .02, z), "white", "y", sides=20)
    paint([hand(-1, .46), hand(1, .54)], (x, y - .15, z), "dark")


def village():
    """A church, three houses around the square, and a well."""
    rod(1, 1.6, (0, .2, -.66), "grass", "z", r2=.97, sides=26, scale=(9.6, 5, 1), shade=(.42, .56))
    rod(1, .3, (.7, -1.4, .06), "sand", "z", sides=22, scale=(5.6, 2.6, 1), shade=(.5, .6))
    # The church: its tower stands before the nave.
    walls((2, 1.6, 0), 3.6, 5.4, 3.5, 5.6, "cream", math.pi / 2, "brick", 5)
    for grow, colour in ((.22, "kerb"), (0, "windowLit")):
        paint([arch(.62 + grow, 1.7 + grow, x, -grow / 2) for x in (1.2, 2.5, 3.8)], (0, -.26 + grow * .2, 1.2), colour)
    box((2.5, 2.5, 7.6), (-1.2, .5, 3.2), "cream", .08, segments=1, shade=(.32, .62))
    for z in (3.6, 7):
        box((2.8, 2.8, .25), (-1.2, .5, z), "kerb", .05, segments=1)
    slab(arch(1.15, 1.9), .3, "wood", .04, 1, at=(-1.2, -.78, .1))
    clock(-1.2, -.8, 4.8)
    paint([arch(.55, 1.05, x) for x in (-1.65, -.75)], (0, -.8, 5.75), "dark")
    rod(2.05, 1.1, (-1.2, .5, 7.6), "teal", "z", r2=1.25, sides=4, turn=(0, 0, math.pi / 4), shade=(.36, .6))
    rod(1.25, 3.7, (-1.2, .5, 10), "teal", "z", r2=.04, sides=4, turn=(0, 0, math.pi / 4), shade=(.42, .72))
    ball(.26, (-1.2, .5, 11.9), "gold", 1)
    slab([(-.7, -.3), (-.45, 0), (-.7, .3), (.2, .08), (.2, .3), (.8, 0), (.2, -.3), (.2, -.08)], .08, "gold", 0, at=(-1.2, .5, 12.5))  # the wind
    # A timbered house, a long one, and the baker's.
    walls((-5.6, .3, 0), 3.4, 3.4, 2.7, 4.9, "cream", 0, "rock", 4)
    for x in (-1.55, 0, 1.55):
        box((.16, .1, 2.6), (-5.6 + x, -1.43, 1.3), "wood", 0)
    for z in (.15, 2.6):
        box((3.3, .1, .18), (-5.6, -1.44, z), "wood", 0)
    for s in (-1, 1):
        box((.14, .1, 1.9), (-5.6 + s * .55, -1.44, 3.4), "wood", 0, turn=(0, -s * .7, 0))
    pane(-6.4, -1.42, 1.5, .6, .8, "wood")
    pane(-5.6, -1.42, 3.4, .5, .6, "wood")
    box((.7, .14, 1.5), (-4.85, -1.43, .85), "red", 0)
    walls((6.9, 1, 0), 3, 4.2, 2.3, 4, "house2", math.pi / 2, "brick", 4)
    for x in (5.6, 8.2):
        pane(x, -.52, 1.4, .65, .8)
        box((.95, .3, .2), (x, -.7, .85), "wood", 0)
        for k in range(3):
            bud(.13, (x - .28 + k * .28, -.74, 1.02), ("flowerA", "yellow", "flowerB")[k])
    box((.75, .14, 1.5), (6.9, -.53, .85), "teal", 0)
    box((.6, .6, 1.6), (8, 1.4, 4), "brick", .05, segments=1)
    box((.74, .74, .16), (8, 1.4, 4.8), "stone", 0)
    walls((-8.4, 1.9, 0), 2.6, 3, 2, 3.7, "house1", 0, "brick", 3)
    pane(-8.6, .38, 1.2, .6, .7)
    box((.5, .5, 1.4), (-9, 2.4, 3.4), "stone", 0)
    # On the square
    rod(.75, .8, (2.6, -2.5, .5), "stone", "z", sides=12, bevel=.06, segments=1)
    for s in (-1, 1):
        box((.12, .12, 1.7), (2.6 + s * .62, -2.5, 1.6), "wood", 0)
    slab([(-.95, 0), (.95, 0), (0, .7)], 1.3, "brick", 0, at=(2.6, -2.5, 2.3))
    tree(4.7, -1.3, .95, 1)
    ball(1.7, (-3.3, 2.6, 3.4), "leaf", 2, rough=.15, soft=True, shade=(.15, .82))
    person(.6, -2.7, "red", hat="yellow", waves=True)
    person(-3, -2.2, "blue", hat="white")
    bunting((-4, -1.5, 3.6), (-2.4, -.9, 4.3), .4, 4)
    finish("village.glb", reach=1.5, darkest=.5, **NEAR)


def broken_wall(at, r, thick, courses, high):
    """A round one: how many courses of stone are left all around it."""
    courses = courses[::2] if PLAIN else courses
    n = len(courses)
    x, y, z = at

    def build(b):
        found = {}

        def corner(k, row, out):
            k %= n
            if (k, row, out) not in found:
                a, wide = 2 * math.pi * k / n, r if out else r - thick
                found[k, row, out] = b.verts.new((wide * math.cos(a), wide * math.sin(a), row * high))
            return found[k, row, out]

        for k, top in enumerate(courses):
            for row in range(top):
                b.faces.new([corner(*c, True) for c in ((k, row), (k + 1, row), (k + 1, row + 1), (k, row + 1))])
                b.faces.new([corner(*c, False) for c in ((k, row), (k, row + 1), (k + 1, row + 1), (k + 1, row))])
            b.faces.new([corner(*c) for c in ((k, top, True), (k + 1, top, True), (k + 1, top, False), (k, top, False))])
            for row in range(min(top, courses[k - 1]), max(top, courses[k - 1])):
                side = [corner(k, *c) for c in ((row, True), (row + 1, True), (row + 1, False), (row, False))]
                b.faces.new(side if top > courses[k - 1] else side[::-1])
    part(mesh(build), "wall", at=(x, y, z), shade=(.3, .64))


def ruin():
    """A tower that has lost its top, on a rock. Somebody still has a light on."""
    for r, at, seed, flat in ((5.6, (0, .6, -.6), 3, .55), (3.9, (-.9, .5, 1.3), 8, .55), (2.7, (4.3, -.3, -.2), 5, .7), (2.2, (-4.7, -.8, -.3), 6, .7)):
        boulder(r, at, "stone", seed, flat=flat, shade=(.24, .6))
    x0, y0, foot, r = -1, .4, 1.2, 2.15
    broken_wall((x0, y0, foot - 1.9), r, .55, (10, 11, 11, 10, 10, 9, 8, 7, 7, 8, 9, 10, 10, 11, 11, 10), .95)
    for k in range(17):  # the stair outside it, to the only room that still has a floor
        a = math.pi * (1.02 + k * .052)
        box((.62, .62, .34), (x0 + (r + .2) * math.cos(a), y0 + (r + .2) * math.sin(a), foot + .8 + k * .31), "kerb", 0, turn=(0, 0, a + math.pi / 2), shade=(.36, .66))
    ring(r * 1.04, .15, (x0, y0, foot + 6.1), "kerb", "z", 18, 4)
    slab(arch(.8, 1.5), .9, "windowLit", 0, at=(x0 + 1.5, y0 - r + .55, 6.35))
    paint([arch(.5, 1)], (x0 - .5, y0 - r - .06, 6), "dark")
    # What is left of the wall: a gate, and stones that have come down.
    slab([(-2, -1), (-1.05, -1), (-1.05, 1.4), (-.75, 2.1), (0, 2.5), (.75, 2.1), (1.05, 1.4), (1.05, -1), (1.8, -1), (1.8, 1.6), (1.4, 1.7), (1.4, 2.4), (.6, 2.6),
        (.6, 3.2), (-.5, 3.3), (-.5, 3.9), (-2, 4.1)], .9, "wall", 0, at=(3.1, .2, 2.1), shade=(.32, .62))
    for k, (x, y, z, size) in enumerate(((2, -2.9, 1.5, .8), (5.7, -2, 1.1, .65), (-3.4, -2.6, 1.6, .7), (.4, -3.7, .8, .6), (6.6, -.5, .9, .5))):
        box((size * 1.2, size, size * .8), (x, y, z), "kerb" if k % 2 else "wall", .06, segments=1, turn=(k * .3, .3 - k * .2, k))
    # Ivy climbs, and a young tree grows where the knights ate.
    for k, (dx, z, size) in enumerate(((1.5, 2.9, .75), (1.35, 3.9, .62), (1.55, 4.8, .5), (-1.75, 2.7, .7), (1.2, 5.6, .38))):
        ball(size, (x0 + dx, y0 - 1.6, z), "pine", 2, rough=.25, seed=k, soft=True, scale=(1, .6, 1.1), shade=(.35, .9))
    for k, (dx, z, size) in enumerate(((0, 9.2, .95), (.7, 8.7, .7), (-.65, 8.7, .65))):
        ball(size, (x0 + .5 + dx, y0 + .2, z), "pine", 2, rough=.2, seed=k, soft=True, shade=(.35, .9))
    rod(.08, 3, (x0 + 1.2, y0 - 1.2, 10.9), "wood", "z", sides=6)
    slab([(0, 0), (1.9, .2), (1.3, .5), (1.8, .95), (0, 1.1)], .06, "red", 0, at=(x0 + 1.2, y0 - 1.2, 11.2))
    finish("ruin.glb", reach=1.8, darkest=.5, **NEAR)


def log(x, y, z, length, r):
    """Its end is paler."""
    rod(r, length, (x, y, z), "bark", "y", sides=9, ends=False, shade=(.36, .62))
    paint([circle(r * .88, sides=9)], (x, y - length / 2 - .02, z), "plank")


def sawmill():
    """Its wheel, a model of its own, drives the saw. What is sawn leaves on a raft."""
    rod(1, 1.6, (0, .4, -.68), "grass", "z", r2=.98, sides=26, scale=(9.4, 4.8, 1), shade=(.42, .56))
    box((17, 2.4, 1.2), (.4, -3.4, -.52), "water", .1, segments=1, shade=(.5, .62))
    # The house, open to the viewer where the saw runs
    box((8.4, 3.8, 1.5), (0, 1, .1), "stone", .08, segments=1, shade=(.3, .58))
    walls((-1.9, 1.1, .8), 3.8, 4.4, 3, 5.6, "wood", math.pi / 2, "house3", 5)
    walls((2.6, 1.1, .8), 3.8, 4.2, 1.9, 4.3, "bark", math.pi / 2, "house3", 5)
    box((4, .3, 1.9), (2.5, -.75, 1.8), "dark", 0)
    for x in (.7, 2.5, 4.4):
        box((.26, .26, 2.3), (x, -1.05, 1.8), "plank", 0)
    for z in (1.2, 1.9, 2.6, 3.3):
        box((4.3, .1, .1), (-1.9, -.84, z), "plank", 0)
    pane(-1, -.84, 2.9, .7, .8)
    pane(-2.8, -.84, 2.9, .7, .8)
    slab([(-.9, 0), (.9, 0), (0, 1.1)], 1.6, "house3", 0, at=(-1.9, -.5, 4.9))
    pane(-1.9, -1.3, 5, .45, .4, "wood")
    rod(.4, 4.4, (2.6, -1.5, 1.35), "bark", "x", sides=9, shade=(.36, .62))
    rod(.95, .08, (2.2, -1.55, 1.75), "steel", "y", sides=18)
    for k in range(0 if PLAIN else 9):
        a = math.pi * k / 8
        box((.2, .1, .2), (2.2 + .97 * math.cos(a), -1.55, 1.75 + .97 * math.sin(a)), "chrome", 0, turn=(0, .78 - a, 0))
    # Water for the wheel comes along a trough from the hill, and most of it falls beside it.
    box((4.9, .9, .2), (-7.1, -.2, 5.5), "plank", 0)
    for y, high in ((-.6, .24), (.2, .6)):
        box((4.9, .12, high), (-7.1, y, 5.5 + high / 2), "wood", 0)
    box((5, .76, .3), (-7.05, -.2, 5.66), "water", 0, shade=(.55, .7))
    slab([(-.1, .15), (.35, .05), (.62, -.6), (.8, -5.6), (.05, -5.6), (0, -.6), (-.1, -.15)], .76, "water", 0, at=(-4.6, -.2, 5.66), shade=(.5, .8))
    for x, high in ((.24, 3.2), (.52, 4.4)):
        box((.1, .1, high), (-4.52 + x, -.6, 2.9), "white", 0)
    for k in range(4):
        ball(.36, (-4.6 + k * .28, -.7 - k % 2 * .3, .25), "white", 1, soft=True)
    for x in (-9.1, -7):
        for y in (-.5, .2):
            tube([(x - .2, y, -.4), (x, y, 5.4)], .12, "wood", 5)
    # Logs that wait, boards that are done
    for row, count in enumerate((4, 3, 2, 1)):
        for k in range(count):
            log(6.6 + (k - (count - 1) / 2) * .92, .2, .62 + row * .78, 3.2, .46)
    for k in range(4):
        box((2.2, .9, .16), (-1.6, -1.9, .36 + k * .2), "plank" if k % 2 else "rope", 0)
    # The landing, and the raft at it
    box((3.2, 1.3, .2), (-.4, -2.9, .42), "plank", .03, segments=1)
    for x in (-1.8, 1):
        rod(.13, 1.3, (x, -3.4, .4), "wood", "z", sides=7)
    for k in range(5):
        rod(.24, 3.9, (4, -4.3 + k * .42, .2), "bark" if k % 2 else "wood", "x", sides=8, shade=(.45, .66))
    for x in (2.6, 5.3):
        box((.2, 2, .12), (x, -3.5, .44), "rope", 0)
    person(3.4, -3.6, "red", .42, hat="yellow", waves=True)
    tube([(3.95, -3.8, .1), (4.2, -3.7, 3.1)], .05, "plank", 4)
    slab([(0, 0), (.9, .25), (0, .55)], .05, "yellow", 0, at=(5.5, -3.5, 1.7))
    rod(.05, 2, (5.5, -3.5, 1.3), "wood", "z", sides=5)
    person(-3.4, -2.3, "teal", hat="hazard")
    finish("sawmill.glb", reach=1.4, darkest=.48, **NEAR)

    for y in (-.45, .45):
        ring(2.05, .2, (0, y, 0), "wood", "y", 22, 4)
        for k in range(4):
            box((4, .1, .2), (0, y, 0), "plank", 0, turn=(0, k * math.pi / 4, 0))
    for k in range(14):
        a = k * math.pi / 7
        box((.8, 1, .12), (2.2 * math.cos(a), 0, 2.2 * math.sin(a)), "bark" if k % 2 else "wood", 0, turn=(0, -a, 0))
    rod(.34, 1.4, (0, 0, 0), "red", "y", sides=10)
    finish("sawmill_wheel.glb", reach=.7, darkest=.6)


def crag(at, wide, deep, low, high, seed, layers=3):
    """Rock as the wind leaves it: layers of different height, each wider at its foot, and with a pale edge that reaches out a little."""
    rnd, outline, foot = random.Random(seed), [], low
    for k in range(layers):
        up = high if k == layers - 1 else low + (high - low) * (k + 1 + rnd.uniform(-.25, .25)) / layers
        share = (1.06 - .26 * k / layers) * rnd.uniform(.95, 1.03)
        outline += [(foot, share * 1.12, .42), (up - .95, share * .96, .56), (up - .7, share * 1.03, .78), (up, share * .98, .84)][PLAIN::1 + PLAIN]
        foot = up
    worn_rock(at, [(low, 1.12, .42), *outline] if PLAIN else outline, seed, 30, flutes=.5, wild=.16, scale=(wide * 1.1, deep * 1.1, 1))


def lift(high):
    """All that has been built so far."""
    for o in bpy.context.scene.objects:
        o.location.z += high


def engine(x, y):
    """A small one, for narrow rails."""
    rod(.72, 2.3, (x + .7, y, 1.75), "red", "x", sides=14, bevel=.06, segments=1, shade=(.36, .66))
    rod(.76, .3, (x + 1.9, y, 1.75), "dark", "x", sides=14)
    box((1.4, 1.7, 2), (x - 1, y, 1.9), "red", .1, segments=1, shade=(.4, .64))
    box((1.8, 2, .2), (x - 1, y, 3), "dark", .05, segments=1)
    pane(x - 1, y - .86, 2.35, .6, .6, "hazard")
    rod(.18, 1.3, (x + 1.3, y, 2.9), "dark", "z", r2=.3, sides=10)
    ball(.28, (x + .4, y, 2.5), "gold", 1)
    box((4, 1.5, .35), (x, y, .95), "dark", 0)
    slab([(1.9, 1), (2.7, .3), (1.9, .3)], 1.4, "hazard", 0, at=(x, y, 0))
    for dx, r in ((-1.3, .5), (-.2, .5), (.8, .38), (1.6, .38)):
        rod(r, .2, (x + dx, y - .75, .2 + r), "dark", "y", sides=12)
        rod(r * .5, .24, (x + dx, y - .77, .2 + r), "hazard", "y", sides=8)


def rails(y, left, right):
    count = fewer(round((right - left) / 1.1), 6)
    for k in range(count):
        box((.42, 1.9, .16), (left + (k + .5) * (right - left) / count, y, .08), "wood", 0)
    for s in (-.6, .6):
        box((right - left, .12, .16), ((left + right) / 2, y + s, .2), "steel", 0)


def station():
    """The train drinks here, and whoever waits may sit in the shade."""
    crag((0, .6, 0), 11.2, 4.9, -6, .02, 4, 2)
    rails(-2.6, -9.6, 9.6)
    engine(-6.1, -2.6)
    # The tank, with its spout over the engine
    for dx in (-1.15, 1.15):
        for dy in (-1, 1):
            tube([(-6 + dx * 1.25, .9 + dy * 1.15, -.2), (-6 + dx, .9 + dy, 5.3)], .15, "wood", 5)
        tube([(-6 - dx * 1.2, -.2, .8), (-6 + dx * 1.05, -.1, 4.8)], .09, "plank", 4)
    box((3.4, 3.1, .22), (-6, .9, 5.35), "plank", 0)
    rod(1.65, 2.9, (-6, .9, 6.9), "teal", "z", r2=1.55, sides=16, shade=(.34, .64))
    for z in (5.9, 7.9):
        ring(1.65, .08, (-6, .9, z), "cream", "z", 16, 4)
    rod(1.95, 1.2, (-6, .9, 8.95), "red", "z", r2=.08, sides=16, shade=(.36, .68))
    ball(.2, (-6, .9, 9.6), "gold", 1)
    tube([(-5.4, -.6, 5.9), (-5.2, -2, 5.6), (-5.1, -2.5, 4.5)], .17, "iron", 6)
    # The house, its clock, and a roof over the platform
    box((11.4, 3, .75), (3.4, .1, .35), "plank", .05, segments=1, shade=(.36, .6))
    walls((3.6, 1.3, .7), 3.2, 6.6, 2.7, 4.6, "cream", math.pi / 2, "rock2", 5)
    box((2.3, 3.5, 4.5), (3.6, 1.2, 2.9), "cream", .06, segments=1, shade=(.34, .62))
    slab([(-1.6, 0), (1.6, 0), (0, 1.7)], 4.1, "teal", .05, 1, at=(3.6, 1.2, 5.1), shade=(.4, .66))
    clock(3.6, -.58, 4.15)
    slab([(-4.9, 0), (4.9, 0), (4.7, .35), (-4.7, .35)], 1.9, "teal", .04, 1, at=(3.6, -1, 3.1), turn=(.12, 0, 0))
    for k in range(9):
        slab([(-.5, 0), (.5, 0), (0, -.42)], .08, ("white", "red")[k % 2], 0, at=(-.4 + k, -1.95, 2.98))
    for x in (-1, 2, 5.2, 8.2):
        rod(.11, 2.4, (x, -1.75, 1.9), "red", "z", sides=7)
    for x in (1.1, 6.1):
        pane(x, -.34, 1.95, .8, .9, "wood")
    slab(arch(1.1, 1.9), .2, "windowLit", 0, at=(3.6, -.56, .75))
    # Who waits, and with what
    person(.2, -1.1, "blue", .72, hat="red", waves=True)
    person(7.1, -1.1, "purple", .72, hat="yellow")
    for x, z, colour in ((-1.1, 1, "red"), (-.7, 1.5, "hazard"), (5.1, 1, "teal")):
        box((.9, .5, .52), (x, -1.1, z), colour, .06, segments=1)
    # A signal, and where the rails end
    rod(.12, 6.4, (9.6, -1.2, 3.2), "white", "z", sides=7)
    box((1.9, .12, .5), (8.8, -1.35, 5.9), "red", 0, turn=(0, .5, 0))
    ball(.26, (9.6, -1.35, 5.5), "lamp", 1)
    box((.3, 1.8, .5), (9.3, -2.6, .9), "red", .05, segments=1)
    lift(ROCK)
    finish("station.glb", reach=1.4, darkest=.5, **NEAR)


def mine_gate():
    """A way into the rock, as high as a house. Its lantern is a model of its own, and swings."""
    crag((0, .4, 0), 9.4, 5.4, -6, .05, 2, 2)
    crag((-5.3, 1.6, 0), 3.9, 3.2, 0, 8.4, 3)
    crag((5.5, 1.6, 0), 3.9, 3.2, 0, 6.6, 8, 2)
    crag((.2, 3.4, 0), 5.8, 2.6, 5, 11, 5, 2)
    box((6.4, .4, 7), (0, 1, 3.2), "black", 0)
    worn_rock((.1, .9, 0), [(6.5, .94, .4), (6.9, 1, .5), (7.8, 1, .64), (8.3, .9, .7)], 21, 18, scale=(4.2, 2.4, 1))
    # Three frames of timber, each further in
    for k, (y, size) in enumerate(((-2, 1), (-.9, .9), (.2, .8))):
        for s in (-1, 1):
            slab([(-.36, -.4), (.36, -.4), (.28, 6.1 * size), (-.28, 6.1 * size)], .7, ("plank", "wood", "bark")[k], .05 if k == 0 else 0, 1, at=(s * 2.85 * size, y, 0), turn=(0, -s * .07, 0))
        box((6.9 * size, .85, .75), (0, y, 6.3 * size), ("plank", "wood", "bark")[k], .06 if k == 0 else 0, segments=1)
    for s in (-1, 1):
        tube([(s * 2.7, -2.1, 4.4), (s * 1.4, -2.1, 6)], .2, "wood", 5)
        for z in (1, 5.6):
            box((.85, .85, .22), (s * 2.8, -2, z), "iron", 0)
    # The sign: a pick and a hammer
    box((3, .3, 2), (0, -2.3, 7.7), "wood", .1, segments=1)
    for s in (-1, 1):
        box((.2, .16, 2), (0, -2.52, 7.7), "cream", 0, turn=(0, s * .75, 0))
    tube([(.1, -2.6, 8.75), (.75, -2.6, 8.45), (1.15, -2.6, 7.7)], .13, "steel", 5)
    box((.95, .25, .45), (-.72, -2.6, 8.4), "steel", 0, turn=(0, -.75, 0))
    # The way out of it, with a load of gold
    for k in range(6):
        box((2.7, .4, .2), (0, -4.5 + k * .85, .12), "wood", 0)
    for x in (-.85, .85):
        box((.14, 5, .2), (x, -2.3, .3), "steel", 0)
    slab([(-1.45, 2.1), (1.45, 2.1), (1.1, .75), (-1.1, .75)], 1.9, "teal", .07, 1, at=(0, -3, 0), shade=(.36, .64))
    box((3.1, 2.1, .2), (0, -3, 2.08), "iron", 0)
    for s in (-.85, .85):
        rod(.4, .25, (s, -3.95, .72), "dark", "y", sides=12)
        rod(.18, .3, (s, -3.97, .72), "hazard", "y", sides=8)
    for k in range(7):
        boulder(.55, (-1 + k * .33, -3.2 + k % 3 * .3, 2.3 + k % 2 * .25), "gold", k, points=9, bevel=0, shade=(.42, .72))
    # Beside it
    for x, y, colour in ((4.3, -2.6, "red"), (5.3, -2.2, "red")):
        rod(.5, 1.2, (x, y, .6), colour, "z", sides=12, bevel=.05, segments=1)
        ring(.51, .06, (x, y, .7), "white", "z", 12, 4)
    person(-4.2, -3.1, "blue", .1, hat="hazard", size=1.1, waves=True)
    boulder(.9, (-6.2, -2.6, .2), "rock2", 4, points=11, bevel=0, shade=(.34, .62))
    rod(.2, 1.9, (7.4, -2, .9), "cactus", "z", sides=8, shade=(.35, .7))
    ball(.2, (7.4, -2, 1.85), "cactus", 1)
    ball(.12, (7.4, -2.1, 2.05), "flowerA", 1)
    lift(ROCK)
    finish("minegate.glb", reach=1.8, darkest=.45, **NEAR)

    tube([(0, 0, 0), (0, 0, -.75)], .05, "dark", 4)
    rod(.5, .32, (0, 0, -.85), "red", "z", r2=.12, sides=10)
    rod(.36, .78, (0, 0, -1.4), "lamp", "z", sides=10)
    for s in (-1, 1):
        box((.07, .07, .8), (s * .33, -.18, -1.4), "dark", 0)
    rod(.46, .16, (0, 0, -1.85), "red", "z", sides=10)
    finish("minegate_lantern.glb", smallest=.05, reach=.4, darkest=.7)


FALL = 9  # how deep the water falls


def waterfall():
    """The water is a model of its own: a column of strands that wind around it. It turns, and so they seem to fall."""
    crag((0, 3.6, 0), 10.5, 3.4, -2, 9, 13, 3)
    crag((-6.6, 1.6, 0), 4.4, 3.2, -2, 12.2, 4, 4)
    crag((-3.2, .2, 0), 1.9, 2.5, -2, 7.4, 6, 3)
    crag((6.4, 1.6, 0), 4.8, 3, -2, 10.4, 9, 3)
    crag((3.3, 0, 0), 1.9, 2.4, -2, 5.4, 3, 2)
    for x, z, r, colour in ((-2.5, .2, 1, "rock2"), (2.7, .2, 1.2, "rock"), (-4.9, .1, .9, "rock"), (5.3, 0, 1, "rock2"), (.6, 0, .6, "rock2")):
        boulder(r, (x, -3.1 - r * .4, z), colour, int(r * 10), flat=.75, points=11, bevel=0, shade=(.3, .62))
    rod(1, .5, (0, -2.4, -.1), "water", "z", sides=22, scale=(4.6, 2.3, 1), shade=(.5, .66))
    slab([(-1.9, 0), (1.9, 0), (1.8, .5), (-1.8, .5)], 3, "water", 0, at=(0, 1.6, FALL - .25), shade=(.6, .7))
    for x, z, size, seed in ((-5.2, 12.5, .9, 1), (-6.6, 12.4, 1.1, 2), (5.2, 10.7, 1, 3)):
        ball(size, (x, .9, z), "leaf2" if seed % 2 else "leaf", 3 if PLAIN else 2, rough=.2, seed=seed, soft=True, shade=(.2, .82))
    finish("waterfall.glb", reach=1.8, darkest=.48, **NEAR)

    rows = fewer(9, 6, .6)
    profile = ((.3, FALL + .5), (.78, FALL + .35), (.95, FALL - .4), *((1 + .16 * (k / rows) ** 2, (FALL - .5) * (1 - k / rows)) for k in range(1, rows + 1)))
    strands, twist, rnd = fewer(30, 20, .6), 1.15, random.Random(5)
    turns = [2 * math.pi * (k + rnd.uniform(-.35, .35)) / strands for k in range(strands)]
    kinds = [(k + rnd.randrange(2)) % 3 for k in range(strands)]

    def at(k, row):
        r, z = profile[row]
        a, r = turns[k % strands] + twist * (1 - z / FALL), 1.75 * r * (1 + .035 * (-1) ** k)
        return r * math.cos(a), r * math.sin(a), z

    for kind, (colour, *tones) in enumerate((("water", .5, .66), ("white", .5, .6), ("water", .74, .9))):
        def build(b):
            for k in range(strands):
                for row in range(len(profile) - 1 if kinds[k] == kind else 0):
                    b.faces.new([b.verts.new(at(*corner)) for corner in ((k, row), (k, row + 1), (k + 1, row + 1), (k + 1, row))])
            bmesh.ops.remove_doubles(b, verts=b.verts, dist=.001)
        part(mesh(build), colour, shade=tones)
    for k in range(9):
        a = 2 * math.pi * k / 9
        ball(.62 if k % 2 else .45, (2.1 * math.cos(a), 2.1 * math.sin(a), .3), "white", 1, soft=True)
    finish("waterfall_water.glb", reach=.5, darkest=.75)


def deck(x, length, deep, low, high, colour="white", lit=0, side=1.2):
    """A floor of a ship's house, with a row of lit windows."""
    box((length, deep, high), (x, side, low + high / 2), colour, .12, segments=1, shade=(.42, .6))
    box((length + .5, deep + .4, .14), (x, side, low + high), "hazard", 0)
    if lit:
        box((length - .5, .1, .72), (x, side - deep / 2, low + high * .52), "wood", 0)
        paint([oblong(.5, .5, (k - (lit - 1) / 2) * length / (lit + .6)) for k in range(lit)], (x, side - deep / 2 - .07, low + high * .52), "windowLit")


def ship():
    """It has come over the sea, and its funnels look over the roofs."""
    box((21, 3.2, 2), (0, -3.6, GROUND - 1), "kerb", .1, segments=1, shade=(.42, .58))
    box((21, .5, .24), (0, -2.1, GROUND + .1), "hazard", 0)
    box((21, 5.2, 1.4), (0, .6, GROUND - 1.3), "water", 0, shade=(.5, .6))
    # The hull: its bow looks to the right, where the way leads.
    slab([(-9.3, 1.15), (9.28, 1.15), (9, -.5), (-8.8, -.5)], 3.9, "red", .1, 1, y=1.2, taper=(-.5, 1.2, 1.05))
    slab([(-9.3, 1.1), (-9.9, 4.3), (-6, 3.9), (0, 3.7), (6, 4), (10.5, 4.9), (9.3, 1.1)], 4.1, "blue", .16, 2, y=1.2, shade=(.3, .62))
    slab([(-9.95, 4.2), (-6, 3.8), (0, 3.6), (6, 3.9), (10.55, 4.8), (10.6, 5.15), (6, 4.25), (0, 3.95), (-6, 4.15), (-10, 4.6)], 4.3, "white", 0, y=1.2)
    for r, y, colour in ((.28, -.92, "gold"), (.19, -.95, "windowLit")):
        paint([circle(r, -7.8 + k * 1.36) for k in range(12)], (0, y, 2.75), colour)
    tube([(8.5, -.95, 3.6), (8.5, -1, 2.5)], .1, "steel", 4)
    slab([(-.5, .35), (-.32, .05), (-.08, 0), (-.08, .8), (.08, .8), (.08, 0), (.32, .05), (.5, .35), (.35, -.25), (0, -.4), (-.35, -.25)], .14, "steel", 0, at=(8.5, -.98, 2.2))
    deck(-.8, 13, 3, 3.8, 1.5, lit=12)
    deck(-1, 10.4, 2.7, 5.35, 1.35, lit=9)
    deck(2.4, 3.4, 2.5, 6.75, 1.35)
    box((3, .1, .62), (2.4, -.1, 7.5), "glass", 0)
    deck(-3.1, 4.4, 2.2, 6.75, .7)
    for x in (-4.5, -1.5):
        for low, high, colour in ((7, 2.1, "red"), (9.1, .7, "white"), (9.8, .95, "black")):
            rod(.92, high, (x - (low + high / 2 - 7) * .12, 1.2, low + high / 2), colour, "z", sides=16, turn=(0, -.12, 0), shade=(.38, .66))
    for x in (-5.6, -3.4, -1.2):  # boats
        slab([(-.95, .3), (-.6, -.25), (.6, -.25), (.95, .3)], .6, "hazard", .08, 1, at=(x, -.55, 6.95))
    for x, high in ((7.2, 11.2), (-8, 9.4)):
        rod(.13, high - 4, (x, 1.2, (high + 4) / 2), "wood", "z", sides=7)
        ball(.2, (x, 1.2, high), "gold", 1)
    bunting((7.2, 1.1, 11.1), (2.4, 1.1, 9), .5, 6)
    bunting((7.2, 1.1, 11.1), (10.3, 1.1, 5.4), .3, 6)
    bunting((-8, 1.1, 9.3), (-5.2, 1.1, 10.2), .3, 4)
    rod(.07, 2, (-9.6, 1.2, 5.4), "white", "z", sides=5)
    slab([(0, 0), (-1.6, -.1), (-1.6, .9), (0, 1)], .06, "red", 0, at=(-9.6, 1.2, 5.4))
    # On the quay
    slab([(0, 0), (3.4, 3.3), (3.4, 3.6), (0, .25)], .9, "plank", 0, at=(-7.8, -2, GROUND))
    for x in (-9, -3.2, 3, 9):
        rod(.28, .7, (x, -2.6, GROUND + .35), "dark", "z", sides=9)
        rod(.38, .2, (x, -2.6, GROUND + .7), "dark", "z", sides=9)
    for x, z, colour in ((5, .55, "plank"), (6.2, .55, "teal"), (5.6, 1.6, "red")):
        box((1.05, 1.05, 1.05), (x, -3.4, GROUND + z), colour, .06, segments=1)
        box((1.1, .2, 1.1), (x, -3.4, GROUND + z), "cream", 0)
    person(-1.6, -3.5, "purple", hat="white", waves=True)
    person(-.4, -3.6, "yellow", waves=True, size=.8)
    person(6.1, 0, "white", 4.2, hat="blue", waves=True)
    finish("ship.glb", reach=1.4, darkest=.5, **NEAR)


def vault(r, y, z, deep, sides=14):
    """Half a barrel of glass, its round front towards the viewer."""
    sides = fewer(sides, 8, .6)
    outline = [(r * math.cos(math.pi * k / sides), r * math.sin(math.pi * k / sides)) for k in range(sides + 1)]
    slab(outline, deep, "glass", 0, at=(0, y + deep / 2, z), shade=(.5, .8))
    slab([(x * .98, h * .98) for x, h in outline], .1, "window", 0, at=(0, y, z), shade=(.46, .64))  # shines in the evening


def terminus():
    """All trains end here, under a roof of glass."""
    box((19.4, 9.4, 2), (0, 0, GROUND - 1), "kerb", .1, segments=1, shade=(.4, .56))
    r, foot = 6.1, 3.7
    vault(r, .8, foot, 4.6)
    box((12.2, 4.6, foot), (0, 3.1, foot / 2), "house2", 0, shade=(.36, .6))
    for y in (.7, 5.4):
        ring(r, .24, (0, y, foot), "teal", "y", 20, 4, arc=(0, math.pi))
    for q in (.4, .72):
        ring(r * q, .11, (0, .72, foot), "white", "y", 16, 3, arc=(0, math.pi))
    for k in range(1, 8):
        a = math.pi * k / 8
        tube([(r * .36 * math.cos(a), .7, foot + r * .36 * math.sin(a)), (r * math.cos(a), .7, foot + r * math.sin(a))], .09, "white", 4)
    # The hall before it, with three doors
    box((10, 2.6, 4), (0, 0, 2.1), "cream", .1, segments=1, shade=(.36, .62))
    box((10.5, 3.1, .35), (0, 0, 4.15), "house2", .06, segments=1)
    for x in (-3.2, 0, 3.2):
        paint([arch(1.9, 3)], (x, -1.36, .2), "house1")
        paint([arch(1.5, 2.7)], (x, -1.42, .2), "windowLit")
        box((.1, .3, 2.6), (x, -1.36, 1.5), "teal", 0)
    for x in (-4.8, -1.6, 1.6, 4.8):
        rod(.27, 3.5, (x, -1.6, 2), "white", "z", sides=10, shade=(.46, .6))
        box((.75, .75, .25), (x, -1.6, 3.8), "white", 0)
    rod(1.5, .3, (0, -1.1, 5.4), "gold", "y", sides=26)
    rod(1.28, .34, (0, -1.13, 5.4), "white", "y", sides=26)
    for k in range(12):
        a = k * math.pi / 6
        box((.12, .1, .26), (1.04 * math.cos(a), -1.32, 5.4 + 1.04 * math.sin(a)), "dark", 0, turn=(0, math.pi / 2 - a, 0))
    for s in (-1, 1):
        slab([(0, 0), (2.6, 0), (2, .5), (.9, .7), (0, 1.3)], .5, "house2", .04, 1, at=(s * 1.35, -1, 4.3), scale=(s, 1, 1))
        # A tower on either side
        x = s * 7.3
        box((2.5, 2.8, 8.2), (x, .6, 4.2), "cream", .1, segments=1, shade=(.34, .62))
        for z in (3.9, 8.2):
            box((2.9, 3.2, .3), (x, .6, z), "house2", .05, segments=1)
        for z in (2, 5.4):
            paint([arch(1.35, 2.25)], (x, -.86, z - .95), "house1")
            paint([arch(.95, 1.9)], (x, -.92, z - .8), "windowLit")
        box((2, 2.2, 1.4), (x, .6, 9), "cream", .06, segments=1)
        paint([arch(.5, .95, dx) for dx in (-.45, .45)], (x, -.56, 8.5), "dark")
        ball(1.3, (x, .6, 9.7), "teal", 2, scale=(1, 1, 1.05), shade=(.4, .68))
        rod(.1, 1.6, (x, .6, 11.6), "gold", "z", sides=5)
        slab([(0, 0), (1.3, .3), (0, .65)], .06, "red", 0, at=(x, .6, 11.7))
        rod(.5, .7, (s * 8.2, -2.8, GROUND + .3), "house1", "z", r2=.62, sides=9)
        ball(.95, (s * 8.2, -2.8, GROUND + 1.4), "leaf", 2, rough=.1, soft=True, shade=(.2, .82))
    # Somebody has caught his train, and somebody hasn't.
    for x, colour, hat, waves in ((-1.9, "red", "yellow", False), (2.2, "blue", None, True), (4.6, "purple", "white", False)):
        person(x, -3.3, colour, hat=hat, waves=waves)
    box((.8, .45, .55), (-2.7, -3.4, GROUND + .3), "hazard", .05, segments=1)
    finish("terminus.glb", reach=1.5, darkest=.5, **NEAR)


def stadium():
    """It is sold out tonight."""
    rod(1, 2, (0, 0, GROUND - 1), "kerb", "z", sides=28, scale=(10.2, 5.6, 1), shade=(.4, .56))
    n, wide, deep = fewer(32, 18, .55), 8.6, 4.7
    high = lambda a: 4.8 + 1.9 * math.sin(a)

    def bands(colour, share, low, up, is_mine=lambda k: True, tones=(.4, .62), sides=n):
        """All around: from a share of the width to another, and from a share of the wall's height to another."""
        def build(b):
            for k in range(sides):
                if is_mine(k):
                    a, c = (2 * math.pi * (k + i) / sides for i in (0, 1))
                    b.faces.new([b.verts.new((wide * q * math.cos(t), deep * q * math.sin(t), h * high(t) + GROUND))
                        for t, q, h in ((a, share[0], low), (c, share[0], low), (c, share[1], up), (a, share[1], up))])
            bmesh.ops.remove_doubles(b, verts=b.verts, dist=.001)
        part(mesh(build), colour, shade=tones)

    bands("house2", (1, 1), -.2, .42, tones=(.36, .56))
    bands("white", (1, 1.05), .42, .5)
    bands("house1", (1.05, 1.08), .5, .94)
    bands("white", (1.08, 1.08), .94, 1.05)
    bands("white", (1.08, .98), 1.05, 1.05)
    seats, rows, rnd = fewer(64, 30, .4), fewer(6, 4), random.Random(3)
    is_seen = lambda k: -.1 < k / seats < .6  # those in front are hidden by the wall
    for row in range(rows):
        step, fall = .52 / rows, .8 / rows
        q, h = .98 - row * step, 1 - row * fall
        crowd = [rnd.randrange(6) for _ in range(seats)]
        for seat, colour in enumerate(("red", "yellow", "blue", "white", "teal", "kerb")):
            bands(colour, (q, q - step), h, h - fall * .7, lambda k: is_seen(k) and crowd[k] == seat, (.46, .62), seats)
        bands("house1", (q - step, q - step), h - fall * .7, h - fall, lambda k: k / n < .6)
    rod(1, .1, (0, 0, GROUND + .4), "grass2", "z", sides=20, scale=(wide * .48, deep * .48, 1))
    # Gates, and flags over them
    for k in range(9):
        a = math.pi * (1.1 + .1 * k)
        paint([arch(1.05, 1.7)], (wide * 1.015 * math.cos(a), deep * 1.015 * math.sin(a), GROUND - .1), "windowLit", turn=(0, 0, math.atan2(deep * math.cos(a), -wide * math.sin(a))))
    for k in range(8):
        a = math.pi * (1.06 + .88 * k / 7)
        x, y, z = wide * 1.06 * math.cos(a), deep * 1.06 * math.sin(a), high(a) * 1.05 + GROUND
        rod(.06, 1.5, (x, y, z + .7), "white", "z", sides=5)
        slab([(0, 0), (.95, .25), (0, .55)], .05, ("red", "hazard", "teal")[k % 3], 0, at=(x, y, z + .85))
    # A roof over the seats behind
    def roof(b):
        rows = [[b.verts.new((wide * q * math.cos(a), deep * q * math.sin(a), z)) for q, z in ((1.12, 8), (.62, 8.9))] for a in (math.pi * (.06 + .88 * k / 12) for k in range(13))]
        weave(b, rows, closed=False, inwards=True)
        bmesh.ops.solidify(b, geom=b.faces[:], thickness=.22)
    part(mesh(roof), "teal", shade=(.42, .66))
    # The board that counts
    box((4.4, .4, 2), (0, 2.6, 9.9), "dark", .08, segments=1)
    two = ((0, .55, .7, .16), (.35, .28, .16, .6), (-.35, -.28, .16, .6), (0, 0, .7, .16), (0, -.55, .7, .16))
    paint([oblong(w, h, x + side, z) for side in (-1.3, 1.3) for x, z, w, h in two] + [oblong(.18, .18, 0, z) for z in (-.25, .25)], (0, 2.36, 9.9), "lamp")
    # Floodlights
    for x, y, mast in ((-8.9, -1.2, 11.2), (8.9, -1.2, 11.2), (-6, 4.6, 12.2), (6, 4.6, 12.2)):
        rod(.2, mast, (x, y, mast / 2), "steel", "z", r2=.13, sides=7)
        box((2.5, .3, 1.9), (x, y - .2, mast + .5), "dark", .05, segments=1, turn=(.2, 0, 0))
        paint([circle(.26, (k % 4 - 1.5) * .58, (k // 4 - 1) * .58, 8) for k in range(12)], (x, y - .38, mast + .5), "lamp", turn=(.2, 0, 0))
    for x, colour in ((-3.2, "red"), (-2.2, "yellow"), (3.4, "blue")):
        person(x, -5.1 + abs(x) * .12, colour, waves=True)
    finish("stadium.glb", reach=1.3, darkest=.52, **NEAR)


for build in (village, ruin, sawmill, station, mine_gate, waterfall, ship, terminus, stadium):
    build()
