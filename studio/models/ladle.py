# The ladle that lifts vehicles out of the depth, and the sleeper whose weight pulls it up. The origin is the hinge, unless something else is said.
# blender -b -P ladle.py -- <output folder>
import os, sys
sys.path.append(os.path.dirname(os.path.abspath(__file__)))
from signals import *

PLATE, BEND, LOW = -23, -15, -18.08   # the plate on the ground: from where to where, and how deep
GROUND = -18.5
TAIL = 8, 7
BEHIND = 3.3                            # of the ropes
WHEELS, WHEEL_HEIGHT = (-21.85, -11.6), 12.5


def ladle():
    floor(PLATE, BEND, LOW)
    rim(PLATE, BEND, LOW, gives_way=True)
    slab([(PLATE - 1.05, GROUND + .03), (PLATE, GROUND + .03), (PLATE, LOW)], WIDTH - .3, "yellow", .02, shade=(.42, .56))
    rung((BEND, LOW), (0, 0), 3)
    rung((0, 0), TAIL, 1)
    for d in (-1, 1):
        pin(0, d * 1.95, -.3, .8, .26)
        pin(BEND, d * 1.88, LOW - .05, .55, .16)
    beam((BEND, -1.5, LOW), (BEND, -BEHIND - .2, LOW), .17)
    ring(.34, .1, (BEND, BEHIND, LOW + .1), "gold", "y", 16, 6)
    save("ladle")


def rung(p, q, braces):
    """The way from p to q, with what carries it below."""
    before, long = built(), math.dist(p, q)
    floor(0, long, seed=4)
    rim(0, long, gives_way=True)
    for d in (-1.05, 1.05):
        beam((.3, d, -1.25), (long - .3, d, -.45), .17)
        for k in range(braces):
            x = long * (k + .6) / (braces + .4)
            beam((x, d, -.3), (x + .7, d, -1.15 + .8 * x / long), .1)
    place(before, p[0], 0, p[1], math.degrees(math.atan2(q[1] - p[1], q[0] - p[0])))


def tower():
    """What the ladle turns in, what its rope runs over, and the brushes that hold wheels before it."""
    for d in (-2.15, 2.15):
        for x in (-2.6, 2.6):
            foot(x, d, GROUND, .85)
            beam((x, d, GROUND + .3), (x * .12, d, -.3), .32)
        beam((-1.6, d, GROUND + 7), (1.6, d, GROUND + 7), .18)
        beam((-2.2, d, GROUND + 2.5), (1.6, d, GROUND + 7), .13)
    left, right, d = WHEELS[0] - 2.2, WHEELS[1] + 2.6, -BEHIND - 1.95
    for x in (left, right):
        foot(x, d, GROUND, .8)
        beam((x, d, GROUND + .3), (x, d, WHEEL_HEIGHT + .4), .32)
    for k in range(3):
        z = GROUND + 9 + k * 8
        beam((left, d, z), (right, d, z), .15)
        beam((left, d - .05, z), (right, d - .05, z + 7.4), .12)
    beam((left - .8, d, WHEEL_HEIGHT), (right + .8, d, WHEEL_HEIGHT), .34)
    for x in (WHEELS[0] + .85, WHEELS[1] - .85):
        beam((x, d - .3, WHEEL_HEIGHT), (x, -BEHIND + .3, WHEEL_HEIGHT), .2)
        rod(.85, .36, (x, BEHIND, WHEEL_HEIGHT), "purple", "y", sides=24, bevel=.07, shade=(.42, .62))
        rod(.6, .42, (x, BEHIND, WHEEL_HEIGHT), pick("wood", "iron", "iron"), "y", sides=20, bevel=.04)
        pin(x, -BEHIND + .28, WHEEL_HEIGHT, .32, .14)
    shaft((WHEELS[0] + .85, -BEHIND, WHEEL_HEIGHT + .83), (WHEELS[1] - .85, -BEHIND, WHEEL_HEIGHT + .83), .075, pick("rope", "steel", "steel"), 7, bevel=0)
    roof((left + right) / 2, d, WHEEL_HEIGHT + 1.5, right - left + 2)
    brushes(PLATE - 5.2, PLATE - 1.3)
    save("ladletower")


def brushes(x0, x1):
    box((x1 - x0, WIDTH - .1, .1), ((x0 + x1) / 2, 0, GROUND + .03), pick("wood", "wood", "iron"), .04)
    for k in range(int((x1 - x0) / .3)):
        box((.13, WIDTH - .35, .17), (x0 + .2 + k * .3, 0, GROUND + .14), pick("sand", "sand", "teal"), 0, turn=(0, .25, 0), shade=(.4, .7))


def sleeper():
    """A mallet of wood, a block of rock or an iron drum; hangs by its ring, 2 above its middle."""
    if pick(False, True, False):
        slab([(-1.9, -1.05), (1.8, -1.25), (2, 1.05), (-1.7, 1.25)], 2.5, "rock", .22, 3, shade=(.28, .62))
        for x in (-1.25, 1.25):
            box((.5, 2.75, 2.75), (x, 0, 0), "purple", .1, segments=2, shade=(.42, .62))
    else:
        rod(1.32, 3.7, (0, 0, 0), pick("bark", "", "iron"), "x", sides=18, bevel=.12, segments=3, shade=(.3, .74))
        for x in (-1.35, 1.35):
            rod(1.43, .5, (x, 0, 0), "purple", "x", sides=20, bevel=.08, shade=(.42, .62))
        if pick(True, False, False):
            for x in (-1.86, 1.86):
                rod(1.05, .1, (x, 0, 0), "plank", "x", sides=16, bevel=.03)
                rod(.6, .14, (x, 0, 0), "wood", "x", sides=14)
    for x in (-1.35, 1.35):
        rope((x, 0, 1.4), (0, 0, 2.1), .07)
    ring(.28, .1, (0, 0, 2.15), "gold", "y", 16, 6)
    save("sleeper")


def face(mood):
    def build():
        eyes(0, pick(1.22, 1.3, 1.22), .1, 1.05, mood, "purple")
        save(f"sleeper{mood}", smallest=.004)
    return build


in_each_world(ladle, tower, sleeper, face("asleep"), face("awake"))
