"""The cart race: forty cells of straw and shouting, to the right."""

from drawing.placing import OUTSIDE, Place
from picture import scatter

WIDE = 52


def place():
    it = Place(WIDE, 13, "Roadside", "Fair", "Games", ambient=OUTSIDE)
    it.fill("Grass", (2, 2, 3, 2, 1, 1, 1, 1))
    track = "#" * (WIDE + 3)
    it.terrain("Road", "\n".join([track] * 6), -1, 5)
    for x in range(-1, WIDE, 4):
        it.stand("Fir" if x % 3 else "DarkFir", x, 1)
    for x in range(0, WIDE, 2):
        it.stand("Straw", x, 4)
        it.stand("Straw", x + 1 if scatter(x, 7) > 0.5 else x, 11)
    for x in range(3, WIDE - 4, 8):
        it.stand("Flag", x, 3)
        it.stand("Brazier", x + 4, 3)
    it.stand("Arch", 44, 7)
    it.lights += [(x, 8, 190, 0.7, (0.74, 0.72, 0.42)) for x in range(4, WIDE, 8)]
    it.event("Spoke", 3, 6, "Spoke")
    it.event("Farmer", 12, 3, "Farmer")
    it.event("Girl", 46, 3, "Girl")
    it.event("Baker", 28, 3, "Baker")
    for y in range(5, 11):
        it.event("ToFair", 0, y)
    it.event("Start", 2, 8, "Ember", "right")
    return it
