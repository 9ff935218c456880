#!/usr/bin/env python3
"""Paints what lies flat on the road: shadows, old paint, tracks. make.py ../../content/marks [NAME ...]

Each picture is a piece of road, 16 units long and as wide as the road with its edges. It says by how much the ground below it gets darker or
brighter in each colour, so light and weather show through. Players see the road from low beside it: what is 5 across it looks as long as 1 along it.
"""
import struct
import sys
import zlib
from pathlib import Path

import numpy as np

LONG, HALF = 16, 6.6  # along the road; from its middle to its edges
WIDTH, HEIGHT, FINER = 1024, 256, 2  # in pixels; each is the mean of some finer ones
LANE = 3.9  # from the middle of the road to that of a lane

SHADE = .6, .58, .82  # paler than a vehicle's own shadow
WHITE, YELLOW, PINK, MINT = (1.95, 1.9, 1.85), (2, 1.7, .8), (1.95, 1.2, 1.4), (1.2, 1.85, 1.6)
PALE = 1.5, 1.52, 1.56  # on earth, which is bright itself
RUBBER, TAR = (.5, .47, .54), (.68, .68, .76)

x, z = np.meshgrid((np.arange(WIDTH * FINER) + .5) * LONG / WIDTH / FINER, HALF - (np.arange(HEIGHT * FINER) + .5) * 2 * HALF / HEIGHT / FINER)


def smooth(low, high, value):
    t = np.clip((value - low) / (high - low), 0, 1)
    return t * t * (3 - 2 * t)


def noise(long, deep, seed):
    """From 0 to 1, in soft spots of this size."""
    own = np.random.default_rng(seed)
    grid = own.random((int(2 * HALF / deep) + 3, int(LONG / long) + 3))
    u, v = x / long, (z + HALF) / deep
    i, k = u.astype(int), v.astype(int)
    f, g = smooth(0, 1, u - i), smooth(0, 1, v - k)
    return (grid[k, i] * (1 - f) + grid[k, i + 1] * f) * (1 - g) + (grid[k + 1, i] * (1 - f) + grid[k + 1, i + 1] * f) * g


def oval(right, back, long, deep, soft=.06):
    """soft: the share of its radius over which it fades."""
    return smooth(1 + soft, 1 - soft, np.hypot((x - right) / long, (z - back) / deep))


def polygon(corners):
    inside = np.zeros_like(x, bool)
    for (x0, z0), (x1, z1) in zip(corners, corners[1:] + corners[:1]):
        if z0 != z1:
            inside ^= ((z0 > z) != (z1 > z)) & (x < (x1 - x0) * (z - z0) / (z1 - z0) + x0)
    return inside.astype(float)


def stroke(path, long, soft=.15, taper=1, deep=4):
    """A line that is as wide as the brush, and as deep as this many times its width, so that players see a round one. taper: its width at the end."""
    mask = np.zeros_like(x)
    for k, ((x0, z0), (x1, z1)) in enumerate(zip(path, path[1:])):
        dx, dz = x1 - x0, (z1 - z0) / deep
        t = np.clip(((x - x0) * dx + (z - z0) / deep * dz) / (dx * dx + dz * dz), 0, 1)
        half = long * (1 + (taper - 1) * (k + t) / (len(path) - 1)) / 2
        mask = np.maximum(mask, smooth(half + soft / 2, half - soft / 2, np.hypot(x - x0 - t * dx, (z - z0) / deep - t * dz)))
    return mask


def union(*masks):
    return np.maximum.reduce(masks)


def soften(mask, along, across):
    """along, across: over how many units it fades."""
    for axis, size in ((1, along * WIDTH * FINER / LONG), (0, across * HEIGHT * FINER / 2 / HALF)):
        size = max(int(size / 2), 1)
        for _ in range(2):
            sums = np.cumsum(np.pad(mask, [(size + 1, size) if k == axis else (0, 0) for k in (0, 1)], mode="edge"), axis)
            ends = np.take(sums, range(2 * size + 1, sums.shape[axis]), axis), np.take(sums, range(sums.shape[axis] - 2 * size - 1), axis)
            mask = (ends[0] - ends[1]) / (2 * size + 1)
    return mask


