"""Pictures that fill the screen."""

import math

from drawing.backdrop import HEIGHT, WIDTH
from drawing.pixels import Pixels
from picture import BAYER, PALETTE, Picture, clamp, mix, ramp, rough, scatter, smooth

# --- From the hill

LAMP = (262, 238)  # the foot of the one that burns
HILL_SKY = ("ink", "midnight", "night", "night", "evening", "heather", "heather", "rose", "afterglow")


def lamplight(x, y, reach=118):
    """How much of the lamp arrives at a place of the valley."""
    return clamp(1 - math.hypot((x - LAMP[0]) / reach, (y - LAMP[1]) / reach * 1.9)) ** 1.7


def lane(y):
    """The road's middle at this height: out of the village, and in bends up to whoever looks."""
    up = clamp((y - 236) / 170)
    return 262 + 74 * math.sin(up * 6.0 + 0.15) * up ** 0.7 + 96 * up ** 2, 2.2 + 26 * up ** 2.4


def valley(s):
    for y in range(HEIGHT):
        for x in range(WIDTH):
            side = abs(x - 300) / WIDTH
            ridge = 138 - 26 * rough(x / 120, 0, 31, 4) - 16 * rough(x / 40, 3, 8, 2) * side
            if y < ridge:
                streak = smooth(0.50, 0.72, rough(x * 0.006, y * 0.06, 21)) * smooth(0.3, 0.8, y / 130)
                s.put(x, y, mix(ramp(HILL_SKY, (y / 132) ** 1.7), ramp(HILL_SKY, y / 150 + 0.16), streak * 0.7))
                continue
            if y < 152:
                s.put(x, y, mix(PALETTE["plum"], PALETTE["heather"], clamp((y - ridge) / 60)))
                continue
            near = (y - 146) / 270
            field = rough(x / (14 + 150 * near), y / (3 + 40 * near), 60, 3)
            ground = mix(PALETTE["midnight"], mix(PALETTE["fir"], PALETTE["moss"], field), 0.35 + 0.5 * near)
            middle, half = lane(y)
            if y > 236 and abs(x - middle) < half:
                ground = mix(PALETTE["bark"], PALETTE["night"], 0.45 + 0.2 * field)
            s.put(x, y, mix(ground, PALETTE["ember"], 0.85 * lamplight(x, y)))
    for star in range(90):
        x, y = scatter(star, 1) * WIDTH, scatter(star, 2) ** 1.5 * 92
        s.shine(x, y, PALETTE["moonlight"], 0.3 + 0.6 * scatter(star, 3) ** 3)


def tiny_house(s, x, foot, wide, wall, roof, seed):
    """Its side toward the lamp is lit."""
    toward = 1 if x < LAMP[0] else -1
    for row in range(wall + roof):
        half = wide / 2 if row < wall else (wide / 2 + 1) * (1 - (row - wall) / roof) + 1
        for px in range(round(x - half), round(x + half)):
            light = lamplight(px + toward * 10, foot, 150) * (0.75 + 0.5 * toward * (px - x) / wide)
            dark = PALETTE["slate" if row < wall else ("plum", "wine", "night")[seed % 3]]
            lit = PALETTE["tallow" if row < wall else "berry"]
            s.put(px, foot - row, mix(mix(dark, PALETTE["midnight"], 0.35), lit, clamp(light * 1.1)))
    if seed % 4 != 1:
        for dx, dy in ((0, 0), (1, 0), (0, 1), (1, 1)):
            s.put(x - 2 + dx + seed % 3, foot - wall + 3 + dy, PALETTE["candle" if seed % 2 else "tallow"])


def tiny_fir(s, x, foot, tall):
    for row in range(int(tall)):
        half = tall * 0.24 * (1 - row / tall) * (1.2 - 0.5 * (row * 4 / tall % 1)) + 0.4
        for px in range(round(x - half), round(x + half) + 1):
            light = 0.7 * lamplight(px, foot) * ((px < x) == (x > LAMP[0]))
            s.put(px, foot - row, mix(PALETTE["ink" if px > x - half * 0.4 else "midnight"], PALETTE["ember"], light))


