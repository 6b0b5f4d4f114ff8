"""Behind a battle: the tallow cellar. Something has spun the last arch shut."""

import math

from drawing.backdrop import HEIGHT, WIDTH, candlelight, tone
from drawing.pixels import Pixels, grade
from picture import clamp, rough, scatter

STONE, FLOOR, WOOD = "kkmmnPSSOa", "kkmnPSSOa", "kssppbblc"
WALL = 162  # its foot
ARCHES = (34, 184, 334, 484)  # their middles
KETTLE = (478, 196)


def fire(x, y):
    """The kettle's fire, far right."""
    return clamp(1 - math.hypot((x - KETTLE[0]) / 190, (y - KETTLE[1]) / 120)) ** 1.3


def light(x, y):
    return 0.80 * candlelight(x, max(y, 170)) * clamp(0.25 + y / 190) + 0.55 * fire(x, y)


def wall(s):
    """Blocks between four vaults, darker toward the ceiling."""
    for y in range(WALL):
        for x in range(WIDTH):
            row, middle = y // 11, min(ARCHES, key=lambda each: abs(each - x))
            dx, dy = x - middle, y - 78
            far = math.hypot(dx, dy) if dy < 0 else abs(dx)
            if far < 52:
                s.put(x, y, "s" if far > 48 and dx * (middle - 236) > 0 else "k")
                continue
            along = (x + 11 * (row % 2)) % 23
            joint = along == 0 or y % 11 == 10
            bright = 0.10 + light(x, y) + 0.10 * (scatter((x + 11 * (row % 2)) // 23, row, 5) - 0.5)
            if far < 62:  # the stones of the arch
                angle = math.atan2(-dy, dx) * 5 if dy < 0 else y / 14
                joint, bright = angle % 1 < 0.09 or far < 53, bright + 0.10 - 0.002 * dx
            s.put(x, y, tone(STONE, bright - 0.16 * joint - 0.14 * (y < 8), x, y, 0.1))


def floor(s):
    """Flags that widen toward the viewer, and tallow trodden into them."""
    y, row = WALL, 0
    while y < HEIGHT:
        tall = 4 + (y - WALL) * 0.13
        wide = tall * 3.4
        for x in range(WIDTH):
            along = (x - 272) / wide + 0.5 * (row % 2) + 0.2 * scatter(row, 3)
            slab = scatter(math.floor(along), row, 9) - 0.5
            for py in range(int(y), min(int(y + tall) + 1, HEIGHT)):
                down = (py - y) / tall
                joint = along % 1 < 1.3 / wide or down > 1 - 1.2 / tall
                glow = light(x, py)
                value = 0.12 + 0.86 * glow + 0.13 * slab * (0.4 + glow) + 0.07 * (down < 0.2) - 0.17 * joint
                greasy = rough(x / 70, py / 22, 61, 3) > 0.64 and 0.2 < glow
                s.put(x, py, tone("kspblccw" if greasy else FLOOR, value - 0.04 * greasy, x, py, 0.12))
        y, row = y + tall, row + 1
    for x in range(WIDTH):
        s.box(x, WALL - 3, 1, 5, "k" if x % 2 else "m")


def casks(s, x, foot):
    for cx, cy, r in ((x - 21, foot - 20, 20), (x + 21, foot - 20, 20), (x, foot - 54, 20)):
        for py in range(cy - r, cy + r + 1):
            for px in range(cx - r, cx + r + 1):
                far = math.hypot(px - cx, py - cy) / r
                if far < 1:
                    hoop = 0.78 < far < 0.90
                    joint = px % 7 == 0 and far < 0.78
                    value = 0.26 + 0.5 * light(px, WALL) - 0.014 * (px - cx) - 0.010 * (py - cy) - 0.2 * joint
                    s.put(px, py, "k" if far > 0.95 else tone("kmnSSO" if hoop else WOOD, value, px, py, 0.1))


def candles(s, x, top, count, seed):
    """A pole with candles that hang by their wicks."""
    s.box(x, top, count * 13 + 6, 4, "p").box(x, top, count * 13 + 6, 1, "c")
    for each in range(count):
        left, long = x + 6 + each * 13, 22 + int(8 * scatter(each, seed))
        if scatter(each, seed, 2) < 0.15:
            continue
        s.box(left + 2, top + 4, 1, 4, "c")
        glow = light(left, top + 40)
        ramp = "bcwTF" if glow > 0.28 else "plcwT"
        s.box(left - 1, top + 8, 7, long + 1, "k")
        s.box(left, top + 8, 5, long, ramp[2]).box(left, top + 8, 2, long, ramp[4]).box(left + 4, top + 8, 1, long,
                ramp[1])
        s.box(left + 1, top + 8 + long, 2, 2, ramp[2])


def web(s, x, y):
    """Across a whole arch, with what it has caught; and behind it, eyes."""
    def thread(angle, far, letter):
        px, py = x + far * math.cos(angle), y + far * math.sin(angle)
        if py < WALL - 3 and (abs(px - x) if py > 78 else math.hypot(px - x, py - 78)) < 51:
            s.put(px, py, letter)

    for spoke in range(12):
        angle = math.pi * spoke / 6 + 0.2 * scatter(spoke, 4)
        for far in range(90):
            thread(angle, far, "e" if far % 4 else "d")
    for hoop in range(1, 7):
        for step in range(600):
            angle = 2 * math.pi * step / 600
            sag = 1 - 0.16 * abs(math.sin(angle * 3))
            thread(angle, (hoop * 12 + 2 * (step // 100 % 2)) * sag, "n" if hoop > 4 else "e")
    s.type(x - 19, y + 36, ("CTTC  CC    CC  CTTC", "TFkT            TkFT", "CTTC   CC  CC   CTTC"))
    s.type(x + 20, y - 14, (" aO ", "aWaO", "aWaO", "aaOO", "aWaO", " aO ", " O  "))


def kettle(s, x, foot):
    for size, letter in ((1, "B"), (0.82, "E"), (0.62, "C"), (0.40, "T")):
        for each in range(7):
            px = x - 42 + each * 14
            tall = (26 + 14 * scatter(each, 5)) * size
            for row in range(int(tall)):
                half = 8 * size * (1 - row / tall) ** 0.7
                s.box(px - half + 2 * math.sin(row / 5 + each), foot - row, half * 2, 1, letter)
    for py in range(foot - 70, foot - 8):
        for px in range(x - 48, x + 49):
            dx, dy = (px - x) / 46, (py - foot + 52) / 44
            if dy > 0 and dx * dx + dy * dy < 1:
                value = 0.50 - 0.42 * dx - 0.12 * dy + 0.30 * (dx * dx + dy * dy > 0.8 and dy > 0.4)
                s.put(px, py, tone("kspblcw", value, px, py, 0.1))
            far = math.hypot((px - x) / 48, (py - foot + 54) / 11)
            if far < 1:
                s.put(px, py, grade(far, ((0.25, "W"), (0.5, "F"), (0.84, "T"), (0.90, "b"), (0.96, "c")), "k"))


def cellar():
    s = Pixels(WIDTH, HEIGHT, "k")
    wall(s)
    casks(s, ARCHES[0], WALL - 2)
    casks(s, ARCHES[2], WALL - 2)
    web(s, ARCHES[1], 84)
    floor(s)
    candles(s, -8, 14, 9, 3)
    candles(s, 232, 10, 6, 5)
    candles(s, 400, 16, 11, 7)
    kettle(s, *KETTLE)
    return s


DRAWINGS = {"backgrounds/Cellar": cellar}
