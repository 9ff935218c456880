# What people in the canyon build with: boards, shingles, windows, lamps. And what the wind leaves at the foot of it all. Fronts look at the viewer.
import os
import backdrop, unseen
from backdrop import *


AFAR = .08  # beyond the river, narrower edges than this can't be seen


def finish(name, edges=0, **kw):
    """Whoever looks at it stands before it, so even the full model does without its back. edges: narrower ones aren't rounded."""
    for o in bpy.context.scene.objects:
        for bevel in [m for m in o.modifiers if m.width < edges]:
            o.modifiers.remove(bevel)
    backdrop.finish(name, stands=True, faces=True, **kw)
    if not PLAIN:
        unseen.leave_out(os.path.join(OUT, name), stands=True, faces=True)


def drift(wide, deep, high=.35, x=0, y=0, seed=1, colour="sand"):
    """Sand in which something stands. It falls away evenly, so the land may slope a little."""
    rnd, sides = random.Random(seed), fewer(26, 9, .4)
    worn = [rnd.uniform(.9, 1.08) for _ in range(sides)]
    worn = [(worn[k - 1] + worn[k]) / 2 for k in range(sides)]
    rows = ((1.06, -1), (.86, high * .55), (.5, high)) if not PLAIN else ((1.03, -.8), (.6, high))
    turns = [2 * math.pi * k / sides for k in range(sides)]
    woven([[(x + wide * share * out * math.cos(a), y + deep * share * out * math.sin(a), z) for out, a in zip(worn, turns)] for share, z in rows],
        colour, closed=True, lid=True, shade=(.44, .56))


def worn_rock(at, layers, seed, sides=20, flutes=0., wild=.34, **kw):
    """Rock that the wind has made round. layers: (height, radius, tone) from foot to top; it has the colour of the land, so it suits every light.
    wild: how far it is from round. flutes: how deep water has cut into it from above. The plain one throws the shadow of both, so it lies within the other."""
    sides = 7 if PLAIN else sides

    def build(b):
        tone, rows = b.verts.layers.float.new("tone"), []
        for z, r, light in layers:
            rows.append([])
            for k in range(sides):
                a = 2 * math.pi * k / sides
                way = Vector((math.cos(a), math.sin(a), z * .22))
                out = r * (.95 if PLAIN else 1) * (1 + wild * noise.noise(way * 1.1 + Vector((seed * 3.1, seed, 0))))
                out *= 1 - flutes * (.12 if PLAIN else abs(noise.noise(Vector((way.x * 2.4, way.y * 2.4, seed * 1.7 + z * .05)))))
                v = b.verts.new((out * way.x, out * way.y * .88, z + .3 * noise.noise(way * .9 + Vector((0, seed, 7)))))
                v[tone] = light
                rows[-1].append(v)
        weave(b, rows)
        b.faces.new(rows[-1])
        b.faces.new(rows[0][::-1])
    return part(mesh(build), "sand", at=at, **kw)


def banded(*outline, dark=.36, light=.66):
    """Layers of a worn rock: those that stick out are the lighter ones."""
    return [(z, r, light if k % 4 < 2 else dark) for k, (z, r) in enumerate(outline)]


def stones(*places, colours=("sand", "rock")):
    """(x, y, size) each. Plain machines have the large ones only."""
    for k, (x, y, r) in enumerate(places):
        if not PLAIN or r > .75:
            cobble(r, (x, y, r * .3), colours[k % len(colours)], k + r, shade=(.42, .68))


def tufts(*places, colour="grass2", size=1):
    """Dry grass in the wind."""
    if PLAIN:
        return
    for x, y in places:
        for k in range(5):
            lean = (k - 2) * .28
            high = (.5 + .22 * (k % 2)) * size
            rod(.06 * size, high, (x + (k - 2) * .1 * size + math.sin(lean) * high / 2, y + k % 2 * .08, .1 + high / 2), colour, "z", r2=.005, sides=4, ends=False,
                turn=(0, lean, 0), shade=(.3, .72))


def boards(wide, high, at, colour, count, thick=.16, seed=0, shade=(.36, .56)):
    """A wall of planks, none exactly like the next; `at` is the middle of its foot."""
    x, y, z = at
    if PLAIN:
        box((wide, thick, high), (x, y, z + high / 2), colour, 0, shade=shade)
        return
    rnd = random.Random(seed)
    for k in range(count):
        tone = rnd.uniform(-.07, .07)
        box((wide / count * .95, thick, high), (x + ((k + .5) / count - .5) * wide, y, z + high / 2), colour, .035, segments=1, shade=(shade[0] + tone, shade[1] + tone))


def shingles(wide, at, down, rise, colours, rows, count, seed=0):
    """On a roof that falls towards the viewer, from its ridge `at`: by `rise`, over the distance `down`."""
    x, y, z = at
    slope, long = math.atan2(rise, down), math.hypot(rise, down)
    if PLAIN:
        return
    rnd = random.Random(seed)
    step, each = long / rows, wide / count
    for row in range(rows):
        for k in range(count + row % 2):
            t = (row + 1) * step
            left, right = max(k - row % 2 / 2, 0), min(k + 1 - row % 2 / 2, count)
            w, h = (right - left) * each * .95, step * 1.25
            outline = [(-w / 2, h), (-w / 2, h * .2), (-w * .3, 0), (w * .3, 0), (w / 2, h * .2), (w / 2, h)]
            tone = rnd.uniform(-.06, .08)
            slab(outline, .1, colours[rnd.randrange(len(colours))], 0, turn=(slope - math.pi / 2 + .06, 0, 0), shade=(.42 + tone, .56 + tone),
                at=(x - wide / 2 + (left + right) / 2 * each, y - t * math.cos(slope) - .06 * math.sin(slope), z - t * math.sin(slope) + .09 * math.cos(slope)))


