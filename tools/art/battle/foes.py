"""Those who wait along the road when a lamp is out. Each shows what it will do."""

import math

from drawing.figure import Figure
from drawing.materials import BOOT, BRASS, DARK, FUR, GLOW, HIDE, HOLE, IRON, RED_WAX, ROOT, ROPE, TUB, WATER, WAX, WICK
from drawing.materials import WING
from drawing.shapes import area, ball, blob, curve, limb, mirror, shrunk, tufts
from picture import scatter


def near_line(x, y, x1, y1, x2, y2):
    dx, dy = x2 - x1, y2 - y1
    t = min(max(((x - x1) * dx + (y - y1) * dy) / (dx * dx + dy * dy), 0), 1)
    return math.hypot(x - x1 - t * dx, y - y1 - t * dy)


def moth(wing=WING, fur=FUR):
    f = Figure(112, 88)
    m = 56
    low = blob((58, 46), (72, 48), (88, 54), (91, 62), (84, 66), (86, 74, 1), (77, 71), (74, 82, 1), (68, 72), (61, 62))
    high = blob((58, 40), (66, 26), (84, 12), (109, 3, 1), (105, 14), (107, 22, 1), (99, 26), (101, 35, 1), (92, 38),
                (88, 46), (74, 51), (62, 49))
    for side in (1, 0):
        def at(pixels):
            return pixels if side else mirror(pixels, m)

        def own(x):
            return x if side else 2 * m - 1 - x

        def fold(x, y):
            lines = ((59, 44, 103, 10), (59, 44, 103, 24), (59, 44, 96, 40), (59, 46, 80, 50))
            return -2.2 * sum(math.exp(-(near_line(own(x), y, *line) / 0.8) ** 2) for line in lines)

        def band(x, y):
            far = math.hypot(own(x) - 57, y - 46)
            wave = far + 1.5 * math.sin(math.atan2(y - 46, own(x) - 57) * 14)
            return -0.25 * (far < 14) - 0.17 * (20 < wave < 23) + 0.12 * (46 < wave < 49)

        def low_band(x, y):
            far = math.hypot(own(x) - 57, y - 46)
            return -0.2 * (far < 12)
        inner, low_inner = at(shrunk(high, 3)), at(shrunk(low, 3))
        turned = -0.09 if side else 0.07  # one faces the candle, the other doesn't
        f.add(at(low), wing, 0.35, light=turned - 0.08, tone=lambda x,
              y: low_band(x, y) - 0.16 * ((x, y) not in low_inner))
        f.add(at(high), wing, 0.35, light=turned + 0.02, carve=fold, tone=lambda x,
              y: band(x, y) - 0.17 * ((x, y) not in inner))
        x, y = (87.5, 28.5) if side else (2 * m - 87.5, 28.5)
        f.add(ball(x, y, 7.6, 7), "sp", 0.3, flat=True)
        f.add(ball(x, y, 6, 5.4), GLOW, 0.3, key=0, flat=True,
              tone=lambda px, py: 0.84 - math.hypot(px + 0.5 - x + 0.8, py + 0.5 - y - 1) / 7.5)
    f.add(tufts(m, 66, 8, 17, 11, 0.07, 3), fur, 0.9, light=-0.04, form=ball(m, 66, 9, 18),
          tone=lambda x, y: -0.25 * ((y + abs(x - m + 0.5) * 0.5) % 8 < 2.8))
    for side in (-1, 1):
        for a, b in ((11, 70), (16, 62)):
            f.add(limb([(m + side * 5, 54), (m + side * a, 57), (m + side * (a - 1), b), (m + side * (a - 4), b + 4)],
                       [1.5, 1.4, 1, 0.5]), DARK, light=-0.12)
    for half, top, deep, tips, light in ((19, 40, 27, 6, 0.04),
                                         (16, 35, 19, 5, 0.15)):  # a collar of fur in two layers, with long tips
        edge = []
        for each in range(2 * tips - 1):
            across = (each - tips + 1) / (tips - 0.5)
            hang = deep * math.sqrt(1 - 0.72 * across * across)
            edge.append((m + across * half, top + hang - (0 if each % 2 == 0 else 8.5), 1))

        def strands(x, y):  # dark between the tufts
            place = ((x + 0.5 - m) / half * (tips - 0.5) + tips - 1) / 2 % 1
            return -0.20 * (abs(place - 0.5) < 0.12 and y > top + deep * 0.38)
        f.add(area(*curve([(m + half, top + 2), (m + half * 0.6, top - 5), (m, top - 7), (m - half * 0.6, top - 5),
                           (m - half, top + 2)] + edge)),
              fur, 0.42, light=light, tone=strands, cast=(1, 4, 0.30), rim=None, form=ball(m, top + 5, half,
                      deep * 0.8))
    f.add(ball(m, 34, 10.5, 9), fur, 0.8, light=-0.04, cast=(1, 3, 0.25))
    for side in (-1, 1):
        stem = [(m + side * 4, 27), (m + side * 8, 17), (m + side * 17, 9), (m + side * 25, 8)]
        for k, (x, y) in enumerate(curve(stem, False, 4)[2:]):
            long = 5 * math.sin(math.pi * min((k + 2) / 12, 1)) + 1
            for way in (-0.6, 1):
                f.add(limb([(x, y), (x + side * long * 0.5, y - way * long)], [0.5, 0.5]), fur, light=-0.12, cast=None,
                      edge=False)
        f.add(limb(stem, [1.2, 1, 0.6]), fur, light=0.16, cast=None, edge=False)
        f.add(ball(m + side * 7.5, 35, 6.6, 7.4), "kksNB", 1.0, light=-0.08, cast=None)
    for x in (44, 59):
        f.type(x, 31, (" T ", " T ", "CWT", "CWC", " C "))
    return f.picture()


