# Toys of giants, who have left them on the crests of the road: something to drive to, which one sees before the sky from far away. Whoever is there
# passes before a thin pole only, as all that is large is above the mascot's head.
# blender -b -P make.py -- giants <output folder>
from kit import *

DOWN, HIGH = -.6, 5.3  # they go on below the ground, which may slope; the middle of what is large


def show(name):
    finish(name, reach=.8, darkest=.6, smallest=.02, stands=True, faces=True)


def pole(foot):
    rod(.09, HIGH - DOWN, (0, 0, (HIGH + DOWN) / 2), "white", "z", sides=7, shade=(.4, .6))
    rod(.5, .8 - DOWN, (0, 0, (.8 + DOWN) / 2), foot, "z", r2=.62, sides=12, shade=(.4, .62))


def at(r, a, y=0):
    return r * math.cos(a), y, HIGH + r * math.sin(a)


def pinwheel():
    """Each of its leaves is bent over to the middle."""
    pole("red")
    for k in range(8):
        a, colour = 2 * math.pi * k / 8, ("red", "cream", "blue", "cream")[k % 4]
        flat([at(.1, a, -.2), at(1.75, a, -.2), at(1.6, a + .78, -.2)], colour, shade=(.56, .64))
        flat([at(.1, a, -.25), at(1.75, a, -.3), at(.85, a + .5, -.4)], colour, shade=(.34, .4))
    ball(.22, (0, -.4, HIGH), "yellow", 2)
    show("giant_pinwheel.glb")


def lollipop():
    pole("teal")
    rod(1.6, .5, (0, 0, HIGH), "cream", "y", sides=24, bevel=.08, segments=1, shade=(.46, .64))
    for k in range(6):  # its stripes wind outwards
        edges = [[at(r, k * math.pi / 3 + .8 * r + wide, -.28) for r in (.1, .5, .95, 1.42)] for wide in (0, .56)]
        for i in range(3):
            flat([edges[0][i], edges[0][i + 1], edges[1][i + 1], edges[1][i]], "red", shade=(.52, .6))
    show("giant_lollipop.glb")


def balloons():
    """They would like to leave, but a present holds them."""
    box((1.3, 1.3, 1.2 - DOWN), (0, 0, (1.2 + DOWN) / 2), "blue", .08, segments=1, shade=(.4, .62))
    for size, z in (((.3, 1.34, 1.22 - DOWN), (1.22 + DOWN) / 2), ((1.4, 1.4, .2), 1.15)):
        box(size, (0, 0, z), "cream", 0, shade=(.44, .6))
    for x, y, z, colour in ((-1, .2, 4.5, "red"), (1, .3, 4.7, "teal"), (.05, -.3, 5.5, "hazard")):
        ball(.94, (x, y, z), colour, 3, soft=True, scale=(1, 1, 1.15), shade=(.4, .66))
        tube([(0, 0, 1.2), (.7 * x, y, 2.8), (x, y, z - 1.1)], .03, "white", 4)
    show("giant_balloons.glb")


for build in (pinwheel, lollipop, balloons):
    build()
