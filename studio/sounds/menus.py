"""What plays between the races: three more tunes for the menus beside the theme, and the soft one behind the results.

Players come and go here, so each phrase of four bars can be the first that is heard. None of these tunes falls so low that
somebody would think the sound is off.
"""
from score import Song
from synth import bell, highpass, highshelf, lowpass
from themes import SCALE

FIRST, AGAIN, BETWEEN, REFRAIN = range(4)
ARC = (-5, -3.5, (-6.5, -5), 0)


def porch():
    """G major, 92 and lazy: mouth organ, guitar, brushes. The car stands before the house, and there is lemonade."""
    home = "G | C | G | D | G | C | Am7 D | G"
    song = Song("music-porch", 92, SCALE, [home, home, "Em | C | G | D | Em | C | Am7 | D", home], shuffle=0.13, arc=ARC)

    tune = """B4:3 A4 G4:2 B4:2 | C5:3 D5 'E5:4 | D5:3 B4 G4:2 B4:2 | 'A4:6 -:2 |
              B4:3 A4 G4:2 B4:2 | C5:3 D5 E5:2 'G5:2 | E5:3 D5 C5:2 A4:2 | 'G4:6 -:2"""
    harp = song.part("harmonica", 0, pan=0.05, wet=0.35)
    harp.tune(FIRST, tune, velocity=82)
    harp.tune(REFRAIN, tune, velocity=92)
    song.part("recorder", -5, pan=-0.1, wet=0.4).tune(REFRAIN, tune, octave=1, velocity=76)
    clarinet = song.part("clarinet", 0, pan=0.15, wet=0.35)
    clarinet.tune(AGAIN, tune, velocity=88)
    clarinet.double(REFRAIN, harp, velocity=-6)
    whistle = song.part("whistle", -1, pan=-0.1, wet=0.4)
    whistle.tune(
        BETWEEN,
        """G5:4 F#5:2 E5:2 | 'E5:6 -:2 | D5:4 E5:2 D5:2 | 'F#5:6 -:2 |
                       G5:4 A5:2 B5:2 | 'G5:4 E5:4 | C5:2 D5:2 E5:2 G5:2 | 'F#5:6 -:2""",
        velocity=84,
    )
    fiddle = song.part("fiddle", -4, pan=-0.3, wet=0.4, filters=(bell(2800, -3),))
    fiddle.tune(REFRAIN, "D5:8 | E5:4 G5:4 | B5:4 G5:4 | A5:8 | D5:8 | E5:4 G5:4 | A5:4 F#5:4 | G5:6 -:2", velocity=80)

    guitar = song.part("nylon guitar", -3, pan=-0.35, wet=0.15, filters=(highpass(130),))
    guitar.comp((FIRST, BETWEEN), "b...2.1.3...2.1.", centre=62, velocity=68, gate=1.6)
    guitar.comp((AGAIN, REFRAIN), "b...x.x.b...x.x.", centre=62, velocity=70, gate=0.9, strum=0.014)
    mallets = song.part("marimba", -6, pan=0.35, wet=0.3)
    mallets.comp((AGAIN,), "....2.......3...", "....2.....1.2.3.", centre=70, velocity=68)
    mallets.comp((REFRAIN,), "0...2...1...3...", centre=72, velocity=74)
    accordion = song.part("accordion", -9, pan=0.25, wet=0.35)
    accordion.comp((BETWEEN, REFRAIN), "x===============", centre=64, velocity=58, gate=1.0)

    bass = song.part("upright bass", -2, wet=0.05, filters=(lowpass(2600), bell(100, 2)))
    bass.bass((FIRST,), "r=======f=======", lowest=28, velocity=80)
    bass.bass((AGAIN, BETWEEN, REFRAIN), "r=====..f=====..", "r=====..f===..a=", lowest=28, velocity=88)
    drums = song.part("brushes", -3, wet=0.12, filters=(bell(80, 3),))
    drums.beat((AGAIN, REFRAIN), kick="X.......x.......", snare="....x..o....x.o.", hat="x...x.x.x...x.x.")
    drums.beat((BETWEEN,), kick="X.......x.......", snare="....o.......o...", shaker="x...o...x...o...")
    return song


