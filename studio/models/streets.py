# The houses beside the city's streets, and the rows behind them. Each house of the first row is one large toy that players know again by its
# roof; the rows behind are plain shapes, and every now and then a huge sign stands on one of them: a pretzel, a cup. All have few, large faces: their windows are drawn by content/shaders/houses.fs, which learns
# here where rooms are. Their colours are those of one street: two neighbours for walls (house1, house2), one for roofs (house3), and a single accent (house4).
# blender -b -P make.py -- streets <output folder>
from kit import *

TALL, ARCHED, WIDE, SLIM, LARGE = range(5)  # windows, as the shader draws them
ROOM, STOREY = 1.5, 2  # as wide and as high is one
ROOMS = 15  # that the shader can count
FIRST, STOREYS = 5, 50  # it counts the storeys of each kind of windows from another number
SHOP = 2.1  # the height of the ground floor
CELLAR = 1.5  # how deep a house reaches into the land, which isn't level everywhere
GLOWS = {"flags": (0, SHINES)}  # in the dark, by itself
PANES = {TALL: (.4, .62), ARCHED: (.42, .66), WIDE: (.56, .46), SLIM: (.34, .62), LARGE: (.66, .7)}  # of plain sisters: half their width and height

rnd = random.Random(8)


def wall(p, q, low, high, colour, tone, style=None, rooms=None):
    """From one place to another, as seen from outside. Without a style it has no windows."""
    across, storeys = math.dist(p, q), round((high - low) / STOREY)
    rooms = rooms or max(1, round(across / ROOM))
    if PLAIN:
        flat([(*p, low), (*q, low), (*q, high), (*p, high)], colour, shade=tone)
        return plain_windows(Vector(p), Vector(q), low, (high - low) / storeys, rooms, storeys, colour, style) if style is not None else None
    first = FIRST + STOREYS * style + rnd.randint(1, 12) if style is not None else None

    def build(b):
        layer, tones = b.verts.layers.float_vector.new("rooms"), b.verts.layers.float.new("tone")
        corners = []
        for (x, y), room, z, storey in ((p, 0, low, 0), (q, rooms, low, 0), (q, rooms, high, storeys), (p, 0, high, storeys)):
            corner = b.verts.new((x, y, z))
            corner[layer] = (room / ROOMS, (first + storey) / 255, 0) if first else (0, 0, 0)
            corner[tones] = tone[1 if storey else 0]
            corners.append(corner)
        b.faces.new(corners)
    part(mesh(build), colour)


