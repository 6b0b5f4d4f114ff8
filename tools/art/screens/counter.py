"""What one sees of a shop: shelves behind a counter, as far as the lantern reaches."""

import math

from drawing.backdrop import tone
from drawing.pixels import Pixels
from drawing.shapes import ball, box, limb
from drawing.small import SmallThing
from picture import BAYER, clamp, rough, scatter
from screens.icons import THINGS_TO_CARRY

WIDTH, HEIGHT = 524, 252
LANTERN = (262, 40)
SHELVES, COUNTER = (76, 142), 206
STOCK = (
    "Candle Candle Stub Candle Lantern Stub . . Candle Lantern Stub Candle Candle Stub Candle",
    "RedTonic RedTonic BlueTonic . GreenTonic Cheese Bread Bread . Soup Coffee Chestnuts . RedWax RedWax",
)
ON_THE_COUNTER = ((74, "Purse"), (104, "Letter"), (396, "BottledFire"), (424, "Kindling"))
HANGING = ((38, "Boots"), (78, "Hat"), (448, "Gloves"), (486, "Herb"))
# From each colour to the next darker one.
DARKER = {light: dark for way in ("WFTwclbpsk", "CE", "El", "oidenmk", "ARHPs", "YBNs", "LGMfk", "aOSm")
          for light, dark in zip(way, way[1:])}


def brightness(x, y):
    left, top = LANTERN
    return clamp(1 - math.hypot((x - left) / 350, (y - top) / 280))


def scale():
    it = SmallThing(56, 52)
    it.add(box(26, 8, 4, 40), "brass", 0.05)
    it.add(ball(28, 48, 12, 3.4), "brass", 0.05)
    it.add(limb([(5, 14), (28, 9), (51, 10)], [1.4, 1.9, 1.4]), "brass", 0.1)
    for x, y in ((6, 32), (50, 26)):
        it.add(limb([(x, y - 17), (x - 6, y)], [0.5, 0.5]) | limb([(x, y - 17), (x + 6, y)], [0.5, 0.5]), "brass", flat=2)
        it.add({place for place in ball(x, y, 7.6, 4.6) if place[1] >= y}, "brass", 0.12)
    it.add(ball(6, 30, 3.4), "wax", flat=4)
    return it.picture()


def board(s, top, thick):
    """With the lamp on its edge, and dark below."""
    for x in range(WIDTH):
        light = brightness(x, top)
        for row in range(thick + 7):
            grain = 0.10 * (rough(x / 26, row / 2, top, 2) - 0.5)
            if row < thick:
                value = 0.16 + 0.72 * light + grain + (0.16 if row == 0 else 0) - (0.12 if row == thick - 1 else 0)
                s.put(x, top + row, tone("kspblcw", value, x, row, 0.2))
            elif (row - thick) / 7 < 0.75 - 0.3 * ((x + row) % 2):
                s.put(x, top + row, "k")


def wall(x, y):
    plank, place = divmod(x + 9, 43)
    grain = 0.22 * (rough(plank * 7 + place / 9, y / 46, plank, 3) - 0.5) + 0.05 * scatter(plank, 3)
    if place == 0:
        return "k"
    return tone("kksspbl", 0.14 + 0.80 * brightness(x, y) + grain - (0.08 if place == 42 else 0), x, y, 0.35)


def shelve(s, thing, left, foot):
    """Its shadow falls away from the lantern, and so does its light."""
    x, y = left + thing.width / 2, foot - 10
    side = clamp((x - LANTERN[0]) / 60, -1, 1) * 4
    for (column, row) in thing.spots:
        place = int(left + column + side), int(foot - thing.height + row + 2)
        if place[1] < foot:
            s.put(*place, DARKER.get(s.get(*place), "k"))
    steps = 2.2 * (1 - brightness(x, y)) - 0.6
    for (column, row), letter in thing.spots.items():
        px, py = int(left + column), int(foot - thing.height + row)
        for _ in range(int(max(steps, 0) + (BAYER[py % 4][px % 4] + 0.5) / 16 * 0.3 + 0.35)):
            letter = DARKER.get(letter, letter)
        s.put(px, py, letter)


def counter():
    s = Pixels(WIDTH, HEIGHT).each(wall)
    things = {name: draw().picture() for name, draw in THINGS_TO_CARRY.items()}
    for number, (top, names) in enumerate(zip(SHELVES, STOCK)):
        board(s, top, 6)
        for place, name in enumerate(names.split()):
            if name != ".":
                shelve(s, things[name], 22 + place * 33 + 5 * scatter(place, number), top + 1)
    for x, name in HANGING:
        s.box(x + 11, 0, 1, 10, "s")
        shelve(s, things[name], x, 34)
    s.box(LANTERN[0], 0, 1, 22, "l")
    lantern = things["Lantern"]
    for (column, row), letter in lantern.spots.items():  # twice as large
        s.box(LANTERN[0] - 24 + column * 2, 18 + row * 2, 2, 2, letter)
    board(s, COUNTER, 10)
    for y in range(COUNTER + 10, HEIGHT):
        for x in range(WIDTH):
            frame = (x + 30) % 116 in (0, 1, 114, 115) or y in (COUNTER + 22, COUNTER + 23)
            value = 0.12 + 0.85 * brightness(x, y - 60) + 0.2 * (rough(x / 40, y / 5, 8, 2) - 0.5) - 0.12 * frame
            s.put(x, y, tone("kksspbl", value, x, y, 0.25))
    for x, name in ON_THE_COUNTER:
        shelve(s, things[name], x, COUNTER + 3)
    shelve(s, scale(), 234, COUNTER + 4)
    return s


DRAWINGS = {"pictures/Counter": counter}
