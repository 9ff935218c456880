# The eight words that obstacles are built of: beam, foot, floor, rim, way, rope, weight and roof. Only they know the worlds, so an obstacle
# is written once:
#   in_each_world(seesaw, seesaw_foot)
# builds both for the forest, the canyon and the city. Places are (x, d, z): forwards, towards the viewer, up.
from kit import *

WORLDS = "forest", "canyon", "city"
WIDTH = 3.3  # of a lane's floor
_world = WORLDS[0]


def in_each_world(*builders):
    global _world
    for _world in WORLDS:
        for build in builders:
            build()


def pick(forest, canyon, city):
    return {"forest": forest, "canyon": canyon, "city": city}[_world]


def save(name, **kw):
    """Writes all that was built as this model of the world."""
    finish(f"{name}_{_world}.glb", **{"reach": .7, "darkest": .45, **kw})


# ------------------------------------------------------------------ the words
def beam(p, q, r=.2, skin="bark"):
    """A round log, a square timber with bolted iron straps, or a girder. It is no thicker than it needs to be: much of it stands before the land."""
    r *= 1.1
    if _world == "forest":
        shaft(p, q, r, skin, 10, r * .92, shade=(.42, .75))
        a, b = beyond(p, q, .03)
        shaft(a, b, r * .8, "plank", 10, r * .74, bevel=0, shade=(.55, .7))
    elif _world == "canyon":
        bar(p, q, r * 1.7, r * 1.7, skin, min(.055, r * .35), shade=(.5, .88))
        long = math.dist(p, q)
        inset = min(.35, long * .2)
        for t in (inset, long - inset):
            bar(between(p, q, (t - .07) / long), between(p, q, (t + .07) / long), r * 1.95, r * 1.95, "iron", 0)
            if r >= .18 and not PLAIN:
                x, d, z = between(p, q, t / long)
                ball(r * .22, (x, -d - r, z), "gold", 1)
    else:
        for s in (-1, 1):
            bar(p, q, r * 1.9, r * .42, "steel", .02, out=s * r * .85)
        bar(p, q, r * .6, r * 1.5, "iron", 0)


def foot(x, d, z=0, r=.6):
    """Where something stands on the ground: a stump with roots, stacked rocks, or a block of concrete."""
    if _world == "forest":
        rod(r * .8, .55, (x, -d, z + .2), "bark", "z", r2=r * .62, sides=10, bevel=.04, shade=(.3, .7))
        for k in range(5):
            a = k * 1.257 + x
            ball(r * .32, (x + r * .8 * math.cos(a), -d + r * .8 * math.sin(a), z + .04), "bark", 1, scale=(1.4, 1, .7), shade=(.35, .6))
        toadstool(x + r * 1.05, d + .35, z, .7)
    elif _world == "canyon":
        height = 0
        for k in range(3):
            size = r * (1 - .16 * k)
            boulder(size, (x + .04 * k, -d, z + height + size * .38), ("rock", "rock2", "sand")[k], x + d + k, flat=.6, shade=(.28, .62))
            height += size * .82
    else:
        box((r * 2, r * 2, .5), (x, -d, z + .22), "kerb", .07, shade=(.35, .6))
        box((r * 1.3, r * 1.3, .24), (x, -d, z + .56), "iron", .04)


def floor(x0, x1, z=0, width=WIDTH, thick=.26, seed=1, steel="iron"):
    """Planks, sleepers with two rails, or a steel grating; its top is at z."""
    rnd, long = random.Random(seed), x1 - x0
    count = max(1, round(long / .62))
    step = long / count
    middles = [x0 + (k + .5) * step for k in range(count)]
    if _world == "city":
        box((long, width - .3, thick), (x0 + long / 2, 0, z - thick / 2), steel, .02, segments=1, shade=(.45, .6))
        for x in middles:
            box((.1, width - .5, .03), (x, 0, z + .01), "steel", 0)
        return
    colours = pick(("plank", "wood"), ("wood", "plank"), ())
    for k, x in enumerate(middles):
        box((step - .05, width - .3 + rnd.uniform(-.05, .05), thick), (x, 0, z - thick / 2), colours[k % 2], .035, segments=1,
            shade=(.38 + .03 * (k * 5 % 4), .56 + .03 * (k * 5 % 4)), turn=(0, 0, rnd.uniform(-.015, .015)))
    if _world == "canyon":
        for y in (-1.05, 1.05):
            box((long, .1, .07), (x0 + long / 2, y, z + .02), "steel", 0)


