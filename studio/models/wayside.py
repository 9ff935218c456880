# What one sees in the canyon between its sights: somebody pumps, rests or camps there.
# blender -b -P wayside.py -- <output folder>
import os, sys
sys.path.append(os.path.dirname(os.path.abspath(__file__)))
from backdrop import *


def palm(x, y, high, lean, seed=0):
    way = [(x + lean * (t / 4) ** 2, y, high * t / 4 - .2) for t in range(5)]
    tube([(*p, .24 - i * .03) for i, p in enumerate(way)], .2, "bark", 7, shade=(.4, .62))
    top = way[-1]
    for k in range(8):
        a = k * math.pi / 4 + seed
        c, s = math.cos(a), math.sin(a)
        leaf = [(0, -.1, 0), (1, -.42, .5), (2, -.36, .1), (2.8, 0, -.9), (2, .36, .1), (1, .42, .5)]
        for order in (leaf, leaf[::-1]):
            part(mesh(lambda b: b.faces.new([b.verts.new((top[0] + u * c - v * s, top[1] + u * s + v * c, top[2] + w)) for u, v, w in order])),
                "leaf2" if k % 2 else "leaf", shade=(.3, .7))
    for k in range(3):
        ball(.22, (top[0] + .3 * math.cos(k * 2.1), top[1] + .3 * math.sin(k * 2.1), top[2] - .2), "wood", 1)


def tent(x, y, colour, size=1):
    for k in range(8):
        a, b = (math.pi * (k + i) / 4 for i in (0, 1))
        for low, up, z, high in ((1.5, 1.6, 0, 1.1), (1.7, .05, 1.1, 1.5)):
            corners = [(x + r * size * math.cos(t), y + r * size * math.sin(t), h * size) for r, t, h in ((low, a, z), (low, b, z), (up, b, z + high), (up, a, z + high))]
            part(mesh(lambda m: m.faces.new([m.verts.new(c) for c in corners])), colour if k % 2 else "cream", shade=(.42, .62))
    ball(.14 * size, (x, y, 2.65 * size), "gold", 1)


def oasis():
    """Palms around a pool, and tents of travellers."""
    rod(1, .8, (0, 0, -.3), "grass", "z", r2=.94, sides=30, scale=(8, 4.4, 1), shade=(.45, .6))
    rod(1, .2, (.6, -1, .06), "water", "z", sides=30, scale=(4, 1.9, 1))
    for x, y, high, lean in ((-4.6, .6, 5.4, -1.2), (-3.2, 1.6, 6.6, .7), (4.9, .4, 6, 1.4), (3.3, 2, 4.8, -.8)):
        palm(x, y, high, lean, x)
    tent(-.6, 2, "red", 1.15)
    tent(-6.1, -.8, "teal", .85)
    for k in range(6):
        boulder(.45, (-3 + k * 1.5 + k % 2 * .4, -3 + k % 3 * .2, .1), "sand" if k % 2 else "rock", k, shade=(.4, .66))
    ball(.3, (5.8, -1.6, .4), "flowerA", 1)
    ball(.3, (6.3, -1.2, .4), "yellow", 1)
    finish("oasis.glb", reach=1.3, darkest=.55)


