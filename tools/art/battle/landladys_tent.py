"""Behind a battle: the landlady's tent, where everybody has been going to bed since dusk. The bear has managed it."""

import math

from battle.under_the_roof import lights
from drawing.backdrop import HEIGHT, WIDTH, tone
from drawing.pixels import Pixels
from drawing.shapes import area, ball, blob
from picture import clamp, rough, scatter

MIDDLE, TOP = WIDTH / 2, -84  # where the roof's stripes meet
RED, CREAM, STRAW = "kkPNNBBY", "kkPplcwTF", "kkspblcwT"
IRON = "kkmnSSOa"
HUNG = ((104, 70, 1.1), (392, 58, 1.0), (476, 118, 0.7))  # two lanterns, and the stove's door


def bow(x, deep):
    """How much lower a round wall stands at its sides."""
    return deep * ((x + 0.5 - MIDDLE) / MIDDLE) ** 2


def canvas(s, light):
    """Stripes down the wall, and on up the roof to where the pole holds it."""
    for x in range(WIDTH):
        foot, eave = int(154 + bow(x, 20)), 50 + bow(x, 44)
        for y in range(foot):
            is_roof = y < eave
            if is_roof:
                along = MIDDLE + (x + 0.5 - MIDDLE) * (eave - TOP) / (y - TOP)
            else:
                along = x + 0.5 + 1.5 * math.sin(y / 21)
            aside = along - MIDDLE
            u = aside * (1 + (aside / 600) ** 2) / 34 + 400.5  # narrower toward the sides
            stripe, fold = int(u), u % 1
            billow = 0.13 * math.cos((fold - 0.30) * 2 * math.pi) + 0.05 * (rough(x / 12, y / 50, 8, 2) - 0.5)
            value = 0.12 + 0.84 * light(x, y) + billow - 0.10 * is_roof - 0.14 * (fold < 0.05)
            value -= 0.20 * clamp(1 - abs(y - eave) / 3) if is_roof else 0.16 * clamp(1 - (y - eave) / 12)
            value -= 0.22 * (y > foot - 5)
            s.put(x, y, tone(RED if stripe % 2 else CREAM, value, x, y, 0.16))
        hem = eave + 7 * math.sqrt(max(1 - (((x + 6) % 17) / 8.5 - 1) ** 2, 0))  # a border with scallops
        for y in range(int(eave), int(hem) + 1):
            value = 0.20 + 0.84 * light(x, y)
            s.put(x, y, "k" if y >= int(hem) else tone("kkspblCT", value, x, y, 0.12))


def matting(s, light):
    """Plaited straw, one square across, one along."""
    for x in range(WIDTH):
        for y in range(int(154 + bow(x, 20)), HEIGHT):
            near = (y - 96) / 62
            u, v = (x + 0.5 - MIDDLE) / near / 15 + 60, 21 / near + 60
            across = (int(u) + int(v)) % 2
            strand = (v if across else u) * 4 % 1
            seam = min(u % 1, v % 1) < 0.05
            glow = light(x, y)
            plait = scatter(int(u), int(v), 3) - 0.5
            value = 0.13 + 0.84 * glow + (0.11 * plait + 0.05 * across) * (0.4 + glow) - 0.10 * (strand < 0.22) * (glow > 0.2) - 0.08 * seam
            s.put(x, y, tone(STRAW, value, x, y, 0.12))


def thick(s, pixels, colors, light, base, is_furry=False):
    """A solid thing: lighter at its upper left, with a line around it."""
    left, right = min(x for x, _ in pixels), max(x for x, _ in pixels)
    top, low = min(y for _, y in pixels), max(y for _, y in pixels)
    for x, y in pixels:
        across, down = (x - left) / max(right - left, 1), (y - top) / max(low - top, 1)
        edge = any((x + dx, y + dy) not in pixels for dx, dy in ((1, 0), (-1, 0), (0, 1), (0, -1)))
        fur = 0.10 * (rough(x / 3, y / 5, 7, 2) - 0.5) if is_furry else 0
        value = base + 0.78 * light(x, y) + 0.24 * (0.5 - across) * 0.6 + 0.30 * (0.42 - down) + fur
        s.put(x, y, "k" if edge else tone(colors, value, x, y, 0.14))


def cot(s, x, foot, way, colors, light, somebody=False):
    """It stands along the wall; `way` is where its pillow is."""
    ends = (x, x + 104)
    for leg in (x + 6, x + 94):
        s.box(leg, foot - 12, 5, 13, "s").box(leg, foot - 12, 2, 12, "b")
    thick(s, area((ends[0], foot - 22), (ends[1], foot - 22), (ends[1], foot - 9), (ends[0], foot - 9)), "kspblcw", light, 0.24)
    pillow = x + 16 if way < 0 else x + 88
    thick(s, blob((pillow - 15, foot - 26), (pillow - 10, foot - 34), (pillow + 10, foot - 34), (pillow + 15, foot - 26), (pillow, foot - 20)),
          "kmSSOaW", light, 0.36)
    left = x + 28 if way < 0 else x - 2
    high = 17 if somebody else 6
    thick(s, blob((left, foot - 24, 1), (left + 20, foot - 26 - high), (left + 52, foot - 28 - high * 0.6), (left + 78, foot - 26, 1),
                  (left + 78, foot - 9, 1), (left, foot - 9, 1)), colors, light, 0.26)
    for fold in range(12, 74, 15):
        for y in range(foot - 22, foot - 11):
            if s.get(left + fold, y) != "k":
                s.put(left + fold, y, colors[-2] if light(left + fold, y) > 0.3 else colors[3])


