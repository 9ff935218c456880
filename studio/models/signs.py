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


def hurts():
    post()
    board([(-1.05, -.72), (1.05, -.72), (0, 1.12)], "tail")
    eyes(0, .1, 2.95, .62, "awake", "black")
    save("signhurts", smallest=.01)


def press():
    post()
    rod(1.08, .18, (0, 0, 3.1), "white", "y", sides=28, bevel=.06)
    rod(.9, .24, (0, 0, 3.1), "purple", "y", sides=28, bevel=.05, shade=(.45, .6))
    arrow(0, .15, 3.12, 1.05)
    save("signpress", smallest=.01)


in_each_world(gives_way, breaks, hurts, press)
