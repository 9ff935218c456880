# Where the toys' world is made: a factory, and a building site. Both stand in all worlds.
# blender -b -P make.py -- yard <output folder>
from settlers import *


def factory_window(x, y, z, wide=1.35, high=1.5):
    """Many small panes under a round arch of bricks. Somebody still works behind the lower ones."""
    if PLAIN:
        box((wide, .1, high), (x, y, z), "windowLit", 0)
        return
    box((wide + .3, .14, high + .3), (x, y, z), "cream", .05, segments=1, shade=(.42, .6))
    for row in range(3):
        for k in range(3):
            box((wide / 3 - .07, .1, high / 3 - .07), (x + (k - 1) * wide / 3, y - .06, z + (row - 1) * high / 3), "windowLit" if row < 2 else "glass", 0)
    box((wide + .6, .34, .16), (x, y - .1, z - high / 2 - .2), "kerb", .04, segments=1)


def chimney(x, y, high):
    rod(1.05, .9, (x, y, .4), "kerb", "z", r2=.95, sides=18, bevel=.08, segments=1)
    rod(.78, high, (x, y, high / 2), "brick", "z", r2=.52, sides=18, ends=False, shade=(.4, .66))
    for z, r, colour in ((high, .68, "red"), (high - 1.1, .6, "cream"), (high - 1.9, .62, "cream"))[:2 if PLAIN else 3]:
        rod(r, .42, (x, y, z), colour, "z", sides=18, bevel=.06, segments=1)
    if not PLAIN:  # it puffs
        for dx, dz, r in ((.1, .7, .42), (.55, 1.3, .56), (1.15, 1.75, .42)):
            ball(r, (x + dx, y, high + dz), "white", 2, soft=True, shade=(.42, .6))


def toy_duck(x, y, z, size=1):
    ball(.36 * size, (x, y, z + .3 * size), "yellow", 2, soft=True, scale=(1.25, .9, .85), shade=(.42, .62))
    ball(.27 * size, (x + .3 * size, y, z + .76 * size), "yellow", 2, soft=True, shade=(.45, .66))
    ball(.13 * size, (x + .6 * size, y, z + .72 * size), "amber", 1, scale=(1.3, 1, .55))
    if not PLAIN:
        eye(x + .36 * size, y - .24 * size, z + .84 * size, .075 * size, 1)


def toy_car(x, y, z, colour):
    slab([(-.5, 0), (.5, 0), (.52, .26), (.26, .32), (.14, .56), (-.26, .56), (-.36, .3), (-.52, .28)], .56, colour, .06, 2, at=(x, y, z + .12))
    for s in (-.28, .28):
        rod(.15, .12, (x + s, y - .27, z + .14), "dark", "y", sides=10)


