# What popups are about, as small scenes of toys. The interface has pictures of them (studio/Flights -- backdrops FOLDER).
# blender -b -P make.py -- topics <output folder>
from kit import *

refine()

# Poses of an arm: the places of its elbow and its hand.
DOWN, FRONT, UP, HOLDS = ((.4, -.1, .34), (.42, -.2, .2)), ((.44, -.2, .42), (.2, -.44, .44)), ((.5, -.12, .58), (.62, -.2, .95)), ((.46, -.22, .46), (.44, -.46, .6))
HIP, WAVES, CHIN = ((.5, -.08, .44), (.31, -.2, .27)), ((.5, -.14, .52), (.66, -.26, .84)), ((.42, -.28, .36), (.3, -.44, .6))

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
    look(mood, "house1")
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
    for s in (-1, 1):
        ball(.13, (s * .17, .02, 1.52), "flowerB", scale=(.85, .6, 2.7), turn=(0, s * .2, 0), shade=(.5, .6))
        ball(.075, (s * .175, -.045, 1.52), "pink", scale=(.8, .5, 3), turn=(0, s * .2, 0))
    mouth(mood, -.15, .075, .02)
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


def actor(kind, x=0, y=0, z=0, size=1, turn=0, lean=0, bow=0, left=DOWN, right=DOWN, sits=False, mood="glad"):
    """Looks at the viewer. Each arm goes through an elbow to a hand."""
    since, (colour, belly, _) = parts(), kind
    ball(.34, (0, 0, .34), colour, scale=(1, .85, 1.05), shade=(.44, .6))
    ball(.25, (0, -.125, .33), belly, scale=(.92, .72, 1), shade=(.5, .65))
    scarf = head(kind, mood)
    ball(.07, (.13, -.27, .58), scarf, scale=(1, .8, 1.1))
    slab([(-.045, .02), (.045, .02), (.08, -.26), (-.08, -.26)], .05, scarf, .024, at=(.15, -.3, .56), turn=(.12, -.2, .4), shade=(.42, .56))
    for side, (elbow, hand) in ((-1, left), (1, right)):
        tube(arm((side * .22, -.02, .49), (side * elbow[0], *elbow[1:]), (side * hand[0], *hand[1:])), .085, colour, shade=(.48, .6))
        ball(.105, (side * hand[0], *hand[1:]), colour, shade=(.5, .62))
        ball(.135, (side * .18, -.4 if sits else -.12, .085), colour, scale=(1, 1.2, 1) if sits else (1, 1.35, .75), shade=(.44, .58))
    place(since, x, y, z, size, turn, lean, bow)


def star(r, at, thick=.12, colour="gold", **kw):
    slab([((r, r * .48)[k % 2] * math.sin(k * math.pi / 5), (r, r * .48)[k % 2] * math.cos(k * math.pi / 5)) for k in range(10)], thick, colour, .03, at=at, **kw)


def love(size, at, colour, half=0, **kw):
    """half: only that side of it, as it broke there."""
    since = parts()
    outline = [(16 * math.sin(a) ** 3, 13 * math.cos(a) - 5 * math.cos(2 * a) - 2 * math.cos(3 * a) - math.cos(4 * a)) for a in (k * math.tau / 40 for k in range(40))]
    if half:
        outline = [(x, z) for x, z in outline if x * half > .5] + [(0, -16), (half * 3, -9), (half * -2, -3), (half * 3, 2), (0, 5)][::half]
    slab([(x * .031, z * .03) for x, z in outline], .26, colour, .1 if not half else .03, 4, shade=(.34, .6))
    place(since, *at, size=size, **kw)


def parcel(size, at, colour, band, turn=0):
    since = parts()
    box(size, (0, 0, size[2] / 2), colour, .05, segments=3, shade=(.42, .62))
    box((size[0] * .18, size[1] + .03, size[2] + .03), (0, 0, size[2] / 2), band, .02)
    for side in (-1, 1):
        ring(.09, .035, (side * .09, 0, size[2] + .07), band, sides=16, tube=8, turn=(0, side * .5, 0))
    place(since, *at, turn=turn)


