# Makes of vehicles' plain models what shows of them to a viewer who looks across the track: "truck_mid_side.glb" of "truck_mid.glb". They
# go without faces, and parts of faces, that lie under others from there. After a change to one: python3 side.py ../../content
# Ghosts show "_low" ones. There the triangles lie in the order in which they cover each other, as far as there is one.
import glob, json, math, multiprocessing, os, sys
import numpy
from glb import array, read, write

MOST = 1.05  # units to the side for each one ahead; the game's Gathering.cs knows it
FINE = 80  # pixels for a unit, in which it is looked at
UNIT = 57 / 4  # blocks for a unit: what they cost where a race shows them
USUAL = .29, .22  # from where a race looks at the player's vehicle
SPARE = .03  # that stays of what lies under others
OVERLAP = .003  # at cuts, or the background would glitter through
GRAIN = .015  # in which is remembered what shows
WORTH, DEAR = 1.5, 8  # blocks: that a cut must save, and from which on a face is divided
WRONG = 12  # pixels that may be painted twice


def eyes(rings=4):
    yield 0, 0
    for ring, count in enumerate((6, 10, 14, 18)[:rings], 1):
        for i in range(count):
            turn = 2 * math.pi * (i + .5 * (ring % 2)) / count
            yield MOST * ring / 4 * math.cos(turn), MOST * ring / 4 * math.sin(turn)


def look(places, triangles, eye):
    """What each pixel meets, the nearest first: pixels, triangles, and where in them."""
    x, y = ((places[:, i] - eye[i] * places[:, 2]) * FINE for i in (0, 1))
    x, y = x - x.min() + 1, y - y.min() + 1
    wide = int(x.max()) + 3
    met = []
    ax, ay, bx, by, cx, cy = (v[triangles[:, i]] for i in range(3) for v in (x, y))
    sizes = (bx - ax) * (cy - ay) - (by - ay) * (cx - ax)
    left, right = numpy.minimum(numpy.minimum(ax, bx), cx).astype(int), numpy.maximum(numpy.maximum(ax, bx), cx).astype(int) + 1
    low, high = numpy.minimum(numpy.minimum(ay, by), cy).astype(int), numpy.maximum(numpy.maximum(ay, by), cy).astype(int) + 1
    for t in numpy.nonzero(sizes > 1e-6)[0]:
        px, py = numpy.meshgrid(numpy.arange(left[t], right[t]) + .5, numpy.arange(low[t], high[t]) + .5)
        a = ((cx[t] - bx[t]) * (py - by[t]) - (cy[t] - by[t]) * (px - bx[t])) / sizes[t]
        b = ((ax[t] - cx[t]) * (py - cy[t]) - (ay[t] - cy[t]) * (px - cx[t])) / sizes[t]
        inside = (a >= 0) & (b >= 0) & (a + b <= 1)
        if inside.any():
            a, b = a[inside], b[inside]
            depths = numpy.stack([a, b, 1 - a - b], 1) @ places[triangles[t], 2]
            met.append(((py[inside].astype(int) * wide + px[inside].astype(int)), numpy.full(len(a), t), a, b, depths))
    pixels, owners, a, b, depths = (numpy.concatenate(values) for values in zip(*met))
    order = numpy.lexsort((-depths, pixels))
    return pixels[order], owners[order], a[order], b[order]


def find_seen(places, triangles):
    """For each triangle, the places in it that show from anywhere."""
    seen = [[] for _ in triangles]
    for eye in eyes():
        pixels, owners, a, b = look(places, triangles, eye)
        first = numpy.r_[True, pixels[1:] != pixels[:-1]]
        order = numpy.argsort(owners[first], kind="stable")
        owners, points = owners[first][order], numpy.stack([a[first], b[first]], 1)[order]
        starts = numpy.unique(owners, return_index=True)
        for t, part in zip(starts[0], numpy.split(points, starts[1][1:])):
            seen[t].append(part)
    return [numpy.concatenate(parts) if parts else None for parts in seen]


