# Who lives and works in the arches under the city's road. Each scene stands on a floor at height 0, in a room that is 5 wide, 1.7 deep, and 3 high
# in its middle, where x = 0. `out` is how far a thing stands from its back wall.
from kit import *

DEEP, FLAT = 1.7, .75  # a room, and an arch that has been walled up


def furnish(build, x, back, floor):
    """Puts it into an arch, where it stays upright however steep the road above it is."""
    before = set(bpy.context.scene.objects)
    build()
    for o in set(bpy.context.scene.objects) - before:
        o.location += Vector((x, back, floor))
        o["pivot"], o["flags"] = (x, back, 0), (0, 1)


def from_front(o):
    """A part without its back."""
    take_off(o, lambda f: f.normal.y > .4)
    return o


def cut(corners, colour, out, at=(0, 0), deep=.1, **kw):
    """Cut out of a board. The plain sister shows only its face."""
    corners = [(x + at[0], z + at[1]) for x, z in corners]
    if PLAIN:
        return flat([(x, -out, z) for x, z in corners], colour, **kw)
    return from_front(slab(corners, deep, colour, .03 if deep > .1 else 0, 1, y=deep / 2 - out, **kw))


def bar(wide, high, at, colour, out, **kw):
    return cut([(-wide / 2, -high / 2), (wide / 2, -high / 2), (wide / 2, high / 2), (-wide / 2, high / 2)], colour, out, at, **kw)


def disc(r, at, colour, out, sides=18):
    """Flat and round, as wheels and apples are from the front."""
    if PLAIN:
        return cut([(r * math.cos(a), r * math.sin(a)) for a in (k * math.pi / 3 for k in range(6))], colour, out, at)
    return rod(r, .18, (at[0], -out, at[1]), colour, "y", sides=sides)


def blob(r, at, colour, detail=2, scale=(1, 1, 1), **kw):
    """A ball, of which the plain sister shows an outline."""
    x, y, z = at
    if PLAIN:
        return cut([(r * scale[0] * math.cos(a), r * scale[2] * math.sin(a)) for a in (k * math.pi / 3 for k in range(6))], colour, -y, (x, z))
    return from_front(ball(r, at, colour, detail, scale=scale, **kw))


# The people of this city: the colour of their heads, and of their ears or snouts.
PEOPLE = {"bear": ("wood", "rope"), "pig": ("pink", "flowerA"), "frog": ("grass", "grass2"), "chick": ("yellow", "amber"), "rabbit": ("white", "pink")}


def head(who, x, out, z, size=1):
    """Looks at the road."""
    colour, other = PEOPLE[who]
    if PLAIN:
        disc(.38 * size, (x, z), colour, out + .1)
        high = .6 if who == "rabbit" else .24
        for side in (-1, 1):  # an ear and an eye
            bar(.2 * size, high * size, (x + side * .2 * size, z + (.2 + high / 2) * size), colour, out + .1)
            bar(.12 * size, .14 * size, (x + side * .16 * size, z + .06 * size), "black", out + .12)
        return
    before = set(bpy.context.scene.objects)
    blob(.36, (0, 0, 0), colour, 2, scale=(1.06, .9, .96), soft=True)
    eyes = .32 if who == "frog" else .08
    for side in (-1, 1):
        if who == "frog":
            blob(.16, (side * .19, -.08, .3), "white", 2, soft=True)
        elif who == "rabbit":
            blob(.1, (side * .15, .02, .5), colour, 1, scale=(.9, .6, 2.6), turn=(0, side * .2, 0), soft=True)
        elif who != "chick":
            blob(.13, (side * .27, .03, .27), colour, 1, scale=(1, .6, 1), soft=True)
        right, front = side * .18, -.25 if who == "frog" else -.3
        blob(.09, (right, front, eyes), "black", 2, scale=(.85, .6, 1.25), soft=True)
        flat([(right - .05 + i, front - .065, eyes + .02 + k) for i, k in ((0, 0), (.05, 0), (.05, .06), (0, .06))], "white")
        blob(.07, (side * .27, -.25, -.08), "house1" if who == "bear" else "flowerA", 1, scale=(1, .5, .7), soft=True)
    if who == "chick":
        rod(.1, .18, (0, -.4, -.04), other, "y", r2=.01, sides=6, turn=(math.pi / 2, 0, 0))
    elif who != "frog":
        blob(.14, (0, -.31, -.07), other, 2, scale=(1.1, .7, .8), soft=True)
        blob(.05, (0, -.4, -.03), "black" if who == "bear" else "flowerA", 1, scale=(1.3, .7, .9))
    for o in set(bpy.context.scene.objects) - before:
        o.location = o.location * size + Vector((x, -out, z))
        o.scale *= size


