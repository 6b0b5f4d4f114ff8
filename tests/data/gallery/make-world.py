#!/usr/bin/env python3
"""Draws the gallery's piece of the world: its tiles, the map made of them, and who is there."""

import json
import math
import pathlib
import sys

HERE = pathlib.Path(__file__).resolve().parent
sys.path.append(str(HERE.parents[2] / "tools" / "art"))
import picture as art  # noqa: E402
from picture import PALETTE, Picture, clamp, mix, ramp, rough, scatter, smooth  # noqa: E402

art.ART = HERE / "art"
SIDE, COLUMNS, ROWS = 32, 12, 9  # of the tile sheet
sheet = Picture(COLUMNS * SIDE, ROWS * SIDE)


def paint(column, row, width, height, color_at):
    """Paints tiles; color_at(x, y) gives a colour, or none where they are transparent."""
    for y in range(height * SIDE):
        for x in range(width * SIDE):
            if color := color_at(x, y):
                sheet.put(column * SIDE + x, row * SIDE + y, color)


def ragged(along, seed=0):
    """An edge that goes on in the next tile where it ended in this one."""
    turn = 2 * math.pi * along / SIDE
    return 1.6 * math.sin(turn + seed) + 1.1 * math.sin(2 * turn + 2 * seed + 1)


# --- The ground