def plain_windows(p, q, low, storey, rooms, storeys, colour, style):
    way = q - p
    out = Vector((way.y, -way.x)).normalized() * .03
    half, high = PANES[style]
    if out.y > -.02:
        return
    for k in range(rooms * storeys):
        i, floor = k % rooms, k // rooms
        a, b = (p + way * ((i + .5) / rooms) + way.normalized() * s * half + out for s in (-1, 1))
        middle = low + (floor + .5) * storey
        own, tone = ("window", (.42, .5)) if (k // 2 + floor) % 4 == 1 else (colour, (.06, .1))
        flat([(*a, middle - high), (*b, middle - high), (*b, middle + high), (*a, middle + high)], own, shade=tone)


def body(x, wide, deep, low, high, colour, style=None, tone=(.42, .54), rooms=None):
    """Its front and its sides: nobody sees a house from behind."""
    low = low or -CELLAR
    left, right, near, far = x - wide / 2, x + wide / 2, -deep / 2, deep / 2
    wall((left, near), (right, near), low, high, colour, tone, style, rooms)
    wall((left, far), (left, near), low, high, colour, tone, style)
    wall((right, near), (right, far), low, high, colour, tone, style)


def top(x, wide, deep, low, high, colour, inset=0, tone=(.5, .6), lean=None, lid=.5):
    """What lies on a body: a ledge, or with an inset a steep roof. lean: the inset of its front, if it differs."""
    lean = inset if lean is None else lean
    a, b, y, z = wide / 2, wide / 2 - inset, deep / 2, deep / 2 - lean
    corners = [[(x + i * w, k * d, h) for i, k in ((-1, -1), (1, -1), (1, 1), (-1, 1))] for w, d, h in ((a, y, low), (b, z, high))]
    for i in (0, 1, 3):
        j = (i + 1) % 4
        flat([corners[0][i], corners[0][j], corners[1][j], corners[1][i]], colour, shade=tone)
    if b > .1 and z > .1:
        flat(corners[1], colour, shade=(lid, lid))


def ledge(x, wide, deep, z, colour, out=.25, high=.3, lid=.5):
    """With its shade on the wall below."""
    flat([(x + s * wide / 2, -deep / 2 - .02, k) for s, k in ((-1, z - .28), (1, z - .28), (1, z), (-1, z))], colour, shade=(.34, .2))
    top(x, wide + 2 * out, deep + 2 * out, z, z + high, colour, tone=(.66, .76), lid=lid)


def gable(x, wide, deep, low, high, walls, roof, out=.25):
    """A roof whose ridge leads away from the street."""
    y, a = deep / 2, wide / 2
    flat([(x - a, -y, low), (x + a, -y, low), (x, -y, high)], walls, shade=(.54, .62))
    a, y, foot = a + out, y + out, low - out * (high - low) / a
    for s in (-1, 1):
        flat([(x + s * a, -y, foot), (x + s * a, y, foot), (x, y, high + .12), (x, -y, high + .12)][::s], roof, shade=(.42, .6))
        flat([(x + s * a, -y, foot - .28), (x + s * a, -y, foot), (x, -y, high + .12), (x, -y, high - .2)][::s], roof, shade=(.72, .72))


def cone(x, y, r, low, high, colour, r2=0, sides=12, tone=(.42, .64)):
    rod(r, high - low, (x, y, (low + high) / 2), colour, "z", r2=r2, sides=sides, ends=False, shade=tone)


def disc(x, y, r, z, colour, sides=12, tone=.6):
    flat([(x + r * math.cos(a), y + r * math.sin(a), z) for a in (2 * math.pi * (k + .5) / sides for k in range(sides))], colour, shade=(tone, tone))


def shop(x, wide, deep, colour, cloth):
    """Two large panes with a door between them, below an awning with broad stripes."""
    y = -deep / 2
    body(x, wide, deep, 0, SHOP, colour, tone=(.36, .46))
    for left, right, foot in ((-.44, -.13, .5), (-.085, .085, .1), (.13, .44, .5)):
        flat([(x + i * wide, y - .03, z) for i, z in ((left, foot), (right, foot), (right, 1.7), (left, 1.7))], "windowLit", shade=(.4, .5), **GLOWS)
    stripes = 2 * int(wide / 1.7) + 1
    for i in range(stripes):
        a, b = (x + wide * 1.02 * ((i + k) / stripes - .5) for k in (0, 1))
        own = cloth if i % 2 == 0 else "cream"
        flat([(a, y - 1, 1.62), (b, y - 1, 1.62), (b, y, 2.25), (a, y, 2.25)], own, shade=(.5, .56))
        flat([(a, y - 1, 1.36), (b, y - 1, 1.36), (b, y - 1, 1.62), (a, y - 1, 1.62)], own, shade=(.4, .4))


def chimney(x, y, low, colour, high=1.2):
    top(x, .7, .7, low, low + high, colour, tone=(.46, .6))
    for o in list(bpy.context.scene.objects)[-4:]:
        o.location.y = y


def dormer(x, y, low, walls, roof):
    """A window in a roof, with a small roof of its own. It always has light after dark."""
    flat([(x - .6, y, low), (x + .6, y, low), (x + .6, y, low + 1), (x, y, low + 1.5), (x - .6, y, low + 1)], walls, shade=(.6, .7))
    flat([(x + i, y - .03, z) for i, z in ((-.34, low + .2), (.34, low + .2), (.34, low + .95), (-.34, low + .95))], "windowLit", shade=(.6, .7), **GLOWS)
    flat([(x - .6, y + 1.4, low + 1), (x - .6, y, low), (x - .6, y, low + 1)], walls, shade=(.44, .44))
    for s in (-1, 1):
        flat([(x + s * .78, y - .12, low + .88), (x + s * .78, y + 1.4, low + .88), (x, y + 1.6, low + 1.6), (x, y - .12, low + 1.6)][::s], roof, shade=(.5, .66))


def skylight(corners):
    """From a jump, one sees little but roofs: there, too, somebody is at home."""
    if not PLAIN:
        flat(corners, "windowLit", shade=(.5, .66), **GLOWS)


def skylights(places, deep, low, high, lean):
    """In the front of a steep roof, as top() builds it."""
    for x in places:
        skylight([(x + side, lean * t - deep / 2 - .03, low + (high - low) * t + .03) for side, t in ((-.42, .26), (.42, .26), (.42, .74), (-.42, .74))])


def washing(x, y, wide, low):
    """On a line between two poles."""
    if PLAIN:
        return
    for left, right, foot, up, colour in ((0, .06, 0, 1.7, "dark"), (.94, 1, 0, 1.7, "dark"), (.06, .94, 1.58, 1.64, "cream"), (.1, .26, .75, 1.6, "red"),
            (.31, .5, .5, 1.6, "cream"), (.55, .68, .9, 1.6, "yellow"), (.73, .9, .6, 1.6, "teal")):
        a, b = (x + wide * (share - .5) for share in (left, right))
        flat([(a, y, low + foot), (b, y, low + foot), (b, y, low + up), (a, y, low + up)], colour, shade=(.5, .6))


def cat(x, y, low):
    """Sits on a ridge and watches the race."""
    if not PLAIN:
        outline = (-.36, 0), (.3, 0), (.26, .5), (.42, .72), (.4, 1.24), (.24, 1.08), (.06, 1.08), (-.1, 1.24), (-.12, .74), (-.34, .34)
        flat([(x + i, y, low + z) for i, z in outline], "black")


def parasol(x, y, low, colour):
    rod(.06, 1.7, (x, y, low + .85), "cream", "z", sides=4, ends=False)
    for k in range(8):
        a, b = (2 * math.pi * (k + i) / 8 for i in (0, 1))
        own = colour if k % 2 else "cream"
        flat([(x + 1.15 * math.cos(a), y + 1.15 * math.sin(a), low + 1.5), (x + 1.15 * math.cos(b), y + 1.15 * math.sin(b), low + 1.5), (x, y, low + 2.2)], own, shade=(.46, .62))


def garden(x, y, wide, low):
    """A hedge in a long tub along the edge of a roof."""
    flat([(x + i * wide / 2, y, low + z) for i, z in ((-1, 0), (1, 0), (1, .4), (-1, .4))], "house3", shade=(.44, .54))
    for k in range(3):
        ball(wide / 5.2, (x + (k - 1) * wide * .32, y + .3, low + .5), "leaf", 1, soft=True, scale=(1, .6, .75), shade=(.36, .7))


def tank(x, y, low, size=1):
    sides = 12 if PLAIN else 9
    cone(x, y, .95 * size, low + .5 * size, low + 2.1 * size, "wood", .95 * size, sides, (.4, .56))
    cone(x, y, 1.1 * size, low + 2.1 * size, low + 2.9 * size, "house3", 0, sides, (.5, .7))
    for s in (-1, 1):
        flat([(x + s * .6 * size + i, y - .5, z) for i, z in ((-.08, low), (.08, low), (.08, low + .5 * size), (-.08, low + .5 * size))], "dark")


def house(name):
    """Nobody sees it from behind."""
    for o in bpy.context.scene.objects:
        turned = o.rotation_euler.to_matrix()
        take_off(o, lambda f: (turned @ f.normal).y > .65)
    finish(name, reach=.9, rays=32, darkest=.8, smallest=0, stands=True, faces=True, pixels=30, lived=not PLAIN)


def bakery():
    """With two rooms below its steep roof."""
    wide, deep, high = 6.2, 5, SHOP + 2 * STOREY
    shop(0, wide, deep, "house2", "house3")
    body(0, wide, deep, SHOP, high, "house1", ARCHED)
    ledge(0, wide, deep, high, "house1")
    top(0, wide + .1, deep, high + .3, high + 2, "house3", 1.3, tone=(.42, .58))
    for k in (-1.4, 1.4):
        dormer(k, -deep / 2 - .1, high + .35, "house1", "house3")
    chimney(.2, .3, high + 1.6, "house2", 1.5)
    house("street_bakery.glb")


def corner():
    """With a round bay that ends in a pointed hat."""
    wide, deep, high, x, y = 6.4, 5, SHOP + 3 * STOREY, -2.5, -2.1
    shop(.6, wide - 1.2, deep, "house2", "house4")
    body(0, wide, deep, SHOP, high, "house2", TALL, rooms=4)
    ledge(0, wide, deep, high, "house2")
    top(0, wide, deep, high + .3, high + 2.1, "house3", .9, tone=(.42, .58))
    skylights((.4, 2), deep, high + .3, high + 2.1, .9)
    points = [(x + 1.35 * math.cos(a), y + 1.35 * math.sin(a)) for a in (math.pi * (.9 + k * .2) for k in range(7))]
    for p, q in zip(points, points[1:]):
        wall(p, q, 0, high + .9 - 3 * STOREY, "house2", (.4, .5))
        wall(p, q, high + .9 - 3 * STOREY, high + .9, "house2", (.5, .62), SLIM)
    cone(x, y, 1.6, high + .9, high + 1.2, "house2", 1.6, tone=(.72, .76))
    cone(x, y, 1.75, high + 1.2, high + 4.6, "house3")
    ball(.24, (x, y, high + 4.7), "gold", 1, soft=True)
    house("street_corner.glb")


def cinema():
    """The street's accent: a front in steps, and a canopy with lights."""
    wide, deep, high = 8, 5.4, SHOP + 2 * STOREY
    body(0, wide, deep, 0, SHOP, "house4", tone=(.36, .44))
    body(0, wide, deep, SHOP, high, "house4", SLIM)
    ledge(0, wide, deep, high, "house4")
    y = -deep / 2
    for half, foot, head, out in ((2.6, 0, high + 1, .3), (1.7, 0, high + 1.9, .6)):
        for a, b, p, q in ((-half, half, y - out, y - out), (-half, -half, y + .6, y - out), (half, half, y - out, y + .6)):
            flat([(a, p, foot), (b, q, foot), (b, q, head), (a, p, head)], "house4", shade=(.5, .66))
        flat([(-half, y - out, head), (half, y - out, head), (half, y + .6, head), (-half, y + .6, head)], "house4", shade=(.76, .76))
    for x in (-1, 0, 1):  # tall bands of light between the steps
        flat([(x + i, y - .63, z) for i, z in ((-.2, 3.5), (.2, 3.5), (.2, high + 1.2), (-.2, high + 1.2))], "windowLit", shade=(.5, .6), **GLOWS)
    for a, b, p, q in ((-3.2, 3.2, y - 1.9, y - 1.9), (-3.2, -3.2, y, y - 1.9), (3.2, 3.2, y - 1.9, y)):
        flat([(a, p, 2.2), (b, q, 2.2), (b, q, 3.2), (a, p, 3.2)], "cream", shade=(.5, .56), **GLOWS)
    flat([(-3.2, y - 1.9, 3.2), (3.2, y - 1.9, 3.2), (3.2, y, 3.2), (-3.2, y, 3.2)], "house3", shade=(.6, .6))
    for x, half in ((-1.7, .75), (.1, .6), (1.8, .8)):  # what is on
        flat([(x + i, y - 1.93, z) for i, z in ((-half, 2.5), (half, 2.5), (half, 2.9), (-half, 2.9))], "house3", shade=(.4, .4))
    flat([(-2.4, y - .62, 0), (2.4, y - .62, 0), (2.4, y - .62, 1.9), (-2.4, y - .62, 1.9)], "windowLit", shade=(.4, .5), **GLOWS)
    house("street_cinema.glb")


def flats():
    """The highest of them, with a bay that stands out, and a water tank."""
    wide, deep, high = 5.6, 5, SHOP + 4 * STOREY
    shop(0, wide, deep, "house1", "house2")
    body(0, wide, deep, SHOP, high, "house1")
    wall((-wide / 2, -deep / 2 - .01), (-wide / 2 + 3.2, -deep / 2 - .01), SHOP, high, "house1", (.42, .54), WIDE, 2)
    if not PLAIN:  # beside a river, it is a large wall
        wall((-wide / 2 - .01, deep / 2), (-wide / 2 - .01, -deep / 2), SHOP, high, "house1", (.42, .54), TALL, 3)
    body(1.55, 1.9, deep + .9, SHOP + .5, high - .7, "house2", LARGE, (.5, .6), rooms=1)
    top(1.55, 2.1, deep + 1.1, high - .7, high - .1, "house3", .1, tone=(.5, .64))
    ledge(0, wide, deep, high, "house1", lid=.36)
    tank(.9, 0, high + .3)
    chimney(-1.7, -.4, high + .2, "house1")
    house("street_flats.glb")


def gabled():
    """Narrow, with a round window below its ridge. It is always dark, or players would take it for a coin."""
    wide, deep, high = 4.7, 5, SHOP + 2 * STOREY
    shop(0, wide, deep, "house1", "house3")
    body(0, wide, deep, SHOP, high, "house2", TALL)
    gable(0, wide, deep, high, high + 3.6, "house2", "house3")
    for y in (-1.5, .3):
        skylight([(x, k, high + 3.75 + 3.6 / (wide / 2) * x) for x, k in ((-1.7, y + 1), (-1.7, y), (-.8, y), (-.8, y + 1))])
    cat(0, -1.2, high + 3.6)
    sides = 12 if PLAIN else 10
    for r, out, colour, tone in ((.72, .03, "house2", .85), (.54, .06, "house3", .2)):
        flat([(r * math.cos(a), -deep / 2 - out, high + 1.15 + r * math.sin(a)) for a in (2 * math.pi * k / sides for k in range(sides))], colour, shade=(tone, tone))
    chimney(1.3, .6, high + 1, "house1", 2)
    house("street_gabled.glb")


def parlour():
    """Low, so that one sees the sky, with parasols on its roof."""
    wide, deep, high = 6, 5, SHOP + STOREY
    shop(0, wide, deep, "house2", "house4")
    body(0, wide, deep, SHOP, high, "house2", LARGE)
    ledge(0, wide, deep, high, "house2", out=.35, high=.4, lid=.56)
    parasol(-1.5, -.6, high + .4, "house3")
    parasol(1.4, -.9, high + .4, "house4")
    garden(0, -deep / 2 - .1, 3.4, high + .4)
    house("street_parlour.glb")


def hotel():
    """Wide, with a dome above its middle."""
    wide, deep, high = 7.6, 5, SHOP + 3 * STOREY
    body(0, wide, deep, 0, SHOP, "house1", tone=(.36, .46))
    for x in (-2.6, 0, 2.6):
        corners = (-.8, .2), (.8, .2), (.8, 1.3), (.45, 1.75), (-.45, 1.75), (-.8, 1.3)
        flat([(x + i, -deep / 2 - .03, z) for i, z in corners], "windowLit", shade=(.4, .5), **GLOWS)
    ledge(0, wide, deep, SHOP - .2, "house1", out=.15, high=.25)
    body(0, wide, deep, SHOP, high, "house1")
    for s in (-1, 1):
        a, b = sorted((s * wide / 2, s * (wide / 2 - 2.6)))
        wall((a, -deep / 2 - .01), (b, -deep / 2 - .01), SHOP, high, "house1", (.42, .54), TALL, 2)
    body(0, 2, deep + .5, SHOP, high, "house1", ARCHED, (.5, .62), rooms=1)
    ledge(0, wide, deep, high, "house1", out=.35, high=.4)
    top(0, wide, deep, high + .4, high + 1.2, "house3", .5, tone=(.42, .56))
    y = -.7
    cone(0, y, 1.5, high + .8, high + 2.3, "house1", 1.5, tone=(.56, .66))
    for r, low, r2, up in ((1.75, 2.3, 1.62, 3), (1.62, 3, 1.2, 3.75), (1.2, 3.75, .5, 4.25), (.5, 4.25, 0, 4.4)):
        cone(0, y, r, high + low, high + up, "house3", r2, tone=(.36 + low * .07, .36 + up * .07))
    cone(0, y, .12, high + 4.3, high + 5.4, "gold", 0, 5)
    house("street_hotel.glb")


def cafe():
    """With a flat roof that has steep sides."""
    wide, deep, high = 5.6, 5, SHOP + 2 * STOREY
    shop(0, wide, deep, "house2", "house1")
    body(0, wide, deep, SHOP, high, "house2", WIDE, rooms=3)
    ledge(0, wide, deep, high, "house2", out=.35, high=.4, lid=.56)
    top(0, wide - .4, deep - .4, high + .4, high + 2.1, "house3", .7, tone=(.42, .58))
    dormer(0, -deep / 2 + .1, high + .45, "house2", "house3")
    chimney(1.6, 0, high + 1.4, "house1", 1.6)
    house("street_cafe.glb")


def station():
    """The firemen's, with wide gates and a tower for their hoses."""
    wide, deep, high, x = 7, 5, SHOP + STOREY + .6, 2.3
    body(0, wide, deep, 0, high, "house1", tone=(.4, .54))
    for k in (-2.4, -.2):
        flat([(k + i, -deep / 2 - .03, z) for i, z in ((-.9, 0), (.9, 0), (.9, 1.5), (.5, 2), (-.5, 2), (-.9, 1.5))], "house3", shade=(.34, .5))
        flat([(k + i, -deep / 2 - .05, z) for i, z in ((-.7, 1), (.7, 1), (.7, 1.5), (-.7, 1.5))], "windowLit", shade=(.4, .5), **GLOWS)
    wall((-3.3, -deep / 2 - .02), (.9, -deep / 2 - .02), SHOP + .4, high, "house1", (.5, .54), WIDE, 2)
    wall((-wide / 2 - .01, deep / 2), (-wide / 2 - .01, -deep / 2), SHOP + .4, high, "house1", (.5, .54), WIDE, 3)
    ledge(0, wide, deep, high, "house1")
    top(-1.1, wide - 2.2, deep, high + .3, high + 1.7, "house3", 1.1, tone=(.42, .58))
    skylights((-2, -.4), deep, high + .3, high + 1.7, 1.1)
    body(x, 2.3, 2.8, 0, high + 4, "house2", SLIM, (.46, .6), rooms=1)
    for o in list(bpy.context.scene.objects)[-3:]:
        o.location.y = -1.5
    for low, up, wider, own, inset in ((4, 4.35, 2.9, "house2", 0), (4.35, 6.2, 2.7, "house3", 1.32)):
        top(x, wider, wider, high + low, high + up, own, inset, (.46, .7))
        for o in list(bpy.context.scene.objects)[-4 if inset < 1 else -3:]:
            o.location.y = -1.5
    house("street_station.glb")


def pretzel():
    arm = (.5, -.7), (.13, -.05), (-.13, .35), (-.5, .82), (-.98, .72), (-1.2, .15), (-.85, -.55)
    way = [*arm, (0, -.9), *((-x, z) for x, z in reversed(arm))]
    places = [(1.5 * x, -.016 * k, 1.6 + 1.5 * z) for k, (x, z) in enumerate(way)]
    for half in (places[:8], places[7:]) if PLAIN else (curved(places, 2),):  # a plain sister leaves out every other place of a longer way
        tube(half, .29, "plank", 5, shade=(.4, .66))
    for x, z in ((-1.2, .15), (-.85, -.55), (0, -.9), (.85, -.55), (1.2, .15), (-.74, .84), (.74, .84)):  # salt
        flat([(1.5 * x + i, -.5, 1.6 + 1.5 * z + k) for i, k in ((-.1, 0), (0, -.1), (.1, 0), (0, .1))], "cream", shade=(.6, .6))
    house("sign_pretzel.glb")


def popcorn():
    cone(0, 0, .75, 0, 1.6, "cream", 1.15, 8, (.5, .6))
    for k in range(4):
        a, b = (math.pi * (1 + (2 * k + i) / 8) for i in (0, 1))
        corners = (a, .78, 0), (b, .78, 0), (b, 1.18, 1.6), (a, 1.18, 1.6)
        flat([(r * math.cos(c), r * math.sin(c), z) for c, r, z in corners], "house3", shade=(.5, .6))
    for x, z, r in ((-.65, .1, .5), (.6, .1, .52), (0, .4, .62), (-.05, -.1, .5)):
        ball(r, (x, -.1 - .2 * (z < 0), 1.75 + z), "cream", 1 if r < .6 else 2, soft=True, shade=(.45, .8))
    house("sign_popcorn.glb")


def ice():
    cone(0, 0, .25, 0, 2.3, "plank", 1.05, 10, (.4, .6))
    for x, z, r, colour in ((0, 2.6, 1.2, "cream"), (.1, 3.75, .92, "house4")):
        ball(r, (x, 0, z), colour, 2, soft=True, scale=(1, 1, .86), shade=(.34, .74))
    house("sign_ice.glb")


def cup():
    cone(0, 0, .7, 0, .25, "cream", 1.75, tone=(.4, .7))
    cone(-.1, 0, .6, .2, .8, "cream", 1.15, tone=(.34, .5))
    cone(-.1, 0, 1.15, .8, 1.9, "cream", 1.3, tone=(.5, .66))
    cone(-.1, 0, 1.2, 1.2, 1.5, "house3", 1.24, tone=(.56, .6))
    disc(-.1, 0, 1.26, 1.84, "bark")
    ring(.42, .13, (1.35, 0, 1.2), "cream", "y", 9, 5, arc=(-math.pi / 2, math.pi / 2), shade=(.44, .64))
    house("sign_cup.glb")


def cupcake():
    for k in range(5, 13):  # none of those at its back
        a, b = (2 * math.pi * (k + i) / 12 for i in (0, 1))
        corners = (a, .95, 0), (b, .95, 0), (b, 1.4, 1.5), (a, 1.4, 1.5)
        flat([(r * math.cos(c), r * math.sin(c), z) for c, r, z in corners], "cream" if k % 2 else "house4", shade=(.46, .58))
    for r, z in ((1.6, 1.8), (1.2, 2.6), (.75, 3.3)):
        ball(r, (0, 0, z), "pink", 2, soft=True, scale=(1, 1, .5), shade=(.4, .76))
    ball(.42, (0, 0, 3.9), "red", 1, soft=True)
    house("sign_cupcake.glb")


def cherries():
    for x, z, lean in ((-1, 1.05, .5), (1.1, 1.2, -.55)):
        ball(1.1, (x, 0, z), "red", 2, soft=True, shade=(.36, .72))
        tube([(x, 0, z + .9), (x + .3 * lean, 0, z + 1.8), (0, 0, 3.9)], .1, "wood", 4, shade=(.5, .6))
    ball(.8, (.8, 0, 3.9), "leaf", 1, soft=True, scale=(1, .5, .45), shade=(.44, .7))
    house("sign_cherries.glb")


def terrace(name, *houses):
    """Houses wall to wall: each as its place, width, height, colour, windows and roof."""
    deep, before, end = 6, -CELLAR, None
    for x, wide, floors, colour, style, roof in houses:
        high = floors * STOREY + .6
        if PLAIN:  # of its sides only what stands out above the neighbour
            left, right, near, far = x - wide / 2 if end is None else end, x + wide / 2, -deep / 2, deep / 2
            flat([(left, near, -CELLAR), (right, near, -CELLAR), (right, near, high), (left, near, high)], colour, shade=(.42, .54))
            plain_windows(Vector((left, near)), Vector((right, near)), .6, STOREY, max(2, round(wide / ROOM) - 1), floors, colour, style)
            if high > before:
                flat([(left, far, before), (left, near, before), (left, near, high), (left, far, high)], colour, shade=(.42, .54))
            before, end = high, right
        else:
            body(x, wide, deep, 0, .6, colour, tone=(.3, .34))
            body(x, wide, deep, .6, high, colour, style)
        if roof == "gable":
            gable(x, wide, deep, high, high + wide * .55, colour, "house3")
        else:
            ledge(x, wide, deep, high, colour, out=.2, lid=.4)
        if roof == "steep":
            top(x, wide, deep, high + .3, high + 2.2, "house3", 1.2, tone=(.42, .58))
        if roof == "tank":
            tank(x + wide * .15, 0, high + .3)
        if roof == "shed":
            top(x - wide * .3, wide * .3, 2.5, high + .3, high + 1.9, colour, tone=(.5, .62))
        if roof in ("shed", "flat"):
            washing(x + wide * .14, -1.6, 2.8, high + .3)
    house(name)


bakery()
corner()
cinema()
flats()
gabled()
parlour()
hotel()
cafe()
station()
pretzel()
popcorn()
ice()
cup()
cupcake()
cherries()
terrace("terrace_a.glb", (-4.9, 4.6, 4, "house1", TALL, "steep"), (0, 5.2, 5, "house2", WIDE, "tank"), (4.9, 4.6, 3, "house1", TALL, "gable"))
terrace("terrace_b.glb", (-3.6, 7, 4, "house2", WIDE, "shed"), (3.6, 7.2, 5, "house1", SLIM, "steep"))
terrace("terrace_c.glb", (-4.5, 5, 5, "house1", WIDE, "tank"), (.5, 5, 3, "house2", ARCHED, "gable"), (5, 4, 4, "house1", TALL, "flat"))
