# Who lives beside the track and behind it. Heads are models of their own, so that they can look up.
# blender -b -P make.py -- wildlife <output folder>
from backdrop import *


def cow(name, coat, patch):
    """It lies in the grass: standing, it would be as high as the heads of those who drive past."""
    hull([(-1.1, .5, .5, .6, 2.4), (-.9, .52, 1, .95, 2.8), (.2, .5, 1.1, 1, 2.8), (.8, .58, .9, .86, 2.6), (1, .62, .4, .5, 2.2)], coat, 14, shade=(.4, .62))
    for x, y, z, r in ((-.5, -.4, .75, .42), (.4, -.44, .5, .3), (-.1, .2, .9, .42)):
        ball(r, (x, y, z), patch, 2, soft=True, scale=(1.1, .6, .7))
    for x, out in ((.75, .35), (-.65, .3)):
        tube([(x, -.45, .18), (x + out, -.68, .14)], .14, coat, 6)
        ball(.16, (x + out + .08, -.7, .13), "dark", 1, soft=True)
    tube([(-1.08, -.1, .7), (-1.45, -.3, .4), (-1.75, -.35, .12)], .05, coat, 4)
    ball(.13, (-1.8, -.36, .12), patch, 1, soft=True)
    for o in bpy.context.scene.objects:
        o.location.z -= .17  # deep in the grass: without a shadow, it would seem to float
    finish(f"{name}.glb", smallest=.1, reach=.6, floor=True, darkest=.55, stands=True)
    tube([(-.15, 0, -.14), (.5, 0, .14)], .22, coat, 7)  # the head looks along x, as the cow does
    ball(.38, (.7, 0, .2), coat, 2, soft=True, scale=(1.15, .85, .9), shade=(.42, .6))
    ball(.29, (1.04, 0, .07), "pink", 2, soft=True, scale=(.8, 1, .8))
    ball(.22, (.6, -.22, .36), patch, 1, soft=True, scale=(1, .5, 1))
    for s in (-1, 1):
        ball(.08, (.9, s * .26, .3), "black", 1)
        ball(.16, (.52, s * .46, .32), coat, 1, scale=(.7, 1.3, .5))
        tube([(.6, s * .2, .48), (.62, s * .29, .68)], .06, "cream", 4)
    ball(.12, (.3, 0, -.24), "gold", 1)
    finish(f"{name}_head.glb", smallest=.03, reach=.4, darkest=.6)


def grazer(x, y, size, side, coat, patch, lies=False, chews=None):
    """One of a herd in the distance. side: 1 looks to the right, and always a little at the viewer."""
    at = lambda u, v, w: (x + side * u * size, y + v * size, .3 + (w - (.72 if lies else 0)) * size)
    for u, v in () if lies else ((-1, -.4), (-.9, .4), (.75, -.45), (.8, .4)):
        rod(.2 * size, 1.3 * size, at(u, v, .7), coat, "z", r2=.25 * size, sides=8, ends=False, shade=(.36, .5))
        rod(.23 * size, .8 * size, at(u, v, -.2), "dark", "z", sides=8)  # far into the ground, which isn't quite level
    for u in (-.9, .9) if lies else ():
        tube([at(u, -.6, 1), at(u + .5, -1.1, .9)], .2 * size, coat, 6)
    ball(1.15 * size, at(0, 0, 1.6), coat, 2, soft=True, scale=(1.35, .82, .8), shade=(.36, .68))
    for u, v, w, r in ((-.75, -.62, 1.85, .5), (.3, -.82, 1.45, .36), (.1, -.45, 2.3, .48)):
        ball(r * size, at(u, v, w), patch, 2, soft=True, scale=(1.2, .5, .85), shade=(.4, .62))
    ball(.6 * size, at(1.55, -.5, 2.15), coat, 2, soft=True, scale=(.95, .9, 1.05), shade=(.42, .66))
    ball(.42 * size, at(1.66, -.95, 1.85), "pink", 2, soft=True, scale=(1.2, .8, .8), shade=(.46, .62))
    ball(.3 * size, at(1.3, -.85, 2.4), patch, 1, soft=True, scale=(.9, .6, 1.1))
    for s in (-1, 1):
        ball(.19 * size, at(1.58 + s * .28, -1, 2.36), "white", 1, soft=True, scale=(.9, .6, 1.1))
        ball(.11 * size, at(1.6 + s * .26, -1.12, 2.35), "black", 1, scale=(.9, .6, 1.1))
        tube([at(1.55 + s * .3, -.45, 2.65), at(1.55 + s * .5, -.45, 3)], .1 * size, "cream", 5)
        ball(.24 * size, at(1.55 + s * .78, -.4, 2.3), coat, 1, soft=True, scale=(1.3, .6, .6))
    if chews:
        tube([at(1.9, -1.25, 1.75), at(2.4, -1.35, 1.9)], .05 * size, "leaf", 4)
        ball(.2 * size, at(2.5, -1.36, 1.95), chews, 1, soft=True)


