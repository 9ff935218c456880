# How tiles of the ground are drawn: 16 units along +x, height 0 is the driving line, and depth d runs towards the viewer. They are bent onto the track
# at run time.
from kit import *

LENGTH = 16
PLAIN_STEP = 2  # from corner to corner of a plain tile's lines
LAYER = {"flags": (.5, 0)}  # of earth or rock: it follows the road the less, the deeper it lies


def wave(x, seed, size, ripples=(1, 3, 5, 8)):
    """Repeats every tile, so neighbours join. ripples: how many there are on one."""
    return size * sum(math.sin(2 * math.pi * k * x / LENGTH + seed * k) / (k ** .5) for k in ripples) / 2


def line(depth, height, wobble=0, seed=0, step=PLAIN_STEP):
    """Points (x, depth, height) along a plain tile, for a surface()."""
    return [(i * step, depth + wave(i * step, seed, wobble), height) for i in range(round(LENGTH / step) + 1)]


def surface(colour, *bands, **kw):
    """For plain tiles. Each band leads from line to line, the far or upper one first. Where bands share a line there is no gap, however the tile
    is bent, and nothing lies under anything. A point's fourth number is a tone of its own, and its fifth the x of a plumb line beside
    which it stays upright (0: it follows the track)."""
    def join(b, far, near):
        i = k = 0
        while i + 1 < len(far) or k + 1 < len(near):
            if k + 1 == len(near) or i + 1 < len(far) and far[i + 1].co.x + far[i].co.x <= near[k + 1].co.x + near[k].co.x:
                face, i = (far[i], near[k], far[i + 1]), i + 1
            else:
                face, k = (far[i], near[k], near[k + 1]), k + 1
            if len(set(face)) == 3:  # lines may meet at their ends
                b.faces.new(face)

    def build(b):
        layers = [b.verts.layers.float.new(name) for name in ("tone", "upright")[:len(bands[0][0][0]) - 3]]
        corners = {}
        for point in (point for lines in bands for points in lines for point in points if point not in corners):
            x, d, z, *more = point
            corners[point] = b.verts.new((x, -d, z))
            for layer, value in zip(layers, more):
                corners[point][layer] = value
        for lines in bands:
            for far, near in zip(lines, lines[1:]):
                join(b, [corners[point] for point in far], [corners[point] for point in near])
    return part(mesh(build), colour, **kw)


def height_at(points, x):
    """Of a line of (x, height), or of (x, depth)."""
    for (left, low), (right, high) in zip(points, points[1:]):
        if x <= right + 1e-6:
            return low + (high - low) * (x - left) / (right - left)


def disc(x, y, z, r, sides, colour, **kw):
    """A flower as it is seen from in front of it and a little above."""
    turns = [(k + .5) * 2 * math.pi / sides for k in range(sides)]
    flat([(x + r * math.cos(a), y + .5 * r * math.sin(a), z + .5 * r * math.sin(a)) for a in turns], colour, **kw)