def worn(mask, seed, least=.55):
    """Wheels have rubbed it off in long streaks, most of all in the lanes."""
    rubbed = .75 * noise(1.6, .35, seed) + .25 * noise(.3, .2, seed + 1)
    lanes = np.maximum(np.exp(-((np.abs(z) - LANE - .9) / .5) ** 2), np.exp(-((np.abs(z) - LANE + .9) / .5) ** 2))
    return mask * np.clip(1 - (1 - least) * smooth(.45, .75, rubbed + .18 * lanes), 0, 1)


class Sheet:
    def __init__(self):
        self.colours = np.ones((*x.shape, 3))

    def lay(self, mask, colour):
        self.colours *= 1 + mask[..., None] * (np.array(colour) - 1)

    def cover(self, mask, colour):
        """Hides what has been laid there."""
        self.colours += mask[..., None] * (np.array(colour) - self.colours)


def shadow(mask, along=.22, across=.6):
    sheet = Sheet()
    sheet.lay(soften(mask, along, across), SHADE)
    return sheet


# Shadows fall from the near edge towards the right, as the sun makes them.

def oak():
    """Light falls through its leaves."""
    crown = [(9.6, 1.4, 2.9, 3.2), (7, .8, 1.9, 2.4), (12.4, 1, 2, 2.6), (8.2, 3.4, 2, 2.2), (11.2, 3.7, 2.4, 2.2), (10.2, -1.6, 1.9, 1.7)]
    light = [(8.1, 1.9, .42, .6), (10.7, 2.7, .5, .6), (9.7, -.3, .45, .5), (12.2, .6, .4, .6), (6.9, .2, .3, .5), (11.6, 4.3, .3, .4)]
    return shadow(union(stroke([(1.2, -7), (7.8, -.6)], .7), stroke([(5.8, -2.6), (9.4, -1.2)], .36), *(oval(*place) for place in crown))
        - union(*(oval(*place) for place in light)))


def pines():
    def pine(foot, size):
        top = foot + 11 * size, -7 + 12.6 * size
        way = lambda t, aside: (foot + (top[0] - foot) * t + aside * size, -7 + (top[1] + 7) * t - 1.5 * aside * size)
        return union(stroke([(foot, -7), top], .5), *(polygon([way(low, -2.1 * wide), way(high, 0), way(low, 2.1 * wide)])
            for low, high, wide in ((.22, .62, 1), (.44, .82, .78), (.65, 1.02, .54))))
    return shadow(union(pine(.6, 1), pine(7, .7)), .12, .35)


def mill():
    """With broad sails."""
    hub = 7.2, .4
    sails = []
    for k in range(4):
        a = .5 + k * np.pi / 2
        way = lambda far, aside: (hub[0] + 5 * (far * np.cos(a) - aside * np.sin(a)) + .5 * far * np.sin(a), hub[1] + 5.6 * (far * np.sin(a) + aside * np.cos(a)))
        sails.append(polygon([way(.18, -.02), way(1, -.02), way(1, .26), way(.18, .26)]))
        sails.append(stroke([hub, way(1, 0)], .26))
    return shadow(union(polygon([(1, -7), (5.4, -7), (8.1, .6), (6.4, .6)]), oval(*hub, 1, 1.3), *sails), .14, .4)


def cactus():
    def limb(*path):
        return stroke(path, 1.05, .1)
    return shadow(union(limb((.8, -7), (11.6, 5.2)), limb((3.8, -3.6), (1.6, -2.2), (4.6, 1.4)), limb((6.4, -.7), (10, -2.4), (13.4, 1.6))), .15, .4)


def tank():
    """For water, on high legs."""
    def at(right, high):
        return 1 + right + .62 * high, -7 + 1.04 * high
    legs = [stroke([at(*foot), at(*top)], .3) for foot, top in (((0, 0), (1.2, 6)), ((6, 0), (4.8, 6)), ((.4, 1.8), (5.2, 5)), ((5.6, 1.8), (.8, 5)))]
    return shadow(union(*legs, polygon([at(.5, 5.6), at(5.5, 5.6), at(5.5, 9.4), at(.5, 9.4)]), polygon([at(-.2, 9.2), at(6.2, 9.2), at(3, 12.2)])), .1, .3)


