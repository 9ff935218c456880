# What one drives past between two sights in the canyon, close to the road: rocks that rain has carved, and what grows there.
# blender -b -P make.py -- byroad <output folder>
from kit import *


def leaves(r, at, colour, seed=0, scale=(1, 1, .9)):
    ball(r, at, colour, 2, rough=.22, seed=seed, soft=True, scale=scale, shade=(.1, .85))


def blossoms(x, y, r, colour, count=9, seed=0):
    """A bush in flower."""
    leaves(r, (x, y, .45 * r), "grass2", seed, (1.25, .9, .85))
    for k in range(0, count, 2 if PLAIN else 1):
        a, up = 2.4 * k, .25 + .75 * (k + .5) / count
        out = (1 - (up - .25) ** 2) ** .5
        bud(r * .2, (x + 1.15 * r * out * math.cos(a), y - abs(.85 * r * out * math.sin(a)), (.3 + .9 * up) * r), colour)


def strata(x, y, foot, parts, seed):
    """A pillar of soft and hard rock: what is soft has worn away more, but still carries the rest. parts: (radius, height, the place in the mountains' colours)."""
    low = foot
    for k, (r, high, tone) in enumerate(parts):
        cobble(r, (x + .12 * r * math.sin(seed + 2 * k), y, foot + high / 2), "mesaCanyon", seed + k, scale=(.86, 1.05, .9 * high / r), shade=(tone, tone))
        foot += .9 * high
    core = .62 * min(r for r, _, _ in parts)
    rod(core, foot - low, (x, y, (foot + low) / 2), "mesaCanyon", "z", sides=9, ends=False, shade=(.5, .5))


def hoodoos():
    """A family, each with its hat."""
    strata(-.4, 0, -.3, ((1.5, 1.6, .3), (1.1, 1.3, .5), (1.15, 1.3, .3), (.8, 1.1, .5), (1.45, 1.1, .3)), 1)
    strata(2.7, -.3, -.3, ((1.2, 1.3, .3), (.85, 1.1, .5), (.75, .9, .3), (1.15, .9, .5)), 4)
    strata(-3.1, -.5, -.3, ((1, 1.1, .5), (.7, .8, .3), (.95, .7, .5)), 7)
    cobble(.7, (4.7, -1, .2), "mesaCanyon", 3, shade=(.3, .3))
    blossoms(1.1, -1.6, .6, "flowerA", seed=4)


def agave(x, y, size, is_small=False):
    """is_small: its plain sister has leaves of one face."""
    count, is_simple = 9 if PLAIN else 15, PLAIN and is_small
    for k in range(count):
        a, lean = 2.4 * k, .35 + .75 * (k / count)
        c, s = math.cos(a), math.sin(a)
        high, out = size * (1.25 - .55 * lean), size * lean * 1.05
        side = (-s * .16 * size, c * .16 * size)
        def build(b):
            foot = [b.verts.new((x + i * side[0], y + i * side[1], .05)) for i in (-1, 1)]
            belly = [b.verts.new((x + .5 * out * c + i * 1.2 * side[0], y + .5 * out * s + i * 1.2 * side[1], .6 * high)) for i in (-1, 1)]
            tip = b.verts.new((x + out * c, y + out * s, high))
            for face in ((*foot, tip),) if is_simple else ((foot[0], foot[1], belly[1], belly[0]), (belly[0], belly[1], tip)):
                b.faces.new(face)
                b.faces.new([b.verts.new(v.co) for v in reversed(face)])
        part(mesh(build), "cactus", shade=(.3, .85))


def prickly_pear(x, y, size):
    for dx, z, r, lean in ((0, .55, .62, 0), (-.5, 1.35, .5, -.4), (.5, 1.4, .54, .35), (-.85, 2.05, .36, -.6), (.75, 2.2, .4, .2), (.05, 1.75, .4, -.1)):
        ball(r * size, (x + dx * size, y, z * size), "cactus", 2, soft=True, scale=(.82, .3, 1.1), turn=(0, lean, 0), shade=(.3, .75))
        bud(.13 * size, (x + (dx + lean * r) * size, y - .05, (z + 1.08 * r) * size), "flowerA")


def garden():
    """What grows where a little rain stays: spikes, pads and balls between stones."""
    agave(-2.2, -.3, 1.7)
    prickly_pear(.6, .2, 1.35)
    agave(3.1, -.7, 1.1)
    for x, y, r in ((-.5, -1.2, .5), (-1.1, -1.5, .32), (1.9, -1.3, .4)):
        ball(r, (x, y, .75 * r), "cactus", 2, soft=True, shade=(.25, .7))
        bud(.3 * r, (x, y - .1, 1.75 * r), "crop")
    cobble(1, (-4.1, .2, .3), "sand", 2, shade=(.25, .6))
    cobble(.6, (4.5, .1, .2), "sand", 5, shade=(.25, .6))


def scrub():
    """Grows in every hollow beside the road."""
    agave(0, 0, .95, is_small=True)
    for x, y, r, colour in ((.85, -.25, .34, "cactus"), (-.9, -.1, .3, "rope"), (-.55, -.5, .2, "cactus")):
        ball(r, (x, y, .4 * r), colour, 1, soft=True, scale=(1.3, 1, .8), shade=(.3, .75))
    for k in range(3 if PLAIN else 7):
        lean = (k % 7 - 3) * .09
        flat([(1.4 + .05 * k, .1, 0), (1.52 + .05 * k, .1, 0), (1.45 + .05 * k + lean, .1, .62 + .1 * (k % 3))], "rope", shade=(.3, .8))
    cobble(.3, (-1.35, .2, .08), "sand", 2, shade=(.3, .6))


MODELS = {"hoodoos": hoodoos, "desertgarden": garden, "scrub": scrub}

if __name__ == "__main__":
    for name, make in MODELS.items():
        make()
        finish(f"{name}.glb", reach=1.1, floor=True, rays=30, darkest=.45, stands=True, pixels=45)
