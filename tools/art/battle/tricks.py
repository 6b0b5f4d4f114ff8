"""Blows that are thrown, sung, said or blown, in the cells that blows.py tells of.

The cells to hold: Blow 2, Coins 3, Gust 4, Song 4, Water 4, Word 3, Shield 3, Sting 2. A jar flies for three cells and breaks in
the fourth; what was in it is another blow.
"""

import math
from functools import partial

from battle.blows import HIT, SIZE, STEEL, eat, flying, lay, paint, poison, star, strip, tidy, within
from drawing.figure import Figure
from drawing.materials import WATER
from drawing.shapes import area, ball, blob, curve, limb
from picture import scatter

PAPER = "lTFW"


def blow(number):
    """Something heavy that isn't sharp comes round, and dust where it stopped."""
    cell = {}
    if number < 3:
        start, end = ((0.5, 1.0), (0.0, 0.9), (0.55, 1.0))[number]
        points = [(84 - 36 * way, 14 + 32 * way + 20 * math.sin(math.pi * way)) for way in
                  (start + (end - start) * step / 9 for step in range(10))]
        for share, color in ((1, "b"), (0.7, "c"), (0.4, "F")):
            lay(cell, limb(points, [0.5, 4 * share, 7 * share, 8 * share, 2 * share]), color)
    if 2 <= number < 5:
        hit = {}
        paint(hit, star(48, 48, 8, (44, 38, 27)[number - 2], (17, 13, 7)[number - 2], 0.2), HIT)
        if number == 4:
            eat(hit, 0.42, 9, "E", lambda x, y: math.hypot(x - 48, y - 48) / 30, 7)
        cell.update(hit)
    tidy(cell)
    if number >= 3:
        flying(cell, 8, 4, number - 2, 13, 2.8, "bc", max(3.2 - 0.6 * (number - 3), 1.2), (48, 50))
    return within(cell)


def coin(cell, x, y, turn, size=5.4):
    """A coin as wide as it shows of itself."""
    wide = max(abs(math.cos(turn)) * size, 1.2)
    lay(cell, ball(x, y, wide + 0.8, size + 0.8), "l")
    lay(cell, ball(x, y, wide, size), "C")
    lay(cell, ball(x - 0.4, y - 0.5, wide * 0.74, size * 0.74), "T")
    if wide > 2.4:
        lay(cell, ball(x - wide * 0.3, y - size * 0.3, wide * 0.26, size * 0.3), "W")


def coins(number):
    """A handful arrives, and most of it can be picked up again."""
    cell = {}
    if number == 3:
        paint(cell, star(48, 48, 8, 40, 13, 0.2), HIT[2:])
        tidy(cell)
    for each in range(8):
        seed = 2 * math.pi * (each + 0.3 * scatter(each, 5)) / 8
        if number < 3:
            far = (44, 29, 13)[number] * (0.75 + 0.4 * scatter(each, 2))
            x, y = 48 - far * 0.9 + 9 * math.cos(seed), 48 + far * 0.72 + 9 * math.sin(seed)
        else:
            time = number - 2
            x = 48 + math.cos(seed) * 9 * time
            y = 46 + math.sin(seed) * 7 * time - 5 * time + 2.1 * time * time
        if number < 5 or each % (number - 2):
            coin(cell, x, y, seed + number * 0.9, 5.4 if number < 6 else 4.4)
    return within(cell)


def gust(number):
    """Three strokes of wind cross the place, with what they found on the way."""
    cell = {}
    head = (0.22, 0.46, 0.72, 0.95, 1.1, 1.25, 1.4, 1.55, 1.7)[number]
    for each, (y, high, thick) in enumerate(((24, 9, 5.4), (49, 12, 7.2), (72, 9, 4.8))):
        points, radii = [], []
        for step in range(25):
            way = step / 24
            inside = (head - each * 0.08 - way) / 0.75
            if 0 < inside < 1:
                points.append((3 + 90 * way, y + high * math.sin(way * 5.2 + each * 0.5) - 5 * way))
                radii.append(thick * math.sin(math.pi * inside ** 0.6) * min(1, 5 * way, 5 - 5 * way))
        if len(points) > 3:
            for share, color in ((1, "e"), (0.72, "d"), (0.44, "i"), (0.2, "W")):
                lay(cell, limb(points, [radius * share for radius in radii]), color)
    tidy(cell, 10)
    for each in range(7):
        x = 96 * (head - 0.16 - 0.12 * scatter(each, 3)) - 14 * (each % 3)
        y = 18 + 10 * each + 7 * math.sin(number * 0.9 + each * 2)
        lean = 3 * math.sin(number + each)
        lay(cell, limb([(x - 3, y - lean), (x, y), (x + 3, y + lean)], [0.6, 1.8, 0.6]), "LGCA"[each % 4])
    return within(cell)


