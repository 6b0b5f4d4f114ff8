"""What stands in the village of Dripping: its houses, its gate, and what people leave before their doors."""

import math

from drawing.pixels import Pixels, grade
from drawing.shapes import area, ball, blob, box, limb
from drawing.small import SmallThing
from picture import scatter
from places.cellar import masonry
from places.houses import SIGN, chimney, door, gable, roof, wall, window

VIOLET, RED, BLUE = "PHRk", "NBYk", "nedk"  # roofs: shade, middle, light, gaps
ANVIL = ("SSSSSSSSS", "aaaaaaaO.", ".OOOOOk..", "..SOk....", ".SOOOk...", "SSSSSSk..")


def house(cells, way_in, panes, top=None, smoke=None, colors=VIOLET):
    """Six cells high with the chimney. `panes` are columns and rows of windows; with a third number one is dark."""
    t = Pixels(cells * 32, 192)
    for x in range(cells):
        side = -1 if x == 0 else 1 if x == cells - 1 else 0
        for row in range(3):
            t.lay(roof(row, side, colors), x * 32, 32 + row * 32)
        for row in range(2):
            t.lay(wall(row, side), x * 32, 128 + row * 32)
    if smoke is not None:
        t.lay(chimney(), smoke * 32, 13)
    if top is not None:
        t.lay(gable(colors), top * 32 + 16, 59)
    for x, row, *is_dark in panes:
        t.lay(window(not is_dark), x * 32 + (3 if x == 0 else -3 if x == cells - 1 else 0), 125 + row * 32)
    return t.lay(door(), way_in * 32, 128)


def inn():
    t = house(6, 2, ((0, 0), (3, 0), (4, 0), (0, 1), (4, 1)), top=0, smoke=4)
    return t.lay(Pixels(32, 32).type(6, 8, SIGN), 96, 150)


