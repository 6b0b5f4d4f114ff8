#!/usr/bin/env python3
"""Draws the gallery's pictures into art/. Each is a text of letters, and a letter a colour."""
import math
import os
import struct
import zlib

COLORS = {
    " ": (0, 0, 0, 0),
    "k": (34, 28, 40, 255),  # ink
    "n": (52, 46, 74, 255),  # night
    "d": (78, 70, 106, 255),  # dusk
    "w": (122, 82, 58, 255),  # wood
    "t": (232, 196, 118, 255),  # tallow
    "c": (250, 240, 214, 255),  # cream
    "r": (196, 72, 66, 255),  # ember
    "p": (236, 132, 92, 255),  # peach
}


def write(name, rows):
    height, width = len(rows), len(rows[0])
    lines = b"".join(b"\0" + b"".join(bytes(COLORS[c]) for c in row) for row in rows)

    def chunk(kind, data):
        checked = kind + data
        return struct.pack(">I", len(data)) + checked + struct.pack(">I", zlib.crc32(checked))

    header = struct.pack(">IIBBBBB", width, height, 8, 6, 0, 0, 0)
    folder = os.path.join(os.path.dirname(os.path.abspath(__file__)), "art")
    with open(os.path.join(folder, name + ".png"), "wb") as file:
        file.write(b"\x89PNG\r\n\x1a\n" + chunk(b"IHDR", header) +
                   chunk(b"IDAT", zlib.compress(lines, 9)) + chunk(b"IEND", b""))


def frame(size, rings, fill):
    """Rings of colour from the outside in, with the corners cut off."""
    def pixel(x, y):
        edge = min(x, y, size - 1 - x, size - 1 - y)
        corner = min(x, size - 1 - x) + min(y, size - 1 - y)
        if corner < 2:
            return " "
        depth = min(edge, corner - 2)
        return rings[depth] if depth < len(rings) else fill
    return ["".join(pixel(x, y) for x in range(size)) for y in range(size)]


def gem(size):
    middle = (size - 1) / 2

    def pixel(x, y):
        far = abs(x - middle) + abs(y - middle)
        if far > middle + 0.5:
            return " "
        if far > middle - 1.5:
            return "k"
        return "c" if far < 5 else "p" if y < x - 4 else "r"
    return ["".join(pixel(x, y) for x in range(size)) for y in range(size)]


def ring(size):
    middle = (size - 1) / 2

    def pixel(x, y):
        far = math.hypot(x - middle, y - middle)
        return "t" if middle - 6 < far < middle else " "
    return ["".join(pixel(x, y) for x in range(size)) for y in range(size)]


write("Panel", frame(24, "kwtwk", "n"))
write("Button", frame(16, "ktd", "d"))
write("Gem", gem(32))
write("Ring", ring(32))
