# What one sees in the canyon between its sights: somebody pumps, rests or camps there.
# blender -b -P make.py -- wayside <output folder>
from settlers import *
import cacti

SOFT = 64  # degrees: animals have no edges


def blossom(x, y, r, colour, seed=0):
    """A bush of which one sees more flowers than leaves."""
    ball(r, (x, y, r * .4), "leaf2", 2, rough=.2, seed=seed, soft=True, scale=(1.2, 1, .8), shade=(.2, .7))
    for k in range(5):
        a = math.pi * (k + .5) / 5
        bud(r * .27, (x + r * math.cos(a), y - r * .75, r * (.35 + .6 * math.sin(a) * (1, .55)[k % 2])), colour)


def palm(x, y, high, lean, seed=0):
    """Its trunk has rings, and its leaves are folded along the middle."""
    way = [(x + lean * (t / 5) ** 2, y, high * t / 5 - .2) for t in ((0, 3, 5) if PLAIN else range(6))]
    tube([(*p, .3 - i * .03) for i, p in enumerate(way)], .26, "bark", 8, shade=(.45, .66))
    if not PLAIN:
        for t in range(1, 7):
            s = t / 7
            rod(.32 - .13 * s, .13, (x + lean * s ** 2, y, high * s - .2), "plank", "z", sides=7, ends=False)
    top = way[-1]
    for k in range(7 if PLAIN else 9):
        a = k * 2 * math.pi / (7 if PLAIN else 9) + seed
        c, s, long = math.cos(a), math.sin(a), 1 + .14 * (k % 3 - 1)
        spine = [(0, .1), (.9, .62), (1.9, .45), (2.6, -.2), (3, -1.1)]
        wide = (.12, .5, .52, .34, 0)
        for side in (-1, 1):
            def build(b):
                for way in (side,) if PLAIN else (side, -side):  # from below, too
                    rows = [[b.verts.new((top[0] + u * long * c - v * s, top[1] + u * long * s + v * c, top[2] + w)) for v, w in ((0, h), (side * half, h - half * .55))]
                        for (u, h), half in zip(spine, wide)]
                    for p, q in zip(rows, rows[1:]):
                        b.faces.new((p[0], q[0], q[1], p[1])[::way])
            part(mesh(build), "leaf2" if (k + (side > 0)) % 2 else "leaf", shade=(.35, .74))
    for k in range(3):
        ball(.26, (top[0] + .34 * math.cos(k * 2.1 - 2), top[1] + .34 * math.sin(k * 2.1 - 2), top[2] - .24), "wood", 1 if PLAIN else 2)


def tent(x, y, colour, size=1):
    """Stripes, a scalloped edge, an open door and a flag."""
    sides = 8 if PLAIN else 12
    for k in range(sides):
        a, b = (2 * math.pi * (k + i) / sides for i in (0, 1))
        for low, up, z, high in ((1.5, 1.62, 0, 1.15), (1.8, .08, 1.1, 1.6)):
            corners = [(x + r * size * math.cos(t), y + r * size * math.sin(t), h * size) for r, t, h in ((low, a, z), (low, b, z), (up, b, z + high), (up, a, z + high))]
            part(mesh(lambda m: m.faces.new([m.verts.new(c) for c in corners])), colour if k % 2 else "cream", shade=(.42, .62))
        if not PLAIN:
            m = (a + b) / 2
            slab([(-.42 * size, 0), (.42 * size, 0), (.2 * size, -.24 * size), (-.2 * size, -.24 * size)], .06, colour if k % 2 else "cream", 0, turn=(0, 0, m + math.pi / 2),
                at=(x + 1.76 * size * math.cos(m), y + 1.76 * size * math.sin(m), 1.12 * size), shade=(.4, .5))
    slab([(-.4 * size, 0), (.4 * size, 0), (0, 1.05 * size)], .1, "dark", 0, at=(x, y - 1.55 * size, 0))
    rod(.04 * size, .8 * size, (x, y, 3 * size), "wood", "z", sides=5)
    slab([(0, 0), (.75 * size, .2 * size), (0, .45 * size)], .05, "hazard", 0, at=(x, y, 2.98 * size))


