# What belongs to a rally, right behind the far lane: flags, ropes with pennants, boards, bales, tyres, and those who watch.
# Each world has its own poles and ropes. Everything is looked at from the front, and passes quickly.
# blender -b -P trackside.py -- <output folder>
import os, sys
sys.path.append(os.path.dirname(os.path.abspath(__file__)))
from kit import *

ROPE = 4  # the length of a rope from pole to pole; the game stretches it on slopes
DOWN = -.5  # poles go on below the ground, which may slope


def show(name, **kw):
    """Vehicles pass before it, so only its front is ever seen."""
    finish(name, stands=True, faces=True, **kw)


def cloth(corners, colour, **kw):
    """Seen from both sides: the sun may stand behind it."""
    for order in (corners, corners[::-1]):
        part(mesh(lambda b: b.faces.new([b.verts.new(c) for c in order])), colour, **kw)


def pennants(name, rope, colours, number=6):
    """Hangs from the origin to x = ROPE."""
    at = lambda t: (ROPE * t, 0, -1.3 * t * (1 - t))
    bends = 2 if PLAIN else 6
    tube([at(i / bends) for i in range(bends + 1)], .035, rope, 3 if PLAIN else 5)
    for k in range(number):
        x, _, z = at((k + .5) / number)
        slant = .65 * ((k + .5) / number - .5)
        cloth([(x - .25, -.03, z + .25 * slant), (x + .02, -.14, z - .68), (x + .25, -.03, z - .25 * slant)], colours[k % len(colours)], shade=(.46, .6))
    show(name, reach=.3, darkest=.75, smallest=0)


def bulbs(number=7):
    """They hang in the place of pennants after dark."""
    at = lambda t: (ROPE * t, 0, -1.3 * t * (1 - t))
    bends = 2 if PLAIN else 6
    tube([at(i / bends) for i in range(bends + 1)], .03, "dark", 3 if PLAIN else 5)
    for k in range(number):
        x, y, z = at((k + .5) / number)
        ball(.13, (x, y - .02, z - .15), "lamp", 1)
    show("bulbs.glb", reach=.3, darkest=.75, smallest=0)


def flag(name, pole, colour, mark, high=2.9, wide=1.3):
    """It flies against the way of the race, as if every vehicle pulled it along."""
    pole(high)
    waves = 2 if PLAIN else 7
    at = lambda t, up: (.06 + wide * t, -.16 * math.sin(t * 6), high - .12 - up * (1 - .25 * t) - .1 * math.sin(t * 5))
    for k in range(waves):
        a, b = k / waves, (k + 1) / waves
        light = .5 + .14 * math.sin(6 * a + 2)
        for low, up, tone in ((0, .34, colour), (.34, .68, mark), (.68, 1.02, colour)):
            cloth([at(a, low), at(a, up), at(b, up), at(b, low)], tone, shade=(light, light))
    show(name, reach=.3, darkest=.7, smallest=0)


def wooden(high):
    rod(.1, high - DOWN, (0, 0, (high + DOWN) / 2), "plank", "z", r2=.075, sides=8, shade=(.35, .62))
    ball(.15, (0, 0, high), "red", 2)


def bleached(high):
    tube([(0, 0, DOWN), (.05, 0, high * .35), (-.04, 0, high * .7), (.02, 0, high)], .09, "cream", 4 if PLAIN else 7, shade=(.42, .62))
    for z in () if PLAIN else (high * .5, high * .5 + .16):
        ring(.11, .035, (0, 0, z), "rope", "z", 10, 5)


def lacquered(high):
    rod(.075, high - DOWN, (0, 0, (high + DOWN) / 2), "white", "z", sides=8, shade=(.4, .6))
    rod(.2, .4, (0, 0, .16), "dark", "z", r2=.13, sides=10)
    ball(.13, (0, 0, high), "gold", 2)


def skull(z):
    """Of a cow that didn't make it. It hangs where one expects a lamp."""
    ball(.24, (0, -.16, z), "white", 2, scale=(1, .7, .9), shade=(.5, .62))
    rod(.19, .42, (0, -.2, z - .3), "white", "z", r2=.13, sides=8, turn=(math.pi, 0, 0), shade=(.46, .6))
    for s in (-1, 1):
        ball(.075, (s * .1, -.32, z - .02), "black", 1)
        tube([(s * .18, -.14, z + .1), (s * .5, -.14, z + .14), (s * .62, -.14, z + .42)], .06, "cream", 5)


