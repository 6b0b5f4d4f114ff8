"""Where Vyra lived, under the great lamp: everything is as she left it, and the tea is still warm."""

from drawing.placing import INSIDE, Place


def place():
    it = Place(17, 13, "House", "TowerInside", "TowerHall", ambient=INSIDE)
    it.fill("Boards", x=3, y=3, width=11, height=8)
    for x in range(3, 14):
        for row in range(3):
            it.cover("Wall", x, row, piece=row + 3 * (x in (6, 10)))
    it.cover("Rug", 7, 8)
    it.stand("Hearth", 7, 2)
    for x in (4, 12):
        it.stand("Window", x, 1)
    it.stand("Bed", 3, 4)
    it.stand("Cupboard", 5, 3)
    it.stand("Shelf1", 10, 3)
    it.stand("Table", 11, 7)
    it.stand("Stool", 10, 7)
    it.stand("Stool", 13, 7)
    it.stand("Jars0", 3, 7)
    it.stand("Candle", 6, 4)
    for y in range(11):
        it.stand("Rim", 2, y, piece=0)
        it.stand("Rim", 14, y, piece=1)
    for x in range(3, 14):
        if x not in (7, 8, 9):
            it.stand("Rim", x, 10, piece=2)
    it.cover("Treads", 13, 3)
    it.event("Bed", 3, 4)
    it.event("Candle", 6, 4)
    it.event("Tea", 11, 7)
    it.event("Tea", 12, 7)
    it.event("Book", 10, 3)
    it.event("Coat", 5, 3)
    it.event("Hearth", 8, 3)
    it.event("ToTop", 13, 3)
    for x in range(7, 10):
        it.event("ToGallery", x, 10)
    for x in range(3, 6):
        it.event("MusicJar", x, 7)
    it.event("Start", 8, 9, "Ember", "up")
    return it
