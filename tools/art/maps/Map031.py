"""The store at the bottom: look at the jars, find what still glimmers, remember Nobody."""

from drawing.placing import BELOW, Place

RED = """
.......####.......
......######......
......#####.......
.......###........
.......##.........
........##........
.........#........
"""


def place():
    it = Place(19, 15, "TowerHall", "TowerInside", "Cellar", ambient=BELOW)
    it.fill("Flags", y=4, height=11)
    it.terrain("RedWax", RED, 0, 4)
    for x in (-1, 3, 7, 11, 15, 19):
        it.stand("Vault", x, 3)
        it.stand("Pier", x + 3, 3)
    it.stand("Casks", 3, 3)
    it.stand("StepsUp", 11, 3)
    it.stand("Casks", 15, 3)
    for x in (2, 6, 10, 14):
        it.stand("Sconce", x, 2)
    for x, y, kind in ((0, 6, 0), (0, 9, 1), (0, 12, 2), (3, 9, 2), (3, 12, 0), (13, 7, 1), (16, 7, 2), (16, 10, 0)):
        it.stand(f"Jars{kind}", x, y)
    it.stand("Blocks", 13, 11)
    it.stand("Blocks", 15, 11)
    it.stand("Candles", 14, 9)
    for x, y, name in ((6, 14, "Dead0"), (12, 14, "Dead2"), (18, 14, "Dead1"), (0, 14, "Lanterns"), (9, 13, "Dead3")):
        it.stand(name, x, y)
    it.stand("Web", 17, 4)
    it.event("Nobody", 15, 9)
    it.event("Counter", 14, 11)
    it.event("Jars", 4, 9)
    it.event("OwnJar", 14, 7)
    it.event("Candles", 9, 13)
    it.event("Chest", 18, 12, "Chest")
    it.event("ToGallery", 12, 3)
    for x in range(7, 11):
        it.event("ToFall", x, 14)
    it.event("Start", 9, 11, "Ember", "up")
    for x in (13, 15, 16):
        it.event("Counter", x, 11)
    return it
