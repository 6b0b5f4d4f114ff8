"""Grounds: earth, grass and water outdoors, stone and wax below. A terrain gives a tile for each set of corners."""

import math
from functools import cache

from drawing.pixels import Pixels
from drawing.surfaces import BLADES, edge, inside, ripple, spot, wobble
from picture import clamp, scatter

TUFTS = (("  G", "G MG", "MGM", " fff"), (" G", "G G", "MGM", "ff"), ("G  G", " GM", " ff"))
PLANTS = ((" G G", "GMGMG", "MGMGM", " fMf"), ("  Y ", " YRY", "  GM", " GMGM"), ("  a", " aTa", " GaG", " MGM"))
FLOWERS = ((" a", "aOa", " M", " f"), ("A", "R A", "M R", " fM"))


def grass(kind):
    """0 to 3 plain, 4 tufts, 5 and 6 flowers, 7 stones."""
    t = Pixels(32, 32)

    def rule(x, y):
        n, u, v = spot(x, y, (4, 2), 9, kind + 1)
        return "f" if n < 0.11 * (ripple(u, v, 16, 78) > 0.45) else "M"

    t.each(rule).cleaned(wraps=True)
    if kind in (1, 3, 4):
        for n in range(1 + 3 * (kind == 4)):
            t.type(4 + scatter(n, kind, 3) * 20, 4 + scatter(n, kind, 4) * 20, TUFTS[n % 3], mirrored=n > 1)
    if kind in (5, 6):
        for n in range(4):
            t.type(4 + scatter(n, kind, 5) * 22, 4 + (n * 7 + scatter(n, kind, 6) * 4) % 23, FLOWERS[kind - 5])
    if kind == 7:
        t.type(8, 14, [" OOO", "OaOOS", "OOOSS", "SSSSSf", " fffff"])
        t.type(19, 20, [" OO", "OOSS", "SSSf"])
    return t


def road(corners, variant=0):
    at, bladed = edge(corners, 5, variant)
    t = Pixels(32, 32)

    def rule(x, y):
        d = bladed(x, y)
        if d < 0:
            return "f" if at(x, y) > 0 and at(x, y + 1) > 0 and d > -1 else None
        if at(x, y - 2) < 0:
            return "p"  # the grass above throws a shadow
        if d < 1.2 or at(x, y - 4) < 0:
            return "b"
        n, u, v = spot(x, y, (8, 4), 31, variant + 1)
        lit = clamp((at(int(u) % 32, int(v) % 32) - 4) / 12)
        worn = ripple(u, v, 16, 77)  # spots gather in places and leave others alone
        if n < 0.26 - 0.16 * lit - 0.08 * (worn > 0.5):
            return "b"
        return "S" if n > 0.965 else "c" if n > 0.93 and worn > 0.5 and lit > 0.6 else "l"

    t.each(rule).cleaned()
    for n in range(4):
        x = int(3 + scatter(n, sum(corners) + variant * 9, 1) * 24)
        y = int(3 + scatter(n, corners[0] + variant * 7, 2) * 25)
        if all(at(x + a, y + b) > 4 for a in (0, 4) for b in (-1, 3)):
            t.type(x, y, [["cc", "bbb"], [" wc", "cccb", " bb"], ["bbb"], ["cb"]][n])
    return t


LONG_BLADES = (("  G   M", "  M  M", "G MM M ", "MMfM MM", " MMfMM", "  fMf"),
               ("   G  ", " M M M", " MfMM", "MfMMf ", " fMMf", "  ff"),
               (" G   G", " M  MM", "M MfM", "MMfMMM", " fMMf", "  f"))


