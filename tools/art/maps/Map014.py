"""Over the roofs: look at the tower, find the crow's nest, remember that it is a long way down."""

from drawing.placing import Place
from places import roofs
from places.hilltown import hang_string

MOONLIGHT = (0.56, 0.62, 0.94)


def place():
    it = Place(34, 24, "HillTown", "Fair", "Roofs", ambient=MOONLIGHT)
    it.stand("FarTower", 13, 7)
    roofs.block(it, "Heather", 20, 3, 11, 3, 2, "o.x..")
    roofs.block(it, "Blue", 3, 9, 9, 3, 3, ".o..x")
    roofs.block(it, "Wine", 16, 10, 9, 3, 3, "x.o..")
    roofs.block(it, "Mossy", 1, 17, 10, 3, 2, "o..x.")
    roofs.block(it, "Heather", 20, 17, 11, 3, 2, "..o.x")
    it.stand("Ladder", 8, 17)
    it.stand("Ladder", 22, 10)
    for x, part in ((12, "RopeLeft"), (13, "Rope"), (14, "Rope"), (15, "RopeRight")):
        it.stand(part, x, 11)
    for x in (31, 32, 33):
        it.stand("Plank", x, 4)
    for x, y, name in ((5, 9, "Chimney"), (10, 10, "Chimney"), (18, 10, "Chimney"), (27, 3, "Chimney"), (24, 17, "Chimney"), (3, 17, "Chimney"),
                       (23, 11, "Weathercock"), (28, 18, "Nest"), (21, 4, "Shrine")):
        it.stand(name, x, y)
    hang_string(it, "LongString", 11, 19)
    it.event("Girl", 6, 11, "Girl", "right")
    it.event("Cat", 17, 12, "Cat", "left")
    it.event("Nest", 28, 18)
    it.event("Chest", 30, 18, "Chest")
    it.event("Spider", 19, 11, "Spider")
    it.event("OtherSpider", 25, 4, "Spider", "left")
    it.event("Shrine", 21, 4)
    it.event("JumpDown", 23, 12)
    it.event("JumpUp", 23, 17)
    it.event("Ladder", 2, 19)
    it.event("ToRopes", 33, 4)
    it.event("Start", 3, 18, "Ember", "up")
    return it
