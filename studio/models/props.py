# Loose things that lie about on a track, and what they become when they are lit. What can roll has its middle as its origin, everything
# else its foot.
# blender -b -P make.py -- props <output folder>
from signals import *

DECK, DECK_HIGH, GATE = 5, 1, 2.6  # of a trailer
PLATE = 3.4  # of a mine


def gore(r, colour, middle, width, rows=14):
    """A piece of a ball's skin from pole to pole, as wide as said (in radians)."""
    rows, columns = 7 if PLAIN else rows, 3 if PLAIN else 5

    def build(b):
        def line(k):
            around = middle + (k / columns - .5) * width
            places = ((math.sin(down), math.cos(down)) for down in (k * math.pi / rows for k in range(1, rows)))
            return [b.verts.new((r * out * math.cos(around), -r * side, r * out * math.sin(around))) for out, side in places]
        near, far = b.verts.new((0, -r, 0)), b.verts.new((0, r, 0))
        lines = [line(k) for k in range(columns + 1)]
        for p, q in zip(lines, lines[1:]):
            b.faces.new((near, p[0], q[0]))
            b.faces.new((p[-1], far, q[-1]))
            for k in range(1, rows - 1):
                b.faces.new((p[k - 1], p[k], q[k], q[k - 1]))
        bmesh.ops.recalc_face_normals(b, faces=b.faces)
    part(mesh(build), colour, shade=(.36, .64), soft=True, turn=TILT)


TILT = .3, 0, .36  # of a ball: its panels meet beside the middle, so that one sees it roll


def beach_ball():
    """Panels of cloth, with piping between them and a button where they meet."""
    colours = pick(("leaf2", "cream", "hazard", "cream", "house3", "cream"), ("red", "cream", "hazard", "cream", "teal", "cream"),
        ("teal", "white", "hazard", "white", "house1", "white"))
    sixth = math.pi / 3
    for k, colour in enumerate(colours):
        gore(2, colour, k * sixth, sixth)
    if not PLAIN:
        turned = Euler(TILT).to_matrix()
        for k in range(3):
            way = turned @ Matrix.Rotation(-(k + .5) * sixth, 3, "Y") @ Matrix.Rotation(math.pi / 2, 3, "X")
            ring(1.985, .04, (0, 0, 0), pick("rope", "sand", "steel"), sides=36, tube=4, turn=way.to_euler())
        for s in (-1, 1):
            rod(.3, .1, turned @ Vector((0, s * 1.98, 0)), colours[0], "y", sides=14, bevel=.04, turn=(turned @ Matrix.Rotation(math.pi / 2, 3, "X")).to_euler())
    save("ball")


def log(name, r):
    """A pipe in the city."""
    def build():
        if pick(False, False, True):
            rod(r, WIDTH, (0, 0, 0), "teal", "y", sides=14, bevel=.03)
            rod(r * .7, WIDTH + .02, (0, 0, 0), "dark", "y", sides=12)
            for y in (-1.2, 0, 1.2):
                ring(r, .04, (0, y, 0), "steel", "y", 14, 5)
        else:
            rod(r, WIDTH, (0, 0, 0), "bark", "y", sides=12, bevel=.03, shade=(.4, .7))
            rod(r * .8, WIDTH + .04, (0, 0, 0), "plank", "y", sides=12, bevel=.01)
            rod(r * .4, WIDTH + .07, (0, 0, 0), "wood", "y", sides=10)
        save(name)
    return build


def tyre():
    ring(.48, .22, (0, 0, 0), "tyre", "y", 24, 10, scale=(1, 1.6, 1), shade=(.35, .65))
    for k in range(14):
        a = k * math.pi / 7
        box((.2, .58, .08), (.68 * math.cos(a), 0, .68 * math.sin(a)), "tyre", .02, segments=1, turn=(0, math.pi / 2 - a, 0))
    ring(.46, .05, (0, -.34, 0), "white", "y", 24, 5)
    save("tyre")


