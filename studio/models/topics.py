# What popups are about, as small scenes of toys. The interface has pictures of them (studio/Flights -- models FOLDER).
# blender -b -P make.py -- topics <output folder>
from kit import *

refine()

# Poses of an arm: the places of its elbow and its hand.
DOWN, FRONT, UP, HOLDS = ((.4, -.1, .34), (.42, -.2, .2)), ((.44, -.2, .42), (.2, -.44, .44)), ((.5, -.12, .58), (.62, -.2, .95)), ((.46, -.22, .46), (.44, -.46, .6))
HIP, WAVES = ((.5, -.08, .44), (.31, -.2, .27)), ((.5, -.14, .52), (.66, -.26, .84))

# The height of a head's middle, and its half axes.
HEAD, WIDE, DEEP, HIGH = .95, .41, .36, .37
THROAT = "flowerA", (.02, .1)


def parts():
    return set(bpy.context.scene.objects)


def place(since, x=0, y=0, z=0, size=1, turn=0, lean=0, bow=0):
    """Moves all parts that have come since then, as one."""
    there = Matrix.Translation((x, y, z)) @ Euler((bow, lean, turn)).to_matrix().to_4x4() @ Matrix.Scale(size, 4)
    for o in parts() - since:
        o.matrix_basis = there @ o.matrix_basis


def skin(x, z, out=0):
    """The front of the head, so far beside and above its middle."""
    return x, -.03 - out - DEEP * math.sqrt(1 - (x / WIDE) ** 2 - (z / HIGH) ** 2), HEAD + z


def line(points, r, out=0, colour="black"):
    path = [skin(x, z, out) for x, z in points]
    tube(curved(path, 4), r, colour)
    for end in (path[0], path[-1]):
        ball(r, end, colour)


def look(mood, cheeks, x=.17, z=.04, r=.09):
    """The eyes say what they think of it."""
    for s in (-1, 1):
        if mood in ("laughs", "sleeps") or mood == "winks" and s > 0:
            bow = -.06 if mood == "sleeps" else .07
            line([(s * x + dx, z + bow * dz) for dx, dz in ((-.085, -.5), (-.045, .33), (0, .65), (.045, .33), (.085, -.5))], .019)
        else:
            wide = r * (1.16 if mood == "wonders" else 1)
            at = skin(s * x, z, -.012)
            ball(wide, at, "black", scale=(.85, .45, 1.16), turn=(0, 0, s * .42))
            for share, dx, dz in ((.36, -.24, .46), (.16, .3, -.4)):
                ball(wide * share, (at[0] + wide * dx, at[1] - wide * (.36 + s * dx * .4), at[2] + wide * dz), "white")
        if mood in ("worries", "dares", "wonders"):
            inner, outer = {"worries": (.2, .13), "dares": (.1, .17), "wonders": (.21, .19)}[mood]
            line([(s * .08, z + inner), (s * .165, z + (inner + outer) / 2 + .015), (s * .25, z + outer)], .019, .004, "dark")
        ball(.07, skin(s * .275, z - .135, -.012), cheeks, scale=(1, .4, .72), turn=(0, 0, s * .75))


def mouth(mood, z, w, out=0):
    if mood == "laughs":
        x, y, high = skin(0, z, out)
        half = [(w * math.cos(a), w * 1.05 * math.sin(a)) for a in (-k * math.pi / 24 for k in range(25))]
        slab(half, .05, THROAT[0], .015, at=(0, y + .012, high), turn=(-.25, 0, 0), shade=THROAT[1])
        ball(w * .55, (0, y + .004, high - w * .72), "flowerA", scale=(1, .4, .5), shade=(.5, .7))
    elif mood in ("wonders", "sleeps"):
        ball(w * (.55 if mood == "wonders" else .4), skin(0, z - .03, out - .01), THROAT[0], scale=(.9, .4, 1.1), shade=THROAT[1])
    else:
        bow = w * (-.45 if mood == "worries" else .55)
        line([(x * w, z - bow * (1 - x * x)) for x in (-1, -.5, 0, .5, 1)], .014, out)


def ears(colour, inner):
    for s in (-1, 1):
        ball(.14, (s * .32, 0, 1.23), colour, scale=(1, .6, 1), shade=(.5, .62))
        ball(.09, (s * .325, -.06, 1.23), inner, scale=(1, .5, 1))


def bear(mood):
    ears("wood", "cream")
    look(mood, "pink")
    ball(.15, skin(0, -.12, -.01), "cream", scale=(1.12, .72, .86), shade=(.5, .7))
    ball(.058, skin(0, -.055, .09), "black", scale=(1.25, .8, .85))
    mouth(mood, -.145, .062, .11)


