# What vehicles have in common: arches, lamps, pipes, seats and wheels. Their scripts do "from carparts import *", which brings the kit.
from kit import *

AXLES = (-1.32, 1.32)
RIM = dict(reach=.3, crease=70 if MIDDLE else 42)  # few corners make a tyre's round shoulder
SHOWN = (-1,) if PLAIN else (-1, 1)  # sides of a wheel: the plain ones are only seen from one side

polish(flowerA=.7, flowerB=.5, grass2=.6, pine=.6, amber=.7)
if PLAIN or MIDDLE:
    polish(chrome=.08)  # where light is worked out for corners only, a mirror looks like lead


def fenders(colour, width, r=.80, axles=AXLES):
    """Flared arches make the toy: a fat half ring standing proud of the body."""
    for ax in axles:
        for s in (-1, 1):
            ring(r, .12 if PLAIN else .10, (ax, s * width / 2, 0), colour, sides=14, tube=8, arc=(.05, math.pi - .05), scale=(1, 1.9, 1), half=-s)


def wells(radius, axles=AXLES):
    """Without them one looks through the arches to the other side."""
    for ax in axles:
        box((radius * 1.9, .52, radius - .12), (ax, 0, radius / 2 + .1), "dark", 0)


def lens(r, at, colour, flat, detail=2):
    """The glass of a lamp that looks ahead. Its sisters have only the half in front."""
    if not (PLAIN or MIDDLE):
        return ball(r, at, colour, detail, scale=(flat, 1, 1))
    n = 7 if PLAIN else 10

    def build(b):
        tip = b.verts.new((r, 0, 0))
        rows = [[b.verts.new((d * r, q * r * c, q * r * s)) for c, s in corners_of(n)] for d, q in ((.71, .71), (0, 1))[PLAIN:]]
        for i in range(n):
            b.faces.new((tip, rows[0][i - 1], rows[0][i]))
            if not PLAIN:
                b.faces.new((rows[0][i - 1], rows[1][i - 1], rows[1][i], rows[0][i]))
    return part(mesh(build), colour, at=at, scale=(flat, 1, 1))


def lamps(x, z, spread, r=.15):
    for s in (-1, 1):
        rod(r + .035, .10, (x, s * spread, z), "chrome", "x", bevel=.02)
        lens(r, (x + .03, s * spread, z), "lamp", .55)


def seats(x, z, colour, spread=.25, size=.36):
    for s in (-1, 1):
        box((.16, size, .56), (x - .22, s * spread, z + .28), colour, .06, turn=(0, -.2, 0))
        box((.42, size, .14), (x, s * spread, z), colour, .05)


def exhaust(end, r):
    """A tail pipe on the side towards the camera; flames start where it ends."""
    x, y, z = end
    tube([(x + .5, -y, z), (x, -y, z), (x - .34, -y, z + .05)], r, "chrome", 12)
    rod(r * .72, .02, (x - .345, -y, z + .05), "black", "x", sides=12)


def coil(path, r, colour, sides):
    """Thin wire around the z axis. Its sisters are a ribbon that stands upright, seen from both sides."""
    if not (PLAIN or MIDDLE):
        return tube(path, r, colour, sides)
    path = path[:-1:4 if PLAIN else 2] + path[-1:]

    def build(b):
        for side in (-1, 1):
            low, high = ([b.verts.new((x, y, z + d * r)) for x, y, z in path] for d in (-1, 1))
            for i in range(1, len(path)):
                b.faces.new((low[i - 1], low[i], high[i], high[i - 1])[::side])
    return part(mesh(build), colour)