def workbench():
    """G major, 116: marimba, plucked strings and small tools. Something is being mended, and it isn't the right screw."""
    work = "G | G | C | D | G | Em | Am7 D | G"
    song = Song("music-workbench", 116, SCALE, [work, work, "C | G | C | G | Em | Bm | C | D", work], shuffle=0.05, arc=ARC)

    tune = """D5 - D5 E5 D5:2 B4:2 | D5 - D5 E5 'G5:3 - | E5 - E5 F#5 G5:2 E5:2 | F#5 - F#5 G5 'A5:3 - |
              B5 - B5 A5 G5:2 D5:2 | E5 - E5 F#5 'G5:3 - | A5:2 G5 E5 F#5:2 A5:2 | 'G5:4 -:4"""
    marimba = song.part("marimba", 0, pan=0.1, wet=0.25)
    marimba.tune(FIRST, tune, velocity=92)
    marimba.tune(REFRAIN, tune, velocity=98)
    bassoon = song.part("bassoon", 0, pan=-0.15, wet=0.3)
    bassoon.tune(AGAIN, tune, octave=-1, velocity=92, gate=0.7)
    clarinet = song.part("clarinet", 0, pan=0.15, wet=0.35)
    clarinet.tune(
        BETWEEN,
        """E5:3 F#5 G5:2 E5:2 | D5:3 E5 'D5:4 | E5:3 F#5 G5:2 A5:2 | 'B5:6 -:2 |
                       B5:3 A5 G5:2 E5:2 | F#5:3 E5 'D5:4 | E5:3 F#5 G5:2 A5:2 | 'A5:4 F#5:4""",
        velocity=88,
    )
    clarinet.tune(REFRAIN, tune, velocity=90, gate=0.8)
    whistle = song.part("whistle", -3, pan=0, wet=0.4)
    whistle.tune(AGAIN, "-:8 | -:4 B5:2 A5 G5 | -:8 | -:4 A5:2 G5 F#5 | -:8 | -:4 B5:2 A5 G5 | -:8 | -:4 D5:2 G5:2", velocity=78)
    whistle.tune(REFRAIN, tune, octave=1, velocity=78)

    plucked = song.part("plucked strings", -3, pan=0.35, wet=0.3)
    plucked.comp((FIRST,), "b...x...b...x...", centre=60, velocity=74, gate=0.4)
    plucked.comp((AGAIN, REFRAIN), "b...x.x.b...x.x.", centre=62, velocity=80, gate=0.4)
    ukulele = song.part("nylon guitar", -5, pan=-0.4, wet=0.15, filters=(highpass(200), highshelf(1800, 5)))
    ukulele.comp((BETWEEN,), "x...x.x...x.x...", centre=69, velocity=68, gate=0.9, strum=0.012)
    ukulele.comp((REFRAIN,), "..x...x...x...xx", centre=69, velocity=72, gate=0.6, strum=0.01)
    strings = song.part("strings", -8, pan=0.1, wet=0.45)
    strings.comp((BETWEEN, REFRAIN), "x===============", centre=64, velocity=62, gate=1.0)

    bass = song.part("tuba", -4, wet=0.15)
    bass.bass((AGAIN, REFRAIN), "r===....f===....", "r===....f===..a=", lowest=31, velocity=88, gate=0.7)
    low = song.part("upright bass", -3, wet=0.05, filters=(lowpass(2600), bell(100, 2)))
    low.bass((FIRST,), "r===....f===....", lowest=28, velocity=82, gate=0.7)
    low.bass((BETWEEN,), "r=====..f=====..", "r=====..f===..a=", lowest=28, velocity=88)
    drums = song.part("brushes", -3, wet=0.12, filters=(bell(80, 3),))
    drums.beat((AGAIN, REFRAIN), kick="X.......X.......", snare="....x.......x..o", hat="x.x.x.x.x.x.x.x.")
    drums.beat((BETWEEN,), kick="X.......x.......", snare="....o.......o...", shaker="x.o.x.o.x.o.x.o.")
    tools = song.part("drums", -10, pan=0.3, wet=0.35)
    tools.beat((FIRST,), block="x...x...x...x...", guiro=("................", "............x..."))
    tools.beat((AGAIN,), cowbell=("................", "............x.x."))
    tools.beat((REFRAIN,), block="..x...x...x...x.", triangle=("x...............", "................"))
    return song


