# What people have left in the forest: a mill, a balloon, and what lies buried in the earth.
# blender -b -P make.py -- countryside <output folder>
from kit import *

rnd = random.Random(21)


def window(x, y, z, size=.5):
    box((size + .16, .12, size + .16), (x, y, z), "cream", .04, segments=1)
    box((size, .14, size), (x, y - .02, z), "windowLit", 0)
    box((.06, .18, size), (x, y - .02, z), "cream", 0)
    box((size, .18, .06), (x, y - .02, z), "cream", 0)


def mill():
    """The sails are a model of their own: they turn."""
    rod(1.75, 1.3, (0, 0, .1), "stone", "z", r2=1.68, sides=14, bevel=.06, shade=(.25, .6))
    rod(1.55, 5.2, (0, 0, 3.2), "cream", "z", r2=1.05, sides=14, shade=(.3, .62))
    ring(1.3, .09, (0, 0, 3.2), "wood", "z", 20, 6)
    rod(1.4, 1.7, (0, 0, 6.6), "brick", "z", r2=.1, sides=14, bevel=.05, shade=(.35, .7))
    ball(.16, (0, 0, 7.5), "gold", 2)
    box((.95, .3, 1.6), (0, -1.55, .95), "wood", .06, shade=(.3, .55))
    window(0, -1.32, 3.75, .55)
    window(-.75, -1.24, 2.4, .42)
    rod(.16, .9, (0, -1.4, 5.3), "wood", "y", sides=10)
    finish("mill.glb", reach=1.2, floor=True, darkest=.45, stands=True, pixels=30)


def sails():
    """Their middle is the origin; they stand across y."""
    rod(.26, .3, (0, 0, 0), "red", "y", sides=12, bevel=.05)
    for k in range(4):
        a = k * math.pi / 2
        c, s = math.cos(a), math.sin(a)
        def turned(size, out, side, colour, **kw):
            box(size, (out * c - side * s, .03, out * s + side * c), colour, .02, turn=(0, -a, 0), **kw)
        turned((3.3, .1, .12), 1.65, 0, "wood", segments=1)
        turned((2.4, .05, .62), 2.05, .36, "white", segments=1, shade=(.45, .55))
        for bar in range(4):
            turned((.06, .09, .66), 1.0 + bar * .7, .36, "wood", segments=1)
    finish("mill_sails.glb", reach=.5, darkest=.7)


def balloon():
    """Its basket hangs at the origin."""
    n, rings = fewer(24, 12), fewer(14, 8)
    colours = ("red", "cream", "red", "yellow")
    for k in range(n):
        rows = []
        for t in (i / rings for i in range(rings + 1)):
            r = 2.3 * math.sin(math.pi * min(t * .93 + .07, 1)) ** .8 if t < 1 else 0
            z = 2.2 + 5 * t - .5 * math.sin(math.pi * t)
            rows.append([(r * math.cos(a), r * math.sin(a), z) for a in (2 * math.pi * (k + e) / n for e in (0, 1))])
        woven(rows, colours[k // 2 % 4] if n % 8 == 0 else colours[k % 4], shade=(.35, .6), soft=False)
    box((.95, .95, .75), (0, 0, .1), "rope", .1, shade=(.35, .6))
    ring(.62, .06, (0, 0, .5), "wood", "z", 12, 6)
    for x, y in ((-.42, -.42), (.42, -.42), (-.42, .42), (.42, .42)):
        tube([(x, y, .45), (x * 1.25, y * 1.25, 2.4)], .03, "rope", 4)
    finish("balloon.glb", reach=1, darkest=.8)


def hay():
    rod(.75, 1.25, (0, 0, .68), "rope", "x", sides=18, bevel=.08, shade=(.3, .7))
    for x in (-.35, .35):
        ring(.76, .03, (x, 0, .68), "bark", "x", 18, 4)
    finish("hay.glb", reach=.8, floor=True, darkest=.45)


def mushrooms():
    for x, y, s in ((0, 0, 1), (.42, -.14, .62), (-.3, -.25, .45)):
        rod(.1 * s, .42 * s, (x, y, .18 * s), "cream", "z", r2=.075 * s, sides=8, shade=(.35, .6))
        ball(.27 * s, (x, y, .42 * s), "red", 2, scale=(1, 1, .66), shade=(.3, .66))
        for k in range(0 if PLAIN else 5):
            a = k * 1.26 - .9
            ball(.05 * s, (x + .17 * s * math.cos(a), y + .17 * s * math.sin(a), .54 * s), "white", 1)
    finish("mushrooms.glb", reach=.4, floor=True, darkest=.5)


# What lies in the earth looks out of its front, which is at y = 0 here.
def chest():
    box((1.15, .5, .62), (0, .05, 0), "wood", .05, shade=(.25, .5))
    rod(.33, 1.15, (0, .05, .3), "wood", "x", sides=14, bevel=.03, shade=(.3, .55))
    for x in (-.42, .42):
        box((.12, .56, .64), (x, .05, 0), "gold", .02, segments=1, shade=(.3, .5))
        ring(.34, .05, (x, .05, .3), "gold", "x", 14, 4)
    box((.2, .12, .24), (0, -.26, .18), "gold", .03, segments=1)
    finish("buried_chest.glb", reach=.4, darkest=.5)


for make in (mill, sails, balloon, hay, mushrooms, chest):
    make()
