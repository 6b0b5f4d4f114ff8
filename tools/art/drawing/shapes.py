"""Shapes as sets of pixels: outlines by hand, roundness computed."""

import math

from drawing.clusters import BESIDE
from picture import scatter


def curve(points, closed=True, steps=7):
    """A smooth line through the points. A point with a third value is a sharp corner."""
    count = len(points)
    line = []

    def near(place):
        return points[place % count] if closed else points[min(max(place, 0), count - 1)]

    for at in range(count if closed else count - 1):
        p0, p1, p2, p3 = (near(at + offset) for offset in (-1, 0, 1, 2))
        if len(p1) > 2:
            p0 = p1
        if len(p2) > 2:
            p3 = p2
        for step in range(steps):
            t = step / steps
            line.append(tuple(
                0.5 * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t**3)
                for a, b, c, d in zip(p0[:2], p1[:2], p2[:2], p3[:2])
            ))
    if not closed:
        line.append(tuple(points[-1][:2]))
    return line


def area(*line):
    """What lies within straight edges from point to point: the pixels whose middle is inside."""
    pixels = set()
    for y in range(int(min(point[1] for point in line)) - 1, int(max(point[1] for point in line)) + 2):
        middle, cuts = y + 0.5, []
        for (x1, y1), (x2, y2) in zip(line, line[1:] + line[:1]):
            if (y1 <= middle) != (y2 <= middle):
                cuts.append(x1 + (middle - y1) * (x2 - x1) / (y2 - y1))
        cuts.sort()
        for left, right in zip(cuts[::2], cuts[1::2]):
            pixels.update((x, y) for x in range(math.ceil(left - 0.5), math.floor(right - 0.5) + 1))
    return pixels


def blob(*points):
    """What lies within a smooth line through the points."""
    return area(*curve(points))


def box(x, y, width, height):
    return {(column, row) for row in range(y, y + height) for column in range(x, x + width)}


def ball(x, y, wide, tall=None):
    tall = tall or wide
    return {
        (column, row)
        for row in range(int(y - tall) - 1, int(y + tall) + 2)
        for column in range(int(x - wide) - 1, int(x + wide) + 2)
        if ((column + 0.5 - x) / wide) ** 2 + ((row + 0.5 - y) / tall) ** 2 < 1
    }


def ring(x, y, outer, inner):
    return ball(x, y, outer) - ball(x, y, inner)


def between(values, share):
    """A value on the way from the first to the last."""
    place = share * (len(values) - 1)
    first = min(int(place), len(values) - 2)
    return values[first] + (values[first + 1] - values[first]) * (place - first)


def limb(points, thick):
    """A line that is as thick at each point as `thick` says (radius)."""
    line, pixels = curve(points, False, 10), set()
    for at, (x, y) in enumerate(line):
        radius = max(between(thick, at / (len(line) - 1)), 0.5)
        pixels |= {(math.floor(x), math.floor(y))} if radius < 0.8 else ball(x, y, radius)
    return pixels


def tufts(x, y, wide, tall, count, deep, seed=0):
    """A round shape with tips of fur."""
    line = []
    for each in range(count * 2):
        angle = math.pi * (each + 0.5) / count
        far = 1 + (deep if each % 2 else -deep) * (0.7 + 0.6 * scatter(each, seed))
        line.append((x + wide * far * math.cos(angle), y + tall * far * math.sin(angle)))
    return area(*line)


def mirror(pixels, middle):
    """The same on the other side of a line between pixels."""
    return {(2 * middle - 1 - x, y) for x, y in pixels}


def shrunk(pixels, steps):
    for _ in range(steps):
        pixels = {(x, y) for x, y in pixels if all((x + dx, y + dy) in pixels for dx, dy in BESIDE)}
    return pixels


def swell(pixels, rounds=70):
    """Heights over the pixels as if they were a cushion: a disc becomes half a ball."""
    left, top = min(x for x, _ in pixels) - 1, min(y for _, y in pixels) - 1
    wide = max(x for x, _ in pixels) - left + 2
    tall = max(y for _, y in pixels) - top + 2
    grid = [0.0] * (wide * tall)
    places = sorted((y - top) * wide + x - left for x, y in pixels)
    for _ in range(rounds):
        for at in places:
            around = grid[at - 1] + grid[at + 1] + grid[at - wide] + grid[at + wide]
            grid[at] += 1.85 * ((around + 1) / 4 - grid[at])
    return {(at % wide + left, at // wide + top): 2 * math.sqrt(max(grid[at], 0)) for at in places}