def note(cell, x, y, size, colors, flag=True):
    for grow, color in ((1.2, colors[0]), (0, colors[1])):
        lay(cell, ball(x, y, size + grow, size * 0.76 + grow), color)
        lay(cell, area((x + size * 0.5 - grow, y - size * 3.6 - grow), (x + size * 0.5 + 2 + grow, y - size * 3.6 - grow),
                       (x + size * 0.5 + 2 + grow, y), (x + size * 0.5 - grow, y)), color)
        if flag:
            lay(cell, limb([(x + size * 0.5 + 1, y - size * 3.3), (x + size * 1.5, y - size * 2.5),
                            (x + size * 1.4, y - size * 1.5)], [1.6 + grow, 1.5 + grow, 0.5 + grow]), color)
    lay(cell, ball(x - size * 0.3, y - size * 0.3, size * 0.34), "W")


def song(number):
    """A line of music winds round whoever has to hear it."""
    cell = {}
    head = (0.3, 0.6, 0.9, 1, 1, 1, 1, 1, 1)[number]
    for line in (-7, 0, 7):
        points = [(4 + 88 * way / 20, 50 + line + 12 * math.sin(way / 20 * 5 + number * 0.35))
                  for way in range(int(20 * head) + 1)]
        lay(cell, limb(points, [1.5] * len(points)), "H")
        lay(cell, limb(points, [0.7] * len(points)), "A")
    if number >= 5:
        eat(cell, (0.22, 0.40, 0.58, 0.74)[number - 5], 8, "P", lambda x, y: x / 96, 9)
    tidy(cell, 8)
    for each, (x, high, colors) in enumerate(((20, 6, "NY"), (47, -2, "lT"), (73, 8, "nd"))):
        age = number - 1 - each
        if 0 <= age < 7:
            size = (4.4, 7.4, 6.6, 6.4, 6.2, 5.4, 3.8)[age]
            y = 54 + high + 10 * math.sin(x / 18 + number * 0.35) - max(age - 3, 0) * 5
            note(cell, x, y, size, colors)
    return within(cell)


def tune(number):
    """Notes that an instrument lets go of. On a map: the middle is over somebody's head."""
    cell = {}
    for since, x, aside, colors in ((0, 46, -2.2, "lT"), (3, 54, 1.8, "NY"), (6, 44, -1, "nd")):
        age = number - since
        if 0 <= age < 7:
            size = (1.8, 2.6, 3, 3, 3, 2.6, 1.8)[age]
            note(cell, x + aside * age + 1.5 * math.sin(age * 1.6), 58 - 4 * age, size, colors, age not in (0, 6))
    return within(cell)


def word(number):
    """Somebody has said something."""
    cell = {}
    size = (0.34, 0.86, 1.12, 1.0, 1.0, 1.0, 0.97, 0.94)[number]
    bubble = curve([(48, 16), (70, 19), (84, 32), (82, 48), (68, 58), (54, 60), (34, 76, 1), (38, 59), (22, 53),
                    (13, 39), (19, 24), (32, 17)])
    shape = area(*((48 + (x - 48) * size, 46 + (y - 46) * size) for x, y in bubble))
    f = Figure(SIZE, SIZE)
    f.add(shape, PAPER, 0.4, light=0.22, rim=None)
    cell = within(f.letters())
    lay(cell, {place for place in shape if any((place[0] + dx, place[1] + dy) not in shape
                                               for dx, dy in ((1, 0), (-1, 0), (0, 1), (0, -1)))}, "s")
    x, shake = 48, (0, 0, 0, -1.5, 1.5, 0, 0, 0)[number]
    for px in (x - 12, x, x + 12):
        px = 48 + (px - 48) * size + shake
        lay(cell, blob((px - 4 * size, 46 - 20 * size), (px + 4 * size, 46 - 20 * size), (px + 1.6 * size, 46 - 3 * size),
                       (px - 1.6 * size, 46 - 3 * size)), "B")
        lay(cell, ball(px, 46 + 2.4 * size, 2.6 * size), "B")
    if number >= 6:
        eat(cell, (0.34, 0.62)[number - 6], 23, "l", lambda x, y: (90 - y) / 90, 11)
        tidy(cell)
    return cell