def sunday():
    """G major, 100, half asleep: flute, vibraphone and electric piano. Somebody polishes the chrome, although it shines."""
    shine = "Gmaj7 | Em7 | Am7 | D9 | Gmaj7 | Em7 | Am7 D9 | G6"
    song = Song("music-sunday", 100, SCALE, [shine, shine, "Cmaj7 | Bm7 | Am7 | Gmaj7 | Cmaj7 | Bm7 | Am7 | D9", shine], swing=0.04, arc=ARC)

    tune = """-:2 D5:2 B5:3 A5 | 'G5:6 -:2 | -:2 C5:2 A5:3 G5 | E5:4 F#5:2 A5:2 |
              -:2 D5:2 B5:3 C6 | 'D6:4 B5:4 | C6:2 B5 A5 F#5:2 A5:2 | 'G5:6 -:2"""
    flute = song.part("flute", 0, pan=0.1, wet=0.4)
    flute.tune(FIRST, tune, velocity=84)
    flute.tune(REFRAIN, tune, velocity=94)
    vibes = song.part("vibraphone", 0, pan=-0.15, wet=0.4)
    vibes.tune(AGAIN, tune, velocity=88)
    vibes.comp((REFRAIN,), "....3.......2...", centre=72, velocity=74)
    muted = song.part("muted trumpet", 0, pan=0.15, wet=0.35)
    muted.tune(
        BETWEEN,
        """B5:3 A5 G5:2 E5:2 | A5:3 G5 F#5:2 D5:2 | G5:3 F#5 E5:2 C5:2 | 'D5:6 -:2 |
                       B5:3 A5 G5:2 E5:2 | A5:3 B5 'D6:4 | C6:3 B5 A5:2 G5:2 | 'A5:6 -:2""",
        velocity=84,
    )
    muted.double(REFRAIN, flute, velocity=-12)

    piano = song.part("electric piano", -3, pan=0.35, wet=0.25)
    piano.comp((FIRST, BETWEEN), "x=====x=====....", "x=====x===x=....", centre=62, velocity=66)
    piano.comp((AGAIN, REFRAIN), "x=====x=..x=x=..", centre=62, velocity=72)
    guitar = song.part("nylon guitar", -5, pan=-0.4, wet=0.15, filters=(highpass(150),))
    guitar.comp((AGAIN, REFRAIN), "x..x..x...x.x...", centre=64, velocity=68, gate=0.7, strum=0.01)
    strings = song.part("strings", -7, pan=0.1, wet=0.5)
    strings.comp((BETWEEN, REFRAIN), "x===============", centre=66, velocity=62, gate=1.0)
    mallets = song.part("marimba", -8, pan=0.4, wet=0.3)
    mallets.comp((REFRAIN,), "0.2.1.3.2.0.1.3.", centre=70, velocity=68, gate=0.7)

    bass = song.part("upright bass", -2, wet=0.05, filters=(lowpass(2600), bell(100, 2)))
    bass.bass((FIRST,), "r=====..f=====..", lowest=28, velocity=80)
    bass.bass((AGAIN, BETWEEN, REFRAIN), "r=====r=f=====f=", "r=====r=f===..a=", lowest=28, velocity=88)
    drums = song.part("brushes", -3, wet=0.12, filters=(bell(80, 3),))
    drums.beat((AGAIN, REFRAIN), kick="X.....x.X.....x.", rim="...x...x....x...", shaker="x.o.x.o.x.o.x.o.")
    drums.beat((BETWEEN,), kick="X.......x.......", rim="......x.....x...", shaker="x...o...x...o...")
    return song


