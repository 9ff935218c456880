# What one drives past between two sights, close to the road: a hay cart, a well, a scarecrow; in the canyon rocks that rain has carved, and what grows there.
# blender -b -P byroad.py -- <output folder>
import os, sys
sys.path.append(os.path.dirname(os.path.abspath(__file__)))
from kit import *

rnd = random.Random(31)


def leaves(r, at, colour, seed=0, scale=(1, 1, .9)):
    ball(r, at, colour, 2, rough=.22, seed=seed, soft=True, scale=scale, shade=(.1, .85))


def blossoms(x, y, r, colour, count=9, seed=0):
    """A bush in flower."""
    leaves(r, (x, y, .45 * r), "grass2", seed, (1.25, .9, .85))
    for k in range(0, count, 2 if PLAIN else 1):
        a, up = 2.4 * k, .25 + .75 * (k + .5) / count
        out = (1 - (up - .25) ** 2) ** .5
        bud(r * .2, (x + 1.15 * r * out * math.cos(a), y - abs(.85 * r * out * math.sin(a)), (.3 + .9 * up) * r), colour)


def wheel(r, at, colour="wood"):
    x, y, z = at
    ring(r, .1 * r + .03, at, colour, "y", 20, 6)
    rod(.2 * r, .26, at, colour, "y", sides=10)
    for k in range(3 if PLAIN else 4):
        a = k * math.pi / (3 if PLAIN else 4)
        box((2 * r, .09, .11), at, colour, .02, segments=1, turn=(0, a, 0))


def hay_cart():
    """Piled so high that some of it has fallen off."""
    box((5, 2, .3), (0, 0, 1.35), "wood", .05, shade=(.3, .6))
    for k in range(6):
        for y in (-1.05, 1.05):
            box((.16, .12, 1.1), (-2.3 + .92 * k, y, 1.9), "plank", .03, segments=1, turn=(0, 0, 0), shade=(.35, .65))
    for y in (-1.1, 1.1):
        box((5.1, .1, .2), (0, y, 2.3), "plank", .03, segments=1, shade=(.45, .65))
    for x in (-1.6, 1.6):
        wheel(.95, (x, -1.25, .9), "red")
        if not PLAIN:
            wheel(.95, (x, 1.25, .9), "red")
    tube([(2.4, 0, 1.3), (4, 0, .7), (5.2, 0, .15)], .11, "wood", 6)
    for x, z, r, wide in ((0, 2.35, 1.35, 1.75), (-.9, 2.95, 1, 1.2), (.9, 3.05, 1.05, 1.15), (0, 3.6, .8, 1.2)):
        ball(r, (x, 0, z), "crop", 3, rough=.3, seed=x + z, soft=True, scale=(wide, .95, .8), shade=(.2, .85))
    ball(.8, (-3.4, -.9, .2), "crop", 2, rough=.3, soft=True, scale=(1.4, 1, .7), shade=(.25, .8))
    rod(.05, 2.6, (2.5, -1.6, 1.3), "wood", "z", sides=5, turn=(.12, .3, 0))
    for k in (-.16, 0, .16):
        rod(.03, .5, (2.92 + k, -1.45, 2.75), "steel", "z", sides=4, turn=(.12, .3, 0))


