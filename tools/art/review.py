"""Lays finished pictures side by side and enlarges them, to judge them:

    python3 tools/art/review.py build/review.png --scale 3 --ground f icons/ "people/Ember"

takes all pictures below game/art/ whose names hold one of the words. `--frames` takes sheets apart, so that a
movement can be read from left to right, and `--width` says when a new row begins, in pixels of the pictures.
"""

import argparse
import json
import pathlib
import struct
import zlib

from drawing.pixels import LETTERS, SOLID, Pixels
from picture import ART, PALETTE, mix, write_png


def read(path):
    """A picture that this game's scripts have drawn."""
    data, at, chunks = path.read_bytes(), 8, {}
    while at < len(data):
        size, kind = struct.unpack(">I4s", data[at : at + 8])
        chunks[kind] = chunks.get(kind, b"") + data[at + 8 : at + 8 + size]
        at += size + 12
    width, height = struct.unpack(">II", chunks[b"IHDR"][:8])
    colors, alphas, numbers = chunks[b"PLTE"], chunks[b"tRNS"], zlib.decompress(chunks[b"IDAT"])
    known = {tuple(round(part * 255) for part in PALETTE[name]): letter for letter, name in LETTERS.items()}
    letters = [known.get(tuple(colors[at : at + 3]), "k") for at in range(0, len(colors), 3)]
    picture = Pixels(width, height)
    for y in range(height):
        for x in range(width):
            number = numbers[y * (width + 1) + 1 + x]
            if alphas[number]:
                picture.put(x, y, letters[number], round(alphas[number] * SOLID / 255))
    settings = path.with_suffix(".png.json")
    return picture.with_settings(**json.loads(settings.read_text())) if settings.exists() else picture


def frames(picture):
    """The parts of a sheet, row by row."""
    columns, rows = picture.settings.get("columns", 1), picture.settings.get("rows", 1)
    width, height = picture.width // columns, picture.height // rows
    return [picture.cut(x * width, y * height, width, height) for y in range(rows) for x in range(columns)]


def side_by_side(pictures, width, ground, gap=4):
    places, x, y, tall = [], gap, gap, 0
    for each in pictures:
        if x > gap and x + each.width + gap > width:
            x, y, tall = gap, y + tall + gap, 0
        places.append((each, x, y))
        x, tall = x + each.width + gap, max(tall, each.height)
    sheet = Pixels(max(x + each.width for each, x, _ in places) + gap, y + tall + gap, ground)
    return places, sheet


def save(path, places, sheet, scale):
    """Mixes what is half clear with the ground, which needs colours beside the game's own."""
    colors = [[PALETTE[LETTERS[sheet.get(x, y)]] for x in range(sheet.width)] for y in range(sheet.height)]
    for picture, left, top in places:
        for (x, y), letter in picture.spots.items():
            share = picture.alphas.get((x, y), SOLID) / SOLID
            colors[top + y][left + x] = mix(colors[top + y][left + x], PALETTE[LETTERS[letter]], share)
    numbers, rows = {}, bytearray()
    for row in colors:
        line = b"".join(bytes([numbers.setdefault(color, min(len(numbers), 255))]) * scale for color in row)
        rows += (b"\0" + line) * scale
    write_png(path, sheet.width * scale, sheet.height * scale, bytes(rows), [(*color, 1) for color in numbers][:256])


if __name__ == "__main__":
    parser = argparse.ArgumentParser(description=__doc__, formatter_class=argparse.RawDescriptionHelpFormatter)
    parser.add_argument("out", type=pathlib.Path)
    parser.add_argument("words", nargs="+")
    parser.add_argument("--scale", type=int, default=1)
    parser.add_argument("--ground", default="m", help="a colour's letter")
    parser.add_argument("--width", type=int, default=480)
    parser.add_argument("--frames", action="store_true")
    options = parser.parse_args()
    paths = [path for word in options.words for path in sorted(ART.rglob("*.png")) if word in str(path.relative_to(ART))]
    pictures = [read(path) for path in dict.fromkeys(paths)]
    if options.frames:
        pictures = [frame for picture in pictures for frame in frames(picture)]
    save(options.out, *side_by_side(pictures, options.width, options.ground), options.scale)
