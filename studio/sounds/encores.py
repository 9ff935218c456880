"""The second tune of each set that returns to a world at another hour. Their bow is that of the first tunes."""
from score import Song
from synth import bell, highpass, highshelf, lowpass
from themes import AGAIN, ARC, BETWEEN, BREAK, FIRST, REFRAIN, SCALE


def tiptoe():
    """E minor on toes, 112: bassoon, plucked strings and a clarinet that hides behind trees. Whatever sleeps in the forest, let it sleep."""
    toes = "Em | Em | Am7 | Bm | Em | Em | C D | Em"
    song = Song("music-tiptoe", 112, SCALE, [toes, toes, "C | G | Am7 | Em | C | G/B | C | D", "Em | Em | C | C | Em | Em | Am7 | Bm", toes], shuffle=0.1, arc=ARC)

    tune = """E5 - F#5 - G5 F#5 E5:2 | B4:2 E5:2 'B5:3 - | A5 - G5 - A5 G5 E5:2 | F#5:2 D5:2 'B4:3 - |
              E5 - F#5 - G5 F#5 E5:2 | B5:2 A5 G5 'B5:3 - | C6:2 B5 A5 F#5:2 D5:2 | 'E5:5 -:3"""
    bassoon = song.part("bassoon", 0, pan=-0.1, wet=0.3)
    bassoon.tune(FIRST, tune, octave=-2, velocity=92, gate=0.6)
    bassoon.tune(REFRAIN, tune, octave=-1, velocity=98, gate=0.7)
    clarinet = song.part("clarinet", 0, pan=0.15, wet=0.35)
    clarinet.tune(AGAIN, tune, velocity=88, gate=0.7)
    clarinet.tune(REFRAIN, tune, velocity=96, gate=0.8)
    flute = song.part("flute", 0, pan=0.2, wet=0.45)
    flute.tune(BETWEEN, "G5:5 A5 G5:2 | 'D5:6 -:2 | E5:5 F#5 G5:2 | 'B5:6 -:2 | C6:5 B5 A5:2 | B5:5 A5 G5:2 | E5:3 F#5 G5:2 A5:2 | F#5:4 'A5:4", velocity=88)
    flute.tune(BREAK, "-:8 | -:4 B5:2 G5:2 | -:8 | -:4 C6:2 G5:2 | -:8 | -:4 B5:2 G5:2 | -:8 | -:8", velocity=72)
    flute.tune(REFRAIN, tune, octave=1, velocity=86, gate=0.8)
    fiddle = song.part("fiddle", -1, pan=-0.3, wet=0.4, filters=(bell(2800, -3),))
    fiddle.double(BETWEEN, flute, velocity=-14)
    fiddle.tune(REFRAIN, "G5:8 | B5:8 | A5:4 G5:4 | F#5:8 | G5:8 | G5:4 B5:4 | G5:4 F#5:4 | G5:6 -:2", velocity=90)

    strings = song.part("plucked strings", -1, pan=0.3, wet=0.3)
    strings.comp((FIRST,), "b...x...b...x...", "b...x...b.....x.", centre=57, velocity=76, gate=0.4)
    strings.comp((AGAIN,), "b...x.x.b...x.x.", centre=60, velocity=80, gate=0.4)
    strings.comp((BREAK,), "0...1...........", "................", centre=60, velocity=62, gate=0.4)
    strings.comp((REFRAIN,), "X.x.x.x.X.x.x.x.", centre=64, velocity=90, gate=0.4)
    bowed = song.part("strings", -6, pan=0.1, wet=0.5)
    bowed.comp((BETWEEN,), "x===============", centre=62, velocity=66, gate=1.0)
    bowed.comp((REFRAIN,), "x=======x=======", centre=67, velocity=82, gate=1.0)
    marimba = song.part("marimba", -5, pan=-0.4, wet=0.3)
    marimba.comp((AGAIN,), "..1...2...1...2.", centre=67, velocity=68, gate=0.6)
    marimba.comp((BETWEEN,), "0.1.2.1.0.1.2.1.", centre=67, velocity=66, gate=0.8)
    marimba.comp((REFRAIN,), "0.2.1.2.0.2.1.2.", centre=72, velocity=82, gate=0.6)
    bells = song.part("glockenspiel", -9, pan=0.45, wet=0.45)
    bells.comp((BREAK,), "............3...", "................", centre=76, velocity=64)
    bells.comp((REFRAIN,), "X.......4...3...", centre=79, velocity=76)
    horns = song.part("brass", -5, pan=-0.2, wet=0.4, filters=(highpass(150),))  # so somebody has woken
    horns.comp((REFRAIN,), "X.....x.x.......", "X.....x.x...x.x.", centre=62, velocity=90, gate=0.7)

    bass = song.part("upright bass", -2, wet=0.05, filters=(lowpass(2800), bell(110, 2)))
    bass.bass((AGAIN,), "r===....f===....", "r===....f===..a=", lowest=28, velocity=86, gate=0.6)
    bass.bass((BETWEEN,), "r=======f=======", "r=======f===a===", lowest=28, velocity=88)
    bass.bass((REFRAIN,), "r===f===r===f===", "r===f===r===f=a=", lowest=28, velocity=98, gate=0.7)
    song.part("timpani", -6, wet=0.3).bass((REFRAIN,), "r=......f=..r=..", lowest=38, velocity=92)

    drums = song.part("brushes", -1, wet=0.12, filters=(bell(80, 4),))
    fill = dict(kick="X.......X...X...", snare="x.x.x.x.x.xxxxxx", shaker="x.o.x.o.x.o.x.o.")
    drums.beat((AGAIN,), kick="X.......x.......", rim="....x.......x...", shaker="o.o.x.o.o.o.x.o.", fill=fill)
    drums.beat((BETWEEN,), kick="X.........x.....", snare="....o.......o.o.", shaker="x.o.x.o.x.o.x.o.")
    drums.beat((BREAK,), fill=dict(snare="o...o.o.x.x.xxxx", kick="........x...x..."))
    drums.beat((REFRAIN,), kick="X...x...X...x...", snare="..o.X..o..o.X..o", shaker="x.oox.oox.oox.oo", fill=fill)
    twigs = song.part("drums", -10, pan=-0.3, wet=0.45)  # one of them always breaks
    twigs.beat((FIRST, BREAK), block=("................", "..............x."))
    twigs.beat((REFRAIN,), tambourine="....x.......x...", claves="..x...x...x...x.")
    twigs.hit(REFRAIN, "crash", velocity=84)
    return song


