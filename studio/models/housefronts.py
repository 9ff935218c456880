# What is seen in the fronts of the houses below the city's road: windows, and here and there somebody at home. Each stands on its own
# floor at height 0, before a wall at y = 0, and is told its house's colour and its storey, counted from the road.
from kit import *


def arch(wide, high):
    """A round opening that stands on the floor."""
    half, steps = wide / 2, fewer(10, 5)
    return [(-half, 0), (half, 0), *((half * math.cos(a), high - half + half * math.sin(a)) for a in (math.pi * k / steps for k in range(steps + 1)))]


def cut(corners, colour, out, at=(0, 0), **kw):
    """Cut out of a board. The plain sister shows only its face."""
    corners = [(x + at[0], z + at[1]) for x, z in corners]
    if PLAIN:
        return part(mesh(lambda b: b.faces.new([b.verts.new((x, -out, z)) for x, z in corners])), colour, **kw)
    return slab(corners, .1, colour, 0, y=.05 - out, **kw)


def bar(wide, high, at, colour, out, **kw):
    return cut([(-wide / 2, -high / 2), (wide / 2, -high / 2), (wide / 2, high / 2), (-wide / 2, high / 2)], colour, out, at, **kw)


def hang(build, x, foot, *args, **kw):
    """Puts it on the wall, where it stays upright however steep the road above it is."""
    before = set(bpy.context.scene.objects)
    build(*args, **kw)
    for o in set(bpy.context.scene.objects) - before:
        o.location += Vector((x, -6.3, foot))
        o["pivot"], o["flags"] = (x, -6.3, foot), (0, 1)


def window(colour, x=0, wide=.95, high=1.6, depth=0, is_lit=False):
    """In the colour of its house: it must not call louder than what drives above it. Lower ones are calmer."""
    frame = .6 - .17 * depth
    cut(arch(wide + .24, high + .12), colour, .06, (x, 0), shade=(frame, frame))
    if is_lit:
        cut(arch(wide, high), "windowLit", .09, (x, 0), shade=(.32, .5))
    else:
        cut(arch(wide, high), "window", .09, (x, 0), shade=(.3 - .12 * depth, .42 - .15 * depth))
    if not PLAIN:
        bar(.06, high - .06, (x, high / 2), colour, .12, shade=(frame, frame))
        bar(wide, .06, (x, high * .58), colour, .12, shade=(frame, frame))
    bar(wide + .44, .14, (x, -.05), colour, .18, shade=(frame, frame))


def pair(colour, **kw):
    for x in (-.72, .72):
        window(colour, x, **kw)


def flowers(wide, out=.4):
    bar(wide, .3, (0, -.06), "wood", out, shade=(.4, .55))
    bar(wide - .1, .16, (0, .15), "leaf", out, shade=(.35, .6))
    count = round(wide / .32)
    for k in range(count):
        x, colour = (k + .5 - count / 2) * .32, ("flowerA", "flowerB", "flowerA", "yellow")[k % 4]
        if PLAIN:
            cut([(-.11, 0), (0, -.11), (.11, 0), (0, .11)], colour, out + .02, (x, .22 + .05 * (k % 2)))
        else:
            ball(.12, (x, -out, .22 + .05 * (k % 2)), colour, 2)


def flower_window(colour, depth):
    """Two with a box of flowers before them."""
    pair(colour, depth=depth)
    flowers(2.5)


def cat(x, z, out=.3):
    """It sits before a lit window, and its tail hangs down."""
    if PLAIN:
        cut([(-.3, 0), (.3, 0), (.2, .5), (.24, .66), (.22, .98), (.1, .84), (-.1, .84), (-.22, .98), (-.24, .66), (-.2, .5)], "black", out, (x, z))
        cut([(.2, -.5), (.32, -.5), (.32, .06), (.2, .06)], "black", out, (x, z))
        return
    ball(.27, (x, -out, z + .26), "black", 2, scale=(1, .8, 1.1))
    ball(.22, (x, -out - .04, z + .67), "black", 2, scale=(1.1, .9, .9))
    for s in (-1, 1):
        rod(.09, .2, (x + s * .14, -out, z + .88), "black", "z", r2=.01, sides=5, turn=(0, s * .25, 0))
        ball(.035, (x + s * .08, -out - .22, z + .7), "yellow", 1)
    tube(curved([(x + .15, -out, z + .08), (x + .32, -out - .04, z - .02), (x + .3, -out - .06, z - .36), (x + .42, -out - .04, z - .5)]), .05, "black", 6)


