#!/usr/bin/env python3
"""Paints the arrows on the road before a jump, and the mascots on climbs. make.py ../../content/marks

Each picture is a piece of road, 16 units long and as wide as the road with its edges. Players see the road from low beside it: what is 5 across it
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
PAINT, THIN = (246, 236, 220), .4

x, z = np.meshgrid((np.arange(WIDTH * FINER) + .5) * LONG / WIDTH / FINER, HALF - (np.arange(HEIGHT * FINER) + .5) * 2 * HALF / HEIGHT / FINER)


def chevron(tip, thick=1, point=.85, half=1.4, lean=.55):
    """One in each lane. lean: how much further ahead its far side is, as players look along the road a little."""
    aside = z - LANE * np.sign(z)
    behind = tip + lean * aside - x - point * np.abs(aside) / half
    return (behind > 0) & (behind < thick) & (np.abs(aside) < half)


def face(head, features):
    """The line around the head, what is in it, and thinner paint between them. Both are ellipses, each with its twin on the other side: away from the middle,
    up, half of the width and height, as players see it who look up the road from its near side."""
    up = (x - LONG / 2) / 3.3
    aside = np.abs(.4 * up - z / 3.5)
    inside = lambda parts, less=0: np.any([np.hypot((aside - a) / (w - less), (up - u) / (h - less)) < 1 for a, u, w, h in parts], axis=0)
    return np.maximum(THIN * inside(head), inside(head) & ~inside(head, .13) | inside(features))


MASCOTS = {
    "rabbit": ([(0, -.35, .7, .6), (.3, .5, .22, .5)], [(.28, -.25, .1, .15), (0, -.5, .12, .08)]),
    "bear": ([(0, -.15, .88, .72), (.64, .5, .3, .3)], [(.36, .05, .11, .15), (0, -.22, .17, .11), (0, -.5, .28, .06)]),
    "pig": ([(0, -.1, .9, .74), (.56, .6, .22, .28)], [(.42, .14, .11, .15), (.13, -.22, .08, .14), (0, -.54, .28, .06)]),
    "chick": ([(0, -.15, .82, .75), (0, .66, .17, .3)], [(.34, .06, .11, .16), (0, -.28, .32, .13)]),
    "frog": ([(0, -.25, .97, .62), (.48, .38, .34, .34)], [(.48, .42, .14, .18), (0, -.42, .52, .07)]),
}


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
    for name, mask in {"arrows": arrows, **{name: face(*parts) for name, parts in MASCOTS.items()}}.items():
        save(mask * ~flaked(7), Path(sys.argv[1]) / f"{name}.png")
