"""Behind a battle: on the roofs of the hill town. The tower is close now, and it looks down."""

import math

from battle.roadside import sky
from drawing.backdrop import HEIGHT, HORIZON, WIDTH, candlelight, tone
from drawing.pixels import Pixels
from drawing.shapes import ball
from picture import clamp, rough, scatter

SHINGLE = "kkmmPPHHRA"
BRICK = "kksspNpbl"
STONE = "kkmmnnee"
RIDGE = HORIZON + 46


def tower(s):
    """Its lamp is the only one that has never been lit from outside."""
    x, top = 392, 40
    for row in range(34):  # a pointed roof, one side still in the dusk
        half = 1 + row * 0.95
        for px in range(int(x - half), int(x + half) + 1):
            s.put(px, top - 34 + row, "H" if px > x + half - 3 else "P" if px > x else "m")
    for y in range(top, RIDGE + 10):
        half = 24 + 0.05 * (y - top) + (8 if 24 < y - top < 34 else 0)
        is_open = 4 < y - top < 24
        for px in range(int(x - half), int(x + half) + 1):
            across = (px + 0.5 - x) / half
            if is_open and int((px - x + 60) / 8) % 2:  # the lamp room
                s.put(px, y, "k" if abs(px - x) > 9 or y - top < 9 else "N")
                continue
            joint = y % 9 == 0 or (px + 8 * (y // 9 % 2)) % 17 == 0
            value = 0.30 + 0.34 * across - 0.10 * joint + 0.06 * (scatter(px // 17, y // 9) - 0.5)
            s.put(px, y, tone(STONE, value, px, y, 0.12))
    for px, y in ((x - 9, 92), (x + 8, 118)):
        s.box(px - 2, y - 6, 5, 12, "k")
    for dx, long in ((-28, 16), (-17, 30), (-5, 11), (9, 24), (23, 9)):  # it has begun to run over
        s.box(x + dx, top + 32, 3, long, "N").box(x + dx, top + 32, 1, long, "B").box(x + dx - 1, top + 32 + long, 4, 3, "N")
        s.put(x + dx, top + 33 + long, "Y")


def far_roofs(s):
    """The town, rank behind rank: one side of each roof has the rest of the day."""
    looks = (("m", "n", "e", "P"), ("k", "m", "n", "H"), ("k", "m", "P", "H"), ("k", "P", "H", "R"))
    for rank, (wall, dark, light, edge) in enumerate(looks):
        foot = HORIZON + 8 + rank * 13
        for each in range(13 - rank):
            wide = 40 + 11 * rank
            x = int((each - 0.5) * (WIDTH + 60) / (13 - rank) + 26 * scatter(each, rank))
            tall, gable = 10 + int(9 * scatter(each, rank, 2)), 12 + int(9 * scatter(each, rank, 3)) + 3 * rank
            s.box(x, foot - tall, wide, tall + 20, wall)
            ridge = wide * (0.30 + 0.16 * scatter(each, rank, 8))  # seen a little from the side
            for row in range(gable):
                top, down = foot - tall - gable + row, (row + 1) / gable
                left, right = x - 4 + (ridge + 4) * (1 - down), x + wide + 4 - (wide - ridge * 1.9) * (1 - down) * 0.5
                s.box(left, top, right - left, 1, dark if row % 4 else wall)
                s.box(right - (right - left) * 0.34, top, (right - left) * 0.34, 1, light if row % 4 else dark)
                s.put(left, top, edge)
                if row == 0:
                    s.box(left, top, right - left, 1, edge)
            for number in range(2):
                if scatter(each, rank, 5 + number) > 0.52:
                    px = x + int(wide * (0.2 + 0.5 * number))
                    s.box(px, foot - tall + 3, 5, 6, "l").box(px + 1, foot - tall + 4, 3, 4, "C")
                    s.box(px + 1, foot - tall + 5, 2, 2, "F")


def smoke(s, x, y, seed):
    for each in range(16):
        px = x + 5 * math.sin(each * 0.5 + seed) + each * 1.3
        s.fill(ball(px, y - each * 4.2, 2 + each * 0.42, 1.6 + each * 0.3), "ennmmm"[min(each // 3, 5)])


def stack(s, x, foot, wide, tall, pots, seed):
    """A chimney of brick. Crabs like them."""
    for py in range(foot - tall, foot):
        for px in range(x, x + wide):
            row = (py - foot) // 7
            joint = (py - foot) % 7 == 0 or (px + 6 * (row % 2)) % 12 == 0
            light = 0.50 * candlelight(px, max(foot, 200)) + 0.36 - 0.16 * (px - x) / wide
            cap = py < foot - tall + 6
            s.put(px, py, tone(BRICK, light + 0.12 * cap - 0.16 * joint + 0.10 * (scatter(px // 12, row, seed) - 0.5), px,
                               py, 0.12))
    for pot in range(pots):
        px = x + 5 + pot * (wide - 10) // max(pots - 1, 1) - 5 * (pots > 1)
        s.box(px, foot - tall - 13, 10, 13, "s").box(px, foot - tall - 13, 4, 13, "N").box(px - 1, foot - tall - 14, 12, 3,
                "p")
        s.box(px + 1, foot - tall - 14, 8, 1, "k")
    smoke(s, x + 8, foot - tall - 16, seed)


def slope(s):
    """The roof on which one stands: rows of shingles that widen downwards."""
    y, row = RIDGE, 0
    while y < HEIGHT:
        tall = 6 + (y - RIDGE) * 0.085
        wide = tall * 1.5
        for px in range(WIDTH):
            along = (px - 272) / wide + 0.5 * (row % 2)
            number, across = math.floor(along), along % 1
            low = 1 - 0.22 * (2 * across - 1) ** 2  # their ends are round
            worn = scatter(number, row, 7) - 0.5
            for py in range(int(y), min(int(y + tall) + 2, HEIGHT)):
                down = (py - y) / tall
                light = candlelight(px, py)
                edge = across < 1.2 / wide or down > low
                moss = rough(px / 38, py / 16, 40, 3) > 0.66
                value = 0.12 + 0.72 * light + 0.13 * worn * (0.5 + light) + 0.07 * (down < 0.25) - 0.19 * edge
                s.put(px, py, tone("kkmffMMGL" if moss else SHINGLE, value, px, py, 0.12))
        y, row = y + tall, row + 1
    for px in range(WIDTH):  # the ridge
        cap = px % 22
        for py in range(RIDGE - 7, RIDGE + 3):
            light = 0.3 + 0.5 * candlelight(px, 200) - 0.045 * (py - RIDGE + 7) - 0.2 * (cap < 2)
            s.put(px, py, tone(SHINGLE, light, px, py, 0.1))


def roofs():
    s = Pixels(WIDTH, HEIGHT, "k")
    sky(s)
    tower(s)
    far_roofs(s)
    slope(s)
    stack(s, 30, RIDGE + 26, 52, 74, 2, 3)
    stack(s, 486, RIDGE + 34, 44, 62, 2, 8)
    stack(s, 212, RIDGE + 2, 26, 30, 1, 5)
    for x in range(96, 212):  # somebody's washing line; somebody's stockings
        t = (x - 82) / 130
        s.put(x, RIDGE - 34 + 12 * 4 * t * (1 - t) * clamp(t * 4), "l")
    for x, letter in ((112, "Wa"), (126, "Wa"), (148, "YB"), (172, "de")):
        s.box(x, RIDGE - 25, 5, 16, letter[0]).box(x + 3, RIDGE - 25, 2, 16, letter[1]).box(x - 3, RIDGE - 12, 7, 4,
                letter[0])
    return s


DRAWINGS = {"backgrounds/Roofs": roofs}