def shift():
    """D mixolydian, 116, heavy boots: a mouth organ calls, hammers answer, and at the end of the shift everybody sings."""
    work = "D | D | C | G | D | D/F# | C G | D"
    song = Song("music-shift", 116, SCALE, [work, work, "Em | Bm | C | G | Em | Bm | C | Am7", "D | C | G | D | D | C | G | C", work], arc=ARC)

    tune = """A5:3 A5 B5:2 A5:2 | 'F#5:6 -:2 | G5:3 G5 A5:2 G5:2 | 'D5:6 -:2 |
              A5:3 A5 B5:2 A5:2 | 'D6:4 A5:4 | G5:2 E5:2 D5:2 B4:2 | 'D5:6 -:2"""
    harp = song.part("harmonica", 0, pan=0.1, wet=0.35)
    harp.tune(FIRST, tune, velocity=84)
    harp.tune(BREAK, "A5:6 G5 F#5 | G5:6 F#5 E5 | D5:2 G5:2 'B5:4 | 'A5:6 -:2 | A5:6 G5 F#5 | G5:6 F#5 E5 | D5:2 G5:2 'B5:4 | 'C6:6 -:2", velocity=76)
    harp.tune(REFRAIN, tune, velocity=94)
    twang = song.part("clean guitar", 0, pan=-0.15, wet=0.35, filters=(highshelf(3000, -3), highpass(100)))
    twang.tune(AGAIN, tune, octave=-1, velocity=100)
    twang.tune(REFRAIN, tune, octave=-1, velocity=104)
    trumpet = song.part("trumpet", 0, pan=0.1, wet=0.4, filters=(highshelf(6000, -2),))
    trumpet.tune(
        BETWEEN,
        """E5:3 F#5 'G5:4 | F#5:3 E5 'D5:4 | E5:3 F#5 G5:2 E5:2 | 'D5:6 -:2 |
                       G5:3 A5 'B5:4 | B5:3 A5 'F#5:4 | G5:3 A5 G5:2 E5:2 | 'A5:6 -:2""",
        velocity=90,
    )
    trumpet.tune(REFRAIN, tune, velocity=98, gate=0.9)
    second = song.part("trumpet", -4, pan=-0.3, wet=0.45, filters=(highshelf(5000, -3),))
    second.double(BETWEEN, trumpet, velocity=-10)
    second.double(REFRAIN, trumpet, velocity=-5)
    answer = song.part("brass", -2, pan=0.25, wet=0.35, filters=(highpass(130),))
    answer.tune(AGAIN, "-:8 | -:4 D4:2 F#4:2 | -:8 | -:4 B3:2 D4:2 | -:8 | -:8 | -:8 | -:4 F#4:2 D4:2", velocity=84, gate=0.8)
    answer.tune(REFRAIN, "D4:8 | -:2 A4:2 F#4:2 D4:2 | E4:8 | -:2 D4:2 B3:2 D4:2 | F#4:8 | A4:4 F#4:4 | E4:4 D4:4 | F#4:6 -:2", velocity=98, gate=0.9)

    banjo = song.part("banjo", -6, pan=0.45, wet=0.12, filters=(highpass(180),))
    banjo.comp((BETWEEN,), "0.21.32.0.21.321", centre=62, velocity=72, gate=1.4)
    banjo.comp((REFRAIN,), "0213021302130213", centre=66, velocity=80, gate=1.4)
    guitar = song.part("steel guitar", -4, pan=-0.4, wet=0.12, filters=(highpass(120),))
    guitar.comp((FIRST,), "b=......b=..x...", centre=57, velocity=68, strum=0.012, gate=0.8)
    guitar.comp((AGAIN, BETWEEN), "b...X...b...X.x.", centre=57, velocity=72, strum=0.01, gate=0.7)
    guitar.comp((REFRAIN,), "X...X.x.X...X.xx", centre=60, velocity=80, strum=0.008, gate=0.8)
    guitar.comp((BREAK,), "b...............", centre=57, velocity=56, gate=2)
    strings = song.part("strings", -6, pan=0.15, wet=0.5)
    strings.comp((BETWEEN,), "x===============", centre=64, velocity=68, gate=1.0)
    strings.comp((REFRAIN,), "x===============", centre=69, velocity=84, gate=1.0)

    bass = song.part("picked bass", -2.5, wet=0.04, filters=(lowpass(3000), bell(90, 2)))
    bass.bass((AGAIN,), "r===..r=r===....", "r===..r=r===..a=", lowest=28, velocity=88)
    bass.bass((BETWEEN,), "r=====r=f===r=a=", lowest=28, velocity=90)
    bass.bass((REFRAIN,), "r===r=r=f===r=r=", "r===r=r=f===r=a=", lowest=28, velocity=98)
    song.part("timpani", -6, wet=0.3).bass((REFRAIN,), "r=......r=......", lowest=38, velocity=96)

    drums = song.part("drums", -0.5, wet=0.15, filters=(bell(75, 4), bell(11400, -5, 2)))
    fill = dict(kick="X...X...X...X...", low="x.x.x.x.x.xxxxxx", snare="....X.......X.XX")
    drums.beat((AGAIN,), kick="X.......X.......", clap="....x.......x...", fill=fill)
    drums.beat((BETWEEN,), kick="X.....x.X.......", snare="....x.......x..o", ride="x...x.o.x...x.o.")
    drums.beat((BREAK,), fill=dict(low="o.o.o.o.x.x.xxxx", snare="............x.XX"))
    drums.beat((REFRAIN,), kick="X...X...X...X.x.", snare="....X..o....X.oo", tambourine="x.o.x.o.x.o.x.o.", fill=fill)
    drums.hit(REFRAIN, "crash", velocity=78).hit(REFRAIN, "crash", bar=4, velocity=66)
    hammers = song.part("drums", -8, pan=0.3, wet=0.5)
    hammers.beat((FIRST,), cowbell=("............x...", "........x...x..."))
    hammers.beat((BREAK,), cowbell=("................", "............x..."))
    hammers.beat((REFRAIN,), cowbell="....x.......x...", clap="....x.......x...")
    return song


