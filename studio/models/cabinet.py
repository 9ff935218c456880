# The cabinet with the player's vehicles: one shelf, which is repeated, its upper end, the stand for a single one, and the box of one
# that is for sale. A shelf's wall is of one colour here; the game paints it in the colour of its first world.
# blender -b -P make.py -- cabinet <output folder>
from kit import *

HIGH, HALF, FRONT, BACK = 5.95, 15.1, -2.7, 3.4
LAMPS, HANG = (-8.55, -2.85, 2.85, 8.55), -.9
BESIDE = 30  # it is built into a wall, which is as wide as the widest window shows


def shelf():
    """Its board's top is at 0."""
    # Painted boards in the light of the lamps, above a skirting of wood.
    for k in range(20):
        x, tone = (k - 9.5) * HALF / 10, .05 * (k * 7 % 3)
        box((HALF / 10 - .02, .16, HIGH - .5), (x, BACK - .07, HIGH / 2 - .3), "house3", bevel=.045, segments=1, shade=(.2 + tone, .56 + tone))
    box((2 * HALF, .3, 1.15), (0, BACK - .2, .5), "wood", bevel=.06, shade=(.25, .45))
    box((2 * HALF, .5, .16), (0, BACK - .25, 1.12), "plank", bevel=.05, shade=(.6, .7))
    for x in LAMPS:
        rod(.07, .5, (x, HANG, HIGH - .95), "gold", axis="z", sides=10)
        lathe([(.1, .42), (.2, .38), (.46, 0), (.4, 0)], "gold", sides=24, at=(x, HANG, HIGH - 1.55))
        ball(.24, (x, HANG, HIGH - 1.52), "lamp", detail=2)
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
    """Its top is at 0. How much of it rises from the ground is up to the stage."""
    rod(3, 2.2, (0, 0, -1.2), "blue", axis="z", sides=96, bevel=.02, shade=(.3, .62))
    rod(3.14, .2, (0, 0, -.1), "gold", axis="z", sides=96, bevel=.06, segments=3, shade=(.3, .5))
    rod(2.96, .02, (0, 0, 0), "cream", axis="z", r2=2.8, sides=96, shade=(.25, .25))
    finish("stand.glb", darkest=.8)


def carton():
    """The box of a toy that nobody has unpacked yet, open to the viewer. Its foot is at 0."""
    wide, high, deep = 5.4, 3.45, 3.4
    box((wide, .12, high), (0, deep / 2, high / 2), "cream", bevel=.02, shade=(.4, .7))
    for z, rim in ((.06, .2), (high - .06, .4)):
        box((wide, deep, .12), (0, 0, z), "blue", bevel=.02)
        box((wide, .1, rim), (0, -deep / 2, rim / 2 if z < 1 else high - rim / 2), "yellow", bevel=.03)
    for s in (-1, 1):
        box((.12, deep, high), (s * (wide / 2 - .06), 0, high / 2), "blue", bevel=.02, shade=(.4, .6))
        box((.24, .1, high), (s * (wide / 2 - .12), -deep / 2, high / 2), "yellow", bevel=.03, shade=(.4, .6))
    finish("carton.glb", reach=1.6, darkest=.8)


shelf()
top()
stand()
carton()
