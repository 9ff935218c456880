# What grows on vehicles as their parts get better: at the third, fifth and seventh level of a part comes one more piece of it. All pieces of
# a vehicle stand in one model, in the space of its body: "truck_fittings" for "truck". Jets have to find room between them.
# blender -b -P make.py -- fittings <output folder> [plain] [body ...]
from contextlib import contextmanager
from carparts import *

PARTS = {"engine": 0, "suspension": 2, "tilt": 3}  # as the game numbers them; tyres only get wider


@contextmanager
def piece(part, step):
    """Whatever is made within comes with this step of the part."""
    before = set(bpy.context.scene.objects)
    yield
    for o in set(bpy.context.scene.objects) - before:
        o["flags"] = PARTS[part] / 255, step / 255


def pipes(path, r=.10, flare=.30, bell=2.1, colour="chrome"):
    """One on each side. With the next step they end in trumpets. path: for the far one. bell: how much wider their ends are."""
    (x0, y0, z0), (x, y, z) = path[-2:]
    way = Vector((x - x0, y - y0, z - z0)).normalized()
    for s in (-1, 1):
        turned = Vector((way.x, s * way.y, way.z))
        turn = Vector((0, 0, 1)).rotation_difference(turned).to_euler()
        place = Vector((x, s * y, z))
        with piece("engine", 1):
            tube([(a, s * b, c) for a, b, c in path], r, "chrome", 8)
            if not PLAIN:
                rod(r * .75, .02, place, "black", sides=10, turn=turn)
        with piece("engine", 2):
            rod(r * 1.15, flare, place + turned * flare * .5, colour, r2=r * bell, sides=14, turn=turn)
            rod(r * (bell - .25), .02, place + turned * (flare + .002), "black", sides=14, turn=turn)
            rod(r * 1.5, .09, place - turned * .02, "gold", sides=14, turn=turn)


def blower(x, z, colour="black", width=.56, size=1):
    """A hungry mouth on the bonnet."""
    with piece("engine", 3):
        box((.62 * size, width * .8, .20 * size), (x, 0, z + .08 * size), "chrome", .03, segments=1)
        slab([(x - .42 * size, z + .16 * size), (x - .36 * size, z + .36 * size), (x + .10 * size, z + .56 * size), (x + .42 * size, z + .54 * size),
            (x + .36 * size, z + .16 * size)], width, colour, .05, 1)
        box((.03, width * .76, .24 * size), (x + .41 * size, 0, z + .36 * size), "black" if colour != "black" else "gold", 0, turn=(0, -.16, 0))


def bar(x, low, high, half, r=.06):
    """A bar of pipes before the nose."""
    with piece("suspension", 1):
        tube([(x - .18, -half, low), (x, -half, low + .12), (x + .02, -half, high - .1), (x - .02, -half + .12, high), (x - .02, half - .12, high), (x + .02, half, high - .1),
            (x, half, low + .12), (x - .18, half, low)], r, "chrome", 8)
        tube([(x + .02, -half, (low + high) / 2), (x + .02, half, (low + high) / 2)], r * .8, "chrome", 8)


def lights(x, z, count, apart, r=.13, feet=0):
    with piece("suspension", 2):
        for i in range(count):
            y = (i - (count - 1) / 2) * apart
            rod(r, .15, (x, y, z), "dark", "x", r2=r * .9, sides=12)
            rod(r * .82, .04, (x + .075, y, z), "lamp", "x", sides=12)
            if feet:
                box((.05, .05, feet), (x, y, z - r - feet / 2 + .03), "dark", 0)


def springs(x, y, z, height=.42, colour="yellow"):
    """They look out of the bodywork, so long have they become."""
    with piece("suspension", 3):
        for s in (-1, 1):
            rod(.07, height, (x, s * y, z + height / 2), "chrome", "z", sides=8)
            for k in range(3):
                rod(.15, .055, (x, s * y, z + height * (.2 + k * .24)), colour, "z", sides=12, turn=(.12, 0, 0))
            rod(.17, .08, (x, s * y, z + height), "gold", "z", r2=.12, sides=12)


