# The canyon's great arch as players see it when that world opens. No race has it: there it would be too many triangles.
# blender -b -P make.py -- sunarch <output folder>
from kit import *

FINE, KEPT = (.06, 1400) if PLAIN else (.013, 17000)  # how wide a face is at first, and how many are left where it is flat
LAYERS = 0, .12, .24, .43, .55, .77, .84, 1.2  # their edges, as in all rocks here; hard ones stand out


def level(p):
    return p.z + .03 * noise.noise((p.x * 1.2, p.y * 1.2, 3))


def block(outline, near, far):
    """What the wind has left of the plateau: an outline seen from the front, from one distance to another."""
    outline = curved(outline, 4)
    middle = sum(x for x, _ in outline) / len(outline)
    rows = [[(x + (middle - x) * .1 * k, y, z) for x, z in outline] for k, y in ((1, near), (0, near * .5), (0, far * .5), (1, far))]
    return mesh(lambda b: close(b, [[b.verts.new(p) for p in row] for row in rows]))


def after(o, kind, name, value):
    """The mesh that a modifier makes of this one."""
    setattr(o.modifiers.new(kind, kind), name, value)
    me = bpy.data.meshes.new_from_object(o.evaluated_get(bpy.context.evaluated_depsgraph_get()))
    o.modifiers.clear()
    o.data = me
    return me


def carve(me):
    """Every layer is a round cushion, and joints part the thick ones into blocks."""
    for v, out in [(v, Vector((v.normal.x, v.normal.y, 0))) for v in me.vertices]:  # before any moves, or all normals are found anew for each
        k = max(i for i, edge in enumerate(LAYERS[:-1]) if not i or level(v.co) >= edge)
        t = max(0, (level(v.co) - LAYERS[k]) / (LAYERS[k + 1] - LAYERS[k]))  # the foot in the ground is straight
        (first, second, *_), _ = noise.voronoi((v.co.x * 2.3 + 5 * k, v.co.y * 2.3, k * 7.3))
        far = .075 if k % 2 else .035 - .05 * max(0, 1 - (second - first) / .3) ** 2
        v.co += out * far * (1 - abs(2 * t - 1) ** (3 if k % 2 else 8)) * min(1, .3 + 4 * max(v.co.z, 0))


blocks = (
    block([(-1.7, -.2), (-1.58, .2), (-1.5, .6), (-1.5, .98), (-1.02, 1.04), (-.92, .8), (-.74, .62), (-.74, .36), (-.62, .1), (-.5, -.2)], -.44, .4),
    block([(-.82, .4), (-.62, .62), (-.3, .74), (.04, .75), (.34, .64), (.56, .4), (.8, .4), (.9, .84), (.4, .92), (-.3, .9), (-1, .92)], -.22, .22),
    block([(.4, -.2), (.54, .12), (.52, .4), (.54, .8), (.7, .88), (1.06, .86), (1.14, .5), (1.24, .2), (1.44, -.2)], -.38, .36),
    block([(1.5, -.2), (1.56, .2), (1.54, .48), (1.66, .56), (1.78, .5), (1.84, .2), (1.98, -.2)], -.2, .2))
rock = part(mesh(lambda b: [b.from_mesh(me) for me in blocks]), "sunarch")
after(rock, "REMESH", "voxel_size", FINE)
carve(after(rock, "SMOOTH", "iterations", 12))
after(rock, "SMOOTH", "iterations", 3)
take_off(rock, lambda f: f.normal.y > .5 or f.calc_center_median().z < -.1)
me = after(rock, "DECIMATE", "ratio", KEPT / 2 / len(rock.data.polygons))
tone = me.attributes.new("tone", "FLOAT", "POINT")
for v in me.vertices:
    tone.data[v.index].value = min(max(level(v.co), .01), .99)
finish("sunarch.glb", reach=.22, darkest=.68, rays=24, smallest=0, crease=180)