def oasis():
    """Palms around a pool, tents of travellers, and somebody who swims."""
    rod(1, .8, (0, 0, -.3), "grass", "z", r2=.94, sides=34, scale=(8, 4.4, 1), shade=(.45, .6))
    if not PLAIN:
        rod(1, .16, (.6, -1.1, .06), "sand", "z", sides=32, scale=(4.4, 2.15, 1), shade=(.56, .62))
    rod(1, .2, (.6, -1.1, .08), "water", "z", sides=32, scale=(3.9, 1.75, 1))
    for x, y, high, lean in ((-4.6, .6, 5.4, -1.2), (-3.2, 1.6, 6.8, .7), (4.9, .4, 6.2, 1.4), (3.3, 2, 4.8, -.8)):
        palm(x, y, high, lean, x)
    tent(-.4, 2.1, "red", 1.2)
    tent(-6.1, -.8, "teal", .9)
    # A rubber ring, and who sits in it
    ring(.62, .24, (1.5, -1.3, .35), "red", "z", 16, 8)
    ball(.5, (1.5, -1.3, .75), "plank", 2, soft=True, shade=(.42, .64))
    ball(.42, (1.5, -1.35, 1.45), "plank", 2, soft=True, shade=(.46, .68))
    if not PLAIN:
        for s in (-1, 1):
            ball(.16, (1.5 + s * .32, -1.3, 1.82), "plank", 1)
        box((.66, .12, .2), (1.5, -1.74, 1.55), "black", .04, segments=1)
        ball(.14, (1.5, -1.76, 1.32), "cream", 1)
    stones((-3.4, -2.7, .6), (-1.7, -3.2, .4), (4.6, -2.2, .7), (3.1, -3, .35), (5.6, -1.9, .4))
    cacti.pads(6.6, -.3, .9, ((0, .5, .6, .05), (-.42, 1.35, .5, -.5), (.45, 1.3, .52, .5), (.75, 2, .38, .6)))
    blossom(-4.4, -1.9, .6, "flowerA", 1)
    tufts((-2.6, -2.9), (5.2, -2.6), (-6.9, -2), size=1.5, colour="leaf2")
    finish("oasis.glb", AFAR, reach=1.3, darkest=.69, crease=50)


def oil_pump():
    """A bird that drinks all day. Its neck is a model of its own."""
    drift(7.4, 3.2, .25, .6, .2, 6)
    for y in (-.8, .8):
        tube([(-1.5, y, .1), (0, y * .4, 4.6), (1.5, y, .1)], .2, "teal", 10)
        tube([(-.75, y * .72, 2.3), (.75, y * .72, 2.3)], .12, "cream", 8)
    rod(.34, 1.2, (0, 0, 4.6), "iron", "y", sides=14, bevel=.05, segments=1)
    box((9, 2.1, .34), (0, 0, .12), "kerb", .08, segments=1)
    # Its motor, with a belt and a chimney that puffs
    box((2.2, 1.5, 1.3), (-3.2, 0, .95), "red", .2, segments=3, shade=(.4, .64))
    box((2.24, 1.54, .2), (-3.2, 0, .75), "cream", .04, segments=1)
    rod(.62, .24, (-3.2, -.88, 1.1), "iron", "y", sides=20, bevel=.05, segments=1)
    rod(.3, .32, (-3.2, -.9, 1.1), "hazard", "y", sides=14)
    tube([(-3.9, .2, 1.5), (-3.9, .2, 2.5), (-4.2, .2, 2.75)], .13, "steel", 8)
    # What it drinks from
    rod(.62, .34, (3.55, 0, .4), "iron", "z", sides=16, bevel=.05, segments=1)
    rod(.34, 1.5, (3.55, 0, 1), "steel", "z", sides=14)
    ring(.38, .1, (3.55, 0, 1.2), "red", "z", 16, 6)
    tube([(3.6, -.2, .7), (4.5, -.5, .7), (4.7, -.6, .2)], .14, "steel", 8)
    for x, y, colour in ((5.3, -.9, "red"), (6.3, -.5, "blue"), (5.7, .5, "hazard")):
        rod(.48, 1.2, (x, y, .75), colour, "z", sides=18, bevel=.06, segments=1)
        if not PLAIN:
            for z in (.45, 1.05):
                ring(.49, .05, (x, y, z), "white", "z", 18, 5)
    stones((-5.5, -1.2, .6), (7.3, -.6, .7), (2.2, -1.8, .35))
    tufts((-4.9, -1.7), (4.6, -1.9), (-1.2, -1.8))
    finish("oilpump.glb", reach=1.2, darkest=.64)
    box((6.6, .56, .66), (-.4, 0, 0), "teal", .12, segments=2, shade=(.42, .62))
    if not PLAIN:
        for k in range(5):
            rod(.13, .62, (-2 + k * .95, 0, 0), "cream", "y", sides=10)
    ball(.98, (3.3, 0, .15), "teal", 3, scale=(1.05, .62, 1), shade=(.42, .66))
    slab([(3.8, .62), (4.5, .25), (4.75, -.5), (4.4, -.42), (3.7, -.42)], .7, "hazard", .12, 2, shade=(.42, .62))
    eye(3.45, -.52, .42, .36, 1)
    for k, a in enumerate((-.5, 0, .5)):  # a crest
        tube([(2.9 + k * .3, 0, 1), (2.75 + k * .3 + a * .4, 0, 1.65)], .13, "red", 8)
    box((1.1, .95, 1.2), (-3.5, 0, -.3), "red", .16, segments=2)
    tube([(3.55, 0, -.7), (3.55, 0, -3.4)], .07, "steel", 6)
    finish("oilpump_beam.glb", smallest=.15, reach=.6, darkest=.74, crease=50)