def deep(corners):
    """Long grass: breaks up large meadows. Its tufts stand over its border, so that no line shows where it ends."""
    at, _ = edge(corners, 15)
    t = Pixels(32, 32)
    t.each(lambda x, y: "f" if at(x, y) + (ripple(x, y, 16, 52) - 0.5) * 12 > 1 else None)

    def judged(place):
        """A tuft on a border is judged there, so that both tiles agree."""
        return min(31, max(0, place % 32 if 6 < place < 26 else 0 if place < 16 else 31))

    for y in range(-8, 36, 4):
        for x in range(-8, 40, 8):
            n, row = x // 8 % 4, y // 4 % 8
            u, v = x + row % 2 * 4 + int(scatter(n, row, 53) * 3), y + int(scatter(n, row, 54) * 3)
            if at(judged(u + 3), judged(v + 4)) > -1 + scatter(n, row, 55) * 5 and scatter(n, row, 56) < 0.7:
                t.type(u, v, LONG_BLADES[(n + row) % 3], mirrored=scatter(n, row, 57) > 0.5)
    return t


def water(corners, variant=0, frame=0):
    """Dark as the firs along the bank, which stand upside down in it; the sky only glints."""
    at, bladed = edge(corners, 25)
    t = Pixels(32, 32)

    def rule(x, y):
        d = bladed(x, y)
        if d < 0:
            return "f" if d > -1.3 else None
        for k, letter in ((2, "b"), (5, "s"), (6, "k")):
            if at(x, y - k) < 0:
                return letter  # the bank behind the water
        if d < 1.4:
            return "d"
        n, u, v = spot(x, y, (16, 2), 35, 0)
        bank = sum(at(x, y - k) < 0 for k in (8, 10, 12, 14, 16)) / 5
        pool = ripple(u, v, 16, 36)
        return "m" if n * 0.5 + pool * 0.5 < 0.36 + 0.5 * bank else "M" if n > 0.97 - 0.05 * pool else "f"

    t.each(rule)
    for n in range(4):  # glints, elsewhere in each variant
        long = (9, 5, 11, 4)[n]
        x, y = 2 + int(scatter(n, variant, 37) * (24 - long)), 3 + n * 8 + int(scatter(n, variant, 38) * 5)
        for q in range(long + (frame + n) % 2 * 2):
            a = x + q - frame % 2
            if at(a, y) > 4 and at(a, y - 8) > 0:
                t.put(a, y, "M" if n % 2 else "i" if 2 < q < long - 3 and variant % 2 else "d")
    return t


SIDE = 7  # how broad a cliff's left and right faces are


def stones(variant):
    """Where the stones of a rock tile lie. Those on its left and right border are the same in all variants."""
    out = []
    for row in range(4):
        y = row * 16
        out.append(((scatter(row, 61) - 0.5) * 7, y + 4 + scatter(row, 62) * 5, row))
        if scatter(row, variant, 63) < 0.4:
            out.append((16 + (scatter(row, variant, 64) - 0.5) * 5, y + 10 + scatter(row, variant, 65) * 5, 10 + row))
        else:
            out.append((12 + scatter(row, variant, 66) * 2, y + 7 + scatter(row, variant, 67) * 6, 20 + row))
            out.append((20 + scatter(row, variant, 68) * 2, y + 12 + scatter(row, variant, 69) * 6, 30 + row))
    return out


STONES = [stones(variant) for variant in range(4)]


def rock(x, y, light=0, variant=0):
    """Tall blocks of stone with a lit left top and a dark right foot, seamless to the sides."""
    near = []
    for a, b, n in STONES[variant]:
        dx, dy = (x - a + 16) % 32 - 16, (y - b + 32) % 64 - 32
        near.append((math.hypot(dx * 1.1, dy * 0.75), dx, dy, n))
    near.sort()
    if near[1][0] - near[0][0] < 0.8:
        return "m"
    _, dx, dy, n = near[0]
    own = (scatter(n, variant, 3) - 0.5) * 0.7 if n > 9 else -0.12  # those on the border are plain, as they come back
    v = -dx * 0.10 - dy * 0.06 + light + own
    return "a" if v > 0.85 else "O" if v > 0.22 else "S" if v > -0.45 else "P"


