# Cuts the faces of a finished model where other parts of it, or the land, begin to hide them. A processor paints hidden pixels like others.
import math
import numpy
from mathutils import Vector
from mathutils.bvhtree import BVHTree
from mathutils.geometry import delaunay_2d_cdt

FINE = 1e-5  # what lies closer together is one place
SHORT = 1e-3  # share of a face
VIEWS = (-.35, -.1), (-.35, .12), (.35, -.1), (.35, .12)  # how far the viewer stands aside and above, for each unit of distance


def cut_below(arrays, triangles, foot):
    """Faces that reach below the foot end there, and look as before above it."""
    heights = arrays["POSITION"][:, 1].astype(float)
    rows, cuts, left = {name: list(values) for name, values in arrays.items()}, {}, []

    def cut(a, b):  # both faces beside an edge get the same corner
        a, b = min(a, b), max(a, b)
        if (a, b) not in cuts:
            cuts[a, b] = len(rows["POSITION"])
            share = (foot - heights[a]) / (heights[b] - heights[a])
            for name, values in arrays.items():
                rows[name].append(values[a] * (1 - share) + values[b] * share)
        return cuts[a, b]

    for triangle in triangles.tolist():
        outline = []
        for a, b in zip(triangle, triangle[1:] + triangle[:1]):
            if heights[a] >= foot:
                outline.append(a)
            if (heights[a] >= foot) != (heights[b] >= foot):
                outline.append(cut(a, b))
        if len(outline) == 4:
            a, b, c, d = (rows["POSITION"][i] for i in outline)
            if numpy.linalg.norm(b - d) < numpy.linalg.norm(a - c):
                outline = outline[1:] + outline[:1]
        left += [[outline[0], b, c] for b, c in zip(outline[1:], outline[2:])]
    return {name: numpy.array(values, arrays[name].dtype) for name, values in rows.items()}, numpy.array(left)


def cut_hidden(arrays, triangles, is_seen, pixels):
    """Takes away the parts of faces that lie within other solids, where a picture costs less without them.
    is_seen(corners): whether anything of a piece shows. pixels: so large a unit is in a race."""
    places = arrays["POSITION"].astype(float)
    tree = BVHTree.FromPolygons([Vector(p) for p in places.tolist()], triangles.tolist())
    others = {}
    for a, b in tree.overlap(tree):
        if a != b:
            others.setdefault(a, []).append(b)
    rows, left, known = {name: list(values) for name, values in arrays.items()}, [], {}

    def corner_at(triangle, share):
        if max(share) > 1 - SHORT:
            return triangle[share.argmax()]
        for name, values in arrays.items():
            rows[name].append(share @ values[triangle].astype(float))
        place = rows["POSITION"][-1]
        rows["POSITION"][-1] = known.setdefault(tuple(place.round(4)), place)  # or a gap opens to the next face
        return len(rows["POSITION"]) - 1

    before = after = 0
    for number, triangle in enumerate(triangles.tolist()):
        corners = places[triangle]
        whole = cost([corners], pixels)
        lines = [line for other in others.get(number, []) if (line := crossing(corners, places[triangles[other]]))]
        pieces = remains(corners, lines, is_seen, pixels) if lines else None
        price = whole if pieces is None else cost([at(corners, piece) for piece in pieces], pixels)
        before, after = before + whole, after + min(price, whole)
        if price < whole:
            left += [new for piece in pieces if len(set(new := [corner_at(triangle, share) for share in piece])) == 3]
        else:
            left.append(triangle)
    print("CUT", round(before), "->", round(after), "blocks")
    return {name: numpy.array(values, arrays[name].dtype) for name, values in rows.items()}, numpy.array(left)


def at(corners, piece):
    return numpy.array(piece) @ corners


def cost(pieces, pixels):
    """How many blocks of 4 x 4 pixels they touch, as a mean of VIEWS."""
    blocks = 0
    for piece in pieces:
        x, y, z = numpy.asarray(piece).T * pixels
        for aside, above in VIEWS:
            (ax, bx, cx), (ay, by, cy) = x - aside * z, y - above * z
            area = ((bx - ax) * (cy - ay) - (by - ay) * (cx - ax)) / 2
            if area > 0:
                blocks += (area + 3 * (max(ax, bx, cx) - min(ax, bx, cx) + max(ay, by, cy) - min(ay, by, cy)) + 9) / 16
    return blocks / len(VIEWS)


