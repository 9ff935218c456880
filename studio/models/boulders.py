# Boulders that doze in a pit until somebody drives over them. Their origin is their middle. They roll behind their faces, so what they carry is
# around these, and no boulder has the colour of the ground.
# blender -b -P make.py -- boulders <output folder>
from boards import *

R = 2


def rock(colour, seed, shade=(.3, .7)):
    """Round enough to roll, with large, soft faces as if somebody had carved it for a child."""
    rnd, count = random.Random(seed), fewer(44, 26)

    def build(b):
        for k in range(count):
            up, around, out = 1 - (2 * k + 1) / count, 2.4 * k + seed, rnd.uniform(.96, 1.05) * (R + .05)
            across = (1 - up * up) ** .5
            b.verts.new((out * across * math.cos(around), .8 * out * across * math.sin(around), out * up))
        bmesh.ops.convex_hull(b, input=b.verts)
        bmesh.ops.dissolve_limit(b, angle_limit=.2, verts=b.verts, edges=b.edges)
    part(mesh(build), colour, bevel=0 if PLAIN else .13, segments=2, sharp=8, shade=shade)


def skin(x, z, out=0):
    """How near to the viewer its surface is there."""
    return -.8 * math.sqrt(max(R * R - x * x - z * z, 0)) - out


def stone(name, *kinds):
    """No two in a pit are alike."""
    def build():
        pick(*kinds)()
        save(name)
    return build


def mossy():
    """With moss and a toadstool."""
    rock("stone", 12)
    for k in range(8):
        a = .35 + k * .34
        x, z = 1.5 * math.cos(a), 1.5 * math.sin(a)
        ball(.56, (x, skin(x, z) + .12, z), ("grass2", "grass")[k % 2], 2, .2, k, soft=True, scale=(1, .5, .66), shade=(.35, .7))
    ball(1.15, (0, -.2, 1.42), "grass", 2, .12, 5, soft=True, scale=(1.1, 1, .6), shade=(.35, .7))
    toadstool(.5, 1.32, 1.1, 1.3)
    toadstool(.95, 1.25, .8, .8)


def layered():
    """Turquoise with a cactus in flower."""
    rock("teal", 12)
    for z, thick, colour in ((1.26, .26, "sand"), (-1.26, .3, "sand")):
        low, high = (math.sqrt(R * R - side * side) for side in (z - thick / 2, z + thick / 2))
        rod(low * 1.035, thick, (0, 0, z), colour, "z", r2=high * 1.035, sides=22, bevel=.05, scale=(1, .83, 1), shade=(.45, .64))
    rod(.24, .95, (.8, -1.3, 1.1), "cactus", "z", sides=9, bevel=.1)
    rod(.15, .5, (1.2, -1.3, 1.15), "cactus", "z", sides=8, bevel=.07)
    rod(.12, .42, (1, -1.3, .98), "cactus", "x", sides=7, bevel=.04)
    ball(.18, (.8, -1.32, 1.62), "pink", 1)


def gatepost():
    """A stone ball that has rolled off its post, and has a piece of that still on its foot."""
    ball(R, (0, 0, 0), "wall", 4, shade=(.25, .68))
    for z, r in ((-1.62, 1.16), (-1.3, 1.5)):
        rod(r, .26, (0, 0, z), "kerb", "z", sides=28, bevel=.07)
    ring(1.66, .1, (0, 0, 1.1), "kerb", "z", 30, 6)
    for k in range(5):
        a = .6 + k * .28
        ball(.36, (1.3 * math.cos(a), -1.42, 1.34 * math.sin(a)), ("leaf", "leaf2")[k % 2], 2, .2, k, scale=(1, .5, .8), shade=(.35, .6))


def nested():
    """With ivy down its side and a nest on its head."""
    rock("teal", 5)
    for k in range(7):
        a = .5 - k * .3
        ball(.3, (1.5 * math.cos(a), -1.06 - .06 * (k % 2), 1.5 * math.sin(a)), ("leaf", "pine")[k % 2], 1, .2, k, scale=(1, .5, 1.1), shade=(.35, .6))
    ring(.5, .17, (-.1, -.5, 1.86), "wood", "z", 14, 6, shade=(.35, .6))
    for x in (-.28, .08):
        ball(.2, (x, -.5, 1.96), "cream", 2, scale=(.85, .85, 1.2))


