# Clouds for races: one rises from behind the horizon, smaller ones float beside it at other heights, and thin ones lie high above. A unit is the height
# of the sky that they fill. Nothing but the sky is behind them, so they can be as thin as they like: the shader mixes them with it.
# blender -b -P clouds.py -- <output folder>
import os, sys
sys.path.append(os.path.dirname(os.path.abspath(__file__)))
from kit import *
from mathutils import geometry

SUN = Vector((-.58, -.42, .7))  # as the viewer sees it: in all worlds it shines from the left
DEPTH = .45  # how far a ball stands out, as a share of its radius
STEP = .12 if PLAIN else .034  # between the corners inside
ROUGH = .008 if PLAIN else .0018  # how far the outline may be from the round one


class Puffs:
    """Balls that have grown into one another, seen from the front. balls: (x, z, radius, how far in front)."""

    def __init__(self, balls, foot):
        self.balls, self.foot = balls, foot
        self.top = max(z + r for _, z, r, _ in balls)

    def outside(self, x, z):
        """How far a place is from the cloud; negative inside. Below, it has a flat foot with round ends."""
        near = min(math.hypot(x - bx, z - bz) - r for bx, bz, r, _ in self.balls)
        under, soft = self.foot - z, .03
        share = max(soft - abs(near - under), 0) / soft
        return max(near, under) + share * share * soft / 4

    def light(self, x, z):
        """Each ball has its own light and shade, and so has the whole. In the folds between them it is darker."""
        bulges = []
        for bx, bz, r, front in self.balls:
            far = ((x - bx) ** 2 + (z - bz) ** 2) / r ** 2
            if far < 1.15:
                bulges.append((front + r * max(1 - far, 0) ** .5, Vector(((x - bx) / r, -max(1 - far, 0) ** .5, (z - bz) / r))))
        if not bulges:
            return .5
        bulges.sort(key=lambda bulge: -bulge[0])
        most = bulges[0][0]
        normal = sum((n * math.exp((bulge - most) * 70) for bulge, n in bulges), Vector()).normalized()
        fold = math.exp((bulges[1][0] - most) * 45) if len(bulges) > 1 else 0
        height = min(max((z - self.foot) / (self.top - self.foot), 0), 1)
        return min(max(.16 + .52 * max(normal.dot(SUN) + .25, 0) / 1.25 + .42 * height ** .8 - .1 * fold, 0), 1)

    def depth(self, x, z):
        return -max((front + r * max(1 - ((x - bx) ** 2 + (z - bz) ** 2) / r ** 2, 0) ** .5 for bx, bz, r, front in self.balls), default=0) * DEPTH


def outline(cloud, step=.008):
    """The rim of a cloud as one line, without any holes: it follows the places where `outside` changes its sign."""
    left, right = min(x - r for x, _, r, _ in cloud.balls) - .05, max(x + r for x, _, r, _ in cloud.balls) + .05
    columns, rows = int((right - left) / step), int((cloud.top - cloud.foot + .1) / step)
    field = [[cloud.outside(left + i * step, cloud.foot - .05 + j * step) for i in range(columns + 1)] for j in range(rows + 1)]
    following = {}
    for j in range(rows):
        for i in range(columns):
            ring = (i, j), (i + 1, j), (i + 1, j + 1), (i, j + 1)
            values = [field[y][x] for x, y in ring]
            cuts = {}
            for k in range(4):
                a, b, (ax, ay), (bx, by) = values[k], values[(k + 1) % 4], ring[k], ring[(k + 1) % 4]
                if (a < 0) != (b < 0):
                    t = a / (a - b)
                    edge = min(ring[k], ring[(k + 1) % 4]), max(ring[k], ring[(k + 1) % 4])
                    cuts[a < 0] = edge, (left + (ax + t * (bx - ax)) * step, cloud.foot - .05 + (ay + t * (by - ay)) * step)
            if cuts:
                following[cuts[False][0]] = cuts[True]
    longest = []
    while following:
        edge = next(iter(following))
        line = []
        while edge in following:
            edge, place = following.pop(edge)
            line.append(place)
        longest = max(longest, line, key=len)
    half = len(longest) // 2
    return simple(longest[:half + 1])[:-1] + simple(longest[half:] + longest[:1])[:-1]


def simple(line):
    """Without the corners that nobody would miss."""
    if len(line) < 3:
        return line
    (ax, az), (bx, bz) = line[0], line[-1]
    long = math.hypot(bx - ax, bz - az) or 1
    far, k = max((abs((bx - ax) * (az - z) - (ax - x) * (bz - az)) / long, k) for k, (x, z) in enumerate(line))
    return simple(line[:k + 1])[:-1] + simple(line[k:]) if far > ROUGH and 0 < k < len(line) - 1 else [line[0], line[-1]]


