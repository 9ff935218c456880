"""The music of the later sets, which return to a world: its own tune at another hour.

Each begins with the first bars of the world's theme on another home note. Chords without C and F#
prevail, so that fanfares, which play G B D, never rub for long.
"""
from score import Song
from synth import bell, highpass, highshelf, lowpass
from themes import SCALE

NIGHT = [
    "G | Em | G | Em | C | G | Em | D",
    "G | Em | C | G | G | Em | C D | G",
    "C | D | C | D | Em | D | C | G",
    "Em | Em | G | G | Em | Em | C | D",
    "G | Em | C | G | G | Em | C D | G",
]


def night():
    """The forest's reel as a lullaby in G: vibraphone, clarinet, flute. Lanterns between the trees, and somebody who watches."""
    song = Song("music-night", 104, SCALE, NIGHT, shuffle=0.07)

    reel = """G5 B5 D6:2 E6 D6 B5:2 | G5 A5 B5 D6 B5 A5 G5:2 | E5 G5 C6:2 D6 C6 G5:2 | D5 G5 B5:2 D6:3 -:1 |
              G5 B5 D6:2 E6 D6 B5:2 | B5 A5 G5 E5 G5 A5 B5:2 | C6 G5 E5 G5 A5 F#5 D5 F#5 | G5:5 -:3"""
    vibes = song.part("vibraphone", 0, pan=0.1, wet=0.45)
    vibes.tune(
        0,
        """G5:2 B5:2 D6:4 | E6:2 D6:2 B5:4 | G5:2 A5:2 B5:2 D6:2 | B5:2 A5:2 G5:4 |
                     E5:2 G5:2 C6:4 | D6:2 B5:2 G5:4 | B5:2 A5 G5 E5:2 G5:2 | A5:6 -:2""",
    )
    vibes.comp((2,), "......2...3.....", "..........3...4.", centre=74, velocity=64, gate=2)
    vibes.tune(4, reel, velocity=82)

    clarinet = song.part("clarinet", -2, pan=-0.15, wet=0.4)
    clarinet.double(0, vibes, velocity=-18)
    clarinet.tune(
        2,
        """G5:3 E5 C5:2 E5:2 | F#5:3 E5 D5:2 A4:2 | G5:3 A5 G5:2 E5:2 | F#5:5 -:3 |
                     B5:3 G5 E5:2 G5:2 | A5:3 F#5 D5:2 F#5:2 | E5 G5 C6:2 G5:2 E5:2 | D5:5 -:3""",
    )
    clarinet.tune(3, "E5:3 G5 B5:4 | -:8 | D5:3 G5 B5:4 | -:8 | E5:3 G5 B5:4 | -:8 | C5:3 E5 G5:4 | F#5:3 A5:3 -:2")
    clarinet.double(4, vibes, velocity=-24)

    flute = song.part("flute", -1, pan=0.2, wet=0.45)
    flute.tune(1, reel, velocity=88)
    flute.tune(3, "-:8 | E6:2 D6:2 B5:4 | -:8 | D6:2 B5:2 G5:4 | -:8 | E6:2 D6:2 B5:4 | -:4 E6:2 C6:2 | D6:6 -:2", velocity=80)
    flute.tune(4, reel, velocity=70)

    fiddle = song.part("fiddle", -4, pan=0.3, wet=0.5, filters=(highshelf(5000, -5), bell(2800, -3)))
    fiddle.tune(4, "D5:8 | B4:8 | C5:8 | D5:6 -:2 | B4:8 | E5:8 | E5:4 F#5:4 | G5:6 -:2", velocity=80)
    fiddle.tune(2, "-:8 | -:8 | -:8 | -:4 A4:2 D5:2 | G5:8 | F#5:8 | G5:4 E5:4 | G5:6 -:2", velocity=72)

    marimba = song.part("marimba", -6, pan=-0.35, wet=0.3)
    marimba.comp((0,), "0...1...2...1...", "0...1...2...3...", centre=62, velocity=70)
    marimba.comp((1, 4), "0.2.1.3.2.1.3.2.", "0.2.1.3.2.3.1.2.", centre=64, velocity=72)
    marimba.comp((2,), "0.1.2.3.4.3.2.1.", centre=60, velocity=66)

    harp = song.part("harp", -7, pan=0.4, wet=0.45)
    harp.comp((0, 3), "0.1.2.3.4.......", "........4.3.2.1.", centre=66, velocity=74, gate=3)
    harp.comp((2, 4), "x.......2...3...", centre=66, velocity=72, gate=2, strum=0.03)

    guitar = song.part("nylon guitar", -8, pan=-0.4, wet=0.2, filters=(highpass(160),))
    guitar.comp((1, 4), "b...x...b...x.x.", centre=60, velocity=64, strum=0.012)
    guitar.comp((2, 3), "b.......x.......", centre=60, velocity=62, strum=0.02)

    strings = song.part("strings", -11, wet=0.6, filters=(highshelf(5000, -5),))
    strings.comp((2, 3, 4), "x===============", centre=62, velocity=60, gate=1.0)

    bass = song.part("upright bass", -4, wet=0.06, filters=(lowpass(2500), bell(110, 2)))
    bass.bass((0,), "r=======f=======", "r=======f===a===", lowest=31)
    bass.bass((1, 4), "r=====r=f=====a=", "r=====r=f===r=a=", lowest=31)
    bass.bass((2,), "r=====f=o=====a=", lowest=31)
    bass.bass((3,), "r===============", "r===========a===", lowest=31)

    drums = song.part("brushes", -4, wet=0.15, filters=(bell(80, 3), highshelf(9000, -5)))
    fill = dict(kick="X.......X.......", snare="x...x...x.x.x.xo", shaker="x.o.x.o.x.o.x.o.")
    drums.beat((0,), kick="X.........x.....", snare="........x.......", shaker="o.o.x.o.o.o.x.o.", fill=fill)
    drums.beat((1, 4), kick="X.....x.X.......", snare="..o.X..o..o.X...", shaker="x.o.x.o.x.o.x.oo", fill=fill)
    drums.beat((2,), kick="X.........x.....", snare="....o...X.....o.", ride="x...x.o.x...x.o.", fill=fill)
    drums.beat((3,), kick="X...............", shaker="o.o.x.o.o.o.x.o.", fill=fill)
    wood = song.part("drums", -13, pan=-0.3, wet=0.5)  # who knocks there?
    wood.beat((0, 3), block=("............x.x.", "................"), lowblock=("................", "....x..........."))
    wood.beat((1, 2, 4), block="......o.......x.", triangle=("x...............", "................"))
    return song


