"""Draws the game's pictures: all of them, or those whose names hold one of the given words.

    python3 tools/art/draw.py people/ Window

A script in one of the folders beside this file lists in DRAWINGS what it draws: from a picture's name below game/art/
to the function that returns it.
"""

import sys
from concurrent.futures import ProcessPoolExecutor
from importlib import import_module

from picture import FOLDER

SUBJECTS = sorted(path.relative_to(FOLDER).with_suffix("") for path in FOLDER.glob("*/*.py") if "DRAWINGS" in path.read_text())
SLOW = ("title/", "faces/", "people/")  # begin first


def module(subject):
    return import_module(".".join(subject.parts))


def draw(subject, name):
    module(subject).DRAWINGS[name]().save(name)


if __name__ == "__main__":
    words = sys.argv[1:] or [""]
    wanted = [(subject, name) for subject in SUBJECTS for name in module(subject).DRAWINGS if any(word in name for word in words)]
    wanted.sort(key=lambda each: not each[1].startswith(SLOW))
    with ProcessPoolExecutor() as pool:
        for drawn in [pool.submit(draw, *each) for each in wanted]:
            drawn.result()
    print(f"{len(wanted)} pictures")
