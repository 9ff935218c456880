# Who lives and works in the arches under the city's road. Each scene stands on a floor at height 0, in a room that is 5 wide, 1.7 deep, and 3.7
# high in its middle, where x = 0. `out` is how far a thing stands from its back wall.
from kit import *

LEFT, RIGHT, FRONT = -2.5, 2.5, 1.7


def furnish(build, x, back, floor):
    """Puts it into an arch, where it stays upright however steep the road above it is."""
    before = set(bpy.context.scene.objects)
    build()
    for o in set(bpy.context.scene.objects) - before:
        o.location += Vector((x, back, floor))
        o["pivot"], o["flags"] = (x, back, 0), (0, 1)


def cut(corners, colour, out, at=(0, 0), deep=.1, **kw):
    """Cut out of a board. The plain sister shows only its face."""
    corners = [(x + at[0], z + at[1]) for x, z in corners]
    if PLAIN:
        return part(mesh(lambda b: b.faces.new([b.verts.new((x, -out, z)) for x, z in corners])), colour, **kw)
    return slab(corners, deep, colour, .03 if deep > .1 else 0, 1, y=deep / 2 - out, **kw)


def bar(wide, high, at, colour, out, **kw):
    return cut([(-wide / 2, -high / 2), (wide / 2, -high / 2), (wide / 2, high / 2), (-wide / 2, high / 2)], colour, out, at, **kw)


def disc(r, at, colour, out, sides=18):
    """Flat and round, as wheels and apples are from the front."""
    if PLAIN:
        return cut([(r * math.cos(a), r * math.sin(a)) for a in (k * math.pi / 3 for k in range(6))], colour, out, at)
    return rod(r, .18, (at[0], -out, at[1]), colour, "y", sides=sides)


def person(x, out, shirt, hat, foot=0, arms=()):
    """From the hips up, or whole. arms: where each hand is, to the right of the middle and above the feet."""
    cut([(x - .38, foot), (x + .38, foot), (x + .26, foot + 1.25), (x - .26, foot + 1.25)], shirt, out, deep=.34)
    for right, up in arms:
        side = math.copysign(.2, right)
        if PLAIN:
            cut([(side, 1), (right, up - .1), (right, up + .1), (side, 1.2)][::int(math.copysign(1, right))], shirt, out + .03, (x, foot))
        else:
            tube([(x + side, -out + .1, foot + 1.1), (x + right, -out - .1, foot + up)], .1, shirt, 6)
            ball(.12, (x + right, -out - .1, foot + up), "plank", 2)
    if PLAIN:
        disc(.3, (x, foot + 1.5), "plank", out + .02)
        bar(.58, .18, (x, foot + 1.7), hat, out + .04)
    else:
        ball(.31, (x, -out + .15, foot + 1.5), "plank", 2)
        rod(.34, .22, (x, -out + .15, foot + 1.73), hat, "z", r2=.24, sides=14)


def lamp(x, colour="teal"):
    """Hangs from the vault."""
    cut([(-.42, 0), (.42, 0), (.15, .32), (-.15, .32)], colour, 1.1, (x, 2.3), deep=.4)
    bar(.05, 1.1, (x, 3.1), "dark", .95)


def workshop():
    """Somebody still mends a toy car."""
    person(1.2, .8, "blue", "yellow", .35, arms=((-.75, .95),))
    bar(3.5, .16, (-.45, .84), "wood", 1.5, deep=.9)  # the bench
    for x in (-2, 1.1):
        bar(.16, .78, (x, .39), "wood", 1.4, deep=.16)
    cut([(-1, 0), (1, 0), (.96, .38), (.5, .45), (.22, .85), (-.58, .85), (-.76, .45), (-1, .4)], "red", 1.35, (-.9, 1.12), deep=.6)
    cut([(-.5, 0), (.12, 0), (-.02, .28), (-.4, .28)], "glass", 1.37, (-.9, 1.58))
    for x in (-1.5, -.3):
        disc(.26, (x, 1.17), "dark", 1.4)
        disc(.12, (x, 1.17), "cream", 1.44)
    lamp(-.1)
    bar(1.1, .1, (1.6, 2.5), "wood", .18)
    for x, high in ((1.25, .6), (1.6, .42), (1.95, .55)):  # tools
        bar(.1, high, (x, 2.46 - high / 2), "dark", .16)


