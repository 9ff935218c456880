# Toys on buttons, as thick as all others. The interface has pictures of them (studio/Flights -- models FOLDER).
# blender -b -P make.py -- icons <output folder>
from topics import *


def cart():
    """Drives to the right, and its basket leans forward."""
    basket = [(-.78, .62), (.98, .62), (.72, -.3), (-.56, -.3)]
    slab(basket, .9, "yellow", .1, 4, shade=(.44, .64))
    for k in range(4):
        x = -.46 + k * .36
        slab([(x - .075, .3), (x + .105, .3), (x + .07, -.1), (x - .05, -.1)], .94, "amber", .03, 2, shade=(.2, .34))
    box((2.0, 1.06, .22), (.1, 0, .64), "red", .1, segments=4, shade=(.45, .65))
    tube(curved([(-1.3, 0, 1.0), (-1.04, 0, .98), (-.86, 0, .6), (-.6, 0, -.3), (-.5, 0, -.56), (-.2, 0, -.62), (.8, 0, -.62)], 6), .105, "red", 20, shade=(.45, .62))
    ball(.16, (-1.32, 0, 1), "red", 4)
    for x in (-.32, .62):
        rod(.27, .66, (x, 0, -.92), "dark", sides=40, bevel=.07)
        rod(.13, .74, (x, 0, -.92), "cream", sides=32, bevel=.04)


def tv():
    """The same set as in popups."""
    television("blue", .2, 2)
    place(set(), z=-1.2, size=1.6)


def wrench():
    """Lies across a button, from its lower left to its upper right."""
    jaw = [(.62 * math.cos(a), .62 * math.sin(a)) for a in (math.radians(d) for d in range(38, 323, 8))]
    slab([*jaw, (.46, -.27), (.0, -.25), (-.12, 0), (.0, .25), (.46, .27)], .4, "white", .1, 4, at=(1.0, 0, 0), shade=(.42, .62))
    box((1.7, .36, .44), (-.25, 0, 0), "white", .1, segments=4, shade=(.42, .62))
    hull([(-1.2, 0, .5, .56, 3), (-1.1, 0, .56, .66, 3), (-.6, 0, .5, .56, 3), (-.1, 0, .54, .62, 3), (0, 0, .46, .54, 3)], "red", 40, shade=(.44, .64))
    ring(.27, .15, (-1.36, 0, 0), "red", sides=40, tube=20, shade=(.44, .64))
    place(set(), lean=-math.pi / 4)


for toy in (cart, tv, wrench):
    toy()
    finish(f"{toy.__name__}.glb", reach=.4, darkest=.55, smallest=0)
