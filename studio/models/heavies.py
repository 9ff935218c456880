# Three that nothing stops: the rescue boat on six wheels, the tank with its pop gun, and the truck with the horns.
# x forward, z up, origin between the axles at axle height: blender -b -P make.py -- heavies <output folder>
from carparts import *


def boat():
    C, W = "amber", "flowerB"
    deck = [(-2.52, .98, 1.36, .42, 3.4), (-2.38, .96, 1.64, .62, 4), (-1.5, .95, 1.80, .68, 4.6), (.8, .95, 1.80, .68, 4.6), (1.5, .97, 1.68, .66, 4),
        (2.05, 1.01, 1.40, .60, 3.4), (2.42, 1.06, 1.02, .50, 3), (2.64, 1.09, .64, .38, 2.6), (2.74, 1.11, .30, .22, 2.2), (2.78, 1.11, .10, .08, 2)]
    hull(deck, C, 28)
    hull([(x + math.copysign(.02, x), middle - .10, width + .07, .13, 3) for x, middle, width, _, _ in deck], W, 16)
    hull([(-2.34, .40, .80, .70, 4), (-2.1, .32, 1.06, .90, 5), (1.3, .32, 1.06, .92, 5), (1.9, .46, .90, .72, 4), (2.36, .72, .56, .44, 3), (2.6, .92, .20, .16, 2)], W, 18)
    for x in (-1.5, 0, 1.5):
        for s in (-1, 1):
            ring(.68, .07, (x, s * .80, .02), C, sides=14, tube=8, arc=(.30, math.pi - .30), scale=(1, 1.9, 1))
    wheelhouse()
    lookout((-.55, 0, 1.34), C)
    for s in (-1, 1):
        for x in (-1.9, -1.15):
            rod(.155, .05, (x, s * .895, 1.03), "chrome", "y", sides=18, bevel=.02, segments=1)
            rod(.112, .07, (x, s * .895, 1.03), "glass", "y", sides=18)
        eye((1.98, s * .44, 1.34), C)
        lifebuoy((.30, s * .93, 1.02), .215)
    propeller(-2.50)
    box((.56, .40, .24), (-1.44, .22, 1.35), W, .05)  # first aid
    box((.18, .055, .03), (-1.44, .22, 1.465), "tail", 0)
    box((.055, .18, .03), (-1.44, .22, 1.465), "tail", 0)
    exhaust((-2.16, .58, .52), .06)
    finish("apc.glb")


def eye(at, colour):
    """A lamp that bulges out like a frog's eye."""
    x, y, z = at
    ball(.20, (x - .10, y, z), colour, 2, scale=(1.1, 1, 1))
    ring(.165, .04, (x + .05, y, z), "chrome", "x", 18, 6)
    lens(.165, (x + .05, y, z), "lamp", .6)


def wheelhouse():
    T = dict(taper=(1.2, 1.75, .80))
    slab([(.28, 1.18), (.34, 1.62), (.46, 1.72), (1.04, 1.72), (1.16, 1.64), (1.62, 1.18)], 1.34, "flowerB", .09, 3, **T)
    slab([(.44, 1.32), (.47, 1.58), (.98, 1.58), (1.24, 1.32)], 1.38, "glass", .02, **T)
    slab([(1.12, 1.66), (1.19, 1.63), (1.60, 1.25), (1.52, 1.25)], 1.10, "glass", .02, taper=(1.2, 1.75, .84))
    box((.07, .05, .36), (1.38, 0, 1.46), "flowerB", .015, turn=(0, -.82, 0))
    slab([(.24, 1.71), (.28, 1.80), (1.12, 1.80), (1.30, 1.70)], 1.16, "amber", .04)


def lookout(foot, colour):
    x, y, z = foot
    rod(.44, .26, foot, colour, "z", sides=24, bevel=.04)
    rod(.47, .07, (x, y, z + .12), "flowerB", "z", sides=24, bevel=.025)
    ball(.38, (x, y, z + .16), "glass", 3, scale=(1, 1, 1.05))
    for a in (0, math.pi / 2):
        ring(.385, .022, (x, y, z + .16), "chrome", "y", 16, 6, arc=(0, math.pi), turn=(0, 0, a), scale=(1, 1, 1.055))


