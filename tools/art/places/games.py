"""The games of the fair from close by, and one of them from behind."""

import math

from drawing.pixels import Pixels, in_rows
from drawing.shapes import ring
from picture import scatter
from places.cellar import tube
from places.fairground import disc, strength_tower


def great_wheel():
    """224 x 320: as tall as what it promises."""
    t = Pixels(224, 320)
    for x in range(6, 218):
        v = (x - 6) % 16
        t.box(x, 272, 1, 40, "p" if v == 15 else "l" if v == 0 else "b")
    t.box(4, 268, 216, 8, "l").box(4, 268, 216, 2, "w").box(4, 275, 216, 2, "p").box(4, 310, 216, 3, "k")
    tube(t, [(112, 130), (66, 212), (38, 276)], 7, 7, "pbblcc")
    tube(t, [(112, 130), (158, 212), (186, 276)], 7, 7, "pbbbll")
    tube(t, [(62, 232), (162, 232)], 4.6, 4.6, "pblc")
    disc(t, 112, 130, 2.2)
    for field in range(16):  # nails that the tongue rattles over
        angle = (field - 0.35) / 16 * math.tau
        x, y = round(112 + 97 * math.cos(angle)), round(130 + 97 * math.sin(angle))
        t.type(x - 2, y - 2, [".WW.", "WFFC", "WFCE", ".CE."])
    for row in range(12):  # the tongue
        half = 11 - row
        t.box(112 - half - 1, 8 + row, 2 * half + 2, 1, "k")
        t.box(112 - half, 8 + row, 2 * half, 1, "F").box(112 + half // 3, 8 + row, half - half // 3, 1, "C")
    return t.shadowed(116, 312, 104, 5, "m")


def wheel_back():
    """224 x 320: boards, a cog, and the pedal that decides."""
    t = Pixels(224, 320)

    def rule(x, y):
        dx, dy = x + 0.5 - 112, y + 0.5 - 130
        far = math.hypot(dx, dy)
        if far > 108:
            return None
        if far > 105 or 88 < far < 90:
            return "k"
        if far > 90:
            return "l" if dx + dy < -40 else "b" if dx + dy < 70 else "p"
        plank = (x + 4) % 18
        if plank == 0:
            return "k"
        n = scatter((x + 4) // 18, int(y) // 23, 4)
        return "p" if plank > 15 or n < 0.2 else "l" if plank == 1 and n > 0.5 else "b"

    t.each(rule)
    for angle in (0.5, 2.1):
        dx, dy = 92 * math.cos(angle), 92 * math.sin(angle)
        tube(t, [(112 - dx, 130 - dy), (112 + dx, 130 + dy)], 6, 6, "pblc")
    for tooth in range(14):
        angle = tooth * math.tau / 14
        x, y = 112 + 40 * math.cos(angle), 130 + 40 * math.sin(angle)
        t.box(x - 4, y - 4, 9, 9, "k").box(x - 3, y - 3, 7, 7, "O" if x + y < 242 else "S")
    for outer, inner, letter, off in ((38, 13, "k", 0), (37, 14, "S", 0), (35, 30, "O", -1), (16, 0.1, "k", 0), (14, 0.1, "l", 0),
                                      (8, 0.1, "c", -2)):
        t.fill(ring(112 + off, 130 + off, outer, inner), letter)
    tube(t, [(112, 130), (60, 216), (32, 300)], 7, 7, "pbblcc")
    tube(t, [(112, 130), (164, 216), (192, 300)], 7, 7, "pbbbll")
    for row, letter in enumerate("kclbpk"):
        t.box(112 + row // 2, 288 + row, 44, 1, letter)
    boot = ("kkkkkk......", "kbbbbk......", "klbbbk......", "klbbbkkkkk..", "klbbbbbbbbk.", "klbbbbbbbbbk", "kppppppppppk", "kkkkkkkkkkkk")
    return t.type(134, 280, boot).shadowed(116, 308, 98, 5, "m")


def great_tower():
    """96 x 320: the same tower, for who stands under it."""
    small, t = strength_tower(has_weight=False), Pixels(96, 320)
    for (x, y), letter in small.spots.items():
        if y < 18:  # the bell grows least
            t.box(x * 1.5, y * 1.5, 2, 2, letter)
        elif y < 166:
            up = 27 + (y - 18) * 1.66
            t.box(x * 1.5, up, 2, 2, letter)
        else:
            t.box(x * 1.5, 272 + (y - 166) * 1.6, 2, 2, letter)
    return t


def arch():
    """160 x 128, over the track: where the race ends, if it does."""
    t = Pixels(160, 128)
    for x in (6, 146):
        t.box(x, 20, 8, 104, "k").box(x + 1, 20, 6, 103, "b").box(x + 1, 20, 2, 103, "c")
    t.box(2, 8, 156, 34, "k").box(4, 10, 152, 30, "B").box(4, 10, 152, 2, "Y").box(4, 38, 152, 2, "N")
    for row in range(2):
        for column in range(38):
            t.box(4 + column * 4, 30 + row * 4, 4, 4, "W" if (row + column) % 2 else "k")
    flame = ("..F..", ".FTF.", ".TWT.", "CTWTC", ".CEC.")
    for x in range(18, 150, 24):
        t.type(x, 16, flame)
    return t


def hammers():
    """32 x 64: three on a hook, of which the last has a name."""
    t = Pixels(32, 64)
    for x in (2, 27):
        t.box(x, 15, 3, 44, "b").box(x, 15, 1, 44, "c").box(x + 2, 15, 1, 44, "p")
    t.box(1, 14, 30, 3, "b").box(1, 14, 30, 1, "c")
    for x, wide, tall, handle in ((6, 5, 4, 18), (12, 6, 6, 22), (19, 8, 9, 25)):
        middle = x + wide // 2
        t.box(middle - 1, 17, 2, 4, "S").box(middle - 1, 21 + tall, 2, handle, "l").box(middle - 1, 21 + tall, 1, handle, "C")
        t.box(x, 21, wide, tall, "S").box(x, 21, wide, 1, "a").box(x, 22, 1, tall - 1, "O").box(x, 20 + tall, wide, 1, "m")
    t.box(19, 24, 8, 3, "B").box(19, 24, 8, 1, "Y")
    return t.outlined().shadowed(16, 59, 15, 3, "m")


def flag(frame=0):
    """32 x 64: along the track."""
    t = Pixels(32, 64)
    t.box(7, 6, 3, 54, "k").box(7, 6, 1, 54, "c").box(8, 6, 1, 54, "b")
    for x in range(18):
        wave = round(1.6 * math.sin(x / 3 + frame * 1.57) * x / 18)
        half = 7 - x * 0.36
        for y in range(int(14 - half), int(14 + half)):
            t.put(10 + x, y + wave, "B" if (x + frame) % 7 else "N")
    return t.outlined().shadowed(9, 60, 5, 2, "f")


# --- What moves over them as a picture


def spinning(turn=0):
    """The wheel's disc alone; `turn` counts fields."""
    t = Pixels(218, 218)
    disc(t, 109, 109, 2.2, turn)
    for field in range(16):
        angle = (field - 0.35 + turn) / 16 * math.tau
        t.type(round(109 + 97 * math.cos(angle)) - 2, round(109 + 97 * math.sin(angle)) - 2, [".WW.", "WFFC", "WFCE", ".CE."])
    return t


def lamps_on_wheel():
    """What the lamps of the map add to the disc, which as a picture lies over their light."""
    t = Pixels(218, 218)
    for x, y in ring(109, 109, 107, 0.1):
        t.put(x, y, "E", round(8 - 5 * math.hypot(x - 109, y - 109) / 107))
    return t


def thread():
    """96 x 128: what can be seen of it from the front."""
    t = Pixels(96, 128)
    for y in range(2, 124):
        if y % 5:
            t.put((y - 2) * 0.66, y, "i")
    return t


def thread_behind():
    """32 x 160, from the axle to the pedal; and the same once it is cut."""
    whole, loose = Pixels(32, 160), Pixels(32, 160)
    for y in range(146, 290):
        x, letter = 16 + 6 * math.sin(y / 24), "i" if y % 4 else "W"
        whole.put(x, y - 144, letter)
        if y < 196:
            loose.put(x, y - 144, letter)
    for x in range(12, 26):  # the rest lies on the ground
        loose.put(x, 150 + 2 * math.sin(x / 2), "i")
    return in_rows([whole, loose], 2)


def weight():
    """What goes up, if somebody hits the plate as they should."""
    t = Pixels(22, 12).box(1, 2, 20, 8, "B").box(1, 2, 20, 2, "Y").box(1, 8, 20, 2, "N").box(8, 0, 6, 12, "S").box(8, 0, 2, 12, "O")
    return t.outlined()


def brakes():
    """Two levers, each at rest and lit, with room for a key: the roulette blinks the one that is to be pulled."""
    pictures = []
    for is_left in (True, False):
        for is_lit in (True, False):
            t = Pixels(32, 32)
            t.fill(ring(16, 17, 14, 0.1), "k").fill(ring(16, 17, 13, 0.1), "E" if is_lit else "b").fill(ring(16, 17, 11, 0.1), "T" if is_lit else "l")
            arrow = ("..#", ".##", "###", ".##", "..#") if is_left else ("#..", "##.", "###", "##.", "#..")
            t.sign(5 if is_left else 25, 15, arrow, "B" if is_lit else "p")
            pictures.append(t)
    return in_rows(pictures, 4)


DRAWINGS = {
    "pictures/Wheel": spinning, "pictures/WheelRed": lambda: spinning(1), "pictures/WheelBlue": lambda: spinning(2),
    "pictures/LampsOnWheel": lamps_on_wheel, "pictures/Weight": weight, "pictures/Brakes": brakes,
    "pictures/Thread": thread, "pictures/ThreadBehind": thread_behind,
}
