# Sights of the canyon, one for each kind of place. Each stands at its foot, and its front looks at the viewer.
# blender -b -P desert.py -- <output folder>
import os, sys
sys.path.append(os.path.dirname(os.path.abspath(__file__)))
from kit import *


def layers(r, high, at, seed, count=4, lean=.0):
    """A pillar of level rock, broad and narrow in turn."""
    rnd = random.Random(seed)
    for k in range(count):
        wide = r * (1.16 if k % 2 else .94) * rnd.uniform(.92, 1.05)
        rod(wide, high / count + .1, (at[0] + lean * k, at[1], at[2] + high * (k + .5) / count), ("rock", "sand", "rock2")[k % 3], "z",
            r2=wide * rnd.uniform(.86, .95), sides=11, bevel=.12, segments=1, turn=(0, 0, rnd.uniform(0, 1)), shade=(.35, .62))


def balanced_rock():
    """A boulder as big as a house on the tip of a needle, and two that have tried it too."""
    layers(3.4, 2.4, (0, 0, -.6), 3, 2)
    layers(1.7, 5.6, (0, 0, 1.6), 5, 4)
    rod(.9, 1.6, (.1, 0, 7.7), "rock2", "z", r2=.5, sides=9, bevel=.08, segments=1)
    boulder(3.5, (.5, 0, 10.3), "rock", 12, flat=.72, turn=(0, .16, 0), shade=(.3, .66))
    boulder(1.1, (.3, 0, 13.1), "sand", 4, flat=.8, shade=(.4, .66))
    boulder(1.7, (-5, -.6, .3), "rock", 8, flat=.7, shade=(.3, .6))
    boulder(1.2, (4.9, -.8, .1), "rock2", 2, flat=.8, shade=(.3, .6))
    finish("balancedrock.glb", reach=1.8, darkest=.55)


def house(x, width, high, colour, roof, is_saloon=False):
    """A wooden front that is higher than what stands behind it."""
    box((width, 3, high * .8), (x, 1, high * .4), "plank", .05, segments=1, shade=(.3, .55))
    box((width + .2, .3, high), (x, -.6, high / 2), colour, .05, segments=1, shade=(.35, .62))
    box((width + .5, .5, .3), (x, -.65, high), roof, .04, segments=1)
    slab([(-width / 2 - .2, 2.2), (width / 2 + .2, 2.2), (width / 2 + .2, 2.4), (-width / 2 - .2, 2.4)], 1.6, roof, .03, 1, at=(x, -1.5, 0))
    for s in (-1, 1):
        rod(.09, 2.2, (x + s * (width / 2 - .1), -2.2, 1.1), "wood", "z", sides=6)
        box((.6, .1, .9), (x + s * width * .27, -.78, high * .72), "windowLit", 0)
        if width > 3:
            box((.55, .1, .9), (x + s * width * .3, -.78, 1.2), "windowLit", 0)
    box((.8, .1, 1.7), (x, -.79, .85), "dark", 0)
    if is_saloon:
        box((width * .7, .14, .7), (x, -.82, high - .75), "red", .03, segments=1)
        for k in range(5):
            ball(.13, (x - width * .28 + k * width * .14, -.95, high - .75), "lamp", 1)


def ghost_town():
    """One street, a water tower and a lantern that nobody has put out."""
    boulder(7.5, (0, 1.5, -4.4), "rock", 6, flat=.62, shade=(.3, .58), scale=(1.6, 1, 1))
    house(-6.2, 3, 3.9, "wood", "red")
    house(-2.4, 4.2, 5.2, "cream", "red", is_saloon=True)
    house(1.6, 2.8, 3.7, "teal", "wood")
    house(5, 3.2, 4.6, "wood", "teal")
    for x in (7.9, 9.9):
        for y in (-.9, .9):
            tube([(x + (x - 8.9) * .25, y * 1.25, -.6), (x, y, 4.6)], .13, "wood", 5)
    rod(1.6, 2.4, (8.9, 0, 5.8), "plank", "z", sides=14, bevel=.04, segments=1, shade=(.35, .6))
    for z in (5, 6.5):
        ring(1.62, .07, (8.9, 0, z), "iron", "z", 16, 4)
    rod(1.85, 1.1, (8.9, 0, 7.5), "red", "z", r2=.05, sides=14)
    finish("ghosttown.glb", reach=1.6, darkest=.5)


