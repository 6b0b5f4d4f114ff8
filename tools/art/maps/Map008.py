"""Under the cellar, where it keeps the first flame. The wax on the floor is still warm, and some of it is red."""

from drawing.placing import BELOW, GOLD, Place

TALLOW = """
......#####.......
....#########.....
...###########....
...############...
....##########....
.....########.....
.......####.......
........##........
........##........
"""
RED = """
.##...
####..
.####.
..##..
"""


def place():
    it = Place(17, 15, "Cellar", ambient=tuple(part * 0.8 for part in BELOW))
    it.fill("Flags", y=4, height=11)
    it.terrain("Tallow", TALLOW, 0, 5)
    it.terrain("RedWax", RED, 12, 10)
    for x in (-1, 3, 7, 11, 15):
        it.stand("Vault", x, 3)
        it.stand("Pier", x + 3, 3)
    it.stand("Casks", 3, 3)
    it.stand("StepsUp", 11, 3)
    for x, y, name in ((5, 6, "Candles"), (11, 6, "Candles"), (4, 8, "FewCandles"), (12, 8, "FewCandles"),
                       (7, 11, "Candles"), (10, 11, "FewCandles"),
                       (0, 7, "Rack2"), (14, 7, "Rack1"), (0, 14, "Rack0"), (3, 13, "Tub"), (15, 14, "Blocks"), (0, 10,
                               "Barrel"), (16, 9, "Barrel"),
                       (6, 13, "Drip"), (13, 6, "Drip"), (2, 5, "Drip")):
        it.stand(name, x, y)
    it.stand("Web", 0, 5)
    it.event("Keeper", 8, 5, "Keeper")
    it.event("Rat", 13, 11, "Rat", "left")
    it.event("Chest", 2, 10, "Chest")
    it.event("ToCellar", 12, 3)
    for x in (6, 7, 9, 10):
        it.event("KeepersLeg", x, 5)
    it.other_lights += [(8.5, 5.2, 150, 1.1, GOLD), (8.5, 4.6, 60, 0.6, GOLD)]  # the flame, while it is here
    it.event("Start", 8, 13, "Ember", "up")
    return it
