# What belongs to a rally, right behind the far lane: ropes with pennants, bales, tyres and railings.
# Each world has its own poles and ropes. Everything is looked at from the front, and passes quickly.
# blender -b -P make.py -- trackside <output folder>
from kit import *

ROPE = 4  # the length of a rope from pole to pole; the game stretches it on slopes
DOWN = -.5  # poles go on below the ground, which may slope


def show(name, **kw):
    """Vehicles pass before it, so only its front is ever seen."""
    finish(name, stands=True, faces=True, **kw)


def cloth(corners, colour, **kw):
    """Seen from both sides: the sun may stand behind it."""
    for order in (corners, corners[::-1]):
        flat(order, colour, **kw)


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


wooden(2.5)
show("rallypost_forest.glb", reach=.3, darkest=.6, smallest=0)
pennants("pennants_forest.glb", "rope", ("red", "white", "yellow", "blue"))
bulbs()
bales("bales.glb")

bleached(2.4)
skull(2.15)
show("rallypost_canyon.glb", reach=.3, darkest=.6, smallest=0)
pennants("pennants_canyon.glb", "rope", ("teal", "cream", "red"))
tyres("tyrewall.glb")

lacquered(2.6)
show("rallypost_city.glb", reach=.3, darkest=.6, smallest=0)
pennants("pennants_city.glb", "dark", ("yellow", "white", "pink", "teal"))
railing("rallyrailing.glb")