def tail(x, z, y, top, colour, deck=None):
    """Fins that grow at the rear corners until they carry a wing. x, z: where they stand; top: how high the wing is."""
    middle = z + (top - z) * .55
    for s in (-1, 1):
        with piece("tilt", 1):
            slab([(x + .12, z), (x - .42, z), (x - .74, middle), (x - .42, middle)], .09, colour, .02, 1, y=s * y)
        with piece("tilt", 2):
            slab([(x - .36, middle - .03), (x - .78, middle - .03), (x - 1.0, top + .04), (x - .62, top + .04)], .10, "gold", .02, 1, y=s * y)
        with piece("tilt", 3):
            slab([(x - .18, top - .12), (x - .26, top + .20), (x - 1.04, top + .38), (x - 1.12, top - .02)], .07, "black", .02, 1, y=s * (y + .12))
    with piece("tilt", 3):
        (deck or plank)(x, top, 2 * y + .2, colour)


def wing_profile(x, top):
    return [(x - .20, top + .02), (x - .30, top + .11), (x - 1.02, top + .21), (x - 1.04, top + .13), (x - .6, top + .03)]


def plank(x, top, width, colour):
    slab(wing_profile(x, top), width, colour, .02, 1)


def striped(*colours):
    def deck(x, top, width, colour):
        count = 7
        for i in range(count):
            slab(wing_profile(x, top), width / count, colours[i % len(colours)] or colour, 0, y=(i - (count - 1) / 2) * width / count)
    return deck


def chequered(x, top, width, colour):
    plank(x, top, width, colour)
    n = 8
    for row in range(2):
        for i in range(n):
            if (i + row) % 2:
                box((.20, width / n, .02), (x - .62 - row * .2, (i - (n - 1) / 2) * width / n, top + .165 + row * .028), "black", 0, turn=(0, .14, 0))


def pickup():
    pipes([(-1.02, .82, .80), (-1.02, .92, 1.28), (-1.10, 1.0, 1.66)], .125)  # lower than the mascot, which stands behind them in the garage
    blower(1.42, .80)
    bar(2.50, .06, .98, .62)
    lights(2.48, 1.13, 3, .42, .14)
    springs(1.32, .60, .80)
    tail(-1.86, .90, .88, 1.52, "red")


def taxi():
    pipes([(1.06, .90, .62), (.98, .94, 1.10), (.62, .96, 1.84)], .115)
    blower(1.30, .78, "yellow")
    bar(2.26, .02, .86, .58)
    lights(.42, 1.86, 4, .36, .14, feet=.10)
    springs(1.32, .58, .78, colour="red")
    tail(-1.72, .88, .86, 1.54, "yellow", chequered)


def buggy():
    pipes([(-1.10, .34, .50), (-1.12, .80, .84), (-1.34, .98, 1.16), (-1.76, 1.04, 1.60)], .11)
    with piece("engine", 3):
        for k in range(3):
            for s in (-1, 1):
                rod(.06, .42, (-1.08 - k * .2, s * .2, .98), "chrome", "z", r2=.11, sides=10)
                rod(.10, .02, (-1.08 - k * .2, s * .2, 1.19), "black", "z", sides=10)
    bar(2.24, -.02, .52, .50, .05)
    lights(2.20, .66, 4, .28, .13)
    springs(1.08, .46, .66, .50, "red")
    for s in (-1, 1):
        with piece("tilt", 1):
            slab([(-1.60, .48), (-1.78, .44), (-2.30, 1.14), (-2.12, 1.16)], .08, "gold", .015, 1, y=s * .26)
        with piece("tilt", 2):
            slab([(-2.10, 1.10), (-2.32, 1.08), (-2.62, 1.60), (-2.32, 1.60)], .09, "teal", .015, 1, y=s * .26)
        with piece("tilt", 3):
            slab([(-1.98, 1.42), (-2.06, 1.76), (-2.92, 1.94), (-3.0, 1.50)], .07, "black", .02, 1, y=s * .98)
    with piece("tilt", 1):
        slab([(-1.98, 1.10), (-2.04, 1.17), (-2.52, 1.24), (-2.52, 1.16)], .74, "teal", .02, 1)
    with piece("tilt", 3):
        plank(-1.86, 1.56, 1.92, "teal")