def grass(x, y, seed=0):
    blade = scatter(x, y // 3, seed)
    names = ("moss", "meadow", "leaf")
    return ramp(names, 0.34 + 0.16 * (blade - 0.5) + (0.22 if scatter(x, y, seed, 7) > 0.96 else 0))


def flower_at(x, y, seed):
    for each in range(5):
        dx, dy = x - 5 - scatter(seed, each, 1) * 22, y - 4 - scatter(seed, 2, each) * 22
        far = math.hypot(dx, dy)
        if far < 1:
            return PALETTE["tallow"]
        if far < 2.2:
            return PALETTE["rose" if each % 2 else "wax"]
        if abs(dx) < 0.6 and 0 < dy < 5:
            return PALETTE["moss"]
    return grass(x, y, seed)


def earth(x, y):
    grain = scatter(x // 2, y // 2, 5)
    return ramp(("leather", "clay", "straw"), 0.42 + 0.2 * (grain - 0.5) + 0.1 * (scatter(x, y, 6) - 0.5))


def inside(x, y, size, corner):
    """How far within a square with round corners and ragged edges; the tiles' patches are like it."""
    half = size / 2
    dx, dy = abs(x - half + 0.5), abs(y - half + 0.5)
    away = math.hypot(max(dx - half + corner, 0), max(dy - half + corner, 0))
    straight = max(dx, dy) - half if dx < half - corner or dy < half - corner else -1e9
    return -max(away - corner, straight) - 3.5 + ragged(x, 1) * 0.6 + ragged(y, 2) * 0.6


def path(x, y):
    deep = inside(x, y, 3 * SIDE, 18)
    if deep < 0:
        return grass(x, y)
    return mix(earth(x, y), PALETTE["bark"], 0.5 * smooth(2.5, 0, deep))


def glints(x, y, time):
    """Whether a wave shines here; the same in every tile."""
    for wave in range(5):
        left, top = scatter(wave, 1, 40) * SIDE, int(scatter(wave, 2, 40) * SIDE)
        long = (0, 5, 9)[(wave + time) % 3]
        if y % SIDE == top and (x - left + long / 2) % SIDE < long:
            return True
    return False


def pond(time):
    def color_at(x, y):
        deep = inside(x, y, 3 * SIDE, 26)
        if deep < 0:
            return grass(x, y)
        if deep < 4:
            return ramp(("bark", "leather"), 0.3 + deep / 8 + 0.3 * scatter(x, y, 9))
        if deep > 9 and glints(x, y, time):
            return PALETTE["mist"]
        return ramp(("night", "evening", "dusk blue"), 0.2 + 0.4 * smooth(4, 12, deep))

    return color_at


def cliff(x, y):
    """The upper edge of the ground, with the sky behind it."""
    edge = 13 + ragged(x, 3) + 3 * scatter(x, 12)
    if y < edge:
        return None
    return mix(grass(x, y), PALETTE["leaf"], 0.5 * smooth(edge + 3, edge, y))


for number in range(3):
    paint(number, 0, 1, 1, lambda x, y: grass(x, y, number))
paint(3, 0, 1, 1, lambda x, y: flower_at(x, y, 3))
paint(4, 0, 1, 1, lambda x, y: flower_at(x, y, 8))
paint(5, 0, 1, 1, cliff)
paint(0, 1, 3, 3, path)
for time in range(3):
    paint(3 + 3 * time, 1, 3, 3, pond(time))


# --- What stands on it


def fence(x, y):
    post = abs(x - 15.5) < 3
    if post and 6 <= y < 30:
        return PALETTE["straw" if y == 6 else "leather" if x < 16 else "bark"]
    for rail in (12, 20):
        if rail <= y < rail + 4:
            return PALETTE["clay" if y == rail else "leather" if y < rail + 3 else "bark"]
    return None


def fire(time):
    def color_at(x, y):
        for log, lean in ((0, 0.35), (1, -0.35)):
            if abs(y - 26 - (x - 16) * lean) < 2.2 and abs(x - 16) < 11:
                return PALETTE["bark" if abs(x - 16) > 5 else "brick"]
        height = (27 - y) / 22
        sway = 2.2 * math.sin(height * 5 + time * math.pi / 2) * height
        wide = 7 * math.sqrt(clamp(height * 3)) * (1 - height) * (1 + 0.15 * math.sin(time * 2.1))
        across = abs(x - 15.5 - sway) / wide if 0 < height < 1 and wide > 0.5 else 2
        if across > 1:
            return None
        return ramp(("wax", "flame", "candle", "ember", "berry"), across * 0.7 + height * 0.45)

    return color_at


def tree(x, y):
    """A lime tree of two by three tiles."""
    if y > 66:
        half = 4.5 + max(y - 88, 0) * 0.4
        if y < 94 and abs(x - 32) < half:
            return ramp(("leather", "bark", "peat"), clamp((x - 32 + half) / half / 2 + 0.15 * (scatter(x, y // 4) - 0.5)))
        return None
    best = None
    for ball in range(15):
        angle, reach = ball * 2.4, 5 + 17 * math.sqrt(ball / 15)
        cx, cy, radius = 32 + reach * math.cos(angle), 36 + reach * 0.95 * math.sin(angle), 12.5 - ball * 0.12
        dx, dy = (x - cx) / radius, (y - cy) / radius
        if dx * dx + dy * dy < 1 + 0.25 * (scatter(x // 2, y // 2, ball) - 0.5):
            light = 0.42 - 0.32 * dx - 0.42 * dy + 0.25 * (scatter(x // 2, y // 2, 3) - 0.5)
            best = max(light, best or 0)
    return None if best is None else ramp(("fir", "moss", "meadow", "leaf"), best - (y - 36) / 90)


def house(x, y):
    """Four tiles wide: a roof of shingles above a timbered wall."""
    left, right, eaves, foot = 8, 120, 74, 124
    if y < eaves:
        slope = (eaves - y) / 62
        low, high = left - 6 + 17 * slope, right + 6 - 17 * slope
        if slope > 1 or not low <= x < high:
            return None
        if y > eaves - 3 or y < 14 or x < low + 2 or x > high - 2:
            return PALETTE["wine" if y > eaves - 3 else "berry"]
        row = (y - 12) // 7
        seam = (y - 12) % 7 == 6 or (x + 5 * (row % 2)) % 10 == 0
        tone = 0.45 + 0.22 * (scatter((x + 5 * (row % 2)) // 10, row, 8) - 0.5) - 0.25 * seam
        return ramp(("wine", "brick", "berry"), tone + 0.1 * slope)
    if y >= foot or not left <= x < right:
        return None
    if y < eaves + 4:
        return PALETTE["peat"]  # the roof's shadow
    if y >= foot - 6:
        return ramp(("slate", "stone"), scatter((x + y // 3 * 5) // 9, y // 3, 2))
    if 54 <= x < 74:  # the door
        frame = x < 57 or x >= 71 or y < eaves + 10
        return PALETTE["bark" if frame or x % 5 == 2 else "leather"]
    for window in (22, 88):
        dx, dy = x - window, y - eaves - 13
        if -2 <= dx < 20 and -2 <= dy < 18:
            if not (0 <= dx < 18 and 0 <= dy < 16) or dx in (8, 9) or dy == 7:
                return PALETTE["bark"]
            return mix(PALETTE["flame"], PALETTE["candle"], (dx + dy) / 34)
    beam = any(abs(x - each) < 2.5 for each in (10, 46, 82, 117)) or y in (eaves + 5, eaves + 6, eaves + 7)
    return ramp(("bark", "leather"), scatter(x // 3, y // 6)) if beam else ramp(("straw", "wax"), 0.45 + 0.2 * rough(x * 0.2, y * 0.2))


paint(6, 0, 1, 1, fence)
for time in range(4):
    paint(7 + time, 0, 1, 1, fire(time))
paint(0, 4, 4, 4, house)
paint(4, 4, 2, 3, tree)
sheet.save("World", dither=False)


# --- Who is there


def figure(names, step):
    """Somebody in a hooded cloak, with a bright side towards the light."""
    small = Picture(SIDE, 48)
    lift = 1 if step else 0
    for y in range(48):
        height = (45 - lift - y) / 40
        for x in range(SIDE):
            half = (
                6.8 * math.sqrt(clamp(1 - ((height - 0.84) / 0.17) ** 2))
                if height > 0.7
                else 5.5 + 5 * smooth(0.72, 0.05, height)
            )
            across = (x - 15.5) / half if half > 0 else 9
            if height < 0.02:
                if 0 <= 46 - y < 4 and (abs(x - 12 + step) < 2.5 or abs(x - 19 + step) < 2.5):
                    small.put(x, y, PALETTE["soot"])
            elif height <= 1.01 and abs(across) <= 1:
                face = math.hypot((x - 15.5) / 4.2, (height - 0.82) / 0.1)
                if face < 1:
                    eye = abs(abs(x - 15.5) - 2) < 0.6 and abs(height - 0.82) < 0.03
                    small.put(x, y, PALETTE["soot" if eye else "afterglow" if height < 0.88 else "rose"])
                    continue
                fold = 0.12 * math.sin(across * 7 + step) * smooth(0.7, 0.3, height)
                shade = 0.5 + 0.38 * across + fold - 0.25 * (0.68 < height < 0.73)
                edge = 0.3 if abs(across) > 0.86 else 0
                small.put(x, y, ramp(names, shade - edge))
    return small


people = Picture(3 * SIDE, 3 * 48)
for row, cloth in enumerate((("wine", "brick", "berry"), ("midnight", "evening", "dusk blue"), ("fir", "moss", "meadow"))):
    for step in (-1, 0, 1):
        people.draw(figure(cloth, step), (step + 1) * SIDE, row * 48)
people.save("People", dither=False, columns=3, rows=3, pivot=[0.5, 0.06])

spark = Picture(4, 4)
spark.fill(lambda x, y: (x in (1, 2)) or (y in (1, 2)), PALETTE["wax"])
spark.save("Spark", dither=False)


def draw_sky():
    """The evening beyond the cliff, which begins again at its sides."""
    wide, tall = 544, 160
    sky = Picture(wide, tall, PALETTE["ink"])
    turn = math.tau / wide
    names = ("ink", "midnight", "night", "evening", "heather", "rose", "afterglow")
    for y in range(tall):
        for x in range(wide):
            drift = 0.05 * math.sin(3 * turn * x + y * 0.05) + 0.03 * math.sin(7 * turn * x - y * 0.09)
            sky.put(x, y, ramp(names, (y / tall) ** 1.2 + drift))
    for star in range(120):
        x, y = scatter(star, 1) * wide, scatter(star, 2) ** 1.5 * tall * 0.7
        sky.shine(x, y, PALETTE["moonlight"], 0.35 + 0.65 * scatter(star, 3) ** 3)
    sky.glow(410, 52, 60, PALETTE["mist"], 0.35)
    sky.fill(lambda x, y: math.hypot(x - 410, y - 52) < 15, PALETTE["wax"])
    sky.fill(lambda x, y: math.hypot(x - 403, y - 48) < 14, PALETTE["midnight"])
    for layer, (base, size, color) in enumerate(((130, 62, "heather"), (148, 46, "plum"))):
        for x in range(wide):
            ridge = sum(abs((k * x / wide + 0.37 * k * (layer + 1)) % 1 * 2 - 1) / k for k in (3, 7, 13, 31)) / 0.58
            for y in range(int(base - size * max(ridge, 0.35)), tall):
                sky.put(x, y, PALETTE[color])
    sky.save("Sky")


draw_sky()

# --- The map, as the Tiled editor saves it

G, P, W = 0, COLUMNS, COLUMNS + 3  # the first tiles of grass, path and pond


def patch(first, left, top, right, bottom):
    """A part of a patch's nine tiles for each cell in its rectangle."""
    def part(place, low, high):
        return 0 if place == low else 2 if place == high else 1
    return {
        (x, y): first + part(y, top, bottom) * COLUMNS + part(x, left, right)
        for y in range(top, bottom + 1)
        for x in range(left, right + 1)
    }


def thing(first, left, top, wide, tall):
    return {(left + x, top + y): first + y * COLUMNS + x for y in range(tall) for x in range(wide)}


WIDE, TALL = 21, 13
ground = {(x, y): G + int(scatter(x, y, 31) ** 3 * 5) for x in range(WIDE) for y in range(5, TALL)}
ground |= {(x, 4): 5 for x in range(WIDE)}
ground |= patch(P, 0, 9, WIDE - 1, 10) | patch(P, 6, 8, 7, 9)
ground |= {(6, 9): P + COLUMNS + 1, (7, 9): P + COLUMNS + 1}
ground |= patch(W, 14, 6, 17, 8)
things = {(x, 5): 6 for x in (*range(0, 4), *range(10, WIDE))} | {(10, 8): 7}
above = {}
for first, left, top, wide, tall in ((4 * COLUMNS, 5, 4, 4, 4), (4 * COLUMNS + 4, 1, 5, 2, 3), (4 * COLUMNS + 4, 18, 7, 2, 3), (4 * COLUMNS + 4, 11, 3, 2, 3)):
    all_parts = thing(first, left, top, wide, tall)
    lower = top + tall - 1
    things |= {cell: tile for cell, tile in all_parts.items() if cell[1] == lower}
    above |= {cell: tile for cell, tile in all_parts.items() if cell[1] != lower}


def layer(name, cells):
    data = [cells.get((x, y), -1) + 1 for y in range(TALL) for x in range(WIDE)]
    return {"type": "tilelayer", "name": name, "width": WIDE, "height": TALL, "data": data}


def save(name, content):
    (HERE / name).parent.mkdir(exist_ok=True)
    (HERE / name).write_text(json.dumps(content, separators=(",", ":")) + "\n")


def moving(first, others, duration):
    return {"id": first, "animation": [{"tileid": each, "duration": duration} for each in (first, *others)]}


water = [W + y * COLUMNS + x for y in range(3) for x in range(3)]
save("tiles/World.tsj", {
    "type": "tileset", "name": "World", "image": "../art/World.png", "imagewidth": COLUMNS * SIDE,
    "imageheight": ROWS * SIDE, "tilewidth": SIDE, "tileheight": SIDE, "columns": COLUMNS,
    "tilecount": COLUMNS * ROWS, "margin": 0, "spacing": 0,
    "tiles": [moving(7, (8, 9, 10), 120)] + [moving(each, (each + 3, each + 6), 400) for each in water],
})
save("maps/World.tmj", {
    "type": "map", "version": "1.8", "orientation": "orthogonal", "renderorder": "right-down", "infinite": False,
    "width": WIDE, "height": TALL, "tilewidth": SIDE, "tileheight": SIDE,
    "tilesets": [{"firstgid": 1, "source": "../tiles/World.tsj"}],
    "layers": [layer("Ground", ground), layer("Things", things),
               {"type": "group", "name": "Above", "layers": [layer("Roofs and crowns", above)]}],
})
