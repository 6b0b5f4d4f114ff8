"""The fair in the dark: look at the wheel, find the thread that pulls it, fear who lives at the top of the steps."""

from drawing.placing import Place
from places.hilltown import FAIRLIGHT, hang_string, stand_house


def place():
    it = Place(30, 23, "HillTown", "Fair", ambient=FAIRLIGHT)
    it.fill("Paving", y=8, height=15)
    it.fill("Paving", x=13, y=4, width=17, height=5)
    for x, foot, kind in ((-2, 1, 1), (4, 1, 0), (10, 1, 1), (16, 1, 0), (22, 1, 1), (28, 1, 0), (-1, 3, 0), (5, 3, 1), (11, 3, 0),
                          (17, 3, 1), (23, 3, 0), (-3, 6, 1), (2, 6, 1), (8, 6, 0), (-4, 7, 0), (3, 7, 0), (8, 7, 1)):
        it.stand(f"FarHouses{kind}", x, foot)
    for name, x in (("BlueHouse", -1), ("WineHouse", 2), ("WideHouse", 5), ("MossyHouse", 9)):
        stand_house(it, name, x, 8)
    for name, x in (("WineHouse", 14), ("ChandlersHouse", 18), ("BlueHouse", 22)):
        stand_house(it, name, x, 4)
    it.stand("UpperGate", 27, 4)
    for x in range(16, 30):
        for row in range(2):
            it.cover("Bulwark", x, 7 + row, piece=row)
    for x, part in ((13, "StairsLeft"), (14, "Stairs"), (15, "StairsRight")):
        it.stand(part, x, 8)

    it.stand("Wheel", 13, 14)
    for name, x, y in (("CandleStall", 2, 13), ("MaskStall", 5, 18), ("PieStall", 22, 13), ("SweetStall", 24, 18)):
        it.stand(name, x, y)
    for x in (4, 11, 18, 25):
        it.stand("Pole", x, 12)
        if x < 25:
            hang_string(it, "LongString", x, 9)
    for x, y, name in ((12, 9, "Barrel"), (0, 9, "Crates"), (29, 9, "Barrel"), (8, 20, "Bench"), (20, 20, "Bench"), (12, 18, "Brazier"),
                       (7, 15, "Drum"), (20, 9, "Shrine")):
        it.stand(name, x, y)
    for x, y in ((9, 17), (20, 17), (11, 21), (18, 21), (23, 6), (17, 6)):
        it.story_lamp(x, y)

    it.event("Barker", 17, 15, "Barker", "left")
    it.event("Accordionist", 8, 15, "Accordionist")
    it.event("Girl", 12, 15, "Girl", "up")
    it.event("Farmer", 22, 15, "Farmer", "up")
    it.event("OldWoman", 21, 20, "OldWoman")
    it.event("Watchman", 26, 5, "Gatekeeper")
    it.event("Boy", 14, 18, "Boy", "left")
    it.event("Pedlar", 27, 15, "Pedlar", "left")
    for x in range(13, 17):
        it.event("Wheel", x, 14)
    for name, x, y in (("CandleStall", 2, 13), ("MaskStall", 5, 18), ("PieStall", 22, 13), ("SweetStall", 24, 18)):
        for column in range(3):
            it.event(name, x + column, y)
    it.event("Shrine", 20, 9)
    for x in (19, 20):
        it.event("ToShop", x, 4)
    it.event("UpperGate", 28, 4)
    for x in (0, 1, 3, 4, 7, 8, 10, 11):
        it.event("Door", x, 8)
    for x in range(13, 17):
        it.event("ToHill", x, 22)
    for y in range(15, 18):
        it.event("ToLanes", 0, y)
        it.event("ToRace", 29, y)
    it.event("Arrival", 0, 0)
    it.event("Start", 14, 20, "Ember", "up")
    it.event("Juggler", 19, 18, "Juggler")
    it.lights.append((17.2, 18.6, 140, 0.7, (0.95, 0.66, 0.34)))  # his torches
    for number, name in enumerate(("HatOne", "HatTwo", "HatThree")):
        it.event(name, 16 + number, 18, "Hat")
    for y in (*range(10, 15), *range(18, 22)):  # whoever walks along the edge gets there, too
        it.event("ToLanes", 0, y)
        it.event("ToRace", 29, y)
    return it