def nightbus():
    """G major by way of E minor, 118: electric piano, strings and a bass in octaves. The last bus has all seats free and every light green."""
    ride = "Em | C | G | D/F# | Em | C | Am7 D | G"
    song = Song("music-nightbus", 118, SCALE, [ride, ride, "C | D | Bm | Em | C | D | Am7 | D", "Em | Em | C | C | G | G | Am7 | D", ride], swing=0.02, arc=ARC)

    tune = """- B5 B5 A5 B5:2 G5:2 | - G5 G5 E5 G5:2 E5:2 | - D5 D5 E5 G5:2 B5:2 | 'A5:5 -:3 |
              - B5 B5 A5 B5:2 G5:2 | - C6 C6 B5 C6:2 A5:2 | - A5 A5 G5 F#5:2 A5:2 | 'G5:5 -:3"""
    vibes = song.part("vibraphone", 0, pan=0.15, wet=0.4)
    vibes.tune(FIRST, tune, velocity=84)
    vibes.tune(BREAK, "B5:2 A5 G5:5 | -:8 | E6:2 D6 C6:5 | -:8 | D6:2 B5 A5:5 | -:8 | E5:2 G5 A5:5 | 'D6:6 -:2", velocity=70)
    vibes.tune(REFRAIN, tune, velocity=92)
    muted = song.part("muted trumpet", 0, pan=-0.15, wet=0.35)
    muted.tune(AGAIN, tune, velocity=92, gate=0.85)
    muted.tune(BETWEEN, "G5:4 A5:2 G5:2 | F#5:4 G5:2 F#5:2 | D5:4 E5:2 F#5:2 | 'G5:6 -:2 | G5:4 A5:2 C6:2 | A5:4 B5:2 D6:2 | C6:4 B5:2 A5:2 | 'A5:6 -:2", velocity=94)
    brass = song.part("brass", 1, pan=-0.05, wet=0.25, filters=(highpass(150),))
    brass.tune(REFRAIN, tune, octave=-1, velocity=100, gate=0.82)
    second = song.part("brass", -4, pan=-0.3, wet=0.25, filters=(highpass(150),))
    second.double(REFRAIN, brass, velocity=-4)
    flute = song.part("flute", -2, pan=0.25, wet=0.4)
    flute.double(BETWEEN, muted, below=False, velocity=-16)
    flute.tune(REFRAIN, tune, velocity=92)

    strings = song.part("strings", -1, pan=0.3, wet=0.45)
    strings.comp((BETWEEN,), "x===============", centre=67, velocity=56, gate=1.0)
    strings.tune(REFRAIN, "G5:8 | G5:4 E5:4 | D5:4 G5:4 | F#5:8 | G5:4 B5:4 | C6:4 G5:4 | A5:4 F#5:4 | G5:6 -:2", velocity=90)
    piano = song.part("electric piano", -2, pan=0.35, wet=0.25)
    piano.comp((FIRST,), "x=====....x=....", "x=====..x===....", centre=64, velocity=68)
    piano.comp((AGAIN, BETWEEN), "x=====x=..x=x=..", centre=64, velocity=72)
    piano.comp((BREAK,), "x===============", centre=62, velocity=58)
    piano.comp((REFRAIN,), "x..x..x.x..x..x.", centre=66, velocity=80, gate=0.8)
    guitar = song.part("clean guitar", -7, pan=-0.45, wet=0.1, filters=(highpass(250),))
    guitar.comp((AGAIN, BETWEEN), "..x...x...x..xx.", centre=66, velocity=68, gate=0.35)
    guitar.comp((REFRAIN,), "x.xx..x.x.xx.xx.", centre=69, velocity=80, gate=0.35)
    marimba = song.part("marimba", -7, pan=-0.35, wet=0.3)
    marimba.comp((REFRAIN,), "0.12.21.0.12.21.", centre=72, velocity=78, gate=0.6)

    bass = song.part("slap bass", -2, wet=0.03, filters=(lowpass(4500), bell(90, 2)))
    bass.bass((FIRST,), "r===......r=f=..", lowest=28, velocity=80)
    bass.bass((AGAIN,), "r=....r.o=....r.", "r=....r.o=..a=..", lowest=28, velocity=88)
    bass.bass((BETWEEN,), "r=====r=f===r=a=", lowest=28, velocity=90)
    bass.bass((REFRAIN,), "r.o.r.o.r.o.r.o.", "r.o.r.o.f.o.r.a=", lowest=28, velocity=98)

    drums = song.part("drums", -0.5, wet=0.08, filters=(bell(75, 4), bell(11400, -5, 2)))
    fill = dict(kick="X...X...X...X...", snare="....X..oX.xxX.xX", hat="x.x.x.x.x.x.x.x.")
    drums.beat((AGAIN,), kick="X.......X.......", rim="....x.......x..x", hat="o.x.o.x.o.x.o.x.", fill=fill)
    drums.beat((BETWEEN,), kick="X...x...X...x...", snare="....x.......x...", ride="x.o.x.o.x.o.x.o.")
    drums.beat((BREAK,), fill=dict(snare="........x.x.xxXX", kick="x...x...x...x...", hat="..x...x...x...x."))
    drums.beat((REFRAIN,), kick="X...X...X...X...", snare="....X..o....X..o", hat="x.o...o.x.o...o.", open="..x...x...x...x.", fill=fill)
    drums.hit(REFRAIN, "crash", velocity=76).hit(REFRAIN, "crash", bar=4, velocity=66)
    small = song.part("drums", -10, pan=0.3, wet=0.25)
    small.beat((FIRST,), shaker="o...o...o...o.o.", clap=("................", "............x..."))
    small.beat((BREAK,), triangle=("x...............", "................"))
    small.beat((REFRAIN,), clap="....x.......x...", shaker="xoxoxoxoxoxoxoxo")
    return song


THEMES = (tiptoe, shift, nightbus)
