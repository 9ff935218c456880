# Railways that run behind the track for its whole length: one piece of bridge, laid again and again, and the trains on it.
# A train's cars stand on z = 0, the top of the bridge.
# blender -b -P make.py -- railways <output folder>
from backdrop import *


MORE = .12  # of each piece: on a slope they would part


def city_bridge():
    """An arch of pale stone over roofs, streets and canals."""
    length, r, steps = 10, 4.1, fewer(12, 6)
    arch = [(-r * math.cos(a), -4.9 + r * math.sin(a)) for a in (math.pi * i / steps for i in range(steps + 1))]
    # Where the slope changes, the feet of two pieces lean apart.
    end, foot = (length + MORE) / 2, length / 2 + .4
    arches = slab([(end, -.3), (-end, -.3), (-foot, -20), (-r, -20), *arch, (r, -20), (foot, -20)], 2.2, "wall", 0, shade=(.4, .62))
    take_off(arches, lambda end: abs(end.calc_center_median().x) > length / 2 or end.normal.y > .9)
    if PLAIN:  # one band, and the floor behind it
        flat([(x, -1.35, z) for x, z in ((-end, -.36), (end, -.36), (end, .4), (-end, .4))], "kerb", shade=(.5, .62))
        flat([(x, y, 0) for x, y in ((-end, -1.35), (end, -1.35), (end, 1.35), (-end, 1.35))], "kerb", shade=(.62, .62))
    else:
        box((length + MORE, 2.7, .35), (0, 0, -.18), "kerb", 0, shade=(.5, .62))
    for y in () if PLAIN else (-1.25, 1.25):
        take_off(box((length + MORE, .14, .6), (0, y, .1), "kerb", 0), lambda side: side.normal.y > .9 or side.normal.z < -.9 or abs(side.normal.x) > .9)
    finish("railway_city.glb", smallest=1, reach=1.4, darkest=.55, rays=24, stands=True, faces=True, lived=not PLAIN)


def canyon_bridge():
    """A low trestle of timber."""
    length = 8
    if PLAIN:
        return plain_trestle(length)
    for x in (-2, 2):
        for s in (-1, 1):
            tube([(x, s * 1.5, -8), (x, s * .8, -.3)], .17, "wood", 6, shade=(.36, .6))
        box((.2, 2.6, .22), (x, 0, -1.6), "wood", 0)
        box((.2, 3, .22), (x, 0, -4), "wood", 0)
    for a, b in ((-2, 2), (2, -2)):
        tube([(a, -1.25, -4.4), (b, -.95, -.6)], .1, "plank", 4)
    box((length + MORE, 2, .3), (0, 0, -.25), "plank", 0, shade=(.42, .62))
    for k in range(8):
        box((.34, 2.7, .14), (-3.5 + k, 0, -.07), "wood", 0, shade=(.45, .65))
    for y in (-.6, .6):
        box((length + MORE, .1, .12), (0, y, .04), "steel", 0)
    finish("railway_canyon.glb", smallest=1, reach=1.2, darkest=.55, rays=24)


def plain_trestle(length):
    """So far away that a post is as wide as two pixels. Posts are turned to the race camera, which looks ahead."""
    for x in (-2, 2):
        flat([(x + .2 * i, -1.2 - .2 * i, z) for i, z in ((-1, -8), (1, -8), (1, -.3), (-1, -.3))], "wood", shade=(.36, .6))
        flat([(x - .22, -1.2, -4.4), (x + .22, -1.2, -4.4), (-x, -1.2, -.3)], "plank")  # a strut
    end = (length + MORE) / 2
    flat([(x, -1.2, z) for x, z in ((-end, -.4), (end, -.4), (end, .05), (-end, .05))], "plank", shade=(.42, .62))
    flat([(x, y, .05) for x, y in ((-end, -1.2), (end, -1.2), (end, 1.2), (-end, 1.2))], "wood", shade=(.6, .6))
    finish("railway_canyon.glb", smallest=0, reach=1.2, darkest=.8, rays=24)


def wheels(*places, r=.36):
    for x in places:
        rod(r, .2, (x, -.72, r), "dark", "y", sides=14)
        rod(r * .5, .24, (x, -.74, r), "hazard", "y", sides=10)


