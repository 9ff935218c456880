# The switchback: three ramps one below the other for each lane, and what stands behind them.
# blender -b -P switchback.py -- <output folder>
import os, sys
sys.path.append(os.path.dirname(os.path.abspath(__file__)))
from boards import *

DEPTH, BOARD, HALF = 20, .95, 1.5

# As SwitchbackKind has them.
UPPER = [(0, 0), (2, 0), (11, -3)]
MIDDLE = [(12, -9.5), (25, -7)]
LOWER = [(.4, -4), (.4, -12.2), (.6, -13), (1.1, -13.7), (1.9, -14.1), (25, -DEPTH)]
WALL = [(24.8, -7), (23.5, 5)]


def along_way(points):
    """Places as far apart as boards are, each with the way's direction."""
    lengths = [math.dist(p, q) for p, q in zip(points, points[1:])]
    count = max(2, round(sum(lengths) / BOARD))
    places, leg, gone = [], 0, 0
    for i in range(count + 1):
        at = sum(lengths) * i / count
        while leg < len(lengths) - 1 and at > gone + lengths[leg]:
            gone += lengths[leg]
            leg += 1
        (x, z), (x2, z2) = points[leg:leg + 2]
        t = min((at - gone) / lengths[leg], 1)
        places.append((x + (x2 - x) * t, z + (z2 - z) * t, (x2 - x) / lengths[leg], (z2 - z) / lengths[leg]))
    return places


def band(places, d0, d1, over, under, colour, chosen=lambda i: True, gap=0, **kw):
    """Boards from place to place: d0 to d1 wide, as thick as from over to under the way, with a gap between them."""
    def build(b):
        for i, (p, q) in enumerate(zip(places, places[1:])):
            if not chosen(i):
                continue
            near, far = ([b.verts.new((x + s * inset - c * t, -d, z + c * inset + s * t)) for d, t in ((d0, over), (d1, over), (d1, -under), (d0, -under))]
                for (x, z, s, c), inset in ((p, gap), (q, -gap)))
            for k in range(4):
                b.faces.new((near[k], near[(k + 1) % 4], far[(k + 1) % 4], far[k]))
            if gap or i == 0:
                b.faces.new(near)
            if gap or i == len(places) - 2:
                b.faces.new(far)
        bmesh.ops.recalc_face_normals(b, faces=b.faces)
    part(mesh(build), colour, **{"bevel": 0, **kw})


def beside(places, d, up):
    """The way as a line at its side."""
    return [(x - c * up, -d, z + s * up) for x, z, s, c in places]


def bends(places):
    """The ends of a way, and where it changes its direction: all that a pipe needs."""
    return [places[0], *(at for before, at, after in zip(places, places[1:], places[2:]) if before[2:] != after[2:]), places[-1]]


def ramp(points):
    """Planks in shades that don't repeat, between rails."""
    places, gap = along_way(points), 0 if PLAIN else .03
    colours = pick(("plank", "plank", "wood"), ("plank", "wood", "plank"), ("steel", "steel", "iron"))
    for k, colour in enumerate(colours):
        band(places, -HALF, HALF, 0, .2, colour, lambda i: i * 5 % 7 % 3 == k, gap=gap, shade=(.4, .58 + .03 * k))
    rails(places)


def slats(points):
    """The wall is as open as a fence, so that one sees the land and the vehicle through it."""
    places = along_way(points)
    if PLAIN:
        band(places, -HALF, HALF, 0, .22, pick("plank", "plank", "steel"), lambda i: i % 2 == 0, shade=(.42, .6))
    else:
        for odd, colour in enumerate(pick(("plank", "cream"), ("brick", "cream"), ("hazard", "white"))):
            band(places, -HALF, HALF, 0, .2, colour, lambda i: i % 2 == odd, gap=.11, bevel=.05, segments=1, shade=(.46, .6))
    rails(places)


def rails(places):
    """Round and light, with a coloured sleeve at each joint."""
    colour, sleeve = pick(("cream", "bark"), ("cream", "red"), ("white", "teal"))
    for s in (-1, 1):
        if PLAIN:
            band(places, s * HALF - .13, s * HALF + .13, .12, .16, colour, shade=(.42, .62))
            continue
        line = beside(places, s * HALF, -.02)
        tube(beside(bends(places), s * HALF, -.02), .14, colour, 8, shade=(.4, .62))
        for p, q in list(zip(line, line[1:]))[1::3]:
            tube([tuple(a + (b - a) * t for a, b in zip(p, q)) for t in (.2, .8)], .17, sleeve, 8, shade=(.45, .6))


def prop(x, d, low, high, x2=None):
    """Slender, so that it hides neither land nor vehicle."""
    x2 = x if x2 is None else x2
    shaft((x, d, low), (x2, d, high), .13, pick("bark", "bark", "teal"), 8, bevel=0, shade=pick((.35, .66), (.5, .88), (.35, .66)))
    if not PLAIN:
        for t in (.12, .985):
            at = between((x, d, low), (x2, d, high), t)
            shaft(at, between((x, d, low), (x2, d, high), t + .012), .19, pick("rope", "iron", "white"), 8, bevel=.02)


