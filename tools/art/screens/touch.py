"""What a finger finds on the screen: a stick and four buttons of smoked glass, through which the map shows."""

import math
from functools import partial

from drawing.pixels import Pixels

SIGNS = {
    "Accept": (
        "............##",
        "...........###",
        "..........###.",
        ".........###..",
        "##......###...",
        "###....###....",
        ".###..###.....",
        "..######......",
        "...####.......",
        "....##........",
    ),
    "Back": (
        "....##.......",
        "...###.......",
        "..###........",
        ".##########..",
        "############.",
        ".###########.",
        "..###.....###",
        "...###.....##",
        "....##.....##",
        "..........###",
        "....########.",
        "....#######..",
    ),
    "Menu": (
        "############",
        "############",
        "............",
        "............",
        "############",
        "############",
        "............",
        "............",
        "############",
        "############",
    ),
    "Run": (
        "##...##.....",
        "###..###....",
        ".###..###...",
        "..###..###..",
        "...###..###.",
        "....###..###",
        "...###..###.",
        "..###..###..",
        ".###..###...",
        "###..###....",
        "##...##.....",
    ),
}



def pane(size, glass, brass, clear, firm):
    """A round pane in a ring, lighter toward the lamp; `clear` and `firm` are their alphas."""
    picture, middle = Pixels(size, size), size / 2 - 0.5
    for y in range(size):
        for x in range(size):
            far = math.hypot(x - middle, y - middle)
            if far < size / 2 - 3:
                picture.put(x, y, glass, clear)
            elif far < size / 2 - 1:
                picture.put(x, y, brass[0] if x + y < size * 0.8 else brass[1], firm)
            elif far < size / 2:
                picture.put(x, y, "k", firm)
    return picture


def stick():
    picture = pane(96, "k", "wc", 6, 9)
    for step in range(6):
        for side in range(-step, step + 1):
            for x, y in ((47.5 + side, 9 + step), (86 - step, 47.5 + side), (47.5 + side, 86 - step),
                         (9 + step, 47.5 + side)):
                picture.put(x, y, "T", 11)
    return picture


def button(sign, is_pressed):
    picture = pane(48, "b", "FT", 10, 14) if is_pressed else pane(48, "k", "wc", 7, 11)
    rows = SIGNS[sign]
    return picture.sign(24 - len(rows[0]) // 2, 24 - len(rows) // 2, rows, "F" if is_pressed else "T")


DRAWINGS = {"touch/Stick": stick, "touch/Knob": partial(pane, 48, "b", "FT", 11, 13)}
for name in SIGNS:
    DRAWINGS[f"touch/{name}"] = partial(button, name, False)
    DRAWINGS[f"touch/{name}Pressed"] = partial(button, name, True)