def arrow(x, z, long, high, colour, y=0, deep=.12, lean=0, **kw):
    """It points where everybody is going. From x, around the height z."""
    half, neck, tip = high / 2, high * .3, high * .8
    outline = [(0, -neck), (long - tip, -neck), (long - tip, -half), (long, 0), (long - tip, half), (long - tip, neck), (0, neck)]
    slab(outline, deep, colour, at=(x, y, z), turn=(0, lean, 0), **{"bevel": .03, "segments": 1, "shade": (.46, .62), **kw})


def signpost():
    """Everybody in the forest knows the way, and has nailed it to the post."""
    tube([(0, 0, DOWN), (.05, 0, .8), (-.03, 0, 1.85)], .12, "bark", 5 if PLAIN else 8, shade=(.35, .6))
    for x, z, long, colour, lean in ((-.75, 1.6, 1.75, "red", -.07), (-1, 1.1, 1.9, "yellow", .05), (-.6, .62, 1.6, "blue", -.03)):
        arrow(x, z, long, .56, colour, -.16, lean=lean)
        for side in () if PLAIN else (-.2, .2):
            ball(.035, (side, -.24, z), "white", 1)
    ball(.19, (-.03, 0, 2.02), "flowerB", 2, scale=(1.2, .9, 1), shade=(.45, .62))  # a bird that has time
    ball(.14, (.12, 0, 2.24), "flowerB", 2, shade=(.5, .62))
    rod(.05, .14, (.29, 0, 2.23), "hazard", "x", r2=0, sides=5)
    bud(.035, (.17, -.12, 2.28), "black")
    show("arrows_forest.glb", reach=.5, darkest=.6, smallest=.02)


def wagon_wheel():
    """All that is left of somebody who took the other way."""
    ring(.72, .085, (-.75, 0, .72), "plank", "y", 20, 6, shade=(.38, .62))
    for k in range(4):
        rod(.045, 1.4, (-.75, 0, .72), "plank", "z", sides=5, turn=(0, k * math.pi / 4 + .2, 0))
    rod(.16, .3, (-.75, -.04, .72), "iron", "y", sides=10)
    for x in (.25, .95):
        box((.13, .13, 1.3), (x, .06, .2), "cream", 0, shade=(.35, .55))
    arrow(-.95, .95, 2.75, 1.05, "cream", -.2, lean=-.05)
    arrow(-.85, .955, 2.5, .76, "teal", -.28, .08, lean=-.05)
    show("arrows_canyon.glb", reach=.5, darkest=.6, smallest=.02)


def lit_arrow():
    """From a theatre that has closed. Its lamps still burn."""
    for x in (-.8, .35):
        box((.11, .11, 1.5), (x, .08, .3), "dark", 0, shade=(.35, .55))
    arrow(-1.3, 1.0, 2.7, 1.3, "yellow", 0, .16)
    arrow(-1.2, 1.0, 2.45, 1.02, "red", -.1, .1)
    for k in range(5):
        bud(.085, (-1 + k * .36, -.19, 1), "lamp")
    for side in (-1, 1):
        bud(.085, (.62, -.19, 1 + side * .26), "lamp")
    bud(.085, (.88, -.19, 1), "lamp")
    show("arrows_city.glb", reach=.5, darkest=.7, smallest=.003)


def bales(name):
    """Straw, in rows of two with one on top."""
    for x, z, turn in ((-.72, .3, .03), (.72, .3, -.04), (.05, .9, .06)):
        box((1.36, .8, .64), (x, 0, z), "rope" if z > .5 else "hazard", .1, segments=2, turn=(0, 0, turn), shade=(.36, .66))
        for side in (-.34, .34):
            box((.07, .83, .67), (x + side, 0, z), "red", 0, turn=(0, 0, turn))
    show(name, reach=.6, darkest=.5, smallest=.02)