def hopper():
    """Its wing is of the awning's cloth, and what helps its motor to breathe is a pineapple."""
    pipes([(-1.52, .90, .60), (-1.96, .92, .74), (-2.26, .94, 1.10), (-2.40, .96, 1.56)], .105)
    with piece("engine", 3):
        rod(.24, .07, (1.18, 0, .92), "chrome", "z", sides=12)
        ball(.25, (1.18, 0, 1.20), "gold", 1, scale=(1, 1, 1.25))
        for k in range(5):
            a = k * math.tau / 5
            rod(.075, .40, (1.18 + .10 * math.cos(a), .10 * math.sin(a), 1.62), "pine", "z", r2=.0, sides=5, turn=(-.42 * math.sin(a), .42 * math.cos(a), 0))
    bar(2.38, .02, .56, .56)
    lights(1.80, 2.42, 4, .40, .15, feet=.16)
    springs(1.32, .46, .80, .44, "flowerB")
    tail(-1.92, .70, .74, 1.56, "flowerA", striped("cream", ""))


def monster():
    """More eyes, more engine, and the wings of a dragon."""
    pipes([(-.82, .50, .86), (-.84, .72, 1.16), (-.94, .82, 1.72)], .12)
    with piece("engine", 3):
        box((.70, .46, .16), (.68, 0, 1.25), "chrome", .03, segments=1)
        slab([(.22, 1.28), (.16, 1.56), (.46, 1.80), (1.08, 1.78), (1.18, 1.40), (1.04, 1.28)], .66, "purple", .06, 1)
        box((.06, .52, .28), (1.14, 0, 1.59), "black", .02, segments=1, turn=(0, -.2, 0))
    with piece("suspension", 1):
        tube([(1.50, -.62, -.12), (1.80, -.56, -.16), (1.80, .56, -.16), (1.50, .62, -.12)], .07, "chrome", 8)
        for k in range(5):
            rod(.09, .30, (1.92, -.48 + k * .24, -.12), "grass2", "x", r2=.0, sides=7)
    for step, x, y, z, height in ((2, .04, -.50, .90, .58), (2, .04, .50, .90, .58), (3, -.46, .12, 1.46, .50)):
        with piece("suspension", step):
            for k in range(5):
                rod(.075, .05, (x, y, z + .04 + k * .11), "chrome", "z", sides=8)
            ball(.17 if step == 2 else .22, (x + .02, y, z + height + .12), "white", 2)
            ball(.09 if step == 2 else .12, (x + .13 + .03 * step, y, z + height + .14), "black", 1, scale=(.6, 1, 1))
    bones = [(-.78, 1.06), (-1.60, 1.66), (-2.36, 1.90), (-3.08, 1.76)]
    hem = [(-1.26, .96), (-2.00, 1.12), (-2.68, 1.22)]
    for s in (-1, 1):
        for step in (1, 2, 3):
            (x0, z0), (x1, z1), (xh, zh) = bones[step - 1], bones[step], hem[step - 1]
            low = hem[step - 2] if step > 1 else (-.82, .92)
            with piece("tilt", step):
                wide = (.60, .92, 1.06, 1.14)
                web([(x0, wide[step - 1], z0), (x1, wide[step], z1), (xh, wide[step] + .02, zh), (low[0], wide[step - 1] + .02, low[1])], s, "grass2")
                tube([(x0, s * wide[step - 1], z0), (x1, s * wide[step], z1)], .065, "purple", 8)
                tube([(x1, s * wide[step], z1), (xh, s * (wide[step] + .02), zh)], .045, "purple", 4)


def web(corners, s, colour, thick=.04):
    """Skin between bones."""
    def build(b):
        rows = [[b.verts.new((x, s * (y + d), z)) for x, y, z in corners] for d in (-thick / 2, thick / 2)]
        b.faces.new(rows[0])
        b.faces.new(rows[1])
        for i in range(4):
            b.faces.new((rows[0][i - 1], rows[0][i], rows[1][i], rows[1][i - 1]))
        bmesh.ops.triangulate(b, faces=b.faces)
        bmesh.ops.recalc_face_normals(b, faces=b.faces)
    part(mesh(build), colour)


