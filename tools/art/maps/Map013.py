"""The landlady's tent: look at the bear, find the good blanket, remember who has been going to bed since dusk."""

from drawing.placing import INSIDE, Place


def place():
    it = Place(17, 13, "Fair", ambient=INSIDE)
    it.fill("Matting", x=2, y=3, width=13, height=10)
    for x in range(2, 15):
        for row in range(3):
            it.cover("Canvas", x, row, piece=row)
    for x, name in ((2, "Cot"), (5, "RedCot"), (12, "Cot")):
        it.stand(name, x, 5)
    it.stand("RedCot", 12, 9)
    it.stand("Stove", 9, 4)
    it.stand("Bear", 3, 9)
    for x, y, name in ((6, 4, "HangingLantern"), (12, 5, "HangingLantern"), (4, 11, "HangingLantern"), (14, 12, "Barrel"), (13, 12, "Crates"),
                       (2, 12, "Drum"), (9, 9, "Bench"), (14, 6, "Straw"), (7, 5, "Shrine")):
        it.stand(name, x, y)
    it.event("Landlady", 10, 6, "Landlady")
    it.event("OldWoman", 6, 10, "OldWoman", "left")
    for x in (3, 4):
        it.event("Bear", x, 9)
    for x in (5, 6):
        it.event("Bed", x, 5)
    for x in (2, 3, 12, 13):
        it.event("OtherBed", x, 5)
    it.event("Shrine", 7, 5)
    for x in range(7, 10):
        it.event("ToLanes", x, 12)
    it.event("Start", 8, 11, "Ember", "up")
    return it