def pig(mood):
    ears("pink", "flowerA")
    look(mood, "flowerA")
    ball(.125, skin(0, -.055, -.01), "flowerA", scale=(1.2, .62, .84), shade=(.55, .72))
    for s in (-1, 1):
        ball(.03, skin(s * .055, -.05, .062), THROAT[0], scale=(.8, .5, 1.3), shade=THROAT[1])
    mouth(mood, -.19, .08)


def chick(mood):
    look(mood, "amber")
    is_open = mood in ("laughs", "wonders")
    if is_open:
        ball(.085, skin(0, -.115, -.01), THROAT[0], scale=(1, .8, .7), shade=THROAT[1])
    ball(.1, skin(0, -.065), "amber", scale=(1.15, 1.35, .5), turn=(-.12 * is_open, 0, 0), shade=(.5, .7))
    ball(.08, skin(0, -.165 if is_open else -.115), "amber", scale=(1.05, 1.25, .42), turn=(.2, 0, 0), shade=(.4, .5))
    for x, high in ((-.07, .055), (0, .09), (.07, .05)):
        ball(.06, (x, 0, 1.32 + high / 2), "hazard", scale=(.62, .62, 1.7), turn=(0, x * 5, 0))


def frog(mood):
    is_shut = mood in ("laughs", "sleeps")
    for s in (-1, 1):
        ball(.165, (s * .2, -.09, 1.25), "grass2", shade=(.5, .6))
        if is_shut:
            bow = .05 if mood == "laughs" else -.05
            tube(curved([(s * .2 + x, -.255 + x * x * 3, 1.25 + bow * (1 - (x / .09) ** 2)) for x in (-.09, -.045, 0, .045, .09)], 4), .018, "black")
        else:
            ball(.13, (s * .2, -.165, 1.27), "white")
            ball(.078, (s * .185, -.287, 1.275), "black", scale=(.9, .4, 1.16))
            ball(.028, (s * .185 - .02, -.317, 1.31), "white")
        ball(.08, skin(s * .29, -.06, -.012), "pink", scale=(1, .4, .72), turn=(0, 0, s * .75))
    if mood == "worries":
        for s in (-1, 1):
            tube([(s * .08, -.27, 1.43), (s * .28, -.24, 1.36)], .02, "pine")
    mouth(mood, -.02 if mood != "worries" else -.09, .15)


def rabbit(mood):
    x, z, leans = (.46, 1.16, 2.1) if mood == "worries" else (.17, 1.52, .2)
    for s in (-1, 1):
        ball(.13, (s * x, .02, z), "flowerB", scale=(.85, .6, 2.7), turn=(0, s * leans, 0), shade=(.5, .6))
        ball(.075, (s * (x + .005), -.045, z), "pink", scale=(.8, .5, 3), turn=(0, s * leans, 0))
    mouth(mood, -.15 if mood != "worries" else -.21, .075, .02)
    for s in (-1, 1):
        ball(.08, skin(s * .06, -.1, -.02), "flowerB", scale=(1, .75, .8))
    look(mood, "pink")
    ball(.045, skin(0, -.06, .05), "flowerA", scale=(1.2, .8, .85))


BEAR, PIG, FROG, CHICK, RABBIT = (
    ("wood", "cream", bear), ("pink", "flowerB", pig), ("grass2", "cream", frog), ("hazard", "cream", chick), ("flowerB", "cream", rabbit))


def arm(shoulder, elbow, hand):
    """Bends like rubber, without a joint."""
    shoulder, elbow, hand = map(Vector, (shoulder, elbow, hand))
    elbow += .6 * (elbow - (shoulder + hand) / 2)
    return [(1 - t) ** 2 * shoulder + 2 * t * (1 - t) * elbow + t * t * hand for t in (k / 24 for k in range(25))]


def head(kind, mood="glad"):
    """With the scarf below it."""
    colour, _, face = kind
    scarf = "red" if colour != "pink" else "teal"
    ball(WIDE, (0, -.03, HEAD), colour, scale=(1, DEEP / WIDE, HIGH / WIDE), shade=(.46, .64))
    face(mood)
    for wide, high, leans in ((.235, .555, .05), (.25, .635, -.05)):
        ring(wide, .06, (0, 0, high), scarf, "z", scale=(1.08, 1, 1), turn=(math.pi / 2, leans, 0), shade=(.42, .6))
    return scarf


