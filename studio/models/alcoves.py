# What is cut into the canyon's rock: dwellings, a camp, a mine, hollows with crystals. The wall's front is at y = 0 and shows what lies behind it
# (`isCut` in the world's file), so nothing may be wider behind its opening. A floor is at height 0.
# blender -b -P alcoves.py -- <output folder>
import os, sys
sys.path.append(os.path.dirname(os.path.abspath(__file__)))
from kit import *
from caves import cave, pane, sill


def house(x, wide, high, y, tone=.62):
    """Built from the rock that it stands in."""
    box((wide, .7, high), (x, y + .35, high / 2), "rock", .07, segments=2, shade=(tone, tone + .2))
    box((wide + .1, .78, .1), (x, y + .35, high), "rock", .03, segments=1, shade=(.95, 1))
    for k in range(3):
        rod(.045, .22, (x + (k - 1) * wide * .32, y - .08, high - .24), "wood", "y", sides=6)


def window(x, z, y, wide=.26, high=.32):
    pane(x, z, wide, high, y - .02, "windowLit")
    pane(x, z - .07, wide + .14, .07, y - .03, "wood", shade=(.5, .5))


def ladder(x, y, high, lean=.25):
    for s in (-.12, .12):
        tube([(x + s, y - lean, 0), (x + s, y, high)], .03, "wood", 4, shade=(.5, .7))
    for k in range(1, 6):
        pane(x, high * k / 6, .26, .05, y - lean * (1 - k / 6) - .03, "wood", shade=(.7, .7))


def pueblo():
    cave(6.6, 2.7, 1.7, seed=3)
    sill(6.6)
    house(.35, 1.5, 1.75, .75)
    house(-1.3, 1.7, 1.15, .5, .7)
    house(1.75, 1.3, .95, .45, .66)
    for x, z, y in ((-1.75, .55, .5), (-.02, 1.15, .75), (.68, 1.15, .75), (2, .42, .45)):
        window(x, z, y)
    pane(-1.05, 0, .42, .72, .48, "teal", shade=(.35, .5))
    pane(1.45, 0, .36, .6, .43, "wood", shade=(.3, .4))
    ladder(.5, .72, 1.05)
    rod(.16, .26, (-2.45, .5, .13), "brick", "z", r2=.1, sides=8, shade=(.4, .7))
    rod(.12, .2, (-2.15, .35, .1), "brick", "z", r2=.08, sides=8, shade=(.4, .7))
    finish("alcove_pueblo.glb", reach=2, darkest=.25, faces=True)


def camp():
    """A lit tent and a fire."""
    cave(4.8, 2.1, 1.5, glow=.34, seed=8)
    sill(4.8)
    slab([(-.8, 0), (.8, 0), (0, 1.2)], .8, "cream", .03, 1, at=(-.75, .85, 0), shade=(.34, .58))
    slab([(-.27, 0), (.27, 0), (0, .78)], .04, "lamp", 0, at=(-.75, .42, 0))
    for k in range(4):
        a = k * 1.57 + .4
        rod(.05, .46, (.95 + .1 * math.cos(a), .5 + .1 * math.sin(a), .1), "wood", "z", sides=5, turn=(1.1 * math.sin(a), 1.1 * math.cos(a), 0))
    rod(.2, .46, (.95, .5, .32), "hazard", "z", r2=0, sides=7)
    rod(.13, .3, (.95, .36, .24), "lamp", "z", r2=0, sides=7)
    finish("alcove_camp.glb", reach=2, darkest=.25, faces=True)


def timbers(half, high, y, r=.12):
    for s in (-half, half):
        box((2 * r, 2 * r, high), (s, y, high / 2), "wood", .03, segments=1, shade=(.3, .6))
    box((2 * half + .5, 2.2 * r, 2.2 * r), (0, y - .02, high), "wood", .03, segments=1, shade=(.45, .65))


def mine():
    """Rails lead into the dark. A wagon of gold has come out."""
    cave(4.4, 2.35, 1.7, squareness=.5, glow=.06, seed=5)
    sill(4.4)
    timbers(1.5, 1.8, .05)
    timbers(1.05, 1.45, 1, .1)
    for k in range(5):
        y = .1 + k * .33
        box((1.25 - .1 * k, .12, .05), (.25 - .04 * k, y, .03), "wood", 0, shade=(.5 - .07 * k, .6 - .07 * k))
    for s in (-.4, .4):
        tube([(.25 + s, 0, .09), (.1 + s * .72, 1.65, .09)], .04, "steel", 4, shade=(.4, .6))
    slab([(-.4, 0), (.4, 0), (.56, .55), (-.56, .55)], .5, "steel", .04, 1, at=(.25, .5, .24), shade=(.35, .6))
    for s in (-.3, .3):
        rod(.15, .08, (.25 + s, .22, .2), "iron", "y", sides=16)
    for k in range(5):
        boulder(.17, (-.05 + k * .15, .45, .82 + .05 * (k % 2)), "gold", k, points=9, segments=1, shade=(.5, .8))
    rod(.015, .3, (-.8, .15, 1.5), "dark", "z", sides=4, ends=False)
    rod(.11, .2, (-.8, .15, 1.3), "lamp", "z", sides=8)
    rod(.14, .07, (-.8, .15, 1.43), "iron", "z", r2=.05, sides=8)
    finish("alcove_mine.glb", reach=2, darkest=.25, faces=True)


def crystals():
    """They have grown where nobody saw them."""
    cave(2.3, 1.35, .9, squareness=.75, glow=.3, seed=4)
    sill(2.3)
    for x, long, lean, colour in ((-.1, .95, -.08, "purple"), (.26, .72, .3, "teal"), (-.42, .62, -.42, "teal"), (.52, .42, .62, "purple"), (-.66, .36, -.7, "blue")):
        top = x + long * math.sin(lean), long * math.cos(lean)
        rod(.15, long, ((x + top[0]) / 2, .4, top[1] / 2), colour, "z", r2=.12, sides=5, ends=False, turn=(0, lean, 0), shade=(.3, .75))
        rod(.12, .2, (top[0] + .1 * math.sin(lean), .4, top[1] + .1 * math.cos(lean)), colour, "z", r2=0, sides=5, ends=False, turn=(0, lean, 0), shade=(.75, 1))
    finish("alcove_crystals.glb", reach=.6, darkest=.5, faces=True)


pueblo()
camp()
mine()
crystals()
