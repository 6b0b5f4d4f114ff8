"""Behind a battle: the attic over Dereza Vuri's shop, where lights hang in silk, and the corner in which they are counted."""

import math

from drawing.backdrop import HEIGHT, WIDTH, candlelight, tone
from drawing.pixels import Pixels
from drawing.shapes import area, ball, blob
from picture import clamp, rough, scatter

FAR = (272, 122)  # where all lines along the roof meet
FOOT, SIDE, EAVE, RIDGE = 38, 176, -6, -118  # the far wall, seen from there
BOARDS, BEAM, SILK = "kksspbblc", "kkspbblcw", "kmnSOaW"
WALL = FAR[1] + FOOT


def lights(hung):
    """The candle of the party, and what glows in the silk."""
    def light(x, y):
        near = max(clamp(1 - math.hypot((x - a) / (118 * size), (y - b) / (104 * size))) for a, b, size in hung)
        return 0.66 * near ** 1.2 + 0.72 * candlelight(x, max(y, 176)) * clamp(0.5 + y / 300)
    return light


def room(s, light):
    """Boards under the slopes of a roof; rafters come closer like ribs."""
    slope = (EAVE - RIDGE, -SIDE)
    reach = slope[0] * SIDE + slope[1] * EAVE
    for y in range(HEIGHT):
        for x in range(WIDTH):
            dx, dy = x + 0.5 - FAR[0], y + 0.5 - FAR[1]
            sizes = dy / FOOT, abs(dx) / SIDE, (slope[0] * abs(dx) + slope[1] * dy) / reach
            near = max(sizes)
            if near < 1:
                far_wall(s, x, y, dx, light(x, y))
                continue
            deep, side = 1 / near, dx / near
            glow = light(x, y)
            if near == sizes[0]:
                floor(s, x, y, deep, side, glow)
                continue
            along = (dy / near - RIDGE) / 13
            rib = (deep * 5.2) % 1
            if rib < 0.20 and near > 1.02:  # a rafter: its lower face is lit, the side toward the viewer isn't
                value = 0.15 + 1.0 * glow + 0.13 * (0.05 < rib < 0.15) - 0.12 * (rib < 0.03)
                s.put(x, y, tone(BEAM, value, x, y, 0.12))
                continue
            joint = along % 1 < 0.10
            grain = 0.10 * (rough(deep * 26, along * 2.4, 5, 2) - 0.5) + 0.06 * (scatter(int(along), dx > 0, 6) - 0.5)
            value = 0.10 + 0.80 * glow + grain - 0.10 * joint - 0.10 * (rib < 0.30)
            s.put(x, y, tone("kkmPPHHbl", value, x, y, 0.14))


def far_wall(s, x, y, dx, glow):
    board = math.floor(dx / 17)
    joint = dx / 17 % 1 < 0.08
    grain = 0.10 * (rough(x / 5, y / 40, board + 30, 2) - 0.5) + 0.07 * (scatter(board, 4) - 0.5)
    beam = abs(y - FAR[1] + 52) < 4 or y > WALL - 6
    value = 0.12 + 0.74 * glow + grain - 0.12 * joint * (not beam) + 0.10 * beam - 0.16 * (y == FAR[1] - 48)
    s.put(x, y, tone(BEAM if beam else BOARDS, value, x, y, 0.14))


def floor(s, x, y, deep, side, glow):
    plank = math.floor(side / 13)
    end = (deep * 7 + scatter(plank, 3) * 3) % 1.6 < 0.016 / deep ** 0.4
    joint = side / 13 % 1 < 0.05 + 0.04 * deep or end
    grain = 0.14 * (rough(side / 2.6, deep * 9, plank, 2) - 0.5) + 0.08 * (scatter(plank, 8) - 0.5)
    worn = 0.05 * (abs(side) < 40)
    s.put(x, y, tone(BOARDS, 0.15 + 0.92 * glow + (grain + worn) * (0.4 + glow) - 0.15 * joint, x, y, 0.14))


def window(s):
    """Round, with a cross; the tower looks in."""
    x, y, r = FAR[0], 42, 25
    for px, py in ball(x, y, r + 5):
        far = math.hypot(px + 0.5 - x, py + 0.5 - y)
        if far > r:
            s.put(px, py, "k" if far > r + 4 else "b" if px + py < x + y else "p")
            continue
        dusk = (py - y + r) / (2 * r) + 0.10 * (rough(px / 14, py / 4, 3, 2) - 0.5)
        s.put(px, py, tone("mnnePHRA", dusk, px, py, 0.3))
    s.fill(area((x + 9, y - 16), (x + 14, y - 6), (x + 4, y - 6)), "k").box(x + 5, y - 6, 9, 28, "k")
    s.box(x + 7, y - 4, 2, 4, "Y").box(x + 10, y - 4, 2, 4, "Y").box(x + 6, y + 2, 1, 7, "B").box(x + 11, y + 2, 1, 4, "B")
    s.box(x - 1, y - r, 3, 2 * r, "p").box(x - r, y - 1, 2 * r, 3, "p").box(x - 1, y - r, 1, 2 * r, "b").box(x - r, y - 1, 2 * r, 1, "b")