def actor(kind, x=0, y=0, z=0, size=1, turn=0, lean=0, bow=0, left=DOWN, right=DOWN, both=None, sits=False, mood="glad"):
    """Looks at the viewer. Each arm goes through an elbow to a hand. both: it holds something."""
    since, (colour, belly, _) = parts(), kind
    ball(.34, (0, 0, .34), colour, scale=(1, .85, 1.05), shade=(.44, .6))
    ball(.25, (0, -.125, .33), belly, scale=(.92, .72, 1), shade=(.5, .65))
    scarf = head(kind, mood)
    ball(.07, (.13, -.27, .58), scarf, scale=(1, .8, 1.1))
    slab([(-.045, .02), (.045, .02), (.08, -.26), (-.08, -.26)], .05, scarf, .024, at=(.15, -.3, .56), turn=(.12, -.2, .4), shade=(.42, .56))
    for side, bent in ((-1, both or left), (1, both or right)):
        if bent:
            elbow, hand = ((side * x, y, z) for x, y, z in bent)
            tube(arm((side * .22, -.02, .49), elbow, hand), .085, colour, shade=(.48, .6))
            ball(.105, hand, colour, shade=(.5, .62))
        ball(.135, (side * .18, -.4 if sits else -.12, .085), colour, scale=(1, 1.2, 1) if sits else (1, 1.35, .75), shade=(.44, .58))
    place(since, x, y, z, size, turn, lean, bow)


def badge(r, at, thick=.12, colour="gold", **kw):
    slab(star(r, r * .48), thick, colour, .03, at=at, **kw)


def puff(outline, deep, colour, middle=(0, 0), **kw):
    """Like a cushion of this shape."""
    (x, z), slopes = middle, [k * math.pi / 20 for k in range(-9, 10)]
    rings = [[(x + (i - x) * math.cos(a) ** .7, deep * math.sin(a), z + (k - z) * math.cos(a) ** .7) for i, k in outline] for a in slopes]
    return part(mesh(lambda b: close(b, [[b.verts.new(corner) for corner in ring] for ring in rings])), colour, **kw)


def love(size, at, half=0, **kw):
    """half: only that side of it, as it broke there."""
    since = parts()
    outline = [(.5 * math.sin(a) ** 3, .03 * (13 * math.cos(a) - 5 * math.cos(2 * a) - 2 * math.cos(3 * a) - math.cos(4 * a)))
               for a in (k * math.tau / 64 for k in range(64))]
    if half:
        crack = [(-.02, -.44), (.07, -.28), (-.07, -.12), (.07, .02), (-.03, .15)]
        outline = [(x, z) for x, z in outline if x * half > .03] + crack[::half]
    puff(outline, .2, "red", (half * .22, 0), shade=(.36, .66))
    place(since, *at, size=size, **kw)


def parcel(size, at, colour, band, turn=0):
    since = parts()
    box(size, (0, 0, size[2] / 2), colour, .05, segments=3, shade=(.42, .62))
    box((size[0] * .18, size[1] + .03, size[2] + .03), (0, 0, size[2] / 2), band, .02)
    for side in (-1, 1):
        ring(.09, .035, (side * .09, 0, size[2] + .07), band, sides=16, tube=8, turn=(0, side * .5, 0))
    place(since, *at, turn=turn)


def globe():
    """A telephone of two tins, and its cord has snapped."""
    actor(FROG, -.1, 0, size=1.36, turn=.08, left=FRONT, right=((.42, -.14, .52), (.4, -.3, .8)), mood="worries")
    for x, y, z, colour, lies in ((.5, -.46, 1.12, "blue", .1), (.4, -.78, .19, "red", -.25)):
        since = parts()
        rod(.19, .36, (0, 0, 0), colour, "x", bevel=.02)
        for s in (-1, 1):
            ring(.19, .024, (s * .17, 0, 0), "chrome", "x")
        place(since, x, y, z, turn=lies)
    for way, ends in (([(.67, -.47, 1.12), (.79, -.5, 1.09), (.82, -.54, .98), (.76, -.56, .86)], -1),
                      ([(.58, -.82, .19), (.74, -.8, .13), (.82, -.76, .24), (.79, -.72, .4), (.74, -.66, .54)], 1)):
        tube(curved(way, 6), .036, "red", 10)
        x, y, z = way[-1]
        for k in (-1, 0, 1):
            tube([(x, y, z), (x + k * .03, y, z + ends * .05), (x + k * .075, y - .01, z + ends * .1)], .015, "red", 6)
    for side in (-1, 1):
        for x, z, leans in ((.13, .63, -1.1), (.15, .71, -1.57), (.13, .79, -2.04)):
            rod(.026, .1, (.75 + side * x, -.62, z), "yellow", "z", r2=.008, sides=10, turn=(0, -side * leans, 0))


