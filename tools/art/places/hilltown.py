"""The hill town: narrow houses that lean on each other, walls that hold its streets, and lanterns on strings."""

import math
from functools import cache

from drawing.pixels import Pixels
from drawing.surfaces import grain
from picture import scatter
from places import ground
from places.cellar import masonry
from places.houses import ROOF, door, window

SIDE = 32
MOSSY, WINE, BLUE, HEATHER, SOOTY = "fMGk", "NBYk", "nedk", ROOF, "kmnk"  # roofs: shade, middle, light, gaps
FAR_AWAY = "aS OP wP cm SP lm bm pk sk BP YP Nm HP Pm Rm Mn Gn fm dn em nm"  # only lit windows keep their colour

# Each house: how wide, its floors, roof and plaster, which windows are lit (row by row, the gable's last), and how far
# its head leans and its middle bends.
HOUSES = {
    "BlueHouse": (96, 2, BLUE, "wc", (1, 0, 1, 1, 1), -9, 3),
    "WineHouse": (96, 2, WINE, "aO", (1, 1, 0, 1, 1, 1), 8, -4),
    "MossyHouse": (96, 2, MOSSY, "aO", (0, 1, 1, 1), 8, 2),
    "WideHouse": (128, 2, HEATHER, "wc", (1, 1, 1, 0, 1, 1), -7, 3),
    "ChandlersHouse": (96, 2, SOOTY, "SP", (0, 0), -8, 5),
}
LANTERNS = ("CTF", "YRA", "dio", "MGA")
LANTERN = ("..kk..", ".k22k.", "k2331k", "k2W31k", "k2331k", ".k21k.", "..kk..", "..1...")
# How long a string is, how much lower its right end hangs, its sag, and the colour that it begins with.
STRINGS = {"LongString": (224, 0, 24, 0), "FallingString": (160, 20, 16, 2), "ShortString": (128, 0, 16, 3)}


