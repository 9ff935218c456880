# Mountains for the horizon, one unit high: peaks with true ridges for the forest, tables, needles and an arch for the canyon.
# blender -b -P mountains.py -- <output folder>
import os, sys
sys.path.append(os.path.dirname(os.path.abspath(__file__)))
from kit import *


def shell(rows, colour, tone, is_free=False):
    """Faces between rings of points, from foot to top. tone(row, place) is the height in the colour's ramp. is_free: it has no foot."""
    def build(b):
        layer = b.verts.layers.float.new("tone")
        grid = [[b.verts.new(p) for p in row] for row in rows]
        for j, row in enumerate(grid):
            for i, v in enumerate(row):
                v[layer] = min(max(tone(j, i), .01), .99)
        count = len(rows[0])
        for p, q in zip(grid, grid[1:]):
            for i in range(count):
                b.faces.new((p[i], p[(i + 1) % count], q[(i + 1) % count], q[i]))
        b.faces.new(grid[-1])
        if is_free:
            b.faces.new(grid[0])
            bmesh.ops.recalc_face_normals(b, faces=b.faces)
    part(mesh(build), colour)


def cone(seed, at, high, reach, ridges):
    """Its spokes are ridges, full out, and gullies, which are steeper."""
    rnd, rings = random.Random(seed), 2 if PLAIN else 5
    count = 2 * (max(4, ridges - 2) if PLAIN else ridges)
    ways = [(2 * math.pi * (i + rnd.uniform(-.28, .28)) / count, rnd.uniform(-.25, .25), rnd.uniform(1.25, 1.6) if i % 2 else rnd.uniform(.82, 1.05))
        for i in range(count)]
    rows = []
    for j in range(rings, -1, -1):
        t = max(j / rings, .02) ** 1.15
        row = []
        for i, (angle, bend, steep) in enumerate(ways):
            far, a = reach * t * (1 + (rnd.uniform(-.07, .07) if j else 0)), angle + bend * t
            z = high * (1 - min(1.25, steep * t ** .86)) if j else high
            if 0 < j < rings and not i % 2:
                z += high * rnd.uniform(-.03, .06)
            row.append((at[0] + far * math.cos(a), at[1] + far * math.sin(a), max(z, -.3)))
        rows.append(row)
    shift = [[rnd.uniform(-.09, .09) for _ in ways] for _ in rows]  # nowhere is the edge of the snow level
    shell(rows, "peakForest", lambda j, i: rows[j][i][2] + (shift[j][i] + (-.02 if i % 2 else .03) if j < rings else 0))


def peak(name, *cones):
    for data in cones[:3 if PLAIN else None]:
        cone(*data)
    finish(name, reach=.3, darkest=.68, rays=60, smallest=0, crease=12, foot=.115, pixels=175)


def table(seed, at, high, reach, sides, steps, wide=1):
    """Rock in steps: (height, width, how much the wall's buttresses stand out)."""
    rnd = random.Random(seed)
    sides = max(8, sides // 2) if PLAIN else sides
    ways = [(2 * math.pi * (i + rnd.uniform(-.25, .25)) / sides, rnd.choice((1, .9, .97, .84)) * rnd.uniform(.95, 1.06)) for i in range(sides)]
    rows = [[(at[0] + wide * reach * width * (1 + (out - 1) * rough) * math.cos(a), at[1] + reach * width * (1 + (out - 1) * rough) * math.sin(a), high * z)
        for a, out in ways] for z, width, rough in steps]
    shell(rows, "mesaCanyon", lambda j, i: .97 if j == len(rows) - 1 else rows[j][i][2])


# Talus, cliff, ledge, cliff, ledge, cliff, rounded edge
STEPS = ((-.15, 1.75, .5), (.22, 1.25, .9), (.48, 1.12, 1), (.5, .96, 1), (.97, .76, 1), (1, .7, 1)) if PLAIN else (
    (-.15, 1.75, .5), (.22, 1.28, .8), (.25, 1.2, 1), (.47, 1.12, 1), (.5, .98, 1), (.74, .9, 1), (.77, .78, 1), (.97, .72, 1), (1, .68, .9))
NEEDLE = ((-.15, 2.6, .5), (.2, 1.5, .8), (.24, 1.05, 1), (.6, .9, 1), (.63, .72, 1), (.9, .66, 1), (.93, .8, 1), (1, .55, 1))


def tables(name, *parts):
    for data in parts:
        table(*data)
    finish(name, reach=.25, darkest=.72, rays=60, smallest=0, crease=24, foot=-.15, pixels=165)


def rock_arch():
    """A band of rock over two feet."""
    rnd, count, sides = random.Random(5), 8 if PLAIN else 16, 6
    rows = []
    for i in range(count + 1):
        a = math.pi * i / count
        x, z, up = -math.cos(a) * .78, math.sin(a) ** .8 * .62, (-math.cos(a), math.sin(a))
        fat = .2 + .16 * math.cos(a) ** 2 + rnd.uniform(-.02, .02)
        ring = [math.pi / 6 + 2 * math.pi * k / sides for k in range(sides)]
        rows.append([(x + up[0] * fat * math.cos(t), .24 * math.sin(t), max(-.1, z + up[1] * fat * math.cos(t) + .05)) for t in ring])
    shell(rows, "mesaCanyon", lambda j, i: rows[j][i][2] * 1.1 + .05, is_free=True)
    tables("rockarch.glb", (33, (-1.15, 0), .8, .4, 14, STEPS), (35, (1.1, 0), .66, .42, 14, STEPS))


peak("peak_a.glb", (3, (0, 0), 1, 1.35, 7), (5, (.95, .1), .62, .95, 6), (8, (-.85, -.15), .5, .9, 6), (9, (-.45, .35), .74, .9, 5))
peak("peak_b.glb", (14, (0, 0), 1, 1.1, 6), (15, (.62, 0), .78, .9, 6), (18, (-.9, .1), .58, .95, 6), (19, (1.3, -.2), .42, .8, 5))
peak("peak_c.glb", (24, (0, 0), .8, 1.2, 7), (25, (-.7, .1), 1, 1.15, 7), (28, (.9, -.1), .6, 1, 6), (29, (-1.5, 0), .5, .8, 5))
tables("mesa_a.glb", (3, (0, 0), 1, 1, 26, STEPS, 1.5), (4, (2.3, -.2), .62, .62, 18, STEPS, 1.2))
tables("mesa_b.glb", (13, (-.55, 0), .86, .62, 20, STEPS, 1.1), (14, (.95, .15), 1, .55, 18, STEPS), (17, (-1.9, 0), .45, .5, 14, STEPS))
tables("needles.glb", (23, (0, 0), 1, .26, 14, NEEDLE), (24, (.62, .1), .72, .22, 12, NEEDLE), (29, (-.75, .2), .52, .24, 12, NEEDLE))
rock_arch()
