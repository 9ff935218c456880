# Boulders that doze in a pit until somebody drives over them. Their origin is their middle. What they carry is on the side towards the
# viewer, so they can roll.
# blender -b -P boulders.py -- <output folder>
import os, sys
sys.path.append(os.path.dirname(os.path.abspath(__file__)))
from signals import *

R = 2


def stone():
    pick(mossy, layered, gatepost)()
    save("boulder")


def mossy():
    """With moss and a toadstool."""
    boulder(R + .04, (0, 0, 0), "stone", 12, flat=1, points=70, bevel=.05, shade=(.22, .66))
    for k in range(8):
        a = .35 + k * .34
        ball(.5, (1.36 * math.cos(a), -.78 + .1 * (k % 2), 1.36 * math.sin(a)), ("leaf2", "leaf")[k % 2], 2, .2, k, scale=(1, .7, .72), shade=(.35, .6))
    toadstool(.55, 1.28, 1.12, 1.15)


def layered():
    """Red rock with a cactus in flower."""
    boulder(R + .04, (0, 0, 0), "rock", 12, flat=1, points=70, bevel=.05, shade=(.22, .66))
    for z, thick, colour in ((1.16, .3, "sand"), (-.62, .22, "rock2"), (-1.1, .34, "sand")):
        low, high = (math.sqrt(R * R - side * side) for side in (z - thick / 2, z + thick / 2))
        rod(low, thick, (0, 0, z), colour, "z", r2=high, sides=22, bevel=.04, scale=(1, .84, 1), shade=(.4, .6))
    rod(.24, .95, (.8, -1.3, 1.1), "cactus", "z", sides=9, bevel=.1)
    rod(.15, .5, (1.2, -1.3, 1.15), "cactus", "z", sides=8, bevel=.07)
    rod(.12, .42, (1, -1.3, .98), "cactus", "x", sides=7, bevel=.04)
    ball(.18, (.8, -1.32, 1.62), "pink", 1)


def gatepost():
    """A stone ball that has rolled off its post, and has a piece of that still on its foot."""
    ball(R, (0, 0, 0), "wall", 4, shade=(.25, .68))
    for z, r in ((-1.62, 1.16), (-1.3, 1.5)):
        rod(r, .26, (0, 0, z), "kerb", "z", sides=28, bevel=.07)
    ring(1.66, .1, (0, 0, 1.1), "kerb", "z", 30, 6)
    for k in range(5):
        a = .6 + k * .28
        ball(.36, (1.3 * math.cos(a), -1.2, 1.34 * math.sin(a)), ("leaf", "leaf2")[k % 2], 2, .2, k, scale=(1, .5, .8), shade=(.35, .6))


def face(mood):
    def build():
        eyes(-.1, pick(1.56, 1.56, 1.86), .22, 1.05, mood, "")
        save(f"boulder{mood}", smallest=.004)
    return build


in_each_world(stone, face("asleep"), face("calm"), face("dizzy"))
