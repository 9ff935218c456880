# The switchback: three ramps one below the other for each lane, and what stands behind them.
# blender -b -P switchback.py -- <output folder>
import os, sys
sys.path.append(os.path.dirname(os.path.abspath(__file__)))
from signals import *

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


def band(places, d0, d1, over, under, colour, chosen=lambda i: True, **kw):
    """Boards from place to place: d0 to d1 wide, as thick as from over to under the way."""
    def build(b):
        for i, (p, q) in enumerate(zip(places, places[1:])):
            if not chosen(i):
                continue
            near, far = ([b.verts.new((x - c * t, -d, z + s * t)) for d, t in ((d0, over), (d1, over), (d1, -under), (d0, -under))]
                for x, z, s, c in (p, q))
            for k in range(4):
                b.faces.new((near[k], near[(k + 1) % 4], far[(k + 1) % 4], far[k]))
            if i == 0:
                b.faces.new(near)
            if i == len(places) - 2:
                b.faces.new(far)
        bmesh.ops.recalc_face_normals(b, faces=b.faces)
    part(mesh(build), colour, bevel=0, **kw)


def ramp(points):
    places = along_way(points)
    for odd, colour in enumerate(pick(("plank", "wood"), ("wood", "plank"), ("iron", "steel"))):
        band(places, -HALF, HALF, 0, .22, colour, lambda i: i % 2 == odd, shade=(.42, .6))
    for s in (-1, 1):
        band(places, s * HALF - .16, s * HALF + .16, .14, .34, pick("cream", "steel", "teal"), shade=(.42, .62))
    if pick(True, False, False):
        band(places, HALF + .15, HALF + .19, .02, .12, "bark", lambda i: i % 2, shade=(.4, .6))


def way_sign(x, z, lean):
    """An arrow on the side towards the viewer, along its ramp."""
    slab([(-.95, .28), (.1, .28), (.1, .66), (1, 0), (.1, -.66), (.1, -.28), (-.95, -.28)], .14, pick("leaf", "white", "white"), 0,
        at=(x, -HALF - .3, z - .1), turn=(0, lean, 0), shade=(.55, .55))


def pedal_sign(x, d, z, size=1):
    """The brake's pedal, lit, and which way it leads."""
    before = built()
    slab([(-2.5, -1.25), (2.5, -1.25), (2.5, 1.25), (-2.5, 1.25)], .2, "white", .1, 1, shade=(.5, .56))
    slab([(-2.3, -1.05), (2.3, -1.05), (2.3, 1.05), (-2.3, 1.05)], .26, "blue", .06, 1, shade=(.42, .58))
    slab([(-.62, -.86), (.62, -.86), (.72, .86), (-.72, .86)], .2, "dark", .1, 1, at=(1.25, -.12, 0), shade=(.5, .6))
    for k in range(4):
        box((.86, .08, .17), (1.25, -.25, .52 - k * .34), "lamp", 0, shade=(.6, .6))
    slab([(.95, .3), (-.2, .3), (-.2, .72), (-1.15, 0), (-.2, -.72), (-.2, -.3), (.95, -.3)], .12, "white", 0, at=(-.85, -.14, 0), shade=(.55, .55))
    place(before, x, d, z, size=size)


def early_sign():
    beam((0, 0, -.3), (0, 0, 2.2), .11)
    foot(0, 0, 0, .34)
    pedal_sign(0, 0, 3.05, .66)
    save("signback", smallest=.01)


def ramps():
    for points in (UPPER, MIDDLE, LOWER, WALL):
        ramp(points)
    behind = -HALF - .35
    for x, top in ((10.4, -3), (13, -9.4), (24.6, -2)):
        beam((x, behind, -DEPTH), (x, behind, top), .2)
    beam((24.9, behind, -7.4), (23.8, behind, 5.2), .2)
    for x, z, lean in ((6.5, -1.5, .32), (20, -8, math.pi - .19), (14.6, -9, math.pi - .19), (8, -15.6, .25), (16, -17.7, .25)):
        way_sign(x, z, lean)
    save("switchback", reach=1)


