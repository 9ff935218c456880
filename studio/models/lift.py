# The pulley lift: a deck that hangs on a rope, the gate at its far edge, the tower behind it, and the weight that comes up beside it.
# blender -b -P lift.py -- <output folder>
import os, sys
sys.path.append(os.path.dirname(os.path.abspath(__file__)))
from signals import *

LONG, TOP = 12.6, 8.4   # of the deck; the wheels above the upper road


def deck():
    """The origin is its near end."""
    floor(0, LONG)
    rim(0, LONG, gives_way=True)
    for d in (-1.1, 1.1):
        beam((.2, d, -.42), (LONG - .2, d, -.42), .16)
    middle = LONG / 2
    for x in (.5, LONG - .5):       # on the far side, or they would hang before the vehicle
        rope((x, -1.9, -.1), (middle + (x - middle) * .06, -1.9, 5.2), .055)
    ring(.3, .09, (middle, 1.9, 5.4), "gold", "y", 16, 6)
    save("lift")


def gate():
    """Upright, with its hinge as the origin. Open, it is the ramp to the lower road."""
    for k in range(5):
        box((.2, WIDTH - .1, .54), (.12, 0, .33 + k * .58), pick("plank", "wood", "steel"), .05, segments=1, shade=(.42, .58))
    for d in (-1.55, 1.55):
        box((.3, .26, 2.96), (.12, -d, 1.5), "yellow", .06, shade=(.42, .56))
    box((.3, WIDTH - .1, .24), (.12, 0, 2.9), "yellow", .06, shade=(.42, .56))
    save("liftgate")


def tower(name, depth):
    """Behind its lane. Its origin is at the upper road, above the deck's near end."""
    left, right, d = -.2, LONG + 1.5, -2.75
    for x in (left, right):
        foot(x, d, -depth, .8)
        beam((x, d, -depth + .3), (x, d, TOP), .3)
    for k in range(round(depth / 5)):
        z = -depth + 1.5 + k * 6.2
        beam((left, d - .05, z), (right, d - .05, z + 5), .13)
    beam((left - .7, d, TOP), (right + .7, d, TOP), .32)
    for x in (LONG / 2, LONG - 2.2):
        beam((x, d - .3, TOP + .1), (x, d + 1.2, TOP + .1), .2)
        rod(.85, .34, (x, -(d + .85), TOP), "yellow", "y", sides=24, bevel=.07)
        rod(.62, .4, (x, -(d + .85), TOP), pick("wood", "iron", "iron"), "y", sides=20, bevel=.04)
        pin(x, d + 1.12, TOP, .32, .14)
    roof(LONG / 2 + .6, d, TOP + 1.1, LONG)
    save(name)


def exit_wall(name, depth):
    """Over the way out: nobody gets past the lift. Its origin is at the upper road."""
    low, high = -depth + 7, 7
    boards = round((high - low) / 2)
    step = (high - low) / boards
    for k in range(boards):
        z = low + (k + .5) * step
        if pick(True, True, False):
            box((.24, WIDTH, step - .08), (.14, 0, z), (("plank", "wood"), ("wood", "plank"), ())[pick(0, 1, 2)][k % 2], .05, segments=1, shade=(.38, .6))
        else:
            box((.24, WIDTH, step - .04), (.14, 0, z), "wall" if k % 2 else "kerb", .04, segments=1, shade=(.4, .58))
    for d in (-1.5, 1.5):
        beam((.42, d, low - .2), (.42, d, high + .5), .16)
    box((.5, WIDTH + .3, .5), (.2, 0, low), "yellow", .1, shade=(.42, .56))
    save(name)


def counterweight():
    weight(0, 0, 0, 1.25)
    ring(.34, .08, (0, 0, 1.15), "gold", "y", 14, 6)
    save("liftweight")


def lift_rope():
    """One unit down from its origin: the game stretches it."""
    shaft((0, 0, -1), (0, 0, 0), .075, pick("rope", "steel", "steel"), 7, bevel=0)
    save("liftrope", smallest=0)


def shafts():
    """One leads 20 down, the other 25 to the ladle."""
    tower("lifttower", 20)
    exit_wall("liftwall", 20)
    tower("deeplifttower", 25)
    exit_wall("deepliftwall", 25)


in_each_world(deck, gate, shafts, counterweight, lift_rope)
