"""The inn of Dripping, with a fire that somebody has kept since morning."""

from drawing.placing import INSIDE, Place


def place():
    it = Place(17, 13, "House", ambient=INSIDE)
    it.fill("Boards", x=2, y=3, width=13, height=10)
    for x in range(2, 15):
        for row in range(3):
            it.cover("Wall", x, row, piece=row + 3 * (x in (7, 12)))
    it.cover("Rug", 3, 6)
    it.stand("Hearth", 3, 2)
    it.stand("Window", 6, 1)
    for x in range(8, 12):
        it.stand(f"Shelf{x % 4}", x, 0 + 1)
        it.stand(f"Shelf{(x + 1) % 4}", x, 2)
    it.stand("Sconce", 7, 1)
    it.stand("Sconce", 12, 1)
    it.stand("Steps", 13, 2)
    it.stand("Hooks", 2, 1)
    it.stand("Barrel", 7, 3)
    for x, part in ((8, "CounterLeft"), (9, "Counter"), (10, "Counter"), (11, "CounterRight")):
        it.stand(part, x, 5)
    it.stand("Candle", 8, 4)
    for x in (8, 9, 11):
        it.stand("Stool", x, 6)
    for x, y in ((3, 10), (7, 9), (11, 9)):
        it.stand("Stool", x - 1, y)
        it.stand("Stool", x + 2, y)
        it.stand("Table", x, y)
    it.stand("SleepingCat", 4, 4)
    for x, y in ((14, 11), (13, 11), (14, 10)):
        it.stand("Barrel", x, y)
    it.cover("Mat", 7, 11)
    for y in range(13):
        it.stand("Rim", 1, y, piece=0)
        it.stand("Rim", 15, y, piece=1)
    for x in range(2, 15):
        if x not in (7, 8):
            it.stand("Rim", x, 12, piece=2)
    it.event("Innkeeper", 10, 4, "Innkeeper")
    it.event("Pedlar", 13, 9, "Pedlar", "left")
    for x in range(7, 9):
        it.event("ToRoadside", x, 12)
    it.event("ToRooms", 13, 2)
    it.event("Cat", 4, 4)
    it.event("Counter", 10, 5)
    for x in range(3, 6):
        it.event("Hearth", x, 2)
    it.event("Start", 8, 11, "Ember", "up")
    return it
