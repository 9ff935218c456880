# Caves, for the scripts that make what is cut into a wall of rock or earth. The wall's front is at y = 0, a cave's floor at height 0.
from kit import *

# For each unit of depth. A cave shows itself from the left and a little from above, wherever the viewer is (content/shaders/through.glsl).
NARROWS, SINKS = .45, .1
SILL = .2  # how far a floor reaches out into its frame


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


def cave(width, high, deep, glow=.45, walls="rock", floor="rock", lamp=None, warm="amber", day=.45, **shape):
    """Darker the deeper it is. glow: how light its back is near the floor. lamp: the place (x, height) where somebody has lit one. warm: the colour that
    the back has in its light. day: how much light falls in from outside. Returns its opening."""
    rim = opening(width, high, **shape)
    count = len(rim) - 1
    depths = ((-.02, .6), (.25, .16), (1, .02)) if PLAIN else ((-.02, .7), (.05, .45), (.4, .1), (1, .02))  # shares of it, and their light

    woven([[(x, share * deep, z, day * light + max(share, 0) * glow * max(1 - height / high, 0)) for (x, z), (_, height) in zip(behind(rim, share * deep), rim)]
        for share, light in depths], walls, inwards=True, then=lambda b: look_at(b, (0, -2, high * .45)))

    def back(b):
        """Brightest beside the lamp."""
        tone = b.verts.layers.float.new("tone")
        x, z = lamp or (.1 * width, high * .25)
        middle = b.verts.new((x, deep, z))
        middle[tone] = .8 if lamp else .08 + glow
        edge = behind(rim, deep)
        rings = [(1, .01 if lamp else depths[-1][1]), *([(.6, .22)] if lamp and not PLAIN else [])]
        rows = [[b.verts.new((x + (ex - x) * share, deep, z + (ez - z) * share)) for ex, ez in edge] for share, _ in rings]
        for row, (_, light) in zip(rows, rings):
            for v, (_, height) in zip(row, rim):
                v[tone] = light + (0 if lamp else glow * max(1 - height / high, 0))
        weave(b, rows, inwards=True)
        for k in range(count + 1):
            b.faces.new((rows[-1][k - 1], middle, rows[-1][k]))
        look_at(b, (0, -2, high * .45))
    part(mesh(back), warm if lamp else walls)

    woven([[(x, y, 0, day * light) for x, _ in behind([(-width / 2, 0), (width / 2, 0)], max(y, 0))]
        for y, light in zip((-SILL, *(share * deep for share, _ in depths[1:])), (.8, .7, .5, .3))], floor, then=lambda b: look_at(b, (0, 0, 9)))
    return rim


# Across a frame from the wall to the opening: the share of its thickness, how far it stands out, and its light.
FRAME = (1, -.1, .4), (.75, .26, .78), (.15, .34, .9), (-.08, .02, .3)


def frame(rim, thick=.36, colour="rock"):
    """Of worn rock, all round an opening, and thicker below."""
    right, left = max(x for x, _ in rim), min(x for x, _ in rim)
    around = [*rim, (left * .55, -.1), (right * .55, -.1)]
    middle = (right + left) / 2, max(z for _, z in rim) / 2

    def build(b):
        tone = b.verts.layers.float.new("tone")
        rows = []
        for share, out, light in FRAME:
            rows.append([])
            for k, (x, z) in enumerate(around):
                way = Vector((x - middle[0], 1.6 * (z - middle[1]))).normalized()
                wide = share * thick * (1 + .22 * math.sin(2.4 * k + right))
                rows[-1].append(b.verts.new((x + way.x * wide, -out * (1 + .15 * math.sin(1.7 * k)), z + way.y * wide)))
                rows[-1][-1][tone] = light * (.85 + .2 * way.y)
        weave(b, rows)
        bmesh.ops.recalc_face_normals(b, faces=b.faces)
        if sum(f.normal.y * f.calc_area() for f in b.faces) > 0:
            bmesh.ops.reverse_faces(b, faces=b.faces)
    part(mesh(build), colour)


def sitter(x, y, colour, foot=0, size=1, is_pig=False):
    """Somebody round with small ears and a scarf, who looks at the viewer."""
    def blob(r, right, out, high, colour, detail=1, **kw):
        ball(r * size, (x + right * size, y - out * size, foot + high * size), colour, detail, **kw)

    blob(.4, 0, 0, .36, colour, 2, scale=(1, .8, 1), shade=(.3, .55))
    blob(.26, 0, .17, .33, "cream", scale=(1, .6, 1))
    rod(.29 * size, .11 * size, (x, y - .04 * size, foot + .68 * size), "red", "z", sides=10)
    blob(.36, 0, .05, .98, colour, 2, scale=(1.12, .9, .94), shade=(.4, .65))
    if is_pig:
        rod(.15 * size, .14 * size, (x, y - .38 * size, foot + .9 * size), colour, "y", sides=10, shade=(0, .2))
        for side in (-1, 1):
            blob(.035, .06 * side, .45, .91, "black")
    else:
        blob(.17, 0, .3, .88, "cream", scale=(1.2, .7, .8))
        blob(.055, 0, .42, .93, "black", scale=(1.4, 1, .9))
    for side in (-1, 1):
        blob(.14, .28 * side, 0, 1.28, colour, shade=(.5, .7))
        blob(.065, .16 * side, .34, 1.06, "black")
        blob(.13, .33 * side, .2, .46, colour, scale=(.8, .9, 1.4), shade=(.4, .6))
        if not PLAIN:
            blob(.08, .28 * side, .1, 1.28, "cream")
            blob(.13, .21 * side, .32, .1, colour, shade=(.4, .6))


def look_at(b, place):
    b.normal_update()
    bmesh.ops.reverse_faces(b, faces=[f for f in b.faces if f.normal.dot(Vector(place) - f.calc_center_median()) < 0])


def pane(x, z, wide, high, y, colour, **kw):
    """Nobody sees its sides."""
    return flat([(x + i * wide / 2, y, z + k * high) for i, k in ((-1, 0), (1, 0), (1, 1), (-1, 1))], colour, **kw)
