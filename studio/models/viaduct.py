# The city's ground: a street on a viaduct. A tile is one bay of it, 8 units along +x, from the middle of a pier to that of the next; height 0 is
# the driving line. The track bends it (see ground.py): the road, its kerb and its cornice follow the slope, stones lie in level courses, and whatever
# belongs to an arch stays upright and round, as masons build it on any hill.
# blender -b -P make.py -- viaduct <output folder> [number of a bay ...]
import archways
from ground import BACK, DARKEST, skid, surface
from kit import *
from masonry import *
from roadmarks import arrow, cover, crossing, hopscotch, patch, street

# The kerb from the road over its edge, which catches the sun, down to the wall: the depth, the height and the tone of each line.
KERB = ((5.69, .16, .38), (6.3, .17, .42), (6.42, .17, 1), (6.56, .06, .96)), ((6.56, .06, .4), (6.56, -.3, .28))
if PLAIN:
    KERB = ((5.69, .16, .38), (6.38, .17, .5), (6.56, .06, 1)), KERB[1]
CORNICE = (6.56, -.3, .34), (6.5, -.36, .5), (6.5, -.5, .58), (FACE, -.55, .3)


def kerb(is_painted):
    """Its stones are 2 long. is_painted: the first one warns of the edge."""
    def lines(section, first, last, lighter=0):
        return [[(x, depth, height, min(tone + lighter, 1)) for x in range(first, last + 1, 2 if PLAIN else 1)] for depth, height, tone in section]

    if is_painted:
        surface("hazard", *(lines(part, 0, 2) for part in KERB))
    if PLAIN:
        surface("kerb", *(lines(part, 2 if is_painted else 0, BAY) for part in KERB))
    else:
        for x in range(2 if is_painted else 0, BAY, 2):  # each has its own tone
            surface("kerb", *(lines(part, x, x + 2, (0, .05, -.05, .02)[x // 2]) for part in KERB))
    surface(TRIM, lines(CORNICE[::3] if PLAIN else CORNICE, 0, BAY))
    for x in range(0, 0 if PLAIN else BAY, 2):  # joints
        surface("kerb", [[(x + side, depth, height + .008, .08) for side in (.01, .07)] for depth, height in ((5.69, .16), (6.3, .17), (6.42, .17))])
        surface("kerb", [[(x + side, 6.57, height, .08) for side in (.01, .07)] for height in (.05, -.3)])


# The bays

def bay(name, below, marks, scene=None, closed=None, trimmings=(), is_painted=False):
    """below: what has been built into the second arch, which only climbs show. marks: what lies on the road. scene: who lives in
    the upper arch. closed: or what has been built into it. trimmings: what hangs on the wall. is_painted: see kerb()."""
    street()
    marks()
    kerb(is_painted)
    wall()
    if scene:
        room(*UPPER, archways.DEEP, *archways.ROOMS.get(scene, archways.LIT))
        archways.furnish(scene, MIDDLE, archways.DEEP - FACE, UPPER[1])
    else:
        wall_up(UPPER, closed)
    if PLAIN:
        painted_arch(*LOWER)
    else:
        wall_up(LOWER, below)
    for build in trimmings:
        build()
    finish(name, reach=1.6, rays=160, darkest=DARKEST or .4, repeats=BAY)


def wall_up(opening, build):
    """An arch in which nobody lives."""
    crown, floor = opening
    room(crown, floor, archways.FLAT, (WALL, light(crown) - .16, light(floor)), (WALL, light(crown) - .3, light(floor) - .1))
    if opening == UPPER:
        bricks(crown, floor, archways.FLAT)
    archways.furnish(build, MIDDLE, archways.FLAT - FACE, floor)


# They take turns: a closed arch, and two with somebody in them. A short piece of road has only the first one.
BAYS = (
    dict(marks=lambda: cover(2, 2.9), closed=archways.window, is_painted=True),
    dict(marks=lambda: patch(4, 2.1, 3, 1.2, .3), scene=archways.grocer, trimmings=(ivy,)),
    dict(marks=lambda: arrow(2, 0), scene=archways.cat, trimmings=(pipe,)),
    dict(marks=lambda: crossing(3), closed=archways.door, is_painted=True),
    dict(marks=lambda: hopscotch(1), scene=archways.workshop),
    dict(marks=lambda: cover(5, 3.4), scene=archways.aquarium, trimmings=(pipe,)),
    dict(marks=lambda: patch(2, -4.9, 3, 1.7, .68), closed=archways.posters, is_painted=True),
    dict(marks=lambda: skid(.2, 6, -4.4, 4.4, "dark", .3, 0), scene=archways.fans, trimmings=(ivy,)),
    dict(marks=lambda: patch(2, 2.9, 3, 1.5, .3), scene=archways.baker, trimmings=(pipe,)),
    dict(marks=lambda: arrow(2, -3.7), closed=archways.statue, is_painted=True),
    dict(marks=lambda: cover(3, 3.6), scene=archways.underground),
    dict(marks=lambda: hopscotch(1), scene=archways.sleeper, trimmings=(ivy,)),
    dict(marks=lambda: patch(3, 3.2, 3, 1.5, .3), closed=archways.laundry, is_painted=True),
    dict(marks=lambda: crossing(4), scene=archways.toyshop, trimmings=(pipe,)),
    dict(marks=lambda: patch(2, -4.6, 3, 1.6, .3), scene=archways.bath),
    dict(marks=lambda: cover(6, 2.8), closed=archways.gate, is_painted=True),
    dict(marks=lambda: skid(.2, 6, 4.4, -4.4, "dark", .3, 0), scene=archways.jazz, trimmings=(ivy,)),
    dict(marks=lambda: patch(3, 2.2, 3, 1.4, .66), scene=archways.painter, trimmings=(pipe,)),
)

# What only climbs show, in the second arch of each.
BELOW = archways.window, archways.gate, archways.laundry, archways.door

if __name__ == "__main__":
    chosen = [int(option) for option in OPTIONS if option.isdigit()] or range(1, len(BAYS) + 1)
    for number in chosen:
        bay(f"ground{number if number > 1 else ''}_city.glb", BELOW[number % len(BELOW)], **BAYS[number - 1])
