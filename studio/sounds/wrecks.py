"""What is flattened, swung, broken and thrown. The same rule as in effects.py: an attack, a body with a pitch, a tail."""
import numpy as np

from effects import creak, impact_big, tin, whoosh, wood
from synth import RATE, bandpass, burst, edges, eq, fall, highpass, highshelf, level, line, lowpass, noise, pipe, place, samples, struck, times, tone, warm


def car_crush(rng):
    """Guilty joy: sheet after sheet gives way, glass falls out, and a tyre sighs."""
    seconds, at, f, parts = 1.35, 0.0, 620, []
    for k in range(9):
        sheet = eq(tin(f * (1.12 if k % 3 == 2 else 1), 0.3, rng, 8), highshelf(500, 3))
        rub = eq(creak(line(0.16, (0, 320), (0.16, 90)), rng), bandpass(1400, 1.5))
        parts += [(at, sheet), (at, 0.12 * level(rub))]
        at += np.interp(k, (0, 8), (0.04, 0.15))
        f *= 0.86
    crunch = burst(seconds, [(200, 700, 0.5, 1), (700, 2200, 0.4, 0.9), (2200, 6000, 0.2, 0.4)], rng)
    shake = 0.6 + 0.4 * np.sin(2 * np.pi * 28 * times(seconds))
    thud = tone(line(seconds, (0, 140), (0.06, 74), (seconds, 52)), seconds) * fall(seconds, 0.4)
    for _ in range(16):
        parts.append((rng.uniform(0.06, 0.7), rng.uniform(0.04, 0.12) * struck(0.12, [(rng.uniform(2300, 4600), 0.08, 1)])))
    sigh = eq(burst(0.5, [(900, 3800, 0.4, 1)], rng, soft=0.05), lowpass(3500))
    out = place(seconds, parts + [(0.72, 0.3 * sigh)]) + 0.45 * crunch * shake + thud
    return edges(eq(warm(out, 1.9), lowpass(7000), highpass(48)), fade_out=0.12)


def ball_swing(rng):
    """It comes back: air, loudest in the middle, and the chain above it."""
    seconds = 1.6
    air = whoosh(seconds, 120, 700, 160, rng, peak=0.5)[samples(0.14) :]
    links = [(0.2 + 1.1 * k / 13 + rng.uniform(0, 0.03), rng.uniform(0.05, 0.14) * tin(rng.uniform(900, 1400), 0.1, rng, 4)) for k in range(13)]
    return edges(eq(place(seconds, [(0, level(air)), *links]), lowpass(5500), highpass(70)), 0.02, 0.15)


def ball_smash(rng):
    """Something enormous was in the way: a blow an octave lower than any other, and iron that rings."""
    seconds = 1.1
    blow = impact_big(78)(rng)
    iron = struck(seconds, [(98, 0.7, 1), (271, 0.5, 0.6), (530, 0.3, 0.4)])
    return edges(eq(warm(place(seconds, [(0, blow), (0, 0.6 * iron)]), 1.7), lowpass(6500), highpass(40)), fade_out=0.15)


def door_break(rng):
    """I go through walls: planks crack, one tears, splinters rain, and what is left of the hinge swings."""
    seconds, parts = 1.5, []
    for k, at in enumerate((0, 0.03, 0.07, 0.11, 0.17)):
        f = (150, 220, 330, 196, 262)[k]
        plank = struck(0.4, [(f, 0.2, 1), (f * 2.71, 0.09, 0.6), (f * 5.2, 0.03, 0.4)])
        parts.append((at, plank + 0.9 * burst(0.4, [(350, 5200, 0.07, 1)], rng)))
    tear = eq(creak(line(0.32, (0, 700), (0.32, 60)), rng), bandpass(900, 1.2))
    parts.append((0.08, 0.4 * level(tear)))
    for _ in range(13):
        f = rng.uniform(380, 1250)
        parts.append((rng.uniform(0.25, 1.15), rng.uniform(0.08, 0.3) * struck(0.14, [(f, 0.07, 1), (f * 2.7, 0.03, 0.5)])))
    hinge = eq(creak(line(0.5, (0, 60), (0.25, 110), (0.5, 50)), rng), bandpass(1300, 2))
    thump = tone(line(seconds, (0, 160), (0.07, 80), (seconds, 60)), seconds) * fall(seconds, 0.4)
    out = place(seconds, parts + [(0.85, 0.1 * level(hinge))]) + 0.9 * thump
    return edges(eq(warm(out, 1.9), lowpass(7000), highpass(48)), fade_out=0.15)


def catapult_charge(rng):
    """Tension, as long as it takes: a pawl climbs over its teeth, faster and higher, the rope complains, and it locks."""
    full, at, parts = 1.0, 0.0, []
    notes = ("G3", "A3", "B3", "D4", "E4", "G4", "A4", "B4", "D5", "E5")
    while at < 0.94 * full:
        share = at / full
        parts += [(at, 0.5 * tin(520 * 2**share, 0.14, rng, 5)), (at, 0.8 * wood(notes[int(share * len(notes))], 0.2))]
        at += np.interp(share, (0, 1), (0.11, 0.05))
    rope = eq(creak(line(full, (0, 30), (full, 140)), rng), bandpass(700, 1.6))
    groan = tone(line(full, (0, 98), (full, 196)), full, (1, 0.5, 0.3)) * (0.7 + 0.3 * np.sin(2 * np.pi * 11 * times(full))) * np.linspace(0.2, 1, len(times(full)))
    lock = struck(0.2, [(392, 0.12, 1), (1046, 0.05, 0.7), (2100, 0.02, 0.4)]) + 0.6 * burst(0.2, [(500, 4000, 0.04, 1)], rng)
    out = place(1.25, parts + [(0, 0.16 * level(rope)), (0, 0.16 * groan), (full, 1.3 * lock)])
    return edges(eq(warm(out, 1.5), lowpass(6500), highpass(70)), fade_out=0.05)


