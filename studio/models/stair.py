# The stair of the daily race, one step of it, and the cup at its upper end. The steps are red here; the game paints them.
# blender -b -P make.py -- stair <output folder>
from kit import *


def trophy():
    """Stands on the floor, four high."""
    lathe([(1, 0), (1, .34), (.86, .42), (.86, .62)], "dark", bevel=.04, shade=(.4, .7))
    rod(1.04, .1, (0, 0, .1), "gold", axis="z", sides=36, bevel=.03)
    lathe([(.62, .6), (.5, .72), (.24, .9), (.17, 1.15), (.25, 1.3), (.17, 1.45), (.3, 1.62), (.62, 1.8), (.93, 2.1), (1.1, 2.55), (1.16, 3.1), (1.2, 3.55),
        (1.28, 3.62), (1.28, 3.74), (1.16, 3.76), (1.08, 3.6), (1, 3.3)], "gold", shade=(.3, .85))
    for s in (-1, 1):
        ring(.52, .11, (s * 1.2, 0, 2.75), "gold", sides=28, tube=9, scale=(.95, 1, 1.15), shade=(.4, .85))
    slab(star(.52, .24, z=2.78), .2, "amber", y=-1.1, bevel=.05, shade=(.6, .95))
    slab(star(.4, .185, z=2.78), .2, "yellow", y=-1.18, bevel=.04, shade=(.7, .98))
    finish("trophy.glb", darkest=.55)


def feather(side, root, angle, long, wide, y):
    """Bends upwards, and is round at its end."""
    way = lambda degrees, far: (far * math.cos(math.radians(degrees)), far * math.sin(math.radians(degrees)))
    (bx, bz), (tx, tz) = way(angle - 38, .55 * long), way(angle, long)
    left, right = [], []
    for k in range(8):
        t = k / 7
        x, z = root[0] + 2 * t * (1 - t) * bx + t * t * tx, root[1] + 2 * t * (1 - t) * bz + t * t * tz
        dx, dz = 2 * (1 - 2 * t) * bx + 2 * t * tx, 2 * (1 - 2 * t) * bz + 2 * t * tz
        half = wide / 2 * (.45 + .9 * t) * (1 - t ** 6) ** .5 / math.hypot(dx, dz)
        left.append((side * (x - dz * half), z + dx * half))
        right.append((side * (x + dz * half), z - dx * half))
    slab((left + right[-2::-1])[::-side], .1, "gold", y=y, bevel=.035, segments=1, shade=(.3, .9))


def supercup():
    """That of the supercharged set: winged, and with a bolt. As high as the other."""
    lathe([(1.1, 0), (1.1, .3), (.9, .42), (.9, .66)], "dark", sides=6, bevel=.05, shade=(.4, .7))
    rod(1.13, .12, (0, 0, .16), "gold", axis="z", sides=6, bevel=.03, turn=(0, 0, math.pi / 6))
    lathe([(.66, .6), (.5, .76), (.22, .98), (.17, 1.2), (.36, 1.4), (.17, 1.6), (.34, 1.74)], "gold", shade=(.3, .85))
    lathe([(.3, 1.7), (.72, 1.86), (1.02, 2.2), (1.16, 2.7), (1.18, 3.2), (1.14, 3.6)], "purple", shade=(.3, .75))
    lathe([(1.12, 3.5), (1.24, 3.62), (1.3, 3.78), (1.24, 3.88), (1.12, 3.8), (1, 3.4)], "gold", shade=(.4, .85))
    ring(1.1, .07, (0, 0, 2.42), "gold", axis="z", sides=36, tube=8)
    bolt = [(.16, .62), (-.42, -.08), (-.06, -.08), (-.2, -.66), (.42, .12), (.06, .12), (.34, .62)]
    slab([(1.22 * x, 2.92 + 1.22 * z) for x, z in bolt], .16, "amber", y=-1.14, bevel=.03, shade=(.6, .95))
    slab([(x, 2.92 + z) for x, z in bolt], .16, "yellow", y=-1.2, bevel=.03, shade=(.7, .98))
    for s in (-1, 1):
        for k in range(6):
            feather(s, (.98, 3.3 - .2 * k), 66 - 15 * k, 2.1 - .23 * k, .36, .12 - .05 * k)
        for k in range(4):
            feather(s, (1, 3.1 - .2 * k), 58 - 17 * k, 1.05 - .12 * k, .3, -.2 - .05 * k)
    finish("supercup.glb", darkest=.55)


def step():
    """Its top is at 0, and it is 4.9 wide."""
    box((4.9, 4.6, 14), (0, 0, -7.2), "red", bevel=.08, shade=(.3, .75))
    box((4.98, 4.9, .42), (0, 0, -.21), "cream", bevel=.12, segments=3, shade=(.5, .9))
    box((4.98, 4.78, .14), (0, 0, -.56), "gold", bevel=.05)
    for i in range(9):
        ball(.105, (-2.24 + i * .56, -2.42, -.56), "lamp", 1 if PLAIN else 2)
    # Velvet in folds, and before it three bows with a golden hem.
    columns = 18 if PLAIN else 72
    woven([[(4.84 * (i / columns - .5), -2.42 + .1 * math.cos(18 * math.pi * i / columns), z) for z in (-14, -.6)] for i in range(columns + 1)],
        "red", inwards=True, shade=(.2, .42))
    columns = 12 if PLAIN else 36
    bows = [abs(math.sin(3 * math.pi * i / columns)) for i in range(columns + 1)]
    hem = [(4.84 * (i / columns - .5), -2.56 - .1 * low, -.95 - .85 * low ** .8) for i, low in enumerate(bows)]
    woven([[(x, y, z), (x, -2.5, -.6)] for x, y, z in hem], "red", inwards=True, shade=(.5, .7))
    tube([(x, y - .02, z) for x, y, z in hem], .06, "gold", 5)
    finish("showstep.glb", darkest=.6, crease=85)


polish(gold=.7)
trophy()
supercup()
step()