def cost(corners):
    """Blocks that a fan of triangles touches, and where it best begins."""
    def fan(points):
        total = 0
        for b, c in zip(points[1:], points[2:]):
            a = points[0]
            total += 1 + abs((b[0] - a[0]) * (c[1] - a[1]) - (b[1] - a[1]) * (c[0] - a[0])) / 2 + sum(
                max(a[i], b[i], c[i]) - min(a[i], b[i], c[i]) for i in (0, 1))
        return total
    return min((fan(corners[i:] + corners[:i]), i) for i in range(len(corners)))


def clip(corners, way, most):
    """Corners are (place on the triangle, shares of its corners)."""
    kept = []
    for (p, s), (q, r) in zip(corners, corners[1:] + corners[:1]):
        before, after = p @ way - most, q @ way - most
        if before <= 0:
            kept.append((p, s))
        if (before < 0) != (after < 0) and before != 0 and after != 0:
            share = before / (before - after)
            kept.append((p + (q - p) * share, s + (r - s) * share))
    return kept


def cut(places, seen, divides):
    """What is left of a triangle, in pieces without corners inwards: each corner as shares of the triangle's. None where it stays whole."""
    flat = places[:, :2] - numpy.outer(places[:, 2], USUAL)
    x = places[1] - places[0]
    normal = numpy.cross(x, places[2] - places[0])
    x, y = x / numpy.linalg.norm(x), numpy.cross(normal, x) / numpy.linalg.norm(normal) / numpy.linalg.norm(x)
    corners = [(numpy.array([(p - places[0]) @ x, (p - places[0]) @ y]), s) for p, s in zip(places, numpy.eye(3))]
    shown = numpy.stack([seen[:, 0], seen[:, 1], 1 - seen.sum(1)], 1) @ numpy.array([p for p, _ in corners])
    shown = numpy.unique(numpy.round(shown / GRAIN), axis=0) * GRAIN

    def price(rest):
        return cost([tuple(s @ flat * UNIT) for _, s in rest])[0]
    whole = price(corners)
    total, pieces = shrink(corners, shown, price, whole, 3 if divides else 0)
    return [[s for _, s in piece] for piece in pieces] if total < whole else None


def shrink(corners, shown, price, before, splits):
    """Cuts off what doesn't show, and divides what is left where that makes it cheaper. The price, and the pieces."""
    ways = [numpy.array([math.cos(a), math.sin(a)]) for a in (i * math.pi / 18 for i in range(36))]
    limits = [(shown @ way).max() + SPARE for way in ways]
    for _ in range(3):
        best = None
        for way, most in zip(ways, limits):
            rest = clip(corners, way, most)
            if len(rest) > 2 and any(new is not old for (new, _), (old, _) in zip(rest, corners)):
                new = price(rest)
                if new < (best or (before - WORTH,))[0]:
                    best = new, rest
        if not best:
            break
        before, corners = best
    if splits and before > DEAR:
        way, most = find_split(shown, ways[:18])
        sides = [(clip(corners, sign * way, sign * most + OVERLAP), shown[(shown @ way - most) * sign <= 0]) for sign in (1, -1)]
        if all(len(rest) > 2 and len(part) for rest, part in sides):
            parts = [shrink(rest, part, price, price(rest), splits - 1) for rest, part in sides]
            if sum(cost for cost, _ in parts) < before - 2 * WORTH:
                return sum(cost for cost, _ in parts), [piece for _, pieces in parts for piece in pieces]
    return before, [corners]


