# What stands on the canyon's tracks: a mine's gates, wagons and rails, and stacked stones. Same measures as in the forest.
# blender -b -P make.py -- canyontrack <output folder>
from trackparts import *
from walls import at_ravine, rock_wall, DUSK_SHARE

SPAN = EDGES[0] - EDGES[1]


def timber(x, d, height, r=.22):
    rod(r, height, (x, -d, height / 2 - .2), "wood", "z", r2=r * .85, sides=9, bevel=.03, shade=(.25, .7))


def cairn(x, d, seed, count=3, r=.55):
    """Stones on top of each other."""
    z = 0
    for k in range(count):
        size = r * (1 - .17 * k)
        boulder(size, (x + .05 * math.sin(seed + k), -d, z + size * .42), ("rock", "rock2", "sand")[k % 3], seed + k, flat=.62, segments=1,
            points=12, shade=(.25, .62))
        z += size * .92


def lantern(x, d, z):
    rod(.02, .35, (x, -d, z + .3), "dark", "z", sides=4, ends=False)
    rod(.17, .3, (x, -d, z), "lamp", "z", sides=8)
    rod(.22, .1, (x, -d, z + .19), "iron", "z", r2=.08, sides=8)
    rod(.2, .06, (x, -d, z - .17), "iron", "z", sides=8)


def striped_beam(x, z, colours, high, beyond, count=14):
    """Over both lanes."""
    long = (SPAN + 2 * beyond) / count
    for k in range(count):
        box((high * .86, long + .01, high), (x, -(EDGES[1] - beyond + (k + .5) * long), z), colours[k % 2], .05, segments=1)


def sun(x, d, z):
    """The finish's sign looks at the viewer."""
    rod(1.05, .3, (x, -d, z), "hazard", "y", sides=24, bevel=.06)
    rod(.78, .36, (x, -d, z), "yellow", "y", sides=24, bevel=.05)
    for k in range(10):
        slab([(-.17, 1.12), (.17, 1.12), (0, 1.58)], .2, "red", .02, 1, at=(x, -d, z), turn=(0, k * math.pi / 5, 0))


def checkpoint():
    """A mine's gate."""
    for d in EDGES:
        for x in (.2, 1.5):
            cairn(x, d, d + x, 2)
            timber(x, d, 7.4, .2)
        tube([(.2, -d, 1.6), (1.5, -d, 4.2)], .09, "plank", 6)
        tube([(1.5, -d, 4.2), (.2, -d, 6.6)], .09, "plank", 6)
    for x in (.2, 1.5):
        striped_beam(x, 7.2, ("red", "white"), .5, .8)
    for k in range(7):
        box((1.5, .35, .12), (.85, -(EDGES[1] + .6 + k * 2), 7.52), "plank", .03, segments=1)
    for k in range(5):
        lantern(0, EDGES[0] - 1.4 - k * 2.4, 6.4)
    sun(.85, EDGES[0] - .2, 8.5)
    chequers(0, 1.2, -5.4, 5.4, ridge=2.2)
    for d in EDGES:
        timber(3.4, d, 5, .1)
        flag(3.5, d, 4.7, ("white", "black"))
    finish("checkpoint_canyon.glb", reach=.8, darkest=.5)


def drum(x, d, z, colour):
    rod(.46, 1.15, (x, -d, z + .57), colour, "z", sides=12, bevel=.04, segments=1, shade=(.3, .6))
    for height in (.2, .94):
        ring(.465, .04, (x, -d, z + height), colour, "z", 12, 3, shade=(.6, .7))


def start():
    """Drums where the ground before the start ends for vehicles, and a gate behind those that wait."""
    for k in range(11):
        drum(-14, -5.2 + k * 1.05, 0, ("red", "white", "teal")[k % 3])
    for k in range(6):
        drum(-14.1, -3.4 + k * 1.4, 1.15, ("hazard", "red")[k % 2])
    chequers(-.6, .6, -5.4, 5.4, ridge=2.2)
    for d in EDGES:
        cairn(-9.7, d, d + 2, 2, .5)
        timber(-9.7, d, 5.9, .2)
        tube([(-9.7, -d, 4.0), (-9.7, -d + math.copysign(1.5, d), 5.5)], .1, "plank", 6)
        flag(-9.5, d, 4.4, ("leaf2", "white"))
    striped_beam(-9.7, 5.8, ("teal", "white"), .56, .7)
    for k in range(4):
        lantern(-9.7, EDGES[0] - 1.8 - k * 3, 5)
    box((2.9, .2, 1.1), (-9.7, -EDGES[0] - .35, 6.45), "plank", .06, segments=2, shade=(.4, .62))
    for i in range(5):
        for k in range(2):
            box((.42, .06, .36), (-10.54 + i * .42, -EDGES[0] - .48, 6.27 + k * .36), "black" if (i + k) % 2 else "white", 0)


