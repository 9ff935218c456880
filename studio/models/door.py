# The door that a plate lifts and a fast vehicle breaks: leaf, frame, pieces, and the plate, which other machines have too.
# blender -b -P make.py -- door <output folder>
from signals import *

HIGH, WIDE, THICK = 5.8, 3.5, .62
FRAME, BEHIND = 14.4, 2.5


def press_plate():
    """4.2 long, its top .3 above the road; and the bed into which it sinks."""
    slab([(-2.1, -.1), (2.1, -.1), (1.62, .3), (-1.62, .3)], 2.7, "purple", .07, 3, shade=(.42, .66))
    for x in (-1, 0, 1):
        slab([(-.36, .3), (0, -.06), (.36, .3), (.36, .02), (0, -.34), (-.36, .02)], .03, "white", 0, at=(x, 0, .3), turn=(math.pi / 2, 0, -math.pi / 2))
    for d in (-1, 1):
        for x in (-1, 0, 1):
            slab([(-.12, .11), (.06, 0), (-.12, -.11), (.02, -.11), (.2, 0), (.02, .11)], .03, "white", 0, at=(x, d * 1.36, .1))
    save("presspad")
    box((4.5, 3.1, .12), (0, 0, -.03), "dark", .04)
    for d in (-1, 1):
        box((4.5, .16, .16), (0, d * 1.52, .04), "steel", .05)
    save("pressbed")


def leaf():
    """Plasters towards the driver and towards the viewer. The purple foot is what the plate lifts."""
    boards = 5
    for k in range(boards):
        wide = WIDE / boards
        box((THICK, wide - .03, HIGH - .5), (0, -WIDE / 2 + (k + .5) * wide, HIGH / 2 + .25), pick(("wood", "plank")[k % 2], ("plank", "wood")[k % 2], "teal"), .07,
            shade=(.36, .62))
    for z in (1.35, 4.85):
        box((THICK + .18, WIDE + .1, .34), (0, 0, z), pick("bark", "iron", "iron"), .06)
    box((THICK + .34, WIDE + .2, .6), (0, 0, .32), "purple", .14, segments=3, shade=(.42, .62))
    plasters(-THICK / 2 - .05, 0, 3.15, 1.7, "x")
    plasters(0, WIDE / 2 + .03, 3.15, .66)
    ring(.3, .09, (0, 0, HIGH + .15), "purple", "y", 14, 6)
    save("door")


def splintered(x, wide, low, high, colour):
    """A board whose paint ends where it broke: pale wood sticks out at both ends."""
    slab([(x - wide / 2, low), (x + wide / 2, low), (x + wide / 2, high), (x - wide / 2, high)], .42, colour, .05, 1, shade=(.4, .62))
    for end, way in ((low, -1), (high, 1)):
        teeth = [(-.5, .05), (-.34, .3), (-.16, .1), (.06, .42), (.22, .14), (.38, .26), (.5, .05)]
        slab([(x - wide * .46, end - way * .1)] + [(x + wide * .92 * t, end + way * z) for t, z in teeth] + [(x + wide * .46, end - way * .1)],
            .3, "rope", 0, shade=(.5, .62))


def pieces():
    """The door breaks in two across its plasters, and a few boards fly with the halves: so one sees what it was."""
    colours = pick(("wood", "plank"), ("plank", "wood"), ("teal", "teal"))
    strap = pick("bark", "iron", "iron")

    def half(name, end):
        """end: 1 for the upper one."""
        for k in range(5):
            broken = .1 + .32 * (k * 3 % 4)
            splintered((k - 2) * .5, .48, *sorted((-end * broken, end * 1.9)), colours[k % 2])
        box((2.66, .56, .3), (0, 0, end * 1.45), strap, .06)
        if end < 0:
            box((2.8, .7, .5), (0, 0, -1.95), "purple", .12, segments=3, shade=(.42, .62))
        plasters(0, .27, end * .72, 1.15)
        save(name)

    half("doorpiece0", -1)
    splintered(0, .46, -.5, .5, colours[0])
    save("doorpiece1")
    half("doorpiece2", 1)
    splintered(0, .46, -.62, .62, colours[1])
    box((.54, .5, .2), (0, 0, .2), strap, .04)
    save("doorpiece3")


def frame():
    """Behind the lane, with an arm over it, so that nothing hides the vehicle."""
    for x in (-.95, .95):
        foot(x, -BEHIND, 0, .7)
        beam((x * .82, -BEHIND + .1, .2), (x * .82, -BEHIND + .1, FRAME), .21)
    for z in (3.4, 6.6, 10.2, FRAME - .2):
        beam((-.78, -BEHIND + .1, z), (.78, -BEHIND + .1, z), .15)
    beam((0, -BEHIND - .5, FRAME), (0, .5, FRAME), .34)
    beam((0, -BEHIND - .1, 11.8), (0, -.3, FRAME - .2), .18)
    rod(.8, .5, (0, 0, FRAME - .5), "yellow", "y", sides=22, bevel=.06)
    rod(.6, .56, (0, 0, FRAME - .5), pick("wood", "iron", "iron"), "y", sides=22)
    pin(0, .36, FRAME - .5, .4, .2)
    pick(bird_house, skull, lit_board)()
    save("doorframe")


def bird_house():
    box((1.25, .9, 1.3), (0, 2.1, 7.9), "plank", .08)
    rod(.26, .1, (0, 1.63, 8), "black", "y", sides=14)
    rod(.06, .4, (0, 1.5, 7.6), "wood", "y", sides=6)
    slab([(-1, 0), (1, 0), (0, .95)], 1.3, "red", .07, at=(0, 2.1, 8.5))


def skull():
    slab([(-.3, -.8), (.3, -.8), (.52, .1), (.4, .5), (-.4, .5), (-.52, .1)], .4, "cream", .12, at=(0, 1.95, 8.1), shade=(.45, .6))
    for k in (-1, 1):
        rod(.14, .1, (k * .24, 1.73, 8.2), "black", "y", sides=10)
        limb([(k * .35, -1.95, 8.45), (k, -1.95, 8.6), (k * 1.35, -1.95, 9.2)], [.2, .16, .03], "cream", 8)


def lit_board():
    box((2.3, .4, 1.3), (0, 1.95, 8), "teal", .14, segments=3)
    box((1.9, .1, .9), (0, 1.73, 8), "dark", .05)
    for k in range(5):
        ball(.13, (-.7 + k * .35, 1.65, 8), "lamp" if k % 2 else "tail", 2)


def rope_of_door():
    """One unit long: it is stretched between the leaf and the wheel above."""
    rope((0, 0, 0), (0, 0, 1), .07)
    save("doorrope")


in_each_world(press_plate, leaf, pieces, frame, rope_of_door)
