"""What stands on a fair that nobody dares to leave: stalls, a wheel that is not quite honest, tents and wagons."""

import math

from drawing.pixels import Pixels
from drawing.shapes import area, ball, blob, box, limb, ring
from drawing.small import SmallThing
from picture import scatter
from places.cellar import tube
from places.inn import candle, flames

WARES = (
    ("...F....", "...T..F.", "F..WW.T.", "T..WW.WW", "WW.Ww.WW", "WW.Ww.Ww", "Ww.Ww.Ww"),  # candles
    ("...M....", "..BYB...", "..BBN.M.", ".MBNNBYB", "BYBBYBBN", "BBBNBBNN", ".NNBNNN."),  # apples in sugar
    (".WWWWW..", "WWFFFWw.", "WkFFkFw.", "WFFFFFw.", "WFBBFww.", ".WFFww..", "..www..."),  # masks
    ("..kk....", ".kCCk.kk", "kCFFCkCC", "kTWWTkFF", "kTWWTkWW", "kCFFCkFF", ".kCCk.kk"),  # lanterns
    ("..llll..", ".lccccl.", "lcTccTcb", "lccccccb", ".bbbbbb.", "..llcl..", ".lcTccb."),  # pies
)
LANTERN = (".k.", "kSk", "TFC", "FWT", "FWT", "CTC", "kSk")


