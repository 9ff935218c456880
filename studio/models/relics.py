# What the canyon has kept: the bones of somebody very large, and the rally's rabbit in stone. Each stands at its foot, and its front looks at the
# viewer.
# blender -b -P make.py -- relics <output folder>
from settlers import *

FINE = 2 if PLAIN else 3  # how round eyes and ears are
SOFT = 64  # degrees: bones and carved stone have no edges

BONE = dict(shade=(.2, .42))
BEHIND = dict(shade=(.04, .2))  # bones on the far side lie in the shade


def bone(path, r, **kw):
    """Thick at both ends."""
    tube([(*p, r) for p in path], r, "cream", 12, **kw)
    for p in path:
        ball(r * 1.45, p, "cream", 2, soft=True, scale=(1.1, 1, .85), **kw)


def plaster(at, size, turn=0, tilt=0):
    """Somebody has looked after it."""
    for a in (turn - .75, turn + .75):
        box((size, .1, size * .36), at, "pink", .04, segments=1, turn=(tilt, a, 0), shade=(.45, .6))
    if not PLAIN:
        box((size * .34, .14, size * .34), at, "white", .02, segments=1, turn=(tilt, turn, 0))


def spine(way, seed=0):
    """One joint after the other along (x, z, size)."""
    path = [Vector((x, z, r)) for x, z, r in way]
    total = sum((b - a).xy.length for a, b in zip(path, path[1:]))
    done, k = 0, 0
    for a, b in zip(path, path[1:]):
        length = (b - a).xy.length
        while k < total:
            t = (k - done) / length
            if t > 1:
                break
            x, z, r = a.lerp(b, t)
            lean = -math.atan2(b.y - a.y, b.x - a.x)
            ball(r, (x, 0, z), "cream", 2 if r > .3 else 1, soft=True, scale=(.66, 1, .95), turn=(0, lean, 0), **BONE)
            if not PLAIN and r > .3:  # what a back is held by
                hull([(0, 0, r * .62, r * .5, 2), (r * 1.25, 0, r * .3, r * .26, 2)], "cream", 5, at=(x, 0, z), turn=(0, lean - math.pi / 2 - .2, 0), **BONE)
            k += r * 1.08
        done += length


def key(x, z, size):
    """What has wound it up once."""
    rod(.16 * size, 1.2 * size, (x, 0, z + .5 * size), "steel", "z", sides=10)
    for s in (-1, 1):
        ring(.52 * size, .17 * size, (x + s * .55 * size, 0, z + 1.5 * size), "amber", "y", 16, 8)
    rod(.27 * size, .3 * size, (x, 0, z + 1.05 * size), "amber", "z", sides=10)


