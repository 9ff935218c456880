# Two cars for the sun: the hopper, whose awning is a wing, and the cruiser that stands on four springs.
# x forward, z up, origin between the axles at axle height: blender -b -P make.py -- beachcars <output folder>
from carparts import *

PAINT = "flowerA"
REAR, FRONT, HALF = -1.22, 1.70, .94  # the awning's edges


def awning_height(x, y):
    """Arched along the car like a wing, rising to the front, and a little across."""
    t = (x - REAR) / (FRONT - REAR)
    return 1.86 + .44 * math.sin(math.pi * (.10 + .76 * t)) + .20 * t - .10 * (y / HALF) ** 2


def awning(stripes=7, steps=12, thick=.07):
    width = 2 * HALF / stripes
    for i in range(stripes):
        low, high = -HALF + i * width, -HALF + (i + 1) * width

        def build(b):
            xs = [REAR + (FRONT - REAR) * k / fewer(steps, 5) for k in range(fewer(steps, 5) + 1)]
            rows = [[b.verts.new((x, y, awning_height(x, y) - d)) for y, d in ((low, 0), (high, 0), (high, thick), (low, thick))] for x in xs]
            close(b, rows)
        part(mesh(build), "cream" if i % 2 else PAINT)


def card(b, outline):
    for side in (-1, 1):
        b.faces.new([b.verts.new((x, side * .02, z)) for x, z in outline[::side]])


def scallop(place, width, colour, along):
    """One tongue of the awning's hem, as thick as cloth on a toy."""
    n = fewer(7, 3)
    drop = [(-width / 2, .06), *((width / 2 * math.cos(a), -.05 + .14 * math.sin(a)) for a in (math.pi + math.pi * k / n for k in range(n + 1))), (width / 2, .06)]
    o = part(mesh(lambda b: card(b, drop)), colour, at=place) if PLAIN else slab(drop, .05, colour, 0, at=place)
    if not along:
        o.rotation_euler = (0, 0, math.pi / 2)


def hem(tongues=11, across=7):
    step = (FRONT - REAR) / tongues
    for s in (-1, 1):
        for i in range(tongues):
            x = REAR + (i + .5) * step
            scallop((x, s * (HALF + .012), awning_height(x, HALF) - .05), step, "cream" if i % 2 else PAINT, along=True)
    for x in (REAR - .012, FRONT + .012):
        for i in range(across):
            y = -HALF + (i + .5) * 2 * HALF / across
            scallop((x, y, awning_height(x, y) - .05), 2 * HALF / across, "cream" if i % 2 else PAINT, along=False)


def surfboard():
    """Upright in the rear, as high as it goes below the awning."""
    turn = (0, .40, 0)
    for colour, detail, scale in (("yellow", 3, (1.10, .26, .06)), ("flowerB", 2, (1.085, .07, .068))):
        if MIDDLE:
            part(mesh(lambda b: bmesh.ops.create_uvsphere(b, u_segments=16, v_segments=4, radius=1)), colour, scale=scale, turn=turn)
        else:
            ball(1, (0, 0, 0), colour, detail, scale=scale, turn=turn)
    for k in (.42, .52):
        ring(.21 - .03 * (k > .5), .012, (k * math.cos(.4), 0, -k * math.sin(.4)), "red", "x", 12, 4, scale=(1, 1, .32), turn=(0, .4, math.pi / 2))
    slab([(-1.04, .42), (-1.16, .20), (-.94, .26), (-.82, .34)], .04, "red", .01)