def tyres(name):
    """Three heaps of old ones. In the highest, something has begun to grow."""
    for x, colours in ((-.86, ("tyre", "yellow")), (0, ("tyre", "red", "tyre")), (.86, ("teal",))):
        for k, colour in enumerate(colours):
            if PLAIN:
                rod(.43, .27, (x, 0, .13 + .27 * k), colour, "z", sides=16, shade=(.4, .6))
            else:
                ring(.29, .14, (x, 0, .13 + .27 * k), colour, "z", 14, 6, shade=(.4, .6))
    tube([(0, 0, .6), (0, 0, 1.4, .17), (0, 0, 1.5, .1)], .17, "cactus", 8, shade=(.4, .62))
    tube([(0, 0, 1.02), (.3, 0, 1.04), (.34, 0, 1.3)], .09, "cactus", 6, shade=(.4, .62))
    bud(.12, (0, 0, 1.55), "flowerA")
    show(name, reach=.5, darkest=.45, smallest=.02)


def railing(name):
    """Of the kind that keeps a crowd back, with flowers on it, as somebody from the town hall thought of that."""
    tube([(-1.15, 0, 0), (-1.15, 0, 1.02), (1.15, 0, 1.02), (1.15, 0, 0)], .06, "steel", 6)
    for k in range(6):
        box((.07, .05, .8), (-.85 + k * .34, 0, .6), "steel", 0)
    box((1.9, .36, .34), (0, -.12, .92), "teal", .05, segments=1, shade=(.42, .6))
    if PLAIN:
        box((1.9, .4, .4), (0, -.12, 1.16), "leaf2", 0, shade=(.35, .66))
    for k in range(5):
        if not PLAIN:
            ball(.23, (-.76 + k * .38, -.12, 1.16), "leaf2", 2, soft=True, shade=(.35, .66))
        bud(.12, (-.76 + k * .38, -.28, 1.28 - k % 2 * .1), ("flowerA", "yellow", "white")[k % 3])
    show(name, reach=.5, darkest=.6, smallest=.03)


def hut():
    """Somebody has to write the times down."""
    box((2.1, 1.3, 1.7), (0, .1, .8), "teal", .06, segments=1, shade=(.38, .6))
    box((1.5, .1, .72), (0, -.56, 1.1), "dark", .03, segments=1)
    box((1.8, .4, .1), (0, -.72, .7), "plank", .03, segments=1)
    for k in range(6):
        slab([(-1.25 + k * .42, 0), (-.83 + k * .42, 0), (-.83 + k * .42, .09), (-1.25 + k * .42, .09)], 1.9, ("red", "white")[k % 2], 0, at=(0, -.05, 1.72), turn=(.18, 0, 0))
    ball(.27, (-.25, -.5, 1.05), "wood", 2)
    for s in (-1, 1):
        ball(.1, (-.25 + s * .2, -.5, 1.27), "wood", 1)
        ball(.045, (-.25 + s * .1, -.75, 1.1), "black", 1)
    rod(.5, .12, (0, -.1, 2.5), "gold", "y", sides=20)
    rod(.41, .14, (0, -.12, 2.5), "white", "y", sides=20)
    for x, z in ((.1, 2.62), (-.12, 2.48)):
        tube([(0, -.21, 2.5), (x, -.21, z)], .035, "black", 4)
    show("timehut.glb", reach=.7, darkest=.5, smallest=.02)


def parasol(at, colours, r=1.5, high=.62, sides=10):
    """Each of its fields has a colour of its own; a narrow rim hangs down."""
    x, y, z = at
    rim = [(x + r * math.cos(a), y + r * math.sin(a), z) for a in (2 * math.pi * k / sides for k in range(sides + 1))]
    for k, (a, b) in enumerate(zip(rim, rim[1:])):
        colour = colours[k % len(colours)]
        part(mesh(lambda m: m.faces.new([m.verts.new(c) for c in (a, b, (x, y, z + high))])), colour, shade=(.46, .64))
        if (a[1] + b[1]) / 2 < y:
            flat([(a[0], a[1], a[2] - .2), (b[0], b[1], b[2] - .2), b, a], colour, shade=(.36, .46))
    ball(.11, (x, y, z + high), "gold", 1)


