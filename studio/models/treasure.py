# Prizes and what they come in: the stunt chest with its lid and what lies in it, the present with its lid, a gem and a token.
# blender -b -P make.py -- treasure <output folder>
from kit import *

WIDE, DEEP, HIGH = 3.3, 2.2, 1.35


def chest():
    """Stands on the floor; the viewer sees the side with the lock."""
    for s in (-1, 1):
        box((WIDE, .16, HIGH), (0, s * (DEEP / 2 - .08), HIGH / 2 + .12), "red", bevel=.05, shade=(.35, .75))
        box((.16, DEEP, HIGH), (s * (WIDE / 2 - .08), 0, HIGH / 2 + .12), "red", bevel=.05, shade=(.35, .75))
    box((WIDE - .1, DEEP - .1, .2), (0, 0, .22), "dark")
    for z in (.56, 1.0):
        box((WIDE + .02, DEEP + .02, .035), (0, 0, z), "black", bevel=0)
    for x in (-1.28, 0, 1.28):
        box((.34 if x else .5, .1, HIGH + .04), (x, -DEEP / 2 - .02, HIGH / 2 + .12), "gold", bevel=.04, shade=(.28, .56))
        for z in (.35, 1.25):
            if x:
                ball(.07, (x, -DEEP / 2 - .07, z), "amber", detail=2)
    box((WIDE + .14, DEEP + .14, .2), (0, 0, .16), "gold", bevel=.06, shade=(.3, .5))
    for s in (-1, 1):
        box((WIDE + .12, .24, .18), (0, s * (DEEP / 2 - .06), HIGH + .1), "gold", bevel=.06, shade=(.3, .5))
        box((.24, DEEP + .12, .18), (s * (WIDE / 2 - .06), 0, HIGH + .1), "gold", bevel=.06, shade=(.3, .5))
        ring(.24, .06, (s * (WIDE / 2 + .12), 0, .85), "gold", axis="x", sides=20, tube=8)
        for y in (-1, 1):
            ball(.2, (s * (WIDE / 2 - .1), y * (DEEP / 2 - .1), .1), "gold", detail=2)
    box((.62, .16, .62), (0, -DEEP / 2 - .07, 1.12), "gold", bevel=.1, segments=3, shade=(.34, .6))
    rod(.1, .1, (0, -DEEP / 2 - .16, 1.17), "dark")
    box((.09, .1, .22), (0, -DEEP / 2 - .16, 1.04), "dark", bevel=.02)
    finish("chest.glb", floor=True)


def half(radius, z, n=14):
    """The upper half of a round lid, seen from its end."""
    return [(-DEEP / 2 + radius * math.cos(math.pi * i / n), radius * z * math.sin(math.pi * i / n)) for i in range(n + 1)]


def lid():
    """Its hinge is at the origin, and it reaches towards the viewer."""
    def across(outline, width, colour, x=0, **kw):
        slab(outline, width, colour, y=-x, turn=(0, 0, math.pi / 2), **kw)

    across(half(DEEP / 2, .86) + half(DEEP / 2 - .15, .84)[::-1], WIDE, "red", shade=(.35, .8), bevel=.03)
    for s in (-1, 1):
        across(half(DEEP / 2 - .03, .86), .14, "red", x=s * (WIDE / 2 - .07), bevel=.02)
        box((.2, DEEP + .06, .16), (s * (WIDE / 2 - .04), -DEEP / 2, .05), "gold", bevel=.05, shade=(.3, .5))
    for x in (-1.28, 0, 1.28):
        across(half(DEEP / 2 + .06, .87) + half(DEEP / 2 - .1, .84)[::-1], .34 if x else .5, "gold", x=x, bevel=.04, shade=(.3, .56))
    box((WIDE + .12, .2, .16), (0, -DEEP + .04, .05), "gold", bevel=.05, shade=(.3, .5))
    finish("chestlid.glb")


def facets(colour, faces, is_cut=True, **kw):
    """Each face has a tone of its own, or one for each corner. is_cut: there is an edge between any two of them."""
    def build(b):
        tone, corners = b.verts.layers.float.new("tone"), {}

        def corner(number, place, light):
            key = number if is_cut else None, *place, light
            if key not in corners:
                corners[key] = b.verts.new(place)
                corners[key][tone] = light
            return corners[key]
        for number, (places, tones) in enumerate(faces):
            b.faces.new([corner(number, *each) for each in zip(places, tones if isinstance(tones, tuple) else (tones,) * len(places))])
    return part(mesh(build), colour, **kw)


def around_axis(r, z, sides, shift=0):
    return [(r * math.cos(math.tau * (i + shift) / sides), r * math.sin(math.tau * (i + shift) / sides), z) for i in range(sides)]


def belt(low, high, tones):
    """Faces between two rings of corners, whose tones are those of its lower and its upper edge."""
    (a, b), n = tones, len(low)
    return [((low[i], low[(i + 1) % n], high[(i + 1) % n], high[i]), (a, a, b, b)) for i in range(n)]