def hopper():
    A = (-1.3, 1.3)
    slab(arch_outline([(-2.02, 0), (-2.12, .42), (-1.98, .68), (-1.68, .82), (-1.3, .88), (-.92, .78), (-.62, .62), (.50, .62), (.80, .80), (1.3, .90),
        (1.74, .80), (2.04, .58), (2.14, .34), (2.12, 0)], A, .76, -.06), 1.42, PAINT, .11, 3, taper=(.4, .9, .88))
    fenders(PAINT, 1.48, .80, A)
    for ax in A:
        box((1.36, .52, .5), (ax, 0, .34), "dark", 0)
    box((1.5, .9, .24), (0, 0, -.12), "dark", .06)
    slab([(-.46, .26), (-.46, .40), (.46, .40), (.46, .26)], 1.455, "cream", .015)
    box((1.10, 1.12, .10), (-.05, 0, .60), "dark", .03)
    seats(-.22, .66, "cream")
    ring(.15, .03, (.42, -.26, .92), "dark", "x", 18, 8, turn=(0, -.35, math.pi / 2))
    tube([(.84, -.60, .78), (.60, -.58, 1.22), (.60, .58, 1.22), (.84, .60, .78)], .045, "chrome")
    slab([(.84, .84), (.625, 1.19), (.585, 1.19), (.78, .84)], 1.10, "glass", .01)
    for s in (-1, 1):  # it looks with round eyes and smiles
        rod(.215, .20, (1.86, s * .44, .74), PAINT, "x", bevel=.05, segments=3, sides=20)
        ring(.175, .03, (1.965, s * .44, .74), "chrome", "x", 22, 6)
        lens(.17, (1.95, s * .44, .74), "lamp", .45)
        box((.06, .15, .15), (-2.10, s * .50, .48), "tail", .03)
        tube([(-1.02, s * .62, .76), (-1.02, s * .78, 2.04)], .045, "flowerB")
        tube([(.98, s * .62, .78), (1.30, s * .78, 2.24)], .045, "flowerB")
    tube([(2.13, -.30, .36), (2.17, -.20, .28), (2.18, 0, .25), (2.17, .20, .28), (2.13, .30, .36)], .035, "dark", 8)
    tube([(2.06, -.64, .06), (2.25, -.56, .10), (2.25, .56, .10), (2.06, .64, .06)], .065, "chrome", 12)
    tube([(-2.04, -.64, .06), (-2.24, -.56, .10), (-2.24, .56, .10), (-2.04, .64, .06)], .065, "chrome", 12)
    awning()
    hem()
    before = set(bpy.context.scene.objects)
    surfboard()
    for o in set(bpy.context.scene.objects) - before:
        o.location += Vector((-1.72, .34, 1.16))
    tube([(-1.62, .04, .80), (-1.62, .04, 1.10), (-1.62, .66, 1.10), (-1.62, .66, .74)], .03, "dark")
    exhaust((-1.9, .46, .18), .06)
    finish("sandhopper.glb")


def cruiser():
    """Fins, chrome and a party on the boot. Its axles hang far below: the body stands .3 higher than others."""
    C = "blue"
    slab([(-2.30, .80), (-2.46, 1.00), (-2.52, 1.30), (-2.70, 1.76), (-2.56, 1.78), (-1.60, 1.38), (1.70, 1.36), (2.28, 1.26), (2.46, 1.06), (2.36, .82),
        (1.9, .74), (-1.9, .72)], 1.66, C, .10, 3, taper=(1.03, 1.4, .92))
    slab([(-2.62, 1.40), (-2.64, 1.80), (-1.30, 1.46), (-1.30, 1.30)], 1.04, "dark", 0)
    slab([(-1.42, 1.28), (-1.16, 1.74), (-.98, 1.84), (.20, 1.84), (.42, 1.74), (.90, 1.28)], 1.40, "flowerB", .12, 3, taper=(1.33, 1.85, .80))
    T = dict(bevel=.03, taper=(1.33, 1.85, .80))
    slab([(-1.10, 1.42), (-.97, 1.71), (-.38, 1.71), (-.38, 1.42)], 1.44, "glass", **T)
    slab([(-.28, 1.42), (-.28, 1.71), (.22, 1.71), (.58, 1.42)], 1.44, "glass", **T)
    slab([(.37, 1.76), (.45, 1.73), (.87, 1.33), (.79, 1.33)], 1.18, "glass", .02, taper=(1.33, 1.85, .83))
    slab([(-1.43, 1.36), (-1.22, 1.72), (-1.17, 1.72), (-1.33, 1.36)], 1.12, "glass", .02, taper=(1.33, 1.85, .83))
    slab([(-2.42, 1.02), (-2.46, 1.24), (-.5, 1.17), (1.9, 1.11), (-.5, 1.05)], 1.70, "flowerB", .015)
    slab([(-2.36, .87), (-2.38, .94), (2.36, .94), (2.34, .87)], 1.70, "chrome", .015)
    for s in (-1, 1):
        rod(.14, .22, (-2.56, s * .66, 1.28), "chrome", "x", bevel=.03)  # rockets below the fins
        ball(.12, (-2.66, s * .66, 1.28), "tail", 2, scale=(1.6, 1, 1))
        for y in (.40, .68):
            rod(.145, .12, (2.38, s * y, 1.10), "chrome", "x", bevel=.02)
            lens(.12, (2.43, s * y, 1.10), "lamp", .5)
        box((.10, .20, .14), (.68, s * .84, 1.44), "chrome", .05)
        box((.16, .05, .05), (-.30, s * .83, 1.27), "chrome", .015)
    smile(2.47, .78)
    box((.22, 1.62, .16), (-2.44, 0, .78), "chrome", .07, segments=3)
    speakers(-1.98, 1.70)
    box((3.5, .66, .16), (0, 0, .70), "dark", .05)
    for x in (-1.45, 1.45):
        for s in (-1, 1):
            rod(.31, .14, (x, s * .50, .74), "chrome", "z", sides=20, bevel=.03)  # the towers of the springs
    for k in (-1, 1):
        box((.13, .13, .13), (.36, k * .09, 1.50 + k * .03), "red" if k > 0 else "flowerB", .02, turn=(.3, .4, k))
    exhaust((-2.16, .44, .74), .055)
    finish("bouncer.glb")


