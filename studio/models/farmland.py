# Fields that lie side by side on the hills behind a valley. The game bends them onto the land and slants them. Seen from so far away, colour and rows tell
# what grows there, so each has one colour, and everything on it is larger than it would be.
# blender -b -P farmland.py -- <output folder>
import os, sys
sys.path.append(os.path.dirname(os.path.abspath(__file__)))
from kit import *

WIDE, DEEP = 33, 14.5  # of a field; paths are what its neighbours leave free
SLANT = .7  # how far the game shifts a field's far edge to the right, for each unit of its depth
ROOTED = -.5  # so deep reach its edges, which follow the land only from corner to corner

rnd = random.Random(12)


def ways(count):
    """Evenly from edge to edge, from 0 to 1."""
    return [k / count for k in range(count + 1)]


def edge(x, y, bend):
    """From a share of the field to a place in it. Farmers don't plough along a ruler."""
    return (x - .5) * WIDE + bend * math.sin(3 * y + 1), (y - .5) * DEEP + .6 * bend * math.sin(4.5 * x + 2)


def bed(colour, furrows, high=.5, tones=(.34, .62), across=False, bend=.7, part_of=(0, 1, 0, 1)):
    """Rows of plants with shade between them. across: they lead away from the viewer. part_of: the field's shares from left to right, and from near to far."""
    left, right, near, far = part_of
    lines, steps = ways(2 * furrows), ways(4 if PLAIN else 9)

    def build(b):
        tone, grid = b.verts.layers.float.new("tone"), []
        for i, line in enumerate(lines):
            row = []
            for k, step in enumerate(steps):
                x, y = (line, step) if across else (step, line)
                is_edge = i in (0, len(lines) - 1) or k in (0, len(steps) - 1)
                place = edge(left + (right - left) * x, near + (far - near) * y, bend)
                v = b.verts.new((*place, ROOTED if is_edge else high * (1 if i % 2 else .6)))
                v[tone] = tones[i % 2] - (.12 if is_edge else 0)
                row.append(v)
            grid.append(row)
        for p, q in zip(grid, grid[1:]):
            for i in range(len(p) - 1):
                b.faces.new((p[i], p[i + 1], q[i + 1], q[i]))
        b.normal_update()
        if sum(f.normal.z for f in b.faces) < 0:
            bmesh.ops.reverse_faces(b, faces=b.faces[:])
    part(mesh(build), colour)


def upright(o):
    """For what is round and must stay so when the field is slanted."""
    for v in o.data.vertices:
        v.co.x -= SLANT * v.co.y * o.scale.y / o.scale.x


def bale(x, y):
    upright(rod(1.05, 1.8, (x, y, .95), "crop", sides=fewer(14, 7), shade=(.36, .8), turn=(math.pi / 2, 0, 0)))


def hedge(y, count=9, colour="leaf", size=1):
    """Along a field, with gaps."""
    for k in range(count):
        if k == count // 3:
            continue
        x, at = edge((k + .5) / count, y, .7)
        r = rnd.uniform(.8, 1.15) * size
        upright(ball(r, (x, at, .25 * r), colour, 1, soft=True, scale=(1.75, .8, .9), shade=(.25, .75)))


def sheep(x, y, size, looks):
    upright(ball(.8 * size, (x, y, 1.05 * size), "cloud", 1 if PLAIN else 2, soft=True, scale=(1.3, .9, .9), shade=(.42, .6)))
    upright(ball(.36 * size, (x + looks * 1.05 * size, y - .15, 1.3 * size), "dark", 1, soft=True, scale=(1.1, .8, 1)))
    for leg in (-.5, .5):
        rod(.12 * size, .7 * size, (x + leg * size, y - .2, .35 * size), "dark", "z", sides=4, ends=False)


def fence():
    """Round the field, as thick as one can see it from the road."""
    corners = [edge(x, y, .7) for x, y in ((.02, .04), (.98, .04), (.98, .96), (.02, .96))]
    for (x, y), (to_x, to_y) in zip(corners, corners[1:] + corners[:1]):
        count = 6 if abs(to_x - x) > abs(to_y - y) else 3
        for k in range(count):
            at = x + (to_x - x) * k / count, y + (to_y - y) * k / count
            rod(.17, 1.9, (*at, .55), "plank", "z", sides=4, shade=(.5, .8))
        for high in (.7, 1.25)[PLAIN:]:
            tube([(x + (to_x - x) * k / count, y + (to_y - y) * k / count, high) for k in range(count + 1)], .12, "plank", 4, shade=(.6, .75))


def fruit_tree(x, y, size):
    rod(.2 * size, 1.6 * size, (x, y, .5 * size), "bark", "z", sides=5, ends=False, shade=(.3, .6))
    upright(ball(1.3 * size, (x, y, 2.1 * size), "leaf2", 1 if PLAIN else 2, soft=True, scale=(1, 1, .9), shade=(.12, .85)))


def save(name):
    finish(f"field_{name}.glb", reach=.9, floor=True, rays=24, darkest=.6, stands=True, pixels=12)


def wheat():
    """Half of it is mown."""
    bed("crop", 2 if PLAIN else 4, .9, (.36, .66), part_of=(.02, .56, .04, .96))
    bed("crop", 2 if PLAIN else 5, .12, (.5, .78), part_of=(.6, .98, .04, .96))
    for x, y in ((5, -3), (9.4, .2), (5.8, 3.4), (11, -3.6)):
        bale(x, y)


def lavender():
    bed("bloom", 4 if PLAIN else 8, .95, (.16, .62), across=True)


def tulips():
    """A stripe of each kind."""
    for k, (colour, tones) in enumerate((("bloom", (.5, .84)), ("flowerA", (.5, .74)), ("crop", (.5, .76)), ("bloom", (.2, .5)))):
        bed(colour, 1 if PLAIN else 2, .6, tones, part_of=(.02, .98, .03 + .24 * k, .25 + .24 * k))


def greens():
    """Cabbage, or whatever is as green."""
    bed("grass2", 3 if PLAIN else 6, .7, (.22, .72))
    hedge(.99, colour="leaf2")


def earth():
    """Just ploughed."""
    bed("soil", 3 if PLAIN else 7, .5, (.36, .68), across=True)
    hedge(0, colour="leaf")


def pasture():
    fence()
    for x, y, size, looks in ((-7, -2, 1.25, 1), (-4.2, -3.4, 1.1, -1), (-1, 1.4, 1.2, 1), (5, -1.6, 1.3, -1), (8.4, 2, 1.1, 1), (7.4, -3.2, .8, 1)):
        sheep(x, y, size, looks)


def orchard():
    for row in range(3):
        for k in range(6):
            x, y = edge((k + .6 + .2 * row) / 6.6, (row + .5) / 3, .6)
            fruit_tree(x, y, rnd.uniform(.95, 1.2))


if __name__ == "__main__":
    for make in (wheat, lavender, tulips, greens, earth, pasture, orchard):
        make()
        save(make.__name__)