def bundle(s, x, y, size):
    """A light, spun up for later. One can see that it is still awake."""
    s.box(x, 0, 1, int(y - 15 * size), "S")
    outside = blob((x, y - 19 * size, 1), (x + 8 * size, y - 9 * size), (x + 12 * size, y + 3 * size), (x + 7 * size, y + 15 * size),
                   (x, y + 20 * size), (x - 7 * size, y + 15 * size), (x - 12 * size, y + 3 * size), (x - 8 * size, y - 9 * size))
    for px, py in outside:
        far = math.hypot((px + 0.5 - x) / 1.0, (py - y - 2 * size) / 1.45) / (11.5 * size)
        turn = (py * 0.9 + 6 * math.sin((px - x) / (9 * size)) + x) / (4.2 * size)
        thread = turn % 1 < 0.26
        value = 1.02 - far + 0.02 * (x - px) / size
        s.put(px, py, tone("SOa" if value < 0.5 else "acC", value, px, py, 0.2) if thread else tone("NBECTFFW", value, px, py, 0.16))
    for px, py in outside:
        if (px + 1, py) not in outside or (px, py + 1) not in outside:
            s.put(px, py, "S")


def web(s, x, y, size, start, end, seed):
    """From beam to beam; its owner is out."""
    angles = [start + (end - start) * spoke / 6 for spoke in range(7)]
    for angle in angles:
        for far in range(size):
            s.put(x + far * math.cos(angle), y + far * math.sin(angle), "O" if far % 6 else "a")
    for hoop in range(1, 7):
        for first, last in zip(angles, angles[1:]):
            torn = scatter(hoop, int(first * 90), seed) < 0.16
            for step in range(0 if torn else 44):
                share = step / 43
                far = size * hoop / 7.2 * (1 - 0.17 * math.sin(math.pi * share))
                angle = first + (last - first) * share
                s.put(x + far * math.cos(angle), y + far * math.sin(angle), "O" if hoop < 4 else "S")


def jars(s, x, foot, count, light):
    """Flames behind glass, on a crate. Some have a label, none has a price yet."""
    wide = count * 17 + 8
    for py in range(foot - 24, foot):
        for px in range(x, x + wide):
            row = (py - foot + 24) // 8
            edge = (py - foot) % 8 == 0 or px - x < 3 or x + wide - px < 4
            value = 0.24 + 0.8 * light(px, py) + 0.08 * (scatter(row, x) - 0.5) - 0.16 * edge - 0.12 * (px - x) / wide
            s.put(px, py, tone(BEAM, value, px, py, 0.12))
    for number in range(count):
        left = x + 5 + number * 17
        s.type(left, foot - 43, ("...SSSSSS...", "..SbccccbS..", ".SOeeeeeeOS.", "SOe......eOS", "SOe......eOS", "SOe......eOS", "SOe......eOS",
                                 "SOe......eOS", "SOe......eOS", "SOe......eOS", "SOe......eOS", "SOe......eOS", "SOe......eOS", "SOee....eeOS",
                                 ".SOeeeeeeOS.", "..SSSSSSSS.."))
        s.box(left + 3, foot - 40, 6, 12, "n")
        if scatter(number, x, 4) > 0.22:
            s.type(left + 3, foot - 39, ("..E...", "..CE..", ".ECT..", ".CTTE.", "ECTFCE", "CTFWTC", "CTWWTC", "ETFWTE", ".CTFC.", "..EE.."))
        else:
            s.type(left + 3, foot - 33, ("..S...", "...S..", "..S...", "..k...", "..k..."))


