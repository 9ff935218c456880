# What popups are about, as small scenes of toys. The interface has pictures of them (studio/Flights -- backdrops FOLDER).
# blender -b -P topics.py -- <output folder>
import os, sys
sys.path.append(os.path.dirname(os.path.abspath(__file__)))
from toys import *

BEAR, PIG, FROG, CHICK, RABBIT = (
    ("wood", "rope", bear), ("pink", "flowerB", pig), ("grass2", "cream", frog), ("yellow", "cream", chick), ("white", "cream", rabbit))
DOWN, FRONT, UP, HOLDS = ((.4, -.1, .34), (.42, -.2, .2)), ((.44, -.2, .42), (.2, -.44, .44)), ((.46, -.08, .7), (.5, -.1, 1.08)), ((.46, -.22, .46), (.44, -.46, .6))


def parts():
    return set(bpy.context.scene.objects)


def place(since, x=0, y=0, z=0, size=1, turn=0, lean=0, bow=0):
    """Moves all parts that have come since then, as one."""
    there = Matrix.Translation((x, y, z)) @ Euler((bow, lean, turn)).to_matrix().to_4x4() @ Matrix.Scale(size, 4)
    for o in parts() - since:
        o.matrix_basis = there @ o.matrix_basis


def actor(kind, x=0, y=0, z=0, size=1, turn=0, lean=0, bow=0, left=DOWN, right=DOWN, sits=False):
    """Looks at the viewer. Each arm goes through an elbow to a hand."""
    since, (colour, belly, face) = parts(), kind
    ball(.34, (0, 0, .34), colour, 4, scale=(1, .85, 1.05), shade=(.34, .6))
    ball(.25, (0, -.13, .33), belly, 3, scale=(.9, .7, 1), shade=(.45, .6))
    ball(.33, (0, -.02, .86), colour, 4, scale=(1.08, .95, .95), shade=(.4, .62))
    face(3)
    ring(.245, .085, (0, 0, .6), "red" if colour != "pink" else "teal", "z", 32, 10, scale=(1.08, .95, 1))
    for side, (elbow, hand) in ((-1, left), (1, right)):
        tube(curved([(side * .24, -.04, .5), (side * elbow[0], *elbow[1:]), (side * hand[0], *hand[1:])], 5), .08, colour, 10, shade=(.42, .6))
        ball(.1, (side * hand[0], *hand[1:]), colour, 3, shade=(.45, .6))
        ball(.13, (side * .18, -.4 if sits else -.12, .08), colour, 3, scale=(1, 1.2, 1) if sits else (1, 1.35, .75), shade=(.36, .55))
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
    """A telephone of two tins and a string: the other one is far away."""
    actor(FROG, -.22, size=1.15, turn=.1, left=((.46, -.1, .62), (.5, -.16, .95)))
    rod(.17, .3, (-.95, -.16, 1.14), "blue", "x", sides=24, bevel=.02, turn=(0, math.pi / 2 - .2, 0))
    for x in (-1.09, -.81):
        ring(.17, .02, (x, -.16, 1.14 + (x + .95) * .2), "chrome", "x", 24, 6)
    actor(CHICK, .84, .25, size=.72, turn=-.35, right=UP)
    tube(curved([(-1.1, -.16, 1.16), (-1.12, -.5, .5), (-.6, -.75, .05), (.3, -.8, .04), (.95, -.6, .06), (1.2, -.4, .3)], 6), .022, "red", 6)


def cart():
    """More than one can carry."""
    actor(PIG, .1, .25, size=1.15, left=FRONT, right=FRONT)
    parcel((.62, .44, .4), (-.62, -.42, 0), "teal", "cream", .2)
    parcel((.5, .4, .34), (-.62, -.42, .52), "yellow", "red", -.2)
    parcel((.7, .46, .36), (.52, -.5, 0), "blue", "yellow", -.15)
    parcel((.36, .3, .3), (.5, -.5, .48), "red", "white", .3)


def swords():
    """Made of wood, like all their weapons."""
    for side, kind in ((-1, BEAR), (1, PIG)):
        hand = ((.5, -.2, .52), (.6, -.42, .72))
        actor(kind, side * .8, .1, size=1.02, turn=side * -.2, lean=side * -.04, left=hand if side > 0 else DOWN, right=hand if side < 0 else DOWN)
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
    actor(CHICK, .68, -.25, size=.95, turn=-.12, left=HOLDS, right=FRONT)
    rod(.15, .34, (.42, -.78, .42), "white", "z", r2=.2, sides=20)
    for k in range(5):
        ball(.08, (.3 + .06 * k, -.78 + .05 * (k % 2), .63), "cream", 2)
    star(.1, (.42, -.96, .43), .02, "red")


