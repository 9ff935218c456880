# Sights of the canyon, one for each kind of place. Each stands at its foot, and its front looks at the viewer.
# blender -b -P make.py -- desert <output folder>
from settlers import *



def balanced_rock():
    """A boulder as big as a house on the tip of a needle. Somebody has put a stick under it, to be safe."""
    worn_rock((0, 0, 0), banded((-1, 4.1), (.9, 3.5), (1.1, 2.7), (2.3, 2.3), (2.5, 2.6), (3.5, 2.4), (3.7, 1.8), (5, 1.5), (5.2, 1.8), (6, 1.65), (6.2, 1.1), (7.9, .9)), 3)
    worn_rock((.4, 0, 7.6), banded((0, .9), (.5, 2.3), (.7, 2.7), (1.6, 3.4), (1.8, 3.7), (2.8, 3.65), (3, 3.35), (3.7, 2.8), (3.9, 2.6), (4.6, 1.2)), 5, 24)
    tube([(4.6, -1.2, .2), (3, -.9, 9)], .16, "wood", 8)
    tube([(2.4, -.9, 9.1), (3.6, -.9, 8.95)], .2, "plank", 8)
    doll(5.4, -1.5, "blue", .2, size=1.3, hat="hazard", waves=True)
    if not PLAIN:  # a nest with a view
        ring(.8, .3, (.2, -.4, 12.3), "wood", "z", 14, 6)
        for k, x in enumerate((-.32, .3)):
            ball(.38, (.2 + x, -.5, 12.75), "yellow", 2, soft=True)
            eye(.24 + x, -.84, 12.88, .12)
    drift(6.4, 3.6, .4, .3, 0, 4)
    stones((-4.6, -1.4, 1.3), (-3.2, -2.4, .6), (3.2, -2.3, .8), colours=("sand", "rock"))
    tufts((-5.6, -1.8), (1.2, -3), (4.4, -2.4), size=1.3)
    finish("balancedrock.glb", reach=1.8, darkest=.69, crease=50)


def front(x, wide, high, colour, trim, sign, top, seed):
    """A house of the town: its wooden front is higher than what stands behind it. top: the outline of that, as shares of width and height."""
    box((wide, 3, high * .8), (x, 1.1, high * .4), "wood", 0, shade=(.3, .5))
    boards(wide, high, (x, -.6, 0), colour, 5, thick=.3, seed=seed, shade=(.4, .6))
    slab([(wide / 2 * s, high + .9 * t) for s, t in top], .34, colour, .05, 1, at=(x, -.6, 0), shade=(.5, .62))
    tube([(x + wide / 2 * s * 1.04, -.72, high + .9 * t + .06) for s, t in top[1:-1]], .13, trim, 5)
    box((wide * .8, .2, .62), (x, -.86, high - .28), trim, .05, segments=1)
    if not PLAIN:
        for k in range(sign):  # letters that nobody can read any more
            box((.2, .1, .3), (x + (k - (sign - 1) / 2) * wide * .66 / sign, -.98, high - .28), "cream", 0)
    # A porch
    box((wide + .3, 1.9, .24), (x, -1.6, .1), "plank", .04, segments=1)
    slab([(-wide / 2 - .2, 0), (wide / 2 + .2, 0), (wide / 2 + .2, .2), (-wide / 2 - .2, .2)], 1.9, trim, .03, 1, at=(x, -1.6, 2.25), turn=(.16, 0, 0))
    for s in (-1, 1):
        rod(.12, 2.2, (x + s * wide / 2, -2.4, 1.1), "cream", "z", sides=8)


