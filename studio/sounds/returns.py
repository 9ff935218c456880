"""The music of the later sets, which return to a world: its own tune at another hour, on another home note.

Chords without C and F# prevail, so that fanfares, which play G B D, never rub for long. The bow is that of the first tunes.
"""
from score import Song
from synth import bell, highpass, highshelf, lowpass
from themes import AGAIN, ARC, BETWEEN, BREAK, FIRST, REFRAIN, SCALE


def night():
    """A lullaby in G for the forest: vibraphone, clarinet, flute. Lanterns between the trees, and an owl that asks who is there."""
    lullaby = "G | Em | C | G/B | G | Em | C D | G"
    song = Song("music-night", 104, SCALE, [lullaby, lullaby, "C | D | C | D | Em | D | C | G", "Em | Em | G | G | Em | Em | C | D", lullaby], shuffle=0.07, arc=ARC)

    tune = """D6:4 C6:2 B5 A5 | G5:2 A5:2 'B5:4 | C6:4 B5:2 A5 G5 | D5:2 E5:2 'G5:4 |
              D6:4 C6:2 B5 A5 | G5:2 B5:2 'E6:4 | C6:2 B5 A5 F#5:2 A5:2 | 'G5:6 -:2"""
    vibes = song.part("vibraphone", 0, pan=0.1, wet=0.45)
    vibes.tune(FIRST, tune, velocity=84)
    vibes.comp((BETWEEN,), "......2...3.....", "..........3...4.", centre=74, velocity=66, gate=2)
    vibes.tune(REFRAIN, tune, velocity=94)

    clarinet = song.part("clarinet", -1, pan=-0.15, wet=0.4)
    clarinet.tune(AGAIN, tune, octave=-1, velocity=90)
    clarinet.tune(
        BETWEEN,
        """E5:2 F#5 G5:3 E5:2 | F#5:2 G5 A5:3 F#5:2 | G5:2 A5 C6:3 G5:2 | 'A5:6 -:2 |
                     B5:3 A5 G5:2 E5:2 | A5:3 G5 F#5:2 D5:2 | G5:3 F#5 E5:2 C5:2 | 'D5:6 -:2""",
        velocity=88,
    )
    clarinet.tune(BREAK, "B5:2 G5:6 | -:8 | B5:2 G5:6 | -:8 | B5:2 G5:6 | -:8 | C6:2 G5:6 | 'A5:6 -:2", velocity=72)
    clarinet.double(REFRAIN, vibes, velocity=-4)
    flute = song.part("flute", 0, pan=0.2, wet=0.5)
    flute.tune(BREAK, "-:8 | -:4 E6 D6 B5:2 | -:8 | -:4 D6 B5 A5:2 | -:8 | -:4 E6 D6 B5:2 | -:8 | -:8", velocity=74)
    flute.tune(REFRAIN, tune, velocity=96)
    fiddle = song.part("fiddle", -1, pan=0.3, wet=0.5, filters=(bell(2800, -3),))
    fiddle.tune(REFRAIN, "B4:8 | B4:4 E5:4 | E5:8 | D5:4 B4:4 | B4:4 D5:4 | E5:4 G5:4 | E5:4 F#5:4 | G5:6 -:2", velocity=88)

    marimba = song.part("marimba", -5, pan=-0.35, wet=0.3)
    marimba.comp((FIRST,), "0...1...2...1...", "0...1...2...3...", centre=62, velocity=66)
    marimba.comp((AGAIN, BETWEEN), "0.2.1.3.2.1.3.2.", "0.2.1.3.2.3.1.2.", centre=64, velocity=70)
    marimba.comp((REFRAIN,), "0121321401213214", centre=72, velocity=82)
    harp = song.part("harp", -6, pan=0.4, wet=0.45)
    harp.comp((BREAK,), "0.1.2.3.4.......", "................", centre=66, velocity=62, gate=3)
    harp.comp((BETWEEN, REFRAIN), "x.......2...3...", centre=66, velocity=76, gate=2, strum=0.03)
    guitar = song.part("nylon guitar", -7, pan=-0.4, wet=0.2, filters=(highpass(160),))
    guitar.comp((AGAIN,), "b...x...b...x.x.", centre=60, velocity=64, strum=0.012)
    guitar.comp((REFRAIN,), "b.x.x.x.b.x.x.xx", centre=62, velocity=74, strum=0.01)
    strings = song.part("strings", -7, wet=0.6)
    strings.comp((BETWEEN,), "x===============", centre=62, velocity=62, gate=1.0)
    strings.comp((REFRAIN,), "x===============", centre=69, velocity=80, gate=1.0)
    horns = song.part("brass", -5, pan=0.2, wet=0.45, filters=(highshelf(4000, -3), highpass(150)))  # the woods fall in
    horns.comp((REFRAIN,), "x=======x===....", centre=62, velocity=82, gate=0.9)

    bass = song.part("upright bass", -3, wet=0.06, filters=(lowpass(2800), bell(110, 2)))
    bass.bass((FIRST,), "r=======f=====..", lowest=31, velocity=78)
    bass.bass((AGAIN, BETWEEN), "r=====r=f=====a=", "r=====r=f===r=a=", lowest=31, velocity=88)
    bass.bass((REFRAIN,), "r=====r=f===r=..", "r=====r=f===r=a=", lowest=31, velocity=98)
    song.part("timpani", -7, wet=0.3).bass((REFRAIN,), "r=======f===r===", lowest=38, velocity=90)

    drums = song.part("brushes", -1.5, wet=0.15, filters=(bell(80, 4),))
    fill = dict(kick="X.......X.......", snare="x...x...x.x.x.xx", shaker="x.o.x.o.x.o.x.o.")
    drums.beat((AGAIN,), kick="X.....x.X.......", snare="....o.......o...", shaker="x.o.x.o.x.o.x.oo", fill=fill)
    drums.beat((BETWEEN,), kick="X.........x.....", snare="....o...x.....o.", ride="x...x.o.x...x.o.")
    drums.beat((BREAK,), fill=dict(snare="......o.o.o.oxxx", kick="........x...x...", shaker="o.o.o.o.x.o.x.o."))
    drums.beat((REFRAIN,), kick="X.....x.X.....x.", snare="..o.X..o..o.X..o", shaker="xoxoxoxoxoxoxoxo", fill=fill)
    wood = song.part("drums", -11, pan=-0.3, wet=0.5)  # who knocks there?
    wood.beat((FIRST, BREAK), block=("................", "............x.x."))
    wood.beat((REFRAIN,), tambourine="....x.......x...", triangle="x...x...x...x...")
    wood.hit(REFRAIN, "crash", velocity=84)
    return song


