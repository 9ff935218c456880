# Where people live in the forest: a cottage, a chalet, a barn and a house with a tower, each with its garden. They look at the viewer.
# The ones whose names end with _far stand in villages on the other side of a valley.
# blender -b -P make.py -- cottages <output folder>
from kit import *

_is_far = False


def is_plainest():
    """Of the plain sister of a far house, only colours remain."""
    return PLAIN and _is_far


def flower(r, at, colour):
    x, y, z = at
    if _is_far or PLAIN:
        flat([(x - r, y, z), (x, y, z - r), (x + r, y, z), (x, y, z + r)], colour, shade=(.5, .6))
    else:
        ball(r, at, colour, 1)


def edge(size):
    """From afar, nobody sees round edges."""
    return dict(bevel=0) if _is_far else dict(bevel=size, segments=1)


def roof(length, width, low, high, colours, over=.38, is_back_seen=False):
    """Two slopes along x of overlapping rows of shingles, with a light board along both gables."""
    slope, reach = math.atan2(high - low, width / 2), math.hypot(width / 2 + over, high - low) + .1
    for side in (-1, 1):
        rows = 1 if PLAIN or side > 0 and not is_back_seen else 4 if _is_far else 7
        count = 1 if rows < 7 else round(length / .42)
        tile = (length + 2 * over) / count
        y, z = side * (width / 4 + over / 2 - .02), (low + high) / 2 + .03
        for k in range(rows):
            t = ((k + .5) / rows - .5) * reach    # from the ridge to the eaves
            for n in range(count):
                x = (n + .5 - count / 2) * tile
                tone = .05 * ((k * 5 + n * 3) % 4 - 1.5 if count > 1 else k % 2)
                box((tile - (.05 if count > 1 else 0), reach / rows + (.1 if rows > 1 else 0), .14),
                    (x, y + side * (t + .03 * (n % 2)) * math.cos(slope), z - (t + .03 * (n % 2)) * math.sin(slope)), colours[(k + n % 2) % len(colours)], 0,
                    turn=(-side * (slope - (.09 if rows > 1 else 0)), 0, 0), shade=(.42 + tone, .6 + tone))
    if is_plainest():
        return
    box((length + 2 * over + .1, .28, .16), (0, 0, high + .22), colours[-1], shade=(.45, .62), **edge(.05))
    half, drop = width / 2 + over + .04, (width / 2 + over) / (width / 2) * (high - low)
    gable = [(-half, high - drop - .16), (0, high - .04), (half, high - drop - .16), (half, high - drop + .1), (0, high + .24), (-half, high - drop + .1)]
    for x in (-length / 2 - over, length / 2 + over):
        slab(gable, .12, "cream", 0, at=(x, 0, 0), turn=(0, 0, math.pi / 2), shade=(.5, .6))


def walls(length, width, low, high, colour, foot="stone"):
    """With a gable on both sides, on a foot that reaches into the slope."""
    box((length + .14, width + .14, 1.5), (0, 0, -.42), foot, shade=(.22, .55), **edge(.07))
    slab([(-width / 2, -.6), (width / 2, -.6), (width / 2, low), (0, high), (-width / 2, low)], length, colour, 0, turn=(0, 0, math.pi / 2), shade=(.36, .6))


def window(x, y, z, shutters=None, wide=.56, high=.66, has_flowers=True):
    """A lit pane in a frame, between two shutters."""
    if is_plainest():
        paint([oblong(wide, high)], (x, y - .03, z), "windowLit")
        return
    box((wide + .2, .14, high + .2), (x, y, z), "cream", 0, shade=(.5, .6))
    paint([oblong(wide / 2 - .05, high / 2 - .05, s * (wide + .03) / 4, t * (high + .03) / 4) for s in (-1, 1) for t in (-1, 1)], (x, y - .08, z), "windowLit")
    if shutters:
        for s in (-1, 1):
            box((.3, .1, high + .18), (x + s * (wide / 2 + .27), y - .03, z), shutters, 0, shade=(.48, .6))
    if has_flowers:
        box((wide + .34, .26, .18), (x, y - .16, z - high / 2 - .18), "wood", 0, shade=(.45, .6))
        for k in range(3 if _is_far else 5):
            t = (k + .5) / (3 if _is_far else 5) - .5
            flower(.14 if _is_far else .1, (x + t * (wide + .3), y - .22, z - high / 2 - .04), ("flowerA", "yellow", "flowerB")[k % 3])