def ghost_town():
    """One street, and a lantern that nobody has put out. The ghosts still come to the saloon."""
    drift(13.5, 5, .12, 1.2, .6, 6)
    flat_top, round_top = [(-1, -.2), (-1, .35), (-.55, .35), (-.55, .8), (.55, .8), (.55, .35), (1, .35), (1, -.2)], [
        (-1, -.2), (-1, .2), *((math.cos(a) * .72, .2 + .95 * math.sin(a)) for a in (math.pi * (1 - k / 8) for k in range(9))), (1, .2), (1, -.2)]
    front(-7, 3.4, 3.6, "house3", "cream", 4, flat_top, 1)
    front(-2.6, 4.8, 4.9, "house1", "teal", 6, round_top, 2)
    front(1.9, 3.3, 3.5, "house2", "red", 3, flat_top, 3)
    front(5.9, 3.7, 4.1, "teal", "cream", 4, [(-1, -.2), (-1, .1), (0, 1.2), (1, .1), (1, -.2)], 4)
    for x, z, wide in ((-7.9, 1.25, .7), (-3.95, 1.3, .8), (-1.25, 1.3, .8), (2.7, 1.2, .7), (6.9, 1.3, .7)):
        window(x, -.78, z, wide, .95)
    for x in (-3.9, -1.3):
        window(x, -.78, 3.5, .8, .8)
    for x, colour in ((-6.6, "red"), (1.5, "teal"), (5.5, "red")):
        door(x, -.76, .2, 1, 1.6, colour)
    box((1.15, .12, 1.9), (-2.6, -.8, 1.1), "dark", 0)
    for s in (-1, 1):  # doors that swing
        slab([(-.26, 0), (.26, 0), (.26, .8 + .12 * s), (-.26, .8 - .12 * s)], .12, "plank", .03, 1, at=(-2.6 + s * .3, -1, .75))
    if not PLAIN:  # who looks out
        ball(.34, (-2.6, -1.1, 1.9), "white", 2, soft=True, scale=(1, .7, 1.15))
        for s in (-1, 1):
            ball(.075, (-2.6 + s * .12, -1.34, 1.95), "black", 1, scale=(1, .6, 1.3))
    ball(.24, (-2.6, -1.7, 5.15), "lamp", 1)
    lantern(-4.9, -2.4, 1.7, 1.4)
    keg(-4.7, -3, .1, .45)
    keg(3.9, -2.9, .1, .42, "red", "cream")
    # The tower that gave them water
    for s in (-1, 1):
        for y in (-1, 1):
            tube([(10.3 + s * 1.6, y * 1.2, -.6), (10.3 + s * 1.15, y * .9, 4.5)], .17, "wood", 8)
        tube([(10.3 - s * 1.5, -1.25, .5), (10.3 + s * 1.2, -.95, 4)], .1, "plank", 6)
    tank(10.3, 0, 4.5, 1.75, 2.6, "cream", "red", "teal")
    stones((8, -2.3, .7), (-9.8, -1.5, .9), (12.8, -1.2, .6))
    tufts((8.6, -2.6), (-9, -2.4), (.1, -3.6), size=1.5)
    finish("ghosttown.glb", AFAR, reach=1.5, darkest=.64)