def gable(long, deep, rise, at, colour, ends="plank"):
    """A roof whose ridge runs from left to right; `at` is the middle of its foot."""
    x, y, z = at
    slab([(-deep / 2, 0), (deep / 2, 0), (0, rise)], long - .5, ends, 0, at=at, turn=(0, 0, math.pi / 2), shade=(.4, .56))
    slab([(-deep / 2 - .12, -.12), (-deep / 2, -.2), (0, rise - .1), (deep / 2, -.2), (deep / 2 + .12, -.12), (0, rise + .1)], long, colour, 0, at=at, turn=(0, 0, math.pi / 2),
        shade=(.36, .6))


def window(x, y, z, wide=.8, high=.9, frame="cream", sill="wood"):
    """With a lamp behind it. `y` is the wall's front."""
    if PLAIN:
        box((wide + .1, .16, high + .1), (x, y - .02, z), "windowLit", 0)
        return
    box((wide + .26, .14, high + .26), (x, y - .03, z), frame, .04, segments=1, shade=(.44, .6))
    for s in (-1, 1):  # light falls through the lower panes
        for t, colour in ((-1, "windowLit"), (1, "glass")):
            box((wide / 2 - .05, .1, high / 2 - .05), (x + s * wide / 4, y - .08, z + t * high / 4), colour, 0)
    box((wide + .5, .34, .13), (x, y - .14, z - high / 2 - .16), sill, .03, segments=1)


def door(x, y, z, wide=.95, high=1.75, colour="teal", frame="cream"):
    """`z` is its threshold."""
    if not PLAIN:
        box((wide + .3, .16, high + .15), (x, y - .02, z + high / 2 + .07), frame, .04, segments=1, shade=(.42, .6))
        box((wide + .5, .6, .16), (x, y - .25, z - .02), "kerb", .04, segments=1)
        ball(.075, (x + wide * .32, y - .2, z + high * .46), "gold", 1)
    boards(wide, high, (x, y - .08, z), colour, 3, thick=.14, shade=(.4, .6))


def lantern(x, y, z, size=1):
    """On a hook that sticks out of a wall."""
    if not PLAIN:
        tube([(x, y, z + .42 * size), (x, y - .3 * size, z + .46 * size), (x, y - .36 * size, z + .26 * size)], .04 * size, "dark", 5)
        for up, r in ((.2, .2), (-.24, .17)):
            rod(r * size, .1 * size, (x, y - .36 * size, z + up * size), "dark", "z", r2=r * .6 * size if up > 0 else None, sides=8)
    rod(.15 * size, .36 * size, (x, y - .36 * size, z - .02 * size), "lamp", "z", sides=8)


def keg(x, y, z, r=.42, colour="plank", hoops="iron"):
    """A barrel that stands; `z` is its foot."""
    high = 2.5 * r
    if PLAIN:
        rod(.95 * r, high, (x, y, z + high / 2), colour, "z", shade=(.36, .62))
        return
    hull([(0, 0, 1.72 * r, 1.72 * r, 2), (high * .25, 0, 2 * r, 2 * r, 2), (high * .75, 0, 2 * r, 2 * r, 2), (high, 0, 1.72 * r, 1.72 * r, 2)], colour, 14, at=(x, y, z),
        turn=(0, -math.pi / 2, 0), shade=(.36, .62))
    for t in (.2, .8):
        rod(r * 1.02, .1, (x, y, z + high * t), hoops, "z", sides=14)


def eye(x, y, z, r, look=0):
    """It looks at the viewer, or a little past him."""
    ball(r, (x, y, z), "white", 2, scale=(.92, .6, 1.1), face=True)
    ball(r * .6, (x + look * r * .35, y - r * .42, z - r * .05), "black", 1 if PLAIN else 2, scale=(.9, .5, 1.15), face=True)
    if not PLAIN:
        ball(r * .22, (x + look * r * .35 - r * .2, y - r * .74, z + r * .3), "white", 1)


def tank(x, y, z, r, high, colour, roof, hoops):
    """Water for whoever passes."""
    rod(r * 1.16, .26, (x, y, z), "wood", "z", sides=18, bevel=.04, segments=1)
    rod(r, high, (x, y, z + high / 2 + .1), colour, "z", r2=r * .95, sides=20, ends=False, shade=(.38, .62))
    if not PLAIN:
        for k in range(12):
            a = math.pi * (1 + (k + .5) / 12)
            box((.05, .05, high), (x + r * .99 * math.cos(a), y + r * .99 * math.sin(a), z + high / 2 + .1), "wood", 0, shade=(.3, .4))
    for t in () if PLAIN else (.2, .8):
        rod(r * 1.03, .2, (x, y, z + .1 + high * t), hoops, "z", sides=20)
    rod(r * 1.2, r * .72, (x, y, z + high + .1 + r * .36), roof, "z", r2=.08, sides=20, shade=(.42, .66))
    ball(.2, (x, y, z + high + .15 + r * .74), "hazard", 1)