def bear(s, x, foot, light):
    """He used to dance."""
    fur = "kksspbblc"
    thick(s, blob((x + 26, foot), (x + 18, foot - 26), (x + 46, foot - 52), (x + 88, foot - 50), (x + 116, foot - 28), (x + 118, foot - 4),
                  (x + 70, foot + 2)), fur, light, 0.26, True)
    for ear in (x + 8, x + 34):
        thick(s, ball(ear, foot - 31, 6), fur, light, 0.24, True)
    thick(s, blob((x - 4, foot - 6), (x + 1, foot - 26), (x + 21, foot - 33), (x + 41, foot - 26), (x + 44, foot - 6), (x + 20, foot + 2)), fur, light, 0.32, True)
    thick(s, blob((x + 8, foot - 4), (x + 12, foot - 15), (x + 28, foot - 15), (x + 32, foot - 4), (x + 20, foot)), "kspblcw", light, 0.30)
    s.type(x + 16, foot - 15, ("kkkkkkk", ".kkkkk.", "...k..."))
    for eye in (x + 5, x + 28):
        s.type(eye, foot - 19, ("k.....k", ".kkkkk."))
    s.type(x + 12, foot - 41, ("....FF....", "...YBBN...", "..YBBBBN..", "..YBBBBN..", ".CCCCCCCC.", ".YYBBBBNN."))  # a very small hat
    for number, (dx, dy, size) in enumerate(((48, 46, 1), (58, 62, 1), (70, 82, 2))):
        for row, line in enumerate(("####", "..#.", ".#..", "####")):
            for column, dot in enumerate(line):
                if dot == "#":
                    s.box(x + dx + column * size, foot - dy - 8 + row * size, size, size, "oiW"[number])


def stove(s, x, foot, light):
    """Its pipe goes out through the roof, mostly."""
    thick(s, area((x + 17, 0), (x + 29, 0), (x + 29, foot - 58), (x + 17, foot - 58)), IRON, light, 0.22)
    for leg in (x + 5, x + 36):
        s.box(leg, foot - 8, 5, 9, "k")
    thick(s, area((x, foot - 56), (x + 46, foot - 56), (x + 43, foot - 6), (x + 3, foot - 6)), IRON, light, 0.12)
    thick(s, area((x - 4, foot - 61), (x + 50, foot - 61), (x + 50, foot - 55), (x - 4, foot - 55)), IRON, light, 0.30)
    s.box(x + 10, foot - 44, 26, 22, "k").box(x + 12, foot - 42, 22, 18, "N")
    for tongue, tall in ((15, 8), (20, 13), (26, 15), (31, 9)):
        for share, letter in ((1, "E"), (0.7, "C"), (0.4, "F")):
            for row in range(int(tall * share)):
                half = 3.4 * share * (1 - row / tall / share) ** 0.6
                s.box(x + tongue - half, foot - 25 - row, half * 2, 1, letter)
    for bar in (x + 17, x + 23, x + 29):
        s.box(bar, foot - 44, 1, 22, "k")
    s.type(x + 10, foot - 78, ("....kkkkkk.....", "...kaOOOSSk....", "..kkkkkkkkkk.kk", ".kaaOOOOOSSSkSk", "kaaOOOOOOOSSSk.", "kaOOOOOOOOSSSk.", "kaOOOOOOOOSSSk.",
                                "kOOOOOOOOSSSSk.", ".kOOOOOOOSSSk..", "..kkkkkkkkkk..."))


def lantern(s, x, y):
    s.box(x, 0, 1, y - 16, "k")
    for radius, letter in ((12, "E"), (9, "C"), (6, "T"), (3.4, "W")):
        s.fill(ball(x + 0.5, y, radius, radius * 1.05), letter)
    for dx in (-11, -4, 4, 11):
        s.box(x + dx, y - 11, 1, 22, "s")
    s.box(x - 13, y - 13, 27, 3, "p").box(x - 8, y - 16, 17, 3, "b").box(x - 13, y + 10, 27, 3, "p").box(x - 13, y + 10, 27, 1, "l")


def tent():
    s, light = Pixels(WIDTH, HEIGHT, "k"), lights(HUNG)
    canvas(s, light)
    matting(s, light)
    for x in (206, 334):
        s.box(x, 0, 7, 164, "k").box(x + 1, 0, 5, 163, "p").box(x + 1, 0, 2, 163, "l")
    stove(s, 452, 176, light)
    cot(s, 222, 170, 1, "kNNBBYY", light, True)
    cot(s, 344, 174, 1, "kmneedi", light)
    bear(s, 56, 184, light)
    for x, y, _ in HUNG[:2]:
        lantern(s, x, y)
    return s


DRAWINGS = {"backgrounds/Tent": tent}
