"""What is left of a lost game: a candle on a windowsill, and far out in the night a lamp that still burns."""

import math

from drawing.backdrop import HEIGHT, WIDTH
from drawing.figure import Figure
from drawing.materials import DARK, WAX
from drawing.pixels import LETTERS
from drawing.shapes import blob, limb
from picture import PALETTE, Picture, clamp, mix, ramp, rough, scatter, smooth

MIDDLE, HALF, CROWN = 272, 152, 94  # the window, which ends in an arch
SILL, FRONT = 316, 368  # the upper edges of its top and of its front
BARS = (221, 323)
MOON, LAMP = (172, 136), (372, 268)


def arch(x, grown=0):
    """Where the window ends above this place; far below for what is beside it."""
    far = abs(x - MIDDLE) / (HALF + grown)
    return CROWN - grown + 62 * (1 - math.sqrt(1 - far * far)) if far < 1 else HEIGHT


def outside(x, y):
    """Sky, mountains, and the hills that the road crosses."""
    streak = smooth(0.52, 0.74, rough(x * 0.008, y * 0.07, 5)) * smooth(110, 210, y)
    sky = mix(ramp(("ink", "midnight", "night", "evening", "heather"), (y - 86) / 176), PALETTE["plum"], 0.5 * streak)
    far = 236 - 26 * rough(x / 70, 1, 12, 4)
    hills = 262 - 12 * rough(x / 60, 2, 31, 3) + 10 * math.sin(x / 58)
    if y > hills:
        return mix(PALETTE["midnight"], PALETTE["ink"], clamp((y - hills) / 46 + 0.25 * rough(x / 20, y / 6, 4, 2)))
    return mix(PALETTE["night"], PALETTE["midnight"], clamp((y - far) / 30)) if y > far else sky


