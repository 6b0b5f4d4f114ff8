"""Dezur's last form: wax and roots around a light that it has eaten. All of it is shown doubled."""

import math

from drawing.figure import Figure
from drawing.materials import RED_WAX, WAX
from drawing.pixels import Pixels, in_rows
from drawing.shapes import ball, blob, curve, limb, mirror, shrunk
from picture import BAYER, scatter

THROAT, GLOWING = "ksNBECTFW", "BECTFW"
ROOT, STUB, NECK, DUSK, COLD, HOLE = "kPpblc", "kPHlcwT", "kPblcwT", "kmPPHRA", "kmSSOa", "kksN"


def between(first, second, share):
    """A shape on its way from one to another."""
    return [(a[0] + (b[0] - a[0]) * share, a[1] + (b[1] - a[1]) * share) + a[2:] for a, b in zip(first, second)]


# The face is one when it is shut. It parts along the smile and down the chin.
MASK_SHUT = [(48, 17), (59, 19), (68, 28), (70, 41), (68, 53, 1), (58, 60), (48, 62), (38, 60), (28, 53, 1), (26, 41),
             (28, 28), (37, 19)]
MASK_OPEN = [(48, 8), (60, 9), (71, 16), (75, 26), (74, 37, 1), (61, 34), (48, 31), (35, 34), (22, 37, 1), (21, 26),
             (25, 16), (36, 9)]
CHEEK_SHUT = [(68, 53, 1), (58, 60), (48, 62, 1), (48, 72), (48, 82, 1), (57, 78), (65, 67)]
CHEEK_OPEN = [(75, 37, 1), (69, 52), (59, 66, 1), (67, 80), (81, 92, 1), (92, 74), (89, 52)]
LOCKS = (([(60, 30), (76, 24), (85, 34), (80, 47)], [4.5, 4, 2.6, 0.6]),
         ([(62, 44), (76, 46), (81, 58), (74, 72)], [4, 3.6, 2.4, 0.6]),
         ([(58, 24), (72, 15), (83, 17), (90, 7)], [4, 3.4, 2.2, 0.6]))
CROWN = ((-0.72, 11), (0.74, 9), (0.3, 15), (-0.26, 12))  # place from left to right, height


def stroke(f, points, color, thick=0.5, within=None):
    """A line drawn on what is there already."""
    for x, y in curve(points, False, 40):
        for place in ball(x, y, thick) if thick > 0.8 else ((math.floor(x), math.floor(y)),):
            if place in (within or f.spots):
                f.typed[place] = color


DROPS = (((0, 0), (0, 1), (0, 1)), ((0, 0), (0, 1), (-1, 1), (-1, 1), (0, 1)),
         ((0, 0), (0, 1), (-1, 1), (-1, 2), (-1, 2), (-1, 2), (0, 1)))