def well():
    """With flowers around it, as somebody has time here."""
    if PLAIN:
        rod(1.4, 1.5, (0, 0, .55), "stone", "z", sides=10, ends=False, shade=(.3, .62))
    for row in range(0 if PLAIN else 3):
        for k in range(11):
            a = (k + .5 * (row % 2)) * 2 * math.pi / 11
            box((.68, .42, .42), (1.2 * math.cos(a), 1.2 * math.sin(a), .2 + .42 * row), "stone", .1, segments=1, turn=(0, 0, a + math.pi / 2),
                shade=(.3 + .1 * (k % 3), .62))
    rod(.95, .1, (0, 0, 1), "water", "z", sides=14)
    for x in (-1.35, 1.35):
        box((.22, .26, 3.1), (x, 0, 1.5), "wood", .05, segments=1, shade=(.3, .6))
    rod(.13, 2.8, (0, 0, 2.35), "plank", "x", sides=8)
    ring(.2, .1, (0, 0, 2.35), "rope", "x", 10, 5)
    tube([(0, -.15, 2.3), (0, -.15, 1.75)], .035, "rope", 4)
    rod(.24, .4, (0, -.15, 1.55), "plank", "z", r2=.3, sides=10, bevel=.03, segments=1)
    for side in (-1, 1):
        for row in range(3):
            box((3.7, .62, .14), (0, side * (.22 + .44 * row), 3.78 - .33 * row), "red", .04, segments=1, turn=(-side * .6, 0, 0), shade=(.38, .62))
    blossoms(-2.6, -.8, .85, "flowerA", seed=1)
    blossoms(2.5, -.9, .7, "yellow", seed=2)
    blossoms(3.5, -.2, .6, "flowerA", seed=3)


def pumpkins():
    """A scarecrow watches over them. The bird on his arm doesn't mind."""
    for x in (-3.2, 3.6):
        leaves(.7, (x, .5, .25), "grass2", x, (1.5, 1, .7))
    for k, (x, y, r) in enumerate(((-2.3, -.9, .72), (-1, -1.4, .5), (1.6, -1, .82), (2.9, -1.5, .5), (-3.6, -1.4, .45), (.3, -1.9, .42), (3.9, -.6, .6))):
        if PLAIN:
            ball(r, (x, y, .62 * r), "amber", 2, scale=(1, 1, .75), shade=(.25, .68))
        ribs = 0 if PLAIN else 6 if r > .5 else 5
        for a in (k * 2 * math.pi / ribs for k in range(ribs)):
            ball(.62 * r, (x + .42 * r * math.cos(a), y + .42 * r * math.sin(a), .62 * r), "amber", 2, scale=(1, 1, 1.12), shade=(.25, .68))
        rod(.09 * r + .03, .35 * r, (x, y, 1.35 * r), "grass", "z", sides=6, turn=(0, .3, 0))
    rod(.1, 4, (0, 0, 1.7), "wood", "z", sides=7)
    rod(.09, 3.2, (0, 0, 2.75), "wood", "x", sides=7)
    hull([(-.02, 0, 1.1, 1.5, 3), (.9, 0, 1.25, .9, 3), (1.5, 0, 2.2, .8, 2.6)], "blue", 14, at=(0, 0, 1.4), turn=(0, -math.pi / 2, 0), shade=(.3, .62))
    for side in (-1, 1):
        rod(.3, 1.2, (side * 1, 0, 2.75), "blue", "x", sides=10, shade=(.35, .62))
        for k in (-.16, 0, .16):
            rod(.05, .45, (side * 1.75, k, 2.72), "crop", "x", r2=.02, sides=4, turn=(0, math.pi / 2, 0))
    ball(.56, (0, 0, 3.6), "cream", 3, soft=True, scale=(1, .95, 1.05), shade=(.4, .62))
    for x in (-.2, .2):
        ball(.075, (x, -.5, 3.7), "black", 2)
    tube([(-.2, -.52, 3.42), (0, -.57, 3.35), (.2, -.52, 3.42)], .035, "dark", 4)
    rod(.1, .36, (0, -.66, 3.55), "amber", "y", r2=.01, sides=7)
    rod(1, .09, (0, 0, 4), "crop", "z", sides=18, shade=(.4, .6))
    rod(.56, .62, (0, 0, 4.3), "crop", "z", r2=.36, sides=14, bevel=.08, shade=(.4, .7))
    ring(.55, .07, (0, 0, 4.08), "red", "z", 16, 5)
    ball(.24, (1.35, 0, 3.25), "dark", 2, scale=(1.3, .9, 1))
    ball(.16, (1.56, -.02, 3.5), "dark", 2)
    rod(.05, .18, (1.76, -.02, 3.48), "amber", "x", r2=.01, sides=5)


