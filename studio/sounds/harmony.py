"""Which jingle goes with the music at each moment, and where its soft part and its last refrain begin.

Jingles are made in G, C and D: the notes of each belong to the one scale of all music, but those of G rub against a chord of C or D
that sounds at the same time. So content/sounds/harmony.json says, for each half bar of each tune, which of the three to play.
"""
import json

import encores
import menus
import refrains
import returns
import themes
from score import BAR

THEMES = themes.THEMES + returns.THEMES + refrains.THEMES + encores.THEMES + menus.THEMES
HOMES = {"G": 7, "C": 0, "D": 2}
AHEAD = (1, 1, 0.6, 0.3)  # how much the half bars count in which a jingle still rings


def rubs(home, tones):
    """Half steps between a jingle's notes, the chord it ends on most of all, and those of the music."""
    notes = {0: 1, 4: 1, 7: 1, 2: 0.4, 9: 0.4}
    return sum(weight for note, weight in notes.items() for tone in tones if (home + note - tone) % 12 in (1, 11))


def keys(song):
    """A letter for each half bar, and a stroke before the soft part and before the last refrain."""
    halves = len(song.harmony) * 2
    chords = [song.chord_at(half * BAR / 2)[1] for half in range(halves)]
    cost = lambda half, home: sum(share * rubs(home, chords[(half + ahead) % halves]) for ahead, share in enumerate(AHEAD))
    letters = "".join(min(HOMES, key=lambda name: cost(half, HOMES[name])) for half in range(halves))
    soft, refrain = 2 * song.soft_part(), 2 * song.last_refrain()
    return f"{letters[:soft]}|{letters[soft:refrain]}|{letters[refrain:]}"


def write(path):
    tunes = {theme.__name__: keys(theme()) for theme in THEMES}
    path.write_text("// Made by studio/sounds: the key of the jingles that go with each half bar of a tune.\n" + json.dumps(tunes, indent=2) + "\n", encoding="utf-8")