def kicker():
    """Its arrows point up the slope."""
    slab([(-1.3, 0), (1.3, 0), (1.3, 1)], WIDTH, pick("wood", "plank", "kerb"), .05, 2, shade=(.42, .64))
    rise = math.atan2(1, 2.6)
    slab([(-1.2, .04), (1.24, .98), (1.24, 1.03), (-1.2, .09)], WIDTH - .5, "dark", .01, 1, shade=(.45, .6))  # so that it isn't taken for ground
    for x in (-.6, .6):
        arrow(x, 0, .5 + x / 2.6 + .05, 1.12, "yellow", turn=-math.pi / 2)
        lay_on_slope(rise, x, .5 + x / 2.6 + .07)
    for s in (-1, 1):
        slab([(-1.3, 0), (1.32, 1), (1.32, 1.1), (-1.3, .1)], .26, "yellow", .04, y=s * (WIDTH / 2 - .12))
        slab([(-.5, .08), (.1, .08), (.1, .32)], .08, "yellow", .02, y=s * WIDTH / 2)
        slab([(.3, .08), (1.1, .08), (1.1, .72), (.3, .4)], .08, "yellow", .02, y=s * WIDTH / 2)
    save("kicker")


def lay_on_slope(rise, x, z):
    """The arrow that was built last, from upright onto the slope."""
    o = list(bpy.context.scene.objects)[-1]
    o.matrix_basis = Matrix.Translation((x, 0, z)) @ Matrix.Rotation(-rise, 4, "Y") @ Matrix.Rotation(math.pi / 2, 4, "X") \
        @ Matrix.Translation((-x, 0, -z)) @ o.matrix_basis


def platform(name, long):
    """Its top is at 0."""
    def build():
        floor(-long / 2, long / 2, thick=.4)
        rim(-long / 2, long / 2, gives_way=True)
        for x in (-long / 2 + .9, long / 2 - .9):
            for d in (-1.1, 1.1):
                pick(barrel, barrel, drum)(x, d)
        save(name)
    return build


def barrel(x, d):
    rod(.42, 1.3, (x, -d, -.78), "wood", "x", sides=12, bevel=.08)
    for k in (-.36, .36):
        ring(.42, .045, (x + k, -d, -.78), "iron", "x", 12, 5)


def drum(x, d):
    rod(.42, 1.3, (x, -d, -.78), "blue", "x", sides=12, bevel=.05)


# ------------------------------------------------------------------ trailers: driven over, so their load hangs on the far side
def trailer():
    chassis()
    box((3.4, .5, .5), (0, 2.0, .95), pick("plank", "iron", "teal"), .06)
    for k in range(5):
        pick(pumpkin, ore, parcel)(-1.3 + k * .65, 2.0, 1.35, k)
    save("trailer")


def showman():
    """Of a travelling fair: a striped awning over its counter."""
    chassis()
    box((4.2, .5, 1.1), (0, 2.0, 1.2), pick("cream", "cream", "white"), .08)
    for k in range(8):
        slab([(-.26, 0), (.26, 0), (.26, -.42), (0, -.56), (-.26, -.42)], .1, ("tail", "white")[k % 2], .02, at=(-1.82 + k * .52, 1.6, 2.1), turn=(.5, 0, 0))
    for k in range(4):
        ball(.1, (-1.5 + k, 1.55, 2.2), "lamp", 1)
    save("trailerb")


def chassis():
    floor(-DECK / 2, DECK / 2, DECK_HIGH, thick=.2)
    for s in (-1, 1):
        box((DECK, .14, .22), (0, s * (WIDTH / 2 - .1), DECK_HIGH - .14), pick("leaf", "rock", "teal"), .04)
        box((.5, .3, .4), (0, s * 1.2, .62), "iron", .04)


def gate():
    """From its hinge to the left."""
    floor(-GATE, 0, 0, WIDTH, .12)
    for s in (-1, 1):
        box((GATE, .12, .14), (-GATE / 2, s * (WIDTH / 2 - .1), -.04), "yellow", .03)
    save("trailergate")


def wheels():
    for s in (-1, 1):
        rod(.4, .3, (0, s * 1.35, 0), "tyre", "y", sides=18, bevel=.08)
        rod(.2, .34, (0, s * 1.35, 0), "white", "y", sides=12, bevel=.03)
        box((.08, .36, .34), (0, s * 1.35, 0), "steel", 0)
    save("trailerwheels")