def engine():
    rod(.78, 3.1, (.9, 0, 1.55), "red", "x", sides=20, bevel=.08, segments=2, shade=(.36, .66))
    for x in (0, 1, 2):
        ring(.79, .06, (x, 0, 1.55), "gold", "x", 20, 5)
    rod(.8, .3, (2.5, 0, 1.55), "dark", "x", sides=20)
    box((1.7, 1.8, 2.1), (-1.3, 0, 1.75), "red", .14, segments=2, shade=(.4, .64))
    box((1.95, 2.1, .22), (-1.3, 0, 2.9), "dark", .08, segments=1)
    box((.9, .1, .8), (-1.3, -.92, 2.15), "windowLit", .04, segments=1)
    box((5, 1.6, .4), (0, 0, .7), "dark", .06, segments=1)
    rod(.2, 1, (1.9, 0, 2.6), "dark", "z", sides=12)
    rod(.24, .5, (1.9, 0, 3.2), "dark", "z", r2=.48, sides=14)
    ball(.34, (.5, 0, 2.35), "gold", 2)
    slab([(2.4, .9), (3.3, .1), (2.3, .1)], 1.5, "hazard", .03, 1)
    ball(.22, (2.75, 0, 1.9), "lamp", 2)
    wheels(-1.6, -.6, r=.5)
    wheels(.6, 1.6)
    finish("train_engine.glb", reach=.8, darkest=.5)


def passenger(x, colour):
    """Somebody looks out."""
    ball(.22, (x, -.84, 1.85), "cream", 1, soft=True)
    rod(.24, .18, (x, -.84, 2.05), colour, "z", r2=.12, sides=8)


def coach(name, colour, hats):
    box((4.6, 1.7, 1.9), (0, 0, 1.55), colour, .16, segments=2, shade=(.4, .64))
    hull([(-2.45, 2.5, 1.7, .3, 3), (-2.4, 2.55, 1.95, .5, 3), (2.4, 2.55, 1.95, .5, 3), (2.45, 2.5, 1.7, .3, 3)], "cream", 12)
    for x, hat in zip((-1.5, -.5, .5, 1.5), hats):
        box((.7, .1, .8), (x, -.85, 1.85), "windowLit", .04, segments=1)
        if hat:
            passenger(x, hat)
    box((4.62, 1.74, .16), (0, 0, 1.05), "cream", 0)
    box((5.1, .5, .24), (0, 0, .6), "dark", 0)
    wheels(-1.6, -.9, .9, 1.6)
    finish(name, reach=.8, darkest=.5)


def tender():
    box((3.6, 1.6, 1.1), (0, 0, 1.15), "teal", .1, segments=1, shade=(.4, .64))
    for k in range(7):
        boulder(.48, (-1.3 + k * .43, (k % 3 - 1) * .35, 1.8), ("gold", "rock", "gold")[k % 3], k, shade=(.45, .7))
    box((4.2, .5, .24), (0, 0, .6), "dark", 0)
    wheels(-1.1, 1.1)
    finish("train_tender.glb", reach=.8, darkest=.5)


def tram():
    """Both of its ends are alike, so it can go either way."""
    box((7, 1.9, 2.3), (0, 0, 1.6), "yellow", .4, segments=3, shade=(.42, .64))
    box((7.06, 1.94, .5), (0, 0, .95), "teal", .12, segments=1)
    box((6, 1.96, .9), (0, 0, 2), "glass", .1, segments=1)
    for x in (-2, -.7, .7, 2):
        box((.14, 2, .95), (x, 0, 2), "yellow", 0)
    for x, hat in ((-2.5, "red"), (-1.2, "purple"), (.1, "teal"), (2.4, "red")):
        ball(.25, (x, -.98, 1.85), "cream", 1, soft=True)
        rod(.27, .2, (x, -.98, 2.08), hat, "z", r2=.14, sides=8)
    box((4.6, 1.2, .25), (0, 0, 2.85), "cream", .08, segments=1)
    for s in (-1, 1):
        ball(.16, (s * 3.46, -.5, 1), "lamp", 1)
    wheels(-2.4, -1.5, 1.5, 2.4)
    finish("train_tram.glb", reach=.8, darkest=.55)


city_bridge()
canyon_bridge()
engine()
coach("train_coach_a.glb", "yellow", ("red", None, "blue", None))
coach("train_coach_b.glb", "teal", (None, "hazard", None, "pink"))
tender()
tram()