def door(x, y, colour, high=1.35, foot=0):
    if is_plainest():
        paint([oblong(.8, high, 0, high / 2)], (x, y - .03, foot), colour)
        return
    box((1.02, .14, high + .12), (x, y, foot + high / 2 + .04), "cream", 0, shade=(.5, .6))
    box((.78, .18, high), (x, y - .02, foot + high / 2), colour, 0, shade=(.42, .58))
    box((1.1, .5, .2), (x, y - .26, foot - .08), "stone", 0, shade=(.45, .6))
    slab([(-.72, 0), (.72, 0), (0, .4)], .6, colour, 0, at=(x, y - .24, foot + high + .14), shade=(.45, .62))
    if not _is_far and not PLAIN:
        ball(.06, (x + .26, y - .14, foot + high * .45), "gold", 1)


def chimney(x, y, top, colour="brick"):
    """Somebody is at home: it smokes."""
    box((.52, .52, 1.6), (x, y, top - .8), colour, shade=(.35, .6), **edge(.05))
    if is_plainest():
        return
    box((.68, .68, .15), (x, y, top), "stone", 0, shade=(.45, .6))
    if PLAIN:
        return
    plume = ((0, 0, .1), (.06, .34, .24), (.24, .7, .33), (.56, 1, .3), (.8, 1.36, .2), (1.16, 1.56, .05))
    tube([(x + dx, y, top + dz, r) for dx, dz, r in plume], .3, "white", 4 if _is_far else 12, shade=(.5, .56))


def garden(left, right, y, gate, seed=1):
    """Behind a fence: bushes, and flowers beside the path to the gate. Its posts reach into a slope."""
    if PLAIN:
        return
    rnd = random.Random(seed)
    count = round((right - left) / (.42 if _is_far else .28))
    pickets = [x for x in (left + (k + .5) * (right - left) / count for k in range(count)) if abs(x - gate) > .55]
    paint([[(x - .07, -1.1), (x + .07, -1.1), (x + .07, .46), (x, .58), (x - .07, .46)] for x in pickets], (0, y, 0), "cream", shade=(.46, .6))
    for a, b in ((left, gate - .55), (gate + .55, right)):
        box((b - a, .05, .09), ((a + b) / 2, y + .05, .26), "cream", 0)
    for x, size in ((left + .35, .62), (right - .4, .74), (left + 1.05, .4)):
        ball(size, (x, y + .6, .1), ("leaf", "leaf2")[size > .7], 1 if _is_far else 2, rough=.15, seed=seed, soft=True, scale=(1.1, .8, .95), shade=(.2, .8))
    for k in range(5 if _is_far else 9):
        flower(.1, (gate + rnd.uniform(.5, 1.5) * (1 - 2 * (k % 2)), y + rnd.uniform(.15, .5), .16), ("flowerA", "yellow", "flowerB")[k % 3])


def cottage():
    """Of plaster and timber. Its windows are where the map lights them."""
    walls(3.9, 2.9, 2.35, 3.85, "cream")
    roof(3.9, 2.9, 2.35, 3.95, ("brick",))
    chimney(1.1, .45, 4.7)
    if not is_plainest():
        for x, wide in ((-1.92, .16), (-.78, .12), (.42, .12), (1.92, .16)):
            box((wide, .1, 2), (x, -1.47, 1.3), "wood", 0)
        box((3.95, .12, .16), (0, -1.48, 2.16), "wood", 0)
    door(-.2, -1.46, "wood", 1.5, .2)
    for x in (-1.35, 1.2):
        window(x, -1.46, 1.35, "leaf2", .54, .6)
    garden(-2.5, 2.5, -2.5, -.2)


def chalet():
    """Its gable looks at the viewer. Above, it is of wood and has a balcony."""
    before = set(bpy.context.scene.objects)
    walls(3.4, 4.3, 2.3, 3.9, "wood")
    roof(3.4, 4.3, 2.3, 4.0, ("wood",), .5, is_back_seen=True)
    for o in set(bpy.context.scene.objects) - before:
        o.matrix_basis = Matrix.Rotation(math.pi / 2, 4, "Z") @ o.matrix_basis
    box((4.36, 3.46, 1.9), (0, 0, .55), "cream", 0, shade=(.4, .6))
    chimney(1.2, .6, 4.7, "stone")
    door(-.9, -1.74, "red", 1.2, .1)
    window(.95, -1.74, .95, "red", .7, .56)
    window(0, -1.72, 2.66, None, .62, .6, has_flowers=False)
    if is_plainest():
        return
    box((4.7, .8, .14), (0, -2.05, 1.58), "plank", 0)
    paint([oblong(.16, .44, -2.2 + k * .275, .26) for k in range(17)], (0, -2.42, 1.62), "plank", shade=(.5, .62))
    box((4.7, .1, .1), (0, -2.42, 2.1), "plank", 0)
    for k in range(9):
        flower(.15, (-2 + k * .5, -2.5, 2.12 - .04 * (k % 2)), ("flowerA", "leaf2", "flowerB")[k % 3])
    garden(-2.6, 2.7, -3, -.9, seed=2)


