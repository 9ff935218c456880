"""Boulders that roll, land and are driven into. The same rule as in effects.py: an attack, a body with a pitch, a tail."""
from synth import burst, edges, eq, fall, highpass, level, line, lowpass, place, rms, struck, tone, warm


def stone(f, seconds):
    return struck(seconds, [(f, 0.6 * seconds, 1), (f * 2.3, 0.3 * seconds, 0.6), (f * 4.1, 0.1 * seconds, 0.3)], soft=0.0015)


def boulder_roll(rng):
    """Hurry: four turns of a stone that isn't round, over grit; loops."""
    length, turns, parts, grit = 3.2, 4, [], []
    facets = [(k / 7 + rng.uniform(-0.03, 0.03), rng.uniform(58, 92), rng.uniform(0.5, 1)) for k in range(7)]
    for turn in range(turns):
        for place_in_turn, f, force in facets:
            parts.append(((turn + place_in_turn) % turns / turns * length, force * stone(f * rng.uniform(0.98, 1.02), 0.3)))
    for _ in range(520):
        f = rng.uniform(500, 2400)
        grit.append((rng.uniform(0, length), rng.uniform(0.3, 1) * struck(0.03, [(f, 0.014, 1), (f * 1.7, 0.008, 0.5)], soft=0.0003)))
    thuds, grit = place(length, parts, loop=True), place(length, grit, loop=True)
    return level(eq(thuds / rms(thuds) + 0.5 * grit / rms(grit), highpass(50), lowpass(4200), loop=True))


def spray(count, rng):
    """Gravel that flies up and comes down again."""
    return [(0.08 + rng.uniform(0, 0.6) ** 1.6, rng.uniform(0.05, 0.22) * struck(0.05, [(rng.uniform(600, 2600), 0.02, 1)])) for _ in range(count)]


def boulder_land(rng):
    """A piece of mountain has come down."""
    seconds = 0.9
    thump = tone(line(seconds, (0, 130), (0.07, 66), (seconds, 58)), seconds) * fall(seconds, 0.5)
    earth = burst(seconds, [(120, 600, 0.25, 1), (600, 2400, 0.08, 0.6)], rng)
    slap = burst(seconds, [(350, 3200, 0.09, 1)], rng)      # what small speakers keep of it
    out = 0.62 * thump + 0.6 * stone(87, seconds) + 0.6 * earth + 0.7 * slap + place(seconds, spray(40, rng))
    return edges(eq(warm(out, 1.9), lowpass(5500), highpass(42)), fade_out=0.12)


def boulder_hit(rng):
    """Tyres against stone: it doesn't mind."""
    seconds = 0.7
    rubber = tone(line(seconds, (0, 320), (0.05, 190), (seconds, 165)), seconds, (1, 0.5, 0.25)) * fall(seconds, 0.16)
    crack = burst(seconds, [(300, 3200, 0.05, 1)], rng)
    out = stone(98, seconds) + 0.7 * rubber + 0.6 * crack + 0.6 * place(seconds, spray(14, rng))
    return edges(eq(warm(out, 1.7), lowpass(6000), highpass(55)), fade_out=0.08)
