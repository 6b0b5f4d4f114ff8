"""The chandler of the hill town, his spiders, and what grows out of the tower."""

import math

from drawing.figure import Figure
from drawing.materials import BRASS, DARK, GLOW, HOLE, ROOT, WAX
from drawing.shapes import area, ball, blob, limb, mirror, tufts

COAT = "kmPPHR"
VEST = "sNBYA"
SKIN = "PlcwTF"
LINEN = "HOaFW"
TROUSERS = "ksSSO"
SHOE = "kkspl"


def spider():
    f = Figure(136, 104)
    m = 68
    legs = (((78, 62), (100, 36), (117, 42), (127, 66), (132, 90)), ((78, 66), (99, 51), (110, 58), (115, 80),
            (118, 100)),
            ((76, 72), (90, 64), (98, 74), (99, 90), (96, 103)), ((76, 58), (92, 24), (108, 16), (122, 34), (130, 56)))

    def leg(k, light):
        for way in (-1, 1):
            points = [(m + way * (x - m), y) for x, y in legs[k]]
            f.leg(points, [4.4, 4.2, 3.4, 2.8, 1], DARK, light)
    f.shadow(74, 97, 56, 6)
    leg(3, -0.05)
    leg(0, 0)

    def shine(x, y):
        x += 0.5
        round_ = math.sqrt(max(1 - ((y - 36) / 33) ** 2, 0.02)) * 28
        along = (x - m) / round_
        bar = min(abs(along - b) * round_ for b in (-0.84, -0.32, 0.32, 0.84)) < 1.4
        hoop = abs(y - 15 - along * along * 3) < 1.3 or abs(y - 54 + along * along * 4) < 1.3
        return 0.98 - math.hypot((x - m) / 29, (y - 43) / 33) * 0.86 - 0.9 * (bar or hoop)
    f.add(blob((68, 3), (85, 8), (95, 25), (96, 42), (87, 59), (68, 66), (49, 59), (40, 42), (41, 25), (51, 8)),
          "sNBECTFW", 0.5, light=-0.16, key=0.0, tone=shine)
    flame = {"cast": None, "rim": None, "edge": False, "key": 0}
    f.add(blob((68, 22, 1), (72, 35), (74, 45), (68, 53), (62, 45), (65, 35)), "F", **flame)
    f.add(blob((68, 33, 1), (70, 41), (71, 47), (68, 51), (65, 47), (66, 41)), "W", **flame)
    f.add(blob((55, 9), (60, 2), (68, 0), (76, 2), (81, 9), (68, 12)), "ksblc", 0.9, light=0.05)
    leg(1, 0.0)
    leg(2, 0.04)
    f.glow(68, 46, 50, 0.14)
    f.add(tufts(m, 72, 19, 15, 17, 0.08, 2), DARK, 0.9, light=-0.05, form=ball(m, 72, 20, 16))
    f.add(tufts(m, 66, 14, 8, 11, 0.10, 4), DARK, 0.9, light=0.06, cast=(1, 3, 0.2), form=ball(m, 66, 16, 9))
    for x, y, r in ((60, 72, 5), (76, 72, 5), (51, 67, 3), (85, 67, 3), (63, 62, 2.4), (73, 62, 2.4)):
        f.add(ball(x, y, r), "ksNBE", 1.0, cast=None, rim=None, light=-0.05)
        f.type(int(x - r * 0.5), int(y - r * 0.5), ("W",) if r < 3 else ("W", "T") if r < 4 else ("WT", "TC"))
    for side in (0, 1):
        p = limb([(73, 81), (78, 89), (71, 99)], [4.6, 3.6, 0.6])
        f.add(p if side else mirror(p, m), "ksNBY", 1.0, light=0.1)
    return f.picture()


def clerk():
    """The same at a desk: a green shade over the eyes, and a pencil behind where an ear would be."""
    t = spider()
    t.fill(area((46, 58), (90, 58), (97, 67), (39, 67)), "k").fill(area((48, 59), (88, 59), (94, 66), (42, 66)), "M")
    t.fill(area((50, 59), (70, 59), (64, 65), (46, 65)), "G").box(48, 57, 40, 2, "f")
    t.fill(area((88, 40), (91, 39), (99, 60), (96, 61)), "k").fill(area((89, 41), (91, 41), (97, 58), (96, 59)), "C")
    return t.type(95, 57, ["TT", ".k"])


