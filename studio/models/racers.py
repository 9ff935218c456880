# Two that live for speed: the rod, a monster with an engine in its face, and the classic with its picnic basket.
# x forward, z up, origin between the axles at axle height: blender -b -P make.py -- racers <output folder>
from carparts import *


def monster():
    P = "purple"
    for s in (-1, 1):
        tube([(-1.7, s * .34, .02), (-.2, s * .36, -.10), (1.2, s * .30, -.12), (1.78, s * .24, -.20)], .075, "iron", 10)
    slab([(-1.92, .04), (-2.10, .50), (-1.96, .90), (-1.5, 1.08), (.04, .94), (.14, .80), (.12, .0)], 1.10, P, .11, 3, taper=(.5, 1.0, .92))
    slab([(-1.74, .96), (-1.50, 1.36), (-1.24, 1.52), (-.62, 1.54), (-.40, 1.45), (-.04, .88)], 1.00, P, .10, 3, taper=(.95, 1.5, .84))
    T = dict(bevel=.02, taper=(.95, 1.5, .84))
    slab([(-1.38, 1.10), (-1.25, 1.36), (-.96, 1.38), (-.96, 1.08)], 1.04, "glass", **T)
    slab([(-.86, 1.08), (-.86, 1.38), (-.56, 1.38), (-.29, 1.06)], 1.04, "glass", **T)
    slab([(-.44, 1.42), (-.36, 1.40), (-.06, .98), (-.14, .98)], .84, "glass", .02, taper=(.95, 1.5, .86))
    for s in (-1, 1):
        for z, length in ((.72, .80), (.50, 1.10), (.28, .75)):  # flames lick along the doors
            slab([(.07, z - .09), (.07, z + .09), (.07 - length * .55, z + .07), (.07 - length, z + .11), (.07 - length * .6, z - .05)],
                .03, "grass2", 0, y=s * .552)
        box((.06, .14, .14), (-2.07, s * .36, .66), "tail", .03)
    spine()
    engine()
    face(1.18, P)
    wheelie_bar()
    finish("monsterrod.glb")


def spine():
    for x, z, h, lean in ((-.58, 1.56, .30, -.25), (-.95, 1.58, .40, -.42), (-1.32, 1.50, .44, -.65), (-1.66, 1.22, .44, -.85), (-1.95, .94, .40, -1.05), (-2.08, .56, .30, -1.35)):
        rod(.135, h, (x + math.sin(lean) * h * .35, 0, z + math.cos(lean) * h * .35), "grass2", "z", r2=.015, sides=12, turn=(0, lean, 0), scale=(1.2, .65, 1))


def engine():
    box((.98, .58, .44), (.64, 0, .22), "steel", .06)
    for s in (-1, 1):
        box((.92, .20, .16), (.64, s * .27, .50), "chrome", .05, turn=(s * -.5, 0, 0))
        for k in range(4):
            x = .28 + k * .25
            tube([(x, s * .30, .30), (x - .02, s * .50, .26), (x - .12, s * .60, .42), (x - .26, s * .66, .78)], .062, "chrome", fewer(10, 4))
            rod(.045, .02, (x - .265, s * .66, .79), "black", "z", sides=10, turn=(0, -.4, 0))
    box((.62, .40, .26), (.62, 0, .70), "iron", .05)
    for k in range(4):
        box((.03, .42, .20), (.40 + k * .15, 0, .70), "chrome", .01)
    slab([(.26, .84), (.20, 1.10), (.44, 1.26), (1.02, 1.24), (1.10, .94), (.98, .84)], .54, "grass2", .07, 3)
    box((.06, .40, .20), (1.065, 0, 1.07), "black", .03)
    rod(.13, .06, (1.08, 0, .66), "dark", "x", sides=18)


def face(x, P):
    """Lamps under angry lids, and teeth in the grille."""
    slab([(x, -.08), (x - .02, .74), (x + .12, .86), (x + .34, .80), (x + .44, .0), (x + .34, -.12)], .96, P, .09, 3)
    box((.06, .76, .54), (x + .415, 0, .28), "black", .06, turn=(0, -.11, 0))
    for k in range(4):
        rod(.095, .27, (x + .455, -.285 + k * .19, .43), "flowerB", "z", r2=.01, sides=10, turn=(math.pi, 0, 0))
    for k in range(3):
        rod(.095, .24, (x + .48, -.19 + k * .19, .13), "flowerB", "z", r2=.01, sides=10)
    for s in (-1, 1):
        rod(.225, .18, (x + .26, s * .45, .86), P, "x", bevel=.04, segments=3, sides=24)
        lens(.20, (x + .35, s * .45, .86), "lamp", .5, 3)
        ball(.085, (x + .44, s * .40, .85), "black", 2, scale=(.4, 1, 1))
        box((.30, .48, .10), (x + .32, s * .45, 1.03), P, .04, turn=(s * -.40, .15, 0))


def wheelie_bar():
    """It keeps the monster from falling on its back."""
    for s in (-1, 1):
        tube([(-1.5, s * .20, .02), (-2.50, s * .20, -.18)], .045, "chrome")
        tube([(-1.7, s * .20, .36), (-2.38, s * .20, -.10)], .035, "chrome")
        ring(.11, .06, (-2.54, s * .20, -.20), "tyre", "y", 16, 8)
        rod(.08, .07, (-2.54, s * .20, -.20), "grass2", "y", sides=12)
    rod(.03, .5, (-2.54, 0, -.20), "chrome", "y", sides=8)