def stall(colors="BNFw", goods=0):
    """96 x 96: a striped roof on two poles, a lantern, a counter with what is sold."""
    t = Pixels(96, 96)
    t.box(10, 30, 76, 40, "p").box(10, 30, 76, 5, "s")
    for x in range(10, 86, 10):
        t.box(x, 34, 1, 30, "s")
    t.type(46, 36, LANTERN)
    t.box(4, 62, 88, 5, "c").box(4, 62, 88, 1, "w").box(4, 66, 88, 1, "p")
    for x in range(4, 92):
        v = (x - 4) % 11
        t.box(x, 67, 1, 22, "p" if v == 10 else "l" if v == 0 else "b")
    t.box(4, 87, 88, 2, "p").box(4, 89, 88, 1, "k").box(4, 72, 88, 1, "p")
    for each in range(8):
        t.type(9 + each * 10, 57 + each % 2, WARES[(goods + each // 4) % len(WARES)])
    for x in (3, 89):
        t.box(x, 24, 4, 66, "b").box(x, 24, 1, 66, "c").box(x + 3, 24, 1, 66, "p")
    awning(t, 48, 6, 37, colors)
    return t.outlined().shadowed(50, 89, 45, 6, "m")


def awning(t, middle, top, half, colors, stripes=9):
    """Stripes that hang down in bows. The colours: light and dark of one stripe, then of the other."""
    light, dark, pale, grey = colors
    for y in range(top, top + 32):
        wide = half + (y - top) * 0.42 if y < top + 22 else half + 9.5
        for x in range(t.width):
            u = (x + 0.5 - middle) / wide
            if abs(u) >= 1:
                continue
            stripe, q = int((u + 1) * stripes / 2), (u + 1) * stripes / 2 % 1
            if y > top + 30.5 - 5 * (2 * q - 1) ** 2:
                continue
            is_odd, is_shady = stripe % 2, y > top + 22
            letter = (grey if is_shady else pale) if is_odd else (dark if is_shady else light)
            if y == top + 22:
                letter = "w" if is_odd else "N" if light == "B" else "n"
            t.put(x, y, letter)


def wheel(turn=0.0):
    """128 x 144: the roulette. One field in sixteen wins."""
    t = Pixels(128, 144)
    t.box(8, 118, 112, 14, "b").box(8, 118, 112, 1, "w").box(8, 119, 112, 5, "l")
    t.box(8, 124, 112, 1, "p").box(8, 131, 112, 2, "k")
    for x in range(14, 120, 15):
        t.box(x, 125, 1, 6, "p")
    tube(t, [(64, 58), (42, 92), (28, 122)], 3.6, 3.6, "pblc")
    tube(t, [(64, 58), (86, 92), (100, 122)], 3.6, 3.6, "pbbl")
    tube(t, [(40, 104), (88, 104)], 2.4, 2.4, "pblc")
    disc(t, 64, 58, 1.0, turn)
    t.type(60, 3, ["kkkkkkkkk", "kWFFFFTCk", ".kWFFTCk.", "..kFTCk..", "..kTCk...", "...kCk...", "....k...."])
    for x in (12, 110):
        t.type(x, 113, ["..F..", ".CWT.", ".CWT.", "kkkkk", ".kSk."])
    return t.shadowed(66, 134, 58, 8, "m")


def thread():
    """64 x 64: what runs from the wheel's axle to somebody's boot."""
    t = Pixels(64, 64)
    for y in range(52):
        if (y + 2) % 4:
            t.put(y * 0.95, y + 2, "i")
    return t


def disc(t, middle, high, size, turn=0.0):
    """The wheel itself; `turn` counts fields."""

    def rule(x, y):
        dx, dy = (x + 0.5 - middle) / size, (y + 0.5 - high) / size
        far = math.hypot(dx, dy)
        if far > 49:
            return None
        angle = (math.atan2(dy, dx) / math.tau * 16 + 16.35 - turn) % 16
        field, q = int(angle), angle % 1
        if far > 47.8 or 40 < far < 41:
            return "k"
        if far > 41:
            return "w" if dx + dy < -30 else "c" if dx + dy < 34 else "l"
        if far < 8:
            return "k" if far > 7 else "F" if dx + dy < -4 else "C" if dx + dy < 4 else "E"
        if far < 13:
            return "E" if far > 12 or dx + dy > 4 else "C"
        if q * far < 2.16:
            return "C" if dx + dy < 0 else "E"
        if field == 12:
            return "T" if far > 24 else "w"
        return ("B" if dx + dy < 20 else "N") if field % 2 else ("n" if dx + dy < 20 else "m")

    t.each(rule)
    for field in range(16):
        angle = (field - 0.35 + turn) / 16 * math.tau
        x, y = middle + 44.2 * size * math.cos(angle), high + 44.2 * size * math.sin(angle)
        t.type(round(x - 1), round(y - 1), ["WF", "FC"])
        angle += math.tau / 32
        if field != 12:
            x, y = middle + 32 * size * math.cos(angle), high + 32 * size * math.sin(angle)
            t.type(round(x - 1), round(y - 1), ["w.", "ww"] if field % 3 else [".a", "aa"])


def tent(colors="BNFw"):
    """192 x 160: where one sleeps. The way in is in the middle."""
    t = Pixels(192, 160)
    light, dark, pale, grey = colors
    for y in range(14, 154):
        half = 12 + (y - 14) * 0.98 if y < 86 else 83 + (y - 86) * 0.08
        for x in range(192):
            u = (x + 0.5 - 96) / half
            if abs(u) >= 1:
                continue
            # Seams run from the top down, then straight to the ground.
            stripe, q = int((u + 1) * 6.5), (u + 1) * 6.5 % 1
            is_side = y > 90 + 4 * math.sin(q * math.pi)
            is_dark = u > 0.42 or is_side and u > -0.1
            letter = (grey if is_dark else pale) if stripe % 2 else (dark if is_dark else light)
            if q < 0.05 and y > 40:
                letter = "N" if light == "B" else "n"
            t.put(x, y, letter)
    for x in range(14, 178):  # the bows of the eave
        q = (x - 14) % 16 / 16
        low = 92 + 9 * math.sin(q * math.pi)
        for y in range(84, int(low)):
            t.put(x, y, ("C" if y < 87 else "E") if (x - 14) // 16 % 2 else ("T" if y < 87 else "c"))
        t.put(x, int(low), "k")
    for y in range(98, 154):  # two flaps, tied back, and warm light between them
        open_half = 13 + max(0, y - 126) * 0.16 - 9 * math.sin(min(1, (y - 98) / 28) * math.pi) * 0.3
        for x in range(96 - 22, 96 + 22):
            far = abs(x + 0.5 - 96)
            if far < open_half:
                t.put(x, y, "E" if y < 104 else "C" if far > 9 or y < 112 else "T" if y < 142 else "w")
            elif far < 22:
                t.put(x, y, dark if far < open_half + 2 else light if x < 96 else dark)
    t.type(84, 128, ["CC", "EE"]).type(107, 128, ["CC", "EE"])
    t.box(94, 0, 3, 18, "b").box(94, 0, 1, 18, "l")
    t.type(97, 1, ["BBBBB....", "BBBBBBBB.", "BFBBBNNNN", "BBBNNN...", "NN......."])
    t.outlined()
    for x, y in ((20, 154), (172, 154)):
        t.type(x - 4, y - 6, ["..kk..", ".klbk.", ".klbk.", "..bk.."])
    return t.shadowed(98, 153, 84, 6, "m")


def strength_tower(has_weight=True):
    """64 x 192: a bell at the top, and a weight that hardly anybody has seen up there."""
    t = Pixels(64, 192)
    t.box(24, 18, 16, 150, "b").box(24, 18, 2, 150, "c").box(26, 18, 2, 150, "l").box(38, 18, 2, 150, "p")
    t.box(30, 22, 4, 142, "k").box(31, 22, 1, 142, "S")
    for step in range(9):
        y = 30 + step * 15
        letter = "BBCCCGGGG"[step]
        t.box(27, y, 3, 8, letter).box(34, y, 3, 8, letter)
        t.box(26, y + 11, 12, 1, "p")
    t.type(22, 2, ["........kkk.........", ".......kTFCk........", "......kTFFCEk.......", ".....kTFFCCEEk......",
                   ".....kTFFCCEEk......", ".....kTFFCCEEk......", "....kTFFFCCCEEk.....", "...kTTFFCCCCEEEk....",
                   "...kkkkkkkkkkkkk....", "........kCk........."])
    if has_weight:
        t.box(27, 158, 10, 5, "k").box(28, 159, 8, 3, "B").box(28, 159, 8, 1, "Y")
    t.box(10, 168, 44, 16, "b").box(10, 168, 44, 2, "c").box(10, 170, 44, 3, "l").box(10, 183, 44, 2, "k")
    for x in range(16, 54, 9):
        t.box(x, 174, 1, 9, "p")
    t.fill(ball(32, 170, 11, 4), "S").fill(ball(32, 169, 10, 3), "O").fill(ball(30, 168, 4, 1.4), "a")
    return t.outlined().shadowed(34, 186, 26, 4, "m")


def wagon():
    """128 x 128: a house that comes along. Somebody is at home."""
    t = Pixels(128, 128)
    for y in range(22, 92):
        half = 47 + (91 - y) * 0.05
        for x in range(int(64 - half), int(64 + half)):
            v = (x - 17) % 9
            t.put(x, y, "f" if v == 8 or y > 88 else "G" if v == 0 else "M")
    t.box(15, 52, 98, 3, "c").box(15, 55, 98, 1, "p").box(16, 88, 96, 4, "C").box(16, 91, 96, 2, "l")
    for x in range(6, 122):  # a bowed roof
        u = (x + 0.5 - 64) / 58
        top = 8 + 13 * u * u
        for y in range(int(top), int(top) + 14):
            t.put(x, y, "Y" if y < top + 2 else "B" if y < top + 9 else "N" if y < top + 12 else "C")
    for x in (24, 82):
        t.box(x, 32, 22, 19, "c").box(x + 2, 34, 18, 15, "C").box(x + 3, 35, 16, 11, "T").box(x + 5, 37, 10, 7, "F")
        t.box(x + 10, 34, 1, 15, "b").box(x + 2, 41, 18, 1, "b").box(x - 2, 50, 26, 2, "l")
        t.type(x, 48, ["GRGYGGRGMGYGRGGYGRGMGR"])
    t.box(52, 34, 25, 55, "b").box(54, 36, 21, 53, "B").box(54, 36, 2, 53, "Y").box(73, 36, 2, 53, "N")
    t.box(58, 40, 13, 14, "k").box(59, 41, 11, 12, "T").box(61, 43, 7, 7, "F").box(64, 40, 1, 14, "k")
    t.type(70, 66, ["CT", "EC"])
    t.box(50, 92, 29, 4, "l").box(50, 96, 29, 1, "p").box(46, 104, 37, 4, "l").box(46, 108, 37, 2, "p")
    t.outlined()
    wheels = Pixels(128, 128)
    for x in (28, 100):
        wheels.fill(ring(x, 98, 17, 12.5), "l").fill(ring(x, 98, 17, 15.6), "k").fill(ring(x, 98, 12.5, 11.4), "k")
        for spoke in range(6):
            angle = spoke * math.pi / 6 + 0.2
            dx, dy = 11 * math.cos(angle), 11 * math.sin(angle)
            wheels.fill(limb([(x - dx, 98 - dy), (x + dx, 98 + dy)], [1, 1]), "c" if spoke < 3 else "b")
        wheels.fill(ball(x, 98, 4), "k").fill(ball(x, 98, 3), "C")
    return t.lay(wheels).shadowed(66, 114, 56, 6, "m")


def brazier(frame=0):
    """32 x 64: chestnuts, and hands held out for them."""
    it = SmallThing(32, 64)
    it.add(limb([(10, 50), (7, 60)], [1.2, 1]) | limb([(22, 50), (25, 60)], [1.2, 1]), "iron")
    it.add(blob((5, 38, 1), (27, 38, 1), (24, 48), (16, 52), (8, 48)), "iron", 0.05)
    picture = it.picture()
    flames(picture, 39, ((11, 9, 4), (17, 14, 5), (22, 9, 4)), frame)
    picture.type(8, 37, ["bplbkplbpbklbpl", ".kbpkkbpkkbpkk."])
    return picture.shadowed(17, 60, 12, 3, "m")


def bench():
    it = SmallThing(64, 32)
    it.add(box(8, 18, 4, 10) | box(52, 18, 4, 10), "wood")
    it.add(area((3, 12), (61, 12), (61, 18), (3, 18)), "wood", flat=3).add(box(3, 12, 58, 1), "wood", flat=4, line=False)
    return it.picture().shadowed(33, 27, 29, 3, "m")


def straw():
    """A bale, to sit on or to crash into."""
    it = SmallThing(32)
    it.add(box(3, 9, 26, 18), "straw", flat=2).add(box(3, 9, 26, 6), "straw", flat=4, line=False)
    for each in range(20):
        x, y = 4 + int(22 * scatter(each, 1)), 10 + int(14 * scatter(each, 2))
        it.type(x, y, ["T.", ".w"] if each % 2 else ["bl", "l."])
    it.add(box(10, 9, 2, 18) | box(21, 9, 2, 18), "leather", flat=2, line=False)
    return it.picture().shadowed(17, 27, 15, 3, "m")


def toll_house():
    """96 x 128: one window, one shelf, and a lamp that is the only one for a mile."""
    t = Pixels(96, 128)
    for y in range(46, 118):
        for x in range(14, 82):
            v = (y - 46) % 9
            t.put(x, y, "p" if v == 8 or x in (14, 81) else "c" if v == 0 and scatter(y // 9, 2) > 0.4 else "l")
    for y in range(12, 52):
        half = 10 + (y - 12) * 0.86
        for x in range(96):
            far = half - abs(x + 0.5 - 48)
            if far > 0:
                v = y % 8
                t.put(x, y, "k" if v == 7 and x % 8 == 0 else "H" if v == 7 or x > 54 else "R" if v == 0 and x < 40 else "H")
    t.box(4, 50, 88, 4, "l").box(4, 50, 88, 1, "c").box(4, 53, 88, 2, "k")
    t.box(24, 62, 48, 26, "k").box(26, 64, 44, 22, "E").box(28, 66, 40, 18, "C").box(33, 69, 28, 12, "T")
    t.box(20, 88, 56, 4, "c").box(20, 88, 56, 1, "w").box(20, 92, 56, 2, "p")
    t.lay(candle(7), 26, 57)
    t.type(50, 82, ["..kkkk..", ".kWWWWk.", "kWkWkWWk", "kWWWWWWk"])  # the ledger
    for row in range(2):  # everybody who has come through, in fives
        for five in range(5):
            t.type(22 + five * 11, 98 + row * 8, ["w.w.w.w.", "w.w.wwww", "wwwww.w.", "w.w.w.w."])
    return t.outlined().shadowed(50, 117, 38, 5, "f")


def toll_bar():
    """128 x 32: red and white, and shut since nobody came to open it."""
    t = Pixels(128, 32)
    for x in range(6, 124):
        is_red = (x + 3) // 12 % 2
        t.box(x, 10, 1, 7, "B" if is_red else "W").put(x, 16, "N" if is_red else "w")
        t.put(x, 10, "Y" if is_red else "F")
    t.box(2, 6, 9, 22, "l").box(2, 6, 2, 22, "c").box(9, 6, 2, 22, "p")
    t.box(118, 8, 7, 20, "l").box(118, 8, 2, 20, "c").box(123, 8, 2, 20, "p")
    return t.outlined().shadowed(64, 28, 60, 2, "f")


def telescope():
    """Two gold for a look. Somebody has left the cap on."""
    it = SmallThing(32, 64)
    it.add(limb([(16, 40), (8, 60)], [1.4, 1]) | limb([(16, 40), (24, 60)], [1.4, 1]) | limb([(16, 40), (16, 61)], [1.4,
           1]), "wood", 0.05)
    it.add(limb([(6, 24), (26, 38)], [4.4, 3]), "brass", 0.1).add(limb([(3, 22), (6, 24)], [5, 5]), "brass", -0.1)
    return it.picture().shadowed(17, 60, 11, 3, "f")


def ramp():
    """96 x 64: boards that lead up, and then nowhere."""
    it = SmallThing(96, 64)
    it.add(area((4, 58), (90, 18), (90, 58)), "wood", flat=1)
    for x in (34, 60, 84):
        it.add(box(x, 58 - int((x - 4) * 0.465), 4, int((x - 4) * 0.465)), "wood", 0.05)
    it.add(area((2, 50), (90, 8), (93, 18), (4, 59)), "wood", flat=3)
    for each in range(8):
        x = 8 + each * 11
        it.add(limb([(x, 50 - each * 5), (x + 2, 57 - each * 5)], [0.6, 0.6]), "wood", flat=1, line=False)
    it.add(limb([(2, 50), (90, 8)], [0.8, 0.8]), "red", flat=3, line=False)
    return it.picture().shadowed(50, 59, 44, 3, "m")


def drum():
    """What the fair's band has left behind."""
    it = SmallThing(32)
    it.add(box(6, 12, 20, 13), "red", 0.05).add(ball(16, 25, 10, 3.4), "red", flat=2, line=False)
    it.add(ball(16, 12, 10, 3.6), "linen", flat=4)
    it.type(7, 15, ["C....C....C....C...", ".C..C.C..C.C..C.C.", "..CC...CC...CC...C"])
    it.add(limb([(10, 9), (22, 13)], [0.8, 0.8]), "wood", flat=4)
    return it.picture().shadowed(17, 27, 11, 3, "m")


def bear():
    """64 x 48: it used to dance. Now it is the most comfortable thing in the tent."""
    it = SmallThing(64, 48)
    it.add(blob((8, 38), (8, 24), (20, 12), (38, 10), (54, 18), (60, 32), (56, 42), (30, 44)), "leather", 0.0)
    it.add(blob((3, 40), (2, 32), (8, 26), (16, 26), (21, 33), (18, 41), (10, 43)), "leather", 0.08)
    it.add(ball(6, 26, 3) | ball(17, 25, 3), "leather", 0.0)
    it.add(blob((4, 39), (8, 35), (14, 36), (16, 40), (10, 43)), "straw", 0.0)
    it.add(limb([(20, 42), (32, 41)], [3.4, 3]), "leather", 0.1)
    it.type(5, 33, ["kk...kk"]).type(9, 37, ["kk", "kk"])
    it.type(13, 20, ["BBBBBB", ".BNNB.", "..BB.."])  # a very small hat
    return it.picture().shadowed(33, 44, 29, 3, "m")


# --- Inside the tent


def canvas(row):
    """The tent's wall: 0 under the roof, 1 between, 2 where it meets the ground."""
    def rule(x, y):
        if row == 2 and y > 26:
            return "k" if y > 30 else "p"
        is_red, fold = x // 16 % 2, x % 16
        if row == 0 and y < 14:  # the roof's shadow
            return ("N" if y > 8 else "s") if is_red else ("l" if y > 8 else "b")
        if fold == 0:
            return "N" if is_red else "c"
        return ("N" if fold > 12 else "B") if is_red else ("w" if fold > 11 else "T")

    return Pixels(32, 32).each(rule)


def matting(variant=0):
    """Plaited straw over trampled grass."""
    def rule(x, y):
        u, v = x % 8, y % 8
        is_across = (x // 8 + y // 8) % 2
        if (v if is_across else u) == 7:
            return "p"
        n = scatter(x // 8, y // 8, variant * (4 < x < 28 and 4 < y < 28))
        return "c" if (v if is_across else u) == 0 and n > 0.3 else "b" if n < 0.16 else "l"

    return Pixels(32, 32).each(rule)


def cot(color="blue"):
    """64 x 64: straw in a sack, and a blanket that has been to other fairs."""
    it = SmallThing(64, 64)
    it.add(box(8, 46, 4, 12) | box(52, 46, 4, 12), "wood")
    it.add(blob((6, 20, 1), (58, 20, 1), (60, 52, 1), (4, 52, 1)), "linen", -0.05)
    it.add(blob((10, 16), (32, 12), (54, 16), (52, 26), (32, 28), (12, 26)), "linen", 0.1)
    it.add(area((4, 31), (60, 31), (61, 54), (3, 54)), color, 0.0)
    for x in range(9, 58, 12):
        it.add(box(x, 32, 2, 21), color, flat=4, line=False)
    return it.picture().shadowed(33, 58, 28, 3, "s")


def stove(frame=0):
    """32 x 96: its pipe goes out through the canvas, mostly."""
    t = Pixels(32, 96)
    t.box(13, 0, 7, 52, "k").box(14, 0, 5, 52, "S").box(14, 0, 1, 52, "O")
    t.fill(ball(16.5, 9, 9), "k").fill(ball(16.5, 9, 8), "O").fill(ball(16, 8.5, 7), "a").fill(ball(16.5, 9, 5), "k")
    t.box(14, 8, 5, 12, "S").box(14, 8, 1, 12, "O").box(14, 7, 5, 1, "O")
    it = SmallThing(32, 96)
    it.add(box(7, 84, 3, 8) | box(22, 84, 3, 8), "iron").add(box(4, 52, 24, 34), "iron", 0.05)
    it.add(box(2, 49, 28, 5), "iron", flat=4)
    t.lay(it.picture())
    t.box(9, 62, 14, 14, "k").box(10, 63, 12, 12, "N")
    flames(t, 75, ((13, 7, 3), (17, 10, 4)), frame)
    return t.type(7, 44, ["..SSSSSS..", ".SaOOOOSS.", "SSOOOOSSS.", ".SSSSSSS.."]).shadowed(17, 91, 13, 3, "s")


def hanging_lantern(frame=0):
    """32 x 64, over people's heads."""
    t = Pixels(32, 64)
    t.box(16, 0, 1, 30, "k")
    flame = ("TWT", "FWT", "TWF")[frame]
    return t.type(11, 28, ["...kkkkk...", "..kbcccbk..", ".kkkkkkkkk.", ".kCTFFFTCk.", f".kTF{flame}FTk.", f".kTF{flame}FTk.", ".kCTFFFTCk.",
                           ".kkkkkkkkk.", "..kbbbbbk..", "...kkkkk..."])
