# One sight for each stage of the city. They stand behind the first houses, so what one remembers of them is high up.
# blender -b -P town.py -- <output folder>
import os, sys
sys.path.append(os.path.dirname(os.path.abspath(__file__)))
from kit import *


def car(x, z, colour):
    slab([(-1.5, 0), (1.5, 0), (1.5, .55), (.8, .65), (.45, 1.2), (-.75, 1.2), (-1.1, .65), (-1.5, .6)], 1.4, colour, .06, 1, at=(x, -1.5, z + .25))
    for s in (-.9, .9):
        rod(.3, .2, (x + s, -2.2, z + .3), "dark", "y", sides=10)


def carpark():
    """Cars on shelves."""
    colours = ("red", "teal", "yellow", "blue", "purple")
    for floor in range(6):
        z = floor * 2.9
        box((9.4, 4.6, .35), (0, 0, z), "kerb", .04, segments=1)
        for x in (-4.4, 4.4):
            box((.45, 4.4, 2.9), (x, 0, z + 1.4), "house3", 0, shade=(.35, .6))
        for k, x in enumerate((-2.3, 1.7)):
            car(x, z + .15, colours[(floor * 2 + k) % 5])
    box((5, .5, 4.6), (0, -1.6, 20), "blue", .2, segments=1)
    slab([(-1, 0), (-.4, 0), (-.4, 1.1), (.5, 1.1), (1.2, 1.7), (1.2, 2.7), (.5, 3.3), (-1, 3.3)], .3, "white", .04, 1, at=(0, -2, 18.3))
    box((.7, .1, .9), (.2, -2.2, 20.5), "blue", 0)
    finish("carpark.glb", reach=1.6, darkest=.5)


def lighthouse():
    boulder(4, (0, 0, -.5), "stone", 4, flat=.4, shade=(.3, .6))
    for k in range(6):
        r = 2.3 - k * .2
        rod(r, 2.8, (0, 0, 2.4 + k * 2.8), ("red", "white")[k % 2], "z", r2=r - .2, sides=16)
    rod(1.9, .4, (0, 0, 18.2), "dark", "z", sides=14)
    rod(1.05, 2, (0, 0, 19.4), "lamp", "z", sides=12)
    rod(1.6, 1.6, (0, 0, 21.2), "red", "z", r2=.05, sides=14)
    finish("lighthouse.glb", reach=1.2, darkest=.6)


def parcels():
    """Nobody was at home."""
    for x, z, size, turn, ribbon in ((0, 2.6, 5.2, .06, "red"), (.5, 7.1, 4.2, -.12, "teal"), (-.3, 11, 3.5, .1, "purple"), (.3, 14.2, 2.8, -.08, "yellow"), (0, 16.7, 2.2, .14, "red")):
        box((size * 1.25, size, size), (x, 0, z), "plank", .12, segments=1, turn=(0, turn, 0), shade=(.4, .62))
        box((size * .2, size * 1.03, size * 1.03), (x, 0, z), ribbon, 0, turn=(0, turn, 0))
    for s in (-1, 1):
        ring(.6, .18, (s * .6, 0, 18.4), "red", "y", 14, 5)
    finish("parcels.glb", reach=1.4, darkest=.55)


def crane():
    """It turns over the roofs, and somebody's piano hangs from it."""
    high = 20
    for x in (-.7, .7):
        for y in (-.7, .7):
            box((.26, .26, high), (x, y, high / 2), "hazard", 0)
    for k in range(10):
        s = 1 if k % 2 else -1
        tube([(-.7 * s, -.75, k * 2), (.7 * s, -.75, k * 2 + 2)], .09, "hazard", 4)
    for z in (high + .4, high + 1.7):
        box((19, .3, .3), (4, 0, z), "hazard", 0)
    for k in range(12):
        s = 1 if k % 2 else -1
        tube([(-5 + k * 1.5, 0, high + 1.05 - .6 * s), (-3.5 + k * 1.5, 0, high + 1.05 + .6 * s)], .09, "hazard", 4)
    box((2.4, 1.7, 1.9), (-4.4, 0, high - .6), "kerb", .08, segments=1)
    box((1.7, 1.7, 1.9), (1, -.4, high - .7), "red", .1, segments=1)
    box((1.2, .1, .9), (1, -1.28, high - .5), "windowLit", 0)
    tube([(9.6, 0, high + .4), (9.6, 0, high - 5.4)], .08, "dark", 4)
    box((3.4, 1.6, 2.2), (9.6, 0, high - 6.5), "black", .08, segments=1)
    box((3.2, .7, .25), (9.6, -1, high - 6.6), "white", 0)
    finish("crane.glb", reach=1.2, darkest=.6)


