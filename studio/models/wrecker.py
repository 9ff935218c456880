# The wrecking ball: an angry fellow with a red headband, and what he hangs from. A ball's origin is its hinge.
# blender -b -P make.py -- wrecker <output folder>
from signals import *

HINGE, ROPE, R = 9.9, 8, 1.38
LANES = 3.9, -3.9
BEHIND = 8.2  # where the frame stands, so that nothing hides a vehicle


def wrecker():
    """A short trunk on ropes, a boulder in a net, or an iron ball."""
    pick(trunk, netted, iron_ball)(-ROPE)
    ring(.3, .1, (0, 0, 0), "gold", "y", 16, 6)
    save("wrecker")


def trunk(c):
    rod(1.16, 2.9, (0, 0, c), "bark", "x", r2=1.08, sides=14, bevel=.08, shade=(.3, .75))
    for s in (-1, 1):
        rod(.94, .12, (s * 1.45, 0, c), "plank", "x", sides=14, bevel=.03)
        rod(.55, .16, (s * 1.45, 0, c), "wood", "x", sides=14)
        rod(.28, .2, (s * 1.45, 0, c), "plank", "x", sides=10)
        ring(1.22, .1, (s * 1.18, 0, c), "rope", "x", 16, 6)
        shaft((0, 0, -.2), (s * 1.18, 0, c + 1.2), .1, "rope", 8, bevel=0)
    for s in (-1, 1):
        rod(1.22, .34, (s * .86, 0, c), "tail", "x", sides=18, bevel=.05, shade=(.45, .55))
    shaft((.5, 0, c + .7), (.95, 0, c + 1.7), .18, "bark", 8, .1)
    ball(.28, (1.05, 0, c + 1.75), "leaf2", 2, scale=(1.3, .5, .7))


def netted(c):
    boulder(R + .04, (0, 0, c), "rock", 4, flat=1, bevel=.07, points=30, shade=(.25, .62))
    for a in (0, .79, 1.57, 2.36):
        ring(R, .06, (0, 0, c), "sand", "y", 22, 5, turn=(0, 0, a + .4))
    ring(R * .96, .06, (0, 0, c - .65), "sand", "z", 22, 5, scale=(.9, .9, 1))
    rod(R + .05, .4, (0, 0, c + .8), "tail", "z", r2=R * .83, sides=20, bevel=.06, shade=(.45, .55))
    knot(c + .76)
    shaft((0, 0, c + 1.25), (0, 0, c + 1.8), .44, "sand", 10, .12)
    chain((0, 0, c + 1.75), (0, 0, 0), .16)


def iron_ball(c):
    ball(R, (0, 0, c), "iron", 4, shade=(.3, .68))
    headband(R, .6, 1.0, c)
    knot(c + .7)
    rod(.38, .46, (0, 0, c + R + .12), "steel", "z", sides=14, bevel=.07)
    chain((0, 0, c + R + .3), (0, 0, 0), .19)


def knot(z):
    """The ends of the headband fly behind him."""
    for lift in (-.3, .2):
        slab([(0, -.12), (.85, -.26 + lift), (.8, .1 + lift), (0, .12)], .1, "tail", .03, at=(R - .12, -.2, z), shade=(.45, .5))


def headband(r, low, high, z):
    rows = [math.asin(low / r) + (math.asin(high / r) - math.asin(low / r)) * i / 4 for i in range(5)]
    outline = [((r + .07) * math.cos(a), (r + .07) * math.sin(a)) for a in rows] + [((r - .1) * math.cos(a), (r - .1) * math.sin(a)) for a in (rows[-1], rows[0])]
    sides = fewer(32, 14)

    def build(b):
        turns = [[b.verts.new((q * math.cos(t), q * math.sin(t), h)) for q, h in outline] for t in (2 * math.pi * k / sides for k in range(sides))]
        weave(b, [turns[-1], *turns])
        bmesh.ops.recalc_face_normals(b, faces=b.faces)
    part(mesh(build), "tail", at=(0, 0, z), shade=(.45, .55))


