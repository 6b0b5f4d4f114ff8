"""His workshop: look at the ring of candles, find out whom it is for."""

from drawing.placing import BELOW, Place

SPILT = """
......................
......................
...........##.........
..........####........
...........###........
......................
"""


def place():
    it = Place(17, 13, "House", "Chandlery", "Cellar", ambient=BELOW)
    it.fill("Boards", x=2, y=3, width=13, height=10)
    it.terrain("RedWax", SPILT, 1, 6)
    for x in range(2, 15):
        for row in range(3):
            it.cover("Wall", x, row, piece=row + 3 * (x in (5, 11)))
    for x in (3, 7, 12):
        it.stand("TowerWindow", x, 2)
    it.stand("FlameJars", 5, 3)
    it.stand("FlameJars", 9, 3)
    it.stand("Kettle", 11, 6)
    it.stand("CandleRing", 7, 8)
    it.stand("Chandelier", 6, 4)
    for x, y, name in ((2, 6, "Rack0"), (2, 10, "Rack1"), (13, 10, "Moulds"), (14, 12, "CoatStand"), (2, 12, "Blocks")):
        it.stand(name, x, y)
    for y in range(13):
        it.stand("Rim", 1, y, piece=0)
        it.stand("Rim", 15, y, piece=1)
    for x in range(2, 15):
        if x not in (7, 8):
            it.stand("Rim", x, 12, piece=2)
    it.event("Vuri", 8, 6, "Vuri")
    for x in range(7, 9):
        it.event("Ring", x, 9)
        it.event("Down", x, 12)
    it.event("Spider", 5, 5, "Spider", "right")
    it.event("Spider", 11, 8, "Spider", "left")
    it.event("Start", 8, 11, "Ember", "up")
    return it