def person(who, x, out, shirt, hat=None, foot=0, arms=()):
    """From the hips up, or whole. arms: where each hand is, to the right of the middle and above the feet."""
    if PLAIN:
        cut([(x - .4, foot), (x + .4, foot), (x + .27, foot + 1.2), (x - .27, foot + 1.2)], shirt, out)
    else:
        from_front(rod(.44, 1.25, (x, .2 - out, foot + .62), shirt, "z", r2=.27, sides=14, bevel=.1, shade=(.38, .6)))
    for right, up in arms:
        side = math.copysign(.2, right)
        if PLAIN:
            cut([(side, 1), (right, up - .1), (right, up + .1), (side, 1.2)][::int(math.copysign(1, right))], shirt, out + .03, (x, foot))
        else:
            tube([(x + side, -out + .1, foot + 1.05), (x + right, -out - .1, foot + up)], .1, shirt, 6)
            blob(.12, (x + right, -out - .1, foot + up), PEOPLE[who][0], 1, soft=True)
    head(who, x, out - .1, foot + 1.5, 1.2)
    if hat:
        bar(.5, .18, (x, foot + 1.94), hat, out + .02) if PLAIN else rod(.27, .24, (x, -out + .12, foot + 1.96), hat, "z", r2=.2, sides=12)


def lamp(x, colour="teal"):
    """Hangs from the vault."""
    cut([(-.42, 0), (.42, 0), (.15, .32), (-.15, .32)], colour, 1.1, (x, 2.3), deep=.4)
    bar(.05, 1.1, (x, 3.1), "dark", .95)


