# The wall below the road in forest and canyon: the front of the ground's tiles, and the sides of ravines. It has few forms, of three sizes, and each hangs
# over the next. Light falls on it from the road's edge, and its foot is calm and dark. What lives in it are models of their own.
from tiles import *

FACE = 6.5  # the depth of the joints between blocks of rock
EARTH_FACE = 6.2  # of earth, behind the hanging edge of the turf
DUSK_SHARE = {"rock": .6, "soil": .3}  # of its light that a wall loses towards the foot of the picture


def daylight(z):
    """The tone of a wall at a height. Far below, which only steep roads show, some light is left, or one would look into a void."""
    return .01 + max(.78 * math.exp(z / 3.1), .2 + .008 * z)


def plan(wide, own):
    """The corners of a block as seen from above: the share of its width, how far it stands out, and how much of its height is worn away. Each of its few
    large faces looks another way."""
    worn = min(.42 / wide, .2)
    shares = (own.uniform(.35, .65),) if wide < 4 else (own.uniform(.24, .4), own.uniform(.6, .74))
    return [(0, 0, .62), (worn, own.uniform(.65, .85), own.uniform(.2, .34)), *((share, own.uniform(.85, 1.15), own.uniform(-.16, .12)) for share in shares),
        (1 - worn, own.uniform(.55, .75), own.uniform(.2, .4)), (1, 0, .7)]


def lean(joint, z):
    """Joints aren't plumb, apart from those with the next tile."""
    return 0 if joint % LENGTH == 0 else .09 * math.sin(9 * joint) * (z + 3)


def block(left, right, top, foot, out, back=0, slant=0, has_head=True):
    """Chiselled, as bands for a surface(): a light edge above, large faces, and a dark belly. back: how far behind the wall's face it begins. slant: how
    much further out its foot stands. has_head: its upper corners are worn, too."""
    own = random.Random(left + out + foot)
    tint, bevel, tilt = own.uniform(-.05, .05), min(.32, .15 * (top - foot)), own.uniform(-.25, .25)
    # Heights and how far it stands out there, of an upper and a lower edge, and how much lighter both are.
    rows = ((top, .35), (top - bevel, 1), .3, .26), ((top - bevel, 1), (foot + bevel, 1), .06, 0), ((foot + bevel, 1), (foot, .3), -.12, -.3)
    corners, bands = plan(right - left, own), []
    tucked = .08 if PLAIN else 0  # behind the block beside it, as there is nothing else behind the joint

    def corner(place, z, stands, lighter, facing):
        share, own_out, worn = place
        low = (top - z) / (top - foot)
        x = (left - tucked + lean(left, z)) * (1 - share) + (right + lean(right, z)) * share
        height = z + worn * (low ** 2 - has_head * (1 - low) ** 2) + tilt * low * (share - .5)
        light = daylight(z)
        return x, FACE - back + stands * (out + slant * low) * own_out, height, min(max(light * (1 + lighter) + facing * (.4 + .6 * light), .02), .98)

    for a, b in zip(corners, corners[1:]):
        facing = min(max(.3 * (b[1] - a[1]) / (b[0] - a[0]) / (right - left), -.15), .12) + tint  # the sun stands on the left
        for upper, lower, above, below in rows:
            bands.append(tuple([corner(place, *edge, lighter, facing) for place in (a, b)] for edge, lighter in ((upper, above), (lower, below))))
    return bands


def closed(feet, heads):
    """The dark between what hangs over and what stands below it, from the feet of the one to the heads of the other. Where these overlap, it looks away
    from the viewer and costs nothing, unlike a panel behind the whole wall."""
    return [[(x, d, z, .04) for x, d, z, _ in points] for points in (feet, heads)]


def heads_of(blocks):
    return [point for upper, _ in blocks[::3] for point in upper]


def feet_of(blocks):
    return [point for _, lower in blocks[2::3] for point in lower]


def plain(*rows):
    """Lines of (depth, height, tone) along a tile. They bend with the road, the more so the nearer they are to it."""
    return [[(x, d, z, tone) for x in range(0, LENGTH + 1, 2 if z > -5 else 4)] for d, z, tone in rows]


def side_by_side(joints):
    """The left and the right end of each, and what is told about it."""
    return [(left, right, *more) for (left, *more), (right, *_) in zip(joints, (*joints[1:], (LENGTH,)))]


# What stands side by side on each tile of the canyon: thick blocks below the road with the heights of their feet, pillars with those of their heads, and
# what both stand on. Where a block has no foot, a pillar reaches up to the road.
LEDGE, DEEP = -7.2, -15.5
CAPS = (
    ((0, -2.1), (5.9, -2.7), (9.2, None), (12.2, -1.8)),
    ((0, -2.6), (2.8, None), (5.4, -1.8), (12.3, -2.5)),
    ((0, -1.9), (7.3, -2.7), (11.2, None), (13.4, -2.3)),
)
PILLARS = (
    ((0, -2.4), (4.3, -1.7), (6.4, -2.4), (9.2, None), (12.2, -2)),
    ((0, -2.2), (2.8, None), (5.4, -1.6), (7.3, -2.1), (13.1, -2.2)),
    ((0, -2), (5.2, -1.6), (7.3, -2.4), (11.2, None), (13.4, -2.2)),
)
FEET = ((0,), (9.4,)), ((0,), (6,)), ((0,), (4.2,), (11.4,))


