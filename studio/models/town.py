# One sight for each stage of the city, and the parks between. They stand on squares behind the pavement, and are low enough to be
# seen whole from the road. Some are in the forest too, on a meadow: their models end with _meadow.
# blender -b -P make.py -- town <output folder>
from backdrop import *


_is_in_town = True


def site():
    """What a sight stands on that is in town and in the forest."""
    square() if _is_in_town else meadow()


def finish_sight(name, **kw):
    finish(f"{name}{'' if _is_in_town else '_meadow'}.glb", **kw)


def car(x, z, colour, y=-1.4, size=1):
    slab([(-1.3, 0), (1.3, 0), (1.35, .5), (.8, .62), (.45, 1.1), (-.7, 1.1), (-1, .62), (-1.35, .55)], 1.3, colour, .08, 1, at=(x, y, z + .26), scale=(size,) * 3)
    slab([(.62, .62), (.34, 1), (-.58, 1), (-.8, .62)], 1.36, "glass", 0, at=(x, y, z + .26), scale=(size,) * 3)
    for s in (-.8, .8):
        rod(.3, .22, (x + s * size, y - .62 * size, z + .3), "dark", "y", sides=12)


def carpark():
    """Cars on shelves, and a lift that fetches them."""
    square()
    colours = ("red", "teal", "yellow", "blue", "purple", "white")
    for floor in range(4):
        z = .3 + floor * 2.25
        box((8.6, 4.4, .3), (-.9, .4, z), "hazard" if floor else "kerb", .05, segments=1)
        for x in (-5, -.9, 3.2):
            box((.3, 4, 2.25), (x, .6, z + 1.1), "house3", 0, shade=(.35, .6)) if floor < 4 else None
        for k, x in enumerate((-3, 1.1)):
            if (floor, k) != (2, 1):
                car(x, z + .15, colours[(floor * 2 + k) % 6])
    box((9, 4.8, .35), (-.9, .4, 9.3), "teal", .08, segments=1)
    for x in (3.6, 6.4):
        for y in (-1.6, 1.6):
            box((.2, .2, 10.6), (x, y, 5.4), "white", 0)
    box((3.2, 3.6, .4), (5, 0, 10.8), "teal", .08, segments=1)
    box((3, 3, .2), (5, 0, 5.6), "dark", 0)
    car(5, 5.7, "red", -.4)
    rod(1.5, .4, (-2.6, -1.2, 11), "blue", "y", sides=28, bevel=.06, segments=1)
    box((.3, .2, 1.7), (-2.95, -1.42, 11), "white", 0)
    ring(.38, .15, (-2.65, -1.42, 11.4), "white", "y", 20, 6, arc=(-math.pi / 2, math.pi / 2))
    for z in (10.98, 11.78):
        box((.36, .2, .28), (-2.78, -1.42, z), "white", 0)
    box((.3, .3, 1), (-2.6, -1.1, 9.6), "dark", 0)
    doll(4.2, -3.2, "yellow", hat="red", waves=True)
    tree(-6.3, -1.6, .95, 1)
    finish("carpark.glb", reach=1.4, darkest=.5)


