# Toys that watch the race and jump when it comes by. Each has a sister with a scarf, who rides on the antenna.
# blender -b -P fans.py -- <output folder>
import os, sys
sys.path.append(os.path.dirname(os.path.abspath(__file__)))
from kit import *


def fan(name, colour, belly, ears, rides=False):
    """Sits on the ground at its origin, looks at the viewer and holds its arms up."""
    ball(.34, (0, 0, .34), colour, 3, scale=(1, .85, 1.05), shade=(.3, .62))
    front, facets = (-.16, 3) if PLAIN else (-.13, 2)  # or the plain body swallows it
    ball(.25, (0, front, .33), belly, facets, scale=(.9, .7, 1), shade=(.42, .58))
    ball(.33, (0, -.02, .86), colour, 3, scale=(1.08, .95, .95), shade=(.38, .66))
    for side in (-1, 1):
        ball(.05, (side * .13, -.32, .9), "black", 2)
        ball(.055, (side * .22, -.27, .79), "pink", 1, scale=(1, .5, .8))
        ball(.11, (side * .17, -.1, .06), colour, 2, scale=(1, 1.3, .7), shade=(.3, .5))
        tube([(side * .26, -.04, .48), (side * .42, -.08, .66), (side * .44, -.08, .82)], .075, colour, 8, shade=(.4, .6))
    ears()
    if not rides:
        finish(f"fan_{name}.glb", reach=.5, floor=True, darkest=.45, smallest=.008)
        fan(name, colour, belly, ears, rides=True)
        return
    ring(.245, .085, (0, 0, .6), "red", "z", 24, 8, scale=(1.08, .95, 1))
    ball(.12, (.16, .24, .55), "red", 2, scale=(.6, 1.8, .7), turn=(-.3, 0, 0))
    finish(f"mascot_{name}.glb", reach=.35, smallest=.008)


def round_ears(colour, inner):
    for side in (-1, 1):
        ball(.12, (side * .26, 0, 1.12), colour, 2, scale=(1, .6, 1), shade=(.45, .62))
        ball(.07, (side * .26, -.06, 1.12), inner, 1, scale=(1, .5, 1))
    ball(.1, (0, -.32, .8), inner, 2, scale=(1.1, .7, .8))
    ball(.04, (0, -.4, .83), "black", 1)


def beak():
    rod(.09, .18, (0, -.38, .82), "amber", "y", r2=.01, sides=8, turn=(math.pi / 2, 0, 0))
    for k, x in enumerate((-.06, .02, .09)):
        ball(.05, (x, 0, 1.2 + .03 * (k == 1)), "yellow", 1, scale=(.6, .6, 1.6))


def big_eyes():
    for side in (-1, 1):
        ball(.13, (side * .17, -.06, 1.14), "grass2", 2)
        ball(.075, (side * .17, -.16, 1.16), "white", 2)
        ball(.04, (side * .17, -.22, 1.17), "black", 1)


fan("bear", "wood", "rope", lambda: round_ears("wood", "rope"))
fan("pig", "pink", "flowerB", lambda: round_ears("pink", "flowerA"))
fan("chick", "yellow", "cream", beak)
fan("frog", "grass2", "cream", big_eyes)

for k in range(2):  # the bench of the second row
    box((8.6, .3, .1), (0, -.2 + k * .4, .5), "plank", .03, segments=1, shade=(.4, .6))
for x in (-3.9, -1.3, 1.3, 3.9):
    box((.18, .7, .5), (x, 0, .24), "wood", .03, segments=1, shade=(.3, .55))
finish("fan_bench.glb", reach=.6, floor=True, darkest=.45)
