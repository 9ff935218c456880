# The city's ground: a street on a viaduct. A tile is one bay of it, 8 units along +x, with one arch above the other in its middle; height 0 is
# the driving line. The track bends it (see ground.py): the road and the middle of each pier follow the slope, and whatever belongs to an arch
# stays upright and round, as masons build it on any hill.
# blender -b -P viaduct.py -- <output folder>
import os, sys
sys.path.append(os.path.dirname(os.path.abspath(__file__)))
import archways
from ground import BACK, DARKEST, surface
from kit import *
from roadmarks import cover, crossing, dust, fish, hopscotch, leaves, patch, rabbit, skid, snail

BAY, MIDDLE = 8, 4
FACE, DEEP = 6.3, 1.7  # the depth of the wall, and how deep its arches are
HALF = 2.5  # of an opening
UPPER, LOWER = (-1.5, -5.2), (-7, DEEPEST)  # crown and floor
DUSK = -14  # here it gets nearly as dark as at the foot
LIGHTS = (0, .52), (-5, .4), (-9, .24), (DUSK, .1), (DEEPEST, .02)  # height, tone: the picture ends calmly below
WALL, STONE = "house3", "wall"
rnd = random.Random(3)
polish(house3=.02)  # nobody sees it: it only keeps out the patches that grass and earth have


def light(z):
    """Of the wall at this height."""
    for (high, above), (low, below) in zip(LIGHTS, LIGHTS[1:]):
        if z >= low:
            return below + (above - below) * (z - low) / (high - low)


def along(depth, height, step=1, *more):
    """Points from the tile's beginning to its end, which follow the road."""
    return [(x, depth, height, *more) for x in range(0, BAY + 1, step)]


def built(line, depth, tone):
    """Points of an arch from its outline (x, height): they stay upright with it."""
    return [(x, depth, z, tone(z), MIDDLE) for x, z in line]


def vault(crown, wider=0):
    """The outline of an arch from left to right."""
    r, steps = HALF + wider, 8 if PLAIN else 16
    return [(MIDDLE - r * math.cos(a), crown - HALF + r * math.sin(a)) for a in (math.pi * k / steps for k in range(steps + 1))]


def levels(crown, floor):
    """Heights of an opening's straight sides."""
    return [crown - HALF, *([DUSK] if floor < DUSK else []), floor]


def sides(z):
    return [(MIDDLE - HALF, z), (MIDDLE + HALF, z)]


# The wall

def wall():
    """It begins under the road: a hill opens the joints between the kerb's stones."""
    top = -.55 if PLAIN else -.03
    above = along(FACE, top, 2 if PLAIN else 1, light(top), 0)
    if not PLAIN:
        surface(WALL, (above, along(FACE, -.6, 1, light(-.6), 0)))
        above = along(FACE, -.6, 1, light(-.6), 0)
    for opening in (UPPER, LOWER):
        above = storey(above, *opening)


def storey(above, crown, floor):
    """What is around an opening, below a line. Returns its lower edge. The stones at the opening throw their shade no further than to a second line
    around it."""
    lines = [built(vault(crown, wider), FACE, light) for wider in ((0,) if PLAIN else (.5, 0))]
    heights = levels(crown, floor)
    if not PLAIN and floor > DEEPEST:
        heights.append(floor - .5)
    left = [[(0, FACE, z, light(z), 0), *built([(line[0][0], z) for line in lines], FACE, light)] for z in heights]
    right = [[(BAY - x, *more) for x, *more in line[::-1]] for line in left]
    surface(WALL, (above, [left[0][0], *lines[0], right[0][-1]]), lines)
    ends = len(levels(crown, floor))
    surface(WALL, left[:ends], right[:ends], [a + b for a, b in zip(left[ends - 1:], right[ends - 1:])])
    return left[-1] + right[-1]