def boat():
    """Funnels of a steamer, and the tail of a seaplane."""
    for step, x, low, high, r in ((1, .52, 1.74, 2.22, .20), (2, .52, 2.18, 2.52, .20), (3, .98, 1.74, 2.42, .20)):
        with piece("engine", step):
            rod(r, high - low, (x - (low + high - 3.5) * .07, 0, (low + high) / 2), "tail" if step != 2 else "flowerB", "z", sides=16, turn=(0, -.14, 0), bevel=.02, segments=1)
            top = x - (2 * high - 3.5) * .07, 0, high
            rod(r * 1.14, .09, top, "black", "z", sides=16, turn=(0, -.14, 0))
            if step > 1:
                rod(r * 1.06, .08, (x - (2 * high - 3.7) * .07, 0, high - .2), "gold", "z", sides=16, turn=(0, -.14, 0))
    with piece("suspension", 1):
        for s in (-1, 1):
            for x, y in ((-1.52, .98), (1.14, .98), (1.72, .93)):
                ring(.15, .075, (x, s * y, .86), "tyre", "y", 12, 4)
    lights(1.36, 1.98, 3, .40, .15, feet=.20)
    with piece("suspension", 3):
        for s in (-1, 1):
            anchor((2.16, s * .72, 1.02), s)
    tail(-2.02, 1.14, .62, 1.94, "amber", striped("flowerB", ""))


def anchor(at, s):
    """Gold, at the bow."""
    x, y, z = at
    turn = dict(turn=(0, 0, s * -.5))
    ring(.23, .055, (x, y, z), "gold", "y", 8, 4, arc=(math.pi, math.tau), **turn)
    rod(.05, .46, (x, y, z + .02), "gold", "z", sides=8)
    ring(.08, .03, (x, y, z + .31), "gold", "y", 8, 4, **turn)
    box((.30, .07, .07), (x, y, z + .16), "gold", 0, **turn)


def tank():
    """Somebody winds it up; and whatever lies in its way meets a shovel."""
    pipes([(-1.90, .92, 1.06), (-1.92, .92, 1.50), (-2.02, .94, 1.84)], .115)
    with piece("engine", 3):
        for s in (-1, 1):
            for k in range(2):
                x = -1.60 + k * .30
                tube([(x, s * .92, 1.06), (x, s * .92, 1.44), (x - .12, s * .94, 1.70)], .09, "chrome", 8)
                rod(.12, .07, (x, s * .92, 1.36), "gold", "z", sides=12)
    with piece("suspension", 1):
        for s in (-1, 1):
            box((.62, .12, .16), (2.20, s * .62, .66), "gold", .03, segments=1, turn=(0, .25, 0))
            rod(.12, .18, (1.94, s * .62, .72), "chrome", "y", sides=12)
        box((.14, 1.60, .16), (2.48, 0, .58), "gold", .03, segments=1)
    lights(.46, 2.02, 3, .32, .14, feet=.20)
    with piece("suspension", 3):
        slab([(2.52, .10), (2.66, .14), (2.58, .40), (2.60, .70), (2.74, .98), (2.62, 1.0), (2.50, .74), (2.48, .38)], 2.10, "yellow", .02, 1)
        for k in range(4):
            box((.02, .20, .12), (2.655, -.75 + k * .5, .86), "black", 0, turn=(.5, .45, 0))
    key(-2.10, 1.02)


def key(x, z):
    """With each step its wings get larger."""
    with piece("tilt", 1):
        rod(.085, .62, (x - .26, 0, z), "chrome", "x", sides=10)
        rod(.15, .10, (x - .06, 0, z), "gold", "x", sides=12)
    for step, R, r, colour in ((1, .17, .06, "gold"), (2, .29, .07, "red"), (3, .41, .08, "gold")):
        with piece("tilt", step):
            for s in (-1, 1):
                ring(R, r, (x - .56 - .04 * step, 0, z + s * (R + .05)), colour, "y", 14, 5)


