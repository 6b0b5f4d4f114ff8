"""Over the roofs: look at the tower, find the crow's nest, remember that it is a long way down."""

from drawing.placing import Place
from places import roofs

MOONLIGHT = (0.72, 0.76, 1.06)


def place():
    it = Place(34, 21, "HillTown", "Fair", "Roofs", ambient=MOONLIGHT)
    it.stand("FarTower", 12, 6)
    roofs.block(it, "Heather", 20, 1, 11, 3, "o.x..")
    roofs.block(it, "Blue", 2, 8, 10, 3, ".o..x")
    roofs.block(it, "Wine", 16, 8, 9, 3, "o..o.x.")
    roofs.block(it, "Mossy", 1, 15, 10, 3, "o..x.")
    roofs.block(it, "Heather", 20, 15, 11, 3, "..o.x")
    it.cover("LooseSlates", 20, 3)
    it.stand("Ladder", 8, 14)
    it.stand("Ladder", 22, 7)
    it.stand("Drainpipe", 23, 14)
    for x, part in ((12, "RopeLeft"), (13, "Rope"), (14, "Rope"), (15, "RopeRight")):
        it.stand(part, x, 9)
    for x in (31, 32, 33):
        it.stand("Plank", x, 2)
    for x, y, name in ((5, 8, "Chimney"), (10, 8, "Chimney"), (18, 8, "Chimney"), (27, 1, "Chimney"), (24, 15, "Chimney"), (4, 15, "Chimney"),
                       (24, 8, "Weathercock"), (28, 16, "Nest"), (21, 2, "Shrine")):
        it.stand(name, x, y)
    it.event("Girl", 6, 10, "Girl", "right")
    it.event("Cat", 17, 10, "Cat", "left")
    it.event("Nest", 28, 16)
    it.event("Chest", 30, 16, "Chest")
    it.event("Spider", 19, 9, "Spider")
    it.event("Moth", 26, 2, "Moth", "left")
    it.event("Shrine", 21, 2)
    it.event("JumpDown", 23, 11)
    it.event("JumpUp", 23, 14)
    it.event("Ladder", 1, 16)
    it.event("ToRopes", 33, 2)
    it.event("Chimney", 24, 15)
    it.event("Start", 2, 16, "Ember", "right")
    it.event("Weathercock", 24, 8)
    it.event("LooseSlates", 20, 3)
    it.event("Warmth", 22, 3)
    return it