def rock_wall(kind, **kw):
    kw = LAYER | kw
    caps, pillars, heads = [], [], []
    for left, right, foot in side_by_side(CAPS[kind]):
        caps += block(left, right, -.25, foot, .62, has_head=False) if foot else block(left, right, -.25, LEDGE - .2, .66, slant=.6, has_head=False)
    for left, right, top in side_by_side(PILLARS[kind]):
        new = block(left, right, top, LEDGE, .5, back=.45, slant=.3) if top else []
        pillars += new
        heads += heads_of(new) or [(x, FACE - .45, LEDGE, 0) for x in (left, right)]
    ledge = plain((FACE - .4, LEDGE + .3, .1), (FACE + .5, LEDGE - .05, .3), (FACE + .8, LEDGE - .12, .5), (FACE + .75, LEDGE - .5, .2))
    if PLAIN:
        gaps = closed(feet_of(caps), heads), closed(feet_of(pillars), ledge[0])
    else:
        gaps = plain((FACE - .5, -.2, .3), (FACE - .5, -2.5, .06), (FACE - .5, LEDGE, .01)),
    surface("rock", *caps, *pillars, ledge, *gaps, **kw)
    feet = [band for left, right in side_by_side(FEET[kind]) for band in block(left, right, LEDGE - .4, DEEP, .5, slant=.5)]
    below = plain((FACE, DEEP + .5, .05), (FACE, DEEPEST, .02))
    gaps = (closed(ledge[-1], heads_of(feet)), closed(feet_of(feet), below[0])) if PLAIN else ()
    surface("rock", *feet, *gaps, below, **kw)


# What lies below the topsoil of each tile of the forest: clods with the heights of their heads, larger ones in two rows further down, and boulders (x,
# height, size).
CLODS = (
    ((0, -.9), (4.9, -1.2), (8.2, -.8), (12.9, -1)),
    ((0, -1.1), (2.8, -.8), (8.9, -1.2), (11.6, -.8)),
    ((0, -.8), (5.8, -1.1), (8, -.7), (13.2, -1)),
)
LOWER = (
    (-4.3, ((0,), (8.8,), (11.4,)), ((0,), (3,), (12,)), ((0,), (6.8,), (9.2,))),
    (-8, ((0,), (5.4,)), ((0,), (9.6,)), ((0,), (4,))),
)
FOOT = -12.6
BOULDERS = (
    ((5.4, -2.5, 1.3), (7, -3.1, .75), (12.6, -7.4, 1.7), (10.7, -8, .9)),
    ((10.2, -2.4, 1.2), (8.8, -3, .7)),
    ((6.9, -2.6, 1.4), (8.6, -3.2, .8), (3.8, -7.6, 1.6), (5.6, -8.1, .8)),
)

# Across the topsoil from its top to its foot: the share of its height, how far it stands out, and how much lighter it is.
TOPSOIL = (0, -.1, .04), (.3, .7, .1), (.68, 1, .02), (.92, .75, -.12), (1, .1, -.4)


def topsoil(kind, size=.62, out=.42):
    """Its lower edge rises and falls in a few long waves, and meets that of the next tile. A plain one begins only where turf no longer hides it."""
    step, highest = (3.2, -.48) if PLAIN else (1.6, -.2)

    def drawn(share, stands, lighter):
        line = []
        for x in (step * i for i in range(round(LENGTH / step) + 1)):
            z = min(-.2 - share * (1.4 - wave(x, 3 + 2 * kind, size, (1, 2)) + wave(0, 3 + 2 * kind, size, (1, 2))), highest)
            line.append((x, EARTH_FACE + out * stands, z, min(max(daylight(z) * (1 + lighter), .02), .95)))
        return line
    return [drawn(*row) for row in (TOPSOIL[::2] if PLAIN else TOPSOIL)]


def earth_wall(kind, **kw):
    kw = LAYER | kw
    soil, foot = topsoil(kind), plain((EARTH_FACE + .3, FOOT, .1), (EARTH_FACE + .3, DEEPEST, .02))
    rows = [[band for left, right, top in side_by_side(CLODS[kind]) for band in block(left, right, top, LOWER[0][0] - .3, .42, back=.3, slant=.15)]]
    for (high, *joints), (low, *_) in zip(LOWER, (*LOWER[1:], (FOOT,))):
        rows.append([band for left, right in side_by_side(joints[kind]) for band in block(left, right, high, low - .3, .5, back=.2, slant=.15)])
    if PLAIN:
        gaps = [closed(*lines) for lines in zip((soil[-1], *map(feet_of, rows)), (*map(heads_of, rows), foot[0]))]
    else:
        gaps = [plain((EARTH_FACE - .4, -.2, .3), (EARTH_FACE - .4, -2.5, .1), (EARTH_FACE - .4, FOOT + .5, .03)) + foot[:1]]
    surface("soil", soil, *(band for row in rows for band in row), *gaps, foot, **kw)


def boulders(kind):
    for x, z, size in BOULDERS[kind]:
        o = cobble(size, (x, -EARTH_FACE, z), "stone", x + z, shade=(.12, .34 + .4 * daylight(z)), pivot=(x, 0, z), flags=(0, .5))
        take_off(o, lambda f: all(v.co.y > (-.1 if PLAIN else .2) * size for v in f.verts))  # in the earth


def at_ravine(wall, colour, corner, **kw):
    """The same wall around the corner, at x = 0, and flatter, as a bridge needs room to swing. Its back throws the shadow into the ravine at all qualities,
    also where the ground hides it. corner: the pillars that stand there, as (height, length, radius, depth)."""
    wall(0, at=(-.6 * FACE - .05, -FACE, 0), turn=(0, 0, math.pi / 2), scale=(1, .6, 1), **kw)
    only_shade(box((.3, LENGTH - 1, -DEEPEST - .5), (-.65, LENGTH / 2 - FACE, DEEPEST / 2 - .25), colour, 0, shade=(.02, .1)))
    for z, high, r, d in corner:
        rod(r, high, (-.66 * r, -d, z - high / 2), colour, "z", r2=.86 * r, sides=7, shade=(daylight(z - high), daylight(z) + .1))