def surface(rim, inside, tone_of, cover_of, depth_of):
    """Fills an outline. Its corners say how light they are, and how much of the sky they cover."""
    points = [Vector(p) for p in rim + inside]
    ring = [(k, (k + 1) % len(rim)) for k in range(len(rim))]
    places, _, faces, *_ = geometry.delaunay_2d_cdt(points, ring, [], 1, 1e-5)

    def build(b):
        tone, cover = b.verts.layers.float.new("tone"), b.verts.layers.float.new("cover")
        corners = []
        for x, z in places:
            v = b.verts.new((x, depth_of(x, z), z))
            v[tone], v[cover] = tone_of(x, z), cover_of(x, z)
            corners.append(v)
        for face in faces:
            b.faces.new([corners[k] for k in face])
        b.normal_update()
        bmesh.ops.reverse_faces(b, faces=[f for f in b.faces if f.normal.y > 0])
    part(mesh(build), "cloud")


def net(left, right, low, high, step, is_inside):
    rows = int((high - low) / step / .87) + 1
    places = [(left + (i + j % 2 / 2) * step, low + j * step * .87) for j in range(rows) for i in range(int((right - left) / step) + 2)]
    return [p for p in places if is_inside(*p)]


def cumulus(x, foot, size, lumps):
    """Flat below, as it floats on warm air. lumps: (x, height, radius) from the foot's middle."""
    balls = [(x + at * size, foot + high * size, r * size, .25 * high * size + .1 * r * size) for at, high, r in lumps]
    cloud = Puffs(balls, foot)
    rim = outline(cloud)
    inside = net(min(p[0] for p in rim), max(p[0] for p in rim), foot, cloud.top, STEP, lambda x, z: cloud.outside(x, z) < -.4 * STEP)
    soft = .3 * (cloud.top - foot)
    surface(rim, inside, cloud.light, lambda x, z: .5 + .5 * min(max((z - foot) / soft, 0), 1) ** .7, cloud.depth)


def wisps(*strands):
    """Ice, drawn out by the wind: thick at one end, and nothing at the other. strands: (x, z, length, height, bend)."""
    count = 5 if PLAIN else 16
    for x, z, long, high, bend in strands:
        def build(b):
            tone, cover = b.verts.layers.float.new("tone"), b.verts.layers.float.new("cover")
            rows = []
            for k in range(count + 1):
                t = k / count
                thick = high * math.sin(math.pi * t ** .6) ** .8
                row = []
                for side, dense in ((-1, 0), (-.2, .5), (1, 0)):
                    v = b.verts.new((x + long * (t - .5), 0, z + bend * (t - .4) ** 2 + side * thick / 2))
                    v[tone], v[cover] = .85, dense * math.sin(math.pi * t) ** .7
                    row.append(v)
                rows.append(row)
            for p, q in zip(rows, rows[1:]):
                for i in range(2):
                    b.faces.new((p[i], q[i], q[i + 1], p[i + 1]))
        part(mesh(build), "cloud")


# Each grows towards a tower that isn't in its middle, and ends in small lumps.
TOWER = (
    (-.1, .55, .25), (.16, .62, .2), (-.32, .44, .2), (.38, .42, .2), (.03, .8, .15), (-.22, .66, .13), (.57, .27, .15), (.31, .6, .12),
    (-.87, .05, .1), (-.7, .1, .16), (-.52, .18, .19), (-.3, .2, .28), (0, .22, .3), (.28, .2, .3), (.56, .1, .2), (.74, .08, .16), (.9, .04, .1))
LONG = (
    (-.36, .28, .19), (-.14, .34, .16), (-.54, .2, .15), (.14, .24, .17), (.34, .2, .14),
    (-.92, .04, .08), (-.78, .07, .13), (-.6, .09, .17), (-.36, .12, .22), (-.1, .12, .22), (.14, .1, .22), (.38, .08, .17), (.58, .07, .15), (.76, .04, .1), (.88, .03, .07))
SMALL_ONE = (
    (.05, .25, .16), (-.13, .2, .14), (.22, .17, .12),
    (-.42, .04, .08), (-.28, .08, .14), (-.06, .1, .18), (.16, .08, .17), (.34, .05, .12), (.46, .03, .07))


def mirrored(lumps):
    return [(-x, *rest) for x, *rest in lumps]


def sky(name, strands, *clouds):
    wisps(*strands)
    for data in clouds:
        cumulus(*data)
    finish(name, reach=.01, darkest=1, rays=1, smallest=0, faces=True, crease=180)


sky("cloudbank_a.glb", ((-.3, 1.02, 1.5, .07, .1), (.25, 1.1, 1, .045, .06), (2.5, .98, 1.1, .05, -.06)),
    (-1.6, 0, .92, TOWER), (.6, .5, .72, LONG), (2.1, .38, .5, SMALL_ONE))
sky("cloudbank_b.glb", ((-2.1, .96, 1.3, .06, .08), (-1.7, 1.04, .9, .04, .05), (1.5, 1.06, 1.4, .06, -.08)),
    (1.4, -.04, .84, mirrored(TOWER)), (-1.1, .44, .8, mirrored(LONG)), (.25, .66, .42, SMALL_ONE))
