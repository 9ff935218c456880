#!/usr/bin/env python3
"""Judges recorded races: python3 race.py artifacts/Forest1-Vossik ...

"dotnet run --project studio/Drives -- listen Forest1 Vossik" records them. A sound is heard while some third of
an octave of it stands no more than 4 dB under everything else. "small" counts only what small speakers play,
"missed" how often a sound comes and goes unheard on them.

The table at the end tells how loud the race is to someone who listens, from the first gas to the results or the crash.
Each moment is 0.4 s long. Whatever lies outside WANTED has a "!" behind it.
"""
import csv
import sys
from concurrent.futures import ProcessPoolExecutor
from pathlib import Path

import numpy as np

import measure
from make import read
from synth import RATE, eq

SIZE, HOP = 4096, 1600  # a window, and a frame of the game
UNDER = 4  # dB below the rest that a sound may lie and still be heard
SILENT = 1e-7  # power of a third: that can't be heard in a game
JUMP = 3  # semitones in a tenth of a second: faster than a motor turns up
KNEE = 0.7  # from here on the mixer rounds peaks
SMALL = 250  # Hz, where small speakers begin
HUSH = 75  # frames after an explosion within which it grows quiet
QUIET = -29  # LUFS: below it, a player in a living room thinks that the sound is off

# From and to. The typical moment is the median; a mean would tell only of the loudest seconds.
WANTED = {
    "typical": (-24, -18),  # LUFS
    "results": (-1, 5),  # dB by which their tune is louder than the typical moment
    "soft": (3, 9),  # dB by which the softest twentieth lies below it
    "loud": (3, 9),  # dB by which the loudest twentieth lies above it
    "quiet": (0, 1.5),  # seconds of the longest quiet stretch
    "fast": (0.5, 1),  # the share of the fastest fifth of the race that is louder than the typical moment
    "bang": (10, 14),  # dB by which the player's own crash lies above the typical moment
    "hush": (10, 40),  # dB by which the silence after it lies below
    "skid": (0.5, 1),  # the share of its time in which it is heard
    "gravel": (0.5, 1),
}
THIRDS = 1000 * 2.0 ** (np.arange(-14, 12) / 3)


