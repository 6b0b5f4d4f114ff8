"""The maker's splash: a book, and a light to read it by."""

import math

from title.lettering import Lettering, draw_flame
from picture import PALETTE, Picture, clamp, mix, ramp, scatter

WIDTH, HEIGHT = 320, 232
MIDDLE, SPINE = WIDTH // 2, 138


def page_edge(across):
    """How high an open page stands over the table, from the spine (0) to its edge (1)."""
    return 17 * math.sin(math.pi * across**0.62) * (1 - 0.45 * across) + 3 * (1 - across)


def draw_book(picture):
    half = 74
    for side in (-1, 1):
        for step in range(half):
            across = step / half
            x = MIDDLE + side * step
            top = SPINE + 8 - page_edge(across)
            near = SPINE + 26 - page_edge(across) * 0.55
            for y in range(int(top), int(near) + 1):
                down = (y - top) / (near - top)
                light = clamp(1.05 - across * 0.75 - down * 0.12)
                line = 0.14 < across < 0.86 and int(down * 19) % 3 == 1 and scatter(step // 9, int(down * 19), side) > 0.12
                color = ramp(("leather", "clay", "straw", "tallow", "flame", "wax"), light)
                picture.put(x, y, mix(color, PALETTE["leather"], 0.45 if line else 0))
            for layer in range(5):  # the pages below, and the cover
                color = ("straw", "clay", "straw", "leather", "bark")[layer]
                picture.put(x, near + 1 + layer, mix(PALETTE[color], PALETTE["soot"], across * 0.5))
        for row in range(17):  # the cover's edge
            edge = SPINE + 8 - page_edge(1) + row
            picture.put(MIDDLE + side * half, edge, PALETTE["bark"])
    for y in range(SPINE + 4, SPINE + 31):
        picture.put(MIDDLE, y, PALETTE["leather"])


def draw_candle(picture):
    foot, top = SPINE + 12, SPINE - 38
    for y in range(top, foot):
        for x in range(-6, 7):
            down = (y - top) / (foot - top)
            light = clamp(0.95 - down * 0.45 - abs(x + 1.5) / 11)
            picture.put(MIDDLE + x, y, ramp(("clay", "straw", "tallow", "flame", "wax"), light))
    for x, long in ((-7, 17), (-6, 21), (4, 9), (6, 26), (7, 24)):  # what has run down
        for y in range(top + 1, top + long):
            picture.put(MIDDLE + x, y, PALETTE["flame" if x < 0 else "tallow"])
    draw_flame(picture, MIDDLE, top, 34)


def splash():
    picture = Picture(WIDTH, HEIGHT, PALETTE["ink"])
    picture.glow(MIDDLE, SPINE - 50, 118, PALETTE["leather"], 0.8, 1.35)
    picture.glow(MIDDLE, SPINE - 54, 70, PALETTE["ember"], 0.5)
    draw_book(picture)
    draw_candle(picture)
    name = Lettering("PLOTWRIGHT", 26, 0.09)
    name.paint(picture, MIDDLE - name.width // 2, 192)
    return picture


DRAWINGS = {"splash/Plotwright": splash}
