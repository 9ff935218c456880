# The cabinet with the player's vehicles: one shelf, repeated for each world, its upper end, and the stand for a single one. A shelf's wall
# is of one colour here; the game paints it in its world's colour.
# blender -b -P make.py -- cabinet <output folder>
from kit import *

HIGH, HALF, FRONT, BACK = 5.95, 15.1, -2.7, 2.6
BESIDE = 30  # it is built into a wall, which is as wide as the widest window shows


def shelf():
    """Its board's top is at 0."""
    # One board is a little lighter than the next. Seams between them would be darker than the vehicles.
    for k in range(10):
        left, right, tone = (k - 5) * HALF / 5, (k - 4) * HALF / 5, .05 * (k % 2)
        woven([[(x, BACK - .15, z) for z in (-.1, .9, 3.2, HIGH - .6)] for x in (left, right)], "house3", inwards=True, shade=(.3 + tone, .58 + tone))
    # Behind the boards and the sides, so that no seam lets the light through.
    box((2 * HALF + 1, .2, HIGH), (0, BACK + .2, HIGH / 2 - .4), "house3", 0, shade=(.2, .2))
    box((2 * HALF + 1.6, BACK - FRONT + .5, .72), (0, (BACK + FRONT) / 2 - .25, -.36), "plank", bevel=.12, shade=(.5, .8))
    for s in (-1, 1):
        box((.5, BACK - FRONT, HIGH + .1), (s * (HALF + .25), (BACK + FRONT) / 2, HIGH / 2 - .36), "wood", bevel=.04, segments=1, shade=(.4, .5))
        box((BESIDE, .8, HIGH + .02), (s * (HALF + .5 + BESIDE / 2), FRONT + .4, HIGH / 2 - .36), "plank", 0, shade=(.6, .6))
    finish("shelf.glb", reach=2.2, darkest=.45)


def top():
    """Stands on the uppermost shelf's sides."""
    box((2 * HALF + 2 * BESIDE, BACK - FRONT + .4, 9), (0, (BACK + FRONT) / 2 - .1, 4.5), "plank", bevel=.16, shade=(.62, .62))
    box((2 * HALF + 2 * BESIDE, .5, .5), (0, FRONT - .1, .25), "wood", bevel=.1, shade=(.5, .7))
    finish("shelftop.glb", reach=2, darkest=.7)


def stand():
    """Its top is at 0."""
    rod(3, .42, (0, 0, -.21), "cream", axis="z", sides=72, bevel=.1, shade=(.4, .85))
    rod(3.35, .3, (0, 0, -.5), "cream", axis="z", sides=72, bevel=.1, shade=(.3, .6))
    ring(2.72, .05, (0, 0, 0), "gold", axis="z", sides=72)
    finish("stand.glb", darkest=.8)


shelf()
top()
stand()
