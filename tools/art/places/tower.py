"""The foot of the tower: what was a lighthouse for people on foot."""

import math

from drawing.pixels import Pixels
from picture import scatter
from places.cellar import masonry, tube


def foot():
    """288 x 320, nine cells by ten: round stone, a door that has wept, and roots that found a way out."""
    t = Pixels(288, 320)

    def rule(x, y):
        half = 116 + max(0, y - 210) * 0.20
        u = (x + 0.5 - 144) / half
        if abs(u) >= 1:
            return None
        low = 300 + 14 * math.sqrt(1 - u * u)
        if y > low:
            return None
        arch = 214 - 30 * math.sqrt(max(0, 1 - ((x + 0.5 - 144) / 29) ** 2)) if abs(x + 0.5 - 144) < 29 else 999
        if y > arch:
            far = abs(x + 0.5 - 144)
            return "k" if far > 26 or y < arch + 3 else "s" if x % 10 == 0 else "p" if x % 10 == 1 else "k" if y % 34 < 3 else "s"
        if abs(x + 0.5 - 144) < 38 and y > 176 and (y > 206 or math.hypot(x + 0.5 - 144, (y - 214) * 1.0) < 39):
            return "m" if (x + y) % 13 == 0 else "O" if x < 144 else "S"
        if y > low - 12:
            return "k" if y > low - 2 else "O" if y < low - 9 and u < 0.3 else "S" if u < 0.5 else "P"
        along = math.asin(u) * 116 + 400 + 15 * ((y // 12) % 2)
        course, v = y // 12, y % 12
        light = max(0.62 - abs(u + 0.36) * 0.86, 0.27 - u * 0.15)  # the square throws some back into the shade
        light += (scatter(int(along / 30), course, 4) - 0.5) * 0.3 - max(0, 90 - y) / 240
        if v == 0 or along % 30 < 1.4:
            return "k" if light < 0.16 else "m"
        return "k" if light < -0.06 else "m" if light < 0.12 else "P" if light < 0.30 else "S" if light < 0.60 else "O"

    t.each(rule)
    for x, y in ((62, 120), (222, 150), (204, 60), (84, 40)):  # slits without light
        t.box(x, y, 8, 26, "k").box(x + 1, y + 2, 6, 22, "s").box(x - 2, y - 2, 12, 2, "O")
    for x, top, long, thick in ((118, 0, 150, 6), (132, 0, 176, 8), (150, 0, 130, 7), (168, 0, 96, 5), (176, 0, 160, 4), (104, 0, 70, 4)):
        way = [(x + 5 * math.sin(y / 31 + x), y) for y in range(top - 10, long, 26)] + [(x, long)]
        tube(t, way, thick, thick * 0.6, "PNBBYA")
        tube(t, [(x, long - 3), (x, long + 3)], thick * 0.7, thick * 0.9, "PNBYA")
    for x in range(119, 170, 6):  # it comes out under the door
        tube(t, [(x, 298), (x + 2 * math.sin(x), 306 + 6 * scatter(x, 1))], 3.6, 4.4, "PNBBY", None)
    for points, thick in (([(30, 236), (8, 262), (14, 310)], 7), ([(44, 200), (20, 226), (30, 236)], 5), ([(250, 220), (280, 250), (268, 312)], 8),
                          ([(240, 180), (262, 196), (254, 224)], 4)):
        tube(t, points, thick, 2, "spbbl")
    return t


def root():
    """96 x 64: it has come up between the stones."""
    t = Pixels(96, 64)
    tube(t, [(2, 50), (24, 30), (50, 40), (74, 22), (94, 30)], 6, 2, "spbbl")
    tube(t, [(44, 38), (56, 54), (78, 58)], 4, 1.4, "spbbl")
    return t
