"""What lies about on a track: it bounces, rolls, blows and goes off. The same rule as in effects.py: an attack, a body with a pitch, a tail."""
import numpy as np

from effects import coin, explosion, whoosh
from synth import bandpass, burst, edges, eq, fall, highpass, level, line, lowpass, pipe, place, struck, times, tone, warm


def ball_bounce(rng):
    """Silly: rubber that yields, and the air inside."""
    seconds = 0.4
    body = tone(line(seconds, (0, 165), (0.07, 196), (seconds, 185)), seconds, (1, 0.9, 0.6, 0.3)) * fall(seconds, 0.28)
    air = eq(burst(seconds, [(200, 1400, 0.06, 1)], rng), pipe(0.004, 0.7))
    return edges(eq(warm(body + 0.4 * level(air), 1.4), lowpass(3500), highpass(70)), fade_out=0.06)


def log_knock(rng):
    """Wood, nothing bad: a marimba that nobody has tuned."""
    seconds = 0.45
    bar = struck(seconds, [(131, 0.25, 1), (361, 0.14, 0.7), (680, 0.07, 0.4)])
    second = struck(0.3, [(147, 0.16, 1), (402, 0.08, 0.6)])
    out = place(seconds, [(0, bar), (0.11, 0.4 * second)]) + 0.4 * burst(seconds, [(300, 2600, 0.04, 1)], rng)
    return edges(eq(warm(out, 1.5), lowpass(5000), highpass(60)), fade_out=0.08)


def log_roll(rng):
    """Five facets of a trunk that is nearly round, four times; loops."""
    length, turns, parts = 2.6, 4, []
    facets = [(k / 5 + rng.uniform(-0.03, 0.03), rng.uniform(116, 184), rng.uniform(0.5, 1)) for k in range(5)]
    for turn in range(turns):
        for place_in_turn, f, force in facets:
            wood = struck(0.25, [(f, 0.12, 1), (f * 2.76, 0.07, 0.6), (f * 5.2, 0.03, 0.3)], soft=0.0015)
            parts.append(((turn + place_in_turn) % turns / turns * length, force * wood))
    bark = [(rng.uniform(0, length), rng.uniform(0.05, 0.2) * burst(0.03, [(500, 2600, 0.015, 1)], rng)) for _ in range(260)]
    return level(eq(place(length, parts + bark, loop=True), highpass(60), lowpass(4200), loop=True))


def tyre_bounce(rng):
    """Bump: two bounces, each smaller."""
    seconds, parts = 0.5, []
    for at, loud, f in ((0, 1, 110), (0.2, 0.5, 123)):
        thump = tone(line(0.26, (0, f * 1.5), (0.05, f), (0.26, f * 0.9)), 0.26, (1, 0.5, 0.2)) * fall(0.26, 0.2)
        parts.append((at, loud * (thump + 0.35 * burst(0.26, [(180, 900, 0.05, 1)], rng))))
    return edges(eq(warm(place(seconds, parts), 1.5), lowpass(3000), highpass(50)), fade_out=0.08)


def bomb_fire(rng):
    """Wow: a bang whose fire goes on roaring."""
    seconds = 2.4
    roar = burst(seconds, [(120, 500, 2.0, 0.8), (500, 1500, 1.6, 0.6)], rng, soft=0.02)
    flicker = 0.7 + 0.3 * np.sin(2 * np.pi * 13 * times(seconds))
    out = place(seconds, [(0, level(explosion(rng)))]) + 0.5 * level(roar * flicker)
    return edges(eq(warm(out, 1.8), lowpass(6500), highpass(38)), fade_out=0.4)


def bomb_shock(rng):
    """Pushed away: a thump that falls, and the air that comes back."""
    seconds = 1.4
    thump = tone(line(seconds, (0, 160), (0.25, 60), (seconds, 40)), seconds, (1, 0.5, 0.25)) * fall(seconds, 0.7)
    crack = burst(seconds, [(200, 4200, 0.08, 1)], rng)
    back = level(whoosh(0.5, 300, 900, 200, rng, peak=0.8))
    return edges(eq(warm(place(seconds, [(0, thump + 0.6 * crack), (0.45, 0.25 * back)]), 1.9), lowpass(6000), highpass(38)), fade_out=0.2)


def fan(rng):
    """Lifted: a gust as long as one is in it, cut by four blades that differ."""
    seconds = 2.2
    t = times(seconds)
    air = eq(burst(seconds, [(250, 1100, 9, 1)], rng, soft=0.15), bandpass(500, 0.8))
    turn = 2 * np.pi * 23 / 4 * t
    beat = 0.62 + 0.26 * np.sin(4 * turn) + 0.07 * np.sin(turn) + 0.05 * np.sin(2 * turn + 1)
    hum = tone(line(seconds, (0, 104), (0.3, 110), (seconds, 110)), seconds, (1, 0.4, 0.2))
    swell = np.interp(t, (0, 0.18, 1.5, seconds), (0, 1, 0.9, 0))
    return edges(eq((level(air) * beat + 0.25 * hum) * swell, lowpass(4000), highpass(70)), 0.02, 0.2)


def piggy_bank(rng):
    """Oh no! Oh yes! China cracks, and a moment later its coins hit the road."""
    seconds = 2.3
    cracks = [(at, loud * (struck(0.4, [(f * k, 0.22 / k, 1 / k) for k in (1, 2.3, 3.7)]) + 0.8 * burst(0.4, [(900, 5000, 0.05, 1)], rng)))
              for at, loud, f in ((0, 1, 660), (0.05, 0.7, 880), (0.13, 0.5, 1175))]
    thump = struck(0.3, [(196, 0.16, 1.2), (294, 0.1, 0.6)])
    coins = [(1.1 + 0.7 * (n / 12) ** 1.3 + rng.uniform(0, 0.03), rng.uniform(0.3, 0.6) * coin(1 + n % 2)(rng)) for n in range(12)]
    return edges(eq(place(seconds, [(0, thump), *cracks, *coins]), lowpass(7000), highpass(120)), fade_out=0.2)


def birds(rng):
    """Oh! Wings that clap, fewer and fewer, and two short calls."""
    seconds, parts = 1.4, []
    for bird in range(5):
        at, gap = 0.04 * bird, rng.uniform(0.055, 0.075)
        while at < 1.1:
            parts.append((at, (1 - at / 1.3) * (1 if at == 0 else rng.uniform(0.4, 1)) * burst(0.05, [(400, 2600, 0.025, 1)], rng)))
            at += gap
    for at, f in ((0.1, 1568), (0.34, 1760)):
        call = tone(line(0.12, (0, f), (0.05, f * 1.2), (0.12, f * 0.95)), 0.12) * fall(0.12, 0.1)
        parts.append((at, 0.35 * call))
    return edges(eq(place(seconds, parts), lowpass(5000), highpass(250)), fade_out=0.2)
