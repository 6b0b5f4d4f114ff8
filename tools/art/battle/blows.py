"""Blows as strips of 96 x 96 cells. Each arrives, is held for a moment, and then eats itself away.

The cells to hold, which should stay twice as long as the others: Fire 4, Slash 3, Hammer 3, Claw 2, Heal 5, Light 5,
Poison 4, Wax 4, Sleep 6, Smoke 5, Dark 5.
"""

import math
from functools import partial

from drawing.clusters import AROUND, absorb, drop_scraps
from drawing.figure import Figure
from drawing.materials import IRON, TUB, WAX, WICK
from drawing.pixels import Pixels, in_rows
from drawing.shapes import area, ball, between, blob, box, curve, limb
from picture import clamp, rough, scatter

SIZE = 96
STEEL = "edioW"
LAMP = "GLTTFWW"
HIT = "BECTFW"
DUST = "pblcw"
VENOM = "PfMGGLLF"
DREAM = "nedio"
GLOOM = "RHPPkkkk"


def paint(cell, value, colors, least=0.0):
    """Colours where `value` is above 0, the last ones near 1."""
    for y in range(1, SIZE - 1):
        for x in range(1, SIZE - 1):
            much = value(x + 0.5, y + 0.5)
            if much > least:
                cell[x, y] = colors[min(int(much * len(colors)), len(colors) - 1)]


def within(cell):
    """Without what touches the edge."""
    return {(x, y): letter for (x, y), letter in cell.items() if 0 < x < SIZE - 1 and 0 < y < SIZE - 1}


def lay(cell, pixels, color):
    cell.update({(x, y): color for x, y in pixels if 0 < x < SIZE - 1 and 0 < y < SIZE - 1})


def eat(cell, share, seed, rim, last, grain=12):
    """Takes away a share that grows from holes which stay where they are; their edges have another colour.

    `last` goes from 0 where it starts to 1 where something is left longest.
    """
    for x, y in list(cell):
        hole = rough((0.8 * x + 0.6 * y) / grain, (0.8 * y - 0.6 * x) / grain + 20, seed, 2)
        rest = 0.40 * clamp((hole - 0.22) / 0.56) + 0.60 * clamp(last(x, y)) - share
        if rest < 0:
            del cell[x, y]
        elif rest < 0.05:
            cell[x, y] = rim


def tidy(cell, least=12):
    """No speck stays: neither within a colour nor alone in the air."""
    absorb(cell, 5, steps=AROUND)
    drop_scraps(cell, least)


def star(x, y, spikes, far, near, turn=0.0, flat=0.85):
    """Brightness of a star with pointed rays."""
    def value(px, py):
        dx, dy = px - x, (py - y) / flat
        angle = (math.atan2(dy, dx) - turn) * spikes / (2 * math.pi)
        ray = abs(angle - round(angle)) * 2
        return 1 - math.hypot(dx, dy) / (near + (far - near) * (1 - ray) ** 3)
    return value


def flying(cell, count, seed, time, speed, fall, colors, size=1.6, start=(48, 48)):
    """Drops or stones that a hit threw up, at this time after it."""
    for each in range(count):
        angle = math.pi * (1.05 + 0.9 * (each + 0.6 * scatter(each, seed)) / count)
        fast = speed * (0.6 + 0.7 * scatter(each, seed, 1))
        x, y = start[0] + math.cos(angle) * fast * time, start[1] + math.sin(angle) * fast * time + fall * time * time
        r = size * (0.7 + 0.8 * scatter(each, seed, 2))
        lay(cell, ball(x, y, r, r * 1.15), colors[0])
        lay(cell, ball(x - r * 0.3, y - r * 0.3, r * 0.6), colors[1])


