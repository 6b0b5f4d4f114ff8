"""The hall of the tower: look at the wax, find the one candle that still burns, fear the face."""

from drawing.placing import Place

POOL = """
......######......
.....########.....
......######......
.......####.......
........####......
.......####.......
......####........
......###.........
"""


def place():
    it = Place(17, 13, "TowerHall", "TowerInside", "Cellar", ambient=(0.50, 0.48, 0.72))
    it.fill("Flags", y=5, height=8)
    it.stand("WallLeft", 0, 7)
    it.stand("WallMiddle", 8, 7)
    it.stand("WallRight", 16, 7)
    it.terrain("RedWax", POOL, 0, 6)
    it.stand("WaxFall", 4, 7)
    it.cover("Shaft", 13, 10)
    for x, y, kind in ((1, 8, 0), (2, 8, 1), (0, 9, 2), (12, 8, 1), (15, 8, 2), (16, 10, 0), (1, 12, 3), (0, 12, 1),
                       (14, 12, 0), (15, 12, 1)):
        it.stand(f"Dead{kind}", x, y)
    it.stand("Lanterns", 2, 12)
    it.event("Face", 8, 7)
    it.event("Candles", 1, 12)
    it.event("Knight", 12, 10, "Knight", "left")
    it.event("ToFall", 13, 10)
    it.event("ToFall", 14, 10)
    for x in range(4, 13):
        it.event("ToSquare", x, 12)
    it.event("Breath", 0, 0)
    it.event("Start", 10, 11, "Ember", "up")
    return it
