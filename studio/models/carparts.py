# What vehicles have in common: arches, lamps, pipes, seats and wheels. Their scripts do "from carparts import *", which brings the kit.
from kit import *

AXLES = (-1.32, 1.32)

polish(flowerA=.7, flowerB=.5, grass2=.6, pine=.6, amber=.7)
if PLAIN or MIDDLE:
    polish(chrome=.08)  # where light is worked out for corners only, a mirror looks like lead


def fenders(colour, width, r=.80, axles=AXLES):
    """Flared arches make the toy: a fat half ring standing proud of the body."""
    for ax in axles:
        for s in (-1, 1):
            ring(r, .12 if PLAIN else .10, (ax, s * width / 2, 0), colour, sides=14, tube=8, arc=(.05, math.pi - .05), scale=(1, 1.9, 1))


def wells(radius, axles=AXLES):
    """Without them one looks through the arches to the other side."""
    for ax in axles:
        box((radius * 1.9, .52, radius - .12), (ax, 0, radius / 2 + .1), "dark", 0)


def lamps(x, z, spread, r=.15):
    for s in (-1, 1):
        rod(r + .035, .10, (x, s * spread, z), "chrome", "x", bevel=.02)
        ball(r, (x + .03, s * spread, z), "lamp", 2, scale=(.55, 1, 1))


def seats(x, z, colour, spread=.25, size=.36):
    for s in (-1, 1):
        box((.16, size, .56), (x - .22, s * spread, z + .28), colour, .06, turn=(0, -.2, 0))
        box((.42, size, .14), (x, s * spread, z), colour, .05)


def exhaust(end, r):
    """A tail pipe on the side towards the camera; flames start where it ends."""
    x, y, z = end
    tube([(x + .5, -y, z), (x, -y, z), (x - .34, -y, z + .05)], r, "chrome", 12)
    rod(r * .72, .02, (x - .345, -y, z + .05), "black", "x", sides=12)


def wheel(name, R, width, rim, knobs, hub, spokes=5, wall=None, melts=False):
    """Tyre profile turned round the axle, staggered knobs, spokes. wall: colour of a ring on the tyre's side.
    melts: for vehicles so fast that the spokes flicker, it is also made in parts: "tyre_rig", "hub_rig" and "hub_rig_blur" for "wheel_rig"."""
    shape = R, width, rim, hub
    tyre(*shape, knobs, wall)
    for side in (-1, 1):
        star(*shape, spokes, side)
    finish(name, reach=.3)
    if not melts:
        return
    tyre(*shape, knobs, wall)
    for s in (-1, 1):
        rod(rim * .5, .06 if MIDDLE else .05, (0, s * width * .31, 0), "iron", sides=20, bevel=.015)  # clear of the melted hub
    finish(name.replace("wheel", "tyre"), reach=.3)
    star(*shape, spokes, -1)
    finish(name.replace("wheel", "hub"), reach=.3)
    melted(rim, width, hub, spokes)
    finish(name.replace("wheel", "hub").replace(".", "_blur."), reach=.3)


def tyre(R, width, rim, hub, knobs, wall):
    if PLAIN:
        return plain_tyre(R, width, rim, hub, knobs, wall)
    half = width / 2
    prof = [(rim, -half * .8), (rim + .04, -half), (R - .10, -half), (R - .02, -half * .72), (R, -half * .3), (R, half * .3),
        (R - .02, half * .72), (R - .10, half), (rim + .04, half), (rim, half * .8)]
    if MIDDLE:
        del prof[6], prof[3]
    def lathe(b):
        n = fewer(30, 0, .8)
        angles = [i * 2 * math.pi / n for i in range(n)]
        rows = [[b.verts.new((r * math.cos(a), y, r * math.sin(a))) for r, y in prof] for a in angles]
        for i in range(n):
            for k in range(len(prof) - 1):
                b.faces.new((rows[i][k], rows[(i + 1) % n][k], rows[(i + 1) % n][k + 1], rows[i][k + 1]))
        bmesh.ops.recalc_face_normals(b, faces=b.faces)
    part(mesh(lathe), "tyre")
    for k in range(knobs):
        a = k * 2 * math.pi / knobs
        for s in (-1, 1):
            b = a + s * math.pi / knobs / 2
            box((.075, half * .95, .105), ((R + .01) * math.cos(b), s * half * .52, (R + .01) * math.sin(b)), "dark", 0,
                turn=(0, -b, 0))
    rod(rim + .01, width * .62, (0, 0, 0), "dark", sides=28)
    for s in (-1, 1):
        ring(rim, .035, (0, s * half * .80, 0), hub, sides=24, tube=6)
        rod(.10, .10, (0, s * half * .72, 0), "chrome", sides=16, bevel=.02)
        if wall:
            ring((rim + R) / 2, (R - rim) * .24, (0, s * half * .98, 0), wall, sides=30, tube=6, scale=(1, .4, 1))


