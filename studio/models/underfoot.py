# What grows, lives and lies in the front of the ground, for the script that makes its tiles: in the forest's earth, and on the ledges of the canyon's rock.
from tiles import *
from trackparts import LEDGE, SLABS

FACE = -6.4  # where what lies in the earth comes out of it


def upright(x, z):
    """On any slope."""
    return {"pivot": (x, 0, z), "flags": (0, .5)}


def pebbles(x, z, own):
    """A seam of them, which an old brook has left. They are as warm as the road, and few are grey."""
    for k in range(4 if PLAIN else 9):
        r = own.uniform(.09, .2) * (1.2 if PLAIN else 1)
        place = x + (k - 4) * .27 + own.uniform(-.06, .06), FACE + .06, z + .1 * math.sin(2.1 * k) + own.uniform(-.05, .05)
        colour, light = ("dirt", .42) if k % 3 else ("stone", .5)
        if PLAIN:
            disc(place[0], place[1] - .06, place[2], r, 5, colour, shade=(light, light), pivot=(x, 0, z), **LAYER)
        else:
            ball(r, place, colour, 2 if r > .15 else 1, scale=(1.25, .7, .85), shade=(light - .22, light + .2), pivot=(x, 0, z), **LAYER)


def leaves(x, z, high, colour="leaf2"):
    """Of what grows below them, over the edge of the turf."""
    for lean in (-.7, -.3, .1, .5, .8):
        top = high * (1 - .3 * abs(lean))
        flat([(x - .05, -6.5, z), (x + .05, -6.5, z), (x + .07 + lean * top * .6, -6.52, z + top * .75), (x + lean * top, -6.53, z + top)], colour,
            shade=(.25, .62), **upright(x, z))


def carrot(x, size):
    """Grown from the turf down into the earth."""
    top = -.4
    body = [(.0, .12), (-.06, .2), (-.24, .2), (-.5, .15), (-.78, .08), (-1, .015)]
    tube([(x, FACE - .03, top + z * size, r * size) for z, r in body], .2 * size, "amber", 8, shade=(.34, .62), **upright(x, top))
    if not PLAIN:
        for k, (z, r) in enumerate(((-.3, .1), (-.52, .08), (-.14, .08))):
            side = (-1) ** k * .07 * size
            flat([(x + side - r * size, FACE - .25 * size, top + z * size), (x + side + r * size, FACE - .25 * size, top + z * size),
                (x + side + r * size, FACE - .25 * size, top + (z + .03) * size), (x + side - r * size, FACE - .25 * size, top + (z + .03) * size)], "amber", shade=(.12, .12),
                **upright(x, top))
    if not PLAIN:
        leaves(x, 0, .46 * size)


def radish(x, size):
    top = -.5
    ball(.28 * size, (x, FACE - .02, top - .22 * size), "flowerA", 2, scale=(1, .8, 1.05), shade=(.35, .6), **upright(x, top))
    tube([(x, FACE - .04, top - .44 * size, .09 * size), (x + .03, FACE - .05, top - .66 * size, .04 * size), (x - .04, FACE - .05, top - .95 * size, .01)], .09, "cream", 4,
        **upright(x, top))
    if not PLAIN:
        leaves(x, 0, .36 * size, "leaf")


def worm(x, z, side=1):
    """Looks out of the tunnel that it has dug. side: where it looks, 1 or -1."""
    own = upright(x, z)
    way = [(-1.9, -.3, .1), (-1.45, -.05, .15), (-.9, .08, .17), (-.4, -.08, .18), (.02, -.02, .2)]
    if not PLAIN:
        tube([(x + side * a, FACE + .13, z + b, r) for a, b, r in way], .2, "soil", 8, shade=(.16, .2), **own)
    body = [(-.05, -.05, .12), (.14, .02, .14), (.31, .16, .145), (.38, .36, .14), (.36, .54, .13)]
    tube([(x + side * a, FACE - .1 - .12 * a, z + b, r) for a, b, r in body], .14, "pink", 8, shade=(.32, .6), **own)
    head = x + side * .36, FACE - .17, z + .62
    ball(.19, head, "pink", 2, shade=(.42, .62), **own)
    for s in () if PLAIN else (-.075, .075):
        ball(.062, (head[0] + s + .04 * side, head[1] - .14, head[2] + .05), "white", 1, **own)
        ball(.038, (head[0] + s + .055 * side, head[1] - .19, head[2] + .05), "black", 1, **own)


