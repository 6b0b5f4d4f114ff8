"""The one light of all pictures: a lamp at the upper left, in front, and what is left of the day behind."""

import math


def unit(x, y, z):
    length = math.sqrt(x * x + y * y + z * z) or 1
    return x / length, y / length, z / length


LAMP = unit(-0.72, -0.42, 0.50)  # x to the right, y down, z toward the viewer
DUSK = unit(0.62, -0.70, 0.10)
WRAP = 0.45  # how far the lamp's light reaches round a body


def facing(normal, light):
    return sum(a * b for a, b in zip(normal, light))


def lit(normal):
    """0 where a surface turns away from the lamp, 1 where it looks at it."""
    return max((facing(normal, LAMP) + WRAP) / (1 + WRAP), 0)