def star(R, width, rim, hub, spokes, side):
    """The spokes of one side; -1 is the one that looks away from the vehicle."""
    for k in range(spokes):
        a = k * 2 * math.pi / spokes
        if PLAIN:
            wide = .85 / spokes
            disc(rim, width * .36, [(.12 * math.cos(a - 1.5), .12 * math.sin(a - 1.5)), (math.cos(a - wide), math.sin(a - wide)),
                (math.cos(a + wide), math.sin(a + wide)), (.12 * math.cos(a + 1.5), .12 * math.sin(a + 1.5))], hub, sides=(side,))
        else:
            box((rim * .92, .07, .11), (rim * .5 * math.cos(a), side * width * .33, rim * .5 * math.sin(a)), hub, .025, segments=1, turn=(0, -a, 0))


def melted(rim, width, hub, spokes):
    """What the eye makes of fast spokes: the further from the middle, the less of them is left."""
    n, rings = fewer(28, 12), [.09, .13, .18, .24, rim * .96]

    def build(b):
        tone = b.verts.layers.float.new("tone")
        rows = []
        for r in rings:
            left = min(1, spokes * .11 / (2 * math.pi * r))
            rows.append([b.verts.new((r * math.cos(a), -width * .36, r * math.sin(a))) for a in (i * 2 * math.pi / n for i in range(n))])
            for v in rows[-1]:
                v[tone] = .5 * left
        for inner, outer in zip(rows, rows[1:]):
            for i in range(n):
                b.faces.new((inner[i - 1], outer[i - 1], outer[i], inner[i]))
    part(mesh(build), {"chrome": "steel"}.get(hub, hub))  # a mirror would shine like a plate


def plain_tyre(R, width, rim, hub, knobs, wall):
    """The same outline with only the faces that can be seen."""
    half, turn = width / 2, corners_of(14)

    def outline(b):
        prof = (rim, -half * .8), (R - .09, -half), (R, -half * .55), (R, half * .55), (R - .09, half), (rim, half * .8)
        rows = [[b.verts.new((r * c, y, r * s)) for r, y in prof] for c, s in turn]
        for i in range(len(turn)):
            for k in range(len(prof) - 1):
                b.faces.new((rows[i - 1][k], rows[i][k], rows[i][k + 1], rows[i - 1][k + 1]))
        bmesh.ops.recalc_face_normals(b, faces=b.faces)

    def knob(b):
        for k in range(knobs - 3):
            a, high, low = k * 2 * math.pi / (knobs - 3), R + .055, R - .11
            foot, top = ([(r * math.cos(a + d), r * math.sin(a + d)) for d in (-w, w)] for r, w in ((low, .08), (high, .065)))
            corners = [[b.verts.new((x, y, z)) for x, z in (foot[0], top[0], top[1], foot[1])] for y in (-half * .9, half * .9)]
            for i in range(3):
                b.faces.new((corners[0][i], corners[0][i + 1], corners[1][i + 1], corners[1][i]))
            b.faces.new(corners[0])
            b.faces.new(corners[1])
        bmesh.ops.recalc_face_normals(b, faces=b.faces)

    def band(inside, outside):
        def build(b):
            for s in (-1, 1):
                inner, outer = ([b.verts.new((r * c, s * y, r * z)) for c, z in turn] for r, y in (inside, outside))
                for i in range(len(turn)):
                    b.faces.new((inner[i - 1], outer[i - 1], outer[i], inner[i])[::-s])
        return mesh(build)

    part(mesh(outline), "tyre")
    part(band((rim - .05, half * .74), (rim + .02, half * .82)), hub)
    if wall:
        part(band((rim + (R - rim) * .26, half + .012), (rim + (R - rim) * .68, half + .012)), wall)
    if knobs:
        part(mesh(knob), "dark")
    disc(rim + .01, half * .6, turn, "dark")
    disc(.12, half * .80, turn[::2], "chrome")


def corners_of(n):
    return [(math.cos(i * 2 * math.pi / n), math.sin(i * 2 * math.pi / n)) for i in range(n)]


def disc(radius, y, points, colour, sides=(-1, 1)):
    """A flat face on both sides of a wheel."""
    for s in sides:
        part(mesh(lambda b: b.faces.new([b.verts.new((radius * x, s * y, radius * z)) for x, z in points[::-s]])), colour)
