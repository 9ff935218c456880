# What the canyon's rock tells: drawings that somebody has scratched into it, long ago, of what still drives past, and what has turned to stone in
# its layers. All of it lies flat on the wall, at y = 0, and has only lighter tones of the rock.
# blender -b -P carvings.py -- <output folder>
import os, sys
sys.path.append(os.path.dirname(os.path.abspath(__file__)))
from kit import *

LIGHT = .84


def ribbon(points, r=.07, light=LIGHT, depth=0):
    """A line as wide as 2 r. A point's third number is a width of its own."""
    def build(b):
        sides = []
        for k, (x, z, *own) in enumerate(points):
            (x0, z0, *_), (x1, z1, *_) = points[max(k - 1, 0)], points[min(k + 1, len(points) - 1)]
            if k == len(points) - 1 and points[0][:2] == (x, z) or k == 0 and points[-1][:2] == (x, z):  # it ends where it began
                (x0, z0, *_), (x1, z1, *_) = points[-2], points[1]
            way, half = Vector((x1 - x0, 0, z1 - z0)).normalized(), own[0] if own else r
            sides.append([b.verts.new((x - s * half * way.z, depth, z + s * half * way.x)) for s in (1, -1)])
        for p, q in zip(sides, sides[1:]):
            b.faces.new((p[0], p[1], q[1], q[0]))
    part(mesh(build), "rock", shade=(light, light))


def stroke(*points, r=.07):
    """Scratched: its upper edge throws a shadow."""
    ribbon(points, r)
    if not PLAIN:
        ribbon([(x - .02, z + .035) for x, z in points], r, .1, .02)


def patch(points, light=LIGHT, depth=0):
    part(mesh(lambda b: b.faces.new([b.verts.new((x, depth, z)) for x, z in points])), "rock", shade=(light, light))


def dot(x, z, r, high=1):
    sides = fewer(14, 7)
    points = [(x + r * math.cos(a), z + r * high * math.sin(a)) for a in (2 * math.pi * k / sides for k in range(sides))]
    patch(points)
    if not PLAIN:
        patch([(x - .02, z + .035) for x, z in points], .1, .02)


def circle(x, z, r, width=.055):
    sides = fewer(18, 10)
    stroke(*[(x + r * math.cos(a), z + r * math.sin(a)) for a in (2 * math.pi * (k % sides) / sides for k in range(sides + 1))], r=width)


def wheel(x, z, r):
    circle(x, z, r)
    dot(x, z, .08)


def rabbit(x, z, size=1):
    dot(x, z, .2 * size)
    dot(x + .2 * size, z + .22 * size, .14 * size)
    for k in (0, .16):
        stroke((x + (.14 + k) * size, z + .3 * size), (x + (.02 + k) * size, z + .68 * size), r=.045 * size)


def sun(x, z):
    circle(x, z, .24)
    for a in (k * math.pi / 4 for k in range(8)):
        stroke((x + .36 * math.cos(a), z + .36 * math.sin(a)), (x + .52 * math.cos(a), z + .52 * math.sin(a)), r=.04)


def rider():
    """A wagon with somebody on a pole."""
    stroke((-1.1, -.2), (1.15, -.2), (.75, .2), (-.2, .25), (-.45, .05), (-1.1, .05), (-1.1, -.2), r=.055)
    for x in (-.7, .7):
        wheel(x, -.5, .26)
    stroke((-.8, .05), (-.95, .4), r=.045)
    rabbit(-1, .5, .62)
    sun(1.65, .5)
    finish("carved_rider.glb", reach=.1, darkest=1, smallest=0, faces=True)


def noon():
    """The sun above the desert."""
    sun(.1, .3)
    for x, high in ((-.9, .95), (.95, .7)):
        stroke((x, -.65), (x, high - .65), r=.08)
        stroke((x - .26, -.65 + high * .75), (x - .26, -.65 + high * .42), (x, -.65 + high * .36), r=.055)
        stroke((x + .24, -.65 + high * .9), (x + .24, -.65 + high * .55), (x, -.65 + high * .48), r=.055)
    finish("carved_noon.glb", reach=.1, darkest=1, smallest=0, faces=True)


def shell():
    """Its ribs are lighter and darker by turns."""
    turns, n = 2.4, fewer(44, 26, .6)
    for i in range(n):
        ends = []
        for t in (i / n, (i + 1) / n):
            a, r = -turns * 2 * math.pi * t, .05 + .5 * t ** 1.2
            ends.append((r * math.cos(a), r * math.sin(a), .03 + .115 * t))
        ribbon(ends, light=(.74, .92)[i % 2])
    finish("fossil_shell.glb", reach=.1, darkest=1, smallest=0, faces=True)


def beast():
    """Somebody with a long neck, who has lain down."""
    spine = [(-3.2 + 6.1 * t, .32 * math.sin(3.4 * t - .5) + .5 * max(t - .7, 0), .05 + .1 * math.sin(math.pi * min(t * 1.25, 1))) for t in (k / 22 for k in range(23))]
    for p, q in zip(spine, spine[1:]):  # one joint after the other
        (x, z, r), (x1, z1, r1) = p, q
        ribbon([(x, z, r), (x + .74 * (x1 - x), z + .74 * (z1 - z), r1)])
    for k in range(7, 15):
        x, z, _ = spine[k]
        long = 1.05 - .1 * abs(k - 10)
        ribbon([(x, z - .16, .055), (x - .16, z - long * .5, .05), (x - .04, z - long, .025)], light=.78)
    for x, lean in ((-1.35, -.35), (.95, .3)):
        ribbon([(x, -.25, .09), (x + lean, -.85, .06)])
        ribbon([(x + lean, -.92, .07), (x + lean * .4, -1.35, .05)])
        ribbon([(x + lean * .4, -1.4, .06), (x + lean * .4 + .35, -1.42, .03)])
    x, z, _ = spine[-1]
    patch([(x - .05, z - .12), (x + .3, z - .2), (x + .85, z - .14), (x + .9, z + .02), (x + .45, z + .2), (x + .1, z + .22)])
    patch([(x + .24 + .07 * math.cos(a), z + .06 + .06 * math.sin(a)) for a in (2 * math.pi * k / 6 for k in range(6))], .2, -.02)
    ribbon([(x + .12, z - .3, .05), (x + .8, z - .24, .03)])
    finish("fossil_beast.glb", reach=.1, darkest=1, smallest=0, faces=True)


rider()
noon()
shell()
beast()