def cat_window(colour, depth):
    """Somebody waits on the sill."""
    window(colour, wide=1.9, high=1.75, is_lit=True)
    bar(2.5, .16, (0, -.05), colour, .4, shade=(.66, .66))
    cat(.4, .03)
    for x, high in ((-.62, .3), (-.3, .2)):  # pots
        bar(.24, .22, (x, .12), "wood", .24)
        bar(.3, high, (x, .22 + high / 2), "leaf", .25, shade=(.4, .65))


def washing(colour, depth):
    """On a line from one window to the next."""
    for x in (-2.1, 2.1):
        window(colour, x)
    if not PLAIN:
        tube([(-1.6 + .4 * k, -.35, 1.18 - .14 * (1 - (k / 4 - 1) ** 2)) for k in range(9)], .025, "cream", 4)
    shirt = [(-.2, -.72), (.2, -.72), (.2, -.26), (.34, -.36), (.42, -.2), (.2, 0), (-.2, 0), (-.42, -.2), (-.34, -.36), (-.2, -.26)]
    sock = [(-.1, -.42), (.24, -.42), (.24, -.28), (.08, -.24), (.08, 0), (-.1, 0)]
    cut(shirt, "cream", .37, (-1.05, 1.12))
    cut([(-.24, -.85), (.24, -.85), (.24, 0), (-.24, 0)], "flowerA", .37, (-.22, 1.06), shade=(.42, .5))
    cut(sock, "yellow", .37, (.42, 1.06))
    cut(sock, "yellow", .37, (.98, 1.1))


def workshop(colour, depth):
    """Somebody still mends a toy car. The lamp is on."""
    cut(arch(3.7, 2.15), colour, .06, shade=(.66, .66))
    cut(arch(3.4, 2.02), "windowLit", .09, shade=(.3, .5))
    bar(3.9, .16, (0, -.05), colour, .3, shade=(.66, .66))
    bar(1.5, .1, (-.45, .5), "wood", .24)  # the bench
    for x in (-1.05, .15):
        bar(.1, .48, (x, .24), "wood", .2)
    cut([(-.62, 0), (.62, 0), (.6, .24), (.3, .28), (.14, .52), (-.36, .52), (-.46, .28), (-.62, .26)], "red", .28, (-.45, .68))
    for x in (-.8, -.1):
        if PLAIN:
            cut([(-.15, -.06), (0, -.15), (.15, -.06), (.15, .06), (0, .15), (-.15, .06)], "dark", .31, (x, .69))
        else:
            rod(.15, .12, (x, -.3, .69), "dark", "y", sides=14)
            rod(.07, .14, (x, -.3, .69), "cream", "y", sides=10)
    cut([(-.2, 0), (.2, 0), (.07, .17), (-.07, .17)], "dark", .28, (-.45, 1.5))  # the lamp
    bar(.04, .36, (-.45, 1.82), "dark", .2)
    for x, high in ((.75, .62), (1, .44), (1.24, .52)):  # tools
        bar(.07, high, (x, 1.2 - high / 2), "dark", .2)
    bar(.8, .07, (1, 1.24), "wood", .22)


