"""What makes a tune one that people hum, counted in its score: it goes by steps, and its hook comes back."""
from collections import Counter

import numpy as np

REST = 1  # beats after which a singer has breathed, and may begin anywhere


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