def smithy():
    """Open to the street, so that whoever works there can see who comes."""
    t = house(6, 1, ((0, 0, 2), (0, 1)), smoke=4, colors=BLUE)
    for y in range(134, 190):
        for x in range(86, 172):
            up = 156 - 22 * math.sqrt(max(1 - ((x - 128.5) / 43) ** 2, 0))
            if y < up:
                continue
            far = math.hypot((x - 140) / 34, (y - 182) / 30)
            glow = grade(far + 0.12 * scatter(x // 3, y // 2), ((0.34, "l"), (0.62, "b"), (0.94, "p"), (1.3, "s")), "k")
            t.put(x, y, "b" if y < up + 3 or x < 89 or x > 168 else "p" if y < up + 4 else glow)
    t.type(132, 156, ("...E...", "..EC...", ".ECTE..", ".CTFCE.", "ECFFTC.", "CTFWFTE")).box(122, 162, 28, 27, "k")
    t.box(123, 163, 26, 2, "C").box(123, 165, 26, 2, "a").box(124, 167, 24, 18, "m").box(122, 185, 28, 3, "S")
    for row in range(3):  # bricks, down to the floor
        for x in range(124 - 4 * (row % 2), 148, 8):
            left, right = max(x, 124), min(x + 7, 148)
            t.box(left, 167 + row * 6, right - left, 5, "O" if x < 132 else "S")
    t.type(100, 174, ANVIL).box(103, 180, 5, 8, "b").box(103, 180, 2, 8, "l")
    board = [row.replace("T", "l").replace("F", "l").replace("C", "l") for row in SIGN]
    return t.lay(Pixels(32, 32).type(6, 8, board).box(10, 14, 9, 6, "l").type(10, 14, ANVIL), 160, 148)


def gate(is_open=False):
    """Seven cells: two towers and the way up to the hill town between them."""
    t = Pixels(224, 192)
    for y in range(192):
        for x in range(224):
            far = abs(x - 111.5)
            is_tower = far > 50
            top = 26 if is_tower else 52
            tooth = 10 if (x // 10) % 2 else 0
            if y < top - tooth:
                continue
            arch = 110 - 30 * math.sqrt(max(1 - (far / 43) ** 2, 0))
            if far < 43 and y > arch:
                bar = x % 9 < 2 or (y - 6) % 12 < 2
                way = "k" if y < 180 else "s"
                t.put(x, y, ("S" if x % 9 == 0 else "m") if bar and (not is_open or y < arch + 12) else way)
            elif far < 50 and y > arch - 8:
                t.put(x, y, "m" if (x + y) % 13 == 0 else "a" if x < 100 else "O")
            elif y < top - tooth + 2:
                t.put(x, y, "a")
            else:
                stone = masonry(x, y)
                if not is_tower:  # it stands further back
                    stone = {"O": "S", "S": "P", "a": "O"}.get(stone, stone)
                t.put(x, y, "k" if y > 189 else stone)
    for x in (24, 186):
        t.box(x, 76, 10, 22, "k").box(x + 2, 78, 6, 18, "C").box(x + 3, 80, 4, 12, "F").box(x - 1, 98, 12, 2, "a")
    banner = ("NBBBBBBN", "NBBCCBBN", "NBCTTCBN", "NBCFFCBN", "NBBTTBBN", "NBBWWBBN", "NBBWWBBN", "NBBBBBBN",
              ".NBBBBN.", "..NBBN..")
    return t.outlined().type(108, 62, banner)


def rampart(kind=0):
    """32 x 128: the wall that goes on from the gate; one kind has ivy."""
    t = Pixels(32, 128)
    for y in range(128):
        for x in range(32):
            if y >= (6 if x % 16 < 8 else 16):
                stone = {"O": "S", "S": "P", "a": "O"}.get(masonry(x, y, 3 + kind), "m")
                t.put(x, y, "k" if y > 125 else "a" if y in (6, 16) and (y == 6 or x % 16 >= 8) else stone)
    for each in range(46 * kind):
        x, y = int(30 * scatter(each, 1)), 30 + int(96 * scatter(each, 2) ** 0.6)
        t.type(x, y, ("G", "MG") if each % 3 else ("MM", " f"))
    return t


def crates():
    it = SmallThing(32)
    for x, y in ((2, 12), (13, 14), (8, 3)):
        it.add(box(x, y, 14, 14), "wood", flat=3)
        it.add(box(x, y, 14, 3), "wood", flat=4, line=False)
        it.add(box(x, y + 3, 2, 11) | box(x + 12, y + 3, 2, 11) | box(x, y + 12, 14, 2), "wood", flat=2, line=False)
        it.type(x + 4, y + 6, ["p  b", " pb ", " bp ", "b  p"])
    return it.picture().shadowed(17, 28, 14, 3, "f")


def hay():
    it = SmallThing(64, 32)
    it.add(blob((3, 26), (8, 12), (20, 4), (36, 3), (52, 9), (61, 22), (60, 28), (32, 30), (6, 30)), "straw", 0.0)
    for each in range(26):
        x, y = 8 + int(48 * scatter(each, 1)), 8 + int(18 * scatter(each, 2))
        it.type(x, y, ["T  ", " wT"] if each % 2 else [" cl", "c  "])
    return it.picture().shadowed(34, 28, 30, 3, "f")


def cart():
    """One wheel leans against it. It has been about to be mended for a while."""
    it = SmallThing(96, 64)
    it.add(limb([(6, 46), (26, 36)], [1.6, 1.6]) | limb([(10, 52), (30, 42)], [1.6, 1.6]), "wood")
    it.add(area((24, 24), (86, 24), (82, 44), (28, 44)), "wood", flat=2)
    for y in (24, 31, 38):
        it.add(box(25, y, 60, 5), "wood", flat=3, line=False).add(box(25, y, 60, 1), "wood", flat=4, line=False)
    for x in (25, 52, 80):
        it.add(box(x, 20, 4, 26), "wood", 0.1)
    it.add(blob((30, 24), (38, 12), (52, 9), (66, 13), (80, 24, 1), (30, 24, 1)), "linen", -0.1)
    it.add(limb([(38, 12), (80, 22)], [0.9, 0.9]), "leather")
    for x, y, r in ((42, 46, 13), (82, 44, 14)):
        it.add(ball(x, y, r) - ball(x, y, r - 4), "wood", 0.05)
        for dx, dy in ((1, 0), (0.5, 0.87), (-0.5, 0.87)):
            it.add(limb([(x - dx * (r - 3), y - dy * (r - 3)), (x + dx * (r - 3), y + dy * (r - 3))], [1.1, 1.1]),
                   "wood", line=False)
        it.add(ball(x, y, 3), "iron", 0.1)
    return it.picture().shadowed(56, 58, 38, 4, "f")


def trough():
    it = SmallThing(64, 32)
    it.add(area((3, 10), (60, 10), (56, 26), (7, 26)), "wood", 0.05)
    it.add(box(5, 10, 54, 5), "wood", flat=4, line=False).add(box(7, 11, 50, 4), "water", flat=2)
    it.type(14, 12, ["iiiii", "   ii"]).type(38, 12, ["oi", " iii"])
    it.add(box(16, 16, 2, 10) | box(45, 16, 2, 10), "iron", flat=3)
    return it.picture().shadowed(33, 27, 28, 3, "f")


def board():
    """Where the village tells itself the news."""
    it = SmallThing(64, 64)
    it.add(box(10, 20, 4, 40) | box(50, 20, 4, 40), "wood", 0.05)
    it.add(box(7, 22, 50, 24), "wood", flat=3)
    it.add(box(9, 24, 46, 20), "wood", flat=2)
    it.add(area((3, 22), (32, 12), (61, 22), (61, 25), (32, 15), (3, 25)), "red", flat=3)
    for x, y, w, h in ((12, 26, 10, 13), (25, 25, 12, 9), (41, 27, 11, 14), (27, 36, 9, 7)):
        it.add(box(x, y, w, h), "paper", flat=3)
        for line in range(y + 3, y + h - 2, 2):
            it.type(x + 2, line, ["l" * (w - 4 - line % 3)])
        it.type(x + w // 2, y, ["B"])
    return it.picture().shadowed(34, 59, 26, 3, "f")


def laundry():
    """Somebody's shirts, out since the lamps went."""
    it = SmallThing(96, 64)
    it.add(box(5, 14, 3, 46) | box(88, 14, 3, 46), "wood", 0.05)
    it.add(limb([(6, 16), (48, 21), (90, 16)], [0.6, 0.6]), "linen", flat=2)
    it.add(area((16, 18), (34, 20), (33, 40), (17, 39)), "linen", 0.0).add(area((12, 18), (17, 18), (15, 28),
            (11, 26)), "linen", 0.0)
    it.add(area((33, 20), (38, 20), (39, 27), (34, 28)), "linen", 0.0)
    it.add(area((44, 21), (60, 20), (61, 44), (53, 44), (52, 30), (51, 44), (44, 44)), "blue", 0.0)
    it.add(area((67, 19), (82, 17), (82, 31), (67, 32)), "red", 0.0)
    return it.picture().shadowed(8, 59, 5, 2, "f").shadowed(91, 59, 5, 2, "f")
