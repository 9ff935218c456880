# Clouds for races: one rises from behind the horizon, and smaller ones float beside it at other heights. A unit is the height of the sky that they fill.
# blender -b -P clouds.py -- <output folder>
import os, sys
sys.path.append(os.path.dirname(os.path.abspath(__file__)))
from kit import *

SUN = Vector((-.62, 0, .78))  # as the viewer sees it: in all worlds it shines from the left
BELLY, BODY, EDGE = .2, .48, .68
ROUND_FOOT = .45  # how deep a lump's middle lies over the flat foot, as a share of its radius


def lump(x, z, r, y, foot, high, heart, dip=ROUND_FOOT):
    """The front of a ball, cut off flat below. It is brightest where its edge turns to the sun, and takes the colour of the belly towards the cloud's foot."""
    count = 2 * round(2 + 12 * r) if PLAIN else 2 * round(5 + 28 * r)
    start = -math.asin(dip)
    rim = [Vector((x + r * math.cos(a), 0, z + r * math.sin(a))) for a in (start + k * (math.pi - 2 * start) / count for k in range(count + 1))]
    middle = Vector((x, 0, z - dip * r))

    def build(b):
        layer = b.verts.layers.float.new("tone")

        def corner(place):
            out = (place - Vector((x, 0, z))) / r
            v = b.verts.new(place + Vector((0, y - .7 * r * max(1 - out.length_squared, 0) ** .5, 0)) - back)
            height = min(max((place.z - foot) / high, 0), 1)
            sunny = max(out.dot(SUN), 0) ** 2
            v[layer] = BELLY + (BODY - BELLY) * min(1.6 * height, 1) + (EDGE - BODY) * sunny * (.3 + .7 * height) - .05 * max(-out.dot(SUN), 0)
            return v
        far, navel = [corner(p) for p in rim], corner(middle)
        near = far if PLAIN else [corner(middle + (p - middle) * .66) for p in rim[::2]]  # only the outline needs all corners
        for p, q in zip(near, near[1:]):
            b.faces.new((p, q, navel))
        for k in range(0 if PLAIN else count // 2):
            p, q = near[k:k + 2]
            for three in ((far[2 * k], far[2 * k + 1], p), (far[2 * k + 1], q, p), (far[2 * k + 1], far[2 * k + 2], q)):
                b.faces.new(three)
    back = Vector((x, y + .2 * r, z - .2 * r)).lerp(heart, .55)  # lit half as one ball, half as part of the cloud
    part(mesh(build), "cloud", at=back, soft=True)


def cloud(x, foot, size, lumps):
    """Flat below, as it floats on warm air. lumps: (x, radius), and what stands on them: (x, height, radius)."""
    high = size * max(data[1] + data[-1] if len(data) > 2 else 1.4 * data[1] for data in lumps)
    heart = Vector((x, .3 * size, foot + .3 * high))
    for i, data in enumerate(lumps):
        r = data[-1] * size
        if len(data) == 2:
            lump(x + data[0] * size, foot + ROUND_FOOT * r, r, -.08 * size - .02 * (i % 3) * size, foot, high, heart)
        else:
            lump(x + data[0] * size, foot + data[1] * size, r, .3 * data[1] * size, foot, high, heart, .8)


# Each grows towards a tower that isn't in its middle, and ends in small lumps.
TOWER = (
    (-.1, .5, .27), (.17, .6, .2), (-.35, .42, .19), (.38, .42, .19), (.02, .78, .14), (-.25, .62, .14), (.56, .29, .13), (.32, .62, .12),
    (-.9, .08), (-.74, .15), (-.55, .14), (-.32, .26), (-.02, .23), (.24, .29), (.52, .18), (.7, .19), (.9, .1))
LONG = (
    (-.36, .3, .2), (-.16, .36, .15), (-.54, .24, .13), (.16, .27, .15), (.34, .25, .11),
    (-.96, .06), (-.82, .12), (-.63, .13), (-.42, .22), (-.14, .19), (.09, .23), (.34, .14), (.5, .17), (.71, .1), (.85, .06))
SMALL_ONE = (
    (.06, .27, .17), (-.14, .2, .13), (.24, .2, .1),
    (-.46, .07), (-.3, .13), (-.08, .2), (.16, .16), (.34, .12), (.47, .06))


def mirrored(lumps):
    return [(-x, *rest) for x, *rest in lumps]


def sky(name, *clouds):
    for data in clouds:
        cloud(*data)
    finish(name, reach=.12, darkest=.9, rays=60, smallest=0, faces=True)


sky("cloudbank_a.glb", (-1.6, 0, .92, TOWER), (.6, .52, .76, LONG), (2.1, .4, .5, SMALL_ONE))
sky("cloudbank_b.glb", (1.4, -.04, .84, mirrored(TOWER)), (-1.1, .46, .84, mirrored(LONG)), (.25, .68, .44, SMALL_ONE))
