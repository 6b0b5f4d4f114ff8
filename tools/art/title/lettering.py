"""Capitals cast in tallow: the game's name, and its maker's."""

import math

from picture import PALETTE, Picture, clamp, mix, ramp, scatter

# Each letter is a width and its strokes, on a square of 1 from the top down.
STEM, HAIR = 0.19, 0.085


def stem(x, top=0.0, bottom=1.0):
    def holds(u, v):
        end = min(v - top, bottom - v)
        serif = 0.075 * clamp(1 - end / 0.10) ** 0.7 if end >= 0 else 0
        return end >= 0 and abs(u - x) < STEM / 2 + serif

    return holds


def bar(left, right, y, thick=HAIR):
    return lambda u, v: left <= u <= right and abs(v - y) < thick / 2


def slant(x0, x1, thick, y0=0.0, y1=1.0):
    return lambda u, v: y0 <= v <= y1 and abs(u - x0 - (x1 - x0) * (v - y0) / (y1 - y0)) < thick / 2


def bowl(x, y, wide, high, left=-9.0, right=9.0, gap=None):
    def holds(u, v):
        if not left <= u <= right or (gap and u > x and gap[0] < v < gap[1]):
            return False
        outer = math.hypot((u - x) / wide, (v - y) / high)
        return outer < 1 < math.hypot((u - x) / (wide - STEM), (v - y) / (high - HAIR))

    return holds


def tip(x, y, size, way):
    """A small serif at the end of a bar, pointing up (-1) or down (1)."""
    return lambda u, v: 0 <= (v - y) * way < size and abs(u - x) < 0.07 * (1 - (v - y) * way / size) + 0.02


LETTERS = {
    "A": (0.94, [slant(0.45, 0.13, HAIR), slant(0.47, 0.80, STEM), bar(0.22, 0.68, 0.66, 0.07),
                 bar(0.0, 0.27, 0.975, 0.05), bar(0.62, 0.96, 0.975, 0.05)]),
    "D": (0.92, [stem(0.17), bowl(0.30, 0.5, 0.60, 0.5, left=0.30), bar(0.1, 0.34, 0.043), bar(0.1, 0.34, 0.957)]),
    "G": (0.94, [bowl(0.47, 0.5, 0.46, 0.52, gap=(0.24, 0.60)), stem(0.80, 0.56, 0.96), tip(0.86, 0.10, 0.18, 1)]),
    "H": (0.98, [stem(0.17), stem(0.80), bar(0.2, 0.8, 0.49)]),
    "I": (0.36, [stem(0.18)]),
    "L": (0.74, [stem(0.17), bar(0.1, 0.70, 0.957), tip(0.66, 0.95, 0.24, -1)]),
    "O": (0.98, [bowl(0.49, 0.5, 0.48, 0.52)]),
    "P": (0.78, [stem(0.17), bowl(0.30, 0.28, 0.45, 0.28, left=0.30), bar(0.1, 0.34, 0.043), bar(0.1, 0.34, 0.517)]),
    "R": (0.90, [stem(0.17), bowl(0.30, 0.27, 0.46, 0.27, left=0.30), bar(0.1, 0.34, 0.043), bar(0.1, 0.40, 0.50),
                 slant(0.40, 0.76, STEM, 0.5, 1.0), bar(0.62, 0.93, 0.975, 0.05)]),
    "T": (0.84, [stem(0.42), bar(0.02, 0.82, 0.043), tip(0.05, 0.04, 0.22, 1), tip(0.79, 0.04, 0.22, 1)]),
    "W": (1.30, [slant(0.16, 0.42, STEM), slant(0.66, 0.44, HAIR), slant(0.62, 0.88, STEM), slant(1.16, 0.90, HAIR),
                 bar(0.0, 0.32, 0.025, 0.05), bar(0.48, 0.78, 0.025, 0.05), bar(1.02, 1.30, 0.025, 0.05)]),
    " ": (0.42, []),
}


class Lettering:
    """A line of letters as the set of its pixels, with a place for each letter."""

    def __init__(self, text, height, spacing=0.06):
        self.height, self.pixels, self.places = height, set(), []
        left = 0
        for letter in text:
            width, strokes = LETTERS[letter]
            self.places.append(left)
            for y in range(-2, height + 2):
                for x in range(-2, round(width * height) + 3):
                    u, v = (x + 0.5) / height, (y + 0.5) / height
                    if any(holds(u, v) for holds in strokes):
                        self.pixels.add((left + x, y))
            left += round((width + spacing) * height)
        self.width = left - round(spacing * height)

    def melt(self, seed=0):
        """Lets drops run down from the letters' lower edges."""
        for x, y in sorted(self.pixels):
            if (x, y + 1) in self.pixels or scatter(x, y, seed) > 0.085:
                continue
            long = 2 + int(scatter(x, seed, 5) ** 2 * self.height * 0.24)
            for step in range(1, long + 1):
                self.pixels.add((x, y + step))
                if step < 3 or step > long - 2:
                    self.pixels.add((x + 1, y + step))

    def paint(self, picture, left, top):
        """Bright where the light falls on them, with a dark line around."""
        around = [(dx, dy) for dx in (-2, -1, 0, 1, 2) for dy in (-2, -1, 0, 1, 2, 3) if abs(dx) + abs(dy) < 4]
        outline = {(x + dx, y + dy) for x, y in self.pixels for dx, dy in around}
        for x, y in outline - self.pixels:
            picture.put(left + x, top + y, PALETTE["soot"])
        for x, y in self.pixels:
            height = clamp(y / self.height)
            color = ramp(("flame", "tallow", "tallow", "candle", "ember", "clay"), height * 0.9)
            if (x, y - 1) not in self.pixels or (x - 1, y) not in self.pixels:
                color = mix(color, PALETTE["wax"], 0.75 - height * 0.4)
            elif (x, y + 1) not in self.pixels or (x + 1, y) not in self.pixels:
                color = mix(color, PALETTE["leather"], 0.55)
            picture.put(left + x, top + y, color)


def draw_flame(picture, x, foot, tall):
    """A candle's flame over its wick."""
    picture.glow(x, foot - tall * 0.5, tall * 1.9, PALETTE["ember"], 0.5)
    for step in range(3):
        picture.put(x, foot - step, PALETTE["soot"])
    for row in range(round(tall)):
        height = row / tall
        half = 0.24 * tall * math.sin(math.pi * min(height * 0.62 + 0.24, 1)) ** 1.6 * (1 - height**3)
        sway = 0.06 * tall * math.sin(height * 4)
        for px in range(math.ceil(x + sway - half), math.floor(x + sway + half) + 1):
            inside = 1 - abs(px - x - sway) / (half + 0.5)
            heat = inside * (1.15 - height)
            picture.put(px, foot - 2 - row, ramp(("ember", "candle", "tallow", "flame", "wax"), 0.1 + heat))


def draw_name():
    """The game's name for the title. Its two L are candles."""
    letters = Lettering("TALLOW ROAD", 46)
    letters.melt(3)
    margin, room = 8, 26
    picture = Picture(letters.width + 2 * margin, letters.height + room + 22)
    letters.paint(picture, margin, room)
    for letter in (2, 3):
        draw_flame(picture, margin + letters.places[letter] + 0.17 * 46, room - 1, 20)
    return picture


DRAWINGS = {"title/Name": draw_name}
