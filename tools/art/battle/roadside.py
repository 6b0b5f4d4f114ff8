"""Behind a battle: the roadside at night. Its lamp is out; what light there is comes from the leader's candle."""

import math

from drawing.backdrop import HEIGHT, HORIZON, WIDTH, candlelight, tone
from drawing.pixels import Pixels
from picture import noise, rough, scatter, smooth


def road(y):
    """The road's middle and half its width in this row."""
    t = (y - HORIZON) / (HEIGHT - HORIZON)
    return 352 - 190 * t ** 0.62 + 26 * math.sin(t * 9) * (1 - t) ** 3, 3 + 176 * t ** 1.05


def sky(s):
    colors = "kmmnneHR"
    for y in range(HORIZON + 8):
        for x in range(WIDTH):
            away = abs(x - 330) / WIDTH
            height = (y / HORIZON) ** 1.25 * 0.93 - away * 0.42 * (y / HORIZON)
            cloud = rough(x * 0.006 + y * 0.008, y * 0.07, 21, 3)
            s.put(x, y, tone(colors, height + 0.18 * smooth(0.5, 0.7, cloud) * (y / HORIZON), x, y, 0.5))
    for star in range(70):
        x, y = scatter(star, 1) * WIDTH, scatter(star, 2) ** 1.5 * 80
        s.put(x, y, "o" if scatter(star, 3) > 0.75 else "d")


def hills(s):
    for x in range(WIDTH):
        top = HORIZON - 6 - 13 * noise(x * 0.012, 0, 3) - 5 * noise(x * 0.05, 0, 4)
        for y in range(int(top), HORIZON + 12):
            s.put(x, y, "P" if y < top + 6 else "m")
    for x in range(WIDTH):  # the town's hill
        top = HORIZON + 2 - 30 * math.exp(-(((x - 352) / 62) ** 2)) - 2 * noise(x * 0.08, 0, 9)
        for y in range(int(top), HORIZON + 14):
            s.put(x, y, "m")
    for house in range(13):
        x = 352 + (house - 6) * 7 + int(scatter(house, 4) * 3)
        foot = HORIZON + 4 - 30 * math.exp(-(((x - 352) / 62) ** 2))
        tall, half = 5 + int(scatter(house, 5) * 5), 3 + int(scatter(house, 6) * 2)
        for row in range(tall + half):
            side = half if row < tall else half - (row - tall)
            for px in range(x - side, x + side + 1):
                s.put(px, foot - row, "k" if row < tall else "H" if px == x + side else "m")
        if scatter(house, 7) > 0.45:
            s.put(x + 1, foot - 3, "C")
            s.put(x + 1, foot - 4, "C")
    for row in range(46):  # the tower
        for px in range(-2 if row < 30 else -1, (3 if row < 30 else 2) if row < 40 else 1):
            s.put(352 + px, HORIZON - 26 - row, "k")


GRASS = "kkmffMMG"
EARTH = "ksppbblc"


def land(s):
    for y in range(HORIZON + 4, HEIGHT):
        near = (y - HORIZON) / (HEIGHT - HORIZON)
        middle, half = road(y)
        for x in range(WIDTH):
            depth = 1 / (near + 0.05)
            u, v = (x - 272) * depth * 0.022, depth * 3.2
            clump = rough(u * 1.3, v * 2.2, 40, 2) - 0.5
            side = abs(x - middle) / half + 0.28 * (rough(u * 2.2, v * 4, 50, 2) - 0.5)
            light = candlelight(x, y)
            if side < 1:
                rut = math.exp(-(((side - 0.55) / 0.13) ** 2))
                value = 0.12 + 0.80 * light + 0.30 * clump * (0.4 + light) - 0.13 * rut
                s.put(x, y, tone(EARTH, value, x, y, 0.22))
            else:
                edge = 0.10 * (1 - smooth(1, 1.12, side))
                value = 0.14 + 0.74 * light + 0.55 * clump * (0.35 + light) - edge
                s.put(x, y, tone(GRASS, value, x, y, 0.22))


def tuft(s, x, y, size, seed):
    light = candlelight(x, y)
    colors = GRASS if light < 0.45 else GRASS[:7] + "GL"
    for blade in range(-2, 3):
        tall = size * (1 - 0.2 * abs(blade)) * (0.7 + 0.6 * scatter(seed, blade, 3))
        for row in range(int(tall)):
            px = x + blade * 1.3 + blade * 0.35 * row * row / max(tall, 1) * 0.5
            s.put(px, y - row, tone(colors, 0.10 + light * 0.62 + 0.28 * row / tall - 0.1 * (blade > 0), 0, 0, 0))


