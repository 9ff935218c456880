# What is cut into the canyon's rock: dwellings, a camp, a mine, hollows with crystals. The wall's front is at y = 0 and shows what lies behind it
# (`isCut` in the world's file), so nothing may be wider behind its opening. A floor is at height 0.
# blender -b -P make.py -- alcoves <output folder>
from kit import *
from caves import cave, frame, pane, sitter

polish(amber=0)  # the light of lamps on rock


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
    frame(cave(6.4, 2.9, 1.7, lamp=(.5, .5), seed=3))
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
    frame(cave(5.6, 2.6, 1.5, lamp=(.85, .4), seed=8))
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
    frame(cave(5, 2.5, 1.5, lamp=(.6, .5), squareness=.5, seed=5))
    timbers(1.95, 2.05, .05, .15)
    for s in (-.55, .55):
        tube([(.1 + s, 0, .09), (-.05 + s * .72, 1.4, .09)], .05, "dark", 4, shade=(.4, .6))
    slab([(-.72, 0), (.72, 0), (1, .85), (-1, .85)], .6, "iron", .05, 1, at=(.1, .55, .34), shade=(.35, .6))
    for s in (-.5, .5):
        rod(.27, .1, (.1 + s, .2, .28), "dark", "y", sides=16)
        rod(.11, .14, (.1 + s, .18, .28), "cream", "y", sides=8)
    for k in range(6):
        boulder(.3, (-.62 + k * .29, .5, 1.2 + .14 * (k % 2) + .1 * (k in (2, 3))), "gold", k, points=9, segments=1, shade=(.5, .8))
    lantern(-1.45, .15, 2.05, .5)
    finish("alcove_mine.glb", reach=2, darkest=.6, faces=True)


def lantern(x, y, top, drop=.4):
    rod(.035, drop + .1, (x, y, top - drop / 2 + .05), "dark", "z", sides=4, ends=False)
    rod(.17, .3, (x, y, top - drop - .05), "lamp", "z", sides=8)
    rod(.22, .1, (x, y, top - drop + .15), "iron", "z", r2=.07, sides=8)


def siesta():
    """Somebody sleeps in a hammock."""
    frame(cave(5.2, 2.5, 1.4, lamp=(.2, .6), seed=6))
    for x in (-1.7, 1.7):
        rod(.1, 1.75, (x, .5, .85), "bark", "z", sides=8, shade=(.3, .6))
    way = [(1.7 * t, .42, .62 + .86 * abs(t) ** 1.8) for t in (k / 5 - 1 for k in range(11))]
    for (x, y, z), (x1, _, z1), colour in zip(way, way[1:], ("rope", "red", "cream", "red", "cream", "red", "cream", "red", "cream", "rope")):
        slab([(x, z), (x1, z1), (x1, z1 - (.3 if colour != "rope" else .07)), (x, z - (.3 if colour != "rope" else .07))], .5, colour, 0, y=y, shade=(.4, .65))
    ball(.42, (.22, .42, .8), "plank", 2, scale=(1.5, .7, .75), shade=(.35, .6))
    ball(.34, (-.62, .3, 1.05), "plank", 2, scale=(1.1, .9, .95), shade=(.4, .65))
    ball(.16, (-.56, .02, .98), "cream", 1, scale=(1.2, .6, .8))
    ball(.05, (-.55, -.08, 1.03), "black", 1)
    for s in (-1, 1):
        ball(.12, (-.66 + s * .26, .3, 1.34), "plank", 1)
        box((.13, .03, .03), (-.58 + s * .16, .0, 1.13), "black", 0)
    ball(.15, (.86, .16, 1.02), "plank", 1, scale=(.8, .8, 1.3))
    lantern(.75, .3, 2.3, .3)
    finish("alcove_siesta.glb", reach=2, darkest=.6, faces=True)


def garage():
    """Even here, somebody has a car to mend."""
    frame(cave(5.8, 2.5, 1.5, lamp=(-.1, .5), seed=9))
    slab([(-1.25, .42), (1.3, .42), (1.36, .82), (.95, .96), (.55, 1.0), (.28, 1.42), (-.6, 1.42), (-.85, 1.0), (-1.25, .92)], .8, "red", .1, 2, at=(-.55, .7, 0), shade=(.4, .65))
    slab([(-.5, 1.02), (.42, 1.02), (.22, 1.33), (-.44, 1.33)], .05, "glass", 0, at=(-.6, .27, 0))
    ball(.12, (.72, .26, .72), "lamp", 1)
    for x in (-1.35, .28):
        rod(.36, .22, (x, .3, .36), "tyre", "y", sides=18, bevel=.05, segments=1)
        rod(.17, .26, (x, .28, .36), "cream", "y", sides=12)
    sitter(1.75, .45, "wood")
    box((.5, .3, .26), (1.05, .2, .14), "teal", .03, segments=1)
    rod(.03, .3, (1.05, .2, .34), "steel", "x", sides=4)
    rod(.34, .22, (-2.3, .5, .12), "tyre", "z", sides=14, bevel=.05, segments=1)
    rod(.34, .22, (-2.3, .5, .35), "tyre", "z", sides=14, bevel=.05, segments=1)
    lantern(1.05, .3, 2.3, .3)
    finish("alcove_garage.glb", reach=2, darkest=.6, faces=True)