def crossing(face, other):
    """Where another face goes through this one: two places as shares of its corners."""
    normal = numpy.cross(face[1] - face[0], face[2] - face[0])
    length = numpy.linalg.norm(normal)
    if length < 1e-12:
        return None
    normal /= length
    heights = (other - face[0]) @ normal
    heights[abs(heights) < FINE] = 0
    if (heights >= 0).all() and (heights > 0).sum() != 1 or (heights <= 0).all() and (heights < 0).sum() != 1:
        return None  # beside it, or in its plane
    ends = [other[i] for i in range(3) if heights[i] == 0]
    for i, k in ((0, 1), (1, 2), (2, 0)):
        if heights[i] * heights[k] < 0:
            ends.append(other[i] + (other[k] - other[i]) * heights[i] / (heights[i] - heights[k]))
    if len(ends) != 2:
        return None
    a, b = (shares(face, end) for end in ends)
    first, last = 0., 1.
    for i in range(3):
        if a[i] < 0 and b[i] < 0:
            return None
        if a[i] < 0:
            first = max(first, a[i] / (a[i] - b[i]))
        elif b[i] < 0:
            last = min(last, a[i] / (a[i] - b[i]))
    if last - first < 1e-9:
        return None
    a, b = a + (b - a) * first, a + (b - a) * last
    return (a, b) if numpy.abs(a - b).max() > SHORT else None


def shares(face, place):
    """Of its corners in a place on it."""
    u, v, w = face[1] - face[0], face[2] - face[0], place - face[0]
    uu, uv, vv, wu, wv = u @ u, u @ v, v @ v, w @ u, w @ v
    whole = uu * vv - uv * uv
    b, c = (vv * wu - uv * wv) / whole, (uu * wv - uv * wu) / whole
    return numpy.array((1 - b - c, b, c))


def remains(corners, lines, is_seen, pixels):
    """The pieces of a face that show, as few as possible; None if all of it does."""
    spots = [Vector(p) for p in ((0, 0), (1, 0), (0, 1))]
    edges = []
    for a, b in lines:
        edges.append((len(spots), len(spots) + 1))
        spots += [Vector(a[1:]), Vector(b[1:])]
    spots, _, faces, *_ = delaunay_2d_cdt(spots, edges, [[0, 1, 2]], 1, SHORT / 2)
    spots = [numpy.array((1 - x - y, x, y)) for x, y in (spot[:] for spot in spots)]
    shown = [face for face in faces if is_seen(at(corners, [spots[i] for i in face]))]
    if len(shown) == len(faces):
        return None
    loose = [[spots[i] for i in face] for face in shown]
    best = []
    for outline in outlines(shown):
        pieces = fewest([spots[i] for i in outline], corners, pixels) if outline else None
        if pieces is None:
            return loose
        best += pieces
    return best


def outlines(faces):
    """The loops around faces; one of them is None where they touch in a corner or have a hole."""
    ways = {}
    edges = {(a, b) for face in faces for a, b in zip(face, face[1:] + face[:1])}
    for a, b in edges:
        if (b, a) not in edges:
            if a in ways:
                return [None]
            ways[a] = b
    loops = []
    while ways:
        start, here = ways.popitem()
        loop = [start]
        while here != start:
            loop.append(here)
            here = ways.pop(here)
        loops.append(loop)
    return loops


def fewest(outline, corners, pixels):
    """The cheapest triangles that fill an outline; None for a hole."""
    flat = [spot[1:] for spot in outline]

    def turn(a, b, c):
        return (b[0] - a[0]) * (c[1] - a[1]) - (b[1] - a[1]) * (c[0] - a[0])

    if sum(turn((0, 0), a, b) for a, b in zip(flat, flat[1:] + flat[:1])) <= 0:
        return None
    kept = [i for i in range(len(flat)) if abs(turn(flat[i - 1], flat[i], flat[(i + 1) % len(flat)])) > 1e-5]
    outline, flat = [outline[i] for i in kept], [flat[i] for i in kept]
    n = len(flat)
    if n < 3:
        return []
    best = {}

    def fill(i, k):
        if k - i < 2:
            return 0, []
        if (i, k) not in best:
            best[i, k] = math.inf, []
            for j in range(i + 1, k):
                if turn(flat[i], flat[j], flat[k]) > 1e-7:
                    piece = [outline[i], outline[j], outline[k]]
                    (a, first), (b, second) = fill(i, j), fill(j, k)
                    price = a + b + cost([at(corners, piece)], pixels) + 1e-3
                    if price < best[i, k][0]:
                        best[i, k] = price, [*first, piece, *second]
        return best[i, k]

    price, pieces = fill(0, n - 1)
    return pieces if price < math.inf else None
