"""The inside of houses."""

import math

from drawing.pixels import Pixels, grade
from drawing.surfaces import grain
from picture import scatter

PICTURE = (
    "  kkkkkkkkkkkkkkkkkk",
    " kcccccccccccccccccck",
    " kcnnnnnnnnnnnnnnnnbk",
    " kcneeeeeeeeeeeeennbk",
    " kcHHHHHRRRRHHHHHHHbk",
    " kcRRRRAATAARRPRRRRbk",
    " kcPPAAAPPPAAPPPPAPbk",
    " kcPPPPPPcPPPPPPPPPbk",
    " kcffffffcffffffkffbk",
    " kcfffffcccfffffkffbk",
    " kcfMfffcccffTffkffbk",
    " kcfffffccccfkffkffbk",
    " kbbbbbbbbbbbbbbbbbbk",
    "  kkkkkkkkkkkkkkkkkk",
)
CLOAK = (
    "....k.....",
    "...kBk....",
    "..kBYBk...",
    ".kBYBBNk..",
    ".kBYBBNk..",
    ".kBYBNNk..",
    "kBYBBNBNk.",
    "kBYBBNBNk.",
    "kBYBNNBNk.",
    "kBYBNBBNk.",
    "kBYBNBBNNk",
    "kBBBNBNNNk",
    "kBYBNBNBNk",
    "kBBNNBNBNk",
    "kNBNNNNBNk",
    ".kNkkNkNk.",
    "..k..k.k..",
)
HAT = (
    "...kkkk...",
    "..klllbk..",
    "..kllbbk..",
    ".kppppppk.",
    "kllllbbbbk",
    ".kkkkkkkk.",
)
BOTTLES = ((" ss", " MM", " GM", "GGMM", "GwMM", "GwMM", "GGMM", "MMff"), (" cc", " NN", " BN", "BBNN", "BTNN", "BTNN",
        "BBNN", "NNNN"), ("", "", " ll", " TT", "TFTC", "TFTC", "TTCC", "CCCE"), ("", "", "OOOO", "cTTbb", "cccb b",
        "cccb b", "cccbb", "pppp"), (" ss", " ee", " de", "ddee", "dwee", "dwee", "ddee", "nnnn"),)

CAT = (
    "  k   k             ",
    " kbk kbk            ",
    " kbbkbbk   kkkk     ",
    " kbbbbbkkkkbbbbkk   ",
    " kpbpbbbbbbbbbbbbk  ",
    " kkbkkbblbbbbbbbbbk ",
    "  kbRbblbbblbbbbbbk ",
    "  kkbbbbbbbbblbbbbbk",
    " kbbkkbbbbbbbbbbbbbk",
    " kkkkbbbbpppppppbbbk",
    "   kbbbbbbbbbbbbbbk ",
    "    kkkkkkkkkkkkkk  ",
)


def floor(variant=0):
    """Boards 8 high. Each variant ends other boards, so that they get long when variants are mixed."""
    t = Pixels(32, 32)
    ends = ((9, 0, 0, 0), (0, 0, 22, 0), (0, 14, 0, 0), (0, 0, 0, 26))[variant]

    def rule(x, y):
        r, v = y // 8, y % 8
        if v == 7:
            return "p"
        if x == ends[r] and x:
            return "p"
        if x == ends[r] + 1 and ends[r] and v:
            return "l"
        g = scatter(grain(x, y, (16, 2), 40)[2], 3, variant * (5 < x < 27))
        return "p" if g < 0.025 and 1 < v < 6 else "l" if v == 0 and g > 0.4 or g > 0.90 and v < 6 else "b"

    t.each(rule).cleaned()
    for r, x in enumerate(ends):
        if x:
            t.put(x - 2, r * 8 + 3, "s")
            t.put(x + 3, r * 8 + 3, "s")
    return t


def wall(row, beam=False):
    """0 the upper part, 1 the lower one with boards."""
    t = Pixels(32, 32)

    def rule(x, y):
        if row == 2:
            return "O" if scatter(grain(x, y, (8, 4), 55)[2], 1) > 0.96 else "a"
        if row == 0:
            if y < 3:
                return "k"
            if y < 8:
                return "lbbpk"[y - 3]
            if y < 12:
                return "l"
            return "O" if y < 14 or scatter(grain(x, y, (8, 4), 55)[2], 1) > 0.96 else "a"
        if y < 8:
            return "a"
        if y < 12:
            return "clbk"[y - 8]
        if y > 27:
            return "lbpk"[y - 28]
        v = x % 8
        return "p" if v == 7 else "l" if v == 0 else "b"

    t.each(rule)
    if beam:
        for y in range(7 if row == 0 else 0, 32 if row != 1 else 30):
            t.type(12, y, ["lbbbbpl"])
    return t