def lifebuoy(at, r):
    for k in range(8):
        ring(r, r * .31, at, "flowerB" if k % 2 else "tail", "y", fewer(4, 1), 7, arc=(k * math.pi / 4, (k + 1) * math.pi / 4))


def propeller(x):
    rod(.08, .16, (x + .08, 0, .50), "chrome", "x", bevel=.02)
    for k in range(3):
        a = k * 2 * math.pi / 3
        ball(.15, (x + .02, .17 * math.sin(a), .50 + .17 * math.cos(a)), "gold", 1, scale=(.16, .55, 1.05), turn=(-a, 0, .5))
    ball(.06, (x, 0, .50), "gold", 2)


ROAD = [(1.55, .28), (.78, 0), (0, 0), (-.78, 0), (-1.55, .28)]
ROAD_RADIUS, LINKS = .42, 34
SLACK = .19  # its upper run hangs through by what the springs give way: on the ground it is straight


def belt(gap=.045):
    """The line of a track around its wheels: the convex hull of their circles, against the clock."""
    r = ROAD_RADIUS + gap
    points = sorted({(round(x + r * math.cos(a), 5), round(z + r * math.sin(a), 5)) for x, z in ROAD for a in (k * math.pi / 48 for k in range(96))})

    def half(points):
        line = []
        for p in points:
            while len(line) > 1 and (line[-1][0] - line[-2][0]) * (p[1] - line[-2][1]) <= (line[-1][1] - line[-2][1]) * (p[0] - line[-2][0]):
                line.pop()
            line.append(p)
        return line[:-1]
    above, end, top = half(points[::-1]), ROAD[0][0], ROAD[0][1] + r
    run = [(x / 10 * end, top - SLACK * (1 - (x / 10) ** 2)) for x in range(8, -9, -2)]
    return half(points) + [p for p in above if p[0] >= end] + run + [p for p in above if p[0] <= -end]


def place_on(line, share):
    """Point and angle after a share of the way around."""
    line = line + line[:1]
    lengths = [math.dist(a, b) for a, b in zip(line, line[1:])]
    left = share % 1 * sum(lengths)
    for a, b, length in zip(line, line[1:], lengths):
        if left <= length:
            break
        left -= length
    t = min(left / length, 1)
    return a[0] + (b[0] - a[0]) * t, a[1] + (b[1] - a[1]) * t, math.atan2(b[1] - a[1], b[0] - a[0])


def track():
    """Its two other shapes are halfway to the next link and all the way, as it runs when the tank drives forwards."""
    line = belt()
    pitch = sum(math.dist(a, b) for a, b in zip(line, line[1:] + line[:1])) / LINKS

    def link(size, colour, depth, bevel):
        def at(share):
            x, z, a = place_on(line, share)
            return (x - depth * math.sin(a), 0, z + depth * math.cos(a)), (0, -a, 0)
        for i in range(LINKS):
            place, turn = at(i / LINKS)
            o = box(size, place, colour, bevel, segments=1, turn=turn)
            (half, a), (full, b) = at((i - .5) / LINKS), at((i - 1) / LINKS)
            near = lambda angle: (0, turn[1] + math.remainder(angle[1] - turn[1], 2 * math.pi), 0)
            then(o, (half, near(a)), (full, near(b)))

    link((pitch * .90, .50, .085), "tyre", 0, .015)
    link((pitch * .40, .53, .13), "dark", -.02, 0)
    finish("track.glb", reach=.2, smallest=0)


