# The houses on the city's map: shops below, flats above, and something on each roof. Those that one drives past
# are plainer (streets.py). Keep each below 667 triangles: the renderer takes the plain sisters of larger models from afar, without window frames.
# blender -b -P make.py -- houses <output folder>
from kit import *

rnd = random.Random(5)
RAISED = .7, .76  # what stands out of a wall has a tone of its colour: a street is a calm backdrop for who drives before it
FRAME = .9, 1  # a clear step lighter than the wall. White ones all along the street would glitter
PANE = .62, .3  # it mirrors the sky, and lies in the shade of its frame at the top
ROOMS = (.62, .5), (.34, .26), (.84, .72)  # the light in a flat: a warm lamp, a dim one or a bright one
CURTAINS = ("cream", (.44, .32)), ("house1", (.66, .56)), ("kerb", (.4, .3))


def face(left, right, low, high, y, colour, tone=(.5, .5), side=0):
    """A flat piece of a front, or of the gable on its left (-1) or right (1), where left and right count from the street."""
    if side:
        corners = [(y, left, low), (y, right, low), (y, right, high), (y, left, high)]
        corners = corners if side > 0 else corners[::-1]
    else:
        corners = [(left, y, low), (right, y, low), (right, y, high), (left, y, high)]
    flat(corners, colour, shade=tone)


