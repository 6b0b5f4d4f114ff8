"""The top of the tower: a ring of floor round what the great lamp has become, and nothing beside it."""

from drawing.placing import Place

ROWS = ((6, 4, 13), (7, 2, 15), (8, 1, 16), (9, 1, 16), (10, 2, 15), (11, 4, 13))  # row, first column, last one + 1
RED = """
....###...
..#######.
.########.
..#####...
...##.....
"""


def place():
    it = Place(17, 14, "Cellar", "TowerTop", ambient=(0.62, 0.52, 0.78))
    floor = {(x, y) for y, first, last in ROWS for x in range(first, last)}
    for y, first, last in ROWS:
        it.fill("Flags", x=first, y=y, width=last - first, height=1)
    it.terrain("RedWax", RED, 4, 6)
    for x in range(17):
        top = min((y for column, y in floor if column == x), default=None)
        if top is None:
            continue
        it.stand("Brink", x, max(y for column, y in floor if column == x) + 1, piece=x % 6)
        if not 6 < x < 10:
            it.stand("Rail1" if x == 6 else "Rail2" if x == 10 else "Rail0", x, top)
    for x, y, name in ((2, 8, "DeadCandles0"), (14, 8, "DeadCandles1"), (1, 9, "DeadCandles2"), (15, 9, "DeadCandles0"),
                       (12, 7, "DeadCandles2"), (4, 10, "Candles"), (13, 10, "FewCandles")):
        it.stand(name, x, y)
    it.cover("Hatch", 8, 11)
    it.event("Candles", 4, 10)
    for x in range(6, 11):
        it.event("Dezur", x, 7)
    it.event("Stairs", 8, 11)
    it.event("Stairs", 9, 11)
    it.event("Vyra", 8, 8)
    it.event("Start", 8, 10, "Ember", "up")
    return it