def tank():
    C = "pine"
    lift = .08  # the hull over its wheels
    before = set(bpy.context.scene.objects)
    slab([(-1.9, -.05), (-1.98, .55), (1.95, .55), (2.0, .30), (1.5, -.12), (-1.5, -.14)], 1.02, "dark", .06)
    slab([(-2.12, .72), (-2.04, .96), (-1.5, 1.08), (1.18, 1.08), (2.00, .90), (2.16, .72)], 1.96, C, .10, 3, taper=(.85, 1.1, .86))
    slab([(-2.06, .70), (-2.08, .79), (2.08, .79), (2.12, .70)], 2.07, "cream", .03)
    slab([(1.36, .05), (2.06, .50), (2.14, .76), (1.7, .86)], 1.00, C, .07, 3)
    rod(.76, .10, (-.22, 0, 1.11), "dark", "z", sides=28, bevel=.03)
    ball(.88, (-.22, 0, 1.13), C, 4, scale=(1.06, .92, .72))
    ring(.905, .05, (-.22, 0, 1.26), "cream", "z", 32, 8, scale=(1.03, .89, 1))
    pop_gun()
    hatch(-.36)
    for s in (-1, 1):
        turn_star(s)
        eye((1.98, s * .62, 1.01), C)
        box((.06, .17, .12), (-2.10, s * .72, .88), "tail", .03)
    luggage()
    tube([(-1.95, -.46, .58), (-2.20, -.46, .62), (-2.30, -.46, .80)], .07, "chrome", 12)
    for o in set(bpy.context.scene.objects) - before:
        o.location.z += lift
    finish("tank.glb")


def pop_gun():
    """It shoots a cork, and the cork is on a string."""
    up = dict(turn=(0, math.pi / 2 - .07, 0))
    rod(.23, .34, (.66, 0, 1.38), "pine", "x", sides=20, bevel=.05, **up)
    rod(.145, 1.34, (1.34, 0, 1.43), "steel", "x", sides=20, **up)
    hoop(.165, .04, (1.10, 0, 1.415), "gold", "x", 18, 8)
    rod(.215, .24, (1.96, 0, 1.475), "pine", "x", sides=20, bevel=.05, **up)
    rod(.13, .30, (2.19, 0, 1.49), "plank", "x", r2=.185, sides=18, bevel=.03, **up)
    tube(curved([(2.33, 0, 1.50), (2.44, -.06, 1.34), (2.28, -.16, 1.10), (1.94, -.24, 1.10), (1.74, -.17, 1.34), (1.72, -.08, 1.46)]), .024, "flowerB", 4)


def hatch(x):
    """Open: somebody has just looked out."""
    rod(.33, .10, (x, .05, 1.74), "dark", "z", sides=20, bevel=.02)
    ring(.32, .035, (x, .05, 1.78), "cream", "z", 22, 6)
    rod(.35, .07, (x - .38, .05, 2.04), "pine", "z", sides=22, bevel=.03, turn=(0, -1.25, 0))
    rod(.25, .08, (x - .355, .05, 2.045), "cream", "z", sides=20, bevel=.02, turn=(0, -1.25, 0))
    box((.16, .18, .26), (.18, -.34, 1.70), "pine", .05)
    box((.05, .13, .09), (.26, -.34, 1.76), "glass", .01)


def turn_star(s):
    points = [((.25 if i % 2 == 0 else .11) * math.sin(i * math.pi / 5), (.25 if i % 2 == 0 else .11) * math.cos(i * math.pi / 5)) for i in range(10)]
    slab(points, .05, "cream", 0, at=(-.22, s * .765, 1.42), turn=(s * .34, 0, 0))


def luggage():
    rod(.15, 1.30, (-1.66, 0, 1.20), "sand", "y", sides=16, bevel=.04)
    for y in (-.36, .36):
        hoop(.155, .025, (-1.66, y, 1.20), "bark", "y", 16, 6)
    rod(.035, .90, (.60, -.80, 1.11), "wood", "x", sides=10)
    box((.30, .20, .04), (1.16, -.80, 1.11), "steel", .015)


