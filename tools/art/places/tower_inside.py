"""The inside of the tower: round walls, red wax that has run down for years, and what was lit here once."""

import math

from drawing.pixels import Pixels, in_rows
from drawing.shapes import area, ball
from drawing.tilesheet import TileSheet
from picture import clamp, noise, scatter, smooth
from places.cellar import steps_up, tube, vault
from places.inn import candle
from places.outdoors import lamp

RADIUS = 300  # of the round wall, in pixels; it is seen from within
FLICKER = range(3)


def foot_of_wall(x):
    """The wall comes toward the viewer on both sides."""
    u = clamp((x + 0.5 - 272) / RADIUS, -0.999, 0.999)
    return 168 + (1 - math.sqrt(1 - u * u)) * 145


def wall():
    """544 x 256: courses of stone that follow the curve, lit from the left of the middle, with a flight of iron
    stairs that leads nowhere any more and roots that came in through the wall."""
    t = Pixels(544, 256)

    def rule(x, y):
        low = foot_of_wall(x)
        if y >= low:
            return None
        u, up = (x + 0.5 - 272) / RADIUS, low - y
        if up < 3:
            return "k"
        if up < 11:
            return "a" if up > 9.5 and abs(u) < 0.55 else "O" if up > 5 and abs(u) < 0.7 else "S"
        course, v = int((up - 11) // 12), (up - 11) % 12
        shift = 2000 + 15 * (course % 2)
        along = (math.asin(u) * RADIUS + shift) / 30
        block, q = int(along), along % 1
        middle = math.sin(((block + 0.5) * 30 - shift) / RADIUS)
        light = 0.66 - abs(middle + 0.12) * 0.80 - course / 44 + (scatter(block, course, 4) - 0.5) * 0.30
        if v < 1 or q < 0.045:
            return "k" if light < 0.2 else "m"
        if v > 10.8:
            light += 0.22
        return "m" if light < 0.02 else "P" if light < 0.20 else "S" if light < 0.58 else "O"

    t.each(rule)
    t.lay(flight(9), -40, -34)
    t.lay(flight(11).mirrored(), 398, -58)
    t.lay(roots(), -14, -20).lay(roots().mirrored(), 382, -60)
    return t.lay(trickle(), 92, -14).lay(trickle((96, 214, 160), 4), 392, -24)


def flight(steps):
    """Iron stairs that climb to the right; each step is 14 broad and 9 up."""
    t = Pixels(steps * 14 + 16, steps * 9 + 84)
    low = t.height - 12
    for n in range(2, steps, 4):  # what holds it to the wall
        x, y = 4 + n * 14, low - n * 9
        tube(t, [(x + 12, y + 4), (x + 8, y + 20), (x - 2, y + 10)], 1.8, 1.4, "mSO")
    for n in range(steps):
        x, y = 4 + n * 14, low - n * 9
        t.box(x, y - 12, 15, 12, "S").box(x, y - 13, 15, 1, "k").box(x, y - 12, 1, 12, "a")
        t.box(x, y, 15, 1, "a").box(x, y + 1, 15, 2, "O").box(x, y + 3, 15, 1, "k")
    for n in range(0, steps, 3):
        x, y = 10 + n * 14, low - n * 9
        t.box(x - 1, y - 26, 4, 27, "k").box(x, y - 26, 1, 26, "a").box(x + 1, y - 26, 1, 26, "S")
    for x in range(6, 8 + (steps - 1) * 14):
        t.type(x, round(low - 26 - (x - 10) * 9 / 14) - 2, ["k", "a", "O", "k"])
    return t


def roots():
    """192 x 224: they came in through the wall, looking for light."""
    t, bark = Pixels(192, 224), "spbbl"
    for points, thick, thin in (([(0, 20), (40, 34), (70, 90), (60, 150), (84, 206)], 9, 2),
                                ([(0, 60), (30, 90), (28, 150), (10, 200)], 7, 2),
                                ([(58, 62), (96, 74), (120, 60), (150, 84)], 5, 1.3),
                                ([(66, 120), (96, 136), (104, 170)], 4, 1.2),
                                ([(30, 110), (46, 130), (40, 176)], 3.4, 1.1),
                                ([(116, 62), (128, 90), (120, 112)], 2.6, 1)):
        tube(t, points, thick, thin, bark)
    return t


def roots_in_door():
    """96 x 128: until four lamps burn they hold the door to the keeper's room."""
    t, bark = Pixels(96, 128), "spbbl"
    for points, thick, thin in (([(14, 20), (40, 40), (50, 70), (84, 96), (80, 122)], 6, 2),
                                ([(82, 14), (60, 44), (34, 62), (22, 94), (26, 124)], 6, 2),
                                ([(18, 58), (48, 56), (82, 60)], 4, 1.6),
                                ([(16, 104), (44, 92), (60, 108), (62, 124)], 4, 1.4),
                                ([(48, 10), (52, 36), (44, 56)], 3.4, 1.4)):
        tube(t, points, thick, thin, bark)
    return in_rows([t] * 12, 3).with_settings(pivot=[0.5, 0.125])


def doorway():
    """96 x 128: an arch in the round wall, and the way up behind it. Both end where the wall does, at 104."""
    t = vault().lay(steps_up())
    for x, y in [(x, y) for x, y in t.spots if y < 56 and math.hypot(x + 0.5 - 48, y + 0.5 - 56) >= 46]:
        t.put(x, y, ".")
    return Pixels(96, 128).lay(t.cut(0, 6, 96, 72)).lay(t.cut(0, 96, 96, 32), 0, 72)


def drape(t, top, low, narrow, broad, loose, gaps, seed):
    """Wax that has run over an edge: strands that end `loose` pixels apart, each with a drop, a shadow under them.
    With `gaps` the wall shows between the outer ones."""
    middle, strands, x = t.width / 2, [], -1.0
    while x < 1:
        own = [scatter(x * 999 + 2000, seed, n) for n in range(4)]
        wide = 0.07 + own[0] ** 2 * 0.17
        if own[3] > gaps * abs(x + wide / 2):
            strands.append((x, min(wide, 1 - x), low - 20 * (x + wide / 2) ** 2 + (own[1] - 0.5) * loose * 2, own[2]))
        x += wide

    def part(x, y):
        """The strand here: how far across it, how far above its end, its own number, and where it hangs."""
        half = narrow + (broad - narrow) * smooth(top, low, y)
        q = (x + 0.5 - middle - 4 * math.sin(y / 31 + seed) - 2 * math.sin(y / 13)) / half
        for left, wide, end, own in strands:
            if left <= q < left + wide:
                u = (q - left) / wide
                up = end - 0.8 * wide * half * (1 - math.sqrt(max(0, 1 - (2 * u - 1) ** 2))) - y
                return (u, up, own, q) if up >= 0 else None
        return None

    def rule(x, y):
        here = part(x, y) if y >= top else None
        if not here:
            return "P" if y > top + 8 and (part(x, y - 2) or part(x - 1, y - 3)) else None
        u, up, own, q = here
        v = 0.58 - (u - 0.32) * 0.62 + (own - 0.5) * 0.26 - q * 0.15
        v += 0.30 * (noise(own * 90, y / 30, 12) > 0.56 + 16 * (u - 0.28) ** 2) + 0.24 * (2 < up < 8 and u < 0.6)
        return "N" if u > 0.90 or v < 0.30 or up < 1.5 else "B" if v < 0.72 else "Y" if v < 1.04 else "A"

    return t.each(rule)


def fall():
    """288 x 256: red wax, one layer over the other, and somebody asleep in it."""
    t = Pixels(288, 256)
    for layer in ((0, 128, 142, 134, 62, 1.0, 4), (20, 250, 70, 90, 8, 0, 3), (0, 176, 98, 74, 44, 0.5, 5),
                  (0, 84, 116, 108, 40, 0.5, 8)):
        drape(t, *layer)
    t.cleaned().outlined()
    t.each(lambda x, y: "N" if y > 226 and t.get(x, y) == "k" else None)  # where it meets the pool
    return t.lay(face(), 105, 106)


def trickle(ends=(150, 200, 120), seed=9):
    """64 x 224: thin runs beside the fall, each with a drop at its end."""
    t = Pixels(64, 224)
    for n, end in enumerate(ends):
        x = 18 + n * 10
        way = [(x + (scatter(n, y, seed) - 0.5) * 5, y) for y in range(-8, end, 32)] + [(x, end)]
        tube(t, way, 6.5 - n, 3.6, "PNBBY")
        tube(t, [(x, end - 3), (x, end + 2)], 4.2, 5, "PNBYA")
    return t


def face():
    """48 x 64: asleep, with wax over the forehead."""
    t = Pixels(48, 64)

    def rule(x, y):
        dx = (x + 0.5 - 24) / (16.5 - max(0, y - 34) * 0.30)
        dy = (y + 0.5 - 29) / 26
        far = dx * dx + dy * dy
        if far >= 1:
            return "N" if far < 1.18 else None
        v = 0.72 - dx * 0.42 - dy * 0.20 - far * 0.16
        for eye in (-0.46, 0.46):  # sockets, then lids that stand out of them
            d = ((dx - eye) / 0.36) ** 2 + ((dy + 0.08) / 0.17) ** 2
            v -= 0.34 * (d < 1.7) if d > 0.75 else -0.05
        if abs(dx) < 0.15 and -0.2 < dy < 0.32:
            v += 0.22 if dx < 0.02 else -0.25
        if 0.32 <= dy < 0.40 and abs(dx) < 0.24:
            v -= 0.35
        return ("N" if v < 0.16 else "H" if v < 0.30 else "R" if v < 0.44 else "A" if v < 0.62 else
                "T" if v < 0.90 else "F")

    t.each(rule).cleaned()
    t.type(12, 27, ["k      k", " kkkkkk ", " k kk k "])
    t.type(27, 27, ["k      k", " kkkkkk ", " k kk k "])
    t.type(20, 43, ["  BB BB ", "NNNNNNNNN", "  BYYB  "])
    for x, long in ((9, 16), (14, 9), (20, 14), (28, 8), (33, 19), (37, 27)):
        t.box(x, 0, 4, long, "B").box(x, 0, 1, long, "Y").box(x + 3, 0, 1, long, "N").box(x + 1, long, 2, 2, "B")
    for x, y, long in ((15, 31, 15), (31, 31, 20)):  # tears
        t.box(x, y, 2, long, "B")
        t.put(x, y + long, "N")
        t.put(x, y + long - 2, "Y")
    return t


def dead(kind=0, frame=0):
    """32 x 64: candles that went out. Kind 3 still has one that burns."""
    t = Pixels(32, 64)
    for n, (x, tall, wide) in enumerate((((3, 14, 6), (18, 22, 7), (10, 30, 7), (24, 9, 6), (12, 12, 7)),
                                         ((5, 34, 8), (19, 12, 8), (13, 7, 6)), ((4, 8, 7), (13, 17, 9), (23, 11, 6)),
                                         ((3, 12, 6), (19, 24, 7), (10, 9, 6)))[kind]):
        y = 57 + (n + kind) % 3 - tall
        t.box(x - 1, y, wide + 2, tall + 1, "k").box(x, y, wide, tall, "O").box(x, y, 2, tall, "a")
        t.box(x + wide - 2, y, 2, tall, "S").box(x, y, wide, 1, "W" if n == 1 else "a")
        t.box(x + wide // 2, y - 3, 1, 3, "k").box(x + n % 3, y + 1, 2, 5 + n * 2, "a")
    t.shadowed(16, 58, 14, 4, "m")
    return t.lay(candle(14, frame), 6, 28) if kind == 3 else t


def lanterns():
    """64 x 48: what the tower has eaten already."""
    t, old = Pixels(64, 48), lamp(False).cut(8, 1, 16, 15).recoloured("SO pS sP nm")
    for x, y, turn in ((30, 12, 0), (4, 24, 1), (44, 25, 0), (20, 28, 1)):
        t.lay(old.mirrored() if turn else old, x, y).shadowed(x + 9, y + 14, 9, 3, "m")
    return t


def jars(kind=0):
    """96 x 96: a rack of glasses, each with a label and no flame; here and there something still glimmers."""
    t = Pixels(96, 96)
    t.shadowed(50, 89, 44, 4, "m")
    t.box(3, 4, 90, 86, "k").box(4, 5, 88, 84, "s").box(4, 5, 4, 84, "b").box(88, 5, 4, 84, "p").box(4, 5, 1, 84, "l")
    for row in range(3):
        y = 30 + row * 28
        t.box(4, y, 88, 4, "b").box(4, y, 88, 1, "c").box(4, y + 3, 88, 1, "p")
        for n in range(5):
            if scatter(n, row, kind, 5) < 0.14:
                continue
            x = 11 + n * 16
            glows = scatter(n, row, kind, 9) > 0.90
            t.box(x, y - 17, 12, 17, "k").box(x + 1, y - 16, 10, 16, "n" if not glows else "E")
            t.box(x + 1, y - 16, 2, 15, "i").box(x + 9, y - 16, 1, 16, "m").box(x + 2, y - 19, 8, 3, "l")
            t.box(x + 3, y - 7, 6, 5, "w").box(x + 4, y - 5, 4, 1, "p")
            t.type(x + 4, y - 14, [" CT ", "CTTC", " CC "] if glows else ["    ", " SS ", " kk "])
    return t


def shaft():
    """64 x 64: a hole in the floor, iron rungs, and a red light from far below."""
    t = Pixels(64, 64)
    t.each(lambda x, y: next((letter for limit, letter in ((0.62, "k"), (0.80, "N"), (0.90, "s"), (1.0, "a" if y < 30 else "O"))
                              if math.hypot((x + 0.5 - 32) / 29, (y + 0.5 - 34) / 23) < limit), None))
    t.outlined()
    for x in (24, 38):
        t.box(x - 1, 14, 5, 40, "k").box(x, 14, 3, 38, "S").box(x, 14, 1, 38, "a")
    for y in range(20, 50, 8):
        t.box(26, y, 12, 4, "k").box(26, y + 1, 12, 2, "O")
    return t


def rungs():
    """32 x 32: the shaft's irons, from below."""
    t = Pixels(32, 32)
    for x in (8, 22):
        t.box(x - 1, 0, 5, 32, "k").box(x, 0, 3, 32, "S").box(x, 0, 1, 32, "a")
    for y in range(2, 32, 8):
        t.box(10, y, 12, 4, "k").box(10, y + 1, 12, 2, "O")
    return t


def gap():
    """32 x 32: a slab has gone down, and shows the way."""
    t = Pixels(32, 32)
    t.fill(area((3, 9), (11, 5), (27, 6), (30, 15), (27, 27), (14, 29), (4, 25)), "k")
    t.fill(area((5, 11), (12, 7), (25, 8), (28, 15), (25, 25), (14, 27), (6, 23)), "s")
    t.fill(area((8, 14), (14, 11), (23, 12), (25, 17), (22, 24), (14, 25), (9, 21)), "N").fill(ball(17, 20, 5, 3), "B")
    return t.type(4, 9, ["...aa", ".aa"]).type(24, 8, ["O", ".O", "..O"]).type(7, 26, ["OO", "..OOO"])


def treads():
    """32 x 32: iron steps one after the other."""
    t = Pixels(32, 32, "k")
    for n in range(4):
        t.box(2, n * 8, 28, 2, "a" if n < 2 else "O").box(2, n * 8 + 2, 28, 3, "S").box(2, n * 8 + 5, 28, 1, "m")
    return t.box(0, 0, 2, 32, "O").box(30, 0, 2, 32, "S").box(0, 0, 1, 32, "k").box(31, 0, 1, 32, "k")


def wax_fall():
    """544 x 832: what the whole tower is built round. It hangs behind the ledges and moves with who climbs there."""
    t = Pixels(544, 832)

    def dark(x, y):
        course, v = y // 14, y % 14
        shift = 17 * (course % 2)
        light = 0.42 - abs(x - 250) / 620 - y / 2600 + (scatter((x + shift) // 34, course, 4) - 0.5) * 0.24
        if v == 0 or (x + shift) % 34 == 0:
            return "k"
        return "k" if light < 0.06 else "m" if light < 0.22 else "P" if light < 0.38 else "S"

    t.each(dark)
    for layer in ((0, 520, 262, 250, 160, 0.9, 4), (0, 832, 150, 170, 20, 0, 3), (0, 640, 190, 150, 120, 0.5, 5),
                  (0, 300, 220, 190, 90, 0.5, 8), (0, 150, 250, 230, 60, 0.5, 14)):
        drape(t, *layer)
    for x, y, pale in ((150, 190, 0), (338, 380, 1), (216, 600, 0)):  # who didn't get out of the way
        t.lay(face().mirrored() if pale else face(), x, y)
    return t


def hall():
    sheet = TileSheet("TowerHall", 0)
    whole = wall()
    sheet.thing("WallLeft", whole.cut(0, 0, 256, 256), 3)
    sheet.thing("WallMiddle", whole.cut(256, 0, 256, 256), 3)
    sheet.thing("WallRight", whole.cut(512, 0, 32, 256), 3)
    for kind in range(4):
        sheet.thing(f"Dead{kind}", [dead(kind, frame) for frame in FLICKER] if kind == 3 else dead(kind))
    sheet.thing("Lanterns", lanterns())
    return sheet


def inside():
    sheet = TileSheet("TowerInside", 256)
    sheet.thing("WaxFall", fall(), 2)
    for kind in range(3):
        sheet.thing(f"Jars{kind}", jars(kind * 3 + 1), 2)
    sheet.thing("Treads", treads(), is_flat=True)
    sheet.thing("Shaft", shaft(), is_flat=True)
    sheet.thing("Doorway", doorway(), 3, door=1)
    sheet.thing("Gap", gap(), is_flat=True)
    sheet.thing("Rungs", rungs(), is_flat=True)
    return sheet


DRAWINGS = {
    "tiles/TowerHall": hall, "tiles/TowerInside": inside, "parallaxes/WaxFall": wax_fall, "people/Roots": roots_in_door,
}