def globe():
    """A telephone of two tins, and its string is torn."""
    actor(FROG, .06, 0, size=1.14, turn=.06, left=((.5, -.1, .56), (.66, -.2, .94)), right=HIP, mood="worries")
    for x, y, z, colour, lies in ((-.92, -.22, 1.08, "blue", 0), (.95, -.4, .18, "red", .5)):
        since = parts()
        rod(.17, .3, (0, 0, 0), colour, "x", bevel=.02)
        for s in (-1, 1):
            ring(.17, .02, (s * .14, 0, 0), "chrome", "x")
        place(since, x, y, z, turn=lies)
    for way in ([(-1.07, -.22, 1.08), (-1.2, -.24, .7), (-1.08, -.4, .08), (-.7, -.62, .04), (-.36, -.6, .06), (-.24, -.56, .2)],
                [(.82, -.48, .18), (.66, -.6, .05), (.36, -.66, .04), (.1, -.58, .05), (0, -.56, .18)]):
        tube(curved(way), .028, "red")


def cart():
    """More than one can carry."""
    actor(PIG, 0, .1, .06, 1.24, left=((.5, -.2, .44), (.42, -.5, .26)), right=((.5, -.2, .44), (.42, -.5, .26)), mood="laughs")
    parcel((.74, .5, .36), (0, -.62, 0), "yellow", "red", .06)
    parcel((.56, .44, .42), (-.78, -.3, 0), "teal", "cream", .2)
    parcel((.5, .42, .34), (.8, -.34, 0), "blue", "yellow", -.2)
    parcel((.32, .3, .26), (.8, -.34, .34), "red", "white", .2)


def swords():
    """Made of wood, like all their weapons."""
    for side, kind in ((-1, BEAR), (1, PIG)):
        hand = ((.5, -.2, .52), (.6, -.42, .72))
        actor(kind, side * .8, .1, size=1.02, turn=side * -.2, lean=side * -.04, left=hand if side > 0 else HIP, right=hand if side < 0 else HIP, mood="dares")
        since = parts()
        slab([(-.06, 0), (.06, 0), (.07, .95), (0, 1.1), (-.07, .95)], .05, "plank" if side < 0 else "cream", .02)
        box((.34, .1, .08), (0, 0, 0), "red" if side < 0 else "blue", .03)
        rod(.045, .24, (0, 0, -.13), "wood", "z", sides=12)
        place(since, side * .2, -.42 - .04 * side, .82, lean=-side * .42)
    star(.17, (0, -.56, 1.28), .05, "yellow")


def tv():
    """An evening for two: the set and who watches it."""
    box((1.2, .62, .92), (-.42, .1, .7), "red", .14, segments=5, shade=(.4, .62))
    box((.82, .06, .66), (-.54, -.2, .71), "cream", .12, segments=4)
    box((.7, .05, .54), (-.54, -.23, .71), "tower2", .1, segments=4, shade=(.5, .85))
    star(.2, (-.54, -.27, .7), .03, "yellow")
    for k, z in enumerate((.9, .68)):
        rod(.075, .08, (.03, -.23, z), "gold", "y", sides=20, bevel=.015)
    for s in (-1, 1):
        tube([(-.42, .1, 1.12), (-.42 + s * .34, .1, 1.6)], .022, "chrome", 8)
        ball(.05, (-.42 + s * .34, .1, 1.6), "yellow", 2)
        rod(.05, .26, (-.42 + s * .42, .05, .13), "wood", "z", sides=12)
    actor(CHICK, .68, -.25, size=1.02, turn=-.12, left=HOLDS, right=FRONT, mood="laughs")
    rod(.15, .34, (.42, -.78, .42), "white", "z", r2=.2, sides=20)
    for k in range(5):
        ball(.08, (.3 + .06 * k, -.78 + .05 * (k % 2), .63), "cream", 2)
    star(.1, (.42, -.96, .43), .02, "red")


def sheet(colour, draw):
    """Held up with both hands."""
    actor(FROG if draw is route else RABBIT, 0, .1, .1, 1.1, left=((.5, -.2, .44), (.6, -.44, .5)), right=((.5, -.2, .44), (.6, -.44, .5)), mood="laughs" if draw is route else "winks")
    box((1.36, .05, .72), (0, -.48, .42), colour, .03, shade=(.48, .62), turn=(-.12, 0, 0))
    draw()


def route():
    for x, tone in ((-.45, "grass2"), (0, "sand"), (.45, "tower2")):
        box((.4, .03, .6), (x, -.51, .42), tone, .02, turn=(-.12, 0, 0))
    tube(curved([(-.55, -.56, .25), (-.3, -.54, .5), (0, -.55, .34), (.25, -.54, .42), (.46, -.53, .58)], 6), .03, "red", 8)
    star(.13, (.48, -.56, .6), .04, "yellow")


