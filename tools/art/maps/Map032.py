"""The gallery of the lamps that were: four of them want to be lit, in the order in which one walks."""

from drawing.placing import Place

RED = """
..................
.......##.........
......####........
.......##.........
"""


def place():
    it = Place(17, 21, "TowerHall", "TowerInside", "Cellar", "Roadside", ambient=(0.42, 0.42, 0.66))
    it.fill("Flags", y=5, height=16)
    it.stand("WallLeft", 0, 7)
    it.stand("WallMiddle", 8, 7)
    it.stand("WallRight", 16, 7)
    it.terrain("RedWax", RED, 0, 12)
    for x, y in ((3, 10), (13, 10), (3, 15), (13, 15)):
        it.story_lamp(x, y)
    for x, y, kind in ((1, 9, 0), (15, 9, 1), (6, 9, 2), (0, 13, 1), (16, 14, 2), (1, 18, 0), (15, 18, 2), (10, 10, 1)):
        it.stand(f"Dead{kind}", x, y)
    it.stand("Lanterns", 5, 18)
    it.stand("Dead3", 8, 17)
    it.stand("Doorway", 7, 7)
    it.event("Door", 8, 7)
    it.event("Candles", 8, 17)
    it.event("Moth", 9, 13, "Moth")
    for x in range(7, 11):
        it.event("ToStore", x, 20)
    it.event("Start", 8, 19, "Ember", "up")
    it.event("Coats", 0, 0)
    return it
