"""Behind a battle: the fair of the hill town. Half its lamps are out, and the music goes on a little too long."""

import math

from battle.roadside import sky
from battle.village_square import house, square
from drawing.backdrop import HEIGHT, HORIZON, WIDTH, candlelight, tone
from drawing.pixels import Pixels
from drawing.shapes import ball, limb
from picture import clamp, rough, scatter

FOOT = HORIZON + 44
BULBS = ("YEF", "dio", "MLG", "CTF")
WHEEL = (404, 92, 76)  # its middle and radius


def beam(s, x1, y1, x2, y2, thick, letter):
    steps = int(max(abs(x2 - x1), abs(y2 - y1))) + 1
    for step in range(steps + 1):
        t = step / steps
        s.fill(ball(x1 + (x2 - x1) * t, y1 + (y2 - y1) * t, thick), letter)


def bulb(s, x, y, number, is_lit=True):
    dark, body, bright = BULBS[number % 4]
    if is_lit:
        s.fill(ball(x + 0.5, y + 0.5, 2.4), dark).fill(ball(x + 0.5, y + 0.5, 1.5), body)
        s.put(x, y, bright)
    else:
        s.fill(ball(x + 0.5, y + 0.5, 1.8), "n")


def string(s, x1, y1, x2, y2, sag, seed):
    """A string of bulbs. Some have had enough."""
    count = int((x2 - x1) / 17)
    for step in range(x2 - x1):
        t = step / (x2 - x1)
        y = y1 + (y2 - y1) * t + sag * 4 * t * (1 - t)
        s.put(x1 + step, y, "s")
        if step % 17 == 8 and step // 17 < count:
            bulb(s, x1 + step, int(y) + 3, step // 17 + seed, scatter(step // 17, seed, 4) > 0.3)


def wheel(s):
    """It turns, although nobody gets on."""
    x, y, r = WHEEL
    for side in (-1, 1):
        beam(s, x, y, x + side * 40, FOOT + 10, 3, "s")
        beam(s, x - 1, y, x - 1 + side * 40, FOOT + 10, 1.1, "b" if side < 0 else "p")
    for far, thick, letter in ((r, 2.2, "s"), (r, 0.9, "l"), (r - 9, 1.4, "s"), (r - 9, 0.6, "b")):
        for step in range(900):
            angle = 2 * math.pi * step / 900
            s.fill(ball(x + far * math.cos(angle), y + far * math.sin(angle), thick), letter)
    for spoke in range(12):
        angle = 2 * math.pi * spoke / 12 + 0.12
        dx, dy = math.cos(angle), math.sin(angle)
        beam(s, x, y, x + r * dx, y + r * dy, 0.8, "p")
        bulb(s, int(x + (r - 4) * dx), int(y + (r - 4) * dy), spoke, spoke % 5 != 3)
        cx, cy = int(x + r * dx), int(y + r * dy) + 4
        color = ("NB", "ne", "fM")[spoke % 3]
        s.box(cx - 8, cy + 5, 17, 8, color[0]).box(cx - 8, cy + 5, 17, 3, color[1]).box(cx - 6, cy + 12, 13, 2, "k")
        s.box(cx - 8, cy, 1, 6, "s").box(cx + 8, cy, 1, 6, "s")
        for row in range(4):
            s.box(cx - 9 + row, cy - row, 19 - 2 * row, 1, color[row > 1])
    s.fill(ball(x, y, 8), "l").fill(ball(x - 1, y - 1, 5.6), "C").fill(ball(x - 2, y - 2, 2.6), "F")


def stall(s, x, foot, wide, colors, lit, seed):
    """A striped roof over a counter full of what nobody needs."""
    tall, roof = 60, 24
    top = foot - tall
    for py in range(top, foot):
        for px in range(x, x + wide):
            inside = clamp(1 - math.hypot((px - x - wide / 2) / (wide * 0.6), (py - top - 14) / 30)) if lit else 0
            if py < foot - 25:
                s.put(px, py, tone("kkspbblcCT", 0.10 + 0.72 * inside, px, py, 0.15))
            else:
                plank = (px - x) % 13 == 0 or foot - 25 == py
                value = 0.32 + 0.42 * candlelight(px, foot + 24) + 0.14 * inside - 0.2 * plank - 0.12 * (foot - py < 4)
                s.put(px, py, tone("kkspblc", value, px, py, 0.12))
    s.box(x - 3, foot - 27, wide + 6, 4, "l" if lit else "b").box(x - 3, foot - 27, wide + 6, 1, "c" if lit else "l")
    for each in range(wide // 9):  # sweets, masks, candles in jars
        px, kind = x + 4 + each * 9, int(scatter(each, seed) * 4)
        body = ("BY", "CT", "GL", "Wa")[kind] if lit else ("sN", "pb", "fM", "nS")[kind]
        s.fill(ball(px + 3, foot - 31, 3.4, 4), body[0]).fill(ball(px + 2, foot - 32, 1.8, 2), body[1])
    for px in (x, x + wide - 3):
        s.box(px, top, 3, tall - 24, "b").box(px, top, 1, tall - 24, "l")
    for row in range(roof):
        grow = 12 * row / roof
        for px in range(int(x - grow), int(x + wide + grow)):
            stripe = int((px - x - wide / 2) / (9 + 0.16 * row) + 100) % 2
            edge = row > roof - 6
            if edge and (px - int(x - grow)) % 12 in (10, 11) and row > roof - 3:
                continue
            light, dark = colors[stripe]
            s.put(px, top - roof + 6 + row, dark if edge or px > x + wide * 0.72 else light)
    if lit:
        s.box(x + wide // 2 - 1, top + 5, 1, 8, "k")
        s.fill(ball(x + wide / 2, top + 17, 5), "C").fill(ball(x + wide / 2, top + 17, 3.4), "T")
        s.fill(ball(x + wide / 2, top + 17, 1.8), "W")


def litter(s):
    """Tickets and leaflets that everybody was given and nobody has read."""
    for each in range(46):
        x, y = scatter(each, 61) * WIDTH, FOOT + 26 + scatter(each, 62) ** 1.4 * 160
        light, size = candlelight(x, y), 1 + (y - FOOT) / 90
        if light < 0.12:
            continue
        letter = ("YT", "iW", "LF")[each % 3][light > 0.45]
        s.fill(limb([(x, y), (x + 2.6 * size, y + 0.8 * (each % 3 - 1))], [0.5 * size, 0.5 * size]), letter)


def fair():
    s = Pixels(WIDTH, HEIGHT, "k")
    sky(s)
    for each, (x, wide, tall, gable) in enumerate(((70, 62, 46, 34), (132, 50, 60, 30), (184, 70, 44, 40), (256, 48, 54, 34),
            (300, 66, 40, 36), (470, 60, 50, 34))):
        house(s, x, FOOT - 4, wide, tall, gable, (each % 4,), each + 3)
    wheel(s)
    square(s)
    stall(s, -26, FOOT + 30, 126, (("Y", "B"), ("W", "a")), True, 4)
    stall(s, 150, FOOT + 8, 92, (("d", "e"), ("a", "O")), False, 7)
    stall(s, 452, FOOT + 34, 130, (("G", "M"), ("W", "a")), True, 9)
    for x, foot in ((132, FOOT + 26), (436, FOOT + 20)):
        s.box(x, 36, 4, foot - 36, "s").box(x, 36, 2, foot - 36, "b")
    string(s, -4, 22, 134, 40, 20, 1)
    string(s, 134, 40, 438, 40, 30, 2)
    string(s, 438, 40, 548, 18, 18, 3)
    litter(s)
    return s


DRAWINGS = {"backgrounds/Fair": fair}