def lighthouse():
    """With its keeper's house and the boat that he never takes out."""
    boulder(5.6, (0, .4, -1.3), "stone", 4, flat=.42, shade=(.34, .62), scale=(1.15, 1, 1))
    boulder(2.2, (5.4, -1, -.4), "stone", 7, flat=.5, shade=(.34, .62))
    for k in range(4):
        r = 1.75 - k * .17
        rod(r, 1.95, (-1.4, 0, 1.9 + k * 1.95), ("red", "white")[k % 2], "z", r2=r - .17, sides=20)
    for z, y in ((2.6, -1.62), (6.4, -1.28)):
        box((.5, .14, .8), (-1.4, y, z), "windowLit", .04, segments=1)
    rod(1.55, .3, (-1.4, 0, 8.85), "dark", "z", sides=18)
    ring(1.45, .06, (-1.4, 0, 9.5), "white", "z", 18, 4)
    rod(.85, 1.3, (-1.4, 0, 9.65), "lamp", "z", sides=14)
    rod(1.25, 1.1, (-1.4, 0, 10.8), "red", "z", r2=.08, sides=18)
    ball(.2, (-1.4, 0, 11.4), "gold", 1)
    box((3.2, 2.6, 2), (2.2, .2, 1.9), "cream", .08, segments=1, shade=(.38, .62))
    slab([(-1.9, 0), (1.9, 0), (0, 1.5)], 3, "red", .05, 1, at=(2.2, .2, 2.85))
    box((.7, .1, 1.2), (1.7, -1.15, 1.6), "teal", 0)
    box((.7, .1, .7), (2.9, -1.15, 2), "windowLit", 0)
    slab([(-1.2, .5), (1.3, .6), (.9, -.2), (-.9, -.2)], .9, "teal", .08, 1, at=(5.2, -2.2, .9), turn=(0, -.12, 0))
    slab([(-1.25, .48), (1.35, .58), (1.3, .7), (-1.25, .62)], 1, "white", .03, 1, at=(5.2, -2.2, .9), turn=(0, -.12, 0))
    doll(3.8, -1.9, "blue", .9, hat="white", waves=True)
    finish("lighthouse.glb", reach=1.2, darkest=.55)


def parcels():
    """Nobody was at home, and the postman tries it with a ladder."""
    site()
    for x, z, size, turn, paper, ribbon in (
            (-.4, 2.1, 3.7, .05, "cream", "red"), (.1, 5.4, 3, -.1, "teal", "yellow"), (-.4, 8, 2.3, .12, "pink", "white"),
            (-.1, 10, 1.6, -.12, "yellow", "purple")):
        box((size * 1.25, size, size), (x, 0, z), paper, .12, segments=2, turn=(0, turn, 0), shade=(.38, .62))
        box((size * .2, size * 1.03, size * 1.03), (x, 0, z), ribbon, 0, turn=(0, turn, 0))
        box((size * 1.28, size * 1.03, size * .18), (x, 0, z), ribbon, 0, turn=(0, turn, 0))
    for s in (-1, 1):
        ring(.5, .16, (s * .5, 0, 11.2), "purple", "y", 16, 6, turn=(0, s * .5, 0))
    for s in (-.35, .35):
        tube([(4.2 + s, -2.4, .2), (2.4 + s, -1.7, 6)], .07, "wood", 4)
    for k in range(9):
        box((.8, .08, .08), (4 - k * .2, -2.33 + k * .08, .8 + k * .62), "wood", 0)
    doll(3, -2.1, "blue", 3.6, hat="blue", waves=True)
    box((2.6, 1.7, 1.6), (-5.4, -1.8, 1.3), "yellow", .2, segments=2, shade=(.4, .64))
    box((1, 1.6, 1.1), (-3.7, -1.8, 1.05), "yellow", .2, segments=2, shade=(.4, .64))
    box((.5, 1.64, .5), (-3.5, -1.8, 1.35), "glass", 0)
    for x in (-6.1, -3.8):
        rod(.4, .25, (x, -2.6, .6), "dark", "y", sides=14)
    rod(.34, .08, (-5.4, -2.68, 1.4), "white", "y", sides=16)
    tree(6.3, -.4, .95, 2)
    finish_sight("parcels", reach=1.3, darkest=.55)


def digger(x, y):
    """Without its arm, which is a model of its own."""
    for s in (-.75, .75):
        hull([(-1.3, .45, .5, .5, 4), (-1, .45, .5, .9, 4), (1, .45, .5, .9, 4), (1.3, .45, .5, .5, 4)], "dark", 10, at=(x, y + s, GROUND))
    box((2.3, 1.5, .9), (x - .1, y, GROUND + 1.35), "hazard", .14, segments=2, shade=(.42, .64))
    box((1, 1.3, 1.3), (x - .3, y, GROUND + 2.2), "hazard", .12, segments=2)
    box((.8, 1.36, .8), (x - .22, y, GROUND + 2.35), "glass", .04, segments=1)
    rod(.12, .9, (x - 1, y + .4, GROUND + 2.1), "dark", "z", sides=8)


