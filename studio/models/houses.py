# The houses beside the city's streets: shops below, flats with balconies, flowers and fire escapes above, and something on each roof. Their plain
# sisters are for machines without a graphics card; those with "middle" stand further down the street on all others.
# blender -b -P houses.py -- <output folder>
import os, sys
sys.path.append(os.path.dirname(os.path.abspath(__file__)))
from kit import *

rnd = random.Random(5)
FRAME = .74, .88  # a lighter tone of the wall: white ones all along the street would glitter
PANE = .6, .34  # a dark one would be a hole in the wall


def face(left, right, low, high, y, colour, tone=(.5, .5), side=0):
    """A flat piece of a front, or of the gable on its left (-1) or right (1), where left and right count from the street."""
    if side:
        corners = [(y, left, low), (y, right, low), (y, right, high), (y, left, high)]
        corners = corners if side > 0 else corners[::-1]
    else:
        corners = [(left, y, low), (right, y, low), (right, y, high), (left, y, high)]
    flat(corners, colour, shade=tone)


def flats(floors, windows):
    """The windows, by floor and number, that many moods light: those of a few flats, side by side. The others are dark: a street full of bright ones
    would call louder than who drives before it."""
    at_home = set()
    while len(at_home) < .26 * floors * windows:
        floor, first = rnd.randrange(floors), rnd.randrange(windows - 1)
        at_home |= {(floor, first), (floor, first + 1)}
    return at_home


def cloth(x, w, y, z, colour, up=0):
    corners = [(x + i * w / 2, k / 2, up) for i, k in ((-1, -1), (1, -1), (1, 1), (-1, 1))]
    part(mesh(lambda b: b.faces.new([b.verts.new(c) for c in corners])), colour, at=(0, y, z), turn=(.45, 0, 0))


def awning(col, w, y, z):
    """Its sisters are a pale cloth with stripes on it."""
    wide = .72 if PLAIN else .4
    stripes = int(w * .8 / wide)
    if PLAIN or MIDDLE:
        cloth(0, stripes * wide, y, z, "cream")
    for i in range(stripes):
        x = (i - (stripes - 1) / 2) * wide
        if not (PLAIN or MIDDLE):
            box((wide, 1, .1), (x, y, z), col if i % 2 else "cream", 0, turn=(.45, 0, 0))
        elif i % 2:
            cloth(x, wide, y, z, col, .02)


def frame(x, y, z, w, h, colour):
    """Around a window: it stands out of the wall and the pane lies deep in it."""
    if MIDDLE:
        return face(x - w / 2 - .1, x + w / 2 + .1, z - h / 2 - .16, z + h / 2 + .1, y - .03, colour, FRAME)
    out, back, rim = y - .07, y + .05, .1

    def build(b):
        outer, inner, deep, foot = ([b.verts.new((x + i * (w / 2 + grown), at, z + k * (h / 2 + grown))) for i, k in ((-1, -1), (1, -1), (1, 1), (-1, 1))]
            for grown, at in ((rim, out), (0, out), (0, back), (rim, y)))
        for i in range(4):
            b.faces.new((outer[i - 1], outer[i], inner[i], inner[i - 1]))
            b.faces.new((inner[i - 1], inner[i], deep[i], deep[i - 1]))
            b.faces.new((foot[i - 1], foot[i], outer[i], outer[i - 1]))
    part(mesh(build), colour, shade=FRAME)


def window(x, y, z, col, is_lit, trim, w=.62, h=.9):
    if PLAIN:
        return panel((.60, .14, .84), (x, y - .02, z), "window" if is_lit else col, shade=(.42, .5) if is_lit else (.06, .1))
    frame(x, y, z, w, h, col)
    pane = y - (.06 if MIDDLE else .012)
    face(x - w / 2, x + w / 2, z - h / 2, z + h / 2, pane, "window" if is_lit else "glass", (.72, .62) if is_lit else PANE)
    if MIDDLE:
        return
    if is_lit:  # curtains, drawn back
        for s in (-1, 1):
            flat([(x + s * w / 2, pane - .01, z - h / 2), (x + s * w / 2, pane - .01, z + h / 2), (x + s * .04, pane - .01, z + h / 2),
                (x + s * w * .36, pane - .01, z - h * .1), (x + s * w * .34, pane - .01, z - h / 2)][::s], trim, shade=(.4, .6))
    face(x - w / 2, x + w / 2, z + .1, z + .145, pane - .02, trim, (.6, .6))
    face(x - .022, x + .022, z - h / 2, z + h / 2, pane - .02, trim, (.6, .6))
    box((w + .34, .3, .1), (x, y - .12, z - h / 2 - .1), trim, 0, shade=(.3, .56))


