# What a mascot has at hand, and who comes by, when a race has ended in a wreck.
# blender -b -P make.py -- mishaps <output folder>
from kit import *


def cloth(a, b, r, height, colour):
    """One of an umbrella's panels, from a to b around it, with the shade below."""
    rows = [(r * math.sin(k * math.pi / 6), height * math.cos(k * math.pi / 6)) for k in (0, 1, 2, 3)]

    def build(m):
        at = lambda wide, z, turn: m.verts.new((wide * math.cos(turn), wide * math.sin(turn), z))
        top, foot = m.verts.new((0, 0, height)), m.verts.new((0, 0, height * .3))
        left, right = ([at(wide, z, turn) for wide, z in rows[1:]] for turn in (a, b))
        m.faces.new((top, left[0], right[0]))
        for k in range(2):
            m.faces.new((left[k], left[k + 1], right[k + 1], right[k]))
        m.faces.new((foot, right[-1], left[-1]))
        bmesh.ops.recalc_face_normals(m, faces=m.faces)
    part(mesh(build), colour, shade=(.42, .6))


def umbrella():
    """Its handle ends at the origin."""
    rod(.028, 1.15, (0, 0, .57), "bark", "z", sides=8)
    for k in range(8):
        before = set(bpy.context.scene.objects)
        cloth(k * math.pi / 4, (k + 1) * math.pi / 4, .78, .42, ("red", "cream")[k % 2])
        for o in set(bpy.context.scene.objects) - before:
            o.location = (0, 0, .85)
    ball(.05, (0, 0, 1.3), "gold", 1)
    finish("umbrella.glb", reach=.3, darkest=.6, smallest=0)


def white_flag():
    rod(.028, 1.25, (0, 0, .62), "bark", "z", sides=8)
    slab([(0, 0), (.3, .06), (.62, -.02), (.6, .4), (.3, .47), (0, .42)], .03, "white", 0, at=(.02, 0, .8))
    for side in (-1, 1):  # snow is white, too
        slab([(.3, .16), (.5, .12), (.48, .28), (.28, .32)], .012, "red", 0, at=(-.08, side * .02, .8), turn=(0, 0, 0))
        slab([(0, .36), (.3, .41), (.6, .34), (.6, .4), (.3, .47), (0, .42)], .012, "red", 0, at=(.02, side * .02, .8))
    finish("whiteflag.glb", reach=.2, darkest=.7, smallest=0)


def swim_ring():
    ring(.4, .13, (0, 0, 0), "red", "z", 24, 10)
    for k in range(4):
        a = k * math.pi / 2 + .5
        ring(.4, .136, (0, 0, 0), "white", "z", 24, 10, arc=(a, a + .42))
    finish("swimring.glb", reach=.2, darkest=.6, smallest=0)


def dizzy_star():
    points = [((.2, .09)[k % 2] * math.sin(k * math.pi / 5), (.2, .09)[k % 2] * math.cos(k * math.pi / 5)) for k in range(10)]
    slab(points, .07, "yellow", .015, 1)
    finish("dizzystar.glb", reach=.1, darkest=.8, smallest=0)


def snore():
    slab([(-.16, .2), (.16, .2), (.16, .11), (-.03, -.11), (.16, -.11), (.16, -.2), (-.16, -.2), (-.16, -.11), (.03, .11), (-.16, .11)], .08, "white", .012, 1)
    finish("snore.glb", reach=.1, darkest=.8, smallest=0)


def snail():
    """Creeps along x."""
    hull([(-.62, .06, .2, .08, 2), (-.3, .1, .36, .2, 2.4), (.3, .12, .36, .24, 2.4), (.52, .2, .26, .26, 2)], "cream", 12, shade=(.4, .58))
    ball(.17, (.6, 0, .34), "cream", 2, shade=(.45, .62))
    for side in (-1, 1):
        tube([(.64, side * .07, .44), (.74, side * .12, .7)], .025, "cream", 6)
        ball(.065, (.75, side * .12, .73), "white", 2)
        ball(.035, (.79, side * .12 - .03, .74), "black", 1)
    rod(.36, .34, (-.08, 0, .5), "red", "y", sides=20, bevel=.1)
    for r, side in ((.23, .19), (.1, .22)):
        ring(r, .035, (-.08, -side, .5), "yellow", "y", 18, 6)
    slab([(-.2, -.14), (.2, -.14), (.2, .14), (-.2, .14)], .02, "white", 0, at=(-.08, -.21, .5), scale=(.62, 1, .62))
    finish("snail.glb", reach=.3, floor=True, darkest=.5, smallest=.004)


def bath_duck():
    """Swims along x; the water is at its origin."""
    ball(.42, (0, 0, .14), "yellow", 3, scale=(1.2, .85, .72), shade=(.4, .6))
    ball(.14, (-.46, 0, .34), "yellow", 2, scale=(1, .8, 1.2))
    ball(.27, (.3, 0, .62), "yellow", 3, shade=(.42, .64))
    ball(.11, (.58, 0, .58), "hazard", 2, scale=(1.1, 1, .45))
    for side in (-1, 1):
        ball(.05, (.46, side * .17, .7), "black", 2)
        ball(.22, (-.08, side * .32, .22), "yellow", 2, scale=(1.2, .35, .7), shade=(.45, .66))
    finish("bathduck.glb", reach=.35, darkest=.55, smallest=.004)


umbrella()
white_flag()
swim_ring()
dizzy_star()
snore()
snail()
bath_duck()
