# The shop: a counter, shelves behind it, and an awning above the viewer's head. The counter's top is at 0, and the best that is sold stands at the origin.
# blender -b -P make.py -- shop <output folder>
from kit import *

MIDDLE_X, HALF, FRONT, BACK = -5.4, 19, -3.1, 6.6  # as wide as the widest window shows
DEEP, HIGH = -8, 15


def across(depth, high, z, y, colour, **kw):
    """A board from one end of the shop to the other."""
    return box((2 * HALF, depth, high), (MIDDLE_X, y, z), colour, **kw)


for k in range(26):
    x, tone = MIDDLE_X + (k - 12.5) * HALF / 13, .04 * (k * 7 % 3)
    box((HALF / 13 - .02, .16, HIGH - DEEP), (x, BACK, (HIGH + DEEP) / 2), "house4", .04, segments=1, shade=(.1 + tone, .4 + tone))
    box((HALF / 13 - .03, .2, -DEEP - .4), (x, FRONT + .2, DEEP / 2 - .2), "wood", .05, segments=1, shade=(.1 + tone, .44 + tone))
across(.1, HIGH - DEEP, (HIGH + DEEP) / 2, BACK + .1, "house4", bevel=0, shade=(.05, .05))
for z in (2.2,):
    across(1.9, .2, z - .1, BACK - 1, "plank", bevel=.05, shade=(.4, .6))
    for k in range(7):
        box((.2, 1.3, .5), (MIDDLE_X + (k - 3) * 5.4 + 2.7, BACK - .7, z - .42), "wood", .06)

across(3.4 - FRONT, .5, -.25, (FRONT + 3.4) / 2, "plank", bevel=.14, segments=3, shade=(.4, .66))

# The awning's edge hangs into the picture, below a board for what the screen says.
WIDE, LOW, NEAR = 1.28, 4.86, -4.6
for k in range(-14, 15):
    scallop = [(WIDE / 2 * math.cos(a), .5 * math.sin(a)) for a in (-math.pi * i / 12 for i in range(13))]
    slab([*scallop, (-WIDE / 2, .5), (WIDE / 2, .5)], .16, "flowerB" if k % 2 else "red", .05, y=NEAR, at=(MIDDLE_X + k * WIDE, 0, LOW), shade=(.5, .65))
across(.4, 9, LOW + 4.66, NEAR - .1, "red", bevel=.1, shade=(.3, .3))
across(.5, .14, LOW + .2, NEAR - .12, "gold", bevel=.05, shade=(.4, .6))
finish("shop.glb", reach=2.4, darkest=.45)
