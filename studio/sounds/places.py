"""Places by hour and weather: long, quiet loops of 17, 19 and 23 seconds, so that no two hours feel alike.

What calls in them uses the notes of the music, for it is heard beneath it.
"""
import numpy as np

from effects import explosion, tin
from synth import bandpass, burst, eq, fall, highpass, level, line, lowpass, noise, place, rms, room, samples, struck, times, tone


def wind(length, rng, centre, width=0.7, gusts=0.12, depth=0.35):
    """Air that moves: gusts come so many times a second."""
    air = eq(noise(length, rng), bandpass(centre, width), loop=True)
    swell = eq(noise(length, rng), lowpass(gusts), loop=True)
    return air / rms(air) * np.clip(1 + depth * swell / rms(swell), 0.15, 2.2)


def far(sound, rng, length, bright=2500):
    return room(sound, 1.8, 0.6, rng, loop=True, bright=bright)


def whistled(notes, gap, long, rng, bend=0.04):
    """A bird's call: (Hz) one after another, each bent upwards a little."""
    parts = []
    for number, f in enumerate(notes):
        note = tone(line(long, (0, f * (1 - bend)), (long * 0.3, f), (long, f * (1 - bend / 2))), long, (1, 0.15))
        parts.append((number * gap + rng.uniform(0, 0.01), note * np.sin(np.pi * times(long) / long) ** 0.7))
    return place(len(notes) * gap + long, parts)


def drops(length, count, low, high, ring, rng):
    parts = []
    for _ in range(count):
        f = rng.uniform(low, high)
        parts.append((rng.uniform(0, length), rng.uniform(0.2, 1) * struck(0.04, [(f, ring, 1), (f * 1.6, ring / 2, 0.4)], soft=0.001)))
    return level(place(length, parts, loop=True))


def finish(length, rng, calls, *beds):
    """Calls lie far behind what is there all the time."""
    bed = sum(gain * sound / rms(sound) for gain, sound in beds)
    voices = place(length, [(at, gain * sound / np.abs(sound).max()) for at, gain, sound in calls], loop=True) if calls else 0
    return level(eq(bed + far(voices, rng, length) if calls else bed, highpass(70), lowpass(6500), loop=True))


def forest_day(rng):
    """Leaves, a brook, and a finch that sings G B D."""
    length = 17.0
    brook = drops(length, 700, 500, 1400, 0.03, rng)
    calls = [(at, gain, whistled(song, 0.13, 0.11, rng)) for at, gain, song in (
        (2.1, 3, (1568, 1976, 2349)), (2.9, 2.2, (1976, 2349)), (9.4, 2.6, (2349, 1976, 1568, 1976)), (13.2, 1.6, (1568, 1976)))]
    return finish(length, rng, calls, (1, wind(length, rng, 900)), (0.35, brook))


def forest_evening(rng):
    """Bees sink home, and far away a cuckoo calls D and B."""
    length = 19.0
    bees = tone(line(3.0, (0, 247), (3.0, 185)) * (1 + 0.01 * np.sin(2 * np.pi * 7 * times(3.0))), 3.0, (1, 0.6, 0.4, 0.2))
    bees = bees * np.sin(np.pi * times(3.0) / 3) ** 2
    cuckoo = place(0.8, [(0, tone(587, 0.22, (1, 0.1)) * fall(0.22, 0.4)), (0.34, tone(494, 0.34, (1, 0.1)) * fall(0.34, 0.5))])
    cuckoo = eq(cuckoo, lowpass(1500))
    calls = [(1.0, 0.6, bees), (10.2, 0.5, bees), (5.1, 2.2, cuckoo), (6.6, 2.2, cuckoo), (8.1, 1.9, cuckoo), (15.4, 1.4, cuckoo)]
    return finish(length, rng, calls, (1, wind(length, rng, 700)))


def forest_night(rng):
    """Nine crickets, hardly any leaves, and an owl: E E D."""
    length = 17.0
    chirps = []
    for _ in range(9):
        f, pause, loud = rng.uniform(3300, 4700), length / rng.integers(14, 24), rng.uniform(0.2, 1)
        for turn in range(round(length / pause)):
            for beat in range(3):
                chirps.append((turn * pause + beat * 0.045 + rng.uniform(0, 0.004), loud * tone(f, 0.03) * np.sin(np.pi * times(0.03) / 0.03)))
    crickets = place(length, chirps, loop=True)
    hoot = [(at, tone(line(long, (0, f * 0.96), (0.08, f), (long, f * 0.97)), long, (1, 0.12)) * np.sin(np.pi * times(long) / long) ** 0.6)
            for at, f, long in ((0, 330, 0.3), (0.45, 330, 0.3), (0.95, 294, 0.7))]
    return finish(length, rng, [(6.1, 3, place(1.8, hoot))], (0.8, wind(length, rng, 900)), (0.5, crickets))