def digger_arm():
    tube([(0, 0, 0), (1.3, 0, 1.6), (2.4, 0, 1.5)], .2, "hazard", 8)
    tube([(2.3, 0, 1.6), (3.1, 0, -.1)], .16, "hazard", 8)
    slab([(-.5, .4), (.35, .45), (.5, -.2), (0, -.6), (-.55, -.3)], 1, "dark", .05, 1, at=(3, 0, -.5))
    finish("digger_arm.glb", reach=.6, darkest=.6)


def lathe(profile, colour, at, turn, sides=22):
    """What a line (radius, height) leaves behind when it goes around: seen from its right side, if it leads upwards."""
    sides = fewer(sides, 12)

    def build(b):
        rows = [[b.verts.new((r * math.cos(a), r * math.sin(a), z)) for a in (2 * math.pi * k / sides for k in range(sides))] for r, z in profile]
        weave(b, rows)
        bmesh.ops.remove_doubles(b, verts=b.verts, dist=.001)
    part(mesh(build), colour, at=at, turn=turn, shade=(.35, .7))


def gramophone():
    """The whole boulevard dances to it."""
    site()
    box((5.6, 4.4, 2.7), (-.6, .2, 1.55), "wood", .25, segments=3, shade=(.35, .62))
    box((5.9, 4.7, .4), (-.6, .2, .4), "gold", .1, segments=1)
    box((5.8, 4.6, .3), (-.6, .2, 2.95), "plank", .1, segments=2)
    for x in (-2, -.6, .8):
        box((1, .1, 1.2), (x, -2.05, 1.6), "gold", .05, segments=1)
        box((.8, .12, 1), (x, -2.08, 1.6), "bark", 0)
    tube([(2.2, 0, 1.7), (3, 0, 1.7), (3, 0, 1.1)], .12, "gold", 6)
    tube(curved([(1.4, 1.4, 3), (2.5, 1.5, 4), (2.3, 1.2, 5.5), (1.2, .8, 6.4)]), .3, "gold", 10)
    horn = ((.36, 0), (.6, .9), (1, 1.8), (1.7, 2.6), (2.9, 3.3))
    rim = [(2.92 + .16 * math.cos(a), 3.3 + .16 * math.sin(a)) for a in (2 * math.pi * k / 6 for k in range(7))]
    for profile, colour in ((horn, "gold"), ([(r - .04, z) for r, z in horn[::-1]], "amber"), (rim, "red")):
        lathe(profile, colour, (1.2, .8, 6.3), (.85, -.75, 0))
    doll(-5.6, -2, "pink", hat="red", waves=True)
    doll(-4.3, -2.5, "blue", waves=True)
    doll(4.6, -2.6, "yellow", hat="teal", waves=True)
    tree(6.3, .4, 1, 2)
    tree(-6.5, .8, 1, 1)
    finish_sight("gramophone", reach=1.2, darkest=.55)
    rod(1.95, .16, (0, 0, 0), "black", "z", sides=34, bevel=.03, segments=1)
    rod(.75, .2, (0, 0, 0), "red", "z", sides=20)
    box((.5, .3, .22), (.42, 0, 0), "cream", 0)
    for k in range(3):
        box((.7, .12, .18), (1.35 * math.cos(k * 2.1), 1.35 * math.sin(k * 2.1), 0), "steel", 0, turn=(0, 0, k * 2.1))
    finish("gramophone_disc.glb", reach=.4, darkest=.7)