def find_split(shown, ways):
    """The line that leaves the least on both sides, if boxes stood around it."""
    best = numpy.inf, None, 0
    for way in ways:
        along, across = shown @ way, shown @ (-way[1], way[0])
        order = along.argsort()
        along, across = along[order], across[order]

        def boxes(along, across):
            long, wide = abs(along - along[0]) + SPARE, numpy.maximum.accumulate(across) - numpy.minimum.accumulate(across) + SPARE
            return long * wide * UNIT ** 2 + 2 * (long + wide) * UNIT
        both = boxes(along, across)[:-1] + boxes(along[::-1], across[::-1])[::-1][1:]
        if len(both) and both.min() < best[0]:
            k = both.argmin()
            best = both[k], way, (along[k] + along[k + 1]) / 2
    return best[1:] if best[1] is not None else (ways[0], shown[0] @ ways[0])


def overlapping(shares, places):
    """Moves a new corner a little over the old edge on which it lies."""
    for i in range(3):
        if abs(shares[i]) < 1e-6 and shares.max() < 1 - 1e-6:
            a, b, c = places[i], places[i - 2], places[i - 1]
            foot = (a - b) @ (c - b) / ((c - b) @ (c - b))  # of the height on that edge
            height = numpy.linalg.norm(b + (c - b) * foot - a)
            shares = shares.copy()
            shares[[i, i - 2, i - 1]] += OVERLAP / height * numpy.array([-1, 1 - foot, foot])
    return shares


def trim(arrays, triangles, divides):
    places = arrays["POSITION"].astype(float)
    more, kept, count = {name: [] for name in arrays}, [], len(places)
    for triangle, shown in zip(triangles, find_seen(places, triangles)):
        pieces = None if shown is None else cut(places[triangle], shown, divides)
        if pieces is None and shown is not None:
            kept.append(triangle)
        flat = places[triangle][:, :2] - numpy.outer(places[triangle][:, 2], USUAL)
        for corners in pieces or []:
            first = cost([tuple(s @ flat * UNIT) for s in corners])[1]
            numbers = []
            for shares in corners[first:] + corners[:first]:
                if shares.max() > 1 - 1e-6:
                    numbers.append(triangle[shares.argmax()])
                    continue
                shares = overlapping(shares, places[triangle])
                for name, values in arrays.items():
                    value = shares @ values[triangle]
                    more[name].append(value / max(numpy.linalg.norm(value), 1e-6) if name == "NORMAL" else value)
                numbers.append(count)
                count += 1
            kept += [(numbers[0], b, c) for b, c in zip(numbers[1:], numbers[2:])]
    arrays = {name: numpy.concatenate([values, numpy.array(more[name]).reshape(-1, values.shape[1])]) for name, values in arrays.items()}
    return arrays, numpy.array(kept)


def find_covers(places, triangles, wheels):
    """How many pixels of one triangle another covers, on average, and how many of the near wheels each does."""
    count = len(triangles)
    covers, over = numpy.zeros((count, count)), numpy.zeros(count)
    places, triangles = numpy.concatenate([places, wheels[0]]), numpy.concatenate([triangles, wheels[1] + len(places)])
    every = list(eyes(3))  # hardly anything is a ghost at the edge of the picture
    for eye in every:
        pixels, owners, _, _ = look(places, triangles, eye)
        first = numpy.r_[True, pixels[1:] != pixels[:-1]]
        before = owners[first][numpy.cumsum(first) - 1]
        pairs = ~first & (before < count)
        wheel = pairs & (owners >= count)
        numpy.add.at(over, before[wheel], 1)
        numpy.add.at(covers, (before[pairs & ~wheel], owners[pairs & ~wheel]), 1)
    numpy.fill_diagonal(covers, 0)
    return covers / len(every), over / len(every)


def sort(covers):
    """An order, and for each triangle the pixels of earlier ones that it covers all the same."""
    count = len(covers)
    behind, before, first, last = covers.sum(1), covers.sum(0), [], []
    left = numpy.ones(count, bool)
    for _ in range(count):
        t = numpy.where(left, behind, numpy.inf).argmin()
        if behind[t] < 1e-9:
            last.append(t)
        else:
            t = numpy.where(left, before, numpy.inf).argmin()
            if before[t] > 1e-9:
                t = numpy.where(left, behind - before, -numpy.inf).argmax()
            first.append(t)
        left[t] = False
        behind, before = behind - covers[:, t], before - covers[t]
    order = numpy.array(first + last[::-1], int)
    wrong = numpy.zeros(count)
    wrong[order] = numpy.tril(covers[numpy.ix_(order, order)], -1).sum(1)
    return order, wrong