def lamp(x, d, z, colour="iron"):
    """Hangs from the road's edge."""
    own = upright(x, z)
    rod(.02, .5, (x, -d, z - .25), "dark", "z", sides=4, ends=False, **own)
    rod(.15, .26, (x, -d, z - .62), "lamp", "z", sides=8, **own)
    rod(.2, .1, (x, -d, z - .46), colour, "z", r2=.06, sides=8, **own)
    rod(.17, .05, (x, -d, z - .77), colour, "z", sides=8, **own)


def mole(x, z):
    """Has just dug its way out."""
    own = upright(x, z)
    if not PLAIN:
        tube([(x - .05, FACE + .12, z, .42), (x + .05, FACE + .1, z, .42)], .42, "soil", 12, shade=(.12, .12), **own)
    ball(.33, (x, FACE - .04, z - .04), "bark", 2, scale=(1, .8, .95), shade=(.3, .62), **own)
    ball(.14, (x, FACE - .32, z - .08), "cream", 1, scale=(1.2, .9, .9), shade=(.4, .6), **own)
    ball(.07, (x, FACE - .46, z - .03), "pink", 1, **own)
    for s in (-1, 1):
        ball(.045, (x + .13 * s, FACE - .29, z + .08), "black", 1, **own)
        ball(.11, (x + .27 * s, FACE - .2, z - .3), "pink", 1, scale=(1.1, .7, .8), shade=(.4, .6), **own)


def bone(x, z, lean):
    """Somebody has buried it, and forgotten where."""
    own, (along, up) = upright(x, z), (math.cos(lean), math.sin(lean))
    tube([(x - .34 * along, FACE - .03, z - .34 * up), (x + .34 * along, FACE - .03, z + .34 * up)], .085, "cream", 8, shade=(.38, .6), **own)
    for end in (-1, 1):
        for side in (-1, 1):
            ball(.13, (x + end * .38 * along - side * .1 * up, FACE - .03, z + end * .38 * up + side * .1 * along), "cream", 1 if PLAIN else 2, shade=(.38, .62), **own)


def mushrooms(x, z, own):
    """A few brown ones on a ledge."""
    for right, high in ((-.2, .3), (.08, .46), (.32, .24)):
        rod(.05, high, (x + right, FACE - .06, z + high / 2), "cream", "z", sides=6, ends=False, shade=(.3, .5), **upright(x, z))
        ball(.5 * high, (x + right, FACE - .06, z + high), "plank", 1 if PLAIN else 2, scale=(1, .9, .6), shade=(.3, .66), **upright(x, z))


def rootlets(x, own):
    """Of the grass, below its edge."""
    if PLAIN:
        return
    for k in range(4):
        foot, long, lean = x + .3 * k + own.uniform(-.1, .1), own.uniform(.5, 1.1), own.uniform(-.3, .3)
        tube([(foot + lean * t * t + .05 * math.sin(7 * t + k), FACE - .02, -.35 - long * t, .055 * (1 - .8 * t)) for t in (0, .35, .7, 1)], .055, "bark", 4,
            shade=(.72, .9), pivot=(foot, 0, -.35))


def rocks(x, z, size, side):
    """A large one, upright on any slope, and smaller ones that lean on it. side: where most of them lie, 1 or -1."""
    own = random.Random(x + z)
    others = [(own.uniform(.42, .7), side * own.uniform(1.15, 1.4), own.uniform(-.35, -.1)), (own.uniform(.25, .4), -side * own.uniform(1, 1.2), -.4),
        (own.uniform(.2, .35), side * own.uniform(1.8, 2.2), own.uniform(-.6, -.3))]
    for r, right, up in [(1, 0, 0), *others[:own.choice((1, 2, 3) if not PLAIN else (1,))]]:
        r *= size
        o = cobble(r, (x + right * size, -6.3 + .3 * r, z + up * size), "stone", x + r, shade=(.04, .42), **upright(x, z))
        take_off(o, lambda f: all(v.co.y > .15 * r for v in f.verts))  # in the earth


def ledge(number):
    """Where something stands on top of a course: its distance towards the viewer and its height."""
    row = 2 * number
    return 6.56 + row * LEDGE / 2, -sum(high for high, _ in SLABS[:row]) + .02


