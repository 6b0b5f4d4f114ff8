"""The tallow cellar: vaults, kettles, and what hangs to cool."""

import math

from drawing.pixels import Pixels, grade, in_rows
from drawing.shapes import ball
from places.inn import candle
from picture import clamp, scatter


FIRST_FLAME = (
    "...kkkkkk...", "..kSSSSSSk..", ".kkkkkkkkkk.", ".kE.CFFC.Ek.", ".kE.FWWF.Ek.", ".kCCWWWWCCk.", ".kCFWWWWFCk.",
    ".kCFWWWWFCk.", ".kCTFWWFTCk.", ".kECTFFTCEk.", ".kkkkkkkkkk.", "..kSSSSSSk..", "...kkkkkk...",
)
CHEST = (
    "..kkkkkkkkkkkkkkkk..",
    ".kcccclllCTllllbbbk.",
    "kclllllllCCllllbbbbk",
    "kllbbbbbbCEbbbbbbbpk",
    "kllbbbbbbCEbbbbbbbpk",
    "kCCCCCCCCTTCCCCEEEEk",
    "kkkkkkkkkTFkkkkkkkkk",
    "kllllllllTkCllbbbbpk",
    "klbbbbbbbCkEbbbbbbpk",
    "klbbbbbbbCEEbbbbbbpk",
    "klbbbbbbbbbbbbbbbppk",
    "kCCCCCCCCCCCCEEEEEEk",
    ".kkkkkkkkkkkkkkkkkk.",
)


