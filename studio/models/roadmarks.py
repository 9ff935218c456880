# What lies flat on the road, so that the way ahead is never an empty sheet. All of it is calm: whoever drives there must not take it for a
# thing to hit or to collect. Places are x along the tile and the depth towards the viewer.
from ground import BACK, surface
from kit import *

ASPHALT = .52  # its tone
LINE = 1.75  # from the middle of the road to the dashes between two lanes
ROWS = -5.3, -4.2, -3, -1.75, 0, 1.75, 3, 4.4, 5.69  # across the asphalt, where a shadow changes its tone


def along(depth, height, tone, step=1):
    return [(x, depth, height, tone) for x in range(0, 8 + 1, step)]


def street(shadow=None):
    """From the far pavement to the kerb: three lanes of asphalt between white dashes, which show from afar where the road leads. The far edge is a
    paler gutter. shadow: how dark it is at a place; see tree_shadow()."""
    edge = (BACK, -.4, .36), (BACK, .16, .36), (-6.1, .16, .42), (-6, .16, .9), (-5.9, -.04, .2)
    surface("kerb", [along(*line, 2 if PLAIN else 1) for line in ((edge[1], *edge[3:]) if PLAIN else edge)])
    if PLAIN:
        surface("asphalt", (along(-5.9, 0, ASPHALT), along(5.69, 0, ASPHALT)))
    else:
        surface("asphalt", (along(-5.9, 0, .66), along(-5.3, 0, .66)))
        surface("asphalt", [[(x, depth, 0, ASPHALT - (shadow(x, depth) if shadow else 0)) for x in range(9)] for depth in (ROWS if shadow else ROWS[::8])])
    for middle in (-LINE, LINE):
        for x in (1, 2, 5, 6):  # in pieces, so that they bend with the road
            painted([(x, middle - .13), (x + 1, middle - .13), (x + 1, middle + .13), (x, middle + .13)], "white", .42)


def tree_shadow(x, depth):
    """The long, soft one of a tree on the near side of the street, where nobody looks: a trunk, and the crown on the far lanes."""
    way = (5.69 - depth) / 11
    far, half = abs(x - 1.8 - 4.2 * way), .9 + .8 * way
    return .24 * max(1 - (far / half) ** 2, 0) if 0 < x < 8 else 0


def crack(x, depth, path):
    """A dark line in the asphalt. path: places to the right of x and nearer than the depth."""
    if not PLAIN:
        for (left, far), (right, near) in zip(path, path[1:]):
            ends = (left - .05, far), (left + .06, far), (right + .06, near), (right - .05, near)
            painted([(x + i, depth + k) for i, k in ends], "asphalt", .1)


def painted(corners, colour, tone, layer=0):
    """A flat mark on the asphalt. corners: (x, depth), clockwise as the viewer sees them."""
    above = (.02 if PLAIN else .012) + .008 * layer  # the plain road has fewer corners, and a hill would cover what is lower
    flat([(x, -d, above) for x, d in corners[::-1]], colour, shade=(tone, tone))


def patch(x, depth, long, wide, tone, colour="asphalt"):
    """Where the road was mended. In pieces, so that it bends with the road."""
    for left in range(x, x + long):
        painted([(left, depth), (left + 1, depth), (left + 1, depth + wide), (left, depth + wide)], colour, tone)


def crossing(x):
    for k in range(7):
        patch(x, -5 + 1.46 * k, 2, .8, .4, "white")


def cover(x, depth):
    """Over a shaft. It has the road's own colour."""
    turns = [k * 2 * math.pi / fewer(16, 8) for k in range(fewer(16, 8))]
    for layer, (r, tone) in enumerate([(.55, .2)] if PLAIN else [(.58, .08), (.43, .32)]):
        painted([(x + r * math.cos(a), depth + r * math.sin(a)) for a in turns], "asphalt", tone, layer)


def chalked(x, depth, path, colour, thick=.08):
    """A line that children have drawn. path: places to the right of x and nearer than the depth."""
    if PLAIN:
        return
    for (left, far), (right, near) in zip(path, path[1:]):
        long = math.hypot(right - left, near - far)
        out, up = thick * (far - near) / long, thick * (right - left) / long
        painted([(x + left - out, depth + far - up), (x + right - out, depth + near - up), (x + right + out, depth + near + up),
            (x + left + out, depth + far + up)], colour, .36)


def oval(right, near, long, wide, sides=12):
    """As a path for chalked()."""
    return [(right + long * math.cos(a), near + wide * math.sin(a)) for a in (k * 2 * math.pi / sides for k in range(sides + 1))]


def hopscotch(x, depth):
    """Single squares and pairs, with heaven at the end."""
    for k, is_pair in enumerate((False, False, True, False, True, False)):
        left, right, wide, colour = .85 * k, .85 * k + .72, .95 if is_pair else .5, ("pink", "cream", "house4")[k % 3]
        chalked(x, depth, [(left, -wide), (right, -wide), (right, wide), (left, wide), (left, -wide)], colour)
        if is_pair:
            chalked(x, depth, [(left, 0), (right, 0)], colour)
    chalked(x + 5.1, depth, [(.75 * math.sin(a), -.9 * math.cos(a)) for a in (k * math.pi / 6 for k in range(7))], "cream")


def rabbit(x, depth):
    """Its face, drawn long, as it is seen from low above the road."""
    chalked(x, depth, oval(0, 0, .8, 1.1), "cream")
    for side in (-1, 1):
        chalked(x, depth, oval(.42 * side, -2, .24, .95, 8), "cream")
        chalked(x, depth, [(.3 * side - .08, -.25), (.3 * side + .08, -.25)], "cream", .12)
    chalked(x, depth, [(-.25, .35), (0, .6), (.25, .35)], "pink")
