# The toy theatre in which prizes, offers and new things are shown: a stage between curtains, open towards the viewer, the floor at height 0.
# blender -b -P make.py -- theatre <output folder>
from kit import *

WIDE, DEEP = 27, (-13.5, 9.3)  # as much as the widest window shows of several vehicles


def cloth(columns, rows, at, colour="red", **kw):
    """at(u, v) is the place of a point, with u from left to right and v from the foot to the top."""
    return woven([[at(i / columns, j / rows) for j in range(rows + 1)] for i in range(columns + 1)], colour, inwards=True, **kw)


def curtain(side):
    """Held back by a golden cord."""
    tie = lambda v: math.exp(-((v - .3) / .22) ** 2)
    inner = lambda v: 9 - 1.9 * v ** 2 + 1.5 * tie(v)

    def at(u, v):
        narrower, room, folds = 1.25 + .5 * tie(v), WIDE - inner(v), 13
        # So shallow that no fold hides a part of the next: its edge would glitter.
        deep = .21 * room * narrower * u ** (narrower - 1) / folds
        return side * (inner(v) + room * u ** narrower), 5.6 - min(deep, .42) * math.sin(u * folds * 2 * math.pi), 13 * v
    cloth(39 if PLAIN else 156, 5 if PLAIN else 16, (lambda u, v: at(1 - u, v)) if side < 0 else at, shade=(.36, .6))
    tube([(side * x, 5.05 + .1 * k, 3.9 + .13 * k * k) for k, x in enumerate((10.35, 11.2, 12.1, 13, 14))], .13, "gold", 8)
    ball(.3, (side * 10.45, 4.95, 3.75), "gold", 2)
    rod(.3, .95, (side * 10.45, 4.95, 3.2), "gold", "z", r2=.12, sides=12, shade=(.4, .6))


def valance():
    """Scallops with a golden hem, and a lamp between any two."""
    count, wide, low = 17, 3.1, 8.05
    edge = lambda x: low + .75 * (1 - math.sin(math.pi * (x / wide % 1)) ** .7)
    left = -count * wide / 2
    bow = lambda x: 4.8 - .3 * math.sin(math.pi * ((x - left) / wide % 1))
    steps = 4 if PLAIN else 10
    cloth(count * steps, 2, lambda u, v: (left + u * count * wide, bow(left + u * count * wide), edge(u * count * wide) * (1 - v) + 13.5 * v), shade=(.5, .62))
    for k in range(count):
        tube([(left + (k + i / steps) * wide, bow(left + (k + i / steps) * wide) - .04, edge((k + i / steps) * wide % wide)) for i in range(steps + 1)], .1, "gold", 6)
        ball(.25, (left + k * wide, 4.5, low + .78), "lamp", 2)


def boards():
    rnd, wide = random.Random(4), 1.35
    if not PLAIN:  # seen between them
        flat([(-WIDE, DEEP[0], -.03), (WIDE, DEEP[0], -.03), (WIDE, DEEP[1], -.03), (-WIDE, DEEP[1], -.03)], "wood", shade=(.3, .3))
    gap = 0 if PLAIN else .02
    for k in range(-20, 20):
        cut = rnd.uniform(-6, 5)
        for low, high in ((DEEP[0], cut), (cut + 2 * gap, DEEP[1])):
            tone = rnd.uniform(.36, .46)
            flat([((k + gap) * wide, low, 0), ((k + 1 - gap) * wide, low, 0), ((k + 1 - gap) * wide, high, 0), ((k + gap) * wide, high, 0)], "plank", shade=(tone, tone))


def bulbs():
    """Two strings across the back of the stage."""
    for high, low, deep, shift in ((9.2, 6.3, 7.6, 0), (10.4, 7.9, 8.2, .5)):
        way = [(x, deep, low + (high - low) * abs(x / 10) ** 1.6) for x in range(-11, 12)]
        tube(way, .035, "dark", 4)
        for x, y, z in way:
            rod(.08, .16, (x, y, z - .08), "gold", "z", sides=6, ends=False)
            take_off(ball(.19, (x, y, z - .3), "lamp", 2, scale=(1, 1, 1.2)), lambda f: f.normal.y > .3)


curtain(-1)
curtain(1)
valance()
boards()
finish("theatre.glb", reach=1.6, darkest=.5, crease=85, stands=True)

bulbs()
finish("stagebulbs.glb", darkest=1)
