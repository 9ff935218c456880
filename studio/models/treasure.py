# Prizes and what they come in: the stunt chest with its lid and what lies in it, the present with its lid, a gem and a token.
# blender -b -P make.py -- treasure <output folder>
from kit import *

WIDE, DEEP, HIGH = 3.3, 2.2, 1.35


def chest():
    """Stands on the floor; the viewer sees the side with the lock."""
    for s in (-1, 1):
        box((WIDE, .16, HIGH), (0, s * (DEEP / 2 - .08), HIGH / 2 + .12), "red", bevel=.05, shade=(.35, .75))
        box((.16, DEEP, HIGH), (s * (WIDE / 2 - .08), 0, HIGH / 2 + .12), "red", bevel=.05, shade=(.35, .75))
    box((WIDE - .1, DEEP - .1, .2), (0, 0, .22), "dark")
    for z in (.56, 1.0):
        box((WIDE + .02, DEEP + .02, .035), (0, 0, z), "black", bevel=0)
    for x in (-1.28, 0, 1.28):
        box((.34 if x else .5, .1, HIGH + .04), (x, -DEEP / 2 - .02, HIGH / 2 + .12), "gold", bevel=.04, shade=(.4, .8))
        for z in (.35, 1.25):
            if x:
                ball(.07, (x, -DEEP / 2 - .07, z), "amber", detail=2)
    box((WIDE + .14, DEEP + .14, .2), (0, 0, .16), "gold", bevel=.06)
    for s in (-1, 1):
        box((WIDE + .12, .24, .18), (0, s * (DEEP / 2 - .06), HIGH + .1), "gold", bevel=.06)
        box((.24, DEEP + .12, .18), (s * (WIDE / 2 - .06), 0, HIGH + .1), "gold", bevel=.06)
        ring(.24, .06, (s * (WIDE / 2 + .12), 0, .85), "gold", axis="x", sides=20, tube=8)
        for y in (-1, 1):
            ball(.2, (s * (WIDE / 2 - .1), y * (DEEP / 2 - .1), .1), "gold", detail=2)
    box((.62, .16, .62), (0, -DEEP / 2 - .07, 1.12), "gold", bevel=.1, segments=3, shade=(.5, .9))
    rod(.1, .1, (0, -DEEP / 2 - .16, 1.17), "dark")
    box((.09, .1, .22), (0, -DEEP / 2 - .16, 1.04), "dark", bevel=.02)
    finish("chest.glb", floor=True)


def half(radius, z, n=14):
    """The upper half of a round lid, seen from its end."""
    return [(-DEEP / 2 + radius * math.cos(math.pi * i / n), radius * z * math.sin(math.pi * i / n)) for i in range(n + 1)]


def lid():
    """Its hinge is at the origin, and it reaches towards the viewer."""
    def across(outline, width, colour, x=0, **kw):
        slab(outline, width, colour, y=-x, turn=(0, 0, math.pi / 2), **kw)

    across(half(DEEP / 2, .86) + half(DEEP / 2 - .15, .84)[::-1], WIDE, "red", shade=(.35, .8), bevel=.03)
    for s in (-1, 1):
        across(half(DEEP / 2 - .03, .86), .14, "red", x=s * (WIDE / 2 - .07), bevel=.02)
        box((.2, DEEP + .06, .16), (s * (WIDE / 2 - .04), -DEEP / 2, .05), "gold", bevel=.05)
    for x in (-1.28, 0, 1.28):
        across(half(DEEP / 2 + .06, .87) + half(DEEP / 2 - .1, .84)[::-1], .34 if x else .5, "gold", x=x, bevel=.04, shade=(.4, .85))
    box((WIDE + .12, .2, .16), (0, -DEEP + .04, .05), "gold", bevel=.05)
    finish("chestlid.glb")


def coins():
    """A heap for the chest. The game paints yellow, gold and amber in the colours of a vehicle."""
    ball(1, (0, 0, HIGH - .15), "gold", detail=3, rough=.22, scale=(1.42, .9, .55), shade=(.5, .95))
    rnd = random.Random(4)
    for i in range(40):
        x, y = rnd.uniform(-1.3, 1.3), rnd.uniform(-.8, .8)
        z = HIGH + .02 + .38 * max(0, 1 - (x / 1.5) ** 2 - (y / 1.0) ** 2)
        tilt = (rnd.uniform(-.7, .7), rnd.uniform(-.7, .7), 0)
        rod(.26, .08, (x, y, z), "gold", axis="z", sides=12, turn=tilt, shade=(.6, .95))
        rod(.19, .1, (x, y, z), "amber" if i % 4 == 0 else "yellow", axis="z", sides=10, turn=tilt, shade=(.6, .95))
    finish("chestcoins.glb", reach=.5, darkest=.5)