def rim(side):
    """The top of a wall that the viewer looks down on, at the left, the right or below."""

    def rule(x, y):
        far = {"left": 31 - x, "right": x, "below": y - 16}[side]
        return None if far < 0 else grade(far, ((1, "c"), (2, "l"), (5, "b"), (7, "p")), "k")

    return Pixels(32, 32).each(rule)


def flames(t, foot, tongues, frame):
    """The same drops five times, smaller and lighter; each has a middle, a height and half a width."""
    for letter, size in (("B", 1.0), ("E", 0.82), ("C", 0.62), ("T", 0.42), ("F", 0.25)):
        for middle, tall, wide in tongues:
            tall = (tall + (middle + frame * 5) % 7 - 3) * size
            for y in range(int(foot - tall), foot):
                up = (foot - y) / tall
                half = wide * size * math.sin(min(1, (1 - up) * 1.25 + 0.05) * math.pi / 2) * (1 - up * 0.35)
                lean = math.sin(up * 4 + middle + frame * 2.1) * 3 * up
                t.box(int(middle + lean - half), y, int(half * 2) + 1, 1, letter)


def hearth(frame=0):
    """96 x 96: fire between stones, with what collects on a mantel."""
    t = Pixels(96, 96)
    for y in range(0, 92):
        for x in range(96):
            u = abs(x - 47.5)
            half = 30 if y < 34 else 42
            if u > half:
                continue
            r = y // 7
            k = (x + 8 * (r % 2)) // 15
            v, q = y % 7, (x + 8 * (r % 2)) % 15
            n = scatter(k, r, 8)
            stone = "a" if v == 0 and n > 0.5 else grade(n, ((0.1, "P"), (0.45, "S")), "O")
            t.put(x, y, "m" if v == 6 or q == 14 else stone)
    for y in range(46, 88):
        for x in range(22, 74):
            u = abs(x - 47.5)
            if y > 60 - math.sqrt(max(0, 1 - (u / 25) ** 2)) * 13:
                t.put(x, y, "k" if y < 60 else "s")
    t.box(0, 33, 96, 7, "b")
    t.box(0, 33, 96, 1, "c")
    t.box(0, 34, 96, 2, "l")
    t.box(0, 39, 96, 1, "p")
    t.box(3, 40, 90, 2, "m")
    flames(t, 86, ((36, 22, 9), (48, 33, 12), (59, 24, 9)), frame)
    for x, y, w in ((27, 82, 24), (42, 84, 28), (34, 79, 26)):
        t.box(x, y, w, 5, "p")
        t.box(x, y, w, 1, "E")
        t.box(x + 1, y + 1, w - 2, 1, "b")
        t.box(x, y, 3, 5, "l")
        t.box(x + 1, y + 1, 1, 3, "C")
    t.box(6, 88, 84, 4, "O")
    t.box(6, 88, 84, 1, "a")
    t.box(6, 91, 84, 1, "m")
    for x, high in ((10, 9), (17, 6), (82, 8)):
        t.lay(candle(high, frame + x), x - 8, 2)
    t.type(66, 26, [" SSSS", "SaOOOS", "SOTTCS", "SOTFCS", "SOOOSS", " SSSS", "SSSSSS"])
    t.type(37, 10, PICTURE)
    return t


def candle(h=8, frame=0):
    t = Pixels(16, 32)
    t.type(5, 26 - h, (["  F", " CFT", " CWT", "  T"], [" F", " CFT", " TWC", "  T"],
                       ["   F", "  FT", " CWT", "  T"])[frame % 3])
    t.box(6, 31 - h, 4, h, "W")
    t.box(9, 31 - h, 1, h, "w")
    t.box(6, 30 - h + 1, 1, h - 1, "a")
    return t


