# What holds the gems (treasure.py) beside the road: a post behind it, and a stone before it that hides nobody who drives past.
# blender -b -P make.py -- gempost <output folder>
from words import *
from trackparts import flag

GEM = 4.6  # the game lays the middle of the post's gem here
LOW = .62  # and that of the stone's here


def gempost():
    foot(0, 0, 0, .42)
    beam((0, 0, -.3), (0, 0, GEM - 1.2), .13)
    rod(.4, .26, (0, 0, GEM - 1.15), "gold", "z", r2=.6, sides=16, bevel=.05)
    flag(.12, 0, GEM - 1.4, ("blue", "white"), w=1.6, h=1.05)
    save("gempost")


def gemstone():
    rod(.42, .5, (0, 0, 0), "gold", "z", r2=.34, sides=16, bevel=.05)
    save("gemstone")


in_each_world(gempost, gemstone)
