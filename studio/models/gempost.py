# The posts on both sides of the road where gems wait: each holds a gem (treasure.py) up in the air.
# blender -b -P gempost.py -- <output folder>
import os, sys
sys.path.append(os.path.dirname(os.path.abspath(__file__)))
from words import *
from trackparts import flag

GEM = 4.6  # the game lays the gem's middle here


def gempost():
    foot(0, 0, 0, .42)
    beam((0, 0, -.3), (0, 0, GEM - 1), .13)
    rod(.34, .22, (0, 0, GEM - .95), "gold", "z", r2=.5, sides=16, bevel=.05)
    flag(.12, 0, GEM - 1.2, ("blue", "white"), w=1.3, h=.85)
    save("gempost")


in_each_world(gempost)