def cart():
    """More than one can carry."""
    actor(PIG, 0, .1, size=1.2, both=((.5, -.2, .46), (.34, -.58, .36)), mood="laughs")
    parcel((.72, .5, .46), (0, -.44, .1), "yellow", "red")
    parcel((.44, .42, .4), (-.57, -.16, 0), "teal", "cream", .25)
    parcel((.42, .4, .56), (.57, -.1, 0), "blue", "yellow", -.25)
    parcel((.42, .4, .28), (.03, .06, 1.52), "red", "white", .3)


def swords():
    """Made of wood, like all their weapons."""
    for side, kind in ((-1, BEAR), (1, PIG)):
        hand = ((.5, -.2, .52), (.5, -.42, .76))
        actor(kind, side * .62, .1, size=1.02, turn=side * -.2, lean=side * .05, left=hand if side > 0 else HIP, right=hand if side < 0 else HIP, mood="dares")
        since = parts()
        slab([(-.07, 0), (.07, 0), (.08, 1.05), (0, 1.2), (-.08, 1.05)], .06, "plank" if side < 0 else "cream", .02)
        box((.36, .11, .09), (0, 0, 0), "red" if side < 0 else "blue", .03)
        rod(.05, .24, (0, 0, -.13), "wood", "z", sides=12)
        place(since, side * .14, -.42 - .06 * side, .84, lean=-side * .34)


def television(screen="tower2", aerial=.36, thick=1):
    box((1.2, .62, .92), (0, 0, .66), "red", .14, segments=5, shade=(.4, .62))
    box((.82, .06, .66), (-.12, -.3, .67), "cream", .12, segments=4)
    box((.7, .05, .54), (-.12, -.33, .67), screen, .1, segments=4, shade=(.5, .85))
    badge(.2, (-.12, -.37, .67), .03, "yellow")
    for s in (-1, 1):
        rod(.075, .08, (.45, -.33, .77 + s * .11), "gold", "y", sides=20, bevel=.015)
        tube([(0, 0, 1.08), (s * aerial, 0, 1.12 + 2 * aerial)], .026 * thick, "chrome", 8)
        ball(.06 * thick, (s * aerial, 0, 1.12 + 2 * aerial), "yellow")
        rod(.05, .26, (s * .42, 0, .13), "wood", "z", sides=12)


def tv():
    """An evening for two: the set and who watches it."""
    since = parts()
    television()
    place(since, -.2, .35, 0, 1.1)
    actor(CHICK, .44, -.3, size=1.06, turn=-.1, left=HOLDS, right=FRONT, mood="laughs")
    rod(.16, .36, (.16, -.84, .4), "white", "z", r2=.21, sides=24)
    for k in range(4):
        slab([(-.025, -.17), (.025, -.17), (.034, .17), (-.034, .17)], .02, "red", .005, at=(.025 + k * .09, -1.015 - .02 * (k in (1, 2)), .4), turn=(.12, 0, 0))
    for k in range(9):
        ball(.075, (.16 + .15 * math.sin(k * 2.4), -.84 + .12 * math.cos(k * 2.4), .6 + .05 * (k % 3)), "cream" if k % 3 else "house2", 2)


def route():
    """An old map, folded three times: the road begins at the sea and ends at the flag."""
    actor(FROG, 0, .1, .1, 1.12, both=((.5, -.2, .44), (.49, -.6, .46)), mood="laughs")
    way, wide, fold = (-.22, .06, -.14, .1, .06), .31, .3
    for k in range(4):
        since, side = parts(), (-1) ** k
        edge = [(-.5, .36), (-.2, .345), (.15, .37), (.5, .35)]
        slab([(x * wide, z) for x, z in edge] + [(x * wide, -z) for x, z in reversed(edge)], .04, "house2", .01, shade=(.5, .66))
        if k == 0:
            for z in (.06, .17, .28):
                tube(curved([(-.13, -.035, z), (-.07, -.035, z + .035), (0, -.035, z), (.07, -.035, z + .035), (.13, -.035, z)]), .014, "blue", 6)
        elif k < 3:
            for x in (-.07, .05):
                slab([(-.1, 0), (.1, 0), (0, .17)], .03, ("", "pine", "rock2")[k], .01, at=(x, -.03, (.2, .14)[x > 0] - (k > 1) * .42))
        for step in range(3):
            low, high = (way[k] + (way[k + 1] - way[k]) * (step + share) / 3 for share in (.14, .74))
            if k < 3 or step < 2:
                tube([((step + .14) * wide / 3 - wide / 2, -.035, low), ((step + .74) * wide / 3 - wide / 2, -.035, high)], .022, "red", 8)
        place(since, (k - 1.5) * wide * math.cos(fold), -.56, .43, turn=side * fold)
    for s in (-1, 1):
        tube([(.36 - s * .06, -.62, .4), (.36 + s * .06, -.62, .52)], .025, "red", 8)
    rod(.022, .62, (.35, -.64, .78), "wood", "z", sides=12)
    slab(curved([(0, .13), (.1, .16), (.2, .11), (.3, .13), (.28, .01), (.29, -.1), (.2, -.12), (.1, -.07), (0, -.1)]), .035, "red", .01, at=(.36, -.64, .95))


