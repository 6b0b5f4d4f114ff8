"""The interface: its window frame, what marks a choice, and the candle that burns during a save."""

import math

from lettering import draw_flame
from picture import PALETTE, Picture, clamp, mix, ramp


def draw_window():
    """A frame of brass and leather around the night."""
    size = 48
    picture = Picture(size, size)
    rings = ("soot", "clay", "straw", "leather", "soot")
    for y in range(size):
        for x in range(size):
            edge = min(x, y, size - 1 - x, size - 1 - y)
            corner = min(x, size - 1 - x) + min(y, size - 1 - y)
            if corner < 3:
                continue
            ring = min(edge, corner - 3)
            if ring < len(rings):
                color = PALETTE[rings[ring]]
                if rings[ring] == "straw" and (x > size - 6 or y > size - 6):
                    color = PALETTE["clay"]
                picture.put(x, y, color)
            else:
                picture.put(x, y, PALETTE["midnight"])
    for x in (7, size - 8):  # a stud in each corner
        for y in (7, size - 8):
            for dx, dy, color in ((0, 0, "tallow"), (1, 0, "candle"), (0, 1, "candle"), (1, 1, "ember"),
                                  (-1, 0, "leather"), (2, 1, "soot"), (1, 2, "soot"), (0, -1, "leather")):
                picture.put(x + dx - (x > 20), y + dy - (y > 20), PALETTE[color])
    picture.save("ui/Window", dither=False, border='{"left": 12, "right": 12, "bottom": 12, "top": 12}')


def draw_selection():
    """A glow behind the chosen line."""
    width, height = 96, 20
    picture = Picture(width, height)
    for y in range(height):
        for x in range(width):
            side = clamp(min(x, width - 1 - x) / 26)
            up = 1 - abs(y - 9.5) / 10
            picture.put(x, y, mix(PALETTE["midnight"], PALETTE["leather"], side * (0.45 + 0.55 * up)))
    picture.save("ui/Selection", dither=False, border='{"left": 28, "right": 28}')


def draw_saving():
    """A candle in its holder."""
    width, height = 24, 36
    picture = Picture(width, height)
    for y in range(16, 30):
        for x in range(6, 13):
            light = clamp(1.05 - abs(x - 8) / 6 - (y - 16) / 40)
            picture.put(x, y, ramp(("clay", "straw", "tallow", "flame", "wax"), light))
    for x, long in ((5, 5), (13, 8), (6, 7)):
        for y in range(17, 17 + long):
            picture.put(x, y, PALETTE["tallow"])
    for y in range(height):  # the handle
        for x in range(15, 23):
            if 1.6 <= math.hypot(x - 18.5, y - 29.5) < 3.3:
                picture.put(x, y, PALETTE["clay" if y < 30 else "leather"])
    for y, left, right in ((29, 3, 15), (30, 1, 17), (31, 1, 17), (32, 3, 15), (33, 5, 13)):
        for x in range(left, right + 1):
            light = clamp(1.1 - (x - left) / (right - left) - (y - 29) * 0.12)
            picture.put(x, y, ramp(("bark", "leather", "clay", "straw"), light))
    draw_flame(picture, 9, 16, 13)
    empty = [(x, y) for y in range(height) for x in range(width) if not picture.alphas[y * width + x]]
    beside = ((1, 0), (-1, 0), (0, 1), (0, -1))
    filled = {(x, y) for y in range(height) for x in range(width)} - set(empty)
    for x, y in empty:
        if any((x + dx, y + dy) in filled for dx, dy in beside):
            picture.put(x, y, PALETTE["soot"])
    picture.save("ui/Saving", dither=False)


def draw_ring():
    """What goes round while a scene loads."""
    size = 64
    picture = Picture(size, size)
    for y in range(size):
        for x in range(size):
            far = math.hypot(x - 31.5, y - 31.5)
            if 26 <= far < 31.5:
                picture.put(x, y, ramp(("ember", "candle", "tallow", "flame"), 1 - abs(far - 28.3) / 3))
    picture.save("ui/Ring", dither=False)


if __name__ == "__main__":
    draw_window()
    draw_selection()
    draw_saving()
    draw_ring()
