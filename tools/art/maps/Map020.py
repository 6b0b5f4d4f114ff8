"""The lamplighters' road, high over the town: it was built for somebody in a hurry, and has lost a few stones."""

from drawing.placing import Place
from maps.Map014 import MOONLIGHT

WIDE = 84
GAPS = (17, 3), (33, 4), (49, 3), (65, 5)  # where the road has fallen down, and how far


def is_gap(x):
    return any(start <= x < start + wide for start, wide in GAPS)


def place():
    it = Place(WIDE, 13, "HillTown", "Fair", "Cellar", ambient=MOONLIGHT)
    for x in range(-1, WIDE, 4):
        if not any(is_gap(x + column) for column in range(4)):
            it.stand("Vault", x, 12)
            it.stand("Pier", x + 3, 12)
    for x in range(WIDE):
        if not is_gap(x):
            it.fill("Paving", x=x, y=4, width=1, height=4)
            for row in range(2):
                it.cover("Bulwark", x, 8 + row, piece=row)
    for start, _ in GAPS:
        for y in (5, 7):
            it.stand("Ramp", start - 3, y)
    for x in range(7, WIDE, 9):
        if not is_gap(x) and not is_gap(x + 1) and not is_gap(x + 2):
            it.story_lamp(x, 4)
    it.stand("Crates", 1, 4)
    it.stand("Barrel", 2, 4)
    it.event("Spoke", 4, 5, "Spoke", "right")
    it.event("Motorcycle", 6, 6, "Motorcycle", "right")
    it.event("Riding", 0, 0)
    for start, wide in GAPS:
        for y in range(4, 8):
            it.event("Gap", start - 1, y)
            it.event(f"Jump{wide}", start - 1, y)
            it.event(f"JumpBack{wide}", start + wide, y)
    for y in range(4, 8):
        it.event("ToFair", 0, y)
        it.event("ToSquare", WIDE - 1, y)
    it.event("Start", 2, 6, "Ember", "right")
    return it
