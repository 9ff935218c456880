# What one sees from afar and remembers. Each stands at its foot, and its front looks at the viewer.
# blender -b -P make.py -- sights <output folder>
from kit import *


def beam(path, r, colour, sides, tone=.5):
    """A straight tube. Its plain sister is a band that looks at the viewer, and has only a tone for the sides that lie in the shade."""
    if not PLAIN:
        return tube(path, r, colour, sides)
    a, b = (Vector(p) for p in path)
    across = Vector((b.z - a.z, 0, a.x - b.x)).normalized() * r
    return flat((a - across, a + across, b + across, b - across), colour, shade=(tone, tone))


def disc(r, at, colour, sides):
    turns = [2 * math.pi * k / sides for k in range(sides)]
    flat([(r * math.cos(a), 0, r * math.sin(a)) for a in turns], colour, at=at)


def tower(x, y, r, high, roof):
    rod(r, high, (x, y, high / 2), "cream", "z", r2=r * .92, sides=14, shade=(.3, .62))
    rod(r * 1.14, r * .5, (x, y, high), "wall", "z", sides=14, bevel=.04, segments=1, shade=(.45, .65))
    rod(r * 1.3, roof, (x, y, high + r * .25 + roof / 2), "blue", "z", r2=.02, sides=14, shade=(.35, .7))
    rod(.05, .9, (x, y, high + roof + .5), "gold", "z", sides=5)
    slab([(0, 0), (.8, .2), (0, .4)], .04, "red", 0, at=(x, y, high + roof + .45))
    for k in range(max(1, int(high / 2.4))):
        box((.26, .1, .5), (x, y - r * .97, 1.3 + k * 2.1), "windowLit", 0)


def castle():
    boulder(5.2, (0, 0, -1.6), "stone", 3, flat=.55, shade=(.25, .6))
    boulder(3.4, (3.2, -.4, -1.4), "stone", 5, flat=.5, shade=(.25, .6))
    box((7.2, 4.4, 3.2), (0, 0, 2), "cream", .1, segments=1, shade=(.35, .62))
    for k in range(9):
        box((.5, 4.5, .5), (-3.3 + k * .82, 0, 3.8), "cream", 0, shade=(.5, .62))
    for place in ((-3.4, -1.6, .95, 5, 2.4), (3.4, -1.6, .95, 5, 2.4), (-1.4, .9, 1.15, 8.4, 3.2), (1.7, 1.2, .9, 6.8, 2.6)):
        tower(*place)
    slab([(-.75, 0), (.75, 0), (.75, 1.2), (.4, 1.75), (-.4, 1.75), (-.75, 1.2)], .3, "wood", .04, 1, at=(0, -2.15, .5))
    for x in (-1.9, 1.9):
        box((.5, .1, .9), (x, -2.22, 2.2), "windowLit", 0)
    finish("castle.glb", reach=2.5, darkest=.5, stands=True, faces=True, pixels=15)


def train(z, x0=-9):
    """A toy train: an engine and three coaches."""
    rod(.62, 2.1, (x0 + 10.1, 0, z + 1.05), "red", "x", sides=14, bevel=.05, segments=1)
    box((1.3, 1.5, 1.9), (x0 + 8.7, 0, z + 1.2), "red", .1, segments=1)
    box((1.5, 1.7, .18), (x0 + 8.7, 0, z + 2.2), "dark", 0)
    rod(.16, .8, (x0 + 10.7, 0, z + 1.95), "dark", "z", r2=.26, sides=10)
    ball(.26, (x0 + 9.9, 0, z + 1.7), "gold", 1)
    box((.8, .1, .7), (x0 + 8.7, -.76, z + 1.5), "windowLit", 0)
    for k, colour in enumerate(("yellow", "teal", "yellow")):
        x = x0 + 6.3 - k * 2.8
        box((2.5, 1.5, 1.5), (x, 0, z + 1.15), colour, .12, segments=1)
        box((2.6, 1.6, .16), (x, 0, z + 1.95), "cream", 0)
        for s in (-.75, 0, .75):
            box((.5, .1, .55), (x + s, -.76, z + 1.35), "windowLit", 0)
    for k in range(0 if PLAIN else 13):
        rod(.3, .2, (x0 + .2 + k * .85, -.6, z + .3), "dark", "y", sides=8)


# Of the bridges that carry it: spans, their width, and the height of the line
SPANS, SPAN, HIGH = 5, 6.4, 9


def line(colour):
    box((SPANS * SPAN + .3, 2.5, .5), (0, 0, HIGH + .2), colour, .06, segments=1, shade=(.5, .65))
    box((SPANS * SPAN, .14, .5), (0, -1.15, HIGH + .65), colour, 0)
    train(HIGH + .4)


