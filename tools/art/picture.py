"""Pictures that end up in the game's colours, whatever light and colour they are made of."""

import json
import math
import pathlib
import struct
import zlib

FOLDER = pathlib.Path(__file__).resolve().parent
ART = FOLDER.parent.parent / "game" / "art"


def read_palette():
    """The game's colours by name, as red, green and blue from 0 to 1."""
    colors = {}
    for line in (FOLDER / "TallowRoad.gpl").read_text().splitlines():
        parts = line.split(None, 3)
        if len(parts) == 4 and parts[0].isdigit():
            colors[parts[3]] = tuple(int(part) / 255 for part in parts[:3])
    return colors


PALETTE = read_palette()
BAYER = ((0, 8, 2, 10), (12, 4, 14, 6), (3, 11, 1, 9), (15, 7, 13, 5))


def clamp(value, low=0.0, high=1.0):
    return low if value < low else high if value > high else value


def mix(a, b, share):
    return tuple(p + (q - p) * share for p, q in zip(a, b))


def smooth(low, high, value):
    """0 at `low`, 1 at `high`, and a soft way between them."""
    t = clamp((value - low) / (high - low))
    return t * t * (3 - 2 * t)


def ramp(names, position):
    """A colour on the way through several, from 0 to 1."""
    place = clamp(position) * (len(names) - 1)
    first = min(int(place), len(names) - 2)
    return mix(PALETTE[names[first]], PALETTE[names[first + 1]], place - first)


def scatter(*numbers):
    """A number from 0 to 1 that looks random but is always the same for these numbers."""
    value = 0x9E3779B9
    for number in numbers:
        value = ((value ^ int(number)) * 0x85EBCA6B) & 0xFFFFFFFF
        value = ((value ^ value >> 13) * 0xC2B2AE35) & 0xFFFFFFFF
    return (value ^ value >> 16) / 0x100000000


def noise(x, y=0.0, seed=0):
    """Soft hills and valleys from 0 to 1, about one to a unit."""
    left, low = math.floor(x), math.floor(y)
    u, v = x - left, y - low
    u, v = u * u * (3 - 2 * u), v * v * (3 - 2 * v)
    a = scatter(left, low, seed) * (1 - u) + scatter(left + 1, low, seed) * u
    b = scatter(left, low + 1, seed) * (1 - u) + scatter(left + 1, low + 1, seed) * u
    return a * (1 - v) + b * v


def rough(x, y=0.0, seed=0, octaves=4):
    """Noise with smaller noise on it."""
    total = weight = 0.0
    for octave in range(octaves):
        scale, share = 2**octave, 0.5**octave
        total += noise(x * scale, y * scale, seed + octave) * share
        weight += share
    return total / weight


class Picture:
    """Rows of colours from the top down, each with an alpha."""

    def __init__(self, width, height, color=None):
        self.width, self.height = width, height
        self.colors = [color or (0.0, 0.0, 0.0)] * (width * height)
        self.alphas = [1.0 if color else 0.0] * (width * height)

    def has(self, x, y):
        return 0 <= x < self.width and 0 <= y < self.height

    def put(self, x, y, color, alpha=1.0):
        """Lays a colour over what is there."""
        x, y = int(x), int(y)
        if not self.has(x, y) or alpha <= 0:
            return
        at = y * self.width + x
        below = self.alphas[at]
        together = alpha + below * (1 - alpha)
        self.colors[at] = mix(self.colors[at], color, alpha / together)
        self.alphas[at] = together

    def shine(self, x, y, color, strength):
        """Adds light to what is there."""
        x, y = int(x), int(y)
        if self.has(x, y) and strength > 0:
            at = y * self.width + x
            self.colors[at] = tuple(
                1 - (1 - p) * (1 - clamp(q * strength)) for p, q in zip(self.colors[at], color)
            )

    def glow(self, x, y, radius, color, strength=1.0, flatness=1.0):
        """Light around a point, which ends at the radius."""
        tall = radius / flatness
        for row in range(int(y - tall), int(y + tall) + 1):
            for column in range(int(x - radius), int(x + radius) + 1):
                far = math.hypot((column - x) / radius, (row - y) / tall)
                if far < 1:
                    self.shine(column, row, color, strength * (1 - far) ** 2)

    def fill(self, shape, color, alpha=1.0):
        """`shape` says for each spot whether it belongs; `color` may be a function too."""
        for y in range(self.height):
            for x in range(self.width):
                if shape(x, y):
                    self.put(x, y, color(x, y) if callable(color) else color, alpha)

    def draw(self, other, x, y):
        """Lays another picture over this one."""
        for row in range(other.height):
            for column in range(other.width):
                at = row * other.width + column
                self.put(x + column, y + row, other.colors[at], other.alphas[at])

    def save(self, name, dither=True, **settings):
        """Writes game/art/NAME.png, and beside it the settings that it is to be used with."""
        plans = {}
        rows = bytearray()
        for y in range(self.height):
            rows.append(0)
            for x in range(self.width):
                at = y * self.width + x
                if self.alphas[at] < 0.5:
                    rows.append(len(COLORS))
                    continue
                key = tuple(int(clamp(part) * 63 + 0.5) for part in self.colors[at])
                if key not in plans:
                    plans[key] = plan(tuple(part / 63 for part in key), dither)
                first, second, share = plans[key]
                rows.append(second if (BAYER[y % 4][x % 4] + 0.5) / 16 < share else first)
        write_picture(name, self.width, self.height, bytes(rows), settings)


