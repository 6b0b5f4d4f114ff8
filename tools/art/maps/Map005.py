"""The tallow cellar under the village: look at the kettle, find the chest, fear the last arch."""

from drawing.placing import BELOW, GOLD, Place

TALLOW = """
....##............
....####..........
.....####.........
......##..........
..................
.............##...
.............###..
..................
"""


def place():
    it = Place(17, 13, "Cellar", ambient=BELOW)
    it.fill("Flags", y=4, height=9)
    it.terrain("Tallow", TALLOW, 0, 6)
    for x in (-1, 3, 7, 11, 15):
        it.stand("Vault", x, 3)
        it.stand("Pier", x + 3, 3)
    it.stand("StepsUp", 3, 3)
    it.stand("Casks", 7, 3)
    it.stand("Watcher", 11, 3)
    it.other_lights.append((12.5, 2.6, 84, 1.1, GOLD))  # the flame, while it is here
    it.stand("Casks", 15, 3)
    for x in (2, 6, 10):
        it.stand("Sconce", x, 2)
    it.stand("Kettle", 5, 8)
    for x, y, kind in ((0, 7, 0), (10, 7, 1), (13, 7, 2), (10, 10, 2), (13, 10, 0)):
        it.stand(f"Rack{kind}", x, y)
    for x, y, name in ((0, 11, "Barrel"), (1, 12, "Barrel"), (16, 12, "Barrel"), (3, 12, "Blocks"), (7, 12, "Tub"),
                       (8, 5, "Candles"), (2, 9, "FewCandles"),
                       (9, 9, "Candles"), (13, 12, "FewCandles"), (15, 5, "Drip"), (4, 10, "Drip")):
        it.stand(name, x, y)
    it.event("Snuff", 3, 7, "Snuff", "right")
    it.event("ToVillage", 4, 3)
    it.event("ToKeeper", 12, 3)
    it.event("Chest", 0, 9, "Chest")
    it.event("FarChest", 16, 8, "Chest")
    it.event("Rat", 15, 11, "Rat", "left")
    it.event("Candles", 8, 5)
    it.event("Start", 8, 9, "Ember", "right")
    return it