def drip(wax=WAX, hole=HOLE):
    f = Figure(80, 88)
    f.add(blob((3, 82), (16, 76), (38, 74), (64, 76), (77, 82), (62, 86), (38, 87), (14, 86)), wax, 0.6, light=-0.16)
    f.add(limb([(54, 46), (66, 47), (71, 56), (69, 66)], [5, 5, 4, 4.6]), wax, 0.9, light=-0.10)
    body = blob((33, 14), (39, 10), (45, 13), (50, 24), (58, 36), (63, 50), (64, 64), (68, 80), (54, 84), (38, 82),
                (24, 85), (11, 81), (15, 68), (15, 52), (20, 38), (28, 25))
    f.add(body, wax, 0.75, light=0.0)
    f.add(blob((22, 40), (27, 35), (33, 37), (35, 45), (32, 52), (26, 53), (22, 48)), hole, -1.0, light=-0.22,
          flat=True)
    f.add(blob((43, 36), (48, 32), (53, 35), (55, 43), (51, 48), (46, 47), (43, 42)), hole, -1.0, light=-0.22,
          flat=True)
    f.add(blob((25, 62), (33, 58), (44, 57), (53, 59), (52, 67), (45, 74), (36, 75), (28, 71)), hole, -1.0,
          light=-0.12, flat=True)
    # what runs down over it
    for points, thick in (([(36, 14), (30, 26), (27, 36), (27, 41)], [2, 3, 2.6, 3.4]),
                          ([(40, 14), (46, 26), (50, 34), (50, 37)], [2, 2.4, 2.2, 3]),
                          ([(39, 12), (38, 30), (39, 48), (39, 51)], [2.4, 3, 2.2, 3.2]),
                          ([(33, 56), (33, 63), (33, 66)], [2, 1.3, 2.1]),
                          ([(45, 55), (46, 66), (46, 71)], [2.2, 1.4, 2.2]),
                          ([(18, 50), (16, 64), (17, 72)], [2, 2.4, 3.2]),
                          ([(59, 50), (60, 62), (60, 69)], [2, 2.2, 3])):
        f.add(limb(points, thick), wax, 0.9, light=0.03, cast=(2, 2, 0.2))
    f.add(limb([(22, 50), (9, 52), (6, 62), (9, 71)], [5, 5.2, 4.2, 5]), wax, 0.9, light=0.02)
    for x, a, b in ((6, 72, 80), (11, 74, 79), (67, 68, 77), (71, 68, 73)):
        f.add(limb([(x, a), (x, b - 2), (x, b)], [1.6, 1, 1.7]), wax, light=0.03, cast=None)
    f.add(limb([(39, 12), (39, 6), (43, 2)], [1.6, 1.2, 1]), DARK, light=0.1, rim=None)
    f.type(42, 0, (" E ", "ECT", " E "))
    for x, y in ((29, 47), (47, 42)):
        f.type(x, y, ("CT", "EC"))
    return f.picture()


