# Who lives in the forest's hill: ledges with houses and gardens on the front of long climbs. The ground's front is at y = 0, and a ledge's
# floor at height 0.
# blender -b -P ledges.py -- <output folder>
import os, sys
sys.path.append(os.path.dirname(os.path.abspath(__file__)))
from kit import *

rnd = random.Random(7)


def ledge(width, out):
    """A balcony of earth with a rolled edge."""
    count, deep = 10 if PLAIN else 32, 2.3

    def edge(i):
        x = width * (i / count - .5)
        return x, out * max(1 - (2 * x / width) ** 2, 0) ** .42

    def band(section, colour, taper=0, **kw):
        def build(b):
            rows = []
            for i in range(count + 1):
                x, y = edge(i)
                rows.append([b.verts.new((x * max(1 + taper * (z + .2), .2), -far, z)) for far, z in section(i, y)])
            for p, q in zip(rows, rows[1:]):
                for k in range(len(p) - 1):
                    b.faces.new((p[k], p[k + 1], q[k + 1], q[k]))
        part(mesh(build), colour, **kw)

    def hang(i):
        return .34 + .2 * abs(math.sin(i * .69)) + .1 * abs(math.sin(i * 1.6))

    band(lambda i, y: ((-.1, .06), (y * .5, .08), (max(y - .2, 0), .05), (y, -.06), (y + .05, -.2), (y, -hang(i)), (max(y - .15, 0), -hang(i) * .95)),
        "grass", shade=(.34, .6))
    band(lambda i, y: ((max(y - .02, 0), -.25), (max(y - .04, 0), -hang(i + 7) - .2), (max(y - .2, 0), -hang(i + 7) - .16)), "leaf", shade=(.05, .45))
    band(lambda i, y: ((max(y - .12, 0), -.2), (y * .84, -deep * .36), (y * .5, -deep * .7), (-.05, -deep)), "soil", taper=.36, shade=(.2, .62))
    for _ in range(0 if PLAIN else 5):
        boulder(rnd.uniform(.16, .32), (rnd.uniform(-.36, .36) * width, -out * .62, -deep * rnd.uniform(.3, .6)), "stone", rnd.random(),
            points=9, segments=1, shade=(.3, .6))


def bloom(x, y, colour, high=.34):
    rod(.02, high, (x, -y, high / 2), "leaf", "z", sides=4, ends=False)
    ball(.09, (x, -y, high + .03), colour, 1, scale=(1, 1, .7))


def round_door(x, r=.62):
    rod(r + .16, .2, (x, -.02, r), "wood", "y", sides=20, bevel=.04, segments=1, shade=(.4, .65))
    rod(r, .26, (x, -.04, r), "pine", "y", sides=20, bevel=.04, segments=1, shade=(.4, .62))
    for s in (-.3, 0, .3):
        box((.03, .3, 1.7 * r * (1 - s * s) ** .5), (x + s * r, -.05, r), "dark", 0)
    ball(.07, (x + r * .6, -.2, r), "gold", 1)


def round_window(x, z, r=.36):
    rod(r + .11, .16, (x, -.02, z), "cream", "y", sides=16)
    rod(r, .2, (x, -.04, z), "windowLit", "y", sides=16)
    box((.05, .24, 2 * r), (x, -.05, z), "cream", 0)
    box((2 * r, .24, .05), (x, -.05, z), "cream", 0)


def lamp_post(x, y, high=1.2):
    rod(.045, high, (x, -y, high / 2), "dark", "z", sides=6, ends=False)
    rod(.13, .22, (x, -y, high + .08), "lamp", "z", sides=8)
    rod(.17, .1, (x, -y, high + .23), "dark", "z", r2=.03, sides=8)


def fence(x0, x1, y):
    count = max(2, round((x1 - x0) / .5))
    for k in range(count + 1):
        box((.1, .07, .5), (x0 + (x1 - x0) * k / count, -y, .25), "white", .02, segments=1)
    for z in (.18, .38):
        box((x1 - x0, .05, .07), ((x0 + x1) / 2, -y - .01, z), "white", 0)


def toadstool(x, y, high):
    rod(.2 * high, high, (x, -y, high / 2), "cream", "z", sides=8, ends=False)
    ball(.56 * high, (x, -y, high), "red", 2, scale=(1, 1, .62))