def works(is_in_town=True):
    """The toy factory. Its wheel is a model of its own, and turns; ducks and cars leave on the belt."""
    square() if is_in_town else meadow()
    box((9.4, 3.6, 4.6), (0, 1.2, 2.4), "brick", .08, segments=1, shade=(.36, .6))
    box((9.7, 3.8, .7), (0, 1.2, .4), "kerb", .06, segments=1, shade=(.36, .54))
    for x in (-4.6, -1.95, 1.95, 4.6):
        box((.55, .3, 4.5), (x, -.68, 2.4), "brick", .05, segments=1, shade=(.46, .68))
    box((9.9, 4, .34), (0, 1.2, 4.78), "cream", .08, segments=1, shade=(.42, .6))
    for k in range(3):  # waves of glass let the light in
        x = -3.1 + k * 3.1
        slab([(-1.5, 0), (1.5, 0), (-1.25, 1.6)], 3.5, "teal", .06, 1, at=(x, 1.2, 4.9), shade=(.42, .64))
        if not PLAIN:
            slab([(-1.12, .18), (.9, .18), (-1, 1.25)], .1, "glass", 0, at=(x, -.58, 4.9))
            box((.08, .12, 1), (x - .45, -.62, 5.4), "cream", 0)
    for x in (-3.28, 3.28):
        factory_window(x, -.62, 2.95)
    # A gate through which the toys come
    box((2.7, .3, 2.6), (0, -.66, 1.5), "cream", .06, segments=1, shade=(.4, .58))
    box((2.2, .36, 2.2), (0, -.68, 1.35), "dark", 0)
    for k in range(0 if PLAIN else 5):
        box((.38, .1, .7), (-.88 + k * .44, -.9, 2.1), ("red", "white")[k % 2], .03, segments=1)
    box((.9, .8, 2.6), (0, -.5, 5.5), "steel", .08, segments=1)
    chimney(-5.5, 1.6, 10.6)
    chimney(5.6, 1.6, 9)
    box((9, 1.2, .34), (0, -2.8, 1.05), "dark", .14, segments=2)
    box((9.1, 1.3, .14), (0, -2.8, .92), "hazard", .03, segments=1)
    for s in () if PLAIN else (-4, -1.4, 1.4, 4):
        box((.22, .9, .8), (s, -2.8, .55), "steel", 0)
        rod(.13, .12, (s, -3.46, .95), "cream", "y", sides=10)
    toy_duck(-3.7, -2.8, 1.24)
    toy_car(-1.95, -2.8, 1.24, "red")
    toy_duck(-.3, -2.8, 1.24)
    toy_car(1.4, -2.8, 1.24, "blue")
    toy_duck(3, -2.8, 1.24)
    doll(5.5, -2.9, "teal", hat="hazard", waves=True)
    finish("works.glb" if is_in_town else "works_meadow.glb", reach=1.3, darkest=.64)

    # A cog with true spokes
    r, teeth = 2.7, 12
    ring(r * .86, .36, (0, 0, 0), "teal", "y", 32, 8, shade=(.42, .62))
    for k in range(teeth):
        a = 2 * math.pi * k / teeth
        box((.62, .6, .66), (r * 1.04 * math.cos(a), 0, r * 1.04 * math.sin(a)), "teal", .1, segments=1, turn=(0, -a, 0), shade=(.44, .62))
    for k in range(3):
        box((r * 1.62, .34, .44), (0, 0, 0), "cream", .08, segments=1, turn=(0, k * math.pi / 3, 0), shade=(.44, .6))
    rod(.72, .8, (0, -.04, 0), "red", "y", sides=18, bevel=.1, segments=2)
    finish("works_wheel.glb", reach=.8, darkest=.74)


def container(x, y, z, colour, stripe="cream"):
    """Its walls are folded, its corners are iron, and its doors stand at the end."""
    box((3.1, 1.7, 1.45), (x, y, z), colour, .05, segments=1, shade=(.38, .58))
    if PLAIN:
        return
    for k in range(9):
        box((.17, .12, 1.14), (x - 1.28 + k * .32, y - .86, z), colour, .03, segments=1, shade=(.46, .66))
    for t in (-.66, .66):
        box((3.2, .2, .16), (x, y - .82, z + t), colour, .03, segments=1, shade=(.4, .55))
        for s in (-1.52, 1.52):
            box((.22, .26, .22), (x + s, y - .82, z + t), "iron", .03, segments=1)
    box((1.1, .1, .5), (x + .45, y - .95, z + .1), stripe, .03, segments=1)