def wick():
    """It bends down to whom it strikes, and burns as long as its tip glows."""
    f = Figure(80, 120)
    f.add(blob((8, 112), (22, 105), (44, 103), (66, 106), (76, 112), (64, 118), (42, 119), (20, 118)), WAX, 0.6,
          light=-0.14)
    f.add(blob((24, 111), (34, 107), (46, 106), (58, 109), (54, 114), (42, 115), (31, 114)), "lcwT", 0.3, light=-0.16,
          flat=True)

    def braid(x, y):
        return -0.28 * ((x * 0.8 + y) % 7 < 2.4)
    f.add(limb([(49, 62), (63, 68), (68, 82), (61, 93)], [3, 2.6, 2.2, 1.8]), WICK, 1.0, light=-0.06, tone=braid)
    f.add(limb([(45, 111), (53, 94), (52, 76), (42, 58), (41, 38), (49, 22), (41, 10), (27, 10), (18, 20)],
               [6.4, 5.6, 5.4, 5, 4.6, 4.4, 4.6, 5.2, 6]), WICK, 1.0, light=0.02, tone=braid)
    f.add(limb([(44, 61), (29, 66), (20, 78), (24, 92)], [3.2, 2.8, 2.3, 1.8]), WICK, 1.0, light=0.08, tone=braid)
    for x, y in ((24, 92), (61, 93)):  # frayed fingers
        for dx, dy in ((-5, 8), (0, 11), (5, 7)):
            f.add(limb([(x, y), (x + dx * 0.8, y + dy * 0.6), (x + dx, y + dy)], [1.3, 1, 0.5]), WICK, light=0.12,
                  cast=None)
    # what it drowned in still hangs on it
    for points, thick in (([(50, 96), (44, 105), (41, 111)], [2, 3.4, 4.6]), ([(55, 92), (58, 101), (58, 108)],
            [1.6, 2.4, 3.6]), ([(29, 67), (29, 75), (29, 79)], [1.6, 1.4, 2.4]),
                          ([(52, 22), (53, 32), (53, 37)], [1.8, 1.5, 2.6])):
        f.add(limb(points, thick), WAX, 0.9, light=-0.14, cast=(2, 2, 0.2))
    # its head: the end that glows
    f.add(blob((24, 14), (29, 24), (27, 37), (20, 46), (16, 52, 1), (11, 45), (6, 36), (6, 24), (14, 14)), "spNBECTF",
          0.5, key=0.06,
          tone=lambda x, y: 0.98 - math.hypot((x - 16) / 17, (y - 45) / 31) * 0.98, cast=(2, 2, 0.2))
    f.type(9, 26, ("   k      ", "  kk   k  ", " kkk   kk ", "kkkk   kkk", "kkkk   kkk", "kkk    kkk", "kkk     kk",
                   " k      k "))
    f.glow(16, 42, 44, 0.24)
    f.trim(-8)
    for k in range(30):  # its smoke
        x = 12 + 3.4 * math.sin(k * 0.34) - k * 0.05
        for wide in range(1 + (k > 4) + (k > 12)):
            if 22 - k >= 0 and (k < 16 or (k + wide) % 3):
                f.typed[int(x) + wide, 22 - k] = "i" if k < 7 else "d" if k < 15 else "e"
    return f.picture()


