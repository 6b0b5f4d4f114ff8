"""The wheel from close by. It is larger than it looked, and so is the stake."""

from drawing.placing import Place
from places.hilltown import FAIRLIGHT, hang_string


def place():
    it = Place(17, 13, "HillTown", "Fair", "Games", ambient=FAIRLIGHT)
    it.fill("Paving")
    for x, foot, kind in ((-2, 1, 1), (4, 1, 0), (10, 1, 1), (-4, 3, 0), (2, 3, 1), (8, 3, 0), (14, 3, 1), (16, 1, 0)):
        it.stand(f"FarHouses{kind}", x, foot)
    for x in range(17):
        for row in range(2):
            it.cover("Bulwark", x, 4 + row, piece=row)
    it.stand("GreatWheel", 5, 10)
    for x in (0, 4, 12, 16):
        it.stand("Pole", x, 9)
    hang_string(it, "ShortString", 0, 6)
    hang_string(it, "ShortString", 12, 6)
    it.stand("Bench", 2, 11)
    it.event("Barker", 13, 11, "Barker", "left")
    it.event("Girl", 3, 10, "Girl", "right")
    for x in range(5, 12):
        it.event("Wheel", x, 10)
    it.event("Behind", 12, 10)
    for x in range(17):
        it.event("ToFair", x, 12)
    it.event("Start", 8, 11, "Ember", "up")
    return it
