"""The roadside below Dripping: the inn, the pond, and the last lamp that Old Snuff has lit."""

from drawing.placing import Place

ROAD = """
.............##...
.............##...
.............##...
.............##...
.............##...
.............##...
....##.......##...
....##......###...
....##.....####...
.############.....
############......
###...............
##................
#.................
"""
LONG_GRASS = """
##......###.....##
##......###.....##
##.......#......##
#.........#.......
#.........#.......
..................
.................#
#...............##
#................#
..................
..................
......####........
....########......
...##########.....
"""
HIGH = """
..........########
..........########
..........########
..................
"""
POND = """
.####
.####
#####
"""


def place():
    it = Place(17, 13, "Roadside", "Village")
    it.fill("Grass", (2, 2, 3, 2, 1, 1, 1, 1))
    it.terrain("LongGrass", LONG_GRASS)
    it.terrain("Road", ROAD)
    it.terrain("Water", POND, 13, 11)
    it.terrain("Cliff", HIGH)
    it.stand("CliffFoot", 9, 3, piece=0)
    for x in range(10, 17):
        it.stand("CliffFoot", x, 3, piece=1 + x % 3)
    for x, part in ((12, "StairsLeft"), (13, "Stairs"), (14, "StairsRight")):
        it.stand(part, x, 3)
    it.stand("Inn", 2, 5)
    for x, kind in ((2, 1), (3, 2), (5, 1), (6, 2), (7, 1)):
        it.cover(f"Bed{kind}", x, 6)
    it.stand("Well", 0, 6)
    it.stand("Barrel", 8, 5)
    for x, part in ((0, "Fence"), (1, "Fence"), (2, "Fence"), (3, "FenceRight"), (6, "FenceLeft"), (7, "Fence"),
                    (8, "FenceRight")):
        it.stand(part, x, 7)
    for x, y, tree in ((0, 2, "Fir"), (8, 2, "SmallFir"), (10, 1, "DarkFir"), (15, 1, "Fir"), (15, 7, "Fir"),
                       (9, 6, "RedTree"),
                       (4, 12, "Fir"), (6, 12, "SmallFir"), (9, 12, "DarkFir")):
        it.stand(tree, x, y)
    for x, y, name in ((10, 7, "Signpost"), (12, 10, "Bush"), (0, 8, "Rocks"), (16, 9, "Berries"), (11, 12, "Log"),
                       (8, 10, "Mushrooms")):
        it.stand(name, x, y)
    for x, y in ((7, 8), (11, 8), (2, 11), (14, 9)):
        it.stand("Lamp", x, y)
    it.stand("LampOut", 12, 1)
    it.stand("Glimmer", 14, 12)
    it.event("Snuff", 12, 8, "Snuff", "left")
    it.event("Baker", 4, 7, "Baker")
    for x in range(13, 15):
        it.event("ToVillage", x, 0)
    for y in range(9, 13):
        it.event("ToWood", 0, y)
    it.event("ToInn", 4, 5)
    it.event("Signpost", 10, 7)
    it.event("Barrel", 8, 5)
    it.event("Book", 15, 9, "Book")
    it.event("LampMoth", 7, 7, "Moth")
    it.event("Start", 10, 9, "Ember", "right")
    return it
