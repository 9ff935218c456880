# Toys that watch the race and jump when it comes by. Each has a sister with a scarf, who rides on the antenna, and two who stand beside the road.
# blender -b -P make.py -- fans <output folder>
from toys import *


def fan(name, colour, belly, face, rides=MIDDLE):
    """Sits on the ground at its origin, looks at the viewer and holds its arms up."""
    ball(.34, (0, 0, .34), colour, 3, scale=(1, .85, 1.05), shade=(.3, .62))
    front, facets = (-.16, 3) if PLAIN else (-.13, 2)  # or the plain body swallows it
    ball(.25, (0, front, .33), belly, facets, scale=(.9, .7, 1), shade=(.42, .58))
    ball(.33, (0, -.02, .86), colour, 3, scale=(1.08, .95, .95), shade=(.38, .66))
    for side in (-1, 1):
        ball(.11, (side * .17, -.1, .06), colour, 2, scale=(1, 1.3, .7), shade=(.3, .5))
        tube([(side * .26, -.04, .48), (side * .42, -.08, .66), (side * .44, -.08, .82)], .075, colour, 8, shade=(.4, .6))
    face(3 if rides else 2)
    if not rides:
        finish(f"fan_{name}.glb", reach=.5, floor=True, darkest=.45, smallest=.008)
        fan(name, colour, belly, face, rides=True)
        return
    ring(.245, .085, (0, 0, .6), "red", "z", 24, 8, scale=(1.08, .95, 1))
    ball(.12, (.16, .24, .55), "red", 2, scale=(.6, 1.8, .7), turn=(-.3, 0, 0))
    if not PLAIN and not MIDDLE:  # hands are seen only from near
        for side in (-1, 1):
            ball(.1, (side * .44, -.08, .84), colour, 2, shade=(.45, .6))
    finish(f"mascot_{name}.glb", reach=.35, smallest=.004)


def watcher(name, colour, belly, face, pose):
    """One of a group beside the road, thirty pixels high: it is told from its neighbours by its outline, and by one thing in a strong colour."""
    toy(colour, belly, face)
    lift(pose(colour))
    finish(f"fan_{name}.glb", reach=.5, darkest=.5, smallest=.02, stands=True)


def stands(colour):
    for side in (-1, 1):
        rod(.11, .3, (side * .15, 0, -.05), colour, "z", sides=7, shade=(.3, .45))
        ball(.12, (side * .16, -.07, -.16), colour, 1, scale=(1, 1.4, .7), shade=(.3, .45))
    return .22


def cheers(colour):
    arms(colour, (.46, -.06, .72), (.54, -.06, 1.14))
    rod(.17, .36, (0, 0, 1.32), "red", "z", r2=.01, sides=8, shade=(.5, .66))  # a party hat
    return stands(colour)


def claps(colour):
    arms(colour, (.44, -.26, .52), (.08, -.5, .66))
    rod(.35, .05, (0, -.04, 1.1), "blue", "z", sides=10, turn=(.15, 0, 0))  # a straw hat, painted
    rod(.22, .16, (0, -.02, 1.19), "blue", "z", sides=10, turn=(.15, 0, 0), shade=(.5, .66))
    return stands(colour)


def waves(colour):
    """With a little flag, high above its neighbours."""
    cloth = ("blue", "yellow", "blue") if colour == "yellow" else ("red", "white", "red")
    arms(colour, (.42, -.12, .34), (.3, -.24, .2), sides=(-1,))
    arms(colour, (.46, -.08, .7), (.52, -.1, 1.04), sides=(1,))
    rod(.03, 1.1, (.54, -.12, 1.45), "plank", "z", sides=5)
    for k, tone in enumerate(cloth):
        box((.62, .03, .15), (.86, -.12, 1.58 + .15 * k), tone, 0, turn=(0, -.08, 0))
    return stands(colour)


def sits(colour):
    """On a box that somebody has brought along."""
    arms(colour, (.4, -.2, .34), (.24, -.4, .26))
    for side in (-1, 1):
        limb([(side * .16, -.2, .1), (side * .2, -.5, .06), (side * .2, -.52, -.26)], colour, .1)
    box((.8, .55, .36), (0, .05, -.17), "teal", .04, segments=1, shade=(.45, .6))
    box((.86, .6, .08), (0, .05, 0), "white", 0)
    return .34


def carries(colour):
    """With a child on its shoulders, who sees more than anybody else."""
    arms(colour, (.48, -.1, .7), (.3, -.2, 1.14))
    own = set(bpy.context.scene.objects)
    toy("yellow", "cream", chick)
    arms("yellow", (.46, -.06, .72), (.5, -.06, 1.1))
    lift(1.1, .62, set(bpy.context.scene.objects) - own)
    return stands(colour)


fan("bear", "wood", "rope", bear)
fan("pig", "pink", "flowerB", pig)
fan("chick", "yellow", "cream", chick)
fan("frog", "grass2", "cream", frog)

if not MIDDLE:
    for name, colour, belly, face, poses in (
            ("bear", "wood", "rope", bear, (carries, claps)), ("pig", "pink", "flowerB", pig, (waves, sits)),
            ("frog", "grass2", "cream", frog, (cheers, sits)), ("chick", "yellow", "cream", chick, (claps, waves))):
        for pose in poses:
            watcher(f"{name}_{pose.__name__}", colour, belly, face, pose)

    # The bench of the second row
    for k in range(2):
        box((8.6, .3, .1), (0, -.2 + k * .4, .5), "plank", .03, segments=1, shade=(.4, .6))
    for x in (-3.9, -1.3, 1.3, 3.9):
        box((.18, .7, .5), (x, 0, .24), "wood", .03, segments=1, shade=(.3, .55))
    finish("fan_bench.glb", reach=.6, floor=True, darkest=.45)
