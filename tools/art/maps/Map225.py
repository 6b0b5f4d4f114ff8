"""Behind the wheel: a cog, a thread, a pedal, and a boot."""

from drawing.placing import BELOW, Place


def place():
    it = Place(17, 13, "HillTown", "Fair", "Backstage", ambient=BELOW)
    it.fill("Paving", y=3, height=10)
    for x in range(17):
        for row in range(3):
            it.cover("Canvas", x, row, piece=row)
    it.stand("WheelBack", 5, 10)
    for x, y, name in ((1, 5, "Crates"), (2, 5, "Barrel"), (15, 5, "Barrel"), (14, 9, "Drum"), (1, 10, "Straw"), (15, 11, "Crates"), (13, 5, "Crates")):
        it.stand(name, x, y)
    it.event("Boy", 12, 10, "Boy", "left")
    it.event("Pedal", 9, 10)
    it.event("Pedal", 10, 10)
    it.event("Chest", 2, 8, "Chest")
    for x in range(17):
        it.event("ToWheel", x, 12)
    it.event("Start", 3, 11, "Ember", "right")
    return it