def days():
    box((1.38, .07, .2), (0, -.45, .74), "red", .03, turn=(-.12, 0, 0))
    for k in range(5):
        ring(.05, .018, (-.5 + k * .25, -.46, .86), "chrome", "x", 14, 6)
        if k < 3:
            star(.12, (-.42 + k * .42, -.56, .4), .04, "yellow")


def hourglass():
    """Who has fallen asleep over it."""
    since = parts()
    for z in (.08, 1.5):
        rod(.46, .14, (-.45, 0, z), "wood", "z", sides=32, bevel=.04)
    for s in (-1, 1):
        for y in (-.25, .25):
            rod(.035, 1.3, (-.45 + s * .33, y, .8), "gold", "z", sides=12)
        rod(.33, .62, (-.45, 0, .8 + s * .34), "tower2", "z", r2=.05, sides=28, shade=(.7, .95), turn=(math.pi * (s > 0), 0, 0))
    rod(.26, .2, (-.45, -.09, .28), "yellow", "z", r2=.06, sides=24)
    place(since, -.06, size=.9)
    actor(PIG, .5, -.3, size=1.02, lean=-.2, sits=True, left=FRONT, right=((.42, -.24, .34), (.24, -.42, .26)), mood="sleeps")


def bolt():
    """Taller than its owner."""
    slab([(-.12, 1.02), (.34, 1.02), (.14, .3), (.46, .3), (-.2, -.98), (-.04, -.1), (-.4, -.1)], .26, "yellow", .05, 3, at=(.42, .02, 1), shade=(.44, .64))
    actor(RABBIT, -.42, -.1, size=1.08, turn=-.1, left=HIP, right=((.5, -.16, .46), (.62, -.24, .62)), mood="dares")


def wrench():
    """The paint is fresh."""
    actor(BEAR, -.16, 0, size=1.12, left=HIP, right=WAVES, mood="winks")
    ball(.4, (-.16, 0, 1.33), "yellow", scale=(1.02, .95, .55))
    rod(.43, .05, (-.16, -.04, 1.33), "yellow", "z", bevel=.02, turn=(.12, 0, 0))
    tube([(.58, -.32, .72), (.62, -.32, 1.24)], .04, "wood", 10)
    box((.3, .1, .14), (.625, -.32, 1.28), "steel", .03)
    box((.28, .09, .2), (.63, -.32, 1.42), "flowerA", .04)
    rod(.24, .4, (.78, -.35, .2), "chrome", "z", sides=28, bevel=.02)
    rod(.25, .06, (.78, -.35, .4), "flowerA", "z", sides=28, bevel=.02)
    ball(.09, (.7, -.58, .3), "flowerA", 3, scale=(.8, .4, 1.7))


def rocket():
    since = parts()
    hull([(-.75, 0, .3, .3, 2), (-.4, 0, .56, .56, 2), (.2, 0, .56, .56, 2), (.62, 0, .34, .34, 2), (.86, 0, .04, .04, 2)], "white", 28, shade=(.42, .62))
    hull([(.45, 0, .458, .458, 2), (.64, 0, .345, .345, 2), (.89, 0, .04, .04, 2)], "red", 28, shade=(.42, .62))
    for a in range(3):
        slab([(-.3, .2), (-.62, .2), (-.95, .62), (-.72, .62)], .07, "red", .025, turn=(a * math.tau / 3, 0, 0))
    rod(.15, .05, (.12, -.27, .02), "blue", "y", sides=24, bevel=.02)
    for r, x, tone in ((.2, -.84, "hazard"), (.13, -1, "yellow")):
        ball(r, (x, 0, 0), tone, 3, scale=(1.7, .9, .9))
    place(since, -.02, .1, .82, 1.12, lean=-.42)
    actor(CHICK, -.1, .05, 1, .86, lean=-.2, left=UP, right=FRONT, sits=True, mood="laughs")


def karts():
    """Built from boxes, and faster than they look."""
    for x, y, kind, tone in ((-.42, .35, FROG, "blue"), (.4, -.3, BEAR, "red")):
        since = parts()
        slab([(-.75, .1), (.6, .1), (.85, .3), (.3, .5), (-.1, .42), (-.75, .56)], .7, tone, .07, 3, shade=(.4, .62))
        for i in (-.5, .5):
            for j in (-.42, .42):
                rod(.22, .16, (i, j, .2), "tyre", "y", sides=28, bevel=.05)
                rod(.1, .18, (i, j, .2), "yellow", "y", sides=20, bevel=.02)
        star(.14, (-.12, -.37, .3), .03, "white")
        place(since, x, y, 0, 1, turn=-.45)
        actor(kind, x - .12, y + .05, .32, .82, turn=.25, left=UP if kind is FROG else HOLDS, right=HOLDS, sits=True, mood="laughs" if kind is FROG else "dares")