def bones():
    """It lies where it fell asleep, as long as a train. It must have been a toy: the key is still in its back."""
    if PLAIN:
        tube([(-10, 0, .3, .2), (-6, 0, 2.6, .4), (-2.4, 0, 5.1, .55), (1.6, 0, 5.6, .55), (4.6, 0, 5.1, .5), (6.6, 0, 6.6, .42), (7.8, 0, 8.8, .4)], .5, "cream", **BONE)
    else:
        way = curved([(-10, 0, .1), (-7, 0, 1.9), (-3.6, 0, 4.5), (.2, 0, 5.7), (3.6, 0, 5.1), (5.6, 0, 5.4), (7, 0, 7), (7.9, 0, 9)], 5)
        spine([(x, z, .2 + .42 * math.sin(math.pi * min(max((k + 2) / 26, 0), .62))) for k, (x, _, z) in enumerate(way)])
    for k in range(6):
        x, t = -2.7 + k * 1.28, math.sin(math.pi * (k + 1.2) / 7.6)
        top, wide = 4.55 + 1 * t, 1.1 + 1.25 * t
        for s in (-1, 1):
            if PLAIN and s > 0:
                continue
            way = curved([(x, s * .2, top), (x + .15, s * wide, top - .75), (x + .35, s * wide * 1.12, top - 2.7), (x + .75, s * wide * .7, -.3)], 3)
            tube([(*p, .17 + .14 * math.sin(math.pi * (.25 + .7 * i / len(way)))) for i, p in enumerate(way)], .3, "cream", 9 if s < 0 else 5, **(BONE if s < 0 else BEHIND))
    # Shoulder and hip, and what it stood on
    for x, z, lean in ((3.9, 4.7, .5), (-3.5, 4.1, -.5)):
        ball(.95, (x, -.75, z), "cream", 2, soft=True, scale=(.8, .42, 1.15), turn=(0, lean, 0), **BONE)
    for s in (-1, 1):
        if PLAIN and s > 0:
            continue
        for way, r in (([(4.1, s, 4.1), (5.1, s * 1.5, 2.2)], .34), ([(5.1, s * 1.5, 2.2), (4.7, s * 1.6, -.2)], .27), ([(-3.8, s, 3.6), (-2.9, s * 1.6, 1.9)], .4),
            ([(-2.9, s * 1.6, 1.9), (-4, s * 1.7, -.2)], .3)):
            bone(way, r, **(BONE if s < 0 else BEHIND))
    # The head: it smiles.
    x, z = 8.7, 9.7
    ball(1.45, (x, 0, z), "cream", 3, soft=True, scale=(1.1, .82, .9), shade=(.26, .46))
    ball(1.05, (x + 1.55, 0, z - .42), "cream", 3, soft=True, scale=(1.25, .8, .62), shade=(.26, .46))
    tube(curved([(x - .1, 0, z - 1.05), (x + 1.1, 0, z - 1.62), (x + 2.5, 0, z - 1.3)], 3), .34, "cream", 12, **BONE)
    ball(.52, (x + .15, -1.02, z + .12), "dark", 2, scale=(.95, .5, 1.1))
    ball(.15, (x + .02, -1.3, z + .32), "white", 1)
    ball(.13, (x + 2.35, -.62, z - .22), "dark", 1)
    if not PLAIN:
        for k in range(5):
            rod(.13, .36, (x + .85 + k * .4, -.58 + k * .03, z - 1 + (k == 4) * .08), "white", "z", r2=.03, sides=6, turn=(math.pi, 0, 0))
    plaster((x - .75, -.98, z + .72), .95, .3, .35)
    key(.1, 6.1, 1.25)
    # A splint holds its leg, and two who dig it out are having a look.
    if not PLAIN:
        for z in (2.6, 3.4):
            rod(.44, .22, (4.85 - (z - 2.2) * .45, -1.42 + (z - 2.2) * .25, z), "red", "z", sides=12, turn=(0, -.45, 0))
    drift(11.2, 3.9, .3, -.4, .3, 3)
    drift(2.6, 1.6, .8, -9.2, .2, 5)
    stones((-6.4, -2.6, .7), (7.2, -1.8, .9), (8.4, -1.1, .45), (-8, -1.9, .4), (1.7, -3, .35))
    tufts((-5.2, -2.6), (6.3, -2.3), (-1.2, -3.1), (9, -.6))
    if not PLAIN:
        doll(7.4, -2.4, "teal", .1, hat="rope", waves=True, size=1.1)
        doll(-.6, -2.8, "red", .1, hat="rope", size=1)
    finish("giantbones.glb", reach=1.3, darkest=.64, crease=SOFT)


def inlay(r, z, high, colours, count):
    """Triangles of coloured stone around a step."""
    if PLAIN:
        return
    for k in range(count):
        a = math.pi * (1 + (k + .5) / count)
        slab([(-.5 * high, 0), (.5 * high, 0), (0, high)] if k % 2 else [(-.5 * high, high), (0, 0), (.5 * high, high)], .12, colours[k % len(colours)], 0,
            at=(r * math.cos(a), r * math.sin(a), z), turn=(0, 0, a + math.pi / 2), shade=(.45, .6))


