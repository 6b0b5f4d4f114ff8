"""Houses of plaster and dark beams."""

import math

from drawing.pixels import Pixels
from drawing.surfaces import grain
from picture import scatter

ROOF = "PHRk"   # shade, middle, light, gaps

WINDOW = (
    " kppppppppppppk ",
    "kllllllllllllllk",
    "kbkkkkkkkkkkkkpk",
    "kbkCTTTkTTTCCkpk",
    "kbkTFFFkFFTTCkpk",
    "kbkTFWFkFFFTCkpk",
    "kbkTFFFkFFFTCkpk",
    "kbkkkkkkkkkkkkpk",
    "kbkTFFFkFFTTCkpk",
    "kbkTFFTkFTTCEkpk",
    "kbkCTTCkTCCEEkpk",
    "kbkkkkkkkkkkkkpk",
    "cccccccccccccccb",
    "llllllllllllllpp",
    " SmmmmmmmmmmmmS ",
)

SIGN = (
    "kkkkkkkkkkkkkkkk",
    "lllllllllllllllk",
    "  k         k   ",
    "  k         k   ",
    " kkkkkkkkkkkkk  ",
    " kccccccccclbk  ",
    " kcllllTlllbbk  ",
    " kcllllFlllbbk  ",
    " kcllllClllbbk  ",
    " kclllWWWllbbk  ",
    " kclllWWalbbbk  ",
    " kclllWWalbbbk  ",
    " kcllkkkkkbbbk  ",
    " kbbbbbbbbbbpk  ",
    " kkkkkkkkkkkkk  ",
)


