"""The title's picture: the road at nightfall, from one lantern to the next up to the town. And the last one: the
same road in the morning, when nobody has told the lanterns to stop."""

import math
from collections import namedtuple

from picture import PALETTE, Picture, clamp, mix, noise, ramp, rough, scatter, smooth

WIDTH, HEIGHT = 960, 448  # wider than the game's view, for wide screens
HORIZON = 232
EYE = 3.2  # the viewer's height
FOCUS = 300.0  # pixels for a thing of size 1 in distance 1
TOWN = (6.0, 108.0)

# Roofs and walls have a colour for their left side and one for their right side.
Hour = namedtuple(
    "Hour", "ambient candlelight sky clouds stars ridges haze distance roofs walls windows trees grass glow"
)
EVENING = Hour(
    ambient=(0.27, 0.33, 0.62), candlelight=(1.9, 1.22, 0.55),
    sky=("ink", "midnight", "night", "night", "evening", "heather", "rose", "afterglow", "candle"), clouds=0.16,
    stars=330, ridges=("heather", "plum"), haze="rose", distance="plum", roofs=("plum", "plum"),
    walls=("midnight", "midnight"), windows=("tallow", "candle"), trees=("ink", "ink", "midnight", "fir"),
    grass=((0.17, 0.30, 0.22), (0.36, 0.42, 0.24)), glow=1.0)
MORNING = Hour(
    ambient=(1.02, 0.94, 0.84), candlelight=(0.26, 0.2, 0.08),
    sky=("evening", "dusk blue", "mist", "mist", "moonlight", "moonlight", "flame", "flame", "tallow"), clouds=0.22,
    stars=0, ridges=("mist", "dusk blue"), haze="flame", distance="leaf", roofs=("wine", "brick"),
    walls=("leather", "straw"), windows=("evening", "dusk blue"), trees=("fir", "fir", "moss", "meadow"),
    grass=((0.24, 0.46, 0.27), (0.52, 0.66, 0.36)), glow=0.35)
hour = EVENING


def road_at(z):
    """How far to the side the road is in this distance."""
    bends = 0.115 * z * math.sin(z * 0.135 + 3.6) * smooth(8, 60, z)
    return bends + TOWN[0] * smooth(20, 100, z) - 1.75 * (1 - smooth(4, 24, z))


def off_road(x, z):
    """The way from here to the middle of the road."""
    bend = road_at(z + 0.5) - road_at(z - 0.5)
    return abs(x - road_at(z)) / math.hypot(1, bend)


def ground(x, z):
    """The land's height."""
    hill = 15.5 * smooth(30, 104, z) * math.exp(-(((x - TOWN[0]) / 46) ** 2))
    dip = -0.5 * math.sin(clamp((z - 8) / 24) * math.pi)
    waves = (rough(x * 0.05 + 3, z * 0.045, 5, 3) - 0.45) * z * 0.1
    side = off_road(x, z)
    return hill + dip + waves * smooth(1.5, 16, side) + 0.1 * smooth(1.0, 1.5, side)


LANTERNS = [
    (road_at(z) + side * 1.9, z)
    for side, z in ((-1, 7.0), (1, 12), (-1, 19), (1, 28), (-1, 38), (1, 48), (-1, 58), (1, 68), (-1, 78), (1, 89))
]


def to_screen(x, y, z):
    return WIDTH / 2 + x * FOCUS / z, HORIZON + (EYE - y) * FOCUS / z


def draw_sky(picture):
    for y in range(HEIGHT):
        for x in range(WIDTH):
            side = (x - WIDTH * 0.52) / WIDTH
            height = clamp(y / (HORIZON - 6) - side * side * 0.8)
            streak = rough(x * 0.005 + y * 0.01, y * 0.06, 21)
            lit = smooth(0.5, 0.72, streak) * smooth(0.3, 0.75, height)
            cloud = ramp(hour.sky, height * 0.85 + hour.clouds)
            picture.put(x, y, mix(ramp(hour.sky, height**1.5), cloud, lit * 0.8))
    for star in range(hour.stars):
        x, y = scatter(star, 1) * WIDTH, scatter(star, 2) ** 1.6 * HORIZON * 0.75
        bright = scatter(star, 3) ** 3 * (1 - y / HORIZON)
        picture.shine(x, y, PALETTE["moonlight"], 0.25 + bright)
        if bright > 0.55:
            for dx, dy in ((1, 0), (-1, 0), (0, 1), (0, -1)):
                picture.shine(x + dx, y + dy, PALETTE["mist"], 0.35)