def oil_pump():
    """It nods all day, as if somebody were telling it something. The beam is a model of its own."""
    boulder(4, (0, .5, -2.2), "rock2", 6, flat=.6, shade=(.34, .6), scale=(1.5, 1, 1))
    for y in (-.8, .8):
        tube([(-1.4, y, .1), (0, y * .4, 4.6), (1.4, y, .1)], .17, "teal", 6)
    box((2.2, 1.6, 1.3), (-3.2, 0, .8), "red", .14, segments=2, shade=(.4, .64))
    rod(.5, .5, (-3.2, -.9, 1), "dark", "y", sides=16)
    rod(.3, 1.6, (3.5, 0, .8), "steel", "z", sides=12)
    for x, y, colour in ((5, -.8, "red"), (5.9, -.3, "blue"), (5.4, .6, "hazard")):
        rod(.45, 1.1, (x, y, .6), colour, "z", sides=16, bevel=.05, segments=1)
        ring(.46, .05, (x, y, .7), "white", "z", 16, 4)
    finish("oilpump.glb", reach=1.2, darkest=.55)
    box((7.4, .5, .6), (0, 0, 0), "teal", .1, segments=1)
    slab([(3.2, .9), (3.9, .6), (4.1, -.4), (3.9, -1.2), (3.2, -.9)], .7, "hazard", .08, 1)
    ball(.16, (3.75, -.4, .3), "black", 1)
    box((1, .9, 1.1), (-3.4, 0, -.3), "dark", .1, segments=1)
    tube([(3.95, 0, -.9), (3.6, 0, -3.4)], .07, "steel", 4)
    finish("oilpump_beam.glb", reach=.6, darkest=.6)


def camp():
    """Somebody travels slowly: a caravan, washing on a line and a pot on the fire."""
    hull([(-2, 1.5, 1.2, 1.3, 3.4), (-1.8, 1.6, 1.9, 2, 3.6), (1.6, 1.6, 1.9, 2, 3.6), (2, 1.45, 1.5, 1.4, 3.4)], "cream", 18, at=(-2.4, .6, 0), shade=(.4, .62))
    box((4.04, 1.98, .4), (-2.4, .6, 1.05), "red", .08, segments=1)
    for x in (-3.6, -1.4):
        box((.8, .1, .7), (x, -.36, 1.85), "windowLit", .05, segments=1)
    box((.7, .1, 1.4), (-2.5, -.37, 1.35), "teal", 0)
    slab([(-1.7, 0), (1.7, 0), (1.7, .1), (-1.7, .1)], 1.5, "hazard", 0, at=(-2.4, -1.1, 2.5), turn=(.2, 0, 0))
    for x in (-3.6, -1.2):
        rod(.45, .3, (x, -.3, .45), "dark", "y", sides=16)
    for x in (1.2, 5.6):
        tube([(x, .4, -.4), (x, .4, 2.7)], .09, "wood", 5)
    tube([(1.2, .4, 2.6), (3.4, .4, 2.3), (5.6, .4, 2.6)], .04, "white", 4)
    for k, colour in enumerate(("white", "red", "blue", "yellow")):
        slab([(-.38, 0), (.38, 0), (.42, -1.05), (-.42, -1)], .05, colour, 0, at=(1.9 + k, .4, 2.38))
    for k in range(6):
        ball(.2, (2.4 + .55 * math.cos(k), -1.6 + .55 * math.sin(k), .1), "stone", 1)
    for k in range(3):
        rod(.3, .8 + .15 * k, (2.3 + k * .12, -1.6, .45), ("tail", "hazard", "lamp")[k], "z", r2=.02, sides=6)
    for a in (0, 2.1, 4.2):
        tube([(2.4 + .9 * math.cos(a), -1.6 + .9 * math.sin(a), -.1), (2.4, -1.6, 1.9)], .05, "dark", 4)
    rod(1, .8, (0, .3, -.34), "sand", "z", r2=.94, sides=24, scale=(6.8, 3.6, 1), shade=(.42, .6))
    finish("camp.glb", reach=1.1, darkest=.55)


def saguaro(x, y, high, arms=(), z=-.4):
    """arms: (side, height of the elbow, height of the tip), as shares of its height."""
    r = .1 * high ** .8
    rod(r, high, (x, y, z + high / 2), "cactus", "z", r2=r * .86, sides=16, ends=False, shade=(.3, .66))
    ball(r * .88, (x, y, z + high), "cactus", 2, soft=True, shade=(.6, .72))
    ball(r * .4, (x, y - .1, z + high + r * .8), "flowerA", 1)
    for side, elbow, tip in arms:
        far = side * r * 2.5
        tube([(x, y, z + high * elbow), (x + far * .8, y, z + high * (elbow + .02)), (x + far, y, z + high * (elbow + .08)), (x + far, y, z + high * tip)], r * .62, "cactus", 12,
            shade=(.4, .72))
        ball(r * .62, (x + far, y, z + high * tip), "cactus", 2, soft=True, shade=(.66, .74))
        ball(r * .34, (x + far, y - .1, z + high * tip + r * .5), "flowerA", 1)


