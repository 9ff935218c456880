# What lies flat on the road, so that the way ahead is never an empty sheet. All of it is calm: whoever drives there must not take it for a
# thing to hit or to collect. Places are x along the tile and the depth towards the viewer.
from ground import BACK, surface
from kit import *

BED, RAIL = 1.75, .78  # half the width of the tram's way, and of its track


def along(depth, height, tone, step=1):
    return [(x, depth, height, tone) for x in range(0, 8 + 1, step)]


def street(far_lane=.5, near_lane=.5):
    """From the far pavement to the kerb: two lanes of asphalt, worn smooth where wheels run, and a tram's way of pale slabs between them. Each
    lane has its tone, as it was laid in another year than the next piece, and a seam of tar."""
    edge = (BACK, -.4, .36), (BACK, .16, .36), (-6.1, .16, .42), (-6, .16, .9), (-5.9, -.04, .2)
    surface("kerb", [along(*line, 2 if PLAIN else 1) for line in ((edge[1], *edge[3:]) if PLAIN else edge)])
    if PLAIN:
        for far, near, tone in ((-5.9, -BED, far_lane), (-BED, BED, .64), (BED, 5.69, near_lane)):
            surface("asphalt", (along(far, 0, tone), along(near, 0, tone)))
        return
    for far, near, tone in ((-5.9, -5.3, .66), (-5.3, -BED, far_lane), (-BED, BED, .36), (BED, 5.69, near_lane)):
        surface("asphalt", (along(far, 0, tone), along(near, 0, tone)))
    for middle, tone in ((-4.5, far_lane), (-2.9, far_lane), (2.9, near_lane), (4.5, near_lane)):
        surface("asphalt", (along(middle - .26, .008, tone - .09), along(middle + .26, .008, tone - .09)))
    for far, near in ((-5.3, -BED), (BED, 5.69)):
        painted([(.02, far), (.1, far), (.1, near), (.02, near)], "asphalt", .12)
    slabs()
    for rail in (-RAIL, RAIL):
        surface("asphalt", (along(rail - .17, .01, .08), along(rail + .17, .01, .08)))
        surface("steel", (along(rail - .1, .018, .56), along(rail + .1, .018, .56)))


def slabs():
    """Of the tram's way. Each is made of two pieces, so that it bends with the road."""
    tones = .64, .7, .76, .69
    for row, (far, near) in enumerate(((-BED + .05, -RAIL - .14), (-RAIL + .14, RAIL - .14), (RAIL + .14, BED - .05))):
        for x in range(8):
            left, right = (x + .05, x + 1) if (x + row) % 2 == 0 else (x, x + .95)
            painted([(left, far), (right, far), (right, near), (left, near)], "asphalt", tones[((x + row) // 2 + row) % 4], -.5)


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
