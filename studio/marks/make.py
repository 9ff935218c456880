#!/usr/bin/env python3
"""Paints the arrows on the road before a jump. make.py ../../content/marks

The picture is a piece of road, 16 units long and as wide as the road with its edges. Players see the road from low beside it: what is 5 across it
looks as long as 1 along it.
"""
import struct
import sys
import zlib
from pathlib import Path

import numpy as np

LONG, HALF = 16, 6.6  # along the road; from its middle to its edges
WIDTH, HEIGHT, FINER = 1024, 256, 4  # in pixels; each is the mean of some finer ones
LANE = 3.95  # from the middle of the road to that of a lane
PAINT = 234, 216, 186

x, z = np.meshgrid((np.arange(WIDTH * FINER) + .5) * LONG / WIDTH / FINER, HALF - (np.arange(HEIGHT * FINER) + .5) * 2 * HALF / HEIGHT / FINER)


def chevron(tip, thick=1, point=.85, half=1.4, lean=.55):
    """One in each lane. lean: how much further ahead its far side is, as players look along the road a little."""
    aside = z - LANE * np.sign(z)
    behind = tip + lean * aside - x - point * np.abs(aside) / half
    return (behind > 0) & (behind < thick) & (np.abs(aside) < half)


def flaked(seed):
    """Where the paint has come off, in a few small spots with clear edges."""
    own = np.random.default_rng(seed)
    bare = np.zeros_like(x, bool)
    for _ in range(40):
        right, back, size = own.uniform(0, LONG), own.uniform(-HALF, HALF), own.uniform(.06, .16)
        edge = 1 + .3 * np.sin(3 * np.arctan2(z - back, x - right) + right)
        bare |= np.hypot(x - right, (z - back) / 2) < size * edge
    return bare


def save(mask, file):
    cover = mask.reshape(HEIGHT, FINER, WIDTH, FINER).mean((1, 3))
    pixels = np.dstack([np.full_like(cover, tone) for tone in PAINT] + [cover * 255])
    rows = b"".join(b"\0" + row.tobytes() for row in np.rint(pixels).astype(np.uint8))
    part = lambda kind, data: struct.pack(">I", len(data)) + kind + data + struct.pack(">I", zlib.crc32(kind + data))
    file.write_bytes(b"\x89PNG\r\n\x1a\n" + part(b"IHDR", struct.pack(">IIBBBBB", WIDTH, HEIGHT, 8, 6, 0, 0, 0)) + part(b"IDAT", zlib.compress(rows, 9)) + part(b"IEND", b""))


if __name__ == "__main__":
    arrows = np.any([chevron(tip) for tip in (4.8, 7.5, 10.2, 12.9)], axis=0)
    save(arrows & ~flaked(7), Path(sys.argv[1]) / "arrows.png")