def rig():
    C = "red"
    for s in (-1, 1):
        box((5.2, .14, .18), (-.25, s * .36, .12), "iron", .03)
    slab([(.55, .12), (.55, 1.28), (2.24, 1.18), (2.50, 1.06), (2.60, .80), (2.60, .12)], 1.14, C, .13, 3, taper=(.9, 1.3, .80))
    slab(curved([(1.04, .26), (1.22, .64), (1.66, .91), (2.30, .92), (2.64, .74), (2.76, .36)], 2) + curved([(2.60, .34), (2.50, .56), (2.24, .71), (1.82, .71), (1.50, .52), (1.36, .24)], 2),
        1.92, C, .06)
    box((.56, 1.10, .6), (2.05, 0, .4), "dark", 0)
    slab([(-.62, .10), (-.62, 2.04), (-.50, 2.18), (.34, 2.18), (.47, 2.09), (.75, 1.24), (.78, .10)], 1.62, C, .12, 3, taper=(1.2, 2.2, .88))
    slab([(-1.32, .34), (-1.38, 2.20), (-1.20, 2.40), (-.66, 2.40), (-.48, 2.22), (-.48, .34)], 1.56, C, .14, 3, taper=(1.2, 2.4, .88))
    slab([(-1.355, .98), (-1.355, 1.12), (.765, 1.12), (.765, .98)], 1.65, "cream", .03)
    slab([(.7, .98), (.7, 1.12), (2.40, 1.05), (2.40, .95)], 1.165, "cream", .01, taper=(.9, 1.3, .80))
    T = dict(bevel=.03, taper=(1.2, 2.2, .88))
    slab([(-.40, 1.32), (-.40, 1.92), (.26, 1.92), (.52, 1.32)], 1.66, "glass", **T)
    slab([(.40, 2.02), (.48, 2.00), (.77, 1.30), (.69, 1.30)], 1.34, "glass", .02, taper=(1.2, 2.2, .90))
    box((.08, .05, .72), (.625, 0, 1.66), C, .015, turn=(0, -.38, 0))
    rod(.17, 1.54, (-.94, 0, 1.72), "chrome", "y", sides=20, bevel=.02)
    rod(.125, 1.57, (-.94, 0, 1.72), "glass", "y", sides=20)
    slab([(.34, 2.18), (.78, 1.99), (.80, 1.92), (.36, 2.06)], 1.46, "chrome", .02)
    for k in range(5):
        ball(.075, (.34, -.56 + k * .28, 2.235), "hazard", 1)
    for s in (-1, 1):
        chimney(s)
        side(s)
    grille()
    horns(2.22, 1.24)
    rod(.46, .08, (-1.92, 0, .30), "steel", "z", sides=24, bevel=.02)  # what a trailer sits on
    box((.30, .16, .10), (-2.28, 0, .30), "dark", .02)
    finish("bigrig.glb")


def chimney(s):
    """The near one is short, and the far one, which burns, stands ahead: neither crosses the mascot's face."""
    x, y, top = (-.46, -.88, 1.98) if s < 0 else (.95, .88, 2.98)
    tube([(-.02, s * .74, .20), (x + .06, s * .86, .28), (x, y, .50), (x, y, top - .28), (x - .04, y, top - .12), (x - .16, y, top)], .09, "chrome", 8)
    rod(.13, .80, (x, y, 1.30), "chrome", "z", sides=14, bevel=.03, segments=1)
    for k in range(5):
        rod(.135, .03, (x, y, 1.02 + k * .14), "dark", "z", sides=12)


def side(s):
    """Tank, mirror, lamp, and the long fender over the four rear wheels."""
    rod(.27, .92, (.34, s * .68, .10), "chrome", "x", sides=18, bevel=.04, segments=1)
    for k in (-.25, .25):
        hoop(.275, .022, (.34 + k, s * .68, .10), "dark", "x", 16, 4)
    tube([(.66, s * .80, 1.30), (.70, s * 1.0, 1.36), (.70, s * 1.0, 1.84), (.52, s * .78, 1.86)], .022, "chrome")
    box((.10, .17, .38), (.70, s * 1.0, 1.60), "chrome", .05)
    rod(.185, .16, (2.68, s * .72, .70), "chrome", "x", bevel=.03)
    lens(.155, (2.75, s * .72, .70), "lamp", .5)
    slab([*curved([(-3.00, .40), (-2.88, .68), (-2.60, .79)], 2), *curved([(-.80, .79), (-.52, .66), (-.42, .38)], 2), (-.52, .36), (-.62, .56), (-.84, .67), (-2.58, .67), (-2.80, .58), (-2.90, .38)],
        .48, "red", .03, y=s * .80)
    box((.04, .42, .50), (-2.99, s * .80, .16), "dark", 0)
    box((.03, .16, .16), (-3.015, s * .80, .16), "gold", 0, turn=(.785, 0, 0))
    box((.06, .16, .12), (-2.92, s * .40, .24), "tail", .03)


