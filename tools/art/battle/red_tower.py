"""Behind a battle: inside the tower, where the red wax comes down. What was lit here once stands along the wall."""

import math

from drawing.backdrop import HEIGHT, WIDTH, candlelight, tone
from drawing.pixels import Pixels
from drawing.shapes import ball, limb
from picture import clamp, noise, rough, scatter

STONE, SLAB = "kkmmnnePP", "kkmmnPSSOa"
WAX = "kkNNBBYYA"
FOOT = 160  # of the wall, in its middle
FALL = (196, 62)  # the middle of the fall and half its width


def bend(x):
    """The wall is round: its foot hangs in the middle."""
    return FOOT - 26 * ((x - 272) / 272) ** 2


def wall(s):
    for y in range(FOOT + 4):
        for x in range(WIDTH):
            if y > bend(x):
                continue
            row = (y - bend(x)) // 12
            along = math.asin(clamp((x - 272) / 330, -0.99, 0.99)) * 13 + 0.5 * (row % 2)
            joint = abs((y - bend(x)) % 12) < 1.2 or along % 1 < 0.05
            glow = 0.52 * candlelight(x, 190) * clamp(y / FOOT) + 0.16 * clamp(1 - abs(x - FALL[0]) / 170)
            value = 0.27 + glow + 0.10 * (scatter(int(along), row, 4) - 0.5) - 0.13 * joint - 0.10 * (y < 30)
            s.put(x, y, tone(STONE, value, x, y, 0.14))


def strand(s, x, top, low, thick, seed):
    """One thread of the fall; it is never quite the same width."""
    for y in range(int(top), int(low)):
        half = thick * (0.8 + 0.35 * noise(y / 21, seed, 5)) * min(1, (low - y + 2) / (thick * 1.6)) ** 0.5
        middle = x + 2.4 * math.sin(y / 33 + seed)
        for px in range(int(middle - half), int(middle + half) + 1):
            across = (px + 0.5 - middle) / half
            shine = 0.30 * (-0.62 < across < -0.30)
            value = 0.50 - 0.36 * across + shine + 0.16 * clamp(y / 150) - 0.14 * (across > 0.7)
            s.put(px, y, tone(WAX, value, px, y, 0.08))


def fall(s):
    x, half = FALL
    for rank in range(3):
        count = 15 - 2 * rank
        for each in range(count):
            place = (each + 0.5 + 0.5 * (scatter(each, rank) - 0.5)) / count * 2 - 1
            low = bend(x + place * half) + 4 + 7 * scatter(each, rank, 2) - 34 * abs(place) ** 4 * (rank > 0)
            strand(s, x + place * half, 0, low, 6.4 - rank * 0.6, each + 20 * rank)
    for dx, long in ((-92, 58), (-78, 96), (84, 112), (98, 70), (112, 34)):
        strand(s, x + dx, 0, long, 2.6, dx)
        s.fill(ball(x + dx, long, 3.4, 4.6), "B").fill(ball(x + dx - 1, long - 1, 1.4, 2), "A")


def floor(s):
    """Slabs in rings, and the red that has found its way between them."""
    for y in range(int(bend(0)), HEIGHT):
        for x in range(WIDTH):
            if y <= bend(x):
                continue
            near = (y - 96) / (HEIGHT - 96)
            u, v = (x - 272) / near / 46, 15 / near
            ring = math.floor(v)
            joint = v % 1 < 0.07 or (u + 0.5 * (ring % 2)) % 1 < 0.035
            glow = candlelight(x, y)
            stone = scatter(math.floor(u + 0.5 * (ring % 2)), ring, 9) - 0.5
            spill = math.hypot((x - FALL[0] - 0.32 * (y - FOOT)) / (74 + 0.30 * (y - FOOT)), (y - FOOT - 4) / 84)
            spill += 0.46 * (rough(x / 42, y / 17, 12, 3) - 0.5)
            if spill < 0.84:
                rim = spill > 0.79
                value = 0.36 + 0.36 * glow - 0.10 * spill + 0.2 * rim * glow + 0.22 * (rough(x / 30, y / 5, 6, 2) > 0.66)
                s.put(x, y, tone(WAX, value, x, y, 0.12))
            else:
                shade = 0.10 * (spill < 0.90)
                value = 0.12 + 0.76 * glow + 0.12 * stone * (0.4 + glow) - 0.15 * joint - shade
                s.put(x, y, tone(SLAB, value, x, y, 0.12))


def stairs(s):
    """Up along the wall. Somebody has counted them, and then stopped."""
    for step in range(17):
        x, y = 350 + step * 12, 148 - step * 8 - 3 * math.sin(step * 0.2)
        for py in range(int(y), int(y) + 13):
            for px in range(x, x + 15):
                value = 0.50 - 0.25 * ((py - y) > 3) + 0.22 * candlelight(px, 190) - 0.016 * step
                s.put(px, py, tone(STONE, value, px, py, 0.1))
        s.box(x + 3, y - 24, 2, 25, "k").box(x + 3, y - 24, 1, 25, "S")
    for step in range(204):
        y = 148 - (step / 12) * 8 - 3 * math.sin(step / 12 * 0.2) - 25
        s.box(350 + step, y, 1, 3, "k").put(350 + step, y, "O" if step < 120 else "S")


def roots(s):
    for line, thick in (([(556, 40), (500, 52), (470, 86), (476, 128), (462, 156)], (9, 7, 5, 4, 1)),
                        ([(540, 0), (506, 18), (492, 44), (452, 50), (430, 70)], (8, 6, 5, 3, 1)),
                        ([(-10, 30), (34, 46), (52, 90), (44, 128), (60, 150)], (9, 7, 6, 4, 1)),
                        ([(-10, 88), (20, 98), (30, 124), (22, 146)], (6, 5, 3, 1))):
        body = limb(line, thick)
        for x, y in body:
            edge = ((x - 1, y - 1) not in body) - 0.8 * ((x + 1, y + 1) not in body)
            value = 0.26 + 0.22 * candlelight(x, 190) + 0.22 * edge + 0.12 * (rough(x / 4, y / 13, 7, 2) - 0.5)
            s.put(x, y, tone("kkPPspblc", value, x, y, 0.1))


def stubs(s, x, foot, count, seed):
    """What was lit here once. One is left, and it isn't sure."""
    for each in range(count):
        px = x + int(9 * each + 5 * scatter(each, seed))
        tall, wide = 9 + int(20 * scatter(each, seed, 1)), 6 + int(3 * scatter(each, seed, 2))
        py = foot + int(7 * scatter(each, seed, 3))
        light = candlelight(px, py + 8)
        face, body, side = ("F", "w", "c") if light > 0.4 else ("a", "O", "S") if light > 0.16 else ("O", "S", "n")
        s.box(px, py - tall, wide, tall, body).box(px, py - tall, 2, tall, face).box(px + wide - 2, py - tall, 2, tall, side)
        s.fill(ball(px + wide / 2, py, wide * 0.9, 2.4), body)
        s.box(px + wide // 2, py - tall - 3, 1, 3, "k")
        if scatter(each, seed, 4) > 0.8:
            s.type(px + wide // 2 - 2, py - tall - 9, ("  C  ", " CTC ", " TFT ", " CWC ", "  C  "))


def tower():
    s = Pixels(WIDTH, HEIGHT, "k")
    wall(s)
    stairs(s)
    floor(s)
    fall(s)
    roots(s)
    stubs(s, 28, 178, 7, 2)
    stubs(s, 414, 172, 10, 6)
    stubs(s, 328, 164, 4, 9)
    return s


DRAWINGS = {"backgrounds/Tower": tower}