def barn():
    """Of red boards with white edges, and the hay looks out above the gate."""
    before = set(bpy.context.scene.objects)
    walls(4.2, 3.7, 2.4, 4.1, "brick")
    roof(4.2, 3.7, 2.4, 4.2, ("house3",), .35, is_back_seen=True)
    for o in set(bpy.context.scene.objects) - before:
        o.matrix_basis = Matrix.Rotation(math.pi / 2, 4, "Z") @ o.matrix_basis
    y = -2.12
    if is_plainest():
        paint([oblong(1.9, 1.7, 0, .85)], (0, y - .03, 0), "cream")
        paint([oblong(1.6, 1.4, 0, .85)], (0, y - .06, 0), "brick")
        return
    for x in (-1.84, 1.84):
        box((.18, .12, 2.5), (x, y, 1.1), "cream", 0)
    box((3.7, .12, .16), (0, y, 2.34), "cream", 0)
    for s in (-1, 1):  # two wings of a gate, each with a cross
        x = s * .56
        box((1.1, .12, 1.8), (x, y - .03, .9), "cream", 0)
        paint([[(-.4, -.66), (.4, -.66), (0, -.1)], [(.4, -.66), (.4, .66), (.1, 0)], [(.4, .66), (-.4, .66), (0, .1)], [(-.4, .66), (-.4, -.66), (-.1, 0)]],
            (x, y - .1, .9), "brick", shade=(.4, .5))
    box((1.04, .14, .9), (0, y, 2.98), "cream", 0)
    paint([oblong(.8, .68)], (0, y - .08, 2.98), "soil", shade=(.2, .3))
    ball(.4, (0, y - .05, 2.78), "rope", 1, scale=(1, .6, .6))
    rod(.5, .8, (2.6, y + .4, .42), "rope", "y", sides=10, shade=(.4, .66))
    rod(.42, .7, (-2.5, y + .3, .3), "wood", "z", sides=8)
    garden(-3, 3.2, -3.1, 0, seed=3)


def tower_house():
    """Somebody wanted to see over the trees."""
    walls(3.2, 2.7, 1.9, 3.3, "house2")
    roof(3.2, 2.7, 1.9, 3.4, ("house3",))
    before = set(bpy.context.scene.objects)
    rod(1.02, 5, (0, 0, 1.7), "cream", "z", r2=.92, sides=8 if _is_far else 14, ends=False, shade=(.34, .6))
    rod(1.4, 2.1, (0, 0, 5.2), "house3", "z", r2=.04, sides=8 if _is_far else 14, shade=(.4, .7), **edge(.04))
    if not is_plainest():
        rod(1.1, .2, (0, 0, 2.9), "wood", "z", sides=8 if _is_far else 14)
        if not _is_far and not PLAIN:
            ball(.14, (0, 0, 6.3), "gold", 1)
        slab([(0, 0), (.8, .2), (0, .42)], .04, "red", 0, at=(0, 0, 6.4))
        rod(.04, .9, (0, 0, 6.5), "gold", "z", sides=4)
    for o in set(bpy.context.scene.objects) - before:
        o.matrix_basis = Matrix.Translation((-1.75, -.6, 0)) @ o.matrix_basis
    window(-1.75, -1.56, 3.55, None, .46, .62, has_flowers=False)
    window(-1.75, -1.62, 1.3, None, .46, .6)
    door(.1, -1.36, "teal", 1.3, .1)
    window(1.12, -1.36, 1.15, "teal", .46, .56)
    chimney(1, .4, 4.1)
    garden(-2.9, 2.3, -2.6, .1, seed=4)


for build in (cottage, chalet, barn, tower_house):
    for _is_far in (False, True):
        build()
        finish(f"{build.__name__}{'_far' if _is_far else ''}.glb", reach=1.2, floor=True, darkest=.45, stands=True, faces=_is_far, pixels=15 if _is_far else 35)
