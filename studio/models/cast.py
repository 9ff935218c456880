# The mascots with arms and legs, as they stand on the game's stages and speak in popups.
# blender -b -P make.py -- cast <output folder>
from topics import *

refine(1.25)

for name, kind, left, right, mood in (
        ("mascot", RABBIT, HIP, WAVES, "glad"), ("mascot_bear", BEAR, UP, UP, "laughs"), ("mascot_pig", PIG, HIP, UP, "winks"),
        ("mascot_frog", FROG, WAVES, HIP, "glad"), ("mascot_chick", CHICK, UP, HIP, "laughs")):
    actor(kind, left=left, right=right, mood=mood)
    finish(f"{name}_stands.glb", reach=.5, floor=True, darkest=.5, smallest=.004)
