# The switchback: three ramps one below the other for each lane, and what stands behind them.
# blender -b -P make.py -- switchback <output folder>
from boards import *

DEPTH, HALF = 20, 1.5
INSIDE = HALF - .1           # of the rails: there, the boards end
BEAM = 99 if PLAIN else 6    # long, at most
SEAM, PAINT = .022, .012     # half as wide as a seam; as thick as paint
LANE = 3.9                   # from the middle of the track to that of each ramp
BEHIND, BEFORE = -6.6, 5.2   # both lanes lie between them

# As SwitchbackKind has them.
UPPER = [(0, 0), (2, 0), (11, -3)]
MIDDLE = [(12, -9.5), (25, -7)]
LOWER = [(.4, -4), (.4, -12.2), (.6, -13), (1.1, -13.7), (1.9, -14.1), (25, -DEPTH)]
WALL = [(24.8, -7), (23.5, 5)]
PANEL = math.dist(*WALL) / 10  # how high each of its boards is


def along_way(points, step=BEAM):
    """Places along it, each with the way's direction. A bend is a place of its own."""
    places = []
    for (x, z), (x2, z2) in zip(points, points[1:]):
        long = math.dist((x, z), (x2, z2))
        steps = max(1, round(long / step))
        places += [(x + (x2 - x) * i / steps, z + (z2 - z) * i / steps, (x2 - x) / long, (z2 - z) / long) for i in range(steps)]
    return [*places, (*points[-1], *places[-1][2:])]


def band(places, d0, d1, over, under, colour, **kw):
    """Along a way, d0 to d1 wide, and as thick as from over to under it."""
    def build(b):
        rows = [[b.verts.new((x - c * t, -d, z + s * t)) for d, t in ((d0, over), (d1, over), (d1, -under), (d0, -under))] for x, z, s, c in places]
        for near, far in zip(rows, rows[1:]):
            for k in range(4):
                b.faces.new((near[k], near[(k + 1) % 4], far[(k + 1) % 4], far[k]))
        for row in (rows[0], rows[-1]):
            b.faces.new(row)
        bmesh.ops.recalc_face_normals(b, faces=b.faces)
    part(mesh(build), colour, **kw)


def planks(points, board, foot=0):
    """Boards across the way, in two close tones, with seams between them. The first ones are a step darker by foot: there, the way leans on another."""
    rnd = random.Random(3)

    def build(b):
        tone = b.verts.layers.float.new("tone")
        places = along_way(points, board)
        for k, ((x, z, *_), (x2, z2, *_)) in enumerate(zip(places, places[1:])):
            light = pick(.46, .5, .5) + .07 * (k % 2) + rnd.uniform(-.02, .02) - foot * max(0, 1 - k * board / 5)
            seam = SEAM / math.dist((x, z), (x2, z2))
            ends = [(x + (x2 - x) * t, z + (z2 - z) * t) for t in (seam, 1 - seam)]
            corners = [b.verts.new((px, y, pz)) for y, (px, pz) in zip((-INSIDE, -INSIDE, INSIDE, INSIDE), (*ends, *ends[::-1]))]
            for corner in corners:
                corner[tone] = light
            b.faces.new(corners)
    part(mesh(build), pick("plank", "rope", "kerb"))


def ramp(points, edge=.34, board=1, foot=0):
    """Boards on a dark frame, between two painted rails."""
    places = along_way(points)
    band(places, -INSIDE, INSIDE, -.03, .16, pick("wood", "wood", "steel"), shade=(.36, .42))
    planks(points, board, foot)
    for s in (-1, 1):
        band(places, s * HALF - .1, s * HALF + .1, .02, edge, pick("wood", "wood", "steel"), shade=(.42, .54))
        band(places, s * HALF - .14, s * HALF + .14, .14, 0, pick("red", "teal", "teal"), bevel=0 if PLAIN else .05, segments=1, shade=(.42, .54))


def wall():
    """A toy drawbridge that nobody has let down: its face looks at whoever comes, and its arrow says that the way leads back down."""
    ramp(WALL, .2, PANEL, foot=.16)
    (x, z), (x2, z2) = WALL
    before = built()
    arrow = (-1.25, 3.9), (-.55, 3.9), (-.55, 6.9), (.55, 6.9), (.55, 3.9), (1.25, 3.9), (0, 1.9)
    flat([(-PAINT, y, high) for y, high in arrow], pick("white", "teal", "teal"))
    wall_face(9.5)
    place(before, x, 0, z, math.degrees(math.atan2(x - x2, z2 - z)))
    hinge()


