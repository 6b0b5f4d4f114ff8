"""Sheets of tiles, 32 pixels each, with what the Tiled editor and the game know about them.

The upper 16 rows of a sheet hold things, which may be many tiles large; grounds and terrains follow. New ones are
added at the end of each part, so that no tile ever moves: maps name tiles by their place in the sheet.
"""

import json

from drawing.pixels import Pixels
from drawing.surfaces import CORNERS
from picture import ART

SIDE, COLUMNS, THING_ROWS = 32, 16, 16
# Flags: closed on all four sides, open only toward who stands before it, drawn above who walks there.
BLOCKED, DOOR, ABOVE = 15, 14, 16
FLICKER, DRIFT = 160, 420  # milliseconds for each picture: of flames and drops, of water


class TileSheet:
    """`first` is the game's id of the first thing's tile: 0, 256, 512 or 768."""

    def __init__(self, name, first):
        self.name, self.first = name, first
        self.pictures = {}  # number in the sheet -> the frames of a tile
        self.facts = {}  # number -> the game's id, its flags, and how long each frame is shown
        self.things, self.terrains, self.rows = {}, [], THING_ROWS

    def add(self, number, frames, tile_id, flags, pace=FLICKER):
        self.pictures[number] = frames
        self.facts[number] = tile_id, flags, pace

    # --- things

    def thing(self, name, frames, feet=1, door=None, is_flat=False):
        """Its lowest `feet` rows are in the way; who goes behind it is hidden by the others. Where one can't see through
        it, more than one of them would hide a person whole.

        A `door` is the column in which the lowest row can be entered, or several. What is flat is in nobody's way.
        """
        frames = frames if isinstance(frames, list) else [frames]
        doors = door if isinstance(door, tuple) else (door,)
        wide, tall = -(-frames[0].width // SIDE), -(-frames[0].height // SIDE)
        margin, air = (wide * SIDE - frames[0].width) // 2, tall * SIDE - frames[0].height
        frames = [Pixels(wide * SIDE, tall * SIDE).lay(each, margin, air) for each in frames]
        left, top = self.room(wide, tall)
        self.things[name] = f"{left},{top} {wide}x{tall}"
        for row in range(tall):
            for column in range(wide):
                cells = [each.cut(column * SIDE, row * SIDE, SIDE, SIDE) for each in frames]
                number = (top + row) * COLUMNS + left + column
                flags = 0 if is_flat else BLOCKED if row >= tall - feet else ABOVE
                if row == tall - 1 and column in doors:
                    flags = DOOR
                moves = any(cell.spots != cells[0].spots for cell in cells)
                self.add(number, cells if moves else cells[:1], self.first + number, flags)

    def room(self, wide, tall):
        """The first free place, row by row. The very first tile stays empty: to the game it is none."""
        for top in range(THING_ROWS - tall + 1):
            for left in range(COLUMNS - wide + 1):
                numbers = [(top + row) * COLUMNS + left + column for row in range(tall) for column in range(wide)]
                if 0 not in numbers and not any(number in self.pictures for number in numbers):
                    return left, top
        raise ValueError(f"{self.name} has no room for a thing of {wide} x {tall}")

    # --- grounds

    def ground(self, name, tiles, first, flags=0):
        """Tiles of one kind, to be mixed."""
        assert len(tiles) <= COLUMNS
        self.things[name] = f"0,{self.rows} {len(tiles)}x1"
        for column, tile in enumerate(tiles):
            self.add(self.rows * COLUMNS + column, [tile], first + column, flags)
        self.rows += 1

    def terrain(self, name, draw, first, variants=4, frames=1, flags=0):
        """`draw(corners, variant)`, and `frame` if it moves, gives a tile for each set of corners that belong to it."""
        marks = []
        for variant in range(variants):
            for column, corners in enumerate(CORNERS):
                number = self.rows * COLUMNS + column
                if frames > 1:
                    tiles = [draw(corners, variant, frame) for frame in range(frames)]
                else:
                    tiles = [draw(corners, variant)]
                self.add(number, tiles, first + variant * COLUMNS + column, flags if tiles[0].spots else 0, DRIFT)
                marks.append((number, corners))
            self.rows += 1
        self.terrains.append((name, marks))

    # --- files

    def save(self, name):
        """Writes NAME.png, and NAME.tsj for the editor and the game."""
        moving = [number for number, frames in self.pictures.items() if len(frames) > 1]
        places = {number: [number] for number in self.pictures}
        free = self.rows * COLUMNS  # the other frames of what moves come last: no map names them
        for number in moving:
            count = len(self.pictures[number]) - 1
            places[number] += range(free, free + count)
            free += count
        picture = Pixels(COLUMNS * SIDE, -(-free // COLUMNS) * SIDE)
        for number, frames in self.pictures.items():
            for place, frame in zip(places[number], frames):
                picture.lay(frame, place % COLUMNS * SIDE, place // COLUMNS * SIDE)
        picture.save(name)
        sheet = {
            "type": "tileset", "version": "1.10", "name": self.name, "class": "RPGTile", "image": self.name + ".png",
            "imagewidth": picture.width, "imageheight": picture.height, "tilewidth": SIDE, "tileheight": SIDE,
            "columns": COLUMNS, "tilecount": picture.height // SIDE * COLUMNS, "margin": 0, "spacing": 0,
            "properties": [{"name": thing, "type": "string", "value": place} for thing, place in self.things.items()],
            "wangsets": [wangset(*terrain) for terrain in self.terrains],
            "tiles": [self.entry(number, places[number]) for number in sorted(self.pictures)],
        }
        lines = [f' "{key}": {in_lines(value)}' for key, value in sheet.items()]
        (ART / (name + ".tsj")).write_text("{\n" + ",\n".join(lines) + "\n}\n")

    def entry(self, number, frames):
        tile_id, flags, pace = self.facts[number]
        facts = [("tileId", tile_id)] + ([("RPGFlags", flags)] if flags else [])
        tile = {"id": number, "properties": [{"name": name, "type": "int", "value": value} for name, value in facts]}
        if len(frames) > 1:
            animation = [{"tileid": each, "duration": pace} for each in frames]
            tile |= {"type": "RPGAnimatedTile", "animation": animation}
        return tile


def wangset(name, marks):
    """A terrain as the editor paints it: corners clockwise from the upper one, with sides between them."""
    full = marks[len(CORNERS) - 1][0]
    tiles = [{"tileid": number, "wangid": [0, ne, 0, se, 0, sw, 0, nw]} for number, (nw, ne, sw, se) in marks]
    color = {"name": name, "color": "#de7c2c", "tile": full, "probability": 1}
    return {"name": name, "type": "corner", "tile": full, "colors": [color], "wangtiles": tiles}


def in_lines(value):
    """JSON with one element of a list to a line."""
    if not isinstance(value, list) or not value:
        return json.dumps(value)
    return "[\n  " + ",\n  ".join(json.dumps(each) for each in value) + "\n ]"