def roofs():
    """Houses with a chimney and a tank on their roofs."""
    return shadow(union(polygon([(.6, -7), (4.2, -.2), (8, -.2), (9.6, 3), (12, 3), (8.6, -3.6), (12.4, -3.6), (14.6, -7)]),
        polygon([(5, -1), (6.6, 2.2), (7.6, 2.2), (6, -1)]), polygon([(9.4, 2), (10.2, 5), (11.6, 5.5), (12.2, 4.4), (11, 2)])), .25, .6)


# What drivers and fans have left there

def chevrons(colour):
    """Up the hill, or towards a jump."""
    def build():
        sheet = Sheet()
        for k in range(4):
            left = 1.6 + 3.1 * k
            arrow = [(left, 5.2), (left + 1.6, 5.2), (left + 3.9, 0), (left + 1.6, -5.2), (left, -5.2), (left + 2.3, 0)]
            sheet.lay(worn(polygon(arrow), 3 + k, .7), colour)
        return sheet
    return build


def paws(colour):
    """Someone large has walked up both lanes."""
    def build():
        sheet = Sheet()
        for k in range(5):
            for lane in (-LANE, LANE):
                right, back = 1.6 + 2.9 * k, lane + (-.55, .55)[k % 2]
                pads = [oval(right - .3, back, .62, .72)] + [oval(right + a, back + b, .24, .3) for a, b in ((.12, -.98), (.62, -.46), (.66, .4), (.2, .96))]
                sheet.lay(worn(union(*pads), 20 + k, .75), colour)
        return sheet
    return build


def chequer(has_lanes=False):
    """Before a crest."""
    def build():
        first, long, deep = 4.4, 1.2, .8 if has_lanes else 1.3
        near = (np.abs(z) - 2.3 if has_lanes else z + 5.2) / deep
        board = ((x > first) & (x < first + 6 * long) & (near > 0) & (near < (4 if has_lanes else 8))).astype(float)
        even = (np.floor((x - first) / long) + np.floor(near)) % 2
        sheet = Sheet()
        sheet.lay(worn(board * even, 31, .7), PALE if has_lanes else WHITE)
        sheet.lay(worn(board * (1 - even), 33, .7), (.62, .5, .62))
        return sheet
    return build


def skids():
    """Somebody was late, and has slid from one lane to the other."""
    t = np.linspace(0, 1, 40)
    way = np.stack([1 + 14 * t, 4.1 * np.cos(np.pi * smooth(.08, .8, t))], 1)
    ahead = np.gradient(way, axis=0)
    aside = np.stack([-ahead[:, 1], ahead[:, 0]], 1) / np.hypot(*ahead.T)[:, None]
    sheet = Sheet()
    tracks = union(*(stroke([tuple(place) for place in way + side * aside], .85, .14, deep=1) for side in (-1, 1)))
    sheet.lay(tracks * smooth(.8, 3, x) * smooth(15.4, 12, x) * (.8 + .2 * noise(.5, .5, 40)), RUBBER)
    return sheet


def drift(side):
    """The wind has blown sand over the road in broad tongues. They are thickest at the road's edge. side: from where the larger one comes, 1 is the far one."""
    def build():
        def tongue(edge, middle, long, reach):
            return 1 - np.hypot((x - middle - .45 * side * (edge - z)) / long, (edge - z) / reach)
        sand = union(tongue(8.2 * side, 5.6, 5, 9.4), tongue(8.2 * side, 10.4, 3.6, 6.6), tongue(-8.2 * side, 10.6, 3.4, 4.2))
        sheet = Sheet()
        sheet.lay(smooth(-.1, 0, sand) * smooth(.07, 0, sand), (.93, .91, .94))
        sheet.cover(smooth(0, .07, sand), (1.36, 1.25, 1.06))
        sheet.lay(smooth(.05, .5, sand), (1.1, 1.08, 1.06))
        sheet.lay(smooth(.05, .3, sand) * (.5 + .5 * np.sin(3.4 * x + 1.6 * z)), (.95, .92, .91))
        return sheet
    return build