def coin(at=(0, 0, 0), turn=(0, 0, 0), size=1, sides=28, sights=(1,)):
    """Lies on its back. Its rim is thin, and its star is cut like a stone, so that one can read it however it lies.
    sights: its sides that can be seen."""
    sides = 10 if PLAIN else sides
    rim, edge, inner, face = (around_axis(r, z, sides) for r, z in ((1, .05), (.96, .12), (.83, .12), (.79, .07)))
    gold, yellow, amber = belt([(x, y, -z) for x, y, z in rim], rim, (.2, .34)), [], []
    for up in sights:
        place = lambda faces: [(tuple((x, y * up, z * up) for x, y, z in corners), tones) for corners, tones in faces]
        gold += place(belt(rim, edge, (.1, .3)) + belt(edge, inner, (.55, .75)) + belt(inner, face, (.3, .2)))
        yellow += place([((face[i - 1], face[i], (0, 0, .07)), (.34, .34, .6)) for i in range(sides)])
        tips = [(r * math.sin(k * math.pi / 5), r * math.cos(k * math.pi / 5), .075) for k, r in enumerate((.66, .3) * 5)]
        amber += place([((tips[k], tips[k - 1], (0, 0, .14)), (.56, .24)[k % 2]) for k in range(10)])
    for colour, faces in (("gold", gold), ("yellow", yellow), ("amber", amber)):
        facets(colour, faces, colour == "amber", at=at, turn=turn, scale=(size, size, size))


def heap(count, steep):
    """Places and normals on a heap that fills the chest and fits below its lid. The viewer looks at it from the front."""
    for i in range(count):
        share, angle = ((i + .5) / count) ** .5, i * 2.39996
        x, y = share * math.cos(angle), share * math.sin(angle)
        up = max(1 - share * share, 0) ** .5
        yield (1.24 * x, .74 * y, HIGH + .04 + .66 * up), Vector((.5 * x, steep * (y - .75), .35 + up)).normalized()


def lying(normal, spin):
    """The turn of what lies on a slope."""
    return (normal.to_track_quat("Z", "Y").to_matrix() @ Matrix.Rotation(spin, 3, "Z")).to_euler()


def coins():
    """A heap for the chest. The game paints yellow, gold and amber in the colours of a vehicle."""
    ball(1, (0, 0, HIGH - .1), "gold", detail=3, scale=(1.36, .86, .68), shade=(.3, .5))
    rnd = random.Random(4)
    for at, normal in heap(14 if PLAIN else 25, .9):
        leans = normal + Vector((rnd.uniform(-.4, .4), rnd.uniform(-.3, .3), rnd.uniform(-.2, .2)))
        coin(at, lying(leans, rnd.uniform(-.5, .5)), .42, 16)
    finish("chestcoins.glb", reach=.3, darkest=.8)

    coin(turn=(math.pi / 2, 0, 0), size=.475, sights=(1, -1))
    finish("prizecoin.glb", reach=.05, darkest=.9)


def gems():
    """The same heap of gems. They lie on all sides, so that each shows others of its faces."""
    rnd = random.Random(7)
    ball(1, (0, 0, HIGH - .16), "blue", detail=3, scale=(1.36, .86, .6), shade=(0, .1))
    for (x, y, z), _ in heap(12 if PLAIN else 22, 0):
        leans = Vector((rnd.uniform(-1, 1), rnd.uniform(-.7, .3), rnd.uniform(-.1, .9))).normalized()
        cut((x, y, z), lying(leans, rnd.uniform(0, 3)), rnd.uniform(.34, .44))
    finish("chestgems.glb", reach=.5, darkest=.35)


def ribbon(way, across, colour="red", thick=.035, **kw):
    """A band along points, each with its width, which lies in the direction across."""
    way, across = curved(way, 5), Vector(across).normalized()

    def build(b):
        rows = []
        for k, (x, y, z, wide) in enumerate(way):
            along = Vector(way[min(k + 1, len(way) - 1)][:3]) - Vector(way[max(k - 1, 0)][:3])
            up = along.cross(across).normalized() * thick
            rows.append([b.verts.new(Vector((x, y, z)) + side * across * wide / 2 + lift * up) for side, lift in ((-1, -1), (1, -1), (1, 1), (-1, 1))])
        close(b, rows)
    return part(mesh(build), colour, **kw)


def bow(z):
    """Two soft loops that stand open above, two ends that fall over the lid, and a knot."""
    for s in (-1, 1):
        loop = [(0, 0, .1, .24), (.34, -.12, .42, .5), (.86, -.2, .74, .74), (1.2, -.12, .62, .8), (1.2, .1, .3, .76), (.8, .12, .1, .6), (.34, .06, .06, .4), (0, 0, .08, .24)]
        ribbon([(s * x, y, z + h, wide) for x, y, h, wide in loop][::s], (s * .1, -.72, .7), shade=(.45, .75))
        end = [(.05, -.1, .16, .2), (.36, -.5, .16, .4), (.68, -.96, .07, .46), (.9, -1.32, .05, .46), (.98, -1.47, -.12, .46), (1.02, -1.5, -.44, .5)]
        ribbon([(s * x, y, z + h, wide) for x, y, h, wide in end][::s], (.8, s * .5, 0), shade=(.45, .7))
    ball(.27, (0, -.1, z + .2), "red", scale=(.95, 1.1, .95), shade=(.45, .75))


