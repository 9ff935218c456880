# Clouds for races: one rises from behind the horizon, smaller ones float beside it at other heights, and thin ones lie high above. A unit is the height
# of the sky that they fill. Nothing but the sky is behind them, so they can be as thin as they like: the shader mixes them with it.
# Others rise from a sea of clouds in valleys.
# blender -b -P make.py -- clouds <output folder>
from kit import *
from mathutils import geometry

SUN = Vector((-.58, -.42, .7))  # as the viewer sees it: in all worlds it shines from the left
DEPTH = .45  # how far a ball of a cloud in the sky stands out, as a share of its radius
STEP = .12 if PLAIN else .034  # between the corners inside, for a cloud of size 1
ROUGH = .008 if PLAIN else .0018  # how far the outline may be from the round one
COARSE = 1.7 if PLAIN else 1  # both of them, for clouds in the sky


class Puffs:
    """Balls that have grown into one another, before an upright plane.
    balls: (x, height, radius, how far its middle is before the plane). foot: where it ends below."""

    def __init__(self, balls, foot):
        self.balls, self.foot = balls, foot
        self.top = max(v + r for _, v, r, _ in balls)

    def outside(self, u, v):
        """How far a place is from the cloud; negative inside. A flat foot has round ends."""
        near = min(math.hypot(u - x, v - y) - r for x, y, r, _ in self.balls)
        under, soft = self.foot - v, .03
        share = max(soft - abs(near - under), 0) / soft
        return max(near, under) + share * share * soft / 4

    def surface(self, u, v):
        """Its place in space, and how much light it has. So has each ball, and in the folds between them it is darker."""
        size = max(r for _, _, r, _ in self.balls)
        bulges = []
        for x, y, r, front in self.balls:
            across = ((u - x) ** 2 + (v - y) ** 2) / r ** 2
            out = max(1 - across, 0) ** .5
            bulges.append((front + r * out - r * max(across - 1, 0), Vector(((u - x) / r, -out, (v - y) / r))))
        bulges.sort(key=lambda bulge: -bulge[0])
        most = bulges[0][0]
        normal = sum((n * math.exp((bulge - most) * 20 / size) for bulge, n in bulges), Vector()).normalized()
        fold = math.exp((bulges[1][0] - most) * 13 / size)
        place = Vector((u, -max(most, 0) * DEPTH, v))
        height = min(max((place.z - self.foot) / (self.top - self.foot), 0), 1)
        return place, min(max(.16 + .52 * max(normal.dot(SUN) + .25, 0) / 1.25 + .42 * height ** .8 - .1 * fold, 0), 1)


def outline(cloud, step, rough):
    """The rim of a cloud as one line, without any holes: it follows the places where `outside` changes its sign."""
    left, right = min(x - r for x, _, r, _ in cloud.balls) - 3 * step, max(x + r for x, _, r, _ in cloud.balls) + 3 * step
    low, high = max(min(y - r for _, y, r, _ in cloud.balls), cloud.foot) - 3 * step, max(y + r for _, y, r, _ in cloud.balls) + 3 * step
    columns, rows = int((right - left) / step), int((high - low) / step)
    field = [[cloud.outside(left + i * step, low + j * step) for i in range(columns + 1)] for j in range(rows + 1)]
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
                    cuts[a < 0] = edge, (left + (ax + t * (bx - ax)) * step, low + (ay + t * (by - ay)) * step)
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
    return simple(longest[:half + 1], rough)[:-1] + simple(longest[half:] + longest[:1], rough)[:-1]


def simple(line, rough):
    """Without the corners that nobody would miss."""
    if len(line) < 3:
        return line
    (ax, az), (bx, bz) = line[0], line[-1]
    long = math.hypot(bx - ax, bz - az) or 1
    far, k = max((abs((bx - ax) * (az - z) - (ax - x) * (bz - az)) / long, k) for k, (x, z) in enumerate(line))
    return simple(line[:k + 1], rough)[:-1] + simple(line[k:], rough) if far > rough and 0 < k < len(line) - 1 else [line[0], line[-1]]


def skin(cloud, size, cover_of, coarse=1):
    """Fills its outline. The corners say how light they are, and how much of the sky they cover."""
    rim, step = outline(cloud, .008 * size, ROUGH * size * coarse), STEP * size * coarse
    ring = [(k, (k + 1) % len(rim)) for k in range(len(rim))]
    (left, low), (right, high) = (min(p[i] for p in rim) for i in (0, 1)), (max(p[i] for p in rim) for i in (0, 1))
    net = [(left + (i + j % 2 / 2) * step, low + j * step * .87) for j in range(int((high - low) / step / .87) + 1) for i in range(int((right - left) / step) + 2)]
    inside = [place for place in net if cloud.outside(*place) < -.4 * step]
    corners, _, faces, *_ = geometry.delaunay_2d_cdt([Vector(p) for p in rim + inside], ring, [], 1, 1e-5)

    def build(b):
        tone, cover = b.verts.layers.float.new("tone"), b.verts.layers.float.new("cover")
        for u, v in corners:
            place, light = cloud.surface(u, v)
            corner = b.verts.new(place)
            corner[tone], corner[cover] = light, cover_of(place)
        b.verts.ensure_lookup_table()
        for face in faces:
            b.faces.new([b.verts[k] for k in face])
    part(mesh(build), "cloud")


def cumulus(x, foot, size, lumps):
    """Flat below, as it floats on warm air. lumps: (x, height, radius) from the foot's middle."""
    cloud = Puffs([(x + at * size, foot + high * size, r * size, .25 * high * size + .1 * r * size) for at, high, r in lumps], foot=foot)
    soft = .3 * (cloud.top - foot)
    skin(cloud, 1, lambda place: .5 + .5 * min(max((place.z - foot) / soft, 0), 1) ** .7, COARSE)


def billow(name, size, lumps):
    """One that rises from a sea of clouds. It reaches below the surface."""
    balls = [(at * size, high * size, r * size, .25 * high * size + .1 * r * size) for at, high, r in lumps]
    skin(Puffs(balls, foot=-.2 * size), 3.2 * size, lambda place: 1)
    finish(name, reach=.01, darkest=1, rays=1, smallest=0, faces=True, crease=180)


def wisps(*strands):
    """Ice, drawn out by the wind: thick at one end, and nothing at the other. strands: (x, z, length, height, bend)."""
    count = 4 if PLAIN else 16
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
            weave(b, rows, closed=False, inwards=True)
        part(mesh(build), "cloud")


# Each grows towards a tower that isn't in its middle, and ends in small lumps.
TOWER = (
    (-.1, .55, .25), (.16, .62, .2), (-.32, .44, .2), (.38, .42, .2), (.03, .8, .15), (-.22, .66, .13), (.57, .27, .15), (.31, .6, .12),
    (-.87, .05, .1), (-.7, .1, .16), (-.52, .18, .19), (-.3, .2, .28), (0, .22, .3), (.28, .2, .3), (.56, .1, .2), (.74, .08, .16), (.9, .04, .1))
LONG = (
    (-.36, .28, .19), (-.14, .34, .16), (-.54, .2, .15), (.14, .24, .17), (.34, .2, .14),
    (-.92, .04, .08), (-.78, .07, .13), (-.6, .09, .17), (-.36, .12, .22), (-.1, .12, .22), (.14, .1, .22), (.38, .08, .17), (.58, .07, .15),
    (.76, .04, .1), (.88, .03, .07))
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

billow("billow_a.glb", 2.3, TOWER)
billow("billow_b.glb", 2.6, mirrored(LONG))
