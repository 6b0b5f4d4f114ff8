"""Who sits in the dream and has the key to the house. Shown doubled; its head turns from side to side."""

import math

from drawing.figure import Figure
from drawing.materials import BRASS, GLOW
from drawing.shapes import area, ball, blob, limb, mirror

PLUMES = "kkkmned"
BEAK = "kkmSOa"
M = 48


def feathers(x, y):
    """Rows of scales that hang."""
    row = int(y / 6)
    across = (x + 5 * (row % 2)) % 10 - 5
    return -0.30 * (y % 6 - abs(across) * 0.55 > 2.6) + 0.10 * (y % 6 < 1.5)


def crow(side):
    """`side`: where it looks; -1 is left, 0 at you, 1 right."""
    f = Figure(96, 96)
    f.add(limb([(30, 93), (66, 93)], [2.6, 2.6]), "ksplc", light=0.04)
    for x in (40, 56):
        for toe in (-4, 0, 4):
            f.add(limb([(x, 86), (x + toe, 90), (x + toe, 95)], [1.8, 1.8, 0.8]), BEAK, light=0.10, cast=None)
    f.add(blob((40, 78), (56, 78), (58, 92), (54, 96, 1), (48, 93), (42, 96, 1), (38, 92)), PLUMES, 0.7, light=-0.06)
    f.add(blob((48, 34), (64, 40), (71, 56), (67, 74), (56, 86), (48, 88), (40, 86), (29, 74), (25, 56), (32, 40)),
          PLUMES, 0.9, light=0.10, tone=feathers)
    wing = blob((28, 42), (18, 52), (13, 68), (14, 84), (20, 92, 1), (21, 82), (26, 88, 1), (28, 76), (33, 80, 1),
                (36, 64), (36, 50))
    for each in (wing, mirror(wing, M)):
        f.add(each, PLUMES, 0.9, light=0.06, cast=(2, 3, 0.3),
              tone=lambda x, y: -0.26 * ((abs(x - M) * 0.9 + y * 0.35) % 7 < 1.6))
    # in its chest a window is lit: somebody is at home
    f.add(area((43, 56), (53, 56), (53, 69), (43, 69)), "kmn", key=0, flat=True)
    f.type(44, 57, ("CTTkTTC", "TFFkFFT", "TFWkWFT", "TFWkWFT", "kkkkkkk", "TFWkFFT", "TFFkFFT", "CTFkFTC", "CCTkTCC"))
    head(f, side)
    f.glow(48, 62, 18, 0.16)
    return f.picture()


def head(f, side):
    x = M + side * 5
    f.add(blob((x, 8), (x + 12, 13), (x + 16, 26), (x + 13, 40), (x, 46), (x - 13, 40), (x - 16, 26), (x - 12, 13)),
          PLUMES, 1.0, light=0.12, cast=(2, 4, 0.3), tone=lambda px, py: -0.2 * ((px + 2 * py) % 11 < 1.6) * (py > 30))
    for dx, high in ((-5, 3), (0, 0), (5, 4)):  # a crest that never lies down
        f.add(limb([(x + dx, 14), (x + dx * 1.5 - side * 4, high)], [2.6, 0.6]), PLUMES, light=0.18, cast=None)

    def eye(ex, ey, r):
        f.add(ball(ex, ey, r + 1.4), "k", key=0, flat=True)
        f.add(ball(ex, ey, r), GLOW, key=0, flat=True,
              tone=lambda px, py: 0.96 - math.hypot(px + 0.5 - ex + 1, py + 0.5 - ey + 1) / r * 0.5)
        f.type(int(ex) - 1, int(ey) - 1, ("kk", "kk"))
    if side:
        f.add(blob((x + side * 10, 19), (x + side * 22, 22), (x + side * 36, 32, 1), (x + side * 22, 32),
                   (x + side * 10, 31)), BEAK, 0.9, light=0.10 - 0.06 * side)
        f.add(limb([(x + side * 10, 28), (x + side * 27, 30)], [0.8, 0.6]), "k", key=0, flat=True)
        eye(x + side * 6, 21, 3.8)
        key(f, int(x + side * 25), 32, side)
    else:
        for way in (-1, 1):
            eye(x + way * 8, 22, 3.6)
        f.add(blob((x - 6, 24), (x, 21), (x + 6, 24), (x + 4, 34), (x, 43, 1), (x - 4, 34)), BEAK, 1.1, light=0.08)
        f.type(x - 1, 26, ("W", "a", "a"))
        key(f, x, 41, 0)


def key(f, x, y, swing):
    """Yours."""
    f.add(ball(x, y + 3, 4.2) - ball(x, y + 3, 1.8), BRASS, 0.8, light=0.14, cast=(1, 2, 0.3))
    f.add(area((x - 1, y + 7), (x + 1, y + 7), (x + 1 - swing, y + 17), (x - 1 - swing, y + 17)), BRASS, 0.8, light=0.14,
          cast=(1, 2, 0.3))
    f.type(x + 1 - swing, y + 13, ("TT", "  ", "CT"))


DRAWINGS = {
    "foes/CrowLeft": lambda: crow(-1),
    "foes/Crow": lambda: crow(0),
    "foes/CrowRight": lambda: crow(1),
}
