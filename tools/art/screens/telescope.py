"""The road below the fair, through a telescope."""

import math
from functools import partial

from drawing.backdrop import HEIGHT, WIDTH, tone
from drawing.pixels import Pixels
from drawing.shapes import curve
from picture import clamp, rough

# From the village far below up to the telescope.
LAMPS = ((262, 158), (290, 165), (268, 176), (238, 187), (262, 204), (308, 220), (322, 246), (276, 268), (222, 300), (236, 352))


def view(burning):
    """So many of its lamps burn, the first one in the village."""
    s = Pixels(WIDTH, HEIGHT, "k")

    def shine(x, y, more=0):
        return sum(max(0, 1 - math.hypot(x - lx, (y - ly) * 1.7) / (17 + more + (ly - 150) * 0.26)) ** 2
                   for lx, ly in LAMPS[:burning])

    for y in range(HEIGHT):
        for x in range(WIDTH):
            if math.hypot(x - 272, y - 208) > 196:
                continue
            hills = 128 + 20 * rough(x / 90, 1, 7, 3) + 8 * math.sin(x / 47)
            if y < hills:
                s.put(x, y, tone("RHPnnm", clamp((hills - y) / 84), x, y, 0.5))
                continue
            deep = (y - hills) / 270
            ground = 0.20 + 0.30 * rough(x / (16 + 60 * deep), y / (5 + 18 * deep), 5, 3)
            s.put(x, y, tone("kkffMMMGGLLTT", clamp(ground - 0.08 + 0.7 * shine(x, y)), x, y, 0.4))
    road = curve([(248, 420), *LAMPS[::-1]], closed=False, steps=40)
    for x, y in road:
        wide = 1 + (y - 150) * 0.034
        for column in range(int(x - wide + 6), int(x + wide + 7)):
            if math.hypot(column - 272, y - 205) < 192:
                s.put(column, y + 3, "T" if shine(column, y) > 0.5 else "c" if shine(column, y, 6) > 0.08 else "b" if column < x + 6 else "p")
    for x, y in ((246, 157), (251, 154), (256, 158), (270, 155), (276, 158), (283, 155), (240, 160)):  # the village, in bed
        s.type(x, y, (".N.", "NBN", "STS"))
    for number, (x, y) in enumerate(LAMPS):
        tall = 4 + int((y - 150) * 0.13)
        s.box(x, y - tall, 1 + (y > 260), tall, "k")
        s.type(x - 1, y - tall - 3, (".F.", "FWF", "CFC") if number < burning else (".k.", "kSk", "kkk"))
    for y in range(HEIGHT):
        for x in range(WIDTH):
            if 190 < math.hypot(x - 272, y - 208) <= 198:
                s.put(x, y, "l" if x + y < 420 else "p")
    return s


DRAWINGS = {"pictures/OneLamp": partial(view, 1), "pictures/AllLamps": partial(view, 10)}
