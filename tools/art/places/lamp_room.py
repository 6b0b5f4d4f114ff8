"""The room below the great lamp. Vyra has kept the lamps from here, and left everything ready for the next evening."""

import math

from drawing.clusters import BESIDE
from drawing.pixels import Pixels, grade
from drawing.shapes import area, ball, blob, box, limb
from drawing.small import SmallThing
from drawing.tilesheet import TileSheet
from places.cellar import tube
from places.inn import bare_table

FLICKER = range(3)


def winding_stairs():
    """96 x 128: iron steps round a pole, up through the ceiling. What comes down them tonight is red wax."""
    t, count = Pixels(96, 128), 15

    def at(step, far, aside=0.0):
        angle = math.pi / 2 - step * 0.56 + aside
        return 48 + far * math.cos(angle), 110 - step * 8.6 + far * 0.32 * math.sin(angle)

    def is_behind(step):
        return math.cos(step * 0.56) < 0

    def tread(step):
        top = area(*(at(step, *corner) for corner in ((4, -0.9), (39, -0.31), (41, 0), (39, 0.31), (4, 0.9))))
        edge = {(x, y + down) for x, y in top for down in range(1, 5)} - top
        t.fill({(x + dx, y + dy) for x, y in top | edge for dx, dy in BESIDE}, "k").fill(edge, "m")
        t.fill({(x, y) for x, y in edge if (x, y - 1) in top}, "S").fill(top, "S" if is_behind(step) else "O")
        t.fill({(x, y) for x, y in top if (x, y - 1) not in top}, "O" if is_behind(step) else "a")
        for far in (17, 25, 33):  # holes, for the grip
            x, y = at(step, far)
            t.box(x - 1, y, 3, 1, "m")

    def rail(first, last):
        """From step to step, with a bar on each."""
        for step in range(first, last + 1):
            x, y = at(step, 38)
            t.box(x - 1, y - 25, 3, 25, "k").box(x, y - 25, 1, 25, "a" if x < 48 else "O")
        line = [(x, y - 26) for x, y in (at(part / 6, 38) for part in range(first * 6, last * 6 + 1))]
        t.fill(limb(line, [1.7, 1.7]), "k").fill(limb(line, [0.7, 0.7]), "a")

    for step in filter(is_behind, range(count)):
        tread(step)
    t.box(44, 0, 8, 106, "k").box(45, 0, 6, 105, "S").box(45, 0, 2, 105, "a").box(50, 0, 1, 105, "m")
    tube(t, [(49, -6), (47, 30), (49, 62)], 2.6, 1.6, "PNBBY")
    tube(t, [(49, 60), (49, 64)], 2.2, 2.8, "PNBYA")
    for step in (step for step in range(count) if not is_behind(step)):
        tread(step)
    for step, aside, long in ((13, 0.2, 9), (12, -0.1, 13), (12, 0.25, 6), (11, 0.1, 20), (10, -0.2, 8), (9, 0.0, 15)):
        x, y = at(step, 38, aside)
        tube(t, [(x, y + 1), (x, y + 4 + long)], 1.7, 1.3, "PNBBY")
        tube(t, [(x, y + 4 + long), (x, y + 5 + long)], 1.8, 2.0, "PNBYA")
    rail(1, 4)
    rail(8, 13)
    return t.shadowed(52, 114, 34, 7, "s")


ROAD = ((10, 48), (18, 44), (15, 36), (24, 33), (33, 37), (41, 31), (34, 25), (38, 18), (47, 21), (51, 14))