def classic():
    C = "blue"
    hull([(-2.56, .34, .05, .06, 2), (-2.3, .33, .20, .22, 2), (-1.9, .30, .46, .46, 2.2), (-1.4, .27, .70, .70, 2.4), (-.9, .25, .86, .84, 2.6),
        (-.3, .24, .96, .92, 2.8), (.3, .24, .95, .92, 2.8), (1.0, .24, .86, .84, 2.5), (1.7, .24, .72, .74, 2.2), (2.08, .24, .64, .68, 2)], C, 28)
    slab([(-.98, .50), (-.80, .86), (-.62, .98), (-.46, .94), (-.34, .52)], .50, C, .10, 3)  # headrest
    rod(.33, .60, (-.02, 0, .42), "dark", "z", sides=24, scale=(1.25, 1, 1))
    ring(.33, .05, (-.02, 0, .70), "rock2", "z", 28, 8, scale=(1.25, 1, 1), turn=(math.pi / 2, 0, 0))
    box((.14, .48, .46), (-.32, 0, .76), "rock2", .06, turn=(0, -.25, 0))
    ring(.15, .028, (.24, 0, .86), "wood", "x", 20, 8, turn=(0, -.4, math.pi / 2))
    slab([(.40, .64), (.27, .98), (.235, .97), (.34, .62)], .46, "glass", .01)
    radiator(2.09)
    straps()
    for s in (-1, 1):
        number_seven(s)
        for k in range(6):
            box((.035, .05, .22), (.92 + k * .11, s * (.43 - k * .012), .32), "dark", .01, turn=(s * -.1, .25, 0))
        rod(.12, .24, (1.82, s * .46, .70), "chrome", "x", r2=.20, sides=22, bevel=.02)
        lens(.175, (1.93, s * .46, .70), "lamp", .45)
        tube([(1.80, s * .46, .58), (1.76, s * .26, .36)], .03, "chrome")
        tube([(1.70, s * .60, .0), (1.1, s * .38, .05)], .035, "steel")
        tube([(-1.45, s * .60, .0), (-.8, s * .36, .02)], .035, "steel")
    pipes()
    basket(-1.34, .62)
    box((2.4, .50, .14), (.2, 0, -.17), "dark", .05)
    finish("openclassic.glb")


def radiator(x):
    hull([(x - .07, .24, .70, .76, 2.6), (x + .05, .24, .70, .76, 2.6)], "chrome", 28, bevel=.03)
    hull([(x, .24, .56, .62, 2.6), (x + .065, .24, .56, .62, 2.6)], "dark", 24)
    for k in range(7):
        y = -.21 + k * .07
        box((.03, .022, .58 * math.sqrt(1 - (y / .29) ** 2)), (x + .075, y, .24), "chrome", 0)
    rod(.05, .14, (x - .01, 0, .66), "gold", "z", sides=12, bevel=.02)


def straps():
    for x, width, height in ((.66, .90, .875), (1.50, .745, .76)):
        hull([(x - .03, .24, width + .045, height + .045, 2.5), (x + .03, .24, width + .045, height + .045, 2.5)], "bark", 28)
        box((.09, .05, .09), (x, -width / 2 - .025, .30), "gold", .015)


def number_seven(s):
    rod(.215, .06, (-.42, s * .465, .25), "flowerB", "y", sides=28, bevel=.015)
    box((.20, .03, .05), (-.42, s * .495, .345), "tail", 0)
    box((.05, .03, .22), (-.40 + (0 if s < 0 else -.04), s * .495, .24), "tail", 0, turn=(0, -s * .38, 0))


def pipes():
    for k in range(4):
        tube([(.80 + k * .2, -.38, .16), (.72 + k * .2, -.48, .10), (.60 + k * .2, -.52, .04)], .04, "chrome", 8)
    tube([(1.42, -.52, .05), (.2, -.54, .0), (-1.0, -.52, .0), (-1.9, -.50, .10)], .065, "chrome", 12)
    rod(.045, .02, (-1.905, -.50, .10), "black", "x", sides=12)


def basket(x, z):
    """The picnic comes along: a cloth hangs out, and there is a bottle."""
    box((.52, .58, .34), (x, 0, z + .16), "plank", .05, segments=3)
    for s in (-1, 1):
        for k in range(3):
            box((.50, .02, .035), (x, s * .292, z + .06 + k * .08), "wood", 0)
        box((.26, .03, .20), (x - .06, s * .305, z + .24), "tail", .012)
        box((.13, .035, .10), (x - .125, s * .305, z + .29), "flowerB", 0)
    box((.56, .62, .07), (x, 0, z + .35), "wood", .025)
    tube([(x, -.2, z + .36), (x, -.14, z + .52), (x, .14, z + .52), (x, .2, z + .36)], .027, "wood")


def pieces():
    """What an explosion throws out, each around its own middle. Red parts take the vehicle's colour."""
    before = set(bpy.context.scene.objects)
    face(-.25, "red")
    for o in set(bpy.context.scene.objects) - before:
        o.location.z -= .40
    finish("piece_face.glb", reach=.2)
    basket(0, -.2)
    finish("piece_basket.glb", reach=.2)


def axles():
    rod(.05, 1.3, (0, 0, 0), "steel", "y")
    ball(.12, (0, 0, 0), "steel", 2)
    finish("axle_classic.glb")
    rod(.07, 1.6, (0, 0, 0), "chrome", "y")
    ball(.17, (0, 0, 0), "iron", 2)
    finish("axle_rod.glb")


monster()
classic()
pieces()
axles()
wheel("wheel_classic.glb", .62, .26, .42, 0, "white", spokes=8)
wheel("wheel_rod_rear.glb", .80, .64, .44, 17, "grass2")
wheel("wheel_rod_front.glb", .48, .26, .29, 0, "grass2")
