# A piggy bank: two plasters, since it breaks, and a coin that looks out, since it is full. Its origin is its middle, its feet are .9 below.
# blender -b -P make.py -- piggy <output folder>
from signals import *


def pig():
    """It looks at whoever comes."""
    ball(.82, (0, 0, 0), "pink", 3, scale=(1.16, 1, .95), shade=(.36, .66))
    rod(.34, .34, (-1, 0, .06), "pink", "x", r2=.29, sides=18, bevel=.07, shade=(.5, .7))
    for s in (-1, 1):
        ball(.07, (-1.18, s * .13, .08), "rock2", 1, scale=(.5, 1, 1.5))
        slab([(-.26, 0), (.2, 0), (-.16, .46)], .3, "pink", .07, at=(-.5, s * .46, .6), turn=(s * -.35, 0, 0), shade=(.45, .66))
        ball(.13, (-.78, s * .42, .34), "black", 2)
        ball(.045, (-.87, s * .47, .4), "white", 1)
        for x in (-.45, .45):
            rod(.2, .42, (x, s * .42, -.7), "pink", "z", r2=.24, sides=12, bevel=.06, shade=(.34, .5))
    tube([(.92 + .05 * t, .13 * math.cos(t * 1.9), .2 + .13 * math.sin(t * 1.9)) for t in range(7)], .045, "pink", 6)
    box((.62, .16, .05), (.08, 0, .78), "dark", .02)
    rod(.36, .1, (.08, 0, .98), "gold", "y", sides=22, bevel=.03, shade=(.6, .75))
    plasters(.16, .84, .02, .62)
    pick(acorn, sombrero, bowler)()
    save("piggy")


def acorn():
    ball(.34, (-.5, 0, .74), "wood", 2, scale=(1.15, 1.15, .6), shade=(.4, .6))
    rod(.05, .22, (-.52, 0, 1), "bark", "z", sides=6)
    ball(.16, (-.34, -.1, .96), "leaf2", 1, scale=(1.5, .8, .4))


def sombrero():
    rod(.62, .08, (-.5, 0, .74), "hazard", "z", r2=.56, sides=24, bevel=.03, turn=(0, -.2, 0))
    rod(.3, .42, (-.52, 0, .94), "hazard", "z", r2=.16, sides=18, bevel=.05, turn=(0, -.2, 0))
    ring(.29, .05, (-.5, 0, .82), "red", "z", 20, 6)


def bowler():
    rod(.44, .07, (-.5, 0, .74), "blue", "z", sides=22, bevel=.03, turn=(0, -.2, 0))
    ball(.31, (-.52, 0, .8), "blue", 3, scale=(1, 1, 1.1), shade=(.4, .66))
    ring(.3, .045, (-.5, 0, .8), "white", "z", 20, 6)


in_each_world(pig)
