# What obstacles say, the same in all worlds: a gold pin turns, eyes move by themselves, plasters break, a purple pad wants to be pressed.
# (The yellow rim of a floor that gives way is in words.py.) Places are (x, d, z): forwards, towards the viewer, up.
from words import *


def pin(x, d, z, r=.42, depth=.2):
    """Something turns around here: a golden nut in a bearing with a golden rim."""
    rod(r, depth, (x, -d, z), "gold", "y", sides=20, bevel=min(.05, r * .12))
    rod(r * .78, depth + .05, (x, -d, z), pick("wood", "iron", "teal"), "y", sides=6 if PLAIN else 16)
    if PLAIN:
        return
    rod(r * .36, depth + .2, (x, -d, z), "gold", "y", sides=6, bevel=.04)
    for k in range(6):
        a = k * math.pi / 3 + .5
        ball(r * .08, (x + r * .58 * math.cos(a), -d - (depth / 2 + .03), z + r * .58 * math.sin(a)), "gold", 1)


def eyes(x, d, z, size=1, mood="awake", brow="tail"):
    """asleep: it waits. awake: it comes; red brows hurt. calm: it moves and is harmless. dizzy: it is done."""
    for side in (-1, 1):
        px = x + side * .46 * size
        if mood == "asleep":
            ball(.42 * size, (px, -d, z), pick("sand", "sand", "kerb"), 2, scale=(1, .4, 1), shade=(.4, .62))
            tube([(px + .3 * size * math.cos(a), -d - .19 * size, z - .02 * size + .2 * size * math.sin(a))
                for a in (math.pi + i * math.pi / 6 for i in range(7))], .055 * size, "black", 4)
            continue
        ball(.44 * size, (px, -d, z), "white", 3, scale=(1, .45, 1), shade=(.5, .5))
        if mood == "dizzy":
            for t in (.785, -.785):
                box((.5 * size, .06 * size, .1 * size), (px, -d - .2 * size, z), "black", 0, turn=(0, t, 0))
            continue
        ball(.23 * size, (px - .1 * size * (1 if mood == "awake" else side), -d - .14 * size, z - .06 * size), "black", 2, scale=(1, .5, 1))
        ball(.07 * size, (px - .18 * size, -d - .25 * size, z + .05 * size), "white", 1)
        if mood == "awake":
            box((.86 * size, .2 * size, .24 * size), (px + .02 * side * size, -d - .12 * size, z + .36 * size), brow, .07 * size,
                turn=(0, side * -.42, 0), shade=(.5, .5))


def wall_face(z):
    """Of a wall that nobody gets past: it looks down at the driver, and to where the camera is. Its eyes stay white on the ghost's lane, too."""
    for y in (-.66, .66):
        for part_of_eye in (ball(.62, (-.02, y, z), "flowerB", 3, scale=(.5, 1, 1.2)), ball(.3, (-.27, y - .14, z - .3), "black", 2, scale=(.4, 1, 1.15))):
            take_off(part_of_eye, lambda f: f.normal.x > .2)
    tube([(-.05, d, z - 1.55 + .32 * d * d) for d in (-.9, -.6, -.3, 0, .3, .6, .9)], .1, "black", 6)


def plasters(x, d, z, size=1, axis="y", torn=0):
    """Two, crossed: this breaks. torn: only the first or second is left. axis "x": on the face towards the driver."""
    before = built()
    for k, t in enumerate((.72, -.72)):
        if torn and k != torn - 1:
            continue
        box((1.5 * size, .07, .36 * size), (0, -.01 * k, 0), "cream", .035, segments=2, turn=(0, t, 0), shade=(.55, .55))
        if not torn:
            for e in (-.5, -.36, .36, .5):
                for f in (-.07, .07):
                    box((.045 * size, .08, .045 * size), (e * size * math.cos(t) + f * size * math.sin(t), -.012 - .01 * k,
                        -e * size * math.sin(t) + f * size * math.cos(t)), "wood", 0)
    if not torn:
        box((.36 * size, .1, .36 * size), (0, -.02, 0), "pink", .03, segments=1, turn=(0, .72, 0))
    turn = Matrix.Rotation(-math.pi / 2 if axis == "x" else 0, 4, "Z")
    for o in built() - before:
        o.matrix_basis = Matrix.Translation((x, -d, z)) @ turn @ o.matrix_basis


def arrow(x, d, z, size, colour="white", turn=0, depth=.08):
    """Points down, or turned."""
    slab([(-.14, .5), (.14, .5), (.14, 0), (.42, 0), (0, -.5), (-.42, 0), (-.14, 0)], depth, colour, 0, at=(x, -d, z), turn=(0, turn, 0),
        scale=(size, 1, size), shade=(.55, .55))