def night_stand(frame=0):
    """32 x 48: a drawer, and a candle on it for whoever can't sleep."""
    t = Pixels(32, 48).shadowed(18, 43, 12, 3, "s")
    t.box(6, 24, 20, 19, "k").box(7, 29, 18, 13, "b").box(7, 29, 1, 13, "l").box(24, 29, 1, 13, "p")
    t.box(4, 20, 24, 9, "k").box(5, 21, 22, 6, "l").box(5, 21, 22, 1, "w").box(5, 22, 4, 1, "c").box(5, 27, 22, 1, "p")
    t.box(9, 31, 14, 8, "p").box(10, 32, 12, 6, "l").box(10, 32, 12, 1, "c").type(15, 34, ["CC", "EE"])
    t.type(11, 22, [" EEEEEEE", "ECCCCCCEE", " EbbbbbE"])
    return t.lay(candle(9, frame), 7, -8)


def bare_table():
    """64 x 64, round."""
    t = Pixels(64, 64)
    t.box(28, 38, 8, 14, "b")
    t.box(28, 38, 2, 14, "l")
    t.box(34, 38, 2, 14, "p")
    t.type(26, 50, ["  bbbbbbbb", "pbbbbbbbbbbp", "pppp    pppp"])
    for y in range(12, 46):
        for x in range(3, 61):
            far = ((x + .5 - 32) / 27) ** 2 + ((y + .5 - 26) / 14) ** 2
            low = ((x + .5 - 32) / 27) ** 2 + ((y + .5 - 30) / 14) ** 2
            if far < 1:
                board = "b" if y % 7 == 3 else "c" if scatter(grain(x, y, (16, 2), 66)[2], 2) > 0.72 else "l"
                t.put(x, y, "w" if far > 0.90 and y < 26 and x < 40 else "c" if far > 0.86 else board)
            elif low < 1:
                t.put(x, y, "b" if x < 40 else "p")
    t.outlined("p")
    for x in range(8, 58):
        for y in range(46, 58):
            if ((x - 33) / 24) ** 2 + ((y - 51) / 6) ** 2 < 1 and t.get(x, y) is None:
                t.put(x, y, "p")
    return t


def table(frame=0):
    """With a candle, and what is left of supper."""
    t = bare_table().lay(candle(8, frame), 24, -3)
    t.type(11, 24, [" SSSSSS", "SaaaaaaS", "SaOwwOaS", " SSSSSS"])
    t.type(42, 19, ["OOOO", "cTTb b", "cccbb b", "cccbb b", "cccbbb", "pppp"])
    t.type(35, 31, [" ll", "lccl", "lccbb", " bbb"])
    return t


def stool():
    t = Pixels(32, 32)
    for x in (9, 20):
        t.box(x, 16, 3, 11, "b")
        t.box(x, 16, 1, 11, "l")
    for y in range(8, 21):
        for x in range(32):
            if ((x + .5 - 16) / 9.5) ** 2 + ((y + .5 - 13) / 4.5) ** 2 < 1:
                t.put(x, y, "N" if y > 13 or x > 20 else "B")
            elif ((x + .5 - 16) / 9.5) ** 2 + ((y + .5 - 16) / 4.5) ** 2 < 1:
                t.put(x, y, "l" if x < 18 else "b")
    return t.outlined("p")


def counter(part):
    """-1 left end, 0, 1 right end. 32 x 48."""
    t = Pixels(32, 48)

    def rule(x, y):
        if part < 0 and x < 2 or part > 0 and x > 29:
            return None
        if y < 4:
            return None
        if y < 18:
            board = "c" if scatter(grain(x, y % 32, (16, 2), 66)[2], 2) > 0.6 else "l"
            return "w" if y == 4 else "b" if y == 11 else board
        if y < 22:
            return "cblk"[y - 18] if y != 20 else "p"
        if y > 43:
            return "bpkk"[y - 44]
        v = (x + 4) % 16
        if v in (0, 15) or y in (24, 41):
            return "p"
        return "l" if v == 1 or y == 25 else "b"

    t.each(rule)
    if part:
        t.box(2 if part < 0 else 29, 4, 1, 43, "k")
    return t


def shelf(kind=0):
    t = Pixels(32, 32)
    for y in (13, 28):
        t.box(0, y, 32, 3, "b")
        t.box(0, y, 32, 1, "w")
        t.box(0, y + 2, 32, 1, "p")
        t.box(0, y + 3, 32, 1, "l")
        x = 1
        for n in range(6):
            k = int(scatter(n, y, kind) * 6)
            if k < 5 and x < 27:
                t.type(x, y - 8, BOTTLES[k])
            x += 5 + int(scatter(n, y, kind, 1) * 2)
    return t


