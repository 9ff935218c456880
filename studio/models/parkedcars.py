# Tin cars that nobody will come back for. Each stands in three pieces, rear, middle and front, which are pressed flat one by one.
# blender -b -P make.py -- parkedcars <output folder>
from signals import *

CUT = .95           # where one piece ends and the next begins
AXLE, WHEEL = 1.46, .37

PAINT = "teal", "yellow", "pink"  # the same in all moods
polish(pink=.7)  # enamelled, like the vehicles that drive over them


def end(kind, side):
    """The half with the boot (side -1) or the bonnet (1)."""
    paint = PAINT[kind]
    outline = [(CUT - .03, .2), (CUT - .03, .84), (1.9, .72), (2.16, .58), (2.2, .2)]
    slab([(side * x, z) for x, z in outline], 1.72, paint, .1, 2, shade=(.36, .6))
    slab([(side * x, z) for x, z in ((1.08, .8), (1.12, .87), (1.84, .75), (1.8, .68))], 1.3, paint, .05, 1, shade=(.5, .66))
    for d in (-1, 1):
        rod(WHEEL, .3, (side * AXLE, d * .78, WHEEL), "tyre", "y", sides=14, bevel=.07, segments=1)
        rod(WHEEL * .72, .34, (side * AXLE, d * .78, WHEEL), "white", "y", sides=12)
        rod(WHEEL * .42, .38, (side * AXLE, d * .78, WHEEL), "chrome", "y", sides=8)
        ring(WHEEL + .1, .09, (side * AXLE, d * .82, WHEEL + .02), paint, "y", 9, 5, arc=(-.05, math.pi + .05), shade=(.42, .66))
        rod(.15, .1, (side * 2.16, d * .56, .5), "lamp" if side > 0 else "tail", "x", sides=10)
    box((.15, 1.76, .17), (side * 2.21, 0, .28), "chrome", .05, segments=1)
    if side > 0:
        slab([(-.2, .84), (.2, .84), (.2, .88), (-.2, .88)], .5, "dark", 0, at=(1.45, 0, -.05))
        left_on_bonnet()
    save(f"car{kind}{'f' if side > 0 else 'r'}")


def middle(kind):
    paint = PAINT[kind]
    slab([(-CUT, .2), (-CUT, .84), (CUT, .84), (CUT, .2)], 1.72, paint, .03, 1, shade=(.36, .6))
    cab = ([(-.98, .8), (-.68, 1.42), (.38, 1.42), (.98, .8)], [(-1.0, .8), (-.94, 1.5), (.62, 1.5), (1.0, .8)], [(-1.05, .8), (-.42, 1.32), (.2, 1.34), (1.0, .8)])[kind]
    slab(cab, 1.56, ("cream", paint, paint)[kind], .12, 2, taper=(.8, 1.6, .84), shade=(.42, .62))
    slab([(x * .8 - .02, .9 + (z - .8) * .7) for x, z in cab], 1.62, "window", .04, 1, taper=(.8, 1.6, .84))
    top = cab[1][1]
    for d in (-1, 1):
        box((.09, .05, top - .96), (-.08, d * .79, (top + .86) / 2), ("cream", paint, paint)[kind], 0, turn=(d * .09, 0, 0))
        box((1.9, .05, .08), (0, d * .865, .5), "chrome", 0)
        box((.2, .06, .05), (.45, d * .88, .74), "steel", 0)
    if kind == 1:       # a rack with what was to be taken along
        for x in (-.6, .3):
            box((.06, 1.3, .08), (x, 0, top + .05), "steel", 0)
        box((.7, .8, .26), (-.2, -.1, top + .2), "wood", .05)
        rod(.13, 1.0, (.32, 0, top + .2), "pink", "y", sides=10, bevel=.04)
    left_on_roof(top)
    plasters(.05, .9, .6, .58)
    save(f"car{kind}m")


def left_on_roof(top):
    pick(leaves, sand, pigeons)(top)


def leaves(top):
    for k in range(4):
        ball(.22, (-.5 + k * .26, .2 * math.sin(k * 2), top + .02), ("leaf", "leaf2")[k % 2], 2, .2, k, scale=(1, 1, .5), shade=(.35, .6))


def sand(top):
    for k in range(3):
        ball(.3, (-.5 + k * .36, .1 * k, top - .03), "sand", 2, .1, k, scale=(1.2, 1.5, .35), shade=(.4, .6))


def pigeons(top):
    for k in range(2):
        ball(.13, (-.35 + k * .34, .1 - .3 * k, top + .1), ("white", "steel")[k], 2, scale=(1.4, .8, 1))
        ball(.07, (-.2 + k * .34, .1 - .3 * k, top + .24), ("white", "steel")[k], 1)


def left_on_bonnet():
    pick(lambda: toadstool(1.5, .35, .76, .7), cactus, lambda: box((.42, .3, .05), (1.5, -.3, .82), "white", .01, turn=(0, .15, .3)))()


def cactus():
    for x, d, high in ((1.4, .2, .55), (1.62, -.1, .36)):
        rod(.12, high, (x, -d, .74 + high / 2), "cactus", "z", sides=8, bevel=.06)


def cars():
    for kind in range(3):
        end(kind, -1)
        middle(kind)
        end(kind, 1)


in_each_world(cars)
