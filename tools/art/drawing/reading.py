"""Reads pictures that this game's scripts have drawn."""

import json
import struct
import zlib

from drawing.pixels import LETTERS, SOLID, Pixels
from picture import PALETTE


def read(path):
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
