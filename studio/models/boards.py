# What the boards of all signs have in common: a frame from the world's own workshop, a thin post, and pictures that are drawn with solids.
from signals import *

TURN = -.42  # the camera comes from the left: there, a board shows its whole face


def post(high):
    """Of a sign between the lanes: a peeled branch, a timber with an iron shoe, or an enamelled pipe."""
    shaft((0, 0, -.3), (0, 0, high + .3), .1, pick("bark", "wood", "teal"), 8, bevel=0, shade=(.4, .66))
    if PLAIN:
        return
    shaft((0, 0, -.1), (0, 0, .34), .17, pick("stone", "iron", "white"), 8, r2=.13, bevel=.03)
    for z in (high - .5, high - .35)[:pick(2, 1, 1)]:
        shaft((0, 0, z), (0, 0, z + .09), .14, pick("rope", "iron", "white"), 8, bevel=.02)
    if pick(True, False, False):
        for k, (x, y) in enumerate(((.22, -.05), (-.16, -.16), (.05, .2))):
            ball(.15 - .02 * k, (x, y, .03), ("leaf", "leaf2")[k % 2], 1, soft=True)
    else:
        for k in range(3):
            a = 2.1 * k + .6
            cobble(.15, (.24 * math.cos(a), .24 * math.sin(a), .02), pick("", "rock", "kerb"), k, shade=(.35, .62))


def grown(outline, by):
    """The same outline, with each side so much further out."""
    sides = list(zip(outline, outline[1:] + outline[:1]))
    turns = 1 if sum(p[0] * q[1] - q[0] * p[1] for p, q in sides) > 0 else -1

    def out(p, q):
        long = math.dist(p, q)
        return turns * (q[1] - p[1]) / long, turns * (p[0] - q[0]) / long
    points = []
    for (p, q), (_, r) in zip(sides, sides[1:] + sides[:1]):
        (ax, az), (bx, bz) = out(p, q), out(q, r)
        share = by / max(1 + ax * bx + az * bz, .4)
        points.append((q[0] + (ax + bx) * share, q[1] + (az + bz) * share))
    return points


def framed(outline, colour, at=(0, 0, 0)):
    """A board with a white line, in a frame of wood, of riveted iron or of enamel. Shape and colour are the same in all worlds."""
    x, y, z = at
    frame = pick("wood", "iron", "teal")
    if not PLAIN:
        slab(grown(outline, .14), .2, frame, .06, 2, at=(x, y + .03, z), shade=(.42, .6))
    slab(grown(outline, .06), .2 if PLAIN else .25, "white", .04, 1, at=at, shade=(.5, .56))
    slab(grown(outline, -.03), .24 if PLAIN else .3, colour, .03, 1, at=at, shade=(.46, .6))
    if not PLAIN:
        for px, pz in grown(outline, .07):
            rod(.055, .1, (x + px, y - .1, z + pz), pick("gold", "steel", "white"), "y", sides=6, bevel=.02, segments=1)


def face_the_driver(before, z):
    """Lifts what was built since then onto a post, and turns it to where it is read from."""
    there = Matrix.Translation((0, 0, z)) @ Matrix.Rotation(TURN, 4, "Z")
    for o in built() - before:
        o.matrix_basis = there @ o.matrix_basis