def blossom(x, y, r, colour, seed=0):
    """A bush of which one sees more flowers than leaves."""
    ball(r, (x, y, r * .4), "leaf2", 2, rough=.2, seed=seed, soft=True, scale=(1.2, 1, .8), shade=(.2, .7))
    for k in range(5):
        a = math.pi * (k + .5) / 5
        bud(r * .27, (x + r * math.cos(a), y - r * .75, r * (.35 + .6 * math.sin(a) * (1, .55)[k % 2])), colour)


def saguaros():
    """A family: father, mother and a child that hasn't got arms yet."""
    saguaro(-.6, .4, 9, ((1, .42, .78), (-1, .52, .86)))
    saguaro(2.9, -.2, 6.2, ((-1, .4, .7), (1, .5, .84)))
    saguaro(-3.3, -.5, 3.4)
    blossom(1.2, -1.2, .95, "flowerA", 2)
    blossom(-2.1, -1.5, .65, "yellow", 4)
    boulder(1.1, (4.8, -.4, .1), "rock", 4, flat=.75, shade=(.36, .62))
    finish("saguaros.glb", reach=1.2, darkest=.55)


def dead_tree():
    """No leaf for a hundred years, but a bird who wouldn't live anywhere else. It is a model of its own, and rocks on its branch."""
    tube([(0, 0, -.6, .75), (.1, 0, 1.2, .52), (-.25, 0, 3, .44), (.15, 0, 4.8, .36), (-.3, 0, 6.6, .2), (-.2, 0, 7.8, .08)], .5, "bark", 8, shade=(.42, .7))
    for way in ([(0, 0, 2.9, .3), (1.6, -.2, 3.9, .24), (3.2, -.1, 4.1, .18), (4.1, 0, 5.1, .07)], [(0, 0, 4.4, .26), (-1.5, 0, 5.1, .2), (-2.3, 0, 6.5, .07)],
        [(-1.3, 0, 5, .16), (-2.7, -.1, 5, .06)], [(.1, 0, 5.3, .2), (1.2, 0, 6.3, .14), (1.4, 0, 7.4, .05)], [(2.6, -.1, 4.05, .14), (3.6, 0, 3.5, .05)]):
        tube(way, .2, "bark", 6, shade=(.5, .7))
    boulder(1.5, (-1.9, .2, -.1), "rock", 3, flat=.7, shade=(.36, .62))
    boulder(.9, (1.7, -.5, .1), "rock2", 7, flat=.7, shade=(.36, .62))
    blossom(3.1, -.3, .7, "yellow", 3)
    finish("deadtree.glb", reach=1.2, darkest=.55)
    ball(.8, (0, 0, .85), "house4", 2, soft=True, scale=(1.15, .85, 1.1), shade=(.2, .6))
    slab([(-.5, 1), (-1.75, .1), (-1.3, -.15), (-.2, .3)], .5, "purple", .08, 1)
    ball(.42, (.4, 0, 1.5), "white", 1, scale=(1.1, 1.1, .6))
    tube([(.4, 0, 1.4), (.75, 0, 1.75), (.7, 0, 2.1)], .15, "pink", 6)
    ball(.42, (.74, 0, 2.2), "pink", 2, soft=True)
    rod(.2, .6, (1.24, 0, 2.1), "hazard", "x", r2=.03, sides=9)
    ball(.1, (.9, -.36, 2.32), "black", 1)
    finish("deadtree_bird.glb", smallest=.03, reach=.5, darkest=.6)


