# Signs that stand between the lanes before an obstacle. Each has an outline of its own, so it is read from afar.
# blender -b -P signs.py -- <output folder>
import os, sys
sys.path.append(os.path.dirname(os.path.abspath(__file__)))
from signals import *

STOP = 5.9  # the height of the red board's middle


def post():
    beam((0, 0, -.3), (0, 0, 2.2), .11)
    foot(0, 0, 0, .34)


def board(points, colour):
    slab([(x * 1.2, z * 1.2) for x, z in points], .18, "white", .07, 2, at=(0, 0, 3.15), shade=(.5, .56))
    slab([(x * .98, z * .98) for x, z in points], .24, colour, .05, 2, at=(0, 0, 3.15), shade=(.42, .58))


def gives_way():
    post()
    board([(0, -1.1), (1.1, 0), (0, 1.1), (-1.1, 0)], "yellow")
    for k in (-1, 1):
        tube([(k * .4 + .27 * math.cos(a), -.17, 3.2 + .2 * math.sin(a)) for a in (math.pi + i * math.pi / 6 for i in range(7))], .075, "black", 5)
    save("signwaits", smallest=.01)


def breaks():
    post()
    board([(-.84, -.84), (.84, -.84), (.84, .84), (-.84, .84)], "dark")
    plasters(0, .17, 3.15)
    save("signbreaks", smallest=.01)


def hurts():
    post()
    board([(-1.25, -.86), (1.25, -.86), (0, 1.34)], "tail")
    eyes(0, .1, 2.91, .74, "awake", "black")
    save("signhurts", smallest=.01)


def stand():
    """Who stays on the purple plate for a while gets more of it: an hourglass."""
    post()
    rod(1.2, .18, (0, 0, 3.15), "white", "y", sides=28, bevel=.06)
    rod(1.02, .24, (0, 0, 3.15), "purple", "y", sides=28, bevel=.05, shade=(.45, .6))
    for k in (-1, 1):
        slab([(-.52, k * .62), (.52, k * .62), (.07, 0), (-.07, 0)], .1, "white", 0, at=(0, -.13, 3.15), shade=(.55, .55))
        box((1.24, .2, .17), (0, -.15, 3.15 + k * .66), "white", .04, shade=(.55, .55))
    slab([(-.26, .36), (.26, .36), (0, .05)], .1, "amber", 0, at=(0, -.17, 3.15), shade=(.55, .55))
    slab([(-.37, -.54), (.37, -.54), (0, -.2)], .1, "amber", 0, at=(0, -.17, 3.15), shade=(.55, .55))
    save("signstand", smallest=.01)


def ahead(name, grounds, way, tip):
    """A blue board shows how the road goes on: the ground from the side, and a vehicle's way over it."""
    post()
    for grow, deep, colour in ((.16, .18, "white"), (0, .24, "blue")):
        x, z = 1.3 + grow, .95 + grow
        slab([(-x, -z), (x, -z), (x, z), (-x, z)], deep, colour, .07, 2, at=(0, 0, 3.15), shade=(.45, .58))
    for ground in grounds:
        slab(ground, .12, "white", 0, at=(0, -.13, 3.15), shade=(.55, .55))
    tube([(x, -.17, z + 3.15) for x, z in way], .085, "lamp", 6, shade=(.6, .6))
    x, z = tip
    slab([(x - .3, z + .34), (x + .3, z + .34), (x, z)], .14, "lamp", 0, at=(0, -.15, 3.15), shade=(.6, .6))
    save(name, smallest=.01)


def jump():
    """No bridge leads over the ravine."""
    ahead("signjump", ([(-1.1, -.75), (-.4, -.75), (-.4, -.3), (-1.1, -.3)], [(.3, -.75), (1.1, -.75), (1.1, -.38), (.3, -.38)]),
        [(.02 - .68 * math.cos(a), .62 * math.sin(a)) for a in (math.pi * i / 10 for i in range(10))], (.69, -.26))


def drop():
    """The road ends at a wall and goes on below it."""
    ahead("signdrop", ([(-1.1, -.75), (-.35, -.75), (-.35, .12), (-1.1, .12)], [(-.35, -.75), (1.1, -.75), (1.1, -.55), (-.35, -.55)]),
        [(-.85, .42), (-.3, .5), (.1, .42), (.36, .2), (.44, -.05)], (.45, -.44))


def stop():
    """The only red sign, and the largest: who doesn't brake here is lost. A hand, and two lamps that the game lets blink. It stands so high that
    a mascot passes below it."""
    for x in (-.62, .62):
        beam((x, .1, -.3), (x, .1, STOP - 1.74), .1)        # to the lower edge of the board: a girder is thicker than the board
        foot(x, -.1, 0, .34)
    beam((-.62, .1, 2), (.62, .1, 2), .08)
    for x in (-1.5, 1.5):
        rod(.54, .3, (x, .05, STOP + 1.5), "dark", "y", sides=20, bevel=.06)
        rod(.38, .36, (x, .05, STOP + 1.5), "tail", "y", sides=18, bevel=.05, shade=(.35, .45))
    for r, deep, colour in ((1.86, .2, "white"), (1.62, .28, "red")):
        slab([(r * math.cos(a), r * math.sin(a)) for a in (math.pi / 8 + i * math.pi / 4 for i in range(8))], deep, colour, .05, 2,
            at=(0, 0, STOP), shade=(.5, .58))
    slab([(-.5, -.98), (.42, -.98), (.66, -.3), (.54, .2), (-.54, .2), (-.6, -.4)], .14, "white", .04, 1, at=(0, -.17, STOP), shade=(.55, .55))
    for k, top in enumerate((.82, 1.06, 1.02, .78)):
        x = -.41 + k * .275
        beam_of_hand(x, .1, x, top, .125)
    beam_of_hand(.5, -.42, .98, .16, .13)
    save("signstop", smallest=.01)


def beam_of_hand(x, z, x2, z2, r):
    tube([(x, -.2, z + STOP), (x2, -.2, z2 + STOP)], r, "white", 8, shade=(.55, .55))


in_each_world(gives_way, breaks, hurts, stand, jump, drop, stop)
