"""Behind the gate the road climbs. The first lamp burns again; look up, and see the next one go out."""

from drawing.placing import Place

ROAD = """
...........##........
...........##........
...........##........
...........##........
...........##........
...........##........
...........##........
......#######........
......######.........
......##.............
......##.............
......##.............
......##.............
......##.............
......####...........
.......####..........
.........##..........
.........##..........
.........##..........
"""
HIGH = """
######################
######################
######################
######################
"""


def place():
    it = Place(20, 18, "Roadside", "Village")
    it.fill("Grass", (2, 2, 3, 2, 1, 1, 1, 1))
    it.terrain("LongGrass", "##..\n####\n.####\n####\n.##\n", 0, 13)
    it.terrain("LongGrass", "...##\n.####\n#####\n######\n..##\n", 14, 13)
    it.terrain("LongGrass", ".##..\n####.\n.####\n..##.\n", 14, 6)
    it.terrain("Road", ROAD)
    it.terrain("Cliff", HIGH, -1, 0)
    it.terrain("Cliff", "\n".join(["#" * 22] * 12), -1, 0)
    for x in range(20):
        for y, stairs in ((4, (10, 11, 12)), (12, (5, 6, 7))):
            it.stand("CliffFoot", x, y, piece=1 + x % 3)
            if x in stairs:
                it.stand(("StairsLeft", "Stairs", "StairsRight")[stairs.index(x)], x, y)
    for x, y, tree in ((0, 1, "Fir"), (2, 2, "DarkFir"), (5, 1, "Fir"), (15, 1, "DarkFir"), (18, 2, "Fir"),
                       (0, 8, "Fir"), (3, 8, "SmallFir"),
                       (14, 8, "RedTree"), (18, 8, "Fir"), (1, 15, "DarkFir"), (15, 15, "Fir"), (18, 16, "Fir"), (3,
                               17, "Fir"), (13, 17, "SmallFir")):
        it.stand(tree, x, y)
    for x, y, name in ((9, 15, "Lamp"), (13, 2, "LampOut"), (12, 8, "Shrine"), (4, 14, "Milestone"),
                       (12, 14, "Log"), (17, 13, "Rocks"),
                       (8, 9, "Bush"), (1, 9, "Berries"), (8, 1, "Rock")):
        it.stand(name, x, y)
    it.event("Girl", 8, 13, "Girl", "up")
    it.event("Snuffer", 9, 7, "Snuffer", "left")
    for x in range(8, 11):
        it.event("ToVillage", x, 17)
    it.story_lamp(8, 7)
    for x in range(5, 8):
        it.event("Terrace", x, 11)
    it.event("Shrine", 12, 8)
    for x in range(10, 13):
        it.event("RoadOn", x, 0)
    it.event("Start", 9, 17, "Ember", "up")
    return it
