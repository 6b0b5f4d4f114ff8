"""Who comes out at the fair when its lights fail, and who lives on the roofs above it."""

import math

from drawing.figure import Figure
from drawing.materials import BRASS, DARK, FUR, GLOW, IRON, ROPE, SHELL, TUB, WICK
from drawing.shapes import area, ball, blob, curve, limb, shrunk, tufts

SWEET, STRIPE = "PHRaWW", "kNNBYA"
GLASS = "nneddio"
PAPER = "PHcwTFW"
COPPER = "kkfMGLT"
CLAY = "ksNBYAw"
PENNANTS = ("kNBYA", "kmned", "kfMGL")


def lantern():
    """It got loose from its string. Whoever stands in its light hits harder."""
    f = Figure(120, 124)
    m = 60
    strings = ([(36, 50), (22, 44), (12, 56), (6, 76)], [(84, 50), (99, 42), (109, 52), (115, 68)])
    for number, points in enumerate(strings):  # it swings its pennants like arms
        f.add(limb(points, [1.5, 1.4, 1.3, 1]), ROPE, light=0.1)
        for each, (x, y) in enumerate(curve(points, False, 4)[2::4]):
            lean = (-2, 2)[number]
            f.add(area((x - 5, y + 1), (x + 5, y + 1), (x + lean, y + 14)), PENNANTS[(each + number) % 3], 0.5,
                  light=0.12, cast=(1, 2, 0.2))
    f.add(limb([(m, 96), (m + 1, 108), (m - 1, 122)], [2.6, 3.4, 4.2]), "kNNBY", 0.6,
          tone=lambda x, y: -0.3 * (x % 3 == 0) * (y > 104))

    def shine(x, y):
        bent = y + 3.5 * ((x + 0.5 - m) / 33) ** 2
        fold = bent % 8
        return 0.95 - math.hypot((x - m) / 36, (y - 68) / 36) * 0.72 - 0.15 * (fold < 1.4) + 0.04 * (fold > 6)
    body = ball(m, 62, 33, 32)
    f.add(body, "NBBECTFW", 0.3, light=-0.12, key=0.12, tone=shine, cast=(2, 3, 0.2))
    for y, wide in ((32, 15), (93, 13)):
        f.add(ball(m, y, wide, 4.6), TUB, 0.7, light=0.08, cast=(0, 3, 0.2))
    f.add(limb([(m - 11, 30), (m - 7, 17), (m, 13), (m + 7, 17), (m + 11, 30)], [1.2] * 5), IRON, light=0.1)
    f.add(limb([(m, 13), (m + 3, 6), (m + 9, 2)], [1.2, 1, 0.8]), ROPE, light=0.1)
    # somebody has painted a face on it, in a hurry
    for side in (-1, 1):
        x = m + side * 13
        f.add(blob((x - 7, 51 + side * 2), (x, 47), (x + 7, 51 - side * 2), (x + 4, 60), (x, 62), (x - 4, 60)), "k",
              key=0, flat=True)
        f.type(int(x) - 1, 53, ("WW", "WW", "CC"))
        f.add(limb([(x - side * 9, 47), (x + side * 7, 41)], [1.4, 1.0]), "k", key=0, flat=True)
    f.add(blob((38, 70, 1), (49, 75), (60, 76), (71, 75), (82, 70, 1), (75, 82), (60, 88), (45, 82)), "k", key=0,
          flat=True)
    for x, y in ((46, 74), (56, 76), (66, 75)):
        f.add(area((x, y), (x + 7, y), (x + 3.5, y + 6)), "T", key=0, flat=True)
    return f.picture()


