"""What a finger finds on the screen: a stick and buttons of smoked glass, through which the map shows, and the signs
that say what a button does."""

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
    "Settings": (
        "......##......",
        "..##.####.##..",
        "..##########..",
        "...########...",
        "..###....###..",
        ".###......###.",
        "####......####",
        "####......####",
        ".###......###.",
        "..###....###..",
        "...########...",
        "..##########..",
        "..##.####.##..",
        "......##......",
    ),
    "Debug": (
        "..#......#..",
        "...#....#...",
        "...######...",
        "#.########.#",
        ".####..####.",
        "..###..###..",
        "#####..#####",
        "..###..###..",
        ".####..####.",
        "#.###..###.#",
        "...##..##...",
        "....####....",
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


def sign(name):
    rows = SIGNS[name]
    return Pixels(24, 24).sign(12 - len(rows[0]) // 2, 12 - len(rows) // 2, rows, "T")


def grip():
    """What one drags along a slider."""
    return pane(16, "b", "FT", 16, 16)


def halo():
    """Around what can be moved, in white for any colour."""
    picture, middle = Pixels(96, 96), 47.5
    for y in range(96):
        for x in range(96):
            far = math.hypot(x - middle, y - middle)
            if far < 47:
                picture.put(x, y, "F", 16 if far > 44 else 4)
    return picture


DRAWINGS = {
    "touch/Stick": stick,
    "touch/Knob": partial(pane, 48, "b", "FT", 11, 13),
    "touch/Button": partial(pane, 48, "k", "wc", 7, 11),
    "touch/ButtonPressed": partial(pane, 48, "b", "FT", 10, 14),
    "touch/Grip": grip,
    "touch/Halo": halo,
}
DRAWINGS |= {f"touch/{name}": partial(sign, name) for name in SIGNS}
