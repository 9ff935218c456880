# Who lives in the forest's hill: hollows under the roots, with a home, a toadstool, a garden. The ground's front is at y = 0 and shows what lies
# behind it (`isCut` in the world's file), so nothing may be wider behind its opening. A floor is at height 0. Long climbs lead to the right,
# and so the roofs rise there.
# blender -b -P make.py -- hollows <output folder>
from kit import *
from caves import behind, cave, look_at, pane

RISES = .13


def hollow(width, high, deep, seed, floor="grass"):
    """A root holds its roof. Turf has grown over its sill."""
    rim = cave(width, high, deep, glow=.6, walls="soil", floor=floor, day=1, squareness=.72, seed=seed, rises=RISES)
    tube([(x, -.05, z, .17 + .05 * math.cos(6 * k / len(rim))) for k, (x, z) in enumerate(rim)], .17, "bark", 8, shade=(.42, .68))
    turf(width)
    return rim


def turf(width):
    """A hem of grass, thin at its ends."""
    count, rows = 12 if PLAIN else 30, []
    for i in range(count + 1):
        x = width * 1.04 * (i / count - .5)
        full = max(1 - (2 * i / count - 1) ** 4, 0) ** .5
        low = (.16 + .12 * abs(math.sin(i * 30 / count * .69)) + .06 * abs(math.sin(i * 30 / count * 1.6))) * full
        rows.append([(x, y * full, z) for y, z in ((.2, .02), (-.06, .03 * full), (-.16, -.07 * full), (-.12, -low), (-.02, -low))])
    woven(rows, "grass", shade=(.3, .58))


def lantern(x, y, top, drop=.4):
    rod(.015, drop, (x, y, top - drop / 2), "dark", "z", sides=4, ends=False)
    rod(.11, .2, (x, y, top - drop - .08), "lamp", "z", sides=8)
    rod(.15, .08, (x, y, top - drop + .05), "dark", "z", r2=.04, sides=8)


def bloom(x, y, colour, high=.3):
    pane(x, 0, .05, high, y, "leaf")
    ball(.09, (x, y, high), colour, 1, scale=(1, 1, .7))


def round_door(x, y, r=.64):
    rod(r + .14, .16, (x, y, r), "wood", "y", sides=20, bevel=.04, segments=1, shade=(.45, .7))
    rod(r, .24, (x, y, r), "pine", "y", sides=20, bevel=.04, segments=1, shade=(.45, .7))
    for s in (-.3, 0, .3):
        pane(x + s * r, r - r * (1 - s * s) ** .5 * .9, .035, 1.8 * r * (1 - s * s) ** .5, y - .13, "dark")
    ball(.07, (x + r * .6, y - .17, r), "gold", 1)


def round_window(x, z, y, r=.34):
    rod(r + .1, .12, (x, y, z), "wood", "y", sides=16, shade=(.5, .7))
    rod(r, .16, (x, y, z), "windowLit", "y", sides=16)
    pane(x, z - r, .05, 2 * r, y - .09, "wood")
    pane(x, z - .025, 2 * r, .05, y - .09, "wood")


def toadstool(x, y, high):
    rod(.2 * high, high, (x, y, high / 2), "cream", "z", sides=8, ends=False, shade=(.3, .5))
    ball(.56 * high, (x, y, high), "red", 2, scale=(1, 1, .62), shade=(.25, .55))


def rabbit(x, y, foot=0):
    ball(.13, (x, y, foot + .5), "white", 2)
    ball(.17, (x, y, foot + .25), "white", 2, scale=(1, .8, 1.2))
    for s in (-.05, .05):
        ball(.04, (x + s, y, foot + .72), "white", 1, scale=(.8, .6, 2.6))


def bank(x, y, wide, high):
    """A mound of turf with a round door. It leans on the back of its hollow."""
    take_off(ball(1, (x, y, 0), "grass", 3, scale=(wide / 2, .75, high), shade=(.2, .62)), lambda f: f.calc_center_median().z < 0)
    round_door(x, y - .62, .44)
    for side in (-1, 1):
        round_window(x + side * wide * .31, high * .42, y - .56, .15)
    tube([(x + wide * .2, y, high * .7), (x + wide * .2, y, high * 1.12)], .1, "brick", 8)