def pithead():
    """The tower over a mine's shaft; its wheel turns."""
    boulder(5, (0, 1, -2.9), "rock2", 9, flat=.6, shade=(.3, .58), scale=(1.4, 1, 1))
    for y in (-1.2, 1.2):
        tube([(-1.8, y, -.4), (-.5, y * .6, 9.4)], .24, "wood", 6)
        tube([(1.8, y, -.4), (.5, y * .6, 9.4)], .24, "wood", 6)
        tube([(6.4, y, -.4), (.6, y * .6, 9)], .22, "wood", 6)
        for z, x in ((2.2, 1.5), (4.8, 1.15), (7.3, .8)):
            tube([(-x, y * .85, z), (x, y * .85, z)], .13, "plank", 5)
            tube([(-x, y * .85, z), (x * .8, y * .7, z + 2.3)], .1, "plank", 4)
    box((2.4, 2.4, .3), (0, 0, 8.2), "wood", .05, segments=1)
    slab([(-2.9, 3.2), (0, 4.7), (2.9, 3.2), (2.9, 2.9), (-2.9, 2.9)], 3.6, "red", .05, 1, at=(-5, .6, 0))
    box((5, 3, 3), (-5, .6, 1.5), "plank", .05, segments=1, shade=(.35, .6))
    for x in (-6.4, -3.6):
        box((.8, .1, .9), (x, -.95, 1.8), "windowLit", 0)
    slab([(-.8, 0), (.8, 0), (.8, 1.3), (.4, 1.9), (-.4, 1.9), (-.8, 1.3)], .3, "dark", 0, at=(0, -1.4, -.2))
    ball(.3, (0, -1.6, 2.3), "lamp", 1)
    for k in range(5):
        boulder(.55, (3.2 + k * .75, -1.6 - k % 2 * .4, .1), ("gold", "teal", "rock")[k % 3], k, shade=(.45, .7))
    finish("pithead.glb", reach=1.5, darkest=.5)
    ring(1.7, .17, (0, 0, 0), "hazard", "y", 24, 5)
    for k in range(8):
        a = k * math.pi / 4
        tube([(0, 0, 0), (1.7 * math.cos(a), 0, 1.7 * math.sin(a))], .09, "hazard", 4)
    rod(.3, .5, (0, 0, 0), "iron", "y", sides=10)
    finish("pithead_wheel.glb", reach=.8, darkest=.6)


def wind_pump():
    """It fills a trough for whoever passes, and shows how the wind blows."""
    boulder(3.4, (0, .6, -2.1), "rock", 5, flat=.62, shade=(.3, .58), scale=(1.4, 1, 1))
    for x in (-1.5, 1.5):
        for y in (-1.5, 1.5):
            tube([(x, y, -.3), (x * .15, y * .15, 10)], .13, "steel", 5)
    for z in (1.6, 3.8, 6, 8):
        r = 1.5 - z * .128
        for a, b in (((-r, -r), (r, -r)), ((r, -r), (r, r)), ((-r, -r), (-r, r))):
            tube([(*a, z), (*b, z)], .07, "steel", 4)
    slab([(0, -.1), (3.2, -1), (3.2, 1), (0, .1)], .08, "red", 0, at=(.4, .3, 10.2))
    slab([(2.2, -.7), (2.6, -.8), (2.6, .8), (2.2, .7)], .1, "white", 0, at=(.4, .3, 10.2))
    rod(1.7, 1.5, (4.2, 0, .6), "plank", "z", sides=16, bevel=.05, segments=1, shade=(.35, .6))
    rod(1.5, .1, (4.2, 0, 1.34), "water", "z", sides=16)
    finish("windpump.glb", reach=1.2, darkest=.55)
    for k in range(14):
        a = k * 2 * math.pi / 14
        slab([(.8, -.1), (2.9, -.38), (2.9, .38), (.8, .1)], .06, "white" if k % 2 else "red", 0, turn=(0, a, 0))
    ring(2, .05, (0, .03, 0), "steel", "y", 24, 4)
    rod(.32, .4, (0, 0, 0), "iron", "y", sides=10)
    finish("windpump_wheel.glb", reach=.5, darkest=.7)