def gems():
    """The same heap of gems."""
    rnd = random.Random(7)
    ball(1, (0, 0, HIGH - .2), "blue", detail=3, rough=.22, scale=(1.42, .9, .5), shade=(.25, .6))
    for i in range(26):
        x, y = rnd.uniform(-1.2, 1.2), rnd.uniform(-.75, .75)
        z = HIGH + .05 + .36 * max(0, 1 - (x / 1.5) ** 2 - (y / 1.0) ** 2)
        part(mesh(cut), "blue", bevel=.03, shade=(.35, .95), at=(x, y, z), scale=(.3, .3, .3), turn=(rnd.uniform(-1, 1), rnd.uniform(-1, 1), rnd.uniform(0, 3)))
    finish("chestgems.glb", reach=.5, darkest=.6)


def present():
    """Stands on the floor, open above."""
    wide, high = 2.4, 1.9
    for s in (-1, 1):
        box((wide, .14, high), (0, s * (wide / 2 - .07), high / 2), "yellow", bevel=.06, segments=3, shade=(.35, .8))
        box((.14, wide, high), (s * (wide / 2 - .07), 0, high / 2), "yellow", bevel=.06, segments=3, shade=(.35, .8))
        box((.56, .08, high), (0, s * (wide / 2 + .01), high / 2), "red", bevel=.03, shade=(.4, .8))
        box((.08, .56, high), (s * (wide / 2 + .01), 0, high / 2), "red", bevel=.03, shade=(.4, .8))
    box((wide - .1, wide - .1, .2), (0, 0, .12), "amber")
    finish("present.glb", floor=True)

    wide += .34
    box((wide, wide, .55), (0, 0, .27), "yellow", bevel=.12, segments=3, shade=(.5, .9))
    box((.6, wide + .05, .6), (0, 0, .28), "red", bevel=.07, shade=(.5, .85))
    box((wide + .05, .6, .6), (0, 0, .28), "red", bevel=.07, shade=(.5, .85))
    for s in (-1, 1):
        ring(.46, .17, (s * .62, 0, .98), "red", sides=24, scale=(1.25, 1.5, .92), turn=(0, s * -.32, 0), shade=(.4, .9))
        slab([(0, .62), (s * .95, .58), (s * 1.12, .72), (s * .98, .9), (0, .86)], .4, "red", y=-.28, bevel=.05, turn=(0, 0, s * -.45))
    ball(.3, (0, 0, .86), "red", scale=(1, 1.15, .95), shade=(.5, .95))
    finish("presentlid.glb")


def question():
    """Stands on its dot, before a box that tells nobody what is in it."""
    tube(curved([(-.36, 0, 1.02), (-.3, 0, 1.3), (0, 0, 1.46), (.32, 0, 1.32), (.38, 0, 1.02), (.22, 0, .78), (.02, 0, .62), (0, 0, .38)]), .13, "white", 12, shade=(.5, .9))
    ball(.17, (0, 0, .06), "white", 2, shade=(.5, .9))
    finish("question.glb", reach=.2, darkest=.8, smallest=0)


def cut(b):
    """A stone of eight sides, a flat table above and a point below."""
    sides = 8
    table = [b.verts.new((.62 * math.cos(math.tau * (i + .5) / sides), .62 * math.sin(math.tau * (i + .5) / sides), .42)) for i in range(sides)]
    girdle = [b.verts.new((math.cos(math.tau * i / sides), math.sin(math.tau * i / sides), 0)) for i in range(sides)]
    foot = b.verts.new((0, 0, -1.02))
    b.faces.new(table)
    for i in range(sides):
        j = (i + 1) % sides
        b.faces.new((table[i], girdle[j], table[j]))
        b.faces.new((table[i], girdle[i], girdle[j]))
        b.faces.new((girdle[i], foot, girdle[j]))
    bmesh.ops.recalc_face_normals(b, faces=b.faces)


def gem():
    part(mesh(cut), "blue", bevel=.03, shade=(.25, .8))
    finish("gem.glb", darkest=.9)


def token():
    """Enough of them supercharge a vehicle."""
    rod(.62, .16, (0, 0, 0), "purple", sides=32, bevel=.04)
    ring(.58, .08, (0, 0, 0), "gold", sides=32, tube=8, scale=(1, 1.4, 1))
    slab([(.1, .46), (-.26, -.04), (-.03, -.04), (-.12, -.46), (.26, .08), (.03, .08)], .26, "yellow", .02, 2, shade=(.5, .9))
    finish("token.glb", reach=.2)


polish(blue=.9, gold=.7)
chest()
lid()
coins()
gems()
present()
gem()
token()
question()
