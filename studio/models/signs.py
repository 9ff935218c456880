# Signs that stand between the lanes before an obstacle. Each has an outline of its own, so it is read from afar.
# blender -b -P make.py -- signs <output folder>
from boards import *

STOP = 5.9  # the height of the red board's middle
HIGH = 2.9  # of the others


def sign(name, outline, colour, draw):
    """draw fills the board around the origin, towards the viewer."""
    def build():
        post(HIGH - .8)
        before = built()
        framed(outline, colour)
        draw()
        face_the_driver(before, HIGH)
        save(name, smallest=.01, reach=.3, darkest=.7)
    return build


def round_board(r, sides=24):
    return [(r * math.cos(a), r * math.sin(a)) for a in (2 * math.pi * k / sides for k in range(fewer(sides, 16)))]


def asleep():
    """What gives way pretends to sleep."""
    for k in (-1, 1):
        tube([(k * .4 + .27 * math.cos(a), -.17, .08 + .2 * math.sin(a)) for a in (math.pi + i * math.pi / 6 for i in range(7))], .08, "black", 5)


def hourglass():
    """Who stays on the purple plate for a while gets more of it."""
    for k in (-1, 1):
        slab([(-.46, k * .55), (.46, k * .55), (.07, 0), (-.07, 0)], .1, "white", 0, at=(0, -.15, 0), shade=(.55, .55))
        box((1.1, .2, .16), (0, -.17, k * .6), "gold", .05, segments=2, shade=(.55, .55))
    slab([(-.24, .33), (.24, .33), (0, .05)], .1, "amber", 0, at=(0, -.19, 0), shade=(.55, .55))
    slab([(-.34, -.49), (.34, -.49), (0, -.18)], .1, "amber", 0, at=(0, -.19, 0), shade=(.55, .55))


def cliff(left, right, top):
    """Ground seen from the side, with what grows or lies on it."""
    slab([(left, -.78), (right, -.78), (right, top), (left, top)], .12, pick("soil", "rock2", "iron"), 0, at=(0, -.14, 0), shade=(.5, .6))
    slab([(left, top - .1), (right, top - .1), (right, top + .1), (left, top + .1)], .16, pick("grass2", "sand", "white"), .03 if not PLAIN else 0, 1, at=(0, -.15, 0),
        shade=(.55, .62))


def little_car(x, z, lean):
    """As every driver draws his own: red, with two wheels."""
    before = built()
    slab([(-.42, -.04), (.42, -.04), (.4, .16), (.16, .2), (.06, .42), (-.28, .42), (-.34, .2), (-.42, .18)], .14, "red", .03, 1, shade=(.5, .6))
    if not PLAIN:
        slab([(-.2, .2), (.06, .2), (0, .35), (-.2, .35)], .2, "white", 0, shade=(.55, .55))
    for wheel in (-.24, .24):
        rod(.15, .2, (wheel, 0, -.04), "black", "y", sides=12, bevel=.02)
        if not PLAIN:
            rod(.06, .24, (wheel, 0, -.04), "white", "y", sides=8)
    there = Matrix.Translation((x, -.18, z)) @ Matrix.Rotation(lean, 4, "Y")
    for o in built() - before:
        o.matrix_basis = there @ o.matrix_basis


def way_of_car(points, lean):
    """Where the car goes: a line, and at its end the point of an arrow."""
    tube([(x, -.15, z) for x, z in points], .06, "lamp", 4, shade=(.6, .6))
    x, z = points[-1]
    slab([(-.2, .08), (.2, .08), (0, -.3)], .12, "lamp", 0, at=(x, -.17, z), turn=(0, lean, 0), shade=(.6, .6))


# A window onto the road ahead, with a round top.
VIEW = [(-1.14, -.8), (1.14, -.8), (1.14, .5), *((1.14 * math.cos(a), .5 + .6 * math.sin(a)) for a in (math.pi * k / 8 for k in range(1, 8))), (-1.14, .5)]


def over_the_ravine():
    """No bridge leads over it."""
    cliff(-1.1, -.44, -.3)
    cliff(.44, 1.1, -.38)
    slab([(-.44, -.78), (.44, -.78), (.44, -.64), (-.44, -.64)], .08, "lamp", 0, at=(0, -.13, 0), shade=(.5, .6))
    way_of_car([(-.8, -.06), (-.66, .24), (-.4, .48), (0, .58), (.4, .48), (.66, .24), (.76, .08)], -.2)
    little_car(-.04, .5, -.1)


def down_the_wall():
    """The road ends at a wall and goes on below it."""
    cliff(-1.1, -.16, .02)
    cliff(-.16, 1.1, -.62)
    way_of_car([(-.86, .34), (-.4, .46), (.1, .4), (.5, .16), (.66, -.12)], -.12)
    little_car(-.1, .56, .2)


def stop():
    """The only red sign, and the largest: who doesn't brake here is lost. A hand, and two lamps that the game lets blink. It stands so high that
    a mascot passes below it."""
    for x in (-.62, .62):
        beam((x, .1, -.3), (x, .1, STOP - 1.74), .1)        # to the lower edge of the board: a girder is thicker than the board
        foot(x, -.1, 0, .34)
    beam((-.62, .1, 2), (.62, .1, 2), .08)
    for x in (-1.5, 1.5):
        rod(.54, .3, (x, .05, STOP + 1.5), "dark", "y", sides=20, bevel=.06)
        rod(.38, .36, (x, .05, STOP + 1.5), "tail", "y", sides=18, bevel=.05, shade=(.35, .45))
    for r, deep, colour in ((1.86, .2, "white"), (1.62, .28, "red")):
        slab([(r * math.cos(a), r * math.sin(a)) for a in (math.pi / 8 + i * math.pi / 4 for i in range(8))], deep, colour, .05, 2,
            at=(0, 0, STOP), shade=(.5, .58))
    slab([(-.5, -.98), (.42, -.98), (.66, -.3), (.54, .2), (-.54, .2), (-.6, -.4)], .14, "white", .04, 1, at=(0, -.17, STOP), shade=(.55, .55))
    for k, top in enumerate((.82, 1.06, 1.02, .78)):
        x = -.41 + k * .275
        beam_of_hand(x, .1, x, top, .125)
    beam_of_hand(.5, -.42, .98, .16, .13)
    save("signstop", smallest=.01)


def beam_of_hand(x, z, x2, z2, r):
    tube([(x, -.2, z + STOP), (x2, -.2, z2 + STOP)], r, "white", 8, shade=(.55, .55))


in_each_world(
    sign("signwaits", [(0, -1.06), (1.06, 0), (0, 1.06), (-1.06, 0)], "yellow", asleep),
    sign("signbreaks", [(-.84, -.84), (.84, -.84), (.84, .84), (-.84, .84)], "dark", lambda: plasters(0, .17, 0)),
    sign("signhurts", [(-1.22, -.82), (1.22, -.82), (0, 1.3)], "tail", lambda: eyes(0, .12, -.22, .72, "awake", "black")),
    sign("signstand", round_board(1), "purple", hourglass),
    sign("signjump", VIEW, "blue", over_the_ravine), sign("signdrop", VIEW, "blue", down_the_wall), stop)
