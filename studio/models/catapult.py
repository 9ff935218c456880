# The catapult: an arm over a pit that throws the vehicle on its purple end, and the dial that shows how hard. The arm's origin is its hinge.
# blender -b -P make.py -- catapult <output folder>
from signals import *

ARM, CUP = -17.4, -11.3
DEPTH = 17  # deeper than any water is clear


def arm():
    floor(CUP, -.1)
    way(CUP + .4, -.5, .03)
    cup()
    for d in (-1, 1):
        beam((ARM + .5, d * 1.35, -.52), (.2, d * 1.35, -.52), .25)
        if pick(True, False, False):
            for x in (-9.5, -6, -2.5):
                ring(.36, .07, (x, d * 1.35, -.52), "rope", "x", 12, 5)
        else:
            beam((CUP, d * 1.52, -.14), (-.3, d * 1.52, -.14), .1)
        pin(0, d * 1.86, -.42, .5, .22)
    save("catapult")


def cup():
    """Takes the vehicle: the floor has the colour of the plate that charges it."""
    long, middle = CUP - ARM, (ARM + CUP) / 2
    box((long, WIDTH, .3), (middle, 0, -.16), "purple", .08, shade=(.42, .62))
    for d in (-1, 1):
        box((long + .05, .34, .78), (middle, d * (WIDTH / 2 + .02), -.22), "purple", .13, segments=2, shade=(.42, .62))
        for x in (-1.6, 1.6):
            slab([(-.4, -.16), (0, .16), (.4, -.16), (.4, -.02), (0, .3), (-.4, -.02)], .03, "white", 0, at=(middle + x, d * (WIDTH / 2 + .2), -.28))
    way(ARM + .3, CUP - .2, .01, colour="white")


def frame():
    """Posts out of the depth, and what gives the arm its force: a skein of rope, or two fat springs."""
    for d in (-1, 1):
        beam((-.7, d * 2.2, -DEPTH), (-.1, d * 2.2, -.1), .27)
        beam((-2.9, d * 2.2, -DEPTH * .6), (-.2, d * 2.2, -1.3), .2)
        if pick(False, True, True):
            tube([(-.7 - t * .036, d * .9 + .5 * math.cos(t * .55), -1.35 + .42 * math.sin(t * .55)) for t in range(84)], .14, "red", 8)
    for z in (-3.2, -6.4):
        beam((-.5, -2.5, z), (-.5, 2.5, z), .17)
    if pick(True, False, False):
        rod(.72, 3.6, (-.8, 0, -1.45), "rope", "y", sides=18, bevel=.1, shade=(.3, .6))
        for k in range(9):
            ring(.74, .1, (-.8, -1.6 + k * .4, -1.45), "rope", "y", 18, 6, shade=(.5, .7))
    save("catapultframe")


def dial():
    """Its foot stands 4 below."""
    rod(1.5, .3, (0, 0, 0), "white", "y", sides=36, bevel=.09, segments=3)
    rod(1.3, .36, (0, 0, 0), "dark", "y", sides=36, bevel=.04)
    for k in range(9):
        a = math.radians(225 - k * 33.75)
        colour = ("white", "white", "yellow", "yellow", "yellow", "amber", "amber", "tail", "tail")[k]
        ball(.13 + k * .012, (1.02 * math.cos(a), -.2, 1.02 * math.sin(a)), colour, 2, scale=(1, .6, 1))
    beam((0, 0, -4), (0, 0, -1.45), .18)
    foot(0, 0, -4, .6)
    save("dial")


def needle():
    """Points left."""
    slab([(.24, -.17), (-.95, -.06), (-.95, .06), (.24, .17)], .1, "white", .03, y=-.3, shade=(.5, .5))
    rod(.24, .2, (0, -.3, 0), "gold", "y", sides=14, bevel=.04)
    save("needle")


in_each_world(arm, frame, dial, needle)