def flats(floors, windows):
    """The windows that many moods light, by floor and number, with their light. A third of them are: flats of two windows, each with a lamp of its own."""
    at_home = {}
    while len(at_home) < .34 * floors * windows:
        floor, first = rnd.randrange(floors), rnd.randrange(windows - 1)
        at_home |= dict.fromkeys(((floor, first), (floor, first + 1)), ROOMS[len(at_home) // 2 % len(ROOMS)])
    return at_home


def cloth(x, w, y, z, colour, up=0):
    corners = [(x + i * w / 2, k / 2, up) for i, k in ((-1, -1), (1, -1), (1, 1), (-1, 1))]
    flat(corners, colour, at=(0, y, z), turn=(.45, 0, 0))


def awning(col, w, y, z):
    """A pale cloth with stripes on it, and a hem that hangs down."""
    wide = .72 if PLAIN else .5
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


def window(x, y, z, col, light, w, h, is_round, curtain):
    """In its frame, on its sill. light: of who is at home. is_round: under an arch."""
    if PLAIN:
        return panel((.60, .14, .84), (x, y - .02, z), "window" if light else col, shade=(.42, .5) if light else (.06, .1))
    left, right, low, high = x - w / 2, x + w / 2, z - h / 2, z + h / 2

    def opening(rim, out, colour, tone):
        r = w / 2 + rim
        arch = [(x + r * math.cos(a), high - w / 2 + r * math.sin(a)) for a in (k * math.pi / 6 for k in range(7))]
        top = arch if is_round else [(right + rim, high + rim), (left - rim, high + rim)]
        flat([(i, y - out, k) for i, k in ((left - rim, low), (right + rim, low), *top)], colour, shade=tone)
    opening(.1, .02, col, FRAME)
    opening(0, .04, "window" if light else "glass", light or PANE)
    if curtain:  # drawn back to both sides
        colour, tone = curtain
        top = high - w / 2 if is_round else high
        for s in (-1, 1):
            flat([(x + s * w / 2, y - .055, low), (x + s * w / 2, y - .055, top), (x + s * w * .12, y - .055, top)][::s], colour, shade=tone)
    else:
        face(left, right, z + h * .1, z + h * .1 + .05, y - .07, col, FRAME)
    face(x - .025, x + .025, low, high, y - .07, col, FRAME)
    sill(x, w + .34, y, low, col)


def sill(x, w, y, z, col):
    """Its front and its top: nobody sees more of it."""
    out = y - .2
    face(x - w / 2, x + w / 2, z - .12, z, out, col, RAISED)
    flat([(x - w / 2, out, z), (x + w / 2, out, z), (x + w / 2, y, z), (x - w / 2, y, z)], col, shade=FRAME)


def shop(w, y, col, paint):
    """Behind two large panes and a door between them, with an awning."""
    if PLAIN:
        panel((w * .7, .14, 1.1), (0, y, .9), "window")
        return awning(col, w, y - .45, 1.55)
    box((w * .94, .12, 1.5), (0, y - .04, .78), paint, 0, shade=(.45, .6))
    for s in (-1, 1):
        middle = s * w * .255
        face(middle - w * .16, middle + w * .16, .42, 1.3, y - .12, "windowLit", (.3, .5))
        face(middle - .02, middle + .02, .42, 1.3, y - .15, "cream")
        for i in range(3):  # what it sells, in the same light: anything darker would be a hole in it
            at = middle + (i - 1) * w * .095
            face(at - .13, at + .13, .42, .62 + .12 * ((i + s) % 2), y - .135, "windowLit", (.1, .2))
    face(-.3, .3, .04, 1.3, y - .12, paint, (.5, .6))
    face(-.2, .2, .5, 1.18, y - .125, "windowLit", (.3, .5))
    awning(paint, w, y - .45, 1.6)


def gable(side, w, depth, floors, col):
    """The wall beside the street has windows, too."""
    x = side * (w / 2 + .012)
    for f in range(floors):
        for i, at in enumerate((-.22, .24)):
            z, y, is_lit = 2.6 + f * 1.5, at * depth, (f * 2 + i + side) % 5 == 0
            if i and (PLAIN or f < floors - 2):  # the next house hides it
                continue
            if PLAIN:
                face(y - .3, y + .3, z - .42, z + .42, x, "window" if is_lit else col, (.42, .5) if is_lit else (.06, .1), side)
                continue
            face(y - .4, y + .4, z - .56, z + .52, x, col, FRAME, side)
            face(y - .3, y + .3, z - .42, z + .42, x + side * .02, "window" if is_lit else "glass", ROOMS[f % 3] if is_lit else PANE, side)


def house(name, col, w, floors, depth=5, roof="flat", paint="house4", pane=(.62, .9), is_round=False):
    """pane: how wide and high its windows are."""
    h, front = floors * 1.5 + 1.4, -depth / 2
    box((w, depth, h), (0, 0, h / 2), col, .12, segments=1, shade=(.38, .5) if PLAIN else (.4, .58))
    if PLAIN:
        box((w + .3, depth + .3, .3), (0, 0, h), col, .08, shade=(.6, .7))
    else:  # a cornice and a ledge of pale stone, which draw the house's outline, and corners in its own colour
        box((w + .5, depth + .5, .22), (0, 0, h + .08), "kerb", .06, segments=1, shade=(.44, .58))
        if roof in ("flat", "tank"):  # all pale, it would be the largest light thing in a street at night
            x, y, z = w / 2, depth / 2, h + .22
            flat([(-x, -y, z), (x, -y, z), (x, y, z), (-x, y, z)], "stone", shade=(.36, .36))
        box((w + .24, depth + .24, .2), (0, 0, h - .13), col, 0, shade=(.5, .62))
        box((w + .14, depth + .14, .16), (0, 0, 1.75), "kerb", 0, shade=(.34, .5))
        for i in range(brackets := int(w / .8)):
            x = (i - (brackets - 1) / 2) * w / brackets
            face(x - .08, x + .08, h - .32, h - .03, front - .2, col, FRAME)
        for side in (-1, 1):
            for k in range(int((h - 2.2) / .8)):
                x, wide, z = side * w / 2, (.5, .32)[k % 2], 1.95 + .8 * k
                face(*sorted((x - side * .1, x - side * wide)), z, z + .7, front - .02, col, RAISED)
    n = int(w / 1.25)
    at_home = flats(floors, n)
    for f in range(floors):
        for i in range(n):
            x, z = (i - (n - 1) / 2) * (w / n), 2.6 + f * 1.5
            if roof == "turret" and x > w * .32 - 1:  # behind the bay
                continue
            wide, high = pane
            if f == floors - 1 and not PLAIN:  # low ones under the cornice
                z, high = z - .22, .6
            curtain = CURTAINS[(f + i) % 3] if (2 * f + i) % 5 in (0, 3) else None
            window(x, front, z, col, at_home.get((f, i)), wide, high, is_round, curtain)
    for side in (-1, 1):
        gable(side, w, depth, floors, col)
    shop(w, front, col, paint)
    if roof == "tank":
        rod(.75, 1.3, (w * .2, .5, h + 1.3), "wood", "z", sides=16 if PLAIN else 12)
        rod(.85, .6, (w * .2, .5, h + 2.25), "stone", "z", r2=.05 if PLAIN else 0, sides=16 if PLAIN else 12)
        for a in range(4):
            x, y = w * .2 + .5 * math.cos(a * 1.57), .5 + .5 * math.sin(a * 1.57)
            if PLAIN:
                panel((.12, 0, .6), (x, y, h + .4), "dark")
            else:
                face(x - .06, x + .06, h, h + .7, y, "dark")
        if not PLAIN:
            for z in (h + .95, h + 1.6):
                take_off(rod(.78, .06, (w * .2, .5, z), "iron", "z", sides=10), lambda f: abs(f.normal.z) > .9)
            chimney(-w * .3, .4, h, col)
    elif roof == "gable":  # a front in steps, as beside canals
        for k in range(4):
            box((w * (1 - k * .25), .5, .8), (0, -depth / 2 + .3, h + .4 + k * .75), col, .06 if PLAIN else 0, segments=1, shade=(.5, .62))
            box((w * (1 - k * .25) + .14, .6, .14), (0, -depth / 2 + .3, h + .84 + k * .75), col, 0, shade=(.66, .7))
        slab([(-w / 2, 0), (w / 2, 0), (0, 2.7)], depth - .6, "stone", .05, 1, at=(0, .2, h + .1), shade=(.36, .6))
        y, z = -depth / 2 + .04, h + 1.5  # a round window, always dark, or players would take it for a coin
        if not PLAIN:
            rod(.5, .16, (0, y - .02, z), col, "y", sides=14, shade=FRAME)
        rod(.4, .2, (0, y - (0 if PLAIN else .06), z), col if PLAIN else "glass", "y", sides=14, shade=(.08, .08) if PLAIN else PANE)
    elif roof == "turret":  # and a bay that begins above the door
        x = w * .32
        bay = rod(1, h - 1.8, (x, -depth / 2 + .2, (h + 2.2) / 2 + .2), col, "z", sides=14, shade=(.5, .68))
        if not PLAIN:
            take_off(bay, lambda f: f.normal.z > .9)
        for f in range(floors):
            colour, tone = ("window", (.5, .5) if PLAIN else ROOMS[0]) if PLAIN or f == 1 else ("glass", PANE)
            box((.6, .2, .9), (x, -depth / 2 - .76, 2.7 + f * 1.5), colour, 0, shade=tone)
            if not PLAIN:
                face(x - .38, x + .38, 2.2 + f * 1.5, 3.23 + f * 1.5, -depth / 2 - .84, col, FRAME)
                sill(x, .9, -depth / 2 - .76, 2.25 + f * 1.5, col)
        rod(1.25, .25, (x, -depth / 2 + .2, h + .55), col, "z", sides=14, shade=(.66, .7))
        rod(1.2, 2.2, (x, -depth / 2 + .2, h + 1.75), "stone", "z", r2=.04, sides=14, shade=(.4, .66))
        ball(.16, (x, -depth / 2 + .2, h + 2.9), "gold", 1)
        slab([(-w / 2, 0), (w / 2, 0), (w / 2 - .8, 1.2), (-w / 2 + .8, 1.2)], depth, "stone", .06, 1, at=(0, 0, h + .1), shade=(.36, .62))
        for i in range(0 if PLAIN else 2):  # rooms under the roof
            x, y = (i - 1.2) * 1.7, -depth / 2
            box((.9, .9, .8), (x, y + .3, h + .5), col, 0, shade=(.6, .8))
            slab([(-.62, 0), (.62, 0), (0, .5)], 1.1, "stone", 0, at=(x, y + .3, h + .9), shade=(.4, .6))
            face(x - .33, x + .33, h + .24, h + .84, y - .17, col, FRAME)
            face(x - .25, x + .25, h + .3, h + .78, y - .19, "window" if i else "glass", ROOMS[0] if i else PANE)
    else:
        box((1.2, 1.0, .7), (w * .2, 0, h + .45), "steel", .08, segments=1)
        box((.7, .7, 1.1), (-w * .25, 0, h + .6), col, .05 if PLAIN else 0)
        if not PLAIN:
            chimney(-w * .25, .8, h, col)
    sharpen()
    if not PLAIN:
        take_off_backs(h)
    finish(name, reach=1.1, floor=not PLAIN, rays=24, darkest=.45, brightest=.6 if PLAIN else 1, stands=True, faces=True, pixels=30)


def take_off_backs(roof):
    """Nobody sees a house from behind, nor what its parts stand on."""
    for o in bpy.context.scene.objects:
        turned, foot = o.rotation_euler.to_matrix(), o.location.z

        def is_unseen(f):
            way, height = turned @ f.normal, foot + (turned @ f.calc_center_median()).z
            return way.y > .65 or way.z < -.99 and (height < .1 or abs(height - roof) < .25 and foot > roof + .2)
        take_off(o, is_unseen)


def chimney(x, y, h, col):
    box((.6, .5, 1.5), (x, y, h + .7), col, 0, shade=(.4, .6))
    box((.74, .64, .14), (x, y, h + 1.42), col, 0, shade=(.7, .8))
    for s in (-1, 1):
        rod(.1, .36, (x + s * .16, y, h + 1.6), "brick", "z", sides=5)


house("houseA.glb", "house1", 6.2, 4, roof="tank", pane=(.84, .82))
house("houseB.glb", "house2", 5.0, 2, paint="teal", is_round=True)
house("houseC.glb", "house3", 5.6, 5, paint="house4", pane=(.62, 1))
house("houseD.glb", "house4", 4.4, 3, roof="tank", paint="house1", pane=(.72, .9))
house("houseE.glb", "house2", 4.2, 3, roof="gable", paint="house1", pane=(.6, 1), is_round=True)
house("houseF.glb", "house3", 6.4, 3, roof="turret", pane=(.62, .96))
