"""Dereza Vuri's shop: look at what it is lit with, find the price, fear the discount."""

from drawing.placing import INSIDE, Place


def place():
    it = Place(17, 13, "House", "Chandlery", ambient=INSIDE)
    it.fill("Boards", x=2, y=3, width=13, height=10)
    for x in range(2, 15):
        for row in range(3):
            it.cover("Wall", x, row, piece=row + 3 * (x in (7, 12)))
    for x, kind in ((2, 0), (4, 1), (9, 2)):
        it.stand(f"CandleShelf{kind}", x, 3)
    it.stand("Curtain", 13, 2)
    it.stand("TowerWindow", 7, 2)
    it.stand("CoatStand", 12, 3)
    it.cover("Rug", 6, 9)
    it.stand("Till", 7, 6)
    it.stand("Chandelier", 7, 3)
    for x, y, name in ((2, 7, "FlameJars"), (2, 11, "CandleShelf1"), (13, 8, "CandleShelf2"), (13, 12, "CandleShelf0")):
        it.stand(name, x, y)
    it.cover("Mat", 7, 11)
    for y in range(13):
        it.stand("Rim", 1, y, piece=0)
        it.stand("Rim", 15, y, piece=1)
    for x in range(2, 15):
        if x not in (7, 8):
            it.stand("Rim", x, 12, piece=2)
    it.event("Vuri", 8, 5, "Vuri")
    for x in range(7, 10):
        it.event("Counter", x, 6)
    for x in (2, 3):
        it.event("Jars", x, 7)
    for x in (13, 14):
        it.event("Curtain", x, 2)
    for x in (7, 8):
        it.event("Window", x, 2)
        it.event("ToFair", x, 12)
    it.event("CoatStand", 12, 3)
    it.event("Spider", 12, 10, "Spider", "left")
    it.event("Start", 8, 11, "Ember", "up")
    return it