def rat():
    """It eats what it steals, and is well again."""
    f = Figure(112, 80)
    f.shadow(58, 74, 44, 5)
    tail = [(88, 62), (102, 66), (107, 52), (98, 40), (103, 28), (101, 20)]
    f.add(limb(tail, [4, 3, 2.6, 2.2, 1.8, 1.2]), "PHRA", 0.9, light=0.0, tone=lambda x, y: -0.2 * ((x + y) % 5 < 1.6))
    f.flame(101, 19, 9, 16)
    for x, lift in ((80, 0), (50, 0)):
        f.add(limb([(x, 60), (x + 3, 68), (x - 2, 73)], [6, 4, 2.4]), HIDE, 0.9, light=-0.16)
    f.add(tufts(64, 50, 32, 24, 24, 0.035, 7), HIDE, 0.8, light=-0.04, form=ball(64, 50, 33, 25))
    f.add(blob((76, 52), (88, 52), (92, 62), (86, 71), (74, 72), (68, 64)), HIDE, 0.9, light=0.02)
    f.add(blob((70, 70), (84, 68), (86, 74), (72, 76), (64, 75)), "PRAT", 0.9, light=0.0, cast=None)
    # the tallow that has run over its back
    f.add(blob((38, 34), (48, 25), (64, 22), (80, 26), (92, 38), (94, 50), (90, 54), (87, 46), (82, 42), (80, 52),
               (76, 56), (73, 48), (70, 40), (64, 40),
               (62, 50), (58, 53), (55, 46), (52, 39), (46, 40), (44, 47), (40, 46)), WAX, 0.8, light=0.0, cast=(2, 3,
                       0.25))
    f.add(area((63, 10), (72, 10), (72, 26), (63, 26)), WAX, 0.9, light=0.04)  # a stump that grew on
    f.type(66, 6, ("  s", " s ", " s ", " s "))
    # head, low and to the front
    f.add(ball(48, 34, 8, 8.4), HIDE, 0.8, light=-0.06)
    f.add(ball(48, 35, 5, 5.6), "PRA", 0.6, light=-0.14, flat=True)
    f.add(blob((46, 34), (54, 44), (53, 58), (42, 66), (28, 67), (14, 64), (9, 59), (14, 53), (24, 45), (33, 35)),
          HIDE, 0.85, light=0.04)
    f.add(ball(31, 34, 9, 9.4), HIDE, 0.8, light=0.06)
    f.add(ball(30.5, 35, 5.8, 6.4), "PRAA", 0.6, light=-0.02, flat=True)
    f.add(ball(10, 57, 3.6, 3), "NRA", 0.9, light=0.1, cast=None)
    f.add(ball(27, 51, 4.2, 4.4), "kksN", 1.0, cast=None, rim=None)
    f.type(25, 49, ("WF", "C "))
    f.add(ball(42, 51, 2.8, 3.6), "kksN", 1.0, cast=None, rim=None)
    f.type(41, 49, ("W",))
    # its meal, in both paws
    f.add(area((4, 65), (31, 61), (32, 69), (5, 73)), WAX, 0.9, light=0.08)
    f.type(15, 61, ("sss  sss", " ssssss ", "  s  s  "))
    f.type(16, 63, ("WW", "WW", "W "))
    f.type(19, 63, ("WW", "WW", " W"))
    for k in range(3):
        f.typed[3 - k, 68 - (k > 1)] = "s"
    for x, y in ((34, 70), (23, 72)):
        f.add(limb([(x + 10, y - 6), (x + 2, y - 2), (x - 3, y - 3)], [4, 3.4, 2.6]), "PRAT", 0.9, light=0.0)
    for x1, y1, x2, y2 in ((16, 57, 3, 49), (15, 59, 1, 55)):
        for k in range(12):
            f.typed[int(x1 + (x2 - x1) * k / 11), int(y1 + (y2 - y1) * k / 11)] = "w"
    return f.picture()