def crane():
    """It turns over the roofs, and somebody's piano hangs from it."""
    square(lawn="sand")
    high = 8.8
    box((2.8, 2.8, .9), (0, 0, .5), "kerb", .12, segments=2)
    for x in (-.65, .65):
        for y in (-.65, .65):
            box((.24, .24, high), (x, y, high / 2), "hazard", 0 if PLAIN else .04, segments=1)
    for k in range(6):
        s, z = 1 if k % 2 else -1, .9 + k * 1.3
        tube([(-.65 * s, -.66, z), (.65 * s, -.66, z + 1.3)], .09, "hazard", 6)
        if not PLAIN:
            tube([(-.7, -.66, z), (.7, -.66, z)], .08, "hazard", 6)
            tube([(.66, -.65 * s, z), (.66, .65 * s, z + 1.3)], .08, "hazard", 6)
    rod(1.05, .4, (0, 0, high), "iron", "z", sides=20, bevel=.06, segments=1)
    for x, z, colour in ((-5.1, .95, "red"), (-4.7, 2.42, "teal"), (5.5, .95, "blue")):
        container(x, 1, z, colour)
    # What is being built, and with what
    for row in range(3):
        for k in range(4 - row):
            box((.62, .6, .38), (2.7 + (k + row / 2) * .66, -2.2, .42 + row * .4), "brick", 0 if PLAIN else .04, segments=1, shade=(.42 + .05 * (k % 2), .6))
    if not PLAIN:
        rod(.5, .9, (-1.6, -2.6, .85), "hazard", "y", r2=.42, sides=16, turn=(math.pi / 2 - .5, 0, 0))  # the mixer
        rod(.3, .1, (-1.6, -3.02, 1.08), "dark", "y", sides=14, turn=(math.pi / 2 - .5, 0, 0))
        for s in (-.4, .4):
            box((.1, .1, .9), (-1.6 + s, -2.4, .55), "iron", 0)
    doll(-3, -2.8, "hazard", hat="red", waves=True)
    doll(5.9, -2.9, "teal", hat="yellow")
    finish("crane.glb", reach=1.2, darkest=.64)
    jib()


def jib():
    """It turns on the tower's top, so it has a back."""
    for y in (-.4, .4):
        box((12, .2, .2), (2.6, y, .5), "hazard", 0 if PLAIN else .04, segments=1)
    box((12, .2, .2), (2.6, 0, 1.6), "hazard", 0 if PLAIN else .04, segments=1)
    for k in range(12):
        s = 1 if k % 2 else -1
        for y in (-.4, .4):
            if not PLAIN or y < 0:
                tube([(-3.4 + k, y * (.5 + .5 * s), 1.05 - .55 * s), (-2.4 + k, y * (.5 - .5 * s), 1.05 + .55 * s)], .08, "hazard", 5)
    tube([(0, 0, 1.6), (0, 0, 3.2)], .14, "hazard", 6)
    tube([(-3.2, 0, 1.6), (0, 0, 3.1), (7.6, 0, 1.6)], .05, "dark", 5)
    ball(.2, (0, 0, 3.3), "tail", 1)
    box((1.7, 1.3, 1.4), (-3, 0, .1), "kerb", .12, segments=2)
    box((1.3, 1.2, 1.6), (.3, -1, .7), "red", .16, segments=2)
    box((.95, .1, .85), (.3, -1.6, .9), "glass", .04, segments=1)
    if not PLAIN:
        box((1.5, 1.4, .14), (.3, -1, 1.55), "cream", .04, segments=1)
        box((.7, .8, .24), (6.8, 0, .28), "iron", .05, segments=1)
    tube([(6.8, 0, .3), (6.8, 0, -1.2)], .05, "dark", 5)
    for x in (5.8, 7.8):
        tube([(6.8, 0, -1.2), (x, 0, -2.7)], .05, "dark", 5)
    # The piano has keys on both sides, so that one sees them wherever it hangs.
    box((2.7, .9, 2.1), (6.8, 0, -3.75), "bark", .12, segments=2, shade=(.5, .74))
    if not PLAIN:
        box((2.9, 1.1, .2), (6.8, 0, -2.72), "wood", .06, segments=1)
    for s in (-1, 1):
        box((2.7, .7, .22), (6.8, s * .7, -3.92), "wood", .06, segments=1)
        box((2.4, .42, .12), (6.8, s * .78, -3.77), "white", 0)
        if not PLAIN:
            for k in range(8):
                box((.13, .24, .12), (5.78 + k * .29, s * .7, -3.68), "black", 0)
            box((.9, .08, .6), (6.8, s * .5, -3.25), "white", 0, turn=(s * .12, 0, 0))
        for x in (5.6, 8):
            rod(.11, .8, (x, s * .9, -4.4), "wood", "z", r2=.15, sides=8)
    backdrop.finish("crane_jib.glb", reach=1, darkest=.74)


works()
works(is_in_town=False)
crane()