def shingles(t, x0, y0, w, h, ramp=ROOF, keep=None, down=0):
    """Rows of rounded shingles 8 wide and 8 high, each second row moved by half."""
    for y in range(y0, y0 + h):
        for x in range(x0, x0 + w):
            if keep and not keep(x, y):
                continue
            row = y // 8 + down
            u, v = (x + 4 * (row % 2)) % 8, y % 8
            n = scatter((x + 4 * (row % 2)) // 8 % 4, row, 71)
            low = 7 if 2 <= u <= 5 else 6 if u in (1, 6) else 5
            letter = ramp[1]
            if v > low or (v == low and u in (0, 7)):
                letter = ramp[3] if u == 0 else ramp[0]
            elif v == low:
                letter = ramp[0]
            elif u == 0:
                letter = ramp[0]
            elif n > 0.80 + 0.022 * row and v < 5:
                letter = ramp[2] if v > 2 else ramp[1]
            elif n < 0.12 + 0.03 * row:
                letter = ramp[0] if v > 1 else ramp[1]
            if v == 0 and n >= 0.12 + 0.03 * row:
                letter = ramp[0]
            t.put(x, y, letter)


def roof(row, side, ramp=ROOF):
    """row: 0 ridge, 1 middle, 2 eave; side: -1, 0, 1."""
    t = Pixels(32, 32)

    def keep(x, y):
        if row == 0 and y < 6:
            return False
        if row == 0 and side:
            q = x if side < 0 else 31 - x
            return q >= 3 + max(0, 22 - y) * 0.55
        return not side or 3 <= (x if side < 0 else 31 - x)

    shingles(t, 0, 0, 32, 32, ramp, keep, row * 4)
    if row == 0:
        a = 12 if side < 0 else 0
        b = 20 if side > 0 else 32
        for x in range(a, b):
            t.put(x, 5, ramp[2])
            t.put(x, 6, ramp[2] if x % 8 else ramp[0])
            t.put(x, 7, ramp[1] if x % 8 else ramp[0])
            t.put(x, 8, ramp[3])
            t.put(x, 4, "k")
    if side:
        for y in range(32):
            q = 3 + max(0, 22 - y) * 0.55 if row == 0 else 3
            if row == 0 and y < 5:
                continue
            for k, letter in enumerate("kcbp" if side < 0 else "kbps"):
                x = int(q) - 1 + k
                t.put(x if side < 0 else 31 - x, y, letter)
    if row == 2:
        for x in range(32):
            if side == 0 or (x if side < 0 else 31 - x) >= 1:
                for y, letter in ((25, ramp[3]), (26, "c"), (27, "l"), (28, "b"), (29, "p"), (30, "k"), (31, "k")):
                    t.put(x, y, letter)
    return t


def wall(row, side=0):
    """row 0 under the eave, row 1 on the ground."""
    t = Pixels(32, 32)

    def rule(x, y):
        n = scatter(grain(x, y, (8, 4), 81 + row)[2], 4)
        if row == 0:
            if y < 5:
                return "m"
            if y < 9:
                return "S"
            return "a" if n > 0.96 and y > 12 else "O"
        if y > 22:
            k = (x + 5 * (y > 26)) % 10
            return ("m" if y in (23, 27) or k == 0 else "k" if y == 31 else "O" if k < 5 and y in (24, 28) else "S")
        return "a" if n > 0.96 else "S" if n < 0.04 else "O"

    t.each(rule)

    def beam(x, y, w, h):
        t.box(x, y, w, h, "b")
        if w > h:
            t.box(x, y, w, 1, "l")
            t.box(x, y + h - 1, w, 1, "p")
            t.box(x, y + h, w, 1, "S")
        else:
            t.box(x, y, 1, h, "l")
            t.box(x + w - 1, y, 1, h, "p")
            t.box(x + w, y, 1, h, "S")

    if row == 0:
        beam(0, 27, 32, 4)
    else:
        beam(0, 19, 32, 4)
    if side:
        x = 3 if side < 0 else 24
        beam(x, 5 * (row == 0), 5, 32 - 5 * (row == 0) - 8 * (row == 1))
        for y in range(32):
            for k in range(3):
                t.put(k if side < 0 else 31 - k, y, ".")
            t.put(2 if side < 0 else 29, y, "k")
    return t


def window(lit=True):
    t = Pixels(32, 32).type(8, 10, WINDOW)
    t.type(9, 21, ["GRGYGGRGMGYGRG", " GMGMMGMGMMGM"])
    return t if lit else t.recoloured("Cn Te Fe Wd En")


def door():
    """32 x 64, stands on the ground."""
    t = Pixels(32, 64)
    for y in range(14, 63):
        for x in range(3, 29):
            u = abs(x - 15.5)
            arch = 26 - math.sqrt(max(0, 150 - u * u)) if u < 12.3 else 99
            if y < arch - 3 and y < 30:
                continue
            if u > 9.5 or y < arch + 1:
                t.put(x, y, ("O" if (y // 5 + (x > 15)) % 2 else "S") if y % 5 else "m")
            else:
                t.put(x, y, "s" if x % 5 == 1 else "l" if x % 5 == 2 else "b")
    for y in (30, 50):
        t.box(7, y, 11, 2, "s")
    t.box(12, 23, 8, 7, "k")
    t.box(13, 24, 6, 5, "T")
    t.box(14, 25, 4, 3, "F")
    t.box(15, 24, 1, 5, "k")
    t.type(21, 42, ["CT", "EC"])
    t.box(2, 60, 28, 1, "a")
    t.box(2, 61, 28, 2, "O")
    t.box(2, 63, 28, 1, "m")
    return t


def gable(ramp=ROOF):
    """96 x 96: a gable with a lit window, to put on the roof's front so that its foot meets the wall."""
    t = Pixels(96, 96)
    for y in range(96):
        half = (y - 8) * 0.78
        if y < 8 or half < 0:
            continue
        for x in range(96):
            u = abs(x - 47.5)
            if u > min(half, 42):
                continue
            edge_far = half - u
            if half > 42 and y > 62:
                if u > 34:
                    continue
            if edge_far < 9 and u <= 42:
                lit = ramp[2] if x < 48 else ramp[1]
                t.put(x, y, next(letter for far, letter in ((1, "k"), (2.2, lit), (5, ramp[1]), (6, "l"), (8, "b"),
                        (9, "m")) if edge_far < far))
            elif u <= 34:
                n = scatter(grain(x, y, (8, 4), 91)[2], 4)
                t.put(x, y, "S" if edge_far < 13 else "O")

    def beam(x, y, w, h):
        t.box(x, y, w, h, "b")
        t.box(x, y, w, 1, "l") if w > h else t.box(x, y, 1, h, "l")
        t.box(x, y + h - 1, w, 1, "p") if w > h else t.box(x + w - 1, y, 1, h, "p")

    beam(25, 46, 46, 4)
    beam(46, 24, 4, 22)
    beam(14, 74, 68, 4)
    beam(14, 62, 4, 34)
    beam(78, 62, 4, 34)
    t.lay(window(), 32, 43)
    return t


def chimney():
    t = Pixels(32, 48)
    for y in range(6, 44):
        for x in range(9, 23):
            k = (x + 4 * (y // 4 % 2)) % 7
            t.put(x, y, "m" if y % 4 == 3 or k == 0 else "O" if x < 14 else "S" if x < 20 else "P")
    t.box(7, 4, 18, 4, "S")
    t.box(7, 4, 18, 1, "a")
    t.box(7, 7, 18, 1, "k")
    t.box(10, 3, 12, 1, "k")
    return t


def sign():
    return Pixels(32, 32).type(6, 8, SIGN)
