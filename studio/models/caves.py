# Caves, for the scripts that make what is cut into a wall of rock or earth. The wall's front is at y = 0, a cave's floor at height 0.
from kit import *

# For each unit of depth. Whoever drives by looks at a cave from the left, the more so the further away it is, and a little from above.
NARROWS, SINKS = .85, .1


def opening(width, high, squareness=.6, seed=1, rises=0):
    """As uneven as worn rock, from its right foot to its left one. rises: the share of its height by which it is higher on the right and lower on the
    left, as the hill above it is."""
    count = 10 if PLAIN else 20
    bend = lambda value: math.copysign(abs(value) ** squareness, value)
    turns = [math.pi * k / count for k in range(count + 1)]
    worn = [1 + .035 * math.sin(3 * a + seed) + .025 * math.sin(7 * a + 2 * seed) for a in turns]
    return [(width / 2 * bend(math.cos(a)) * w, high * bend(max(math.sin(a), 0)) * w * (1 + rises * math.cos(a))) for a, w in zip(turns, worn)]


def behind(rim, deep):
    """How large an opening may still be further back, or it would show beyond its own edge."""
    right, left = max(x for x, _ in rim), min(x for x, _ in rim)
    size = 1 - NARROWS * deep / (right - left)
    return [(right + (x - right) * size, z * size * (1 - SINKS * deep)) for x, z in rim]


def cave(width, high, deep, glow=.2, walls="rock2", floor="rock", **shape):
    """Darker the deeper it is. glow: how light its back is near the floor. Returns its opening."""
    rim = opening(width, high, **shape)
    count = len(rim) - 1
    depths = ((-.02, .6), (.25, .16), (1, .02)) if PLAIN else ((-.02, .7), (.05, .45), (.4, .1), (1, .02))  # shares of it, and their light

    def shell(b):
        tone = b.verts.layers.float.new("tone")
        rows = []
        for share, light in depths:
            rows.append([b.verts.new((x, share * deep, z)) for x, z in behind(rim, share * deep)])
            for v, (x, z) in zip(rows[-1], rim):
                v[tone] = light + max(share, 0) * glow * max(1 - z / high, 0)
        middle = b.verts.new((.1 * width, deep, high * .25))
        middle[tone] = .08 + glow
        for p, q in zip(rows, rows[1:]):
            for k in range(count):
                b.faces.new((p[k], q[k], q[k + 1], p[k + 1]))
        for k in range(count + 1):
            b.faces.new((rows[-1][k - 1], middle, rows[-1][k]))
        look_at(b, (0, -2, high * .45))
    part(mesh(shell), walls)

    def ground(b):
        tone = b.verts.layers.float.new("tone")
        rows = [[b.verts.new((x, share * deep, 0)) for x, _ in behind([(-width / 2, 0), (width / 2, 0)], share * deep)] for share, _ in depths]
        for row, light in zip(rows, (.8, .7, .5, .3)):
            for v in row:
                v[tone] = light
        for p, q in zip(rows, rows[1:]):
            b.faces.new((p[0], p[1], q[1], q[0]))
        look_at(b, (0, 0, 9))
    part(mesh(ground), floor)
    return rim


def sill(width, colour="rock"):
    long = .96 * width / 2
    for side in (-1, 1):
        box((long - .05, .2, .3 + .04 * side), (side * long / 2, -.04, -.15), colour, .07, segments=2, shade=(.4, .72))


def look_at(b, place):
    b.normal_update()
    bmesh.ops.reverse_faces(b, faces=[f for f in b.faces if f.normal.dot(Vector(place) - f.calc_center_median()) < 0])


def pane(x, z, wide, high, y, colour, **kw):
    """Nobody sees its sides."""
    return part(mesh(lambda b: b.faces.new([b.verts.new((x + i * wide / 2, y, z + k * high)) for i, k in ((-1, 0), (1, 0), (1, 1), (-1, 1))])),
        colour, **kw)
