# Small companies of toys who spend the day beside the road: each is one picture, and so low that it ends below the head of whoever drives past.
# blender -b -P make.py -- outings <output folder>
from toys import *

BEAR, PIG, FROG, CHICK = ("wood", "rope", bear), ("pink", "flowerB", pig), ("grass2", "cream", frog), ("yellow", "cream", chick)


def guest(kind, x, y=0, size=.88, z=0, turn=0, wears=None, elbow=(.44, -.12, .6), hand=(.5, -.2, .95)):
    """Sits there and looks at the road."""
    own = set(bpy.context.scene.objects)
    colour, belly, face = kind
    ball(.34, (0, 0, .34), colour, 2, soft=True, scale=(1, .85, 1.05), shade=(.3, .62))
    ball(.25, (0, -.15, .33), belly, 1, soft=True, scale=(.9, .7, 1), shade=(.42, .58))
    ball(.33, (0, -.02, .86), colour, 2, soft=True, scale=(1.08, .95, .95), shade=(.38, .66))
    face(1)
    arms(colour, elbow, hand)
    for side in (-1, 1):
        ball(.14, (side * .2, -.3, .09), colour, 1, soft=True, scale=(1, 1.3, .8), shade=(.34, .5))
    if wears == "hat":
        rod(.36, .05, (0, -.04, 1.14), "hazard", "z", sides=10)
        rod(.22, .16, (0, -.02, 1.22), "hazard", "z", r2=.18, sides=9, shade=(.5, .66))
    if wears == "glasses":
        for side in (-1, 1):
            rod(.11, .04, (side * .14, -.35, .95), "black", "y", sides=8)
        box((.2, .03, .04), (0, -.36, .97), "black", 0)
    around = Matrix.Translation((x, y, z)) @ Matrix.Rotation(turn, 4, "Z") @ Matrix.Scale(size, 4)
    for o in set(bpy.context.scene.objects) - own:
        o.matrix_basis = around @ o.matrix_basis


def rug(wide, deep, colours, rows=1):
    """Spread on the grass, in large fields."""
    box((wide + .16, deep + .16, .1), (0, 0, 0), colours[0], 0)
    number = round(wide / (deep / rows if rows > 1 else .62))
    step = (wide / number, deep / rows)
    for k in range(number):
        for row in range(rows):
            if (k + row) % 2:
                x, y = k * step[0] - wide / 2, row * step[1] - deep / 2
                flat([(x, y, .06), (x + step[0], y, .06), (x + step[0], y + step[1], .06), (x, y + step[1], .06)], colours[1], shade=(.55, .55))


def show(name):
    finish(name, reach=.5, darkest=.62, smallest=.012, stands=True, faces=True)


def cake():
    """Somebody has a birthday, and everybody has come for the cake."""
    rug(4.8, 1.8, ("white", "red"), 2)
    rod(.82, .06, (0, -.1, .1), "white", "z", sides=16)
    for r, low, high, colour in ((.68, .12, .5, "cream"), (.72, .42, .56, "flowerA"), (.42, .54, .84, "cream"), (.46, .78, .9, "flowerA")):
        rod(r, high - low, (0, -.1, (low + high) / 2), colour, "z", sides=16, shade=(.48, .62))
    for k in range(7):
        a = math.pi * (1 + k / 6)
        ball(.11, (.7 * math.cos(a), -.1 + .7 * math.sin(a), .42), "flowerA", 1, soft=True, scale=(1, 1, 1.3))
    ball(.13, (0, -.1, .99), "red", 1, soft=True)
    for x in (-.27, .27):
        rod(.045, .26, (x, -.12, 1), "blue", "z", sides=5)
        ball(.07, (x, -.12, 1.2), "lamp", 1, scale=(.8, .8, 1.4))
    guest(FROG, -1.4, .15, turn=.35)
    guest(PIG, 1.35, .2, turn=-.3, hand=(.2, -.42, .62))
    guest(CHICK, 2.15, -.15, .72, turn=-.4)
    box((.7, .44, .4), (-2.2, .1, .24), "hazard", .05, segments=1, shade=(.42, .6))  # the basket
    tube([(-2.5, .1, .42), (-2.4, .1, .78), (-2, .1, .78), (-1.9, .1, .42)], .04, "wood", 5)
    show("outing_cake.glb")


