"""Upstairs at the inn: three beds, one guest who has been awake for a while, and the best view of the lamps."""

from drawing.placing import INSIDE, Place


def place():
    it = Place(17, 13, "House", ambient=INSIDE)
    it.fill("Boards", x=3, y=3, width=11, height=8)
    for x in range(3, 14):
        for row in range(3):
            it.cover("Wall", x, row, piece=row + 3 * (x in (6, 10)))
    it.cover("Rug", 7, 8)
    for x in (4, 8, 12):
        it.stand("Window", x, 1)
    for x in (3, 7, 11):
        it.stand("Bed", x, 4)
    for x in (5, 9, 13):
        it.stand("Cupboard", x, 3)
    it.stand("Candle", 6, 4)
    it.stand("Table", 11, 8)
    it.stand("Stool", 10, 8)
    it.stand("Hooks", 6, 1)
    it.stand("Sconce", 10, 1)
    it.cover("Mat", 3, 9)
    it.stand("Barrel", 13, 10)
    for y in range(11):
        it.stand("Rim", 2, y, piece=0)
        it.stand("Rim", 14, y, piece=1)
    for x in range(3, 14):
        if x not in (3, 4):
            it.stand("Rim", x, 10, piece=2)
    it.event("Knight", 9, 5, "Knight")
    for x in range(3, 5):
        it.event("ToInn", x, 10)
    it.event("Bed", 3, 4)
    it.event("OtherBed", 7, 4)
    it.event("Start", 3, 9, "Ember", "up")
    return it
