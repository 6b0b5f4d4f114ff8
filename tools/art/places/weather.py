"""What falls and drifts over a map. templates/Weather.json and Mist.json let it move."""

import math

from drawing.pixels import Pixels
from picture import scatter, smooth

MIST = 256  # pixels a side, after which it begins again


def drop(tall, lean):
    """It leans one pixel to the left on its way down, and is brightest at its lower end."""
    picture = Pixels(2, tall)
    for y in range(tall):
        picture.put(0 if y > tall * lean else 1, y, "d" if y < tall * 0.4 else "i" if y < tall * 0.8 else "o",
                    4 + 12 * y // tall)
    return picture


def flake():
    return Pixels(4, 4).type(0, 0, (".W..", "WWW.", ".W..")).type(2, 2, ("o",))


def billow(x, y, size, seed):
    """From 0 to 1: soft spots of this size, which repeat with the picture."""
    count = MIST // size
    column, row = int(x // size), int(y // size)
    right, down = smooth(0, 1, x / size % 1), smooth(0, 1, y / size % 1)

    def at(dx, dy):
        return scatter((column + dx) % count, (row + dy) % count, seed)

    top = at(0, 0) + (at(1, 0) - at(0, 0)) * right
    bottom = at(0, 1) + (at(1, 1) - at(0, 1)) * right
    return top + (bottom - top) * down


def mist():
    """Its density, which the shader mixes with itself."""
    picture = Pixels(MIST, MIST)
    for y in range(MIST):
        for x in range(MIST):
            much = 0.6 * billow(x, y * 2 % MIST, 64, 3) + 0.3 * billow(x, y * 2 % MIST, 32, 5) + \
                0.1 * billow(x, y * 2 % MIST, 16, 7)
            picture.put(x, y, "i", math.floor(15 * much) + 1)
    return picture


DRAWINGS = {
    "weather/Snow": flake,
    "weather/Rain": lambda: drop(16, 0.5),
    "weather/Storm": lambda: drop(24, 0.5),
    "weather/Mist": mist,
}
