# The land behind the canyon's river: great dunes, one unit high. Races set them up in rows that overlap, like the mountains behind them.
# blender -b -P make.py -- badlands <output folder>
from kit import *

SAND = "landCanyon"  # the colours that land has in each mood. Its upper half belongs to the dunes: for each row a sunny side and one in the shade
ROWS = ((.52, .60, .65, .68), (.72, .77, .81, .84), (.87, .91, .95, .98))  # foot and crest in the sun, then in the shade
ROOT = -.3


def curve(points, t):
    """A smooth line through points that are given from the top down."""
    at = t * (len(points) - 1)
    i = min(int(at), len(points) - 2)
    p = [Vector(points[max(0, min(k, len(points) - 1))]) for k in range(i - 1, i + 3)]
    u = at - i
    return .5 * (2 * p[1] + (p[2] - p[0]) * u + (2 * p[0] - 5 * p[1] + 4 * p[2] - p[3]) * u * u + (3 * p[1] - p[0] - 3 * p[2] + p[3]) * u ** 3)


def side(edge, crest, hollow, tones):
    """A face of a dune, between two lines that go down from its top. hollow: how far the wind has dug it out."""
    down, across = (3, 1) if PLAIN else (8, 4)
    foot, top = tones

    def build(b):
        tone = b.verts.layers.float.new("tone")
        grid = []
        for j in range(1, down + 1):
            a, c = curve(edge, j / down), curve(crest, j / down)
            row = []
            for i in range(across + 1):
                s = i / across
                p = a.lerp(c, s)
                p.z -= hollow * 4 * s * (1 - s) * (j / down) * (1 - .5 * j / down)
                v = b.verts.new(p)
                v[tone] = foot + (top - foot) * min(max(p.z, 0), 1)
                row.append(v)
            grid.append(row)
        summit = b.verts.new(edge[0])
        summit[tone] = top
        for p, q in zip(grid[0], grid[0][1:]):
            b.faces.new((summit, p, q))
        weave(b, grid, closed=False, inwards=True)
        b.normal_update()
    part(mesh(build), SAND)


def dune(row, x, y, high, left, right, spur, sweep):
    """left, right: how far it reaches to both sides. spur: how far its crest comes towards the viewer, and sweep: how far to the right of the top it ends."""
    sun, shade = ROWS[row][:2], ROWS[row][2:]
    top = (x, y, high)
    west = [top, (x - .2 * left, y + .1, high * .8), (x - .5 * left, y + .1, high * .42), (x - .8 * left, y + .1, high * .12), (x - left, y, ROOT)]
    east = [top, (x + .2 * right, y + .1, high * .72), (x + .46 * right, y + .1, high * .38), (x + .76 * right, y + .1, high * .12), (x + right, y, ROOT)]
    crest = [top, (x + .34 * high + .04 * sweep, y - .2 * spur, high * .8), (x + .36 * high + .16 * sweep, y - .44 * spur, high * .52),
        (x + .5 * sweep, y - .72 * spur, high * .24), (x + sweep, y - spur, ROOT)]
    side(west, crest, .1 * high, sun)
    side(crest, east, .1 * high, shade)


def dunes(name, row, *all):
    for data in all:
        dune(row, *data)
    finish(f"{name}.glb", reach=.3, darkest=.9, rays=30, smallest=0, crease=24, foot=ROOT, pixels=60,
        turned=lambda n: Vector((2.4 * n.x, n.y, n.z)))  # low as they are, each has a light and a shaded side


for row, name in enumerate(("near", "middle", "far")):
    dunes(f"dunes_{name}_a", row, (-.6, 0, 1, 3.6, 3.4, 1.6, -1.4), (2.6, -.5, .5, 2.2, 2.2, 1.1, .5))
    dunes(f"dunes_{name}_b", row, (.6, 0, .95, 3.9, 3.2, 1.6, 1.2), (-2.9, -.5, .42, 1.7, 2, 1, -.6))
    dunes(f"dunes_{name}_c", row, (-.4, 0, .8, 3.6, 4.4, 1.5, -2))