def window():
    t = Pixels(32, 48)
    for y in range(6, 42):
        for x in range(4, 28):
            top = 16 - math.sqrt(max(0, 110 - (x - 15.5) ** 2)) if 5 <= x <= 26 else 99
            if y >= top:
                t.put(x, y, "b")
            if y >= top + 3 and 7 <= x <= 24 and y < 39:
                t.put(x, y, grade(y, ((16, "m"), (24, "n"), (29, "e"), (32, "H"), (34, "R")), "f"))
    for y in range(8, 39):
        t.put(15, y, "b")
        t.put(16, y, "p")
    t.box(7, 22, 18, 2, "b")
    t.put(11, 14, "o")
    t.put(20, 11, "i")
    t.put(21, 19, "i")
    t.put(12, 33, "T")
    t.box(2, 39, 28, 3, "l")
    t.box(2, 39, 28, 1, "w")
    t.box(2, 41, 28, 1, "p")
    for x in (3, 23):  # curtains
        for y in range(7, 37):
            w = 6 - (y > 20) * 2 + (y > 27)
            t.type(x + (0 if x < 9 else 6 - w), y, ["NBBNBN"[:w]])
    t.box(1, 5, 30, 2, "p")
    t.box(1, 5, 30, 1, "c")
    return t


def rug(i, j):
    """Nine tiles: i and j from -1 to 1."""
    t = Pixels(32, 32)

    def rule(x, y):
        a = x if i < 0 else 31 - x if i > 0 else 16
        b = y if j < 0 else 31 - y if j > 0 else 16
        d = min(a, b)
        if d < 3 and i and a < 3:
            return "w" if a > 0 and y % 3 and b > 2 else None
        if j and b < 2:
            return None
        d = min(a - 3 if i else 16, b - 2 if j else 16)
        if d < 2:
            return "B"
        if d < 4:
            return "c"
        if d < 5:
            return "B"
        u, v = (x + 16) % 32 - 16, (y + 16) % 32 - 16
        far = abs(u) + abs(v)
        if far < 4 or abs(abs(x - 16) + abs(y - 16) - 0) < 4:
            return "c"
        return "B" if 7 <= far < 9 or 7 <= abs(x - 16) + abs(y - 16) < 9 else "N"

    return t.each(rule)


def cat():
    return Pixels(32, 32).type(6, 14, CAT).recoloured("bS lO pm")


def steps():
    """64 x 96: the way up to the beds, into the dark."""
    t = Pixels(64, 96)
    t.box(0, 14, 64, 82, "k")
    for n in range(8):
        y, cut = 88 - n * 9, n * 1.2
        mid = "wccllbbp"[n]
        t.box(5 + cut, y, 54 - cut * 2, 3, mid)
        t.box(5 + cut, y + 3, 54 - cut * 2, 5, "lllbbppp"[n])
        t.box(5 + cut, y + 7, 54 - cut * 2, 1, "pppppsss"[n])
    for x in (0, 58):
        t.box(x, 12, 6, 84, "b")
        t.box(x, 12, 1, 84, "c")
        t.box(x + 1, 12, 1, 84, "l")
        t.box(x + 5, 12, 1, 84, "p")
    t.box(0, 9, 64, 6, "b")
    t.box(0, 9, 64, 1, "c")
    t.box(0, 14, 64, 1, "p")
    return t


def sconce(frame=0):
    flame = (["  F", " TFT", " TFT"], [" F", " TFT", " TFC"], ["   F", " TFT", " CFT"])[frame]
    return Pixels(32, 32).type(13, 8, flame + [" CWC", "  W ", "  W ", "  W", "kSSSk", " kSk", "  k", "  Sk", "  kSS"])


def hooks():
    """A red cloak and a hat that somebody has hung up."""
    t = Pixels(32, 32)
    t.box(0, 3, 32, 3, "b")
    t.box(0, 3, 32, 1, "l")
    t.box(0, 6, 32, 1, "p")
    t.type(3, 5, CLOAK).type(19, 6, HAT)
    return t


def mat():
    t = Pixels(64, 32)
    for y in range(8, 26):
        for x in range(4, 60):
            line = "p" if x < 6 or x > 57 or y in (8, 25) else "M" if (x + y) % 8 < 2 or (x - y) % 8 < 2 else "f"
            t.put(x, y, "w" if x in (4, 59) and y % 2 else line)
    return t