def vuri():
    """He opens his coat: in its lining hang the lights that he took. What he sells is what is left."""
    f = Figure(128, 168)
    f.shadow(72, 162, 46, 4)
    # the snuffer that he leans on
    f.add(area((107, 66), (110, 66), (110, 166), (107, 166)), BRASS, 0.9, light=-0.12, rim=None, cast=None)
    f.add(blob((99, 64, 1), (104, 54), (108, 44), (112, 54), (118, 64, 1), (108, 67)), BRASS, 0.9, light=-0.04)
    # coat tails, the leg that he stands on, the one that he crossed over it
    f.add(blob((54, 100), (82, 100), (90, 124), (94, 146, 1), (80, 140), (68, 126), (56, 138), (48, 140, 1),
               (50, 120)), COAT, 0.5, light=-0.2)
    f.add(limb([(73, 106), (73, 130), (68, 155)], [6.4, 5, 3.4]), TROUSERS, 0.9, light=-0.08)
    f.add(blob((64, 152), (72, 152), (73, 164, 1), (58, 164, 1), (46, 163, 1), (56, 158)), SHOE, 0.8, light=0.0)
    f.add(limb([(62, 106), (61, 122), (67, 134)], [6.6, 5.6, 5]), TROUSERS, 0.9, light=0.06)
    f.add(limb([(65, 130), (76, 143), (85, 154)], [5.2, 4.2, 3.2]), TROUSERS, 0.9, light=0.04)
    f.add(blob((82, 150), (89, 151), (92, 158), (90, 166, 1), (84, 166), (80, 159)), SHOE, 0.9, light=0.06)
    f.type(83, 153, ("cFc",))
    # waistcoat and collar
    f.add(blob((54, 74), (78, 74), (77, 92), (78, 110), (66, 118, 1), (54, 110), (55, 92)), VEST, 0.7, light=0.02)
    # the open half of his coat: arm behind, lining, what hangs in it
    f.add(limb([(50, 80), (32, 86), (16, 80)], [7, 6, 5]), COAT, 0.9, light=0.06)
    f.add(blob((54, 76, 1), (40, 83), (26, 86), (12, 82, 1), (8, 100), (6, 120), (10, 146, 1), (26, 142), (42, 146),
               (54, 140, 1), (56, 118), (57, 96)), COAT, 0.5, light=0.10)
    f.add(blob((54, 82, 1), (42, 88), (28, 91), (15, 88, 1), (12, 102), (10, 120), (13, 141, 1), (26, 137), (40, 141),
               (50, 136, 1), (53, 116), (54, 98)),
          "kmne", 0.4, light=-0.3, flat=True)
    for x, y in ((18, 97), (31, 99), (43, 96), (17, 115), (30, 117), (42, 114)):
        f.type(x, y, ("  l  ", "  l  ", " lll ", "  E  ", " ECE ", " CTC ", "CTWTC", "CTWTC", " CCC "))
    f.type(8, 77, ("  TFF  ", " TFFFw ", "TFwwwc ", " FFFFw ", "TFwwwc ", " TFFFw ", "  wwcl "))
    f.add(limb([(17, 79), (21, 81)], [4.6, 5]), LINEN, 0.9, light=-0.05, rim=None)
    # the other half, and the arm on the snuffer
    f.add(blob((72, 72), (82, 73), (91, 79), (88, 94), (84, 106), (89, 124), (94, 146, 1), (83, 134), (76, 116),
               (73, 104), (73, 92), (78, 82)), COAT, 0.8, light=0.02)
    f.add(limb([(86, 82), (94, 94), (98, 104)], [6.6, 5.8, 5.4]), COAT, 0.9, light=0.02)
    f.add(limb([(98, 104), (103, 96), (106, 88)], [5.4, 4.8, 4.2]), COAT, 0.9, light=0.08)
    f.add(limb([(105, 89), (107, 85)], [4.6, 4.6]), LINEN, 0.9, light=-0.04, rim=None)
    f.type(102, 74, ("  TTT    ", " TFFFTT  ", "TFwwwwwc ", "TFFFFTwcl", "TTwwwwwcl", " FFFFTwc ", " Twwwwcl ",
                     "  wwccl  "))
    f.add(blob((56, 68), (76, 68), (79, 77), (72, 84), (66, 92, 1), (60, 84), (53, 77)), LINEN, 0.8, light=0.0)
    f.type(63, 79, (" NYN ", "NYYYN", " NNN ", " NYN ", "NY YN", "N   N"))
    for y in (98, 105):
        f.type(65, y, ("FC", "Cl"))
    # head, a little inclined; hat over one eye
    f.add(blob((52, 42), (66, 40), (79, 43), (80, 54), (77, 64), (70, 74), (64, 79), (58, 74), (52, 64), (50, 53)),
          SKIN, 0.6, light=0.0)
    f.add(blob((74, 42), (81, 43), (81, 52), (78, 60), (76, 52)), "ksSO", 0.9, light=0.0, cast=None)
    f.add(blob((77, 51), (82, 50), (83, 57), (78, 62)), SKIN, 0.8, light=0.0, cast=None)
    f.add(blob((34, 45), (48, 48), (62, 47), (78, 43), (93, 35), (80, 33), (62, 36), (46, 40)), BRASS, 0.7,
          light=-0.08, cast=(1, 4, 0.26))
    f.add(blob((47, 42, 1), (52, 28), (60, 16), (70, 7), (76, 9), (75, 20), (77, 30), (80, 38, 1), (64, 44)), BRASS,
          0.9, light=-0.14)
    f.add(area((48, 35), (77, 29), (80, 38), (64, 44), (46, 43)) & set(f.spots), VEST, 0.4, light=-0.02, cast=None,
          rim=None)
    for x, foot, tall in ((52, 38, 12), (58, 38, 17), (72, 34, 11)):  # his wares, in the band
        f.add(area((x, foot - tall), (x + 4, foot - tall), (x + 4, foot + 1), (x, foot + 1)), WAX, 0.8, light=0.02,
              cast=(2, 1, 0.25))
        f.type(x + 1, foot - tall - 2, (" s", "s "))
    for y in range(36, 56):  # one of his spiders
        f.typed[91, y] = "O"
    f.type(85, 54, (
        "  l   s   l  ",
        " l l sls l l ",
        "l  lscllsl  l",
        "l llscllsll l",
        "  l sllPs l  ",
        " l lsEPPEsl l",
        " l l sss l l ",
        "   l     l   "))
    f.type(52, 49, (
        "               ssss    ",
        "  ssss       sss   s   ",
        " ssssss      s         ",
        "            sssssss    ",
        " sssssss     WMMWws    ",
        "  WMMWw      WMMWw     ",
        "   ww    T    www      ",
        "         Tc            ",
        "         Fc            ",
        "        TFcc           ",
        "        FFcl           ",
        " s      Tccl        s  ",
        "ss        l         ss ",
        "ss   sssss ssssss   ss ",
        " sssssssss ssssssssss  ",
        "  ssss         ssss    ",
        "      l        N       ",
        "       NWWWWWWN        ",
        "        NNNNNN         ",
        "          cc           ",
        "          ss           ",
        "         ssss          ",
        "          sss          ",
        "          ss           ",
        "           s           "))
    f.trim(6)
    return f.picture()