def mines():
    """The canyon's ride on rails, in A: harmonica and a low twang over wheels that never stop. Dust, lamps and a long way down."""
    rails = "A5 | A5 | G | Em | A5 | C | G | A5"
    song = Song("music-mines", 128, SCALE, [rails, rails, "C | G | Em | Em | C | G | D | Em", "Em | G | Em | G | C | G | Em | Em", rails], arc=ARC)

    tune = """A4 A4 A4 B4 'C5:4 | D5 C5 A4:2 G4 'A4:3 | B4 B4 B4 C5 'D5:4 | E5 D5 B4:2 A4 'B4:3 |
              A4 A4 A4 B4 C5:2 E5:2 | G5:3 F#5 'E5:4 | D5 E5 D5 C5 B4:2 G4:2 | 'A4:6 -:2"""
    harp = song.part("harmonica", 0, pan=0.1, wet=0.35)
    harp.tune(FIRST, tune, velocity=84)
    harp.tune(BREAK, "E5:2 G5:2 B5:4 | A5:2 G5:2 D5:4 | E5:2 G5:2 B5:4 | A5:2 G5:2 D5:4 | E5:2 G5:2 C6:4 | B5:2 A5:2 G5:4 | E5:8 | _:4 -:4", velocity=74)
    harp.tune(REFRAIN, tune, octave=1, velocity=96)
    twang = song.part("clean guitar", 0, pan=-0.1, wet=0.4, filters=(highshelf(3000, -3), highpass(100)))
    twang.tune(AGAIN, tune, velocity=98)
    twang.tune(REFRAIN, tune, velocity=104)

    trumpet = song.part("trumpet", 0, pan=0.15, wet=0.4, filters=(highshelf(6000, -2),))
    trumpet.tune(
        BETWEEN,
        """G5:3 A5 'C6:4 | B5 A5 G5:2 'D5:4 | E5:3 F#5 'G5:4 | B5 A5 G5:2 'E5:4 |
                       G5:3 A5 'C6:4 | B5:3 A5 G5:2 B5:2 | A5:3 G5 F#5:2 A5:2 | 'B5:6 -:2""",
        velocity=90,
    )
    trumpet.tune(REFRAIN, tune, octave=1, velocity=98, gate=0.85)
    second = song.part("trumpet", -5, pan=-0.3, wet=0.45, filters=(highshelf(5000, -3),))
    second.double(BETWEEN, trumpet, velocity=-10)
    second.double(REFRAIN, trumpet, velocity=-6)

    whistle = song.part("accordion", -5, pan=0.3, wet=0.7, filters=(highpass(250), highshelf(4000, -4)))  # the engine's, far off
    whistle.comp((FIRST,), *["................"] * 7, "........x=x=====", centre=72, velocity=80)
    whistle.comp((REFRAIN,), "x=======x=======", centre=67, velocity=76)
    banjo = song.part("banjo", -6, pan=0.45, wet=0.12, filters=(highpass(180),))
    banjo.comp((BETWEEN,), "0.21.32.0.21.321", centre=62, velocity=72, gate=1.4)
    banjo.comp((REFRAIN,), "0.21.32.0.21.321", centre=66, velocity=80, gate=1.4)
    guitar = song.part("steel guitar", -5, pan=-0.45, wet=0.12, filters=(highpass(140),))
    guitar.comp((FIRST,), "b...x...b...x...", centre=57, velocity=62, strum=0.01, gate=0.6)
    guitar.comp((AGAIN, BETWEEN, REFRAIN), "b.x.b.xxb.x.b.xx", centre=57, velocity=74, strum=0.007, gate=0.6)
    guitar.comp((BREAK,), "b...............", centre=57, velocity=56, gate=2)
    strings = song.part("strings", -6, pan=0.1, wet=0.5)
    strings.comp((BETWEEN,), "x===============", centre=64, velocity=68, gate=1.0)
    strings.comp((REFRAIN,), "0012001200120012", centre=74, velocity=82, gate=0.9)

    bass = song.part("picked bass", -2.5, wet=0.04, filters=(lowpass(3200), bell(90, 2)))
    bass.bass((AGAIN,), "r===f===r===f===", "r===f===r===f=a=", lowest=28, velocity=88, gate=0.7)
    bass.bass((BETWEEN,), "r=r=f=f=r=r=f=a=", lowest=28, velocity=90, gate=0.8)
    bass.bass((REFRAIN,), "r=rrf=rrr=rrf=rr", "r=rrf=rrr=rrf=a=", lowest=28, velocity=98, gate=0.8)
    song.part("timpani", -6, wet=0.3).bass((REFRAIN,), "r=....r=f===r===", lowest=40, velocity=94)

    drums = song.part("drums", -0.5, wet=0.12, filters=(bell(75, 4), bell(11400, -5, 2)))
    fill = dict(kick="X...X...X...X...", snare="ooXoooXoX.xxX.xx", low="........x..x..x.")
    drums.beat((AGAIN,), kick="X.......X.......", snare="oooooooooooooooo", tambourine="..x...x...x...x.", fill=fill)
    drums.beat((BETWEEN,), kick="X.....x.X.x.....", snare="o.oox.ooo.oox.oo", ride="x.o.x.o.x.o.x.o.")
    drums.beat((BREAK,), fill=dict(snare="ooooooooxoxoxxXX", low="o...o...x...x.x."))
    drums.beat((REFRAIN,), kick="X...X...X...X...", snare="ooXoooXoooXoooXo", castanets="x.xxx.xxx.xxx.xx", fill=fill)
    drums.hit(REFRAIN, "crash", velocity=76).hit(REFRAIN, "crash", bar=4, velocity=66)
    wheels = song.part("drums", -11, pan=0.35, wet=0.5)  # and who digs there?
    wheels.beat((FIRST,), shaker="ooxoooxoooxoooxo", cowbell=("................", "....x.......x..."))
    wheels.beat((BREAK,), cowbell=("....x...........", "................"))
    wheels.beat((REFRAIN,), clap="..x...x...x...x.")
    return song


