"""Lays a map out of tile sheets: as a Tiled map for the game, and as a lit picture to judge it by.

Cells are counted from the upper left one, (0, 0). `maps/Map001.py` shows all of it.
"""

import json
import math
from functools import cache

from drawing.pixels import LETTERS, Pixels
from drawing.reading import frames, read
from drawing.surfaces import CORNERS
from drawing.tilesheet import ABOVE, COLUMNS, SIDE, in_lines
from picture import ART, PALETTE, scatter, write_colors

GAME = ART.parent
ROOM = 4096  # tiles that a sheet may grow to before the maps that use it must change
OUTSIDE, INSIDE, BELOW = (0.58, 0.64, 0.90), (0.50, 0.48, 0.68), (0.50, 0.46, 0.66)  # the light without lamps
WARM, GOLD, RED = (1.10, 0.74, 0.20), (0.95, 0.66, 0.34), (0.80, 0.26, 0.22)
# What shines: its light's middle in pixels from the thing's upper left corner, then reach, strength and colour.
LIGHTS = {
    "Lamp": [(16, 56, 135, 1.0, WARM), (16, 10, 30, 0.6, WARM)],
    "Shrine": [(16, 54, 90, 0.8, WARM)],
    "Inn": [(16, 141, 44, 0.55, WARM), (112, 141, 44, 0.55, WARM), (144, 141, 44, 0.55, WARM),
            (144, 174, 60, 0.5, WARM), (80, 190, 70, 0.5, WARM)],
    "Smithy": [(136, 176, 120, 1.0, GOLD), (16, 174, 44, 0.5, WARM)],
    "House": [(16, 174, 44, 0.5, WARM), (112, 174, 44, 0.5, WARM)],
    "GateClosed": [(29, 100, 70, 0.7, WARM), (191, 100, 70, 0.7, WARM)],
    "Hearth": [(48, 110, 240, 1.0, GOLD)],
    "Forge": [(48, 84, 240, 1.0, GOLD)],
    "Table": [(32, 24, 120, 0.8, GOLD)],
    "Sconce": [(16, 12, 105, 0.7, GOLD)],
    "Candle": [(16, 20, 95, 0.6, GOLD)],
    "Candles": [(16, 20, 130, 0.8, WARM)],
    "FewCandles": [(16, 20, 110, 0.7, WARM)],
    "Kettle": [(48, 66, 230, 1.0, WARM), (48, 86, 90, 0.3, GOLD)],
    "Mushrooms": [(16, 18, 40, 0.4, (0.3, 0.5, 0.9))],
    "Wheel": [(64, 104, 230, 1.0, WARM), (16, 112, 60, 0.5, WARM), (112, 112, 60, 0.5, WARM)],
    "Tent": [(96, 136, 150, 1.0, GOLD), (96, 60, 90, 0.35, GOLD)],
    "Wagon": [(36, 50, 60, 0.8, WARM), (94, 50, 60, 0.8, WARM), (64, 100, 90, 0.6, WARM)],
    "StrengthTower": [(32, 12, 60, 0.6, WARM), (32, 176, 120, 0.7, WARM)],
    "Brazier": [(16, 40, 110, 0.9, GOLD)],
    "GreatWheel": [(112, 130, 230, 0.9, WARM), (112, 250, 200, 0.8, WARM)],
    "WheelBack": [(136, 270, 150, 0.9, GOLD), (112, 130, 130, 0.35, GOLD)],
    "GreatTower": [(48, 14, 90, 0.9, GOLD), (48, 290, 170, 0.8, WARM)],
    "Skylight": [(32, 32, 100, 1.0, GOLD)],
    "Stove": [(16, 76, 150, 1.0, GOLD)],
    "HangingLantern": [(16, 70, 130, 0.8, WARM), (16, 32, 40, 0.6, WARM)],
    "Chandelier": [(48, 110, 220, 1.0, WARM), (48, 34, 80, 0.7, WARM)],
    "FlameJars": [(32, 40, 90, 0.8, GOLD)],
    "Cocoon": [(16, 54, 60, 0.8, GOLD), (16, 96, 60, 0.5, GOLD)],
    "CandleRing": [(32, 36, 130, 0.9, WARM)],
    "TollHouse": [(48, 84, 130, 1.0, WARM), (48, 76, 50, 0.7, GOLD)],
    "WaxFall": [(144, 150, 230, 0.9, RED), (144, 290, 190, 0.6, RED), (130, 130, 80, 0.35, GOLD)],
    "Shaft": [(32, 34, 90, 0.8, RED)],
    "Dead3": [(16, 46, 120, 0.9, GOLD)],
}
for stall in ("CandleStall", "SweetStall", "MaskStall", "LanternStall", "PieStall"):
    LIGHTS[stall] = [(48, 84, 130, 0.9, WARM), (48, 36, 50, 0.5, WARM)]