COLORS = list(PALETTE.values())


def distance(a, b):
    """How different two colours look."""
    red, green, blue = (p - q for p, q in zip(a, b))
    return 2 * red * red + 4 * green * green + 1.5 * blue * blue


# Colours that go well side by side in a pattern.
NEIGHBOURS = [
    (a, b)
    for a in range(len(COLORS))
    for b in range(a + 1, len(COLORS))
    if distance(COLORS[a], COLORS[b]) < 0.16
]


def plan(color, dither):
    """Two of the game's colours and the share of the second, which together look like this one."""
    nearest = min(range(len(COLORS)), key=lambda each: distance(COLORS[each], color))
    best, found = distance(COLORS[nearest], color), (nearest, nearest, 0.0)
    if not dither:
        return found
    for a, b in NEIGHBOURS:
        first, second = COLORS[a], COLORS[b]
        way = tuple(q - p for p, q in zip(first, second))
        length = sum(part * part for part in way)
        along = sum((c - p) * part for c, p, part in zip(color, first, way)) / length
        share = round(clamp(along) * 8) / 8
        if 0 < share < 1:
            error = distance(mix(first, second, share), color) + 0.09 * distance(first, second)
            if error < best:
                best, found = error, (a, b, share)
    return found


def save_pixels(name, width, height, spots, settings):
    """Writes a picture of which `spots` tells the name and the alpha of each place's colour."""
    used = sorted(set(spots.values()))
    numbers = {spot: number for number, spot in enumerate(used, 1)}
    rows = b"".join(b"\0" + bytes(numbers.get(spots.get((x, y)), 0) for x in range(width)) for y in range(height))
    colors = [(0, 0, 0, 0)] + [(*PALETTE[color], alpha) for color, alpha in used]
    write_picture(name, width, height, rows, settings, colors)


def write_picture(name, width, height, rows, settings, colors=None):
    path = ART / (name + ".png")
    path.parent.mkdir(parents=True, exist_ok=True)
    write_png(path, width, height, rows, colors)
    if settings:
        path.with_suffix(".png.json").write_text(json.dumps(settings) + "\n")


def write_png(path, width, height, rows, colors=None):
    """`rows` holds numbers of colours, each row behind a 0; `colors` are those of the palette and a clear one."""
    colors = colors or [(*color, 1) for color in COLORS] + [(0, 0, 0, 0)]
    write_chunks(path, width, height, 3, [
        (b"PLTE", bytes(round(part * 255) for color in colors for part in color[:3])),
        (b"tRNS", bytes(round(color[3] * 255) for color in colors)),
        (b"IDAT", zlib.compress(rows, 9)),
    ])


def write_colors(path, rows):
    """Any colours, for pictures that only people look at."""
    data = b"".join(b"\0" + bytes(int(part * 255 + 0.5) for color in row for part in color) for row in rows)
    write_chunks(path, len(rows[0]), len(rows), 2, [(b"IDAT", zlib.compress(data, 6))])


def write_chunks(path, width, height, kind, chunks):
    def chunk(name, data):
        return struct.pack(">I", len(data)) + name + data + struct.pack(">I", zlib.crc32(name + data))

    header = (b"IHDR", struct.pack(">IIBBBBB", width, height, 8, kind, 0, 0, 0))
    everything = [chunk(*each) for each in (header, *chunks, (b"IEND", b""))]
    pathlib.Path(path).write_bytes(b"\x89PNG\r\n\x1a\n" + b"".join(everything))
