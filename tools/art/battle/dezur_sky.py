"""What surrounds the last fight: smoke of all the lamps that went out, fog, lightning, red wax, and one white light."""

import math

from drawing.figure import Figure
from drawing.materials import RED_WAX
from drawing.pixels import SOLID, Pixels, in_rows
from drawing.shapes import blob, limb
from picture import BAYER, clamp, scatter

WIDE, TALL, LEVEL = 272, 208, 124  # shown doubled; the clouds above and those below meet at the level
ABOVE = (  # farthest first: how far from the level, size, number of heaps around, colours from the shadow to the light
    (5, 8, 15, "HRA"), (13, 14, 11, "PHR"), (30, 24, 8, "neH"), (58, 34, 6, "mne"), (94, 44, 5, "kmn"))
BELOW = ((3, 7, 17, "HRA"), (9, 12, 13, "PHR"), (22, 20, 9, "mPH"), (44, 30, 7, "kmn"), (72, 38, 5, "kkm"))


def bank(s, away, size, count, colors, way, seed):
    """Heaps of smoke side by side, lit from the level. `way` is -1 for those above it and 1 for those below."""
    base = LEVEL + way * away
    for y in range(TALL):
        if (y - base) * way > 0:
            s.box(0, y, WIDE, 1, colors[0])
    heaps = []
    for each in range(count * 2):
        wide = size * (0.75 + 0.6 * scatter(each, seed))
        up = size * (0.5 * scatter(each, seed, 2) + 0.1 - 0.2 * (each % 2))
        heaps.append((base + way * up, WIDE * (each + 0.8 * scatter(each, seed, 1)) / (count * 2), wide, wide * 0.52))
    for y, x, wide, tall in sorted(heaps, key=lambda heap: -heap[0] * way, reverse=True):
        for py in range(max(int(y - tall), 0), min(int(y + tall) + 1, TALL)):
            for px in range(int(x - wide), int(x + wide) + 1):
                u, v = (px + 0.5 - x) / wide, (py + 0.5 - y) / tall * -way
                far = u * u + v * v
                if far < 1:
                    bright = v * 1.05 - 0.22 * u + 0.5 * far - 0.25
                    soft = (BAYER[py % 4][px % 4] / 16 - 0.5) * 0.14
                    s.put(px % WIDE, py, colors[2 if bright + soft * 0.4 > 0.88 else 1 if bright + soft > 0.28 else 0])


def sky():
    """Its right edge meets its left."""
    s = Pixels(WIDE, TALL, "A")
    for number, (above, below) in enumerate(zip(ABOVE, BELOW)):
        bank(s, *above, -1, 40 + number)
        bank(s, *below, 1, 50 + number)
    return s