def way_sign(x, z, lean):
    """An arrow on the side towards the viewer, along its ramp."""
    outline = [(-.62, .19), (.06, .19), (.06, .46), (.68, 0), (.06, -.46), (.06, -.19), (-.62, -.19)]
    at = dict(turn=(0, lean, 0), shade=(.52, .58))
    if not PLAIN:
        slab([(x * 1.2, z * 1.42) for x, z in outline], .1, "blue", .03, 1, at=(x, -HALF - .2, z - .06), **at)
    slab(outline, .12, "white", .02 if not PLAIN else 0, 1, at=(x, -HALF - .25, z - .06), **at)


def pedal_sign(x, d, z, size=1):
    """A board in the shape of the way back, and on it the brake's pedal."""
    before = built()
    outline = [(1.75, -.92), (1.75, .92), (-.3, .92), (-.3, 1.3), (-1.95, 0), (-.3, -1.3), (-.3, -.92)]
    framed(outline, "blue")
    for grow, deep, colour in ((.12, .1, "white"), (0, .16, "dark")):
        slab([(-.6 - grow, -.62 - grow), (.6 + grow, -.62 - grow), (.68 + grow, .62 + grow), (-.68 - grow, .62 + grow)], deep, colour, .08, 2,
            at=(.83, -.14, 0), shade=(.5, .6))
    for k in range(4):
        box((.84, .08, .13), (.83, -.24, .39 - k * .26), "lamp", 0, shade=(.6, .6))
    slab([(.52, .2), (-.05, .2), (-.05, .52), (-.75, 0), (-.05, -.52), (-.05, -.2), (.52, -.2)], .1, "white", .02, 1, at=(-.62, -.15, 0), shade=(.55, .55))
    place(before, x, d, z, size=size)


def early_sign():
    post(1.9)
    before = built()
    pedal_sign(0, 0, 0, .8)
    face_the_driver(before, 2.85)
    save("signback", smallest=.01)


def ramps():
    for points in (UPPER, MIDDLE, LOWER):
        ramp(points)
    slats(WALL)
    behind = -HALF - .3
    for x, top in ((10.4, -2.95), (13, -9.4), (24.75, -7.2)):
        prop(x, behind, -DEPTH, top)
    prop(24.95, behind, -7.4, 5.3, 23.7)
    if not PLAIN:
        ball(.24, (23.66, -behind, 5.45), "gold", 2)
        slab([(0, 0), (1.2, .3), (0, .62)], .05, pick("leaf2", "teal", "hazard"), .015, 1, at=(23.7, -behind, 4.6))
    for x, z, lean in ((6.5, -1.5, .32), (20, -8, math.pi - .19), (14.6, -9, math.pi - .19), (8, -15.6, .25), (16, -17.7, .25)):
        way_sign(x, z, lean)
    save("switchback", reach=1)


def tower():
    """An old tree with a house, a mine's tower, or a car park's stairs; and the sign that is read from the wall."""
    pick(tree, mine, car_park)()
    prop(16.9, .1, -DEPTH, -5.2)
    pedal_sign(16.8, .4, -5.1, .95)
    save("switchtower", reach=1, smallest=.1, darkest=pick(.72, .45, .45))  # creases of a crown this large would look like dents


def tree():
    """Its crown stays below the road, where a vehicle begins its way down: a quiet green behind the ramps."""
    d = -8.6
    limb([(12, d, -20.5), (12.1, d, -17), (12.4, d, -12), (12.2, d, -8)], [2, 1.3, 1, .7], "bark", 12)
    limb([(12.4, d, -15.4), (16, d + .4, -14.6), (20.4, d + .6, -14.5)], [.6, .5, .4], "bark", 8)
    for k, (x, z, r) in enumerate(((12.3, -6.6, 2.5), (10, -8, 2), (14.6, -8.1, 2.1), (12.9, -9, 1.8), (11, -9.2, 1.6))):
        ball(r, (x, -d - k % 2 * .5, z), "leaf2" if k == 0 else "leaf", 3, .16, k, soft=True, scale=(1, 1, .88), shade=(.3, .74))
    hut(19.6, -d - .6, -14.2)