def cliff(corners, variant=0):
    """The edge of high ground. What is not stone is clear, so any ground may lie on both sides.

    In front stands the rock, left and right its narrow faces, behind a row of coping stones.
    """
    t = Pixels(32, 32)

    @cache
    def at(x, y):
        return inside(x, y, corners, 5) + wobble(x, y, 45) * 0.5

    high = [[at(x, y) > 0 for x in range(-SIDE, 32 + SIDE)] for y in range(32)]

    @cache
    def wall(x, y):
        """How far below the edge this pixel of the front is, or 0 beside it."""
        return next((k for k in range(1, y + 1) if high[y - k][x + SIDE]), 0) if not high[y][x + SIDE] else 0

    def rule(x, y):
        d, blade = at(x, y), BLADES[x % 32] // 2
        if d > 0:
            if at(x, y + 1) <= 0:
                return "M"
            if at(x, y + 2 + blade) <= 0:
                return "G"
            back = next((k for k in range(1, 8) if at(x, y - k) <= 0), 0)
            if back and at(x, y - 12) <= 0:
                if back == 7:
                    return "f"
                joint = (x + 3) % 11 == 0
                return "S" if joint and back < 6 else "aaOOSm"[back - 1]
            return "G" if d < 1.5 else None
        k = wall(x, y)
        if k:
            return "k" if k < 2 + blade else "m" if k < 4 + blade else rock(x, y, 0.1, variant)
        for s in range(1, SIDE + 1):
            for side in (-1, 1):  # -1: the high ground lies to the left, its face in the shade
                q = x + side * s
                if -SIDE <= q < 32 + SIDE and (high[y][q + SIDE] or wall(q, y)):
                    if s == SIDE:
                        return "k"
                    if s == 1:
                        return "m" if side < 0 else "S"
                    return rock(x, y, -0.75 if side < 0 else 0.35, variant)
        if any(0 <= x - s and (high[y][x - s + SIDE] or wall(x - s, y)) for s in range(SIDE, SIDE + 5)):
            return "f"
        return "k" if d > -1.3 else None

    return t.each(rule)


def foot(left, right, variant=0):
    """The lower cell of a cliff; `left` and `right` say where it ends."""
    t = Pixels(32, 32)

    def rule(x, y):
        lo = 16 - SIDE + wobble(0, y, 45) * 0.5 if left else -99
        hi = 16 + SIDE + wobble(0, y, 47) * 0.5 if right else 99
        end = 27 + (ripple(x, 0, 8, 48) - 0.5) * 5 - max(0, lo + SIDE - x, x - hi + SIDE) * 0.6
        if x < lo or x > hi:
            if lo - 1.5 < x < hi + 1.5 and y < end:
                return "k"
            return "f" if hi < x < hi + 6 and 3 < y < end + 2 else None
        if y > end:
            return "f" if y < end + 4 else None
        if y > end - 1.2:
            return "k"
        light = 0.35 if x < lo + SIDE else -0.75 if x > hi - SIDE else 0
        if abs(x - lo - SIDE) < 0.6 or abs(x - hi + SIDE) < 0.6:
            return "m" if light < 0 else "O"
        return rock(x, y + 32, light - 0.25 - (0.2 if y > 18 else 0), variant)

    return t.each(rule).type(6, 25, ["  G  G", "G GM G", "MGMGMM", " fffff"]).type(22, 27, [" G G", "MGM", " ff"])