def forest_rain(rng):
    """Soft drops on leaves, and thunder behind the hills."""
    length = 23.0
    thunder = eq(explosion(rng), lowpass(400), lowpass(400))
    return finish(length, rng, [(7.3, 3.5, thunder)], (1, wind(length, rng, 1500, 0.5, depth=0.2)), (0.8, drops(length, 2600, 700, 2600, 0.02, rng)))


def forest_snow(rng):
    """Everything is muffled; now and then a branch lets go of its snow."""
    length = 19.0
    slide = eq(burst(0.9, [(150, 900, 0.7, 1)], rng, soft=0.08), lowpass(900))
    return finish(length, rng, [(4.2, 1.8, slide), (13.7, 1.3, slide)], (1, wind(length, rng, 420, 0.6, depth=0.45)))


def canyon_day(rng):
    """A dry wind that blows an E on the rocks, as on a bottle's neck, and carries grit."""
    length = 19.0
    neck = wind(length, rng, 330, 14, gusts=0.2, depth=0.8)
    return finish(length, rng, [], (1, wind(length, rng, 600, 0.5)), (0.4, neck), (0.2, drops(length, 500, 1800, 3800, 0.008, rng)))


def canyon_night(rng):
    """Embers crackle, and a coyote's call climbs from A to E."""
    length = 23.0
    long = 1.7
    howl = tone(line(long, (0, 440), (0.25, 440), (0.6, 659), (1.2, 645), (long, 560)), long, (1, 0.3, 0.1)) * np.sin(np.pi * times(long) / long) ** 0.6
    embers = [(rng.uniform(0, length), rng.uniform(0.1, 1) * burst(0.03, [(700, 3500, 0.012, 1)], rng)) for _ in range(140)]
    return finish(length, rng, [(5.0, 2.4, howl), (5.9, 0.8, howl), (16.5, 1.3, howl)],
                  (1, wind(length, rng, 380, 0.6)), (0.35, place(length, embers, loop=True)))


def canyon_storm(rng):
    """Sand: gusts of four seconds that hiss over the road."""
    length = 17.0
    return finish(length, rng, [], (1, wind(length, rng, 260, 0.6, gusts=0.25, depth=0.6)), (0.7, wind(length, rng, 1500, 0.8, gusts=0.25, depth=0.7)))


def traffic(length, rng):
    """A street far away: each car is a breath that comes and goes."""
    out = 0.6 * wind(length, rng, 240, 0.6)
    cars = [(rng.uniform(0, length), rng.uniform(0.5, 1.5) * eq(burst(3.0, [(140, 800, 60, 1)], rng), lowpass(900)) * np.sin(np.pi * times(3.0) / 3) ** 2)
            for _ in range(9)]
    return out + place(length, cars, loop=True)


def city_day(rng):
    """Far traffic, a bicycle bell that rings G and E, one hammer at work."""
    length = 19.0
    bell = place(0.9, [(0, struck(0.7, [(1568, 0.6, 1), (3290, 0.3, 0.4)])), (0.17, struck(0.7, [(1319, 0.6, 1), (2770, 0.3, 0.4)]))])
    hammer = place(2.2, [(0.5 * blow, tin(620, 0.16, rng, 5)) for blow in range(4)])
    return finish(length, rng, [(3.4, 1.8, bell), (11.8, 1.2, bell), (7.0, 1.1, eq(hammer, lowpass(2500)))], (1, traffic(length, rng)))


def city_night(rng):
    """Neon hums G and D, and a train crosses the bridge."""
    length = 23.0
    t = np.arange(samples(length)) / 48000
    hum = sum(gain * np.sin(2 * np.pi * round(f * length) / length * t) for f, gain in ((98, 1), (147, 0.8), (196, 0.5), (294, 0.35), (392, 0.15)))
    joints = place(6.0, [(at + pair, struck(0.2, [(110, 0.12, 1), (260, 0.07, 0.5)])) for at in np.arange(0.3, 5.4, 0.62) for pair in (0, 0.13)])
    train = joints * np.sin(np.pi * times(6.0) / 6) ** 2
    return finish(length, rng, [(9.0, 1.6, train)], (1, traffic(length, rng)), (0.35, hum))


def city_rain(rng):
    """Rain on tin roofs, and a drain that gurgles on D."""
    length = 17.0
    gurgles = []
    for at in np.arange(0, length, 0.19):
        f = 294 * rng.choice((1, 1, 1.5, 2))
        gurgles.append((at + rng.uniform(0, 0.08), rng.uniform(0.2, 1) * tone(line(0.09, (0, f * 0.8), (0.09, f * 1.1)), 0.09) * np.sin(np.pi * times(0.09) / 0.09)))
    return finish(length, rng, [], (1, wind(length, rng, 1300, 0.5, depth=0.15)), (0.8, drops(length, 1500, 900, 3200, 0.035, rng)),
                  (0.35, place(length, gurgles, loop=True)))


ALL = (forest_day, forest_evening, forest_night, forest_rain, forest_snow, canyon_day, canyon_night, canyon_storm, city_day, city_night, city_rain)