def tower():
    """An old tree with a house, a mine's tower, or a car park's stairs; and the sign that is read from the wall."""
    pick(tree, mine, car_park)()
    for x in (15.4, 18.2):
        beam((x, 0, -DEPTH), (x, 0, -1.6), .16)
    pedal_sign(16.8, .4, -2.5, 1.1)
    save("switchtower", reach=1, smallest=.1, darkest=pick(.72, .45, .45))  # creases of a crown this large would look like dents


def tree():
    """Its crown stays below the road, where a vehicle begins its way down: a quiet green behind the ramps."""
    d = -8.6
    limb([(12, d, -20.5), (12.1, d, -17), (12.4, d, -12), (12.2, d, -8)], [2, 1.3, 1, .7], "bark", 12)
    limb([(12.4, d, -15.4), (16, d + .4, -14.6), (20.4, d + .6, -14.5)], [.6, .5, .4], "bark", 8)
    for k, (x, z, r) in enumerate(((12.3, -6.6, 2.5), (10, -8, 2), (14.6, -8.1, 2.1), (12.9, -9, 1.8), (11, -9.2, 1.6))):
        ball(r, (x, -d - k % 2 * .5, z), "leaf2" if k == 0 else "leaf", 3, .16, k, soft=True, scale=(1, 1, .88), shade=(.3, .74))
    box((2.2, 1.6, 1.8), (19.6, -d - .6, -13.3), "plank", .08)
    box((.7, .1, .7), (19.4, -d - 1.44, -13.2), "windowLit", .03)
    slab([(-1.6, 0), (1.6, 0), (0, 1.3)], 2, "red", .08, at=(19.6, -d - .6, -12.4))


def mine():
    d = -8.2
    for k in range(5):
        box((.98, .5, 17.6), (10.4 + k, -d, -11.4), ("wood", "plank")[k % 2], .05, segments=1, shade=(.2, .62))
    for z in (-17, -11, -4):
        box((5.4, .7, .5), (12.4, -d - .1, z), "iron", .06)
    slab([(-3.4, 0), (3.4, 0), (0, 2.2)], 3, "rock2", .1, at=(12.4, -d + .4, -2.7), shade=(.4, .6))
    rod(1.75, .3, (12.4, -d - .6, -6.6), "iron", "y", sides=24, bevel=.06)
    rod(1.35, .36, (12.4, -d - .6, -6.6), "wood", "y", sides=24)
    for k in range(3):
        box((3, .3, .2), (12.4, -d - .78, -6.6), "iron", .03, turn=(0, k * 1.047, 0))
    pin(12.4, d + .9, -6.6, .45, .2)
    box((1.5, .5, 1.5), (12.4, -d - .3, -14.2), "windowLit", .06)


def car_park():
    d = -8.8
    box((5, 3, 21.4), (12.5, -d, -9.4), "house2", .16, segments=2, shade=(.25, .6))
    box((5.5, 3.4, .5), (12.5, -d, 1.3), "kerb", .1)
    for k in range(5):
        box((3.4, .2, 1.5), (12.5, -d - 1.5, -18 + k * 3.9), "windowLit" if k % 2 else "window", .05)
        box((3.8, .34, .22), (12.5, -d - 1.55, -18.95 + k * 3.9), "kerb", .03)
    box((3, .4, 3), (12.5, -d - 1.6, 3.6), "blue", .2, segments=3)
    box((.3, .3, 1), (12.5, -d - 1.3, 1.8), "iron", 0)
    y = -d - 1.86
    tube([(11.9, y, 2.6), (11.9, y, 4.6), (12.7, y, 4.65), (13.2, y, 4.25), (13.15, y, 3.75), (12.6, y, 3.5), (11.9, y, 3.5)], .2, "white", 6)


in_each_world(early_sign, ramps, tower)
