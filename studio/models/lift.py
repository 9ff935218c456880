# The pulley lift: a deck that hangs on a rope, the gate at its far edge, the tower behind it, and the weight that comes up beside it.
# blender -b -P make.py -- lift <output folder>
from signals import *

LONG, RING, TOP = 12.6, 3.8, 6.2   # of the deck; what it hangs on, and the wheels above the upper road: lower than the instruments


def deck():
    """The origin is its near end."""
    floor(0, LONG)
    rim(0, LONG, gives_way=True)
    for d in (-1.1, 1.1):
        beam((.2, d, -.42), (LONG - .2, d, -.42), .16)
    middle = LONG / 2
    for x in (.5, LONG - .5):       # on the far side, or they would hang before the vehicle
        shaft((x, -1.9, -.1), (middle + (x - middle) * .06, -1.9, RING - .2), .07, pick("rope", "steel", "steel"), 6, bevel=0)
    ring(.3, .09, (middle, 1.9, RING), "gold", "y", 16, 6)
    save("lift")


def gate():
    """Upright, with its hinge as the origin. Open, it is the ramp to the lower road."""
    for k in range(5):
        box((.18, WIDTH - .1, .5), (.12, 0, .33 + k * .58), pick("plank", "wood", "steel"), .05, segments=1, shade=(.42, .58))
    for d in (-1.55, 1.55):
        box((.26, .2, 2.96), (.12, -d, 1.5), "yellow", .07, shade=(.42, .56))
    box((.26, WIDTH - .1, .2), (.12, 0, 2.9), "yellow", .07, shade=(.42, .56))
    save("liftgate")


def tower(name, depth):
    """Two posts behind its lane, and nothing between them: there, one sees the vehicle and the land. All is of light wood, as it crosses the sky. Its
    origin is at the upper road, above the deck's near end."""
    left, right, d = -.2, LONG + 1.5, -2.75
    for x in (left, right):
        foot(x, d, -depth, .8)
        beam((x, d, -depth + .3), (x, d, TOP), .2, "plank")
    beam((left - .7, d, TOP), (right + .7, d, TOP), .18, "plank")
    for x in (LONG / 2, LONG - 2.2):
        beam((x, d - .3, TOP + .1), (x, d + 1.2, TOP + .1), .16, "plank")
        pulley(x, d + .85)
    save(name)


def pulley(x, d):
    """A wheel with spokes."""
    if PLAIN:
        rod(.7, .3, (x, -d, TOP), "yellow", "y", sides=24)
    else:
        ring(.62, .13, (x, -d, TOP), "yellow", "y", 18, 5, scale=(1, 1.3, 1))
        for k in range(3):
            box((1.2, .1, .11), (x, -d, TOP), pick("wood", "iron", "white"), 0, turn=(0, k * math.pi / 3, 0))
    pin(x, d + .1, TOP, .24, .2)


def exit_wall(name, depth):
    """Over the way out: nobody gets past the lift. It is a fence, so that the land shows between its slats. Its origin is at the upper road."""
    low, high = -depth + 7, 7
    slats(low, high)
    for d in (-1.5, 1.5):
        box((.3, .26, high - low + .3), (.16, -d, (low + high) / 2 + .15), pick("red", "teal", "teal"), 0 if PLAIN else .05, segments=1, shade=(.36, .6))
    box((.42, WIDTH + .2, .36), (.2, 0, low), "yellow", .12, segments=1, shade=(.42, .56))
    wall_face(5.9)
    save(name)


def slats(low, high):
    """From post to post. The plain sister has one that is as high as the wall."""
    count = 1 if PLAIN else round((high - low) / 1.12)
    step, gap, half = (high - low) / count, 0 if PLAIN else .3, WIDTH / 2 - .15

    def build(b):
        tone = b.verts.layers.float.new("tone")
        for k in range(count):
            foot, top = low + k * step + gap, low + (k + 1) * step
            near, far = ([b.verts.new((x, y, z)) for x, z in ((.04, foot), (.04, top), (.16, top), (.16, foot))] for y in (-half, half))
            for corner in (*near, *far):
                corner[tone] = .32 + .12 * (corner.co.z - low) / (high - low) + .05 * (k % 2)
            weave(b, (near, far))
    part(mesh(build), pick("plank", "rope", "kerb"))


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