def stone_rabbit():
    """Somebody has carved the rally's rabbit out of a whole needle of rock. The scarf is knitted."""
    light = dict(soft=True, shade=(.34, .52))
    for r, low, high, tones in ((5.2, -1.6, 1.1, (.3, .42)), (4.3, 1, 2.3, (.34, .46)), (3.5, 2.2, 3, (.38, .5))):
        rod(r, high - low, (0, .3, (low + high) / 2), "cream", "z", r2=r * .95, sides=28, bevel=.2, segments=2, shade=tones)
    inlay(4.22, 1.25, .85, ("teal", "white", "house1", "white"), 17)
    ball(2.65, (0, .1, 5.2), "cream", 3, scale=(1.04, .92, 1.02), **light)
    ball(1.85, (0, -1.05, 5), "cream", 3, scale=(.95, .8, 1.1), soft=True, shade=(.5, .62))
    ball(3.05, (0, -.1, 9.7), "cream", 3, scale=(1.1, .95, .92), **light)
    for s in (-1, 1):
        turn = (0, s * .16, 0)
        ball(1, (s * 1.55, .1, 14.1), "cream", FINE, scale=(.92, .62, 2.75), turn=turn, **light)
        ball(.62, (s * 1.57, -.4, 14.1), "house1", 2, scale=(.85, .4, 3.3), turn=turn, shade=(.42, .66))
        ball(.62, (s * 1.28, -2.82, 9.95), "black", FINE, scale=(.82, .42, 1.2), turn=(0, 0, s * .42))
        ball(.2, (s * 1.28 - .2, -3.1, 10.35), "white", 1)
        ball(.5, (s * 2.25, -2.3, 9), "house1", 2, scale=(1, .4, .66), turn=(0, 0, s * .8), shade=(.5, .66))
        ball(.66, (s * .5, -2.92, 8.85), "cream", 2, scale=(1, .62, .8), soft=True, shade=(.54, .66))
        ball(.78, (s * 1.95, -1.5, 5.7), "cream", 2, scale=(.85, 1.1, .7), turn=(0, s * .4, 0), soft=True, shade=(.4, .56))
        ball(1, (s * 1.45, -2.05, 3.35), "cream", 2, scale=(.9, 1.25, .62), soft=True, shade=(.38, .56))
    ball(.36, (0, -3.42, 9.35), "house1", 2, scale=(1.15, .7, .8), shade=(.4, .56))
    if not PLAIN:
        for s in (-.17, .17):
            box((.3, .16, .46), (s, -3.1, 8.28), "white", .05, segments=1)
    # The scarf, and its end in the wind
    ring(2.12, .52, (0, -.1, 7.45), "red", "z", 28, 10, scale=(1, .92, 1), shade=(.34, .62))
    slab([(0, .5), (1.6, .75), (3, .3), (3.1, -.55), (1.7, -.2), (.1, -.5)], .3, "red", .1, 2, at=(1.9, -1.2, 7.1), turn=(0, .45, -.2), shade=(.36, .6))
    if not PLAIN:
        ball(.5, (1.75, -1.6, 7.35), "red", 2, shade=(.4, .62))
        # It is never quite finished.
        plaster((-1.95, -.62, 15.4), 1.05, .2)
        for s in (-.3, .3):
            tube([(-4.35 + s, -2.4, 0), (-2.9 + s, -1.9, 7)], .09, "wood", 6)
        for k in range(9):
            t = (k + .5) / 9
            box((.62, .1, .1), (-4.35 + 1.45 * t, -2.42 + .5 * t, 7 * t), "plank", 0)
        doll(-3.25, -2.3, "blue", 4.9, hat="hazard", waves=True, size=1.15)
    drift(7.6, 4.6, .3, 0, .4, 4)
    stones((5.3, -1.9, 1), (4.4, -2.9, .5), (-5.9, -1.6, .8), (6.4, -1.3, .4))
    tufts((-5.1, -2.6), (3.5, -3.2), (6, -2.2), size=1.3)
    finish("stonerabbit.glb", reach=1.6, darkest=.82, crease=SOFT)


for build in (bones, stone_rabbit):
    build()
