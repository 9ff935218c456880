# Stones in the canyon's wall on which somebody has drawn, long ago, what still drives past. The ground's front is at y = 0.
# blender -b -P carvings.py -- <output folder>
import os, sys
sys.path.append(os.path.dirname(os.path.abspath(__file__)))
from kit import *

FACE = -.42


def tablet(width, high, seed):
    own, sides = random.Random(seed), 11
    turns = [2 * math.pi * (k + .5) / sides for k in range(sides)]
    corners = [(width / 2 * math.copysign(abs(math.cos(a)) ** .5, math.cos(a)) * own.uniform(.92, 1.05),
        high / 2 * math.copysign(abs(math.sin(a)) ** .5, math.sin(a)) * own.uniform(.92, 1.05)) for a in turns]
    slab(corners, .8, "rock", .09, 2, shade=(.12, .34))


def stroke(*points, r=.07):
    tube([(x, FACE, z) for x, z in points], r, "sand", 4, shade=(.62, .7))


def dot(x, z, r, high=1):
    rod(r, .1, (x, FACE, z), "sand", "y", sides=12, scale=(1, high, 1), shade=(.62, .7))


def wheel(x, z, r):
    ring(r, .06, (x, FACE, z), "sand", "y", 14, 4, shade=(.62, .7))
    dot(x, z, .08)


def rabbit(x, z, size=1):
    dot(x, z, .2 * size)
    dot(x + .2 * size, z + .22 * size, .14 * size)
    for k in (0, .16):
        stroke((x + (.14 + k) * size, z + .3 * size), (x + (.02 + k) * size, z + .68 * size), r=.045 * size)


def sun(x, z):
    ring(.26, .06, (x, FACE, z), "sand", "y", 14, 4, shade=(.62, .7))
    for a in (k * math.pi / 4 for k in range(8)):
        stroke((x + .4 * math.cos(a), z + .4 * math.sin(a)), (x + .58 * math.cos(a), z + .58 * math.sin(a)), r=.045)


def rider():
    """A wagon with somebody on a pole."""
    tablet(3.7, 2.5, 3)
    stroke((-1.1, -.2), (1.15, -.2), (.75, .2), (-.2, .25), (-.45, .05), (-1.1, .05), (-1.1, -.2))
    for x in (-.7, .7):
        wheel(x, -.5, .28)
    stroke((-.8, .05), (-.95, .45))
    rabbit(-1, .55, .7)
    sun(1, .72)
    finish("buried_rider.glb", reach=.4, darkest=.6, faces=True)


def herd():
    tablet(3.4, 1.9, 8)
    for x, z, size in ((-1.1, -.3, .9), (-.15, .05, 1), (.85, -.25, .9)):
        rabbit(x, z, size)
    stroke((-1.4, -.65), (-.6, -.55), (.3, -.68), (1.35, -.58), r=.05)
    finish("buried_herd.glb", reach=.4, darkest=.6, faces=True)


def noon():
    """The sun above the desert."""
    tablet(2.6, 2.6, 5)
    sun(.25, .5)
    for x, high in ((-.75, .85), (.7, .55)):
        stroke((x, -.9), (x, high - .9), r=.09)
        stroke((x - .26, -.9 + high * .75), (x - .26, -.9 + high * .42), (x, -.9 + high * .36), r=.06)
        stroke((x + .24, -.9 + high * .9), (x + .24, -.9 + high * .55), (x, -.9 + high * .48), r=.06)
    finish("buried_noon.glb", reach=.4, darkest=.6, faces=True)


rider()
herd()
noon()
