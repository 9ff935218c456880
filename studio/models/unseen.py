# Takes out of a finished model what can never be seen: insides, faces that lie within other solids, and those that look away from
# wherever the game looks at it. kit.py does it last, so all that stays keeps its light.
# Also by itself, for models that are seen from everywhere: blender -b -P make.py -- unseen model_low.glb ...
import math, os, sys
import numpy
import cuts
from mathutils import Vector
from mathutils.bvhtree import BVHTree
from glb import array, read, write

EYES = 220  # directions from which a model is looked at, if from everywhere

# Degrees above and to the right of the viewer's place before a model, with some to spare. Every camera looks along the land or down on it.
FROM_BELOW, FROM_LEFT, FROM_RIGHT = -32, -68, 82
LEAST_BEFORE = .2
MOUNTAINS_FROM = 0, 25  # degrees above them: land hides their foot, and they are far away
LENS = 990  # pixels that a unit takes where it is one away, in a race
SLOPES = 8  # degrees that a track leads down before a house
HIGHEST = 45  # degrees, of a jump or a map
GAP = .4  # pixels: less isn't missed
DEEP = 8  # solids that lie in one another


def leave_out(path, stands=False, faces=False, bends=False, foot=None, pixels=None, kept=0):
    """stands: never seen from below. faces: it always turns the same side to the viewer. bends: so does the ground, but its parts drift apart
    and lean, so only what looks away from the viewer is sure to stay hidden. foot: the height below which land always covers a mountain.
    pixels: so large a unit is in a race. Then faces also end where others begin to hide them, if a picture costs less without the rest.
    kept: so many at the end are never seen, and throw shadows."""
    head, data = read(path)
    mesh, = head["meshes"][0]["primitives"]
    if "targets" in mesh:
        return  # what another shape hides, this one may show
    arrays = {name: array(head, data, number) for name, number in mesh["attributes"].items()}
    triangles = array(head, data, mesh["indices"]).reshape(-1, 3)
    whole = len(triangles)
    if foot is not None:
        arrays, triangles = cuts.cut_below(arrays, triangles, foot)
    if pixels:
        tree = tree_of(arrays["POSITION"], triangles)
        lowest = -math.degrees(math.atan(arrays["POSITION"][:, 1].max() * pixels / LENS)) - SLOPES
        viewers = eyes(stands, faces, bends, MOUNTAINS_FROM if foot is not None else (lowest, HIGHEST), 4 * EYES)
        shows = lambda corners: is_missed(tree, corners, viewers, pixels)
        arrays, triangles = cuts.cut_hidden(arrays, triangles, shows, pixels)
        seen = numpy.array([shows(arrays["POSITION"][t]) for t in triangles])
    else:
        seen = find_seen(arrays["POSITION"], triangles, eyes(stands, faces, bends))
    if bends:
        a, b, c = (arrays["POSITION"][triangles[:, i]] for i in range(3))
        normal = numpy.cross(b - a, c - a)
        seen |= normal[:, 2] > -.2 * numpy.linalg.norm(normal, axis=1)
    if kept:
        seen[-kept:] = True
        mesh["extras"] = {"unseen": kept * 3}
    seen = triangles[seen]
    kept, places = numpy.unique(seen, return_inverse=True)
    order = numpy.unique(seen.reshape(-1), return_index=True)[1].argsort()  # as they are met, or a processor fetches them twice
    rank = numpy.empty_like(order)
    rank[order] = numpy.arange(len(order))
    arrays = {name: values[kept][order] for name, values in arrays.items()}
    write(path, head, mesh, arrays, rank[places].reshape(-1))
    print("UNSEEN", os.path.basename(path), whole - len(seen), "of", whole)


def tree_of(positions, triangles):
    return BVHTree.FromPolygons([Vector(p) for p in positions.tolist()], triangles.tolist())


def find_seen(positions, triangles, eyes):
    tree = tree_of(positions, triangles)
    corners = [Vector(p) for p in positions.tolist()]
    return numpy.array([is_seen(tree, [corners[i] for i in t], eyes) for t in triangles.tolist()])


def eyes(stands, faces, bends, above=(-90, 90), count=EYES):
    low, high = (math.sin(math.radians(degrees)) for degrees in above)
    every = [eye for eye in (direction(number, count) for number in range(count)) if low <= eye.y <= high]
    if bends:
        return [eye for eye in every if eye.z > LEAST_BEFORE]
    if stands or faces:
        every = [eye for eye in every if eye.y > math.sin(math.radians(FROM_BELOW))]
    if faces:
        every = [eye for eye in every if FROM_LEFT < math.degrees(math.atan2(eye.x, eye.z)) < FROM_RIGHT]
    return every


def direction(number, count):
    """Evenly over a ball."""
    y, turn = 1 - 2 * (number + .5) / count, number * math.pi * (3 - math.sqrt(5))
    r = math.sqrt(1 - y * y)
    return Vector((math.cos(turn) * r, y, math.sin(turn) * r))


def is_seen(tree, corners, eyes):
    a, b, c = corners
    normal = (b - a).cross(c - a)
    if normal.length < 1e-9:
        return False
    normal.normalize()
    facing = [eye for eye in eyes if eye.dot(normal) > .02]
    size = max((b - a).length, (c - b).length, (a - c).length)
    steps = min(max(round(size / .06), 4), 14)
    middle = (a + b + c) / 3
    for i in range(steps + 1):
        for j in range(steps + 1 - i):
            place = a + (b - a) * (i / steps) + (c - a) * (j / steps)  # also on the edges: of many faces only a strip looks out
            start = place.lerp(middle, .002) + normal * 2e-4
            if any(reaches(tree, start, eye) for eye in facing):
                return True
    return False


def is_missed(tree, corners, eyes, pixels):
    """Whether somebody sees more of a face than a GAP."""
    a, b, c = (Vector(corner) for corner in corners.tolist())
    normal = (b - a).cross(c - a)
    area = normal.length / 2 * pixels * pixels
    if area < 1e-6:
        return False
    normal.normalize()
    steps = min(max(round(max((b - a).length, (c - b).length, (a - c).length) * pixels / 4), 4), 12)
    middle = (a + b + c) / 3
    places = [(a + (b - a) * (i / steps) + (c - a) * (j / steps)).lerp(middle, .06) + normal * 2e-4
        for i in range(steps + 1) for j in range(steps + 1 - i)]
    for eye in eyes:
        size = area * eye.dot(normal)
        left = max(GAP / size, .01) * len(places) if size > GAP else len(places) + 1
        for place in places if size > GAP else ():
            left -= reaches(tree, place, eye)
            if left <= 0:
                return True
    return False


def reaches(tree, start, eye):
    for _ in range(DEEP):
        place, normal, _, _ = tree.ray_cast(start, eye)
        if place is None:
            return True
        if normal.dot(eye) > 0:
            return False
        start = place + eye * 1e-4  # from behind, a face isn't there
    return False


if __name__ == "__main__":
    for file in sys.argv[sys.argv.index("--") + 1:]:
        leave_out(file)