def sheet(colour, draw):
    """Held up with both hands."""
    actor(FROG if draw is route else RABBIT, 0, .1, size=1.1, left=((.5, -.2, .5), (.6, -.44, .62)), right=((.5, -.2, .5), (.6, -.44, .62)))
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
    for z in (.08, 1.5):
        rod(.46, .14, (-.45, 0, z), "wood", "z", sides=32, bevel=.04)
    for s in (-1, 1):
        for y in (-.25, .25):
            rod(.035, 1.3, (-.45 + s * .33, y, .8), "gold", "z", sides=12)
        rod(.33, .62, (-.45, 0, .8 + s * .34), "tower2", "z", r2=.05, sides=28, shade=(.7, .95), turn=(math.pi * (s > 0), 0, 0))
    rod(.26, .2, (-.45, -.09, .28), "yellow", "z", r2=.06, sides=24)
    actor(PIG, .52, -.12, size=1.02, turn=-.1, lean=-.24, left=((.4, -.16, .6), (.46, -.2, .8)))


def bolt():
    """Taller than its owner."""
    slab([(-.12, 1.02), (.34, 1.02), (.14, .3), (.46, .3), (-.2, -.98), (-.04, -.1), (-.4, -.1)], .26, "yellow", .05, 3, at=(.42, .02, 1), shade=(.44, .64))
    actor(RABBIT, -.42, -.1, size=1.08, turn=-.1, left=UP, right=((.44, -.2, .56), (.56, -.3, .74)))


def wrench():
    """The paint is fresh."""
    actor(BEAR, -.12, 0, size=1.12, left=HOLDS, right=((.48, -.1, .66), (.56, -.2, .98)))
    ball(.34, (-.1, .05, 1.3), "hazard", 4, scale=(1.05, 1, .6))
    rod(.37, .05, (-.1, .05, 1.28), "hazard", "z", sides=32, bevel=.02, turn=(-.2, 0, 0))
    tube([(.52, -.26, .95), (.56, -.26, 1.62)], .04, "wood", 10)
    box((.3, .1, .16), (.57, -.26, 1.66), "steel", .03)
    box((.28, .09, .2), (.575, -.26, 1.82), "flowerA", .04)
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
    actor(CHICK, -.1, .05, 1, .82, lean=-.2, left=UP, right=FRONT, sits=True)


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
        actor(kind, x - .12, y + .05, .32, .78, turn=.25, left=UP, right=HOLDS, sits=True)


def moon():
    """In its nightcap."""
    ends = [(math.sin(a), -math.cos(a)) for a in (k * math.pi / 36 - .35 for k in range(43))]
    inner = [(.42 + .72 * math.sin(a), .16 - .74 * math.cos(a)) for a in (k * math.pi / 36 - .25 for k in range(41))]
    slab([(-x, z) for x, z in ends] + [(-x + .76, z) for x, z in reversed(inner)], .34, "yellow", .06, 3, at=(.2, .1, 1.02), scale=(.98, 1, .98), shade=(.42, .62))
    actor(BEAR, .16, -.05, .28, .86, turn=-.1, sits=True, right=UP)
    rod(.29, .55, (.14, -.05, 1.46), "blue", "z", r2=.03, sides=24, turn=(0, .35, 0))
    ring(.27, .06, (.08, -.05, 1.23), "white", "z", 28, 8)
    ball(.09, (.27, -.05, 1.75), "white", 3)


def shield():
    """Nobody gets past this knight."""
    actor(FROG, -.1, 0, size=1.15, left=DOWN, right=FRONT)
    half = [(0, .5), (.2, .45), (.44, .48), (.46, .1), (.34, -.28), (0, -.54)]
    outline = half + [(-x, z) for x, z in half[-2:0:-1]]
    slab(outline, .1, "gold", .04, 3, at=(.4, -.62, .46))
    slab([(x * .82, z * .82) for x, z in outline], .05, "blue", .02, 2, at=(.4, -.68, .46))
    star(.2, (.4, -.73, .48), .05, "white")


def bulb():
    """Help is on its way."""
    actor(CHICK, 0, 0, size=1.2, left=UP, right=UP)
    for k in range(8):
        ring(.56, .17, (0, -.02, .46), ("red", "white")[k % 2], "z", 10, 14, arc=(k * math.pi / 4, (k + 1) * math.pi / 4), scale=(1, .95, 1), shade=(.42, .62))


def heart():
    actor(PIG, 0, .1, size=1.12, left=((.52, -.2, .5), (.46, -.62, .5)), right=((.52, -.2, .5), (.46, -.62, .5)))
    love(1, (0, -.6, .5), "red")
    ball(.075, (-.24, -.72, .7), "pink", 3, scale=(1.5, .3, .8), turn=(0, -.7, 0))