def snuffer():
    """Nobody wears it. It sits down on whoever shines most."""
    f = Figure(88, 116)
    f.shadow(46, 110, 32, 5)
    # boots without anybody in them; one steps
    for x, y, light in ((58, 103, -0.06), (32, 98, 0.04)):
        f.add(blob((x - 6, y - 14), (x + 6, y - 14), (x + 7, y - 2), (x + 6, y + 9, 1), (x - 6, y + 9, 1),
                   (x - 17, y + 9), (x - 18, y + 3), (x - 8, y - 1)), BOOT, 0.9, light=light)
        f.add(area((x - 18, y + 7), (x + 7, y + 7), (x + 7, y + 10), (x - 17, y + 10)), "ksp", 0.5, cast=None, rim=None)
        f.add(ball(x, y - 13, 7.4, 3.2), BOOT, 0.4, light=0.14, cast=None)
        f.add(ball(x, y - 13, 5.6, 2), "k", key=0, flat=True)
    # the hat: its rim is seen from below
    f.add(ball(44, 70, 37, 12), BRASS, 0.8, light=-0.06)
    f.add(ball(44, 71.5, 32, 8.8), "kksp", 0.2, key=0, tone=lambda x, y: 0.5 - abs(x - 44) / 60 - (75 - y) / 20,
          flat=True)
    cone = blob((7, 69, 1), (18, 52), (28, 34), (37, 15), (43, 6), (50, 5), (53, 16), (61, 34), (71, 52), (81, 69, 1),
                (66, 63), (44, 60), (22, 63))
    f.add(cone, BRASS, 0.95, light=-0.05, cast=(1, 3, 0.2),
          tone=lambda x, y: -0.3 * (abs(y - 53 - ((x - 44) / 15) ** 2 * 1.2) < 1.1
                                    or abs(y - 22 - ((x - 46) / 9) ** 2 * 1.2) < 1.0))
    for x, y, r in ((25, 46, 2.2), (58, 35, 2.6), (66, 56, 2)):  # dents
        f.add(ball(x, y, r + 1.5, r), BRASS, -0.8, light=-0.18, flat=True)
    # the ring that its pole went through
    f.add(ball(47, 6, 6, 6) - ball(47, 6, 3, 3), BRASS, 0.9, light=0.08)
    # soot where flames went out, and the last one's smoke
    for x, y in ((33, 71), (52, 71)):
        f.type(x, y, (" E ", "ETE", " B "))
    return f.picture()


def hand():
    """It takes hold of a light and presses until it is out."""
    f = Figure(96, 112)
    f.shadow(50, 105, 40, 6)
    for points, thick in (([(54, 90), (74, 94), (88, 105)], [5, 4, 0.6]), ([(44, 90), (24, 96), (10, 106)],
            [5, 4, 0.6])):
        f.add(limb(points, thick), ROOT, 0.9, light=-0.08)

    def grain(x, y):
        return -0.16 * (math.sin(x * 0.9 + 2.4 * math.sin(y * 0.12)) > 0.55)
    # fingers, spread like a lady's who snuffs a candle
    for points, thick in (([(68, 60), (80, 44), (86, 30), (93, 22)], [5.4, 4.6, 3.8, 0.7]),
                          ([(60, 56), (68, 36), (71, 20), (79, 8)], [6, 5, 4.2, 0.7]),
                          ([(52, 54), (54, 32), (52, 15), (57, 2)], [6, 5.2, 4.4, 0.7])):
        f.leg(points, thick, ROOT, -0.02, tone=grain)
    f.add(blob((40, 58), (54, 49), (70, 55), (74, 68), (66, 82), (64, 96), (70, 107), (50, 108), (34, 107), (42, 94),
               (40, 80), (34, 70)), ROOT, 0.8, light=-0.02, tone=grain)
    f.leg([(44, 58), (37, 36), (27, 28), (20, 36)], [6.2, 5.4, 4.2, 2], ROOT, 0.04, tone=grain)
    f.flame(17, 45, 15, 30)
    f.leg([(44, 78), (28, 70), (22, 56), (20, 43)], [7, 6, 4.8, 2], ROOT, 0.06, tone=grain)
    for points, thick in (([(50, 60), (54, 76), (50, 92), (56, 106)], [1.5, 2.4, 3, 3.6]),
                          ([(64, 62), (60, 76), (62, 90), (68, 106)], [1.5, 2.2, 2.6, 3])):
        f.add(limb(points, thick), ROOT, 0.9, light=0.04, cast=(2, 2, 0.2))
    f.glow(17, 34, 52, 0.26)
    return f.picture()


