"""What stands about in the tower: all of it is wax, and some of it was meant to be somebody."""

import math

from drawing.figure import Figure
from drawing.materials import BRASS, HOLE, RED_WAX, WAX
from drawing.shapes import area, ball, blob, limb

GOWN = "kNNBYAF"
LIPS = {"colors": "k", "key": 0, "flat": True}


def column(f, x, top, foot, half, light, seed):
    """A candle with what has run down its side."""
    lean = 2 * math.sin(seed * 2.1)
    f.add(blob((x - half + lean, top + 3, 1), (x - half * 0.4 + lean, top), (x + half * 0.5 + lean, top + 1),
               (x + half + lean, top + 4, 1), (x + half, (top + foot) / 2), (x + half + 2, foot, 1), (x, foot + 4),
               (x - half - 2, foot, 1), (x - half, (top + foot) / 2)), WAX, 0.85, light=light, cast=(3, 4, 0.30))
    f.add(ball(x + lean, top + 3, half * 0.8, 2.4), WAX, 0.3, light=light + 0.12, cast=None)
    for side, rate in ((-1, 0.45), (0.55, 0.28), (1, 0.62)):
        low = top + (foot - top) * (rate + 0.1 * math.sin(seed * 3 + side))
        f.add(limb([(x + side * half * 0.9 + lean, top + 3), (x + side * half * 0.95 + lean, (top + low) / 2),
                    (x + side * half + lean * 0.5, low)], [1.8, 1.5, 2.7]), WAX, 0.9, light=light + 0.08,
              cast=(1, 2, 0.18))
    f.add(limb([(x + lean, top + 2), (x + lean + 1, top - 3)], [1, 1]), "ksp", light=0.0, rim=None, cast=None)
    f.flame(x + lean + 1, top - 1, 10, 19)
    return lean


def choir():
    """Five voices on one puddle. They know three verses: mind the third one."""
    f = Figure(152, 132)
    f.shadow(76, 124, 72, 6)
    f.add(blob((6, 121), (24, 110), (56, 106), (98, 106), (130, 111), (147, 121), (124, 127), (74, 129), (26, 127)),
          WAX, 0.6, light=-0.14)
    singers = ((50, 38, 104, 12, -0.10), (101, 30, 104, 13, -0.12), (76, 20, 112, 14, -0.02), (27, 62, 114, 12, 0.02),
               (125, 58, 115, 12, -0.04))
    for number, (x, top, foot, half, light) in enumerate(singers):
        lean = column(f, x, top, foot, half, light, number)
        face, loud = x + lean * 0.6, (5, 7, 9, 6, 7)[number]
        y = top + 20
        for side in (-1, 1):  # eyes shut, brows up: they mean it
            f.add(limb([(face + side * 8, y), (face + side * 5, y + 2.4), (face + side * 2, y)], [0.9, 1.1, 0.9]),
                  **LIPS)
            f.add(limb([(face + side * 8, y - 5), (face + side * 3, y - 7)], [0.8, 0.8]), "P", key=0, flat=True)
        f.add(ball(face, y + 6 + loud, loud * 0.72, loud), HOLE, -1.0, light=-0.2, flat=True)
        f.add(ball(face, y + 8 + loud * 1.3, loud * 0.44, loud * 0.36), "NB", key=0, flat=True)
        f.glow(x, top - 6, 30, 0.16)
    for x, y, letter in ((4, 26, "F"), (138, 18, "T"), (56, 2, "C")):
        f.type(x, y, [row.replace("#", letter) for row in ("  ## ", "  # #", "  #  ", "###  ", "###  ")])
    return f.picture()


def guest():
    """She was never finished. She does to you what was done to her."""
    f = Figure(112, 160)
    m = 56
    f.shadow(m, 152, 50, 6)
    f.add(blob((10, 150), (24, 142), (56, 139), (90, 142), (103, 150), (84, 156), (50, 157), (22, 156)), RED_WAX, 0.6,
          light=-0.16)

    def folds(x, y):
        return -0.20 * (math.sin((x - m) / (6 + (y - 84) * 0.10) * 2.2) > 0.62) * (y > 90)
    f.add(blob((46, 78), (66, 78), (74, 96), (86, 120), (96, 148, 1), (82, 144), (70, 151), (56, 145), (42, 152),
               (28, 145), (15, 149, 1), (26, 120), (38, 96)), GOWN, 0.75, light=0.02, tone=folds)
    # the far arm hangs and drips; the near one asks for a dance
    f.add(limb([(73, 62), (84, 78), (88, 96), (88, 106)], [5.4, 4.8, 4, 3.6]), WAX, 0.9, light=-0.10)
    for x, low in ((86, 118), (90, 124)):
        f.add(limb([(x, 106), (x, low - 5), (x, low)], [1.8, 1, 2]), WAX, light=-0.06, cast=None)
    f.add(blob((42, 54), (56, 50), (70, 54), (73, 68), (66, 82), (46, 82), (39, 68)), GOWN, 0.9, light=0.06,
          tone=lambda x, y: -0.3 * (abs(x - m) < 1) * (y > 58))
    f.add(blob((44, 54), (56, 49), (68, 54), (64, 63), (56, 67), (48, 63)), WAX, 0.7, light=0.02, cast=None)
    f.add(limb([(41, 60), (30, 72), (18, 70), (10, 62)], [5.6, 5, 4.2, 3.6]), WAX, 0.9, light=0.04)
    for points in ([(10, 63), (5, 56), (4, 50)], [(8, 62), (1, 60)], [(12, 61), (11, 53), (12, 49)]):
        f.add(limb(points, [1.9, 1.5, 0.8][:len(points)]), WAX, light=0.12, cast=None)
    f.add(limb([(20, 73), (20, 79), (20, 82)], [1.6, 1, 1.9]), WAX, light=0.04, cast=None)
    f.add(limb([(56, 54), (56, 44)], [5, 4.6]), WAX, 0.9, light=-0.14)
    # a head with half a face: the other half is still smooth
    f.add(blob((40, 25), (47, 14), (58, 11), (69, 15), (74, 28), (71, 41), (62, 50), (54, 50), (44, 42)), WAX, 0.85,
          light=0.04)
    f.add(blob((38, 26), (42, 13), (52, 6), (64, 6), (74, 14), (78, 28), (76, 40), (71, 34), (68, 20), (56, 17),
               (46, 20)), GOWN, 0.9, light=-0.04)
    f.add(ball(74, 16, 8, 7), GOWN, 0.9, light=-0.02)
    f.type(44, 28, ("ppppp ", "p   p ", " kWkp ", " kkk  "))
    f.type(45, 24, (" ppp", "p   "))
    f.type(51, 41, ("BYYB", " BB "))
    f.type(51, 33, (" w", " w", "lc"))
    for points, thick in (([(66, 18), (67, 30), (66, 40)], [2.4, 2, 3.2]), ([(61, 16), (61, 24), (61, 28)],
            [2, 1.6, 2.6]), ([(71, 36), (72, 46), (71, 54)], [2, 1.6, 2.6])):
        f.add(limb(points, thick), WAX, 0.9, light=0.10, cast=(1, 2, 0.2))
    f.add(ball(m, 70, 2.6), BRASS, 1.0, light=0.1)
    f.trim(-14)  # room for what she burns down by
    f.add(limb([(57, 22), (57, 17)], [1.2, 1]), "ksp", rim=None, cast=None)
    f.flame(58, 19, 10, 18)
    f.glow(58, 12, 34, 0.16)
    return f.picture()


DRAWINGS = {"foes/Choir": choir, "foes/Guest": guest}