def hut(x, y, z):
    """Among the branches, with a round window and a ladder of rope."""
    box((2.2, 1.6, 1.8), (x, y, z + .9), "plank", .08)
    slab([(-1.6, 0), (1.6, 0), (0, 1.3)], 2, "red", .08, at=(x, y, z + 1.8))
    box((.7, .1, .7), (x - .2, y - .84, z + 1), "windowLit", .03)
    if PLAIN:
        return
    for k in range(4):
        box((.05, .06, 1.7), (x - .82 + k * .55, y - .81, z + .9), "wood", 0)
    for s in (-1, 1):
        box((.24, .1, .8), (x - .2 + s * .5, y - .86, z + 1), "teal", .02, segments=1)
        tube([(x + .5 + s * .22, y - .9, z + .1), (x + .5 + s * .22, y - .9, z - 4.6)], .035, "rope", 4)
    for k in range(9):
        box((.5, .07, .08), (x + .5, y - .9, z - .3 - k * .5), "plank", 0)


def mine():
    """A headframe of thin timbers over the shaft, with the wheel that winds the rope."""
    d, top = -8.2, -3.6
    legs = ((-1, .9, 3.1), (1, .9, 3.1), (-1, -.9, 3.1), (1, -.9, 3.1))
    for s, y, wide in legs[:2 if PLAIN else 4]:
        shaft((12.4 + s * wide, d + y * 1.4, -DEPTH), (12.4 + s * 1.15, d + y * .8, top), .2, "wood", 6, bevel=0, shade=(.3, .6))
    for k, z in enumerate((-17.4, -13.6, -9.9, -6.4)):
        wide = 1.15 + 1.95 * (top - z) / (top + DEPTH)
        box((2 * wide + .5, .24, .26), (12.4, -d - 1.2, z), "plank", .04, segments=1)
        if k < 3 and not PLAIN:
            s = (-1, 1)[k % 2]
            shaft((12.4 - s * wide, d + 1.1, z), (12.4 + s * (wide - .4), d + 1, z + 3.6), .1, "plank", 6, bevel=0)
    box((3.6, 2.6, .24), (12.4, -d, top + .1), "plank", .05, segments=1)
    for s in (-1, 1):
        slab([(s * .95, 0), (s * .65, 0), (0, 1.75), (0, 2.1)], .26, "wood", .03, 1, at=(12.4, -d - .6, top + .2))
    ring(1.25, .13, (12.4, -d - .9, top + 1.9), "iron", "y", 24, 6)
    for k in range(3):
        box((2.5, .1, .12), (12.4, -d - .9, top + 1.9), "iron", 0, turn=(0, k * 1.047 + .3, 0))
    pin(12.4, d + 1, top + 1.9, .32, .2)
    shaft((12.4, d + .6, -DEPTH), (12.4, d + .6, top), .05, "steel", 5, bevel=0)
    slab([(-.62, -.5), (.62, -.5), (.8, .5), (-.8, .5)], 1.1, "teal", .1, 2, at=(12.4, -d - .6, -12))      # on its way up, full
    if not PLAIN:
        for k in range(4):
            boulder(.36, (11.95 + k * .3, -d - .7, -11.4), "gold" if k % 2 else "rock2", k, points=9, segments=1)
    slab([(-2.1, 0), (2.1, 0), (1.7, .9), (-1.7, .9)], 2.6, "red", .08, 1, at=(12.4, -d, top + 3.4), taper=(0, .9, .2), shade=(.4, .62))


def car_park():
    """Open floors around a staircase, with plants over their edges and cars that look out."""
    d = -8.8
    box((1.9, 2.6, 21.4), (11, -d, -9.4), "house2", .16, segments=2, shade=(.25, .6))
    for k in range(5):
        z = -18.7 + k * 3.9
        if k % 2 or not PLAIN:
            box((.8, .2, 1.5), (11, -d - 1.25, z + 1.2), "windowLit" if k % 2 else "window", .05)
        box((5.6, 3.2, .34), (13.4, -d, z), "kerb", .08, segments=1)
        if PLAIN:
            continue
        box((3.9, .12, .5), (14, -d - 1.5, z + .45), ("teal", "house1")[k % 2], .04, segments=1)
        box((1.7, .9, .62), (13.7, -d - .7, z + .72), ("red", "yellow", "blue")[k % 3], .2, segments=2)
        box((1, .8, .5), (13.8, -d - .7, z + 1.2), "glass", .14, segments=1)
        for n in range(3):
            ball(.24, (15 + .34 * n, -d - 1.55, z + .72 - .06 * (n % 2)), ("leaf", "leaf2")[n % 2], 1, soft=True)
    for x in (13, 15.9):
        box((.26, .26, 19.5), (x, -d - 1.1, -10.2), "wall", 0)
    box((2.3, 3, .4), (11, -d, 1.3), "kerb", .1)
    box((2, .34, 2), (11, -d - 1, 2.9), "blue", .3, segments=3)
    box((.2, .2, 1), (11, -d - .8, 1.6), "iron", 0)
    y = -d - 1.2
    tube([(10.65, y, 2.2), (10.65, y, 3.6), (11.15, y, 3.62), (11.5, y, 3.35), (11.46, y, 3.02), (11.1, y, 2.86), (10.65, y, 2.86)], .13, "white", 6)


in_each_world(early_sign, ramps, tower)