def caravan(x, y):
    """Round, two-coloured, with an awning and a chimney."""
    outline = [(-2.1, .75), (2.1, .75), (2.25, 1.5), (2.05, 2.45), (1.4, 2.95), (-1.4, 2.95), (-2.05, 2.45), (-2.25, 1.5)]
    slab(outline, 2, "cream", .22, 3, at=(x, y, 0), shade=(.42, .62))
    slab([(-2.14, .7), (2.14, .7), (2.3, 1.45), (-2.3, 1.45)], 2.08, "teal", .14, 2, at=(x, y, 0), shade=(.4, .58))
    box((4.66, 2.1, .12), (x, y, 1.5), "red", .03, segments=1)
    for dx in (-1.45, 1.4):
        window(x + dx, y - 1, 2.05, .85, .66, "white", "red")
    door(x - .1, y - 1.02, .78, .86, 1.7, "red", "white")
    if not PLAIN:
        for k in range(8):  # striped, over the door
            slab([(-.2, 0), (.2, 0), (.2, .08), (-.2, .08)], 1.5, ("red", "white")[k % 2], 0, at=(x - 1.4 + k * .4, y - 1.75, 2.66), turn=(.24, 0, 0))
        for s in (-1.5, 1.35):
            rod(.05, 2.4, (x + s, y - 2.45, 1.25), "wood", "z", sides=6)
    rod(.48, .34, (x - 1.2, y - .9, .5), "dark", "y", sides=18, bevel=.06, segments=1)
    rod(.26, .4, (x - 1.2, y - .92, .5), "white", "y", sides=14)
    rod(.15, .8, (x + 1.1, y, 3.2), "iron", "z", sides=10)


def camp():
    """Somebody travels slowly: a caravan, washing on a line, and supper."""
    drift(7.4, 3.8, .2, .2, .3, 2)
    caravan(-2.6, .7)
    for x in (1.3, 5.9):
        tube([(x, .4, -.4), (x, .4, 3)], .12, "wood", 7)
        tube([(x - .4, .4, 2.8), (x + .4, .4, 2.8)], .09, "wood", 6)
    tube([(1.3, .4, 2.8), (3.6, .4, 2.5), (5.9, .4, 2.8)], .05, "white", 5)
    trousers = [(-.42, 0), (.42, 0), (.46, -1.3), (.1, -1.3), (0, -.5), (-.1, -1.3), (-.46, -1.3)]
    shirt = [(-.3, 0), (.3, 0), (.72, -.4), (.5, -.65), (.32, -.5), (.36, -1.15), (-.36, -1.15), (-.32, -.5), (-.5, -.65), (-.72, -.4)]
    for x, colour, outline in ((2.15, "red", shirt), (3.3, "blue", trousers), (4.3, "hazard", shirt), (5.25, "white", [(-.3, 0), (.3, 0), (.26, -.6), (.55, -.95), (.2, -1.1), (-.2, -.75)])):
        slab(outline, .07, colour, 0, at=(x, .38, 2.52), shade=(.42, .6))
    # Supper
    for k in range(0 if PLAIN else 8):
        a = k * math.pi / 4
        cobble(.22, (2.6 + .72 * math.cos(a), -1.7 + .6 * math.sin(a), .25), "stone", k)
    for k in range(3):
        rod(.4 - .09 * k, .9 + .12 * k, (2.6, -1.7 - k * .12, .6), ("tail", "hazard", "lamp")[k], "z", r2=.02, sides=8)
    for a in (0, 2.1, 4.2):
        tube([(2.6 + 1 * math.cos(a), -1.7 + .8 * math.sin(a), 0), (2.6, -1.7, 2.3)], .06, "dark", 5)
    ball(.42, (2.6, -1.7, 1.45), "iron", 2, scale=(1, 1, .8))
    doll(4.2, -1.7, "purple", .1, size=1.15, hat="hazard", waves=True)
    rod(.3, 1.3, (1.1, -1.9, .4), "bark", "x", sides=9)
    stones((-5.9, -1, .6), (6.7, -.7, .7), (5.6, -2.2, .35))
    cacti.barrel(-5.7, -2, .5)
    tufts((.1, -2.6), (6, -1.6), (-6.6, -1), size=1.3)
    finish("camp.glb", AFAR, reach=1.1, darkest=.64)


