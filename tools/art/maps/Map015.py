"""Ropes over the market: look down, if you must; find the skylight; fear that something small looks up through it."""

from drawing.placing import Place
from maps.Map014 import MOONLIGHT
from places import roofs


def place():
    it = Place(30, 18, "HillTown", "Fair", "Roofs", ambient=MOONLIGHT)
    it.stand("FarTower", 23, 7)
    roofs.block(it, "Heather", 0, 4, 4, 3, 3, "o.x..")
    roofs.block(it, "Wine", 12, 3, 5, 3, 3, ".o.x.")
    roofs.block(it, "Blue", 10, 11, 8, 3, 2, "x..o.")
    roofs.block(it, "Mossy", 22, 10, 8, 4, 2, ".....")
    for start, end, y in ((4, 11, 5), (18, 21, 12)):
        for x in range(start, end + 1):
            it.stand("RopeLeft" if x == start else "RopeRight" if x == end else "Rope", x, y)
    it.stand("Ladder", 14, 11)
    for x, y, name in ((2, 4, "Chimney"), (15, 3, "Chimney"), (11, 11, "Chimney"), (16, 12, "Weathercock"), (28, 10, "Chimney"), (12, 13, "Nest")):
        it.stand(name, x, y)
    it.stand("Skylight", 25, 12)
    it.event("Skylight", 25, 12)
    it.event("Skylight", 26, 12)
    it.event("Crow", 13, 4, "Crow", "left")
    it.event("Weathercock", 16, 12)
    it.event("Nest", 12, 13)
    it.event("Spider", 23, 12, "Spider", "left")
    it.event("ToRoofs", 0, 5)
    it.event("Start", 1, 5, "Ember", "right")
    return it
