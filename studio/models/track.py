# What stands on the forest's tracks: start, launcher, checkpoint, booster, loop, and the parts of a rope bridge.
# Depth d runs towards the viewer: the player drives at d = 3.9, the ghost at d = -3.9.
# blender -b -P make.py -- track <output folder>
from trackparts import *
from walls import at_ravine, earth_wall, DUSK_SHARE

polish(black=.05)  # weathered on wood and earth


def post(x, d, height, r=.2):
    rod(r, height, (x, -d, height / 2 - .3), "wood", "z", r2=r * .85, sides=12, bevel=.03, shade=(.25, .7))
    ball(r * 1.12, (x, -d, height - .28), "red", 2, scale=(1, 1, .6))


def arch(x, height, colours, r=.38):
    """A fat tube over both lanes, in rings of two colours."""
    near, far = EDGES
    path = [(x, -near, 0)]
    turns = 22
    for k in range(turns + 1):
        a = math.pi * k / turns
        path.append((x, -((near + far) / 2 + (near - far) / 2 * math.cos(a)), height * .62 + height * .38 * math.sin(a)))
    path.append((x, -far, 0))
    points = []  # evenly spaced, for rings of one length
    for p, q in zip(path, path[1:]):
        steps = max(1, round((Vector(q) - Vector(p)).length / .8))
        points += [Vector(p).lerp(Vector(q), i / steps) for i in range(steps)]
    points.append(Vector(path[-1]))
    sides = fewer(14, 8)

    def around(i):  # neighbours share it, so the rings meet without a gap
        along = (points[min(i + 1, len(points) - 1)] - points[max(i - 1, 0)]).normalized()
        across = along.cross(Vector((1, 0, 0)))
        return [points[i] + r * (math.cos(a) * Vector((1, 0, 0)) + math.sin(a) * across) for a in (2 * math.pi * k / sides for k in range(sides))]

    def rings(odd):
        def build(b):
            for i in range(len(points) - 1):
                if i % 2 == odd:
                    p, q = ([b.verts.new(place) for place in around(k)] for k in (i, i + 1))
                    for k in range(sides):
                        b.faces.new((p[k], q[k], q[(k + 1) % sides], p[(k + 1) % sides]))
            bmesh.ops.recalc_face_normals(b, faces=b.faces)
        return build

    for odd, colour in enumerate(colours):
        part(mesh(rings(odd)), colour, shade=(.35, .6))
    for d in EDGES:
        rod(r * 1.5, .35, (x, -d, .1), "wood", "z", bevel=.05)


def checkpoint():
    arch(.6, 7.6, ("red", "white"))
    chequers(0, 1.2, -5.4, 5.4, ridge=2.2)
    for d in EDGES:
        post(2.6, d, 5.2, .11)
        flag(2.7, d, 4.8, ("white", "black"))
    finish("checkpoint_forest.glb", reach=.8, darkest=.5)


def straw(x, d, z=0, turn=0):
    box((1.0, 1.9, .95), (x, -d, z + .46), "sand", .14, segments=2, turn=(0, 0, turn), shade=(.45, .72))
    for s in (-.5, .5):
        box((1.04, .07, .99), (x - s * math.sin(turn), -d + s * math.cos(turn), z + .46), "wood", 0, turn=(0, 0, turn))


def barrier():
    """Straw bales where the ground before the start ends for vehicles."""
    rnd = random.Random(4)
    for k in range(6):
        straw(-14, -5 + k * 2, 0, rnd.uniform(-.06, .06))


def lights(x=1, d=EDGES[1]):
    post(x, d, 5.4, .13)
    signal(x, d, 3.9)
    finish("lights_forest.glb", reach=.5, darkest=.5)


def startline():
    barrier()
    chequers(-.6, .6, -5.4, 5.4, ridge=2.2)
    for d in EDGES:
        post(-9.5, d, 4.6, .11)
        flag(-9.4, d, 4.2, ("leaf2", "white"))
    bunting(-9.5, 1, EDGES[1], 4.2)
    finish("startline_forest.glb", reach=.8, darkest=.5)