def flowering():
    """With a meadow on its head."""
    rock("pink", 23, shade=(.36, .62))
    ball(1.1, (0, -.35, 1.24), "grass2", 2, .15, 3, scale=(1.15, 1, .6), shade=(.4, .66))
    for k in range(6):
        x = -.9 + k * .36
        ball(.17, (x, -1.1 - .12 * (k % 2), 1.62 - .22 * abs(x)), ("flowerA", "white", "hazard")[k % 3], 1)
        ball(.07, (x, -1.26 - .12 * (k % 2), 1.62 - .22 * abs(x)), "yellow", 1)


def crystals():
    """Rose quartz, and gold that nobody has found."""
    rock("pink", 5, shade=(.36, .62))
    for k in range(6):
        a = .25 + k * .52
        x, z = 1.5 * math.cos(a), 1.5 * math.sin(a)
        boulder(.3, (x, -1.1, z), ("white", "gold")[k % 2], k, points=10, segments=1, shade=(.45, .62))


def sandstone():
    """With the prints of something that walked over it when it was mud."""
    rock("cream", 23, shade=(.36, .6))
    for x, z in ((1.36, -.5), (1.2, .66), (.2, 1.4)):
        ball(.25, (x, -1.3, z), "rock", 1, scale=(1, .5, .9))
        for toe in (-1, 0, 1):
            ball(.1, (x + toe * .22, -1.3, z + .3 - .06 * abs(toe)), "rock", 1, scale=(.8, .6, 1.2))


def globe():
    """From the roof of the school, with its seas and countries."""
    ball(R, (0, 0, 0), "blue", 4, shade=(.36, .66))
    for x, y, z, r, flat in ((.9, -1.2, 1.25, .62, .9), (1.45, -1.1, .55, .46, 1.3), (-1.2, -1.3, -.75, .7, .8), (.3, -1.5, -1.15, .5, .7), (-1.1, -.9, 1.35, .5, .8)):
        ball(r, (x, y, z), "leaf2", 2, .25, r * 9, scale=(1, .55, flat), shade=(.4, .66))
    ring(R + .02, .08, (0, 0, 0), "gold", "x", 40, 6, turn=(0, .4, 0))


def bricks():
    """What was left of a chimney, gone round with the years."""
    ball(R - .03, (0, 0, 0), "brick", 4, shade=(.26, .62))
    for k in range(-3, 4):
        z = k * .52
        ring(math.sqrt(R * R - z * z) - .01, .035, (0, 0, z), "kerb", "z", 40, 5)
        for n in range(9):
            a = math.pi + (n + .5 * (k % 2)) * math.pi / 9
            high = z + .26
            if abs(high) < 1.7:
                r = math.sqrt(R * R - high * high) - .02
                box((.06, .06, .5), (r * math.cos(a), r * math.sin(a), high), "kerb", 0, segments=1, turn=(0, -math.asin(high / R), a))


def face(mood):
    def build():
        before, out = built(), pick(1.6, 1.6, 1.82)
        eyes(-.1, out - .06, .5, 1.15, mood, "")
        mouth = [(.5 * math.cos(a), (.5 if mood == "calm" else .16) * math.sin(a)) for a in (math.pi * (1 + k / 6) for k in range(7))]
        for size, colour, forward in ((1, "black", .16), (.56, "tail", .18))[:2 if mood == "calm" else 1]:
            flat([(size * x - .1, -out - forward, size * z - .25 - .3 * (1 - size)) for x, z in mouth], colour)
        face_the_driver(before, 0)
        save(f"boulder{mood}", smallest=.004)
    return build


in_each_world(stone("boulder", mossy, layered, gatepost), stone("boulderb", nested, crystals, globe), stone("boulderc", flowering, sandstone, bricks),
    face("asleep"), face("calm"), face("dizzy"))
