"""The square before the tower, in the morning: look at everybody, find the right door, remember the way here."""

from drawing.placing import Place

MORNING = (1.26, 1.14, 1.10)
SUN = (1.0, 0.56, 0.22)
BEAMS = ((0, 4), (0, 8), (9, 15))  # where the sun comes between the roofs, and falls across the square


def place():
    it = Place(27, 21, "HillTown", "TowerFoot", "Fair", "Roadside", "Village", ambient=MORNING)
    it.fill("Paving", y=4, height=17)
    for x, foot, kind in ((-2, 1, 0), (4, 1, 1), (10, 1, 0), (16, 1, 1), (18, 1, 0), (24, 1, 1), (-4, 3, 1), (2, 3, 0), (8, 3, 1), (14, 3, 0),
                          (17, 3, 1), (22, 3, 0)):
        it.stand(f"FarHouses{kind}", x, foot)
    for name, x in (("WideHouse", -1), ("BlueHouse", 4), ("MossyHouse", 19), ("WineHouse", 22)):
        it.stand(name, x, 7)
    it.stand("Tower", 9, 9)
    for x, y in ((7, 12), (19, 12), (7, 18), (19, 18)):
        it.stand("Lamp", x, y)
    for name, x, y in (("Bench", 3, 10), ("Barrel", 8, 8), ("PieStall", 21, 13), ("Drum", 5, 15), ("RedTree", 1, 12),
                       ("RedTree", 24, 17), ("CandleStall", 2, 18), ("Crates", 5, 18), ("Barrel", 24, 13), ("Bench", 22, 19), ("Cart", 17, 8),
                       ("Bush", 3, 12), ("Bush", 26, 17), ("Hay", 24, 9)):
        it.stand(name, x, y)
    for x in (*range(-1, 7), *range(19, 26)):
        it.cover(f"Bed{1 + x % 2}", x, 8)
    it.lights = [(13, 0, 620, 0.8, (0.9, 0.4, 0.3))]  # no lamp shows by day
    for x, y in BEAMS:
        spots = [(x + far * 1.1, y + far * 0.62) for far in range(0, 30, 2)]
        it.lights += [(*spot, 115, 0.6, SUN) for spot in spots if spot[0] < 27 and spot[1] < 21]
    it.event("Morning", 0, 20)
    for name, x, y, facing in (("Vyra", 12, 13, "down"), ("Snuff", 8, 13, "up"), ("Bellows", 11, 14, "up"), ("Rush", 16, 13, "left"),
                               ("Taper", 20, 14, "up"), ("Girl", 17, 16, "left"), ("Farmer", 16, 16, "right"), ("OldWoman", 22, 14, "down"),
                               ("Knight", 14, 18, "up"), ("Vuri", 5, 11, "down")):
        it.event(name, x, y, name, facing)
    it.event("Home", 20, 7)
    it.event("Home", 21, 7)
    it.event("Start", 13, 13, "Ember", "down")
    return it
