# The see-saw and the flaps: planks that tip under a vehicle, and what carries them out of the water. The origin of each is its hinge.
# blender -b -P make.py -- seesaws <output folder>
from signals import *

DEPTH = 17  # below the hinge: deeper than any water is clear


def seesaw():
    floor(-12.2, 12.2)
    rim(-12.2, 12.2, gives_way=True)
    for s in (-1, 1):
        beam((-10, s * 1.1, -.6), (10, s * 1.1, -.6), .26)
        beam((-6, s * 1.15, -.98), (6, s * 1.15, -.98), .2)
        pin(0, s * 1.8, -.55, .66, .26)
    box((2.6, 3, .7), (0, 0, -.5), pick("bark", "iron", "iron"), .12)
    save("seesaw")


def seesaw_foot():
    """A huge stump, a needle of rock, or concrete between painted plates."""
    pick(stump, needle, concrete)()
    save("seesawfoot")


def stump():
    limb([(0, 0, -DEPTH), (0, 0, -9), (.1, 0, -5), (0, 0, -3), (0, 0, -1.1)], [3.2, 2.5, 2, 1.65, 1.5], "bark", 16)
    rod(1.36, .12, (0, 0, -1.08), "plank", "z", sides=16)
    rod(.8, .14, (0, 0, -1.08), "wood", "z", sides=16)
    for k in range(5):
        a = k * 1.25 + .4
        limb([(1.3 * math.cos(a), 1.3 * math.sin(a), -3), (2.1 * math.cos(a), 2.1 * math.sin(a), -5.4), (3.1 * math.cos(a), 3.1 * math.sin(a), -9)], [.4, .5, .3], "bark", 7)
    toadstool(1.2, 1.55, -2.7, 1.5)
    toadstool(1.7, 1.45, -3.5, 1.1)


def needle():
    z, k = -1.3, 0
    while z > -DEPTH:
        r = 1.15 + .11 * k
        boulder(r, (.14 * math.sin(k * 2), 0, z - r * .3), ("sand", "rock", "rock2")[k % 3], k + 3, flat=.62, points=fewer(20, 9), bevel=0 if PLAIN else .06, segments=1, shade=(.3, .6))
        z -= r * .74
        k += 1


def concrete():
    slab([(-3.4, -DEPTH), (3.4, -DEPTH), (.8, -.9), (-.8, -.9)], 2.4, "wall", .12, shade=(.25, .56))
    for s in (-1, 1):
        slab([(-2.0, -8), (2.0, -8), (.45, -1.4), (-.45, -1.4)], .14, "teal", .05, y=s * 1.22, shade=(.35, .6))
        slab([(-1.55, -7.6), (1.55, -7.6), (.3, -1.9), (-.3, -1.9)], .18, "wall", .03, y=s * 1.22, shade=(.35, .6))


def flap():
    """Dips at its near end, and its weight brings it back."""
    floor(-5.05, 3.05)
    rim(-5.05, 3.05, gives_way=True)
    for d in (-1.1, 1.1):
        beam((-4.7, d, -.42), (2.8, d, -.42), .16)
        bar((1.1, d, -.4), (1.5, d * .5, -1.5), .2, .2, pick("bark", "iron", "iron"))
    for d in (-1.76, 1.76):
        pin(0, d, -.32, .5, .18)
    weight(1.5, 0, -2, .9)
    save("flap")


def flap_post():
    for d in (-1.3, 1.3):
        beam((-.15, d, -DEPTH), (0, d, -.5), .24)
    for z in (-3.4, -6.6):
        beam((-.1, -1.7, z), (-.1, 1.7, z), .15)
    beam((-.1, -1.3, -6.4), (-.1, 1.3, -3.6), .11)
    save("flappost")


in_each_world(seesaw, seesaw_foot, flap, flap_post)
