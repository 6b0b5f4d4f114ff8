"""Vuri's spiders wear the faces of those whom Dezur has swallowed: 64 x 64, shown doubled. And how it swallows them."""

import math
from functools import partial

from drawing.figure import Figure
from drawing.materials import RED_WAX
from drawing.pixels import in_rows
from drawing.shapes import area, ball, blob, limb, mirror

LEG, ROOT = "kspblc", "kPpblc"
PALE, DARK_SKIN, RUDDY = "PHAwTF", "sPblcw", "NNYAwT"
COPPER, GOLDEN = "sNBEC", "blECT"


def legs(f, m):
    """Eight, the far ones first."""
    for number, points in enumerate((((4, 30), (16, 8), (25, 14), (30, 40)), ((6, 36), (20, 18), (27, 30), (29, 56)),
                                     ((6, 42), (18, 32), (22, 44), (21, 62)), ((4, 46), (11, 44), (13, 54), (10, 63)))):
        for side in (1, -1):
            f.leg([(m + side * x, y) for x, y in points], [2.8, 2.6, 2.2, 0.7], LEG, -0.05 + 0.03 * number)


def hood(f):
    f.add(blob((32, 14), (45, 20), (48, 36), (44, 52), (32, 56), (20, 52), (16, 36), (19, 20)), "PNNBYE", 0.8)


def silver_tail(f):
    f.add(limb([(38, 20), (48, 12), (56, 18), (57, 32)], [3, 4, 3, 0.7]), "SdioWW", 0.9)
    f.add(ball(32, 29, 13, 12), "SdioWW", 0.8)


def old_hat(f):
    f.add(blob((22, 46), (32, 44), (42, 46), (40, 58), (32, 63), (24, 58)), "SOaWWW", 0.8)


def forge_beard(f):
    f.add(blob((18, 34), (32, 30), (46, 34), (46, 50), (32, 60), (18, 50)), "ssNBEC", 0.8)


def flame_hair(f):
    for x, tip in ((24, 12), (30, 4), (37, 8), (42, 16)):
        f.add(limb([(x, 28), (x + 1, (28 + tip) / 2), (x + 3, tip)], [6, 4.4, 0.7]), GOLDEN, 0.9)


def kerchief(f):
    f.add(blob((32, 15), (45, 21), (48, 36), (44, 50), (32, 55), (20, 50), (16, 36), (19, 21)), "kfMGLT", 0.8)


def braids(f):
    for side in (1, -1):
        f.add(limb([(32 + side * 12, 29), (32 + side * 18, 34), (32 + side * 20, 46)], [2.4, 4, 2.4]), GOLDEN, 0.9)
        f.add(ball(32 + side * 13.5, 29, 2, 3), "NNBYE", 0.9)
    f.add(ball(32, 29, 13, 11), GOLDEN, 0.8)


def copper_braid(f):
    f.add(limb([(42, 30), (48, 40), (47, 50), (49, 60)], [4, 4.4, 4, 2.4]), COPPER, 0.9,
          tone=lambda x, y: -0.3 * (y % 6 < 1.6))
    f.add(ball(32, 29, 13, 12), COPPER, 0.8)


def fringe(colors):
    def over(f):
        f.add(blob((21, 32), (23, 23), (32, 19), (41, 23), (43, 32), (38, 27), (32, 25), (26, 27)), colors, 0.8,
              cast=(0, 1, 0.2))
    return over


def brim(f):
    f.add(blob((14, 27), (24, 25), (40, 25), (50, 27), (40, 30), (24, 30)), "kkspSO", 0.7, cast=(0, 2, 0.25))
    f.add(blob((24, 26), (25, 12), (32, 8), (39, 12), (40, 26)), "kkspSO", 0.8)
    f.add(area((24, 21), (40, 21), (40, 25), (24, 25)), "plcCF", 0.8, cast=None)


def beard(f):
    f.add(blob((23, 42), (32, 46), (41, 42), (40, 52), (32, 56), (24, 52)), "ssNBEC", 0.8, cast=None)


def nothing(_):
    pass


# Who it was: what is behind the face, its skin, and what is before it.
FACES = {
    "Ember": (hood, PALE, fringe("sspblc")), "Rush": (silver_tail, DARK_SKIN, fringe("SdioWW")),
    "Snuff": (old_hat, PALE, brim), "Bellows": (forge_beard, RUDDY, beard), "Taper": (flame_hair, PALE, nothing),
    "Baker": (copper_braid, PALE, fringe(COPPER)), "Girl": (braids, PALE, fringe(GOLDEN)), "Widow": (kerchief, PALE, nothing),
}