def moon():
    """In its nightcap."""
    ends = [(math.sin(a), -math.cos(a)) for a in (k * math.pi / 36 - .35 for k in range(43))]
    inner = [(.42 + .72 * math.sin(a), .16 - .74 * math.cos(a)) for a in (k * math.pi / 36 - .25 for k in range(41))]
    slab([(-x, z) for x, z in ends] + [(-x + .76, z) for x, z in reversed(inner)], .34, "yellow", .06, 3, at=(.2, .1, 1.02), scale=(.98, 1, .98), shade=(.42, .62))
    actor(BEAR, .16, -.05, .28, .86, turn=-.1, lean=.1, sits=True, left=FRONT, right=FRONT, mood="sleeps")
    rod(.3, .55, (.34, -.05, 1.55), "blue", "z", r2=.03, turn=(0, .35, 0))
    ring(.3, .06, (.26, -.05, 1.33), "white", "z", turn=(math.pi / 2, .25, 0))
    ball(.09, (.46, -.05, 1.83), "white")


def shield():
    """Nobody gets past this knight."""
    actor(FROG, -.1, 0, size=1.15, left=HIP, right=FRONT)
    half = [(0, .5), (.2, .45), (.44, .48), (.46, .1), (.34, -.28), (0, -.54)]
    outline = half + [(-x, z) for x, z in half[-2:0:-1]]
    slab(outline, .1, "gold", .04, 3, at=(.4, -.62, .46))
    slab([(x * .82, z * .82) for x, z in outline], .05, "blue", .02, 2, at=(.4, -.68, .46))
    star(.2, (.4, -.73, .48), .05, "white")


def bulb():
    """Help is on its way."""
    actor(CHICK, 0, 0, size=1.2, left=((.5, -.2, .52), (.52, -.5, .5)), right=WAVES, mood="winks")
    for k in range(8):
        ring(.56, .17, (0, -.02, .46), ("red", "white")[k % 2], "z", 10, 14, arc=(k * math.pi / 4, (k + 1) * math.pi / 4), scale=(1, .95, 1), shade=(.42, .62))


def heart():
    actor(PIG, 0, .1, size=1.12, left=((.52, -.2, .5), (.46, -.62, .5)), right=((.52, -.2, .5), (.46, -.62, .5)), mood="laughs")
    love(1, (0, -.6, .5), "red")
    ball(.075, (-.24, -.72, .7), "pink", 3, scale=(1.5, .3, .8), turn=(0, -.7, 0))


def broken():
    """All hearts are gone."""
    since = parts()
    actor(PIG, sits=True, left=((.42, -.24, .34), (.3, -.42, .2)), right=((.42, -.24, .34), (.3, -.42, .2)), mood="worries")
    ball(.045, skin(-.2, -.12, .03), "tower2", scale=(.8, .6, 1.5), shade=(.6, .9))
    place(since, 0, .1, size=1.25, bow=.06)
    love(.9, (-.62, -.42, .46), "red", -1, lean=-.2)
    love(.9, (.66, -.42, .42), "red", 1, lean=.35)


def piggy():
    """It shows its last coin, which is like those on the road."""
    actor(PIG, -.06, .1, size=1.16, left=((.5, -.2, .46), (.36, -.56, .4)), right=((.5, -.2, .46), (.36, -.56, .4)), mood="wonders")
    since = parts()
    rod(.4, .12, (0, 0, 0), "yellow", sides=48, bevel=.03)
    ring(.37, .06, (0, 0, 0), "gold", sides=48, tube=12, scale=(1, 1.5, 1))
    star(.25, (0, 0, 0), .17, "amber")
    place(since, -.06, -.6, .43, size=1.08, turn=.12)


def friends():
    actor(BEAR, -.5, .05, size=1.08, turn=.12, lean=.06, left=WAVES, right=((.42, -.05, .52), (.62, -.2, .56)), mood="laughs")
    actor(PIG, .5, 0, size=1.08, turn=-.12, lean=-.06, left=((.42, .1, .5), (.56, .14, .6)), right=HIP, mood="winks")


