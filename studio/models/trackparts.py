# What the tracks of all worlds have in common: measures, flags, painted squares, boosters, loops, signs and lights.
# Depth d runs towards the viewer: the player drives at d = 3.9, the ghost at d = -3.9.
from kit import *

LANE = 3.9
EDGES = (6.15, -6.5)  # beside both lanes, on the verge
FRONT, BACK = 6.42, -9  # of the wall where the ground ends at a ravine
RAILS = (-1.62, 1.05), (1.62, .3)  # of hanging bridges, with their heights: the near one would cross the vehicle


def stone(size, at, colour, bevel, is_last=True, **kw):
    """In the wall at a ravine. Its plain sister has only the sides that look into the ravine and, of the last in a row, at the viewer."""
    if not PLAIN:
        return box(size, at, colour, bevel, segments=1, **kw)
    x, y, z = (half / 2 for half in size)
    sides = [[(x, -y, -z), (x, y, -z), (x, y, z), (x, -y, z)], [(-x, -y, -z), (x, -y, -z), (x, -y, z), (-x, -y, z)]]

    def build(b):
        for corners in sides[:2 if is_last else 1]:
            b.faces.new([b.verts.new(corner) for corner in corners])
    return part(mesh(build), colour, at=at, **kw)


def chequers(x, length, d0, d1, size=.6, z=.015, ridge=0):
    """A painted strip across the track. ridge: half the width of what rises between the lanes and covers it. Plain ground is flat there, so
    the plain sister leaves it out."""
    for i in range(round(length / size)):
        for k in range(round((d1 - d0) / size)):
            d = d0 + (k + .5) * size
            if not PLAIN or abs(d) > ridge:
                box((size, size, .03), (x + (i + .5) * size, -d, z), "black" if (i + k) % 2 else "white", 0)


def flag(x, d, z, colours, w=1.5, h=.95):
    """A cloth that waves along the track, so that it is seen from the side."""
    cols, rows = 5, 3
    def wave_at(i):
        return .16 * math.sin(i * 1.5) * i / cols
    for i in range(cols):
        for k in range(rows):
            def build(b):
                corners = [(i, k), (i + 1, k), (i + 1, k + 1), (i, k + 1)]
                near, far = ([b.verts.new((x + a * w / cols, -d + wave_at(a) + s, z - h + c * h / rows - .05 * a * a / cols))
                    for a, c in corners] for s in (-.02, .02))
                b.faces.new(near)
                b.faces.new(far)
                bmesh.ops.recalc_face_normals(b, faces=b.faces)
            part(mesh(build), colours[(i + k) % len(colours)], shade=(.45, .6))


def bunting(x0, x1, d, z, sag=.7, count=8):
    """Little flags on a rope behind the lanes."""
    def height(t):
        return z - sag * (1 - (2 * t - 1) ** 2)
    for k in range(count):
        t = (k + .5) / count
        x, y = x0 + (x1 - x0) * t, height(t)
        slab([(x - .3, y), (x + .3, y), (x, y - .7)], .03, ("red", "yellow", "teal", "white", "purple")[k % 5], 0, y=-d)
    tube([(x0 + (x1 - x0) * i / 10, -d, height(i / 10)) for i in range(11)], .03, "rope", 4)


def signal(x, d, z):
    """Traffic lights that look at the viewer."""
    box((.9, .5, 2.3), (x, -d - .1, z), "dark", .1, segments=3)
    for k, colour in enumerate(("leaf2", "yellow", "red")):
        rod(.3, .16, (x, -d - .36, z - .7 + k * .7), colour, "y", bevel=.05)
        ring(.32, .05, (x, -d - .4, z - .7 + k * .7), "black", "y", 18, 6)


def booster_motor(y, colour):
    """Under a wheel: what turns it, with a pipe that smokes backwards and a lamp that looks ahead."""
    rod(.34, .5, (5, y, .1), "steel", "z", bevel=.04)
    box((2, .84, .34), (5, y, .1), colour, .1, segments=3, shade=(.4, .62))
    box((2.06, .3, .12), (5, y, .24), "white", .04)
    rod(.13, .7, (3.86, y, .2), "steel", "x", r2=.17, sides=12, bevel=.02, turn=(0, -.5, 0))
    ball(.16, (6.02, y, .18), "lamp", 2)


def booster(world, plate="dark", edge="hazard", arrows="yellow", hub="red"):
    for lane in (LANE, -LANE):
        box((8.6, 2.9, .10), (5, -lane, -.02), plate, .04)
        for s in (-1.5, 1.5):
            box((8.8, .2, .2), (5, -lane + s, .04), edge, .05)
        for k in range(5):  # arrows
            x = 1.6 + k * 1.6
            slab([(x - .55, -1), (x + .05, -1), (x + .85, 0), (x + .05, 1), (x - .55, 1), (x + .25, 0)], .02, arrows, 0,
                turn=(math.pi / 2, 0, 0), at=(0, -lane, .045), shade=(.6, .6))
        for s in (-2.02, 2.02):
            booster_motor(-lane + s, hub)
    finish(f"booster_{world}.glb", reach=.5, darkest=.5)
    rod(.62, .5, (0, 0, 0), "tyre", "z", sides=28, bevel=.12, segments=3)
    for k in range(14):
        a = k * 2 * math.pi / 14
        box((.12, .16, .46), (.62 * math.cos(a), .62 * math.sin(a), 0), "tyre", .03, turn=(0, 0, a))
    rod(.34, .54, (0, 0, 0), hub, "z", sides=20, bevel=.04)
    for k in range(5):
        a = k * 2 * math.pi / 5
        rod(.07, .58, (.2 * math.cos(a), .2 * math.sin(a), 0), "white", "z", sides=8)
    finish(f"boosterwheel_{world}.glb", reach=.3, darkest=.5)