def clocktower():
    """The town hall, five minutes slow."""
    site()
    box((9.6, 4, 3.6), (0, .8, 2), "house2", .12, segments=1, shade=(.36, .62))
    box((10.1, 4.5, .4), (0, .8, 3.9), "cream", .08, segments=1)
    slab([(-5, 0), (5, 0), (3.6, 1.6), (-3.6, 1.6)], 4, "teal", .08, 1, at=(0, .8, 4.1), shade=(.4, .66))
    for x in (-4, -2.8, 2.8, 4):
        box((.75, .1, 1.5), (x, -1.25, 2.3), "windowLit", .04, segments=1)
    box((3.1, 3, 7.4), (0, -.1, 3.9), "cream", .12, segments=1, shade=(.36, .62))
    slab([(-.7, 0), (.7, 0), (.7, 1.3), (.35, 1.8), (-.35, 1.8), (-.7, 1.3)], .2, "wood", 0, at=(0, -1.65, .3))
    box((3.7, 3.6, .35), (0, -.1, 7.5), "house2", .08, segments=1)
    box((3.3, 3.2, 2.7), (0, -.1, 8.6), "cream", .14, segments=2, shade=(.44, .64))
    rod(1.25, .16, (0, -1.72, 8.6), "gold", "y", sides=28)
    rod(1.08, .2, (0, -1.74, 8.6), "white", "y", sides=28)
    for k in range(12):
        a = k * math.pi / 6
        box((.1, .1, .22), (.86 * math.cos(a), -1.84, 8.6 + .86 * math.sin(a)), "dark", 0, turn=(0, math.pi / 2 - a, 0))
    rod(2.9, 2.3, (0, -.1, 11), "teal", "z", r2=.1, sides=4, turn=(0, 0, math.pi / 4), shade=(.4, .66))
    ball(.26, (0, -.1, 12.2), "gold", 2)
    for s in (-1, 1):
        tree(s * 6.2, -1.8, .85, s + 2)
        doll(s * 2.6, -3, ("red", "purple")[s > 0], hat="yellow" if s > 0 else None, waves=s > 0)
    finish_sight("clocktower", reach=1.4, darkest=.52)
    slab([(-.09, -.25), (.09, -.25), (.05, .86), (-.05, .86)], .06, "red", 0)
    rod(.13, .1, (0, 0, 0), "red", "y", sides=10)
    finish("clocktower_hand.glb", smallest=0, reach=.2, darkest=.8)


def pinsign():
    """The bowling alley: its sign is a pin as high as a house, and the ball that will hit it."""
    square()
    box((10.4, 4.6, 3.2), (0, .6, 1.8), "purple", .2, segments=2, shade=(.36, .62))
    box((10.9, 5, .4), (0, .6, 3.5), "hazard", .08, segments=1)
    for k in range(13):
        ball(.2, (-4.8 + k * .8, -2, 3.5), "lamp", 1)
    for x in (-3.3, 3.3):
        box((2.6, .12, 1.4), (x, -1.72, 1.7), "windowLit", .05, segments=1)
    box((1.7, .14, 2), (0, -1.75, 1.2), "teal", .05, segments=1)
    pin = ((3.6, .6), (4.1, .82), (4.8, 1.04), (5.6, 1.14), (6.4, 1.08), (7.2, .88), (8, .62), (8.6, .46),
           (9.1, .44), (9.6, .54), (10.1, .68), (10.6, .7), (11, .56), (11.3, .28))
    hull([(z, 0, 2 * r, 2 * r, 2) for z, r in pin], "white", 22, at=(2.2, .2, 0), turn=(0, -math.pi / 2, 0), shade=(.46, .6))
    for z in (8.7, 9.25):
        ring(.47, .12, (2.2, .2, z), "red", "z", 20, 6)
    ball(1.75, (-1.5, -.1, 5.4), "blue", 3, soft=True, shade=(.35, .7))
    for x, z in ((-1.85, 6.1), (-1.15, 6.2), (-1.5, 5.5)):
        ball(.22, (x, -1.66, z), "black", 1)
    for k in range(3):
        box((1.1 - k * .25, .12, .16), (-4.2 - k * .1, .2, 4.9 + k * .55), "white", .03, segments=1)
    doll(-2.2, -3.2, "red", waves=True)
    doll(-1, -3.4, "yellow", hat="blue")
    tree(6.4, -1.2, .9, 1)
    finish("pinsign.glb", reach=1.2, darkest=.55)