def night_last():
    """All lanterns swing: the marimba runs, and the woods fall in with horns."""
    song = Song("music-night-last", 104, SCALE, NIGHT, shuffle=0.07)
    every = range(len(NIGHT))
    marimba = song.part("marimba", 0, pan=-0.25, wet=0.3)
    marimba.comp(every, "0121321401213214", centre=72, velocity=88)
    brass = song.part("brass", -2, pan=0.2, wet=0.45, filters=(highshelf(4000, -4), highpass(150)))
    brass.comp(every, "x=====x=x===....", centre=62, velocity=82, gate=0.9)
    strings = song.part("strings", -4, pan=0.35, wet=0.4, filters=(highshelf(6000, -4),))
    strings.comp(every, "0.1.2.1.0.1.2.1.", centre=76, velocity=80, gate=0.9)
    song.part("timpani", -6, wet=0.3).bass(every, "r=======f===r===", lowest=38, velocity=92)
    drums = song.part("drums", -2, wet=0.15, filters=(bell(75, 3), highshelf(8000, -6)))
    fill = dict(kick="X...X...X...X...", snare="x.x.x.xxX.x.x.xx", tambourine="x.o.x.o.x.o.x.o.")
    drums.beat(every, kick="X...x...X...x...", snare="....x..o....x.oo", tambourine="x.o.x.o.x.o.x.oo", fill=fill)
    return song


