# What falls or flies: leaves in the two colours of the woods, and the wind itself. So little that both kinds are the same.
# blender -b -P make.py -- falling <output folder>
from kit import *


def leaf(name, colour):
    """Seen from both sides."""
    def build(b):
        for side in (1, -1):
            tail, left, tip, right = (b.verts.new((x, y, z + side * .004)) for x, y, z in ((-.5, 0, 0), (-.1, .3, .12), (.5, 0, 0), (-.1, -.3, .12)))
            for corners in ((tail, right, tip), (tail, tip, left)):
                b.faces.new(corners[::side])
    part(mesh(build), colour, shade=(.45, .6))
    finish(name, reach=.001, smallest=0)


def wind(b):
    """A line of air, one long and pointed at both ends, as comics draw it."""
    ends = b.verts.new((-.5, 0, 0)), b.verts.new((.5, 0, 0))
    rings = [[b.verts.new((x, .014 * math.cos(a), .014 * math.sin(a) + .02)) for a in (0, 2.1, 4.2)] for x in (-.2, .2)]
    for k in range(3):
        l = (k + 1) % 3
        b.faces.new((ends[0], rings[0][l], rings[0][k]))
        b.faces.new((rings[0][k], rings[0][l], rings[1][l], rings[1][k]))
        b.faces.new((ends[1], rings[1][k], rings[1][l]))


leaf("leaf_dark.glb", "leaf")
leaf("leaf_light.glb", "leaf2")
part(mesh(wind), "white", shade=(.8, .8))
finish("wind.glb", reach=.01, smallest=0)

# A toy's cloud of smoke or fire. The effect that throws it colours it.
for x, d, z, r in ((0, 0, 0, .42), (.3, .1, .14, .3), (-.28, .12, .1, .32), (.06, -.1, .34, .28), (-.04, .2, -.26, .3)):
    ball(r, (x, -d, z), "white", 2, shade=(.42, .58))
finish("puff.glb", reach=.4, darkest=.7)

# A toy's flame, one unit long and wide: three tongues in one another, the inner ones thicker, so that they show on both sides. The game paints them.
for colour, length, wide, thick in (("house1", 1, 1, .34), ("house2", .74, .66, .6), ("house3", .46, .36, .8)):
    hull([(-.06, 0, thick * .5, wide * .5, 2), (length * .16, 0, thick * .94, wide * .92, 2), (length * .34, 0, thick, wide, 2),
        (length * .62, 0, thick * .6, wide * .56, 2), (length, 0, .01, .01, 2)], colour, 10, shade=(.5, .5), turn=(0, 0, math.pi / 2))
finish("flame.glb", reach=.01, darkest=1, smallest=0)
