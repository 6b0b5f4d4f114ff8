"""The wood below the inn, larger than anybody remembers it. The lamps are out here, and something likes that."""

import math

from drawing.placing import Place
from picture import scatter

WIDE, TALL = 66, 64
# Ways as corners of lines, each with half its width.
MAIN_ROAD = 1.7, ((44, -2), (44, 6), (38, 12), (38, 18), (46, 24), (45, 31), (34, 34), (24, 31), (17, 36), (18, 45),
                  (28, 50), (27, 57), (20, 60), (20, 66))
PATHS = (
    (1.1, ((38, 16), (28, 12), (19, 14), (12, 11))),  # to the clearing with the campfire
    (1.1, ((45, 29), (54, 32), (57, 40), (52, 47))),  # to the lake
    (1.1, ((28, 51), (38, 53), (46, 57))),  # to the chest behind the lake
    (1.1, ((18, 38), (9, 41), (7, 48))),  # to the stone that somebody still brings flowers to
)
CLEARINGS = (12, 10, 6), (46, 57, 4), (7, 49, 4), (41, 20, 4), (24, 33, 4), (56, 20, 3)
LAKE = (50, 44, 6.5), (43, 46, 5), (56, 50, 4)
LAMPS_OUT = (47, 8), (41, 21), (48, 26), (30, 36), (21, 34), (15, 44), (24, 47), (30, 56)


def distance(x, y, line):
    """How far a point is from a line with corners."""
    nearest = 1e9
    for (ax, ay), (bx, by) in zip(line, line[1:]):
        dx, dy = bx - ax, by - ay
        share = max(0, min(1, ((x - ax) * dx + (y - ay) * dy) / (dx * dx + dy * dy)))
        nearest = min(nearest, math.hypot(x - ax - share * dx, y - ay - share * dy))
    return nearest


def is_in(x, y, circles, more=0.0):
    return any(math.hypot(x - cx, (y - cy) * 1.25) < reach + more for cx, cy, reach in circles)


def is_road(x, y, more=0.0):
    return any(distance(x, y, line) < half + more for half, line in (MAIN_ROAD, *PATHS))


def thicket(x, y):
    """From 0 to 1, how overgrown the wood is: soft patches some cells wide."""
    def at(cx, cy):
        return scatter(cx, cy, 61)

    cx, cy, size = x // 6, y // 6, 6
    fx, fy = x % 6 / size, y % 6 / size
    top = at(cx, cy) * (1 - fx) + at(cx + 1, cy) * fx
    bottom = at(cx, cy + 1) * (1 - fx) + at(cx + 1, cy + 1) * fx
    return top * (1 - fy) + bottom * fy


def plan(has):
    return "\n".join("".join("#" if has(x, y) else "." for x in range(WIDE + 1)) for y in range(TALL + 1))


def place():
    it = Place(WIDE, TALL, "Roadside")
    it.fill("Grass", (2, 2, 3, 2, 1, 1, 1, 1))
    it.terrain("LongGrass", plan(lambda x, y: thicket(x, y) > 0.42 and not is_road(x, y, 1.2)
                                 and not is_in(x, y, CLEARINGS) and not is_in(x, y, LAKE, 1.5)))
    it.terrain("Road", plan(is_road))
    it.terrain("Water", plan(lambda x, y: is_in(x, y, LAKE) and not is_road(x, y, 1.2)))

    taken = set()

    def is_free(x, y, wide=1):
        return not any((x + dx, y + dy) in taken or is_road(x + dx + 0.5, y + dy + 0.5, 0.9)
                       or is_in(x + dx + 0.5, y + dy + 0.5, LAKE, 1.2) for dx in range(wide) for dy in (-1, 0, 1))

    def stand(name, x, y, wide=1):
        it.stand(name, x, y)
        taken.update((x + dx, y) for dx in range(wide))

    for x, y in LAMPS_OUT:
        stand("LampOut", x, y)
    for x, y, name in ((46, 2, "Lamp"), (17, 59, "Lamp"), (41, 3, "Signpost"), (23, 60, "Signpost"), (8, 47, "Shrine"),
                       (5, 48, "Milestone"), (48, 56, "Stump"), (54, 20, "Rocks"), (8, 8, "Stump"), (15, 12, "Log")):
        stand(name, x, y, 2 if name == "Log" else 1)
    # Trees stand in a loose grid, so that there is always a way between them; the rim has none.
    for row in range(1, TALL, 2):
        for column in range(-1, WIDE, 3):
            x, y = column + int(scatter(column, row, 71) * 2), row + int(scatter(column, row, 72) * 2)
            at_rim = min(x, y - 1, WIDE - 3 - x, TALL - 2 - y) < 2
            if not is_free(x, y, 2) or is_in(x + 1, y, CLEARINGS):
                continue
            if at_rim or scatter(column, row, 73) < 0.45 + thicket(x, y) * 0.7:
                kind = int(scatter(column, row, 74) * 12)
                stand(("Fir", "DarkFir", "SmallFir", "Fir", "DarkFir", "Fir", "GreenTree", "DarkFir", "Fir", "SmallFir",
                       "RedTree" if not at_rim else "Fir", "DarkFir")[kind], x, y, 2)
    for y in range(TALL):
        for x in range(WIDE):
            chance = scatter(x, y, 81)
            if chance < 0.035 and is_free(x, y) and (x, y) not in taken:
                stand(("Mushrooms", "Bush", "Berries", "Rocks", "Mushrooms", "Rock", "Stump")[int(chance * 200)], x, y)

    it.event("Moth", 43, 25, "Moth")
    it.event("Drip", 17, 41, "Drip", "left")
    it.event("Chest", 46, 56, "Chest")
    it.event("Pedlar", 11, 10, "Pedlar", "right")
    for x in range(42, 46):
        it.event("ToRoadside", x, 0)
    for x in range(18, 22):
        it.event("WayOut", x, 63)
    it.event("LowerSignpost", 23, 60)
    it.event("Shrine", 8, 47)
    it.event("Milestone", 5, 48)
    it.event("Campfire", 13, 10, "Campfire")
    it.fires.append((13.5, 10.5, 170))
    it.event("Start", 44, 3, "Ember", "down")
    it.event("UpperSignpost", 41, 3)
    for x, y in LAMPS_OUT:
        it.event("DarkLamp", x, y)
    return it
