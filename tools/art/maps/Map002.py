"""The village of Dripping: a well that whispers, a smithy that is never shut, and the gate to the hill."""

from drawing.placing import Place

COBBLES = """
..............................
..............................
..............................
.............###..............
.............###..............
.............###..............
.............###..............
.............###..............
..........#########...........
.........###########..........
....#####################.....
....######################....
....######################....
.........###########..........
..........#########...........
...........#######............
.............###..............
.............###..............
.............###..............
.............###..............
.............###..............
"""
LONG_GRASS = """
###........................###
####........................##
###..........................#
##.......#.........#.........#
##......##.........##.........
#........#.........#..........
#.............................
..............................
..............................
###........................###
###.........................##
##...........................#
..............................
##.........................###
####......................####
######.......#..........######
######.......................#
#######....###.....##....#####
########..####......##..######
#########.###........#########
#########.###........#########
"""


def place():
    it = Place(29, 20, "Roadside", "Village")
    it.fill("Grass", (2, 2, 3, 2, 1, 1, 1, 1))
    it.terrain("LongGrass", LONG_GRASS)
    it.terrain("Cobbles", COBBLES)
    for x in range(29):
        if not 11 <= x < 18:
            it.stand(f"Rampart{x % 3 == 1:d}", x, 5)
    it.stand("GateClosed", 11, 5)
    it.stand("Inn", 2, 9)
    it.stand("Smithy", 20, 9)
    it.stand("House", 3, 16)
    it.stand("House", 21, 17)
    for x, y, kind in ((2, 10, 1), (3, 10, 2), (5, 10, 1), (6, 10, 2), (7, 10, 1), (20, 10, 2), (3, 17, 2), (5, 17, 1),
                       (6, 17, 1),
                       (21, 18, 1), (23, 18, 2), (24, 18, 1)):
        it.cover(f"Bed{kind}", x, y)
    for x, y, name in ((13, 11, "Well"), (8, 9, "Barrel"), (26, 9, "Crates"), (25, 10, "Anvil"), (18, 13, "Cart"),
                       (16, 8, "Board"),
                       (9, 17, "Laundry"), (25, 14, "Hay"), (7, 14, "Trough"), (17, 17, "Shrine"), (12, 19,
                               "Milestone")):
        it.stand(name, x, y)
    for x, y in ((9, 7), (18, 6), (8, 12), (21, 12), (11, 15)):
        it.stand("Lamp", x, y)
    for x, y, tree in ((0, 1, "Fir"), (3, 1, "DarkFir"), (5, 1, "SmallFir"), (8, 1, "Fir"), (19, 1, "DarkFir"),
                       (22, 1, "Fir"), (25, 1, "SmallFir"),
                       (27, 1, "Fir"), (0, 13, "Fir"), (27, 13, "GreenTree"), (9, 12, "RedTree"), (0, 18,
                               "DarkFir"), (18, 19, "Fir"), (27, 18, "Fir"),
                       (8, 19, "GreenTree")):
        it.stand(tree, x, y)
    for x, y, name in ((10, 9, "Bush"), (19, 10, "Berries"), (1, 19, "Rocks"), (15, 19, "Stump"),
                       (26, 19, "Mushrooms")):
        it.stand(name, x, y)
    for number, (who, x, y, facing) in enumerate((("Gatekeeper", 12, 6, "down"), ("Knight", 23, 11, "up"),
                                                  ("Farmer", 22, 11, "up"), ("Baker", 7, 11, "right"),
                                                  ("Pedlar", 17, 13, "left"), ("Girl", 15, 11, "left"), ("Boy", 14, 13,
                                                          "down"), ("OldWoman", 10, 15, "up"),
                                                  ("Cat", 10, 13, "left"))):
        it.event(who, x, y, who, facing)
    for x in range(13, 15):
        it.event("ToRoadside", x, 19)
    it.event("ToSmithy", 21, 9)
    it.event("LockedDoor", 4, 16)
    it.event("LockedDoor", 22, 17)
    for x in range(13, 15):
        it.event("Well", x, 11)
    for x in range(13, 16):
        it.event("Gate", x, 5)
    for x in range(16, 18):
        it.event("Board", x, 8)
    it.story_lamp(16, 14)
    it.event("Shrine", 17, 17)
    it.event("Milestone", 12, 19)
    it.event("BakeryDoor", 4, 9)
    it.event("Start", 14, 17, "Ember", "up")
    return it