def grocer(colour, cloth, depth):
    """Apples and oranges below an awning."""
    cut(arch(3.5, 2.1), colour, .06, shade=(.66, .66))
    cut(arch(3.2, 1.97), "windowLit", .09, shade=(.32, .5))
    count, low, high = 7, .54, .46
    for k in range(count):
        i, tone = k - count / 2, (.46, .56)
        stripe = [(low * i, .1), (low * (i + .5), 0), (low * (i + 1), .1), (high * (i + 1), .62), (high * i, .62)]
        cut(stripe, ("cream", cloth)[k % 2], .5, (0, 1.08), shade=tone)
    bar(3.7, .16, (0, -.05), colour, .3, shade=(.66, .66))
    bar(2.9, .36, (0, .2), "wood", .34, shade=(.36, .54))
    for k in range(8):
        x, fruit = -1.19 + k * .34, ("red", "hazard")[k // 2 % 2]
        if PLAIN:
            cut([(-.15, 0), (.15, 0), (.09, .18), (-.09, .18)], fruit, .33, (x, .36))
        else:
            ball(.16, (x, -.3, .46), fruit, 2)


def underground(colour, depth):
    """A train waits below the street."""
    cut([(-2.5, 0), (2.5, 0), (2.5, 1.4), (2, 1.9), (-2, 1.9), (-2.5, 1.4)], colour, .06, shade=(.5, .5))
    cut([(-2.3, 0), (2.3, 0), (2.3, 1.3), (1.9, 1.74), (-1.9, 1.74), (-2.3, 1.3)], "windowLit", .09, shade=(.2, .42))
    cut([(-2.3, 0), (1.2, 0), (1.5, .3), (1.3, 1.2), (1, 1.3), (-2.3, 1.3)], "teal", .16, (0, .12), shade=(.34, .5))
    for k in range(4):
        bar(.56, .5, (-1.9 + k * .78, .95), "windowLit", .19, shade=(.5, .5))
    bar(4.9, .18, (0, .02), colour, .3, shade=(.5, .5))


def head(x, z, out, hat):
    if PLAIN:
        cut([(x + .24 * math.cos(a), z + .24 * math.sin(a)) for a in (k * math.pi / 3 for k in range(6))], "plank", out + .02)
        bar(.46, .14, (x, z + .16), hat, out + .04)
    else:
        ball(.24, (x, -out, z), "plank", 2)
        rod(.26, .18, (x, -out, z + .18), hat, "z", r2=.18, sides=12)


def fans(colour, depth):
    """They stand on their balcony and cheer for whoever drives above."""
    cut(arch(2.3, 2.2), colour, .06, shade=(.66, .66))
    cut(arch(2.05, 2.08), "windowLit", .09, shade=(.32, .5))
    bar(2.9, .16, (0, -.05), colour, .62, shade=(.66, .66))
    for x, shirt, hat, way in ((-.45, "teal", "red", -1), (.45, "red", "yellow", 1)):
        cut([(x - .28, 0), (x + .28, 0), (x + .18, 1), (x - .18, 1)], shirt, .42)
        cut([(x + way * i, z) for i, z in ((.06, .82), (.16, .72), (.5, 1.5), (.38, 1.54))][::way], shirt, .44)
        head(x, 1.18, .42, hat)
    for z in (.08, .6):
        bar(2.7, .07, (0, z), colour, .62, shade=(.5, .5))
    count = fewer(8, 4)
    for k in range(count):
        bar(.06, .5, ((k / (count - 1) - .5) * 2.6, .34), colour, .6, shade=(.5, .5))


def aquarium(colour, depth):
    """A round window, and two fish who look out of it."""
    def circle(r):
        return [(r * math.cos(a), 1.02 + r * math.sin(a)) for a in (2 * math.pi * k / fewer(24, 10) for k in range(fewer(24, 10)))]

    cut(circle(1.1), colour, .06, shade=(.66, .66))
    cut(circle(.95), "glass", .09, shade=(.46, .66))
    for x, z, size, way in ((-.3, 1.22, 1, 1), (.36, .82, .75, -1)):
        fish = [(-.42, -.18), (-.26, 0), (0, -.2), (.26, -.08), (.34, .02), (.24, .12), (0, .2), (-.26, .04), (-.42, .22)]
        cut([(x + way * size * i, z + size * k) for i, k in fish][::way], "hazard", .14)
        bar(.06, .06, (x + way * .2 * size, z + .05 * size), "black", .16)
    for x, high in ((-.5, .34), (-.36, .5), (.1, .3)):
        bar(.08, high, (x, .2 + high / 2), "leaf2", .12)


def painter(colour, depth):
    """He paints the window's frame, high up on his ladder."""
    pair(colour)
    for x in (1.5, 1.95):
        bar(.07, 4.6, (x, -.9), "wood", .3)
    for k in range(9):
        bar(.46, .07, (1.725, -3 + k * .5), "wood", .28)
    cut([(1.48, .1), (1.96, .1), (1.88, .9), (1.58, .9)], "blue", .4)
    cut([(1.62, .72), (1.66, .84), (1.14, 1.02), (1.12, .92)][::-1], "blue", .42)
    bar(.12, .24, (1.06, 1.04), "yellow", .44)
    head(1.73, 1.06, .4, "white")
    bar(.24, .26, (2.2, .1), "yellow", .36)