def shield(number):
    """A light goes once round whoever takes cover."""
    cell = {}
    size = (0.6, 0.86, 1.04, 1, 1, 1, 1)[number]

    def outline(grow):
        return blob(*((48 + x * (size + grow), 47 + y * (size + grow), *sharp) for x, y, *sharp in (
            (0, -40, 1), (16, -32), (33, -31, 1), (34, -6), (24, 20), (0, 41, 1), (-24, 20), (-34, -6), (-33, -31, 1),
            (-16, -32))))
    for grow, color in ((0, "e"), (-0.05, "i"), (-0.11, "W"), (-0.15, "i"), (-0.19, "e")):
        lay(cell, outline(grow), color)
    for place in outline(-0.22):
        cell.pop(place, None)
    glint = (-40, -22, -4, 14, 32, 50, 70)[number]
    for x, y in outline(-0.22):
        away = x - 48 + (y - 47) * 0.6 - glint
        if 0 < away < 11 and (x + y) % 2 == 0 or 3 < away < 8:
            cell[x, y] = "o" if 3 < away < 8 else "d"
    if number >= 5:
        eat(cell, (0.35, 0.66)[number - 5], 12, "e", lambda x, y: (90 - y) / 90, 9)
    return within(cell)


def sting(number):
    """In and out."""
    cell = {}
    reach = (26, 52, 66, 66, 58, 40, 20)[number]
    if number < 5:
        lay(cell, limb([(92, 88), (92 - reach * 0.45, 88 - reach * 0.42), (92 - reach * 0.7, 88 - reach * 0.62)],
                       [5.6, 4, 0.6]), "s")
        lay(cell, limb([(92, 87), (92 - reach * 0.45, 87 - reach * 0.42), (93 - reach * 0.7, 88 - reach * 0.62)],
                       [3.8, 2.4, 0.5]), "C")
        lay(cell, limb([(91, 85), (92 - reach * 0.4, 86 - reach * 0.40)], [1.3, 0.6]), "W")
    if number in (2, 3):
        paint(cell, star(46, 46, 7, (38, 27)[number - 2], (10, 6)[number - 2], 0.4), "GLTFW")
    tidy(cell)
    if number >= 2:
        flying(cell, 7, 21, number - 1, 11, 2.6, "ML", max(2.8 - 0.35 * (number - 2), 1), (46, 46))
    return within(cell)


def jar(number):
    """It turns twice in the air. Nobody remembers what was in it."""
    x, y, turn = ((14, 74, -0.9), (27, 44, 0.9), (42, 34, 2.6), (48, 46, 0))[number]
    if number == 3:
        cell = {}
        paint(cell, star(48, 48, 9, 44, 15, 0.3), "dioWW")
        tidy(cell)
        for each in range(9):
            angle, far = 2 * math.pi * each / 9, 26 + 12 * scatter(each, 4)
            px, py = 48 + far * math.cos(angle), 46 + far * math.sin(angle)
            lay(cell, area((px - 4, py + 2), (px + 1, py - 5), (px + 4, py + 3)), "iodW"[each % 4])
        return within(cell)
    f = Figure(SIZE, SIZE)
    c, s = math.cos(turn), math.sin(turn)

    def at(*points):
        return [(x + px * c - py * s, y + px * s + py * c, *sharp) for px, py, *sharp in points]
    f.add(blob(*at((-10, -8), (10, -8), (12, 4), (10, 14, 1), (-10, 14, 1), (-12, 4))), WATER, 0.9, light=0.06)
    f.add(area(*at((-9, 0), (9, 0), (9, 9), (-9, 9))), "lTFW", 0.4, light=0.1, cast=None, rim=None)
    f.add(area(*at((-8, -14), (8, -14), (8, -8), (-8, -8))), "spblc", 0.8, light=0.14)
    return within(f.letters())


TRICKS = {
    "Blow": (blow, 7),
    "Coins": (coins, 8),
    "Gust": (gust, 9),
    "Song": (song, 9),
    "Tune": (tune, 13),
    "Water": (partial(poison, drop="ndio", splash=WATER), 10),
    "Word": (word, 8),
    "Shield": (shield, 7),
    "Sting": (sting, 7),
    "Jar": (jar, 4),
}
DRAWINGS = {f"blows/{name}": partial(strip, *trick) for name, trick in TRICKS.items()}
