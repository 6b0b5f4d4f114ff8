"""The gallery round the great lamp: what is left of a floor, high above everything."""

from drawing.pixels import Pixels
from drawing.tilesheet import BLOCKED, TileSheet
from picture import scatter
from places.tower_inside import dead


def rail(kind):
    """32 x 48: iron, as old as the tower. Kind 1 ends in the air, kind 2 begins there."""
    t = Pixels(32, 48)
    left, right = (0, 32) if kind == 0 else (0, 21) if kind == 1 else (11, 32)
    for y, letters in ((12, "kaOSk"), (28, "kOSk")):
        for x in range(left, right):
            bend = 0 if kind == 0 else max(0, (x - 13) // 3 if kind == 1 else (18 - x) // 3)
            for row, letter in enumerate(letters):
                t.put(x, y + row + bend, letter)
    for x in (6, 22) if kind == 0 else (6,) if kind == 1 else (24,):
        t.box(x - 1, 9, 5, 39, "k").box(x, 10, 3, 38, "S").box(x, 10, 1, 38, "a")
        t.type(x - 2, 6, (".kkkk.", "kaaOSk", "kOOSSk", ".kkkk."))
    return t


def brink(variant):
    """What holds the floor, seen from the front, until there is only air."""
    t = Pixels(32, 32)
    for y in range(32):
        for x in range(32):
            ends = 15 + 15 * scatter(x // 8, variant, 3) + 3 * scatter(x // 3, variant, 5)
            if y > ends:
                continue
            row = y // 8
            joint = y % 8 == 7 or (x + 9 * (row % 2) + 5 * variant) % 16 == 0
            t.put(x, y, "k" if joint or y > ends - 2 else "S" if y < 2 else "n" if row < 2 else "m")
    for each in range(2):  # red wax runs over the edge
        x, long = 4 + int(22 * scatter(variant, each, 7)), 8 + int(18 * scatter(variant, each, 8))
        if scatter(variant, each, 9) > 0.4:
            t.box(x, 0, 4, long, "B").box(x, 0, 1, long, "Y").box(x + 3, 0, 1, long, "N").box(x + 1, long, 2, 2, "B")
    return t


def hatch():
    """64 x 64: the stairs come up through the floor."""
    t = Pixels(64, 64, "k")
    for step in range(6):
        y = 4 + step * 9
        t.box(5, y, 54, 9, "mmnnSS"[step]).box(5, y, 54, 2, "nnSSOO"[step]).box(5, y + 8, 54, 1, "k")
    return t.box(0, 0, 64, 2, "S").box(0, 0, 3, 64, "S").box(61, 0, 3, 64, "S").box(3, 2, 1, 62, "k").box(60, 2, 1, 62, "k")


def sheet():
    it = TileSheet("TowerTop", 1024)
    for kind in range(3):
        it.thing(f"Rail{kind}", rail(kind))
        it.thing(f"DeadCandles{kind}", dead(kind).cut(0, 14, 32, 48))
    it.thing("Hatch", hatch(), is_flat=True)
    it.ground("Brink", [brink(variant) for variant in range(6)], 3328, BLOCKED)
    return it


DRAWINGS = {"tiles/TowerTop": sheet}