def fir(s, x, foot, tall, seed):
    """Tiers of hanging branches. The candle reaches the tips on its side, the dusk those on the other."""
    tiers = 6 + int(scatter(seed, 7) * 3)
    warm = candlelight(x, foot + 26)
    for tier in range(tiers):  # from the lowest up
        low = foot - tall * 0.86 * tier / tiers
        high = foot - tall * (0.86 * (tier + 1.9) / tiers if tier < tiers - 1 else 1)
        wide = tall * 0.23 * (1 - tier / tiers) ** 0.85 + 2
        for px in range(int(x - wide), int(x + wide) + 1):
            across = (px + 0.5 - x) / wide
            tip = 3.5 * scatter(px // 2, tier, seed) + 3 * abs(across)
            top = high + (low - high) * abs(across) ** 0.8
            for y in range(int(top), int(low - tip * 0.6 + 3) + 1):
                edge = y - top < 1.5 + tall * 0.01
                name = "k"
                if edge and across > 0.12:
                    name = "m"
                elif edge and across < -0.2:
                    name = "f" if warm > 0.1 else "m"
                s.put(px, y, name)


def column(s, x, top, foot, half, colors):
    for y in range(int(top), int(foot)):
        for k in range(-half, half + 1):
            s.put(x + k, y, colors[min((k + half) * len(colors) // (2 * half + 1), len(colors) - 1)])


def lamp(s, x, foot):
    """A lantern on its post. It has just gone out."""
    top = foot - 122
    column(s, x, top, foot, 2, "clbsk")
    column(s, x, foot - 14, foot, 4, "lcbbpssk")
    for k in range(12):  # a brace
        s.put(x + 3 + k, top + 14 - k, "s")
        s.put(x + 3 + k, top + 15 - k, "p")
    for row in range(24):
        half = 7 + row * 0.17 if row < 24 else 0
        y = top - row
        for k in range(-int(half), int(half) + 1):
            frame = abs(k) >= int(half) - 1 or k == 0 or row in (0, 1, 23)
            glass = "e" if (k + row) % 13 in (2, 3, 4) and row > 5 else "m"
            s.put(x + k, y, ("l" if k < -3 else "s") if frame else glass)
    for row in range(10):
        for k in range(-13 + row, 14 - row):
            s.put(x + k, top - 24 - row, "b" if k < -6 + row * 0.5 else "k" if k > 4 else "s")
    s.put(x, top - 35, "s")
    s.put(x, top - 36, "s")
    s.put(x + 2, top - 6, "E")
    s.put(x + 2, top - 7, "B")
    for k in range(44):  # its last smoke
        px = x + 2 + (1 + k * 0.13) * math.sin(k * 0.24)
        for wide in range(1 + (k > 12) + (k > 26)):
            if k < 30 or (k + wide) % 3:
                s.put(px + wide, top - 36 - k, "d" if k < 9 else "e")


def fence(s):
    posts = ((404, 176, 24), (440, 186, 29), (482, 198, 35), (530, 212, 42))
    for (x1, y1, h1), (x2, y2, h2) in zip(posts, posts[1:]):
        for rail in (0.45, 0.8):
            for x in range(x1, x2):
                t = (x - x1) / (x2 - x1)
                y = y1 + (y2 - y1) * t - (h1 + (h2 - h1) * t) * rail + 2 * math.sin(t * 3)
                s.put(x, y, "l" if t < 0.4 and x < 480 else "b")
                s.put(x, y + 1, "p")
                s.put(x, y + 2, "s")
    for x, y, h in posts:
        column(s, x, y - h, y, 2, ("c" if x < 460 else "l", "b", "p", "s", "k"))


def roadside():
    s = Pixels(WIDTH, HEIGHT, "k")
    sky(s)
    hills(s)
    for tree in range(34):
        side = tree % 2
        place = scatter(tree, 90) ** 1.3
        x = 544 - place * 130 if side else place * 215
        fir(s, x, HORIZON + 14 + scatter(tree, 92) * 8, 46 + scatter(tree, 91) * 44 + (1 - place) * 30, tree)
    land(s)
    for tree, (x, foot, tall) in enumerate(((12, 152, 142), (538, 158, 150), (44, 144, 96), (500, 146, 92))):
        fir(s, x, foot, tall, 70 + tree)
    things = []
    for each in range(420):
        y = HORIZON + 14 + scatter(each, 80) ** 1.5 * 240
        x = scatter(each, 81) * WIDTH
        middle, half = road(y)
        if abs(x - middle) > half * 1.08:
            things.append((y, lambda x=x, y=y, each=each: tuft(s, x, y, 3 + (y - HORIZON) * 0.055, each)))
    things.append((176, lambda: lamp(s, 92, 190)))
    things.append((180, lambda: fence(s)))
    for _, draw in sorted(things, key=lambda thing: thing[0]):
        draw()
    return s


DRAWINGS = {"backgrounds/Roadside": roadside}
