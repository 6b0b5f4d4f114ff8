"""Ground that goes on from tile to tile: spots of one colour each, and terrains that are painted by their corners."""

import math
from functools import cache

from picture import clamp, scatter

SIDE = 32
# Which corners of a tile belong to a terrain: upper left, upper right, lower left, lower right.
CORNERS = [tuple((number >> corner) & 1 for corner in range(4)) for number in range(1, 16)]
BLADES = (0, 1, 3, 1, 0, 0, 2, 4, 2, 0, 1, 0, 0, 3, 1, 0, 0, 1, 2, 0, 0, 4, 2, 1, 0, 0, 1, 3, 0, 2, 1, 0)  # of grass


@cache
def ripple(x, y, size, seed):
    """Noise that is the same in every tile."""
    count = SIDE // size
    left, top = math.floor(x / size), math.floor(y / size)
    u, v = x / size - left, y / size - top
    u, v = u * u * (3 - 2 * u), v * v * (3 - 2 * v)
    (a, b), (c, d) = [[scatter(i % count, j % count, seed) for i in (left, left + 1)] for j in (top, top + 1)]
    return (a * (1 - u) + b * u) * (1 - v) + (c * (1 - u) + d * u) * v


@cache
def grains(wide, tall, seed):
    """For each pixel of a tile how far the middle of its spot of colour is, and the spot's number."""
    columns, rows, table = SIDE // wide, SIDE // tall, {}
    for y in range(SIDE):
        for x in range(SIDE):
            spots = []
            for j in range(y // tall - 1, y // tall + 2):
                for i in range(x // wide - 2, x // wide + 2):
                    p, q = i % columns, j % rows
                    dx = (i + 0.5 * (j % 2) + 0.2 + scatter(p, q, seed) * 0.6) * wide - x
                    dy = (j + 0.2 + scatter(p, q, seed, 2) * 0.6) * tall - y
                    spots.append((((dx - 0.5) / wide) ** 2 + ((dy - 0.5) / tall) ** 2, dx, dy, p * 97 + q))
            table[x, y] = min(spots)[1:]
    return table


def grain(x, y, cell, seed):
    """The middle of the spot of colour that this pixel belongs to, and the spot's number."""
    dx, dy, number = grains(*cell, seed)[x % SIDE, y % SIDE]
    return x + dx, y + dy, number


def spot(x, y, cell, seed, variant):
    """A number for the spot of colour here, and its middle. Spots on a tile's border are the same in all variants."""
    u, v, number = grain(x, y, cell, seed)
    is_inner = cell[0] < u < SIDE - cell[0] and cell[1] < v < SIDE - cell[1]
    return scatter(number, seed, variant * is_inner), u, v


def inside(x, y, corners, square=2):
    """How far inside a terrain this pixel is. With a larger `square` its corners are less round."""
    x, y, half = x + 0.5, y + 0.5, SIDE / 2

    def far(corner):
        dx, dy = x - SIDE * (corner % 2), y - SIDE * (corner // 2)
        return (abs(dx) ** square + abs(dy) ** square) ** (1 / square)

    count = sum(corners)
    if count in (0, 4):
        return half if count else -half
    if count == 1:
        return half - far(corners.index(1))
    if count == 3:
        return far(corners.index(0)) - half
    if corners[0] == corners[1]:
        return half - y if corners[0] else y - half
    if corners[0] == corners[2]:
        return half - x if corners[0] else x - half
    return max(half - far(corner) for corner in range(4) if corners[corner])


@cache
def wobble(x, y, seed, variant=0):
    """Bends a border. Where the tile ends all variants bend alike."""
    common = (ripple(x, y, 8, seed) - 0.5) * 5 + (ripple(x, y, 4, seed + 1) - 0.5) * 3
    if not variant:
        return common
    own = (ripple(x, y, 8, seed + variant * 7) - 0.5) * 9 - (ripple(x, y, 8, seed) - 0.5) * 4
    return common + own * clamp(min(x, y, SIDE - 1 - x, SIDE - 1 - y) / 7)


def edge(corners, seed, variant=0):
    """How far inside a terrain a pixel is; and the same with blades of grass that stand up into it from below."""

    @cache
    def at(x, y):
        return inside(x, y, corners) + wobble(x, y, seed, variant)

    def bladed(x, y):
        return min(at(x, y), at(x, y + BLADES[x % SIDE]) + 0.5)

    return at, bladed