def wasp():
    """It has eaten sweets until it became one. Smoke makes it drowsy."""
    f = Figure(120, 100)
    wings = (blob((68, 40), (76, 20), (92, 6), (108, 3), (115, 10), (108, 24), (90, 36)),
             blob((62, 40), (62, 20), (70, 6), (80, 1), (88, 5), (86, 20), (76, 34)))
    for number, wing in enumerate(wings):
        def vein(x, y, number=number):
            angle = math.atan2(40 - y, x - 66) * 9
            return 0.22 * (angle % 1 < 0.16) - 0.10
        f.add(wing, GLASS, 0.3, light=-0.02 + 0.08 * number, tone=vein, cast=(2, 2, 0.1))
    for points in ([(62, 50), (74, 62), (70, 76), (76, 84)], [(56, 52), (60, 68), (52, 78), (56, 90)]):
        f.leg(points, [2.6, 2.2, 1.8, 0.8], DARK, -0.04)
    belly = blob((66, 38), (80, 38), (95, 46), (104, 60), (106, 76), (102, 84), (94, 80), (84, 72), (72, 62), (64, 52))
    f.add(limb([(102, 80), (107, 90), (107, 98)], [3.4, 2, 0.6]), "ksblcT", light=0.06)
    f.add(belly, SWEET, 0.9, light=0.02)
    stripes = {(x, y) for x, y in belly
               if (math.hypot(x - 58, y - 34) + 4 * math.sin(math.atan2(y - 34, x - 58) * 2)) % 15 < 7.5}
    f.add(stripes, STRIPE, 0.9, light=0.06, cast=None, edge=False, rim=None, form=belly)
    f.type(82, 45, ("WW", " WW"))
    f.add(tufts(57, 42, 14, 13, 13, 0.10, 4), FUR, 0.9, light=0.0, tone=lambda x, y: -0.3 * ((x - y) % 9 < 2.6))
    f.add(blob((30, 34), (40, 28), (49, 33), (50, 46), (43, 55), (33, 53), (27, 44)), "spbcCT", 0.9, light=0.02)
    for points in ([(34, 32), (26, 22), (14, 20)], [(42, 30), (38, 18), (28, 9)]):
        f.add(limb(points, [1.4, 1.1, 1.3]), DARK, light=0.1, cast=None)
    f.add(ball(31, 43, 6, 8), "kksNB", 1.0, cast=None, rim=None)
    f.add(ball(45, 41, 4.2, 6.8), "kksNB", 1.0, cast=None, rim=None)
    f.type(28, 38, ("WW", "WC", "C "))
    f.type(43, 37, ("W", "C"))
    for side, x in ((-1, 32), (1, 39)):
        f.add(limb([(x, 53), (x + side * 3, 58), (x - side, 62)], [2, 1.6, 0.6]), "kNNBY", light=0.1, cast=None)
    # what it won't share
    f.add(limb([(23, 72), (35, 96)], [1.8, 1.8]), "lcTF", light=0.1, edge=False)
    sweet = ball(19, 66, 11, 11)
    f.add(sweet, SWEET, 0.7, light=0.04)
    f.add({(x, y) for x, y in sweet if (math.hypot(x - 19, y - 66) * 0.9 + math.atan2(y - 66, x - 19) * 1.6) % 10 < 5},
          STRIPE, 0.7, light=0.08, cast=None, edge=False, rim=None, form=sweet)
    f.leg([(48, 52), (42, 66), (28, 70)], [2.8, 2.2, 1.2], DARK, 0.04)
    f.type(14, 60, ("WW", "W "))
    return f.picture()


def mask(cries=False):
    """A face from the stall, with nobody behind it. It laughs at light and cries at fire, or the other way round."""
    f = Figure(104, 128)
    m = 52
    for x, sway, colors, light in ((24, -13, PENNANTS[1], -0.05), (80, 13, PENNANTS[0], -0.05),
                                   (34, -5, PENNANTS[0], 0.05), (70, 5, PENNANTS[1], 0.05)):  # its ribbons feel around
        f.add(limb([(x, 68), (x + sway, 84), (x - sway * 0.4, 100), (x + sway * 0.7, 114), (x + sway * 1.1, 125)],
                   [3.4, 3.8, 3.2, 3.4, 0.8]), colors, 0.8, light=light)
    for tip, colors in (((16, 8), PENNANTS[1]), ((88, 8), PENNANTS[1]), ((34, 1), PENNANTS[0]), ((70, 1), PENNANTS[0]),
                        ((52, 0), PENNANTS[2])):
        x, y = tip
        quill = [(m + (x - m) * 0.4, 34), (m + (x - m) * 0.85, 20), (x, y)]
        f.add(limb(quill, [4, 7.5, 2.4]), colors, 0.8, light=0.04,
              tone=lambda px, py, x=x: -0.2 * ((px + py if x < m else px - py) % 5 < 1.5))
    face = blob((20, 32), (36, 24), (52, 27), (68, 24), (84, 32), (88, 52), (83, 73), (70, 90), (52, 99), (34, 90),
                (21, 73), (16, 52))
    f.add(face, BRASS, 0.9, light=0.0)
    inner = shrunk(face, 4)
    f.add(inner, "kmnedioW" if cries else PAPER, 0.55, light=0.10 if cries else 0.02, cast=None, form=face)
    diamonds = {(x, y) for x, y in inner if x >= m and (int((x - m + y) / 11) + int((x - m - y + 200) / 11)) % 2}
    f.add(diamonds, "kmmned" if cries else "PNNBYA", 0.55, light=0.02, cast=None, edge=False, rim=None, form=face)
    hole = {"colors": "k", "key": 0, "flat": True}
    for side in (-1, 1):
        x = m + side * 15
        if cries:
            f.add(blob((x - 9, 52 + side * 3, 1), (x, 48), (x + 9, 52 - side * 3, 1), (x + 5, 59), (x, 61), (x - 5, 59)),
                  **hole)
            f.add(limb([(x - side * 9, 42), (x + side * 6, 45)], [1.3, 1.8]), **hole)
        else:
            f.add(blob((x - 9, 57, 1), (x - 6, 48), (x, 45), (x + 6, 48), (x + 9, 57, 1), (x, 52)), **hole)
            f.add(limb([(x - side * 6, 40), (x + side * 3, 36), (x + side * 8, 39)], [1.2, 1.6, 1.2]), **hole)
        f.type(int(x) - 1, 54 if cries else 48, ("CT", "EC"))
    if cries:
        f.add(blob((38, 84, 1), (44, 75), (52, 72), (60, 75), (66, 84, 1), (52, 79)), **hole)
        for x, y, tall in ((33, 61, 15), (71, 62, 9)):
            f.add(limb([(x, y), (x - 1, y + tall * 0.6), (x - 1, y + tall)], [1, 1.8, 3]), "ediW", 0.9, cast=None)
    else:
        f.add(blob((31, 66, 1), (42, 70), (52, 71), (62, 70), (73, 66, 1), (67, 80), (52, 87), (37, 80)), **hole)
        f.add(blob((40, 79), (52, 76), (64, 79), (60, 83), (52, 85), (44, 83)), "NNBY", 0.6, key=0.5, flat=True)
        for x in (30, 74):
            f.add(ball(x, 65, 4.6, 3.6), "A" if x < m else "Y", key=0, flat=True)
    f.add(ball(m, 30, 5), "NBECTW", 1.0, light=0.0)  # a glass stone
    f.type(50, 27, ("W", "W"))
    return f.picture()


