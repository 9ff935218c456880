#!/usr/bin/env python3
"""How far apart the vehicles' motors sound: python3 motors.py [artifacts/motors]

Without a folder it compares the loops that motors are made of, with one the six seconds that "studio/Drives -- motors"
recorded of each: then it also says how low, how dark and how evenly each runs.

Each pair's distance at idle, cruise and full throttle: in colour (dB between their thirds of an octave, both equally
loud), and in rhythm (dB between how strongly each beats, from 3 to 200 times a second). Two takes of one and the same
motor lie 0.3 to 2 apart in both.
"""
import re
import sys
from pathlib import Path

import numpy as np

from make import read
from synth import RATE

CONTENT = Path(__file__).parents[2] / "content"
MOMENTS = {"idle": ("idle", 1), "cruise": ("engine", 1), "full": ("engine", 1.44)}  # loop and pitch, as in vehicle.json
SECONDS = {"idle": (0, 1.15), "pulls away": (1.25, 2.4), "full speed": (3.5, 4.6), "coasts": (4.75, 5.9)}  # of a recording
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


def follow(sound):
    """A motor that turns up and changes gear has another colour in every moment."""
    size = int(0.16 * RATE)
    freq = np.fft.rfftfreq(size, 1 / RATE)
    slices = sound[: len(sound) // size * size].reshape(-1, size) * np.hanning(size)
    colours = [bands(power, freq, 50, 8000, 3, FLOOR) for power in np.abs(np.fft.rfft(slices, axis=1)) ** 2]
    return np.concatenate(colours), rhythm(sound)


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


def recordings(folder):
    heard = {file.stem: read(file).reshape(-1, 2).mean(axis=1) for file in sorted(Path(folder).glob("*.wav"))}
    for moment, (start, end) in SECONDS.items():
        yield moment, {name: sound[int(start * RATE) : int(end * RATE)] for name, sound in heard.items()}


def character(sound):
    """The lowest strong tone, the middle of the colour, and how much the loudness swings."""
    power = np.abs(np.fft.rfft(sound * np.hanning(len(sound)), 4 * len(sound))) ** 2
    freq = np.fft.rfftfreq(4 * len(sound), 1 / RATE)
    low = (freq > 15) & (freq < 400)
    tone = freq[low][np.argmax(power[low] > 0.25 * power[low].max())]
    middle = freq[np.searchsorted(np.cumsum(power), power.sum() / 2)]
    size = RATE // 50
    loud = np.sqrt((sound[: len(sound) // size * size].reshape(-1, size) ** 2).mean(axis=1))
    return f"{tone:4.0f} Hz, {middle:4.0f} Hz, {100 * loud.std() / loud.mean():2.0f} %"


def compare(moment, heard, describe):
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


def main():
    moments = list(recordings(sys.argv[1]) if len(sys.argv) > 1 else loops())
    for moment, heard in moments:
        compare(moment, heard, follow if len(sys.argv) > 1 else describe)
    if len(sys.argv) > 1:
        print("\nlowest tone, middle of the colour, swing of the loudness\n" + f"{'':12}" + "".join(f"{moment:>24}" for moment, _ in moments))
        for name in moments[0][1]:
            print(f"{name:12}" + "".join(f"{character(heard[name]):>24}" for _, heard in moments))


if __name__ == "__main__":
    main()