def lock():
    actor(BEAR, .42, .12, size=1.06, turn=-.15, left=FRONT, right=UP, mood="wonders")
    ring(.32, .085, (-.45, -.18, .86), "chrome", "y", 32, 14, arc=(0, math.pi))
    for s in (-1, 1):
        rod(.085, .3, (-.45 + s * .32, -.18, .76), "chrome", "z", sides=14)
    box((1, .42, .74), (-.45, -.18, .37), "gold", .12, segments=5, shade=(.4, .62))
    rod(.11, .05, (-.45, -.4, .44), "black", "y", sides=24)
    slab([(-.05, 0), (.05, 0), (.09, -.24), (-.09, -.24)], .05, "black", .01, at=(-.45, -.4, .4))
    ring(.13, .045, (.98, -.2, 1.62), "gold", "y", 24, 10)
    rod(.04, .5, (.98, -.2, 1.24), "gold", "z", sides=12)
    box((.16, .06, .07), (1.06, -.2, 1.05), "gold", .015)


def chest():
    """Who can't wait. The chest itself is that of the game."""
    actor(RABBIT, .06, 0, 1.34, .88, sits=True, left=CHIN, right=CHIN)
    actor(PIG, .9, -.9, size=.94, turn=-.2, left=FRONT, right=WAVES, mood="laughs")


def gem():
    """The frog has found the best one, and won't give it away."""
    hugs = (.62, -.3, .5), (.5, -.72, .5)
    actor(FROG, 0, .2, size=1.25, left=hugs, right=hugs, mood="laughs")


def trophy():
    """At the very top."""
    for x, high, tone in ((-.72, .42, "blue"), (0, .66, "red"), (.72, .28, "teal")):
        box((.7, .6, high), (x, .1, high / 2), tone, .05, segments=3, shade=(.42, .6))
        box((.74, .64, .07), (x, .1, high), "white", .03)
    star(.16, (0, -.22, .34), .04)
    actor(RABBIT, 0, .08, .69, .8, left=UP, right=UP, mood="laughs")
    hull([(0, 0, .16, .16, 2), (.08, 0, .34, .34, 2), (.34, 0, .46, .46, 2), (.36, 0, .4, .4, 2)], "gold", 24, at=(.72, 0, .52), turn=(0, -math.pi / 2, 0))
    rod(.12, .05, (.72, 0, .34), "black", "z", r2=.1, sides=20)
    rod(.04, .2, (.72, 0, .44), "gold", "z", sides=12)
    actor(CHICK, -.72, .08, .45, .58, right=FRONT, left=FRONT, mood="wonders")


def disk():
    """Who sits on it, because nothing more goes in."""
    box((1.7, .8, .62), (0, 0, .31), "teal", .1, segments=4, shade=(.4, .6))
    for x in (-.55, .55):
        box((.16, .84, .66), (x, 0, .31), "wood", .03)
        box((.2, .06, .16), (x, -.42, .52), "gold", .03)
    for x, tone in ((-.7, "red"), (-.25, "yellow"), (.3, "flowerA"), (.72, "blue")):
        ball(.17, (x, -.3, .68), tone, 3, scale=(1.3, 1, .6))
    box((1.76, .84, .2), (0, .04, .84), "teal", .08, segments=4, turn=(.1, .05, 0), shade=(.42, .62))
    actor(RABBIT, .05, -.02, .92, 1.02, lean=.06, sits=True, left=((.4, -.1, .3), (.46, -.16, .04)), right=((.4, -.1, .3), (.46, -.16, .04)), mood="worries")


if __name__ == "__main__":
    for scene in (globe, cart, swords, tv, hourglass, karts, bolt, wrench, rocket, moon, shield, bulb, heart, broken, piggy, friends, lock, trophy, disk, chest, gem):
        scene()
        finish(f"topic_{scene.__name__}.glb", reach=.5, floor=scene not in (rocket, bolt), darkest=.5, smallest=0)
    for name, drawing in (("map", route), ("calendar", days)):
        sheet("cream", drawing)
        finish(f"topic_{name}.glb", reach=.5, floor=True, darkest=.5, smallest=0)

    # Whoever speaks in popups that are about nothing else.
    for name, kind in (("mascot", RABBIT), ("bear", BEAR), ("pig", PIG), ("frog", FROG), ("chick", CHICK)):
        actor(kind, left=HIP, right=WAVES)
        finish(f"figure_{name}.glb", reach=.5, floor=True, darkest=.5, smallest=0)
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
