# What fans have painted on the road where it climbs. The game bends it onto the slope. It is bold and has few colours: it is seen from low beside the
# road, and must not be taken for anything to collect.
# blender -b -P fanpaint.py -- <output folder>
import os, sys
sys.path.append(os.path.dirname(os.path.abspath(__file__)))
from kit import *

# As dull as the road, whatever they are elsewhere.
polish(**dict.fromkeys(("white", "cream", "red", "yellow", "pink", "flowerA", "amber", "plank", "dark", "cactus"), .02))

# Of a unit along the road, across it, and up the slope for each unit of height. On a climb, players see the road from below and from its side. There these make a
# circle round when it is half a picture ahead; nearer it leans a little one way, and further away the other.
LONG, DEEP, LEAN = 1.6, 4.4, 2.2
# The height of the ground across the road, which has a ridge between the lanes in most worlds: the distance from its middle, and the height.
RIDGE = (0, .15), (1.25, .15), (2.4, .07), (2.9, .025), (9, .025)
LAYER = .012
ROSE = "flowerA", .5  # red would mean danger


def painted(outline, colour, tone=.5, layer=0, lean=LEAN):
    """outline: (right, up) as the viewer sees it, from the mark's middle."""
    laid([(LONG * x + lean * up, DEEP * up) for x, up in outline], colour, tone, layer)


def laid(outline, colour, tone=.5, layer=0):
    """Flat on the road. outline: (right, back) from the mark's middle, which is between the lanes."""
    def build(b):
        b.faces.new([b.verts.new((x, back, 0)) for x, back in outline])
        b.normal_update()
        if b.faces[:][0].normal.z < 0:
            bmesh.ops.reverse_faces(b, faces=b.faces[:])
        across = [y * side for y, _ in RIDGE[1:-1] for side in (-1, 1)]
        for place, normal in [((0, y, 0), (0, 1, 0)) for y in across] + [((x, 0, 0), (1, 0, 0)) for x in range(-4, 5)]:
            bmesh.ops.bisect_plane(b, geom=b.verts[:] + b.edges[:] + b.faces[:], plane_co=place, plane_no=normal)
        for v in b.verts:
            v.co.z = ridge(abs(v.co.y)) + LAYER * layer
    part(mesh(build), colour, shade=(tone, tone))


def ridge(away):
    for (near, high), (far, low) in zip(RIDGE, RIDGE[1:]):
        if away <= far:
            return high + (low - high) * (away - near) / (far - near)


def oval(x, up, long, high, sides=20):
    return [(x + long * math.cos(a), up + high * math.sin(a)) for a in (k * 2 * math.pi / sides for k in range(sides))]


def blot(x, up, long, high, colour, layer, tone=.5):
    painted(oval(x, up, long, high, 10), colour, tone, layer)


def head(parts, colour, tone=.5):
    """Ovals in one colour, with a white line around all of them."""
    for layer, wider, paint, light in ((0, .13, "white", .44), (1, 0, colour, tone)):
        for k, (x, up, long, high) in enumerate(parts):
            painted(oval(x, up, long + wider, high + wider), paint, light, layer + .1 * k)


def eyes(apart, up, r=.17):
    for side in (-1, 1):
        blot(side * apart, up, r, r * 1.2, "dark", 2)


def smile(wide, up, deep):
    turns = [math.pi * (1 + k / 8) for k in range(9)]
    painted([(wide * math.cos(a), up + deep * math.sin(a)) for a in turns], "red", .4, 2)


def frog():
    head([(0, -.25, 1.65, .9), (-.85, .6, .5, .5), (.85, .6, .5, .5)], "cactus", .62)
    for side in (-1, 1):
        blot(side * .85, .62, .33, .33, "white", 2)
        blot(side * .85 + .06, .6, .17, .2, "dark", 3)
    smile(.95, -.3, .48)


def pig():
    head([(0, -.1, 1.55, 1), (-1.1, .72, .42, .42), (1.1, .72, .42, .42)], "pink")
    eyes(.85, .25)
    blot(0, -.25, .62, .4, "flowerA", 2)
    for side in (-1, 1):
        blot(side * .24, -.25, .11, .17, "dark", 3)


def bear():
    head([(0, -.15, 1.5, .98), (-1.1, .7, .48, .45), (1.1, .7, .48, .45)], "plank")
    eyes(.72, .2)
    blot(0, -.42, .68, .46, "cream", 2)
    blot(0, -.25, .26, .17, "dark", 3)


def chick():
    head([(0, -.12, 1.4, 1), (-.2, .86, .2, .2), (.2, .86, .2, .2)], "yellow", .42)
    eyes(.72, .15)
    painted([(-.45, -.15), (0, -.62), (.45, -.15), (0, .08)], "amber", .45, 2)


def rabbit():
    head([(0, -.42, 1.3, .7), (-.62, .5, .36, .6), (.62, .5, .36, .6)], "white", .5)
    for side in (-1, 1):
        blot(side * .62, .54, .17, .4, "pink", 2)
    eyes(.6, -.35)
    blot(0, -.62, .2, .14, "flowerA", 2)


def heart(size):
    points = []
    for k in range(28):
        a = k * 2 * math.pi / 28
        points.append((size * math.sin(a) ** 3, size * (13 * math.cos(a) - 5 * math.cos(2 * a) - 2 * math.cos(3 * a) - math.cos(4 * a) + 2) / 15))
    return points


def star(r):
    return [(s * math.sin(a), s * math.cos(a)) for a, s in ((k * math.pi / 5, r * (.5 if k % 2 else 1)) for k in range(10))]


def arrows():
    """Up the hill."""
    for k, colour in enumerate(("white", "yellow", "white")):
        x = 1.1 * k - 1.7
        painted([(x, 1.15), (x + .6, 1.15), (x + 1.3, 0), (x + .6, -1.15), (x, -1.15), (x + .7, 0)], colour, .46, lean=0)


def chequer():
    """Before the crest."""
    for column in range(3):
        for row in range(6):
            x, up = .7 * column - 1.05, .4 * row - 1.2
            painted([(x, up), (x + .7, up), (x + .7, up + .4), (x, up + .4)], *(("white", .46) if (row + column) % 2 else ROSE), lean=0)


def save(name):
    finish(f"paint_{name}.glb", darkest=1)


if __name__ == "__main__" and not PLAIN:  # the simple road has none
    for draw in (frog, pig, bear, chick, rabbit, arrows, chequer):
        draw()
        save(draw.__name__)
    for name, outline, colour, size in (("heart", heart, ROSE, 1.07), ("star", star, ("yellow", .46), 1.06)):
        for layer, wider, paint in ((0, .18, ("white", .46)), (1, 0, colour)):
            painted(outline(size + wider), *paint, layer)
        save(name)
