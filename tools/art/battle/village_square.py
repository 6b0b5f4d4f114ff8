"""Behind a battle: the square of Dripping. Two windows are still lit; somebody watches from one of them."""

import math

from drawing.backdrop import HEIGHT, HORIZON, WIDTH, candlelight, tone
from drawing.pixels import Pixels
from picture import clamp, rough, scatter
from battle.roadside import fir, hills, lamp, sky

COBBLES = "kmmnnPSSbl"
PLASTER, TIMBER, ROOF = "kmmnSSO", "kksspb", "kkmmPPHR"
FOOT = HORIZON + 46  # of the houses


def square(s):
    """Cobbles in rows that widen toward the viewer; each stone has one tone."""
    y, row = FOOT - 4, 0
    while y < HEIGHT:
        tall = 2 + (y - FOOT + 8) * 0.062
        wide = tall * 2.3
        for px in range(WIDTH):
            along = (px - 272) / wide + 0.5 * (row % 2)
            stone, across = math.floor(along), along % 1
            light = candlelight(px, y)
            worn = scatter(stone, row, 7) - 0.5
            for py in range(int(y), min(int(y + tall) + 1, HEIGHT)):
                down = (py - y) / tall
                joint = across < 1.2 / wide or down > 1 - 1.1 / tall
                edge = 0.10 * (down < 0.3) * (light + 0.2)
                value = 0.12 + 0.74 * light + (0.10 + 0.06 * light) * worn + edge - 0.15 * joint
                s.put(px, py, tone(COBBLES, value, px, py, 0.1))
        y, row = y + tall, row + 1


def window(s, x, y, is_lit, somebody=False):
    s.box(x - 6, y - 7, 13, 15, "s")
    for row in range(-5, 6):
        for column in range(-4, 5):
            glass = "CTFTC"[min(abs(column) // 2 + abs(row) // 3, 4)] if is_lit else "m"
            s.put(x + column, y + row, "s" if column == 0 or row == 0 else glass)
    if somebody:
        s.type(x - 3, y, (" kk", "kkkk", "kkkk", " kk", "kkkkk", "kkkkk"))
    s.box(x - 7, y + 7, 15, 2, "b" if is_lit else "p")


def house(s, x, foot, wide, tall, gable, lit, seed):
    """Plaster between dark beams under a steep roof; light of the square climbs up its front."""

    def warm(px, py):
        return 0.55 * candlelight(px, foot + 34) * clamp(1 - (foot - py) / 110)

    for py in range(foot - tall, foot):
        for px in range(x, x + wide):
            rows = (foot - py) % 38
            beam = px - x < 4 or x + wide - px < 5 or rows < 4 or abs((px - x) % 34 - 17) < 2 and rows < 38
            grain = 0.06 * (rough(px / 9, py / 7, seed, 2) - 0.5)
            value = 0.30 + warm(px, py) + grain - 0.12 * (foot - py < 3) - 0.2 * (py - foot + tall < 5)
            s.put(px, py, tone(TIMBER if beam else PLASTER, value + 0.1 * beam, px, py, 0.12))
    top = foot - tall
    for py in range(top - gable, top + 5):
        up = (top + 5 - py) / (gable + 5)
        left, right = x - 7 + up * wide * 0.16, x + wide + 7 - up * wide * 0.16
        for px in range(int(left), int(right)):
            shingle = (px + 4 * ((py // 5) % 2)) % 8 == 0 or py % 5 == 4
            value = 0.34 + 0.20 * up - 0.16 * shingle + 0.12 * (px - left < 3) + 0.08 * (scatter(px // 8, py // 5,
                    seed) - 0.5)
            s.put(px, py, "k" if py > top + 2 else tone(ROOF, value, px, py, 0.1))
    for number in range(wide // 34):
        for floor in range(tall // 38):
            place = (number + floor * 3 + seed) % 5
            window(s, x + 17 + number * 34, foot - 22 - floor * 38, place in lit,
                   place == 2 and seed == 1)


def well(s, x, foot):
    for py in range(foot - 22, foot + 1):
        for px in range(x - 22, x + 23):
            across = (px - x) / 22
            bow = 5 * math.sqrt(max(1 - across * across, 0))
            if foot - 18 - bow < py < foot - 5 + bow:
                stone = (px + 5 * (py // 6 % 2)) % 10 == 0 or py % 6 == 5
                is_hole = py < foot - 18 + bow * 0.6
                value = 0.55 - 0.34 * across - 0.25 * stone + 0.2 * candlelight(px, foot)
                s.put(px, py, "k" if is_hole else tone("kmnSSOa", value, px, py, 0.1))
    for side in (-19, 17):
        s.box(x + side, foot - 52, 3, 36, "p").box(x + side, foot - 52, 1, 36, "l")
    for row in range(14):
        half = 10 + row * 1.5
        for px in range(int(x - half), int(x + half) + 1):
            shingle = "P" if (px + 4 * (row // 4 % 2)) % 8 and row % 4 != 3 else "m"
            s.put(px, foot - 64 + row, "k" if row == 13 else "H" if px < x - half + 2 else shingle)
    s.box(x - 17, foot - 46, 34, 2, "b").box(x, foot - 44, 1, 14, "l")


def village():
    s = Pixels(WIDTH, HEIGHT, "k")
    sky(s)
    hills(s)
    for tree in range(9):
        fir(s, 236 + tree * 26 + 8 * scatter(tree, 3), HORIZON + 26, 40 + 24 * scatter(tree, 1), tree)
    square(s)
    house(s, 150, FOOT - 8, 74, 58, 40, (1,), 4)
    house(s, 424, FOOT - 6, 76, 58, 42, (), 2)
    house(s, -34, FOOT + 4, 176, 84, 66, (2, 4), 1)
    house(s, 486, FOOT + 6, 110, 84, 60, (3,), 3)
    well(s, 366, FOOT + 22)
    lamp(s, 246, FOOT + 30)
    return s


DRAWINGS = {"backgrounds/Village": village}