def tube(t, points, thick, thin, ramp, line="k"):
    """A root, leg or pipe through these points, lit from the upper left; `ramp` goes from dark to light."""
    best = {}
    steps = 1 + int(max(math.dist(p, q) for p, q in zip(points, points[1:])) * 1.5)
    ends = [points[0]] + list(points) + [points[-1]]
    parts = len(points) - 1
    for n in range(parts * steps + 1):
        k = min(n // steps, parts - 1)
        u = n / steps - k
        x, y = (
            0.5 * (2 * q + (r - p) * u + (2 * p - 5 * q + 4 * r - s) * u * u + (3 * q - p - 3 * r + s) * u**3)
            for p, q, r, s in zip(*ends[k : k + 4])
        )
        r = thick + (thin - thick) * n / (parts * steps)
        for j in range(int(y - r), int(y + r) + 2):
            for i in range(int(x - r), int(x + r) + 2):
                dx, dy = (i + .5 - x) / r, (j + .5 - y) / r
                far = dx * dx + dy * dy
                if far < 1 and far < best.get((i, j), (1,))[0]:
                    best[i, j] = (far, 0.45 - 0.42 * dx - 0.40 * dy + 0.12 * math.sqrt(1 - far))
    if line:
        for x, y in best:
            for dx, dy in ((1, 0), (-1, 0), (0, 1), (0, -1)):
                if (x + dx, y + dy) not in best:
                    t.put(x + dx, y + dy, line)
    for (x, y), (_, v) in best.items():
        t.put(x, y, ramp[int(clamp(v, 0, 0.999) * len(ramp))])
    return t


def masonry(x, y, seed=3):
    """Blocks 16 x 8 with a worn light edge; seamless from cell to cell."""
    row, v = y // 8, y % 8
    along = (x + 8 * (row % 2)) % 16
    n = scatter((x + 8 * (row % 2)) // 16 % 6, row % 16, seed)
    if v == 7 or along == 15:
        return "m"
    if v == 0 and n > 0.35:
        return "O"
    return "P" if n < 0.18 else "O" if n > 0.93 else "S"


def vault():
    """96 x 128, three cells by four: an arch in the back wall, dark within. Cut it into 12 tiles or lay it whole."""
    t = Pixels(96, 128)

    def rule(x, y):
        dx, dy = x + .5 - 48, y + .5 - 56
        far = math.hypot(dx, dy) if dy < 0 else abs(dx)
        if far < 36:
            return "s" if far > 32 and dx < 0 or y > 122 else "k"
        if far < 46 and dy < 0:  # the stones of the arch
            angle = math.atan2(-dy, dx) / math.pi * 11
            if far < 37 or angle % 1 < 0.12:
                return "m"
            if far > 45:
                return "k"
            return "a" if far > 43 and dx < 20 else "O" if dx < 14 else "S"
        if y < 6:
            return "k" if y < 4 else "m"
        if dy >= 0:  # pillars
            edge_far = abs(dx) - 36
            if 0 <= dy < 7:
                return "a" if dy < 1 else "O" if dy < 5 and dx > 0 else "S" if dy < 6 else "k"
            if y > 119:
                return "O" if y < 122 else "S" if y < 126 else "k"
            if (y + 4) % 14 == 0:
                return "m"
            if dx > 0:
                return grade(edge_far, ((1, "m"), (6, "O")), "S")
            return grade(edge_far, ((1, "m"), (7, "S")), "P")
        return masonry(x, y)

    return t.each(rule)


def pier():
    """32 x 128: the wall between two arches."""
    def rule(x, y):
        if y < 6 or y > 119:
            return grade(y, ((4, "k"), (6, "m"), (122, "O"), (127, "S")), "k")
        return masonry(x, y)

    return Pixels(32, 128).each(rule)


def cask_end(away, far, x):
    """Boards in a hoop; `away` grows from the lamp."""
    if far > 0.94:
        return "k"
    if far > 0.80:
        return grade(away, ((-15, "a"), (2, "O")), "S")
    if far > 0.72 or x % 5 == 1:
        return "p"
    return "c" if away < -9 and far > 0.5 else "b" if away > 5 else "l"


def cask(size=15):
    """The head of a barrel that lies in a rack, its tap below."""
    t = Pixels(32, 32)
    for y in range(32):
        for x in range(32):
            dx, dy = x + .5 - 16, y + .5 - 16
            far = math.hypot(dx, dy) / size
            if far < 1:
                t.put(x, y, cask_end(dx + dy, far, x))
    return t.type(14, 20, ["CTTE", " CE", " CE", " kk"])


def casks():
    """96 x 96: three on two, with a drip."""
    t = Pixels(96, 96)
    for x, y in ((13, 60), (49, 60), (31, 31)):
        t.lay(cask(), x, y)
    t.box(10, 90, 76, 5, "b")
    t.box(10, 90, 76, 1, "l")
    t.box(10, 94, 76, 1, "k")
    return t


def rack(kind=0):
    """96 x 80: candles hanging by their wicks to cool, and what they have dripped."""
    t = Pixels(96, 80)
    t.shadowed(52, 74, 44, 2.6, "m")

    def post(x):
        t.box(x, 4, 5, 70, "b")
        t.box(x, 4, 1, 70, "c")
        t.box(x + 1, 4, 1, 70, "l")
        t.box(x + 4, 4, 1, 70, "p")
        t.type(x - 2, 72, ["  lbbp", " lbbbbp", "kkkkkkkk"])

    for row in range(2):
        y = 7 + row * 33
        t.box(5, y, 86, 4, "b")
        t.box(5, y, 86, 1, "w")
        t.box(5, y + 1, 86, 1, "l")
        t.box(5, y + 3, 86, 1, "p")
        for n in range(9):
            x = 13 + n * 8
            if scatter(n, row, kind, 7) < 0.13:  # somebody has taken one
                t.box(x + 1, y + 4, 1, 3, "c")
                continue
            long = (17, 11, 19)[(kind + row) % 3] + int(scatter(n, row, 5) * 4)
            t.box(x + 1, y + 4, 1, 3, "c")
            t.box(x - 1, y + 7, 6, long + 1, "k")
            t.box(x, y + 7, 4, long, "T")
            t.box(x, y + 7, 1, long, "W")
            t.box(x + 1, y + 7, 1, long, "F")
            t.box(x + 3, y + 8, 1, long - 1, "w")
            t.box(x + 1, y + 7 + long, 2, 1 + n % 2, "w")
    post(3)
    post(88)
    return t


def kettle(frame=0):
    """96 x 96: the great kettle of tallow on its fire."""
    t = Pixels(96, 96)
    t.shadowed(50, 86, 42, 7, "s")
    for letter, size in (("B", 1.0), ("E", 0.84), ("C", 0.64), ("T", 0.42)):
        for n, x in enumerate((14, 27, 41, 55, 69, 82)):  # the outer flames lick up beside the kettle
            tall, wide = ((40, 30, 24, 24, 30, 38)[n] + (n * 5 + frame * 4) % 7 - 3) * size, 9 * size
            for y in range(int(88 - tall), 88):
                v = (88 - y) / tall
                half = wide * math.sin(clamp((1 - v) * 1.25 + 0.05) * math.pi / 2) * (1 - v * 0.35)
                middle = x + math.sin(v * 4 + x + frame * 2.1) * 3 * v
                t.box(middle - half, y, half * 2 + 1, 1, letter)
    for x, y, w in ((14, 84, 34), (46, 85, 34), (30, 88, 38)):
        t.box(x, y, w, 4, "p")
        t.box(x, y, w, 1, "E")
        t.box(x + 1, y + 1, w - 3, 1, "b")
        t.box(x, y + 1, 2, 3, "l")

    def bowl(x, y):
        dx, dy = (x + .5 - 48) / 38, (y + .5 - 38) / 42
        if dx * dx + dy * dy >= 1 or y < 36:
            return None
        edge_far = dx * dx + dy * dy
        if edge_far > 0.94:
            return "k"
        v = 0.55 - dx * 0.55 - dy * 0.35 + (0.25 if edge_far > 0.72 and dy > 0.4 else 0)
        return "p" if v < 0.08 else "b" if v < 0.34 else "l" if v < 0.66 else "c" if v < 0.92 else "w"

    t.each(bowl)
    for y in range(22, 52):
        for x in range(96):
            far = math.hypot((x + .5 - 48) / 41, (y + .5 - 36) / 13)
            if far < 1:
                rim, wall = "w" if x < 46 else "c", "p" if y < 37 else "l"
                crust = "w" if y < 34 else "T"
                t.put(x, y, grade(far, ((0.2, "W"), (0.5, "F"), (0.76, "T"), (0.84, crust), (0.90, wall),
                                        (0.965, rim)), "k"))
    for x, y, w in ((25, 38, 9), (56, 31, 12), (60, 42, 8), (34, 30, 7)):
        t.box(x, y, w, 1, "W")
        t.box(x + 2, y + 1, w - 3, 1, "w")
    for x, long in ((16, 9), (21, 16), (30, 7), (67, 12), (73, 6)):  # boiled over
        y = 36 + 12.5 * math.sqrt(max(0, 1 - ((x - 48) / 41) ** 2))
        t.box(x, y, 4, long, "T")
        t.box(x, y, 1, long, "F")
        t.box(x + 3, y, 1, long, "w")
        t.box(x + 1, y + long, 2, 1, "w")
    for x in (3, 86):
        t.type(x, 40, [" kkkkk", "kOOSSSk", "kOkkkSk", "kOk kSk", "kSk kSk", "kSSSSSk", " kkkkk"])
    tube(t, [(84, 4), (72, 18), (60, 36)], 2.4, 2.4, "pblc")
    return t


def watcher(folded=0):
    """96 x 128, for a dark arch: too many legs around the flame of the first lamp, so many of them `folded` back."""
    t = Pixels(96, 128)
    dark = "kkPH"
    for n, (knee, foot) in enumerate((((16, 34), (6, 108)), ((80, 32), (91, 110)), ((24, 22), (20, 96)),
                                      ((72, 22), (78, 98)), ((12, 60), (17, 121)), ((84, 60), (76, 122)))):
        if n < folded:
            side = -1 if knee[0] < 48 else 1
            knee, foot = (48 + 22 * side, 36 + 6 * n), (48 + 15 * side, 84 + 3 * n)
        tube(t, [(48, 60), ((48 + knee[0]) / 2, knee[1] + 8), knee,
                 ((knee[0] * 2 + foot[0]) / 3, (knee[1] + foot[1]) / 2), foot], 3.2, 1.3, dark, None)

    def body(x, y):
        dx, dy = (x + .5 - 48) / 19, (y + .5 - 56) / 17
        far = dx * dx + dy * dy
        if far < 1:
            return "H" if far > 0.80 and dy > 0.30 else "P" if dy > 0.25 and far > 0.35 else "k"

    t.each(body)
    for x, y, big in ((38, 52, 1), (52, 52, 1), (33, 47, 0), (61, 47, 0), (41, 44, 0), (53, 44, 0)):
        t.type(x, y, [" CTTC ", "CTFFTC", "TFkkFT", "CTkkTC", " CEEC "] if big else ["TC", "CE"])
    # the flame in its glass, held close
    t.type(42, 78, FIRST_FLAME)
    for points in ([(36, 66), (24, 78), (34, 92), (43, 88)], [(60, 66), (72, 78), (62, 92), (53, 88)],
                   [(42, 70), (36, 74), (45, 79)], [(54, 70), (60, 74), (51, 79)]):
        tube(t, points, 2.6, 1.4, "kPHR", None)
    return t


def parting():
    """The arch while the watcher makes way: it folds its legs back, one after the other, and goes down behind them."""
    folding = [vault().lay(watcher(folded)) for folded in range(1, 7)]
    sinking = [vault().lay(watcher(6).cut(0, 0, 96, 122 - down), 0, down) for down in (22, 50, 78)]
    return in_rows(folding + sinking + [vault()], 10)


def steps_up():
    """96 x 128, for an arch: the way up, with the evening at its end."""
    t = Pixels(96, 128)
    for n in range(11):
        y, half = 118 - n * 9, 33 - n * 1.1
        for x in range(int(48 - half), int(48 + half)):
            if y > 56 or math.hypot(x - 48, y - 56) < 34:
                tone = "OSSSSnnnnmm"[n]
                t.box(x, y, 1, 3, "aOOOdddeenn"[n])
                t.box(x, y + 3, 1, 6, tone)
                t.box(x, y + 8, 1, 1, "m")
    return t


def chest():
    t = Pixels(32, 32)
    t.shadowed(17, 27, 14, 4)
    return t.type(6, 14, CHEST)


def stubs(kind=0, frame=0):
    """32 x 32: candles that burn down together, so high that nobody before them wears them like a crown."""
    t = Pixels(32, 32)
    t.shadowed(16, 13, 14, 4, "w")
    for n, (x, tall) in enumerate(((4, 5), (11, 7), (18, 6), (23, 4))[kind % 2:]):
        t.lay(candle(tall, frame + n), x - 6, -18 + n % 2 * 2)
    return t


def blocks():
    """64 x 64: tallow in blocks, a cloth half over it."""
    t = Pixels(64, 64)
    t.shadowed(34, 58, 30, 5, "m")
    for row, (count, left) in enumerate(((3, 3), (2, 11), (1, 21))):
        for n in range(count):
            x, y = left + n * 19, 43 - row * 13
            t.box(x - 1, y - 1, 21, 17, "k")
            t.box(x, y, 19, 5, "F" if n + row < 2 else "T")
            t.box(x, y + 5, 19, 10, "w")
            t.box(x, y + 5, 13, 9, "T" if n + row < 2 else "w")
            t.box(x, y, 19, 1, "W")
            t.box(x, y + 14, 19, 1, "c")
            t.type(x + 5, y + 8, ["c c", " c ", "c c"])
    return t


def tub():
    """64 x 64: where the wicks are dipped."""
    t = Pixels(64, 64)
    t.shadowed(34, 57, 28, 5, "m")
    for y in range(26, 60):
        for x in range(64):
            u = (x + .5 - 32) / (25 - (y - 26) * 0.08)
            if abs(u) < 1 and y < 51 + 7 * math.sqrt(1 - u * u):
                hoop = 6 < y - 26 - 6 * math.sqrt(1 - u * u) < 9 or 19 < y - 26 - 6 * math.sqrt(1 - u * u) < 22
                wood = "p" if x % 8 == 0 or u > 0.75 else "l" if u < 0 else "b"
                t.put(x, y, wood if not hoop else "O" if u < -0.3 else "S")
            far = math.hypot((x + .5 - 32) / 25, (y + .5 - 30) / 8)
            if y < 39 and far < 1:
                t.put(x, y, "c" if far > 0.9 else "p" if far > 0.8 else "T" if far > 0.4 else "F")
    t.box(6, 15, 52, 3, "b")
    t.box(6, 15, 52, 1, "w")
    t.box(6, 17, 52, 1, "p")
    for x in range(13, 54, 7):
        t.box(x, 18, 1, 12, "a")
        t.box(x - 1, 22, 3, 9, "T")
        t.box(x - 1, 22, 1, 9, "W")
    return t.outlined()


def drip(frame=0):
    """32 x 64: from the ceiling into a ring of its own making."""
    t, low = Pixels(32, 64), (2, 4, 14, 34, 54, 56)[frame]
    t.type(14, 0, ["TFT", " T "] if frame else ["TFT"])
    if frame < 4:
        t.type(14, low, [" T ", "TFT", "TFw", " w "] if frame > 1 else [" T ", " F "])
    wide = 3 if frame < 4 else 5 if frame == 4 else 8
    rim = {(x, y) for x, y in ball(16, 58, wide, wide * 0.45)} - ball(16, 58, wide - 1.3, (wide - 1.3) * 0.45)
    return t.fill(rim, "T" if frame == 4 else "c").fill(ball(16, 58, 2.4, 1.2), "w")


def web():
    """64 x 64, for a corner that nobody has swept since the lamps went out."""
    t = Pixels(64, 64)
    for spoke in range(6):
        angle = math.pi / 2 * spoke / 5
        for far in range(60 - 6 * (spoke % 2)):
            t.put(far * math.cos(angle), far * math.sin(angle), "O" if far % 3 else "S")
    for hoop in range(1, 6):
        for step in range(120):
            angle = math.pi / 2 * step / 120
            sag = 1 - 0.14 * abs(math.sin(angle * 10))
            t.put(hoop * 10 * sag * math.cos(angle), hoop * 10 * sag * math.sin(angle), "S")
    return t.type(27, 24, (" aO ", "aWaO", "aaOO", "aWaO", " OO "))