def results():
    """The theme of the menus, half asleep, at 80: harp, vibraphone and strings carry on the last chord of the fanfare. Nothing hurries."""
    song = Song(
        "music-results",
        80,
        SCALE,
        [
            "G | Em | C | G/B | G | Em | Am7 | D",
            "G | D/F# | Em | C | G | D/F# | Am7 | D",
            "G | C | G | D | G | C | Em | D",
            "G | Bm | C | D | G | Bm | Am7 | D",
            "G | Em | Am7 | D | G | C | D | G",
            "G | Em | C | G/B | G | Em | Am7 | D",
        ],
        arc=(-2.5, -1.5, -1.5, -2, -1.5, 0),
    )
    theme = """B5:4 A5:2 G5:2 | E5:4 'G5:4 | A5:2 G5:2 E5:2 G5:2 | 'D5:6 -:2 |
               B5:4 A5:2 G5:2 | G5:4 'B5:4 | C6:4 B5:2 A5:2 | 'A5:6 -:2"""
    vibes = song.part("vibraphone", 0, pan=0.1, wet=0.5)
    vibes.tune(0, theme, velocity=74)
    vibes.tune(2, "G5:4 A5:2 B5:2 | C6:4 'G5:4 | B5:4 A5:2 G5:2 | 'A5:6 -:2 | G5:4 A5:2 B5:2 | C6:4 'E6:4 | D6:4 B5:2 G5:2 | 'F#5:6 -:2", velocity=74)
    clarinet = song.part("clarinet", -1, pan=-0.1, wet=0.5)
    clarinet.tune(1, "D5:4 G5:2 B5:2 | A5:4 'F#5:4 | G5:4 F#5:2 E5:2 | 'G5:6 -:2 | D5:4 G5:2 B5:2 | D6:4 'A5:4 | C6:4 B5:2 A5:2 | 'F#5:6 -:2", velocity=72)
    clarinet.tune(3, "D5:4 G5:4 | F#5:4 'D5:4 | E5:4 G5:2 E5:2 | 'F#5:6 -:2 | D5:4 G5:4 | B5:4 'F#5:4 | C6:4 A5:4 | 'F#5:6 -:2", velocity=72)
    vibes.tune(4, "B5:2 D6:2 'B5:4 | G5:4 E5:4 | C5:2 E5:2 'A5:4 | F#5:6 -:2 | B5:2 D6:2 'B5:4 | G5:2 A5:2 'G5:4 | F#5:4 A5:4 | 'G5:6 -:2", velocity=74)
    song.part("flute", 0, pan=0.05, wet=0.5).tune(5, theme, velocity=74)

    harp = song.part("harp", -2, pan=-0.3, wet=0.45)
    harp.comp((0, 2, 4), "0...1...2...3...", "0...1...2...1...", centre=62, velocity=66, gate=3)
    harp.comp((1, 3, 5), "0.1.2.3.4.3.2.1.", centre=60, velocity=62, gate=3)
    strings = song.part("strings", -4, pan=0.25, wet=0.55, filters=(highshelf(4000, -3),))
    strings.comp(range(6), "x===============", centre=62, velocity=58, gate=1.0)
    mallets = song.part("marimba", -7, pan=0.35, wet=0.4)
    mallets.comp((1, 3, 5), "........3.......", "....2.......3...", centre=74, velocity=62)
    bells = song.part("glockenspiel", -9, pan=0.4, wet=0.5)
    bells.comp(range(6), "........2.......", "0.......3.......", centre=79, velocity=64)
    air = song.part("drums", -13, pan=-0.3, wet=0.3)
    air.beat(range(6), shaker="o.o.x.o.o.o.x.o.", triangle=("................", "................", "x...............", "................"))
    bass = song.part("upright bass", -4, wet=0.1, filters=(lowpass(1800),))
    bass.bass(range(6), "r=======f=======", "r===============", lowest=28, velocity=72)
    return song


THEMES = (porch, workbench, sunday, results)