def wagon():
    """It has come a long way, and here it stays: a barrel, a lantern and flowers say so."""
    for x in (-2, 2):
        for y in (-1.25, 1.25):
            ring(1.12, .14, (x, y, 1.1), "red", "y", 20, 5)
            rod(.26, .3, (x, y, 1.1), "hazard", "y", sides=10)
            for k in range(2 if PLAIN else 4):
                a = math.pi * k / (2 if PLAIN else 4) + .2
                c, s = 1.1 * math.cos(a), 1.1 * math.sin(a)
                tube([(x - c, y, 1.1 - s), (x + c, y, 1.1 + s)], .08, "red", 4)
    slab([(-3.1, 1.5), (3.1, 1.5), (3.5, 2.9), (-3.5, 2.9)], 2, "teal", .08, 1, shade=(.4, .6))
    hull([(-3.7, 3.2, 2.3, 2.9, 2.6), (-2.9, 3.1, 2.2, 2.7, 2.6), (0, 3, 2.15, 2.5, 2.6), (2.9, 3.1, 2.2, 2.7, 2.6), (3.7, 3.2, 2.3, 2.9, 2.6)], "white", 20, shade=(.44, .66))
    for x in (-1.9, 0, 1.9):
        hull([(x - .1, 3, 2.3, 2.72, 2.6), (x + .1, 3, 2.3, 2.72, 2.6)], "red", 20, shade=(.5, .66))
    tube([(3.4, 0, 1.5), (6, 0, .1)], .12, "wood", 5)
    rod(.6, 1.3, (-4.8, -.6, .6), "plank", "z", sides=14, bevel=.04, segments=1, shade=(.36, .6))
    for z in (.3, .95):
        ring(.6, .05, (-4.8, -.6, z), "iron", "z", 14, 4)
    blossom(4.6, -1, .7, "flowerA", 5)
    boulder(4.2, (0, .5, -2.45), "sand", 6, flat=.6, scale=(1.9, 1, 1), shade=(.4, .6))
    finish("wagon.glb", reach=1.2, darkest=.55)


def bison(x, y, size, side=1):
    """side: 1 looks to the right."""
    at = lambda u, v, w: (x + side * u * size, y + v * size, w * size)
    like = {"at": (x, y, 0), "scale": (side * size, size, size), "shade": (.36, .66)}
    hull([(-1.95, 1.5, .3, .5, 2.2), (-1.6, 1.5, 1.1, 1.3, 2.3), (-.6, 1.5, 1.3, 1.45, 2.3), (.4, 1.6, 1.2, 1.4, 2.2)], "wood", 18, **like)
    hull([(-.7, 1.75, .6, .9, 2.2), (-.3, 1.75, 1.5, 1.9, 2.2), (.5, 1.85, 1.7, 2.2, 2.2), (1.2, 1.65, 1.4, 1.7, 2.2), (1.5, 1.5, .6, .8, 2.2)], "bark", 18, **like)
    hull([(1, 1.3, .5, .8, 2.2), (1.3, 1.25, 1.15, 1.5, 2.3), (1.9, 1.1, 1, 1.2, 2.3), (2.25, .95, .6, .6, 2.3)], "soil", 16, **like)
    for s in (-1, 1):
        tube([at(1.45, s * .5, 1.75), at(1.65, s * .95, 1.95), at(1.75, s * .85, 2.45)], .13 * size, "cream", 5)
        for u, colour in ((-1.3, "wood"), (.75, "soil")):
            rod(.24 * size, 1.1 * size, at(u, s * .42, .45), colour, "z", r2=.3 * size, sides=9, ends=False, shade=(.3, .5))
    ball(.12 * size, at(1.9, -.55, 1.4), "white", 1)
    tube([at(-1.9, 0, 1.7), at(-2.25, 0, 1.3), at(-2.2, 0, .8)], .08 * size, "soil", 4)


