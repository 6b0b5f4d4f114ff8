"""Under his roof: look at the lamps that hang there, find a light that will help you, fear what is paid in it."""

from drawing.placing import BELOW, Place


def place():
    it = Place(21, 15, "House", "Chandlery", "Cellar", "Roofs", ambient=BELOW)
    it.fill("Boards", x=2, y=3, width=17, height=12)
    for x in range(2, 19):
        for row in range(3):
            it.cover("Wall", x, row, piece=row + 3 * (x in (6, 10, 14)))
    it.stand("TowerWindow", 9, 2)
    it.stand("GreatWeb", 12, 5)
    it.stand("GreatWeb", 3, 12)
    it.stand("Web", 2, 4)
    for x, y in ((4, 7), (8, 6), (13, 8), (16, 6), (11, 12), (6, 12)):
        it.stand("Cocoon", x, y)
    for x, y, name in ((3, 3, "FlameJars"), (15, 3, "FlameJars"), (8, 9, "FlameJars"), (14, 13, "FlameJars"), (5, 9, "Moulds"), (12, 10, "Moulds"),
                       (2, 7, "Barrel"), (18, 9, "Barrel"), (2, 13, "CoatStand")):
        it.stand(name, x, y)
    it.stand("Steps", 17, 2)
    it.stand("Ladder", 2, 11)
    it.lights.append((2.5, 10, 120, 0.6, (0.40, 0.48, 0.80)))  # the moon, through the skylight
    for y in range(15):
        it.stand("Rim", 1, y, piece=0)
        it.stand("Rim", 19, y, piece=1)
    for x in range(2, 19):
        it.stand("Rim", x, 14, piece=2)
    it.event("Spider", 7, 7, "Spider", "right")
    it.event("Spider", 14, 9, "Spider", "left")
    it.event("Spider", 17, 5, "Spider")
    for x in (8, 9):
        it.event("Jars", x, 9)
    for x in (3, 4, 15, 16):
        it.event("OtherJars", x, 3)
    it.event("CoatStand", 2, 13)
    it.event("Cocoon", 11, 12)
    it.event("Window", 9, 2)
    it.event("Window", 10, 2)
    it.event("Chest", 18, 12, "Chest")
    it.event("ToWorkshop", 17, 2)
    it.event("ToWorkshop", 18, 2)
    it.event("Start", 3, 11, "Ember", "right")
    it.event("Clerk", 5, 10, "Spider", "up")
    it.event("Ladder", 2, 11)
    return it
