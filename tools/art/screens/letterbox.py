"""What lies around the game on wide and on tall screens: the wood at night, two lamps, and a frame.

The game draws 4096 pixels of art for a background or its details and 2048 for a frame, three to each of its own
pixels: so they are a third as wide here. Their middle lies behind the game.
"""

import math
from functools import partial

from drawing.backdrop import tone
from drawing.pixels import Pixels
from picture import noise, rough, scatter
from places.outdoors import lamp
from screens.windows import STUD

WIDE, HIGH = 1366, 1100
VIEW = (544, 416)


def trunk(picture, x, wide, seed):
    """A tree of which only the stem is seen, with the dusk on one side."""
    for y in range(HIGH):
        middle = x + 5 * noise(y / 160, seed, 3) - 2
        for column in range(wide):
            share = column / wide
            bark = rough((column + seed * 9) / 4, y / 26, seed, 2)
            bright = 0.10 + 0.32 * (share > 0.84) + 0.30 * (bark - 0.5) * (share > 0.3)
            picture.put(middle + column, y, tone("kkkmmnn", bright, column, y, 0.05))


def wood():
    """Trunks before trunks, darker toward the middle, where nobody looks; both halves are alike."""
    half = Pixels(WIDE // 2, HIGH)
    for y in range(HIGH):
        mist = 0.30 + 0.5 * math.exp(-(((y - 620) / 190) ** 2))
        for x in range(half.width):
            drift = rough(x / 210, y / 120, 5, 2) - 0.5
            half.put(x, y, tone("kkmmmnn", mist * (0.8 + 0.7 * drift), x, y, 0.4))
    for layer, (count, thick) in enumerate(((13, 9), (9, 18), (5, 34))):
        for each in range(count):
            x = (each + 0.7 * scatter(each, layer)) * half.width / count
            trunk(half, x, int(thick * (0.7 + 0.6 * scatter(each, layer, 2))), each + layer * 20)
    for each in range(26):  # eyes, here and there
        x, y = int(scatter(each, 40) * 560), 200 + int(scatter(each, 41) * 700)
        if each % 4 == 0:
            half.type(x, y, ("C..C", "E..E"))
    return Pixels(WIDE, HIGH).lay(half).lay(half.mirrored(), WIDE // 2)


def lamps(is_lit):
    """One on each side, as near to the game as its frame lets them stand."""
    picture = Pixels(WIDE, VIEW[1])
    for x in (WIDE // 2 - VIEW[0] // 2 - 66, WIDE // 2 + VIEW[0] // 2 + 34):
        if is_lit:
            for radius, alpha in ((30, 2), (22, 3), (14, 4)):
                for dy in range(-radius, radius + 1):
                    wide = int(math.sqrt(radius * radius - dy * dy))
                    picture.box(x + 16 - wide, 296 + dy, 2 * wide, 1, "E" if radius > 22 else "C", alpha)
        picture.lay(lamp(is_lit), x, 286)
        for y in range(349, VIEW[1]):
            picture.type(x + 14, y, ["Spk"])
    return picture


def frame():
    """The line of the game's windows, once more around everything."""
    picture = Pixels(VIEW[0] + 138, VIEW[1] + 138)
    left, top, wide, tall = 63, 63, VIEW[0] + 12, VIEW[1] + 12
    for depth, near, far in ((0, "k", "k"), (1, "w", "b"), (2, "c", "l"), (3, "b", "p"), (4, "k", "k"), (5, "k", "k")):
        x, y, w, h = left + depth, top + depth, wide - 2 * depth, tall - 2 * depth
        picture.box(x, y, w, 1, near).box(x, y, 1, h, near).box(x, y + h - 1, w, 1, far).box(x + w - 1, y, 1, h, far)
    for x in (left - 1, left + wide - 7):
        for y in (top - 1, top + tall - 7):
            picture.type(x, y, STUD)
    return picture


DRAWINGS = {
    "letterbox/Wood": wood,
    "letterbox/Lamps": partial(lamps, True),
    "letterbox/LampsOut": partial(lamps, False),
    "letterbox/Frame": frame,
}