def scaffold():
    """A house that isn't finished. The digger has dug this hole for years."""
    square(lawn="sand")
    for floor in range(4):
        z = .3 + floor * 2.5
        box((7.4, 4, .3), (-1.8, 1, z), "kerb", .04, segments=1)
        for x in (-5.2, -1.8, 1.6):
            box((.4, .4, 2.5), (x, -.6, z + 1.2), "wall", 0) if floor < 3 else None
        if floor < 2:
            box((6.8, .2, 2.2), (-1.8, .6, z + 1.3), ("house1", "house2")[floor], 0)
            for x in (-4, -1.8, .4):
                box((1, .1, 1.3), (x, .44, z + 1.3), "window", 0)
        box((8.4, .8, .12), (-1.8, -1.5, z + .1), "plank", 0) if floor else None
        for x in (-6, 2.4):
            box((.13, .13, 2.5), (x, -1.9, z + 1.2), "hazard", 0)
    tube([(2.4, -1.92, .3), (-6, -1.92, 5.3), (2.4, -1.92, 10.3)], .08, "hazard", 4)
    for s in (-1, 1):
        slab([(-.9, 0), (.9, 0), (0, .9)], .3, "plank", 0, at=(-1.8 + s * 2, .6, 8))
    box((.14, .14, 2.6), (-1.8, -.4, 9.2), "wood", 0)
    slab([(0, 0), (2, .5), (0, 1.1)], .08, "red", 0, at=(-1.8, -.4, 9.4))
    doll(-3.6, -1.5, "hazard", 2.95, hat="yellow", waves=True)
    doll(.4, -1.5, "teal", 5.45, hat="yellow")
    digger(4.4, -2.2)
    boulder(1.2, (7.6, -2.4, .2), "soil", 3, flat=.6, shade=(.4, .6))
    finish("scaffold.glb", reach=1.5, darkest=.5)