# What steps are like on a ground: its region, which database/System.json describes.
REGIONS = {"Road": 1, "Grass": 2, "Water": 3, "Tallow": 4, "RedWax": 4, "Boards": 5, "Flags": 6, "Cobbles": 6,
           "Stairs": 6, "LongGrass": 7, "Paving": 6, "Matting": 5}
# Enemies come where it is dark: a road or a floor has another region there, and long grass none of its own by a lamp.
DARK, LIT = {1: 8, 6: 9}, {7: 2}
LAMP = 60  # the reach from which on a light keeps them away


class Sheet:
    """A tile sheet as it was written."""

    def __init__(self, name, first):
        self.name, self.first = name, first  # the first number that cells of the map have for it
        content = json.loads((ART / "tiles" / f"{name}.tsj").read_text())
        self.picture = read(ART / "tiles" / f"{name}.png")
        self.blocks = {}  # name -> column, row, width and height
        for each in content["properties"]:
            place, size = each["value"].split()
            self.blocks[each["name"]] = *map(int, place.split(",")), *map(int, size.split("x"))
        facts = {tile["id"]: {each["name"]: each["value"] for each in tile["properties"]} for tile in content["tiles"]}
        self.flags = {number: fact.get("RPGFlags", 0) for number, fact in facts.items()}
        self.terrains = {each["name"]: [tile["tileid"] for tile in each["wangtiles"]] for each in content["wangsets"]}

    @cache
    def tile(self, number):
        return self.picture.cut(number % COLUMNS * SIDE, number // COLUMNS * SIDE, SIDE, SIDE)

    def is_empty(self, number):
        return not self.tile(number).spots


class Place:
    BELOW, OVER = ("ground", "terrain", "details", "things"), ("above", "higher")  # layers, from the lowest

    def __init__(self, width, height, *sheets, ambient=OUTSIDE):
        self.width, self.height, self.ambient = width, height, ambient
        self.sheets = [Sheet(name, 1 + number * ROOM) for number, name in enumerate(sheets)]
        self.below, self.over = {}, {}  # place -> the numbers of its tiles, from the lowest
        self.things, self.lights, self.events = [], [], []
        self.other_lights = []  # of lamps that the story lights or puts out
        self.regions = {}
        self.fires = []  # x, y and reach of what the game itself lets shine

    def sheet_of(self, name, kind="blocks"):
        for sheet in self.sheets:
            if name in getattr(sheet, kind):
                return sheet
        raise KeyError(f'none of the sheets {[sheet.name for sheet in self.sheets]} has "{name}"')

    def lay(self, x, y, stacks, sheet, number):
        """Puts a tile on top of what is in a cell."""
        if 0 <= x < self.width and 0 <= y < self.height and not sheet.is_empty(number):
            stacks.setdefault((x, y), []).append(sheet.first + number)

    # --- what a map is made of

    def fill(self, name, weights=(), x=0, y=0, width=None, height=None):
        """Mixes a ground's tiles; `weights` says how often each one comes, at first all alike."""
        sheet = self.sheet_of(name)
        left, top, count, _ = sheet.blocks[name]
        deck = [tile for tile in range(count) for _ in range(weights[tile] if weights else 1)]
        for row in range(y, y + (height or self.height)):
            for column in range(x, x + (width or self.width)):
                tile = deck[int(scatter(column, row, 18) * len(deck))]
                self.regions[column, row] = REGIONS.get(name, 0)
                self.lay(column, row, self.below, sheet, top * COLUMNS + left + tile)

    def terrain(self, name, plan, left=0, top=0):
        """The plan marks corners with #: that of a whole map has a column and a row more than the map has cells."""
        sheet, rows = self.sheet_of(name, "terrains"), plan.strip("\n").split("\n")
        tiles = sheet.terrains[name]

        def has(x, y):
            x, y = x - left, y - top
            return int(x >= 0 <= y < len(rows) and x < len(rows[y]) and rows[y][x] == "#")

        for y in range(self.height):
            for x in range(self.width):
                corners = has(x, y), has(x + 1, y), has(x, y + 1), has(x + 1, y + 1)
                if any(corners):
                    variant = (x * 5 + y * 3) % (len(tiles) // len(CORNERS))
                    self.lay(x, y, self.below, sheet, tiles[variant * len(CORNERS) + CORNERS.index(corners)])
                if sum(corners) > 1 and name in REGIONS:
                    self.regions[x, y] = REGIONS[name]

    def cover(self, name, x, y, piece=None):
        """Something flat on the ground, such as a rug, with its lower left cell here; or a `piece` of a ground."""
        self.settle(*self.block(name, piece), x, y)

    def stand(self, name, x, y, piece=None):
        """The same for what stands: who is further down comes before it."""
        self.things.append((y, len(self.things), *self.block(name, piece), x))
        if name.startswith("Stairs"):
            self.regions[x, y] = REGIONS["Stairs"]
        self.lights += self.lights_of(name, x, y)

    def lights_of(self, name, x, y):
        tall = self.sheet_of(name).blocks[name][3]
        return [(x + dx / SIDE, y + 1 - tall + dy / SIDE, *light) for dx, dy, *light in LIGHTS.get(name, ())]

    def story_lamp(self, x, y):
        """A lamp that is an event, since it doesn't always burn. What it lights is in a second picture."""
        self.event("Lamp", x, y, "Lamp")
        self.other_lights += self.lights_of("Lamp", x, y)
        self.other_lights.append((x + 0.5, y, 250, 0.7, GOLD))  # it has been missed

    def region(self, x, y):
        lamps = [(lx, ly, reach) for lx, ly, reach, *_ in self.lights if reach >= LAMP] + self.fires
        is_lit = any(math.hypot(x + 0.5 - lx, (y + 0.5 - ly) / 0.75) * SIDE < reach for lx, ly, reach in lamps)
        number = self.regions.get((x, y), 0)
        return (LIT if is_lit else DARK).get(number, number)

    def block(self, name, piece):
        sheet = self.sheet_of(name)
        left, top, wide, tall = sheet.blocks[name]
        return sheet, (left, top, wide, tall) if piece is None else (left + piece, top, 1, tall)

    def event(self, name, x, y, looks=None, facing="down"):
        """Somebody or something that the game knows by this name. `looks` is a sheet of people for the picture."""
        self.events.append((name, x, y, looks, facing))

    # --- files

    def settle(self, sheet, block, x, y):
        """Lays a block of tiles into the cells, each below or above who walks there."""
        left, top, wide, tall = block
        for row in range(tall):
            for column in range(wide):
                number = (top + row) * COLUMNS + left + column
                stacks = self.over if sheet.flags.get(number, 0) & ABOVE else self.below
                self.lay(x + column, y - tall + 1 + row, stacks, sheet, number)

    def settle_things(self):
        """Those that stand further back come first."""
        for y, _, sheet, block, x in sorted(self.things, key=lambda thing: thing[:2]):
            self.settle(sheet, block, x, y)
        self.things = []

    def save(self, name):
        """Writes game/maps/NAME.tmj, and beside it NAME.png: the light that lies over it (shaders/Lamplight.glsl).
        NAMELit.png is the same while the story's lamps burn."""
        self.settle_things()
        below, above = self.layers(self.BELOW, self.below), self.layers(self.OVER, self.over)
        lights = [point("Light", x, y, radius=radius, strength=strength, color="#%02x%02x%02x" % as_bytes(color))
                  for x, y, radius, strength, color in self.lights]
        places = [point(name, x + 0.5, y + 0.5) for name, x, y, *_ in self.events if name == "Start"]
        events = [point(name, x + 0.5, y + 0.5) for name, x, y, *_ in self.events if name != "Start"]
        # Savegames know an event by its number.
        for number, each in enumerate(events + places + lights, 1):
            each["id"] = number
        first_region = 1 + len(self.sheets) * ROOM
        regions = [self.layer("regions", [first_region + self.region(x, y) for x, y in self.cells()])]
        layers = below + [group("above", above), objects("lights", lights), objects("events", events),
                          objects("places", places), group("regions", regions) | {"visible": False, "opacity": 0.5}]
        for number, layer in enumerate(layers + above + regions):
            layer["id"] = number + 1
        content = {
            "type": "map", "version": "1.10", "orientation": "orthogonal", "renderorder": "right-down",
            "infinite": False,
            "width": self.width, "height": self.height, "tilewidth": SIDE, "tileheight": SIDE,
            "nextlayerid": len(layers + above + regions) + 1, "nextobjectid": len(lights + events + places) + 1,
            "tilesets": [{"firstgid": first, "source": f"../art/tiles/{name}.tsj"}
                         for name, first in [(each.name, each.first) for each in self.sheets] +
                         [("Regions", first_region)]],
            "layers": layers,
        }
        path = GAME / "maps" / f"{name}.tmj"
        path.parent.mkdir(exist_ok=True)
        path.write_text("{\n" + ",\n".join(f' "{key}": {in_lines(value)}' for key, value in content.items()) + "\n}\n")
        self.save_light(path.with_suffix(".png"))
        if self.other_lights:
            self.lights += self.other_lights
            self.save_light(path.with_name(f"{name}Lit.png"))

    def save_light(self, path):
        write_colors(path, self.light_map(8))
        path.with_suffix(".png.json").write_text(json.dumps({"smooth": True, "pixelsPerUnit": SIDE // 8, "pivot": [0, 0]}) + "\n")

    def layers(self, names, stacks):
        """Tile layers of the editor. A cell holds one tile in each."""
        numbers = (self.BELOW + self.OVER).index
        result = []
        for place, stack in stacks.items():
            if len(stack) > len(names):
                print(f"The cell {place} has {len(stack)} tiles one over the other; the game shows {len(names)}.")
        for at, name in enumerate(names):
            cells = [stacks.get(cell, []) for cell in self.cells()]
            result.append(self.layer(name, [stack[at] if at < len(stack) else 0 for stack in cells],
                                     properties=[{"name": "layer", "type": "int", "value": numbers(name)}]))
        return result

    def cells(self):
        return [(x, y) for y in range(self.height) for x in range(self.width)]

    def layer(self, name, cells, **more):
        return {"type": "tilelayer", "name": name, "x": 0, "y": 0, "width": self.width, "height": self.height,
                "opacity": 1, "visible": True, **more, "data": cells}

    def preview(self, path):
        """The map as the game will show it, with whoever is there."""
        self.settle_things()
        flat = Pixels(self.width * SIDE, self.height * SIDE, "k")
        self.draw(flat, self.below)
        for _, x, y, looks, facing in sorted(self.events, key=lambda event: event[2]):
            if looks:
                row = ("down", "left", "right", "up").index(facing)
                person = frames(read(ART / "people" / f"{looks}.png"))[row * 3 + 1]
                for place in person.alphas:  # its shadow, which would be too dark
                    del person.spots[place]
                flat.lay(person, x * SIDE, (y + 1) * SIDE - 48)
        self.draw(flat, self.over)
        colors = [[PALETTE[LETTERS[flat.get(x, y)]] for x in range(flat.width)] for y in range(flat.height)]
        lit = [[tuple(min(1, 2 * p * q + 0.9 * max(0, q - 0.46) ** 2) for p, q in zip(*both)) for both in zip(*rows)]
               for rows in zip(colors, self.light_map(1))]
        write_colors(path, lit)

    def draw(self, flat, stacks):
        for (x, y), stack in stacks.items():
            for number in stack:
                sheet = max((sheet for sheet in self.sheets if sheet.first <= number), key=lambda sheet: sheet.first)
                flat.lay(sheet.tile(number - sheet.first), x * SIDE, y * SIDE)

    def light_map(self, step):
        """The light on the ground for every `step` pixels. Half of it leaves a colour as it is drawn."""
        wide, tall = self.width * SIDE // step, self.height * SIDE // step
        rows = [[self.ambient] * wide for _ in range(tall)]
        for x, y, radius, strength, color in self.lights:
            x, y, radius = x * SIDE / step, y * SIDE / step, radius / step
            for row in range(max(0, int(y - radius)), min(tall, int(y + radius) + 1)):
                for column in range(max(0, int(x - radius)), min(wide, int(x + radius) + 1)):
                    far = math.hypot((column + 0.5 - x) / radius, (row + 0.5 - y) / (radius * 0.75))  # seen from above
                    if far < 1:
                        much = (1 - far * far) ** 2 * strength / (1 + 2.2 * far * far)
                        rows[row][column] = tuple(p + much * q for p, q in zip(rows[row][column], color))
        return [[tuple(min(1, part / 2) for part in color) for color in row] for row in rows]


def group(name, layers):
    return {"type": "group", "name": name, "x": 0, "y": 0, "opacity": 1, "visible": True, "layers": layers}


def objects(name, points):
    return {"type": "objectgroup", "name": name, "x": 0, "y": 0, "opacity": 1, "visible": True, "draworder": "topdown",
            "objects": points}


def as_bytes(color):
    return tuple(round(part * 255) for part in color)


def point(name, x, y, **values):
    types = {"color": "color"}
    properties = [{"name": key, "type": types.get(key, "float"), "value": value} for key, value in values.items()]
    place = {"name": name, "type": "", "point": True, "x": x * SIDE, "y": y * SIDE, "width": 0, "height": 0,
             "rotation": 0, "visible": True}
    return place | ({"properties": properties} if properties else {})
