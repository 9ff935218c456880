# Medals: a body for each kind, and the ribbon from which all of them hang. The interface has pictures of them (studio/Flights -- models FOLDER).
# blender -b -P make.py -- medals <output folder>
from kit import *


def wave(count, radius, depth, steps=8):
    """A round outline with so many bulges."""
    n = count * steps
    return [((radius + depth * math.cos(count * a)) * math.sin(a), (radius + depth * math.cos(count * a)) * math.cos(a)) for a in (math.tau * i / n for i in range(n))]


def cog(teeth, outer, inner):
    outline = []
    for k in range(teeth):
        for share, radius in ((-.32, inner), (-.2, outer), (.2, outer), (.32, inner)):
            a = math.tau * (k + share) / teeth
            outline.append((radius * math.sin(a), radius * math.cos(a)))
    return outline


def shield():
    half = [(0, .98), (.3, .9), (.62, .86), (.9, .92), (.94, .4), (.86, -.1), (.66, -.52), (.36, -.82), (0, -1.02)]
    return half + [(-x, z) for x, z in half[-2:0:-1]]


def medal(name, outline, bevel=.07):
    """In gold, and in the silver that it is until the player has won it."""
    for kind, metal, shade in (("", "gold", "amber"), ("_silver", "chrome", "steel")):
        slab(outline, .26, metal, bevel, 3)
        ring(.73, .075, (0, -.12, 0), metal, sides=48, tube=12)
        ring(.8, .03, (0, -.13, 0), shade, sides=48, tube=8)
        rod(.7, .04, (0, -.12, 0), shade, sides=48)
        finish(f"medal_{name}{kind}.glb", reach=.25, darkest=.55, smallest=0)


medal("sun", wave(14, .96, .05))
medal("star", star(1.08, .86, points=10), .05)
medal("cog", cog(12, 1.04, .88), .05)
medal("shield", shield())

# Two bands that cross above the medal's ring, with a light stripe each. Their upper ends lie around the rail from which they hang.
for side in (-1, 1):
    for width, colour, y in ((.44, "white", 0), (.15, "steel", -.03)):
        top, foot = side * .42, side * .06
        slab([(top - width / 2, .86), (top + width / 2, .86), (foot + width / 2, -.3), (foot - width / 2, -.3)], .05, colour, .012, 1, y=y + side * .035)
        rod(.17 - y / 3, width + .05, (top, .03, .8), colour, "x", sides=48, bevel=.03)
finish("medal_ribbon.glb", reach=.25, darkest=.6, smallest=0)
