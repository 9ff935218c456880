"""The second tune of each world. Each is a song with a bow: a quiet verse, a refrain to hum, a break that is nearly
silent, and the refrain's return. A race starts in the verse; sections are 8 bars long, and those that climb 4.

The refrain's first bar is the hook. It comes three times in eight bars, each time a step lower, and answers itself.
"""
from score import Song
from synth import bell, highpass, highshelf, lowpass
from themes import SCALE

VERSE, AGAIN, CLIMB, REFRAIN, HOME, BREAK, CLIMB_2, REFRAIN_2, HOME_2 = range(9)
FULL, LAST = (REFRAIN, HOME, REFRAIN_2, HOME_2), (REFRAIN_2, HOME_2)
ARC = (-8.5, -7, (-6, -3), -2, -1.5, (-12.5, -11), (-7, -2), -0.5, 0)


def form(verse, climb, refrain, home, rest):
    return [verse, verse, climb, refrain, home, rest, climb, refrain, home]


def brook():
    """G major, 114: a walk that becomes a dance. Recorder and nylon guitar, then fiddle, banjo and the whole village."""
    song = Song(
        "music-brook",
        113.6,
        SCALE,
        form(
            "G | D/F# | Em | C | G | D/F# | C | D",
            "Am7 | G/B | C | D",
            "G | D/F# | Em | Bm | C | G/B | Am7 | D",
            "G | D/F# | Em | Bm | C | D | G | G",
            "Em | Em | C | C | G/B | G/B | Am7 | D",
        ),
        shuffle=0.06,
        arc=ARC,
    )
    verse = """B4 D5:2 B4 D5:2 -:2 | A4 D5:2 A4 D5:2 -:2 | G4 B4:2 D5 'E5:3 - | E5 D5 C5 E5 D5:2 G4:2 |
               B4 D5:2 B4 D5:2 'G5:2 | F#5:2 E5 D5:2 A4:3 | G4 C5 E5:2 D5 C5 E5:2 | 'D5:5 -:3"""
    climb = "E5:3 D5 C5:4 | G5:3 E5 D5:4 | G5:2 A5:2 G5:2 E5:2 | 'A5:5 -:3"
    refrain = """D5 D5 || 'B5:3 A5 G5:2 D5:2 | 'A5:3 G5 F#5:2 D5:2 | 'G5:3 F#5 E5:2 B4:2 | F#5:5 - D5 D5 |
                 E5:3 F#5 G5:2 C6:2 | 'B5:3 A5 G5:2 D5:2 | C6:2 B5 A5:2 G5 E5:2 | F#5:2 'A5:4 -:2"""
    home = """D5 D5 || 'B5:3 A5 G5:2 D5:2 | 'A5:3 G5 F#5:2 A5:2 | 'B5:3 A5 G5:2 E5:2 | 'D6:4 B5:2 A5:2 |
              G5:2 A5 G5:2 E5:3 | F#5:2 G5 A5:2 'D6:3 | B5:6 A5:2 | G5:5 -:3"""

    recorder = song.part("recorder", 1, pan=-0.1, wet=0.35)
    recorder.tune(VERSE, verse, velocity=82)
    recorder.tune(AGAIN, verse, velocity=86)
    for section in (CLIMB, CLIMB_2):
        recorder.tune(section, climb, velocity=90)
    clarinet = song.part("clarinet", -3, pan=0.2, wet=0.4)
    clarinet.double(AGAIN, recorder, velocity=-8)
    clarinet.double(CLIMB, recorder, velocity=-6)
    clarinet.tune(BREAK, "E5:4 G5:4 | F#5:2 E5:6 | E5:4 G5:4 | A5:2 G5:6 | D5:4 G5:4 | B5:2 A5:2 G5:4 | C5:4 E5:4 | D5:4 A5:4", velocity=84)

    fiddle = song.part("fiddle", 1, pan=0.08, wet=0.3, filters=(bell(2800, -2),))
    whistle = song.part("whistle", -4, pan=-0.15, wet=0.4)
    for section, tune in ((REFRAIN, refrain), (HOME, home), (REFRAIN_2, refrain), (HOME_2, home)):
        fiddle.tune(section, tune, velocity=96, gate=0.9)
        whistle.tune(section, tune, velocity=88)
    second = song.part("fiddle", -6, pan=-0.35, wet=0.35, filters=(bell(2800, -3),))
    second.double(HOME, fiddle)
    for section in LAST:
        second.double(section, fiddle, velocity=-6)
    # Below the last refrain somebody sings another tune, slow and downwards.
    cello = song.part("strings", -2, pan=0.25, wet=0.4)
    cello.tune(REFRAIN_2, "G4:4 B4:4 | A4:8 | G4:8 | F#4:4 B4:4 | E4:4 G4:4 | D4:4 G4:4 | E4:4 C4:4 | D4:4 F#4:4", velocity=92)
    cello.tune(HOME_2, "G4:4 B4:4 | A4:8 | G4:8 | F#4:4 B4:4 | C5:4 G4:4 | A4:4 F#4:4 | G4:8 | G4:8", velocity=92)
    cello.comp((HOME,), "x===============", centre=62, velocity=62, gate=1.0)

    fingers = song.part("nylon guitar", -3, pan=-0.35, wet=0.2, filters=(highpass(110),))
    fingers.comp((VERSE, AGAIN), "b.2.1.3.b.2.3.1.", "b.2.1.3.b.3.2.1.", centre=62, velocity=74, gate=2.2)
    fingers.comp((CLIMB, CLIMB_2), "b.x.b.x.b.x.bxxx", centre=62, velocity=72, strum=0.01)
    fingers.comp((BREAK,), "b.......2...3...", "....1.......2...", centre=64, velocity=72, gate=3)
    guitar = song.part("steel guitar", -7, pan=0.45, wet=0.12, filters=(highpass(160),))
    guitar.comp(FULL, "X...x.xx..x.X.xx", "X...x.xx..x.X.x.", centre=62, velocity=74, strum=0.01, gate=0.8)
    banjo = song.part("banjo", -8, pan=-0.5, wet=0.12, filters=(highpass(200),))
    banjo.comp(FULL, "0.2.1.3.2.0.1.3.", "0.1.2.3.1.2.3.1.", centre=66, velocity=76, gate=1.5)
    accordion = song.part("accordion", -9, pan=-0.2, wet=0.25)
    accordion.comp((HOME, REFRAIN_2, HOME_2), "..x=..x=..x=..x=", centre=66, velocity=68)
    bells = song.part("glockenspiel", -9, pan=0.4, wet=0.45)
    bells.comp((BREAK,), "....2.....3.....", "........4.......", centre=76, velocity=70)
    bells.comp(FULL, "X...............", "........3...4...", centre=79, velocity=74)
    marimba = song.part("marimba", -5, pan=0.3, wet=0.3)
    marimba.comp((AGAIN, CLIMB, CLIMB_2), "..2...1...2...3.", centre=70, velocity=70, gate=0.6)
    marimba.comp(LAST, "0.2.1.2.3.2.1.2.", centre=72, velocity=72, gate=0.6)

    bass = song.part("upright bass", -2, wet=0.04, filters=(lowpass(3000), bell(110, 2)))
    bass.bass((AGAIN,), "r=======r=====..", lowest=31, velocity=82)
    bass.bass((CLIMB, CLIMB_2), "r=..r=..r=..r=r=", lowest=31, velocity=88)
    bass.bass(FULL, "r=====r=f===r=..", "r=====r=f=====a=", lowest=31, velocity=96)

    drums = song.part("drums", -1, wet=0.1, filters=(bell(75, 4), bell(11400, -5, 2)))
    roll = dict(kick="X...X...X...X...", snare="x.x.xxxxXxXxXXXX", tambourine="x.x.x.x.x.x.x.x.")
    drums.beat((CLIMB, CLIMB_2), kick="X.......X.......", snare="....o.......o.oo", tambourine="..o...o...o...o.", fill=roll)
    turn = dict(kick="X.....x.X...X...", snare="....X..oX.xxX.xx", tambourine="x.o.x.o.x.o.x.o.")
    drums.beat(FULL, kick="X.....x.X.x.....", snare="o..oX..o.o.oX.oo", tambourine=("....x.......x...", "....x.......x.o."), fill=turn)
    for section in FULL:
        drums.hit(section, "crash", velocity=76)
    small = song.part("drums", -11, pan=-0.2, wet=0.3)
    small.beat((VERSE,), shaker="o...x...o...x.o.", block=("................", "............x.x."))
    small.beat((AGAIN,), shaker="o.x.o.x.o.x.o.xo", rim="....x.......x...")
    small.beat((BREAK,), triangle=("x...............", "................"), shaker="........o.......")
    claps = song.part("drums", -9, pan=0.15, wet=0.35)
    claps.beat(LAST, clap="....x.......x...", triangle="x...x...x...x...")
    return song