def grille():
    box((.10, .96, .56), (2.62, 0, .84), "chrome", .08, segments=3)
    for k in range(6):
        box((.05, .075, .42), (2.67, -.325 + k * .13, .85), "dark", .015, segments=1)
    box((.30, 1.88, .30), (2.80, 0, .02), "chrome", .10, segments=3)


def horns(x, z):
    """A bull's, wider than the bonnet."""
    ball(.17, (x, 0, z), "bark", 2, scale=(1, 1.5, .7))
    for s in (-1, 1):
        bone = [(0, .05, .04, .135), (.01, .50, .07, .13), (.08, .84, .22, .11), (.20, .95, .48, .085)]
        tip = [(.197, .95, .475, .088), (.32, .92, .66, .06), (.46, .82, .80, .01)]
        for path, colour in ((bone, "flowerB"), (tip, "bark")):
            tube(curved([(x + a, s * b, z + c, r) for a, b, c, r in path]), 1, colour, 12)


def pieces():
    """What an explosion throws out, each around its own middle. Red parts take the vehicle's colour."""
    lookout((0, 0, -.20), "red")
    finish("piece_dome.glb", reach=.2)
    lifebuoy((0, 0, 0), .27)
    finish("piece_lifebuoy.glb", reach=.2)
    rod(.17, .42, (0, 0, 0), "plank", "x", r2=.24, sides=18, bevel=.04)
    tube(curved([(.2, 0, 0), (.36, .05, -.12), (.26, .1, -.36), (-.02, .06, -.42), (-.2, 0, -.56)]), .026, "flowerB", 4)
    finish("piece_cork.glb", reach=.2)
    rod(.35, .08, (0, 0, 0), "red", "z", sides=22, bevel=.03)
    rod(.25, .09, (0, 0, -.02), "cream", "z", sides=20, bevel=.02)
    finish("piece_hatch.glb", reach=.2)
    for k in range(4):
        turn = dict(turn=(0, .36 * (k - 1.5), 0))
        box((.25, .50, .085), (-.40 + k * .27, 0, -.05 * (k - 1.5) ** 2), "tyre", .015, segments=1, **turn)
        box((.10, .53, .15), (-.40 + k * .27, 0, -.05 * (k - 1.5) ** 2 + .02), "dark", 0, **turn)
    finish("piece_links.glb", reach=.2)
    horns(0, -.3)
    finish("piece_horns.glb", reach=.2)
    tube([(0, 0, -.7), (0, 0, .5), (-.04, 0, .62), (-.16, 0, .74)], .09, "chrome", 8)
    rod(.13, .60, (0, 0, -.2), "chrome", "z", sides=14, bevel=.03, segments=1)
    finish("piece_stack.glb", reach=.2)


def road_wheel():
    rod(.385, .40, (0, 0, 0), "tyre", sides=26, bevel=.03)
    for s in (-1, 1):
        rod(.29, .05, (0, s * .20, 0), "cream", sides=22, bevel=.02)
        rod(.10, .10, (0, s * .22, 0), "gold", sides=14, bevel=.02)
        for k in range(5):
            rod(.032, .06, (.20 * math.cos(k * 1.257), s * .22, .20 * math.sin(k * 1.257)), "iron", sides=8)
    finish("wheel_tank.glb", smallest=.01, **RIM)


boat()
track()
tank()
rig()
pieces()
road_wheel()
wheel("wheel_apc.glb", .55, .42, .30, 11, "flowerB", spokes=6)
polish(chrome=.08)  # or spokes on their own would mirror the dark ground
wheel("wheel_rig.glb", .60, .44, .34, 13, "chrome", spokes=8)
