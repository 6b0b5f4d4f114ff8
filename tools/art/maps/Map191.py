"""Under the bell: the strong man's tower, as it looks to whoever holds the hammer."""

from drawing.placing import Place
from places.hilltown import FAIRLIGHT, hang_string


def place():
    it = Place(17, 13, "HillTown", "Fair", "Games", ambient=FAIRLIGHT)
    it.fill("Paving")
    for x, foot, kind in ((-2, 1, 0), (4, 1, 1), (10, 1, 0), (-4, 3, 1), (2, 3, 0), (8, 3, 1), (14, 3, 0), (16, 1, 1)):
        it.stand(f"FarHouses{kind}", x, foot)
    for x in range(17):
        for row in range(2):
            it.cover("Bulwark", x, 4 + row, piece=row)
    it.stand("GreatTower", 7, 10)
    for x in (0, 4, 12, 16):
        it.stand("Pole", x, 9)
    hang_string(it, "ShortString", 0, 6)
    hang_string(it, "ShortString", 12, 6)
    for x, y, name in ((2, 9, "Bench"), (13, 9, "Bench"), (5, 10, "Straw"), (13, 7, "Barrel")):
        it.stand(name, x, y)
    it.event("StrongMan", 11, 11, "StrongMan", "left")
    it.event("Knight", 3, 10, "Knight", "right")
    it.event("Farmer", 14, 10, "Farmer", "left")
    for x in range(7, 10):
        it.event("Tower", x, 10)
    for x in range(17):
        it.event("ToLanes", x, 12)
    it.event("Start", 8, 11, "Ember", "up")
    return it
