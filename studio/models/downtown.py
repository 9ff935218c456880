# The towers behind the city's houses, in groups. Each has one that players remember, one unit high; the others keep below it, and houses hide their
# feet. All have one calm colour, so that a group is one shape before the sky; from so far away, nobody sees rows of windows by day, and at night only
# a few floors are lit.
# blender -b -P downtown.py -- <output folder>
import os, sys
sys.path.append(os.path.dirname(os.path.abspath(__file__)))
from kit import *

COLOUR = "house3"


def block(x, wide, low, high, y=0, deep=None, tone=.5):
    deep = deep or wide * .8
    box((wide, deep, high - low), (x, y, (low + high) / 2), COLOUR, 0, shade=(tone, tone - .1))


def steps(x, wide, high, y=0, tone=.5, shares=((1, .7), (.72, .88), (.46, 1))):
    """Narrower towards the top."""
    low = 0
    for width, top in shares:
        block(x, wide * width, low, high * top, y, tone=tone)
        low = high * top


def wedge(x, wide, high, fall, y=0, tone=.5):
    """Its roof falls to one side."""
    slab([(-wide / 2, 0), (wide / 2, 0), (wide / 2, high - max(fall, 0)), (-wide / 2, high + min(fall, 0))], wide * .8, COLOUR, 0, at=(x, y, 0),
        shade=(tone, tone - .1))


def lit(x, front, high, columns=3, rows=3):
    """A few windows where somebody still works."""
    for i in range(columns):
        for k in range(rows):
            if (i * 5 + k * 3 + columns) % 7 < 5:
                a, b = x + (i - columns / 2) * .024, high + k * .03
                flat([(a, front - .002, b), (a + .015, front - .002, b), (a + .015, front - .002, b + .019), (a, front - .002, b + .019)], "window")


def district(name):
    finish(name, reach=.2, rays=24, darkest=.75, smallest=0, stands=True, faces=True, pixels=50)


steps(-.08, .26, .93, tone=.46, shares=((1, .62), (.76, .78), (.52, .9), (.28, 1)))
rod(.024, .1, (-.08, 0, .96), COLOUR, "z", r2=.003, sides=6, shade=(.4, .4))
wedge(.17, .19, .8, .07, .08, .54)
block(-.34, .22, 0, .66, .1, tone=.56)
steps(.4, .21, .68, -.04, .5, ((1, .88), (.6, 1)))
block(.64, .24, 0, .56, .08, tone=.56)
block(-.6, .22, 0, .55, 0, tone=.52)
lit(-.08, -.104, .5, 4, 3)
lit(.4, -.124, .5, 3, 2)
district("downtown_spire.glb")

block(0, .28, 0, .76, deep=.1, tone=.46)
for side in (-1, 1):
    block(side * .105, .07, .76, .94, deep=.07, tone=.38)
block(0, .28, .94, 1, deep=.07, tone=.38)
steps(-.28, .22, .78, .1, .54, ((1, .86), (.7, 1)))
wedge(.28, .2, .68, -.06, -.04, .5)
block(.5, .22, 0, .58, .08, tone=.56)
block(-.54, .24, 0, .64, 0, tone=.52)
block(-.8, .2, 0, .54, .1, tone=.56)
lit(0, -.05, .62, 4, 3)
lit(-.54, -.096, .54, 3, 2)
district("downtown_keyhole.glb")

rod(.05, .74, (.05, 0, .37), COLOUR, "z", r2=.032, sides=8, shade=(.5, .42))
ball(.1, (.05, 0, .77), COLOUR, 2, shade=(.3, .5), scale=(1, 1, .8))
rod(.02, .2, (.05, 0, .9), COLOUR, "z", r2=.003, sides=6, shade=(.4, .4))
steps(.31, .24, .76, .1, .54, ((1, .78), (.78, .92), (.5, 1)))
block(-.17, .22, 0, .66, .08, tone=.54)
wedge(-.4, .2, .62, .07, -.02, .5)
block(.57, .22, 0, .6, 0, tone=.52)
block(.8, .2, 0, .54, .08, tone=.56)
lit(.57, -.088, .5, 3, 2)
lit(-.17, -.01, .56, 3, 2)
district("downtown_ball.glb")

wedge(0, .2, .76, .08, tone=.5)
steps(.22, .24, .66, .06, .56, ((1, .82), (.62, 1)))
block(-.24, .24, 0, .56, .06, tone=.56)
rod(.01, .14, (.22, .06, .72), COLOUR, "z", r2=.003, sides=5, shade=(.42, .42))
lit(0, -.08, .54, 3, 3)
lit(-.24, -.036, .46, 4, 2)
district("downtown_low_a.glb")

steps(.05, .22, .72, 0, .5, ((1, .78), (.72, .9), (.4, 1)))
wedge(-.18, .22, .6, -.07, .06, .56)
block(.27, .2, 0, .53, .04, tone=.56)
lit(.05, -.088, .46, 3, 3)
district("downtown_low_b.glb")
