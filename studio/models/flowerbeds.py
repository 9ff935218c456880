# Flowers on the near hills behind the road: one large shape in one clear colour, with a footpath winding through it. The game bends them onto the land.
# blender -b -P make.py -- flowerbeds <output folder>
from kit import *

WIDE, DEEP = 27, 12
ROOTED = -.45  # so deep reach its edges, which follow the land only from corner to corner
PATH = 1.1  # how wide it is


def edge_of(y):
    """The half width of the bed at a share of its depth: round, but as no ruler has drawn it."""
    return .5 * WIDE * (1 - (2 * y - 1) ** 4 * .5) ** .5


def path_at(y):
    return 2.6 * math.sin(4.2 * y + .5) + 1.5


def bed(colour, rows, left, right):
    """Rows of blossoms between two edges, which are given for each share of the depth. As much grass lies between them, or they would be one flat patch
    behind whoever drives by. They have no back: nobody sees it."""
    steps = 4 if PLAIN else 8
    for row in range(rows):
        lines = []
        for share, high, light in ((.05, ROOTED, .36), (.26, .62, .6), (.56, .5, .86)):
            y = (row + share) / rows
            xs = [left(y) + (right(y) - left(y)) * k / steps for k in range(steps + 1)]
            lines.append([(x, DEEP * (y - .5) + .5 * math.sin(.5 * x), ROOTED if x in (xs[0], xs[-1]) else high, light) for x in xs])
        woven(lines, colour)


def path():
    """Goes on a little on both sides."""
    steps, rows = 6 if PLAIN else 12, []
    for i in range(steps + 1):
        y = -.12 + 1.24 * i / steps
        wide = PATH / 2 * min(1, 3 * min(i, steps - i) / steps)
        rows.append([(path_at(y) + side * wide, DEEP * (y - .5), .14) for side in (-1, 1)])
    woven(rows, "dirt", shade=(.66, .66))


def flowers(name, colour):
    side, rows = PATH / 2 + .25, 3 if PLAIN else 5
    bed(colour, rows, lambda y: -edge_of(y), lambda y: path_at(y) - side)
    bed(colour, rows, lambda y: path_at(y) + side, edge_of)
    path()
    finish(f"flowerbed_{name}.glb", reach=.6, rays=24, darkest=.85, stands=True, pixels=20)


flowers("lilac", "bloom")
flowers("pink", "pink")
flowers("white", "flowerB")