def sombrero(x, y, z, r, colour="rope", band="red"):
    rod(r, .1 * r, (x, y, z), colour, "z", r2=r * .96, sides=20, turn=(.1, -.12, 0))
    rod(r * .5, r * .62, (x, y, z + r * .3), colour, "z", r2=r * .3, sides=16, turn=(.1, -.12, 0))
    if not PLAIN:
        rod(r * .53, r * .15, (x, y, z + r * .1), band, "z", sides=16, turn=(.1, -.12, 0))


def saguaros():
    """A family: father with his hat, mother with flowers in her hair, and a child that hasn't got arms yet."""
    cacti.saguaro(-.6, .4, 8.6, ((1, .36, .66), (-1, .5, .84)), flower=None, ribs=8)
    sombrero(-.6, .4, 8.75, 1.35)
    cacti.saguaro(3, -.2, 6.2, ((-1, .42, .6), (1, .34, .78)))
    cacti.saguaro(-3.4, -.5, 2.6, r=.42, flower="yellow")
    cacti.barrel(1.3, -1.3, .72, "flowerA")
    cacti.pads(5.1, -.6, .9, ((0, .5, .62, 0), (-.42, 1.35, .5, -.45), (.42, 1.3, .52, .5), (.2, 2.1, .4, .1)), "tail")
    stones((-1.9, -1.3, .5), (2.5, -1.7, .35))
    tufts((-2.6, -1.6), (4.1, -1.5), (.3, -1.6))
    drift(6.2, 2.6, .16, .5, 0, 7)
    finish("saguaros.glb", reach=1.2, darkest=.69, crease=cacti.ROUND)


def organ_pipes():
    """One root, and a pipe for each note. An owl lives in the highest, and hears everything."""
    cacti.organ(0, .2, 2.6, ((.02, .1, 2.5), (-.4, 0, 1.95), (.42, -.05, 1.65), (.8, .08, 1.05), (-.8, -.02, 1.25), (.16, -.24, .75)), flower="yellow")
    ball(.3, (.05, -.02, 5.1), "dark", 2, scale=(1, .5, 1.1))
    if not PLAIN:
        ball(.25, (.05, -.16, 5.04), "wood", 2, soft=True)
        for s in (-1, 1):
            eye(.05 + s * .11, -.37, 5.1, .1)
        rod(.05, .12, (.05, -.42, 4.97), "hazard", "y", r2=.01, sides=6)
    cacti.barrel(3.2, -.7, .62, "flowerA")
    cacti.barrel(-3.2, -.9, .45, "yellow")
    stones((-2.5, -1.4, .5), (2.3, -1.5, .35), (4.2, -.4, .6))
    tufts((-1.2, -1.4), (3.9, -1.3), (-4, -1))
    drift(5.2, 2.4, .16, 0, 0, 3)
    finish("organpipes.glb", reach=1.2, darkest=.69, crease=cacti.ROUND)