def bigtop():
    """The circus is in town."""
    site()
    sides, colours, foot = 14, ("red", "white"), GROUND
    for k in range(sides):
        a, b = (2 * math.pi * (k + i) / sides for i in (0, 1))
        for low, up, z, high, tone in ((4.6, 4.6, 0, 2.9, .45), (5.2, 2.2, 2.9, 3, .5), (2.2, .3, 5.9, 3.2, .55)):
            corners = [(low * math.cos(a), low * math.sin(a), foot + z), (low * math.cos(b), low * math.sin(b), foot + z),
                       (up * math.cos(b), up * math.sin(b), foot + z + high), (up * math.cos(a), up * math.sin(a), foot + z + high)]
            part(mesh(lambda m: m.faces.new([m.verts.new(c) for c in corners])), colours[k % 2], shade=(tone - .06, tone + .08))
        middle = (a + b) / 2
        rod(.58, .1, (5.2 * math.cos(middle), 5.2 * math.sin(middle), foot + 2.85), colours[(k + 1) % 2], "y", sides=10, turn=(math.pi / 2, 0, middle + math.pi / 2))
    if not PLAIN:
        for k in range(sides):  # bulbs where wall and roof meet
            a = 2 * math.pi * k / sides
            ball(.15, (5.3 * math.cos(a), 5.3 * math.sin(a), foot + 3.25), "lamp", 1)
        ring(2.2, .12, (0, 0, foot + 5.9), "gold", "z", sides, 5)
    rod(.1, 1.9, (0, 0, foot + 9.8), "gold", "z", sides=6)
    slab([(0, 0), (2, .45), (0, .95)], .07, "blue", 0, at=(0, 0, foot + 9.8))
    slab([(-1.1, 0), (1.1, 0), (1.1, 1.5), (.5, 2.3), (-.5, 2.3), (-1.1, 1.5)], .3, "purple", .04, 1, at=(0, -4.6, foot))
    for s in (-1, 1):
        rod(.1, 4.4, (s * 6.8, -3.6, foot + 2.2), "white", "z", sides=6)
        ball(.24, (s * 6.8, -3.6, foot + 4.5), "gold", 1)
        bunting((s * 6.8, -3.6, foot + 4.3), (s * .6, -2.6, foot + 5.2), .8, 7, is_large=True)
        bunting((s * .2, -.3, foot + 10.4), (s * 6.8, -3.4, foot + 4.4), 1.2, 12, is_large=True)
    if not _is_in_town and not PLAIN:
        for k in range(4):  # steps up the knoll
            box((2.3 + .2 * k, .62, .3), (0, -5.1 - k * .55, foot - .02 - k * .24), ("plank", "wood")[k % 2], .05, segments=1, shade=(.42, .62))
        for s in (-1, 1):
            rod(.42, .8, (s * 2.1, -5.3, foot + .2), "teal", "z", r2=.3, sides=12, bevel=.04)
            ball(.5, (s * 2.1, -5.3, foot + .85), "leaf2", 2, rough=.12, soft=True, shade=(.3, .75))
    if not PLAIN:
        doll(2.2, -4, "red", hat="black", waves=True, size=1.1)
        doll(-2.2, -4, "yellow", waves=True)
        doll(-3.2, -3.8, "teal")
    finish_sight("bigtop", reach=1.3, darkest=.6)


def pond():
    """A park with a pond for toy boats."""
    box((16, 9.4, 2), (0, 0, GROUND - 1), "grass", .2, segments=2, shade=(.45, .58))
    rod(1, .3, (0, -.4, GROUND), "kerb", "z", sides=36, scale=(4.5, 3, 1))
    rod(1, .3, (0, -.4, GROUND + .03), "water", "z", sides=36, scale=(4.1, 2.65, 1))
    for x, y, sail in ((-1.6, -.6, "red"), (1.9, .4, "white"), (.5, -1.7, "yellow")):
        slab([(-.5, .2), (.55, .22), (.35, -.1), (-.35, -.1)], .4, "wood", .03, 1, at=(x, y, GROUND + .3))
        slab([(0, 0), (.75, .1), (0, 1.3)], .04, sail, 0, at=(x - .1, y, GROUND + .55))
    tube([(-1.7, 2.4, GROUND + .2), (-1, 1.6, GROUND + 1.2), (0, 1.2, GROUND + 1.5), (1, 1.6, GROUND + 1.2), (1.7, 2.4, GROUND + .2)], .16, "red", 6)
    tree(-6.2, 1.8, 1.35, 1)
    tree(5.9, 2.4, 1.5, 2)
    tree(-3.7, 3.2, 1.1, 3)
    tree(7, -2, .95, 4)
    bench(-5.6, -2.4)
    doll(-5.9, -2.5, "red", GROUND + .25, hat="teal", waves=True)
    doll(-5, -2.5, "yellow", GROUND + .25)
    doll(4.9, -2.3, "blue", hat="red", waves=True, size=.85)
    finish("park_pond.glb", reach=1.4, darkest=.5)


