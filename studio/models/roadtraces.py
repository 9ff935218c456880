# What lies on the road and was there before the race: drifted sand, fallen leaves, hollows, and the tracks of somebody who has turned here. It has hardly more
# contrast than the road, and must not look like anything to avoid or to collect.
# blender -b -P roadtraces.py -- <output folder>
import os, sys
sys.path.append(os.path.dirname(os.path.abspath(__file__)))
from fanpaint import *

LANE = 3.9  # from the middle of the road to that of a lane, where wheels run
rnd = random.Random(41)


def tongue(x, edge, long, reach, colour, tone, layer=0):
    """Something that has crept onto the road from its side. edge: where it begins, on the far side if it is more than 0."""
    side, count = math.copysign(1, edge), 14
    rim = []
    for k in range(count + 1):
        t = 2 * k / count - 1
        rim.append((x + long * t, edge - side * reach * (1 - t * t) ** .7 * (1 + .16 * math.sin(5 * t + x) + .1 * math.sin(11 * t))))
    laid(rim, colour, tone, layer)


def drift():
    """The wind has blown sand over the lanes. Its edge is lighter, as it is thicker there."""
    for x, edge, long, reach in ((-.6, 5.9, 3.4, 2.5), (1.2, -5.9, 2.5, 1.1)):
        tongue(x, edge, long, reach, "sand", .62)
        tongue(x - .15, edge, .86 * long, .78 * reach, "sand", .5, 1)


def hollow(x=0, back=-LANE, long=1.9, deep=.85, colour="dirt"):
    """Water has stood here: a soft dark dip with light on its far edge."""
    for layer, wide, tone, shift in ((0, 1.12, .62, .06), (1, 1, .36, 0), (2, .68, .3, -.05)):
        turns = [k * 2 * math.pi / 18 for k in range(18)]
        laid([(x + wide * long * (1 + .1 * math.sin(3 * a + x)) * math.cos(a), back + shift + wide * deep * math.sin(a)) for a in turns], colour, tone, layer)


def hollows():
    hollow(-1.2)
    hollow(1.5, LANE, 1.4, .7)
    hollow(2.3, -LANE - .4, .8, .4)


def skids():
    """Somebody was late and has slid from one side of the lane to the other."""
    for apart in (-.62, .62):
        for middle, swing, phase in ((-LANE, .42, 0), (LANE, .35, 2)):
            line = [(-3.6 + 7.2 * k / 16, middle + apart + swing * math.sin(.8 * (-3.6 + 7.2 * k / 16) + phase)) for k in range(17)]
            wide = [.2 * math.sin(math.pi * (k + .6) / 17.2) ** .5 for k in range(17)]
            for k, ((x, y), (to_x, to_y)) in enumerate(zip(line, line[1:])):
                laid([(x, y - wide[k]), (to_x, to_y - wide[k + 1]), (to_x, to_y + wide[k + 1]), (x, y + wide[k])], "dirt", .22)


def leaves():
    """Fallen from the trees beside the road, most of them at its edge."""
    for k in range(34):
        side = 1 if k % 3 else -1
        x, back = rnd.gauss(0, 1.7), side * (5.7 - abs(rnd.gauss(0, 1.5)))
        if abs(x) > 3.8 or abs(back) < 1:
            continue
        a, r = rnd.uniform(0, math.pi), rnd.uniform(.13, .22)
        c, s = math.cos(a), math.sin(a)
        laid([(x + r * (u * c - v * s), back + 1.3 * r * (u * s + v * c)) for u, v in ((-1.2, 0), (-.2, -.55), (1.2, 0), (-.2, .55))], ("leaf", "leaf2")[k % 2], .6, k % 3)


def turf():
    """Grass that has grown into the lanes since the last race."""
    for x, edge, long, reach in ((-1.6, 5.8, 2.3, 1.3), (1.9, 2.1, 1.9, -.8), (.6, -2.1, 2.2, -.9), (-2.4, -5.7, 1.3, .5)):
        tongue(x, edge, long, reach, "grass", .46)


if __name__ == "__main__" and not PLAIN:
    for draw in (drift, hollows, skids, leaves, turf):
        draw()
        finish(f"trace_{draw.__name__}.glb", darkest=1)