def dead_tree():
    """No leaf for a hundred years, but a bird who wouldn't live anywhere else. It is a model of its own, and rocks on its branch."""
    tube(curved([(0, 0, -.6, .9), (.1, 0, 1.2, .56), (-.25, 0, 3, .48), (.15, 0, 4.8, .38), (-.3, 0, 6.6, .2), (-.2, 0, 7.8, .08)], 1), .5, "bark", 12, shade=(.45, .72))
    for way in ([(0, 0, 2.9, .34), (1.6, -.2, 3.9, .27), (3.2, -.1, 4.1, .2), (4.1, 0, 5.1, .08)], [(0, 0, 4.4, .28), (-1.5, 0, 5.1, .22), (-2.3, 0, 6.5, .08)],
        [(-1.3, 0, 5, .18), (-2.7, -.1, 5, .07)], [(.1, 0, 5.3, .22), (1.2, 0, 6.3, .16), (1.4, 0, 7.4, .06)], [(2.6, -.1, 4.05, .16), (3.6, 0, 3.5, .06)]):
        tube(way, .2, "bark", 8, shade=(.52, .72))
    for a in () if PLAIN else (-2.6, -1.1, -.2, .8):  # roots
        tube([(0, 0, .4, .4), (1.1 * math.cos(a), .7 * math.sin(a), .25, .28), (1.9 * math.cos(a), 1.1 * math.sin(a), -.2, .1)], .3, "bark", 8, shade=(.4, .5))
    if not PLAIN:
        ball(.42, (-.1, -.42, 2.4), "dark", 2, scale=(.8, .4, 1.1))  # somebody lives in there
        for s in (-1, 1):
            ball(.09, (-.1 + s * .13, -.6, 2.45), "lamp", 1)
        # A swing
        for s in (-.5, .5):
            tube([(-2 + s * .5, -.05, 5), (-2 + s, -.05, 1.7)], .04, "rope", 5)
        box((1.3, .5, .12), (-2, -.05, 1.7), "red", .04, segments=1)
    drift(5, 2.6, .3, 0, .2, 3)
    stones((-2.9, -.9, .8), (1.9, -1.2, .6), (-1.7, -1.7, .35))
    blossom(3.3, -.5, .75, "yellow", 3)
    tufts((-3.8, -1.4), (.8, -1.7), size=1.5)
    finish("deadtree.glb", AFAR, reach=1.2, darkest=.69, crease=SOFT)
    # The vulture: a bald head, a ruff, and spectacles
    ball(.82, (0, 0, .85), "house4", 3, soft=True, scale=(1.15, .85, 1.1), shade=(.24, .62))
    slab([(-.5, 1.1), (-1.75, .2), (-1.5, -.1), (-1.1, .02), (-.9, -.2), (-.2, .35)], .6, "purple", .1, 2, shade=(.4, .6))
    ball(.5, (.4, 0, 1.5), "white", 2, soft=True, scale=(1.1, 1.1, .6))
    tube([(.4, 0, 1.4), (.75, 0, 1.75), (.7, 0, 2.1)], .17, "pink", 8)
    ball(.48, (.74, 0, 2.3), "pink", 2, soft=True)
    rod(.2, .62, (1.3, 0, 2.16), "hazard", "x", r2=.04, sides=10, turn=(0, math.pi / 2 + .2, 0))
    eye(.92, -.36, 2.42, .2, 1)
    if not PLAIN:
        ball(.12, (.6, 0, 2.8), "pink", 1, scale=(.6, .6, 1.6))
    finish("deadtree_bird.glb", smallest=.03, reach=.5, darkest=.74, crease=SOFT)


def wagon_wheel(x, y, r):
    ring(r, .15, (x, y, r), "red", "y", 24, 7)
    rod(.28, .34, (x, y, r), "hazard", "y", sides=12, bevel=.04, segments=1)
    for k in range(2 if PLAIN else 4):
        a = math.pi * k / (2 if PLAIN else 4) + .2
        c, s = r * math.cos(a), r * math.sin(a)
        tube([(x - c, y, r - s), (x + c, y, r + s)], .09, "cream", 6)