def weathercock():
    """It turns with the wind: strike while you see its tail."""
    f = Figure(128, 140)
    f.shadow(64, 134, 30, 4)
    for x, y in ((40, 134), (66, 137), (92, 133)):  # its pole has learned to stand
        f.add(limb([(64, 116), ((64 + x) / 2 + (x - 64) * 0.2, 122), (x, y)], [3.6, 3.2, 0.8]), IRON, 0.9, light=0.04)
    f.add(limb([(64, 78), (64, 118)], [3, 3.4]), IRON, 0.9, light=0.04)
    f.add(area((30, 100), (98, 100), (98, 104), (30, 104)), IRON, 0.8, light=0.10)
    f.add(ball(64, 102, 5), BRASS, 1.0, light=0.05)
    f.type(22, 98, ("F   F", "T   T", "T T T", "TC CT", "CC CC", "C   C", "l   l"))
    f.type(100, 98, ("FFFF", "T   ", "T   ", "TCC ", "C   ", "C   ", "llll"))

    def plate(x, y):
        return -0.20 * ((x + 0.4 * y) % 10 < 1.4)
    for high, far, end, light in ((4, 120, 58, -0.16), (18, 114, 74, -0.08), (32, 108, 84, 0.0)):  # tail plates
        f.add(limb([(82, 66), (90, high + 24), (100, high + 8), (far - 4, high + 12), (far, high + 28), (far - 1, end)],
                   [5, 6, 6.2, 5.4, 4.6, 0.8]), COPPER, 0.8, light=light, cast=(3, 3, 0.4),
              tone=lambda x, y, high=high: -0.16 * ((x - y) % 9 < 1.4))
    body = blob((40, 44), (36, 56), (41, 72), (54, 84), (72, 86), (88, 76), (95, 60), (84, 56), (70, 58), (60, 50),
                (54, 38))
    f.add(body, COPPER, 0.7, light=0.02, tone=plate)
    f.add(blob((56, 62), (70, 58), (88, 62), (98, 58, 1), (90, 72), (76, 80), (62, 76)), COPPER, 0.8, light=0.10,
          tone=lambda x, y: -0.26 * ((x * 0.5 + y) % 7 < 1.5))
    f.add(blob((39, 50), (34, 38), (34, 26), (42, 18), (52, 20), (56, 32), (60, 50), (50, 58)), COPPER, 0.8, light=0.06)
    for points in (((36, 26), (32, 9), (44, 20)), ((40, 22), (42, 3), (51, 20)), ((46, 21), (54, 5), (57, 23)),
                   ((50, 25), (64, 13), (58, 32))):  # its comb
        f.add(area(*points), "kNBBYA", 0.8, light=0.12, cast=(1, 2, 0.2))
    f.add(blob((36, 34), (40, 38), (39, 48), (34, 50), (31, 42)), "kNBBYA", 0.9, light=0.06)
    f.add(area((36, 24), (36, 30), (15, 25)), BRASS, 0.9, light=0.10)  # it crows
    f.add(area((36, 31), (36, 36), (20, 38)), BRASS, 0.9, light=-0.04)
    f.add(ball(43, 28, 4), GLOW, key=0, flat=True, tone=lambda x, y: 0.98 - math.hypot(x - 43, y - 28) / 6)
    f.type(42, 27, ("k", "k"))
    for x, y in ((45, 64), (52, 74), (63, 81), (77, 81), (46, 52), (66, 68), (76, 67)):  # rivets
        f.type(x, y, ("T", "f"))
    return f.picture()


