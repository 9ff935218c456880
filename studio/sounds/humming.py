"""What makes a tune one that people hum: it goes by steps, its hook comes back, and it rises and falls."""
from collections import Counter

import numpy as np

import measure

REST = 1  # beats after which a singer has breathed, and may begin anywhere


def faults(song, sound, is_calm):
    """What would make it dull, by its score and to the ear. In a menu, a calm tune must never sink so low that the sound seems to be off."""
    found = []
    if (arc := measure.arc(sound)) > 9 and is_calm:
        found.append(f"sinks too low: {arc:.1f} dB")
    if arc < 10 and not is_calm:
        found.append(f"neither rises nor falls: only {arc:.1f} dB")
    if (treble := measure.treble(sound)) < -27:
        found.append(f"is muffled: {treble:.1f} dB above 10 kHz")
    if (share := steps(song)) < 0.44:
        found.append(f"leaps too much to be sung: {share:.0%} of its notes go to a neighbour")
    if (times := hook(song)) < 6:
        found.append(f"has no hook: no bar comes back more than {times} times")
    return found


def steps(song):
    """The share of notes that are followed by a neighbour of theirs."""
    ways = [abs(after[2] - note[2]) for tune in song.tunes for note, after in zip(tune, tune[1:]) if after[0] - note[0] - note[1] < REST]
    return float(np.mean([1 <= way <= 2 for way in ways]))


def hook(song):
    """How often the commonest bar is heard, on whatever note it begins: its rhythm, and where it rises and falls."""
    heard = {(bar, shape) for tune in song.tunes for bar, shape in _bars(tune)}
    return max(Counter(shape for _, shape in heard).values())


def _bars(tune):
    for bar in {beat // 4 for beat, _, _ in tune}:
        notes = [(beat % 4, note) for beat, _, note in tune if beat // 4 == bar]
        if len(notes) > 2:
            yield bar, (tuple(beat for beat, _ in notes), tuple(np.sign(np.diff([note for _, note in notes]))))