def flowers(x, y, z, w=.7):
    if PLAIN:
        return panel((.7, .22, .16), (x, y - .14, z), "leaf")
    if MIDDLE:
        return box((w, .3, .26), (x, y - .2, z + .06), "leaf", 0, shade=(.3, .7))
    box((w, .2, .14), (x, y - .2, z), "wood", 0, shade=(.4, .6))
    for i in range(3):
        ball(.13, (x + (i - 1) * w * .3, y - .22, z + .12), ("leaf", "leaf2")[i % 2], 1, shade=(.3, .8))
    for i in range(3):
        box((.08, .08, .08), (x + (i - 1) * w * .34, y - .34, z + .17 + .04 * (i % 2)), "flowerA", 0, turn=(.4, .6, .3))


def balcony(x, y, z, w, trim):
    """With a railing and a plant."""
    if PLAIN:
        return
    box((w, .62, .12), (x, y - .3, z), trim, 0, shade=(.4, .7))
    if MIDDLE:
        return face(x - w / 2, x + w / 2, z + .4, z + .46, y - .6, "iron")
    for at in (0, .3):
        box((w, .05, .05), (x, y - .58, z + .14 + at), "iron", 0)
    for i in range(7):
        face(x - w / 2 + i * w / 6 - .02, x - w / 2 + i * w / 6 + .02, z + .06, z + .46, y - .6, "iron")
    ball(.2, (x + w * .34, y - .34, z + .34), "leaf", 1, soft=True, shade=(.3, .8))


def escape(x, y, floors, w=1.5):
    """A fire escape: landings, and a stair from each to the next."""
    if PLAIN:
        return
    for f in range(floors):
        z, way = 1.95 + f * 1.5, 1 if f % 2 else -1
        box((w, .5, .07), (x, y - .28, z), "iron", 0, shade=(.4, .6))
        for up in (.46,) if MIDDLE else (.24, .46):
            box((w, .04, .04), (x, y - .52, z + up), "iron", 0)
        for s in () if MIDDLE else (-1, 1):
            face(x + s * w / 2 - .03, x + s * w / 2 + .03, z, z + .48, y - .53, "iron")
        if f < floors - 1:
            tube([(x - way * w * .4, y - .44, z), (x + way * w * .36, y - .44, z + 1.5)], .05, "iron", 4)


def shop(w, y, col, trim, paint):
    """Behind two large panes and a door between them, with its sign and an awning."""
    if PLAIN:
        panel((w * .7, .14, 1.1), (0, y, .9), "window")
        return awning(col, w, y - .45, 1.55)
    box((w * .94, .12, 1.5), (0, y - .04, .78), paint, 0, shade=(.4, .5))
    for s in (-1, 1):
        middle = s * w * .255
        face(middle - w * .16, middle + w * .16, .42, 1.3, y - .12, "windowLit", (.3, .5))
        for i in range(0 if MIDDLE else 3):  # what it sells
            box((.2, .06, .16 + .1 * ((i + s) % 2)), (middle + (i - 1) * w * .09, y - .14, .52), ("house1", "leaf", "house4")[(i + s) % 3], 0)
        face(middle - .02, middle + .02, .42, 1.3, y - .13, trim)
    face(-.3, .3, .04, 1.3, y - .12, trim, (.3, .4))
    face(-.2, .2, .5, 1.18, y - .125, "windowLit", (.3, .5))
    awning(paint, w, y - .45, 1.6)
    for s in (-1, 1):
        ball(.1, (s * w * .45, y - .28, 1.42), "lamp", 1)


