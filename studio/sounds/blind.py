#!/usr/bin/env python3
"""Who drives, with closed eyes: python3 blind.py artifacts Forest2 Canyon3 City2

A listener gets to know the vehicles on these stages, and guesses who drives on all others that are recorded there, from pieces of a
second: first the vehicle alone, then in the whole race with its music, its effects and its ghost. "studio/Drives -- listen Forest2
Vossik Micro ..." records them.

It hears what an ear does, and nothing of how loud a piece is: the colour of the sound in bands as wide as the ear's own, how rough
each part of it is, and how fast the cylinders fire and how that climbs.
"""
import csv
import json
import sys
from collections import Counter, defaultdict
from concurrent.futures import ProcessPoolExecutor
from pathlib import Path

import numpy as np

from make import read
from motors import motors
from synth import RATE

CONTENT = Path(__file__).parents[2] / "content"
PIECE = 1.0  # seconds
FRAME = RATE // 30  # of the game
SIZE, HOP = 2048, 512
BANDS = 34
ENVELOPE = 1500  # steps a second in which roughness and firing are followed
EXHAUST = ("flame", "flame-burst", "backfire-1", "backfire-2", "backfire-3")
REACH = 30  # of a memory, in squared steps of what it hears
STANDING, HEARD_MOTOR = 1, 0.1  # m/s, and the volume of its loop: below them a piece says nothing of how it drives


def ear(low=60, high=9000):
    """The edges of the ear's own bands: narrow below, wide above."""
    scale = lambda f: 21.4 * np.log10(1 + 0.00437 * f)
    return (10 ** (np.linspace(scale(low), scale(high), BANDS + 1) / 21.4) - 1) / 0.00437


def colour(piece):
    """What each band adds, and how much it changes within the piece."""
    frames = np.lib.stride_tricks.sliding_window_view(piece, SIZE)[::HOP] * np.hanning(SIZE)
    power = np.abs(np.fft.rfft(frames, 2 * SIZE, axis=1)) ** 2
    edges = np.searchsorted(np.fft.rfftfreq(2 * SIZE, 1 / RATE), ear())
    bands = np.add.reduceat(power, edges, axis=1)[:, :-1]
    loud = 10 * np.log10(bands + 1e-4 * bands.mean() + 1e-12)
    loud -= loud.mean()
    return [loud.mean(axis=0), loud.std(axis=0), np.percentile(loud, 15, axis=0)]