def bulwark(row):
    """Two cells high: what holds the upper street. It lies in the shade, so that the steps stand out."""

    def rule(x, y):
        if row == 0 and y < 6:
            return "aOOSkm"[y] if x % 16 or y > 3 else "S"
        if row and y > 27:
            return "k" if y > 29 else "m"
        shade = {"O": "S", "S": "P" if (x // 16 + y // 8) % 5 == 0 else "S", "P": "m", "m": "k"}
        return shade[masonry(x, y + row * 32)]

    return Pixels(32, 32).each(rule)


def beam(t, x, y, wide, tall):
    t.box(x, y, wide, tall, "b")
    if wide > tall:
        t.box(x, y, wide, 1, "l").box(x, y + tall - 1, wide, 1, "p")
    else:
        t.box(x, y, 1, tall, "l").box(x + wide - 1, y, 1, tall, "p")


def panes(wide, floors, lit):
    """Where the middles of a house's windows are, and whether somebody is at home behind them."""
    peak, rooms, middle = int(wide * 0.66), wide // SIDE, wide / 2 + 16
    for floor in range(floors):
        is_last = floor == floors - 1
        for room in range(rooms):
            if not is_last or room != rooms // 2:
                x = middle + (room + 0.5 - rooms / 2) * (wide - 8 * (floor + 1)) / rooms
                yield int(x), peak + floor * 38 + 19 + 3 * is_last, bool(lit[(floor * rooms + room) % len(lit)])
    yield int(middle), int(peak * 0.62) + 12, bool(lit[-1])


def townhouse(wide, floors, roof, plaster, lit):
    """A narrow house with its gable to the street. Each floor stands out over the one below."""
    peak, rooms = int(wide * 0.66), wide // SIDE
    t = Pixels(wide + 32, peak + floors * 38 + 20)
    middle = t.width / 2

    def wall(x, y):
        n = scatter(grain(x, y, (8, 4), 81)[2], 4)
        return plaster[1] if n < 0.06 or x > middle + wide * 0.34 else plaster[0]

    for floor in range(floors):
        half, top, is_last = wide / 2 - 4 * (floor + 1), peak + floor * 38, floor == floors - 1
        for y in range(top, t.height if is_last else top + 38):
            for x in range(int(middle - half), int(middle + half)):
                under_jetty = next((letter for deep, letter in ((2, "k"), (5, "m"), (7, "S")) if y < top + deep), None)
                t.put(x, y, under_jetty or (masonry(x, y) if y > t.height - 13 else wall(x, y)))
        foot = t.height - 16 if is_last else top + 34
        for x in (middle - half, middle + half - 4):
            beam(t, int(x), top + 5, 4, foot - top - 5)
        beam(t, int(middle - half), foot, int(half * 2), 4)
        for room in range(1, rooms):
            beam(t, int(middle - half + room * half * 2 / rooms) - 1, top + 6, 3, foot - top - 6)
    shingled_gable(t, wide, peak, roof, wall)
    for x, y, is_lit in panes(wide, floors, lit):
        t.lay(window(is_lit), x - 16, y - 16)
    return t.lay(door(), middle - 16 + (0 if rooms % 2 else (wide / 2 - 8) / rooms), t.height - 64)


def shingled_gable(t, wide, peak, roof, wall):
    slope, middle = (wide / 2 + 6) / peak, t.width / 2
    for y in range(3, peak + 6):
        half = (y - 2) * slope
        for x in range(t.width):
            far, is_left = half - abs(x + 0.5 - middle), x < middle
            if far < 0:
                continue
            if far < 13 * slope + 3:
                row, v = y // 6, y % 6
                u = (x + 3 * (row % 2)) % 6
                is_gap = v == 5 or v == 4 and u in (0, 5)
                n = scatter((x + 3 * (row % 2)) // 6, row, 5)
                if far < 1.2:
                    t.put(x, y, "k")
                elif far < 2.8 and is_left:
                    t.put(x, y, roof[2])
                elif is_gap or not is_left:
                    t.put(x, y, roof[3] if is_gap and not is_left else roof[0])
                else:
                    t.put(x, y, roof[2] if n > 0.85 and v > 1 else roof[1])
            elif far < 13 * slope + 6:
                t.put(x, y, "l" if is_left else "p")
            elif y < peak:
                t.put(x, y, "S" if far < 13 * slope + 9 else wall(x, y))
    beam(t, int(middle - wide / 2 + 5), peak - 3, wide - 10, 5)
    beam(t, int(middle - wide * 0.2), int(peak * 0.62), int(wide * 0.4), 3)


def leaning(up, lean, bend):
    """How far to the right a house has gone at this height, from 0 at its foot to 1."""
    return round(lean * up**1.2 + bend * math.sin(up * math.pi))


def crooked(t, lean, bend=0.0):
    """The same thing, leaning: its foot stays, its head goes `lean` pixels to the right."""
    out = Pixels(t.width, t.height)
    for (x, y), letter in t.spots.items():
        out.put(x + leaning(1 - y / t.height, lean, bend), y, letter)
    return out


SPIDER_IN_WINDOW = (
    "..k...........k..", ".k.k...kkk...k.k.", "k...k.kkkkk.k...k", "k.kk.kkkkkkk.kk.k", ".k..kkkYkYkkk..k.",
    "k..k.kkkkkkk.k..k", "..k.k.kkkkk.k.k..", ".k.k...kkk...k.k.", ".k..k.......k..k.", "k...k.......k...k",
)


def chandlers_window(t, spider=True):
    """Lit, and not by him."""
    x, y = t.width // 2 - 17, 71
    t.box(x - 2, y - 2, 38, 30, "k").box(x - 1, y - 1, 36, 28, "b")
    t.box(x, y, 34, 26, "C").box(x + 3, y + 3, 28, 20, "T").box(x + 9, y + 7, 16, 13, "F")
    if spider:
        t.type(x + 8, y + 8, SPIDER_IN_WINDOW)
    t.box(x + 16, y, 1, 9, "k").box(x + 11, y, 1, 26, "k").box(x + 23, y, 1, 26, "k")
    return t.box(x - 2, y + 26, 38, 3, "l").box(x - 2, y + 28, 38, 1, "k")


@cache
def house(name, spider=True):
    wide, floors, roof, plaster, lit, lean, bend = HOUSES[name]
    t = townhouse(wide, floors, roof, plaster, lit)
    return crooked(chandlers_window(t, spider) if name == "ChandlersHouse" else t, lean, bend)


# How wide each is, which windows are lit, and how it leans.
FAR_HOUSES = ((96, (0, 1, 0, 0), 6), (96, (1, 0, 0, 1), -8), (96, (0, 0, 1), 5),
              (96, (1, 0, 1), -5), (128, (1, 0, 0, 0), 4), (96, (0, 1, 1), -6))


@cache
def far_house(number, is_awake=False):
    wide, lit, lean = FAR_HOUSES[number]
    one = crooked(townhouse(wide, 1, HEATHER, "aO", [1] * len(lit) if is_awake else lit), lean)
    return one.recoloured(FAR_AWAY)


def far_houses(kind=0):
    """192 x 128: those further up the hill, as one dark row."""
    t = Pixels(192, 128)
    for number, x in enumerate(((-22, 36, 92), (-14, 52, 134))[kind]):
        one = far_house(3 * kind + number)
        t.lay(one, x, t.height - one.height + 14 + 12 * (number % 2))
    return t


def lantern(t, x, y, number):
    dark, middle, light = LANTERNS[number % 4]
    return t.type(x, y, [row.replace("1", dark).replace("2", middle).replace("3", light) for row in LANTERN])


def hangs(string, x):
    """How low the string is at this place."""
    wide, drop, sag, _ = STRINGS[string]
    return 2 + max(0, -drop) + drop * x / wide + sag * 4 * (x / wide) * (1 - x / wide)


def garland(string, frame=0):
    """Lanterns on a string from the middle of its first cell to that of its last. A little wind moves them."""
    wide, _, _, first = STRINGS[string]
    t = Pixels(wide + SIDE, 64)
    for end in (0, wide):
        t.lay(mast().cut(0, 0, SIDE, SIDE), end, 0)
    for x in range(wide):
        t.box(x + 16, hangs(string, x), 1, 1, "k").box(x + 16, hangs(string, x) + 1, 1, 1, "b")
    for number, x in enumerate(range(13, wide - 8, 23)):
        sway = (-1, 0, 1, 0)[(frame + number) % 4]
        lantern(t, x + 13 + sway, int(hangs(string, x)) + 2, number + first)
    return t


def pole():
    """32 x 96: what the strings hang from; they bring its top along."""
    return mast().cut(0, SIDE, SIDE, 96)


@cache
def mast():
    t = Pixels(32, 128)
    t.box(13, 8, 5, 117, "k").box(14, 8, 1, 116, "l").box(15, 8, 2, 116, "b")
    t.type(13, 5, [".kkk.", "kBYBk", "kBBNk", ".kkk."])
    for y in range(20, 118, 14):
        t.type(14, y, ["BN", ".BN"])
    return t.shadowed(18, 124, 9, 2.5, "m")


def paving(variant=0):
    """Where the whole street is stone."""
    return ground.cobbles((1, 1, 1, 1), variant)


def upper_gate(is_open=False):
    """96 x 128: an arch in the wall at the end of the upper street."""
    t = Pixels(96, 128)

    def rule(x, y):
        far, tooth = abs(x + 0.5 - 48), 8 if (x // 8) % 2 else 0
        arch = 62 - 26 * math.sqrt(max(0, 1 - (far / 27) ** 2))
        if y < 12 + tooth:
            return None
        if far < 27 and y > arch:
            if is_open:
                return "k" if y < 112 else "s"
            return "k" if far < 0.6 else "s" if x % 9 == 0 else "l" if x % 9 == 1 else "p" if y % 22 < 3 else "b"
        if far < 32 and y > arch - 7:
            return "m" if (x + y) % 11 == 0 else "a" if x < 42 else "O"
        if y < 14 + tooth:
            return "a"
        return "k" if y > 125 else {"O": "S", "a": "O"}.get(masonry(x, y), masonry(x, y))

    t.each(rule).outlined()
    for x in (9, 79):
        t.type(x, 70, [".kkk.", "kSSSk", "kknkk", "knnnk", "knenk", "knnnk", "kkkkk", ".kSk."])
    return t