def smile(x, z):
    """The bumper's ends point upwards, and behind it there are teeth."""
    tube(curved([(x - .16, -.86, z + .20), (x, -.74, z + .10), (x + .05, -.40, z + .01), (x + .06, 0, z - .02), (x + .05, .40, z + .01), (x, .74, z + .10), (x - .16, .86, z + .20)]),
        .085, "chrome", 12)
    box((.08, .46, .24), (x - .04, 0, z + .31), "dark", .04)
    for k in range(5):
        box((.05, .055, .20), (x + .005, -.17 + k * .085, z + .31), "chrome", .02, segments=1)


def speakers(x, z):
    box((.70, 1.18, .64), (x, 0, z), "dark", .08, segments=3)
    for s in (-1, 1):
        ring(.215, .035, (x, s * .595, z - .04), "flowerA", "y", 24, 8)
        rod(.20, .05, (x, s * .58, z - .04), "iron", "y", sides=22)
        ball(.10, (x, s * .60, z - .04), "yellow", 2, scale=(1, .5, 1))
        ring(.07, .022, (x + .24, s * .595, z + .20), "chrome", "y", 14, 6)
    tube([(x - .1, -.45, z + .30), (x - .1, -.45, z + .46), (x - .1, .45, z + .46), (x - .1, .45, z + .30)], .035, "chrome")


def pieces():
    """What an explosion throws out, each around its own middle. Red parts take the vehicle's colour."""
    surfboard()
    finish("piece_board.glb", reach=.2)
    for i in range(5):
        slab([(-.7, -.10), (-.35, .02), (0, .06), (.35, .02), (.7, -.10), (.7, -.17), (.35, -.05), (0, -.01), (-.35, -.05), (-.7, -.17)], .268, "cream" if i % 2 else "red", 0, y=(i - 2) * .27)
    finish("piece_awning.glb", reach=.2)
    speakers(0, 0)
    finish("piece_speaker.glb", reach=.2)


def big_spring():
    """One unit long, as the others; fat and pink."""
    turns, steps = 4, 20 if PLAIN else 12  # of a plain tube one point in four is left
    coil = [(.225 * math.cos(t * 2 * math.pi / steps), .225 * math.sin(t * 2 * math.pi / steps), .08 + .86 * t / (turns * steps)) for t in range(turns * steps + 1)]
    tube(coil, .066, "flowerA", 8)
    rod(.05, .9, (0, 0, .45), "chrome", "z", sides=12)
    rod(.29, .05, (0, 0, .045), "chrome", "z", sides=18, bevel=.015)
    finish("spring_big.glb", reach=.2)
    rod(.10, .55, (0, 0, -.28), "yellow", "z", sides=16, bevel=.02)
    finish("damper_big.glb", reach=.2)


hopper()
cruiser()
pieces()
big_spring()
wheel("wheel_sand.glb", .62, .56, .30, 11, "flowerB", spokes=6)
wheel("wheel_white.glb", .52, .42, .27, 0, "chrome", spokes=8, wall="flowerB")