def plaster(rim, y):
    """Lit from the middle."""
    def build(b):
        tone = b.verts.layers.float.new("tone")
        middle = b.verts.new((.3, y, .8))
        edge = [b.verts.new((x, y, z)) for x, z in behind(rim, y)]
        for v in edge:
            v[tone] = .28
        middle[tone] = .9
        for k in range(len(edge)):
            b.faces.new((edge[k - 1], middle, edge[k]))
        look_at(b, (0, -9, 1))
    part(mesh(build), "house2")


def home():
    """A round door and lit windows in its plastered back."""
    rim = hollow(5.6, 2.35, 1.25, seed=2)
    plaster(rim, .82)
    round_door(-.35, .75)
    round_window(1.15, .95, .76)
    round_window(-1.65, .8, .76, .27)
    for k in range(2):
        box((.5, .26, .04), (-.35 + .08 * k, .42 - k * .34, .02), "stone", 0)
    lantern(.5, .45, 2)
    for k in range(5):
        bloom(1 + k * .26, .4 + .12 * (k % 2), ("flowerA", "yellow", "flowerB")[k % 3])
    ball(.3, (-2.05, .3, .2), "leaf", 2, rough=.2, soft=True, shade=(.2, .7))
    finish("hollow_home.glb", reach=1.2, darkest=.4, faces=True)


def toadstools():
    """A door in a bank, and neighbours who glow in the dark."""
    hollow(4.9, 2.15, 1.3, seed=6)
    bank(-.35, .9, 2.2, 1.3)
    for x, y, high in ((1.15, .6, 1), (1.7, .45, .5), (-1.85, .3, .42)):
        toadstool(x, y, high)
        for k in range(5 if high > .9 else 3):
            a = .6 + k * 1.1
            ball(.11 * high ** .5, (x + .4 * high * math.cos(a), y - .42 * high * math.sin(a), high * 1.17), "lamp", 1, scale=(1, 1, .5))
    for k in range(3):
        pane(.35 + .2 * k, 0, .04, .22, .3 + .08 * k, "leaf2", shade=(.4, .8))
    finish("hollow_toadstools.glb", reach=1.2, darkest=.4, faces=True)


def garden():
    """Carrots, a beehive, and who eats the carrots. Its upper bed is as much higher as the hill is."""
    hollow(5.8, 2.2, 1.2, seed=9)
    box((2.3, .62, .1), (-1.1, .55, .04), "soil", .05, segments=1, shade=(.5, .8))
    for k in range(8):
        x, y = -1.95 + (k % 4) * .56 + .2 * (k // 4), .4 + .32 * (k // 4)
        rod(.085, .1, (x, y, .13), "hazard", "z", r2=.07, sides=8)
        for t in (-.4, 0, .4):
            pane(x + t * .22, .16, .045, .3 - .06 * abs(t), y - .01, "leaf2", shade=(.4, .8))
    box((1.9, 1, .42), (1.45, .62, .2), "grass", .1, segments=2, shade=(.15, .6))
    rod(.3, .62, (1.75, .6, .7), "sand", "z", r2=.2, sides=12, shade=(.4, .65))
    rod(.32, .05, (1.75, .6, .62), "wood", "z", sides=12)
    rod(.2, .16, (1.75, .6, 1.08), "wood", "z", r2=.03, sides=12)
    rod(.07, .06, (1.75, .31, .6), "black", "y", sides=8)
    rabbit(.85, .5, .4)
    lantern(.1, .5, 2)
    for k in range(4):
        pane(-2.1 + k * .5, 0, .09, .34, .12, "white", shade=(.4, .6))
    pane(-1.35, .16, 1.7, .06, .13, "white", shade=(.4, .6))
    finish("hollow_garden.glb", reach=1.2, darkest=.4, faces=True)


home()
toadstools()
garden()
