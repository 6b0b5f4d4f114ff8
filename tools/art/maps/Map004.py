"""The smithy. It is the best-lit room of the village, and Bellows will tell you that this is for the work."""

from drawing.placing import INSIDE, Place


def place():
    it = Place(17, 13, "House", ambient=INSIDE)
    it.fill("Boards", x=3, y=3, width=11, height=9)
    for x in range(3, 14):
        for row in range(3):
            it.cover("Wall", x, row, piece=row + 3 * (x in (3, 8, 13)))
    it.stand("Forge", 6, 3)
    it.stand("Bellows", 4, 4)
    it.stand("Coal", 9, 3)
    it.stand("Tools", 9, 1)
    it.stand("Window", 12, 1)
    it.stand("Sconce", 4, 1)
    it.stand("Anvil", 7, 6)
    it.stand("Quench", 9, 6)
    it.stand("Grindstone", 11, 8)
    it.stand("Weapons", 11, 4)
    it.stand("Bench", 4, 8)
    it.stand("Candle", 4, 7)
    it.stand("Barrel", 13, 11)
    it.cover("Mat", 8, 10)
    for y in range(12):
        it.stand("Rim", 2, y, piece=0)
        it.stand("Rim", 14, y, piece=1)
    for x in range(3, 14):
        if x not in (8, 9):
            it.stand("Rim", x, 11, piece=2)
    it.event("Bellows", 8, 6, "Bellows")
    for x in range(8, 10):
        it.event("ToVillage", x, 11)
    for x in range(11, 13):
        it.event("Weapons", x, 4)
    it.event("Start", 8, 9, "Ember", "up")
    return it