def envelopes(piece, edges=(60, 250, 600, 1300, 2800, 6500)):
    """How the loudness of a few wide regions beats."""
    spectrum = np.fft.rfft(piece)
    freq = np.fft.rfftfreq(len(piece), 1 / RATE)
    step = RATE // ENVELOPE
    for low, high in zip(edges, edges[1:]):
        part = np.fft.irfft(np.where((freq >= low) & (freq < high), spectrum, 0), len(piece))
        beat = np.maximum(part, 0)[: len(part) // step * step].reshape(-1, step).mean(axis=1)
        yield beat / (beat.mean() + 1e-9) - 1


def roughness(beat):
    """How strongly it beats, from 3 to 240 times a second."""
    power = np.abs(np.fft.rfft(beat * np.hanning(len(beat)))) ** 2 / len(beat)
    edges = np.searchsorted(np.fft.rfftfreq(len(beat), 1 / ENVELOPE), 3 * 2 ** (np.arange(0, 20) / 3))
    return 10 * np.log10(np.add.reduceat(power, edges)[:-1] / np.maximum(np.diff(edges), 1) + 1e-3)


def firing(beats, window=0.24, lags=np.geomspace(0.0027, 0.12, 66)):
    """The rhythm that all regions share, moment by moment: its strength at each interval, and how the best one moves."""
    size = int(window * ENVELOPE)
    strengths = []
    for start in range(0, len(beats[0]) - size, size // 2):
        total = 0
        for beat in beats:
            part = beat[start : start + size] * np.hanning(size)
            again = np.fft.irfft(np.abs(np.fft.rfft(part, 4 * size)) ** 2)
            total = total + again[: 2 * size] / (again[0] + 1e-9)
        strengths.append(np.interp(lags * ENVELOPE, np.arange(2 * size), total / len(beats)))
    strengths = np.array(strengths)
    best = 12 * np.log2(lags[np.argmax(strengths, axis=1)])
    moves = np.diff(best)
    return strengths.mean(axis=0), strengths.max(axis=0), np.array([np.median(best), best.std(), np.median(moves), np.abs(moves).mean()])


def listen(piece):
    """All that an ear tells of a piece, a row of numbers for each way of hearing."""
    beats = list(envelopes(piece))
    return [*colour(piece), np.concatenate([roughness(beat) for beat in beats]), *firing(beats)]


def pieces(path):
    """What is heard in each piece in which it drives, alone and in the race."""
    path = Path(path)
    vehicle = path.name.split("-")[1]
    race = read(path.with_suffix(".wav")).reshape(-1, 2).mean(axis=1)
    motor = motors()[vehicle]
    alone = np.zeros(len(race))
    for sound in own_sounds(motor):
        if (tape := path / f"{sound}.tape").exists():
            part = np.fromfile(tape, "<f4")
            alone[: len(part)] += part
    with open(path.with_suffix(".csv"), encoding="utf-8") as file:
        table = list(csv.DictReader(file))
    drives = np.array([float(row["speed"]) > STANDING and float(row["engine"]) > HEARD_MOTOR and "EndOfRun" not in row["screen"] for row in table])
    frames = int(PIECE * 30)
    heard = []
    for start in range(0, len(drives) - frames, frames):
        if drives[start : start + frames].all():
            part = slice(start * FRAME, (start + frames) * FRAME)
            heard.append([listen(sound[part]) for sound in (alone, race)])
    return path.name.split("-")[0], vehicle, heard


def own_sounds(motor):
    """Its motor, its exhaust and what only it has."""
    file = CONTENT / "sounds" / f"{motor}.json"
    lines = file.read_text(encoding="utf-8").splitlines() if file.exists() else []
    data = json.loads("\n".join(line for line in lines if not line.startswith("//")) or "{}")
    only = [sound["sound"] for sound in data.get("sounds", [])] + [data.get("rolling", "rolling")]
    return [f"{motor}-engine", f"{motor}-idle", *EXHAUST, *only, *([data["wind"]["sound"]] if "wind" in data else [])]


class Listener:
    """Compares what it hears with all it remembers; nearer memories count more."""

    def __init__(self, heard, vehicles):
        self.scales = [(np.mean(group, axis=0), np.std(group, axis=0) + 1e-6) for group in zip(*heard)]
        self.memory = self.feel(heard)
        self.names = sorted(set(vehicles))
        answers = np.array([[vehicle == name for name in self.names] for vehicle in vehicles], float)
        near = self.nearness(self.memory)
        shares = 1 / answers.sum(axis=0)  # the vehicle with the longest recording isn't guessed more often
        weights = answers @ shares * len(answers) / len(self.names)
        self.votes = np.linalg.solve(near + np.diag(0.03 / weights), answers - 1 / len(self.names))

    def feel(self, heard):
        """Each kind of hearing counts as much as the others, however many numbers it has."""
        groups = [np.array(group) for group in zip(*heard)]
        return np.hstack([(group - mean) / spread / np.sqrt(group.shape[1]) for group, (mean, spread) in zip(groups, self.scales)])

    def nearness(self, felt):
        apart = (felt**2).sum(axis=1)[:, None] + (self.memory**2).sum(axis=1) - 2 * felt @ self.memory.T
        return np.exp(-np.maximum(apart, 0) / REACH)

    def guess(self, heard):
        return [self.names[best] for best in np.argmax(self.nearness(self.feel(heard)) @ self.votes, axis=1)]


def examine(races, known, kind):
    """What each vehicle was taken for on the stages that aren't known, and how often."""
    pieces = lambda learns: [(piece[kind], vehicle) for stage, vehicle, heard in races if (stage in known) == learns for piece in heard]
    listener = Listener(*zip(*pieces(True)))
    heard, drivers = zip(*pieces(False))
    table = defaultdict(Counter)
    for driver, guess in zip(drivers, listener.guess(heard)):
        table[driver][guess] += 1
    return table


def show(title, table):
    names = [name for name in motors() if name in table]
    print(f"\n{title:24}" + "".join(f"{name[:7]:>8}" for name in names) + "   right")
    shares = []
    for name in names:
        row = table[name]
        shares.append(row[name] / sum(row.values()))
        print(f"{name:24}" + "".join(f"{row[guess] / sum(row.values()):8.0%}" if row[guess] else f"{'.':>8}" for guess in names) + f"{shares[-1]:8.0%}")
    print(f"{'all':24}{'':{8 * len(names)}}{np.mean(shares):8.0%}")


if __name__ == "__main__":
    folder, *stages = sys.argv[1:]
    recorded = [file.with_suffix("") for file in sorted(Path(folder).glob("*-*.csv"))]
    with ProcessPoolExecutor() as pool:
        races = list(pool.map(pieces, recorded))
    for kind, title in enumerate(("alone", "in a whole race")):
        show(title, examine(races, stages, kind))
