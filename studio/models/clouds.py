# Clouds for races: a bank that rises from behind the horizon, one unit high, and a few small ones that have come off it.
# blender -b -P clouds.py -- <output folder>
import os, sys
sys.path.append(os.path.dirname(os.path.abspath(__file__)))
from kit import *

BELLY, CROWN = .26, .52


def puff(x, z, r, y=0):
    """The half of a ball that the viewer sees. Its colour goes by the height in the whole cloud, and it is lit as if it were part of a larger ball: so
    all puffs together have one sunny side and one belly."""
    sides, rings = 9 if PLAIN else 14, (1, 0) if PLAIN or r < .2 else (1, .7, 0)
    back = Vector((.35 * x, .35 * y + .1, .35 * z))

    def build(b):
        rows = [[b.verts.new(Vector((x + 1.1 * r * out * math.cos(a), y - .8 * r * (1 - out * out) ** .5, z + .95 * r * out * math.sin(a))) - back)
            for a in (2 * math.pi * k / sides for k in range(sides if out else 1))] for out in rings]
        for k in range(sides):
            for far, near in zip(rows, rows[1:]):
                b.faces.new((far[k - 1], far[k], near[k], near[k - 1]) if len(near) > 1 else (far[k - 1], far[k], near[0]))
    tone = lambda height: BELLY + (CROWN - BELLY) * min(max(height, 0), 1)
    part(mesh(build), "cloud", (tone(z - r), tone(z + r)), at=back, soft=True)


def small(x, z, size):
    """Flat below, as it floats on warm air."""
    for dx, dz, r, y in ((-.03, .13, .2, 0), (.24, .05, .14, 0), (-.26, .04, .14, 0), (.09, .01, .15, -.05)):
        puff(x + dx * size, z + dz * size, r * size, y)


def bank(name, puffs, *others):
    for data in puffs:
        puff(*data)
    for data in others:
        small(*data)
    finish(name, reach=.2, darkest=.6, rays=60, smallest=0)


# It grows towards its highest tower, and runs out long and low on the other side.
bank("cloudbank_a.glb", [
    (-.24, .76, .22), (.02, .64, .19, .05), (-.48, .58, .2, .05), (-.16, .5, .3, -.1), (.24, .46, .2), (-.74, .38, .2), (-.46, .28, .27, -.16),
    (.08, .22, .3, -.2), (.5, .33, .19), (.42, .1, .24, -.2), (.78, .17, .18), (-1, .16, .2), (-.82, .06, .24, -.16), (1.06, .07, .15), (1.34, 0, .13),
    (-1.28, .02, .16)],
    (1.75, .5, .8))
bank("cloudbank_b.glb", [
    (.46, .72, .2), (.22, .6, .19, .05), (.68, .52, .2, .05), (.42, .44, .28, -.1), (-.04, .42, .18), (.88, .3, .2), (.16, .2, .3, -.2), (.62, .16, .28, -.2),
    (-.34, .32, .2), (-.26, .1, .24, -.16), (-.64, .17, .18), (-.92, .08, .16), (-1.2, 0, .13), (1.12, .1, .2), (1.38, 0, .14)],
    (-1.5, .56, .7))