def stairs(part):
    """Two cells high; -1, 0 and 1 from left to right make a way three cells wide. One walks beside the handrails."""
    t = Pixels(32, 64)
    for y in range(13, 62):
        s, step = (y - 13) % 8, (y - 13) // 8
        for x in range(32):
            n = scatter((x + step * 11) // 13, step, 5)
            letter = "a" if s == 0 and n > 0.3 else "O" if s < 4 else "S" if s < 7 else "m"
            if (x + step * 11) % 13 == 0 and 0 < s < 7:
                letter = "S" if s < 4 else "m"
            t.put(x, y, letter)
    if part:
        x = 0 if part < 0 else 26
        for y in range(9, 63):
            t.type(x, y, ["mOOOSm"])
        t.type(x, 7, ["mmmmmm", "maaaOm", "mOOOSm", "mOOOSm", "mSSSSm"])
        t.type(x, 57, ["maaaOm", "mOOOSm", "mOOSSm", "mSSSSm", "mmmmmm", " fffff"])
    return t


def bed(kind=0):
    """Along the foot of a house: its shadow, and what somebody planted there."""
    t = Pixels(32, 32)
    t.each(lambda x, y: "f" if y < 5 + BLADES[x] * 0.7 else None)
    for n in range(6 if kind else 2):
        x = 1 + n * 5 + int(scatter(n, kind, 8) * 3)
        t.type(x, -2 + int(scatter(n, 3, kind) * 4), PLANTS[(n + kind) % 3 if kind else 0])
    return t


def joints(columns, rows, seed, gap):
    """For each pixel of a tile: the middle of its stone, the stone's number, and whether it is a joint."""
    wide, high = 32 / columns, 32 / rows
    middles = []
    for j in range(-2, rows + 2):
        for i in range(-2, columns + 2):
            p, q = i % columns, j % rows
            middles.append(((i + 0.5 * (j % 2) + 0.25 + scatter(p, q, seed) * 0.4) * wide,
                            (j + 0.3 + scatter(p, q, seed, 2) * 0.4) * high, p * 31 + q))
    table = {}
    for y in range(32):
        for x in range(32):
            near = sorted((math.hypot((x + .5 - a) / wide, (y + .5 - b) / high), a, b, n) for a, b, n in middles)[:2]
            table[x, y] = (*near[0][1:], near[1][0] - near[0][0] < gap)
    return table


COBBLES = joints(4, 6, 11, 0.13)


def cobbles(corners, variant=0):
    """Each stone lies in the tile whole or not at all. One on a border is judged there, so that both tiles agree."""
    t = Pixels(32, 32)

    def snap(value, near):
        return -0.5 if value < near else 31.5 if value > 32 - near else value

    def rule(x, y):
        a, b, n, joint = COBBLES[x, y]
        u, v = snap(a, 5), snap(b, 4)
        if inside(u, v, corners) + wobble(u, v, 13) * 0.6 < 0:
            return None
        if joint:
            return "n"
        tint = scatter(n, 4, variant * (6 < a < 26 and 4 < b < 28))
        return "O" if y < b - 1 and tint > 0.82 else "S"

    return t.each(rule)


def flags(variant=0):
    """Large worn slabs, 16 high; some variants have one more cut. Where a tile ends, all are alike."""
    cuts = ([9] + [24] * (variant % 2), [20] + [4] * (variant > 1))

    def rule(x, y):
        row, v = y // 16, y % 16
        along = min((x - cut) % 32 for cut in cuts[row])
        if v == 15 or along == 0:
            return "m"
        if v == 0 and along > 1 and (x + row * 5) % 32 % 16 < 9 or along == 1 and 0 < v < 6:
            return "O"
        return "S"

    return Pixels(32, 32).each(rule)


TALLOW, RED = "blwTF", "PNBYA"


def wax(corners, variant=0, ramp=TALLOW):
    """A puddle gone hard: a lit lip toward the lamp, a dark one below, wide calm tones between."""
    t = Pixels(32, 32)
    line, dark, middle, light, shine = ramp

    @cache
    def at(x, y):
        return inside(x, y, corners) + (ripple(x, y, 16, 91) - 0.5) * 7 + (ripple(x, y, 8, 92) - 0.5) * 3

    def rule(x, y):
        d = at(x, y)
        if d < 0:
            return "k" if at(x, y - 2) > 0 else None
        if at(x, y + 2) < 0:
            return line
        if at(x, y + 4) < 0:
            return dark
        if at(x - 1, y - 2) < 0:
            return light
        if 6 < d < 7.4 and at(x - 1, y - 2) < d - 0.5:  # an older puddle under it
            return light
        return dark if 6 < d < 7.2 and at(x, y + 2) < d - 0.8 else middle

    t.each(rule).cleaned()
    for n in range(variant == 3):
        x, y = 6 + int(scatter(sum(corners), 95) * 16), 5 + int(scatter(sum(corners), 96) * 20)
        if all(at(x + a, y + b) > 9 for a in (0, 8) for b in (-1, 3)):
            t.type(x, y, ["  " + light * 5, light + shine * 3, light * 2])
    return t
