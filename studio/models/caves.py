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


def cave(width, high, deep, glow=.2, walls="rock2", floor="rock", is_lit=False, **shape):
    """Darker the deeper it is, or warm and bright if somebody has lit a lamp. glow: how light its back is near the floor. Returns its opening."""
    rim = opening(width, high, **shape)
    count = len(rim) - 1
    depths = ((-.02, .6), (.25, .16), (1, .02)) if PLAIN else ((-.02, .7), (.05, .45), (.4, .1), (1, .02))  # shares of it, and their light
    if is_lit:
        walls, floor, glow = "amber", "plank", 0
        depths = ((-.02, .2), (1, .5)) if PLAIN else ((-.02, .14), (.3, .3), (1, .5))

    def shell(b):
        tone = b.verts.layers.float.new("tone")
        rows = []
        for share, light in depths:
            rows.append([b.verts.new((x, share * deep, z)) for x, z in behind(rim, share * deep)])
            for v, (x, z) in zip(rows[-1], rim):
                v[tone] = light + max(share, 0) * glow * max(1 - z / high, 0)
        for p, q in zip(rows, rows[1:]):
            for k in range(count):
                b.faces.new((p[k], q[k], q[k + 1], p[k + 1]))
        look_at(b, (0, -2, high * .45))
    part(mesh(shell), walls)

    def back(b):
        tone = b.verts.layers.float.new("tone")
        middle, *edge = (b.verts.new((x, deep, z)) for x, z in ((.1 * width, high * .25), *behind(rim, deep)))
        for v, (x, z) in zip(edge, rim):
            v[tone] = .5 if is_lit else depths[-1][1] + glow * max(1 - z / high, 0)
        middle[tone] = .85 if is_lit else .08 + glow
        for k in range(count + 1):
            b.faces.new((edge[k - 1], middle, edge[k]))
        look_at(b, (0, -2, high * .45))
    part(mesh(back), "house2" if is_lit else walls)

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


def sitter(x, y, colour, foot=0, size=1):
    """Somebody round with small ears, who looks at the viewer."""
    ball(.4 * size, (x, y, foot + .36 * size), colour, 2, scale=(1, .8, 1), shade=(.3, .55))
    ball(.34 * size, (x, y - .05, foot + .96 * size), colour, 2, scale=(1.1, .9, 1), shade=(.4, .65))
    ball(.14 * size, (x, y - .3 * size, foot + .88 * size), "cream", 1, scale=(1.2, .8, .9))
    for side in (-1, 1):
        ball(.13 * size, (x + .26 * side * size, y, foot + 1.26 * size), colour, 1, shade=(.5, .7))
        ball(.05 * size, (x + .14 * side * size, y - .34 * size, foot + 1.04 * size), "black", 1)


def look_at(b, place):
    b.normal_update()
    bmesh.ops.reverse_faces(b, faces=[f for f in b.faces if f.normal.dot(Vector(place) - f.calc_center_median()) < 0])


def pane(x, z, wide, high, y, colour, **kw):
    """Nobody sees its sides."""
    return part(mesh(lambda b: b.faces.new([b.verts.new((x + i * wide / 2, y, z + k * high)) for i, k in ((-1, 0), (1, 0), (1, 1), (-1, 1))])),
        colour, **kw)
