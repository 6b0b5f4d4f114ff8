"""Behind the last battles: the round room at the top of the tower, and the gallery that is left of it."""

import math

from drawing.backdrop import HEIGHT, WIDTH, tone
from drawing.pixels import Pixels
from picture import clamp, rough, scatter

FOOT = 224  # of the wall, in its middle
RADIUS = 430  # it is seen from within
STONE = "kkmPPbbllccwwT"  # lit by nothing but the party's candle


def foot_of_wall(x):
    u = (x + 0.5 - WIDTH / 2) / RADIUS
    return FOOT + (1 - math.sqrt(1 - u * u)) * 150


def candle(x, y, low):
    """It stands on the floor before the party, so the wall is lit from below."""
    return clamp(1 - math.hypot((x - WIDTH / 2) / 330, (y - low) / (250 if y < low else 150))) ** 0.9


def wall(s, strength):
    for x in range(WIDTH):
        low, u = foot_of_wall(x), (x + 0.5 - WIDTH / 2) / RADIUS
        for y in range(int(low)):
            up = low - y
            course, within = int(up // 15), up % 15
            along = (math.asin(u) * RADIUS + 2000 + 19 * (course % 2)) / 38
            block, place = int(along), along % 1
            value = 0.06 + 0.86 * strength * candle(x, y, low) + 0.10 * (scatter(block, course, 4) - 0.5)
            if within < 1.4 or place < 0.05:
                value -= 0.16
            elif within > 13.4:
                value += 0.06
            if up < 9:  # a step runs round the room
                value += 0.10 if up > 7 else -0.05
            s.put(x, y, tone(STONE, value, x, y, 0.14))


def floor(s, strength):
    """Rings of flags round the foot of the great lamp."""
    for x in range(WIDTH):
        for y in range(int(foot_of_wall(x)), HEIGHT):
            dx, dy = x - WIDTH / 2, (y - 150) * 2.6
            far, angle = math.hypot(dx, dy) / 46, math.atan2(dy, dx) * 11 / math.pi
            ring = int(far)
            turned = angle + 0.5 * (ring % 2)
            joint = far % 1 < 0.045 or turned % 1 < 0.03
            light = strength * clamp(1 - math.hypot((x - WIDTH / 2) / 340, (y - 262) / 130)) ** 0.8
            value = 0.07 + 0.74 * light + 0.10 * (scatter(ring, int(turned) + 40, 7) - 0.5) * (0.3 + light) - 0.16 * joint
            s.put(x, y, tone(STONE, value, x, y, 0.14))
        s.put(x, int(foot_of_wall(x)), "k")


def windows(s):
    """Narrow, and outside it isn't better."""
    for middle in (40, 504):
        for y in range(18, 138):
            half = 13 if y > 32 else 13 * math.sqrt(max(1 - ((32 - y) / 14) ** 2, 0))
            for x in range(int(middle - half - 3), int(middle + half + 4)):
                inside = abs(x + 0.5 - middle) < half
                cloud = 0.5 + 0.7 * (rough(x / 26, y / 7, 3, 3) - 0.5) - abs(y - 96) / 120
                s.put(x, y, tone("kmnPHR", cloud, x, y, 0.3) if inside else "k")
            if y % 24 == 0:
                s.box(middle - half, y, half * 2, 2, "k")
        s.box(middle, 18, 2, 120, "k")


def wax_from_above(s):
    """It has come through the ceiling, and takes its time."""
    for each in range(34):
        x = int(each * 16.4 + 9 * scatter(each, 2))
        edge = abs(x - WIDTH / 2) / (WIDTH / 2)
        long = int(12 + 78 * scatter(each, 3) ** 2 * (0.25 + edge * 1.2))
        wide = 4 + int(5 * scatter(each, 4))
        for y in range(long):
            last = long - y  # it ends in a drop
            half = wide * (0.62 + 0.5 * max(1 - y / 18, 0)) if last > 11 else wide * 0.86 * math.sqrt(last * (13 - last)) / 6.3
            for px in range(math.floor(x - half), math.floor(x + half) + 1):
                place = (px - x) / (half + 0.5)
                s.put(px, y, "k" if abs(place) > 0.9 else "Y" if -0.6 < place < -0.2 else "B" if place < 0.35 else "N")


def web(s, x, y, size, start, seed):
    """In a corner. What hangs in it still glows."""
    ends = [start + spoke * math.pi / 12 for spoke in range(7)]
    for angle in ends:
        for far in range(size):
            s.put(x + far * math.cos(angle), y + far * math.sin(angle), "O" if far % 5 else "a")
    for ring in range(1, 7):
        for first, last in zip(ends, ends[1:]):
            for step in range(40):
                share = step / 39
                far = size * ring / 7 * (1 - 0.16 * math.sin(math.pi * share))
                angle = first + (last - first) * share
                s.put(x + far * math.cos(angle), y + far * math.sin(angle), "S" if ring > 4 else "O")
    for caught in range(3):
        angle, far = start + 0.4 + caught * 0.45, size * (0.45 + 0.3 * scatter(caught, seed))
        s.type(x + far * math.cos(angle) - 4, y + far * math.sin(angle) - 6,
               ("..aa.a..", ".aOaaOa.", "aaECCEaO", "aOCFFCaO", "aaCWWCOO", "aOCFFCaO", ".aECCEO.", ".OaOaOO.", "..OOOO.."))


def lamp_room():
    s = Pixels(WIDTH, HEIGHT, "k")
    wall(s, 1)
    floor(s, 1)
    windows(s)
    wax_from_above(s)
    return s


def spun_shut():
    """The same room, after his spiders have been at work."""
    s = Pixels(WIDTH, HEIGHT, "k")
    wall(s, 0.62)
    floor(s, 0.8)
    windows(s)
    web(s, 0, 0, 190, 0.0, 5)
    web(s, WIDTH - 1, 0, 190, math.pi / 2, 9)
    web(s, WIDTH // 2, -60, 150, math.pi / 4, 13)
    wax_from_above(s)
    return s


def gallery():
    """Walls and roof have gone. Through the rail one sees how high it is."""
    s = Pixels(WIDTH, HEIGHT)
    for x in range(WIDTH):
        edge = 300 + 4 * math.sin(x / 37) + 5 * scatter(x // 9, 3)
        for y in range(int(edge), HEIGHT):
            light = clamp(1 - math.hypot((x - WIDTH / 2) / 320, (y - 330) / 80))
            joint = (x + 17 * (y // 13 % 2)) % 34 < 1 or y % 13 == 0
            s.put(x, y, "k" if y < edge + 2 else tone(STONE, 0.10 + 0.6 * light - 0.12 * joint, x, y, 0.14))
    for post in range(0, WIDTH + 1, 34):
        if 190 < post < 350:  # something has taken a piece with it
            continue
        s.box(post - 1, 262, 4, 42, "k").box(post, 262, 1, 42, "S")
        s.box(post - 3, 259, 8, 4, "k").box(post - 2, 260, 5, 1, "O")
    for left, right in ((0, 198), (344, WIDTH)):
        for x in range(left, right):
            sag = 5 * clamp((x - 150) / 48) if right < 300 else 5 * clamp((392 - x) / 48)
            for y, letters in ((266, "kSkk"), (284, "kSk")):
                for row, letter in enumerate(letters):
                    s.put(x, y + sag + row, letter)
    return s


DRAWINGS = {"backgrounds/LampRoom": lamp_room, "backgrounds/SpunShut": spun_shut, "backgrounds/Gallery": gallery}