def soot():
    """Many, and lightly together: a single blow goes through, a wide one scatters it."""
    f = Figure(112, 96)
    path = curve([(104, 6), (92, 12), (84, 26), (66, 40), (48, 52), (34, 54)], False,
                 8)  # it swoops from the upper right
    flakes = []
    for each in range(330):
        way = scatter(each, 7) ** 0.55
        x, y = path[int(way * (len(path) - 1))]
        wide = 3 + 30 * way ** 1.3
        angle, far = scatter(each, 1) * 2 * math.pi, scatter(each, 2) ** 0.6 * (1.16 if each % 9 == 0 else 1)
        flakes.append((far, x + wide * far * math.cos(angle), y + wide * 0.95 * far * math.sin(angle),
                       (2.2 + 3.6 * way) * (1.15 - 0.6 * far), each))
    for far, x, y, size, each in sorted(flakes, reverse=True):
        turn = scatter(each, 4) * 3
        corners = [(x + size * (0.8 + 0.5 * scatter(each, k)) * math.cos(turn + k * 1.257),
                    y + size * (0.8 + 0.5 * scatter(each, k)) * 0.85 * math.sin(turn + k * 1.257)) for k in range(5)]
        f.add(area(*corners), "ksPSSOa", 1.0, light=-0.10 - 0.16 * far, cast=(1, 1, 0.2), rim_at=0.6)
    for eye in (((18, 40, 1), (26, 44), (36, 51, 1), (33, 56), (25, 57), (19, 51)),
                ((66, 41, 1), (58, 44), (47, 51, 1), (50, 57), (58, 57), (65, 51))):
        x, y = sum(point[0] for point in eye) / 6, 51
        f.add(blob(*eye), GLOW, key=0, tone=lambda px, py, x=x, y=y: 0.93 - math.hypot((px - x) / 11,
                (py - y) / 9) * 0.85, flat=True)
    f.glow(42, 56, 34, 0.10)
    for each in range(12):  # sparks that still live in it
        x, y = path[4 + int(scatter(each, 50) * 26)]
        f.type(int(x - 4 + 8 * scatter(each, 51)), int(y - 4 + 8 * scatter(each, 52)), ("C", "B"))
    return f.picture()