# The loop's way in depth follows LoopSection: the vehicle changes lanes with its height.
R, WIDTH, SHIFT, RIDE, LOW = 5, 1.15, 1.15, 1.1, 2


def boards(at, n, floor="plank", rims=("red", "white"), arrows="white"):
    """A band of one colour with painted edges, and arrows that say where to drive. at(i) is a place on it: x, height, depth, and the sine and cosine of its
    slope."""
    piece = fewer(5, 3, .6)  # of an edge: the larger its fields, the calmer is what one drives on

    def band(y0, y1, t0, t1, colour, pick=lambda i: True, sides=range(4), **kw):
        def build(b):
            corners = ((y0, t0), (y1, t0), (y1, t1), (y0, t1))
            rows = {}  # neighbours share their corners, so that the light runs round the band without steps
            for i in range(n):
                if not pick(i):
                    continue
                for end in (i, i + 1):
                    if end not in rows:
                        x, z, d, s, c = at(end)
                        rows[end] = [b.verts.new((x + s * t, -(d + y), z - c * t)) for y, t in corners]
                p, q = rows[i], rows[i + 1]
                for k in sides:
                    b.faces.new((p[k], p[(k + 1) % 4], q[(k + 1) % 4], q[k]))
        part(mesh(build), colour, **kw)

    band(-WIDTH, WIDTH, .0, .16, floor, sides=(0, 2), shade=(.52, .66))  # the edges cover the others
    part(mesh(lambda b: [arrow_on(b, at, i) for i in range(3, n - 5, 6)]), arrows, shade=(.5, .5))
    for s in (-1, 1):
        for odd, colour in enumerate(rims):
            band(s * WIDTH - .1, s * WIDTH + .1, -.1, .2, colour, lambda i: i // piece % 2 == odd)


def arrow_on(b, at, first):
    """Two units of the band long and two more to its tip."""
    for side in (-1, 1):
        for k in range(4):  # in pieces, from the edge to the tip, so that they bend with the band
            corners = [(k * .5 + ahead, side * (WIDTH - .22) * (1 - part_)) for ahead, part_ in ((0, k / 4), (2, k / 4), (2.5, (k + 1) / 4), (.5, (k + 1) / 4))]
            places = []
            for i, y in corners:
                x, z, d, s, c = at(first + i)
                places.append(b.verts.new((x - .03 * s, -(d + y), z + .03 * c)))
            b.faces.new(places[::side])


def ring_band(sunk=.4, **colours):
    """A band bent into a circle that leads from the inner edge of its lane to the outer one. Both ends sink into the ground."""
    n, ends = fewer(60, 36, .6), 1  # the shorter they are, the less of the edges lies on the road

    def at(i):
        i -= ends
        beyond = max(-i, i - n, 0)
        if beyond:
            return math.copysign(beyond * 2 * math.pi * R / n, i), -sunk * beyond / ends, math.copysign(SHIFT, i), 0, 1
        a = i / n * 2 * math.pi
        s, c = math.sin(a), math.cos(a)
        height = R - (R - RIDE) * c
        shift = SHIFT * (1 - min(max((height - LOW) / (2 * R - RIDE - LOW), 0), 1))
        return R * s, R - R * c, (-shift if i * 2 < n else shift), s, c

    boards(at, n + 2 * ends, **colours)


def loop(world, **colours):
    """A ring that stands by itself, as toys do: posts would stand before the vehicle."""
    ring_band(**colours)
    finish(f"loop_{world}.glb", reach=.8, darkest=.5)


def quarter_band(r=8, **colours):
    """Leads down from the edge of a wall as high as its radius, and sinks into the ground."""
    n, end = fewer(30, 15, .6), 4

    def at(i):
        beyond = max(i - n, 0)
        a = math.pi / 2 * min(i, n) / n
        return r - r * math.cos(a) + beyond * r * math.pi / 2 / n, -r * math.sin(a) - .34 * (beyond / end) ** 2, 0, -math.cos(a), math.sin(a)

    boards(at, n + end, **colours)


def rows_of(lengths, end, rnd, start=0, least=.8):
    """Blocks side by side from start to end: the middle and length of each."""
    x = start
    while x < end - .01:
        long = min(rnd.uniform(*lengths), end - x)
        if end - x - long < least:
            long = end - x
        yield x + long / 2, long
        x += long
