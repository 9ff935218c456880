# What lies flat on the road, so that the way ahead is never an empty sheet. All of it is calm: whoever drives there must not take it for a
# thing to hit or to collect. Places are x along the tile and the depth towards the viewer.
from ground import BACK, surface
from kit import *

ASPHALT = .52  # its tone
LINE = 1.75  # from the middle of the road to the dashes between two lanes
STEP = 2 if PLAIN else 1  # from corner to corner along the road


def along(depth, height, tone):
    return [(x, depth, height, tone) for x in range(0, 8 + 1, STEP)]


def street():
    """From the far pavement to the kerb: three lanes of asphalt between white dashes, which show from afar where the road leads. The far edge is a
    paler gutter."""
    if PLAIN:  # the pavement hides where the asphalt ends below it
        surface("kerb", (along(BACK, .16, .36), along(-5.95, .05, .9)))
        surface("asphalt", (along(-6.2, 0, ASPHALT), along(5.69, 0, ASPHALT)))
    else:
        edge = (BACK, -.4, .36), (BACK, .16, .36), (-6.1, .16, .42), (-6, .16, .9), (-5.9, -.04, .2)
        surface("kerb", [along(*line) for line in edge])
        surface("asphalt", (along(-5.9, 0, .66), along(-5.3, 0, .66)))
        surface("asphalt", (along(-5.3, 0, ASPHALT), along(5.69, 0, ASPHALT)))
    for middle in (-LINE, LINE):
        for x in (1, 5):
            patch(x, middle - .13, 2, .26, .42, "white")


def painted(corners, colour, tone, layer=0):
    """A flat mark on the asphalt. corners: (x, depth), clockwise as the viewer sees them."""
    above = (.04 if PLAIN else .012) + .008 * layer  # the plain road has fewer corners, and a hill would cover what is lower
    flat([(x, -d, above) for x, d in corners[::-1]], colour, shade=(tone, tone))


def patch(x, depth, long, wide, tone, colour="asphalt"):
    """Where the road was mended. In pieces, so that it bends with the road: those of the plain one lie between its corners."""
    if PLAIN:
        x, long = x - x % STEP, long + long % STEP
    for left in range(x, x + long, STEP):
        painted([(left, depth), (left + STEP, depth), (left + STEP, depth + wide), (left, depth + wide)], colour, tone)


def crossing(x):
    for k in range(7):
        patch(x, -5 + 1.46 * k, 2, .8, .4, "white")


def cover(x, depth):
    """Over a shaft. It has the road's own colour."""
    turns = [k * 2 * math.pi / fewer(16, 8) for k in range(fewer(16, 8))]
    for layer, (r, tone) in enumerate([(.55, .2)] if PLAIN else [(.58, .08), (.43, .32)]):
        painted([(x + r * math.cos(a), depth + r * math.sin(a)) for a in turns], "asphalt", tone, layer)


def arrow(x, depth):
    """Straight on, as long as a vehicle."""
    patch(x, depth - .24, 3, .48, .42, "white")
    left = x + (4 if PLAIN else 3)
    painted([(left, depth - .75), (left + 1.5, depth), (left, depth + .75)], "white", .42)


def hopscotch(x):
    """Somebody has played here, with chalk."""
    for k, depths in enumerate(((-.55,), (-1.15, .05), (-.55,), (-1.15, .05), (-.55,))):
        for depth in depths:
            painted([(x + i + 1.2 * k, depth + d) for i, d in ((0, 0), (1.1, 0), (1.1, 1.1), (0, 1.1))], "kerb", (.3, .5)[k % 2])
