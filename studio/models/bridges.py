# What leads over a ravine: blocks that crumble, whole and cracked, and a solid platform. Their tops are at height 0.
# blender -b -P make.py -- bridges <output folder>
from signals import *

LONG = 1.24  # of a block: neighbours touch
DEPTH = 17   # of a platform's legs


def block():
    """Turf on earth, sandstone, or concrete with iron in it. The plasters say that it breaks."""
    box((LONG - .02, WIDTH, .62), (0, 0, -.56), pick("soil", "rock", "brick"), .1, segments=2, shade=(.35, .58))
    box((LONG, WIDTH + .12, .3), (0, 0, -.15), pick("grass", "sand", "kerb"), .1, segments=2, shade=(.42, .58))
    box((LONG, 1.7, .04), (0, 0, .005), pick("dirt", "rock", "asphalt"), 0, shade=(.5, .5))
    pick(drips, lambda: None, irons)()
    plasters(0, WIDTH / 2 + .06, -.5, .64)
    save("crumble", smallest=.01)


def drips():
    for k in range(3):
        ball(.2, (-.36 + k * .36, -WIDTH / 2, -.32), "grass", 2, scale=(1, .6, 1.1), shade=(.35, .5))


def irons():
    for d in (-1.05, 1.05):
        shaft((-.7, d, -.5), (.7, d, -.5), .04, "rock2", 5, bevel=0)


def cracked():
    """The same block in three pieces, and the plaster torn."""
    pieces = (([(-.6, 0), (-.12, 0), (-.25, -.4), (-.05, -.85), (-.58, -.85)], 3.4, -.05, 0),
        ([(-.06, 0), (.3, 0), (.2, -.35), (-.14, -.42)], -6.9, 0, .07),
        ([(.36, 0), (.6, 0), (.58, -.85), (.05, -.85), (-.1, -.5), (.24, -.42)], -4, .05, -.03))
    for i, (points, turn, x, z) in enumerate(pieces):
        before = built()
        slab([(x, min(z, -.06)) for x, z in points], WIDTH, pick("soil", "rock", "brick"), .05, 1, shade=(.3, .56))
        top = [(x, z) for x, z in points if z > -.1]
        slab([*top, (top[1][0] - .02, -.2), (top[0][0] + .02, -.2)], WIDTH + .1, pick("grass", "sand", "kerb"), .04, 1, shade=(.42, .56))
        left, right = top[0][0] + .03, top[1][0] - .03
        lane = [(left, -.85, .01), (right, -.85, .01), (right, .85, .01), (left, .85, .01)]
        flat(lane, pick("dirt", "rock", "asphalt"))
        if i != 1:
            plasters((-.28, 0, .3)[i], WIDTH / 2 + .06, -.5, .5, torn=1 + i // 2)
        place(before, x, 0, z, turn)
    box((.9, WIDTH - .5, .5), (0, 0, -.5), "dark", 0)
    save("cracked", smallest=.01)


def platform():
    """Two units of it: the game lays them in a row. Its rim says that it stands fast."""
    floor(0, 2)
    rim(0, 2)
    for d in (-1.1, 1.1):
        pick(lambda: rod(.24, 2, (1, -d, -.48), "bark", "x", sides=10, shade=(.42, .75)),
            lambda: box((2, .4, .4), (1, -d, -.46), "plank", .03, segments=1, shade=(.3, .6)),
            lambda: box((2, .34, .4), (1, -d, -.46), "steel", .03, segments=1, shade=(.3, .6)))()
    bar((1, -1.5, -.8), (1, 1.5, -.8), .24, .24, pick("bark", "iron", "iron"))
    save("bridgedeck", smallest=0)


def platform_end():
    """What carries it at either edge."""
    beam((.45, -1.9, -.95), (.45, 1.9, -.95), .24)
    for d in (-1.25, 1.25):
        beam((.45, d, -DEPTH), (.45, d, -.8), .26)
    beam((.45, -1.4, -6.6), (.45, 1.4, -3.4), .13)
    save("bridgeend", smallest=0)


in_each_world(block, cracked, platform, platform_end)