def wheel(name, R, width, rim, knobs, hub, spokes=5, wall=None):
    """Tyre profile turned round the axle, staggered knobs, spokes. wall: colour of a ring on the tyre's side.
    As fast spokes melt, it is also made in parts: "tyre_rig", "hub_rig" and "hub_rig_blur" for "wheel_rig"."""
    shape = R, width, rim, hub
    tyre(*shape, knobs, wall)
    for side in (-1, 1):
        star(*shape, spokes, side)
    finish(name, **RIM)
    tyre(*shape, knobs, wall)
    if PLAIN or MIDDLE:
        disc(rim * .5, width * .36 + .005, corners_of(10 if PLAIN else 14), "iron", SHOWN)  # clear of the melted hub
    else:
        for s in (-1, 1):
            rod(rim * .5, .05, (0, s * width * .31, 0), "iron", sides=20, bevel=.015)
    finish(name.replace("wheel", "tyre"), **RIM)
    star(*shape, spokes, -1)
    finish(name.replace("wheel", "hub"), **RIM)
    melted(rim, width, hub, spokes)
    finish(name.replace("wheel", "hub").replace(".", "_blur."), **RIM)


def tyre(R, width, rim, hub, knobs, wall):
    if PLAIN:
        return plain_tyre(R, width, rim, hub, knobs, wall)
    half = width / 2
    prof = [(rim, -half * .8), (rim + .04, -half), (R - .10, -half), (R - .02, -half * .72), (R, -half * .3), (R, half * .3),
        (R - .02, half * .72), (R - .10, half), (rim + .04, half), (rim, half * .8)]
    if MIDDLE:
        prof = [(rim + .015, -half), (R - .10, -half), (R, -half * .3), (R, half * .3), (R - .10, half), (rim + .015, half)]
    def lathe(b):
        n = fewer(30, 0, .8)
        angles = [i * 2 * math.pi / n for i in range(n)]
        rows = [[b.verts.new((r * math.cos(a), y, r * math.sin(a))) for r, y in prof] for a in angles]
        weave(b, [*rows, rows[0]], closed=False, inwards=True)
        bmesh.ops.recalc_face_normals(b, faces=b.faces)
    part(mesh(lathe), "tyre")
    for k in range(knobs):
        a = k * 2 * math.pi / knobs
        for s in (-1, 1):
            b = a + s * math.pi / knobs / 2
            box((.075, half * .95, .105), ((R + .01) * math.cos(b), s * half * .52, (R + .01) * math.sin(b)), "dark", 0,
                turn=(0, -b, 0))
    rod(R - .12 if MIDDLE else rim + .01, width * .62, (0, 0, 0), "dark", sides=28)
    for s in (-1, 1):
        if MIDDLE:
            part(band(corners_of(17), (rim - .035, half * .80), (rim, half * .80 + .035), (rim + .035, half * .80 + .02), side=s), hub)
        else:
            ring(rim, .035, (0, s * half * .80, 0), hub, sides=24, tube=6)
        rod(.10, .10, (0, s * half * .72, 0), "chrome", sides=16, bevel=0 if MIDDLE else .02)
        if wall:
            middle, broad = (rim + R) / 2, (R - rim) * .24
            if MIDDLE:
                part(band(corners_of(21), (middle - broad, half), (middle, half * .98 + broad * .4), (middle + broad, half), side=s), wall)
            else:
                ring(middle, broad, (0, s * half * .98, 0), wall, sides=30, tube=6, scale=(1, .4, 1))


def star(R, width, rim, hub, spokes, side):
    """The spokes of one side; -1 is the one that looks away from the vehicle."""
    for k in range(spokes):
        a = k * 2 * math.pi / spokes
        if PLAIN:
            wide = .85 / spokes
            disc(rim, width * .36, [(.12 * math.cos(a - 1.5), .12 * math.sin(a - 1.5)), (math.cos(a - wide), math.sin(a - wide)),
                (math.cos(a + wide), math.sin(a + wide)), (.12 * math.cos(a + 1.5), .12 * math.sin(a + 1.5))], hub, sides=(side,))
        elif MIDDLE:
            spoke(rim, side * width * .33, side, hub, a)
        else:
            box((rim * .92, .07, .11), (rim * .5 * math.cos(a), side * width * .33, rim * .5 * math.sin(a)), hub, .025, segments=1, turn=(0, -a, 0))