def run_down(f, x, y, long, colors, light, size=1):
    """Wax that runs: a thread, and a drop at its end. Too thin for a cushion, so its light is given."""
    x, y, long = int(x), int(y), int(long)
    thread = {(x, y + down) for down in range(long)} | {(x + 1, y + down) for down in range(min(long // 3, 5))}
    drop = {(x + at, y + long + row) for row, (left, right) in enumerate(DROPS[size]) for at in range(left, right + 1)}
    for place in thread | drop:
        if 0 <= place[0] < f.width and 0 <= place[1] < f.height:
            f.spots[place] = [light + (0.56 if place[0] <= x else 0.34) + 0.10 * (place in drop), colors, None]


def eye(f, x, y, open_, side, wax, dead):
    """A lid over what it has swallowed. It opens with the mouth."""
    f.add(ball(x, y - 0.5, 8.2, 5.4), wax, -0.3, light=-0.17, flat=True)
    f.add(ball(x, y + 1, 6.6, 4.2), wax, 0.7, light=-0.06 if side else 0.0, flat=True)
    if open_ > 0.4 or dead:
        f.add(ball(x, y + 1, 6.2, 4.2 if dead else 1.6 + 2.9 * open_), "k", flat=True)
        if not dead:
            f.type(int(x) - 1, int(y), ("EC", "CW") if open_ < 0.9 else (".E.", "EWC", ".C."))
    else:
        lash = 3.4 + 0.4 * (open_ > 0)
        stroke(f, [(x - 7, y + 1.5), (x - 3, y + lash + 1), (x + 3, y + lash + 1), (x + 7, y + 1.5)], "s", 0.9)
        way = 1 if side else -1
        stroke(f, [(x - way * 6, y - 8.5), (x, y - 9), (x + way * 7, y - 5.5)], "P" if dead else "c", 0.8)


def throat(f, open_, top, swallow):
    """A tunnel with folds, and at its end what it ate last."""
    low = 62 + 13 * open_
    middle, wide, tall = (top + low) / 2, 5 + 22 * open_, (low - top) / 2

    def glow(x, y):
        dx, dy = (x + 0.5 - 48) / wide, (y + 0.5 - middle - 2) / tall * 0.94
        angle = math.atan2(dy, dx)
        far = math.hypot(dx, dy) * (1 + 0.07 * math.sin(angle * 7 + swallow * 2.1) + 0.04 * math.sin(angle * 11))
        fold = 0.16 * ((far * 4.2 + swallow / 3) % 1 < 0.4) * (far > 0.34)
        return 0.90 - far * 0.98 - fold

    f.add(ball(48, middle, wide, tall), THROAT, 0, light=-0.10, key=0, tone=glow, flat=True)
    if open_ > 0.7:
        sway = (0, 2.2, -2.2)[swallow]
        for size, color in ((1, "F"), (0.55, "W")):
            y = middle + 3 + 3 * (1 - size)
            f.add(blob((48 + sway * size, y - 14 * size, 1), (48 + 4 * size, y - 5 * size),
                       (48 + 6 * size, y + 2 * size), (48, y + 7 * size), (48 - 6 * size, y + 2 * size),
                       (48 - 3 * size, y - 6 * size)), color, key=0, flat=True)


def locks(f, open_, root):
    """Roots that grew along the neck and past it."""
    for side in (0, 1):
        for number, (points, thick) in enumerate(LOCKS):
            pushed = [(x + 4 * open_ + 4 * (scatter(side, number, k) - 0.5) * (k > 0),
                       y - (9 if number != 1 else 4) * open_ + 7 * (scatter(side, number, k, 2) - 0.5) * (k > 0))
                      for k, (x, y) in enumerate(points)]
            pixels = limb(pushed, thick)
            f.add(pixels if side else mirror(pixels, 48), root, 0.9, light=-0.08 if side else 0.02)


def crown(f, open_, top, stub, dead):
    """Candles that have gone out."""
    for place, tall in CROWN:
        x, y = 48 + place * 20, top + 8 * place * place + 4
        lean, tall = place * (2 + 4 * open_), min(tall, y - 5)
        f.add(limb([(x, y + 5), (x + lean * 0.5, y - tall * 0.5), (x + lean, y - tall)], [4.8, 4, 3.8]), stub, 0.9,
              light=-0.04)
        wick, tip = int(x + lean), int(y - tall - 4)
        for up in range(3):
            f.typed[wick, tip - up] = "k" if dead else "s"
        if not dead:
            f.typed[wick + 1, tip - 2] = "E"


def cheeks(f, open_, cheek, whole, wax, red, dead):
    """Both halves of the chin; on their inner sides are veins, and teeth along the edge."""
    for side in (0, 1):
        def at(pixels):
            return pixels if side else mirror(pixels, 48)
        shell = blob(*cheek)
        f.add(at(shell), wax, 0.75, light=(-0.08 if side else 0.0) * (open_ > 0.1), form=whole,
              cast=(3, 2, 0.28) if open_ else None)
        if open_ <= 0.3:
            continue
        inner = at(shrunk(shell, 3))
        f.add(inner, red, -0.6, light=-0.10, flat=True)
        (hx, hy), (tx, ty) = cheek[0][:2], cheek[4][:2]
        for bend, reach in ((-9, 0.95), (0, 0.9), (8, 0.85)):
            line = [(hx + 1, hy + 6), ((hx + tx) / 2 + bend * open_ + 2, (hy + ty) / 2),
                    (hx + (tx - hx) * reach, hy + (ty - hy) * reach)]
            stroke(f, line if side else [(96 - x, y) for x, y in line], "S" if dead else "N", 0.5, inner)
        (x1, y1), (x2, y2) = cheek[0][:2], cheek[2][:2]
        for share, long in ((0.15, 6), (0.4, 9), (0.65, 7), (0.9, 5)):
            x, y = x1 + (x2 - x1) * share, y1 + (y2 - y1) * share + 1
            f.add(at(limb([(x + 3, y + 1), (x - long * open_ * 0.9, y + 1 - 2 * open_)], [2.4, 0.5])), wax, 0.9,
                  light=0.02, cast=None, rim=None)


def lips(f, full):
    """Of red wax. But the mouth is longer than they are."""
    seam = "C" if full else "b"
    stroke(f, [(27, 50), (32, 57), (39, 61), (48, 62.5), (57, 61), (64, 57), (69, 50)], seam, 0.9 if full else 0.5)
    stroke(f, [(48, 64), (48, 81)], seam if full else "c", 0.5)
    f.type(41, 58, ("...YY...YY...", ".YYBBYYYBBBY.", "NNNNNNNNNNNNN", ".YYFYYYYYBBB.", "..YYYYYBBBB..",
                    "....BBBBB...."))


def head(open_=0.0, swallow=0, full=False, dead=False):
    """`full`: it has eaten more light than it can hold, which runs out of it."""
    f = Figure(96, 96)
    wax, stub, root, red = (COLD, COLD, COLD, COLD) if dead else (WAX, STUB, ROOT, RED_WAX)
    mask, cheek = between(MASK_SHUT, MASK_OPEN, open_), between(CHEEK_SHUT, CHEEK_OPEN, open_)
    whole = blob(*mask) | blob(*cheek) | mirror(blob(*cheek), 48) if open_ < 0.1 else set()
    locks(f, open_, root)
    crown(f, open_, mask[0][1], stub, dead)
    if dead:
        f.add(ball(48, 60, 16, 13), HOLE, 0, flat=True)
    elif open_ > 0.1:
        throat(f, open_, mask[6][1] - 4, swallow)
    cheeks(f, open_, cheek, whole, wax, red, dead)
    f.add(blob(*mask), wax, 0.75, light=0.02, form=whole, cast=(3, 2, 0.28) if open_ else None, edge=open_ > 0)
    eyes = 41 - 20 * open_
    for side, x in ((0, 37.5 - 1.5 * open_), (1, 58.5 + 1.5 * open_)):
        eye(f, x, eyes, open_, side, wax, dead)
    f.add(limb([(48, eyes - 4), (48, eyes + 4), (48, eyes + 10 - 5 * open_)], [1.4, 1.9, 2.9]), wax, 0.9,
          cast=(3, 1, 0.2), rim=None, edge=False)
    if open_ < 0.1:
        lips(f, full)
    else:
        for place, long in ((-0.86, 8), (-0.55, 15), (-0.2, 9), (0.12, 17), (0.48, 10), (0.82, 13)):
            x = 48 + place * (18 + 7 * open_)
            y = mask[6][1] + (mask[4][1] - mask[6][1]) * abs(place) ** 1.6 - 1
            f.add(limb([(x, y - 2), (x, y + long * 0.5 * open_), (x, y + long * open_)], [3, 2, 0.6]), wax, 0.9,
                  cast=None, rim=None)
    for x, long in ((35, 13), (60, 18), (39, 7)):
        run_down(f, x, eyes + 5 - open_, (long - 3) * (1 - 0.45 * open_), COLD if dead else RED_WAX, 0.0, 0)
    if full:
        for x, y, long in ((31, 56, 15), (37, 60, 9), (43, 64, 24), (48, 79, 15), (53, 64, 11), (59, 60, 27),
                           (65, 56, 12)):
            run_down(f, x, y - 6 * open_, long - 4, GLOWING, -0.10, 1 + (long > 14))
    return f.picture()


def heads():
    """0: shut. 1 to 4: it opens. 5 to 7: open, of which 5 is shown once. 8, 9: shut and open, too full. 10: dead."""
    opening = [head(open_) for open_ in (0, 0.22, 0.48, 0.74, 0.92)]
    opened = [head(open_, number) for number, open_ in enumerate((1.06, 0.98, 1.03))]
    return in_rows(opening + opened + [head(full=True), head(1, 1, full=True), head(0.34, dead=True)], 6)


def neck():
    """One of 40 balls. What shows of each is the edge toward the body, so that edge carries the look."""
    f = Figure(24, 24)

    def rings(x, y):
        far = math.hypot(x + 0.5 - 12, y + 0.5 - 12)
        return -0.22 * (far > 10) - 0.06 * (far > 8.6)
    f.add(ball(12, 12, 11), NECK, 0.8, light=0.20, key=0.56, tone=rings, rim=None)
    return f.picture()


def sac(beat=0.0, lean=0.0, awake=False, dead=False):
    """It hangs in the air like a lantern; what is in it has not gone out yet, and sometimes looks at you."""
    f = Figure(48, 64)
    m, roots = 24, COLD if dead else ROOT
    for points, thick in (([(24, 14), (20, 8), (25, 1)], [4, 3, 0.6]), ([(26, 14), (33, 9), (35, 3)], [3, 2.2, 0.6]),
                          ([(20, 46), (14, 54), (17 - lean * 2, 62)], [3, 2.4, 0.6]),
                          ([(28, 46), (35, 53), (31 - lean * 2, 61)], [3, 2.4, 0.6]),
                          ([(24, 46), (25, 56), (22 - lean * 3, 63)], [3.4, 2.6, 0.6])):
        f.add(limb(points, thick), roots, 0.9, light=-0.05)
    wide = 15.4 + beat
    skin = blob((m, 10), (m + wide * 0.7, 15), (m + wide, 30), (m + wide * 0.8, 43), (m, 51 + beat / 2),
                (m - wide * 0.8, 43), (m - wide, 30), (m - wide * 0.7, 15))

    def shine(x, y):
        return 0.66 + 0.09 * beat - math.hypot((x + 0.5 - m - lean) / 17, (y + 0.5 - 34) / 21) * 0.68
    if dead:
        f.add(skin, COLD, 0.8)
        for line in ([(18, 12), (21, 22), (16, 28), (20, 38)], [(33, 18), (28, 28), (32, 36), (29, 46)],
                     [(21, 22), (28, 28)]):
            stroke(f, line, "k", 0.6)
        f.typed[28, 29] = f.typed[28, 30] = "B"
    else:
        f.add(skin, THROAT[2:], 0.5, light=-0.15, key=0.16, tone=shine)
        tip = 21 - 2.4 * beat
        f.add(blob((m + lean * 2.2, tip, 1), (28 + lean, 29), (31, 36), (m, 43), (17, 36), (20 + lean, 29)), "F",
              key=0, flat=True)
        f.add(blob((m + lean, tip + 9, 1), (27, 35), (m, 41), (21, 35)), "W", key=0, flat=True)
        f.type(19, 33, (".kk....kk.", ".kk....kk.", "..........", "....EE....") if awake
               else ("..........", "E..E..E..E", ".EE....EE."))
    for points, thick in (([(24, 11), (13, 20), (9, 34), (16, 46)], [3, 2, 1.5, 1.8]),
                          ([(25, 11), (34, 19), (39, 32), (32, 47)], [3, 2, 1.5, 1.8]),
                          ([(14, 40), (22, 47), (32, 45)], [1, 1.6, 1.2])):
        f.add(limb(points, thick), roots, 0.9, cast=(1, 1, 0.15))
    return f.picture()


def sacs():
    """Four frames that breathe and look up, and how it is turned to stone."""
    return in_rows([sac(), sac(0.9, -1.3), sac(1.8, awake=True), sac(0.9, 1.3), sac(dead=True)], 5)


ARMS = (  # a lamp with many arms, grown instead of forged: from the outermost to the nearest; then its candle's height
    ([(126, 34), (96, 60), (46, 66), (21, 48), (18, 33)], [8, 6.5, 5, 4, 3.4], 24),
    ([(126, 46), (100, 78), (68, 78), (50, 60), (49, 44)], [8, 6.5, 5, 4, 3.6], 30),
    ([(128, 60), (112, 88), (92, 86), (82, 68), (81, 54)], [8, 6, 5, 4, 3.6], 22),
)


def reaching_roots(f, m):
    for side in (0, 1):
        for points, thick in (([(124, 30), (96, 14), (60, 20), (30, 6), (-6, 12)], [8, 6, 4, 3, 2]),
                              ([(124, 44), (90, 40), (56, 50), (22, 76), (-6, 70)], [8, 6, 4.6, 3.4, 2]),
                              ([(128, 20), (112, 4), (92, 8), (74, -6)], [7, 5, 3.6, 2])):
            moved = [(x, y + 9 * (scatter(side, len(points), j) - 0.5)) for j, (x, y) in enumerate(points)]
            pixels = limb(moved, thick)
            f.add(mirror(pixels, m) if side else pixels, ROOT, 0.9, light=-0.36, rim=None)


def arm(f, number, points, thick, tall, side, m):
    def at(pixels):
        return mirror(pixels, m) if side else pixels
    tall -= int(12 * scatter(number, side, 3))
    x, y = points[-1]
    light = -0.22 - 0.05 * side + 0.03 * number
    line = curve(points, False, 10)
    for each in range(6, len(line) - 6, 2):
        px, py = line[each]
        long = 7 + 26 * scatter(number, side, each) ** 3
        run_down(f, 2 * m - px if side else px, py + 2, long, DUSK, light + 0.06)
    f.add(at(limb(points, thick)), ROOT if number == 1 else DUSK, 0.9, light=light)
    f.add(at(limb([(x, y), (x, y - tall)], [4.6, 4.2])), STUB, 0.9, light=light - 0.02)
    f.add(at(blob((x - 8, y), (x, y - 3), (x + 8, y), (x + 5, y + 6), (x, y + 8), (x - 5, y + 6))), DUSK, 0.9,
          light=light + 0.05, cast=(1, 2, 0.2))
    middle = 2 * m - x if side else x
    for lean, long in ((-3, 13), (0, 7), (3, 17)):
        run_down(f, middle + lean, y - tall + 1, min(long, tall), STUB, light + 0.24, 0)
    for lean, long in ((-5, 12), (1, 20), (5, 8)):
        run_down(f, middle + lean, y + 3, long, DUSK, light)
    for up in range(4):
        f.typed[int(middle) + (up > 2), int(y - tall - 4 - up)] = "s" if up < 3 else "E"


def body():
    """What is left of the lamp house: ribs round a dark room, wax over its roof, and the great lamp, as good as out."""
    f = Figure(272, 104)
    m = 136
    reaching_roots(f, m)
    for number, each in enumerate(ARMS):
        for side in (0, 1):
            arm(f, number, *each, side, m)
    f.add(blob((136, 14), (158, 22), (168, 44), (160, 68), (146, 86), (136, 94), (126, 86), (112, 68), (104, 44),
               (114, 22)), HOLE, -0.5, light=-0.1, rim=None)
    for size, color in ((1, "N"), (0.62, "B"), (0.26, "E")):
        f.add(blob((135, 52 - 30 * size, 1), (136 + 9 * size, 52 - 8 * size), (136 + 15 * size, 52 + 10 * size),
                   (136, 52 + 26 * size), (136 - 15 * size, 52 + 10 * size), (136 - 8 * size, 52 - 10 * size)), color,
              0, key=0, flat=True)
    for reach, foot in ((34, 97), (24, 92), (12, 86)):
        for side in (1, 0):
            pixels = limb([(134, 12), (136 - reach * 0.85, 20), (136 - reach, 44), (136 - reach * 0.7, 68),
                           (136 - reach * 0.1, foot)], [4, 4.2, 3.8, 3.4, 1.4])
            f.add(mirror(pixels, m) if side else pixels, DUSK if reach != 24 else ROOT, 0.9,
                  light=-0.22 if side else -0.10)
    f.add(blob((136, -4), (150, 2), (166, 12), (174, 26), (166, 29), (158, 24), (150, 30), (142, 25), (134, 31),
               (126, 25), (118, 30), (112, 24), (104, 29), (98, 25), (106, 12), (122, 2)), DUSK, 0.7, light=-0.12)
    for points, thick in (([(128, -4), (112, 6), (104, 18), (102, 30)], [4, 3.4, 2.6, 1]),
                          ([(142, -4), (150, 8), (162, 14), (166, 30)], [4, 3.4, 2.6, 1]),
                          ([(134, -4), (130, 8), (136, 18), (133, 32)], [3.4, 3, 2.4, 1])):
        f.add(limb(points, thick), ROOT, 0.9, light=-0.16, rim=None)
    for x, y, tall in ((114, 15, 9), (123, 17, 6), (146, 16, 8), (156, 19, 5)):  # candles that stood on it
        f.add(limb([(x, y), (x, y - tall)], [3.4, 3]), STUB, 0.9, light=-0.10, rim=None)
        run_down(f, x - 2, y - tall, tall + 3, STUB, 0.05, 0)
        f.typed[x, y - tall - 3] = f.typed[x, y - tall - 4] = "k"
    for x, y, long in ((101, 26, 22), (107, 25, 10), (117, 27, 17), (126, 24, 7), (134, 28, 12), (150, 27, 9),
                       (158, 24, 18), (168, 27, 28), (172, 24, 12)):
        run_down(f, x, y, long, DUSK, -0.04 if x < 136 else -0.16)
    # Its upper end gets lost in the dark. It falls into view in the end, and mustn't look cut off.
    return f.picture().each(lambda x, y: "." if (BAYER[y % 4][x % 4] + 0.5) / 16 > (y + 1) / 14 else None)


def body_with_head():
    """Before the neck grows, the face hangs in front of the lamp house."""
    return body().lay(head(), 88, 7)


def head_on_neck():
    """As it looks down at the stairs: 96 x 160."""
    result, ball_ = Pixels(96, 160), neck()
    for each in range(20):
        result.lay(ball_, 36 + 18 * math.sin(each * 0.24 + 1.9), -10 + each * 4.6)
    return result.lay(head(), 0, 64)


def severed():
    """What falls beside the stairs: 96 x 96, with a stump of neck."""
    result, ball_ = Pixels(112, 104), neck()
    for each in range(4):
        result.lay(ball_, 88 - each * 9, 62 - each * 3)
    return result.lay(head(0.34, dead=True), 0, 8)


COAT, SKIN, HAIR = "kmnedio", "PlcwTF", "sNblcw"


def vyra():
    """She kept the great lamp. The neck has her by the wrist; she hangs from it asleep."""
    f = Figure(48, 96)
    f.add(limb([(21, 66), (20, 80), (18, 87)], [3.4, 2.5, 1.8]), SKIN, 0.9, light=-0.14)
    f.add(limb([(27, 66), (28, 82), (29, 89)], [3.4, 2.5, 1.8]), SKIN, 0.9, light=-0.16)
    f.add(limb([(18, 86), (16, 92)], [2, 1.2]), SKIN, 0.9, light=-0.06)
    f.add(limb([(29, 88), (29, 94)], [2, 1.2]), SKIN, 0.9, light=-0.10)
    f.add(limb([(23, 24), (30, 34), (33, 46), (31, 58)], [5, 4, 3, 0.6]), HAIR, 0.9, light=-0.14)
    f.add(blob((19, 37), (30, 35), (31, 48), (35, 64), (39, 77), (33, 76), (29, 83, 1), (22, 77), (11, 81, 1),
               (15, 64), (19, 49)), COAT, 0.8,
          tone=lambda x, y: -0.16 * (abs(x - 23 + (y - 50) * 0.12) < 1 and y > 52)
          - 0.14 * (abs(x - 29 - (y - 50) * 0.16) < 1 and y > 54))
    f.add(limb([(18, 50), (24, 52), (31, 50)], [1.3, 1.3, 1.3]), "blc", 0.6, light=0.1, flat=True)
    f.add(limb([(19, 39), (13, 48), (12, 58)], [3.6, 3, 2.8]), COAT, 0.9, light=0.04)
    f.add(limb([(12, 60), (12, 65)], [1.9, 1.4]), SKIN, 0.9)
    f.add(limb([(28, 39), (32, 28), (28, 17)], [3.8, 3.4, 3.2]), COAT, 0.9)
    f.add(limb([(28, 17), (26, 8), (25, 3)], [2.4, 2.2, 2.6]), SKIN, 0.9, light=0.04)
    f.add(limb([(16, 25), (11, 34), (12, 45), (8, 56)], [4, 3.8, 2.8, 0.6]), HAIR, 0.9)
    f.add(blob((14, 24), (19, 20), (25, 23), (26, 29), (22, 34), (19, 35), (15, 31)), SKIN, 0.6, light=0.02)
    f.add(blob((11, 28), (13, 20), (20, 17), (26, 20), (27, 27), (25, 24), (20, 22), (16, 24), (14, 31)), HAIR, 0.9,
          light=0.10, cast=(0, 1, 0.15))
    f.type(15, 27, ("bbb..bbb", "........", "...l....", "........", "...YY..."))
    f.type(22, 52, (".C.", "CTC", ".C.", ".C.", ".CC", ".C."))  # the great lamp's key
    for y in (9, 14):  # what holds her
        f.add(limb([(21, y + 2), (26, y + 1), (31, y - 1)], [1.1, 1.3, 1.1]), NECK, 0.9, light=-0.05, flat=True)
    return f.picture()


DRAWINGS = {
    "dezur/Head": heads, "dezur/Neck": neck, "dezur/Sac": sacs, "dezur/Body": body, "dezur/BodyWithHead": body_with_head,
    "dezur/HeadOnNeck": head_on_neck, "dezur/Severed": severed, "dezur/Vyra": vyra,
}