def hourglass():
    """Who has fallen asleep over it."""
    since = parts()
    bulb = [(.7 * t, .045 + .32 * math.sin(min(t * 1.35, 1) * math.pi / 2) ** 1.3) for t in (k / 16 for k in range(17))]
    for s in (-1, 1):
        rod(.46, .14, (0, 0, .8 + s * .76), "wood", "z", sides=32, bevel=.04)
        for x in (-.4, .4):
            rod(.04, 1.4, (x, .12, .8), "gold", "z", sides=14)
        rows = [[(r * math.cos(a), r * math.sin(a), .8 + s * z) for a in (k * math.pi / 24 for k in range(25))] for z, r in bulb]
        woven(rows, "tower2", inwards=s > 0, shade=(.78, .95))
        for x in (-1, 1):
            tube([(x * r, 0, .8 + s * z) for z, r in bulb], .02, "white", 8)
    lathe([(r * .94, z) for z, r in bulb[:10]] + [(.2, .36), (.02, .33)], "yellow", at=(0, 0, .8), shade=(.45, .62))
    lathe([(.33, .11), (.335, .2), (.3, .28), (.13, .4), (.02, .46)], "yellow", shade=(.45, .62))
    rod(.026, .5, (0, 0, .64), "yellow", "z", sides=12, shade=(.6, .6))
    place(since, -.44, .1, size=1.06)
    actor(PIG, .42, -.3, size=1.12, lean=-.2, sits=True, left=FRONT, right=((.42, -.24, .34), (.24, -.42, .26)), mood="sleeps")


def bolt():
    """Taller than its owner."""
    since = parts()
    flash = [(-.14, 1.02), (.36, 1.02), (.14, .3), (.46, .3), (-.22, -.98), (-.04, -.1), (-.42, -.1)]
    slab(flash, .2, "amber", .06, 3, scale=(1.16, 1, 1.06), shade=(.5, .66))
    slab(flash, .34, "yellow", .08, 3, scale=(.96, 1, .96), shade=(.55, .72))
    slab(flash, .42, "lamp", .05, 3, at=(.01, 0, .02), scale=(.5, 1, .72))
    for x, z, r in ((.42, .78, .13), (.42, -.36, .11)):
        slab(star(r, r * .3, x, z, 4), .05, "lamp", .01, y=-.12)
    place(since, .28, .06, 1.03, lean=.08)
    actor(RABBIT, -.32, -.1, size=1.14, turn=-.1, left=HIP, right=((.5, -.16, .46), (.62, -.24, .62)), mood="dares")