def pumpkin(x, y, z, k):
    ball(.34, (x, y, z), "hazard", 2, scale=(1.1, 1, .85), shade=(.35, .6))
    rod(.05, .18, (x, y, z + .32), "leaf", "z", sides=5)


def ore(x, y, z, k):
    boulder(.38, (x, y, z), ("rock2", "gold", "rock")[k % 3], k, points=10, segments=1)


def parcel(x, y, z, k):
    box((.56, .5, .5), (x, y, z + .06 * (k % 2)), ("plank", "sand")[k % 2], .05, turn=(0, 0, .1 * k))


# ------------------------------------------------------------------ bombs: one burns, one only throws
def fire_bomb(lit):
    def build():
        before = built()
        rod(.55, 1.05, (0, 0, 0), "tail" if lit else "red", "z", sides=18, bevel=.07, shade=(.4, .6))
        for z in (-.42, .42):
            ring(.56, .05, (0, 0, z), "dark", "z", 18, 6)
        eyes(0, .5, .05, .5, "awake" if lit else "asleep", "black")
        fuse(lit, .52)
        place(before, size=1.08)
        save("bombfire" + lit, smallest=.004)
    return build


def shock_bomb(lit):
    def build():
        before = built()
        ball(.55, (0, 0, 0), "purple", 3, shade=(.4, .66))
        rod(.24, .2, (0, 0, .54), "gold", "z", sides=12, bevel=.04)
        for k in range(3):
            slab([(-.16, -.06), (0, .1), (.16, -.06), (.16, .02), (0, .18), (-.16, .02)], .05, "white", 0, at=(0, -.53 + .03 * abs(k - 1), -.24 + .18 * k))
        fuse(lit, .6)
        place(before, size=1.08)
        save("bombwave" + lit, smallest=.004)
    return build


def fuse(lit, z):
    tube([(0, 0, z), (.05, 0, z + .2), (.18, 0, z + .32), (.34, 0, z + .3)], .05, "rope", 5)
    if lit:
        ball(.18, (.38, 0, z + .34), "lamp", 2, .4)


# ------------------------------------------------------------------ the fan stands between the lanes and blows to the left
def fan():
    for x in (-.35, .45):
        ring(1.95, .1, (x, 0, 2.2), pick("plank", "cream", "teal"), "x", 24, 6)
    for k in range(6):
        a = (k + .5) * math.pi / 3
        shaft((-.35, 1.95 * math.cos(a), 2.2 + 1.95 * math.sin(a)), (.45, 1.95 * math.cos(a), 2.2 + 1.95 * math.sin(a)), .07, "steel", 5, bevel=0)
    for s in (-1, 1):
        beam((0, s * 1.2, 0), (0, s * 1.5, .9), .16)
    box((1.6, 3.2, .3), (0, 0, .1), pick("bark", "iron", "iron"), .08)
    rod(.42, 1, (.5, 0, 2.2), "dark", "x", sides=14, bevel=.08)
    box((.12, 3.8, .12), (.55, 0, 2.2), "steel", 0)
    eyes(.05, 2.12, 2.2, .42, "calm", "")
    save("fan")


def ground_fan():
    """It lies between the lanes and blows upwards: a tub with a face, open at the top. Its blades are those of the other."""
    colour, staves = pick("wood", "red", "teal"), 20
    for k in range(staves):
        a = 2 * math.pi * (k + .5) / staves
        box((.2, 2 * 2 * math.sin(math.pi / staves) - .02, 1.5), (2 * math.cos(a), 2 * math.sin(a), -.02), colour, .04, segments=1, turn=(0, 0, a), shade=(.36, .62))
    ring(2.02, .17, (0, 0, .74), "cream", "z", 36, 8, shade=(.45, .62))
    ring(2.06, .09, (0, 0, -.1), pick("bark", "iron", "iron"), "z", 36, 6)
    rod(1.92, .1, (0, 0, .1), "dark", "z", sides=30)
    rod(.42, .5, (0, 0, .25), "iron", "z", sides=14, bevel=.06)
    eyes(0, 2.1, .26, .62, "calm", "")
    save("groundfan")


