# What stands on the city's tracks: signal bridges on striped piers, walls of tyres, steel gratings. Same measures as in the forest.
# blender -b -P make.py -- citytrack <output folder>
from trackparts import *

MIDDLE, SPAN = (EDGES[0] + EDGES[1]) / 2, EDGES[0] - EDGES[1]


def pier(x, d, high, r=.5):
    for k in range(int(high / .62)):
        box((r, r, .62), (x, -d, .31 + k * .62), "hazard" if k % 2 else "black", .04, segments=1)
    box((r + .6, r + .5, .36), (x, -d, .16), "steel", .08, segments=1)


def lattice(x, low, high, r=.16):
    """A girder over both lanes."""
    for z in (low, high):
        box((r, SPAN + .5, r), (x, -MIDDLE, z), "steel", .03, segments=1)
    for k in range(12):
        d = EDGES[1] + .4 + k * 1.02
        tube([(x, -d, low), (x, -d - .5, high), (x, -d - 1.0, low)], .05, "steel", 4)


def lamps(x0, x1, d, z, count):
    for k in range(count):
        ball(.11, (x0 + (x1 - x0) * k / (count - 1), -d, z), "lamp" if k % 2 else "red", 1)


def checkpoint():
    """A signal bridge with chequered boards."""
    for d in EDGES:
        pier(.6, d, 7.4)
    lattice(.95, 6.5, 7.7)
    for i in range(12):
        for k in range(2):
            box((.12, 1.06, .54), (.15, -(EDGES[1] + .5 + i * 1.06), 6.84 + k * .54), "black" if (i + k) % 2 else "white", 0)
    for z in (6.5, 7.7):
        box((.2, SPAN + .5, .14), (.15, -MIDDLE, z), "steel", .03, segments=1)
    box((3.6, .22, 1.5), (.6, -EDGES[0] - .1, 8.5), "dark", .1, segments=3)  # looks at the viewer
    for i in range(6):
        for k in range(2):
            box((.52, .06, .5), (-.7 + i * .52, -EDGES[0] - .24, 8.25 + k * .5), "black" if (i + k) % 2 else "white", 0)
    lamps(-.9, 2.1, EDGES[0] + .1, 9.32, 7)
    chequers(0, 1.2, -5.4, 5.4)
    for d in EDGES:
        rod(.09, 5, (3.2, -d, 2.4), "steel", "z", sides=8)
        flag(3.3, d, 4.7, ("white", "black"))
    finish("checkpoint_city.glb", reach=.8, darkest=.5)


def tyre(x, d, z, colour):
    ring(.4, .19, (x, -d, z + .18), colour, "z", 12, 5, shade=(.3, .6))


def start():
    """Tyres where the ground before the start ends for vehicles, and a gantry with arrows behind those that wait."""
    for k in range(10):
        for layer in range(5 if k % 3 else 4):
            tyre(-14, -5.1 + k * 1.12, layer * .36, ("white", "red", "tyre")[(k + layer) % 3])
    chequers(-.6, .6, -5.4, 5.4)
    for d in EDGES:
        pier(-9.7, d, 5.6, .42)
        flag(-9.4, d, 4.4, ("leaf2", "white"))
    lattice(-9.7, 5.2, 6.2)
    for k in range(3):
        box((.16, 2.6, .86), (-9.8, -(EDGES[1] + 2.4 + k * 3.8), 5.7), "teal", .05, segments=1)
    box((3.2, .2, 1.2), (-9.7, -EDGES[0] - .25, 6.3), "teal", .1, segments=3)
    for i in range(3):
        slab([(-.3, -.34), (.02, -.34), (.34, 0), (.02, .34), (-.3, .34), (.02, 0)], .08, "white", 0, at=(-10.5 + i * .8, -EDGES[0] - .38, 6.3))
    lamps(-10.95, -8.45, EDGES[0] + .25, 6.98, 6)


def startline():
    start()
    bunting(-9.5, 1, EDGES[1], 4.6)
    finish("startline_city.glb", reach=.8, darkest=.5)


def launcher():
    """Rams push a plate."""
    start()
    for lane in (LANE, -LANE):
        box((.35, 2.9, .95), (-8.4, -lane, .6), "hazard", .1, segments=3)
        for s in (-.8, .8):
            rod(.16, 4.6, (-10.9, -lane + s, .6), "steel", "x", sides=10, bevel=.03)
            rod(.24, 2.2, (-12.4, -lane + s, .6), "red", "x", sides=12, bevel=.04)
    finish("launcher_city.glb", reach=.8, darkest=.5)


def lights(x=1, d=EDGES[1]):
    pier(x, d, 5.6, .34)
    signal(x, d, 4.2)
    finish("lights_city.glb", reach=.5, darkest=.5)


