# The towers behind the city's houses, in groups. Each has one that players remember, one unit high; the others look lower, and houses hide their
# feet. A second row stands so far behind the first that the air makes it paler. Towers are of stone or of glass, and by day their windows are calm
# columns or bands, a little darker than the wall; at night these are hardly seen, and only a few rooms are lit.
# blender -b -P downtown.py -- <output folder>
import os, sys
sys.path.append(os.path.dirname(os.path.abspath(__file__)))
from kit import *

STONE, GLASS = "tower", "tower2"
BEHIND = .62  # from the first row to the second
SHADED = .3  # how much darker windows are
LOWEST = .26  # houses hide the windows below


def front(left, right, low, high, y, colour, tone):
    flat([(left, y, low), (right, y, low), (right, y, high), (left, y, high)], colour, shade=(tone, tone))


def columns(x, wide, low, high, y, colour, tone):
    """Windows from the first floor to the last, side by side."""
    count = 2 if PLAIN else max(2, round(wide / .044))
    step = wide * .9 / count
    for i in range(count):
        middle = x + (i + .5 - count / 2) * step
        front(middle - step * .24, middle + step * .24, max(low, LOWEST) + .015, high - .025, y, colour, tone)


def bands(x, wide, low, high, y, colour, tone):
    """Each floor has one window from end to end."""
    step = .25 if PLAIN else .042
    for i in range(int((high - max(low, LOWEST) - .01) / step)):
        top = high - .022 - i * step
        front(x - wide * .43, x + wide * .43, top - step * .46, top, y, colour, tone)


def block(x, wide, low, high, y=0, deep=None, colour=STONE, tone=.5, windows=columns):
    deep = deep or wide * .8
    box((wide, deep, high - low), (x, y, (low + high) / 2), colour, 0, shade=(tone, tone - .06))
    if windows and high - max(low, LOWEST) > .05:
        windows(x, wide, low, high, y - deep / 2 - .003, colour, tone - SHADED)


def steps(x, wide, high, y=0, shares=((1, .7), (.72, .88), (.46, 1)), **kw):
    """Narrower towards the top."""
    low = 0
    for width, top in shares:
        block(x, wide * width, low, high * top, y, **kw)
        low = high * top


def wedge(x, wide, high, fall, y=0, colour=GLASS, tone=.5, windows=bands):
    """Its roof falls to one side."""
    slab([(-wide / 2, 0), (wide / 2, 0), (wide / 2, high - max(fall, 0)), (-wide / 2, high + min(fall, 0))], wide * .8, colour, 0, at=(x, y, 0),
        shade=(tone, tone - .06))
    windows(x, wide, 0, high - abs(fall), y - wide * .4 - .003, colour, tone - SHADED)


def pointed(x, wide, high, y=0, colour=STONE, **kw):
    """A tower with a steep roof."""
    body = high - wide * .7
    block(x, wide, 0, body, y, colour=colour, **kw)
    rod(wide * .66, wide * .7, (x, y, body + wide * .35), colour, "z", r2=.004, sides=4, turn=(0, 0, math.pi / 4), shade=(.3, .42))


def second_row(*towers):
    """Each as its place, width, height and colour. They are taller than the first row, as they look smaller."""
    for x, wide, high, colour in towers:
        steps(x, wide, high, BEHIND, ((1, 1),) if PLAIN else ((1, .82), (.74, .93), (.44, 1)), colour=colour, tone=.58, windows=None if PLAIN else columns)


def mast(x, y, low, high, r=.008):
    rod(r, high - low, (x, y, (low + high) / 2), STONE, "z", r2=.003, sides=5, shade=(.4, .4))


def lit(x, y, high, columns=3, rows=3):
    """A few windows where somebody still works. By day, they are as light as the wall."""
    for i in range(columns):
        for k in range(rows):
            if (i * 5 + k * 3 + columns) % 7 < 5:
                a, b = x + (i - columns / 2) * .024, high + k * .03
                flat([(a, y, b), (a + .015, y, b), (a + .015, y, b + .019), (a, y, b + .019)], "windowLit")


def district(name):
    finish(name, reach=.2, rays=24, darkest=.75, smallest=0, stands=True, faces=True, pixels=50)


