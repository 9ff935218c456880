# What vehicles wear that have earned it: the mascot's crown, and the jets of a supercharged one. The game paints their metal.
# blender -b -P make.py -- honours <output folder>
from kit import *

POINTS = 5


def crown():
    """Sits on a head at its origin."""
    def build(b):
        rows = []
        for inset in (0, .035):
            foot, edge = [], []
            for i in range(POINTS * 4):
                a, high = math.tau * i / (POINTS * 4), (.2, .135, .1, .135)[i % 4]
                foot.append(b.verts.new(((.19 - inset) * math.cos(a), (.19 - inset) * math.sin(a), 0)))
                wide = .19 + .28 * high - inset
                edge.append(b.verts.new((wide * math.cos(a), wide * math.sin(a), high)))
            rows.append((foot, edge))
        (foot, edge), (inner_foot, inner_edge) = rows
        for i in range(POINTS * 4):
            b.faces.new((foot[i - 1], foot[i], edge[i], edge[i - 1]))
            b.faces.new((inner_foot[i], inner_foot[i - 1], inner_edge[i - 1], inner_edge[i]))
            b.faces.new((edge[i - 1], edge[i], inner_edge[i], inner_edge[i - 1]))
        bmesh.ops.recalc_face_normals(b, faces=b.faces)
    part(mesh(build), "gold", shade=(.4, .8))
    ring(.195, .03, (0, 0, .025), "gold", "z", 20, 6)
    for i in range(POINTS):
        a = math.tau * i / POINTS
        ball(.036, (.247 * math.cos(a), .247 * math.sin(a), .215), "gold", 1, face=True)
        ball(.03, (.212 * math.cos(a), .212 * math.sin(a), .07), "red", 1, scale=(.7, .7, 1), face=True)
    finish("crown.glb", reach=.15, darkest=.7, smallest=0)


def jets():
    """Two of them under a wing, which stands behind the antenna. Flames come from x = -0.62."""
    for side in (-1, 1):
        y = side * .6
        rod(.2, .74, (0, y, 0), "white", "x", sides=16, bevel=.03)
        rod(.215, .12, (-.02, y, 0), "blue", "x", sides=16, bevel=.02)
        ring(.17, .05, (.37, y, 0), "chrome", "x", 18, 7)
        rod(.13, .3, (.36, y, 0), "dark", "x", r2=.02, sides=12)
        rod(.13, .26, (-.47, y, 0), "chrome", "x", r2=.19, sides=16)
        ring(.135, .022, (-.6, y, 0), "chrome", "x", 16, 5)
        rod(.12, .04, (-.595, y, 0), "lamp", "x", sides=12)
        slab([(-.42, .14), (.1, .14), (-.16, .62), (-.5, .66)], .07, "blue", .02, 1, y=y)
    box((.36, 1.5, .07), (-.36, 0, .62), "white", .03, segments=1)
    box((.07, 1.5, .1), (-.53, 0, .66), "chrome", .02, segments=1)
    finish("jets.glb", reach=.4, darkest=.5, smallest=.004)


crown()
jets()