def dots(wide, high):
    """On the paper of all four sides, left and right of the ribbon."""
    rows, faces = max(round(high / .3), 1), []
    for side in range(4):
        turn = Matrix.Rotation(side * math.pi / 2, 3, "Z")
        for k in range(rows):
            for x in (-.98, -.6, .6, .98) if k % 2 else (-.79, -.42, .42, .79):
                faces.append(([turn @ Vector((x + dx, -wide / 2 - .006, (k + .5) * high / rows + .02 + dz)) for dx, dz, _ in around_axis(.085, 0, 6 if PLAIN else 12)], .5))
    facets("cream", faces)


def present():
    """Stands on the floor, open above."""
    wide, high = 2.4, 1.9
    dots(wide, high)
    for s in (-1, 1):
        box((wide, .14, high), (0, s * (wide / 2 - .07), high / 2), "yellow", bevel=.06, segments=3, shade=(.22, .5))
        box((.14, wide, high), (s * (wide / 2 - .07), 0, high / 2), "yellow", bevel=.06, segments=3, shade=(.22, .5))
        box((.56, .08, high), (0, s * (wide / 2 + .01), high / 2), "red", bevel=.03, shade=(.4, .6))
        box((.08, .56, high), (s * (wide / 2 + .01), 0, high / 2), "red", bevel=.03, shade=(.4, .6))
    box((wide - .1, wide - .1, .2), (0, 0, .12), "amber")
    finish("present.glb", floor=True)

    wide += .34
    box((wide, wide, .55), (0, 0, .27), "yellow", bevel=.12, segments=3, shade=(.4, .62))
    box((.6, wide + .05, .6), (0, 0, .28), "red", bevel=.07, shade=(.45, .65))
    box((wide + .05, .6, .6), (0, 0, .28), "red", bevel=.07, shade=(.45, .65))
    dots(wide, .5)
    bow(.56)
    finish("presentlid.glb")


def question():
    """Stands on its dot, before a box that tells nobody what is in it."""
    tube(curved([(-.36, 0, 1.02), (-.3, 0, 1.3), (0, 0, 1.46), (.32, 0, 1.32), (.38, 0, 1.02), (.22, 0, .78), (.02, 0, .62), (0, 0, .38)]), .13, "white", 12, shade=(.5, .9))
    ball(.17, (0, 0, .06), "white", 2, shade=(.5, .9))
    finish("question.glb", reach=.2, darkest=.8, smallest=0)


def cut(at=(0, 0, 0), turn=(0, 0, 0), size=1):
    """A stone of eight sides, a flat table above and a point below. Light and dark faces take turns, and each is deeper towards the
    middle, as if it threw the light back from within.
    The game paints both of its colours."""
    thick = 0 if PLAIN else .04
    table, girdle, edge, foot = around_axis(.58, .44, 8, .5), around_axis(1, thick, 8), around_axis(1, -thick, 8), (0, 0, -1.02)
    light, dark = [(table, tuple(.6 + .6 * x for x, _, _ in table))] + belt(edge, girdle, (1, 1)) * (not PLAIN), []
    for i in range(8):
        j = (i + 1) % 8
        (light, dark)[i % 2].append(((table[i - 1], girdle[i], table[i]), ((.3, 1, .3), (.4, .9, .4))[i % 2]))
        (dark, light)[i % 2].append(((table[i], girdle[i], girdle[j]), ((.2, .8, .6), (.5, 1, .95), (.05, .6, .5), (.2, .8, .6))[i % 4]))
        (dark, light, dark, dark)[i % 4].append(((edge[i], foot, edge[j]), ((.8, .1, .55), (.9, .4, .7), (.5, 0, .3), (1, .4, .8))[i % 4]))
    for colour, faces in (("water", light), ("blue", dark)):
        facets(colour, faces, at=at, turn=turn, scale=(size, size, size))


def gem():
    cut()
    finish("gem.glb", reach=.05, darkest=.9)


def token():
    """Enough of them supercharge a vehicle."""
    rod(.62, .16, (0, 0, 0), "purple", sides=32, bevel=.04)
    ring(.58, .08, (0, 0, 0), "gold", sides=32, tube=8, scale=(1, 1.4, 1))
    slab([(.1, .46), (-.26, -.04), (-.03, -.04), (-.12, -.46), (.26, .08), (.03, .08)], .26, "yellow", .02, 2, shade=(.5, .9))
    finish("token.glb", reach=.2)


polish(blue=.9, water=.7, gold=.7)
chest()
lid()
gems()
present()
gem()
token()
question()
polish(yellow=.09, gold=.09, amber=.2)  # polished, coins would be as white as the sky
coins()
