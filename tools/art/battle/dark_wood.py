"""Behind a battle: the wood below the inn. Something in the hollow oak has stayed up late."""

import math

from drawing.backdrop import HEIGHT, HORIZON, WIDTH, candlelight, tone
from drawing.pixels import Pixels
from drawing.shapes import ball, blob, limb
from picture import clamp, noise, rough, scatter

MIST = "kkmmnnee"
BARK = "kkspblcw"
MOSS = "kkmffMMGG"
LITTER = "kksspbblc"
FOOT = HORIZON + 34  # where the ground begins


def mist(s):
    """What is left of the evening, between the trunks."""
    for y in range(FOOT + 20):
        for x in range(WIDTH):
            glow = math.exp(-(((x - 330) / 130) ** 2)) * clamp(y / FOOT) ** 1.4
            s.put(x, y, tone(MIST, 0.16 + 0.62 * glow + 0.12 * rough(x / 60, y / 18, 5, 3), x, y, 0.4))


def far_trunks(s, count, wide, letter, edge, seed):
    for each in range(count):
        x = (each + scatter(each, seed)) * WIDTH / count
        half, lean = wide * (0.6 + 0.8 * scatter(each, seed, 1)), 10 * (scatter(each, seed, 2) - 0.5)
        for y in range(FOOT + 6 + int(8 * scatter(each, seed, 3))):
            middle = x + lean * (1 - y / FOOT) + 1.5 * math.sin(y / 17 + each)
            here = half * (1 + 0.9 * clamp((y - FOOT + 16) / 22) ** 2)
            for px in range(int(middle - here), int(middle + here) + 1):
                s.put(px, y, edge if px < middle - here + 1.5 else letter)
        for branch in range(2):  # dead boughs
            y, side = 40 + 50 * scatter(each, seed, 4 + branch), 1 if (each + branch) % 2 else -1
            s.fill(limb([(x, y), (x + side * 14, y - 7), (x + side * 26, y - 5)], [half * 0.5, 1.2, 0.6]), letter)


def ground(s):
    for y in range(FOOT - 6, HEIGHT):
        near = (y - HORIZON) / (HEIGHT - HORIZON)
        for x in range(WIDTH):
            rise = 7 * noise(x / 46, 0, 8)
            if y < FOOT + rise - 8:
                continue
            depth = 1 / (near + 0.05)
            u, v = (x - 272) * depth * 0.022, depth * 3.2
            light, clump = candlelight(x, y), rough(u * 1.6, v * 2.6, 31, 3) - 0.5
            leaves = rough(u * 2.6, v * 4.4, 12, 2) > 0.52 + 0.20 * abs(x - 262) / 272
            value = 0.13 + 0.76 * light + 0.44 * clump * (0.35 + light)
            s.put(x, y, tone(LITTER if leaves else MOSS, value, x, y, 0.22))


def trunk(s, x, foot, half, seed, warm):
    """A near one. `warm`: on which side the candle reaches it."""
    for y in range(foot + 1):
        flare = 1 + 1.5 * clamp((y - foot + 46) / 46) ** 3
        middle = x + 3 * math.sin(y / 37 + seed)
        here = half * flare
        for px in range(int(middle - here), int(middle + here) + 1):
            across = (px + 0.5 - middle) / here
            ridge = rough(across * 3.4 + seed, y / 44, seed, 3) - 0.5 + 0.16 * math.sin(across * 13 + y / 19)
            lit = clamp(0.60 * warm * across + 0.42) * clamp(0.22 + y / (foot * 1.2)) ** 1.3
            s.put(px, y, tone(BARK, 0.05 + 0.66 * lit + 0.42 * ridge * (0.30 + lit), px, y, 0.15))
    for each in range(5):  # roots
        side = (each - 2) / 2
        end = x + side * half * 4.4
        thick = half * (0.42 - 0.10 * abs(side))
        line = [(x + side * half * 0.9, foot - 10), (x + side * half * 2.2, foot + 2), (end, foot + 8 - 4 * abs(side))]
        root = limb(line, [thick, thick * 0.6, 0.6])
        for px, py in root:
            grain = rough(px / 22, py / 3, seed, 2) - 0.5
            edge = 0.14 * ((px, py - 3) not in root) - 0.16 * ((px, py + 2) not in root)
            s.put(px, py, tone(BARK, 0.12 + 0.7 * candlelight(px, py) + edge + 0.3 * grain, px, py, 0.15))


def hollow(s, x, y):
    """Somebody lives in the oak."""
    s.fill(blob((x - 13, y + 17), (x - 14, y), (x - 7, y - 17), (x + 2, y - 20), (x + 11, y - 12), (x + 13, y + 4),
                (x + 9, y + 18), (x - 2, y + 22)), "p")
    s.fill(blob((x - 10, y + 15), (x - 11, y), (x - 5, y - 13), (x + 2, y - 16), (x + 9, y - 9), (x + 10, y + 4),
                (x + 6, y + 15), (x - 2, y + 18)), "k")
    for px in (x - 6, x + 3):
        s.type(px, y - 2, ("CTC", "TkT", "CTC"))


def toadstools(s, x, y, count, seed):
    for each in range(count):
        px, py = x + int(11 * (each - count / 2) + 6 * scatter(each, seed)), y + int(5 * scatter(each, seed, 1))
        tall, wide = 5 + int(6 * scatter(each, seed, 2)), 4 + int(3 * scatter(each, seed, 3))
        s.box(px - 1, py - tall, 3, tall, "w").box(px + 1, py - tall, 1, tall, "l")
        s.fill({(a, b) for a, b in ball(px + 0.5, py - tall, wide, wide * 0.8) if b <= py - tall}, "B")
        s.fill({(a, b) for a, b in ball(px - 0.5, py - tall - 0.5, wide * 0.6, wide * 0.5) if b < py - tall}, "Y")
        s.type(px - 2, py - tall - 2, ("W  ", "  W"))


def canopy(s):
    for x in range(WIDTH):
        low = 34 + 30 * rough(x / 70, 0, 3, 3) + 46 * abs(x / WIDTH - 0.60) ** 1.5
        for y in range(int(low)):
            tuft = rough(x / 13, y / 9, 21, 2)
            edge = y > low - 9
            if edge and tuft > 0.56:
                continue
            s.put(x, y, "f" if edge and tuft < 0.40 else "m" if tuft > 0.62 else "k")


def wood():
    s = Pixels(WIDTH, HEIGHT, "k")
    mist(s)
    far_trunks(s, 17, 3.2, "n", "e", 11)
    far_trunks(s, 13, 5, "m", "n", 23)
    ground(s)
    far_trunks(s, 7, 8, "k", "m", 37)
    canopy(s)
    trunk(s, 74, 198, 30, 5, 1)
    hollow(s, 76, 112)
    trunk(s, 486, 190, 21, 9, -1)
    trunk(s, 538, 226, 26, 2, -1)
    toadstools(s, 156, 206, 4, 3)
    toadstools(s, 424, 202, 3, 8)
    return s


DRAWINGS = {"backgrounds/Wood": wood}