def cows():
    """A family on its hill. The smallest one has found a flower."""
    grazer(-2.7, .6, 1.2, -1, "white", "bark")
    grazer(2.5, .7, 1.1, 1, "plank", "white", lies=True)
    grazer(-.4, -1.2, .62, 1, "white", "wood", chews="flowerA")
    finish("cows.glb", smallest=.15, reach=1, darkest=.66, stands=True, faces=True, pixels=24)


def marmot():
    """It comes out of its hole to see who is making such a noise."""
    boulder(.95, (0, 0, -.2), "sand", 5, flat=.5, shade=(.4, .62))
    rod(.42, .16, (0, -.05, .2), "bark", "z", sides=14)
    finish("marmot_hole.glb", reach=.4, darkest=.5)
    hull([(0, 0, .5, .5, 2.2), (.5, 0, .62, .58, 2.4), (1, 0, .5, .46, 2.3), (1.2, 0, .3, .3, 2)], "plank", 12, turn=(0, -math.pi / 2, 0), shade=(.38, .62))
    hull([(.1, 0, .3, .2, 2.2), (.5, 0, .42, .2, 2.4), (.9, 0, .3, .2, 2.2)], "cream", 10, at=(0, -.22, 0), turn=(0, -math.pi / 2, 0))
    ball(.3, (0, -.04, 1.3), "plank", 2, soft=True, shade=(.42, .64))
    ball(.17, (0, -.27, 1.22), "cream", 1)
    ball(.07, (0, -.42, 1.27), "black", 1)
    box((.1, .05, .12), (0, -.4, 1.1), "white", 0)
    for s in (-1, 1):
        ball(.055, (s * .14, -.28, 1.4), "black", 1)
        ball(.09, (s * .24, 0, 1.52), "wood", 1)
        tube([(s * .24, -.05, .85), (s * .3, -.3, .75)], .08, "plank", 5)
    finish("marmot.glb", smallest=.04, reach=.4, darkest=.6)


def friends():
    """Two toy people who cheer everybody on. They hop, so they are a model of their own."""
    bench(0, 0)
    rod(.3, .8, (1.5, .1, GROUND + .4), "teal", "z", r2=.34, sides=12)
    finish("bench.glb", smallest=.1, reach=.5, darkest=.5)
    doll(-.45, 0, "red", 0, hat="hazard", waves=True)
    doll(.4, 0, "blue", 0, size=.85, waves=True)
    finish("friends.glb", smallest=.1, reach=.4, darkest=.6)


def bird(name, body, wing, tip, head, neck, beak):
    """It flies to the right. Its wings are a model of their own, one unit high when they are raised, so that they can beat."""
    hull([(-.8, .12, .2, .04, 2), (-.5, .06, .34, .24, 2.2), (-.05, 0, .5, .44, 2.2), (.35, .04, .38, .34, 2.2), (.6, .1, .16, .16, 2)], body, 10, shade=(.36, .6))
    flat([(-.6, -.1, .1), (-1.1, -.24, .17), (-1.1, .24, .17), (-.6, .1, .1)], tip)
    flat([(-.6, .1, .1), (-1.1, .24, .17), (-1.1, -.24, .17), (-.6, -.1, .1)], tip)
    tube([(.45, 0, .08), (.6 + .5 * neck, 0, .1 + .1 * neck), (.66 + neck, 0, .17 + .1 * neck)], .1, head, 6)
    ball(.16, (.72 + neck, 0, .2 + .1 * neck), head, 2, scale=(1.15, .9, .95))
    rod(.08, .28, (.98 + neck, 0, .17 + .1 * neck), beak, "x", r2=0, sides=6)
    finish(f"{name}.glb", smallest=.01, reach=.3, darkest=.75, faces=True, pixels=25)
    for s in (-1, 1):
        root, middle, end = ((.34, .12, 0), (-.4, .12, 0)), ((.3, .75, .62), (-.42, .7, .56)), ((-.3, 1.3, 1), (-.62, 1.15, .9))
        for (a, b), (c, d), colour in ((root, middle, wing), (middle, end, tip)):
            corners = [(x, s * y, z) for x, y, z in (a, b, d, c)]
            flat(corners, colour)
            flat(corners[::-1], colour)
    finish(f"{name}_wings.glb", smallest=0, reach=.01, darkest=1)