def hinge():
    """It holds the wall on its ramp, on the side where one sees it."""
    foot = (WALL[0][0], HALF + .14, WALL[0][1])
    for (x, z), share in ((WALL[1], .24), (MIDDLE[0], .2)):
        bar(foot, between(foot, (x, foot[1], z), share), .12, .36, pick("iron", "iron", "steel"), .03)
    pin(*foot, .52, .26)


def arrows(points):
    """On a ramp, along the way."""
    def build(b):
        for (x, z), (x2, z2) in zip(points, points[1:]):
            long = math.dist((x, z), (x2, z2))
            across, up = (x2 - x) / long, (z2 - z) / long
            for k in range(int(long / 2.9)):
                start = (long - 2.9 * int(long / 2.9)) / 2 + 2.9 * k + .3
                for side in (-1, 1):
                    corners = [(start, 1.1), (start + 1.1, 1.1), (start + 2.1, 0), (start + 1, 0)]
                    face = b.faces.new([b.verts.new((x + across * t - up * PAINT * 2, side * y, z + up * t + abs(across) * PAINT * 2)) for t, y in corners])
                    face.normal_update()
                    if face.normal.z < 0:
                        face.normal_flip()
    part(mesh(build), pick("white", "teal", "teal"))


def way_sign(size=1.7):
    """The way that a ramp leads: RampSigns shows it beside the one on which the vehicle is."""
    outline = [(px * size, pz * size) for px, pz in ((-.72, .2), (.04, .2), (.04, .5), (.72, 0), (.04, -.5), (.04, -.2), (-.72, -.2))]
    slab(grown(outline, .13), .1, "white", 0, shade=(.52, .58))
    slab(outline, .16, "blue", 0 if PLAIN else .03, 1, y=-.02, shade=(.52, .58))
    finish("switcharrow.glb")


def pedal_sign(x, d, z, size=1):
    """A board in the shape of the way back, and on it the brake's pedal."""
    before = built()
    outline = [(1.75, -.92), (1.75, .92), (-.3, .92), (-.3, 1.3), (-1.95, 0), (-.3, -1.3), (-.3, -.92)]
    framed(outline, "blue")
    for grow, deep, colour in ((.12, .1, "white"), (0, .16, "dark")):
        slab([(-.6 - grow, -.62 - grow), (.6 + grow, -.62 - grow), (.68 + grow, .62 + grow), (-.68 - grow, .62 + grow)], deep, colour, .08, 2,
            at=(.83, -.14, 0), shade=(.5, .6))
    for k in range(4):
        box((.84, .08, .13), (.83, -.24, .39 - k * .26), "lamp", 0, shade=(.6, .6))
    slab([(.52, .2), (-.05, .2), (-.05, .52), (-.75, 0), (-.05, -.52), (-.05, -.2), (.52, -.2)], .1, "white", .02, 1, at=(-.62, -.15, 0), shade=(.55, .55))
    place(before, x, d, z, size=size)


def early_sign():
    post(1.9)
    before = built()
    pedal_sign(0, 0, 0, .8)
    face_the_driver(before, 2.85)
    save("signback", smallest=.01)


def ramps():
    for points in (UPPER, MIDDLE, LOWER):
        ramp(points)
    for points in (UPPER[1:], MIDDLE[::-1], LOWER[-2:]):
        arrows(points)
    wall()
    save("switchback", reach=1)


def tower():
    """Two posts hold the ramps of both lanes, and stand behind them."""
    for foot, x, top in ((12.2, 11, -2.9), (25.1, 25.1, -7.4)):
        shaft((foot, BEHIND, -DEPTH), (x, BEHIND, top), .26, pick("bark", "bark", "iron"), 8, bevel=0, shade=(.4, .7))
    for x, z in ((10.75, -3.25), (12.05, -9.8), (16.9, -8.9), (24.7, -7.6)):
        shaft((x, BEHIND - 1, z), (x, BEFORE, z), .17, pick("bark", "bark", "iron"), 6, bevel=0, shade=(.4, .6))
    save("switchtower", reach=1, smallest=.1)


def wall_sign():
    """It is read from the wall, and grows out of the middle ramp."""
    shaft((0, 0, 0), (0, 0, 6.2), .1, pick("bark", "bark", "white"), 6, bevel=0, shade=(.4, .66))
    pedal_sign(-.1, .3, 6.3, .95)
    save("switchpedal", smallest=.1)


way_sign()
in_each_world(early_sign, ramps, tower, wall_sign)