def mesa():
    """E minor that opens into G, 119: a whistle alone in the heat, then the whole canyon answers."""
    song = Song(
        "music-mesa",
        119,
        SCALE,
        form(
            "Em | C | G | D/F# | Em | C | Am7 | Bm",
            "C | D | Em | D/F#",
            "G | D/F# | Em | C | G | D/F# | C | D",
            "G | D/F# | Em | C | Am7 | D | Em | Em",
            "Em | Em | C | C | Em | Em | C | D",
        ),
        arc=ARC,
    )
    verse = """'E5:2 B5:4 A5:2 | G5:5 -:3 | D5:2 B5:4 A5:2 | F#5:5 -:3 |
               'E5:2 B5:4 D6:2 | C6:3 B5 A5:2 G5:2 | A5:3 G5 E5:4 | F#5:6 -:2"""
    climb = "G5:3 A5 G5:2 E5:2 | A5:3 B5 A5:2 F#5:2 | B5:3 C6 B5:2 G5:2 | 'D6:5 -:3"
    refrain = """F#5 A5 || 'B5:3 B5 B5:2 A5 G5 | A5:3 F#5 D5:2 D5 F#5 | G5:3 G5 G5:2 F#5 E5 | 'E5:4 -:2 E5 G5 |
                 'B5:3 B5 B5:2 C6 D6 | D6:3 A5 F#5:2 A5:2 | C6:2 B5 A5 G5:2 E5:2 | F#5:2 'A5:4 -:2"""
    home = """F#5 A5 || 'B5:3 B5 B5:2 A5 G5 | A5:3 A5 A5:2 B5 C6 | 'D6:3 B5 G5:2 E5:2 | G5:6 -:2 |
              'C6:3 B5 A5:2 E5:2 | F#5:2 G5 A5:2 'D6:3 | B5:3 A5 G5:2 F#5:2 | E5:6 -:2"""

    whistle = song.part("whistle", 1, pan=0.1, wet=0.6)
    whistle.tune(VERSE, verse, velocity=84)
    whistle.tune(BREAK, "B5:8 | _:4 -:4 | G5:8 | _:4 -:4 | B5:6 D6:2 | B5:4 -:4 | C6:4 G5:4 | A5:6 -:2", velocity=80)
    whistle.tune(AGAIN, "-:8 | -:4 G5:2 C6:2 | -:8 | -:4 A5:2 D6:2 | -:8 | -:4 E6:2 C6:2 | -:8 | -:4 F#5:2 B5:2", velocity=76)
    twang = song.part("clean guitar", 0, pan=-0.12, wet=0.45, filters=(highshelf(3500, -3), highpass(110)))
    twang.tune(AGAIN, verse, octave=-1, velocity=100)
    for section in (CLIMB, CLIMB_2):
        twang.tune(section, climb, octave=-1, velocity=104)
    twang.comp(FULL, "b.........2=3=..", "b.......3=2=1=..", centre=62, velocity=84, gate=1.5)
    trumpet = song.part("trumpet", 1, pan=0.1, wet=0.4, filters=(highshelf(6000, -2),))
    flute = song.part("flute", -5, pan=-0.2, wet=0.5)
    for section, tune in ((REFRAIN, refrain), (HOME, home), (REFRAIN_2, refrain), (HOME_2, home)):
        trumpet.tune(section, tune, velocity=98, gate=0.88)
        flute.tune(section, tune, velocity=90)
    horns = song.part("trumpet", -5, pan=-0.3, wet=0.45, filters=(highshelf(5000, -3),))
    for section in (HOME, *LAST):
        horns.double(section, trumpet, velocity=-6)
    strings = song.part("strings", -1.5, pan=0.2, wet=0.5)
    strings.comp((CLIMB, CLIMB_2), "x===============", centre=66, velocity=74, gate=1.0)
    strings.comp((REFRAIN, HOME), "x===============", centre=69, velocity=78, gate=1.0)
    strings.tune(REFRAIN_2, "D5:4 G5:4 | F#5:8 | E5:8 | G5:4 E5:4 | D5:4 G5:4 | F#5:4 A5:4 | G5:8 | F#5:8", velocity=92)
    strings.tune(HOME_2, "D5:4 G5:4 | F#5:8 | G5:4 B5:4 | G5:8 | E5:4 A5:4 | F#5:8 | G5:4 B5:4 | G5:8", velocity=92)

    gallop = song.part("nylon guitar", -5, pan=0.4, wet=0.18, filters=(highpass(140),))
    gallop.comp((VERSE,), "b.......x.......", "b.....x.....x...", centre=60, velocity=70, strum=0.03, gate=1.5)
    gallop.comp((AGAIN, CLIMB, CLIMB_2), "b.xxb.xxb.xxb.xx", centre=60, velocity=66, strum=0.006, gate=0.7)
    gallop.comp(FULL, "X.xxX.xxX.xxX.xx", centre=62, velocity=74, strum=0.006, gate=0.7)
    gallop.comp((BREAK,), "b...............", "........x.......", centre=60, velocity=64, strum=0.04, gate=2)
    mallets = song.part("marimba", -8, pan=-0.4, wet=0.3)
    mallets.comp((CLIMB, CLIMB_2), "0.12.12.0.12.12.", centre=68, velocity=74, gate=0.6)
    mallets.comp(FULL, "0.12.21.0.12.21.", centre=72, velocity=76, gate=0.6)

    bass = song.part("picked bass", -3, wet=0.04, filters=(lowpass(3200), bell(90, 2)))
    bass.bass((AGAIN,), "r=====r=r=====r=", lowest=28, velocity=84)
    bass.bass((CLIMB, CLIMB_2), "r.rrr.rrr.rrr.rr", lowest=28, velocity=88)
    bass.bass(FULL, "r=rrr=rrf=ffr=rr", "r=rrr=rrf=ffr=a=", lowest=28, velocity=96)
    song.part("timpani", -7, wet=0.3).bass((CLIMB, CLIMB_2, *LAST), "r=......r=....r=", lowest=38, velocity=92)

    drums = song.part("drums", -1, wet=0.15, filters=(bell(75, 4), bell(11400, -5, 2)))
    roll = dict(kick="X...X...X...X...", low="x.xxx.xxX.xxX.xx", snare="........x.xxXxXX")
    drums.beat((CLIMB, CLIMB_2), kick="X.......X.......", low="..xx..xx..xx..xx", castanets="x.xxx.xxx.xxx.xx", fill=roll)
    turn = dict(kick="X...X...X...X...", high="x.xx............", mid="....x.xx........", low="........x.xxX.X.", tambourine="x.o.x.o.x.o.x.o.")
    drums.beat(FULL, kick="X.....x.X.....x.", snare="o.ooX.ooo.ooX.oo", tambourine="x.ooX.oox.ooX.oo", fill=turn)
    for section in FULL:
        drums.hit(section, "crash", velocity=78)
    small = song.part("drums", -11, pan=-0.25, wet=0.5)
    small.beat((VERSE,), castanets=("............x.xx", "................"), shaker="o.......o.......")
    small.beat((AGAIN,), castanets="x.oox.oox.oox.oo", shaker="o.x.o.x.o.x.o.x.")
    small.beat((BREAK,), low=("x.x.............", "................"), triangle=("................", "x..............."))
    return song