def spoke(rim, y, side, colour, a):
    """Only what looks out: its ends and its back lie in the wheel."""
    section = [(-.055, -.02), (-.055, .01), (-.03, .035), (.03, .035), (.055, .01), (.055, -.02)]

    def build(b):
        inner, outer = ([b.verts.new((x, side * d, z)) for z, d in section] for x in (.04, rim * .96))
        for i in range(len(section) - 1):
            b.faces.new((inner[i], inner[i + 1], outer[i + 1], outer[i])[::side])
    part(mesh(build), colour, at=(0, y, 0), turn=(0, -a, 0))


def melted(rim, width, hub, spokes):
    """What the eye makes of fast spokes: each has a sharp front and draws a tail, as the vehicle drives to the right."""
    steps, rings = (3, [.10, rim * .97]) if PLAIN or MIDDLE else (6, [.08, .17, rim * .97])
    for spoke in range(spokes):
        rows = []
        for step in range(steps + 1):
            a, faded = (spoke + step / steps) * 2 * math.pi / spokes, (step / steps) ** .8
            rows.append([(r * math.cos(a), -width * .36, r * math.sin(a), .52 - .46 * faded * min(1, r / (rim * .6))) for r in rings])
        woven(rows, {"chrome": "steel"}.get(hub, hub))  # a mirror would shine like a plate


def plain_tyre(R, width, rim, hub, knobs, wall):
    """The same outline with only the faces that can be seen."""
    half, turn = width / 2, corners_of(14)

    def outline(b):
        prof = (rim, -half * .8), (R - .09, -half), (R, -half * .55), (R, half * .55), (R - .09, half), (rim, half * .8)
        rows = [[b.verts.new((r * c, y, r * s)) for r, y in prof] for c, s in turn]
        weave(b, [rows[-1], *rows], closed=False, inwards=True)
        bmesh.ops.recalc_face_normals(b, faces=b.faces)

    def knob(b):
        for k in range(knobs - 3):
            a, high, low = k * 2 * math.pi / (knobs - 3), R + .055, R - .11
            foot, top = ([(r * math.cos(a + d), r * math.sin(a + d)) for d in (-w, w)] for r, w in ((low, .08), (high, .065)))
            corners = [[b.verts.new((x, y, z)) for x, z in (foot[0], top[0], top[1], foot[1])] for y in (-half * .9, half * .9)]
            weave(b, corners, closed=False)
            b.faces.new(corners[0])
            b.faces.new(corners[1])
        bmesh.ops.recalc_face_normals(b, faces=b.faces)

    part(mesh(outline), "tyre")
    for s in SHOWN:
        part(band(turn, (rim - .05, half * .74), (rim + .02, half * .82), side=s), hub)
        if wall:
            part(band(turn, (rim + (R - rim) * .26, half + .012), (rim + (R - rim) * .68, half + .012), side=s), wall)
    if knobs:
        part(mesh(knob), "dark")
    disc(rim + .01, half * .6, turn, "dark")
    disc(.12, half * .80, turn[::2], "chrome", SHOWN)


def band(turn, *circles, side):
    """A ring on one side of a wheel, through circles (radius, distance from the middle) from the inside outwards."""
    def build(b):
        rows = [[b.verts.new((r * c, side * y, r * z)) for c, z in turn] for r, y in circles]
        for inner, outer in zip(rows, rows[1:]):
            for i in range(len(turn)):
                b.faces.new((inner[i - 1], outer[i - 1], outer[i], inner[i])[::-side])
    return mesh(build)


def corners_of(n):
    return [(math.cos(i * 2 * math.pi / n), math.sin(i * 2 * math.pi / n)) for i in range(n)]


def disc(radius, y, points, colour, sides=(-1, 1)):
    """A flat face on both sides of a wheel."""
    for s in sides:
        flat([(radius * x, s * y, radius * z) for x, z in points[::-s]], colour)