def gable(side, w, depth, h, floors, col, trim):
    """The wall beside the street has windows, too, and a pipe from the gutter down."""
    x = side * (w / 2 + .012)
    for f in range(floors):
        for i, at in enumerate((-.22, .24)):
            z, y, is_lit = 2.6 + f * 1.5, at * depth, (f * 2 + i + side) % 5 == 0
            if PLAIN:
                if i == 0:
                    face(y - .3, y + .3, z - .42, z + .42, x, "window" if is_lit else col, (.42, .5) if is_lit else (.06, .1), side)
                continue
            face(y - .38, y + .38, z - .54, z + .52, x, col, FRAME, side)
            face(y - .28, y + .28, z - .42, z + .42, x + side * .012, "window" if is_lit else "glass", (.72, .62) if is_lit else PANE, side)
            face(y - .28, y + .28, z + .08, z + .13, x + side * .02, trim, (.6, .6), side)
            if not MIDDLE:
                box((.16, .86, .09), (x + side * .05, y, z - .56), trim, 0, shade=(.4, .7))
    if not (PLAIN or MIDDLE):
        rod(.06, h - .2, (x + side * .05, -depth / 2 + .3, h / 2), "iron", "z", sides=5)


def house(name, col, w, floors, depth=5, roof="flat", trim="kerb", paint="house4", tone=(.34, .66), has_escape=False, has_balconies=False):
    h, front = floors * 1.5 + 1.4, -depth / 2
    box((w, depth, h), (0, 0, h / 2), col, .12, shade=(tone[0] + .04, tone[1] - .16) if PLAIN else tone)
    if PLAIN:
        box((w + .3, depth + .3, .3), (0, 0, h), col, .08, shade=(.6, .7))
    else:  # a cornice on brackets, and a ledge above the shop
        box((w + .12, depth + .12, .16), (0, 0, 1.75), trim, .04, segments=1, shade=(.6, .7))
        box((w + .5, depth + .5, .2), (0, 0, h + .08), trim, .05, segments=1, shade=(.5, .75))
        box((w + .24, depth + .24, .2), (0, 0, h - .14), trim, 0, shade=(.36, .56))
        for i in range(n := 0 if MIDDLE else int(w / .8)):
            box((.14, .2, .26), ((i - (n - 1) / 2) * w / n, front - .16, h - .34), trim, 0, shade=(.4, .7))
    n = int(w / 1.25)
    at_home = flats(floors, n)
    for f in range(floors):
        for i in range(n):
            x, z = (i - (n - 1) / 2) * (w / n), 2.6 + f * 1.5
            window(x, front, z, col, (f, i) in at_home, trim)
            if has_balconies and (f + i) % 2 and f:
                balcony(x, front, z - .56, w / n * .82, trim)
            elif rnd.random() < .2 and not (has_escape and i == 1):
                flowers(x, front, z - .42)
    for side in (-1, 1):
        gable(side, w, depth, h, floors, col, trim)
    if has_escape:
        escape((1 - (n - 1) / 2) * (w / n), front, floors)
    shop(w, front, col, trim, paint)
    if roof == "tank":
        rod(.75, 1.3, (w * .2, .5, h + 1.3), "wood", "z", sides=16, bevel=.03)
        rod(.85, .6, (w * .2, .5, h + 2.25), "stone", "z", r2=.05, sides=16)
        for a in range(4):
            x, y = w * .2 + .5 * math.cos(a * 1.57), .5 + .5 * math.sin(a * 1.57)
            if PLAIN:
                panel((.12, 0, .6), (x, y, h + .4), "dark")
            else:
                tube([(x, y, h), (x, y, h + .7)], .06, "dark")
        if not PLAIN:
            for z in (h + .95, h + 1.6):
                rod(.78, .06, (w * .2, .5, z), "iron", "z", sides=12)
            chimney(-w * .3, .4, h, col, trim)
    elif roof == "gable":  # a front in steps, as beside canals
        for k in range(4):
            box((w * (1 - k * .25), .5, .8), (0, -depth / 2 + .3, h + .4 + k * .75), col, .06, segments=1, shade=(.5, .62))
            box((w * (1 - k * .25) + .14, .6, .14), (0, -depth / 2 + .3, h + .84 + k * .75), col if PLAIN else trim, 0, shade=(.66, .7))
        slab([(-w / 2, 0), (w / 2, 0), (0, 2.7)], depth - .6, "stone", .05, 1, at=(0, .2, h + .1), shade=(.36, .6))
        y, z = -depth / 2 + .04, h + 1.5  # a round window, always dark, or players would take it for a coin
        if not PLAIN:
            rod(.5, .16, (0, y - .02, z), col, "y", sides=14, shade=FRAME)
            for size in ((.05, .05, .76), (.76, .05, .05)):
                box(size, (0, y - .17, z), col, 0, shade=FRAME)
        rod(.4, .2, (0, y - (0 if PLAIN else .06), z), col if PLAIN else "glass", "y", sides=14, shade=(.08, .08))
    elif roof == "turret":  # and a bay that begins above the door
        x = w * .32
        rod(1, h - 1.8, (x, -depth / 2 + .2, (h + 2.2) / 2 + .2), col, "z", sides=14, shade=(.5, .68))
        for f in range(floors):
            box((.6, .2, .9), (x, -depth / 2 - .76, 2.7 + f * 1.5), "window", 0)
            if not PLAIN:
                for z in (-.5, .5):
                    box((.8, .26, .1), (x, -depth / 2 - .78, 2.7 + f * 1.5 + z), trim, 0, shade=(.5, .7))
        rod(1.25, .25, (x, -depth / 2 + .2, h + .55), col if PLAIN else trim, "z", sides=14, shade=(.66, .7))
        rod(1.2, 2.2, (x, -depth / 2 + .2, h + 1.75), "stone", "z", r2=.04, sides=14, shade=(.4, .66))
        ball(.16, (x, -depth / 2 + .2, h + 2.9), "gold", 1)
        slab([(-w / 2, 0), (w / 2, 0), (w / 2 - .8, 1.2), (-w / 2 + .8, 1.2)], depth, "stone", .06, 1, at=(0, 0, h + .1), shade=(.36, .62))
        for i in range(0 if PLAIN else 2):  # rooms under the roof
            x = (i - 1.2) * 1.5
            box((.8, .9, .8), (x, -depth / 2 + .5, h + .6), trim, 0, shade=(.5, .7))
            slab([(-.55, 0), (.55, 0), (0, .45)], 1.1, "stone", 0, at=(x, -depth / 2 + .5, h + 1), shade=(.4, .6))
            face(x - .24, x + .24, h + .35, h + .9, -depth / 2 + .04, ("window", "glass")[i], ((.5, .44), PANE)[i])
    elif roof == "garden":  # a glasshouse, trees and the washing
        box((w * .4, 1.8, 1.3), (-w * .22, .2, h + .7), "glass", .06, segments=1)
        slab([(-w * .22, 0), (w * .22, 0), (0, .7)], 1.9, "white", 0, at=(-w * .22, .2, h + 1.35))
        for k, x in enumerate((.5, 2.2)):
            tube([(x, -1.6, h), (x, -1.6, h + 1.9)], .06, "white", 4)
        tube([(.5, -1.6, h + 1.8), (2.2, -1.6, h + 1.8)], .03, "white", 4)
        for k, colour in enumerate(("cream", "house2", "cream")):
            panel((.42, .05, .75), (.85 + k * .52, -1.62, h + 1.4), colour)
        for x, r in ((w * .4, .62), (w * .1, .5)):
            ball(r, (x, .9, h + .8), "leaf", 2, rough=.2, soft=not PLAIN, shade=(.2, .8))  # soft ones would round the house's few corners, too
        box((w, .3, .5), (0, -depth / 2 + .1, h + .35), "leaf2", .1, segments=1)
    else:
        box((1.2, 1.0, .7), (w * .2, 0, h + .45), "steel", .08)
        box((.7, .7, 1.1), (-w * .25, 0, h + .6), col, .05)
        if not PLAIN:
            chimney(-w * .25, .8, h, col, trim)
    sharpen()
    finish(name, reach=1.1, floor=not PLAIN, rays=24, darkest=.45, brightest=.6 if PLAIN else 1, stands=True, faces=True, pixels=30)


def chimney(x, y, h, col, trim):
    box((.6, .5, 1.5), (x, y, h + .7), col, 0, shade=(.4, .6))
    box((.74, .64, .14), (x, y, h + 1.42), trim, 0, shade=(.6, .7))
    for s in (-1, 1):
        rod(.1, .36, (x + s * .16, y, h + 1.6), "brick", "z", sides=7)


house("houseA.glb", "house1", 6.2, 4, roof="tank", paint="house4", has_escape=True)
house("houseB.glb", "house2", 5.0, 2, paint="teal")
house("houseC.glb", "brick", 5.6, 5, paint="house4", tone=(.4, .66), has_balconies=True)
house("houseD.glb", "house4", 4.4, 3, roof="tank", paint="house1")
house("houseE.glb", "house2", 4.2, 3, roof="gable", paint="house1")
house("houseF.glb", "house1", 6.4, 3, roof="turret", paint="house4")
house("houseG.glb", "house4", 6, 3, roof="garden", paint="brick")