def lights():
    """The city's riff as a swing in E minor: brass, vibraphone and a bass that strolls. Neon on wet streets, and nobody goes home."""
    stroll = "Em7 | G6 | Em7 | Asus4 | Em7 | Asus4 | G D | Em7"
    song = Song("music-lights", 132, SCALE, [stroll, stroll, "C | G6 | Am7 | Em7 | C | G6 | Am7 | D9", "G | Em | C | D | G | Em | C D | Em7", stroll], shuffle=0.14, arc=ARC)

    tune = """E5 E5 - D5 E5 - 'G5:2 | A5 G5 E5:2 D5 -:3 | E5 E5 - D5 E5 - 'A5:2 | G5 E5 D5:2 E5 -:3 |
              E5 E5 - D5 E5 - 'B5:2 | A5 G5 E5:2 D5 -:3 | B4 D5 - D5 D5 - F#5:2 | 'E5:5 -:3"""
    shout = """B5 B5 - A5 B5 - 'D6:2 | B5 A5 G5:2 E5 -:3 | B5 B5 - A5 B5 - 'E6:2 | D6 B5 A5:2 E5 -:3 |
               E5 E5 - D5 E5 - 'B5:2 | A5 G5 E5:2 D5 -:3 | B5 D6 - D6 A5 - F#5:2 | G5 - B5 - 'E6:2 -:2"""
    muted = song.part("muted trumpet", 0, pan=-0.1, wet=0.3)
    muted.tune(FIRST, tune, velocity=84, gate=0.8)
    brass = song.part("brass", 1, pan=-0.05, wet=0.25, filters=(highpass(150),))
    brass.comp((BETWEEN,), "......x=====....", "..x.......x=....", centre=66, velocity=72, gate=0.8)
    brass.tune(REFRAIN, shout, velocity=102, gate=0.78)
    second = song.part("brass", -4, pan=-0.3, wet=0.25, filters=(highpass(150),))
    second.double(REFRAIN, brass, velocity=-4)
    vibes = song.part("vibraphone", 0, pan=0.2, wet=0.3)
    vibes.tune(AGAIN, tune, octave=1, velocity=92)
    vibes.tune(REFRAIN, shout, velocity=92)

    clarinet = song.part("clarinet", 0, pan=0.1, wet=0.35)
    clarinet.tune(AGAIN, tune, velocity=84)
    clarinet.tune(
        BETWEEN,
        """E5:3 F#5 G5:2 A5:2 | B5:3 A5 'G5:4 | C6:3 B5 A5:2 G5:2 | 'B5:6 -:2 |
                        E5:3 F#5 G5:2 A5:2 | B5:3 A5 G5:2 D6:2 | C6:3 B5 A5:2 E5:2 | F#5:3 A5 'D6:4""",
        velocity=90,
    )
    clarinet.tune(REFRAIN, "B5:8 | D6:6 B5:2 | G5:8 | A5:6 -:2 | B5:8 | A5:4 D6:4 | B5:4 A5:4 | G5:6 -:2", velocity=92)
    whistle = song.part("whistle", 0, pan=0.05, wet=0.6)  # somebody comes past and whistles the menu's tune
    whistle.tune(
        BREAK,
        """B5:2 B5 A5 G5:2 D5:2 | E5 G5 A5 'G5:3 -:2 | C6:2 C6 B5 A5:2 G5:2 | 'A5:5 -:3 |
                       B5:2 B5 A5 G5:2 D5:2 | E5 G5 A5 'B5:3 -:2 | C6:2 B5 A5 F#5:2 A5:2 | G5:5 -:3""",
        velocity=74,
    )

    piano = song.part("electric piano", -5, pan=0.4, wet=0.2)
    piano.comp((FIRST, AGAIN), "x.....x=........", "......x=....x...", centre=64, velocity=68, gate=0.8)
    piano.comp((BETWEEN,), "x=====..x=====..", centre=64, velocity=70)
    piano.comp((REFRAIN,), "x..x..x.x..x..x.", centre=66, velocity=78, gate=0.8)
    guitar = song.part("steel guitar", -7, pan=-0.45, wet=0.1, filters=(highpass(180),))
    guitar.comp((AGAIN, BETWEEN), "x...X...x...X...", centre=59, velocity=66, strum=0.006, gate=0.55)
    guitar.comp((REFRAIN,), "x...X...x...X...", centre=62, velocity=78, strum=0.006, gate=0.55)
    strings = song.part("strings", -6, pan=0.35, wet=0.4)
    strings.comp((REFRAIN,), "0.1.2.1.0.1.2.1.", centre=76, velocity=82, gate=0.9)

    bass = song.part("upright bass", -2, wet=0.04, filters=(lowpass(3000), bell(110, 2)))
    bass.bass((FIRST,), "r=======f===a===", "r===f===t===a===", lowest=28, velocity=82)
    bass.bass((AGAIN, BETWEEN), "r===t===f===a===", "r===f===t===a===", lowest=28, velocity=92)
    bass.bass((BREAK,), "r=......f=......", lowest=28, velocity=70)
    bass.bass((REFRAIN,), "r=r=t===f=f=a===", "r===f=f=t===a=a=", lowest=28, velocity=100)
    song.part("tuba", -6, wet=0.15).bass((REFRAIN,), "r=......f=......", lowest=31, velocity=94)

    drums = song.part("drums", -0.5, wet=0.1, filters=(bell(75, 4), bell(11400, -5, 2)))
    fill = dict(kick="X...x...X...x...", snare="X.x.x.X.x.x.X.X.", ride="x...x...x...x...")
    drums.beat((AGAIN,), kick="x...o...x...o...", rim="............x...", ride="x...x.x.x...x.x.", pedal="....x.......x...", fill=fill)
    drums.beat((BETWEEN,), kick="X...o...x...o...", snare="....x.......x...", ride="x...x.x.x...x.x.", pedal="....x.......x...")
    drums.beat((BREAK,), fill=dict(snare="....o.o.x.x.X.X.", kick="x...x...x...x...", ride="x...x.x.x...x.x."))
    drums.beat((REFRAIN,), kick="X...x...X...x...", snare="....X.o...o.X.oo", ride="x...x.x.x...x.x.", tambourine="....x.......x...", fill=fill)
    drums.hit(REFRAIN, "crash", velocity=78).hit(REFRAIN, "crash", bar=4, velocity=68)
    fingers = song.part("drums", -10, pan=-0.25, wet=0.3)
    fingers.beat((FIRST,), clap=("................", "....x.......x..."))
    fingers.beat((BREAK,), clap="............x...")
    fingers.beat((REFRAIN,), clap="....x.......x...")
    return song


THEMES = (night, mines, lights)