MINES = [
    "A5 | A5 | G | Em | A5 | C | G | A5",
    "A5 | A5 | G | Em | A5 | C | G | A5",
    "C | G | Em | Em | C | G | D | Em",
    "Em | G | Em | G | C | G | Em | Em",
    "A5 | A5 | G | Em | A5 | C | G | A5",
]


def mines():
    """The canyon's ride on rails, in A: harmonica and a low twang over wheels that never stop. Dust, lamps and a long way down."""
    song = Song("music-mines", 128, SCALE, MINES)

    ride = """A4:3 C5 E5:4 | D5 C5 A4:2 G4 A4:3 | B4:3 D5 G5:4 | E5:3 B4 G4:4 |
              A4:3 C5 E5:4 | G5:3 E5 C5:4 | D5 E5 D5 B4 G4:2 B4:2 | A4:6 -:2"""
    harp = song.part("harmonica", 0, pan=0.1, wet=0.35, filters=(highshelf(5000, -4),))
    harp.tune(0, ride, velocity=94)
    harp.tune(1, "-:8 | -:4 E5:2 G5:2 | -:8 | -:4 G5:2 B5:2 | -:8 | -:4 G5:2 E5:2 | -:8 | -:3 C5 E5:4", velocity=84)
    harp.tune(4, ride, velocity=94)

    twang = song.part("clean guitar", 0, pan=-0.1, wet=0.4, filters=(highshelf(2600, -4), highpass(100)))
    twang.tune(
        1,
        """A4:3 C5 E5:2 A5:2 | G5 E5 D5:2 C5 A4:3 | B4:3 D5 G5:2 B5:2 | A5 G5 E5:2 D5 E5:3 |
                     A5:3 G5 E5:4 | G5:3 E5 C5:2 E5:2 | D5 E5 D5 B4 G4:2 B4:2 | A4:6 -:2""",
        octave=-1,
        velocity=102,
    )
    twang.comp((0,), "................", "........0=1=2=1=", centre=52, velocity=84)
    twang.comp((3,), "0=1=2=3=2=1=0=1=", centre=54, velocity=86, gate=1.3)
    twang.tune(4, ride, octave=-1, velocity=100)

    trumpet = song.part("trumpet", -1, pan=0.15, wet=0.4, filters=(highshelf(5000, -4),))
    trumpet.tune(
        2,
        """E5:3 G5 C6:4 | B5 A5 G5:2 D5:4 | E5:3 G5 B5:4 | B5 A5 G5:2 E5:4 |
                       C6:3 G5 E5:2 G5:2 | B5:3 G5 D5:2 G5:2 | A5:3 F#5 D5:2 F#5:2 | E5:3 G5 B5:4""",
        velocity=90,
    )
    trumpet.tune(4, "E5:8 | -:8 | G5:8 | -:8 | A5:6 G5:2 | G5:6 E5:2 | D5:4 G5:4 | E5:6 -:2", velocity=78)
    second = song.part("muted trumpet", -7, pan=-0.25, wet=0.45, filters=(highshelf(5000, -4),))
    second.double(2, trumpet)

    whistle = song.part("accordion", -5, pan=0.3, wet=0.7, filters=(highpass(250), highshelf(4000, -4)))  # the engine's, far off
    whistle.comp((0, 1), *["................"] * 3, "........x=x=====", centre=72, velocity=80)
    whistle.comp((3,), "x=x=======......", "................", centre=72, velocity=80)
    whistle.comp((4,), "x=======x=======", centre=67, velocity=66)

    banjo = song.part("banjo", -7, pan=0.45, wet=0.12, filters=(highpass(180), highshelf(7000, -3)))
    banjo.comp((1, 2, 4), "0.21.32.0.21.321", centre=62, velocity=74, gate=1.4)
    guitar = song.part("steel guitar", -7, pan=-0.45, wet=0.12, filters=(highpass(140),))
    guitar.comp((0, 1, 2, 4), "b.x.b.xxb.x.b.xx", centre=57, velocity=70, strum=0.007, gate=0.6)
    guitar.comp((3,), "b.......x.......", centre=57, velocity=66, strum=0.02)

    strings = song.part("strings", -9, pan=0.1, wet=0.5, filters=(highshelf(6000, -4),))
    strings.comp((2, 4), "x===============", centre=64, velocity=64, gate=1.0)
    strings.comp((3,), "0.0.0.0.1.1.1.1.", "2.2.2.2.1.1.1.1.", centre=64, velocity=72, gate=0.9)

    bass = song.part("picked bass", -3.5, wet=0.04, filters=(lowpass(2800), bell(90, 2)))
    bass.bass((0, 1, 4), "r===f===r===f===", "r===f===r===f=a=", lowest=28, gate=0.7)
    bass.bass((2,), "r=r=f=f=r=r=f=a=", lowest=28, gate=0.8)
    bass.bass((3,), "r=======r=======", "r=======r===a===", lowest=28)

    drums = song.part("drums", -2, wet=0.12, filters=(bell(75, 4), highshelf(8000, -6)))
    fill = dict(kick="X...X...X...X...", snare="ooXoooXoX.xxX.xx", low="........x..x..x.")
    drums.beat((0,), kick="X.......X.......", snare="ooxoooxoooxoooxo", fill=fill)
    drums.beat((1, 4), kick="X...x...X...x...", snare="ooXoooXoooXoooXo", tambourine="..x...x...x...x.", fill=fill)
    drums.beat((2,), kick="X.....x.X.x.....", snare="o.ooX.ooo.ooX.oo", ride="x.o.x.o.x.o.x.o.", fill=fill)
    drums.beat((3,), kick="X...............", low="X.......x.....x.", shaker="ooxoooxoooxoooxo", fill=fill)
    picks = song.part("drums", -12, pan=0.35, wet=0.5)  # who digs there?
    picks.beat((0, 3), cowbell=("....x.......x...", "....x.......x.o."))
    picks.beat((1, 2, 4), claves="....x.......x...")
    for section in (1, 2, 4):
        drums.hit(section, "crash", velocity=62)
    return song