def seen_from_the_stairs():
    """The same, as large as the map's own pixels."""
    small, s = sky(), Pixels(WIDE * 2, TALL * 2)
    return s.each(lambda x, y: small.get(x // 2, y // 2))


def fog():
    """Thin, in a few even steps of alpha, and endless to all sides."""
    s = Pixels(640, 210)

    def drift(x, y):
        """Waves that cross each other, each as often as it fits into the picture."""
        waves = ((1, 2, 1.0), (2, -1, 0.9), (3, 2, 0.7), (-4, 3, 0.6), (6, 4, 0.4), (9, -5, 0.3), (-13, 7, 0.2))
        return sum(much * math.sin(2 * math.pi * (across * x / 640 + down * y / 210 + scatter(across + 20, 5)))
                   for across, down, much in waves) / 2.2

    for y in range(210):
        for x in range(640):
            much = 0.44 + 0.62 * drift(x, y) + (BAYER[y % 4][x % 4] / 16 - 0.5) * 0.05
            step = int(clamp(much) * 5)
            if step:
                s.put(x, y, "W", step * 2)
    return s


def bolt(seed, long, thick, colors):
    """From the top down, with a branch."""
    s = Pixels(64, 104)

    def run(x, y, low, lean, thick, number):
        while y < low:
            step = 5 + 7 * scatter(number, seed, 1)
            to = x + (scatter(number, seed, 2) - 0.5) * 15 + lean
            for part in range(int(step) + 1):
                px = x + (to - x) * part / step
                for across in range(-thick, thick + 1):
                    edge = abs(across) == thick and thick
                    s.put(px + across, y + part, colors[0] if edge else colors[1])
            x, y, number = to, y + step, number + 1
            if thick and scatter(number, seed, 3) > 0.72:
                run(x, y, min(y + 26, low), 4 if scatter(number, seed, 4) > 0.5 else -4, 0, number + 40)

    run(32, 0, long, 0, thick, 0)
    return s


def lightning():
    """Three strikes of four frames: a thread looks for its way, the strike, what the eye keeps, and once more."""
    return in_rows([bolt(seed, long, thick, colors) for seed in (3, 8, 21)
                    for long, thick, colors in ((60, 0, "id"), (104, 2, "iW"), (104, 0, "eH"), (104, 1, "oW"))], 4)


def drops():
    """Red wax, and light that has run over."""
    pictures = []
    for colors, glint in ((RED_WAX, "F"), ("BECTFW", "W")):
        f = Figure(8, 14)
        f.add(blob((4, 0, 1), (5, 5), (7, 9), (6, 13), (2, 13), (1, 9), (3, 5)), colors, 0.9, light=0.06, rim=None)
        f.typed[3, 8] = f.typed[3, 9] = glint
        pictures.append(f.picture())
    return in_rows(pictures, 2)


def splash(x, y, size):
    """Round, with lobes of different length."""
    line = []
    for each in range(14):
        angle = math.pi * each / 7
        far = size * (0.75 + 0.5 * scatter(each, 12))
        line.append((x + far * math.cos(angle), y + far * 0.9 * math.sin(angle)))
    return blob(*line)


def burst(number):
    """Red wax that bursts out, hangs for a moment in threads, and falls."""
    f = Figure(48, 48)
    far, fall, body = ((9, 0, 6), (17, 0, 8), (21, 2, 5), (22, 8, 0), (23, 15, 0))[number]
    for each in range(11):
        angle = 2 * math.pi * (each + 0.9 * scatter(each, 5)) / 11
        reach = far * (0.5 + 0.6 * scatter(each, 6))
        x = 24 + reach * math.cos(angle)
        y = 21 + reach * 0.85 * math.sin(angle) + fall * (0.5 + 0.8 * scatter(each, 7))
        size = (1.4, 2.0, 2.4, 2.0, 1.5)[number] * (0.6 + 0.9 * scatter(each, 8))
        if number < 3:  # still tied to the middle
            start = (0, 0.1, 0.45)[number]
            way = [(24 + (x - 24) * start, 21 + (y - 21) * start), ((x + 24) / 2, (y + 21) / 2), (x, y)]
            f.add(limb(way, [(4, 4, 1.0)[number], (2, 1.5, 0.9)[number], size]), RED_WAX, 0.9, light=-0.12, flat=True)
        else:
            f.add(limb([(x, y - size * 3), (x, y - size), (x, y)], [0.5, size * 0.6, size]), RED_WAX, 0.9,
                  light=-0.12, flat=True)
    if body:
        f.add(splash(24, 21 + fall, body), RED_WAX, 0.8, light=-0.04, flat=True)
    return f.picture()


def sphere():
    """The great lamp goes on by itself: light with a hard heart and rings that let the dark through."""
    s, half = Pixels(208, 208), 104
    for y in range(208):
        for x in range(208):
            far = math.hypot(x + 0.5 - half, y + 0.5 - half) / half + (BAYER[y % 4][x % 4] / 16 - 0.5) * 0.03
            for reach, letter, alpha in ((0.46, "W", SOLID), (0.55, "F", SOLID), (0.63, "T", 14), (0.72, "C", 11),
                                         (0.84, "C", 7), (0.99, "E", 4)):
                if far < reach:
                    s.put(x, y, letter, alpha)
                    break
    return s


DRAWINGS = {
    "dezur/Sky": sky, "parallaxes/Smoke": seen_from_the_stairs, "dezur/Fog": fog, "dezur/Lightning": lightning, "dezur/Drop": drops,
    "dezur/Burst": lambda: in_rows([burst(number) for number in range(5)], 5), "dezur/Sphere": sphere,
}