def rim(x0, x1, z=0, width=WIDTH, gives_way=False):
    """Both edges of a floor. What gives way under a vehicle has a thick yellow one with arrows, the same in all worlds."""
    long, middle = x1 - x0, (x0 + x1) / 2
    for s in (-1, 1):
        if gives_way:
            box((long + .04, .32, .46), (middle, s * (width / 2 - .02), z - .12), "yellow", .15, segments=2, shade=(.44, .6))
            arrows = max(1, int(long / 2.4))
            for k in range(arrows):
                slab([(-.3, .12), (.3, .12), (0, -.17)], .03, "dark", 0, at=(x0 + (k + .5) * long / arrows, s * (width / 2 + .145), z - .11))
        elif _world == "forest":
            rod(.24, long, (middle, s * (width / 2 - .05), z - .12), "cream", "x", sides=10, bevel=.03, shade=(.4, .6))
            for k in range(int(long / .7)):
                box((.09, .3, .12), (x0 + .4 + k * .7, s * (width / 2 + .06), z - .12 + .08 * math.sin(k * 2.3)), "bark", 0)
        else:
            box((long + .02, .34, .5), (middle, s * (width / 2 - .04), z - .16), pick("", "steel", "teal"), .07, segments=2, shade=(.45, .66))


def way(x0, x1, z=0, width=WIDTH, size=1, colour=None):
    """Broad arrows that are painted on a floor, from x0 to x1: they say where to drive, also while the floor stands upright."""
    half, long, point = width / 2 - .42, 1.15 * size, .95 * size
    count = max(1, round(abs(x1 - x0) / (2.6 * size)))
    forwards = math.copysign(1, x1 - x0)
    for k in range(count):
        x = x0 + (x1 - x0) * (k + .5) / count - forwards * (long + point) / 2
        for side in (-1, 1):
            corners = [(x, side * half), (x + forwards * long, side * half), (x + forwards * (long + point), 0), (x + forwards * point, 0)]
            flat([(a, c, z) for a, c in corners[::int(-side * forwards)]], colour or pick("white", "cream", "hazard"), shade=(.5, .5))


def rope(p, q, r=.055):
    """A rope, or a chain."""
    if _world == "forest":
        shaft(p, q, r * 1.5, "rope", 7, bevel=0)
    elif PLAIN:
        shaft(p, q, r * 2, "steel", 6, bevel=0)
    else:
        chain(p, q, r * 2.4)


def weight(x, d, z, size=1):
    """Something heavy that people had at hand: a barrel of apples, a bucket of ore, or a safe."""
    before = built()
    if _world == "forest":
        rod(.62, 1.1, (0, 0, 0), "wood", "z", sides=14, bevel=.1, shade=(.3, .6))
        for k in (-.34, .34):
            ring(.63, .05, (0, 0, k), "iron", "z", 16, 5)
        for k in range(5):
            ball(.24, (.32 * math.cos(k * 1.25), .32 * math.sin(k * 1.25), .62), "red", 2)
        ball(.25, (0, 0, .76), "leaf2", 2)
    elif _world == "canyon":
        slab([(-.5, -.5), (.5, -.5), (.74, .5), (-.74, .5)], 1.2, "iron", .08, shade=(.4, .62))
        box((1.6, 1.3, .14), (0, 0, .5), "steel", .04)
        for k in range(5):
            boulder(.32, (-.4 + k * .2, .3 * math.sin(k * 2), .62), "gold" if k % 2 else "rock2", k, points=9, segments=1)
    else:
        box((1.25, 1.15, 1.25), (0, 0, 0), "teal", .1, segments=2, shade=(.35, .6))
        box((.95, .1, .95), (0, -.57, 0), "steel", .05)
        rod(.26, .2, (0, -.62, 0), "gold", "y", sides=14, bevel=.03)
        for k in range(3):
            box((.6, .05, .07), (0, -.74, 0), "dark", 0, turn=(0, k * 1.05, 0))
    place(before, x, d, z, size=size)


def roof(x, d, z, width):
    """Planks and leaves, sheet metal, or a lit board; its foot is at z."""
    if _world == "forest":
        slab([(-width / 2, 0), (width / 2, 0), (width / 2 - 1, 1.3), (1 - width / 2, 1.3)], 2.6, "wood", .12, at=(x, -d - .3, z),
            taper=(0, 1.3, .3), shade=(.35, .62))
        for k in range(int((width - 2.4) / 1.08) + 1):
            ball(.62, (x - width / 2 + 1.2 + k * 1.08, -d - .5, z + 1.2 - .12 * (k % 2)), ("leaf", "leaf2")[k % 2], 2, .2, k,
                scale=(1.2, 1.1, .6), shade=(.35, .7))
    elif _world == "canyon":
        for k in range(int(width / .8)):
            box((.76, 2.2, .1), (x - width / 2 + .4 + k * .8, -d - .1, z + .3), "steel" if k % 3 else "rock2", .02, turn=(.3, 0, 0), segments=1)
    else:
        box((width, .3, 1), (x, -d - .35, z + .55), "teal", .1, segments=2)
        for k in range(int(width / 1.2)):
            ball(.13, (x - width / 2 + .8 + k * 1.2, -d - .55, z + .55), "lamp", 1)


# ------------------------------------------------------------------ what the words are made of
def spot(p):
    return Vector((p[0], -p[1], p[2]))


def between(p, q, t):
    return tuple(a + (b - a) * t for a, b in zip(p, q))


def beyond(p, q, more):
    """The same way, longer at both ends."""
    t = more / math.dist(p, q)
    return between(p, q, -t), between(p, q, 1 + t)


