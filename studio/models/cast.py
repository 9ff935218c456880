# The mascots as they stand on the game's stages: bodies, and arms that the game moves; and what they bring along to celebrate.
# blender -b -P make.py -- cast <output folder>
from topics import *

refine(1.25)

for name, kind, mood in (
        ("mascot", RABBIT, "glad"), ("mascot_bear", BEAR, "laughs"), ("mascot_pig", PIG, "winks"), ("mascot_frog", FROG, "glad"),
        ("mascot_chick", CHICK, "laughs")):
    for model, feels in (("stands", mood), ("worries", "worries")):
        actor(kind, left=None, right=None, mood=feels)
        finish(f"{name}_{model}.glb", reach=.5, floor=True, darkest=.6, smallest=.004)

    # From the shoulder straight away from the viewer, with the elbow below.
    tube(arm((0, 0, 0), (0, .28, -.07), (0, .5, 0)), .085, kind[0], shade=(.48, .6))
    ball(.105, (0, .5, 0), kind[0], shade=(.5, .62))
    finish(f"{name}_arm.glb", reach=.2, darkest=.7, smallest=.004)

# What a hand holds goes on in the arm's direction.
rod(.024, 1.1, (0, .45, 0), "cream", sides=10)
ball(.045, (0, 1.02, 0), "gold", 2)
for k in range(12):
    row, column = k % 3, k // 3
    box((.03, .15, .15), (.035 * math.sin(column * 1.5), .62 + row * .15, .1 + column * .15), "white" if (row + column) % 2 else "black", 0, shade=(.5, .5))
finish("raceflag.glb", reach=.05, darkest=.9, smallest=0)

for x, y, z, colour in ((0, 1.05, .17, "red"), (.1, .92, -.2, "yellow"), (-.1, 1.3, -.06, "blue")):
    tube(curved([(0, 0, 0), (x * .3, y * .5, z * .2), (x, y - .24, z)], 4), .01, "white", 6)
    ball(.2, (x, y, z), colour, 3, scale=(1, 1.2, 1), shade=(.4, .75))
    ball(.035, (x, y - .24, z), colour, 2)
finish("balloons.glb", reach=.05, darkest=.9, smallest=0)

lathe([(.215 * (1 - k / 5) + .005, k * .1) for k in range(6)], "yellow", shade=(.45, .7))
for k in (0, 1.7, 3.4):
    ring(.217 * (1 - k / 5), .028, (0, 0, k * .1), ("red", "blue", "teal")[round(k / 1.7)], "z", sides=24, tube=8)
ball(.075, (0, 0, .5), "red", 2)
finish("partyhat.glb", reach=.05, darkest=.9, smallest=0)
