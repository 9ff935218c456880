# Signs that stand between the lanes before an obstacle. Each has an outline of its own, so it is read from afar.
# blender -b -P signs.py -- <output folder>
import os, sys
sys.path.append(os.path.dirname(os.path.abspath(__file__)))
from signals import *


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


in_each_world(gives_way, breaks)