def road_chart(frame=0):
    """64 x 64: the Tallow Road, with a bead of glass for each lamp. Those that burn are warm. The last one isn't."""
    t = Pixels(64, 64)
    t.box(2, 4, 60, 56, "k").box(3, 5, 58, 54, "b").box(3, 5, 58, 1, "c").box(3, 5, 1, 54, "l").box(3, 58, 58, 1, "p")
    t.box(6, 8, 52, 48, "s").box(7, 9, 50, 46, "c")
    t.fill(blob((9, 12), (32, 10), (54, 12), (54, 51), (30, 53), (9, 51)), "w")
    t.fill(blob((20, 20), (44, 14), (48, 30), (36, 42), (18, 44), (14, 30)), "T")
    for x, y in ((11, 20), (17, 14), (24, 20), (46, 42), (51, 35), (40, 46), (29, 45), (26, 26)):  # woods and hills
        t.type(x, y, ["..f..", ".fMf.", "fffff", "..l.."] if (x + y) % 3 else [".ll..", "lccl."])
    t.fill(limb(ROAD, [1.5, 1.5]), "l")
    t.type(8, 51, ["..N...B.", ".NNN.BBB", ".OkO.OkO"]).type(52, 8, [".N.", "NNN", "mSm", "mSm", "mSm", "mSm"])
    for number, (x, y) in enumerate(ROAD):
        glass = [".EE.", "ETFE", "ETTE", ".EE."] if (number + frame) % 3 else [".CC.", "CFWC", "CTFC", ".CC."]
        t.type(x - 2, y - 2, glass if number < len(ROAD) - 1 else [".kk.", "kdnk", "knnk", ".kk."])
    return t


def coats():
    """64 x 64: one for fog, one for snow, one for both, and a hook."""
    it = SmallThing(64)
    for x, material, low in ((1, "blue", 52), (14, "straw", 48), (27, "green", 54)):
        it.add(blob((x + 3, 13), (x + 8, 10), (x + 13, 13), (x + 15, 30), (x + 14, low, 1), (x + 1, low, 1), (x, 28)),
               material, 0.0)
        it.add(limb([(x + 8, 15), (x + 8, low - 2)], [0.5, 0.5]), material, flat=1, line=False)
        for shoulder, hand in ((2, 1), (14, 15)):
            it.add(limb([(x + shoulder, 17), (x + hand, 34)], [1.6, 2.0]), material, 0.1)
    it.add(box(1, 6, 55, 4), "wood", flat=3).add(box(1, 6, 55, 1), "wood", flat=4, line=False)
    for x in (9, 22, 35, 48):
        it.type(x, 7, ["CF", "Ek", "CE"])
    return it.picture()


def workbench(frame=0):
    """96 x 96: glasses, tins and wicks above, a lamp in pieces below. In one of the jars something hums."""
    t = Pixels(96, 96).shadowed(50, 90, 46, 4, "s")
    t.box(2, 4, 92, 86, "k").box(3, 5, 90, 52, "p").box(3, 5, 3, 52, "l").box(90, 5, 3, 52, "b").box(3, 5, 90, 3, "l")
    t.box(3, 5, 90, 1, "w").box(6, 10, 84, 47, "s").box(4, 29, 88, 3, "l").box(4, 29, 88, 1, "w").box(4, 32, 88, 1, "k")
    for x in (8, 17, 26, 35):
        t.type(x, 13, CHIMNEY)
    for x, y in ((46, 20), (55, 20), (65, 24), (73, 24), (81, 24), (69, 19), (77, 19)):
        t.type(x, y, TIN if y == 20 else WICK)
    for number, x in enumerate((8, 20, 32, 44)):
        t.type(x, 42, JAR)
        if number == 2:
            t.type(x + 1, 46, HUM[frame])
    t.box(0, 55, 96, 8, "k").box(1, 56, 94, 6, "c").box(1, 56, 94, 1, "w").box(1, 61, 94, 1, "b")
    t.box(3, 63, 90, 27, "b").box(3, 63, 90, 1, "p")
    for x in (6, 36, 66):
        t.box(x, 67, 25, 20, "k").box(x + 1, 68, 23, 18, "l").box(x + 1, 68, 23, 1, "c").box(x + 1, 85, 23, 1, "p")
        t.box(x + 10, 75, 5, 2, "C").box(x + 10, 77, 5, 1, "p")
    return t.box(2, 88, 92, 2, "k").type(60, 38, LANTERN).type(80, 53, RAG)


