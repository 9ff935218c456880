# What one sees into from outside: burrows in the forest's earth. And what lies there: toys, roots, bones. The ground's front is at y = 0.
# blender -b -P make.py -- burrows <output folder>
from kit import *
from caves import behind, look_at, sitter

DEEP = .65


def den(half, high, colour, r=.17, **kw):
    """A hollow with a lit back and a rim of bark."""
    sides = fewer(24, 14, .6)
    turns = [2 * math.pi * k / sides for k in range(sides)]
    rim = [(half * math.copysign(abs(math.cos(a)) ** .8, math.cos(a)), high * math.copysign(abs(math.sin(a)) ** .8, math.sin(a))) for a in turns]
    back = behind(rim, DEEP)

    def shell(b):
        front, end = ([b.verts.new((x, y, z)) for x, z in points] for y, points in ((-.02, rim), (DEEP, back)))
        weave(b, (front, end), inwards=True)
        look_at(b, (0, 0, 0))
    part(mesh(shell), "dirt", shade=(.5, .2))
    flat([(x, DEEP, z) for x, z in back], colour, **kw)
    if PLAIN:  # flat, as a pipe would have too few corners
        def border(b):
            inner, outer = ([b.verts.new((x * (1 + side * r / half), -.1, z * (1 + side * r / high))) for x, z in rim] for side in (-1, 1))
            weave(b, (inner, outer))
            look_at(b, (0, -9, 0))
        part(mesh(border), "bark", shade=(.3, .55))
        return
    tube([(x, -.06 + .04 * math.sin(3 * a), z) for a, (x, z) in zip(turns + turns[:1], rim + rim[:1])], r, "bark", 8, shade=(.3, .55))


def lampshade(x, z, drop=.35):
    rod(.015, drop, (x, .26, z + drop / 2), "dark", "z", sides=4, ends=False)
    rod(.22, .2, (x, .26, z - .05), "red", "z", r2=.07, sides=10)
    ball(.09, (x, .24, z - .16), "lamp", 1)


def sleeper(x, z):
    """A rabbit in its bed."""
    box((1.25, .34, .16), (x, .3, z), "wood", .03, segments=1, shade=(.4, .6))
    for s, high in ((-.6, .62), (.6, .42)):
        box((.09, .36, high), (x + s, .3, z + .12), "wood", .03, segments=1, shade=(.4, .65))
    box((1.1, .34, .14), (x, .29, z + .15), "cream", .05, segments=1)
    ball(.36, (x + .18, .28, z + .24), "blue", 2, scale=(1.15, .5, .55), shade=(.45, .65))
    ball(.17, (x - .36, .22, z + .34), "white", 2)
    for s in (-.05, .1):
        ball(.06, (x - .42 + s, .22, z + .55), "white", 1, scale=(.8, .6, 2.4))
    ball(.02, (x - .3, .07, z + .34), "pink", 1)


def burrow():
    den(1.95, 1.02, "house2", shade=(.22, .5))
    slab([(-.5, -.95), (.7, -.95), (1.6, -.64), (-1.38, -.64)], .4, "plank", .04, 1, y=.3, shade=(.4, .6))
    sleeper(-.6, -.44)
    lampshade(.15, .5)
    box((.62, .2, .07), (.95, .32, .12), "wood", .02, segments=1)
    for k, colour in enumerate(("red", "teal", "yellow", "purple", "blue")):  # books
        box((.08, .16, .28 + .05 * (k % 2)), (.74 + k * .1, .32, .3), colour, 0)
    box((.5, .3, .06), (.8, .28, -.2), "wood", .02, segments=1)
    for s in (-.18, .18):
        box((.06, .2, .38), (.8 + s, .28, -.42), "wood", 0)
    rod(.07, .12, (.74, .22, -.1), "red", "z", sides=8)
    slab([(.42, 0), (-.42, 0), (-.42, .62), (-.2, .92), (.2, .92), (.42, .62)], .12, "pine", .04, 1, at=(1.5, .34, -.62), shade=(.4, .6))
    rod(.14, .16, (1.5, .32, 0), "lamp", "y", sides=12)
    finish("burrow_home.glb", reach=.5, darkest=.62, faces=True)


def pantry():
    den(1.35, .8, "amber", .14, shade=(.1, .35))
    for z in (-.55, -.02):
        box((2.1, .34, .08), (0, .3, z), "wood", .02, segments=1, shade=(.4, .6))
    for k in range(6):
        x = -.82 + k * .32
        rod(.1, .42, (x, .26, -.3), "hazard", "z", r2=.025, sides=8, turn=(math.pi, 0, 0))
        ball(.07, (x, .26, -.07), "leaf2", 1, scale=(1, 1, 1.4))
    for k in range(5):
        x = -.7 + k * .34
        ball(.13, (x, .26, .14), "wood", 2)
        ball(.14, (x, .26, .2), "bark", 2, scale=(1, 1, .6))
    lampshade(.85, .42, .2)
    finish("burrow_pantry.glb", reach=.5, darkest=.62, faces=True)


def tea():
    """Two friends share a cake."""
    den(1.85, 1.02, "house2", shade=(.22, .5))
    slab([(-.5, -.95), (.6, -.95), (1.5, -.66), (-1.3, -.66)], .4, "plank", .04, 1, y=.3, shade=(.4, .6))
    sitter(-.86, .34, "wood", -.66, .88)
    sitter(1.02, .34, "pink", -.66, .88, is_pig=True)
    rod(.62, .09, (0, .3, -.14), "wood", "z", sides=14, scale=(1, .5, 1))
    rod(.07, .5, (0, .3, -.42), "wood", "z", sides=6)
    rod(.3, .2, (0, .26, .02), "cream", "z", sides=14, scale=(1, .6, 1))
    rod(.32, .09, (0, .26, .15), "red", "z", sides=14, scale=(1, .6, 1))
    rod(.035, .2, (0, .26, .28), "white", "z", sides=6)
    ball(.06, (0, .26, .43), "hazard", 1, scale=(1, 1, 1.6))
    lampshade(0, .72, .2)
    finish("burrow_tea.glb", reach=.5, darkest=.62, faces=True)