def things_in_valley(s):
    things = []
    for each in range(620):
        y = 156 + scatter(each, 5) ** 1.5 * 196
        x, near = scatter(each, 6) * WIDTH, (y - 146) / 270
        middle, half = lane(y)
        in_village = math.hypot((x - LAMP[0]) / 104, (y - LAMP[1] + 6) / 34) < 1
        if in_village or abs(x - middle) < half + 4 or rough(x / 60, y / 26, 77, 2) < 0.46:
            continue
        things.append((y, lambda x=x, y=y, tall=5 + 46 * near: tiny_fir(s, x, int(y), tall)))
    for each in range(46):
        row = each % 7  # the houses stand along lanes, the lower ones in front
        x = LAMP[0] - 100 + (each // 7) * 31 + 17 * (row % 2) + 9 * scatter(each, 7)
        y = LAMP[1] - 27 + row * 9 + 5 * scatter(each, 8)
        far = math.hypot((x - LAMP[0]) / 104, (y - LAMP[1] + 2) / 33)
        if far > 0.86 + 0.25 * scatter(each, 9) or far < 0.3 or abs(x - lane(max(y, 236))[0]) < 11 and y > 238:
            continue
        size = 0.95 + (y - 200) / 80
        things.append((y, lambda x=x, y=y, each=each, size=size: tiny_house(
            s, int(x), int(y), int((11 + 5 * scatter(each, 2)) * size), int(6 * size), int(7 * size), each)))
    for _, draw in sorted(things, key=lambda thing: thing[0]):
        draw()


def lone_light(s):
    x, foot = LAMP
    for row in range(13):
        s.put(x, foot - row, PALETTE["soot"])
    s.glow(x, foot - 15, 84, PALETTE["ember"], 0.6, 1.3)
    s.glow(x, foot - 15, 16, PALETTE["candle"], 0.9)
    for dx, dy, color in ((-1, 0, "tallow"), (0, 0, "wax"), (1, 0, "tallow"), (0, -1, "wax"), (0, 1, "flame"), (0, -2, "tallow")):
        s.put(x + dx, foot - 15 + dy, PALETTE[color])


def crest(s):
    """Where one stands: long grass, and the next lamp, which burns as if nothing had happened."""
    def top(x):
        return 372 - 30 * smooth(330, 544, x) + 5 * rough(x / 30, 0, 9, 2)

    post, foot = 452, 384
    s.glow(post, 182, 84, PALETTE["ember"], 0.55)
    for y in range(196, foot):
        for px in range(post - 3, post + 4):
            s.put(px, y, PALETTE["clay" if px == post - 3 else "leather" if px == post + 3 else "bark" if px < post else "peat"])
    for row in range(34):  # its glass
        half = 15 if 8 < row < 30 else 19 - abs(row - 19) * 0.5
        for px in range(int(post - half), int(post + half) + 1):
            is_glass = 9 < row < 29 and abs(px - post) < 12 and px != post
            far = math.hypot((px - post) / 15, (row - 20) / 13)
            s.put(px, 162 + row, ramp(("wax", "wax", "flame", "tallow", "candle"), far) if is_glass else PALETTE["ink"])
    for row in range(13):
        for px in range(post - 19 + round(row * 1.3), post + 20 - round(row * 1.3)):
            s.put(px, 161 - row, PALETTE["leather" if px < post - 16 + round(row * 1.3) else "soot"])
    for x in range(WIDTH):
        light = smooth(130, 0, abs(x - post))
        for y in range(int(top(x)), HEIGHT):
            deep = clamp((y - top(x)) / (24 + 16 * light))
            tuft = light * (0.4 + 0.6 * rough(x / 7, y / 3, 15, 2))
            s.put(x, y, mix(mix(PALETTE["fir"], PALETTE["meadow"], tuft), PALETTE["ink"], deep))
    for blade in range(900):
        x, lean = scatter(blade, 1) * WIDTH, (scatter(blade, 2) - 0.3) * 0.7
        tall, low = 5 + 17 * scatter(blade, 3) ** 2, top(x) + 12 * scatter(blade, 4)
        light = smooth(130, 0, abs(x - post))
        for step in range(int(tall)):
            rim = 0.5 * step / tall * smooth(330, 80, abs(x - LAMP[0]))
            color = mix(PALETTE["ink" if blade % 3 else "fir"], PALETTE["leather"], rim)
            s.put(x + lean * step, low - step, mix(color, PALETTE["straw"], light * step / tall))


def from_the_hill():
    """Dripping, the evening on which its lamp burns again."""
    s = Picture(WIDTH, HEIGHT, PALETTE["ink"])
    valley(s)
    things_in_valley(s)
    lone_light(s)
    crest(s)
    return s


def vignette():
    """Darkness that leaves the middle free, in a few steps with a pattern between them."""
    s = Pixels(WIDTH, HEIGHT)
    for y in range(HEIGHT):
        for x in range(WIDTH):
            far = math.hypot((x + 0.5 - WIDTH / 2) / WIDTH, (y + 0.5 - HEIGHT / 2) / HEIGHT) * 2
            much = clamp((far - 0.62) / 0.7) ** 1.3 * 15 + BAYER[y % 4][x % 4] / 16
            if much >= 1:
                s.put(x, y, "k", int(much))
    return s


DRAWINGS = {"pictures/FromTheHill": from_the_hill, "pictures/Vignette": vignette}