def drift(x, number, size=1):
    """A little sand that the wind has left on a ledge."""
    d, z = ledge(number)
    xs = [x + (k / 6 - .5) * 1.7 * size for k in range(0, 7, 3 if PLAIN else 1)]

    def drawn(out, low, tone):
        return [(at, d + out * full, z + .26 * full * low - .08, tone) for at in xs for full in [max(1 - ((at - x) / .85 / size) ** 2, .02) ** .5]]

    surface("sand", (drawn(-.1, 1.1, .5), drawn(.12, .8, .6), drawn(.22, .1, .42), drawn(.12, -.4, .2)), **LAYER)


def globe(x, number, size=1):
    """A round cactus with a flower."""
    d, z = ledge(number)
    ball(.24 * size, (x, -d - .02, z + .2 * size), "cactus", 2, scale=(1, .8, 1), shade=(.3, .72), **upright(x, z))
    ball(.08 * size, (x + .02, -d - .05, z + .45 * size), "flowerA", 1, scale=(1.3, 1, .8), shade=(.5, .7), **upright(x, z))


def agave(x, number, size=1):
    d, z = ledge(number)
    for k, lean in enumerate((-1.1, -.65, -.25, .2, .6, 1.05) if not PLAIN else (-.9, 0, .9)):
        long = (.62 - .12 * abs(lean)) * size
        top = x + long * math.sin(lean), z + long * math.cos(lean)
        across = .085 * size * math.cos(lean), -.085 * size * math.sin(lean)
        middle = x + .45 * long * math.sin(lean), z + .45 * long * math.cos(lean)
        flat([(x, -d - .03 * k, z), (middle[0] + across[0], -d - .04 - .03 * k, middle[1] + across[1]), (top[0], -d - .03 * k, top[1]),
            (middle[0] - across[0], -d - .04 - .03 * k, middle[1] - across[1])], "cactus", shade=(.3, .8), **upright(x, z))


def crystals(x, number, size=1):
    """They have grown out of a ledge."""
    d, z = ledge(number)
    for right, long, lean in ((0, 1, -.06), (.26, .66, .3), (-.27, .74, -.32), (.46, .36, .62), (-.48, .4, -.66))[:3 if PLAIN else 5]:
        foot, long, r = x + right * size, long * size, (.1 + .06 * long) * size
        for start, end, tones, top in ((0, 1, (.2, .8), 0),) if PLAIN else ((0, .74, (.1, .5), r), (.74, 1, (.62, .95), 0)):
            rod(r, (end - start) * long, (foot + (start + end) / 2 * long * math.sin(lean), -d, z - .05 + (start + end) / 2 * long * math.cos(lean)), "purple", "z", r2=top,
                sides=6, ends=False, turn=(0, lean, 0), shade=tones, **upright(x, z))


def lizard(x, z, side=1):
    """Warms itself on the rock. side: where it looks, 1 or -1."""
    face, own = -6.86, upright(x, z)
    tube([(x + side * a, face, z + b, r) for a, b, r in ((-1, .12, .015), (-.72, -.06, .04), (-.42, -.04, .08), (-.1, .03, .125), (.2, .03, .12), (.36, .06, .08))], .125,
        "leaf2", 8, shade=(.3, .6), **own)
    ball(.15, (x + side * .5, face - .02, z + .1), "leaf2", 2, scale=(1.25, .8, .85), shade=(.35, .65), **own)
    ball(.05, (x + side * .56, face - .13, z + .17), "black", 1, **own)
    for a, b in ((-.18, .24), (-.26, -.2), (.28, .3), (.2, -.2)):
        tube([(x + side * a * .8, face, z + .02), (x + side * (a + .02), face, z + b), (x + side * (a + .14), face, z + b * 1.15)], .035, "leaf2", 4, shade=(.3, .5), **own)


def ladder(x, number):
    """From one ledge up to the next."""
    d, z = ledge(number)
    high, own = SLABS[2 * number - 1][0] + SLABS[2 * number - 2][0] + .12, upright(x, z)
    for side in (-.19, .19):
        tube([(x + side - .3, -d - .34, z), (x + side + .02, -d - .06, z + high)], .05, "plank", 4, shade=(.3, .6), **own)
    for k in range(1, 7 if not PLAIN else 5):
        t = k / (7 if not PLAIN else 5)
        box((.4, .05, .07), (x - .3 + .32 * t, -d - .36 + .28 * t, z + high * t), "plank", 0, shade=(.5, .6), **own)