def gramophone():
    box((6, 5, 3), (0, 0, 6.5), "wood", .2, segments=2, shade=(.35, .6))
    box((6.8, 5.8, 5), (0, 0, 2.5), "house2", .1, segments=1, shade=(.35, .6))
    rod(2.5, .3, (0, 0, 8.2), "black", "z", sides=24)
    rod(.7, .34, (0, 0, 8.22), "red", "z", sides=12)
    tube(curved([(2.3, .6, 8), (3.6, .6, 10.2), (2.6, .4, 12.4), (1.2, 0, 13.4)]), .35, "gold", 8)
    for r, r2, way in ((.5, 1.3, 0), (1.3, 2.4, 1.6), (2.4, 4.3, 3)):
        rod(r, 1.7, (1 - way * .62, -way * .5, 13.9 + way * .9), "gold", "z", r2=r2, sides=16, ends=False, turn=(.5, -.6, 0))
    finish("gramophone.glb", reach=1.2, darkest=.6)


def clocktower():
    box((5, 5, 15), (0, 0, 7.5), "house2", .12, segments=1, shade=(.3, .62))
    for k in range(4):
        for x in (-1.2, 1.2):
            box((.9, .1, 1.7), (x, -2.55, 2.4 + k * 2.7), "windowLit", 0)
    box((5.9, 5.9, .6), (0, 0, 13.2), "kerb", .06, segments=1)
    box((5.4, 5.4, 5.2), (0, 0, 16), "cream", .12, segments=1, shade=(.4, .62))
    rod(2.2, .3, (0, -2.75, 16), "gold", "y", sides=24)
    rod(1.9, .34, (0, -2.8, 16), "white", "y", sides=24)
    box((.24, .1, 1.6), (0, -3.05, 16.7), "black", 0)
    box((1.2, .1, .24), (.5, -3.05, 16), "black", 0)
    rod(4.3, 4.6, (0, 0, 20.9), "teal", "z", r2=.05, sides=4, turn=(0, 0, math.pi / 4))
    ball(.4, (0, 0, 23.4), "gold", 2)
    finish("clocktower.glb", reach=1.4, darkest=.55)


def pinsign():
    """The bowling alley's sign: a pin as high as a house, and the ball that will hit it."""
    box((9, 5, 7), (0, 0, 3.5), "purple", .15, segments=1, shade=(.35, .6))
    for k in range(9):
        ball(.3, (-4 + k, -2.6, 6.4), "lamp", 1)
    for z, low, up, height in ((8.4, 1.2, 1.9, 2.8), (11.2, 1.9, 1.6, 2.8), (13.6, 1.6, .75, 2), (15.4, .75, .9, 1.6)):
        rod(low, height, (1.2, 0, z), "white", "z", r2=up, sides=16)
    ball(1.25, (1.2, 0, 17), "white", 3, soft=True)
    for z in (14.7, 15.4):
        ring(.85, .16, (1.2, 0, z), "red", "z", 18, 5)
    ball(2.1, (-2.6, -.4, 9), "blue", 3, soft=True)
    for x, z in ((-2.9, 10), (-2.1, 10), (-2.5, 9.2)):
        ball(.26, (x, -2.25, z), "black", 1)
    finish("pinsign.glb", reach=1.2, darkest=.6)