def mines_last():
    """The brakes have failed: claps in threes over the wheels, and trumpets that blow for a free track."""
    song = Song("music-mines-last", 128, SCALE, MINES)
    every = range(len(MINES))
    trumpet = song.part("trumpet", 0, pan=0.2, wet=0.4, filters=(highshelf(5000, -4), highpass(150)))
    trumpet.comp(every, "2=.2=.3=....2=3=", "3=====2=1=......", centre=68, velocity=92, gate=0.8)
    horns = song.part("brass", -4, pan=-0.25, wet=0.35, filters=(highshelf(5000, -4), highpass(150)))
    horns.comp(every, "X..x..x=X..x..x=", centre=62, velocity=86, gate=0.7)
    strings = song.part("strings", -5, pan=-0.35, wet=0.4, filters=(highshelf(6000, -4),))
    strings.comp(every, "0012001200120012", centre=74, velocity=80, gate=0.9)
    song.part("timpani", -5, wet=0.25).bass(every, "r=====r=f===r===", lowest=40, velocity=96)
    drums = song.part("drums", -1, wet=0.15, filters=(bell(75, 3), highshelf(8000, -6)))
    fill = dict(kick="X...X...X...X...", snare="x.xxx.xxX.xxXxXx", tambourine="xoxoxoxoxoxoxoxo")
    drums.beat(every, kick="X...X...X...X...", snare="..x...x...x...xo", clap="x..x..x..x..x...", castanets="x.xxx.xxx.xxx.xx", fill=fill)
    return song


