"""The interface: its windows, what marks a choice, bars, and the candle that burns during a save."""

import math
from functools import partial

from drawing.pixels import Pixels, in_rows, nearest
from drawing.shapes import ball, ring
from title.lettering import draw_flame
from picture import PALETTE, Picture, clamp, ramp

STUD = (
    "  kkkk  ",
    " kcwwck ",
    "kcTFTcck",
    "kwFTCclk",
    "kwTCclbk",
    "kccclbbk",
    " kclbbk ",
    "  kkkk  ",
)


def border(width, *sides):
    return {"border": {side: width for side in sides or ("left", "right", "top", "bottom")}}


def window_outline(size=48):
    """A brass line with a stud on each corner; the lamp is upper left."""
    picture = Pixels(size, size)
    near, far = "kwck", "kblk"
    for y in range(size):
        for x in range(size):
            edges = ((y - 2, near), (x - 2, near), (size - 3 - y, far), (size - 3 - x, far))
            depth, colors = min(edges, key=lambda edge: edge[0])
            if 0 <= depth < 4:
                picture.put(x, y, colors[depth])
    for x in (0, size - 8):
        for y in (0, size - 8):
            picture.type(x, y, STUD)
    return picture.with_settings(**border(12))


def window_fill(letter="m", alpha=16, size=48):
    """Lies under the outline. In white and half clear it takes the player's colour."""
    return Pixels(size, size).box(4, 4, size - 8, size - 8, letter, alpha).with_settings(**border(12))


def window():
    return window_fill().lay(window_outline())


