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


def meadow(width=15, depth=9):
    """A knoll with wild flowers, for what stands outside of towns."""
    count, own = fewer(28, 12), random.Random(3)
    turns = [2 * math.pi * k / count for k in range(count)]
    waves = [1 + .05 * math.sin(3 * a) + .03 * math.sin(5 * a + 1) for a in turns]

    def build(b):
        rows = [[b.verts.new((wave * (width / 2 + out) * math.cos(a), wave * (depth / 2 + .7 * out) * math.sin(a), z)) for a, wave in zip(turns, waves)]
            for out, z in ((0, GROUND), (.5, GROUND - .14), (1.3, GROUND - .6), (2.6, -4))[::3 if PLAIN else 1]]
        b.faces.new(rows[0])
        weave(b, rows, inwards=True)
        bmesh.ops.recalc_face_normals(b, faces=b.faces)
    part(mesh(build), "grass", shade=(.42, .56))
    if PLAIN:
        return
    for k in range(26):
        a, out = own.uniform(math.pi, 2 * math.pi), own.uniform(.82, 1)
        ball(.12, (out * width / 2 * math.cos(a), out * depth / 2 * math.sin(a), GROUND + .1), ("flowerA", "white", "yellow")[k % 3], 1)
    for x, y, size in ((-.46, -.32, .7), (-.52, -.1, 1), (.5, -.22, .85), (.44, -.38, .5)):
        ball(size, (x * width, y * depth, GROUND + .2 * size), "leaf" if size > .8 else "leaf2", 2, rough=.15, soft=True, scale=(1.2, .9, .85), shade=(.2, .8))
    for x, size in ((-5.6, .5), (-4.9, .32), (5.8, .42)):
        cobble(size, (x, -depth / 2 - .2, GROUND - .1), "stone", x, shade=(.3, .62))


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


def bunting(a, b, sag=.9, flags=7, is_large=False):
    """Pennants on a string between two points. Plain machines have neither: without the pennants, the string looks like a scratch.
    is_large: one sees it from so far away that the plain sister has the pennants too."""
    colours = ("red", "yellow", "teal", "white", "purple")
    at = lambda t: tuple(p + (q - p) * t for p, q in zip(a[:2], b[:2])) + (a[2] + (b[2] - a[2]) * t - 4 * sag * t * (1 - t),)
    if PLAIN:
        for first, colour in enumerate(colours[:2] if is_large else ()):
            places = [at((k + .5) / flags) for k in range(first, flags, 2)]
            part(mesh(lambda m: [m.faces.new([m.verts.new((x + dx, y, z + dz)) for dx, dz in ((-.3, 0), (0, -.7), (.3, 0))]) for x, y, z in places]), colour,
                shade=(.5, .6))
        return
    tube([at(i / 6) for i in range(7)], .035, "white", 4)
    for k in range(flags):
        x, y, z = at((k + .5) / flags)
        slab([(-.22, 0), (.22, 0), (0, -.55)], .04, colours[k % 5], 0, at=(x, y - .02, z))