LIGHTS = [
    "Em7 | G6 | Em7 | Asus4 | Em7 | Asus4 | G D | Em7",
    "Em7 | G6 | Em7 | Asus4 | Em7 | Asus4 | G D | Em7",
    "C | G6 | Am7 | Em7 | C | G6 | Am7 | D9",
    "G | Em | C | D | G | Em | C D | Em7",
    "Em7 | G6 | Em7 | Asus4 | Em7 | Asus4 | G D | Em7",
]


def lights():
    """The city's hook as a swing in E minor: brass, vibraphone and a bass that strolls. Neon on wet streets, and nobody goes home."""
    song = Song("music-lights", 132, SCALE, LIGHTS, shuffle=0.14)

    hook = """E5 G5 - E5 D5 - B4:2 | A4 B4 D5:2 E5 -:3 | E5 G5 - A5 G5 - E5:2 | E5 - D5 E5 D5 B4 A4:2 |
              B4 D5 - E5 G5 - B5:2 | A5 - E5 D5:2 E5:3 | D5 B4 G4 B4 A4:2 F#4:2 | G4 - B4 - E5:2 -:2"""
    brass = song.part("brass", 0, pan=-0.05, wet=0.25, filters=(highshelf(6000, -3), highpass(150)))
    brass.comp((0,), "................", "..........x...x.", centre=67, velocity=80, gate=0.6)
    brass.tune(1, hook, velocity=98, gate=0.75)
    brass.double(1, brass, velocity=-8)
    brass.comp((2,), "......x=====....", "..x.......x=....", centre=66, velocity=76, gate=0.8)
    brass.comp((3,), "............X.x=", "......X.........", centre=67, velocity=92, gate=0.6)
    shout = """B5 - B5 A5 G5 E5 G5:2 | A5 G5 E5 D5 E5 G5 -:2 | B5 - B5 D6 B5 A5 G5:2 | A5 - G5 A5 E5 D5 -:2 |
               E5 G5 - E5 D5 - B4:2 | A4 B4 D5:2 E5 -:3 | D5 G5 B5 D6 A5:2 F#5:2 | G5 - B5 - E6:2 -:2"""
    brass.tune(4, shout, velocity=100, gate=0.75)
    brass.double(4, brass, velocity=-8)

    vibes = song.part("vibraphone", 0, pan=0.2, wet=0.3, filters=(bell(1500, 2),))
    vibes.tune(0, hook, octave=1, velocity=98)
    vibes.comp((1,), "................", "........3.4.5...", centre=70, velocity=84)
    vibes.tune(4, shout, velocity=88)
    muted = song.part("muted trumpet", -3, pan=-0.2, wet=0.3, filters=(highshelf(5000, -3),))
    muted.tune(0, hook, velocity=88, gate=0.7)

    clarinet = song.part("clarinet", -1, pan=0.1, wet=0.35)
    clarinet.tune(
        2,
        """G5:3 E5 G5:2 C6:2 | B5:3 A5 G5:2 D5:2 | E5:3 G5 A5:2 C6:2 | B5:6 -:2 |
                        C6:3 G5 E5:2 G5:2 | B5:3 G5 D5:2 G5:2 | A5 C6 E6:2 C6 A5 G5 E5 | F#5:3 A5 D6:4""",
    )
    clarinet.tune(4, "B5:8 | D6:6 B5:2 | G5:8 | A5:6 -:2 | B5:8 | A5:4 D6:4 | B5:4 A5:4 | G5:6 -:2", velocity=76)

    whistle = song.part("whistle", -1, pan=0.05, wet=0.4, filters=(highshelf(5000, -3),))  # the menu's tune comes past
    whistle.tune(
        3,
        """D5 G5 A5 B5:2 A5 G5:2 | E5 G5 A5 B5:3 -:2 | C6:2 A5 G5:2 E5:3 | F#5:2 A5:2 G5 F#5 E5 D5 |
                       D5 G5 A5 B5:2 A5 G5:2 | E5 G5 A5 B5:2 D6:3 | C6:2 A5 G5 F#5:2 A5:2 | G5:4 -:4""",
    )
    song.part("accordion", -5, pan=-0.25, wet=0.3, filters=(highshelf(5000, -3),)).unison(whistle)

    piano = song.part("electric piano", -6, pan=0.4, wet=0.2)
    piano.comp((0, 1, 4), "x.....x=........", "......x=....x...", centre=64, velocity=72, gate=0.8)
    piano.comp((2,), "x=====..x=====..", centre=64, velocity=66)
    guitar = song.part("steel guitar", -8, pan=-0.45, wet=0.1, filters=(highpass(180),))
    guitar.comp((1, 2, 3, 4), "x...X...x...X...", centre=59, velocity=68, strum=0.006, gate=0.55)

    bass = song.part("upright bass", -2.5, wet=0.04, filters=(lowpass(3000), bell(110, 2)))
    bass.bass((0, 1, 2, 4), "r===t===f===a===", "r===f===t===a===", lowest=28, velocity=94)
    bass.bass((3,), "r=======f=======", "r=======f===a===", lowest=28, velocity=92)
    tuba = song.part("tuba", -6, wet=0.15)
    tuba.bass((3,), "r=......f=......", lowest=31, velocity=92)

    drums = song.part("drums", -2, wet=0.1, filters=(bell(75, 4), highshelf(8000, -6)))
    fill = dict(kick="X...x...X...x...", snare="X.x.x.X.x.x.X.X.", ride="x...x...x...x...")
    drums.beat((0,), kick="x...o...x...o...", ride="x...x.x.x...x.x.", pedal="....x.......x...", clap="....x.......x...", fill=fill)
    drums.beat((1, 4), kick="X...x...X...x...", snare="....X.o.....X.o.", ride="x...x.x.x...x.x.", pedal="....x.......x...", fill=fill)
    drums.beat((2,), kick="X...o...x...o...", rim="............x...", ride="x...x.x.x...x.x.", pedal="....x.......x...", fill=fill)
    drums.beat((3,), kick="X.......X.......", snare="x.o.X.o.x.o.X.oo", tambourine="....x.......x...", fill=fill)
    for section in (1, 3, 4):
        drums.hit(section, "crash", velocity=64)
    return song


