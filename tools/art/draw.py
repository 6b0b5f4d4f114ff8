"""Draws the game's pictures: all of them, or those whose names hold one of the given words.

    python3 tools/art/draw.py people/ Window

A script in one of the folders beside this file lists in DRAWINGS what it draws: from a picture's name below game/art/
to the function that returns it.
"""

import sys
from concurrent.futures import ProcessPoolExecutor
from importlib import import_module

from picture import FOLDER

SCRIPTS = [path for path in sorted(FOLDER.glob("*/*.py")) if "DRAWINGS" in path.read_text()]
SUBJECTS = [".".join(path.relative_to(FOLDER).with_suffix("").parts) for path in SCRIPTS]
SLOW = ("title/", "faces/", "people/")  # begin first


def draw(subject, name):
    import_module(subject).DRAWINGS[name]().save(name)


if __name__ == "__main__":
    words = sys.argv[1:] or [""]
    drawings = [(subject, name) for subject in SUBJECTS for name in import_module(subject).DRAWINGS]
    wanted = [each for each in drawings if any(word in each[1] for word in words)]
    wanted.sort(key=lambda each: not each[1].startswith(SLOW))
    if not wanted:
        sys.exit(f"There is no picture whose name holds {' or '.join(words)}.")
    with ProcessPoolExecutor() as pool:
        for drawn in [pool.submit(draw, *each) for each in wanted]:
            drawn.result()
    print(f"{len(wanted)} pictures")
