# Runs a model script, or unseen.py, so that it finds the others: blender -b -P make.py -- vehicles <output folder>
import os, runpy, sys

FOLDER = os.path.dirname(os.path.abspath(__file__))
sys.path.append(FOLDER)
runpy.run_path(os.path.join(FOLDER, sys.argv.pop(sys.argv.index("--") + 1) + ".py"), run_name="__main__")
