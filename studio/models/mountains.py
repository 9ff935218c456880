# Mountains for the horizon, one unit high.
# Maps have single ones: peaks with true ridges for the forest, buttes, needles and an arch for the canyon. Races have whole groups: one shape that
# players remember, another that reaches 60 % of it, and a few low ones, which overlap. Groups of low ones stand between these, or in a row behind.
# blender -b -P make.py -- mountains <output folder>
from kit import *


def shell(rows, colour, tone, is_free=False):
    """Faces between rings of points, from foot to top. tone(row, place) is the height in the colour's ramp. is_free: it has no foot."""
    def build(b):
        layer = b.verts.layers.float.new("tone")
        grid = [[b.verts.new(p) for p in row] for row in rows]
        for j, row in enumerate(grid):
            for i, v in enumerate(row):
                v[layer] = min(max(tone(j, i), .01), .99)
        count = len(rows[0])
        for p, q in zip(grid, grid[1:]):
            for i in range(count):
                b.faces.new((p[i], p[(i + 1) % count], q[(i + 1) % count], q[i]))
        b.faces.new(grid[-1])
        if is_free:
            b.faces.new(grid[0])
            bmesh.ops.recalc_face_normals(b, faces=b.faces)
    part(mesh(build), colour)


def cone(seed, at, high, reach, ridges):
    """Its spokes are ridges, full out, and gullies, which are steeper."""
    rnd, rings = random.Random(seed), 2 if PLAIN else 5
    count = 2 * (max(4, ridges - 2) if PLAIN else ridges)
    ways = [(2 * math.pi * (i + rnd.uniform(-.28, .28)) / count, rnd.uniform(-.25, .25), rnd.uniform(1.25, 1.6) if i % 2 else rnd.uniform(.82, 1.05))
        for i in range(count)]
    rows = []
    for j in range(rings, -1, -1):
        t = max(j / rings, .02) ** 1.15
        row = []
        for i, (angle, bend, steep) in enumerate(ways):
            far, a = reach * t * (1 + (rnd.uniform(-.07, .07) if j else 0)), angle + bend * t
            z = high * (1 - min(1.25, steep * t ** .86)) if j else high
            if 0 < j < rings and not i % 2:
                z += high * rnd.uniform(-.03, .06)
            row.append((at[0] + far * math.cos(a), at[1] + far * math.sin(a), max(z, -.3)))
        rows.append(row)
    shift = [[rnd.uniform(-.09, .09) for _ in ways] for _ in rows]  # nowhere is the edge of the snow level
    shell(rows, "peakForest", lambda j, i: rows[j][i][2] + (shift[j][i] + (-.02 if i % 2 else .03) if j < rings else 0))


def peak(name, *cones):
    for data in cones[:3 if PLAIN else None]:
        cone(*data)
    finish(name, reach=.3, darkest=.68, rays=60, smallest=0, crease=12, foot=.115, pixels=175)


# Every rock of the canyon has the same layers: (height, width). Hard ones are cliffs, and soft ones, which the palette shows lighter, are slopes.
LAYERS = (.24, 1.12), (.45, 1.06), (.55, .92), (.77, .87), (.84, .74), (1, .7)


