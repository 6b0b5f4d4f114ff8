"""The square before the tower: look up, find the last candle, remember who is still waiting."""

from drawing.placing import Place
from places.hilltown import FAIRLIGHT

PUDDLE = """
.......................
.......................
.........####..........
........######.........
........######.........
.........#####.........
..........####.........
..........###..........
...........##..........
.......................
"""


def place():
    it = Place(23, 20, "HillTown", "TowerFoot", "Cellar", ambient=FAIRLIGHT)
    it.fill("Paving")
    it.terrain("RedWax", PUDDLE, 0, 8)
    for x, foot, kind in ((-3, 2, 0), (2, 2, 1), (16, 2, 1), (-4, 4, 1), (1, 4, 0), (16, 4, 1), (20, 4, 0)):
        it.stand(f"FarHouses{kind}", x, foot)
    for x in (*range(0, 8), *range(15, 23)):
        for row in range(2):
            it.cover("Bulwark", x, 5 + row, piece=row)
    it.stand("Tower", 7, 9)
    it.stand("Root", 2, 11)
    it.stand("Root", 17, 13)
    for x, y, name in ((4, 13, "DeadCandles"), (5, 14, "MoreDeadCandles"), (17, 11, "MoreDeadCandles"), (18, 10, "DeadCandles"), (3, 16, "MoreDeadCandles"),
                       (19, 16, "DeadCandles"), (14, 15, "DeadCandles"), (7, 14, "FewCandles")):
        it.stand(name, x, y)
    for x, y in ((6, 12), (16, 12), (6, 18), (16, 18)):
        it.story_lamp(x, y)
    it.event("OldWoman", 8, 14, "OldWoman", "up")
    it.event("Girl", 13, 14, "Girl", "up")
    it.event("Candles", 7, 14)
    it.event("TowerDoor", 11, 9)
    for x in range(9, 14):
        it.event("ToRide", x, 19)
    it.event("Start", 11, 18, "Ember", "up")
    return it