def band():
    """They know one song, and play it for everybody who comes by."""
    box((5, 1.7, .24), (0, 0, .06), "teal", .04, segments=1, shade=(.45, .6))
    box((4.8, 1.5, .06), (0, 0, .2), "plank", 0, shade=(.55, .55))
    guest(BEAR, 0, .4, .92, z=.3, wears="hat", elbow=(.5, -.2, .64), hand=(.44, -.5, .74))
    rod(.5, .5, (0, -.32, .7), "red", "y", sides=18, shade=(.42, .62))
    for y in (-.56, -.1):
        rod(.54, .07, (0, y, .7), "white", "y", sides=18)
    ring(.3, .05, (0, -.61, .7), "teal", "y", 14, 4)
    guest(FROG, -1.55, .1, z=.22, turn=.2, elbow=(.46, -.2, .45), hand=(.24, -.42, .42))
    rod(.27, .1, (-1.62, -.38, .6), "yellow", "y", sides=14, shade=(.46, .62))  # a banjo
    rod(.2, .03, (-1.62, -.44, .6), "white", "y", sides=12)
    tube([(-1.5, -.4, .7), (-.92, -.4, 1.12)], .045, "wood", 5)
    guest(CHICK, 1.5, .15, z=.22, turn=-.25, elbow=(.42, -.3, .6), hand=(.2, -.5, .74))
    tube([(1.42, -.3, .98), (1.3, -.75, .98)], .05, "gold", 6)  # a trumpet
    rod(.08, .34, (1.26, -.85, .98), "gold", "y", r2=.26, sides=12, turn=(math.pi, 0, 0), shade=(.45, .66))
    for s in (-1, 1):
        rod(.2, .3, (s * 2.2, -.4, .35), "hazard", "z", r2=.26, sides=9)
        ball(.3, (s * 2.2, -.4, .68), "flowerA", 1, soft=True, shade=(.4, .66))
    show("outing_band.glb")


def pool():
    """Where there is no water, one brings it along."""
    ring(1.06, .2, (-.9, 0, .2), "flowerA", "z", 18, 7, scale=(1, .72, 1), shade=(.42, .62))
    ring(1.06, .19, (-.9, 0, .46), "white", "z", 18, 7, scale=(1, .72, 1), shade=(.46, .64))
    rod(1, .04, (-.9, 0, .46), "water", "z", sides=16, scale=(1, .72, 1), shade=(.7, .7))
    guest(CHICK, -1.15, .1, .85, z=.26, wears="glasses")
    ring(.33, .12, (-1.15, .1, .62), "red", "z", 12, 6)
    ball(.2, (-.35, -.2, .6), "yellow", 1, soft=True, scale=(1.2, .9, .9))
    ball(.14, (-.25, -.22, .82), "yellow", 1, soft=True)
    rod(.04, .1, (-.1, -.24, .81), "hazard", "x", r2=.01, sides=5)
    for k in range(4):  # a deck chair
        slab([(0, 0), (.3, 0), (.3, .06), (0, .06)], .75, ("teal", "white")[k % 2], 0, at=(1 + k * .27, 0, .2 + k * .13), turn=(0, -.45, 0))
    for y in (-.42, .42):
        tube([(.95, y, .05), (2.25, y, .82)], .045, "plank", 4)
        tube([(1.35, y, .5), (2.05, y, 0)], .045, "plank", 4)
    guest(PIG, 1.6, -.05, .84, z=.36, turn=.2, wears="glasses", elbow=(.46, .06, .6), hand=(.3, .14, .92))
    show("outing_pool.glb")


for build in (cake, band, pool):
    build()