def workshop():
    """Somebody still mends a toy car."""
    person("bear", 1.2, .8, "blue", "yellow", .55, arms=((-.75, .95),))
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
        cut(stripe, ("cream", "red")[k % 2], DEEP + .3, (0, 2.35), shade=(.42, .54))
    person("pig", .9, .75, "teal", "cream", .45, arms=((-.6, .95), (.55, .85)))
    for z, out in ((.3, 1.6), (.82, 1.15)):
        bar(4.3, .5, (0, z), "wood", out, deep=.4, shade=(.36, .54))
    for k in range(9):
        x, fruit = -1.88 + k * .47, ("red", "hazard", "leaf2")[k // 3]
        if PLAIN:
            if k % 3 == 1:
                cut([(-.68, 0), (.68, 0), (.56, .2), (-.56, .2)], fruit, 1.55, (x, .54))
        else:
            blob(.23, (x, -1.45, .64), fruit, 2)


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
    blob(.44, (x, -out, z + .42), "black", 3, scale=(1, .8, 1.1))
    blob(.35, (x, -out - .06, z + 1.07), "black", 3, scale=(1.1, .9, .9))
    for s in (-1, 1):
        rod(.15, .32, (x + s * .22, -out, z + 1.41), "black", "z", r2=.01, sides=6, turn=(0, s * .25, 0))
        blob(.055, (x + s * .13, -out - .36, z + 1.12), "yellow", 1)
    tube(curved([(x + .25, -out, z + .12), (x + .55, -out - .25, z - .02), (x + .5, -out - .4, z - .5), (x + .7, -out - .38, z - .8)]), .08, "black", 8)
    for right, high in ((-1.6, .5), (-1.05, .34)):  # pots
        rod(.2, .34, (right, -1.25, 1.2), "brick", "z", r2=.26, sides=12)
        blob(.3, (right, -1.25, 1.4 + high / 2), "leaf", 2, scale=(1, 1, high * 2.4))


def underground():
    """A train drives through below the street. It goes on behind both piers."""
    cut([(-3.4, 0), (3.4, 0), (3.4, 2.1), (3.2, 2.3), (-3.4, 2.3)], "teal", 1, (0, .3), deep=.6, shade=(.36, .54))
    bar(6.8, .2, (0, 1.1), "cream", 1.03)
    for x in (-2.3, -.75, .8, 2.35):
        bar(1.1, .9, (x, 1.85), "windowLit", 1.04, shade=(.5, .5))
    for x, who in ((-.75, "chick"), (.8, "pig")):
        head(who, x, 1.06, 1.78, .9)
    bar(5, .3, (0, .15), "wall", DEEP, deep=.3, shade=(.4, .5))


def fans():
    """They stand on their balcony and cheer for whoever drives above."""
    person("frog", -.85, 1.3, "red", None, .3, arms=((-.7, 1.95), (.65, 1.7)))
    person("rabbit", .85, 1.3, "blue", None, .3, arms=((-.55, 1.85), (.7, 2)))
    for z in (.2, 1):
        bar(5, .1, (0, z), "dark", DEEP + .1)
    count = fewer(13, 5)
    for k in range(count):
        bar(.07, .8, ((k / (count - 1) - .5) * 4.8, .6), "dark", DEEP + .06)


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
            blob(.09, (x, -1, z), "cream", 2)


def baker():
    """Bread comes out of the oven."""
    vault = [(math.cos(a), math.sin(a)) for a in (k * math.pi / 8 for k in range(9))]
    cut([(-2.3, 0), (.5, 0), *((-.9 + 1.4 * x, 1.7 + .9 * z) for x, z in vault)], "brick", .7, deep=.5, shade=(.4, .5))
    cut([(-1.75, .95), (-.05, .95), *((-.9 + .85 * x, 1.25 + .75 * z) for x, z in vault)], "hazard", .74)
    for x in (-1.3, -.55):
        blob(.3, (x, -.86, 1.16), "wood", 2, scale=(1.1, .6, .8))
    person("chick", 1.4, .9, "white", None, .5, arms=((-.9, .75),))
    blob(.34, (1.4, -.85, 2.52), "white", 2, scale=(1.05, .9, .8))
    bar(1.7, .09, (.2, 1.2), "wood", 1.05)
    bar(5, .5, (0, .25), "wood", 1.6, deep=.3, shade=(.36, .5))
    for x in (-1.6, -.8, 0, .8, 1.6):
        blob(.25, (x, -1.5, .6), "plank", 2, scale=(1.25, .8, .8))


def sleeper():
    """Not even the race wakes him."""
    bar(.3, 2.2, (-2, 1.1), "wood", 1.3, deep=.4)
    bar(.3, 1.3, (2, .65), "wood", 1.3, deep=.4)
    bar(3.9, .5, (0, .6), "white", 1.2, deep=.6)
    blob(.55, (-1.25, -1, 1.2), "white", 2, scale=(1.2, .6, .6))
    head("bear", -1.1, 1.15, 1.5, 1.15)
    rod(.36, .75, (-1.05, -1.1, 2.06), "blue", "z", r2=.03, sides=10, turn=(0, .4, 0))
    cut([(-.5, .45), (1.85, .45), (1.85, 1.05), (1.5, 1.3), (.9, 1.2), (.3, 1.55), (-.3, 1.45)], "red", 1.35, deep=.8, shade=(.38, .56))
    for x, z in ((-.1, 1), (.55, .85), (1.2, .98), (.25, .62), (.95, .6), (1.6, .68)):
        bar(.2, .2, (x, z), "cream", 1.38)
    cut([(.35 * math.cos(a), .35 * math.sin(a)) for a in (k * math.pi / 8 + .9 for k in range(9))], "cream", .1, (1.1, 2.5))  # the moon, above the quilt


def toyshop():
    """A vehicle, a ball, blocks, and the largest bear of all."""
    for z in (.12, 1.62):
        bar(5, .14, (0, z), "wood", 1, deep=.8)
    blob(.62, (-.95, -.9, .78), "plank", 2, scale=(1, .7, 1), soft=True)
    head("bear", -.95, .95, 1.72, 1.5)
    blob(.42, (.4, -1, .6), "red", 2)
    blob(.43, (.4, -1, .6), "white", 2, scale=(1, 1, .3))
    for x, z, colour in ((1.3, .4, "teal"), (1.85, .4, "yellow"), (1.58, .9, "blue")):
        bar(.48, .46, (x, z), colour, 1.1, deep=.4)
    cut([(-.7, 0), (.7, 0), (.66, .3), (.3, .36), (.12, .68), (-.4, .68), (-.5, .36), (-.7, .32)], "teal", 1.1, (.95, 1.84), deep=.4)
    for x in (.55, 1.35):
        disc(.18, (x, 1.86), "dark", 1.14)
    lamp(.2, "red")


def bath():
    """With a duck."""
    cut([(-1.5, .3), (1.5, .3), (1.9, 1.35), (-1.9, 1.35)], "white", 1.3, deep=.7, shade=(.4, .55))
    bar(4.1, .16, (0, 1.4), "white", 1.4, deep=.8)
    for x, r in ((-1.4, .26), (-.85, .34), (-.2, .26), (.4, .34), (1, .28), (1.45, .22)):
        blob(r, (x, -1.15, 1.52), "white", 2, soft=True)
    head("frog", -.65, .95, 2.2, 1.25)
    rod(.3, .2, (-.65, -.95, 2.75), "pink", "z", r2=.2, sides=10)
    blob(.2, (.85, -1.3, 1.82), "yellow", 2, scale=(1.3, .8, .8))
    blob(.14, (1, -1.3, 2.06), "yellow", 2)
    bar(.14, .06, (1.17, 2.05), "amber", 1.35)
    bar(.09, 2, (1.9, 2), "steel", .3)
    bar(.7, .09, (1.55, 2.75), "steel", .3)


def jazz():
    """Late, and not too loud."""
    bar(5, .3, (0, .15), "wood", 1.4, deep=.8)
    blob(.62, (-.5, -1, .85), "amber", 2, scale=(1, .4, 1), soft=True)
    blob(.45, (-.5, -1, 1.42), "amber", 2, scale=(1, .4, 1), soft=True)
    bar(.14, 1.4, (-.5, 2.25), "dark", 1.05)
    person("pig", -1.5, .8, "purple", None, .5, arms=((.75, 1.4), (.7, .75)))
    person("rabbit", 1.2, .9, "teal", None, .5, arms=((-.45, 1.2),))
    bar(.95, .1, (.45, 1.8), "gold", 1.35)
    rod(.05, .34, (-.1, -1.3, 1.8), "gold", "x", r2=.22, sides=10, turn=(0, -math.pi / 2, 0))


def painter():
    """Paints whoever drives above."""
    person("bear", 1.35, .9, "cream", "red", .5, arms=((-.8, 1.1),))
    for x in (-1.6, .1):
        cut([(x - .06, 0), (x + .06, 0), (-.75 + .06, 2.9), (-.75 - .06, 2.9)], "wood", .9)
    bar(2.3, 1.75, (-.75, 1.75), "cream", 1.1, deep=.14)
    bar(2.06, .5, (-.75, 1.2), "leaf2", 1.12)
    cut([(-.6, 0), (.6, 0), (.56, .26), (.25, .3), (.1, .56), (-.34, .56), (-.42, .3), (-.6, .26)], "red", 1.16, (-.75, 1.42))
    for x in (-1.1, -.4):
        disc(.16, (x, 1.44), "dark", 1.2, 10)
    bar(4.8, .12, (0, .06), "wood", 1.5, deep=.5)
    for x, colour in ((.6, "teal"), (.95, "yellow")):
        rod(.13, .3, (x, -1.5, .27), colour, "z", sides=8)


# What has been built into an arch that nobody lives in. There it is only .75 deep.

def window():
    """Somebody's, with shutters and flowers."""
    bar(1.7, 2, (0, 2.05), "window", .1)
    for x in (-.85, 0, .85):
        bar(.12, 2.1, (x, 2.05), "cream", .16)
    for z in (1.05, 2.1, 3.05):
        bar(1.8, .12, (0, z), "cream", .16)
    for side in (-1, 1):
        bar(.78, 2.1, (side * 1.34, 2.05), "teal", .2, shade=(.3, .46))
        for k in range(fewer(5, 0, 0)):
            bar(.56, .08, (side * 1.34, 1.35 + .35 * k), "teal", .24, shade=(.5, .6))
    bar(2.1, .4, (0, .8), "wood", .62, deep=.5)
    for k in range(fewer(7, 3)):
        x = (k / (fewer(7, 3) - 1) - .5) * 1.8
        blob(.2, (x, -.45, 1.08 + .06 * (k % 2)), ("leaf", "flowerA")[k % 2], 1)


def door():
    """Two leaves below a fanlight, between trees in pots."""
    arch = [(1.15 * math.cos(a), 2.2 + 1.15 * math.sin(a)) for a in (k * math.pi / 10 for k in range(11))]
    cut([(-1.15, 0), (1.15, 0), *arch], "cream", .1)
    arch = [(x * .88, 2.2 + (z - 2.2) * .88) for x, z in arch]
    cut([*arch], "window", .16)
    for side in (-1, 1):
        bar(.97, 2.1, (side * .51, 1.07), "red", .18, shade=(.3, .42))
        for z in (.6, 1.55):
            bar(.6, .66, (side * .51, z), "red", .22, shade=(.4, .5))
        blob(.06, (side * .12, -.26, 1.1), "gold", 1)
        rod(.26, .5, (side * 1.8, -.42, .25), "brick", "z", r2=.33, sides=12)
        blob(.44, (side * 1.8, -.42, .9), "leaf", 2)
    bar(2.8, .14, (0, .05), "wall", .66, deep=.5)


def posters():
    """For the rally, the circus and a lost cat. Weather has had them for a while."""
    for x, z, wide, high, colour in ((-1.35, 1.45, 1.15, 1.6, "cream"), (.05, 1.75, 1.3, 1.9, "teal"), (1.45, 1.4, 1.1, 1.5, "pink")):
        bar(wide, high, (x, z), colour, .06, shade=(.36, .46))
        bar(wide * .7, .13, (x, z - high * .36), "dark", .08)
    cut([(-.42, 0), (.42, 0), (.4, .2), (.16, .24), (.06, .44), (-.24, .44), (-.3, .24), (-.42, .2)], "red", .08, (-1.35, 1.4))
    for x in (-1.6, -1.12):
        disc(.11, (x, 1.4), "dark", .1, 10)
    cut([(-.45, 0), (.45, 0), (.38, .3), (0, .85), (-.38, .3)], "cream", .08, (.05, 1.6))
    cut([(-.15, 0), (.15, 0), (.13, .3), (0, .85), (-.13, .3)], "red", .1, (.05, 1.6))
    cut([(-.3, 0), (.3, 0), (.32, .6), (.17, .44), (-.17, .44), (-.32, .6)], "black", .08, (1.45, 1.32))


def statue():
    """Of the first champion."""
    bar(1.7, .8, (0, .4), "kerb", .62, deep=.55, shade=(.2, .36))
    bar(2, .16, (0, .84), "kerb", .7, deep=.65, shade=(.3, .42))
    if PLAIN:
        cut([(-.4, .9), (.4, .9), (.2, 1.5), (-.2, 1.5)], "kerb", .5)
        return head("rabbit", 0, .42, 1.8, 1.2)
    body, face, nose = ((0, -.4, 1.2), .42, (1.1, .7, .8)), ((0, -.42, 1.78), .42, (1.05, .85, .95)), ((0, -.76, 1.68), .12, (1.2, .7, .8))
    ears = (((x, -.38, 2.4), .12, (1, .7, 3.1)) for x in (-.17, .17))
    for at, r, scale in (body, face, nose, *ears):
        blob(r, at, "kerb", 2, scale=scale, soft=True, shade=(.22, .44))


def laundry():
    """On a line between two small windows."""
    for x in (-1.35, 1.35):
        bar(1, 1.3, (x, 1.05), "window", .1)
        bar(1.2, .12, (x, .36), "cream", .3, deep=.3)
        for side in (-.54, 0, .54):
            bar(.09, 1.36, (x + side, 1.05), "cream", .14)
        bar(1.16, .1, (x, 1.72), "cream", .14)
    bar(4.3, .04, (0, 2.32), "dark", .6)
    for x, wide, high, colour in ((-1.45, .5, .55, "yellow"), (-.75, .62, .8, "red"), (.05, .7, .6, "white"), (.85, .56, .85, "teal"), (1.5, .42, .5, "pink")):
        bar(wide, high, (x, 2.32 - high / 2), colour, .62, deep=.05)


def gate():
    """Where the tram sleeps."""
    arch = [(1.9 * math.cos(a), 1 + 1.9 * math.sin(a)) for a in (k * math.pi / 12 for k in range(13))]
    cut([(-1.9, 0), (1.9, 0), *arch], "pine", .1, shade=(.36, .52))
    for k in range(fewer(7, 3)):
        x = (k / (fewer(7, 3) - 1) - .5) * 3.3
        bar(.07, 1.1 + (1.9 ** 2 - x * x) ** .5 * .95, (x, (1.1 + (1.9 ** 2 - x * x) ** .5 * .95) / 2), "pine", .14, shade=(.2, .34))
    for z in (.4, 1.3):
        bar(3.7, .14, (0, z), "iron", .18)
    for r, colour, out in ((1.1, "cream", .2), (.96, "window", .24)):
        cut([(r * math.cos(a), 1.62 + r * math.sin(a)) for a in (k * math.pi / 10 for k in range(11))], colour, out)
    for lean in (-.6, 0, .6):
        cut([(-.04, 1.62), (.04, 1.62), (math.sin(lean) + .04, 1.62 + math.cos(lean)), (math.sin(lean) - .04, 1.62 + math.cos(lean))], "cream", .27)


# The sides of rooms, and their back: see room() in masonry.py.
LIT = ("plank", .5, .34), ("windowLit", .42, .2)
ROOMS = {aquarium: (("teal", .5, .3), ("teal", .7, .25))}  # the others are LIT