def great_lens(frame=0):
    """64 x 96: what the great lamp looked through, before there was a better one. It still turns to who comes in."""
    it = SmallThing(64, 96)
    it.add(area((18, 88), (27, 70), (37, 70), (46, 88)), "wood", 0.05).add(box(10, 86, 44, 5), "wood", flat=3)
    it.add(limb([(8, 44), (10, 64), (32, 74), (54, 64), (56, 44)], [2, 2.2, 3, 2.2, 2]), "brass", 0.05)
    it.add(ball(32, 42, 25, 29), "brass", 0.1)
    t = it.picture().shadowed(34, 90, 26, 3, "s")
    for x, y in ball(32, 42, 22, 26):
        far = math.hypot((x + 0.5 - 32) / 22, (y + 0.5 - 42) / 26)
        ring, within = int(far * 5.5), far * 5.5 % 1
        light = 0.62 - (x - 32) / 60 - (y - 42) / 70 + (within - 0.5) * 0.5
        letter = grade(light, ((0.22, "n"), (0.50, "e"), (0.76, "d"), (1.0, "i")), "o")
        t.put(x, y, "m" if ring and within < 0.13 else letter)
    for x, y, rows in ((24, 24, ["..FFF", ".FF..", "FF", "F"]), (39, 56, ["..C", ".CT", "CTC", "EC"]),
                       (28 + frame, 39, [".EE.", "ECTE", "CTFC", "CTTC", ".CC."])):
        t.type(x, y, rows)
    return t.type(6, 40, ["CFC", "FTE", "CEl"]).type(55, 40, ["CFC", "FTE", "CEl"])


def lanterns(frame=0):
    """64 x 48: cleaned, filled, and set out for tonight. One has been tried."""
    it = SmallThing(64, 48)
    it.add(box(4, 24, 54, 17), "wood", flat=2).add(box(2, 20, 58, 6), "wood", flat=3)
    it.add(box(2, 20, 58, 1), "wood", flat=4, line=False).add(box(7, 30, 48, 2), "wood", flat=1, line=False)
    t = it.picture().shadowed(33, 42, 30, 3, "s")
    for x, y in ((3, 5), (22, 7), (42, 5)):
        t.type(x, y, LANTERN)
    return t.type(26, 13, (["TFkkFT", "FFkkFF", "FWkkWF", "FWkkWF", "TFWWFT", "CTWWTC", "ECFFCE"],
                           ["FFkkFF", "FWkkFF", "FWkkWF", "TFkkWF", "TFWWFT", "CTFWTC", "ECTFCE"])[frame % 2])


def lectern(frame=0):
    """32 x 64: a book, open at the last evening, and a lamp to write by."""
    it = SmallThing(32, 64)
    it.add(area((12, 34), (20, 34), (21, 56), (11, 56)), "wood", 0.05).add(box(6, 55, 20, 5), "wood", flat=3)
    it.add(area((4, 22), (28, 22), (31, 36), (1, 36)), "wood", flat=3).add(box(1, 35, 30, 3), "wood", flat=2)
    it.add(area((6, 21), (16, 23), (26, 21), (29, 33), (16, 35), (3, 33)), "paper", flat=3)
    it.add(box(15, 23, 1, 12), "paper", flat=1, line=False)
    for y in (25, 27, 29, 31):
        it.type(7 - (y > 28), y, ["l" * (6 if y != 29 else 4)]).type(18, y, ["l" * (7 if y < 29 else 0)])
    t = it.picture().shadowed(17, 59, 13, 3, "s")
    t.type(23, 8, (["..F..", ".CTC."], [".F...", ".CTC."], ["..F..", ".CFC."])[frame])
    return t.type(23, 10, ["kTWTk", "kFWFk", "kTFTk", ".kkk.", "kCTEk", "kEEbk", ".kCk.", ".kCk.", ".kEk.", ".kEk.",
                           "kCCEk", "kkkkk"])