def thirds(sound):
    """Power of each third of an octave in each frame of the game; most sounds are silent most of the time."""
    sound = np.pad(sound, (SIZE // 2, SIZE))
    frames = np.lib.stride_tricks.sliding_window_view(sound, SIZE)[::HOP]
    freq = np.fft.rfftfreq(SIZE, 1 / RATE)
    edges = np.searchsorted(freq, np.append(THIRDS / 2 ** (1 / 6), THIRDS[-1] * 2 ** (1 / 6)))
    out = np.zeros((len(frames), len(THIRDS)))
    loud = np.flatnonzero([frame.any() for frame in frames])
    for part in np.array_split(loud, len(loud) // 100 + 1):
        power = np.abs(np.fft.rfft(frames[part] * np.hanning(SIZE), axis=1)) ** 2 * 16 / 3 / SIZE**2
        out[part] = np.add.reduceat(power, np.maximum(edges, 1), axis=1)[:, :-1]
    return out


def loudness(power, frames=12):
    """Of each 0.4 s of a sound that plays on both speakers."""
    heard = 2 * power @ np.abs(measure._k_weighting(THIRDS)) ** 2
    return -0.691 + 10 * np.log10(np.convolve(heard, np.ones(frames) / frames) + 1e-12)


def moments(mix):
    """The same of all that is heard, with what differs from left to right."""
    power = (eq(mix, measure._k_weighting) ** 2).sum(axis=1)
    frames = power[: len(power) // HOP * HOP].reshape(-1, HOP).mean(axis=1)
    return -0.691 + 10 * np.log10(np.convolve(frames, np.ones(12) / 12)[: len(frames)] + 1e-12)


def story(heard, speed, start, bang, end):
    """What the loudness tells of the race: see WANTED."""
    race, tune = heard[start:bang], heard[end + 12 :]
    typical = np.median(race)
    soft, loud = np.percentile(race, (5, 95))
    clear = np.flatnonzero(np.concatenate([[True], race >= QUIET, [True]]))
    fastest = speed[start:bang] >= np.percentile(speed[start:bang], 80)
    found = {
        "typical": typical,
        "soft": typical - soft,
        "loud": loud - typical,
        "quiet": (np.diff(clear) - 1).max() / 30,
        "fast": np.mean(race[fastest] > typical),
    }
    if len(tune):
        found["results"] = np.median(tune[tune > tune.max() - 10]) - typical
    if bang < end:
        found |= {"bang": heard[bang:end].max() - typical, "hush": typical - heard[bang + 12 : bang + HUSH].min()}
    return found


def row(name, found):
    """A line of the table at the end."""
    cells = []
    for key, (least, most) in WANTED.items():
        number = found.get(key)
        cells.append(" " * 10 if number is None else f"{number:9.2f}{' ' if least <= number <= most else '!'}")
    return f"{name:28}" + "".join(cells)


def loudest(sounds, end, count=3):
    """The loudest moments of the race, and what is to blame for each."""
    heard = {name: loudness(power[:end]) for name, power in sounds.items()}
    whole = loudness(sum(power[:end] for power in sounds.values()))
    moments = []
    while len(moments) < count:
        at = int(np.argmax(whole))
        moments.append(f"{max(heard, key=lambda name: heard[name][at])} at {at / 30:.1f} s with {whole[at]:.1f} LUFS")
        whole[max(at - 30, 0) : at + 30] = -99
    return "  loudest: " + ", ".join(moments)


def refrain(sounds, table, end):
    """How the music comes out for the finish: at least 5 dB, or nobody feels that it is near."""
    start = next(number for number, row in enumerate(table) if row["gas"] == "1")
    music = sum(power for name, power in sounds.items() if name.startswith("music"))
    first, last = (loudness(part, len(part)).max() for part in (music[start : start + 900], music[end - 300 : end]))
    return f"  music: {first:.1f} LUFS in the first 30 s, {last - first:+.1f} dB in the last 10"


def judge(path):
    path = Path(path)
    mix = read(path.with_suffix(".wav")).reshape(-1, 2)
    with open(path.with_suffix(".csv"), encoding="utf-8") as file:
        table = list(csv.DictReader(file))
    start = next(number for number, row in enumerate(table) if row["gas"] == "1")
    end = next((number for number, row in enumerate(table) if "EndOfRun" in row["screen"]), len(table))
    out = [f"\n{path.name}: {end / 30:.1f} s, {measure.loudness(mix[: end * HOP]):.1f} LUFS, peak {20 * np.log10(np.abs(mix).max()):.1f} dBFS, "
           f"held down {np.mean(np.abs(mix[: end * HOP]).max(axis=1) > KNEE):.3%} of the time"]
    out.append(engine(table[:end]))
    sounds = {tape.stem: thirds(np.fromfile(tape, "<f4")) for tape in sorted(path.glob("*.tape"))}
    size = max(len(power) for power in sounds.values())
    sounds = {name: np.pad(power, ((0, size - len(power)), (0, 0))) for name, power in sounds.items()}
    out.append(loudest(sounds, end))
    out.append(refrain(sounds, table, end))
    everything = sum(sounds.values())
    out.append(f"  {'sound':20}{'s':>7}{'heard':>7}{'small':>7}{'missed':>8}{'LUFS':>7}  begins at")
    shares = {}
    for name, power in sounds.items():
        sounding = power.max(axis=1) > SILENT
        if not sounding.any():
            continue
        clear = power > np.maximum((everything - power) * 10 ** (-UNDER / 10), SILENT)
        heard, small = (np.count_nonzero(part.any(axis=1)) / sounding.sum() for part in (clear, clear[:, THIRDS >= SMALL]))
        shares[name] = heard
        edges = np.flatnonzero(np.diff(np.pad(sounding, 1).astype(int)))
        times = clear[:, THIRDS >= SMALL].any(axis=1)
        missed = np.mean([not times[start:end].any() for start, end in edges.reshape(-1, 2)])
        starts = edges[::2] / 30
        begins = " ".join(f"{at:.1f}" for at in starts[:12]) + (" ..." if len(starts) > 12 else "")
        out.append(f"  {name:20}{sounding.sum() / 30:7.1f}{heard:7.0%}{small:7.0%}{missed:8.0%}{loudness(power).max():7.1f}  {begins}")
    speed = np.array([float(line["speed"]) for line in table])
    found = story(moments(mix), speed, start, crash(sounds, end), end)
    return "\n".join(out), row(path.name, found | {name: shares[name] for name in ("skid", "gravel") if name in shares})


def crash(sounds, end):
    """The frame in which the player's vehicle explodes, or the end of the race."""
    bangs = sum(power for name, power in sounds.items() if name.startswith("explosion"))
    if not np.ndim(bangs) or not bangs[end - 60 : end].any():
        return end
    return end - 60 + int(np.argmax(bangs[end - 60 : end].max(axis=1) > SILENT))


def engine(table):
    """Does the motor's pitch follow the speed, and how often does it jump?"""
    rows = [row for row in table if float(row["engine"]) > 0]
    pitch = np.array([float(row["pitch"]) for row in rows])
    speed = np.array([float(row["speed"]) for row in rows])
    steps = np.abs(12 * np.log2(pitch[3:] / pitch[:-3])) > JUMP
    jumps = np.count_nonzero(np.diff(steps.astype(int)) == 1)
    driven = np.array([row["gas"] == "1" and row["grounded"] == "1" for row in rows])
    follows = np.corrcoef(pitch[driven], speed[driven])[0, 1]
    both = [row for row in rows if float(row["engine"]) > 0.1 and float(row["idle"]) > 0.1]
    apart = [abs(12 * np.log2(3.7 * float(row["pitch"]) / float(row["idlePitch"]))) for row in both] or [0]
    return (f"  motor: {60 * jumps / len(rows) * 30:.0f} jumps a minute, follows the speed by {follows:.2f}, "
            f"its loops {np.median(apart):.1f} semitones apart for {len(both) / 30:.1f} s")


if __name__ == "__main__":
    with ProcessPoolExecutor() as pool:
        details, rows = zip(*pool.map(judge, sys.argv[1:]))
    print(*details, sep="\n")
    print(f"\n{'race':28}" + "".join(f"{name:>9} " for name in WANTED), *rows, sep="\n")
    print(f"{sum('!' not in line for line in rows)} of {len(rows)} races are within all limits")