def quarterloop():
    r = 8
    quarter_band(r, floor="kerb", rims=("hazard", "black"), arrows="teal")
    for y in (-1.3, 1.3):
        tube([(.25, y, -r - .3), (.25, y, -2.2)], .15, "teal", 8)
        tube([(.3, y, -r + .2), (2.2, y, -5.85)], .12, "teal", 8)
        tube([(2.6, y, -r - .3), (2.6, y, -6.2)], .13, "teal", 8)
    for x, z in ((.25, -5.2), (2.6, -7.1)):
        tube([(x, -1.75, z), (x, 1.75, z)], .1, "teal", 6)
    rod(.08, 2.8, (-.35, 1.95, 1.2), "steel", "z", sides=8)
    flag(-.35, -1.95, 2.4, ("yellow", "black"), 1.2, .8)
    finish("quarterloop_city.glb", reach=.8, darkest=.5)


def cliff():
    """The ground's end at a ravine, x = 0 is the last driven point: courses of stone and brick, and plaster with bricks showing below."""
    rnd, z = random.Random(3), -.05
    core = (.4, FRONT - BACK - .3, -DEEPEST), (-.22, -(FRONT + BACK) / 2, DEEPEST / 2), "viaduct", 0
    if PLAIN:  # its stones touch, so that nothing has to lie behind them
        only_shade(box(*core))
        stone((.4, FRONT - BACK - .3, -DEEPEST - 4.8), (-.22, -(FRONT + BACK) / 2, DEEPEST / 2 - 2.4), "viaduct", 0, shade=(.1, .34))
    else:
        box(*core, shade=(.1, .4))
    joint, uneven = (-.02, 0) if PLAIN else (.05, 1)
    for row in range(7):
        high, colour = (.6, "viaduct2") if row in (0, 6) else (.74, "viaduct")
        for d, long in rows_of((1.5, 2.1), FRONT + (.08 if row else .16), rnd, BACK + .2):
            out = uneven * (rnd.uniform(0, .07) + .08 * (colour == "viaduct2"))
            stone((.5, long - joint, high - .8 * joint), (-.2 + out, -d, z - high / 2), colour, .055, is_last=d + long / 2 > FRONT, shade=(.3, .5))
        z -= high
    for _ in range(34):
        stone((.3, rnd.uniform(.6, 1.1), .36), (-.1, -rnd.uniform(BACK + 1, FRONT - .6), z - .45 * rnd.randint(1, 40)), "viaduct", 0, is_last=False,
            shade=(.36, .54))
    for depth in (-14, -22):
        stone((.6, FRONT - BACK - .2, .5), (-.14, -(FRONT + BACK) / 2, depth), "viaduct2", .06, shade=(.3, .5))
    finish("cliff_city.glb", reach=.6, darkest=.5, stands=True, faces=True)

    for k, (d, long) in enumerate(rows_of((1.9, 2.1), FRONT + .14, rnd, BACK + .5)):
        box((.78, long - .04, .36), (0, -d, -.13), ("kerb", "hazard")[k % 2], .07, segments=2, shade=(.42, .62))
    finish("brink_city.glb", reach=.6, darkest=.5)


def plank():
    """One unit of a footbridge of steel."""
    box((.98, 3.3, .1), (0, 0, -.06), "iron", .02, segments=1, shade=(.45, .6))
    for k in range(4):
        box((.1, 2.9, .03), (-.36 + k * .24, 0, 0), "steel", 0)
    for y in (-1.56, 1.56):
        box((.98, .24, .2), (0, y, -.02), "hazard", .03, segments=1)
        box((.3, .25, .21), (0, y, -.02), "black", 0, turn=(0, 0, .35))
    for d, high in RAILS:
        tube([(-.53, -d, high), (.53, -d, high)], .05, "teal", 6)
        if high > 1:
            tube([(-.53, -d, .55), (.53, -d, .55)], .03, "steel", 4)
        tube([(0, -d, -.02), (0, -d, high)], .04, "teal", 4)
    finish("plank_city.glb", reach=.6, darkest=.5)
    for d, high in RAILS:
        top = high + .35
        box((.5, .5, top + .1), (.2, -d, top / 2 - .1), "wall", .06, segments=1, shade=(.35, .6))
        box((.62, .62, .16), (.2, -d, top), "kerb", .04, segments=1)
        rod(.05, .5, (.2, -d, top + .3), "dark", "z", sides=6, ends=False)
        ball(.2, (.2, -d, top + .65), "lamp", 2)
        rod(.14, .06, (.2, -d, top + .86), "dark", "z", sides=8)
    finish("post_city.glb", reach=.6, darkest=.5)
    tube([(0, 1.62, 0), (1, 1.62, 0)], .05, "teal")  # from the far post to the first plank's: the game stretches it
    finish("rope_city.glb", reach=.6, darkest=.5, smallest=0)


checkpoint()
lights()
startline()
launcher()
booster("city", plate="steel", arrows="white", hub="teal")
loop("city", sunk=.28, floor="kerb", rims=("hazard", "black"), arrows="teal")
quarterloop()
cliff()
plank()