def launcher():
    barrier()
    chequers(-.6, .6, -5.4, 5.4, ridge=2.2)
    for lane in (LANE, -LANE):
        box((.35, 2.9, .95), (-8.4, -lane, .6), "hazard", .1, segments=3)  # low: behind it, at home, one sees the hills
        for s in (-.8, .8):
            rod(.12, 4.6, (-10.9, -lane + s, .6), "steel", "x", sides=10, bevel=.03)
    finish("launcher_forest.glb", reach=.8, darkest=.5)


def quarterloop():
    r = 8
    quarter_band(r)
    for y in (-1.3, 1.3):
        tube([(.25, y, -r - .3), (.25, y, -2.2)], .16, "wood", 8)
        tube([(.3, y, -r + .2), (2.2, y, -5.85)], .13, "wood", 8)
        tube([(.3, y, -5.2), (.95, y, -4.2)], .1, "wood", 8)
        tube([(2.6, y, -r - .3), (2.6, y, -6.2)], .13, "wood", 8)
    for x, z in ((.25, -5.2), (2.6, -7.1)):
        tube([(x, -1.75, z), (x, 1.75, z)], .1, "wood", 6)
    post(-.35, -1.95, 2.6, .1)
    flag(-.35, -1.95, 2.4, ("yellow", "white"), 1.2, .8)
    finish("quarterloop_forest.glb", reach=.8, darkest=.5)


def cliff():
    """The ground's end at a ravine, x = 0 is the last driven point: the same earth as on the front, and a roll of grass that is turned with the slope."""
    at_ravine(earth_wall, "soil", ((-.55, 4.55, .68, 6.2), (-4.8, 6, .8, 6)))
    finish("cliff_forest.glb", reach=.5, darkest=.6, stands=True, faces=True, sinks=("soil", "stone"), dusk=DUSK_SHARE["soil"])

    def roll(b):
        rows = []
        for i in range(31):
            d = -8.4 + (FRONT + 8.58) * i / 30
            drip = .34 + .2 * abs(math.sin(i * .62)) + .16 * abs(math.sin(i * 1.43 + 1))
            out = min(1, .25 + .3 * min(i, 30 - i))  # round ends
            rows.append([b.verts.new((x * out if x > 0 else x, -d, z * out - .05 * (1 - out))) for x, z in (
                (-.5, .03), (-.12, .045), (.14, -.02), (.3, -.17), (.31, -drip * .7), (.2, -drip), (.05, -drip * .9))])
        weave(b, rows, closed=False, inwards=True)
        for row in (rows[0], rows[-1]):
            b.faces.new(row)
        bmesh.ops.recalc_face_normals(b, faces=b.faces)
    part(mesh(roll), "grass", shade=(.3, .56))
    # Where it meets the grass of the front, it is drawn around the corner.
    ball(.62, (-.2, -FRONT + .26, -.27), "grass", 1 if PLAIN else 2, soft=True, scale=(1, .95, .62), shade=(.3, .56))
    finish("brink_forest.glb", reach=.6, darkest=.5)


def plank():
    """One unit of a rope bridge: boards, and the piece of rope beside them."""
    rnd = random.Random(8)
    for x, colour in ((-.25, "plank"), (.25, "wood")):
        box((.44, 3.3 + rnd.uniform(-.1, .1), .12), (x, 0, -.06), colour, .03, shade=(.4, .6), turn=(0, 0, rnd.uniform(-.02, .02)))
    for d, high in RAILS:
        tube([(-.53, -d, high), (.53, -d, high)], .05, "rope")
        tube([(-.53, -d, -.02), (.53, -d, -.02)], .05, "rope")
        tube([(0, -d, -.02), (0, -d, high)], .03, "rope", 4)
    finish("plank_forest.glb", reach=.6, darkest=.5)
    for d, high in RAILS:
        post(.2, d, high + .95, .17)
        for z in (high - .05, high + .05):
            ring(.19, .05, (.2, -d, z), "rope", "z", 14, 6)
    finish("post_forest.glb", reach=.6, darkest=.5)
    tube([(0, 1.62, 0), (1, 1.62, 0)], .05, "rope")  # from the far post to the first plank's: the game stretches it
    finish("rope_forest.glb", reach=.6, darkest=.5, smallest=0)


checkpoint()
lights()
startline()
launcher()
booster("forest")
loop("forest")
quarterloop()
cliff()
plank()