def lights_last():
    """Every sign blinks: snares as in a parade, and a piccolo above the brass."""
    song = Song("music-lights-last", 132, SCALE, LIGHTS, shuffle=0.14)
    every = range(len(LIGHTS))
    brass = song.part("brass", 0, pan=0.2, wet=0.25, filters=(highshelf(5000, -3), highpass(150)))
    brass.comp(every, "..x...x...x...x.", "..x...x...X=..x.", centre=65, velocity=92, gate=0.6)
    piccolo = song.part("flute", -4, pan=-0.3, wet=0.35, filters=(highshelf(6000, -4),))
    piccolo.comp(every, "0.1.2.3.2...1...", "3.2.1.2.3...4...", centre=84, velocity=84, gate=0.8)
    strings = song.part("strings", -6, pan=-0.35, wet=0.35, filters=(highshelf(6000, -4),))
    strings.comp(every, "0.1.2.1.0.1.2.1.", centre=76, velocity=80, gate=0.9)
    song.part("timpani", -6, wet=0.25).bass(every, "r=======f=======", lowest=38, velocity=94)
    drums = song.part("drums", -1, wet=0.1, filters=(bell(75, 3), highshelf(8000, -6)))
    fill = dict(kick="X...X...X...X...", snare="X.xxX.xxX.xxXxXx", tambourine="x.o.x.o.x.o.x.o.")
    drums.beat(every, kick="X...X...X...X...", snare="x.ooX.oox.ooX.xx", tambourine="x.o.X.o.x.o.X.o.", fill=fill)
    return song


THEMES = (night, mines, lights)
LAST = (night_last, mines_last, lights_last)