def pithead():
    """The tower over a mine's shaft; its wheel turns. A cuckoo tells the miners when to go home."""
    drift(10.4, 4.2, .25, -.4, .4, 9)
    # The house: a stone foot, boards, a roof of shingles
    x, y = -5.6, .8
    box((5, 3.2, .9), (x, y, .2), "kerb", .06, segments=1, shade=(.34, .5))
    if not PLAIN:
        for k in range(7):
            box((.68, .2, .36), (x - 2.12 + k * .71, y - 1.58, .42 - k % 2 * .05), "stone" if k % 3 else "kerb", .06, segments=1, shade=(.44, .62))
    box((4.7, 2.8, 2.6), (x, y, 1.9), "wood", 0, shade=(.3, .5))
    boards(4.7, 2.5, (x, y - 1.43, .65), "plank", 9, seed=4, shade=(.42, .6))
    for s in (-1, 1):
        box((.3, .34, 2.6), (x + s * 2.3, y - 1.44, 1.9), "wood", .05, segments=1, shade=(.4, .6))
    gable(5.9, 4.2, 1.9, (x, y, 3.15), "red", "plank")
    shingles(5.8, (x, y, 5.12), 2.15, 1.95, ("red", "red", "house1"), 5, 10, 2)
    rod(.17, 5.9, (x, y, 5.14), "brick", "x", sides=10)
    door(x - .1, y - 1.5, .62, 1.05, 1.8, "teal")
    window(x - 1.45, y - 1.5, 1.85, .82, .9)
    window(x + 1.35, y - 1.5, 1.85, .82, .9)
    lantern(x + .62, y - 1.55, 2.45, 1.1)
    # The clock: a house of its own, and its owner
    box((1.75, 1.3, 1.7), (x, y - 1.3, 4.35), "cream", .05, segments=1, shade=(.42, .6))
    slab([(-1.25, -.14), (-1.25, .12), (0, 1.18), (1.25, .12), (1.25, -.14), (0, .9)], 1.8, "teal", .04, 1, at=(x, y - 1.35, 5.12), shade=(.42, .62))
    slab([(-.85, 0), (.85, 0), (0, .82)], 1.2, "cream", 0, at=(x, y - 1.32, 5.18), shade=(.5, .6))
    rod(.62, .14, (x, y - 1.98, 4.4), "wood", "y", sides=20)
    rod(.5, .18, (x, y - 2, 4.4), "white", "y", sides=20)
    if not PLAIN:
        for turn, long in ((.5, .38), (-1.1, .3)):
            box((.08, .06, long), (x + math.sin(turn) * long / 2, y - 2.12, 4.4 + math.cos(turn) * long / 2), "dark", 0, turn=(0, turn, 0))
        box((.5, .12, .5), (x, y - 1.95, 5.4), "dark", .04, segments=1)
        tube([(x, y - 1.9, 5.3), (x + .1, y - 2.6, 5.32)], .05, "steel", 5)
        ball(.27, (x + .1, y - 2.65, 5.52), "blue", 2, soft=True, scale=(1.15, 1, 1))
        ball(.2, (x + .14, y - 2.78, 5.84), "blue", 2, soft=True)
        rod(.08, .26, (x + .4, y - 2.82, 5.82), "hazard", "x", r2=.01, sides=8)
        eye(x + .14, y - 2.96, 5.9, .075, 1)
    tube([(x - 1.75, y + .4, 4.2), (x - 1.75, y + .4, 6.3)], .2, "iron", 10)
    rod(.36, .34, (x - 1.75, y + .4, 6.5), "iron", "z", r2=.05, sides=10)
    # The tower
    for y in (-1.25, 1.25):
        for foot, top in ((-1.9, -.55), (1.9, .55)):
            tube([(foot, y, -.4), (top, y * .6, 9.3)], .26, "wood", 10, shade=(.38, .62))
            if not PLAIN:
                box((.95, .8, .6), (foot, y, .1), "kerb", .08, segments=1)
        if PLAIN and y > 0:
            continue
        tube([(6, y, -.3), (.7, y * .6, 8.9)], .24, "wood", 10, shade=(.38, .62))
        for z, x in ((2.5, 1.58), (5, 1.2), (7.3, .88)):
            tube([(-x - .25, y * .86, z), (x + .25, y * .86, z)], .15, "plank", 8)
            for s in (-1, 1):
                if not PLAIN and y < 0:
                    rod(.13, .2, (s * x, y * .86 - .24, z), "iron", "y", sides=8)
        for z, x in ((2.5, 1.5), (5, 1.15)):
            tube([(-x, y * .84, z + .1), (x * .78, y * .74, z + 2.3)], .1, "plank", 6)
            tube([(x, y * .84, z + .1), (-x * .78, y * .74, z + 2.3)], .1, "plank", 6)
        tube([(2.9, y * .8, 5), (1.2, y * .8, 5)], .13, "plank", 6)
        tube([(4.5, y * .9, 2.5), (1.6, y * .9, 2.5)], .13, "plank", 6)
    boards(2.9, 2.6, (0, 0, 8.3), "plank", 6, thick=.24, seed=3)
    for o in list(bpy.context.scene.objects)[-(1 if PLAIN else 6):]:  # it is a floor
        o.rotation_euler, o.location = (math.pi / 2, 0, 0), (o.location.x, 0, 8.5)
    # What it is about: a way down, and what comes up
    box((2.5, .4, 2.5), (0, .2, 1), "black", 0)
    for s in (-1, 1):
        box((.36, .5, 2.5), (s * 1.15, -.3, 1.2), "wood", .06, segments=1)
    box((3, .56, .4), (0, -.32, 2.45), "wood", .06, segments=1)
    box((1.9, .16, .9), (0, -.62, 3.2), "teal", .08, segments=1)
    if not PLAIN:
        for s in (-1, 1):
            box((.12, .1, 1), (0, -.76, 3.16), "cream", 0, turn=(0, s * .9, 0))
            box((.5, .12, .16), (s * .32, -.78, 3.42), "steel", 0, turn=(0, s * .9, 0))
        for k in range(9):
            box((.3, 1.5, .12), (-.3 + k * .85, -2.15, .3), "wood", .02, segments=1)
    for y in (-2.65, -1.65):
        box((8, .12, .16), (3, y, .42), "steel", 0)
    wagon_of_gold(3.4, -2.15, .46)
    stones((-8.9, -1.2, .8), (7.2, -1.4, .9), (-2.2, -2.6, .42), (8, -1.9, .4))
    tufts((-8.2, -2), (-2.9, -2.4), (6.6, -2.5), (1.2, -3.3))
    finish("pithead.glb", reach=1.3, darkest=.59)
    ring(1.7, .2, (0, 0, 0), "red", "y", 30, 8)
    for k in range(8):
        a = k * math.pi / 4
        tube([(0, 0, 0), (1.6 * math.cos(a), 0, 1.6 * math.sin(a))], .1, "cream", 6)
    rod(.36, .56, (0, 0, 0), "teal", "y", sides=14, bevel=.06, segments=1)
    finish("pithead_wheel.glb", reach=.8, darkest=.74)


