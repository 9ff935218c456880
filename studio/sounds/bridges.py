"""What bridges, planks and flaps say under a vehicle. The same rule as in effects.py: an attack, a body with a pitch, a tail."""
import numpy as np

from effects import creak, tin
from synth import bandpass, burst, edges, eq, fall, highpass, level, line, lowpass, noise, place, rms, struck, times, tone, warm


def drawbridge(rng):
    """It opens for me: a pawl clicks over its teeth six times a second, the chain follows; loops."""
    length, parts = 2, []
    for k in range(12):
        at = k / 6
        f = (147, 165, 147, 196)[k % 4]
        click = struck(0.16, [(f, 0.12, 1), (f * 2.7, 0.05, 0.6), (f * 5.9, 0.02, 0.4)], soft=0.0003)
        parts.append((at, click + 0.3 * tin(rng.uniform(520, 700), 0.16, rng, 5)))
        for link in range(3):
            parts.append((at + 0.03 + 0.045 * link, rng.uniform(0.1, 0.24) * tin(rng.uniform(900, 1400), 0.09, rng, 4)))
    groan = eq(creak(line(length, (0, 34), (1, 46), (length, 34)), rng), bandpass(420, 1.4), loop=True)
    out = place(length, parts, loop=True)
    return level(eq(out / rms(out) + 0.3 * groan / rms(groan), highpass(80), lowpass(6500), loop=True))


def drawbridge_boom(rng):
    """The deck has arrived: heavy boards, and the chain drops on them."""
    seconds = 1.0
    boom = tone(line(seconds, (0, 130), (0.06, 82), (seconds, 73)), seconds) * fall(seconds, 0.6)
    boards = struck(seconds, [(147, 0.3, 1), (294, 0.16, 0.7), (523, 0.08, 0.5), (1180, 0.03, 0.3)])
    chain = [(rng.uniform(0.06, 0.3), rng.uniform(0.05, 0.16) * tin(rng.uniform(800, 1300), 0.12, rng, 4)) for _ in range(8)]
    dust = burst(seconds, [(150, 900, 0.2, 1), (900, 3000, 0.06, 0.5)], rng)
    return edges(eq(warm(boom + 0.9 * boards + 0.3 * dust + place(seconds, chain), 1.8), lowpass(6000), highpass(45)), fade_out=0.1)


def bridge_solid(rng):
    """Safe, and a little proud: hollow planks answer one axle, then the other; loops."""
    length, parts = 1.2, []
    for k in range(8):
        f = (110, 147, 165, 147)[k % 4] * rng.uniform(0.99, 1.01)
        plank = struck(0.2, [(f, 0.14, 1), (f * 2.71, 0.06, 0.5), (f * 5.2, 0.02, 0.25)], soft=0.0008)
        parts.append((k * 0.15 + (0.03 if k % 2 else 0), (1, 0.7)[k % 2] * plank))
    out = place(length, parts, loop=True)
    roll = eq(noise(length, rng), bandpass(260, 0.9), loop=True)
    return level(eq(out / rms(out) + 0.3 * roll / rms(roll), highpass(70), lowpass(3800), loop=True))


def seesaw_knock(rng):
    """Tipped over, well done: a long plank comes down, and once more."""
    seconds = 0.55
    thump = tone(line(seconds, (0, 150), (0.06, 100), (seconds, 90)), seconds) * fall(seconds, 0.25)
    plank = struck(seconds, [(98, 0.28, 1), (233, 0.16, 0.8), (441, 0.08, 0.5), (905, 0.03, 0.35)])
    knock = 0.6 * thump + plank + 0.4 * burst(seconds, [(300, 3500, 0.05, 1)], rng)
    return edges(eq(warm(place(seconds, [(0, knock), (0.17, 0.6 * 0.6 * knock[: int(len(knock) * 0.6)])]), 1.7), lowpass(6500), highpass(60)), fade_out=0.06)


def flap(rng):
    """A cheeky slap in passing."""
    seconds = 0.36
    plank = struck(seconds, [(196, 0.14, 1), (531, 0.07, 0.6), (1019, 0.03, 0.4)])
    crack = burst(seconds, [(400, 3000, 0.05, 1)], rng)
    hinge = eq(creak(line(seconds, (0, 90), (seconds, 50)), rng), bandpass(1100, 2)) * np.clip(1 - times(seconds) / 0.25, 0, 1)
    return edges(eq(warm(plank + 0.8 * crack + 0.25 * level(hinge), 1.6), lowpass(6500), highpass(90)), fade_out=0.05)


def lift_run(rng):
    """Patience, it carries me: two wooden gears in turn over a rope that complains; loops."""
    length, parts = 2.0, []
    for k in range(22):
        f = (196, 147)[k % 2] * rng.uniform(0.99, 1.01)
        parts.append((k / 11, rng.uniform(0.7, 1) * struck(0.12, [(f, 0.09, 1), (f * 3.98, 0.03, 0.35), (f * 9.7, 0.008, 0.1)])))
    rope = eq(creak(line(length, (0, 40), (1, 52), (length, 40)), rng), bandpass(520, 1.6), loop=True)
    gears = place(length, parts, loop=True)
    return level(eq(gears / rms(gears) + 0.35 * rope / rms(rope), highpass(80), lowpass(4500), loop=True))


def smash_arm(rng):
    """Something enormous turns: a strained beam groans, and the air makes way once a turn; loops."""
    length = 3
    t = times(length)
    groan = tone(line(length, (0, 73), (1.5, 78), (length, 73)), length, (1, 0.6, 0.45, 0.3, 0.2)) * (0.75 + 0.25 * np.sin(2 * np.pi * 8 * t))
    joints = eq(creak(line(length, (0, 22), (1.5, 38), (length, 22)), rng), bandpass(460, 1.5), loop=True)
    air = eq(noise(length, rng), bandpass(520, 0.8), loop=True) * (0.35 + 0.65 * np.sin(np.pi * t / length) ** 2)
    out = groan / rms(groan) + 0.7 * joints / rms(joints) + 0.7 * air / rms(air)
    return level(eq(out, highpass(60), lowpass(4000), loop=True))


def lift_stop(rng):
    """It has arrived: a soft blow, and the rope shakes."""
    seconds = 0.65
    knock = struck(seconds, [(131, 0.3, 1), (311, 0.14, 0.7), (588, 0.07, 0.4)])
    thump = tone(line(seconds, (0, 140), (0.06, 90), (seconds, 82)), seconds) * fall(seconds, 0.3)
    chain = [(rng.uniform(0.03, 0.25), rng.uniform(0.06, 0.16) * tin(rng.uniform(850, 1300), 0.1, rng, 4)) for _ in range(6)]
    return edges(eq(warm(knock + 0.8 * thump + place(seconds, chain), 1.6), lowpass(5500), highpass(55)), fade_out=0.08)
