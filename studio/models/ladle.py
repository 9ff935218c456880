# The ladle that lifts vehicles out of the depth, and the sleeper whose weight pulls it up. The origin is the hinge, unless something else is said.
# blender -b -P make.py -- ladle <output folder>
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
    rung((BEND, LOW), (0, 0), 6)
    rung((0, 0), TAIL, 3)
    for d in (-1, 1):
        pin(0, d * 1.95, -.3, .8, .26)
        pin(BEND, d * 1.88, LOW - .05, .55, .16)
    beam((BEND, -1.5, LOW), (BEND, -BEHIND - .2, LOW), .17)
    ring(.34, .1, (BEND, BEHIND, LOW + .1), "gold", "y", 16, 6)
    save("ladle")


def runner(long, arrows):
    """Light and smooth, so that one sees from afar where to drive. Its arrows lead up."""
    box((long, WIDTH - .3, .26), (long / 2, 0, -.13), pick("rope", "cream", "kerb"), 0, shade=(.5, .66))
    for k in range(arrows):
        x = long * (k + .5) / arrows - .9
        for s in (-1, 1):
            flat([(x, s * 1.15, .02), (x + .8, s * 1.15, .02), (x + 1.9, 0, .02), (x + 1.1, 0, .02)][::-s], "purple", shade=(.55, .55))


def rung(p, q, arrows):
    """The way from p to q, with what carries it below."""
    before, long = built(), math.dist(p, q)
    runner(long, arrows)
    rim(0, long, gives_way=True)
    for d in (-1.05, 1.05):
        beam((.3, d, -1), (long - .3, d, -.45), .17)
    place(before, p[0], 0, p[1], math.degrees(math.atan2(q[1] - p[1], q[0] - p[0])))


def tower():
    """What the ladle turns in, what its rope runs over, and the brushes that hold wheels before it. All posts stand behind its lane, with nothing between
    them: there, one sees the vehicle and the way up."""
    for x in (-2.2, 2.2):
        foot(x, -2.3, GROUND, .6)
        beam((x, -2.3, GROUND + .3), (x * .12, -2.3, -.3), .22)
    left, right, d = WHEELS[0] - 2.2, WHEELS[1] + 2.6, -BEHIND - 1.95
    for x in (left, right):
        foot(x, d, GROUND, .6)
        beam((x, d, GROUND + .3), (x, d, WHEEL_HEIGHT + .4), .2)
    beam((left - .8, d, WHEEL_HEIGHT), (right + .8, d, WHEEL_HEIGHT), .26)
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
