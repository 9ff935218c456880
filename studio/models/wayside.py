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


for build in (oasis, oil_pump, camp):
    build()
