"""The lamplighters' road, high over the town: it was built for somebody in a hurry, and has lost a few stones."""

from drawing.placing import Place
from maps.Map014 import MOONLIGHT

WIDE = 84
GAPS = (15, 3), (31, 4), (46, 3), (62, 5)  # where the road has fallen down, and how far


def is_gap(x):
    return any(start <= x < start + wide for start, wide in GAPS)


def place():
    it = Place(WIDE, 13, "HillTown", "Fair", "Roofs", ambient=MOONLIGHT)
    it.stand("FarTower", 74, 4)
    for x in range(WIDE):
        if not is_gap(x):
            it.fill("Paving", x=x, y=5, width=1, height=4)
            for row in range(2):
                it.cover("Bulwark", x, 9 + row, piece=row)
    for start, _ in GAPS:
        for y in (6, 8):
            it.stand("Ramp", start - 3, y)
    for x in range(6, WIDE, 11):
        if not is_gap(x) and not is_gap(x + 1):
            it.story_lamp(x, 5)
    it.stand("Crates", 1, 5)
    it.stand("Barrel", 2, 5)
    it.event("Spoke", 4, 6, "Spoke")
    it.event("Motorcycle", 5, 7, "EmberMotorcycle", "right")
    for start, _ in GAPS:
        for y in range(5, 9):
            it.event("Ramp", start - 1, y)
    for y in range(5, 9):
        it.event("ToFair", 0, y)
        it.event("ToSquare", WIDE - 1, y)
    it.event("Start", 2, 7, "Ember", "right")
    return it