def floorboards(half=1.3):
    slab([(-.4 * half, -.95), (.45 * half, -.95), (1.15 * half, -.66), (-half, -.66)], .4, "plank", .04, 1, y=.3, shade=(.4, .6))


def bath():
    """A pig in a tub full of foam."""
    den(1.8, 1.02, "house3", shade=(.2, .48))
    floorboards()
    sitter(-.2, .42, "pink", -.5, .95, is_pig=True)
    slab([(-.66, -.6), (.66, -.6), (.86, -.08), (-.86, -.08)], .5, "cream", .09, 2, at=(0, .24, 0), shade=(.5, .72))
    tube([(-.94, -.02, -.06), (.94, -.02, -.06)], .075, "white", 8)
    for x in (-.5, .5):
        ball(.09, (x, .1, -.64), "gold", 1)
    for k in range(8):
        ball(.13 + .05 * (k % 3 == 1), (-.72 + k * .21, .1 - .06 * (k % 2), .05 + .05 * (k % 2)), "white", 1 if PLAIN else 2)
    ball(.14, (.62, 0, .2), "yellow", 2, scale=(1.3, 1, .85))
    ball(.1, (.74, -.02, .36), "yellow", 2)
    ball(.035, (.85, -.06, .34), "hazard", 1)
    rod(.28, .06, (1.12, .56, .36), "windowLit", "y", sides=16)
    box((.3, .05, .5), (-1.28, .36, .02), "red", .03, segments=1, shade=(.4, .65))
    lampshade(.45, .74, .2)
    finish("burrow_bath.glb", reach=.5, darkest=.62, faces=True)


def roots():
    """Of an old tree: a few thick ones that part on their way down."""
    own, steps = random.Random(5), 4 if PLAIN else 8
    for x, lean, long, r in ((-.5, -1.5, 1.5, .17), (-.1, -.35, 2.3, .2), (.35, .75, 1.7, .16), (.6, 2, 1.1, .13)):
        sway = own.uniform(0, 6)

        def at(t):
            return x + lean * t ** 1.3 + .12 * math.sin(5 * t + sway), -.05 - .05 * math.sin(4 * t), .3 - long * t

        tube([(*at(t), r * (1 - .85 * t)) for t in (i / steps for i in range(steps + 1))], r, "bark", 8, shade=(.32, .62))
        for start, side in ((.35, 1), (.6, -1)):
            (left, y, top), out = at(start), side * own.uniform(.5, .8)
            tube([(left + out * t, y, top - .6 * long * (1 - start) * t ** 1.5, .5 * r * (1 - .8 * t)) for t in (0, .4, .7, 1)], r, "bark", 6,
                shade=(.32, .62))
    finish("buried_roots.glb", reach=.4, darkest=.6, faces=True)


def duck():
    """Somebody's, from a bath. It looks to where the camera is, and is long, as one sees the ground from that side."""
    ball(.66, (.2, -.02, 0), "yellow", 3, scale=(1.8, .6, .8))
    slab([(1, .1), (.7, -.1), (1.4, .42)], .3, "yellow", .06, 1, at=(0, -.1, .1))
    ball(.52, (-.5, -.2, .66), "yellow", 3, scale=(1.3, .9, 1))
    slab([(0, -.13), (-.5, -.04), (-.48, .06), (0, .15)], .5, "tail", .05, 1, at=(-.98, -.36, .56))
    for x, y in ((-.98, -.46), (-.4, -.64)):
        ball(.13, (x, y, .84), "black", 2, scale=(1, .6, 1.2))
    ball(.3, (.35, -.38, .04), "hazard", 2, scale=(1.7, .4, .7))
    finish("buried_duck.glb", reach=.4, darkest=.8, faces=True)


def dinosaur():
    """A skull and what belongs to it."""
    bone = {"shade": (.42, .58)}
    ball(.62, (0, -.02, .1), "cream", 3, scale=(1.1, .5, .85), **bone)
    box((1, .34, .34), (.8, -.05, -.05), "cream", .14, segments=2, **bone)
    box((1.2, .3, .2), (.62, -.05, -.42), "cream", .08, turn=(0, .12, 0), **bone)
    ball(.17, (.12, -.3, .2), "bark", 2, scale=(1, .5, 1))
    ball(.08, (1.1, -.22, .06), "bark", 1, scale=(1.3, .5, 1))
    for k in range(7):
        rod(.05, .16, (.42 + k * .13, -.2, -.28), "white", "z", r2=0, sides=5, ends=False, turn=(math.pi, 0, 0))
    for k in range(11):  # back and ribs
        x, z = -.7 - k * .42, .12 + .25 * math.sin(k * .5)
        ball(.15, (x, -.05, z), "cream", 1, scale=(1, .7, 1), **bone)
        if 1 < k < 8:
            long = 1.15 - .12 * abs(k - 4)
            tube([(x, -.06, z), (x - .16, -.16, z - long * .35), (x - .1, -.16, z - long * .75), (x + .1, -.1, z - long)], .06, "cream", 6, **bone)
    finish("buried_dinosaur.glb", reach=.4, darkest=.6, faces=True)


burrow()
pantry()
tea()
bath()
roots()
duck()
dinosaur()