def catapult_fire(rng):
    """Flight: the hook lets go, the beam strikes, the rope sings, and there is only air."""
    seconds = 1.5
    hook = struck(0.2, [(784, 0.06, 1), (1900, 0.02, 0.6)])
    beam = struck(1.0, [(98, 0.5, 1), (233, 0.3, 0.8), (441, 0.14, 0.5), (905, 0.05, 0.35)]) + 0.7 * burst(1.0, [(200, 3500, 0.09, 1)], rng)
    twang = tone(line(0.9, (0, 156), (0.1, 147), (0.9, 147)), 0.9, (1, 0.7, 0.5, 0.4, 0.3, 0.2, 0.15)) * fall(0.9, 0.6)
    air = whoosh(1.3, 180, 2300, 420, rng, peak=0.3)
    out = place(seconds, [(0, 0.6 * hook), (0.1, 1.2 * beam), (0.1, 0.35 * twang), (0.08, 0.3 * level(air))])
    return edges(eq(warm(out, 1.8), lowpass(7000), highpass(45)), fade_out=0.15)


def splash(rng):
    """A river takes a toy: the slap of flat water, a hollow gulp that closes over it, and drops that rain back."""
    seconds, parts = 1.6, []
    slap = burst(seconds, [(160, 900, 0.35, 1), (900, 3600, 0.5, 0.9), (3600, 6500, 0.3, 0.3)], rng, soft=0.004)
    gulp = tone(line(seconds, (0, 110), (0.16, 70), (0.34, 190), (seconds, 210)), seconds, (1, 0.4)) * fall(seconds, 0.7)
    for _ in range(26):
        f = rng.uniform(500, 1500)
        drop = tone(line(0.07, (0, f), (0.07, 1.7 * f)), 0.07) * fall(0.07, 0.06)
        parts.append((rng.uniform(0.3, 1.4), rng.uniform(0.04, 0.16) * drop))
    out = place(seconds, parts) + slap + 0.8 * gulp
    return edges(eq(warm(out, 1.5), lowpass(6500), highpass(48)), fade_out=0.2)


def bubbles(rng):
    """What the vehicle had left of air comes up: each bubble is smaller than the one before, and higher."""
    parts = []
    for at, f, loud in ((0, 400, 1), (0.24, 530, 0.8), (0.42, 700, 0.65), (0.55, 900, 0.4)):
        body = tone(line(0.14, (0, f), (0.05, 1.15 * f), (0.14, 1.9 * f)), 0.14, (1, 0.2)) * line(0.14, (0, 0), (0.012, 1), (0.14, 0)) ** 1.5
        parts.append((at, loud * level(eq(body, pipe(0.002, 0.6, damp=1800)))))
    return edges(eq(place(0.8, parts), lowpass(4000)), fade_out=0.05)


def squeak(rng):
    """A rubber toy comes down on its bottom: all its air at once, and a little back."""
    seconds = 0.42
    pitch = line(seconds, (0, 620), (0.05, 1180), (0.17, 900), (0.2, 560), (0.3, 760), (seconds, 690))
    loud = line(seconds, (0, 0), (0.015, 1), (0.15, 0.7), (0.19, 0.05), (0.25, 0.45), (seconds, 0))
    reed = eq(tone(pitch * (1 + 0.012 * eq(noise(seconds, rng), lowpass(60))), seconds, (1, 0.55, 0.3, 0.16)), lowpass(4200)) * loud
    pat = struck(seconds, [(165, 0.06, 1), (330, 0.03, 0.5)])
    return edges(level(reed) + 0.5 * pat, fade_out=0.05)


def quack(rng):
    """Twice, and the second time it is sure of it."""
    parts = []
    for at, long, f in ((0, 0.13, 290), (0.2, 0.2, 270)):
        pitch = line(long, (0, f * 0.85), (0.03, f), (long, f * 0.72))
        reed = tone(pitch, long, [1 / n**0.35 for n in range(1, 14)])
        beak = eq(reed, bandpass(1150, 1.6), lowpass(3600)) + 0.3 * eq(reed, lowpass(700))
        parts.append((at, level(beak) * line(long, (0, 0), (0.012, 1), (long * 0.6, 0.8), (long, 0))))
    return edges(place(0.46, parts), fade_out=0.04)


def snore(rng):
    """In, as over gravel, and out as a whistle."""
    seconds = 1.7
    rattle = 0.55 + 0.45 * np.sign(np.sin(2 * np.pi * np.cumsum(line(seconds, (0, 24), (0.7, 34), (seconds, 34))) / RATE))
    draw = eq(noise(seconds, rng), bandpass(420, 1.4)) * eq(rattle, lowpass(140)) * line(seconds, (0, 0), (0.25, 0.6), (0.62, 1), (0.74, 0), (seconds, 0))
    whistle = tone(line(seconds, (0, 900), (0.9, 900), (1.15, 1080), (seconds, 620)), seconds, (1, 0.12)) * line(seconds, (0, 0), (0.88, 0), (1.0, 0.7), (1.35, 0.5), (seconds, 0))
    return edges(level(draw) + 0.35 * level(whistle), fade_out=0.08)