def selection():
    """A strip of lit leather that fades out to both sides."""
    picture = Pixels(64, 24)
    for y in range(24):
        for x in range(64):
            alpha = min(4 + min(x, 63 - x) // 2 * 2, 14)
            picture.put(x, y, "l" if y == 0 else "p" if y == 23 else "b", alpha)
    return picture.with_settings(**border(24, "left", "right"))


def selection_frame(size=24):
    """Corners of light around a thing; the sides between them are thin."""
    picture = Pixels(size, size)
    for y in range(size):
        for x in range(size):
            edge = min(x, y, size - 1 - x, size - 1 - y)
            along = max(min(x, size - 1 - x), min(y, size - 1 - y))
            if along == 0:
                continue
            if edge == 1:
                picture.put(x, y, "F" if along < 4 else "T" if along < 6 else "C" if along < 8 else "E")
            elif edge == 2 and along < 6:
                picture.put(x, y, "C")
            elif edge in (0, 2) or edge == 3 and along < 7:
                picture.put(x, y, "k")
    return picture.with_settings(**border(10))


ARROW = ("kkkkkkkkkkkk", "kFFFFFFFFFFk", "kTTTTTTTTTCk", " kTTTTTTCCk ", "  kTTTTCCk  ", "   kTTCCk   ",
         "    kCCk    ", "     kk     ")


def continue_arrow(is_over_text=False):
    """It dips and comes back. Over text it has a wider line."""
    frames = []
    for dip in (2, 4, 6, 4):
        frame = Pixels(16, 16).type(2, dip, ARROW)
        frames.append(frame.outlined().outlined() if is_over_text else frame)
    return in_rows(frames, 4)


SMALL_ARROW = (
    "            ",
    "            ",
    "     kk     ",
    "    kFTk    ",
    "   kFTTCk   ",
    "  kFTTTCCk  ",
    " kFTTTTCCCk ",
    " kkkkkkkkkk ",
)


def small_arrow(side):
    up = Pixels(12, 12).type(0, 0, SMALL_ARROW)
    turned = {"Up": lambda x, y: (x, y), "Right": lambda x, y: (11 - y, x), "Down": lambda x, y: (x, 11 - y),
              "Left": lambda x, y: (y, x)}
    picture = Pixels(12, 12)
    for place, letter in up.spots.items():
        picture.put(*turned[side](*place), letter)
    return picture


def bar():
    """An empty one, 9 high. What fills it is 5 high and lies 2 from its edges."""
    picture = Pixels(16, 9)
    picture.box(1, 0, 14, 9, "k").box(0, 1, 16, 7, "k").box(1, 1, 14, 7, "b").box(1, 1, 14, 1, "l")
    return picture.box(2, 2, 12, 5, "s").box(2, 2, 12, 1, "k").with_settings(**border(4, "left", "right"))


def bar_fill(rows):
    picture = Pixels(8, 5)
    for y, letter in enumerate(rows):
        picture.box(0, y, 8, 1, letter)
    return picture.box(7, 0, 1, 4, rows[0]).with_settings(**border(2, "left", "right"))


def draw_smoke(picture, x, foot):
    """What rises from a wick that has gone out."""
    for step in range(3):
        picture.put(x, foot - step, PALETTE["soot"])
    picture.put(x, foot - 2, PALETTE["ember"])
    for row in range(12):
        sway = round(1.7 * math.sin(row * 0.62))
        for px in range(x + sway, x + sway + (2 if row % 6 > 2 else 1)):
            picture.put(px, foot - 4 - row, PALETTE["ash" if row < 7 else "stone"])


def saving(burns=True):
    """A candle in its holder. One that has gone out: the game couldn't be saved."""
    width, height = 24, 36
    picture = Picture(width, height)
    for y in range(16, 30):
        for x in range(6, 13):
            light = clamp(1.05 - abs(x - 8) / 6 - (y - 16) / 40)
            picture.put(x, y, ramp(("clay", "straw", "tallow", "flame", "wax"), light))
    for x, long in ((5, 5), (13, 8), (6, 7)):
        for y in range(17, 17 + long):
            picture.put(x, y, PALETTE["tallow"])
    for y in range(height):  # the handle
        for x in range(15, 23):
            if 1.6 <= math.hypot(x - 18.5, y - 29.5) < 3.3:
                picture.put(x, y, PALETTE["clay" if y < 30 else "leather"])
    for y, left, right in ((29, 3, 15), (30, 1, 17), (31, 1, 17), (32, 3, 15), (33, 5, 13)):
        for x in range(left, right + 1):
            light = clamp(1.1 - (x - left) / (right - left) - (y - 29) * 0.12)
            picture.put(x, y, ramp(("bark", "leather", "clay", "straw"), light))
    if burns:
        draw_flame(picture, 9, 16, 13)
    else:
        draw_smoke(picture, 9, 16)
    empty = [(x, y) for y in range(height) for x in range(width) if not picture.alphas[y * width + x]]
    beside = ((1, 0), (-1, 0), (0, 1), (0, -1))
    filled = {(x, y) for y in range(height) for x in range(width)} - set(empty)
    for x, y in empty:
        if any((x + dx, y + dy) in filled for dx, dy in beside):
            picture.put(x, y, PALETTE["soot"])
    return nearest(picture)


def waiting():
    """What goes round while a scene loads."""
    size = 64
    picture = Picture(size, size)
    for y in range(size):
        for x in range(size):
            far = math.hypot(x - 31.5, y - 31.5)
            if 26 <= far < 31.5:
                picture.put(x, y, ramp(("ember", "candle", "tallow", "flame"), 1 - abs(far - 28.3) / 3))
    return nearest(picture)


def hit_ring():
    """Shrinks onto the bullseye: who presses when they meet hits harder. White, so that it can take any colour."""
    picture = Pixels(64, 64).fill(ring(32, 32, 31, 27), "k")
    return picture.fill(ring(32, 32, 30, 28), "W")


def bullseye():
    picture = Pixels(32, 32).fill(ball(16, 16, 15), "k").fill(ring(16, 16, 14, 11), "T").fill(ring(16, 16, 11, 8), "N")
    picture.fill(ring(16, 16, 8, 5), "F").fill(ball(16, 16, 4), "B")
    return picture.type(14, 14, (" E", "EC"))


def combo_place():
    """A hole in the wood for a seal of 24 pixels."""
    picture = Pixels(24, 24).fill(ball(12, 12, 9), "m").fill(ring(12, 12, 10, 8.6), "k")
    return picture.fill(ring(12, 12, 9.4, 8.4), "c")


def badge():
    """Room for an icon of 24 pixels on top of a picture, with a thin line of brass around it."""
    return Pixels(26, 26).box(0, 0, 26, 26, "l").box(0, 0, 25, 1, "c").box(0, 0, 1, 25, "c").box(1, 1, 24, 24, "m")


POINTER = (
    "kk          ",
    "kFk         ",
    "kFFk        ",
    "kFFFk       ",
    "kFFFFk      ",
    "kFFFFFk     ",
    "kFFFFFFk    ",
    "kFFFFFTTk   ",
    "kFFFFTTTTk  ",
    "kFFFTTkkkkk ",
    "kFTTCCk     ",
    "kTCkkCCk    ",
    "kCk kCCk    ",
    "kk   kCEk   ",
    "     kEEk   ",
    "      kk    ",
)

DRAWINGS = {
    "ui/HitRing": hit_ring,
    "ui/Bullseye": bullseye,
    "ui/ComboPlace": combo_place,
    "ui/Badge": badge,
    "ui/Pointer": lambda: Pixels(12, 16).type(0, 0, POINTER),
    "ui/Window": window,
    "ui/WindowOutline": window_outline,
    "ui/WindowFill": window_fill,
    "ui/WindowTint": partial(window_fill, "W", 8),
    "ui/Selection": selection,
    "ui/SelectionFrame": selection_frame,
    "ui/ContinueArrow": continue_arrow,
    "ui/ContinueArrowOver": partial(continue_arrow, True),
    "ui/Bar": bar,
    "ui/Saving": saving,
    "ui/SavingFailed": partial(saving, burns=False),
    "ui/Ring": waiting,
}
DRAWINGS |= {f"ui/Arrow{side}": partial(small_arrow, side) for side in ("Up", "Right", "Down", "Left")}
BAR_FILLS = {"HP": "AYYBN", "MP": "oidde", "TP": "FTCCE", "Lost": "WaaOO"}
DRAWINGS |= {f"ui/Bar{name}": partial(bar_fill, rows) for name, rows in BAR_FILLS.items()}
