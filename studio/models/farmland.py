# Large fields on the hills behind a valley. The game bends them onto the land and slants them. They are for the eye at rest: hardly another colour than the
# meadow's, soft rows, edges that no ruler has drawn.
# blender -b -P farmland.py -- <output folder>
import os, sys
sys.path.append(os.path.dirname(os.path.abspath(__file__)))
from kit import *

WIDE, DEEP = 66, 25  # of a field; meadow is what its neighbours leave free
SLANT = .7  # how far the game shifts a field's far edge to the right, for each unit of its depth
ROOTED = -.5  # so deep reach its edges, which follow the land only from corner to corner
ROUNDED = .3  # how much of its corners is cut off

rnd = random.Random(12)


def place_of(x, y):
    """From a share of the field to a place in it. Farmers don't plough along a ruler, and turn before a corner."""
    u, v = 2 * x - 1, 2 * y - 1
    return (.5 * WIDE * u * (1 - ROUNDED * v * v) ** .5 + 1.6 * math.sin(3 * y + 1),
            .5 * DEEP * v * (1 - ROUNDED * u * u) ** .5 + 1.5 * math.sin(5.2 * x + 2))


def bed(colour, furrows, high, tones):
    """Rows of plants with a little shade between them."""
    lines, steps = 2 * furrows, 8 if PLAIN else 16

    def build(b):
        tone, grid = b.verts.layers.float.new("tone"), []
        for i in range(lines + 1):
            row = []
            for k in range(steps + 1):
                is_edge = i in (0, lines) or k in (0, steps)
                v = b.verts.new((*place_of(k / steps, i / lines), ROOTED if is_edge else high * (1 if i % 2 else .7)))
                v[tone] = tones[i % 2]
                row.append(v)
            grid.append(row)
        for p, q in zip(grid, grid[1:]):
            for k in range(steps):
                b.faces.new((p[k], p[k + 1], q[k + 1], q[k]))
    part(mesh(build), colour)


def upright(o):
    """For what is round and must stay so when the field is slanted."""
    for v in o.data.vertices:
        v.co.x -= SLANT * v.co.y * o.scale.y / o.scale.x


def hedge(start, end, y, colour="grass"):
    """Round bushes along a part of the far or near edge, none as large as the next."""
    x = start
    while x < end:
        r = rnd.uniform(.9, 1.7)
        at = place_of(x, y)
        upright(ball(r, (*at, .3 * r), colour, 1, soft=True, scale=(1.35, .9, .9), shade=(.12, .5)))
        x += 1.9 * r / WIDE


def sheep(x, y, size, looks):
    upright(ball(.8 * size, (x, y, 1.05 * size), "cloud", 1, soft=True, scale=(1.3, .9, .9), shade=(.42, .6)))
    upright(ball(.36 * size, (x + looks * 1.05 * size, y - .15, 1.3 * size), "dark", 1, soft=True, scale=(1.1, .8, 1)))
    for leg in (-.5, .5):
        rod(.12 * size, .7 * size, (x + leg * size, y - .2, .35 * size), "dark", "z", sides=4, ends=False)


def save(name):
    finish(f"field_{name}.glb", reach=.9, floor=True, rays=24, darkest=.75, stands=True, pixels=12)


def greens():
    bed("grass2", 3 if PLAIN else 6, .8, (.28, .56))
    hedge(.5, .96, .03)
    hedge(.1, .6, 1)


def pasture():
    """A flock keeps together."""
    hedge(.05, .4, 1)
    hedge(.7, .95, .97)
    for x, y, size, looks in ((-7, -2, 1.25, 1), (-4.2, -3.4, 1.1, -1), (-1, 1.4, 1.2, 1), (3, -1.6, 1.3, -1), (2.4, -3.8, .8, 1)):
        sheep(x, y, size, looks)


if __name__ == "__main__":
    for make in (greens, pasture):
        make()
        save(make.__name__)
