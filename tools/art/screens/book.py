"""A small book that explains the game, opened by itself."""

import math

from drawing.shapes import area, ball, blob, box, limb
from picture import PALETTE, Picture, clamp, mix, ramp, rough, scatter

WIDTH, HEIGHT, FOLD = 400, 272, 200
PAGE, TOP, FOOT = 184, 18, 240
INK = PALETTE["peat"]


def sunk(x):
    """How much lower the paper lies: it bends into the fold."""
    return 15 * math.exp(-abs(x - FOLD) / 26) + 3 * (abs(x - FOLD) / PAGE) ** 3


def cover(s):
    for x, y in area((6, 16), (WIDTH - 6, 16), (WIDTH - 2, FOOT + 18), (2, FOOT + 18)):
        edge = min(x - 3, WIDTH - 4 - x, y - 16, FOOT + 18 - y)
        s.put(x, y, ramp(("wine", "wine", "brick", "berry"), 0.25 + 0.4 * (edge < 2) + 0.3 * (rough(x / 9, y / 9, 1) - 0.5)))


def paper(s):
    """The candle stands at the upper right."""
    for x in range(FOLD - PAGE, FOLD + PAGE + 1):
        far = abs(x - FOLD)
        for y in range(TOP, FOOT + 24):
            place = y - sunk(x)
            if place < TOP or place > FOOT + 7:
                continue
            light = 1.02 - math.hypot(x - 330, (y - 30) * 1.3) / 520 - 0.55 * math.exp(-far / 13)
            if place > FOOT:  # the pages below
                light -= 0.22 + 0.16 * (int(place - FOOT) % 2)
            light += 0.06 * (rough(x / 24, y / 24, 7) - 0.5) - 0.10 * clamp((far - PAGE + 10) / 10)
            s.put(x, y, ramp(("soot", "bark", "leather", "clay", "straw", "tallow", "flame"), light * 0.92))


def stain(s, pixels, color=INK, alpha=0.85):
    for x, y in pixels:
        s.put(x, y + sunk(x), color, alpha)


def written(s, left, right, lines, seed, first=0):
    """Nobody can read it, but it is in lines and words. The first ones leave room for a large letter."""
    for line, y in enumerate(lines):
        x = left + (26 if line < first else 0)
        end = right if line + 1 < len(lines) else left + (right - left) * 0.6
        while x < end:
            for letter in range(2 + int(7 * scatter(x, line, seed))):
                tall = 3 + 2 * (scatter(x, letter, seed) > 0.7)
                if x + 2 < end:
                    stain(s, box(int(x), y - tall, 1, tall) | box(int(x), y - (3 if letter % 2 else 1), 2, 1))
                x += 3
            x += 3


def great_letter(s, left, top):
    stain(s, box(left, top, 21, 21), PALETTE["brick"], 1)
    stain(s, box(left + 2, top + 2, 17, 17), PALETTE["tallow"], 0.8)
    stain(s, area((left + 10, top + 3), (left + 18, top + 18), (left + 14, top + 18), (left + 10, top + 9), (left + 6, top + 18),
                  (left + 2, top + 18)) | box(left + 6, top + 12, 9, 2), PALETTE["brick"], 1)


def woodcut(s):
    """Somebody walks, a lamp burns, and beyond its light something has eyes."""
    left, top, right, low = 36, 40, 180, 178
    for width in (0, 3):
        edge = box(left - width, top - width, right - left + 2 * width, low - top + 2 * width)
        stain(s, edge - box(left - width + 1, top - width + 1, right - left + 2 * width - 2, low - top + 2 * width - 2))
    hill = blob((left, 152), (70, 146), (118, 152), (right, 142), (right, low, 1), (left, low, 1))
    inside = box(left, top, right - left, low - top)
    stain(s, {(x, y) for x, y in hill & inside if (y + int(2 * math.sin(x / 9))) % 4 < 1 + (y > 164)})
    lamp = (104, 84)
    night = {(x, y) for x, y in inside - hill if math.dist((x, y), lamp) > 54 + 7 * math.sin(math.atan2(y - lamp[1], x - lamp[0]) * 9)}
    eyes = set()
    for x, y, size in ((162, 98, 2.4), (152, 128, 2), (168, 134, 1.7), (166, 60, 1.8), (44, 66, 1.8)):
        eyes |= ball(x - size * 1.7, y, size * 1.3, size) | ball(x + size * 1.7, y, size * 1.3, size)
    stain(s, {(x, y) for x, y in night - eyes if (x + y) % 3 or y % 5 == 0}, alpha=0.9)
    stain(s, {(x, y) for x, y in eyes if (x % 7 == 1 and y % 3 == 0)})
    for ray in range(18):  # the light, as one cuts it into wood
        angle = ray * math.pi / 9
        near, far = 19, 30 + 9 * (ray % 2)
        stain(s, limb([(lamp[0] + r * math.cos(angle), lamp[1] + r * math.sin(angle)) for r in (near, far)], [0.5, 0.5]),
              PALETTE["brick"], 0.9)
    x, y = lamp
    stain(s, box(x - 1, y + 12, 3, 64) | box(x - 7, 156, 15, 3), alpha=1)
    stain(s, area((x - 9, y - 9), (x + 10, y - 9), (x + 7, y + 12), (x - 6, y + 12)), alpha=1)
    stain(s, area((x - 6, y - 7), (x + 7, y - 7), (x + 5, y + 10), (x - 4, y + 10)), PALETTE["flame"], 1)
    stain(s, area((x - 12, y - 9), (x + 0.5, y - 18), (x + 13, y - 9)), alpha=1)
    stain(s, blob((x, y - 4), (x + 3, y + 3), (x, y + 8), (x - 3, y + 3)), PALETTE["berry"], 1)
    stain(s, blob((66, 108), (74, 112), (77, 122), (80, 158, 1), (56, 158, 1), (59, 124), (60, 112)), PALETTE["brick"], 1)
    stain(s, blob((68, 112), (73, 115), (73, 121), (68, 121)), PALETTE["tallow"], 1)
    stain(s, box(84, 114, 2, 46) | box(58, 158, 7, 3) | box(70, 158, 8, 3), alpha=1)


def book():
    s = Picture(WIDTH, HEIGHT)
    cover(s)
    paper(s)
    woodcut(s)
    written(s, 44, 172, (200, 212), 5)
    great_letter(s, 226, 42)
    written(s, 226, 366, range(50, 136, 12), 1, 2)
    written(s, 226, 366, range(158, 222, 12), 2)
    for y in range(TOP + 14, HEIGHT - 2):  # its ribbon
        left = int(203 + 2 * math.sin(y / 40) + max(y - FOOT - 10, 0) * 0.4)
        for x in range(left, left + 5):
            s.put(x, y, mix(PALETTE["berry"], PALETTE["wine"], 0.25 * (x - left)))
    return s


DRAWINGS = {"pictures/Book": book}
