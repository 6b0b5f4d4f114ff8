"""Dereza Vuri's house: below a shop, above it what he sells the candles against."""

import math

from drawing.pixels import Pixels
from drawing.shapes import area, ball, blob, box, limb
from drawing.small import SmallThing
from picture import scatter
from places.cellar import tube
from places.inn import candle

BURNING = (("...F...", "..FTF..", "..TWT..", ".CTWTC.", "..CTC.."), ("..F....", "..FTF..", ".CTWT..", ".CTWTC.", "..CTC.."),
           ("....F..", "..FTF..", "..TWTC.", ".CTWTC.", "..CTC.."))


def wax_stick(t, x, y, wide, tall, letters="FTw"):
    light, middle, dark = letters
    t.box(x - 1, y - tall - 1, wide + 2, tall + 1, "k").box(x, y - tall, wide, tall, middle)
    t.box(x, y - tall, 1, tall, light).box(x + wide - 1, y - tall, 1, tall, dark)
    return t.box(x + wide // 2, y - tall - 3, 1, 3, "l")


def candle_shelf(kind=0):
    """64 x 96: candles by size, and the price by how dark it is."""
    t = Pixels(64, 96)
    t.box(2, 2, 60, 92, "k").box(3, 3, 58, 90, "p").box(3, 3, 58, 4, "l").box(3, 3, 58, 1, "c")
    for row in range(3):
        low = 30 + row * 29
        t.box(6, low - 23, 52, 23, "s").box(4, low, 56, 4, "l").box(4, low, 56, 1, "w").box(4, low + 3, 56, 1, "k")
        x = 8
        while x < 54:
            n = scatter(x, row, kind)
            wide, tall = 3 + int(n * 4), 8 + int(scatter(x, row, kind, 2) * 10)
            if x + wide < 57:
                wax_stick(t, x, low, wide, tall, ("FTw", "WaO", "YBN", "FTw")[int(n * 90) % 4])
            x += wide + 3
        t.type(24 + 9 * (row - 1), low - 1, ["kkkkkkkkk", "kFFkFkFFk", "kFkFFkFFk", "kkkkkkkkk"])
    return t


def till():
    """96 x 64: a counter with scales that have learned which side is his."""
    it = SmallThing(96, 64)
    it.add(box(3, 26, 90, 34), "wood", flat=2)
    for x in range(8, 90, 14):
        it.add(box(x, 32, 11, 24), "wood", flat=3, line=False).add(box(x, 32, 11, 1) | box(x, 32, 1, 24), "wood", flat=4, line=False)
    it.add(box(1, 20, 94, 8), "wood", flat=4).add(box(1, 26, 94, 2), "wood", flat=2, line=False)
    it.add(limb([(26, 20), (26, 5)], [1, 1]) | limb([(14, 7), (38, 5)], [0.9, 0.9]), "brass", 0.1)
    it.add(blob((8, 15), (14, 19), (20, 15), (14, 16)) | blob((32, 11), (38, 15), (44, 11), (38, 12)), "brass", 0.2)
    it.type(14, 8, ["l", "l", "l", "l", "l", "l"]).type(38, 6, ["l", "l", "l", "l"])
    it.add(box(62, 8, 22, 13), "brass", 0.0).type(65, 11, ["kFkFkFkFkFkFkFkFk", "", "CCCCCCCCCCCCCCCC"])
    return it.picture().shadowed(50, 60, 44, 3, "s")


def chandelier(frame=0):
    """96 x 64, over everybody's heads: nine candles, which is a joke of his."""
    t = Pixels(96, 64)
    t.box(47, 0, 2, 24, "k").box(47, 0, 1, 24, "l")
    tube(t, [(8, 38), (24, 48), (48, 51), (72, 48), (88, 38)], 2.2, 2.2, "sblcw")
    tube(t, [(48, 22), (30, 32), (24, 46)], 1.4, 1.4, "sblc")
    tube(t, [(48, 22), (66, 32), (72, 46)], 1.4, 1.4, "sblc")
    for each in range(9):
        x = 8 + each * 10
        y = 38 + 12 * (1 - ((x - 48) / 40) ** 2)
        wax_stick(t, x - 2, int(y), 4, 10)
        t.type(x - 3, int(y) - 17, BURNING[(frame + each) % 3])
    return t


def jars(t, low, row, frame=0, burns=True):
    """Four on a board, each with a label, and all but one with somebody's light."""
    for each in range(4):
        x = 8 + each * 12
        t.type(x, low - 17, JAR)
        if burns and (row + each) % 5 != 3:
            t.type(x + 3, low - 13, IN_A_JAR[(frame + each * 2 + row) % 3])


def flame_jars(frame=0):
    """64 x 64, on a wall: lights of other people."""
    t = Pixels(64, 64)
    for row, low in enumerate((30, 57)):
        t.type(12, low + 4, ["kblk", "kbk", "kk"]).type(47, low + 4, ["kblk", "kbk", "kk"])
        t.box(3, low, 58, 4, "k").box(4, low, 56, 3, "l").box(4, low, 56, 1, "w")
        jars(t, low, row, frame)
    return t


def jar_case(frame=0, burns=True):
    """64 x 96: the same in a case. Above them stand empty ones, for those to come."""
    t = Pixels(64, 96).shadowed(36, 91, 30, 4, "s")
    t.box(2, 6, 60, 86, "k").box(3, 7, 58, 84, "b").box(3, 7, 2, 84, "l").box(59, 7, 2, 84, "p")
    t.box(7, 12, 50, 75, "s").box(1, 4, 62, 6, "k").box(2, 5, 60, 4, "l").box(2, 5, 60, 1, "w").box(2, 8, 60, 1, "p")
    for row, low in enumerate((31, 59, 86)):
        if row and burns:
            t.fill({(x, y) for x, y in ball(32, low - 8, 25, 13) if 7 <= x < 57 and low - 22 < y < low}, "p")
        t.box(5, low, 54, 4, "k").box(6, low, 52, 3, "l").box(6, low, 52, 1, "w")
        jars(t, low, row, frame, row and burns)
    return t.type(24, 8, ["kkkkkkkkkkkkkkkk", "kCFkFFFkFFkFFFCk", "kkkkkkkkkkkkkkkk"])


JAR = (
    "..kkkkkkk..",
    "..kCCCCEk..",
    "..kEEEElk..",
    ".kkkkkkkkk.",
    ".kindnnnmk.",
    ".kinnnnnmk.",
    ".kinnnnnmk.",
    ".kinnnnnmk.",
    ".kinnnnnmk.",
    ".kinnnnnmk.",
    ".kdnnnnnmk.",
    ".knFFFFFmk.",
    ".knFllFFmk.",
    ".knFFFFFmk.",
    ".knnnnnmmk.",
    ".kkkkkkkkk.",
)
IN_A_JAR = ((".EC.E.", "EECTEE", "ECTTCE", "ECWWCE", "ECTFCE", "EECCEE", "lEEEEl"),
            ("E.CE..", "EETCEE", "ECTTCE", "ECFWCE", "ECTTCE", "EECCEE", "lEEEEl"),
            (".E.CE.", "EEECTE", "EECTCE", "ECWFCE", "ECTTCE", "EECCEE", "lEEEEl"))


def cocoon(frame=0):
    """32 x 96: a street lamp, wrapped for later."""
    t = Pixels(32, 96)
    t.box(16, 0, 1, 30, "O")
    for y in range(26, 84):
        half = 11 * math.sin(math.pi * min(1, (y - 24) / 62)) ** 0.7
        for x in range(int(16 - half), int(16 + half) + 1):
            far = math.hypot((x - 16) / 8, (y - 52) / (14 + frame % 3))
            band = (y + (x - 16) ** 2 // 24) % 7 < 2
            t.put(x, y, "a" if band and x < 20 else "O" if band else "T" if far < 0.5 else "C" if far < 0.8 else "E" if far < 1.1 else "S")
    return t.outlined()


def great_web():
    """128 x 96, in a corner or between beams."""
    t = Pixels(128, 96)
    middle, high = 66, 46
    for spoke in range(11):
        angle = math.tau * spoke / 11 + 0.2
        for far in range(74):
            t.put(middle + far * math.cos(angle), high + far * 0.72 * math.sin(angle), "O" if far % 4 else "a")
    for hoop in range(1, 8):
        for step in range(900):
            angle = math.tau * step / 900 + 0.2
            sag = 1 - 0.12 * abs(math.sin((angle - 0.2) * 5.5))
            t.put(middle + hoop * 9 * sag * math.cos(angle), high + hoop * 6.5 * sag * math.sin(angle), "S" if step % 9 else "O")
    return t


def curtain():
    """64 x 96: red, heavy, and it breathes."""
    t = Pixels(64, 96)
    for y in range(8, 94):
        for x in range(4, 60):
            fold = math.sin((x + 3 * math.sin(y / 17)) / 3.1)
            t.put(x, y, "k" if y > 92 else "N" if fold < -0.35 else "B" if fold < 0.6 else "Y" if x < 36 else "B")
    t.box(0, 4, 64, 5, "l").box(0, 4, 64, 1, "w").box(0, 8, 64, 1, "k")
    for x in range(6, 60, 9):
        t.type(x, 5, ["CC", "EE", "CC", "EE"])
    return t.box(4, 88, 56, 3, "C").box(4, 90, 56, 1, "E")


def coat_stand():
    """32 x 64: his other coat. It is warm in there."""
    it = SmallThing(32, 64)
    it.add(box(15, 4, 3, 56), "wood", 0.05).add(limb([(10, 61), (16, 56), (23, 61)], [1, 1]), "wood")
    it.add(blob((8, 14), (16, 9), (25, 14), (28, 48), (17, 52), (5, 48)), "violet", 0.0)
    it.add(area((15, 14), (18, 14), (20, 49), (13, 49)), "flame", flat=3)
    return it.type(15, 24, ["F", "W", "F", "", "", "F", "W", "F"]).picture().shadowed(17, 60, 12, 3, "s")


def moulds():
    """64 x 48: where tallow learns what it is going to be."""
    it = SmallThing(64, 48)
    it.add(box(6, 26, 4, 17) | box(54, 26, 4, 17), "wood").add(box(2, 19, 60, 9), "wood", flat=3)
    it.add(box(8, 8, 48, 13), "iron", 0.05)
    for each in range(6):
        it.add(ball(13 + each * 7.6, 10, 2.8, 1.8), "tallow", flat=3, line=False)
    return it.picture().shadowed(33, 43, 29, 3, "s")


def candle_ring(frame=0):
    """64 x 64, on the floor: who stands in it is expected."""
    t = Pixels(64, 64)
    for each in range(9):
        angle = math.tau * each / 9 - 1.3
        t.lay(candle(5 + each % 3, frame + each), 24 + 25 * math.cos(angle), 8 + 17 * math.sin(angle))
    return t


def window_to_tower():
    """64 x 96: tall panes, and in them what he feeds."""
    t = Pixels(64, 96)
    t.box(4, 4, 56, 88, "k").box(6, 6, 52, 84, "l").box(6, 6, 52, 1, "w").box(9, 9, 46, 78, "m")
    for y in range(9, 87):
        for x in range(9, 55):
            is_tower = abs(x - 33) < 6 + (y > 22) * -2 + (y > 60) * 1.5 and y > 14
            t.put(x, y, "k" if is_tower else "n" if y < 40 else "P" if y < 66 else "H")
    t.box(30, 17, 7, 4, "B").box(31, 18, 5, 2, "Y")
    for x, y in ((13, 16), (48, 21), (19, 30), (50, 40), (14, 47)):
        t.put(x, y, "o")
    t.box(31, 9, 2, 78, "b")
    for y in (32, 58):
        t.box(9, y, 46, 2, "b")
    return t.box(2, 90, 60, 4, "l").box(2, 90, 60, 1, "c")
