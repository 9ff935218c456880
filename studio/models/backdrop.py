# What stands behind the track shares this: the ground of squares and parks, trees, the toy people who spend the day there, and plain
# sisters that are plainer than those of what one drives past.
import kit
from kit import *

GROUND = .2  # the top of a square; it reaches below the land, which may slope under it


def finish(name, smallest=.45, **kw):
    """From so far away nobody misses the round edges and small parts."""
    sharpen()
    kit.finish(name, smallest=smallest, **kw)


def square(width=15, depth=9, lawn="grass"):
    """Lawns with a hedge on both sides of a paved middle."""
    box((width, depth, 2), (0, 0, GROUND - 1), "kerb", .1, segments=1, shade=(.4, .56))
    for s in (-1, 1):
        x = s * (width / 2 - 2.3)
        box((4, depth - .8, .24), (x, 0, GROUND + .04), lawn, .08, segments=1, shade=(.5, .6))
        box((3.8, .6, .8), (x, -depth / 2 + .8, GROUND + .4), "leaf", .2, segments=2, shade=(.35, .7))


def tree(x, y, size=1, seed=0):
    rod(.17 * size, 1.7 * size, (x, y, GROUND + .8 * size), "bark", "z", r2=.12 * size, sides=7, ends=False, shade=(.35, .6))
    for i, (dx, dy, z, r) in enumerate(((0, 0, 2.5, 1.1), (.7, -.3, 2, .75), (-.75, -.1, 2.1, .78), (.1, .1, 3.3, .75))):
        ball(r * size, (x + dx * size, y + dy * size, GROUND + z * size), "leaf2" if (i + seed) % 3 == 1 else "leaf", 2, rough=.2, seed=i + seed, soft=True,
            scale=(1, 1, .9), shade=(.15, .84))


def doll(x, y, colour, z=GROUND, size=1, hat=None, waves=False):
    """A toy person, turned of wood."""
    rod(.34 * size, 1.05 * size, (x, y, z + .52 * size), colour, "z", r2=.2 * size, sides=12, bevel=.03, segments=1, shade=(.4, .62))
    ball(.27 * size, (x, y, z + 1.25 * size), "cream", 2, soft=True, shade=(.45, .62))
    for s in (-1, 1):
        up = waves and s > 0
        tube([(x + s * .2 * size, y, z + .88 * size), (x + s * .52 * size, y - .1 * size, z + (1.4 if up else .55) * size)], .08 * size, colour, 5)
    if hat:
        rod(.29 * size, .22 * size, (x, y, z + 1.46 * size), hat, "z", r2=.14 * size, sides=10)


def bench(x, y, turn=0):
    for dz, dy in ((.5, 0), (.85, .3)):
        box((1.9, .42 if dy == 0 else .1, .1 if dy == 0 else .45), (x, y + dy, GROUND + dz), "plank", .02, segments=1)
    for s in (-.75, .75):
        box((.12, .4, .5), (x + s, y, GROUND + .25), "dark", 0)


def bunting(a, b, sag=.9, flags=7):
    """Pennants on a string between two points. Plain machines have neither: without the pennants, the string looks like a scratch."""
    if PLAIN:
        return
    colours = ("red", "yellow", "teal", "white", "purple")
    at = lambda t: tuple(p + (q - p) * t for p, q in zip(a[:2], b[:2])) + (a[2] + (b[2] - a[2]) * t - 4 * sag * t * (1 - t),)
    tube([at(i / 6) for i in range(7)], .035, "white", 4)
    for k in range(flags):
        x, y, z = at((k + .5) / flags)
        slab([(-.22, 0), (.22, 0), (0, -.55)], .04, colours[k % 5], 0, at=(x, y - .02, z))