steps(-.08, .26, .93, shares=((1, .62), (.76, .78), (.52, .9), (.28, 1)), tone=.52)
mast(-.08, 0, .91, 1.01, .024)
wedge(.17, .19, .76, .07, .08)
block(-.34, .2, 0, .62, .1, colour=GLASS, tone=.58, windows=bands)
steps(.42, .2, .66, -.04, ((1, .88), (.6, 1)), tone=.6)
block(.68, .2, 0, .5, .08, colour=GLASS, tone=.5)
pointed(-.6, .17, .62, tone=.56)
second_row((-.8, .2, .72, GLASS), (-.46, .2, .94, STONE), (.38, .2, .98, GLASS), (.63, .18, .8, STONE), (.9, .2, .64, GLASS))
lit(-.08, -.108, .5, 4, 3)
lit(.42, -.124, .5, 3, 2)
lit(-.34, .015, .4, 4, 3)
lit(-.46, BEHIND - .085, .64, 3, 3)
lit(.38, BEHIND - .085, .7, 3, 2)
district("downtown_spire.glb")

block(0, .28, 0, .76, deep=.1, colour=GLASS, windows=bands)
for side in (-1, 1):
    block(side * .105, .07, .76, .94, deep=.07, colour=GLASS, tone=.46, windows=None)
block(0, .28, .94, 1, deep=.07, colour=GLASS, tone=.46, windows=None)
steps(-.28, .2, .76, .1, ((1, .86), (.7, 1)), tone=.58)
wedge(.28, .2, .66, -.06, -.04, STONE, .52, columns)
block(.52, .2, 0, .54, .08, colour=GLASS, tone=.58)
pointed(-.54, .2, .68, tone=.52)
block(-.8, .2, 0, .5, .1, colour=GLASS, tone=.56, windows=bands)
second_row((-.9, .2, .62, GLASS), (-.66, .19, .84, STONE), (-.4, .18, .98, GLASS), (.4, .2, .94, STONE), (.7, .2, .72, GLASS))
lit(0, -.055, .62, 4, 3)
lit(-.54, -.086, .4, 3, 2)
lit(-.28, .015, .52, 3, 2)
lit(.4, BEHIND - .085, .66, 3, 3)
lit(-.66, BEHIND - .085, .56, 3, 2)
district("downtown_keyhole.glb")

rod(.05, .74, (.05, 0, .37), STONE, "z", r2=.032, sides=8, shade=(.5, .42))
ball(.1, (.05, 0, .77), GLASS, 2, shade=(.3, .5), scale=(1, 1, .8))
mast(.05, 0, .8, 1, .02)
steps(.31, .23, .74, .1, ((1, .78), (.78, .92), (.5, 1)), tone=.52)
block(-.17, .2, 0, .64, .08, colour=GLASS, tone=.56, windows=bands)
wedge(-.42, .2, .6, .07, -.02, STONE, .58, columns)
block(.57, .2, 0, .56, 0, colour=GLASS)
pointed(.82, .17, .58, .08, tone=.58)
second_row((-.66, .2, .7, GLASS), (-.38, .19, .94, STONE), (.48, .2, .98, GLASS), (.78, .2, .74, STONE))
lit(.57, -.084, .42, 3, 2)
lit(-.17, -.004, .5, 3, 2)
lit(.31, .003, .44, 4, 3)
lit(-.38, BEHIND - .085, .66, 3, 3)
lit(.48, BEHIND - .085, .72, 3, 2)
district("downtown_ball.glb")

wedge(0, .2, .72, .08, colour=GLASS)
steps(.23, .22, .62, .06, ((1, .82), (.62, 1)), tone=.56)
block(-.25, .22, 0, .52, .06, tone=.6)
block(.5, .2, 0, .46, 0, colour=GLASS, tone=.58, windows=bands)
mast(.23, .06, .62, .74)
second_row((-.46, .2, .72, GLASS), (-.19, .18, .92, STONE), (.42, .2, .84, GLASS), (.68, .18, .62, STONE))
lit(0, -.085, .46, 3, 3)
lit(-.25, -.03, .4, 4, 2)
lit(-.19, BEHIND - .085, .66, 3, 3)
lit(.42, BEHIND - .085, .52, 3, 2)
district("downtown_low_a.glb")

steps(.05, .22, .7, 0, ((1, .78), (.72, .9), (.4, 1)), tone=.54)
wedge(-.19, .2, .56, -.07, .06)
block(.29, .19, 0, .5, .04, colour=GLASS, tone=.58)
pointed(-.44, .17, .56, tone=.58)
second_row((-.64, .2, .62, STONE), (-.36, .19, .84, GLASS), (.28, .2, .96, STONE), (.54, .2, .68, GLASS))
lit(.05, -.092, .42, 3, 3)
lit(.29, -.04, .36, 3, 2)
lit(.28, BEHIND - .085, .68, 3, 3)
lit(-.36, BEHIND - .085, .56, 3, 2)
district("downtown_low_b.glb")