def spider(behind, skin, before):
    """The face is asleep. What it is worn by isn't."""
    f = Figure(64, 64)
    m = 32
    f.add(ball(m, 17, 13, 14), "ksNBECT", 0.5, light=-0.16, key=0.1,
          tone=lambda x, y: 0.86 - math.hypot((x - m) / 14, (y - 21) / 15) * 0.8)
    legs(f, m)
    f.add(ball(m, 38, 15, 15), LEG, 0.9, light=-0.1)
    behind(f)
    f.add(blob((32, 22), (40, 25), (43, 34), (40, 43), (36, 49), (32, 51), (28, 49), (24, 43), (21, 34), (24, 25)),
          skin, 0.7, light=0.02)
    before(f)
    f.type(23, 34, ("s.....s..s.....s", ".sssss....sssss.", "................", ".......RR......."))
    f.type(28, 44, (".sssssss.", "..YYYYY..") if skin != DARK_SKIN else (".kkkkkkk.", "..NNNNN.."))
    for x, long in ((26, 7), (37, 10)):  # red wax runs from under the lids
        for down in range(long):
            f.typed[x, 36 + down] = "B" if down < long - 2 else "Y"
    for side in (1, -1):  # it holds the face from behind
        f.add(limb([(m + side * 13, 50), (m + side * 9, 47), (m + side * 7, 44)], [2, 1.6, 0.6]), "ksNBY", 1.0,
              light=0.1)
    return f.picture()


# --- How somebody is swallowed

VINES = (  # each comes from below the picture, and closes round whoever stands in its middle
    ([(40, 214), (70, 176), (108, 160), (146, 152), (160, 142), (140, 132), (116, 128)], 6.5),
    ([(236, 214), (204, 180), (168, 166), (126, 158), (112, 146), (130, 136), (158, 126)], 6.0),
    ([(112, 214), (104, 190), (116, 168), (148, 146), (160, 120), (142, 108), (118, 104)], 5.0),
    ([(160, 214), (172, 190), (158, 170), (122, 140), (112, 116), (134, 98), (156, 92)], 4.6),
    ([(10, 214), (30, 150), (66, 112), (96, 104), (124, 110), (150, 116)], 5.4),
    ([(262, 214), (244, 148), (206, 108), (176, 98), (150, 100), (120, 112)], 5.4),
)


def vines(share):
    """They grow by this share of their whole length."""
    f = Figure(272, 208)
    for number, (points, thick) in enumerate(VINES):
        reach = max(min(share * 1.25 - 0.05 * (number % 3), 1), 0.08) * (len(points) - 1)
        whole = int(reach)
        way = points[:whole + 1]
        if whole + 1 < len(points):
            (x1, y1), (x2, y2) = points[whole], points[whole + 1]
            way = way + [(x1 + (x2 - x1) * (reach - whole), y1 + (y2 - y1) * (reach - whole))]
        radii = [thick * (1 - 0.72 * at / (len(way) - 1)) for at in range(len(way) - 1)] + [0.8]
        f.add(limb(way, radii), RED_WAX if number in (2, 3) else ROOT, 0.9, light=0.02 * number - 0.06)
        for at in range(1, len(way) - 1):  # thorns
            x, y = way[at]
            f.add(limb([(x, y), (x + (6 if at % 2 else -6), y - 7)], [2.2, 0.5]), ROOT, 0.9)
    return f.picture()


def bloom(share):
    """A flower of wax that closes over a light: open at 0, shut at 1."""
    f = Figure(64, 64)
    m = 32
    f.add(ball(m, 34, 13 - 7 * share, 13 - 5 * share), "NBECTFW", key=0, flat=True,
          tone=lambda x, y: 0.98 - math.hypot(x - m, y - 34) / 14)
    for number, lean in enumerate((1.0, 0.56, 0.12)):
        wide, high = 27 * lean * (1 - share) + 7 * share * (lean + 0.3), 26 - 8 * lean * (1 - share) + 3 * share
        for side in (1, -1):
            petal = blob((m, 52, 1), (m + wide * 0.7, 46), (m + wide, 52 - high * 0.7),
                         (m + wide * (0.9 - 0.7 * share), 52 - high - 8 * share, 1), (m + wide * 0.3, 52 - high * 0.5))
            f.add(petal if side > 0 else mirror(petal, m), RED_WAX, 0.7, light=0.06 * number - (0.08 if side > 0 else 0),
                  cast=(2, 1, 0.2))
    f.add(blob((24, 50), (40, 50), (38, 57), (32, 61), (26, 57)), ROOT, 0.9)
    if share < 0.95:
        f.glow(m, 34, 26, 0.3 * (1 - share))
    return f.picture()


DRAWINGS = {f"foes/SpiderAs{name}": partial(spider, *face) for name, face in FACES.items()} | {
    "dezur/Vines": lambda: in_rows([vines((number + 1) / 8) for number in range(8)], 4),
    "dezur/Petals": lambda: in_rows([bloom(number / 5) for number in range(6)], 6),
}
