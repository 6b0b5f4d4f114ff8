"""The lanes behind the fair: look at the tower with the bell, find the ladder, remember who hides from a pie."""

from drawing.placing import Place
from places.hilltown import FAIRLIGHT, hang_string, stand_house


def place():
    it = Place(27, 20, "HillTown", "Fair", "Roofs", "Roadside", ambient=FAIRLIGHT)
    it.fill("Paving", y=5, height=15)
    for x, foot, kind in ((-2, 1, 0), (4, 1, 1), (10, 1, 0), (16, 1, 1), (22, 1, 0), (-4, 3, 1), (2, 3, 0), (8, 3, 1), (14, 3, 0), (20, 3, 1),
                          (26, 3, 0), (-2, 4, 1), (5, 4, 1), (11, 4, 1), (17, 4, 0), (23, 4, 1)):
        it.stand(f"FarHouses{kind}", x, foot)
    for name, x in (("MossyHouse", -2), ("BlueHouse", 1), ("WideHouse", 4), ("WineHouse", 9), ("MossyHouse", 14), ("BlueHouse", 17),
                    ("WineHouse", 20), ("WideHouse", 23)):
        stand_house(it, name, x, 5)
    it.stand("Ladder", 13, 6)
    it.stand("Tent", 1, 12)
    it.stand("StrengthTower", 13, 13)
    it.stand("Wagon", 20, 13)
    for name, x, y in (("LanternStall", 8, 18), ("PieStall", 17, 18)):
        it.stand(name, x, y)
    for x in (11, 18, 22):
        it.stand("Pole", x, 11)
    hang_string(it, "LongString", 11, 8)
    hang_string(it, "ShortString", 18, 8)
    for x, y, name in ((12, 6, "Barrel"), (16, 7, "Crates"), (12, 18, "Bench"), (5, 18, "Brazier"), (21, 18, "Barrel"), (22, 18, "Barrel"),
                       (21, 19, "Crates"), (16, 13, "Straw"), (24, 8, "Barrel"), (0, 12, "Crates"), (1, 14, "Signpost")):
        it.stand(name, x, y)
    for x, y in ((8, 14), (18, 14), (3, 16), (24, 15)):
        it.story_lamp(x, y)

    it.event("StrongMan", 12, 14, "StrongMan")
    it.event("FortuneTeller", 22, 14, "FortuneTeller")
    it.event("Taper", 23, 18, "Taper", "left")
    it.event("Knight", 10, 8, "Knight")
    it.event("Baker", 20, 18, "Baker", "down")
    it.event("Cat", 6, 15, "Cat", "left")
    for x in (13, 14):
        it.event("StrengthTower", x, 13)
    for name, x, y in (("LanternStall", 8, 18), ("PieStall", 17, 18)):
        for column in range(3):
            it.event(name, x + column, y)
    for x in (3, 4):
        it.event("ToTent", x, 12)
    it.event("Ladder", 13, 6)
    for y in range(15, 18):
        it.event("ToFair", 26, y)
        it.event("ToMeadow", 0, y)
    for x in (2, 3, 6, 7, 10, 11, 15, 16, 18, 19, 21, 22):
        it.event("Door", x, 5)
    it.event("Start", 24, 16, "Ember", "left")
    it.event("Signpost", 1, 14)
    for y in (13, 14, 18, 19):  # whoever walks along the edge gets there, too
        it.event("ToMeadow", 0, y)
        it.event("ToFair", 26, y)
    return it