def chimney():
    """A crab that has found a house with heating. Knives slip off the pot; hammers don't."""
    f = Figure(132, 120)
    f.shadow(66, 113, 54, 5)
    for side in (1, -1):
        for number, points in enumerate((((20, 88), (38, 76), (52, 88), (58, 108)), ((18, 92), (32, 86), (42, 96),
                (44, 112)), ((14, 94), (22, 92), (28, 102), (27, 114)))):
            f.leg([(66 + side * x, y) for x, y in points], [4.8, 4.2, 3.2, 0.8], SHELL, -0.04 + 0.05 * number)
    for each, (x, y, r) in enumerate(((76, 3, 6), (70, 8, 8), (62, 13, 8))):  # it is at home
        f.add(ball(x, y, r, r * 0.8), WICK, 0.8, light=-0.06 + 0.05 * each, rim=None, cast=None, edge=False)

    def soot(x, y):
        brick = 0.10 * (y % 15 < 1.6)
        return -brick - 0.34 * max(0, 1 - (y - 18) / 22) * (0.7 + 0.3 * math.sin(x * 0.8))
    pot = blob((42, 22, 1), (90, 22, 1), (92, 50), (99, 84, 1), (66, 92), (33, 84, 1), (40, 50))
    f.add(pot, CLAY, 0.95, light=0.0, tone=soot)
    f.add(ball(66, 21, 28, 7.6), CLAY, 0.8, light=-0.06, cast=(1, 5, 0.3))
    f.add(ball(66, 20, 22, 4.8), "kksN", key=0, flat=True, tone=lambda x, y: 0.5 - abs(x - 62) / 50)
    f.add(blob((30, 80), (66, 88), (102, 80), (101, 90), (66, 99), (31, 90)), CLAY, 0.8, light=0.06, cast=(1, 4, 0.35))
    f.type(74, 40, ("  s", " s ", " ss", "s  ", "s  ", " s ", " ss", "  s"))  # a crack, since the last hammer
    # who looks out from under it
    f.add(blob((40, 95), (66, 100), (92, 95), (88, 106), (66, 110), (44, 106)), SHELL, 0.8, light=-0.12)
    for x, high in ((54, 82), (76, 84)):
        f.add(limb([(x, 100), (x - 2, 92), (x, high)], [2.4, 2, 2]), SHELL, 0.9, light=0.08)
        f.add(ball(x, high - 2, 5), GLOW, key=0, flat=True,
              tone=lambda px, py, x=x, high=high: 0.98 - math.hypot(px + 0.5 - x, py + 2.5 - high) / 7)
        f.type(x - 1, high - 4, ("kk", "kk", "kk", "kk"))
    for x in (60, 65, 70):
        f.add(limb([(x, 103), (x + 1, 108)], [1.6, 0.8]), "ksNBY", light=0.1, cast=None)
    for side, grow in ((-1, 1.0), (1, 0.74)):  # one claw for the door, one for visitors
        x = 66 + side * 42

        def at(*points):
            return [(x + side * px * grow, 86 + py * grow, *sharp) for px, py, *sharp in points]
        f.leg([(66 + side * 24, 100), (66 + side * 38, 102), (x, 88)], [5, 5.4, 5], SHELL, 0.06)
        f.add(blob(*at((-7, 4), (7, 6), (14, -8), (12, -26), (4, -38, 1), (5, -22), (-1, -14), (-8, -8))), SHELL, 0.9,
              light=0.04)
        f.add(blob(*at((-7, 0), (-1, -12), (-2, -24), (-9, -36, 1), (-14, -22), (-13, -8))), SHELL, 0.9, light=0.12)
    return f.picture()


DRAWINGS = {
    "foes/Lantern": lantern,
    "foes/Wasp": wasp,
    "foes/MaskLaughs": mask,
    "foes/MaskCries": lambda: mask(True),
    "foes/Weathercock": weathercock,
    "foes/Chimney": chimney,
}
