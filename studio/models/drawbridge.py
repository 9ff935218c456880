# The drawbridge's deck in three lengths, and its keeper, who looks up while it swings. The origin of a deck is its hinge.
# blender -b -P make.py -- drawbridge <output folder>
from signals import *

LENGTHS = {"short": 10, "medium": 17.5, "long": 25}


def gear(d):
    """Half a toothed wheel below the hinge: however far the deck turns, it stays out of the driver's sight."""
    r, teeth = 1.15, 9
    arc = [math.radians(190 + 160 * k / 14) for k in range(15)]
    slab([(r * math.cos(a), r * math.sin(a)) for a in arc], .16, "yellow", .03, y=-d, shade=(.42, .6))
    for k in range(teeth):
        a = math.radians(196 + 148 * k / (teeth - 1))
        box((.26, .16, .22), ((r + .06) * math.cos(a), -d, (r + .06) * math.sin(a)), "yellow", .03, segments=1, turn=(0, -a, 0), shade=(.45, .6))
    pin(0, d + math.copysign(.06, d), -.3, .42, .14)


def deck(name, long):
    floor(.1, long, steel="steel")      # upright, it stands before the land and must not be the darkest thing there
    rim(.1, long, gives_way=True)
    way(.6, long - .4, .03)
    for d in (-1.1, 1.1):
        beam((.5, d, -.42), (long - .2, d, -.42), .16, "plank")
    before = built()
    wall_face(min(7, long - 3))     # below: it is in the way when the deck is up
    place(before, long, 0, -.42, 90)
    beam((long - .15, -1.6, -.14), (long - .15, 1.6, -.14), .14)
    for d in (-1.78, 1.78):
        gear(d)
    save(f"drawbridge{name}")


def keeper(mood):
    """An owl on a stump, a stone head with a hat, a lamp that looks."""
    before = built()
    body = pick(owl, stone_head, lamp_head)()
    eyes(0, *body, mood, "yellow")
    place(before, z=-.75, size=1.4)
    foot(0, 0, 0, .62)
    beam((0, 0, .3), (0, 0, 1.75), .3)
    save(f"keeper{mood}", smallest=.01)


def owl():
    ball(.72, (0, 0, 2.3), "wood", 3, scale=(.95, .8, 1.15), shade=(.3, .6))
    ball(.5, (0, -.3, 2.1), "sand", 2, scale=(.9, .6, 1.1), shade=(.45, .6))
    for s in (-1, 1):
        slab([(-.18, 0), (.18, 0), (s * .1, .42)], .22, "wood", .03, at=(s * .46, -.05, 2.92), shade=(.4, .5))
        ball(.34, (s * .66, 0, 2.2), "bark", 2, scale=(.5, .9, 1.5), shade=(.4, .6))
    slab([(-.12, .1), (.12, .1), (0, -.18)], .2, "hazard", .02, at=(0, -.62, 2.32))
    return .52, 2.62, .72


def stone_head():
    boulder(.8, (0, 0, 2.25), "rock", 5, flat=1, bevel=.1, shade=(.35, .6))
    rod(1, .12, (0, 0, 2.95), "plank", "z", sides=18, bevel=.04)
    rod(.52, .5, (0, 0, 3.2), "plank", "z", r2=.42, sides=14, bevel=.08)
    rod(.54, .12, (0, 0, 3.04), "teal", "z", sides=14)
    return .66, 2.42, .68


def lamp_head():
    box((1.7, .7, 1.1), (0, 0, 2.5), "iron", .2, segments=3, shade=(.4, .6))
    box((1.9, .9, .16), (0, 0, 3.12), "teal", .06)
    ball(.16, (0, 0, 3.3), "lamp", 2)
    return .42, 2.5, .8


in_each_world(*(lambda name=name, long=long: deck(name, long) for name, long in LENGTHS.items()),
    lambda: keeper("asleep"), lambda: keeper("awake"))
