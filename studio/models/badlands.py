# The land behind the canyon's river, in a few large forms: dunes, shelves of rock, and flowers after the rain. The game bends them onto the land and slants
# them, as it does with the forest's fields.
# blender -b -P badlands.py -- <output folder>
import os, sys
sys.path.append(os.path.dirname(os.path.abspath(__file__)))
from farmland import *

SAND, ROCK = "landCanyon", "mesaCanyon"  # the colours that land and mountains have in each mood
DUNES = .62  # their place in the land's colours


def dune(x, y, wide, deep, high, horns=.5):
    """The wind comes from the left, as the light does: a long bright side, a crest, and a short side in the shade. horns: how far its ends lie ahead."""
    steps, rows = (0, .45, 1) if PLAIN else (0, .3, .6, .85, 1), 5 if PLAIN else 13

    def build(b):
        grid = []
        for k in range(rows):
            t = 2 * k / (rows - 1) - 1
            top, crest = high * (1 - t * t), x + .22 * wide + horns * deep * t * t
            left = crest - .7 * wide * (1 - .55 * t * t)
            row = [(left + s * (crest - left), top * s * s * (3 - 2 * s)) for s in steps] + [(crest + top / .62 + .3, 0)]
            grid.append([b.verts.new((at, y + t * deep / 2, up - (.35 if up == 0 else .1))) for at, up in row])
        for p, q in zip(grid, grid[1:]):
            for i in range(len(p) - 1):
                b.faces.new((p[i], p[i + 1], q[i + 1], q[i]))
        b.normal_update()
    part(mesh(build), SAND, shade=(DUNES, DUNES))


def shelf(x, y, wide, deep, foot, top, seed, tones=(.3, .1)):
    """A step of rock with a flat top, on which sand lies. tones: of its side and its edge."""
    own, sides = random.Random(seed), 9 if PLAIN else 16
    turns = [(k * 2 * math.pi / sides, own.uniform(.82, 1.12)) for k in range(sides)]

    def outline(share):
        return [(x + share * r * wide / 2 * math.copysign(abs(math.cos(a)) ** .7, math.cos(a)), y + share * r * deep / 2 * math.sin(a)) for a, r in turns]

    def side(b):
        tone = b.verts.layers.float.new("tone")
        rows = [[b.verts.new((*p, z)) for p in outline(share)] for share, z in ((1.08, foot), (1, foot + .72 * (top - foot)), (.97, top))]
        for row, own_tone in zip(rows, (tones[0], tones[0], tones[1])):
            for v in row:
                v[tone] = own_tone
        for p, q in zip(rows, rows[1:]):
            for k in range(sides):
                b.faces.new((p[k - 1], p[k], q[k], q[k - 1]))
    part(mesh(side), ROCK)
    part(mesh(lambda b: b.faces.new([b.verts.new((*p, top)) for p in outline(.97)])), ROCK, shade=(.5, .5))


def pillar(x, y, foot, high, seed):
    """What rain has left of a higher shelf, with its cap."""
    sides = fewer(9, 6)
    rod(.85, high, (x, y, foot + high / 2), ROCK, "z", r2=.62, sides=sides, shade=(.3, .1))
    boulder(1.35, (x + .1, y, foot + high + .3), ROCK, seed, flat=.55, bevel=0, shade=(.5, .5))


def shrub(x, y, r, colour="cactus"):
    upright(ball(r, (x, y, .35 * r), colour, 1, soft=True, scale=(1.3, 1, .85), shade=(.25, .75)))


def lone_dune():
    dune(-2, 0, 30, 13, 4.6)
    dune(9, -4.5, 13, 5, 1.8)


def dunes():
    dune(-7, 2.5, 22, 9, 3.4)
    dune(7, -2, 22, 9, 3.8)


def shelves():
    shelf(0, .4, 29, 11.5, -1.5, 2.5, 1)
    shelf(-3.5, 1, 18, 7.4, 2.3, 4.4, 2)
    shelf(-6.4, 1.3, 8.5, 4, 4.2, 6.2, 3)
    pillar(6.4, .4, 2.4, 3.4, 4)
    pillar(9.2, -.6, 2.4, 1.9, 6)
    shrub(13, -4.6, 1.9)
    shrub(10.6, -5.6, 1.2)


def steps():
    shelf(3, 0, 24, 12, -1.5, 2.2, 5)
    shelf(6, .8, 14, 7.6, 2, 4, 6)
    boulder(1.5, (-10.6, -2.6, .4), ROCK, 3, flat=.75, bevel=0, shade=(.28, .12))
    boulder(.8, (-12.6, -3.4, .2), ROCK, 5, flat=.75, bevel=0, shade=(.28, .12))
    shrub(-7.4, -4.6, 1.9)
    shrub(-5, -5.4, 1.2)


def bloom():
    """After the rain: low bushes so full of flowers that one sees no leaf, and so close that they lie on the sand like a drift."""
    for middle, up, wide, deep, count, colour in ((-5, .8, 9, 3.6, 15, "pink"), (8.8, -2.2, 4.6, 2, 7, "crop")):
        for k in range(0, count, 2 if PLAIN else 1):
            a, out = 2.4 * k, ((k + .3) / count) ** .5
            r = 2.3 - 1.1 * out
            upright(ball(r, (middle + wide * out * math.cos(a), up + deep * out * math.sin(a), 0), colour, 1, soft=True, scale=(1.7, 1, .55), shade=(.3, .62)))
    shrub(2.6, -4.6, 1.7)
    shrub(14.4, 2, 1.9)


def riverbed():
    """Dry since spring, but green along its banks."""
    middle = lambda x: 2.4 * math.sin(.22 * x + .6)
    steps = range(5 if PLAIN else 11)
    xs = [-14 + 28 * k / steps[-1] for k in steps]
    for wide, z, tone in ((2.5, .16, .13), (1.5, .3, .02)):
        def build(b):
            rows = [[b.verts.new((x, middle(x) + side * wide * (1 - (x / 14.4) ** 4), z)) for side in (-1, 1)] for x in xs]
            for p, q in zip(rows, rows[1:]):
                b.faces.new((p[0], q[0], q[1], p[1]))
        part(mesh(build), "sand", shade=(tone + .2, tone + .2))
    for x, side, r in ((-11, 1, 1.8), (-8.4, 1, 1.2), (-1, 1, 2), (1.8, 1, 1.3), (6.5, -1, 1.5), (11, 1, 1.7)):
        shrub(x, middle(x) + 3.3 * side, r)
    for x in (-5.4, 1.6, 9.4):
        upright(cobble(.8, (x, middle(x) - .6, .4), "sand", x, shade=(.2, .6)))


if __name__ == "__main__":
    for make in (lone_dune, dunes, shelves, steps, bloom, riverbed):
        make()
        finish(f"land_{make.__name__.replace('_', '')}.glb", reach=1.6, rays=24, darkest=.6, stands=True, pixels=12, crease=24,
            turned=lambda n: Vector((1.7 * n.x, n.y, n.z)))  # as the land itself: even low dunes have a light and a shaded side
