# What is cut into the canyon's rock: dwellings, a camp, a mine, hollows with crystals. The wall's front is at y = 0 and shows what lies behind it
# (`isCut` in the world's file), so nothing may be wider behind its opening. A floor is at height 0.
# blender -b -P alcoves.py -- <output folder>
import os, sys
sys.path.append(os.path.dirname(os.path.abspath(__file__)))
from kit import *
from caves import cave, pane, sill, sitter


def house(x, wide, high, y, light=.04):
    """Its roof's beams stick out."""
    box((wide, .7, high), (x, y + .35, high / 2), "sand", .07, segments=2, shade=(light, light + .2))
    box((wide + .14, .8, .14), (x, y + .35, high), "sand", .04, segments=1, shade=(.35, .45))
    for k in range(3):
        rod(.06, .24, (x + (k - 1) * wide * .32, y - .08, high - .26), "wood", "y", sides=6)


def window(x, z, y, wide=.4, high=.46):
    pane(x, z, wide, high, y - .02, "windowLit")
    pane(x, z - .09, wide + .18, .09, y - .03, "wood", shade=(.3, .3))


def ladder(x, y, high, lean=.25):
    for s in (-.16, .16):
        tube([(x + s, y - lean, 0), (x + s, y, high)], .045, "wood", 4, shade=(.2, .4))
    for k in range(1, 5):
        pane(x, high * k / 5, .34, .08, y - lean * (1 - k / 5) - .04, "wood", shade=(.3, .3))


def pueblo():
    """Two houses under one roof of rock."""
    cave(6.4, 2.9, 1.7, lamp=(.5, .5), seed=3)
    sill(6.4)
    house(.5, 2, 1.85, .7)
    house(-1.35, 1.8, 1.2, .35, .14)
    window(-1.8, .42, .35)
    window(.05, 1.1, .7)
    window(1, 1.1, .7)
    pane(-.95, 0, .56, .86, .33, "teal", shade=(.35, .5))
    ladder(.5, .68, 1.1)
    cactus(2.2, .7)
    finish("alcove_pueblo.glb", reach=2, darkest=.6, faces=True)


def cactus(x, y):
    """In a pot."""
    rod(.24, .4, (x, y, .2), "teal", "z", r2=.3, sides=10)
    for at, high, r in (((x, .72), .9, .17), ((x - .34, .86), .4, .1), ((x + .32, 1), .4, .1)):
        rod(r, high, (at[0], y, at[1]), "cactus", "z", sides=8, bevel=.05, segments=1, shade=(.3, .7))


def camp():
    """Somebody sits at a fire before his tent."""
    cave(5.6, 2.6, 1.5, lamp=(.85, .4), seed=8)
    sill(5.6)
    slab([(-1, 0), (1, 0), (0, 1.6)], .7, "teal", .04, 1, at=(-.75, .75, 0), shade=(.3, .6))
    slab([(-.38, 0), (.38, 0), (0, 1.05)], .04, "dark", 0, at=(-.75, .38, 0))
    sitter(1.9, .5, "plank")
    for lean in (-1.1, 1.1):
        rod(.09, .95, (.85, .4, .16), "bark", "z", sides=6, turn=(0, lean, 0))
    rod(.34, .95, (.85, .4, .6), "hazard", "z", r2=0, sides=7)
    rod(.2, .6, (.85, .16, .44), "lamp", "z", r2=0, sides=7)
    finish("alcove_camp.glb", reach=2, darkest=.6, faces=True)


def timbers(half, high, y, r=.12):
    for s in (-half, half):
        box((2 * r, 2 * r, high), (s, y, high / 2), "bark", .03, segments=1, shade=(0, .2))
    box((2 * half + .5, 2.2 * r, 2.2 * r), (0, y - .02, high), "bark", .03, segments=1, shade=(.1, .3))


def mine():
    """A wagon of gold has come out."""
    cave(5, 2.5, 1.5, lamp=(.6, .5), squareness=.5, seed=5)
    sill(5)
    timbers(1.95, 2.05, .05, .15)
    for s in (-.55, .55):
        tube([(.1 + s, 0, .09), (-.05 + s * .72, 1.4, .09)], .05, "dark", 4, shade=(.4, .6))
    slab([(-.72, 0), (.72, 0), (1, .85), (-1, .85)], .6, "iron", .05, 1, at=(.1, .55, .34), shade=(.35, .6))
    for s in (-.5, .5):
        rod(.27, .1, (.1 + s, .2, .28), "dark", "y", sides=16)
        rod(.11, .14, (.1 + s, .18, .28), "cream", "y", sides=8)
    for k in range(6):
        boulder(.3, (-.62 + k * .29, .5, 1.2 + .14 * (k % 2) + .1 * (k in (2, 3))), "gold", k, points=9, segments=1, shade=(.5, .8))
    rod(.02, .4, (-1.45, .15, 1.85), "dark", "z", sides=4, ends=False)
    rod(.17, .3, (-1.45, .15, 1.5), "lamp", "z", sides=8)
    rod(.22, .1, (-1.45, .15, 1.7), "iron", "z", r2=.07, sides=8)
    finish("alcove_mine.glb", reach=2, darkest=.6, faces=True)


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
