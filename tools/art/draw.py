"""Draws the game's pictures: all of them, or those whose names hold one of the given words.

    python3 tools/art/draw.py people/ Window
"""

import sys
from concurrent.futures import ProcessPoolExecutor
from importlib import import_module

# Each has DRAWINGS: from a picture's name below game/art/ to the function that draws it.
SUBJECTS = ("interface", "touch", "prompts", "icons", "people", "townsfolk", "faces", "neighbours", "foes", "keeper", "hilltown", "blows", "roadside", "village_square", "tallow_cellar")


def draw(subject, name):
    import_module(subject).DRAWINGS[name]().save(name)


if __name__ == "__main__":
    wanted = [(subject, name) for subject in SUBJECTS for name in import_module(subject).DRAWINGS
              if len(sys.argv) == 1 or any(word in name for word in sys.argv[1:])]
    with ProcessPoolExecutor() as pool:
        for drawn in [pool.submit(draw, *each) for each in wanted]:
            drawn.result()
    print(f"{len(wanted)} pictures")