def bandstand():
    """A park with a roof for the band."""
    box((16, 9.4, 2), (0, 0, GROUND - 1), "grass", .2, segments=2, shade=(.45, .58))
    box((3, 5, .3), (0, -2.4, GROUND - .08), "sand", .05, segments=1)
    rod(3, .8, (0, .6, GROUND + .4), "cream", "z", sides=8, bevel=.08, segments=1)
    for k in range(8):
        a = (k + .5) * math.pi / 4
        rod(.13, 3, (2.6 * math.cos(a), .6 + 2.6 * math.sin(a), GROUND + 2.3), "white", "z", sides=8)
    rod(3.5, .3, (0, .6, GROUND + 3.9), "gold", "z", sides=8, bevel=.05, segments=1)
    rod(3.4, 1.5, (0, .6, GROUND + 4.8), "teal", "z", r2=.9, sides=8, shade=(.42, .66))
    rod(.9, 1, (0, .6, GROUND + 6), "red", "z", r2=.05, sides=8)
    for x, colour in ((-1.2, "red"), (0, "blue"), (1.2, "red")):
        doll(x, 0, colour, GROUND + .8, hat="hazard")
    rod(.55, .7, (0, -1, GROUND + 1.35), "red", "y", sides=18)
    rod(.5, .74, (0, -1, GROUND + 1.35), "white", "y", sides=18)
    for s in (-1, 1):
        tree(s * 6.2, 1.4, 1.4, s + 3)
        tree(s * 4.6, 3.3, 1.1, s + 5)
        bench(s * 5.2, -2)
        bunting((s * 5.6, .6, GROUND + 4.4), (s * 3.3, .4, GROUND + 3.9), .5, 4)
        for k in range(5):
            ball(.2, (s * (2.4 + k * .5), -3.8, GROUND + .2), ("flowerA", "yellow", "white")[k % 3], 1)
    doll(-5.2, -2.1, "purple", GROUND + .25, waves=True)
    doll(4.8, -2.1, "yellow", GROUND + .25, hat="blue")
    finish("park_band.glb", reach=1.4, darkest=.5)


def market():
    """Stalls around a fountain."""
    box((16, 9.4, 2), (0, 0, GROUND - 1), "kerb", .1, segments=1, shade=(.42, .58))
    rod(2.2, .7, (0, -.6, GROUND + .3), "cream", "z", sides=24, bevel=.08, segments=1)
    rod(1.9, .1, (0, -.6, GROUND + .66), "water", "z", sides=24)
    rod(.3, 2, (0, -.6, GROUND + 1.5), "cream", "z", sides=12)
    rod(.3, .4, (0, -.6, GROUND + 2.5), "cream", "z", r2=1.1, sides=18)
    ball(.5, (0, -.6, GROUND + 3), "white", 2, soft=True)
    for k, (x, y) in enumerate(((-5.6, -.4), (5.6, -.4), (-3.2, 2.8), (3.2, 2.8))):
        colour = ("red", "teal", "hazard", "purple")[k]
        box((3, 1.4, 1), (x, y, GROUND + .55), "plank", .05, segments=1, shade=(.38, .6))
        for i in range(6):
            ball(.24, (x - 1.15 + i * .46, y - .35, GROUND + 1.15), ("red", "yellow", "leaf2")[(i + k) % 3], 1)
        for s in (-1.4, 1.4):
            rod(.07, 2.6, (x + s, y - .5, GROUND + 1.3), "white", "z", sides=6)
        for i in range(6):
            slab([(0, 0), (.55, 0), (.55, .12), (0, .12)], 2.2, colour if i % 2 else "white", 0, at=(x - 1.65 + i * .55, y - .1, GROUND + 2.75), turn=(.3, 0, 0))
        doll(x + .3, y + .6, ("yellow", "blue", "red", "teal")[k], hat="white")
    doll(-2.6, -3, "pink", waves=True)
    doll(2.9, -3.2, "teal", hat="red", waves=True)
    finish("market.glb", reach=1.3, darkest=.52)


for build in (carpark, lighthouse, parcels, digger_arm, gramophone, clocktower, pinsign, scaffold, bigtop, pond, bandstand, market):
    build()
_is_in_town = False
for build in (parcels, gramophone, clocktower, bigtop):
    build()