def bones():
    """A skeleton as long as a train: trains went in and out between its ribs, people say."""
    spine = curved([(-10, 0, .4), (-7, 0, 2.6), (-3, 0, 5.6), (1, 0, 6.4), (4.6, 0, 6), (7, 0, 7.4), (8.6, 0, 9.4)], 4)
    tube([(x, y, z, .2 + .38 * min(1, i / 9)) for i, (x, y, z) in enumerate(spine)], .5, "cream", 8, shade=(.4, .66))
    for x, z in [(p[0], p[2]) for p in spine][2::2]:
        ball(.62, (x, 0, z + .15), "cream", 1, scale=(.7, 1, 1))
    for k in range(6):
        x, top, wide = -3 + k * 1.45, 5.7 + math.sin(k * .6) * .7, 2 + math.sin(k * .62) * .8
        for s in (-1, 1):
            tube([(*p, r) for p, r in zip(curved([(x, 0, top), (x + .2, s * wide, top - 1.2), (x + .5, s * wide * 1.08, top - 3.4), (x + .9, s * wide * .5, 1.1)], 3),
                (.34, .34, .33, .31, .3, .28, .26, .23, .2, .12))], .3, "cream", 6, shade=(.42, .66))
    hull([(-1.3, .3, 1.1, 1.2, 3), (0, .4, 2, 2, 3), (1.4, .1, 1.7, 1.4, 3), (3, -.25, 1, .8, 3)], "cream", 12, at=(9.4, 0, 10), turn=(0, .22, 0), shade=(.42, .68))
    hull([(-.6, 0, .9, .5, 3), (1.2, -.1, .9, .45, 3), (2.7, 0, .6, .4, 3)], "cream", 10, at=(9.6, 0, 8.7), turn=(0, .5, 0))
    ball(.42, (9.8, -.85, 10.4), "dark", 2)
    for s in (-1, 1):
        tube([(3.8, s * .7, 5.7), (4.6, s * 1.5, 3), (4, s * 1.6, -.4)], .36, "cream", 6)
        tube([(-4, s * .7, 4.6), (-3.2, s * 1.6, 2.4), (-4, s * 1.7, -.4)], .4, "cream", 6)
    boulder(4.4, (0, .5, -2.7), "sand", 3, flat=.62, scale=(2.6, 1, 1), shade=(.4, .6))
    finish("giantbones.glb", reach=1.4, darkest=.55)


def stone_rabbit():
    """Somebody has carved the rally's rabbit out of a whole needle of rock."""
    layers(5, 5, (0, .5, -.8), 2, 3)
    rod(3.5, 1.2, (0, .3, 4.7), "rock2", "z", sides=14, bevel=.12, segments=1)
    ball(3, (0, 0, 7.2), "rock", 2, scale=(1, .86, 1), shade=(.35, .6))
    ball(2.75, (0, -.5, 11.2), "rock", 2, scale=(1.08, .94, .94), shade=(.4, .66))
    for s in (-1, 1):
        hull([(0, 0, 1.1, .8, 2.4), (2, 0, 1.7, 1, 2.6), (4, 0, 1.4, .8, 2.4), (5, 0, .5, .4, 2)], "rock", 8, at=(s * 1.05, -.2, 13.1), turn=(0, -1.57 + s * .17, 0),
            shade=(.45, .66))
        hull([(1, 0, .6, .3, 2.4), (2.4, 0, .9, .3, 2.4), (4, 0, .6, .3, 2)], "sand", 6, at=(s * 1.05, -.62, 13.1), turn=(0, -1.57 + s * .17, 0))
        ball(.42, (s * 1.05, -2.75, 11.6), "dark", 1)
        ball(.95, (s * .62, -2.6, 10.4), "sand", 1, scale=(1, .7, .8))
        ball(1.15, (s * 1.9, -1.6, 5.5), "rock", 1, scale=(.9, 1.2, .7))
        ball(.95, (s * 2.4, -1.5, 7.6), "rock", 1, scale=(.8, .9, 1.5), turn=(0, s * -.5, 0))
    ball(.36, (0, -3.25, 10.9), "rock2", 1)
    ring(2.2, .42, (0, -.3, 9.1), "rock2", "z", 20, 6)
    finish("stonerabbit.glb", reach=1.8, darkest=.55)


balanced_rock()
ghost_town()
pithead()
wind_pump()
bones()
stone_rabbit()