def arrange(places, triangles, wheels):
    """The triangles in order, and behind them those that fit into none. Also the number of the former."""
    covers, over = find_covers(places, triangles, wheels)
    flat = places[:, :2] - numpy.outer(places[:, 2], USUAL)
    prices = numpy.array([cost([tuple(flat[i] * UNIT) for i in t])[0] for t in triangles])
    sorted_ones = numpy.arange(len(triangles))
    while True:
        order, wrong = sort(covers[numpy.ix_(sorted_ones, sorted_ones)])
        wrong += over[sorted_ones]
        if wrong.sum() <= WRONG:
            break
        worst = numpy.argsort(-wrong / prices[sorted_ones])[:max(1, len(sorted_ones) // 80)]
        sorted_ones = numpy.delete(sorted_ones, worst[wrong[worst] > 0])
    order = sorted_ones[order]
    others = numpy.setdiff1d(numpy.arange(len(triangles)), order)
    return triangles[numpy.r_[order, others]], len(order)


def vehicles(content):
    for file in sorted(glob.glob(os.path.join(content, "vehicles", "*.json"))):
        with open(file) as text:
            yield json.load(text)


def wheel_of(data, axle):
    art = data["art"]
    return ("tyre_" if art.get("blurSpeed", 1) else "wheel_") + (axle.get("wheel") or art["wheel"])


def find_wheels(content, body):
    """The near wheels of the vehicle with this body, as they hang on it and pressed in."""
    places, triangles = [numpy.zeros((0, 3))], [numpy.zeros((0, 3), int)]
    for data in vehicles(content):
        art = data["art"]
        for axle in data["axles"] if art["body"] == body else []:
            arrays, wheel, _, _ = load(content, f"{wheel_of(data, axle)}_low")
            scale = art.get("scale", 1)
            for pressed in (0, .2):
                x, y = ((a - b) / scale for a, b in zip(axle["mount"], art["origin"]))
                triangles.append(wheel + sum(map(len, places)))
                places.append(arrays["POSITION"] + (x, y + pressed, art.get("halfWidth", .8) / scale))
    return numpy.concatenate(places), numpy.concatenate(triangles)


def file_of(content, model):
    return os.path.join(content, "models", f"{model}.glb")


def load(content, model):
    head, data = read(file_of(content, model))
    mesh, = head["meshes"][0]["primitives"]
    triangles = array(head, data, mesh["indices"]).reshape(-1, 3).astype(int)
    return {name: array(head, data, number) for name, number in mesh["attributes"].items()}, triangles, head, mesh


def make(content, part, kind):
    arrays, whole, head, mesh = load(content, f"{part}_{kind}")
    arrays, triangles = trim(arrays, whole, divides=kind == "mid")  # a ghost would show the seams
    if kind == "low":
        triangles, count = arrange(arrays["POSITION"], triangles, find_wheels(content, part))
        mesh["extras"] = {"sorted": count * 3}
    used, indices = numpy.unique(triangles, return_inverse=True)
    write(file_of(content, f"{part}_{kind}_side"), head, mesh, {name: values[used] for name, values in arrays.items()}, indices.reshape(-1))
    print("SIDE", part, kind, len(triangles), "of", len(whole), "triangles", flush=True)


if __name__ == "__main__":
    parts = {part for data in vehicles(sys.argv[1]) for part in [data["art"]["body"], *(wheel_of(data, axle) for axle in data["axles"])]}
    with multiprocessing.Pool() as pool:
        pool.starmap(make, [(sys.argv[1], part, kind) for part in sorted(parts) for kind in ("mid", "low")], chunksize=1)