def broken():
    """All hearts are gone."""
    since = parts()
    actor(PIG, sits=True, left=((.42, -.24, .34), (.3, -.42, .2)), right=((.42, -.24, .34), (.3, -.42, .2)))
    for side in (-1, 1):
        tube([(side * .09, -.325, 1.1), (side * .25, -.27, 1.03)], .02, "dark", 8)
    ball(.05, (-.2, -.36, .78), "blue", 3, scale=(.8, .6, 1.5))
    place(since, 0, .1, size=1.25, bow=.06)
    love(.9, (-.62, -.42, .46), "red", -1, lean=-.2)
    love(.9, (.66, -.42, .42), "red", 1, lean=.35)


def piggy():
    """It shows its last coin, which is like those on the road."""
    actor(PIG, -.06, .1, size=1.16, left=((.5, -.2, .46), (.36, -.56, .4)), right=((.5, -.2, .46), (.36, -.56, .4)))
    since = parts()
    rod(.4, .12, (0, 0, 0), "yellow", sides=48, bevel=.03)
    ring(.37, .06, (0, 0, 0), "gold", sides=48, tube=12, scale=(1, 1.5, 1))
    star(.25, (0, 0, 0), .17, "amber")
    place(since, -.06, -.6, .43, size=1.08, turn=.12)


def friends():
    actor(BEAR, -.5, .05, size=1.08, turn=.12, lean=.06, left=UP, right=((.42, -.05, .52), (.62, -.2, .56)))
    actor(PIG, .5, 0, size=1.08, turn=-.12, lean=-.06, left=((.42, .1, .5), (.56, .14, .6)), right=UP)


def lock():
    actor(BEAR, .42, .12, size=1.06, turn=-.15, left=FRONT, right=UP)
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
    actor(RABBIT, .1, 0, 1.34, .98, sits=True, left=UP, right=UP)
    actor(PIG, 1.02, -.9, size=.94, turn=-.25, left=FRONT, right=UP)


def gem():
    """The frog has found the best one."""
    actor(FROG, .94, -.85, size=1.02, turn=-.15, left=UP, right=UP)


def trophy():
    """At the very top."""
    for x, high, tone in ((-.72, .42, "blue"), (0, .66, "red"), (.72, .28, "teal")):
        box((.7, .6, high), (x, .1, high / 2), tone, .05, segments=3, shade=(.42, .6))
        box((.74, .64, .07), (x, .1, high), "white", .03)
    star(.16, (0, -.22, .34), .04)
    actor(RABBIT, 0, .08, .69, .76, left=UP, right=UP)
    hull([(0, 0, .16, .16, 2), (.08, 0, .34, .34, 2), (.34, 0, .46, .46, 2), (.36, 0, .4, .4, 2)], "gold", 24, at=(.72, 0, .52), turn=(0, -math.pi / 2, 0))
    rod(.12, .05, (.72, 0, .34), "black", "z", r2=.1, sides=20)
    rod(.04, .2, (.72, 0, .44), "gold", "z", sides=12)
    actor(CHICK, -.72, .08, .45, .55, right=UP)


def disk():
    """Who sits on it, because nothing more goes in."""
    box((1.7, .8, .62), (0, 0, .31), "teal", .1, segments=4, shade=(.4, .6))
    for x in (-.55, .55):
        box((.16, .84, .66), (x, 0, .31), "wood", .03)
        box((.2, .06, .16), (x, -.42, .52), "gold", .03)
    for x, tone in ((-.7, "red"), (-.25, "yellow"), (.3, "flowerA"), (.72, "blue")):
        ball(.17, (x, -.3, .68), tone, 3, scale=(1.3, 1, .6))
    box((1.76, .84, .2), (0, .04, .84), "teal", .08, segments=4, turn=(.1, .05, 0), shade=(.42, .62))
    actor(RABBIT, .05, -.02, .92, 1.02, lean=.06, sits=True, left=((.4, -.1, .3), (.46, -.16, .04)), right=((.4, -.1, .3), (.46, -.16, .04)))


for scene in (globe, cart, swords, tv, hourglass, karts, bolt, wrench, rocket, moon, shield, bulb, heart, broken, piggy, friends, lock, trophy, disk, chest, gem):
    scene()
    finish(f"topic_{scene.__name__}.glb", reach=.35, floor=scene not in (rocket, bolt), darkest=.7, smallest=0)
for name, drawing in (("map", route), ("calendar", days)):
    sheet("cream", drawing)
    finish(f"topic_{name}.glb", reach=.35, floor=True, darkest=.7, smallest=0)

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