def cruiser():
    """A party that gets louder: gramophones, coloured lamps, a mirror ball, and fins up to the sky."""
    pipes([(1.66, .78, 1.16), (1.52, .94, 1.36), (1.20, .98, 1.56), (1.02, 1.0, 1.90)], .075, .46, 4.2, "gold")
    blower(1.52, 1.30, "flowerB")
    with piece("suspension", 1):
        for s in (-1, 1):
            tube([(-2.0, s * .90, .84), (2.0, s * .90, .86)], .075, "lamp", 8)
    with piece("suspension", 2):
        for k, colour in enumerate(("red", "yellow", "lamp", "teal", "flowerA")):
            ball(.13, (.34, -.56 + k * .28, 1.90), colour, 1)
    with piece("suspension", 3):
        rod(.05, .20, (-.26, 0, 1.90), "chrome", "z", sides=8)
        ball(.32, (-.26, 0, 2.22), "chrome", 2)
    for s in (-1, 1):
        with piece("tilt", 1):
            slab([(-1.90, 1.46), (-2.60, 1.70), (-2.92, 2.08), (-2.62, 2.06)], .12, "blue", .02, 1, y=s * .72)
        with piece("tilt", 2):
            slab([(-2.58, 2.0), (-2.90, 2.0), (-3.16, 2.44), (-2.86, 2.44)], .13, "flowerB", .02, 1, y=s * .72)
            rod(.10, .34, (-2.92, s * .72, 1.90), "tail", "x", r2=.03, sides=10, turn=(0, -math.pi / 2, 0))
        with piece("tilt", 3):
            ball(.13, (-3.24, s * .98, 2.46), "tail", 1, scale=(1.5, 1, 1))
    with piece("tilt", 3):
        plank(-2.30, 2.20, 2.0, "blue")


def classic():
    """What racers and aeroplanes had in common."""
    for step, xs in ((1, (.92, 1.24)), (3, (.76, 1.08, 1.40))):
        with piece("engine", step):
            for x in xs:
                for s in (-1, 1):
                    tube([(x, s * .16, .58), (x - .06, s * .26, .86), (x - .22, s * .32, 1.08)], .07, "chrome", 8)
    with piece("engine", 2):
        for x in (.92, 1.24):
            for s in (-1, 1):
                rod(.075, .26, (x - .30, s * .345, 1.18), "gold", "z", r2=.15, sides=12, turn=(s * -.2, -.66, 0))
    with piece("suspension", 1):
        tube([(2.0, -.62, .02), (2.42, -.56, .0), (2.42, .56, .0), (2.0, .62, .02)], .06, "chrome", 8)
    lights(2.26, .82, 3, .36, .16)
    with piece("suspension", 3):
        for s in (-1, 1):
            ring(.26, .10, (.56, s * .60, .46), "tyre", "y", 16, 6)
            rod(.20, .10, (.56, s * .60, .46), "chrome", "y", sides=14)
            box((.10, .26, .62), (.56, s * .58, .46), "bark", 0)
    with piece("tilt", 1):
        slab([(-1.86, .46), (-2.50, .36), (-2.78, .92), (-2.50, .96)], .08, "blue", .02, 1)
    with piece("tilt", 2):
        slab([(-2.06, .38), (-2.18, .44), (-2.62, .44), (-2.62, .36)], 1.5, "steel", .015, 1)
        slab([(-2.44, .90), (-2.76, .88), (-2.94, 1.26), (-2.62, 1.30)], .10, "steel", .02, 1)
    with piece("tilt", 3):
        plank(-1.98, 1.20, 2.2, "blue")
        for s in (-1, 1):
            slab([(-2.14, 1.04), (-2.20, 1.40), (-3.0, 1.54), (-3.08, 1.14)], .07, "steel", .02, 1, y=s * 1.1)
            tube([(-2.24, s * .70, .42), (-2.44, s * .70, 1.24)], .035, "chrome", 4)


def rig():
    pipes([(-.72, .92, .60), (-.72, .98, 2.60), (-.78, 1.04, 2.96)], .10)
    blower(1.56, 1.20, "red", .74, 1.15)
    bar(3.08, .12, 1.06, .74, .07)
    lights(.46, 2.36, 5, .30, .15, feet=.12)
    with piece("suspension", 3):
        for s in (-1, 1):
            rod(.05, .70, (-.30, s * .34, 2.46), "gold", "x", r2=.17, sides=12)
            rod(.16, .02, (.05, s * .34, 2.46), "black", "x", sides=12)
            box((.08, .08, .24), (-.44, s * .34, 2.34), "dark", 0)
    tail(-2.06, .74, .90, 1.56, "red")


ALL = {"truck": pickup, "city": taxi, "buggy": buggy, "sandhopper": hopper, "monsterrod": monster, "apc": boat, "tank": tank, "bouncer": cruiser,
    "openclassic": classic, "bigrig": rig}
for name in [name for name in OPTIONS if name in ALL] or ALL:
    ALL[name]()
    finish(f"{name}_fittings.glb", reach=.3, darkest=.5, smallest=.004, crease=50)  # pipes of eight sides look round