def face(mood):
    def build():
        eyes(-.08, pick(1.14, R - .26, R - .2), -ROPE + pick(.12, .06, .0), .98, mood)
        save(f"wrecker{mood}", smallest=.004)
    return build


def gallows():
    """An oak, a timber frame with a lantern, or a crane. It reaches over both lanes."""
    pick(oak, timber, crane)()
    for d in LANES:
        pin(0, d + .42, HINGE, .34, .18)
        ring(.42, .11, (0, -d, HINGE + .12), "iron", "y", 16, 6)
    save("gallows")


def oak():
    d = BEHIND
    limb([(0, -d, -.6), (.1, -d - .1, 2), (-.2, -d - .1, 5.9), (.1, -7.5, 9.4), (0, -4, 10.6), (0, 0, 10.45), (0, 5.4, 10.4)], [1.5, 1.1, .95, .85, .62, .5, .3], "bark", 14)
    for k in range(6):
        a = k * 1.05
        limb([(.7 * math.cos(a), -d + .7 * math.sin(a), 1.2), (1.7 * math.cos(a), -d + 1.7 * math.sin(a), .2), (3 * math.cos(a), -d + 3 * math.sin(a), -.3)],
            [.5, .42, .12], "bark", 8)
    for k, (x, y, z, r) in enumerate(((-1.9, 9, 11.6, 2.3), (2, 9.2, 11.3, 2.2), (0, 8.6, 13.3, 2.5), (.3, 5.6, 12, 1.5), (-1.1, -5.6, 10.7, .8), (.5, -5.9, 10.6, .7))):
        ball(r, (x, y, z), ("leaf", "leaf2")[k % 2], 3, .25, k, soft=True, shade=(.2, .8))


def timber():
    top = HINGE + .55
    for x in (-2.3, 2.3):
        foot(x, -BEHIND, 0, 1)
        beam((x, -BEHIND, .5), (x * .35, -BEHIND + .3, top + .4), .34)
    beam((-1.6, -BEHIND + .1, 4.4), (1.6, -BEHIND + .1, 4.4), .2)
    beam((0, -BEHIND - .8, top), (0, 5.6, top), .36)
    beam((0, -BEHIND + .2, 6), (0, -3.6, top - .25), .24)
    rod(.05, .7, (0, 5.6, HINGE), "dark", "z", sides=5)
    rod(.26, .46, (0, 5.6, HINGE - .5), "lamp", "z", sides=8)
    rod(.34, .14, (0, 5.6, HINGE - .2), "iron", "z", r2=.1, sides=8)


def crane():
    top = HINGE + .55
    for x in (-.8, .8):
        for d in (-BEHIND - .6, -BEHIND + .9):
            beam((x, d, 0), (x, d, top), .17)
    for k in range(5):
        for d in (-BEHIND - .6, -BEHIND + .9):
            shaft((-.8, d, .4 + k * 2), (.8, d, 2.3 + k * 2), .07, "steel", 5, bevel=0)
    box((3, 2.6, .7), (0, BEHIND - .2, .3), "kerb", .1)
    for x in (-.5, .5):
        beam((x, -BEHIND - 2.4, top), (x, 5.6, top), .15)
    beam((0, -BEHIND, top + 1.2), (0, 5.2, top + .3), .12)
    for k in range(10):
        shaft((-.5, -BEHIND - 1.6 + k * 1.5, top), (.5, -BEHIND - .9 + k * 1.5, top), .06, "steel", 5, bevel=0)
    cabin(1.9, BEHIND - .9, 7.8)
    box((2.2, 1.4, 1.4), (0, BEHIND + 1.9, HINGE - .2), "wall", .12)


def cabin(x, y, z):
    """Of whoever moves the crane. Its lit window has a frame, as the walls would vanish beside it at night."""
    box((2, 1.5, 1.8), (x, y, z), "red", .16, segments=3)
    box((2.4, 1.9, .22), (x, y, z + 1), "white", .08)
    box((1.66, .1, 1.16), (x, y - .76, z + .16), "white", .03)
    for side in (-1, 1):
        box((.64, .06, .88), (x + side * .38, y - .82, z + .16), "window", 0)


in_each_world(wrecker, face("asleep"), face("awake"), face("dizzy"), gallows)