def hollow(crown, floor, jambs, back):
    """What is seen in an opening. jambs, back: a colour, and its tone above and below."""
    def toned(look, share=1):
        _, above, below = look
        foot = max(floor, DUSK)
        return lambda z: share * (below + (above - below) * max(z - foot, 0) / (crown - foot))

    arch, deep = vault(crown), FACE - DEEP
    around = [*arch[len(arch) // 2:], sides(floor)[1]] if PLAIN else [sides(floor)[0], *arch, sides(floor)[1]]  # the left side looks away from most viewers
    surface(jambs[0], [built(around, FACE, toned(jambs)), built(around, deep, toned(jambs, .6))])
    straight = [built(sides(z), deep, toned(back)) for z in levels(crown, floor)]
    surface(back[0], (built(arch, deep, toned(back)), straight[0]), straight)
    if floor > DEEPEST:
        surface(jambs[0], [built(sides(floor), depth, toned(jambs)) for depth in (deep, FACE)])


def block(size, x, z, colour, tones, y=-FACE, beside=MIDDLE):
    box(size, (x, y, z), colour, .05, segments=1, shade=tones, pivot=(beside, 0, 0), flags=(0, 1))


def frame(crown, floor):
    """Lighter stones around an opening, with a taller one in the middle, and a sill."""
    if PLAIN:
        band(crown, STONE, lambda z: .5)
    else:
        count = 11
        for k in range(count):
            turns, tone = [math.pi * (k + share) / count for share in (.03, .97)], (.55, .47, .52)[k % 3]
            reach = HALF - .03, HALF + (.6 if k == count // 2 else .44)
            corners = [(turns[0], reach[0]), (turns[0], reach[1]), (turns[1], reach[1]), (turns[1], reach[0])]
            slab([(MIDDLE - r * math.cos(a), crown - HALF + r * math.sin(a)) for a, r in corners], .4, STONE, .05, 1, y=.06 - FACE, shade=(tone, tone),
                pivot=(MIDDLE, 0, 0), flags=(0, 1))
        for side in (-1, 1):
            block((.74, .56, .3), MIDDLE + side * (HALF + .2), crown - HALF - .17, STONE, (.4, .5))
    block((2 * HALF + .5, .5, .24), MIDDLE, floor - .1, STONE, (.36, .46), y=.1 - FACE)


def band(crown, colour, tone):
    """A flat ring around an opening."""
    outer, inner = vault(crown, .42), vault(crown)
    edges = ((outer, .04), (inner, .04)) if PLAIN else ((outer, 0), (outer, .12), (inner, .12), (inner, 0))
    surface(colour, [built(line, FACE + out, tone) for line, out in edges])


def bricks(high, rows):
    """A few that stand out beside the pier's middle, in rows from the top down. rows: where their bricks begin, counted in half bricks from 0 to 2.
    They are on the right, where a climb leaves the most room."""
    for row, places in enumerate([] if PLAIN else rows):
        for place in places:
            x = BAY - .8 + .27 * place
            block((.5, .2, .22), x, high - .26 * row, WALL, (light(high) + .04, light(high) + .16), beside=x)


# The road

def road():
    """From the far pavement to the kerb. Asphalt is darker where wheels run."""
    surface("kerb", [along(d, z, 1, .36) for d, z in ((BACK, -.4), (BACK, .16), (-6, .16), (-5.9, -.04))])
    rows = (-5.9, .56), (-4.8, .36), (-3.9, .56), (-3, .36), (-1.4, .58), (1.4, .58), (3, .36), (3.9, .56), (4.8, .36), (5.7, .56)
    surface("asphalt", [along(d, 0, 1, tone) for d, tone in rows])
    for d in (-5.6, 5.25):
        surface("yellow", [along(d + wide, .012, 1, .45) for wide in (0, .15)])
    for x in (2, 6):
        box((2.2, .16, .02), (x, 0, .008), "white", 0)
    for x in (1, 3, 5, 7):  # the kerb's stones are short enough to bend with the road
        box((1.96, .86, .34), (x, -6.12, -.01), "hazard" if x == 1 else "kerb", .05, segments=2)
        box((1.98, .5, .38), (x, -6.28, -.36), STONE, 0, shade=(.5, .6))


def plain_road():
    """From the far pavement over the road and the kerb to the wall."""
    pavement, gutter = along(-5.9, 0), along(5.25, 0)
    edge, brink, stones, cornice, top = (along(d, z, 2) for d, z in ((5.69, .16), (6.55, .16), (6.55, -.18), (6.53, -.55), (FACE, -.55)))
    surface("kerb", (along(BACK, -.4), along(BACK, .16), along(-6, .16), pavement))
    for k in range(4):
        surface("kerb" if k else "hazard", [points[k:k + 2] for points in (edge, brink, stones)])
    surface("asphalt", (pavement, gutter))
    # The near line rises behind the kerb: it is only painted for a viewer who looks over that, and then no asphalt shows between them.
    for far, near in ((along(-5.6, .012), along(-5.45, .012)), (gutter, edge)):
        surface("yellow", (far, near), shade=(.45, .45))
    surface(STONE, (stones, cornice, top), shade=(.5, .6))
    for x in (1, 2, 5, 6):  # in pieces as long as the road's, or a hill would cover them
        surface("white", [[(x + end, d, .012) for end in (0, 1)] for d in (-.08, .08)])


# The bays. Rooms: how their sides and their back are painted; see hollow().
DARK = ("asphalt", .3, .1), ("asphalt", .14, .02)
LIT = ("plank", .46, .26), ("windowLit", .5, .22)
WATER = ("teal", .5, .3), ("teal", .7, .25)


def bay(name, street, scene=None, room=DARK, relief=()):
    """street: what is painted on the road. scene: who lives in the upper arch, and room: in what. relief: where bricks() stand out."""
    (plain_road if PLAIN else road)()
    street()
    for edge, reach in ((-5.4, .8), (5.25, -.5)):
        dust(rnd, edge, reach, BAY)
    if rnd.random() < .5:
        leaves(rnd, -5.4, 2, BAY)
    wall()
    hollow(*UPPER, *room)
    frame(*UPPER)
    hollow(*LOWER, (WALL, .1, 0), (WALL, .02, 0))  # quiet: the lower ones have the wall's own colour
    band(LOWER[0], WALL, lambda z: light(z) + .08)
    if scene:
        archways.furnish(scene, MIDDLE, DEEP - FACE, UPPER[1])
    if relief:
        bricks(*relief)
    finish(name, reach=1.6, rays=160, darkest=DARKEST or .4, repeats=BAY)


# They take turns. A short piece of road has only the first ones. A picture shows three or four, and one treat is enough for it, so quiet ones
# lie between the lit ones.
BAYS = (
    dict(street=lambda: (cover(2, 2.2), snail(5, 2.9)), relief=(-1.2, ((0, 2), (1,), (0,)))),
    dict(street=lambda: (patch(4, 2.1, 3, 1.2, .26), skid(1, -4.4, 5, .7))),
    dict(street=lambda: (patch(2, -4.6, 4, 1.7, .7), patch(3, .6, 4, 1.6, .84)), scene=archways.workshop, room=LIT),
    dict(street=lambda: crossing(3), relief=(-1.5, ((1,), (0, 2), (1,)))),
    dict(street=lambda: (cover(5, -2.4), skid(1, 1.2, 6, 1)), scene=archways.washing),
    dict(street=lambda: hopscotch(1, 3.3), relief=(-4.6, ((0, 2), (1,)))),
    dict(street=lambda: (patch(2, 2.9, 3, 1.5, .26), patch(1, -3.6, 5, 1.8, .84)), scene=archways.cat, room=LIT),
    dict(street=lambda: patch(1, 1.1, 3, 2.2, .7), relief=(-1.1, ((2,), (1,), (0, 2)))),
    dict(street=lambda: rabbit(4, -1.8), relief=(-1.9, ((0,), (1,), (0, 2), (1,)))),
    dict(street=lambda: (cover(3, 3.6), skid(2, -3.9, 5, -.8)), scene=archways.grocer, room=LIT),
    dict(street=lambda: (patch(3, 3.2, 3, 1.5, .28), patch(2, -2.6, 4, 1.7, .84))),
    dict(street=lambda: patch(2, -4.4, 3, 1.6, .28), scene=archways.fans, room=LIT),
    dict(street=lambda: fish(4.5, -3), relief=(-5, ((1,), (0, 2)))),
    dict(street=lambda: (patch(5, -3.4, 2, 1.9, .28), skid(1, 1.4, 5, .6)), scene=archways.aquarium, room=WATER),
    dict(street=lambda: (patch(1, 1.5, 3, 1.5, .27), skid(2, -4.2, 5, 1.1)), relief=(-1.3, ((0, 2), (1,)))),
    dict(street=lambda: cover(6, 2.4), scene=archways.underground, room=LIT),
)

for number, its in enumerate(BAYS):
    bay(f"ground{number + 1 if number else ''}_city.glb", **its)