def tongue(field, points, thick, heat=1.0):
    """A lick of flame along a line; `thick` is its radius at each point. Hottest along the middle."""
    line, own = curve(points, False, max(4, 44 // len(points))), {}
    for at, (x, y) in enumerate(line):
        radius = between(thick, at / (len(line) - 1))
        if radius < 0.4:
            continue
        for py in range(int(y - radius), int(y + radius) + 2):
            for px in range(int(x - radius), int(x + radius) + 2):
                value = heat * (1 - (math.hypot(px + 0.5 - x, py + 0.5 - y) / radius) ** 1.6)
                own[px, py] = max(value, own.get((px, py), 0))
    for place, value in own.items():  # where two meet it is hotter, which leaves no seam
        before = field.get(place, 0)
        field[place] = max(value, before) + 0.35 * min(value, before)


def stroke(field, start, end, thick, heat=1.0):
    """Part of an arc around the target, thick at its head."""
    points, radii = [], []
    for each in range(9):
        way = each / 8
        angle = math.radians(start + (end - start) * way)
        points.append((50 + 37 * math.cos(angle), 50 - 31 * math.sin(angle)))
        radii.append(thick * way ** 1.3 * (1 if each < 8 else 0.3))
    tongue(field, points, radii, heat)


def flames(field, count, base, far, long, wide, heat, rise, seed):
    """Licks all around that bend upwards."""
    for each in range(count):
        angle = 2 * math.pi * (each + 0.5 * scatter(each, seed)) / count
        dx, dy = math.cos(angle), math.sin(angle) * 0.8
        size = (0.55 + 0.8 * scatter(each, seed, 2)) * (1 - 0.35 * max(dy, 0))
        x, y = 48 + dx * base, 52 + dy * base
        x2, y2 = 48 + dx * far, 52 + dy * far - rise * 0.4
        tongue(field, [(x, y), (x2, y2), (x2 + dx * long * 0.5, y2 - rise - long * size)],
               [wide * 0.7, wide * size, 0.5], heat)


def burning(number):
    """A stroke from the upper right, the hit, fire that rises."""
    field = {}
    if number == 0:
        stroke(field, -4, 62, 6)
    elif number == 1:
        stroke(field, 15, 165, 10)
    elif number == 2:
        stroke(field, 70, 236, 12, 0.85)
        for spike in range(8):
            angle = math.pi * spike / 4 + 0.25
            long = 24 if spike % 2 else 40
            tongue(field, [(48, 50), (48 + long * math.cos(angle), 50 + long * 0.85 * math.sin(angle))], [13, 0.5],
                   1.25)
    elif number == 3:
        stroke(field, 165, 250, 8, 0.5)
        flames(field, 9, 6, 20, 15, 13, 0.92, 4, 3)
        tongue(field, [(48, 56), (48, 46)], [19, 16], 1.15)
    else:
        flames(field, 9, 12, 25, 20, 12, 0.86, 8, 3)
        tongue(field, [(48, 60), (45, 40), (51, 20), (47, 4)], [20, 18, 10, 0.5], 1.02)
    return {place: HIT[min(int((value - 0.1) * 4.6), 5)] for place, value in field.items() if value > 0.1}


def fire(number):
    cell = {}
    time = max(number - 4, 0)
    for (x, y), color in burning(min(number, 4)).items():
        if time:  # it cools
            color = HIT[max(HIT.index(color) - (time + 1) // 2, 0)]
        lay(cell, {(x, y)}, color)
    if time:
        eat(cell, (0.34, 0.48, 0.62, 0.74)[time - 1], 60, "B", lambda x, y: (90 - y) / 84, 10)
    tidy(cell)
    for each in range(14):
        if number >= 2 and each % 8 + 1 > number - 1:
            angle, far = 2 * math.pi * scatter(each, 31), (14 + 13 * (number - 2) ** 0.75) * (0.7 + 0.6 * scatter(each,
                    32))
            x, y = int(48 + far * math.cos(angle)), int(50 + far * 0.8 * math.sin(angle) - 2.2 * max(number - 3,
                    0) ** 1.3)
            lay(cell, {(x, y), (x, y + 1)} | ({(x + 1, y), (x + 1, y + 1)} if each % 3 == 0 else set()),
                "FTCEBBB"[number - 2])
    return cell


def slash(number):
    cell = {}
    tail, head = ((0, 0.34), (0, 0.8), (0, 1), (0, 1), (0.04, 1), (0.12, 1), (0.24, 1), (0.4, 1))[number]
    wide = (12, 20, 26, 23, 18, 14, 11, 9)[number]

    def blade(x, y):
        far = math.hypot(x - 8, y - 6)
        along = (math.atan2(y - 6, x - 8) / (math.pi / 2) - 0.01 - tail) / (head - tail)
        if not 0 < along < 1:
            return 0
        half = wide * min(along ** 0.8 * 1.25, 1) * min(((1 - along) * (5 if number < 2 else 2.2)) ** 0.7, 1)
        inside = (78 - far) / max(half, 0.01)
        return 1 - inside if 0 < inside < 1 else 0
    paint(cell, blade, STEEL)
    if number >= 4:
        eat(cell, (0.20, 0.38, 0.56, 0.72)[number - 4], 5, "d", lambda x, y: (y - x + 70) / 140, 8)
    if number in (2, 3):
        paint(cell, star(60, 58, 4, 30 if number == 2 else 40, 7, 0.6), "ioWW")
    tidy(cell)
    if 4 <= number < 7:  # red wax
        flying(cell, 7, 12, number - 2, 12, 2.6, "BY", 2.8 - 0.3 * (number - 3), (58, 58))
    return cell


def mallet(x, y, turn):
    """A smith's hammer, which turns around its head as it falls."""
    f = Figure(SIZE, SIZE)
    c, s = math.cos(turn), math.sin(turn)

    def at(*points):
        return [(x + px * c - py * s, y + px * s + py * c, *sharp) for px, py, *sharp in points]

    f.add(limb(at((6, -6), (30, -30)), [3.4, 2.6]), TUB, 0.9, light=0.06)
    head = ((-17, -15, 1), (15, -15, 1), (17, -6), (17, 8), (15, 13, 1), (-17, 13, 1), (-19, 6), (-19, -8))
    f.add(blob(*at(*head)), IRON, 0.8, light=0.04)
    f.add(area(*at((-19, 6), (17, 6), (17, 14), (-19, 14))), "sSOao", 0.7, light=0.1)
    return within(f.letters())


def hammer(number):
    cell = {}
    if number < 2:
        foot = (22, 46)[number]
        for x, wide, long in ((33, 3, 24), (43, 5, 38), (55, 4, 30)) if number else ():
            lay(cell, area((x, foot - 14 - long), (x + wide, foot - 12), (x - wide, foot - 12)),
                "e" if wide < 4 else "d")
        return cell | mallet((62, 54)[number], foot, (1.1, 0.5)[number])
    time = number - 2
    reach = (27, 33, 35, 37, 38, 38)[time]
    thick = (13, 13, 12, 11, 9, 8)[time]

    def ring(x, y):  # dust along the ground
        lump = 3 * math.sin(math.atan2((y - 68) * 3, x - 48) * 7 + 1) + 3 * rough(x / 6, y / 6, 8, 2)
        far = math.hypot(x - 48, (y - 70 + time * 1.5) * 2.5)
        return 1 - abs(far - reach + thick * 0.6) / (thick + lump) - 0.02 * (y - 62)
    paint(cell, ring, DUST)
    if time >= 2:
        eat(cell, (0.16, 0.34, 0.54, 0.74)[time - 2], 21, "b", lambda x, y: (88 - y) / 40, 11)
    if time < 3:
        hit = {}
        paint(hit, star(48, 60, 9, (40, 47, 38)[time], (17, 20, 8)[time], 0.35), HIT)
        if time == 2:
            eat(hit, 0.45, 9, "E", lambda x, y: math.hypot(x - 48, y - 60) / 36, 7)
        cell.update(hit)
    if time == 0:
        cell.update(mallet(48, 50, 0))
    tidy(cell)
    if 2 <= time < 5:
        flying(cell, 9, 4, time, 17, 3.4, "bc", 3.2 - 0.4 * time, (48, 60))
    return cell


def heal(number, rays=LAMP, edge="L"):
    """A small flame comes down, opens, and its light stays for a breath."""
    cell = {}
    opened = (0, 0, 0.25, 0.62, 0.92, 1, 0.94, 0.78, 0.56, 0.34)[number]
    top = (8, 26, 38, 42, 42, 42, 40, 36, 30, 22)[number]
    middle = top + 10
    if opened:
        def petals(x, y):
            dx, dy = x - 48, (y - middle) / 0.92
            angle = math.atan2(dy, dx) * 6 / math.pi + 0.5
            ray = 1 - abs(angle - round(angle)) * 2
            long = 1 if round(angle) % 2 else 0.78
            far = math.hypot(dx, dy) / (46 * opened)
            return ((0.46 + 0.54 * ray ** 1.3) * long - far) * 1.5
        paint(cell, petals, rays)
    if number >= 6:
        eat(cell, (0.20, 0.28, 0.34, 0.40)[number - 6], 33, edge, lambda x,
            y: 1.1 - math.hypot(x - 48, y - middle) / (46 * opened))
    size = (0.7, 0.9, 1.1, 1.2, 1.3, 1.35, 1.2, 1, 0.8, 0.55)[number]
    tidy(cell)
    for share, color in ((1, edge), (0.8, "T"), (0.55, "W")):
        s = size * share
        low = top + 12 * size
        lay(cell, blob((48, low - 22 * s, 1), (51 + 2 * s, low - 12 * s), (48 + 8 * s, low - 3 * s),
                       (48 + 4 * s, low + 3 * s), (48, low + 4 * s), (48 - 4 * s, low + 3 * s), (48 - 8 * s,
                low - 3 * s), (45 - 2 * s, low - 12 * s)), color)
    for each in range(9):  # sparks that rise
        time = number - 3 - each % 3
        if 0 <= time < 5:
            x, y = 14 + each * 8.5 + 3 * math.sin(time + each), 74 - 10 * scatter(each, 3) - time * 9
            young = {(0, -1), (0, 0), (0, 1), (-1, 0), (1, 0)}
            shape, color = (young, "F") if time < 3 else ({(0, 0), (0, 1)}, edge)
            lay(cell, {(int(x) + dx, int(y) + dy) for dx, dy in shape}, color)
    return cell


def poison(number, drop="PMGL", splash=VENOM):
    """A drop falls, bursts, and runs down."""
    cell = {}
    if number < 3:
        y, long = ((14, 10), (30, 22), (48, 26))[number]
        for grow, color in zip((1.6, 0, -2, -4.4), drop):
            shift = -1.2 if grow < -1 else 0
            lay(cell, blob((48, y - long + min(grow, 0) * -1.5 - max(grow, 0) * 1.4, 1), (51 + grow * 0.5, y - 8),
                           (57 + grow + shift, y + 3), (54 + grow + shift, y + 10 + grow * 0.7), (48 + shift,
                    y + 12 + grow),
                            (42 - grow + shift, y + 10 + grow * 0.7), (39 - grow + shift, y + 3), (45 - grow * 0.5,
                                    y - 8)), color)
        lay(cell, ball(44, y + 2, 1.6, 2.6), "F")
        return cell
    time = number - 3
    f = Figure(SIZE, SIZE)
    reach = (26, 33, 34, 34, 34, 34, 34)[time]
    body = []
    for each in range(22):
        angle = 2 * math.pi * each / 22
        far = reach * ((1.22 if each % 2 else 0.82) + 0.16 * scatter(each, 6)) * (1 if time < 2 else 0.94)
        body.append((48 + far * math.cos(angle), 40 + far * 0.56 * math.sin(angle)))
    pixels = blob(*body)
    for x, rate, thick in ((19, 0.5, 3), (31, 1, 4.4), (44, 0.66, 3.4), (57, 1.14, 4.6), (68, 0.4, 3), (78, 0.8, 3.4)):
        low = 48 + 30 * rate * (0.15, 0.45, 0.75, 0.95, 1.08, 1.14, 1.18)[time]
        pixels |= limb([(x, 38 + (low - 38) * part / 6) for part in range(7)], [thick * 1.3, thick, thick * 0.8,
                thick * 0.8, thick * 0.8, thick, thick * 1.2])
    f.add(pixels, splash, 0.8, light=0.02, rim=None)
    cell = within(f.letters())
    if time >= 2:
        eat(cell, (0.20, 0.36, 0.50, 0.64, 0.78)[time - 2], 14, drop[0], lambda x, y: (y - 20) / 62)
    tidy(cell, 12 if time < 5 else 40)
    if time < 4:
        flying(cell, 8, 17, time + 0.6, 16, 3.4, drop[1] + drop[3], 3 - 0.4 * time, (48, 44))
    if 1 <= time < 5:  # bubbles
        for each in range(6):
            x, y, r = 22 + each * 10, 40 + 12 * scatter(each, 8) - 5 * time, 2.2 + 1.8 * scatter(each, 9) + 0.3 * time
            if (each + time) % 5:
                lay(cell, ball(x, y, r) - ball(x, y, r - 1.2), drop[3])
                lay(cell, {(int(x - r * 0.4), int(y - r * 0.4))}, "W")
    return cell


LETTER = ("zzzzz", "...z.", "..z..", ".z...", "zzzzz")


def sleep(number):
    """Smoke of a lamp that somebody put out: it winds itself around a moon."""
    end = (0.2, 0.42, 0.64, 0.84, 1, 1, 1, 1, 1, 1)[number]
    points, radii = [], []
    for each in range(int(40 * end) + 1):
        way = each / 40
        angle = math.pi * (0.75 - 3.7 * way)
        far = 43 - 24 * way
        points.append((48 + far * math.cos(angle), 49 + far * 0.94 * math.sin(angle)))
        radii.append(0.6 + 5.6 * math.sin(math.pi * min(way / end, 1) ** 0.8) * (0.8 + 0.2 * math.sin(each * 0.9)))
    begin = int(40 * (0, 0, 0, 0, 0, 0, 0, 0.22, 0.50, 0.76)[number])  # it fades from where it began
    f = Figure(SIZE, SIZE)
    f.add(limb(points[begin:], radii[begin:]), DREAM, 0.9, light=-0.02, rim=None)
    cell = within(f.letters())
    if number >= 3:
        r = (7, 11, 13, 13, 13, 12, 10)[number - 3]
        moon = ball(48, 49, r) - ball(48 + r * 0.5, 49 - r * 0.22, r * 0.8)
        lay(cell, moon, "F")
        lay(cell, moon - ball(46.5, 47.8, r), "w")
    if number >= 7:
        eat(cell, (0.26, 0.40, 0.62)[number - 7], 41, "e", lambda x, y: 1.2 - math.hypot(x - 48, y - 49) / 50)
    tidy(cell)
    for each, (x, y, scale) in enumerate(((60, 34, 1), (69, 22, 1), (79, 5, 2))):
        if 4 + each <= number < 8 + each:
            for dy, row in enumerate(LETTER):
                for dx, letter in enumerate(row):
                    if letter == "z":
                        left, top = x + dx * scale, y + dy * scale + 8 - number
                        lay(cell, box(left, top, scale, scale), "W" if number < 7 + each else "i")
    return cell


def dark(number):
    """It comes from all sides, shuts, and leaves holes."""
    cell = {}
    gap = (43, 34, 23, 12, 3, 0, 0, 0, 0, 0)[number]
    outside = (45, 45, 45, 43, 41, 38, 38, 38, 37, 36)[number]

    def shade(x, y):
        dx, dy = x - 48, y - 49
        angle, far = math.atan2(dy, dx), math.hypot(dx, dy)
        twist = angle + far * 0.035 + number * 0.12
        claws = (0.5 + 0.5 * math.cos(twist * 9)) ** 1.6
        inner = gap * (1.12 - 0.62 * claws) if gap else -9
        outer = outside * (1 - 0.10 * (0.5 + 0.5 * math.sin(twist * 9 + 1)))
        if far < inner or far > outer:
            return 0
        return clamp(min(far - inner, (outer - far) * 0.9) / 9, 0.01, 1)
    paint(cell, shade, GLOOM)
    if number >= 6:
        eat(cell, (0.30, 0.46, 0.56, 0.63)[number - 6], 52, "H", lambda x, y: math.hypot(x - 48, y - 49) / 40)
    tidy(cell, 12 if number < 8 else 70)
    if number < 6:  # the light that it shuts in
        size = (1.3, 1.3, 1.15, 0.95, 0.65, 0.32)[number]
        for share, color in ((1, "E"), (0.78, "T"), (0.5, "W")):
            s = size * share
            lay(cell, blob((48, 50 - 16 * s, 1), (51, 50 - 8 * s), (48 + 6.5 * s, 50), (48 + 3 * s, 50 + 5 * s),
                           (48 - 3 * s, 50 + 5 * s), (48 - 6.5 * s, 50), (45, 50 - 8 * s)), color)
    return cell


def claw(number):
    """Three scratches, and what they open."""
    cell, reach = {}, (0.35, 0.75, 1, 1, 1, 1, 1)[number]
    for each in range(3):
        line = curve([(66 + each * 12, 14 + each * 5), (44 + each * 11, 40 + each * 3),
                      (16 + each * 13, 80 + each * 3)], False, 14)
        line = line[: max(int(len(line) * reach), 3)]
        for wide, color in ((4.4, "N"), (3.2, "B"), (2.0, "C"), (1.0, "F")):
            thin = wide * (1 - 0.12 * max(number - 2, 0))
            lay(cell, limb(line[::3], [0.5, thin, thin, 0.5]), color)
    if number >= 3:
        eat(cell, (0.10, 0.30, 0.50, 0.68)[number - 3], 17, "N", lambda x, y: (y + 10) / 100, 9)
    tidy(cell)
    if 2 <= number < 6:
        flying(cell, 6, 5, number - 1, 11, 2.4, "BY", 2.6 - 0.3 * (number - 2), (52, 50))
    return cell


def smoke(number):
    """What is left over somebody's light when it has been put out."""
    f = Figure(SIZE, SIZE)
    for each in range(11):
        age = number + 1 - each * 0.42
        if age > 0:
            x = 48 + 20 * math.sin(each * 2.4) * min(age / 4, 1.2) + 3 * math.sin(age + each)
            y, r = 78 - age * 5.4 - 6 * scatter(each, 3), min(3 + age * 2.2, 15) * (0.75 + 0.4 * scatter(each, 4))
            f.add(ball(x, y, r, r * 0.86), WICK, 0.8, light=-0.05, rim=None, cast=None, edge=False)
    cell = within(f.letters())
    if number >= 6:
        eat(cell, (0.22, 0.40, 0.56, 0.68)[number - 6], 71, "S", lambda x, y: (90 - y) / 76, 13)
    tidy(cell, 12 if number < 8 else 50)
    return cell


def strip(draw, count):
    pictures = []
    for number in range(count):
        picture = Pixels(SIZE, SIZE)
        for place, letter in draw(number).items():
            picture.put(*place, letter)
        pictures.append(picture)
    # On a map, cells count as 192 pixels wide; their animations know that these have half of it.
    return in_rows(pictures, count).with_settings(pixelsPerUnit=16)


BLOWS = {
    "Fire": (fire, 9),
    "Slash": (slash, 8),
    "Hammer": (hammer, 8),
    "Claw": (claw, 7),
    "Heal": (heal, 10),
    "Light": (partial(heal, rays="BECTFWW", edge="E"), 10),
    "Poison": (poison, 10),
    "Wax": (partial(poison, drop="lcTF", splash=WAX), 10),
    "Sleep": (sleep, 10),
    "Smoke": (smoke, 10),
    "Dark": (dark, 10),
}
DRAWINGS = {f"blows/{name}": partial(strip, *blow) for name, blow in BLOWS.items()}