def wagon_of_gold(x, y, z):
    """Somebody has come up with it."""
    slab([(-1.25, 1.45), (1.25, 1.45), (.95, .35), (-.95, .35)], 1.35, "iron", .1, 2, at=(x, y, z), shade=(.42, .66))
    box((2.7, 1.5, .2), (x, y, z + 1.45), "steel", .05, segments=1)
    for s in (-1, 1):
        rod(.34, .16, (x + s * .6, y - .62, z + .32), "dark", "y", sides=16)
        rod(.16, .22, (x + s * .6, y - .63, z + .32), "red", "y", sides=10)
    for k in range(5):
        boulder(.44, (x - .85 + k * .44, y + k % 2 * .2 - .1, z + 1.62 + (k == 2) * .1), "amber", k, points=10, segments=1, shade=(.5, .8))
    ball(.46, (x + .35, y, z + 2.15), "bark", 2, soft=True, scale=(1, .9, 1.1), shade=(.4, .62))
    ball(.5, (x + .35, y + .02, z + 2.42), "hazard", 2, scale=(1, 1, .72))
    if PLAIN:
        return
    ball(.15, (x + .35, y - .44, z + 2.46), "lamp", 1)
    ball(.17, (x + .35, y - .45, z + 2.05), "pink", 2, scale=(1.2, .9, .8))
    for s in (-1, 1):
        ball(.075, (x + .35 + s * .2, y - .38, z + 2.2), "black", 1)
        ball(.15, (x + .35 + s * .42, y - .6, z + 1.62), "pink", 1, scale=(1.2, 1, .7))


