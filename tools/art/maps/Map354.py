"""Down along the fall of red wax: ledge after ledge, with the whole tower behind them."""

from drawing.placing import Place

# Each ledge: its row, its first column and how many; then the column in which iron steps lead on, and how many rows.
LEDGES = ((4, 1, 6, 5, 4), (9, 3, 12, 13, 4), (14, 9, 7, 10, 5), (20, 1, 12, 2, 4), (25, 1, 8, 7, 5), (31, 5, 11, 14, 4),
          (36, 9, 7, 15, 2))


def place():
    it = Place(17, 39, "TowerHall", "TowerInside", "TowerTop", "Cellar", ambient=(0.62, 0.46, 0.62))
    for row, first, wide, steps, down in LEDGES:
        it.fill("Flags", x=first, y=row, width=wide, height=2)
        for x in range(first, first + wide):
            if x != steps:
                it.stand("Brink", x, row + 2, piece=(x + row) % 6)
        for y in range(row + 2, row + 2 + down - 1):
            it.cover("Treads", steps, y)
    for x, y, kind in ((2, 4, 0), (11, 9, 1), (14, 14, 2), (9, 20, 0), (11, 20, 3), (1, 25, 1), (6, 31, 2), (13, 36, 0)):
        it.stand(f"Dead{kind}", x, y)
    for row, first, wide, *_ in LEDGES:
        it.lights.append((first + wide / 2, row + 1, 190, 0.55, (0.80, 0.36, 0.28)))
    for x, y in ((9, 10), (7, 21), (10, 32)):
        it.cover("Gap", x, y)
    it.cover("Treads", 1, 2)
    it.cover("Treads", 1, 3)
    it.stand("Lanterns", 4, 21)
    it.event("ToHall", 1, 3)
    it.event("Chest", 1, 20, "Chest")
    it.event("Candles", 11, 20)
    it.event("Lanterns", 4, 21)
    it.event("Lanterns", 5, 21)
    it.event("Drip", 7, 26, "Drip")
    it.event("ToStore", 15, 37)
    it.event("Start", 2, 5, "Ember", "right")
    for x, y in ((9, 10), (7, 21), (10, 32)):
        it.event("Gap", x, y)
    return it