def viaduct():
    r = SPAN / 2 - .75
    for k in range(SPANS):
        arch = [(-r * math.cos(a), 5.4 + r * math.sin(a)) for a in (math.pi * i / 10 for i in range(11))]
        slab([(SPAN / 2, HIGH), (-SPAN / 2, HIGH), (-SPAN / 2, -4), (-r, -4), *arch, (r, -4), (SPAN / 2, -4)], 2, "wall", 0,
            at=((k - (SPANS - 1) / 2) * SPAN, 0, 0), shade=(.3, .62))
    line("kerb")
    finish("viaduct.glb", reach=1.6, darkest=.55, stands=True, faces=True, pixels=12)


def trestle():
    for k in range(SPANS):
        x = (k - (SPANS - 1) / 2) * SPAN
        for s in (-2.6, 2.6):
            for y in (-1, 1):
                beam([(x + s * 1.1, y * 1.2, -4), (x + s * .92, y * .6, HIGH)], .2, "wood", 6, tone=.5 if y < 0 else .2)
        for z in (-1, 2.6, 6):
            beam([(x - 2.9, -1, z), (x + 2.9, -1, z)], .13, "plank", 4)
            beam([(x - 2.8, -1, z), (x + 2.7, -.8, z + 3.4)], .1, "plank", 4, tone=.2)
            beam([(x + 2.8, -1, z), (x - 2.7, -.8, z + 3.4)], .1, "plank", 4)
    line("plank")
    finish("trestle.glb", reach=1.6, darkest=.55, stands=True, faces=True, pixels=12)


def boat():
    slab([(-1.1, .55), (1.3, .62), (.9, -.2), (-.85, -.2)], 1, "red", .1, 1)
    slab([(-1.15, .5), (1.35, .58), (1.3, .68), (-1.15, .64)], 1.1, "cream", .03, 1)
    rod(.06, 3.4, (.1, 0, 2.1), "wood", "z", sides=8)
    slab([(0, 0), (1.35, .1), (0, 2.7)], .05, "white", 0, at=(.2, 0, .95))
    slab([(0, 0), (-1.05, .1), (0, 2.3)], .05, "hazard", 0, at=(.02, 0, .95))
    finish("boat.glb", reach=.8, darkest=.6)


def wheel():
    """The fair's big wheel turns before its trestle: two models."""
    r = 7
    for s in (-.7, .7):
        ring(r, .16, (0, s, 0), "white", "y", 30, 5)
        ring(r * .55, .1, (0, s, 0), "pink", "y", 20, 4)
        for k in range(12):
            a = k * math.pi / 6
            beam([(0, s, 0), (r * math.cos(a), s, r * math.sin(a))], .07, "white", 4)
    for k in range(12):
        a = k * math.pi / 6
        ball(.8, (r * math.cos(a), 0, r * math.sin(a)), ("red", "yellow", "blue", "purple")[k % 4], 2)
        at = (r * math.cos(a), 0, r * math.sin(a))
        disc(.92, at, "cream", 10) if PLAIN else ring(.82, .1, at, "cream", "y", 12, 4)
    for k in range(24):
        a = k * math.pi / 12
        at = (r * math.cos(a), -.9, r * math.sin(a))
        disc(.17, at, "lamp", 6) if PLAIN else ball(.17, at, "lamp", 1)
    rod(.6, 2, (0, 0, 0), "red", "y", sides=14, bevel=.06, segments=1)
    finish("fairwheel_rim.glb", reach=1, darkest=.6, smallest=0)
    for s in (-.7, .7):
        for x in (-3.4, 3.4):
            tube([(x, s * 2, 0), (0, s * 1.9, r + 2)], .24, "teal", 8)
    box((8, 3, .5), (0, 0, .1), "kerb", .06, segments=1)
    finish("fairwheel.glb", reach=1, darkest=.6)


def airship():
    ball(1.7, (0, 0, 3), "red", 3 if PLAIN else 4, scale=(2.3, 1, 1), shade=(.35, .65))
    ring(1.68, .09, (0, 0, 3), "cream", "z", 36, 6, scale=(2.3, 1, 1), shade=(.5, .6))
    for t in (0, 1.57, 3.14, 4.71):
        slab([(0, 0), (-1.5, .2), (-1.6, 1.4), (-.5, 1.2)], .12, "hazard", .04, 1, at=(-2.6, 0, 3), turn=(t, 0, 0))
    box((1.7, .8, .6), (.2, 0, 1.05), "wood", .12, segments=2)
    for k in range(4):
        box((.28, .84, .26), (-.4 + k * .38, 0, 1.12), "windowLit", 0)
    finish("airship.glb", reach=1, darkest=.7)


castle()
viaduct()
trestle()
boat()
wheel()
airship()