def wind_pump():
    """It fills a trough for whoever passes. A duck has been the first."""
    drift(6.2, 3.4, .3, 1.4, .2, 5)
    for x in (-1.5, 1.5):
        for y in (-1.5, 1.5):
            tube([(x, y, -.3), (x * .15, y * .15, 10)], .15, "cream", 8)
            if y < 0:
                box((.7, .7, .4), (x, y, .25), "kerb", .07, segments=1)
    for k, z in enumerate((1.8, 4, 6.1, 8)):
        r, up = 1.5 - z * .128, 1.5 - (z + 2) * .128
        for a, b in (((-r, -r), (r, -r)), ((r, -r), (r, r)), ((-r, -r), (-r, r))):
            tube([(*a, z), (*b, z)], .08, "steel", 6)
        if z < 7 and not PLAIN:
            s = 1 if k % 2 else -1
            tube([(-s * r, -r, z), (s * up, -up, z + 2)], .05, "steel", 5)
    boards(1.5, 1.5, (0, 0, 9.2), "plank", 4, thick=.16)
    for o in list(bpy.context.scene.objects)[-(1 if PLAIN else 4):]:
        o.rotation_euler, o.location = (math.pi / 2, 0, 0), (o.location.x, 0, 9.2)
    # It shows how the wind blows.
    slab([(0, -.12), (2.2, -.14), (3.5, -1), (3.2, 0), (3.5, 1), (2.2, .14), (0, .12)], .14, "red", .03, 1, at=(.4, .3, 10.2), shade=(.42, .62))
    slab([(2.35, -.3), (2.7, -.5), (2.7, .5), (2.35, .3)], .18, "white", 0, at=(.4, .3, 10.2))
    rod(.3, .9, (0, .1, 10.2), "iron", "y", sides=12)
    # The trough
    boards(4, 1.2, (4.9, -1.9, .1), "plank", 8, seed=3)
    box((4, 1.7, 1), (4.9, -1, .6), "wood", 0)
    for z in (.35, 1.05):
        box((4.2, .1, .14), (4.9, -2.02, z), "iron", 0)
    box((3.9, 1.6, .1), (4.9, -1, 1.2), "water", 0)
    tube([(.5, -.4, 2.2), (2.6, -.9, 2.1), (3.1, -1, 1.7)], .13, "teal", 8)
    ball(.48, (5.4, -1.2, 1.45), "yellow", 2, soft=True, scale=(1.25, .9, .85), shade=(.42, .62))
    ball(.36, (5.8, -1.3, 2.02), "yellow", 2, soft=True, shade=(.45, .66))
    ball(.17, (6.15, -1.4, 1.96), "amber", 1, scale=(1.3, 1, .55))
    if not PLAIN:
        eye(5.84, -1.62, 2.12, .09, 1)
    stones((-3.4, -1.2, .8), (-2.6, -2, .4), (7.6, -1, .6))
    tufts((-2.2, -2.4), (2.4, -2.4), (7.2, -2.1), (-4.2, -1.2))
    finish("windpump.glb", reach=1.1, darkest=.64)
    for k in range(12):
        a = k * 2 * math.pi / 12
        blade = [(.75, -.16), (2.75, -.46), (2.92, -.3), (2.92, .3), (2.75, .46), (.75, .16)]
        slab(blade[:2] + blade[4:] if PLAIN else blade, .1, "white" if k % 2 else "red", .03, 1, turn=(.22, a, 0), shade=(.46, .6))
    ring(1.9, .07, (0, .06, 0), "steel", "y", 26, 6)
    rod(.46, .44, (0, -.05, 0), "teal", "y", sides=14, bevel=.08, segments=1)
    finish("windpump_wheel.glb", reach=.5, darkest=.8)


for build in (balanced_rock, ghost_town, pithead, wind_pump):
    build()
