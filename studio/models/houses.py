# The houses beside the city's streets: shops below, flats with balconies, flowers and fire escapes above, and something on each roof. Their plain
# sisters are for machines without a graphics card.
# blender -b -P houses.py -- <output folder>
import os, sys
sys.path.append(os.path.dirname(os.path.abspath(__file__)))
from kit import *

rnd = random.Random(5)
RAISED = .7, .76  # what stands out of a wall, and the panes in it, have tones of its own colour: a street is a calm backdrop for who drives before it
PANE = .24, .12  # a darker one would be a hole in the wall
ROOM = .5, .38  # with light in it. A brighter one would call louder than a coin


def face(left, right, low, high, y, colour, tone=(.5, .5), side=0):
    """A flat piece of a front, or of the gable on its left (-1) or right (1), where left and right count from the street."""
    if side:
        corners = [(y, left, low), (y, right, low), (y, right, high), (y, left, high)]
        corners = corners if side > 0 else corners[::-1]
    else:
        corners = [(left, y, low), (right, y, low), (right, y, high), (left, y, high)]
    flat(corners, colour, shade=tone)


def flats(floors, windows):
    """The windows, by floor and number, that many moods light: one flat in a low house and two in a high one. All others are dark."""
    at_home = set()
    for floor in rnd.sample(range(floors), 2 if floors > 3 else 1):
        first = rnd.randrange(windows - 1)
        at_home |= {(floor, first), (floor, first + 1)}
    return at_home


def cloth(x, w, y, z, colour, up=0):
    corners = [(x + i * w / 2, k / 2, up) for i, k in ((-1, -1), (1, -1), (1, 1), (-1, 1))]
    part(mesh(lambda b: b.faces.new([b.verts.new(c) for c in corners])), colour, at=(0, y, z), turn=(.45, 0, 0))


def awning(col, w, y, z):
    """A pale cloth with stripes on it, and a hem that hangs down."""
    wide = .72
    stripes = int(w * .8 / wide)
    cloth(0, stripes * wide, y, z, "cream")
    for i in range(stripes):
        x = (i - (stripes - 1) / 2) * wide
        if i % 2:
            cloth(x, wide, y, z, col, .02)
        if not PLAIN:
            low, high, out = z - .38, z - .21, y - .452
            flat([(x, out, low - .06), (x + wide / 2, out, low), (x + wide / 2, out, high), (x - wide / 2, out, high), (x - wide / 2, out, low)],
                col if i % 2 else "cream", shade=(.42, .46))


def window(x, y, z, col, is_lit, w, h, is_round):
    """On its sill. is_round: under an arch."""
    if PLAIN:
        return panel((.60, .14, .84), (x, y - .02, z), "window" if is_lit else col, shade=(.42, .5) if is_lit else (.06, .1))
    left, right, low, high = x - w / 2, x + w / 2, z - h / 2, z + h / 2
    top = [(right, high), (left, high)]
    if is_round:
        top = [(x + w / 2 * math.cos(a), high - w / 2 + w / 2 * math.sin(a)) for a in (k * math.pi / 6 for k in range(7))]
    flat([(i, y - .012, k) for i, k in ((left, low), (right, low), *top)], "window" if is_lit else col, shade=ROOM if is_lit else PANE)
    face(left - .1, right + .1, low - .12, low, y - .03, col, RAISED)


def balcony(x, y, z, w, col):
    """With plants behind its wall."""
    if PLAIN:
        return
    box((w, .6, .46), (x, y - .3, z + .1), col, 0, shade=(.5, .68))
    box((w - .16, .3, .2), (x, y - .36, z + .4), "leaf", 0, shade=(.3, .6))


def shop(w, y, col, paint):
    """Behind two large panes and a door between them, with an awning."""
    if PLAIN:
        panel((w * .7, .14, 1.1), (0, y, .9), "window")
        return awning(col, w, y - .45, 1.55)
    box((w * .94, .12, 1.5), (0, y - .04, .78), paint, 0, shade=(.3, .4))
    for s in (-1, 1):
        middle = s * w * .255
        face(middle - w * .16, middle + w * .16, .42, 1.3, y - .12, "windowLit", (.3, .5))
        face(middle - .02, middle + .02, .42, 1.3, y - .13, paint)
    face(-.3, .3, .04, 1.3, y - .12, paint, (.5, .6))
    face(-.2, .2, .5, 1.18, y - .125, "windowLit", (.3, .5))
    awning(paint, w, y - .45, 1.6)