def hives():
    """Four of them before a wall of dry stones, each in a colour that bees know again."""
    if PLAIN:
        box((9.4, .9, 1.3), (0, .9, .55), "stone", 0, shade=(.3, .66))
    for row in range(0 if PLAIN else 3):
        x = -4.4 + .4 * (row % 2)
        while x < 4.3:
            long = rnd.uniform(.8, 1.5)
            boulder(.5, (x + long / 2, .9, .2 + .42 * row), "stone", x + row, flat=.62, bevel=0, points=12, scale=(long * 1.15, 1, 1), shade=(.3, .66))
            x += long
    for k, colour in enumerate(("yellow", "teal", "pink", "cream")):
        x = -2.9 + 1.95 * k
        for foot in (-.4, .4):
            box((.12, .7, .5), (x + foot, -.4, .2), "wood", 0)
        for storey in range(2):
            box((1.15, .95, .58), (x, -.4, .72 + .62 * storey), colour, .05, segments=1, shade=(.4, .62))
        box((1.35, 1.15, .16), (x, -.4, 1.72), "wood", .05, segments=1, shade=(.4, .62))
        box((.5, .06, .1), (x, -.9, .55), "black", 0)
    for x, colour in ((-4.4, "flowerA"), (4.7, "flowerB"), (.1, "flowerA")):
        blossoms(x, -1.1, .62, colour, seed=x)


def strata(x, y, foot, parts, seed):
    """A pillar of soft and hard rock: what is soft has worn away more. parts: (radius, height, the place in the mountains' colours)."""
    for k, (r, high, tone) in enumerate(parts):
        cobble(r, (x + .12 * r * math.sin(seed + 2 * k), y, foot + high / 2), "mesaCanyon", seed + k, scale=(.86, 1.05, .74 * high / r), shade=(tone, tone))
        foot += .9 * high


def hoodoos():
    """A family, each with its hat."""
    strata(-.4, 0, -.3, ((1.5, 1.6, .3), (1.1, 1.3, .5), (1.15, 1.3, .3), (.8, 1.1, .5), (1.45, 1.1, .3)), 1)
    strata(2.7, -.3, -.3, ((1.2, 1.3, .3), (.85, 1.1, .5), (.75, .9, .3), (1.15, .9, .5)), 4)
    strata(-3.1, -.5, -.3, ((1, 1.1, .5), (.7, .8, .3), (.95, .7, .5)), 7)
    cobble(.7, (4.7, -1, .2), "mesaCanyon", 3, shade=(.3, .3))
    blossoms(1.1, -1.6, .6, "flowerA", seed=4)


def slab_of_rock(x, y, wide, deep, foot, top, seed):
    """Worn round at its edges, and of the same layers as the land's own steps: a dark face, and sand on its top."""
    own, sides = random.Random(seed), 9 if PLAIN else 18
    turns = [(2 * math.pi * k / sides, own.uniform(.9, 1.06)) for k in range(sides)]
    high = top - foot

    def build(b):
        tone = b.verts.layers.float.new("tone")
        rows = []
        for share, z, light in ((.97, foot, .125), (1, top - .24 * high, .17), (.94, top, .215)):
            rows.append([b.verts.new((x + share * out * wide / 2 * math.copysign(abs(math.cos(a)) ** .7, math.cos(a)), y + share * out * deep / 2 * math.sin(a), z)) for a, out in turns])
            for v in rows[-1]:
                v[tone] = light
        for p, q in zip(rows, rows[1:]):
            for k in range(sides):
                b.faces.new((p[k - 1], p[k], q[k], q[k - 1]))
        b.faces.new(rows[-1])
    part(mesh(build), "landCanyon")