def tar():
    """Where the road was mended, with a bright seam, and a lid over a shaft."""
    def patch(left, near, long, deep, wider=0):
        return polygon([(left - wider, near - 3 * wider), (left + long + wider, near - 3 * wider), (left + long + wider, near + deep + 3 * wider), (left - wider, near + deep + 3 * wider)])
    sheet = Sheet()
    mended, seam = (union(patch(1.4, -5.4, 5.4, 6, w), patch(3.6, -1, 5, 3.6, w)) for w in (0, .1))
    sheet.lay(seam - mended, (1.3, 1.3, 1.32))
    sheet.lay(mended, TAR)
    lid(sheet, 12.2, -3.7)
    return sheet


def lid(sheet, right, back):
    r, deep = 1.15, 1.9
    far = np.hypot((x - right) / r, (z - back) / deep)
    sheet.lay(smooth(1.14, 1.1, far), (.55, .55, .62))
    sheet.cover(smooth(1, .96, far), (1.12, 1.1, 1.14))
    bars = (np.mod((x - right) / .46 + 20.25, 1) < .45) & (np.abs(z - back) < 1.2)
    sheet.lay(smooth(.78, .74, far) * bars, (.55, .55, .64))


def chalk():
    """Children have drawn a sun, a snail and a flower."""
    sheet = Sheet()

    def draw(path, colour, thick=.17, seed=60):
        sheet.cover(stroke(path, thick, .07) * (.62 + .38 * noise(.09, .16, seed)), colour)

    def ring(right, back, r, turns=1., grow=0., start=0., count=40):
        return [(right + (r + grow * t) * np.cos(start + turns * 2 * np.pi * t), back + 4 * (r + grow * t) * np.sin(start + turns * 2 * np.pi * t)) for t in np.linspace(0, 1, count)]

    draw(ring(2.9, .4, .66), YELLOW)
    for k in range(9):
        a = k * 2 * np.pi / 9
        draw([(2.9 + r * np.cos(a), .4 + 4 * r * np.sin(a)) for r in (.86, 1.32)], YELLOW)
    draw(ring(8.1, .3, .12, 2.6, 1.1), PINK)
    draw([(6.2, -4.3), (9.4, -4.3), (10.2, -2.4), (10.5, 2.2)], MINT)
    draw([(10.5, 2.2), (11, 4.4)], MINT)
    draw([(10.5, 2.2), (10.3, 4.6)], MINT)
    for k in range(6):
        a = k * 2 * np.pi / 6
        draw(ring(13.5 + .62 * np.cos(a), .8 + 2.5 * np.sin(a), .33, count=14), WHITE)
    draw(ring(13.5, .8, .25, count=14), YELLOW)
    draw([(13.5, -2.6), (13.3, -5.6)], MINT)
    return sheet


MARKS = {
    "shade_oak": oak, "shade_pines": pines, "shade_mill": mill, "shade_cactus": cactus, "shade_tank": tank, "shade_roofs": roofs,
    "chevrons_white": chevrons(WHITE), "chevrons_yellow": chevrons(YELLOW), "paws": paws(WHITE),
    "chequer": chequer(), "chequer_lanes": chequer(has_lanes=True),
    "skids": skids, "drift": drift(1), "drift2": drift(-1), "tar": tar, "chalk": chalk,
}


def save(sheet, file):
    fine = np.clip(sheet.colours, 0, 1.99)
    fine[:, :FINER * 4] = fine[:, -FINER * 4:] = 1  # beside it the ground is as it was
    small = fine.reshape(HEIGHT, FINER, WIDTH, FINER, 3).mean((1, 3))
    bytes_ = np.rint(small * 127.5 + .5).astype(np.uint8)
    rows = b"".join(b"\0" + row.tobytes() for row in bytes_)
    part = lambda kind, data: struct.pack(">I", len(data)) + kind + data + struct.pack(">I", zlib.crc32(kind + data))
    file.write_bytes(b"\x89PNG\r\n\x1a\n" + part(b"IHDR", struct.pack(">IIBBBBB", WIDTH, HEIGHT, 8, 2, 0, 0, 0)) + part(b"IDAT", zlib.compress(rows, 9)) + part(b"IEND", b""))


if __name__ == "__main__":
    for name in sys.argv[2:] or MARKS:
        save(MARKS[name](), Path(sys.argv[1]) / f"{name}.png")
