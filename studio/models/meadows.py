# Pastures on the hills before and behind the river: a lighter meadow, or stubble, within a wooden fence, with a few large sheep or bales. The game bends them
# onto the land.
# blender -b -P make.py -- meadows <output folder>
from kit import *

WIDE, DEEP = 29, 12
ROOTED = -.45  # so deep reach its edges, which follow the land only from corner to corner
POSTS = 14
SLANT = .7  # how far the game shifts a field's far edge to the right, for each unit of its depth


def upright(o):
    """For what is round and must stay so when the field is slanted."""
    for v in o.data.vertices:
        v.co.x -= SLANT * v.co.y * o.scale.y / o.scale.x


def sheep(x, y, size, looks):
    upright(ball(.8 * size, (x, y, 1.05 * size), "cloud", 1, soft=True, scale=(1.3, .9, .9), shade=(.42, .6)))
    upright(ball(.36 * size, (x + looks * 1.05 * size, y - .15, 1.3 * size), "dark", 1, soft=True, scale=(1.1, .8, 1)))
    for leg in (-.5, .5):
        rod(.12 * size, .7 * size, (x + leg * size, y - .2, .35 * size), "dark", "z", sides=4, ends=False)


def edge_at(turn):
    """A place on the fence, which no ruler has drawn."""
    c, s = math.cos(turn), math.sin(turn)
    out = (abs(c) ** 3.2 + abs(s) ** 3.2) ** (-1 / 3.2) * (1 + .04 * math.sin(3 * turn + 1))
    return .5 * WIDE * c * out, .5 * DEEP * s * out


def ground(colour, tone):
    """Short grass, or stubble."""
    sides, rings = (POSTS, (0, .55, .93, 1)) if PLAIN else (2 * POSTS, (0, .3, .6, .93, 1))

    def build(b):
        light, middle = b.verts.layers.float.new("tone"), b.verts.new((0, 0, .3))
        middle[light] = tone
        last = None
        for share in rings[1:]:
            ring = []
            for k in range(sides):
                x, y = edge_at(2 * math.pi * k / sides)
                v = b.verts.new((share * x, share * y, .3 if share < 1 else ROOTED))
                v[light] = tone + .08 * share * (y > 0)
                ring.append(v)
            for k in range(sides):
                b.faces.new((middle, ring[k - 1], ring[k]) if last is None else (last[k - 1], ring[k - 1], ring[k], last[k]))
            last = ring
        bmesh.ops.recalc_face_normals(b, faces=b.faces)
    part(mesh(build), colour)


def fence():
    """Two broad rails, as seen from in front. A gate stands open."""
    places = [edge_at(2 * math.pi * (k + .5) / POSTS) for k in range(POSTS)]
    for k, (x, y) in enumerate(places):
        flat([(x - .17, y, -.4), (x + .17, y, -.4), (x + .15, y, 1.75), (x - .15, y, 1.75)], "plank", shade=(.5, .9))
        to, end = places[(k + 1) % POSTS]
        if k == POSTS - 4:
            continue
        left, right = ((x, y), (to, end)) if x < to else ((to, end), (x, y))
        for z in (.62, 1.28):
            flat([(*left, z), (*right, z), (*right, z + .26), (*left, z + .26)], "plank", shade=(.62, .82))


def bushes():
    for x, y, r in ((-9.6, 3.6, 1.5), (-7.4, 4, 1.1), (9.8, 3.4, 1.3)):
        upright(ball(r, (x, y, .4 * r), "leaf", 1, soft=True, scale=(1.25, .9, .95), shade=(.3, .9)))


def bale(x, y, r):
    """Rolled up, with its end towards the viewer."""
    upright(rod(r, 1.5 * r, (x, y, .95 * r), "crop", "y", sides=10, shade=(.5, .95)))
    upright(rod(.45 * r, .1, (x, y - .8 * r, .95 * r), "wood", "y", sides=8, shade=(.6, .8)))


def save(name):
    fence()
    bushes()
    finish(f"pasture_{name}.glb", reach=.8, floor=True, rays=24, darkest=.75, stands=True, pixels=20)


ground("grass2", .84)
for animal in ((-6, -1.4, 1.35, 1), (-2.2, .6, 1.2, -1), (1.6, -2.2, 1.4, 1), (4, -1.4, .85, -1), (7, 1, 1.3, -1)):
    sheep(*animal)
save("sheep")

ground("crop", .7)
for place in ((-7, -1.6, 1.2), (-4.2, .8, 1.25), (2.6, -1.9, 1.25), (5.2, -1.2, 1.1), (6.4, 1.6, 1.2)):
    bale(*place)
save("hay")
