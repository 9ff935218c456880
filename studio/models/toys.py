# The soft toys who watch the race: a bear, a pig, a chick and a frog. Common parts for the scripts that make them.
from kit import *


def eyes(at, size, cheeks, detail):
    """As large as they can be: on the antenna, a face is thirty pixels wide."""
    x, y, z = at
    for side in (-1, 1):
        ball(size, (side * x, y, z), "black", detail, scale=(.85, .5, 1.2), turn=(0, 0, side * .4), face=True)
        ball(size * .36, (side * x - size * .2, y - size * .42, z + size * .45), "white", detail - 1, face=True)
        ball(.075, (side * .245, -.235, .755), cheeks, detail - 1, scale=(1, .55, .75), turn=(0, 0, side * .6))


def bear(detail):
    round_ears("wood", "rope")
    eyes((.15, -.285, .93), .08, "pink", detail)
    ball(.135, (0, -.29, .79), "rope", 2, scale=(1.15, .75, .8))
    ball(.055, (0, -.39, .84), "black", 2, scale=(1.25, .8, .85), face=True)


def pig(detail):
    round_ears("pink", "flowerA")
    eyes((.16, -.285, .93), .08, "flowerA", detail)
    ball(.125, (0, -.31, .8), "flowerA", 2, scale=(1.2, .65, .85))
    for side in (-1, 1):
        ball(.032, (side * .055, -.385, .81), "black", 1, scale=(.8, .6, 1.2), face=True)


def round_ears(colour, inner):
    for side in (-1, 1):
        ball(.12, (side * .26, 0, 1.12), colour, 2, scale=(1, .6, 1), shade=(.45, .62))
        ball(.075, (side * .26, -.05, 1.12), inner, 1, scale=(1, .5, 1))


def chick(detail):
    eyes((.155, -.28, .93), .085, "amber", detail)
    rod(.105, .19, (0, -.38, .81), "amber", "y", r2=.01, sides=8, turn=(math.pi / 2, 0, 0))
    for k, x in enumerate((-.06, .02, .09)):
        ball(.05, (x, 0, 1.2 + .03 * (k == 1)), "yellow", 1, scale=(.6, .6, 1.6))


def frog(detail):
    for side in (-1, 1):
        ball(.15, (side * .18, -.08, 1.13), "grass2", 2)
        ball(.115, (side * .18, -.15, 1.15), "white", detail, face=True)
        ball(.07, (side * .17, -.235, 1.16), "black", detail, scale=(.9, .5, 1.15), face=True)
        ball(.025, (side * .17 - .02, -.268, 1.19), "white", 1, face=True)
        ball(.075, (side * .25, -.235, .83), "pink", detail - 1, scale=(1, .55, .75), turn=(0, 0, side * .6))
    tube([(.17, -.3, .86), (.09, -.335, .805), (0, -.345, .79), (-.09, -.335, .805), (-.17, -.3, .86)], .018, "black", 6)


def toy(colour, belly, face):
    detail = 2 if PLAIN else 3
    ball(.34, (0, 0, .34), colour, detail, scale=(1, .85, 1.05), shade=(.3, .62))
    ball(.25, (0, -.15, .33), belly, 2, scale=(.9, .7, 1), shade=(.42, .58))
    ball(.33, (0, -.02, .86), colour, detail, scale=(1.08, .95, .95), shade=(.38, .66))
    face(1 if PLAIN else 2)


def lift(height, size=1, parts=None):
    for o in parts or bpy.context.scene.objects:
        o.location = o.location * size + Vector((0, 0, height))
        o.scale *= size


def limb(path, colour, r=.085):
    tube(path, r, colour, 4 if PLAIN else 7, shade=(.42, .62))


def arms(colour, elbow, hand, sides=(-1, 1)):
    for side in sides:
        limb([(side * .26, -.04, .5), (side * elbow[0], *elbow[1:]), (side * hand[0], *hand[1:])], colour)