def bucket():
    """It came up from the well by itself. It whispers, and you forget what you wanted to say."""
    f = Figure(96, 128)
    f.shadow(50, 121, 26, 4)
    for x, top, low, r in ((38, 96, 112, 2.0), (58, 97, 104, 1.6), (50, 98, 117, 2.4)):  # it leaks
        f.add(limb([(x, top), (x, low - 4), (x, low)], [r * 0.6, r * 0.5, r]), WATER, light=-0.16, cast=None)
    f.add(limb([(50, 0), (49, 16), (50, 30)], [2.2, 2.2, 2.2]), ROPE, light=0.0, tone=lambda x,
          y: -0.3 * ((x + y) % 6 < 2))
    f.add(limb([(20, 60), (24, 38), (50, 29), (76, 38), (80, 60)], [1.8, 1.8, 2.2, 1.8, 1.8]), IRON, light=0.05)

    def staves(x, y):
        return -0.24 * (abs((x - 50) * (1 + (y - 60) * 0.003)) % 11 < 1.4)

    f.add(blob((17, 60, 1), (83, 60, 1), (79, 80), (74, 100, 1), (50, 105), (26, 100, 1), (21, 80)), TUB, 0.9,
          light=0.02, tone=staves)
    for low, half in ((72, 31), (92, 26)):
        hoop = {(x, y) for x in range(50 - half, 51 + half) for y in range(60, 108)
                if abs(y - low - 5 * math.sqrt(max(1 - ((x + 0.5 - 50) / half) ** 2, 0))) < 2.2}
        f.add(hoop, IRON, 0.6, tone=lambda x, y: -0.5 * (x - 50) / 32, cast=(0, 2, 0.2), rim=None)
    f.add(ball(50, 60, 33, 10), TUB, 0.4, light=0.10, cast=None)
    f.add(ball(50, 60.5, 29, 7.6), "kkmn", 0.2, key=0, tone=lambda x, y: 0.45 - abs(x - 50) / 70, flat=True)
    # what looks out of the water, and how it holds on
    f.add(blob((34, 62), (36, 48), (44, 41), (56, 41), (64, 48), (66, 62), (50, 66)), WATER, 0.9, light=-0.10)
    for points in ([(42, 42), (36, 52), (34, 66), (36, 74)], [(48, 41), (46, 54), (47, 70)],
                   [(58, 42), (64, 54), (65, 70), (63, 80)]):
        f.add(limb(points, [2.6, 2.4, 2.0, 0.8]), WATER, 0.9, light=0.04, cast=(1, 2, 0.2))
    f.type(39, 52, ("kkkkk", "kWWoik", "koWoik", " kkkk")), f.type(53, 52, (" kkkkk", "kWWoik", "koWoik", " kkkk"))
    f.type(47, 60, (" kkk ", "kmmmk", " kkk "))
    for side in (-1, 1):
        for finger in range(4):
            x = 50 + side * (22 + finger * 3.2) - (side > 0)
            f.add(limb([(x - side, 57 - finger * 0.4), (x, 60), (x + side * 0.6, 71 - finger * 1.8)], [1.7, 1.8, 0.9]),
                  WATER, light=0.16, cast=(1, 1, 0.2))
    for x, y, rows in ((8, 40, ("i.i", "..i")), (84, 34, ("i.i", "i..")), (12, 26, ("d.d",)),
                       (80, 20, ("d.d",))):  # whispers
        f.type(x, y, rows)
    return f.picture()


def nobody():
    """Stands in for whoever hasn't been drawn yet: a sheet with somebody under it."""
    f = Figure(64, 96)
    f.shadow(33, 90, 26, 4)
    f.add(blob((32, 6), (46, 12), (50, 30), (54, 56), (60, 88, 1), (49, 84), (40, 90), (31, 84), (22, 90), (14, 84),
               (4, 88, 1), (10, 56), (14, 30), (19, 12)),
          "PSSOaaW", 0.7, light=0.0, tone=lambda x, y: -0.12 * (math.sin(x * 0.7 + y * 0.06) > 0.6) * (y > 34))
    f.type(25, 26, ("kk", "kkk", "kkk", "kk")), f.type(37, 26, (".kk", "kkk", "kkk", ".kk"))
    return f.picture()


DRAWINGS = {
    "foes/Moth": moth,
    "foes/NightMoth": lambda: moth("kmnedi", "knedio"),
    "foes/Drip": drip,
    "foes/RedDrip": lambda: drip(RED_WAX, "kksN"),
    "foes/Wick": wick,
    "foes/Rat": rat,
    "foes/Snuffer": snuffer,
    "foes/RootHand": hand,
    "foes/Soot": soot,
    "foes/Bucket": bucket,
    "foes/Nobody": nobody,
}