def tower(seed, at, high, wide, deep, sides=15, foot=1.5, lean=0, slant=0, root=-.15, is_far=False):
    """Rock with a level top that has lost its corners to frost. foot: how far its rubble reaches, as a share of its width. lean: how far its top hangs
    over to the right. slant: how much higher its top is there. is_far: so small that its plain sister does without most edges."""
    rnd = random.Random(seed)
    if PLAIN:
        sides = 5 if is_far else max(7, sides * 3 // 5)
    ways = [(2 * math.pi * (i + rnd.uniform(-.3, .3)) / sides, rnd.choice((1.06, .98, .94, .8)), rnd.uniform(-.05, .01)) for i in range(sides)]
    layers = [layer for layer in (LAYERS[::3] if PLAIN and is_far else LAYERS) if layer[0] < high - .06]
    rows = []
    rubble = ((root, foot * 1.35),) if PLAIN and is_far else ((root, foot * 1.35), (.08, foot))
    for z, width in (*rubble, *layers, (high, layers[-1][1] * .94)):
        rough = 1 if z >= .24 else .4  # rubble lies round
        reach = [width * (1 + (out - 1) * rough) for _, out, _ in ways]
        middle = at[0] + lean * max(z - .1, 0)
        rows.append([(middle + wide * r * math.cos(a), at[1] + deep * r * math.sin(a), z + (broken + slant * math.cos(a) if z == high else 0))
            for r, (a, _, broken) in zip(reach, ways)])
    shell(rows, "mesaCanyon", lambda j, i: rows[j][i][2])


def rocks(name, *towers, root=-.15, pixels=165, is_far=False):
    for data in towers:
        tower(*data, root=root, is_far=is_far)
    finish(name, reach=.25, darkest=.72, rays=60, smallest=0, crease=24, foot=root, pixels=pixels)


def buttes(name, *towers, is_far=False):
    """Rocks before the sky. They stand on their rubble, above the land."""
    rocks(name, *towers, root=-.25, pixels=30 if is_far else 60, is_far=is_far)


def rock_arch():
    """A wall of rock with a window that the wind has made."""
    rnd, count = random.Random(5), 8 if PLAIN else 14
    bend = lambda value, power: math.copysign(abs(value) ** power, value)
    rows = []
    for i in range(count + 1):
        c, s = -math.cos(math.pi * i / count), math.sin(math.pi * i / count)
        near, far = (c * .4, s * .52 - .02), (bend(c, .6) * .8, max(s, 0) ** .5 * .78 + rnd.uniform(-.03, .03) - .02)
        rows.append([(near[0], -.17, near[1]), (far[0], -.22, far[1]), (far[0], .22, far[1]), (near[0], .17, near[1])])
    shell(rows, "mesaCanyon", lambda j, i: rows[j][i][2], is_free=True)
    rocks("rockarch.glb", (33, (-.86, 0), 1, .3, .3, 13), (35, (.84, 0), .66, .27, .3, 12), (36, (1.42, -.1), .4, .13, .14, 9))


peak("peak_a.glb", (3, (0, 0), 1, 1.35, 7), (5, (.95, .1), .62, .95, 6), (8, (-.85, -.15), .5, .9, 6), (9, (-.45, .35), .74, .9, 5))
peak("peak_b.glb", (14, (0, 0), 1, 1.1, 6), (15, (.62, 0), .78, .9, 6), (18, (-.9, .1), .58, .95, 6), (19, (1.3, -.2), .42, .8, 5))
peak("peak_c.glb", (24, (0, 0), .8, 1.2, 7), (25, (-.7, .1), 1, 1.15, 7), (28, (.9, -.1), .6, 1, 6), (29, (-1.5, 0), .5, .8, 5))
rocks("mesa_a.glb", (3, (-.1, 0), 1, .52, .42, 18), (4, (.68, -.1), .8, .12, .14, 9, 2.6), (6, (-1, .1), .5, .3, .3, 13))  # a hand with its thumb
rocks("mesa_b.glb", (13, (-.75, .1), 1, .34, .36, 15), (14, (-.1, .05), .72, .5, .36, 17), (17, (.85, 0), .5, .52, .32, 16))  # stairs for giants
rocks("needles.glb", (23, (0, 0), 1, .13, .14, 10, 3), (24, (.36, .1), .74, .11, .12, 9, 2.6), (29, (-.42, .05), .86, .1, .12, 9, 3), (30, (.78, 0), .42, .12, .12, 9, 2))
rock_arch()


# How a mountain's outline goes down to either side: (share of the way, share of the height). Each has a notch and a shoulder, or players see a tent.
OUTLINES = (
    ((.13, .77), (.27, .74), (.48, .4), (1, 0)), ((.12, .8), (.24, .6), (.43, .56), (1, 0)),
    ((.17, .73), (.28, .7), (.56, .34), (1, 0)), ((.1, .76), (.23, .7), (.4, .42), (1, 0)))
FOOT = .1  # land always covers what is lower
HIDDEN = .2  # seen from the road, nearer hills cover this, so the plain sister ends there
SNOW, ROCK = .62, .37  # in the colour's ramp: where snow begins, and the darkest rock


def crag(seed, at, high, reach, lean=0, shoulder=0, deep=.5):
    """The front of a mountain. From its top, a ridge runs down towards the viewer, and parts a sunny side from one in the shade.
    lean: how far it hangs over to the right, as a share of its height. shoulder: how much higher it stays on that side; negative: on the other."""
    rnd = random.Random(seed)
    left, right = rnd.sample(OUTLINES, 2)
    crest = [(-x, z * (1 - shoulder)) for x, z in reversed(left)] + [(0, 1)] + [(x, z * (1 + shoulder)) for x, z in right]
    top = len(left)
    rows = []
    for down in (1, .5, 0) if PLAIN else (1, .64, .32, 0):
        row = []
        for i, (x, z) in enumerate(crest):
            z = FOOT + (high - FOOT) * z * (1 - down)
            out = down * (1.08 - abs(x) ** .6 + (.07 if (i - top) % 2 == 0 else -.07))
            across = x - .1 * down * (1 - abs(x)) + (rnd.uniform(-.02, .02) if 0 < down < 1 else 0)
            row.append(Vector((at[0] + reach * across + lean * z * z / high, at[1] - deep * reach * out, z)))
        rows.append(row if PLAIN else [p for a, b in zip(row, row[1:]) for p in (a, a.lerp(b, .5))] + row[-1:])
    teeth = [(.2 if i % 2 else -.2) * rnd.uniform(.4, 1.2) for i in range(len(rows[0]))]  # snow lies lower between the rocks that look out of it
    slope(rows, [[SNOW + 2.4 * (p.z - .6 * high) + tooth for p, tooth in zip(row, teeth)] for row in rows])


def slope(rows, tones):
    """Like a shell, but open behind."""
    def build(b):
        layer = b.verts.layers.float.new("tone")
        grid = [[b.verts.new(p) for p in row] for row in rows]
        for row, heights in zip(grid, tones):
            for v, tone in zip(row, heights):
                v[layer] = min(max(tone, ROCK), .99)
        for p, q in zip(grid, grid[1:]):
            for i in range(len(p) - 1):
                far, next_far, near, next_near = p[i], p[i + 1], q[i], q[i + 1]
                for corners in ((far, next_far, next_near), (far, next_near, near)) if i % 2 else ((far, next_far, near), (next_far, next_near, near)):
                    if (corners[1].co - corners[0].co).cross(corners[2].co - corners[0].co).length > 1e-6:
                        b.faces.new(corners)
    part(mesh(build), "peakForest")


def steeper(normal):
    """In the light, its sides turn more to the left and right than they do in truth, and up: so snow in the shade takes the blue of the sky."""
    return Vector((3 * normal.x, normal.y, normal.z + .9))


def massif(name, *crags):
    for data in crags:
        crag(*data)
    finish(name, reach=.3, darkest=.75, rays=60, smallest=0, crease=8, foot=HIDDEN if PLAIN else FOOT - .01, pixels=60, turned=steeper)


def bridge(left, right, top, under):
    """From one butte to the next, high up."""
    rows = [[(x, -.15, under + (.1 if side else 0)), (x, -.17, top), (x, .17, top), (x, .15, under + (.1 if side else 0))] for x, side in
        ((left, False), (left + .3 * (right - left), True), (left + .7 * (right - left), True), (right, False))]
    shell(rows, "mesaCanyon", lambda j, i: rows[j][i][2], is_free=True)


# A horn that hangs over, two ears, and a chair. Woods hide what is lower than .4.
massif("massif_horn.glb", (3, (0, 0), 1, 1.3, .14, -.1), (4, (1, .25), .76, 1.15, -.1, .06), (5, (-1, -.1), .62, 1.1, .1, .08),
    (6, (1.85, 0), .56, 1.1), (7, (-1.8, .2), .5, 1))
massif("massif_ears.glb", (11, (-.24, 0), 1, 1, -.1, -.06), (12, (.26, .1), .9, 1, .13, .06), (13, (-1.15, .2), .72, 1.2, .1, .1),
    (14, (1.25, -.1), .6, 1.1), (15, (-1.95, 0), .52, 1))
massif("massif_chair.glb", (21, (.4, 0), 1, 1.15, -.1, -.1), (22, (-.4, .05), .76, 1.2, .1, .1), (23, (-1.3, -.1), .58, 1.1),
    (24, (1.4, -.1), .62, 1.2, .1, .1), (25, (2.15, .1), .5, 1))
massif("massif_low_a.glb", (31, (0, 0), .68, 1.2, .14, .1), (32, (.85, .1), .54, 1.1), (33, (-.85, -.1), .48, 1))
massif("massif_low_b.glb", (41, (.4, 0), .56, 1.1, -.1, -.1), (42, (-.45, .1), .66, 1.1, .1), (43, (1.3, -.1), .48, 1))

# A throne, a tower that leans on its neighbour, and a bridge that the wind has made.
buttes("butte_throne.glb", (3, (.2, 0), 1, .42, .4, 13, 1.4, 0, .03), (4, (-.42, -.05), .63, .44, .36, 13, 1.4), (366, (-1.2, .1), .5, .11, .13, 11, 2.1),
    (6, (.98, -.1), .36, .26, .26, 10))
bridge(-.45, .45, .8, .56)
buttes("butte_bridge.glb", (23, (-.55, 0), 1, .34, .34, 13, 1.4, .05), (24, (.55, 0), .84, .3, .32, 13, 1.4, -.05), (26, (-1.3, 0), .52, .26, .28, 10),
    (285, (1.15, -.1), .5, .11, .13, 11, 2.1))
buttes("butte_leaning.glb", (13, (-.3, 0), 1, .34, .34, 13, 1.4, .32, -.05), (14, (.55, .05), .63, .38, .34, 13, 1.4), (15, (-1.05, .1), .36, .24, .28, 10),
    (168, (1.25, -.05), .56, .12, .14, 11, 2.1))

# Their smaller kin far behind: tables and needles in uneven groups.
buttes("buttes_far_a.glb", (33, (-2.1, 0), .72, .62, .4, 12), (34, (-1.1, .1), 1, .2, .24, 9, 2), (35, (.5, 0), .88, .5, .4, 12),
    (36, (1.2, -.1), .62, .34, .3, 10), (37, (2.3, 0), .8, .13, .16, 9, 2.6), is_far=True)
buttes("buttes_far_b.glb", (43, (-1.9, 0), .9, .15, .18, 9, 2.6), (44, (-1.45, .1), .66, .17, .2, 9, 2.2), (45, (.2, 0), 1, .7, .4, 12),
    (46, (1.15, -.1), .7, .3, .3, 10), (47, (2.5, 0), .58, .5, .3, 10), is_far=True)
buttes("buttes_far_c.glb", (53, (-2.2, 0), .6, .46, .3, 10), (54, (-.9, 0), .95, .4, .36, 12), (55, (-.3, .1), .7, .3, .3, 10),
    (56, (1.7, 0), 1, .24, .26, 10, 1.9), (57, (2.15, -.1), .64, .13, .16, 9, 2.4), is_far=True)