def grocer():
    """Apples and oranges below an awning."""
    count, low, high = 8, .64, .58
    for k in range(count):
        i = k - count / 2
        stripe = [(low * i, .12), (low * (i + .5), 0), (low * (i + 1), .12), (high * (i + 1), .8), (high * i, .8)]
        cut(stripe, ("cream", "red")[k % 2], FRONT + .3, (0, 2.35), shade=(.42, .54))
    person(.9, .75, "teal", "cream", .3, arms=((-.6, .95), (.55, .85)))
    for z, out in ((.3, 1.6), (.82, 1.15)):
        bar(4.3, .5, (0, z), "wood", out, deep=.4, shade=(.36, .54))
    for k in range(9):
        x, fruit = -1.88 + k * .47, ("red", "hazard", "leaf2")[k // 3]
        if PLAIN:
            if k % 3 == 1:
                cut([(-.68, 0), (.68, 0), (.56, .2), (-.56, .2)], fruit, 1.55, (x, .54))
        else:
            ball(.23, (x, -1.45, .64), fruit, 2)


def cat():
    """It waits on the sill of a large window."""
    bar(5, .95, (0, .47), "wood", 1.05, deep=.2, shade=(.34, .5))
    bar(4.9, .14, (0, .98), "cream", 1.5, deep=.6, shade=(.4, .5))
    for x in (-1.25, 0, 1.25):
        bar(.1, 2.7, (x, 2.3), "wood", .95)
    bar(5, .1, (0, 2.1), "wood", .95)
    x, z, out = .7, 1.05, 1.3
    if PLAIN:
        cut([(-.45, 0), (.45, 0), (.32, .8), (.38, 1.06), (.35, 1.56), (.16, 1.34), (-.16, 1.34), (-.35, 1.56), (-.38, 1.06), (-.32, .8)], "black", out, (x, z))
        return
    ball(.44, (x, -out, z + .42), "black", 3, scale=(1, .8, 1.1))
    ball(.35, (x, -out - .06, z + 1.07), "black", 3, scale=(1.1, .9, .9))
    for s in (-1, 1):
        rod(.15, .32, (x + s * .22, -out, z + 1.41), "black", "z", r2=.01, sides=6, turn=(0, s * .25, 0))
        ball(.055, (x + s * .13, -out - .36, z + 1.12), "yellow", 1)
    tube(curved([(x + .25, -out, z + .12), (x + .55, -out - .25, z - .02), (x + .5, -out - .4, z - .5), (x + .7, -out - .38, z - .8)]), .08, "black", 8)
    for right, high in ((-1.6, .5), (-1.05, .34)):  # pots
        rod(.2, .34, (right, -1.25, 1.2), "brick", "z", r2=.26, sides=12)
        ball(.3, (right, -1.25, 1.4 + high / 2), "leaf", 2, scale=(1, 1, high * 2.4))


def underground():
    """A train drives through below the street. It goes on behind both piers."""
    cut([(-3.4, 0), (3.4, 0), (3.4, 2.1), (3.2, 2.3), (-3.4, 2.3)], "teal", 1, (0, .3), deep=.6, shade=(.36, .54))
    bar(6.8, .2, (0, 1.1), "cream", 1.03)
    for x in (-2.3, -.75, .8, 2.35):
        bar(1.1, .9, (x, 1.85), "windowLit", 1.04, shade=(.5, .5))
    for x, hat in ((-.95, "red"), (1.0, "yellow")):
        disc(.25, (x, 1.68), "plank", 1.06)
        bar(.5, .16, (x, 1.88), hat, 1.16)
    bar(5, .3, (0, .15), "wall", FRONT, deep=.3, shade=(.4, .5))


def fans():
    """They stand on their balcony and cheer for whoever drives above."""
    person(-.85, 1.3, "red", "cream", .1, arms=((-.7, 1.95), (.65, 1.7)))
    person(.85, 1.3, "yellow", "teal", .1, arms=((-.55, 1.85), (.7, 2)))
    for z in (.2, 1):
        bar(5, .1, (0, z), "dark", FRONT + .1)
    count = fewer(13, 5)
    for k in range(count):
        bar(.07, .8, ((k / (count - 1) - .5) * 4.8, .6), "dark", FRONT + .06)


def aquarium():
    """Two fish look out."""
    for x, z, size, way in ((-.45, 2.2, 2.3, 1), (.9, 1.1, 1.5, -1)):
        fish = [(-.42, -.18), (-.26, 0), (0, -.2), (.26, -.08), (.34, .02), (.24, .12), (0, .2), (-.26, .04), (-.42, .22)]
        cut([(x + way * size * i, z + size * k) for i, k in fish][::way], "hazard", 1, deep=.25)
        disc(.07 * size / 1.5, (x + way * .2 * size, z + .05 * size), "black", 1.02, 8)
    for x, high in ((-2, 1), (-1.7, 1.5), (-1.4, .8), (.2, .7), (2.1, 1.3)):
        cut([(-.12, 0), (.12, 0), (.04, high), (-.04, high)], "cactus", .6, (x, 0))
    if not PLAIN:
        for x, z in ((.35, 2.6), (.5, 2.95), (.3, 3.2)):
            ball(.09, (x, -1, z), "cream", 2)