def blades():
    for k in range(4):
        before = built()
        slab([(-.3, .25), (.12, .2), (.34, 1.65), (-.1, 1.75)], .06, ("white", pick("leaf2", "hazard", "hazard"))[k % 2], .02,
            turn=(0, 0, math.pi / 2 - .5), shade=(.5, .6))
        for o in built() - before:
            o.matrix_basis = Matrix.Rotation(k * math.pi / 2, 4, "X") @ o.matrix_basis
    ball(.3, (-.1, 0, 0), "gold", 2)
    save("fanblades")


def gust():
    """What the wind carries along: a leaf, a ball of dry twigs, a sheet of paper."""
    def leaf(b):
        for side in (1, -1):
            tail, left, tip, right = (b.verts.new((x, y, z + side * .004)) for x, y, z in ((-.5, 0, 0), (-.1, .32, .14), (.5, 0, 0), (-.1, -.32, .14)))
            for corners in ((tail, right, tip), (tail, tip, left)):
                b.faces.new(corners[::side])

    def paper(b):
        rows = [[(x, y, .1 * math.sin(3 * x + y)) for y in (-.36, .36)] for x in (-.5, -.17, .17, .5)]
        for side in (1, -1):
            sheet = [[b.verts.new((x, y, z + side * .004)) for x, y, z in row] for row in rows]
            for before, after in zip(sheet, sheet[1:]):
                b.faces.new((before[0], after[0], after[1], before[1])[::side])

    if pick(False, True, False):
        for k in range(5):
            ring(.4, .035, (0, 0, 0), ("sand", "wood")[k % 2], "y", 9, 4, turn=(k * 1.1, k * .5, k * 2.1))
    else:
        part(mesh(pick(leaf, leaf, paper)), pick("leaf2", "leaf2", "white"), shade=(.45, .65))
    save("gust", smallest=0)


# ------------------------------------------------------------------ a mine on a spring, and birds that it startles
def mine():
    """The lid's origin is its hinge line's middle; it is pressed flat until it springs."""
    box((PLATE, 2.6, .14), (0, 0, .05), "purple", .05, shade=(.42, .64))
    for x in (-.5, .5):
        arrow(x, 0, .13, .8, "white", turn=math.pi)
        o = list(bpy.context.scene.objects)[-1]
        o.matrix_basis = Matrix.Translation((x, 0, .13)) @ Matrix.Rotation(math.pi / 2, 4, "X") @ Matrix.Translation((-x, 0, -.13)) @ o.matrix_basis
    save("mine")


def coil():
    """One high; the game stretches it up to the lid."""
    tube([(.55 * math.cos(a), .55 * math.sin(a), a / (8 * math.pi)) for a in (k * math.pi / 6 for k in range(49))], .06, "yellow", 6)
    save("minecoil")


def bed():
    """In the road, and seen once the lid is up."""
    box((PLATE + .3, 2.9, .08), (0, 0, .01), "iron", .03)
    save("minebed")


def bird():
    colour = pick("blue", "dark", "kerb")
    ball(.24, (0, 0, 0), colour, 2, scale=(1.5, 1, 1), shade=(.4, .65))
    ball(.16, (.34, 0, .16), colour, 2)
    slab([(0, -.05), (.16, 0), (0, .05)], .06, "hazard", 0, at=(.48, 0, .14))
    for s in (-1, 1):
        slab([(-.2, 0), (.16, 0), (-.1, .75)], .04, "white", .01, at=(0, s * .16, .08), turn=(-s * 1.0, 0, 0))
    save("bird", smallest=.004)


in_each_world(beach_ball, log("log", .25), log("logb", .35), tyre, kicker, platform("platform", 15), platform("platformb", 10),
    platform("platformc", 5), trailer, showman, gate, wheels, fire_bomb(""), fire_bomb("lit"), shock_bomb(""), shock_bomb("lit"),
    fan, ground_fan, blades, gust, mine, coil, bed, bird)
