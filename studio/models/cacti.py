# The canyon's cacti: each kind grows in its own way, and all have round ribs. canyon.py and wayside.py plant them.
from kit import *

ROUND = 150  # for finish: no edge of a cactus is sharp


def ribbed(way, colour="cactus", ribs=7, tones=(.34, .68), depth=.2):
    """A stem along (x, y, z, radius) that bends only to its sides, and ends in a dome. Its ribs are lighter than the grooves between them."""
    x, y, z, r = way[-1]
    before = way[-2]
    end = Vector((x - before[0], 0, z - before[2])).normalized()
    if PLAIN:
        way = way[:1] + way[2:-1][:1] * (len(way) > 3) + way[-1:]
    domes = ((.7, .7),) if PLAIN else ((.42, .88), (.78, .55))
    way = [*way, *((x + end.x * r * up, y, z + end.z * r * up, r * wide) for up, wide in domes)]
    sides = fewer(ribs, 5, .7) if PLAIN else 2 * ribs
    low, span = min(p[2] for p in way), max(p[2] for p in way) - min(p[2] for p in way)

    def build(b):
        tone = b.verts.layers.float.new("tone")
        rows = []
        for i, (x, y, z, r) in enumerate(way):
            a, c = way[max(i - 1, 0)], way[min(i + 1, len(way) - 1)]
            along = Vector((c[0] - a[0], 0, c[2] - a[2])).normalized()
            row = []
            for k in range(sides):
                turn, is_groove = 2 * math.pi * k / sides, not PLAIN and k % 2
                out = r * (1 - depth * is_groove)
                v = b.verts.new((x + out * math.cos(turn) * along.z, y + out * math.sin(turn), z - out * math.cos(turn) * along.x))
                v[tone] = tones[0] + (tones[1] - tones[0]) * (z - low) / span + (0 if PLAIN else -.27 if is_groove else .13)
                row.append(v)
            rows.append(row)
        weave(b, rows)
        tip = b.verts.new((x + end.x * r, y, z + end.z * r))
        tip[tone] = tones[1]
        for k in range(sides):
            b.faces.new((rows[-1][k - 1], rows[-1][k], tip))
        bmesh.ops.recalc_face_normals(b, faces=b.faces)
    return part(mesh(build), colour)


def bloom(x, y, z, r, colour="flowerA"):
    """An open cup with a yellow heart."""
    if PLAIN:
        bud(r, (x, y, z), colour)
        return
    rod(r * .3, r * .9, (x, y, z + r * .1), colour, "z", r2=r * 1.05, sides=7, shade=(.4, .7))
    rod(r * .5, r * .4, (x, y, z + r * .6), "yellow", "z", r2=r * .2, sides=5)


def saguaro(x, y, high, arms=(), z=-.3, r=None, flower="flowerA", ribs=7):
    """arms: (side, height of the elbow, height of the tip), as shares of its height."""
    r = r or .1 * high ** .8
    ribbed([(x, y, z, r * .86), (x, y, z + high * .3, r), (x, y, z + high * .7, r * 1.04), (x, y, z + high, r * .86)], ribs=ribs)
    if flower:
        bloom(x, y, z + high + r * .85, r * .62, flower)
    for side, elbow, tip in arms:
        far, low, arm = x + side * r * 2.5, z + high * elbow, r * .62
        ribbed([(x + side * r * .5, y, low, arm * .8), (x + side * r * 1.7, y, low + r * .1, arm * .95), (far - side * r * .1, y, low + r * .75, arm),
            (far, y, low + r * 1.7, arm), (far, y, z + high * tip, arm * .88)], ribs=fewer(ribs - 1, 5, .7) if PLAIN else 6, tones=(.36, .68))
        if flower:
            bloom(far, y, z + high * tip + arm * .85, arm * .6, flower)


def barrel(x, y, r, flower="yellow", z=-.12, ribs=9):
    """As round as a ball, with a wreath of flowers on its head."""
    ribbed([(x, y, z, r * .7), (x, y, z + r * .5, r), (x, y, z + r * 1.05, r * .97)], ribs=ribs, tones=(.28, .7), depth=.2)
    if PLAIN:
        bud(r * .42, (x, y, z + r * 1.9), flower)
        return
    for k in range(4):
        a = 2 * math.pi * (k + .5) / 4
        rod(r * .14, r * .3, (x + r * .36 * math.cos(a), y + r * .36 * math.sin(a), z + r * 1.92), flower, "z", r2=r * .26, sides=5, shade=(.5, .75))


def pads(x, y, size, leaves, fruit="flowerA"):
    """Flat ears that grow on one another. leaves: (to the side, height, size, lean)."""
    for k, (out, up, big, lean) in enumerate(leaves[:3] if PLAIN else leaves):
        at = x + out * size, y + (k % 2) * .1 * size, up * size
        ball(big * size, at, "leaf2" if k % 3 == 2 else "cactus", 2, scale=(.86, .36, 1.12), turn=(0, lean, (k % 3 - 1) * .3), shade=(.36, .74))
        if k and not PLAIN:
            for t in (-.5, .15, .7):
                a = lean + t
                rod(.08 * size, .2 * size, (at[0] + big * size * 1.06 * math.sin(a), at[1], at[2] + big * size * 1.14 * math.cos(a)), fruit, "z", r2=.13 * size, sides=5, turn=(0, a, 0))


def organ(x, y, size, pipes, flower=None):
    """Pipes from one root: (to the side, backwards, height)."""
    for out, back, high in pipes:
        r = .17 * size
        foot, top = x + out * .35 * size, x + out * size
        ribbed([(foot, y + back * size, -.25 * size, r * .8), (top, y + back * size, .3 * size, r), (top, y + back * size, high * size, r * .9)], ribs=6, tones=(.26, .68))
        if flower:
            bloom(top, y + back * size, high * size + r * .8, r * .7, flower)
