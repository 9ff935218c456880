# The door of pencils that a plate lifts and a fast vehicle breaks: leaf, frame, pieces, and the plate, which other machines have too.
# blender -b -P make.py -- door <output folder>
from signals import *

HIGH, WIDE, THICK = 5.8, 3.5, .62
FRAME, BEHIND, POLE = 6.2, 2.5, 2.1
PENCILS = "red", "yellow", "teal", "blue", "pink"  # the same in all worlds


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


def pencil(x, d, low, high, r, colour, is_sharp=True, has_end=False):
    """Upright. Where it is neither sharp nor has its other end, it broke: pale wood sticks out."""
    if is_sharp:
        shaft((x, d, high - 1.1 * r), (x, d, high), r * .42, colour, 6, 0, 0)
        high -= .9 * r
        shaft((x, d, high - 1.9 * r), (x, d, high), r * .98, "rope", 6, r * .38, 0, shade=(.5, .62))
        high -= 1.9 * r
    if has_end:
        shaft((x, d, low), (x, d, low + r), r * .9, "flowerA", 8, r * .96, .04)
        shaft((x, d, low + r), (x, d, low + 2.1 * r), r * 1.05, "gold", 8, bevel=0)
        low += 2 * r
    for end, way in [(low, -1)] * (not has_end) + [(high, 1)] * (not is_sharp):
        teeth = ((.9, -.3), (.9, .2), (.5, 1.3), (.2, .4), (-.2, 1.7), (-.5, .5), (-.9, 1), (-.9, -.3))
        slab([(x + i * r, end + way * k * r) for i, k in teeth], r * 1.1, "rope", 0, y=-d, shade=(.5, .62))
    shaft((x, d, low), (x, d, high), r, colour, 6, bevel=r * .12, shade=(.42, .62))


def leaf():
    """Plasters towards the driver and towards the viewer. The purple foot is what the plate lifts."""
    for k, colour in enumerate(PENCILS):
        pencil(0, WIDE * (.4 - .2 * k), .3, HIGH - .14 * (k % 2), WIDE / 10, colour, has_end=True)
    for z in (1.35, 4.1):
        box((THICK + .2, WIDE + .1, .34), (0, 0, z), pick("bark", "iron", "iron"), .06)
    box((THICK + .34, WIDE + .2, .6), (0, 0, .32), "purple", .14, segments=3, shade=(.42, .62))
    beam((0, 0, 4.1), (0, -POLE - .1, 4.1), .2)
    plasters(-THICK / 2 - .11, 0, 2.75, 1.5, "x")
    plasters(0, WIDE / 2 + .07, 2.75, .66)
    save("door")


def pieces():
    """The door breaks in two, and pencils fly with the halves: so one sees what it was."""
    strap, r = pick("bark", "iron", "iron"), .25

    def half(name, is_upper):
        for k, colour in enumerate(PENCILS):
            broken = .1 + .26 * (k * 3 % 4)
            low, high = (-broken, 1.9) if is_upper else (-1.9, broken)
            pencil((k - 2) * .5, 0, low, high, r, colour, is_upper, not is_upper)
        box((2.66, .6, .3), (0, 0, .75 if is_upper else -.75), strap, .06)
        if not is_upper:
            box((2.8, .7, .5), (0, 0, -1.75), "purple", .12, segments=3, shade=(.42, .62))
        save(name)

    half("doorpiece0", False)
    pencil(0, 0, -.7, .9, r, PENCILS[0])
    save("doorpiece1")
    half("doorpiece2", True)
    pencil(0, 0, -.9, .6, r, PENCILS[2], False, True)
    save("doorpiece3")


def frame():
    """Behind the lane, and no higher than the door: nothing hides the vehicle, or stands before the instruments."""
    for x in (-.95, .95):
        foot(x, -BEHIND, 0, .7)
        beam((x * .82, -BEHIND - .1, .2), (x * .82, -BEHIND - .1, FRAME), .21)
    for z in (2.4, FRAME - .4):
        beam((-1.1, -BEHIND - .1, z), (1.1, -BEHIND - .1, z), .15)
    before = built()
    pick(bird_house, skull, lit_board)()
    place(before, 0, 0, FRAME - 7.2)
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


def pole():
    """One unit long: it carries the door, and grows with it."""
    shaft((0, -POLE, 0), (0, -POLE, 1), .17, "purple", 10, bevel=0, shade=(.5, .56))
    save("doorpole")


in_each_world(press_plate, leaf, pieces, frame, pole)
