"""Ropes over the market: look down, if you must; find the skylight; fear that something small looks up through it."""

from drawing.placing import Place
from maps.Map014 import MOONLIGHT
from places import roofs


def place():
    it = Place(30, 17, "HillTown", "Fair", "Roofs", ambient=MOONLIGHT)
    it.stand("FarTower", 22, 6)
    roofs.block(it, "Heather", 0, 3, 4, 3, "o.x..")
    roofs.block(it, "Wine", 12, 3, 5, 3, ".o.x.")
    roofs.block(it, "Blue", 10, 10, 8, 3, "x..o.")
    roofs.block(it, "Sooty", 22, 9, 8, 4, ".....")
    for start, end, y in ((4, 11, 4), (18, 21, 11)):
        for x in range(start, end + 1):
            it.stand("RopeLeft" if x == start else "RopeRight" if x == end else "Rope", x, y)
    it.stand("Ladder", 14, 9)
    for x, y, name in ((2, 3, "Chimney"), (15, 3, "Chimney"), (11, 10, "Chimney"), (16, 10, "Weathercock"), (28, 9, "Chimney"), (12, 12, "Nest")):
        it.stand(name, x, y)
    it.stand("Skylight", 25, 11)
    it.event("Skylight", 25, 11)
    it.event("Skylight", 26, 11)
    it.event("Crow", 13, 5, "Crow", "left")
    it.event("Weathercock", 16, 10)
    it.event("Nest", 12, 12)
    it.event("Spider", 23, 11, "Spider", "left")
    it.event("ToRoofs", 0, 4)
    it.event("Chimney", 28, 9)
    it.event("Start", 1, 4, "Ember", "right")
    return it