def rooftops():
    """A dorian that comes home to G, 115: vibraphone and a walking bass at dawn, then every window opens."""
    song = Song(
        "music-rooftops",
        115.4,
        SCALE,
        form(
            "Am7 | D9 | G | C | Am7 | D9 | G | Em",
            "Am7 | Bm | C | D",
            "C | D | Bm | Em | C | D | G | G",
            "C | D | Bm | Em | Am7 | D | G | G",
            "Am7 | Am7 | D9 | D9 | Am7 | Am7 | C | D",
        ),
        swing=0.025,
        arc=ARC,
    )
    verse = """E5:2 - C5 E5:2 G5:2 | F#5:2 - E5 D5:2 -:2 | B4:2 - D5 G5:2 E5 D5 | 'E5:4 -:4 |
               E5:2 - C5 E5:2 G5:2 | A5:2 - F#5 E5:2 D5:2 | G5:2 - D5 B4:2 D5:2 | 'E5:5 -:3"""
    climb = "C5 E5 'A5:2 G5:2 E5:2 | D5 F#5 'B5:2 A5:2 F#5:2 | E5 G5 'C6:2 A5:2 G5:2 | F#5:2 A5:2 D6:3 -"
    refrain = """E6:2 D6 C6:2 G5:3 | D6:2 C6 A5:2 F#5:3 | B5:2 A5 F#5:2 D5:3 | G5:2 A5 'B5:4 - |
                 E6:2 D6 C6:2 G5:3 | D6:2 E6 D6:2 A5:3 | 'B5:6 A5:2 | G5:4 -:4"""
    home = """E6:2 D6 C6:2 G5:3 | D6:2 C6 A5:2 F#5:3 | B5:2 A5 B5:2 'D6:3 | B5:2 A5 G5:2 E5:3 |
              C6:2 B5 A5:2 G5:3 | F#5:2 G5 A5:2 'D6:3 | B5:2 A5 G5:2 D5:3 | G5:4 -:4"""

    vibes = song.part("vibraphone", 1, pan=0.12, wet=0.35)
    vibes.tune(VERSE, verse, velocity=70)
    vibes.comp((BREAK,), "................", "......3...4.2...", centre=74, velocity=74, gate=2)
    muted = song.part("muted trumpet", 3, pan=-0.15, wet=0.3)
    muted.tune(AGAIN, verse, velocity=92, gate=0.85)
    flute = song.part("flute", -1, pan=0.2, wet=0.4)
    flute.tune(BREAK, "E6:4 D6:2 C6:2 | A5:6 -:2 | D6:4 C6:2 A5:2 | F#5:6 -:2 | E6:4 D6:2 C6:2 | A5:6 -:2 | G5:4 A5:4 | 'D6:6 -:2", velocity=70)  # the hook, from afar
    for section in (CLIMB, CLIMB_2):
        flute.tune(section, climb, velocity=92)
        vibes.tune(section, climb, velocity=78)
    brass = song.part("brass", 1, pan=-0.05, wet=0.25, filters=(highpass(150),))
    for section, tune in ((REFRAIN, refrain), (HOME, home), (REFRAIN_2, refrain), (HOME_2, home)):
        brass.tune(section, tune, octave=-1, velocity=98, gate=0.82)
        flute.tune(section, tune, velocity=92)
        vibes.tune(section, tune, velocity=84)
    second = song.part("brass", -5, pan=-0.3, wet=0.25, filters=(highpass(150),))
    for section in (HOME, *LAST):
        second.double(section, brass, velocity=-6)
    strings = song.part("strings", -1.5, pan=0.3, wet=0.4)
    strings.comp((CLIMB, CLIMB_2), "x===============", centre=69, velocity=76, gate=1.0)
    strings.tune(REFRAIN_2, "G5:8 | F#5:8 | F#5:4 D5:4 | G5:4 E5:4 | G5:8 | A5:4 F#5:4 | G5:4 D5:4 | B5:8", velocity=88)
    strings.tune(HOME_2, "G5:8 | F#5:8 | F#5:4 B5:4 | G5:8 | E5:4 C5:4 | F#5:4 A5:4 | G5:4 D5:4 | B5:8", velocity=88)

    piano = song.part("electric piano", -5, pan=0.35, wet=0.2)
    piano.comp((VERSE, AGAIN), "x=====....x=....", "......x===......", centre=64, velocity=70)
    piano.comp((BREAK,), "x===============", centre=62, velocity=62)
    piano.comp(FULL, "x..x..x.x..x..x.", centre=66, velocity=76, gate=0.8)
    clavinet = song.part("clavinet", -8, pan=-0.45, wet=0.08, filters=(highpass(200),))
    clavinet.comp((AGAIN, CLIMB, CLIMB_2), "..x...x...x..xx.", centre=64, velocity=72, gate=0.5)
    clavinet.comp(FULL, "b.xx..x.b.xx.xx.", centre=64, velocity=80, gate=0.55)
    bells = song.part("glockenspiel", -10, pan=0.45, wet=0.4)
    bells.comp(FULL, "X...............", "........3.4.5...", centre=79, velocity=76)
    bells.comp((BREAK,), "............3...", "................", centre=79, velocity=68)

    bass = song.part("slap bass", -2, wet=0.03, filters=(lowpass(4500), bell(90, 2)))
    bass.bass((VERSE,), "r===......r=f=..", lowest=31, velocity=82)
    bass.bass((AGAIN,), "r=.r..f.r==.a=..", lowest=31, velocity=88)
    bass.bass((CLIMB, CLIMB_2), "r.r.r.r.r.r.r.r.", lowest=31, velocity=90)
    bass.bass(FULL, "r=.ro.r.f.r.o.r.", "r=.ro.r.f.r...a=", lowest=31, velocity=98)
    bass.bass((BREAK,), "r=....r.o.......", lowest=31, velocity=80)

    drums = song.part("drums", -0.5, wet=0.08, filters=(bell(75, 4), bell(11400, -5, 2)))
    roll = dict(kick="X...X...X...X...", snare="x.x.x.x.xxxxXXXX", hat="x.x.x.x.x.x.x.x.")
    drums.beat((CLIMB, CLIMB_2), kick="X...X...X...X...", clap="....o.......o...", hat="..x...x...x...x.", fill=roll)
    turn = dict(kick="X...X...X...X...", snare="....X..oX.xxX.xX", hat="x.x.x.x.x.x.x.x.")
    drums.beat(FULL, kick="X...X...X...X..x", snare="....X..o.o..X..o", hat="x.o...o.x.o...o.", open="..x...x...x...x.", fill=turn)
    for section in FULL:
        drums.hit(section, "crash", velocity=76)
    small = song.part("drums", -11, pan=0.3, wet=0.25)
    small.beat((VERSE,), rim=("............x...", "....x.......x.x."), shaker="o...o...o...o.o.")
    small.beat((AGAIN,), rim="....x.......x..x", shaker="xoxoxoxoxoxoxoxo", conga="..x..x.x..x..x.x")
    small.beat((BREAK,), clap="............x...", shaker="o...o...o...o...")
    small.beat(LAST, cowbell="x...x...x...x...", shaker="xoxoxoxoxoxoxoxo")
    return song


THEMES = (brook, mesa, rooftops)
