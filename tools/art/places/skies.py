"""What lies behind a map, far away: it moves more slowly than the ground, and goes on where it ends."""

import math

from drawing.backdrop import tone
from drawing.pixels import Pixels
from picture import clamp, scatter


def drift(x, y, wide, tall, seed):
    """Soft noise that comes back after `wide` and `tall` pixels."""
    value = 0.0
    for each, (across, down) in enumerate(((1, 2), (2, 3), (3, 5), (5, 4))):
        turn = 2 * math.pi * (across * x / wide + scatter(each, seed))
        value += math.sin(turn + 1.7 * math.sin(2 * math.pi * down * y / tall + each * 2)) / (each + 1.5)
    return value / 3


def night():
    """Stars and slow clouds, the same on all sides."""
    s = Pixels(576, 416)
    for y in range(s.height):
        for x in range(s.width):
            s.put(x, y, tone("kmmnne", 0.26 + 0.62 * drift(x, y, s.width, s.height, 3), x, y, 0.5))
    for star in range(120):
        x, y = int(scatter(star, 1) * s.width), int(scatter(star, 2) * s.height)
        if s.get(x, y) in ("k", "m"):
            s.put(x, y, "o" if scatter(star, 3) > 0.7 else "d")
    return s


def depths():
    """Under the cellar there is more cellar: a red glow that breathes in the dark."""
    s = Pixels(544, 416)
    for y in range(s.height):
        for x in range(s.width):
            glow = clamp(0.34 + 0.84 * drift(x, y, s.width, s.height, 8))
            s.put(x, y, tone("kkkssPN", glow, x, y, 0.5))
    return s


DRAWINGS = {"parallaxes/Night": night, "parallaxes/Depths": depths}