def startline():
    start()
    bunting(-9.5, 1, EDGES[1], 4.6)
    finish("startline_canyon.glb", reach=.8, darkest=.5)


def launcher():
    """Mine wagons on springs push."""
    start()
    for lane in (LANE, -LANE):
        slab([(-.5, .45), (.18, .45), (.18, 1.85), (-.85, 1.85)], 2.9, "steel", .07, 2, at=(-8.4, -lane, 0))
        for s in (-1.1, 0, 1.1):
            box((.1, .2, 1.3), (-8.18, -lane + s, 1.15), "red", .02, segments=1)
        for s in (-1, 1):
            rod(.34, .18, (-8.6, -lane + s, .36), "iron", "y", sides=14, bevel=.03)
            tube([(-13 + t * .06, -lane + s * .8 + .33 * math.cos(t * .55), 1 + .33 * math.sin(t * .55)) for t in range(68)], .08, "steel", 6)
    finish("launcher_canyon.glb", reach=.8, darkest=.5)


def lights(x=1, d=EDGES[1]):
    cairn(x, d, 5)
    timber(x, d, 5.6, .15)
    tube([(x, -d, 4.9), (x + 1.5, -d, 5.3)], .1, "wood", 6)
    lantern(x + 1.3, d, 4.75)
    signal(x, d, 3.9)
    finish("lights_canyon.glb", reach=.5, darkest=.5)


def quarterloop():
    r = 8
    quarter_band(r, floor="amber")
    for y in (-1.3, 1.3):
        tube([(.25, y, -r - .3), (.25, y, -2.2)], .14, "steel", 8)
        tube([(.3, y, -r + .2), (2.2, y, -5.85)], .11, "steel", 8)
        tube([(2.6, y, -r - .3), (2.6, y, -6.2)], .12, "steel", 8)
        cairn(2.6, -y, y, 2, .4)
        cairn(.6, -y, y + 3, 2, .4)
    tube([(.25, -1.75, -5.2), (.25, 1.75, -5.2)], .09, "steel", 6)
    timber(-.35, -1.95, 2.6, .1)
    flag(-.35, -1.95, 2.4, ("yellow", "white"), 1.2, .8)
    finish("quarterloop_canyon.glb", reach=.8, darkest=.5)


def cliff():
    """The ground's end at a ravine, x = 0 is the last driven point: the same rock as on the front, and a rim of stones that is turned with the slope."""
    at_ravine(rock_wall, "rock", ((-.2, 7.4, .6, 6.4), (-7, 9, .8, 6.5)))
    finish("cliff_canyon.glb", reach=.6, darkest=.5, stands=True, faces=True, sinks=("rock", "rock2"), dusk=DUSK_SHARE["rock"])

    rnd = random.Random(3)
    for d, long in rows_of((1.2, 2.6), FRONT + .2, rnd, BACK + .5):
        high = .34 + rnd.uniform(0, .1)
        box((.78, long - .04, high), (0, -d, .05 - high / 2), rnd.choice(("sand", "rock", "sand")), .08, segments=2, shade=(.4, .62))
    finish("brink_canyon.glb", reach=.6, darkest=.5)


def plank():
    """One unit of a bridge for the mine's wagons: sleepers with rails, between iron cables."""
    rnd = random.Random(4)
    for x, colour in ((-.25, "wood"), (.25, "plank")):
        box((.44, 3.3 + rnd.uniform(-.14, .14), .14), (x, 0, -.07), colour, .03, segments=1, shade=(.4, .6), turn=(0, 0, rnd.uniform(-.03, .03)))
    for y in (-1.05, 1.05):
        box((1.02, .1, .1), (0, y, .03), "steel", 0)
    for d, high in RAILS:
        tube([(-.53, -d, high), (.53, -d, high)], .045, "iron", 6)
        tube([(-.53, -d, -.02), (.53, -d, -.02)], .045, "iron", 6)
        tube([(0, -d, -.02), (0, -d, high)], .04, "red", 4)
    finish("plank_canyon.glb", reach=.6, darkest=.5)
    for d, high in RAILS:
        cairn(.2, d, 2 + d, 2, .42)
        rings = 7 if high > 1 else 4
        for k in range(rings):
            rod(.17, .3, (.2, -d, .15 + k * .3), "white" if k % 2 else "red", "z", sides=10, ends=False)
        rod(.22, .12, (.2, -d, .1 + rings * .3), "iron", "z", sides=10, bevel=.02)
        ball(.13, (.2, -d, .24 + rings * .3), "lamp", 2)
    finish("post_canyon.glb", reach=.6, darkest=.5)
    tube([(0, 1.62, 0), (1, 1.62, 0)], .045, "iron")  # from the far post to the first plank's: the game stretches it
    finish("rope_canyon.glb", reach=.6, darkest=.5, smallest=0)


checkpoint()
lights()
startline()
launcher()
booster("canyon", plate="iron", arrows="white")
loop("canyon", floor="amber")
quarterloop()
cliff()
plank()