def tea_table(frame=0):
    """Two cups. The pot is still warm."""
    t = bare_table()
    t.type(26, 15, POT).type(14, 23, CUP).type(43, 24, CUP)
    for x, y in ((17, 16), (46, 17), (41, 8)):
        t.type(x, y, STEAM[(frame + x) % 3])
    return t


CHIMNEY = ("..kkk..", "..kik..", "..kik..", "..kik..", ".kiidk.", "kiiddnk", "kiodnnk", "kiodnnk", "kiiddnk",
           ".kidnk.", ".kidnk.", "..kkk..", ".kCTEk.", ".kkkkk.", "kClllbk", "kkkkkkk")
TIN = ("..kk...", "..kCk..", ".kkkkk.", "kCCCEEk", "kCFCEEk", "kNNNNNk", "kNFFNNk", "kCCCEEk", "kkkkkkk")
WICK = ("kkkkkk", "kFwwck", "kWFwck", "kFwwck", "kkkkkk")
JAR = (".kkkkkkkk.", ".klllllbk.", ".kkkkkkkk.", "kniinnnnmk", "kiidnnnnmk", "kidnnnnnmk", "kidnnnnnmk", "knFFFFFnmk",
       "knFllFFnmk", "knFFFFFnmk", "knnnnnnmmk", "kkkkkkkkkk")
HUM = (("...C.", ".CTC.", "..C.."), ("..C..", ".CTC.", ".C..."), (".....", ".CTC.", "..C.."))
LANTERN = (
    ".......kk.......",
    "......kaSk......",
    "....kkkkkkkk....",
    "...kaOOOSSSmk...",
    "..kaOOOSSSSSmk..",
    "..kkkkkkkkkkkk..",
    "...kiidkkdnnk...",
    "...kidnkkdnnk...",
    "...kidnkkdnnk...",
    "...kidnkkdnnk...",
    "...kidCkkCdnk...",
    "...kidkCCkdnk...",
    "..kkkkkCCkkkkk..",
    "..kaOOOOSSSSmk..",
    "..kaOOOOSSSSmk..",
    "..kkkkkkkkkkkk..",
)
RAG = ("..kkkk....", ".kWaaOk...", "kWBBBBOOk.", "kaaaaaOSOk", "kkkkkkkkkk")
POT = ("......kk.......", ".....kCEk......", "....kkkkkk.....", "...kiiddnnk.kk.", "k.kioiddnnnkkdk",
       "kkkioidddnnnk.k", "kidkiidddnnnk.k", ".kikidddnnnnkk.", "..kkidddnnnmk..", "...kkkkkkkkk...")
CUP = ("kkkkkkk..", "kEcccEkkk", "kWWWaOk.k", "kWWaaOkkk", ".kWaOk...", "kkkkkkkk.")
STEAM = (("a..", ".a.", ".a.", "a.."), (".a.", "a..", "a..", ".a."), (".a.", "..a", ".a.", "a.."))


def lamp_room():
    sheet = TileSheet("LampRoom", 768)
    sheet.thing("WindingStairs", winding_stairs(), 4, door=1)
    sheet.thing("Workbench", [workbench(frame) for frame in FLICKER], 2)
    sheet.thing("RoadChart", [road_chart(frame) for frame in FLICKER], 2)
    sheet.thing("Coats", coats(), 2)
    sheet.thing("GreatLens", [great_lens(frame) for frame in FLICKER], 2)
    sheet.thing("Lectern", [lectern(frame) for frame in FLICKER])
    sheet.thing("TeaTable", [tea_table(frame) for frame in FLICKER])
    sheet.thing("Lanterns", [lanterns(frame) for frame in FLICKER])
    return sheet


DRAWINGS = {"tiles/LampRoom": lamp_room}