def birds():
    bird("goose", "stone", "wall", "dark", "dark", .5, "hazard")
    bird("gull", "white", "kerb", "dark", "white", .05, "hazard")
    bird("eagle", "bark", "bark", "dark", "white", .08, "yellow")


def lilypads():
    """Each leaf has a notch, and turns another way. Two are in flower."""
    for k, (x, y, r) in enumerate(((0, 0, .62), (1.05, .35, .45), (-.95, .3, .5), (.5, -.75, .42), (-.45, -.8, .34), (.25, .95, .36))):
        turn = 2.4 * k
        rim = [(x + r * math.cos(turn + a), y + r * math.sin(turn + a), .03 + .012 * k) for a in (.28 + i * (2 * math.pi - .56) / 13 for i in range(14))]
        flat([(x + .12 * r * math.cos(turn), y + .12 * r * math.sin(turn), .03 + .012 * k), *rim], "grass2" if k % 3 == 1 else "grass", shade=(.4, .4))
    for x, y, r in ((-.95, .3, .24), (.5, -.75, .2)):
        for k in range(6):
            a = k * math.pi / 3
            tip = (x + r * math.cos(a), y + r * math.sin(a), .3)
            sides = [(x + .5 * r * math.cos(a + s), y + .5 * r * math.sin(a + s), .12) for s in (-.55, .55)]
            for corners in ([(x, y, .08), sides[0], tip, sides[1]], [(x, y, .08), sides[1], tip, sides[0]]):
                flat(corners, "flowerA", shade=(.6, .9))
        ball(.07, (x, y, .2), "yellow", 1)
    finish("lilypads.glb", smallest=.1, reach=.01, darkest=1)


def wake(length, width):
    """Two lines of foam that a boat draws behind it, on water at the height 0."""
    for s in (-1, 1):
        bow, end = (length * .42, s * width * .5), (-length * 1.5, s * width * 1.5)
        corners = [(*bow, .05), (end[0], end[1] - s * .1, .03), (end[0], end[1] + s * .1, .03), (bow[0] - .3 * length, bow[1] + s * .3, .05)]
        flat(corners if s > 0 else corners[::-1], "white", shade=(.5, .5))


def rower():
    """A bear who fishes, and sleeps over it."""
    slab([(-1.6, .5), (1.7, .55), (1.2, -.3), (-1.3, -.3)], 1.2, "wood", .12, 2, shade=(.4, .62))
    slab([(-1.65, .44), (1.75, .52), (1.7, .64), (-1.65, .58)], 1.3, "plank", .04, 1)
    ball(.5, (-.3, 0, .95), "bark", 2, soft=True)
    ball(.38, (-.28, -.02, 1.65), "bark", 2, soft=True)
    ball(.18, (-.1, -.2, 1.58), "cream", 1)
    for s in (-1, 1):
        ball(.13, (-.32, s * .28, 1.98), "bark", 1)
    rod(.42, .1, (-.3, 0, 1.95), "hazard", "z", sides=14)
    tube([(0, -.2, 1), (1.5, -.4, 2.4), (2.5, -.5, 2.6)], .05, "rope", 4)
    tube([(2.5, -.5, 2.6), (2.5, -.5, .1)], .02, "white", 4)
    ball(.12, (2.5, -.5, .1), "red", 1)
    wake(3.2, 1.2)
    finish("rower.glb", smallest=.1, reach=.8, darkest=.6)


cow("cow", "white", "bark")
cow("cow_brown", "plank", "white")
for build in (cows, marmot, friends, birds, lilypads, rower):
    build()
