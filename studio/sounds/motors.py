#!/usr/bin/env python3
"""How far apart the vehicles' motors sound: python3 motors.py

Each pair's distance at idle, cruise and full throttle: in colour (dB between their thirds of an octave, both equally
loud), and in rhythm (dB between how strongly each beats, from 3 to 200 times a second). Two takes of one and the same
motor lie 0.3 to 2 apart in both.
"""
import re
from pathlib import Path

import numpy as np

from make import read
from synth import RATE

CONTENT = Path(__file__).parents[2] / "content"
MOMENTS = {"idle": ("idle", 1), "cruise": ("engine", 1), "full": ("engine", 1.44)}  # loop and pitch, as in vehicle.json
FLOOR, BEAT_FLOOR = -35, -25  # dB below the strongest: the ear hears no more


def bands(power, freq, low, high, per_octave, floor):
    edges = low * 2 ** np.arange(0, np.log2(high / low) + 1 / per_octave, 1 / per_octave)
    sums = np.array([power[(freq >= a) & (freq < b)].sum() for a, b in zip(edges, edges[1:])]) + 1e-12
    return np.maximum(10 * np.log10(sums / sums.max()), floor)


def describe(sound):
    long = np.tile(sound, 4)
    power = np.abs(np.fft.rfft(long)) ** 2
    colour = bands(power, np.fft.rfftfreq(len(long), 1 / RATE), 50, 8000, 3, FLOOR)
    return colour, rhythm(long)


def rhythm(sound):
    size = RATE // 1000
    loud = np.sqrt((sound[: len(sound) // size * size].reshape(-1, size) ** 2).mean(axis=1))
    beats = np.abs(np.fft.rfft(loud - loud.mean())) ** 2
    return bands(beats, np.fft.rfftfreq(len(loud), 1 / 1000), 3, 200, 3, BEAT_FLOOR)


def bend(sound, pitch):
    return np.interp(np.arange(0, len(sound) - 1, pitch), np.arange(len(sound)), sound)


def motors():
    """The name of each vehicle's motor."""
    found = {}
    for file in sorted((CONTENT / "vehicles").glob("*.json")):
        sound = re.search(r'"engineSound": "(\w+)"', file.read_text(encoding="utf-8"))
        found[file.stem] = sound.group(1) if sound else "pickup"
    return found


def loops():
    """What is heard in each moment, by vehicle."""
    for moment, (loop, pitch) in MOMENTS.items():
        yield moment, {name: bend(read(CONTENT / "sounds" / f"{motor}-{loop}.ogg"), pitch) for name, motor in motors().items()}


def compare(moment, heard):
    described = {name: describe(sound) for name, sound in heard.items()}
    print(f"\n{moment}: colour / rhythm, dB\n{'':12}" + "".join(f"{name[:9]:>10}" for name in heard))
    closest = []
    for name, one in described.items():
        row = f"{name:12}"
        for other, two in described.items():
            colour, beat = (np.sqrt(np.mean((a - b) ** 2)) for a, b in zip(one, two))
            row += f"{'':10}" if name == other else f"{colour:6.1f}/{beat:3.0f}"
            if name < other:
                closest.append((np.hypot(colour, beat), name, other))
        print(row)
    print("closest: " + ", ".join(f"{one} and {other} {far:.1f}" for far, one, other in sorted(closest)[:3]))


if __name__ == "__main__":
    for moment, heard in loops():
        compare(moment, heard)