def root():
    """What grows out of the tower: roots that hold a light they have taken."""
    f = Figure(104, 120)
    f.shadow(54, 114, 46, 5)
    for points, thick in (([(50, 60), (28, 44), (18, 22), (26, 6)], [7, 5.5, 3.6, 0.6]),
                          ([(54, 60), (76, 46), (88, 30), (82, 12)], [7, 5.5, 3.6, 0.6]),
                          ([(52, 56), (56, 34), (46, 18), (52, 3)], [7, 5, 3.2, 0.6])):
        f.add(limb(points, thick), ROOT, 0.9, light=-0.08)
    f.add(ball(52, 62, 24, 25), GLOW, 0.4, key=0, rim=None,
          tone=lambda x, y: 0.95 - math.hypot((x - 50) / 24, (y - 65) / 25) * 0.85)
    f.add(blob((50, 51), (56, 52), (59, 62), (56, 73), (50, 74), (47, 62)), HOLE, 1.0, light=-0.1, cast=None, rim=None)
    f.type(50, 57, ("F", "F", "T"))
    for points, thick in (([(36, 40), (27, 58), (30, 80), (14, 98), (5, 114)], [3, 5, 6, 5, 0.8]),
                          ([(66, 38), (77, 56), (74, 80), (90, 98), (99, 112)], [3, 5, 6, 5, 0.8]),
                          ([(60, 34), (66, 48), (64, 66), (68, 90), (72, 116)], [2, 3.4, 3.6, 6, 0.8]),
                          ([(44, 36), (40, 52), (43, 72), (36, 94), (33, 117)], [2, 3.4, 3.6, 6, 0.8]),
                          ([(34, 82), (48, 88), (60, 84), (70, 78)], [4, 5, 5, 3])):
        f.add(limb(points, thick), ROOT, 0.9, light=0.0)
    f.glow(52, 64, 46, 0.12)
    return f.picture()


DRAWINGS = {"foes/Spider": spider, "foes/Clerk": clerk, "foes/Vuri": vuri, "foes/Root": root}
