"""Behind a battle: Dereza Vuri's shop. A thousand candles, all for sale, and somebody has spun the prices on."""

import math

from drawing.backdrop import HEIGHT, WIDTH, candlelight, tone
from drawing.pixels import Pixels
from drawing.shapes import ball, limb
from picture import clamp, rough, scatter

WOOD, PANEL, CARPET = "kksspbblc", "kkmPPHHRA", "kksNNBBYA"
WALL = 158  # its foot
LAMPS = ((96, 62), (272, 44), (448, 62))


def light(x, y):
    near = max(clamp(1 - math.hypot((x - a) / 130, (y - b) / 108)) for a, b in LAMPS)
    return 0.62 * near ** 1.2 + 0.42 * candlelight(x, max(y, 176))


def wall(s):
    for y in range(WALL):
        for x in range(WIDTH):
            groove = x % 34 < 2 or y in (8, 9)
            value = 0.16 + 0.62 * light(x, y) + 0.08 * (rough(x / 6, y / 46, 3, 2) - 0.5) - 0.14 * groove
            s.put(x, y, tone(PANEL, value, x, y, 0.16))


def candle(s, x, foot, tall, wide, kind, glow):
    """Of plain tallow, of red wax, or of the blue that costs more."""
    side, body, face = (("l", "w", "T"), ("N", "B", "Y"), ("n", "e", "d"), ("c", "T", "F"))[kind]
    if glow < 0.16:
        side, body, face = ("s", "p", "b") if kind != 2 else ("m", "n", "n")
    elif glow < 0.30:
        side, body, face = ("p", "l", "c") if kind in (0, 3) else ("s", "N", "N") if kind == 1 else ("m", "n", "e")
    s.box(x, foot - tall, wide, tall, body).box(x, foot - tall, 1, tall, face).box(x + wide - 1, foot - tall, 1, tall, side)
    s.put(x + wide // 2, foot - tall - 1, "k")


def shelves(s, x1, x2, tops, seed):
    for row, y in enumerate(tops):
        x = x1 + 4
        while x < x2 - 8:
            tall, wide = 8 + int(13 * scatter(x, row, seed)), 3 + int(3 * scatter(x, row, seed, 2))
            if scatter(x, row, seed, 3) > 0.10:
                candle(s, x, y, tall, wide, int(4 * scatter(x // 40, row, seed, 4)), light(x, y - 8))
            x += wide + 1 + int(2 * scatter(x, row, seed, 5))
        for px in range(x1, x2):
            value = 0.22 + 0.74 * light(px, y)
            for py, less in ((y, 0), (y + 1, 0.14), (y + 2, 0.24), (y + 3, 0.34)):
                s.put(px, py, tone(WOOD, value - less, px, py, 0.1))
    for x in (x1, x2 - 3):
        s.box(x, tops[0] - 26, 3, WALL - tops[0] + 26, "s").box(x, tops[0] - 26, 1, WALL - tops[0] + 26, "p")


def door(s):
    """Behind the counter; whatever lives there has eight of everything."""
    for y in range(56, WALL):
        for x in range(232, 313):
            dx = (x - 272) / 40
            if y < 88 and dx * dx + ((88 - y) / 32) ** 2 > 1:
                continue
            frame = abs(dx) > 0.86 or y < 88 and dx * dx + ((88 - y) / 32) ** 2 > 0.74
            s.put(x, y, tone(WOOD, 0.24 + 0.6 * light(x, y), x, y, 0.1) if frame else "k")
    for spoke in range(9):
        angle = math.pi * (0.02 + 0.48 * spoke / 8)
        for far in range(62):
            x, y = 240 + far * math.cos(angle), 66 + far * math.sin(angle)
            if x < 304 and y < WALL - 2:
                s.put(x, y, "e" if far % 5 else "d")
    for hoop in range(1, 6):
        for step in range(90):
            angle = math.pi * 0.5 * step / 90
            sag = 1 - 0.10 * abs(math.sin(angle * 16))
            x, y = 240 + hoop * 11 * sag * math.cos(angle), 66 + hoop * 11 * sag * math.sin(angle)
            if x < 304:
                s.put(x, y, "n" if hoop % 2 else "e")
    s.type(278, 122, ("C  C   C  C", "TC TC CT CT", "     C     "))


def cage(s, x, y):
    """A lantern with a spider's patience."""
    s.box(x, 0, 1, y - 16, "s")
    for radius, letter in ((13, "B"), (11, "E"), (8.4, "C"), (5.4, "T"), (2.8, "W")):
        s.fill(ball(x + 0.5, y, radius, radius * 1.1), letter)
    for way in (-1, -0.45, 0.45, 1):
        s.fill(limb([(x, y - 15), (x + way * 13, y), (x, y + 15)], [0.8, 0.9, 0.8]), "s")
        for step in range(30):
            t = step / 29
            s.put(x + way * 13 * math.sin(math.pi * t), y - 15 + 30 * t, "s")
    s.box(x - 5, y - 18, 11, 4, "p").box(x - 4, y + 14, 9, 3, "p")


def counter(s):
    for y in range(WALL - 30, WALL + 8):
        for x in (*range(8, 206), *range(338, 536)):
            top = y < WALL - 25
            panel = (x % 46 < 3 or y in (WALL - 20, WALL + 3)) and not top
            value = 0.20 + 0.78 * light(x, y + 30) + 0.16 * top - 0.15 * panel
            s.put(x, y, tone(WOOD, value, x, y, 0.12))
    for x, rows in ((40, ("  T  ", " TFT ", "  C  ", "lcccl", " lcl ")), (150, ("CFC", "CTC", "lCl")), (380, ("WWWW", "WlWW",
            "WWlW")), (470, ("  F  ", " CTC ", "CTTTC", "lCCCl"))):
        s.type(x, WALL - 30 - len(rows), rows)


def floor(s):
    """Boards, and a runner that asks one to come closer."""
    for y in range(WALL + 8, HEIGHT):
        near = (y - WALL + 40) / (HEIGHT - WALL + 40)
        for x in range(WIDTH):
            along = (x - 272) / near
            glow = 0.12 + 0.80 * candlelight(x, y) + 0.12 * light(x, WALL) * clamp(1 - (y - WALL) / 60)
            on_runner = abs(along) < 196
            if on_runner:
                hem = 168 < abs(along) < 184
                depth = 62 / near
                sign = 1 if y > 250 else math.hypot((along / 44) % 2 - 1, (depth / 14) % 2 - 1)
                value = glow + 0.10 * (0.34 < sign < 0.60) - 0.05 + 0.05 * (rough(x / 5, y / 3, 9, 2) - 0.5)
                s.put(x, y, tone("kkspblcCT" if hem else CARPET, value, x, y, 0.14))
            else:
                plank = math.floor(along / 38)
                joint = along / 38 % 1 < 0.05 or abs((62 / near + 17 * scatter(plank, 3)) % 30) < 0.5
                grain = 0.12 * (rough(along / 5, y / 60, plank, 2) - 0.5)
                s.put(x, y, tone(WOOD, glow + grain - 0.13 * joint + 0.04 * (scatter(plank, 8) - 0.5), x, y, 0.14))


def shop():
    s = Pixels(WIDTH, HEIGHT, "k")
    wall(s)
    shelves(s, 10, 222, (42, 74, 106), 3)
    shelves(s, 322, 534, (42, 74, 106), 7)
    door(s)
    floor(s)
    counter(s)
    for lamp in LAMPS:
        cage(s, *lamp)
    return s


DRAWINGS = {"backgrounds/Shop": shop}