def crystals():
    """They have grown where nobody saw them, and still shine from within."""
    frame(cave(5, 1.75, 1, squareness=.75, glow=.3, seed=4, lamp=(0, .5), warm="house4"))
    for x, y, long, lean, colour in ((.1, .6, 1.1, -.05, "purple"), (.85, .5, .86, .3, "pink"), (-.65, .5, .84, -.32, "teal"), (1.5, .35, .45, .55, "purple"),
            (-1.25, .35, .42, -.5, "blue"), (.35, .25, .36, .15, "teal")):
        r, top = .14 + .2 * long, (x + long * math.sin(lean), long * math.cos(lean))
        rod(.85 * r, long, ((x + top[0]) / 2, y, top[1] / 2), colour, "z", r2=r, sides=6, ends=False, turn=(0, lean, 0), shade=(.2, .7))
        rod(r, 1.3 * r, (top[0] + .65 * r * math.sin(lean), y, top[1] + .65 * r * math.cos(lean)), colour, "z", r2=0, sides=6, ends=False,
            turn=(0, lean, 0), shade=(.75, 1))
    finish("alcove_crystals.glb", reach=.6, darkest=.6, faces=True)


def fossil():
    """As large as a car, and somebody small has found it."""
    frame(cave(6, 1.8, .8, squareness=.5, glow=.5, seed=7, lamp=(.2, .5)))
    y = .4
    spine = (-2.25, .34, .05), (-1.6, .42, .08), (-.9, .82, .12), (-.1, 1.04, .15), (.6, .94, .13), (1.05, 1.12, .1), (1.35, 1.3, .09)
    tube([(x, y, z, r) for x, z, r in spine], .15, "cream", 6, shade=(.5, .7))
    for k, long in enumerate((.42, .56, .62, .58, .44)):
        x, top = -.78 + .3 * k, .86 + .05 * k * (4 - k) / 2
        tube([(x, y, top), (x + .1, y - .16, top - .45 * long), (x - .02, y - .1, top - long)], .055, "cream", 4, shade=(.5, .7))
    for x, lean in ((-.95, -.1), (.62, .14)):
        tube([(x, y, .86), (x + lean + .12, y - .14, .46), (x + lean, y - .14, .1), (x + lean + .26, y - .14, .06)], .085, "cream", 5, shade=(.45, .65))
    ball(.24, (1.6, y - .04, 1.3), "cream", 2, scale=(1.15, .8, .9), shade=(.5, .7))
    box((.46, .28, .17), (1.95, y - .04, 1.22), "cream", .06, segments=1, shade=(.5, .7))
    box((.4, .24, .08), (1.9, y - .04, 1.03), "cream", .03, segments=1, turn=(0, .16, 0), shade=(.45, .6))
    ball(.085, (1.62, y - .24, 1.36), "black", 1)
    sitter(-1.75, .2, "plank", size=.55)
    lantern(-.4, .3, 1.7, .25)
    finish("alcove_fossil.glb", reach=.8, darkest=.6, faces=True)


def treasure():
    """Whoever has buried it sleeps on it."""
    frame(cave(5.2, 1.8, 1, squareness=.55, glow=.5, seed=11, lamp=(.1, .4)))
    own = random.Random(2)
    take_off(ball(1, (.1, .5, 0), "gold", 2, scale=(1.35, .3, .66), shade=(.35, .6)), lambda f: f.calc_center_median().z < 0)
    for k in range(15):
        x = -.5 + .2 * k - .9
        high = .62 * math.exp(-(x / .95) ** 2)
        boulder(.25, (x, .3 - .1 * (k % 2), .06 + high * (.55 + .45 * (k % 2))), "gold", k, points=9, segments=1, shade=(.5, .8))
    box((1.05, .6, .5), (-1.45, .55, .26), "wood", .05, segments=1, shade=(.35, .6))
    slab([(-.52, 0), (.52, 0), (.5, .22), (-.5, .22)], .5, "wood", .04, 1, at=(-1.45, .86, .66), turn=(-.9, 0, 0), shade=(.4, .65))
    for x in (-1.82, -1.08):
        box((.1, .64, .54), (x, .55, .27), "gold", .02, segments=1)
    ball(.42, (.1, .34, .8), "pink", 2, scale=(1.5, .8, .72), shade=(.4, .65))  # a pig
    ball(.31, (.78, .22, .76), "pink", 2, scale=(1.08, .9, .95), shade=(.45, .7))
    rod(.12, .12, (.86, -.08, .72), "pink", "y", sides=10, shade=(.1, .3))
    for side in (-1, 1):
        ball(.1, (.78 + .2 * side, .2, 1.04), "pink", 1, shade=(.5, .7))
        box((.12, .03, .03), (.8 + .15 * side, -.07, .85), "black", 0)
    lantern(1.35, .45, 1.6, .3)
    finish("alcove_treasure.glb", reach=.8, darkest=.6, faces=True)


pueblo()
camp()
mine()
siesta()
garage()
crystals()
fossil()
treasure()