def wrench():
    """The paint is fresh."""
    actor(BEAR, -.16, 0, size=1.14, left=HIP, right=WAVES, mood="winks")
    ball(.4, (-.16, 0, 1.36), "yellow", scale=(1.02, .95, .55))
    rod(.43, .05, (-.16, -.04, 1.36), "yellow", "z", bevel=.02, turn=(.12, 0, 0))
    since = parts()
    hull([(-.3, 0, .06, .06, 2), (-.22, 0, .1, .1, 2), (0, 0, .08, .08, 2), (.2, 0, .1, .1, 2), (.3, 0, .3, .12, 4)], "wood", 24, turn=(0, -math.pi / 2, 0))
    box((.16, .4, .14), (0, 0, .36), "chrome", .03, turn=(0, 0, math.pi / 2))
    for k in range(22):
        x, y = (k % 11 - 5) / 5, (k // 11 - .5) * .09
        tube([(x * .17, y, .4), (x * .19, y, .6), (x * .2, y, .66 + .02 * (k % 3))], .022, "cream", 8)
        tube([(x * .19, y, .6 - .02 * (k * 7 % 4)), (x * .2, y, .7 + .02 * (k % 3)), (x * .17, y, .84 + .03 * (k * 5 % 3) - .08 * x * x, .012)], .027, "flowerA", 8)
    place(since, .6, -.34, .93, 1.05, lean=.16)
    since = parts()
    lathe([(.22, 0), (.27, .4)], "chrome", shade=(.35, .6))
    for z, r in ((.02, .225), (.2, .247), (.41, .272)):
        ring(r, .02, (0, 0, z), "steel" if z < .4 else "flowerA", "z", turn=(math.pi / 2, 0, 0))
    rod(.26, .03, (0, 0, .41), "flowerA", "z", sides=32, bevel=.01)
    for a, low in ((-2.5, .3), (-2.15, .12), (-1.75, .24), (-1.4, .05), (-1, .2), (-.5, .3)):
        tube([((r + .005) * math.cos(a), (r + .005) * math.sin(a), z) for z, r in ((.42, .275), (low + .05, .235 + low / 8), (low, .23 + low / 8))], .036, "flowerA", 10)
        ball(.045, ((.235 + low / 8) * math.cos(a), (.235 + low / 8) * math.sin(a), low), "flowerA", 3, scale=(1, 1, 1.3))
    place(since, .66, -.5, 0, 1.15)


def rocket():
    since = parts()
    hull([(-.75, 0, .3, .3, 2), (-.4, 0, .56, .56, 2), (.2, 0, .56, .56, 2), (.62, 0, .34, .34, 2), (.86, 0, .04, .04, 2)], "white", 28, shade=(.42, .62))
    hull([(.45, 0, .458, .458, 2), (.64, 0, .345, .345, 2), (.89, 0, .04, .04, 2)], "red", 28, shade=(.42, .62))
    for a in range(3):
        slab([(-.3, .2), (-.62, .2), (-.95, .62), (-.72, .62)], .07, "red", .025, turn=(a * math.tau / 3, 0, 0))
    ring(.15, .035, (.12, -.275, .02), "yellow", "y")
    rod(.15, .05, (.12, -.27, .02), "blue", "y", sides=24, bevel=.02)
    rod(.17, .12, (-.78, 0, 0), "iron", "x", sides=24, bevel=.02)
    flame = [(-.78, .12), (-.95, .25), (-1.2, .22), (-1.42, .3), (-1.3, .1), (-1.72, 0), (-1.36, -.12), (-1.48, -.28), (-1.18, -.22), (-.95, -.25), (-.78, -.12)]
    for size, wide, tone in ((1, .2, "red"), (.78, .3, "hazard"), (.52, .4, "lamp")):
        slab([(-.78 + (x + .78) * size, z * size) for x, z in curved(flame)], wide, tone, .05, 3, shade=(.5, .7))
    place(since, -.02, .1, 1.12, 1.1, lean=-.85)
    actor(CHICK, .02, .02, 1.2, .92, lean=-.22, left=UP, right=FRONT, sits=True, mood="laughs")


def moon():
    """In its nightcap."""
    up, apart, inner = .35, .44, .8
    opening = math.acos((1 + apart ** 2 - inner ** 2) / 2 / apart)
    x, z = apart * math.cos(up), apart * math.sin(up)
    mouth = math.atan2(math.sin(opening), math.cos(opening) - apart)
    back = [(math.cos(a), math.sin(a)) for a in (up + opening + k / 48 * (math.tau - 2 * opening) for k in range(49))]
    front = [(x + inner * math.cos(a), z + inner * math.sin(a)) for a in (up - mouth - k / 48 * (math.tau - 2 * mouth) for k in range(1, 48))]
    slab(back + front, .36, "yellow", .07, 3, at=(-.05, .12, 1), shade=(.6, .84))
    actor(BEAR, .3, -.08, .34, .96, turn=-.1, lean=.08, sits=True, left=FRONT, right=FRONT, mood="sleeps")
    since = parts()
    rod(.33, .62, (0, 0, .27), "blue", "z", r2=.05, sides=32, shade=(.42, .62))
    ring(.33, .075, (0, 0, 0), "white", "z", turn=(math.pi / 2, 0, 0))
    ball(.11, (.02, 0, .6), "white")
    place(since, .42, -.1, 1.5, lean=.3)


def shield():
    """Nobody gets past this knight."""
    actor(FROG, 0, .1, size=1.16, both=((.52, -.2, .46), (.42, -.58, .42)))
    half = [(0, .5), (.2, .45), (.44, .48), (.46, .1), (.34, -.28), (0, -.54)]
    outline = half + [(-x, z) for x, z in half[-2:0:-1]]
    slab(outline, .1, "gold", .04, 3, at=(0, -.56, .5))
    slab([(x * .82, z * .82) for x, z in outline], .05, "blue", .02, 2, at=(0, -.62, .5))
    badge(.2, (0, -.67, .52), .05, "white")


def bulb():
    """Help is on its way."""
    actor(CHICK, 0, 0, size=1.2, left=((.48, -.2, .5), (.36, -.48, .46)), right=((.46, -.14, .6), (.54, -.2, .98)), mood="winks")
    for k in range(8):
        ring(.47, .15, (0, -.02, .4), ("red", "white")[k % 2], "z", 10, 14, arc=(k * math.pi / 4, (k + 1) * math.pi / 4), scale=(1, .95, 1), shade=(.42, .62))


def heart():
    actor(PIG, 0, .1, .06, size=1.16, both=((.52, -.2, .46), (.34, -.6, .34)), mood="laughs")
    love(.92, (0, -.52, .42))


def broken():
    """All hearts are gone."""
    actor(PIG, 0, .1, .06, 1.16, both=((.6, -.24, .36), (.46, -.64, .15)), mood="worries")
    ball(.05, (-.23, -.36, 1.02), "tower2", scale=(.8, .6, 1.5), shade=(.6, .9))
    for side in (-1, 1):
        love(.98, (side * .16, -.56, .42), side, lean=side * .24)


def piggy():
    """It shows its last coin, which is like those on the road."""
    actor(PIG, -.06, .1, size=1.16, both=((.5, -.2, .46), (.36, -.56, .4)), mood="wonders")
    since = parts()
    rod(.4, .12, (0, 0, 0), "yellow", sides=48, bevel=.03)
    ring(.37, .06, (0, 0, 0), "gold", sides=48, tube=12, scale=(1, 1.5, 1))
    badge(.25, (0, 0, 0), .17, "amber")
    place(since, -.06, -.6, .43, size=1.08, turn=.12)


def friends():
    """One carries the other."""
    actor(BEAR, size=1.12, both=((.52, -.1, .46), (.42, -.34, .6)), mood="laughs")
    actor(PIG, 0, .24, 1.08, .92, left=UP, right=WAVES, mood="winks")
    for s in (-1, 1):
        tube(curved([(s * .2, .2, 1.3), (s * .46, 0, 1.16), (s * .47, -.3, .98)], 6), .1, "pink", 16, shade=(.46, .6))
        ball(.13, (s * .47, -.38, .93), "pink", scale=(1, 1.2, .9), shade=(.44, .58))


def gem():
    """Nothing but a moth has lived in this purse."""
    actor(FROG, -.08, .1, size=1.2, both=((.5, -.2, .44), (.4, -.5, .36)), mood="worries")
    since = parts()
    lathe([(.02, -.5), (.28, -.47), (.46, -.32), (.52, -.1), (.46, .12), (.4, .24), (.36, .22)], "purple", 96, shade=(.42, .66))
    lathe([(.37, .23), (.4, 0), (.3, -.2), (.02, -.22)], "dark", 64, shade=(.2, .4))
    ring(.395, .06, (0, 0, .24), "gold", "z", 64, 20, turn=(math.pi / 2, 0, 0))
    for s in (-1, 1):
        ball(.085, (s * .065, -.42, .33), "gold", 4)
    badge(.16, (0, -.5, -.12), .05, "hazard", turn=(.1, 0, 0))
    place(since, -.08, -.6, .4, .84, bow=.5)
    since = parts()
    hull([(-.16, 0, .05, .05, 2), (-.06, 0, .13, .13, 2), (.08, 0, .13, .13, 2), (.17, 0, .04, .04, 2)], "bark", 20, turn=(0, -math.pi / 2, 0), shade=(.5, .7))
    for s in (-1, 1):
        for wide, high, z, leans in ((.24, .2, .08, .5), (.17, .15, -.1, -.5)):
            ball(1, (s * wide * .9, .03, z), "house2", scale=(wide, .03, high), turn=(0, -s * leans, 0), shade=(.5, .75))
            ball(.05, (s * wide * 1.05, -.01, z + .02), "amber", scale=(1, .4, 1))
        tube(curved([(s * .02, 0, .15), (s * .06, 0, .26), (s * .13, 0, .3)]), .014, "bark", 8)
        ball(.035, (s * .045, -.06, .1), "black", 3)
    place(since, .6, -.4, 1.6, .7, lean=.35)
    for k in range(8):
        t = k / 7
        ball(.024, (.18 + .46 * math.sin(t * 2.2), -.8 + .3 * t, .68 + .7 * t), "cream", 3)


def trophy():
    """At the very top, with the cup of the game."""
    rod(.64, .2, (0, 0, .1), "red", "z", sides=56, bevel=.04)
    ring(.64, .035, (0, 0, .19), "gold", "z", 56, turn=(math.pi / 2, 0, 0))
    actor(RABBIT, 0, .14, .2, 1.08, both=((.52, -.2, .44), (.34, -.5, .5)), mood="laughs")


def sock(at, colour):
    since = parts()
    slab(curved([(-.08, .2), (.08, .2), (.08, -.06), (.2, -.14), (.2, -.24), (.1, -.28), (-.04, -.25), (-.09, -.12)], 4), .09, colour, .035, 3, shade=(.45, .62))
    for z in (-.02, .08):
        box((.175, .1, .04), (0, 0, z), "white", .012)
    place(since, *at)


def disk():
    """Nothing more goes in."""
    actor(RABBIT, 0, .42, .12, 1.22, both=((.5, -.2, .5), (.4, -.5, .62)), mood="worries")
    box((1.66, .7, .42), (0, -.2, .22), "rock", .08, segments=4, shade=(.42, .6))
    box((1.7, .74, .16), (0, -.2, .73), "rock", .07, segments=4, shade=(.5, .66), turn=(-.1, .03, 0))
    for x, z, tone, turn in ((-.56, .48, "blue", .05), (-.02, .47, "flowerB", -.04), (.54, .48, "teal", .06), (-.62, .6, "hazard", -.1), (-.2, .6, "flowerA", .08),
                             (.26, .59, "purple", -.06), (.66, .6, "red", .1)):
        box((.54, .6, .15), (x, -.26, z), tone, .07, segments=5, turn=(0, turn, turn), shade=(.36, .66))
        tube([(x - .2, -.572, z - .2 * -turn), (x + .2, -.572, z + .2 * -turn)], .008, "dark", 6)
    sock((-.12, -.63, .42), "blue")
    sock((-.42, -.64, .38), "red")
    slab([(-.16, .2), (.16, .2), (.22, -.16), (.03, -.18), (0, -.05), (-.03, -.18), (-.22, -.16)], .07, "yellow", .03, 3, at=(.5, -.63, .38), turn=(0, .1, 0))
    for x, z in ((.4, .46), (.56, .48), (.48, .36), (.64, .33), (.36, .28)):
        ball(.03, (x, -.665, z), "red", 2, scale=(1, .4, 1))
    for s in (-1, 1):
        box((.14, .74, .46), (s * .66, -.22, .22), "wood", .03)
        for z in (.06, .38, .69 - s * .025):
            ball(.09, (s * .82, -.52, z), "bark", 3, scale=(.7, .8, .9))
    ring(.12, .034, (.2, -.6, .24), "bark", "y", arc=(math.pi, math.tau))


if __name__ == "__main__":
    for scene in (globe, cart, swords, tv, route, hourglass, bolt, wrench, rocket, moon, shield, bulb, heart, broken, piggy, friends, trophy, disk, gem):
        scene()
        finish(f"topic_{scene.__name__}.glb", reach=.5, floor=scene not in (rocket, bolt), darkest=.5, smallest=0)

    # Whoever speaks in popups that are about nothing else.
    for name, kind in (("mascot", RABBIT), ("bear", BEAR), ("pig", PIG), ("frog", FROG), ("chick", CHICK)):
        actor(kind, left=HIP, right=WAVES)
        finish(f"figure_{name}.glb", reach=.5, floor=True, darkest=.5, smallest=0)
        # One of two who clap their hands.
        actor(kind, lean=.05, right=((.5, -.14, .62), (.53, -.26, 1.2)), mood="laughs")
        finish(f"clap_{name}.glb", reach=.5, floor=True, darkest=.5, smallest=0)
        since = parts()
        head(kind)
        place(since, z=-HEAD)
        finish(f"face_{name}.glb", reach=.5, darkest=.5, smallest=0)

    # The hand that points at things, in a white glove like those of all toys. The interface turns it.
    for x, y, z, wide in ((-.5, 0, -.1, .62), (-.2, -.05, -.12, .62)):
        ball(wide, (x, y, z), "white", 4, scale=(1, .7, .92), shade=(.42, .62))
    tube(curved([(-.2, -.1, .2), (.45, -.12, .24), (1.15, -.1, .2)], 6), .235, "white", 16, shade=(.42, .62))
    ball(.25, (1.18, -.1, .2), "white", 4, shade=(.42, .62))
    for k, length in enumerate((.42, .36, .28)):
        ball(.23, (length - .02, -.3, -.1 - .28 * k), "white", 4, scale=(1.25, 1, .82), shade=(.42, .62))
    tube(curved([(-.5, -.2, .3), (-.3, -.42, .66), (.1, -.46, .78)], 6), .19, "white", 14, shade=(.42, .62))
    ball(.2, (.14, -.46, .79), "white", 4, shade=(.42, .62))
    rod(.5, .36, (-1.2, 0, -.14), "red", "x", sides=40, bevel=.1, scale=(1, .8, 1))
    place(set(), lean=math.pi / 2)
    finish("pointer.glb", reach=.4, darkest=.6, smallest=0)
