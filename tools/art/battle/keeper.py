"""What sits under the village, with its legs around the first flame."""

import math

from drawing.figure import Figure
from drawing.materials import GLOW, IRON, SHELL, TUB, WAX
from drawing.pixels import in_rows
from drawing.shapes import ball, blob, curve, limb


def tub(f, x, y):
    """Upside down on somebody's head. `x`, `y`: the middle of its brim."""
    def staves(px, py):
        half = 22 + (py - y + 38) * 0.16
        turn = math.asin(max(min((px + 0.5 - x) / half, 0.999), -0.999)) * 5.2 / math.pi * 2
        return -0.22 * (abs(turn - round(turn)) * half * 0.30 * math.cos(turn / 5.2 * math.pi / 2) < 0.62)
    f.add(blob((x - 21, y - 37, 1), (x, y - 40), (x + 21, y - 37, 1), (x + 25, y - 18), (x + 29, y, 1), (x, y + 5),
               (x - 29, y, 1), (x - 25, y - 18)), TUB, 0.95, light=0.02, tone=staves, cast=(1, 5, 0.35))
    for low, half in ((-7, 28.5), (-28, 24)):
        hoop = {(px, py) for px in range(int(x - half), int(x + half) + 1) for py in range(int(y - 50),
                int(y + 8)) if abs(py - y - low - 4 * math.sqrt(max(1 - ((px + 0.5 - x) / half) ** 2, 0))) < 2.2}
        f.add(hoop, IRON, 0.6, light=0.0, tone=lambda px, py: -0.55 * (px - x) / 30, cast=(0, 2, 0.2), rim=None)
    f.add(ball(x, y - 37.5, 20.5, 4.2), TUB, 0.3, light=0.05, cast=None)
    for px, deep, r in ((-24, 1, 3.4), (-18, 7, 2.4), (-12, 0, 2.6), (22, 3, 2.8), (26, -2, 2.6)):  # tallow on its brim
        f.add(limb([(x + px, y - 4), (x + px, y + deep), (x + px, y + deep + 4)], [r, r * 0.7, r * 1.1]), WAX, 0.9,
              light=0.08, cast=(1, 1, 0.2))


def keeper(closed=True, lit=True, sway=0):
    """It closes its legs around the flame: strike while they are open. `sway` moves what isn't standing."""
    f = Figure(184, 164)
    m = 92
    f.shadow(m, 157, 86, 6)
    # the legs it stands on, far ones first
    for number, points in enumerate((((8, -6), (42, -38), (68, -8), (82, 30)), ((8, 2), (36, -22), (56, 6), (64, 34)),
                                     ((8, 8), (26, -4), (42, 14), (45, 38)))):
        for side in (1, -1):
            f.leg([(m + side * x, 120 + y) for x, y in points], [5.4, 5, 4, 1], SHELL, -0.06 + 0.04 * number)
    line = curve([(160, 148), (148, 156), (128, 154), (108, 146), (96, 132), (91, 114), (93, 94), (96, 76), (92, 56)],
                 False, 8)
    places = [line[at] for at in range(0, len(line), 6)]
    for number, (x, y) in enumerate(places):
        size = (4, 6, 8, 10, 12, 14, 16, 17, 17, 16, 14, 13)[min(number, 11)]
        f.add(ball(x, y, size * 1.1, size * 0.8), WAX, 0.9, light=-0.16, cast=(2, 4, 0.35))
    # legs that threaten; one of them has the keys
    for points, light in ((((12, 0), (44, -18), (66, -46), (58, -72)), -0.06),
                          (((12, 10), (46, 2), (70, -18), (82, -42)), 0.0)):
        for side in (1, -1):
            f.leg([(m + side * (x + sway * n), 74 + y + 3 * side + sway * n) for n, (x, y) in enumerate(points)],
                  [5.2, 4.8, 3.8, 1], SHELL, light)
    ribs = ((84, 30, 5), (98, 36, -4), (112, 35, 4))
    for y, wide, _ in ribs:
        for side in (1, -1):
            f.leg([(m + side * 10, y - 6), (m + side * wide, y - 6), (m + side * (wide - 1), y + 2)], [4.8, 4.6, 4],
                  SHELL, 0.0)
    f.add(ball(m, 108, 25, 30), "ksNBE", key=0, tone=lambda x, y: 0.95 - math.hypot((x - m) / 25,
            (y - 112) / 30) * 0.95, flat=True)
    if lit:
        f.flame(m, 134, 32 - abs(sway) * 2, 56 + sway * 4)
    for y, wide, over in ribs:  # their claws close in front of the flame
        for side in (1, -1):
            claw = ((wide - 9, 15), (12, 19), (2 + over * side * 0.4, 14)) if closed else ((wide + 12, -6),
                    (wide + 22, 2), (wide + 25, 17))
            f.add(limb([(m + side * (wide - 1), y + 1)] + [(m + side * x, y + dy) for x, dy in claw],
                       [4, 3.8, 2.8, 0.6]), SHELL, 1.0, light=0.04, cast=None)
            f.add(ball(m + side * (wide - 1), y, 4.6), SHELL, 1.0, light=0.14, cast=None)
    if lit:
        f.glow(m, 112, 62, 0.26)
    # its face, in the shade of a tub
    f.add(blob((66, 42), (90, 38), (114, 42), (113, 56), (104, 67), (90, 71), (76, 67), (67, 56)), SHELL, 0.9,
          light=-0.12)
    for x, y, r in ((80, 57, 5), (100, 57, 5), (90, 52, 2.8), (71, 52, 2.6), (109, 52, 2.6)):
        f.add(ball(x, y, r), GLOW, key=0, tone=lambda px, py, x=x, y=y, r=r: 0.98 - math.hypot(px + 0.5 - x,
                py + 0.5 - y) / r * 0.62, flat=True)
        if r > 4:
            f.type(int(x) - 1, int(y) - 3, ("kk", "kk", "kk", "kk", "kk"))
    for side in (1, -1):
        f.add(limb([(90 + side * 7, 66), (90 + side * 13, 74), (90 + side * 5, 84)], [4.6, 3.8, 0.6]), "ksNBY", 1.0,
              light=0.12)
    tub(f, 90, 43)
    f.type(1, 31, (
        "    ccccc   ",
        "   cc   ll  ",
        "  cc     l  ",
        "  c      l  ",
        "  cc    ll  ",
        "   ccccll   ",
        "    Tcll    ",
        "   TT cl    ",
        "   TT  cl   ",
        "   TT  cl   ",
        "   TT   cl  ",
        "   TT   cl  ",
        "   TTTT ccl ",
        "   TT  cccl ",
        "   TTTT  cl ",
        "        cc  "))
    return f.picture()


def on_the_map():
    """Facing down it has the flame, left it is about to strike, right and up it has nothing any more."""
    states = ((True, True), (False, True), (True, False), (True, False))
    pictures = [keeper(*state, sway) for state in states for sway in (-1, 0, 1)]
    return in_rows(pictures, 3).with_settings(pivot=[0.5, 0.0976])


DRAWINGS = {"foes/Keeper": keeper, "foes/KeeperOpen": lambda: keeper(False), "people/Keeper": on_the_map}
