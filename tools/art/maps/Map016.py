"""The meadow behind the fair: look at the fire, find who gave up on beds, remember what you dream."""

from drawing.placing import OUTSIDE, Place

TRODDEN = """
.....................
.....................
.....................
.....................
.....................
.....................
........#####........
.......#######.......
......#########......
......###########....
......###############
.......##############
........#######..####
.....................
"""


def place():
    it = Place(20, 16, "Roadside", "Fair", ambient=OUTSIDE)
    it.fill("Grass", (2, 2, 3, 2, 1, 1, 1, 1))
    it.terrain("LongGrass", "#####..........######\n####............#####\n##................###\n..\n..\n..\n..\n..\n..\n..\n..\n###\n####\n#####......##\n######....####.......")
    it.terrain("Road", TRODDEN)
    for x, y in ((2, 6), (8, 4), (14, 6)):
        it.stand("Wagon", x, y)
    for x, y, tree in ((0, 2, "Fir"), (3, 1, "DarkFir"), (6, 1, "Fir"), (13, 1, "SmallFir"), (16, 2, "Fir"), (18, 1, "DarkFir"), (0, 8, "Fir"),
                       (0, 14, "DarkFir"), (3, 15, "Fir"), (14, 15, "Fir"), (17, 15, "SmallFir"), (9, 15, "GreenTree")):
        it.stand(tree, x, y)
    for x, y, name in ((7, 9, "Log"), (12, 9, "Log"), (6, 12, "Straw"), (13, 12, "Straw"), (5, 9, "Barrel"), (16, 8, "Crates"), (4, 13, "Shrine"),
                       (13, 7, "Drum"), (18, 9, "Berries")):
        it.stand(name, x, y)
    it.lights.append((10.5, 10.4, 230, 0.4, (0.95, 0.66, 0.34)))  # embers; the flames glow by themselves
    it.event("Campfire", 10, 10, "Campfire")
    it.event("Waking", 0, 0)
    it.event("FortuneTeller", 12, 11, "FortuneTeller", "left")
    it.event("Shrine", 4, 13)
    for y in range(9, 13):
        it.event("ToLanes", 19, y)
    it.event("Start", 17, 11, "Ember", "left")
    return it
