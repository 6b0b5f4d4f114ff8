"""The music player: sixteen candles on a board, whose flames grow and shrink, and the signs of its buttons."""

import math

from drawing.backdrop import tone
from drawing.pixels import Pixels, in_rows
from drawing.shapes import ball, blob, box
from drawing.small import SmallThing
from picture import clamp, rough, scatter
from screens.counter import DARKER

WIDTH, HEIGHT, BOARD = 524, 138, 120
CANDLES = [(22 + number * 32, BOARD - 20 - int(26 * scatter(number, 5))) for number in range(16)]  # their wicks
FLAME, TALLEST = (14, 48), 9


def candle(number, top):
    half, foot = 6 + int(2 * scatter(number, 6)), BOARD - top + 6
    it = SmallThing(32, foot + 4)
    it.add(ball(16, foot, half + 5, 3), "tallow", -0.1)
    it.add(box(16 - half, 4, half * 2, foot - 3), "wax", -0.1)
    for drip in range(3):
        x, low = 16 - half + drip * (half - 2), 8 + 12 * scatter(number, drip, 1)
        it.add(blob((x, 3), (x + 3.4, 3), (x + 3.4, low), (x, low)), "wax")
    it.add(ball(16, 4, half, 2), "wax", flat=2)
    it.type(15, 0, ["pp", "pp", "pp", "pp"])
    return it.picture()


def choir(is_lit):
    s = Pixels(WIDTH, HEIGHT)
    for y in range(HEIGHT):
        for x in range(WIDTH):
            grain = 0.16 * (rough(x / 60, y / 9, 3, 3) - 0.5)
            if y >= BOARD:
                light = 0.62 - 0.03 * (y - BOARD) if is_lit else 0.16
                s.put(x, y, tone("kspblcw", light + grain + 0.12 * (y == BOARD), x, y, 0.2))
            else:
                far = abs(y - 70) / 100
                light = 0.62 * clamp(1 - far) if is_lit else 0.10 * clamp(1 - far)
                s.put(x, y, tone("kksspbl" if is_lit else "kkkkks", light + grain, x, y, 0.4))
    for number, (x, top) in enumerate(CANDLES):
        picture = candle(number, top)
        for (column, row), letter in picture.spots.items():
            for _ in range(0 if is_lit else 4):
                letter = DARKER.get(letter, letter)
            s.put(x - 16 + column, top - 3 + row, letter)
    return s


def flame(step):
    """The first one has gone out and still glows."""
    wide, tall = FLAME
    s = Pixels(wide, tall)
    if step == 0:
        return s.type(6, tall - 4, ["BE", "NB"])
    high = 7 + 38 * (step / TALLEST) ** 1.2
    for y in range(tall):
        up = (tall - 2 - y) / high
        if not 0 <= up <= 1:
            continue
        body = (1.5 + 4.6 * (step / TALLEST) ** 0.6) * math.sin(math.pi * clamp(up * 0.86 + 0.14) ** 0.62) ** 0.9
        sway = 1.2 * math.sin(step * 2.3) * up * up
        for x in range(wide):
            far = abs(x + 0.5 - wide / 2 - sway) / max(body, 0.5)
            if far < 1:
                heat = (1 - far) * (1.25 - up)
                s.put(x, y, "E" if heat < 0.16 else "C" if heat < 0.38 else "T" if heat < 0.6 else "F" if heat < 0.85 else "W")
    return s


SIGNS = {
    "Play": ("..##......", "..####....", "..######..", "..########", "..########", "..######..", "..####....", "..##......"),
    "Pause": (".###..###.",) * 8,
    "Loop": (".......#..", ".########.", "#......#..", "#.........", ".........#", "..#......#", ".########.", "..#......."),
    "Rumble": ("#..####..#", "#.######.#", "#.##..##.#", "#.##..##.#", "#.######.#", "#.######.#", "#.##..##.#", "#..####..#"),
}


def sign(name, letter):
    rows = SIGNS[name]
    return Pixels(16, 16).sign(3, 8 - len(rows) // 2, rows, letter).outlined()


DRAWINGS = {
    "ui/Play": lambda: sign("Play", "F"),
    "ui/Pause": lambda: sign("Pause", "F"),
    "ui/LoopOn": lambda: sign("Loop", "T"),
    "ui/LoopOff": lambda: sign("Loop", "b"),
    "ui/RumbleOn": lambda: sign("Rumble", "T"),
    "ui/RumbleOff": lambda: sign("Rumble", "b"),
    "pictures/Choir": lambda: choir(False),
    "pictures/ChoirLit": lambda: choir(True),
    "ui/ChoirFlame": lambda: in_rows([flame(step) for step in range(TALLEST + 1)], TALLEST + 1),
}
