"""What all pictures behind a battle share: their size, the leader's candle, and tones that meet softly."""

import math

from picture import BAYER, clamp

WIDTH, HEIGHT, HORIZON = 544, 416, 118
POOL = (236, 214, 300, 84)  # the candle's light on the ground: its middle and its reach


def tone(colors, value, x, y, soft=0.3):
    """One of the colours. Only near the border of two of them they mix in a pattern."""
    place = clamp(value, 0, 0.9999) * len(colors)
    number = int(place)
    part = place - number
    if part > 1 - soft and number + 1 < len(colors):
        share = (part - 1 + soft) / soft
        number += (BAYER[y % 4][x % 4] + 0.5) / 16 < share
    return colors[number]


def candlelight(x, y):
    left, top, wide, tall = POOL
    far = math.hypot((x - left) / wide, (y - top) / (tall if y < top else tall * 1.7))
    return clamp(1 - far) ** 0.8