def terrace():
    """Low steps of rock, so that the view goes over them, and somebody who likes it there."""
    slab_of_rock(0, 0, 9.4, 3.6, -.8, .75, 1)
    slab_of_rock(-1, .35, 6, 2.4, .7, 1.45, 2)
    slab_of_rock(-2, .5, 2.9, 1.5, 1.4, 2.05, 3)
    agave(3.3, -.2, .8)
    for x, y, z, r in ((1.1, -.3, 1.4, .36), (1.7, -.6, .7, .24)):
        ball(r, (x, y, z + .7 * r), "cactus", 2, soft=True, shade=(.25, .7))
        bud(.34 * r, (x, y - .1, z + 1.7 * r), "flowerA")


def agave(x, y, size):
    count = 9 if PLAIN else 15
    for k in range(count):
        a, lean = 2.4 * k, .35 + .75 * (k / count)
        c, s = math.cos(a), math.sin(a)
        high, out = size * (1.25 - .55 * lean), size * lean * 1.05
        side = (-s * .16 * size, c * .16 * size)
        def build(b):
            foot = [b.verts.new((x + i * side[0], y + i * side[1], .05)) for i in (-1, 1)]
            belly = [b.verts.new((x + .5 * out * c + i * 1.2 * side[0], y + .5 * out * s + i * 1.2 * side[1], .6 * high)) for i in (-1, 1)]
            tip = b.verts.new((x + out * c, y + out * s, high))
            for face in ((foot[0], foot[1], belly[1], belly[0]), (belly[0], belly[1], tip)):
                b.faces.new(face)
                b.faces.new([b.verts.new(v.co) for v in reversed(face)])
        part(mesh(build), "cactus", shade=(.3, .85))


def prickly_pear(x, y, size):
    for dx, z, r, lean in ((0, .55, .62, 0), (-.5, 1.35, .5, -.4), (.5, 1.4, .54, .35), (-.85, 2.05, .36, -.6), (.75, 2.2, .4, .2), (.05, 1.75, .4, -.1)):
        ball(r * size, (x + dx * size, y, z * size), "cactus", 2, soft=True, scale=(.82, .3, 1.1), turn=(0, lean, 0), shade=(.3, .75))
        bud(.13 * size, (x + (dx + lean * r) * size, y - .05, (z + 1.08 * r) * size), "flowerA")


def garden():
    """What grows where a little rain stays: spikes, pads and balls between stones."""
    agave(-2.2, -.3, 1.7)
    prickly_pear(.6, .2, 1.35)
    agave(3.1, -.7, 1.1)
    for x, y, r in ((-.5, -1.2, .5), (-1.1, -1.5, .32), (1.9, -1.3, .4)):
        ball(r, (x, y, .75 * r), "cactus", 2, soft=True, shade=(.25, .7))
        bud(.3 * r, (x, y - .1, 1.75 * r), "crop")
    cobble(1, (-4.1, .2, .3), "sand", 2, shade=(.25, .6))
    cobble(.6, (4.5, .1, .2), "sand", 5, shade=(.25, .6))


def scrub():
    """Grows in every hollow beside the road."""
    agave(0, 0, .95)
    for x, y, r, colour in ((.85, -.25, .34, "cactus"), (-.9, -.1, .3, "rope"), (-.55, -.5, .2, "cactus")):
        ball(r, (x, y, .4 * r), colour, 1, soft=True, scale=(1.3, 1, .8), shade=(.3, .75))
    for k in range(3 if PLAIN else 7):
        lean = (k % 7 - 3) * .09
        flat([(1.4 + .05 * k, .1, 0), (1.52 + .05 * k, .1, 0), (1.45 + .05 * k + lean, .1, .62 + .1 * (k % 3))], "rope", shade=(.3, .8))
    cobble(.3, (-1.35, .2, .08), "sand", 2, shade=(.3, .6))


MODELS = {"haycart": hay_cart, "well": well, "pumpkins": pumpkins, "hives": hives, "hoodoos": hoodoos, "terrace": terrace, "desertgarden": garden, "scrub": scrub}

if __name__ == "__main__":
    for name, make in MODELS.items():
        make()
        finish(f"{name}.glb", reach=1.1, floor=True, rays=30, darkest=.45, stands=True, pixels=45)