def lemonade():
    """On a crest, for those who have made it up there."""
    box((2.2, .8, .95), (0, 0, .42), "teal", .05, segments=1, shade=(.38, .6))
    box((2.5, 1, .12), (0, 0, .95), "white", .03, segments=1)
    for x in (-.72, 0, .72):
        ball(.2, (x, -.42, .5), "yellow", 1 if PLAIN else 2, scale=(1.25, .3, 1))
    rod(.17, .42, (-.75, -.1, 1.22), "yellow", "z", r2=.14, sides=10, shade=(.5, .66))
    for x in (-.35, -.1):
        rod(.07, .2, (x, -.2, 1.11), "yellow", "z", sides=7)
    rod(.06, 3, (.75, .25, 1.5), "white", "z", sides=6)
    parasol((.75, .25, 2.75), ("red", "white"))
    ball(.34, (.2, .45, 1.3), "pink", 2)  # who sells it
    for s in (-1, 1):
        ball(.12, (.2 + s * .25, .45, 1.6), "pink", 1)
        ball(.05, (.2 + s * .13, .14, 1.38), "black", 1)
    ball(.13, (.2, .15, 1.26), "flowerA", 1, scale=(1.2, .7, .85))
    show("lemonade.glb", reach=.7, darkest=.5, smallest=.02)


def lookout():
    """From up there one sees who comes, and is seen from the foot of the climb."""
    for x in (-1, 1):
        for y in (-.6, .6):
            tube([(x * 1.05, y, DOWN), (x * .8, y, 2.2), (x * .8, y, 3.9)], .09, "plank", 4 if PLAIN else 6, shade=(.36, .6))
    for a, b in ((-1, 1), (1, -1)):
        tube([(a * 1, -.62, .2), (b * .82, -.62, 2)], .06, "wood", 4)
    box((2.1, 1.6, .16), (0, 0, 2.2), "plank", .03, segments=1, shade=(.45, .6))
    for k in range(5):
        box((.4, .08, .52), (-.84 + k * .42, -.74, 2.56), ("red", "white")[k % 2], 0, shade=(.45, .6))
    for front in (-1, 1):
        slab([(-1.25, 3.85), (1.25, 3.85), (0, 4.6)], .1, "red", .02, segments=1, y=front * .85, shade=(.46, .62))
    for side in (-1, 1):
        flat([(side * 1.3, -.95, 3.82), (side * 1.3, .95, 3.82), (0, .95, 4.64), (0, -.95, 4.64)][::side], "red", shade=(.4, .62))
    ball(.34, (.1, -.1, 2.95), "wood", 2)  # the marshal, with a spyglass
    for s in (-1, 1):
        ball(.12, (.1 + s * .25, -.1, 3.24), "wood", 1)
    rod(.1, .5, (-.2, -.45, 3), "gold", "x", r2=.14, sides=8)
    rod(.045, 1.3, (0, 0, 5.1), "white", "z", sides=5)
    for k, tone in enumerate(("yellow", "white", "yellow")):
        cloth([(0, 0, 5.08 + k * .2), (-1.1, 0, 5.03 + k * .2), (-1.1, 0, 5.23 + k * .2), (0, 0, 5.28 + k * .2)], tone)
    show("lookout.glb", reach=.8, darkest=.5, smallest=.02)


wooden(2.5)
show("rallypost_forest.glb", reach=.3, darkest=.6, smallest=0)
pennants("pennants_forest.glb", "rope", ("red", "white", "yellow", "blue"))
bulbs()
flag("rallyflag_forest.glb", wooden, "red", "white")
flag("rallyflag2_forest.glb", wooden, "blue", "yellow")
signpost()
bales("bales.glb")

bleached(2.4)
skull(2.15)
show("rallypost_canyon.glb", reach=.3, darkest=.6, smallest=0)
pennants("pennants_canyon.glb", "rope", ("teal", "cream", "red"))
flag("rallyflag_canyon.glb", bleached, "teal", "white")
flag("rallyflag2_canyon.glb", bleached, "yellow", "red")
wagon_wheel()
tyres("tyrewall.glb")

lacquered(2.6)
show("rallypost_city.glb", reach=.3, darkest=.6, smallest=0)
pennants("pennants_city.glb", "dark", ("yellow", "white", "pink", "teal"))
flag("rallyflag_city.glb", lacquered, "yellow", "white")
flag("rallyflag2_city.glb", lacquered, "red", "white")
lit_arrow()
railing("rallyrailing.glb")

hut()
lemonade()
lookout()