def scaffold():
    """A house that isn't finished, under a crane that waits."""
    for floor in range(7):
        box((8.6, 4.6, .4), (0, 0, floor * 2.9), "kerb", .04, segments=1)
        for x in (-3.8, 0, 3.8):
            box((.4, .4, 2.9), (x, -1.8, floor * 2.9 + 1.4), "wall", 0)
        box((8, .2, 2.5), (0, 1.8, floor * 2.9 + 1.5), ("house1", "house3")[floor % 2], 0) if floor < 4 else None
        for x in (-4.8, 4.8):
            box((.16, .16, 2.9), (x, -2.6, floor * 2.9 + 1.4), "hazard", 0)
        box((10, .9, .14), (0, -2.7, floor * 2.9 + .1), "plank", 0)
    tube([(4.8, -2.6, 0), (-4.8, -2.6, 8.7), (4.8, -2.6, 17.4)], .1, "hazard", 4)
    slab([(0, 0), (2.4, .5), (0, 1.4)], .08, "red", 0, at=(0, -1.8, 21.6))
    box((.16, .16, 3.6), (0, -1.8, 21.4), "wood", 0)
    finish("scaffold.glb", reach=1.6, darkest=.5)


def bigtop():
    """The circus, and the cannon on its roof."""
    sides, colours = 12, ("red", "white")
    for k in range(sides):
        a, b = (2 * math.pi * (k + i) / sides for i in (0, 1))
        for low, up, z, high in ((7, 7, 0, 5), (7.8, .6, 5, 8.5)):
            corners = [(low * math.cos(a), low * math.sin(a), z), (low * math.cos(b), low * math.sin(b), z),
                       (up * math.cos(b), up * math.sin(b), z + high), (up * math.cos(a), up * math.sin(a), z + high)]
            part(mesh(lambda m: m.faces.new([m.verts.new(c) for c in corners])), colours[k % 2])
    rod(.15, 5, (0, 0, 15), "gold", "z", sides=6)
    slab([(0, 0), (3, .7), (0, 1.5)], .08, "blue", 0, at=(0, 0, 15.9))
    for k in range(12):
        a = 2 * math.pi * k / 12
        ball(.3, (7.8 * math.cos(a), 7.8 * math.sin(a), 4.9), "lamp", 1)
    finish("bigtop.glb", reach=1.4, darkest=.65)


def cog(name, r, teeth, colour):
    rod(r, 1, (0, 0, 0), colour, "y", sides=28)
    for k in range(teeth):
        a = 2 * math.pi * k / teeth
        box((r * .32, .95, r * .2), (r * 1.08 * math.cos(a), 0, r * 1.08 * math.sin(a)), colour, .04, segments=1, turn=(0, -a, 0))
    ring(r * .66, .2, (0, -.55, 0), "lamp", "y", 24, 5)
    for k in range(5):
        a = 2 * math.pi * k / 5
        rod(r * .15, 1.1, (r * .42 * math.cos(a), -.02, r * .42 * math.sin(a)), "dark", "y", sides=12)
    finish(name, reach=.8, darkest=.6)


def machine():
    """A works with chimneys. Its wheel is a model of its own, and turns."""
    cog("works_wheel.glb", 5, 14, "hazard")
    box((13, 5, 11), (0, 2, 5.5), "brick", .12, segments=1, shade=(.3, .6))
    for x, high in ((-5, 21), (-2.4, 18), (5, 20)):
        rod(.9, high, (x, 2.4, high / 2), "brick", "z", r2=.65, sides=12, shade=(.35, .6))
        ring(.8, .18, (x, 2.4, high - .6), "cream", "z", 14, 5)
    for x in (-5.2, 5.2):
        for z in (3, 6, 9):
            box((1.3, .1, 1.6), (x, -.55, z), "windowLit", 0)
    rod(.8, 1.6, (0, -.6, 12), "dark", "y", sides=12)
    finish("works.glb", reach=1.4, darkest=.5)


for build in (carpark, lighthouse, parcels, crane, gramophone, clocktower, pinsign, scaffold, bigtop, machine):
    build()