def wagon():
    """It has come a long way, and here it stays: it is a shop now."""
    for x, r in ((-2.1, 1.2), (2, 1)):
        for y in (-1.3, 1.3):
            wagon_wheel(x, y, r)
    slab([(-3.1, 1.5), (3.1, 1.5), (3.5, 2.9), (-3.5, 2.9)], 2, "teal", .12, 2, shade=(.4, .6))
    box((7, 2.1, .22), (0, 0, 2.85), "cream", .04, segments=1)
    # The cover, drawn tight over its hoops
    ribs = [(-3.8, 3.25, 2.5, 3.1, 2.5)]
    for k in range(0 if PLAIN else 4):
        x = -2.85 + k * 1.9
        ribs += [(x, 3.1, 2.3, 2.9, 2.5), (x + .95, 2.95, 2.05, 2.5, 2.5)] if k < 3 else [(x, 3.1, 2.3, 2.9, 2.5)]
    hull([*ribs, (3.8, 3.25, 2.5, 3.1, 2.5)], "white", 24, shade=(.4, .64))
    for x in (-3.72, -2.85, -.95, .95, 2.85, 3.72):
        wide, high, mid = (2.56, 3.16, 3.25) if abs(x) > 3 else (2.36, 2.96, 3.1)
        if not PLAIN or abs(x) != .95:
            hull([(x - .1, mid, wide, high, 2.5), (x + .1, mid, wide, high, 2.5)], "red", 24, shade=(.44, .62))
    for x in () if PLAIN else (-3.82, 3.82):  # open at both ends
        hull([(x - .04, 3.25, 2.3, 2.9, 2.5), (x + .04, 3.25, 2.3, 2.9, 2.5)], "cream", 20, shade=(.34, .5))
        hull([(x - .06, 3.15, 1.75, 2.3, 2.5), (x + .06, 3.15, 1.75, 2.3, 2.5)], "bark", 20, shade=(.1, .3))
    box((2.3, .14, 1.1), (0, -1.14, 3.35), "wood", .05, segments=1)
    if not PLAIN:
        for k, colour in enumerate(("red", "hazard", "blue", "teal")):
            rod(.2, .55, (-.75 + k * .5, -1.3, 3.2), colour, "z", sides=10, bevel=.05, segments=1)
        box((2.5, .5, .12), (0, -1.25, 2.86), "plank", .03, segments=1)
    tube([(3.4, 0, 1.5), (6, 0, .2)], .14, "wood", 8)
    tube([(5.9, -.8, .25), (5.9, .8, .25)], .1, "wood", 7)
    keg(-4.9, -.7, 0, .58)
    box((1, .9, .9), (4.7, -1, .5), "plank", .07, segments=1)
    for k in range(0 if PLAIN else 5):
        ball(.24, (4.35 + k % 3 * .34, -1.15 + k // 3 * .3, 1), ("red", "hazard")[k % 2], 1)
    doll(-1.6, -2.4, "purple", .1, size=1.15, hat="white", waves=True)
    drift(7.2, 3.2, .2, .2, .2, 6)
    stones((-6.3, -.9, .6), (6.6, -.8, .7), (1.6, -2.6, .3))
    tufts((-3.4, -2.2), (3.2, -2.2), (-5.8, -1.6), size=1.4)
    finish("wagon.glb", AFAR, smallest=.2, reach=1.2, darkest=.64, crease=50)


def bison(x, y, size, side=1, fur="bark", coat="wood", chews=None):
    """side: 1 looks to the right, and always a little at the viewer. Its wool is a hill on small legs."""
    at = lambda u, v, w: (x + side * u * size, y + v * size, w * size)
    fine = 3 if size > 1 else 2
    wool = dict(soft=True, rough=.14, shade=(.34, .74))
    for u, v in ((-1.25, -.42), (-1.15, .4), (.55, -.5), (.6, .45)):
        rod(.25 * size, 1 * size, at(u, v, .45), coat if u < 0 else fur, "z", r2=.3 * size, sides=10, ends=False, shade=(.36, .5))
        if not PLAIN:
            rod(.28 * size, .22 * size, at(u, v, .1), "dark", "z", sides=10)
    ball(1.12 * size, at(-.8, 0, 1.5), coat, 2 if PLAIN else fine, soft=True, scale=(1.22, .82, .88), shade=(.34, .68))
    ball(1.36 * size, at(.35, 0, 2), fur, fine, seed=2, scale=(1.02, .86, 1), **wool)
    # The head looks at whoever drives past.
    hx, hy, hz = 1.55, -.62, 1.5
    ball(.82 * size, at(hx, hy, hz), fur, fine, seed=5, scale=(.98, .9, 1), **wool)
    ball(.5 * size, at(hx + .12, hy - .56, hz - .28), "rope", 2, soft=True, scale=(1.15, .8, .82), shade=(.45, .66))
    ball(.42 * size, at(hx - .1, hy - .25, hz + .78), "soil", 2, rough=.3, soft=True, scale=(1.25, 1, .7), shade=(.4, .66))
    ball(.34 * size, at(hx + .05, hy - .3, hz - .92), "soil", 2, soft=True, scale=(.8, .8, 1.2), shade=(.4, .6))
    for s in (-1, 1):
        tube([at(hx + s * .62, hy, hz + .45), at(hx + s * 1.05, hy - .05, hz + .55), at(hx + s * 1.14, hy - .08, hz + 1.02)], .17 * size, "cream", 8)
        ball(.25 * size, at(hx + .04 + s * .38, hy - .66, hz + .22), "white", 2, scale=(.9, .6, 1.1))
        ball(.15 * size, at(hx + .06 + s * .35, hy - .81, hz + .2), "black", 1, scale=(.9, .6, 1.1))
        if not PLAIN:
            ball(.07 * size, at(hx + .14 + s * .2, hy - .96, hz - .22), "bark", 1)
            ball(.2 * size, at(hx + s * .85, hy + .05, hz + .12), coat, 1, scale=(1.3, .6, .7))
    if chews and not PLAIN:
        tube([at(hx + .3, hy - .9, hz - .45), at(hx + .95, hy - 1, hz - .3)], .05 * size, "leaf", 5)
        cacti.bloom(*at(hx + 1.1, hy - 1, hz - .28), .24 * size, chews)
    tube([at(-2, 0, 1.8), at(-2.45, 0, 1.5), at(-2.4, 0, .95)], .09 * size, coat, 6)
    ball(.2 * size, at(-2.4, 0, .85), "soil", 1, scale=(1, 1, 1.5))


def herd():
    """Bison who have found the only green place for miles."""
    rod(1, .8, (0, 0, -.34), "grass2", "z", r2=.92, sides=28, scale=(7.2, 3.2, 1), shade=(.45, .6))
    bison(-3.3, .7, 1.25, -1)
    bison(2.9, .8, 1.15, coat="plank", fur="wood", chews="flowerA")
    bison(-.7, -1.3, .7, coat="rope", fur="plank")
    if not PLAIN:  # who travels with them
        ball(.3, (-3.7, .3, 4.35), "blue", 2, soft=True, scale=(1.2, 1, 1))
        ball(.22, (-3.4, .15, 4.7), "blue", 1)
        rod(.08, .25, (-3.1, .1, 4.7), "hazard", "x", r2=.01, sides=6)
    blossom(5.8, -1, .65, "yellow", 1)
    blossom(-5.9, -.8, .7, "flowerA", 6)
    tufts((-4, -2), (2.2, -2.2), (-1.6, -2.3), (4.6, -1.6), size=1.6, colour="leaf")
    finish("herd.glb", AFAR, smallest=.2, reach=1, darkest=.69, crease=SOFT)


def water_tower():
    """Engines drank here before the bridge was built. Now somebody showers."""
    for x in (-1.5, 1.5):
        for y in (-1.2, 1.2):
            tube([(x * 1.3, y * 1.2, -.6), (x, y, 4.7)], .22, "wood", 9, shade=(.4, .62))
            if y < 0:
                box((.8, .8, .4), (x * 1.26, y * 1.18, .1), "kerb", .08, segments=1)
    for a, b in ((-1, 1), (1, -1)):
        tube([(a * 1.9, -1.4, .6), (b * 1.55, -1.25, 4)], .13, "plank", 7)
    tube([(-1.7, -1.32, 2.6), (1.7, -1.32, 2.6)], .13, "plank", 7)
    tank(0, 0, 4.75, 2, 2.8, "cream", "red", "teal")
    if not PLAIN:
        for s in (-.28, .28):
            tube([(-2.7 + s, -1.5, 0), (-1.9 + s, -1.5, 7.6)], .06, "iron", 5)
        for k in range(9):
            box((.56, .07, .08), (-2.65 + k * .082, -1.5, .5 + k * .78), "iron", 0)
    tube([(1.7, -.6, 5.4), (3, -.9, 5.2), (3.5, -.9, 4.5)], .24, "steel", 9)
    rod(.28, .5, (3.52, -.9, 4.2), "steel", "z", r2=.14, sides=12)
    rod(.13, 2.4, (3.52, -.9, 2.9), "water", "z", r2=.06, sides=8, turn=(math.pi, 0, 0), shade=(.6, .85))
    ball(.52, (3.52, -.9, .75), "yellow", 2, soft=True, shade=(.42, .62))
    ball(.42, (3.52, -.95, 1.5), "yellow", 2, soft=True, shade=(.45, .66))
    if not PLAIN:
        ball(.13, (3.6, -1.38, 1.42), "amber", 1, scale=(1.4, 1, .6))
        for s in (-1, 1):
            ball(.07, (3.56 + s * .18, -1.34, 1.6), "black", 1)
        for k in range(5):
            ball(.2, (3.1 + k * .22, -1.35, .35 + k % 2 * .14), "white", 1, soft=True)
    drift(5.4, 2.8, .22, .5, .1, 4)
    stones((-3.4, -.7, .7), (-.2, -1.9, .4), (5.1, -.7, .5))
    blossom(-1.3, -1.8, .6, "flowerA", 5)
    tufts((1.6, -2), (-3, -1.8), size=1.3)
    finish("watertower.glb", AFAR, reach=1.2, darkest=.64)


def sunbather():
    """A lizard on the highest stone it could find. It wears dark glasses, and has brought its umbrella."""
    worn_rock((0, 0, 0), banded((-1, 4), (.7, 3.3), (.9, 2.7), (2, 2.5), (2.2, 2.9), (3.1, 2.6), (3.3, 1.9), (4.3, 1.8), (4.5, 2.3), (5.5, 2.5), (5.7, 2.3), (6, 2)), 8, 22)
    body = curved([(-3, -.7, 4.9, .07), (-2.5, -.6, 5.9, .2), (-1.5, -.3, 6.4, .42), (-.4, -.2, 6.6, .66), (.6, -.2, 6.9, .6), (1.1, -.2, 7.6, .42)], 1)
    tube(body, .5, "leaf2", 14, shade=(.42, .68))
    if not PLAIN:
        tube([(x, y - r * .45, z - r * .3, r * .72) for x, y, z, r in body[2:5]], .4, "cream", 12, shade=(.45, .6))
    ball(.72, (1.35, -.25, 8), "leaf2", 2, soft=True, scale=(1.1, 1, .86), shade=(.46, .7))
    ball(.5, (2, -.35, 7.82), "leaf2", 2, soft=True, scale=(1.15, 1, .7), shade=(.46, .66))
    for s in (-.34, .42):
        ball(.3, (1.45 + s, -.92, 8.18), "black", 1 if PLAIN else 2, scale=(1.05, .4, .85))
    if not PLAIN:
        tube([(1.85, -.86, 7.62), (2.2, -.86, 7.55), (2.45, -.7, 7.68)], .05, "dark", 5)
    for x in (-.9, .7):
        tube([(x, -.6, 6.5), (x + .25, -1.2, 6.4), (x + .6, -1.3, 6.1)], .2, "leaf", 8)
    for k in range(5):
        rod(.2, .5, (-1.5 + k * .55, -.2, 7 + k * .13), "hazard", "z", r2=.02, sides=9)
    # The umbrella
    rod(.07, 3.4, (-1.9, .5, 7.5), "white", "z", sides=7, turn=(0, -.12, 0))
    for k in range(8):
        a, b = (2 * math.pi * (k + i) / 8 for i in (0, 1))
        corners = [(-2.1 + r * math.cos(t), .5 + r * math.sin(t), h) for r, t, h in ((1.9, a, 8.6), (1.9, b, 8.6), (.05, b, 9.5), (.05, a, 9.5))]
        part(mesh(lambda m: m.faces.new([m.verts.new(c) for c in corners])), "red" if k % 2 else "white", shade=(.45, .62))
    drift(6, 3, .3, 0, 0, 9)
    stones((4.2, -.9, .9), (-4.6, -1, .6), (2.9, -1.9, .4))
    cacti.saguaro(-4.4, .2, 3.8, ((-1, .4, .75),))
    tufts((3.5, -1.8), (-3.2, -2), size=1.5)
    finish("sunbather.glb", AFAR, smallest=.3, reach=1.2, darkest=.69, crease=50)


for build in (oasis, oil_pump, camp, saguaros, organ_pipes, dead_tree, wagon, herd, water_tower, sunbather):
    build()