def wall(x, y):
    """Stones, of which the moon finds the edges beside the window."""
    row = (y + 6) // 26
    beside = (x + 31 * (row % 2)) % 62
    near = clamp(1 - (math.hypot((x - MIDDLE) / 1.2, y - 210) - 150) / 130)
    value = 0.10 + 0.34 * near + 0.16 * (rough(x / 16, y / 11, 3, 3) - 0.5) + 0.05 * scatter((x + 31 * (row % 2)) // 62, row)
    if beside < 2 or (y + 6) % 26 < 2:
        value -= 0.12
    return ramp(("ink", "ink", "midnight", "soot", "slate"), value)


def sill(x, y):
    """The panes lie on it as moonlight, aslant."""
    if y >= FRONT:
        value = 0.42 * clamp(1 - abs(x - MIDDLE) / 250) * clamp(1 - (y - FRONT) / 34) + (0.2 if y < FRONT + 2 else 0)
        return ramp(("ink", "midnight", "slate", "stone"), value + 0.08 * (rough(x / 30, y / 5, 6, 2) - 0.5))
    slant = x - (y - SILL) * 0.9
    is_lit = abs(slant - MIDDLE) < HALF and all(abs(slant - bar) > 5 for bar in BARS)
    value = 0.26 + 0.30 * is_lit * clamp(1.25 - abs(x - 250) / 210) + 0.12 * (rough(x / 34, y / 6, 9, 3) - 0.5)
    return ramp(("ink", "midnight", "night", "evening", "dusk blue"), value)


def lights(s):
    for star in range(120):
        x, y = MIDDLE + (scatter(star, 1) * 2 - 1) * HALF, CROWN + scatter(star, 2) * 118
        if y > arch(x) + 2:
            s.shine(x, y, PALETTE["moonlight"], 0.25 + 0.7 * scatter(star, 3) ** 3)
    s.glow(*MOON, 64, PALETTE["evening"], 0.55)
    for y in range(-12, 13):
        for x in range(-12, 13):
            if math.hypot(x, y) < 11.5 and math.hypot(x - 6, y + 3) > 10.5:
                s.put(MOON[0] + x, MOON[1] + y, mix(PALETTE["wax"], PALETTE["moonlight"], clamp((x + y + 14) / 18)))
    x, foot = LAMP
    s.glow(x, foot - 9, 30, PALETTE["ember"], 0.8, 1.4)
    for row in range(8):
        s.put(x, foot - row, PALETTE["soot"])
    for dx, dy, color in ((0, 0, "wax"), (-1, 0, "candle"), (1, 0, "candle"), (0, 1, "candle"), (0, -1, "tallow")):
        s.put(x + dx, foot - 9 + dy, PALETTE[color])


def frame(s):
    """Wood around the panes and between them, and the stones that hold it."""
    for y in range(CROWN - 16, SILL):
        for x in range(MIDDLE - HALF - 14, MIDDLE + HALF + 15):
            if arch(x) < y:
                bar = next((x - each for each in (*BARS, MIDDLE - HALF, MIDDLE + HALF) if abs(x - each) < 4), None)
                if bar is None and 184 <= y < 190:
                    bar = (y - 187) * 1.2
                if bar is None and y < arch(x) + 4:
                    bar = 0
                if bar is not None:
                    s.put(x, y, ramp(("ink", "soot", "peat", "bark"), 0.75 - 0.14 * (bar + 3)))
            elif arch(x, 14) < y:
                stone = int(math.atan2(min(y, 170) - 190, x - MIDDLE) * 9) if y < 170 else y // 24
                value = 0.46 - 0.002 * abs(x - 200) + 0.07 * (scatter(stone, x > MIDDLE) - 0.5)
                s.put(x, y, ramp(("ink", "midnight", "slate", "stone"), value + 0.1 * (rough(x / 7, y / 7, 2, 2) - 0.5)))


def candle(s):
    f = Figure(WIDTH, HEIGHT)
    f.shadow(282, 354, 112, 10)
    f.add(blob((170, 346), (206, 334), (262, 330), (330, 332), (378, 344), (340, 358), (268, 362), (200, 358)), WAX,
          0.5, light=-0.26)
    f.add(blob((238, 262), (272, 254), (306, 262), (308, 300), (316, 344, 1), (272, 350), (228, 344, 1), (236, 300)),
          WAX, 0.8, light=-0.20)
    f.add(blob((240, 262), (272, 254), (304, 262), (296, 270), (272, 273), (248, 270)), WAX, 0.3, light=-0.12, cast=None)
    for x, top, low, thick in ((244, 264, 318, 6), (262, 270, 296, 5), (286, 268, 334, 7), (302, 264, 304, 5)):
        f.add(limb([(x, top), (x, low - 8), (x, low)], [thick, thick * 0.7, thick]), WAX, 0.9, light=-0.18)
    f.add(limb([(272, 262), (271, 246), (278, 236)], [3, 2.4, 2]), DARK, light=0.05, rim=None)
    for (x, y), letter in f.letters().items():
        s.put(x, y, mix(PALETTE[LETTERS[letter]], PALETTE["evening"], 0.30))
    for dx, dy, color in ((0, 0, "candle"), (-1, 0, "ember"), (1, 0, "ember"), (0, -1, "ember"), (0, 1, "berry")):
        s.put(278 + dx, 234 + dy, PALETTE[color])


def smoke(s):
    for step in range(146):
        middle = 278 + (2 + step * 0.13) * math.sin(step * 0.055) + 6 * math.sin(step * 0.021)
        half = 1 + step / 30
        for x in range(int(middle - half) - 1, int(middle + half) + 2):
            soft = clamp(1.3 - abs(x - middle) / half)
            s.put(x, 230 - step, PALETTE["mist"], 0.8 * soft * (1 - step / 146))


def game_over():
    s = Picture(WIDTH, HEIGHT, PALETTE["ink"])
    s.fill(lambda x, y: y < SILL, lambda x, y: outside(x, y) if y > arch(x) else wall(x, y))
    lights(s)
    frame(s)
    s.fill(lambda x, y: y >= SILL, sill)
    candle(s)
    smoke(s)
    return s


DRAWINGS = {"pictures/GameOver": game_over}