def gable(side, w, depth, floors, col):
    """The wall beside the street has windows, too."""
    x = side * (w / 2 + .012)
    for f in range(floors):
        for i, at in enumerate((-.22, .24)):
            z, y, is_lit = 2.6 + f * 1.5, at * depth, PLAIN and (f * 2 + i + side) % 5 == 0
            if not (PLAIN and i):
                face(y - .3, y + .3, z - .42, z + .42, x, "window" if is_lit else col, (.42, .5) if is_lit else (.06, .1) if PLAIN else PANE, side)


def house(name, col, w, floors, depth=5, roof="flat", paint="house4", pane=(.62, .9), is_round=False, has_balconies=False):
    """pane: how wide and high its windows are."""
    h, front = floors * 1.5 + 1.4, -depth / 2
    box((w, depth, h), (0, 0, h / 2), col, .12, segments=1, shade=(.38, .5) if PLAIN else (.4, .58))
    if PLAIN:
        box((w + .3, depth + .3, .3), (0, 0, h), col, .08, shade=(.6, .7))
    else:  # a cornice, a ledge above the shop, and corners of dressed stone
        box((w + .5, depth + .5, .22), (0, 0, h + .08), col, .06, segments=1, shade=(.6, .82))
        box((w + .24, depth + .24, .2), (0, 0, h - .13), col, 0, shade=(.5, .62))
        box((w + .14, depth + .14, .16), (0, 0, 1.75), col, 0, shade=(.6, .74))
        for side in (-1, 1):
            for k in range(int((h - 2.2) / .8)):
                x, wide, z = side * w / 2, (.5, .32)[k % 2], 1.95 + .8 * k
                face(*sorted((x - side * .1, x - side * wide)), z, z + .7, front - .02, col, RAISED)
    n = int(w / 1.25)
    at_home = flats(floors, n)
    for f in range(floors):
        for i in range(n):
            x, z = (i - (n - 1) / 2) * (w / n), 2.6 + f * 1.5
            window(x, front, z, col, (f, i) in at_home, *pane, is_round)
            if has_balconies and f and i == 1:
                balcony(x, front, z - .56, w / n * .82, col)
    for side in (-1, 1):
        gable(side, w, depth, floors, col)
    shop(w, front, col, paint)
    if roof == "tank":
        rod(.75, 1.3, (w * .2, .5, h + 1.3), "wood", "z", sides=16 if PLAIN else 12)
        rod(.85, .6, (w * .2, .5, h + 2.25), "stone", "z", r2=.05, sides=16 if PLAIN else 12)
        for a in range(4):
            x, y = w * .2 + .5 * math.cos(a * 1.57), .5 + .5 * math.sin(a * 1.57)
            if PLAIN:
                panel((.12, 0, .6), (x, y, h + .4), "dark")
            else:
                tube([(x, y, h), (x, y, h + .7)], .06, "dark", 4)
        if not PLAIN:
            for z in (h + .95, h + 1.6):
                rod(.78, .06, (w * .2, .5, z), "iron", "z", sides=10, ends=False)
            chimney(-w * .3, .4, h, col)
    elif roof == "gable":  # a front in steps, as beside canals
        for k in range(4):
            box((w * (1 - k * .25), .5, .8), (0, -depth / 2 + .3, h + .4 + k * .75), col, .06 if PLAIN else 0, segments=1, shade=(.5, .62))
            box((w * (1 - k * .25) + .14, .6, .14), (0, -depth / 2 + .3, h + .84 + k * .75), col, 0, shade=(.66, .7))
        slab([(-w / 2, 0), (w / 2, 0), (0, 2.7)], depth - .6, "stone", .05, 1, at=(0, .2, h + .1), shade=(.36, .6))
        y, z = -depth / 2 + .04, h + 1.5  # a round window, always dark, or players would take it for a coin
        if not PLAIN:
            rod(.5, .16, (0, y - .02, z), col, "y", sides=14, shade=RAISED)
        rod(.4, .2, (0, y - (0 if PLAIN else .06), z), col, "y", sides=14, shade=(.08, .08) if PLAIN else PANE)
    elif roof == "turret":  # and a bay that begins above the door
        x = w * .32
        rod(1, h - 1.8, (x, -depth / 2 + .2, (h + 2.2) / 2 + .2), col, "z", sides=14, shade=(.5, .68))
        for f in range(floors):
            colour, tone = ("window", (.5, .5) if PLAIN else ROOM) if PLAIN or f == 1 else (col, PANE)
            box((.6, .2, .9), (x, -depth / 2 - .76, 2.7 + f * 1.5), colour, 0, shade=tone)
        rod(1.25, .25, (x, -depth / 2 + .2, h + .55), col, "z", sides=14, shade=(.66, .7))
        rod(1.2, 2.2, (x, -depth / 2 + .2, h + 1.75), "stone", "z", r2=.04, sides=14, shade=(.4, .66))
        ball(.16, (x, -depth / 2 + .2, h + 2.9), "gold", 1)
        slab([(-w / 2, 0), (w / 2, 0), (w / 2 - .8, 1.2), (-w / 2 + .8, 1.2)], depth, "stone", .06, 1, at=(0, 0, h + .1), shade=(.36, .62))
        for i in range(0 if PLAIN else 2):  # rooms under the roof
            x = (i - 1.2) * 1.5
            box((.8, .9, .8), (x, -depth / 2 + .5, h + .6), col, 0, shade=(.5, .7))
            slab([(-.55, 0), (.55, 0), (0, .45)], 1.1, "stone", 0, at=(x, -depth / 2 + .5, h + 1), shade=(.4, .6))
            face(x - .24, x + .24, h + .35, h + .9, -depth / 2 + .04, col, PANE)
    elif roof == "garden":  # a glasshouse, trees and the washing
        box((w * .4, 1.8, 1.3), (-w * .22, .2, h + .7), "glass", .06, segments=1)
        slab([(-w * .22, 0), (w * .22, 0), (0, .7)], 1.9, "white", 0, at=(-w * .22, .2, h + 1.35))
        for k, x in enumerate((.5, 2.2)):
            tube([(x, -1.6, h), (x, -1.6, h + 1.9)], .06, "white", 4)
        tube([(.5, -1.6, h + 1.8), (2.2, -1.6, h + 1.8)], .03, "white", 4)
        for k, colour in enumerate(("cream", "house2", "cream")):
            panel((.42, .05, .75), (.85 + k * .52, -1.62, h + 1.4), colour)
        for x, r in ((w * .4, .62), (w * .1, .5)):
            ball(r, (x, .9, h + .8), "leaf", 2 if PLAIN else 1, rough=.2, soft=not PLAIN, shade=(.2, .8))  # soft ones would round the house's few corners, too
        box((w, .3, .5), (0, -depth / 2 + .1, h + .35), "leaf2", .1, segments=1)
    else:
        box((1.2, 1.0, .7), (w * .2, 0, h + .45), "steel", .08, segments=1)
        box((.7, .7, 1.1), (-w * .25, 0, h + .6), col, .05 if PLAIN else 0)
        if not PLAIN:
            chimney(-w * .25, .8, h, col)
    sharpen()
    finish(name, reach=1.1, floor=not PLAIN, rays=24, darkest=.45, brightest=.6 if PLAIN else 1, stands=True, faces=True, pixels=30)


def chimney(x, y, h, col):
    box((.6, .5, 1.5), (x, y, h + .7), col, 0, shade=(.4, .6))
    box((.74, .64, .14), (x, y, h + 1.42), col, 0, shade=(.7, .8))
    for s in (-1, 1):
        rod(.1, .36, (x + s * .16, y, h + 1.6), "brick", "z", sides=5)


house("houseA.glb", "house1", 6.2, 4, roof="tank", pane=(.84, .82))
house("houseB.glb", "house2", 5.0, 2, paint="teal", is_round=True)
house("houseC.glb", "house3", 5.6, 5, paint="house4", pane=(.62, 1), has_balconies=True)
house("houseD.glb", "house4", 4.4, 3, roof="tank", paint="house1", pane=(.72, .9))
house("houseE.glb", "house2", 4.2, 3, roof="gable", paint="house3", pane=(.6, 1), is_round=True)
house("houseF.glb", "house3", 6.4, 3, roof="turret", pane=(.62, .96))
house("houseG.glb", "house4", 6, 3, roof="garden", paint="house3", pane=(.9, .84))
