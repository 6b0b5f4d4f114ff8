"""Icons of what is learned on the way up the hill, 24 pixels as all the others."""

from drawing.shapes import area, ball, blob, box, limb, ring
from drawing.small import SmallThing


def coins():
    it = SmallThing()
    for x, y in ((15, 17), (8, 15), (13, 8)):
        it.add(ball(x, y, 6), "gold", 0.04)
        it.add(ring(x, y, 4.2, 3.2), "gold", flat=1, line=False)
        it.type(x - 1, y - 2, ["F", "F", "C", "C"])
    return it


def tally():
    it = SmallThing()
    it.add(blob((3, 4, 1), (12, 2.5), (21, 4, 1), (21.5, 12), (20.5, 21, 1), (12, 20), (3.5, 21.5, 1)), "tallow", 0.02)
    for x in (6, 9, 12, 15):
        it.add(limb([(x, 6), (x + 0.6, 17)], [0.9, 0.9]), "red", flat=2, line=False)
    it.add(limb([(4, 15), (19, 8)], [0.9, 0.9]), "red", flat=3, line=False)
    return it


def hush():
    it = SmallThing()
    it.add(blob((4, 8), (12, 2), (20, 8), (20, 16), (12, 21), (4, 16)), "tallow", 0.0)
    it.type(6, 8, ["ss  ss", "      "])
    it.type(13, 8, ["ss", "  "])
    it.add(ball(12, 14.5, 3.6, 1.8), "red", flat=2, line=False)
    it.add(limb([(13, 23), (12.4, 16), (12, 10)], [2.6, 2, 1.5]), "wax", 0.1)
    return it


def wind():
    it = SmallThing()
    for points in ([(2, 8), (10, 5), (17, 8), (17, 3), (13, 3)], [(1, 13), (11, 11), (22, 13), (21, 8), (18, 9)],
                   [(3, 18), (11, 16), (17, 18), (17, 22), (13, 21)]):
        it.add(limb(points, [0.7, 1.7, 1.8, 1.4, 0.6]), "cold", flat=3)
    it.type(5, 2, ["LG", "GM"])
    it.type(19, 18, ["CE", "EB"])
    return it


def anvil():
    it = SmallThing()
    it.add(blob((6, 22, 1), (8, 18), (9, 15), (15, 15), (16, 18), (18.5, 22, 1)), "iron", -0.06)
    it.add(blob((1, 9, 1), (8, 9), (21, 9, 1), (20.5, 14), (15, 16), (8, 16), (5, 12)), "iron", 0.08)
    it.type(11, 1, ["  F  ", "C F C", " CTC ", "FTWTF", " CTC "])
    return it


def water():
    it = SmallThing()
    it.add(blob((12, 1.5, 1), (16, 8), (20, 14), (16.5, 21), (7.5, 21), (4, 14), (8, 8)), "water", 0.06)
    it.type(8, 12, ["WW", "W ", "W "])
    return it


def jar():
    it = SmallThing()
    it.add(blob((6, 9), (18, 9), (20, 14), (18.5, 22, 1), (5.5, 22, 1), (4, 14)), "glass", 0.0)
    it.add(box(7, 13, 10, 7), "paper", 0.05)
    it.add(box(6, 4, 12, 4), "leather", 0.06)
    it.type(10, 14, ["ss  ", "  s ", " s  ", "    ", " s  "])
    return it


def sun():
    it = SmallThing()
    for x1, y1, x2, y2 in ((12, 0, 12, 23), (0, 12, 23, 12), (3.5, 3.5, 20.5, 20.5), (20.5, 3.5, 3.5, 20.5)):
        it.add(limb([(x1, y1), ((x1 + x2) / 2, (y1 + y2) / 2), (x2, y2)], [0.5, 3.4, 0.5]), "flame", flat=2, line=False)
    it.add(ball(12, 12, 7), "flame", flat=3)
    it.add(ball(11.4, 11.4, 4.6), "flame", flat=4, line=False)
    it.type(10, 10, ["WW", "WW"])
    return it


def compass():
    it = SmallThing()
    it.add(ball(12, 12, 10.5), "brass", 0.04)
    it.add(ball(12, 12, 8), "paper", flat=2)
    it.add(area((12, 4.5), (14, 12), (10, 12)), "red", flat=3, line=False)
    it.add(area((12, 19.5), (14, 12), (10, 12)), "steel", flat=2, line=False)
    it.add(area((4.5, 12), (12, 10.6), (19.5, 12), (12, 13.4)), "steel", flat=1, line=False)
    return it


DRAWINGS = {f"icons/{name}": lambda draw=draw: draw().picture() for name, draw in {
    "Coins": coins, "Tally": tally, "Hush": hush, "Wind": wind, "Anvil": anvil, "Water": water, "Jar": jar, "Sun": sun,
    "Compass": compass}.items()}