def along(p, q):
    """Turns what stands upright around its middle into the way from p to q, and says how long that is."""
    p, q = spot(p), spot(q)
    z = (q - p).normalized()
    x = (Vector((0, 1, 0)) if abs(z.y) < .9 else Vector((1, 0, 0))).cross(z).normalized()
    return Matrix.Translation((p + q) / 2) @ Matrix((x, z.cross(x), z)).transposed().to_4x4(), (q - p).length


def shaft(p, q, r, colour, sides=10, r2=None, bevel=.03, **kw):
    way, long = along(p, q)

    def build(b):
        bmesh.ops.create_cone(b, cap_ends=True, segments=fewer(sides, 4), radius1=r, radius2=r if r2 is None else r2, depth=long)
        bmesh.ops.transform(b, matrix=way, verts=b.verts)
    return part(mesh(build), colour, bevel=bevel, **{"shade": (.32, .62), "segments": 1, **kw})


def bar(p, q, across, high, colour, bevel=.03, out=0, side=0, **kw):
    """Square; out and side move it off the line, upwards and towards the viewer."""
    way, long = along(p, q)

    def build(b):
        bmesh.ops.create_cube(b, size=1)
        bmesh.ops.scale(b, vec=(high, across, long), verts=b.verts)
        bmesh.ops.translate(b, vec=(out, -side, 0), verts=b.verts)
        bmesh.ops.transform(b, matrix=way, verts=b.verts)
    return part(mesh(build), colour, bevel=bevel, **{"shade": (.38, .6), "segments": 1, **kw})


def chain(p, q, r=.14):
    way, long = along(p, q)
    links = max(2, round(long / (r * 2.7)))

    def link(k):
        def build(b):
            rows = []
            for a in (2 * math.pi * i / 10 for i in range(10)):
                middle, out = Vector((r * math.cos(a), 0, r * 1.7 * math.sin(a))), Vector((math.cos(a), 0, math.sin(a)))
                rows.append([b.verts.new(middle + r * .3 * (math.cos(t) * out + math.sin(t) * Vector((0, 1, 0)))) for t in (0, 1.57, 3.14, 4.71)])
            weave(b, [*rows, rows[0]], inwards=True)
            bmesh.ops.recalc_face_normals(b, faces=b.faces)
            if k % 2:
                bmesh.ops.rotate(b, matrix=Matrix.Rotation(math.pi / 2, 3, "Z"), verts=b.verts)
            bmesh.ops.translate(b, vec=(0, 0, -long / 2 + (k + .5) * long / links), verts=b.verts)
            bmesh.ops.transform(b, matrix=way, verts=b.verts)
        return build

    for k in range(links):
        part(mesh(link(k)), "steel", shade=(.4, .6))


def limb(path, radii, colour, sides=12, **kw):
    """One smooth piece of wood along points: trunks, branches, roots."""
    steps = 2 if PLAIN else 4
    ends = [path[0], *path, path[-1]]
    points, thick = [], []
    for i in range(len(path) - 1):
        a, b, c, d = (spot(p) for p in ends[i:i + 4])
        for t in (k / steps for k in range(steps)):
            points.append(.5 * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t ** 3))
            thick.append(radii[i] + (radii[i + 1] - radii[i]) * t)
    points.append(spot(path[-1]))
    thick.append(radii[-1])
    sides = fewer(sides, 5)

    def build(b):
        rows, x = [], Vector((1, 0, 0))
        for i, p in enumerate(points):
            z = (points[min(i + 1, len(points) - 1)] - points[max(i - 1, 0)]).normalized()
            x = (x - z * x.dot(z)).normalized()
            y = z.cross(x)
            rows.append([b.verts.new(p + thick[i] * (1 + .09 * math.sin(k * 2.1)) * (math.cos(a) * x + math.sin(a) * y))
                for k, a in ((k, 2 * math.pi * k / sides) for k in range(sides))])
        close(b, rows)
    return part(mesh(build), colour, **{"shade": (.3, .72), **kw})


def toadstool(x, d, z, size=1):
    rod(.1 * size, .36 * size, (x, -d, z + .16 * size), "white", "z", r2=.07 * size, sides=8)
    ball(.26 * size, (x, -d, z + .34 * size), "red", 2, scale=(1, 1, .62), shade=(.3, .6))
    for a in range(4):
        ball(.05 * size, (x + .17 * size * math.cos(a * 1.6 + .5), -d + .17 * size * math.sin(a * 1.6 + .5) - .03, z + .44 * size), "white", 1)


def built():
    return set(bpy.context.scene.objects)


def place(before, x=0, d=0, z=0, angle=0, size=1):
    """Moves, turns (in degrees, as the game does) and sizes all that was built since `before = built()`."""
    there = Matrix.Translation((x, -d, z)) @ Matrix.Rotation(-math.radians(angle), 4, "Y") @ Matrix.Scale(size, 4)
    for o in built() - before:
        o.matrix_basis = there @ o.matrix_basis