def clock(s):
    """In place of the window, so that nobody looks out. It is five to."""
    x, y = FAR[0], 42
    s.fill(ball(x, y, 28), "k").fill(ball(x, y, 26), "b").fill(ball(x - 1, y - 1, 24), "l").fill(ball(x, y, 22), "k")
    s.fill(ball(x, y, 21), "w").fill(ball(x - 1, y - 2, 19), "T")
    for hour in range(12):
        angle = math.pi * hour / 6
        s.box(x + 17 * math.sin(angle) - 1, y - 17 * math.cos(angle) - 1, 2, 3 if hour % 3 == 0 else 2, "s")
    for angle, long, thick in ((-math.pi / 6, 15, 1), (math.pi * 0.97, 9, 1.5)):
        for far in range(long):
            s.fill(ball(x + far * math.sin(angle), y - far * math.cos(angle), thick), "s")
    s.fill(ball(x, y, 2.4), "N")


def pigeonholes(s, x, top, columns, rows, light):
    """Everybody who ever bought a candle, in alphabetical order of what they were afraid of."""
    for row in range(rows):
        for column in range(columns):
            left, up, full = x + column * 15, top + row * 13, scatter(column, row, x)
            glow = light(left, up)
            s.box(left, up, 15, 13, tone(BEAM, 0.26 + 0.8 * glow, left, up, 0)).box(left + 1, up + 1, 13, 11, "k")
            paper = ("w", "T") if glow > 0.4 else ("l", "c") if glow > 0.2 else ("b", "l")
            for roll in range(int(full * 5)):
                s.box(left + 2 + roll * 3, up + 5 + int(4 * scatter(roll, column, row)), 2, 7, paper[roll % 2])
            if full > 0.86:
                s.box(left + 5, up + 10, 4, 6, "Y" if row % 2 else paper[1])
    s.box(x - 2, top - 3, columns * 15 + 4, 3, "l").box(x - 2, top + rows * 13, columns * 15 + 4, 3, "b")


def desk(s, light):
    """Wide enough for eight elbows."""
    left, right, top, foot = 158, 386, 142, WALL + 18
    for y in range(top, foot):
        for x in range(left + 6 * (y > top + 6), right - 6 * (y > top + 6)):
            is_top, drawer = y < top + 7, (x - left) % 57
            edge = not is_top and (drawer < 2 or (y - top - 7) % 14 == 0)
            knob = not is_top and abs(drawer - 29) < 3 and (y - top - 7) % 14 in (6, 7)
            value = 0.24 + 0.86 * light(x, y + 30) + 0.14 * is_top - 0.16 * edge - 0.12 * (y == top + 6)
            s.put(x, y, "C" if knob else tone(BEAM, value, x, y, 0.12))
    for x, count, seed in ((172, 6, 1), (204, 3, 2), (324, 4, 3)):  # ledgers
        for book in range(count):
            y, aside = top - 5 - book * 5, int(4 * scatter(book, seed))
            cover = ("NB", "ne", "fM", "pl")[int(4 * scatter(book, seed, 2))]
            s.box(x + aside, y, 27, 5, cover[0]).box(x + aside, y, 27, 1, cover[1]).box(x + aside + 24, y + 1, 3, 3, "w")
    x = 362  # a lamp with a green shade, as all who count have one
    s.box(x - 6, top - 3, 13, 3, "c").box(x, top - 24, 2, 22, "C")
    for row in range(10):
        half = 8 + row * 0.9
        s.box(x + 1 - half, top - 32 + row, half * 2, 1, "G" if row < 3 else "M")
        s.box(x + 1 - half, top - 32 + row, half * 0.7, 1, "L" if row < 7 else "G")
    s.box(x - 13, top - 22, 28, 2, "F").box(x - 9, top - 20, 20, 1, "T")
    s.type(250, top - 10, ("......WW", ".....Wi.", "....Wi..", "...Wi...", "...k....", "..kk....", ".eeee...", ".mnne...", ".mnne...", ".mnne..."))


HUNG = ((92, 96, 1.3), (178, 58, 0.9), (372, 66, 0.9), (456, 104, 1.35))


def attic():
    s, light = Pixels(WIDTH, HEIGHT, "k"), lights(HUNG)
    room(s, light)
    window(s)
    web(s, 138, 20, 92, 0.35, 1.9, 4)
    web(s, 420, 14, 104, 1.25, 2.85, 7)
    for each in HUNG:
        bundle(s, *each)
    jars(s, 118, WALL + 8, 3, light)
    jars(s, 372, WALL + 6, 2, light)
    return s


def office():
    s, light = Pixels(WIDTH, HEIGHT, "k"), lights((*HUNG[::3], (363, 124, 0.8)))
    room(s, light)
    clock(s)
    pigeonholes(s, 112, 84, 8, 4, light)
    pigeonholes(s, 312, 84, 8, 4, light)
    for each in HUNG[::3]:
        bundle(s, *each)
    desk(s, light)
    return s


DRAWINGS = {"backgrounds/Attic": attic, "backgrounds/Office": office}