def herd():
    """Bison who have found the only green place for miles."""
    rod(1, .8, (0, 0, -.34), "grass2", "z", r2=.94, sides=22, scale=(6.6, 2.8, 1), shade=(.45, .6))
    bison(-3, .5, 1.3)
    bison(3.1, .9, 1.1, -1)
    bison(.1, -1.2, .65)
    blossom(4.9, -.9, .6, "yellow", 1)
    blossom(-5.2, -.7, .7, "flowerA", 6)
    finish("herd.glb", smallest=.12, reach=1, darkest=.55, crease=58)


def water_tower():
    """Engines drank here before the bridge was built. Now it is the flowers' turn."""
    for x in (-1.5, 1.5):
        for y in (-1.2, 1.2):
            tube([(x * 1.3, y * 1.2, -.6), (x, y, 4.7)], .2, "wood", 6, shade=(.4, .62))
    for a, b in ((-1, 1), (1, -1)):
        tube([(a * 1.9, -1.4, .6), (b * 1.55, -1.25, 4)], .12, "plank", 4)
    rod(2.25, .3, (0, 0, 4.8), "wood", "z", sides=18, bevel=.05, segments=1)
    rod(2, 2.7, (0, 0, 6.2), "plank", "z", r2=1.9, sides=20, ends=False, shade=(.4, .62))
    for z in (5.4, 6.9):
        rod(2.06, .2, (0, 0, z), "teal", "z", sides=20)
    rod(2.35, 1.5, (0, 0, 8.25), "red", "z", r2=.08, sides=20, shade=(.42, .62))
    ball(.24, (0, 0, 9.05), "hazard", 1)
    tube([(1.7, -.6, 5.3), (3, -.8, 5.1), (3.5, -.8, 4.3)], .24, "steel", 6)
    blossom(3.3, -.8, 1, "flowerA", 2)
    blossom(-3, -.6, .7, "yellow", 5)
    boulder(1.2, (-1, -.8, -.1), "rock", 5, flat=.7, shade=(.36, .62))
    finish("watertower.glb", reach=1.2, darkest=.55)


def sunbather():
    """A lizard on the highest stone it could find. It wears dark glasses."""
    for k, (r, x, z, colour) in enumerate(((3, 0, .3, "rock"), (2.2, .3, 2.2, "rock2"), (1.9, -.2, 3.7, "rock"), (1.35, .1, 4.9, "rock2"))):
        boulder(r, (x, 0, z), colour, k + 3, flat=.46, shade=(.36, .66))
    rod(2.1, .45, (0, 0, 5.75), "rock", "z", r2=1.9, sides=11, bevel=.08, segments=1, shade=(.5, .66))
    tube([(-2.7, -.5, 4.5, .06), (-2.2, -.4, 5.6, .16), (-1.4, -.2, 6.3, .34), (-.4, -.2, 6.5, .55), (.5, -.2, 6.8, .5), (1, -.2, 7.4, .34)], .5, "leaf2", 10, shade=(.4, .66))
    hull([(-.5, 0, .7, .6, 2.3), (0, .05, 1, .9, 2.4), (.7, 0, .8, .6, 2.4), (1.15, -.05, .4, .3, 2.2)], "leaf2", 14, at=(1.2, -.2, 7.75), shade=(.46, .66))
    box((.5, 1.1, .34), (1.55, -.22, 7.95), "black", .05, segments=1)
    for x in (-.8, .6):
        tube([(x, -.6, 6.45), (x + .25, -1.1, 6.35), (x + .5, -1.2, 6.02)], .17, "leaf", 6)
    for k in range(4):
        rod(.17, .4, (-1.2 + k * .55, -.2, 6.85 + k * .12), "hazard", "z", r2=.02, sides=9)
    blossom(3.1, -.7, .8, "flowerA", 3)
    saguaro(-3.2, 0, 3.6, ((-1, .4, .75),))
    finish("sunbather.glb", smallest=.2, reach=1.2, darkest=.55)


for build in (oasis, oil_pump, camp, saguaros, dead_tree, wagon, herd, water_tower, sunbather):
    build()