def rabbit(x, y):
    ball(.13, (x, -y, .5), "white", 2)
    ball(.17, (x, -y, .25), "white", 2, scale=(1, .8, 1.2))
    for s in (-.05, .05):
        ball(.04, (x + s, -y, .72), "white", 1, scale=(.8, .6, 2.6))


def home():
    """A front in the hill with turf for a roof."""
    ledge(6.4, 2.1)
    width, high = 5.3, 1.95
    front = [(width / 2 * math.copysign(abs(math.cos(a)) ** .6, math.cos(a)), high * abs(math.sin(a)) ** .6) for a in (math.pi * k / 16 for k in range(17))]
    slab([(-width / 2, -.1), *front[::-1], (width / 2, -.1)], .5, "house3", 0, y=.14, shade=(.26, .5))
    tube([(x * 1.04, -.1, z * 1.05) for x, z in front], .2, "grass", 8, shade=(.35, .7))
    tube([(x * .99, -.2, z * .97) for x, z in front], .09, "wood", 6, shade=(.4, .6))
    round_door(-.4)
    round_window(1.15, .85)
    round_window(-1.85, .8, .3)
    for k in range(4):
        box((.5, .34, .05), (-.4 + .07 * (k % 2), -.4 - k * .42, .08), "stone", .03, segments=1)
    lamp_post(.55, .55)
    fence(.9, 2.5, 1.35)
    for k in range(6):
        bloom(1 + k * .27, .85 + .12 * (k % 2), ("flowerA", "yellow", "flowerB")[k % 3])
    ball(.34, (-2.3, -.7, .25), "leaf", 2, rough=.2, soft=True, shade=(.2, .8))
    ball(.26, (-2.62, -.5, .18), "leaf2", 2, rough=.2, soft=True, shade=(.2, .8))
    tube([(1.9, -.06, 1.35), (1.9, -.1, 1.95)], .13, "brick", 8)
    finish("ledge_home.glb", reach=.7, darkest=.5, faces=True)


def mushroom():
    ledge(5, 2.3)
    rod(.5, 1.2, (0, -1, .6), "cream", "z", r2=.42, sides=14, bevel=.05, segments=1, shade=(.4, .65))
    ball(1.02, (0, -1, 1.2), "red", 3, scale=(1, 1, .62), shade=(.3, .68))
    for k in range(9):
        a, far = k * 2.4, .35 + .07 * k
        ball(.15, (far * math.cos(a), -1 + far * math.sin(a), 1.2 + .63 * (1 - far * far) ** .5), "white", 1, scale=(1, 1, .5))
    box((.36, .12, .62), (-.1, -1.47, .36), "wood", .05)
    rod(.14, .1, (.27, -1.42, .72), "windowLit", "y", sides=12)
    for x, high in ((-1.3, .5), (1.35, .62), (1.65, .36)):
        toadstool(x, .9, high)
    lamp_post(-.8, 1.5, .8)
    finish("ledge_mushroom.glb", reach=.7, darkest=.5, faces=True)


def garden():
    """Carrots, a beehive, and who eats the carrots."""
    ledge(5.6, 2.2)
    box((2.6, 1, .14), (-.6, -1.05, .1), "soil", .05, segments=1, shade=(.4, .6))
    for k in range(8):
        x, y = -1.6 + (k % 4) * .66, .8 + .5 * (k // 4)
        rod(.09, .12, (x, -y, .2), "hazard", "z", r2=.07, sides=8)
        for t in (-.3, 0, .3):
            rod(.035, .34, (x + t * .2, -y, .4), "leaf2", "z", r2=0, sides=4, ends=False, turn=(0, t, 0))
    rod(.3, .7, (1.5, -.9, .38), "sand", "z", r2=.2, sides=12, shade=(.4, .65))
    rod(.32, .05, (1.5, -.9, .3), "wood", "z", sides=12)
    rod(.2, .16, (1.5, -.9, .8), "wood", "z", r2=.03, sides=12)
    rod(.07, .06, (1.5, -1.2, .28), "black", "y", sides=8)
    round_window(.9, 1.1, .3)
    fence(-2.1, -.2, 1.72)
    rabbit(-2.1, .8)
    finish("ledge_garden.glb", reach=.7, darkest=.5, faces=True)


home()
mushroom()
garden()
