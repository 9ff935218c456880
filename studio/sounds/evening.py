#!/usr/bin/env python3
"""Judges a long recording: python3 evening.py artifacts/long-1

"dotnet run --project studio/Drives -- listen long 30 1" records half an hour. Nobody should hear a tune begin where it began a few
minutes ago, and nobody should think that the sound is off.
"""
import csv
import sys
from collections import Counter
from itertools import groupby
from pathlib import Path

import numpy as np

import measure
from make import read
from synth import RATE, eq

FRAMES = 30  # a second
SOON = 300  # seconds after which a tune may begin in the same place
SAME = 2  # seconds: about a bar
PAUSE = 3  # seconds of silence after which a tune begins and doesn't just go on
QUIET = -30  # LUFS
PART = 60  # seconds that are weighted at once


def seconds(sound):
    """The loudness of each second, in LUFS."""
    heard = []
    for start in range(0, len(sound) - RATE, PART * RATE):
        before = min(start, RATE)
        power = (eq(sound[start - before : start + PART * RATE], measure._k_weighting)[before:] ** 2).sum(axis=1)
        heard += list(power[: len(power) // RATE * RATE].reshape(-1, RATE).mean(axis=1))
    return -0.691 + 10 * np.log10(np.array(heard) + 1e-12)


def beginnings(table):
    """When and where each tune begins: (frame, tune, seconds into it). After a silence in a race, it only goes on."""
    last, visit, screen = {}, 0, ""
    for frame, row in enumerate(table):
        if row["screen"] != screen:
            visit, screen = visit + 1, row["screen"]
        for heard in row["tunes"].split():
            tune, at = heard.split("@")
            when, where = last.get(tune, (-SOON * FRAMES, -1))
            if frame - when > PAUSE * FRAMES and visit != where:
                yield frame, tune, float(at)
            last[tune] = frame, visit


def repeats(begun):
    """Those that have begun in the same place shortly before."""
    for number, (frame, tune, at) in enumerate(begun):
        before = [f for f, t, a in begun[:number] if t == tune and abs(a - at) < SAME and frame - f < SOON * FRAMES]
        if before:
            yield frame, tune, at, (frame - before[-1]) / FRAMES


def clock(second):
    return f"{int(second) // 60}:{int(second) % 60:02}"


def judge(path):
    with open(path.with_suffix(".csv"), encoding="utf-8") as file:
        table = list(csv.DictReader(file))
    loud = seconds(read(path.with_suffix(".wav")).reshape(-1, 2))
    begun = list(beginnings(table))
    again = list(repeats(begun))
    print(f"\n{path.name}: {len(table) / FRAMES / 60:.0f} minutes, tunes begin {len(begun)} times")
    print(f"  {len(again)} begin where they began less than {SOON // 60} minutes ago")
    for tune, number in Counter(tune for _, tune, _, _ in again).most_common():
        print(f"    {tune}: {number} times, after {min(gap for _, t, _, gap in again if t == tune):.0f} s or more")
    screens = [table[min(second * FRAMES + FRAMES // 2, len(table) - 1)]["screen"] for second in range(len(loud))]
    quiet = [second for second, level in enumerate(loud) if level < QUIET]
    print(f"  {len(quiet)} of {len(loud)} seconds are below {QUIET} LUFS")
    for screen, found in groupby(sorted(quiet, key=lambda second: screens[second]), key=lambda second: screens[second]):
        found = list(found)
        print(f"    {screen}: {len(found)}, such as {', '.join(f'{clock(s)} ({loud[s]:.0f})' for s in found[:: len(found) // 4 + 1])}")
    print("  median: " + ", ".join(f"{screen} {np.median([l for l, s in zip(loud, screens) if s == screen]):.1f}"
                                   for screen, number in Counter(screens).most_common(8)))
    return len(again) + len(quiet)


if __name__ == "__main__":
    sys.exit(1 if sum([judge(Path(path)) for path in sys.argv[1:]]) else 0)
