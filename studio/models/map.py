# What stands on the map: the gate to the next world with its barrier, and the bridge behind it.
# blender -b -P make.py -- map <output folder>
from kit import *

POST, SPAN, WIDTH = 2.6, 9.6, 3.7


def gate():
    """Seen along the road."""
    for s in (-1, 1):
        box((1, 1, .7), (s * POST, 0, .3), "stone", bevel=.12, shade=(.4, .8))
        box((.7, .7, 4.2), (s * POST, 0, 2.5), "plank", bevel=.1, shade=(.3, .8))
        for z in (1.1, 2.6, 4.1):
            box((.8, .8, .2), (s * POST, 0, z), "gold", bevel=.05)
        box((1, 1, .3), (s * POST, 0, 4.7), "wood", bevel=.08)
        rod(.6, .95, (s * POST, 0, 5.3), "red", axis="z", r2=.05, sides=14, bevel=.03)
    box((6.1, .5, .95), (0, 0, 4.3), "red", bevel=.14, segments=3, shade=(.4, .85))
    box((4.4, .56, .55), (0, 0, 4.3), "cream", bevel=.08)
    points = [((.78 if i % 2 == 0 else .36) * math.sin(i * math.pi / 5), 5.2 + (.78 if i % 2 == 0 else .36) * math.cos(i * math.pi / 5)) for i in range(10)]
    slab(points, .5, "gold", bevel=.08, shade=(.5, .95))
    finish("worldgate.glb", floor=True)


def barrier():
    """It turns about its left end."""
    for i in range(7):
        box((.62, .3, .4), (.31 + i * .62, 0, 0), "red" if i % 2 == 0 else "white", bevel=.04)
    finish("worldbarrier.glb")


def bridge():
    """Over the river along x; its middle is a little higher than its ends."""
    rise = lambda x: .55 * math.cos(x / SPAN * math.pi)
    for i in range(15):
        x = (i / 14 - .5) * SPAN
        box((.56, WIDTH, .2), (x, 0, rise(x)), "plank" if i % 2 else "wood", bevel=.04)
    for s in (-1, 1):
        y = s * (WIDTH / 2 - .1)
        for i in range(5):
            x = (i / 4 - .5) * (SPAN - .4)
            rod(.13, 1.9, (x, y, rise(x) + .5), "bark", axis="z", sides=8, bevel=.02)
        tube(curved([((i / 8 - .5) * SPAN, y, rise((i / 8 - .5) * SPAN) + 1.25) for i in range(9)]), .08, "rope", 6)
    finish("worldbridge.glb")


gate()
barrier()
bridge()