def draw_mountains(picture):
    for layer, (base, size, color) in enumerate(((224, 78, hour.ridges[0]), (233, 54, hour.ridges[1]))):
        for x in range(WIDTH):
            ridge = sum(
                (1 - abs(2 * noise(x * 0.0075 * 2**octave + 7.3 * layer, 0, 44 + octave) - 1)) * 0.5**octave
                for octave in range(5)
            )
            peak = base - size * (ridge / 1.94) ** 2.4
            for y in range(int(peak), HORIZON + 20):
                haze = clamp((y - peak) / 60)
                picture.put(x, y, mix(PALETTE[color], PALETTE[hour.haze], haze * 0.55))


def draw_town(picture):
    """Roofs against the sky, and a window here and there where somebody is still up."""
    z = TOWN[1]
    middle = int(to_screen(TOWN[0], 0, z)[0])

    def foot(px):
        x = (px - WIDTH / 2) * z / FOCUS
        return int(to_screen(x, ground(x, z), z)[1]) + 7

    def house(left, width, wall, roof, seed):
        low = foot(left + width / 2)
        for px in range(left, left + width):
            slope = 1 - abs((px + 0.5 - left) / width * 2 - 1)
            top = low - wall - int(roof * slope)
            for y in range(top, low + 8):
                lit = y == top and (px < left + width / 2) == (hour is EVENING)  # the sun rises on the right
                sides = hour.roofs if y < low - wall else hour.walls
                picture.put(px, y, PALETTE["rose" if lit else sides[px >= left + width * 0.4]])
        for window in range(1 + width // 8):
            px = left + 2 + int(scatter(seed, window, 11) * (width - 5))
            y = low - wall + 2 + int(scatter(seed, window, 12) * (wall - 10))
            if scatter(seed, window, 13) > 0.35:
                windows.append((px, y, hour.windows[scatter(seed, window, 14) <= 0.4]))

    windows = []
    for row, count in ((0, 11), (1, 10)):  # the higher ones stand behind
        for each in range(count):
            place = (each - (count - 1) / 2) * 12 + scatter(row, each, 6) * 5
            tall = 1 - (place / 88) ** 2
            width = 10 + int(scatter(row, each, 7) * 7)
            wall = int((21 - 8 * row + scatter(row, each, 8) * 5) * tall)
            house(middle + int(place) - width // 2, width, wall, 6 + int(scatter(row, each, 9) * 5), 20 * row + each)
        if row == 0:
            house(middle - 5, 11, 38, 5, 99)  # the church
            for step in range(24):
                for px in range(round(-0.2 * (24 - step)), round(0.2 * (24 - step)) + 1):
                    picture.put(middle + px, foot(middle) - 39 - step, PALETTE[hour.roofs[px >= 0]])
            for step in range(5):  # where its bell hangs
                half = 1 if step < 4 else 0
                for px in range(-half, half + 1):
                    picture.put(middle + px, foot(middle) - 30 - step, PALETTE["midnight"])
    for px, y, color in windows:
        for dx, dy in ((0, 0), (1, 0), (0, 1), (1, 1)):
            picture.put(px + dx, y + dy, PALETTE[color])
        if hour is EVENING:
            picture.glow(px + 0.5, y + 0.5, 6, PALETTE["ember"], 0.4)


def light_at(x, z):
    """What the lanterns give to the ground here."""
    light = 0.0
    for lantern_x, lantern_z in LANTERNS:
        far = (x - lantern_x) ** 2 + (z - lantern_z) ** 2
        if far < 120:
            light += (1 - far / 120) / (1 + far * 0.5)
    return min(light, 1.0)


def ground_color(x, z, brightness=1.0):
    side = off_road(x, z)
    grain = rough(x * 2.2, z * 1.2, 60, 3)
    patches = rough(x * 0.35, z * 0.2, 70, 2)
    on_road = 1 - smooth(0.9, 1.25, side + (grain - 0.5) * 0.45)
    rut = math.exp(-(((side - 0.55) / 0.16) ** 2))
    grass = mix(*hour.grass, patches * 0.7 + grain * 0.5 - 0.1)
    earth = mix((0.62, 0.49, 0.38), (0.42, 0.30, 0.24), 0.55 * rut + (grain - 0.5) * 0.9)
    albedo = mix(grass, earth, on_road)
    slope = ground(x + 0.25, z) - ground(x - 0.25, z)
    sky = clamp(0.85 - slope * 0.8 * smooth(4, 30, z), 0.3, 1.4) * brightness
    light = light_at(x, z) * brightness
    color = tuple(a * (s * sky + c * light) for a, s, c in zip(albedo, hour.ambient, hour.candlelight))
    return mix(color, PALETTE[hour.distance], smooth(25, 150, z) * 0.5)


def draw_land(picture):
    """Column by column from near to far, each hill above the nearer ones. Gives the distances."""
    depths = [1e9] * (WIDTH * HEIGHT)
    for column in range(WIDTH):
        top, z = HEIGHT, 2.6
        while z < 125:
            x = (column + 0.5 - WIDTH / 2) * z / FOCUS
            row = max(int(HORIZON + (EYE - ground(x, z)) * FOCUS / z), 0)
            if row < top:
                color = ground_color(x, z)
                for y in range(row, top):
                    picture.put(column, y, color)
                    depths[y * WIDTH + column] = z
                top = row
            z *= 1.006
    return depths


def draw_tuft(picture, x, z, tuft):
    px, py = to_screen(x, ground(x, z), z)
    tall = (0.10 + 0.16 * scatter(tuft, 82)) * FOCUS / z
    for blade in (-1, 0, 1):
        lean = (blade + scatter(tuft, 83) - 0.5) * 0.35
        for step in range(int(tall * (1 - 0.25 * abs(blade)))):
            color = ground_color(x, z, 0.75 + 0.9 * step / tall)
            picture.put(px + blade * 1.2 + lean * step, py - step, color)


def draw_post(picture, depths, x, z):
    foot_x, foot_y = to_screen(x, ground(x, z), z)
    scale = FOCUS / z
    head = foot_y - 1.7 * scale
    wide = 0.05 * scale
    if depths[int(head) * WIDTH + int(foot_x)] < z - 0.5:
        return  # behind a hill
    for y in range(int(head), int(foot_y) + 1):
        if depths[y * WIDTH + int(foot_x)] < z - 0.5:
            break
        near = clamp(1 - (y - head) / scale * 1.2)
        left = math.ceil(foot_x - wide)
        for px in range(left, max(math.floor(foot_x + wide), left) + 1):  # a far post is still a pixel wide
            picture.put(px, y, mix(PALETTE["soot"], PALETTE["clay"], near * (0.4 + 0.6 * (px > foot_x))))
    draw_lantern(picture, foot_x, head, 0.16 * scale)


def draw_lantern(picture, x, foot, size):
    """A glass with a flame in it, and the light around."""
    middle = foot - size
    picture.glow(x, middle, 4 + 8 * size, PALETTE["ember"], 0.6 * hour.glow**3)  # by day, there is next to none
    picture.glow(x, middle, 3 + 3.4 * size, PALETTE["candle"], 0.9 * hour.glow)
    for y in range(int(middle - size), int(foot) + 1):
        for px in range(round(x - size * 0.75), round(x + size * 0.75) + 1):
            far = math.hypot((px - x) / size, (y - middle - 0.2 * size) / size / 1.3)
            picture.put(px, y, mix(PALETTE["wax"], PALETTE["candle"], clamp(far * 1.3)))
    if size < 3:
        return
    for step in range(round(size * 0.9)):  # its roof
        for px in range(round(x - size + step), round(x + size - step) + 1):
            picture.put(px, middle - size - step, PALETTE["soot" if px < x + size * 0.4 - step else "bark"])
    for px in range(round(x - size), round(x + size) + 1):
        picture.put(px, foot + 1, PALETTE["soot"])
    for y in range(int(middle - size), int(foot) + 1):
        for side in (-1, 1):
            picture.put(round(x + side * size * 0.8), y, PALETTE["soot"])


def draw_traveller(picture, x, z):
    """Somebody on the way to town, seen from behind."""
    foot_x, foot_y = to_screen(x, ground(x, z), z)
    tall = 1.7 * FOCUS / z
    light_x, light_y = foot_x + tall * 0.33, foot_y - tall * 0.36

    def half_width(height):
        if height > 0.80:  # the hood
            return 0.105 * math.sqrt(max(1 - ((height - 0.885) / 0.115) ** 2, 0))
        return 0.07 + 0.075 * smooth(0.82, 0.70, height) + 0.10 * smooth(0.72, 0.05, height)

    picture.glow(light_x, light_y, tall * 0.9, PALETTE["ember"], 0.5)
    for row in range(int(tall)):
        height, y = row / tall, foot_y - row
        if height < 0.08:
            for boot in (-0.075, 0.055):
                for px in range(4):
                    picture.put(foot_x + boot * tall + px - 1, y, PALETTE["soot"])
            continue
        half = half_width(height) * tall
        for px in range(round(foot_x - half), round(foot_x + half) + 1):
            across = (px - foot_x) / (half + 0.5)
            fold = 0.13 * math.sin(across * 6 + 1) * smooth(0.75, 0.2, height)
            far = math.hypot(px - light_x, y - light_y) / tall
            light = clamp(0.8 * across + 0.2 + fold) * clamp(1.2 - far * 1.3)
            shadow = 0.12 * (0.78 < height < 0.83)
            names = ("soot", "wine", "brick", "berry", "candle")
            picture.put(px, y, ramp(names, 0.2 + fold - shadow + light * 0.85))
    for step in range(int(tall * 1.05)):  # the staff
        for side, color in ((-1, "soot"), (0, "leather")):
            picture.put(foot_x - tall * 0.30 + side, foot_y - step, PALETTE[color])
    for step in range(int(tall * 0.20)):  # an arm to each side
        for dy in range(3):
            y = foot_y - tall * 0.60 + dy + step * 0.7
            picture.put(foot_x + tall * 0.13 + step, y, PALETTE["berry" if dy == 0 else "brick"])
            picture.put(foot_x - tall * 0.12 - step * 0.9, y, PALETTE["wine"])
    draw_lantern(picture, light_x, light_y + tall * 0.05, tall * 0.055)


def draw_tree(picture, x, foot, tall, seed):
    """A fir, dark before the sky."""
    for row in range(int(tall)):
        height = row / tall
        tier = (height * 9) % 1
        half = tall * 0.2 * (1 - height) * (1.15 - 0.6 * tier) + 0.6
        left = half * (0.75 + 0.5 * scatter(row, seed, 1))
        right = half * (0.75 + 0.5 * scatter(row, seed, 2))
        for px in range(int(x - left), int(x + right) + 1):
            shade = clamp(0.5 + 0.5 * (px - x) / (half + 1)) * (0.4 + 0.6 * scatter(px, row, seed))
            picture.put(px, foot - row, ramp(hour.trees, shade * (1.1 - tier * 0.5)))


def draw_trees(picture):
    for tree in range(46):
        side = -1 if tree % 2 else 1
        x = WIDTH / 2 + side * (205 + scatter(tree, 90) ** 0.8 * 300)
        tall = 50 + scatter(tree, 91) * 60 + max(abs(x - WIDTH / 2) - 240, 0) * 0.35
        draw_tree(picture, x, 262 + scatter(tree, 92) * 10 + tree * 0.6, tall, tree)


def draw_things(picture, depths):
    """All that stands on the land, from far to near."""
    things = [(z, lambda x=x, z=z: draw_post(picture, depths, x, z)) for x, z in LANTERNS]
    if hour is EVENING:
        traveller = (road_at(8.6) + 0.1, 8.6)
        things.append((traveller[1], lambda: draw_traveller(picture, *traveller)))
    for tuft in range(5200):
        z = 3.0 + scatter(tuft, 80) ** 1.7 * 22
        x = (scatter(tuft, 81) - 0.5) * WIDTH * z / FOCUS
        if off_road(x, z) > 1.15:
            things.append((z, lambda x=x, z=z, tuft=tuft: draw_tuft(picture, x, z, tuft)))
    for _, draw in sorted(things, key=lambda thing: -thing[0]):
        draw()


def road(when=EVENING):
    global hour
    hour = when
    picture = Picture(WIDTH, HEIGHT, PALETTE["ink"])
    draw_sky(picture)
    draw_mountains(picture)
    draw_town(picture)
    depths = draw_land(picture)
    draw_trees(picture)
    draw_things(picture, depths)
    return picture


def foot():
    """Leads from the picture's lower edge into the dark, for screens that are taller than it."""
    height = 96
    picture, above = Picture(WIDTH, height), road()
    for y in range(height):
        row = HEIGHT - 1 - y  # mirrored, but with the same way to the horizon
        nearer = (row - HORIZON) / (HEIGHT + y - HORIZON)
        for x in range(WIDTH):
            column = int(WIDTH / 2 + (x - WIDTH / 2) * nearer)
            picture.put(x, y, mix(above.colors[row * WIDTH + column], PALETTE["ink"], smooth(0, height, y)))
    return picture


DRAWINGS = {"title/Road": road, "title/RoadFoot": foot, "pictures/Morning": lambda: road(MORNING)}
