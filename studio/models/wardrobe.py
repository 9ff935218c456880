# What the mascots put on when a new player chooses one of them, made around their standing bodies.
# blender -b -P make.py -- wardrobe <output folder>
from topics import *

refine(1)


def cap(colour, r=.37, low=1.13, high=.29):
    """A dome on the head."""
    lathe([(r * math.cos(a) + .001, low + high * math.sin(a)) for a in (k * math.pi / 24 for k in range(13))], colour, scale=(1, .9, 1), shade=(.42, .66))


# The rabbit races.
ring(.312, .026, (0, -.03, 1.19), "soil", "z", scale=(1, 1.6, .88))
for side in (-1, 1):
    at = Vector((side * .13, -.345, 1.2))
    ball(.125, at, "glass", scale=(1, .45, .88), turn=(-.38, 0, side * .3))
    ring(.125, .036, at, "gold", turn=(-.38, 0, side * .3), scale=(1, 1, .88))
finish("goggles.glb", reach=.1, darkest=.7, smallest=0)

# The bear drives for the team.
cap("blue")
ball(.3, (0, -.34, 1.16), "blue", scale=(.95, .8, .13), turn=(.2, 0, 0), shade=(.4, .6))
ring(.365, .026, (0, 0, 1.14), "white", "z", scale=(1, 1, .9))
slab(star(.11, .055), .04, "yellow", .012, at=(0, -.31, 1.275), turn=(-.5, 0, 0))
ball(.045, (0, 0, 1.43), "white", 2)
finish("teamcap.glb", reach=.15, darkest=.6, smallest=0)

# The pig wants to fly.
cap("yellow", .3, 1.19, .22)
ring(.3, .04, (0, 0, 1.2), "red", "z", scale=(1, 1, .9))
rod(.024, .16, (0, 0, 1.46), "white", "z")
for side, colour in ((-1, "red"), (1, "blue")):
    ball(.15, (side * .15, 0, 1.54), colour, scale=(1, .42, .16), turn=(side * .35, 0, 0), shade=(.45, .65))
ball(.045, (0, 0, 1.55), "white", 2)
finish("propellercap.glb", reach=.15, darkest=.6, smallest=0)

# The chick is on holiday.
lathe([(.001, 1.25), (.54, 1.2), (.56, 1.225), (.3, 1.28), (.27, 1.46), (.2, 1.5), (.001, 1.51)], "cream", scale=(1, .9, 1), shade=(.42, .66))
lathe([(.306, 1.265), (.312, 1.28), (.3, 1.35), (.28, 1.36)], "flowerA", scale=(1.01, .91, 1))
finish("strawhat.glb", reach=.15, darkest=.6, smallest=0)

# The frog conjures.
since = parts()
lathe([(.001, 0), (.25, 0), (.25, .03), (.15, .035), (.165, .33), (.15, .345), (.001, .345)], "purple", shade=(.42, .62))
lathe([(.154, .035), (.162, .04), (.166, .1), (.156, .105)], "yellow")
place(since, 0, -.02, 1.33, lean=.12)
finish("tophat.glb", reach=.15, darkest=.6, smallest=0)
