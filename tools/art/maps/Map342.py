"""A dream: the road at last, lit all the way, and nobody on it but a bird."""

from drawing.placing import Place

TALL = 34


def place():
    it = Place(17, TALL, "Roadside", "Roofs", ambient=(0.44, 0.46, 0.80))
    it.terrain("Road", "\n".join(["......#####......"] * (TALL + 2)), 0, -1)
    for y in range(3, TALL, 4):
        for x in (4, 11):
            it.event("Lamp", x, y, "Lamp")
            it.other_lights += it.lights_of("Lamp", x, y)
    it.stand("Nest", 8, 3)
    it.event("Crow", 8, 4, "Crow")
    it.event("Arrival", 0, 0)
    for x in range(5, 12):
        it.event("Halfway", x, 14)
    it.event("Start", 8, TALL - 3, "Ember", "up")
    for x in (5, 6, 7, 9, 10):
        it.event("RoundTheCrow", x, 4)
    return it
