"""Behind a battle: the well of Dripping, from close by. Its rope hangs straight although nothing is on it."""

import math

from battle.roadside import fir, sky
from battle.village_square import FOOT, ROOF, house, square
from drawing.backdrop import HEIGHT, HORIZON, WIDTH, candlelight, tone
from drawing.pixels import Pixels
from picture import rough, scatter

STONES = "kkmnnSSOOaa"
X, TOP, HALF = 272, 176, 78  # the middle of its mouth


def rim(s, above):
    """The wall of the well: its far side before who stands in it, its near side after."""
    for px in range(X - HALF, X + HALF + 1):
        across = (px + 0.5 - X) / HALF
        bow = 17 * math.sqrt(max(1 - across * across, 0))
        if above:
            for py in range(int(TOP - bow), int(TOP + bow) + 1):
                inner = 13 * math.sqrt(max(1 - (across * 1.16) ** 2, 0))
                is_hole = abs(py - TOP) < inner and abs(across) < 0.86
                value = 0.42 - 0.24 * across + 0.1 * (rough(px / 9, py / 5, 3, 2) - 0.5)
                joint = abs(math.atan2(py - TOP, (px - X) * 0.22) * 3.2 % 1) < 0.10
                s.put(px, py, "k" if is_hole else tone(STONES, value - 0.18 * joint, px, py, 0.1))
            continue
        for py in range(int(TOP + bow), int(TOP + bow) + 50):
            row = int((py - TOP - bow) / 12)
            turn = math.asin(max(min(across, 0.999), -0.999)) * 4.2 + 0.5 * (row % 2)
            joint = abs(turn - round(turn)) < 0.035 / max(math.cos(math.asin(max(min(across, 0.99), -0.99))), 0.2) \
                or (py - TOP - bow) % 12 < 1.2
            stone = scatter(round(turn - 0.5), row, 7) - 0.5
            light = 0.34 - 0.34 * across + 0.34 * candlelight(px, 212)
            s.put(px, py, tone(STONES, light + 0.10 * stone - 0.22 * joint - 0.006 * (py - TOP - bow), px, py, 0.1))


def frame(s):
    """Two posts, a winch, and a roof of its own."""
    for side, x in ((-1, X - HALF + 6), (1, X + HALF - 12)):
        for py in range(76, TOP + 6):
            for px in range(x, x + 7):
                value = 0.60 - 0.09 * (px - x) + 0.10 * (rough(px / 3, py / 22, 4, 2) - 0.5) - 0.08 * (side > 0)
                s.put(px, py, tone("kspblc", value, px, py, 0.1))
    s.box(X - HALF + 2, 104, 2 * HALF - 4, 6, "p").box(X - HALF + 2, 104, 2 * HALF - 4, 2, "l")
    for x in range(X - 26, X + 26, 5):  # rope on the winch
        s.box(x, 101, 4, 12, "l").box(x, 101, 2, 12, "c").box(x, 111, 4, 2, "p")
    s.box(X - 1, 112, 3, TOP - 114, "c").box(X + 1, 112, 1, TOP - 114, "b")
    for row in range(0, TOP - 116, 5):
        s.put(X - 1 + row % 3, 114 + row, "p")
    for row in range(40):
        half = 26 + row * 1.75
        for px in range(int(X - half), int(X + half) + 1):
            shingle = (px + 5 * (row // 6 % 2)) % 10 == 0 or row % 6 == 5
            value = 0.30 + 0.010 * row + 0.16 * (px < X - half + 3) + 0.10 * (scatter(px // 10, row // 6, 5) - 0.5)
            s.put(px, 40 + row, "k" if row > 37 else tone(ROOF, value - 0.15 * shingle, px, 40 + row, 0.1))


def puddles(s):
    """It has been out already, and not on its own."""
    for x, y, wide in ((176, 244, 26), (352, 236, 22), (306, 268, 34), (226, 286, 18)):
        for py in range(int(y - wide * 0.2), int(y + wide * 0.2) + 1):
            for px in range(x - wide, x + wide + 1):
                far = math.hypot((px - x) / wide, (py - y) / (wide * 0.2)) + 0.3 * (rough(px / 9, py / 4, x, 2) - 0.5)
                if far < 1:
                    s.put(px, py, "o" if far < 0.5 and (px + 2 * py) % 17 < 3 else "d" if far < 0.8 else "e")


def well():
    s = Pixels(WIDTH, HEIGHT, "k")
    sky(s)
    for tree in range(11):
        fir(s, 176 + tree * 20 + 8 * scatter(tree, 3), HORIZON + 30, 60 + 34 * scatter(tree, 1), tree)
    square(s)
    house(s, -60, FOOT + 10, 196, 98, 74, (2,), 1)
    house(s, 408, FOOT + 10, 196, 98, 74, (), 3)
    frame(s)
    rim(s, True)
    s.box(X - 1, TOP - 12, 3, 14, "c").box(X + 1, TOP - 12, 1, 14, "b")
    rim(s, False)
    puddles(s)
    return s


DRAWINGS = {"backgrounds/Well": well}
