"""The lamplighters' road, high over the town: two lines of slabs for their carts, and every place where it gave up."""

from drawing.pixels import Pixels
from picture import scatter
from places import hilltown

ROWS = 4
TRACKS = (40, 56), (82, 98)  # where the slabs lie, in pixels from the road's far edge
HOLE = ("....nnnnnnn.......", "..nnkkkkkkknnnn...", ".nkkkssssskkkkknn.", "nkksspspppsskskkkn", "nkspppMppspppsspkn",
        "nksppppsppGppMspkn", ".nspMpppsppppppsn.", "..nnspsppppMpsnn..", "....nnnpsspnnn....", ".......nnnn.......")


def deck(row, variant=0):
    """One of four rows, from the railing to the kerb. Each variant has lost something else."""
    t = hilltown.paving(variant)
    for top, bottom in TRACKS:
        for gy in range(top, bottom):
            y = gy - row * 32
            for x in range(32):
                cut = (x + 11 * variant) % 32 if top == 40 else (x + 16 + 7 * variant) % 32
                edge = gy in (top, bottom - 1)
                worn = 4 < gy - top < 11 and scatter(x // 5, gy, 7 + variant) > 0.45
                t.put(x, y, "n" if edge or cut == 0 else "a" if gy == top + 1 and cut > 2 and scatter(cut // 4, variant) > 0.4 else
                      "S" if worn or gy == bottom - 2 else "O")
    if row == 0:
        t.box(0, 0, 32, 1, "k").box(0, 1, 32, 4, "S").box(0, 1, 32, 1, "O").box(0, 5, 32, 2, "n")
    if variant == 2 and row in (0, 3):
        t.type(7, 12, HOLE)
    if variant == 3:
        for x, y in ((6, 12), (21, 24)):
            t.type(x, y, [".G.G", "GMGM", ".MM."])
    return t


def broken(t, side, number):
    """The same where the road ends: to the right of it (1) or to the left there is only air. It broke stone by stone."""
    for y in range(32):
        lost = int(2 + 18 * scatter((y + number * 32) // 8, side, 3) + 3 * scatter(y // 2, number, 5))
        for x in range(32):
            far = 31 - x if side > 0 else x
            if far < lost:
                t.put(x, y, ".")
            elif far < lost + 2:
                t.put(x, y, "k")
            elif far < lost + 4 and t.get(x, y) != "k":
                t.put(x, y, "O" if side < 0 else "m")
    return t


def broken_ends(side):
    """The four rows of the road, and the two of the wall that holds it."""
    parts = [deck(row) for row in range(ROWS)] + [hilltown.bulwark(row) for row in range(2)]
    return [broken(part, side, number) for number, part in enumerate(parts)]


def railing(part=0):
    """32 x 32: a post and two bars. To the left (-1) or to the right (1) somebody has gone through it."""
    t = Pixels(32, 32)
    for y in (12, 21):
        for x in range(32):
            far = x - 10 if part < 0 else 27 - x if part > 0 else 31
            bent = max(0, 9 - far) ** 2 // 6 if part else 0
            if far > 0:
                t.box(x, y + bent - 1, 1, 4, "k").box(x, y + bent, 1, 1, "O").box(x, y + bent + 1, 1, 1, "S")
    if part < 0:
        return t
    t.box(3, 5, 8, 27, "k").box(4, 6, 6, 26, "S").box(4, 6, 2, 26, "O").box(9, 8, 1, 24, "m")
    return t.type(2, 3, [".kkkkkkkk.", "kaaaaOOOSk", "kOOOSSSSmk", ".kkkkkkkk."])


def rubble():
    """64 x 32: stones of the road and of its wall that haven't fallen down yet."""
    t = Pixels(64, 32).shadowed(31, 24, 27, 6, "n")
    for x, y, wide, tall in ((22, 5, 12, 8), (37, 9, 14, 9), (8, 13, 15, 9), (26, 17, 13, 8), (46, 20, 10, 6), (17, 25, 7, 4), (56, 13, 6, 4)):
        t.box(x - 1, y, wide + 2, tall + 1, "k").box(x, y - 1, wide, tall + 3, "k")
        t.box(x, y, wide, tall, "S").box(x, y, wide, tall // 2, "O").box(x + 1, y, wide - 3, 1, "a").box(x + wide - 2, y + 1, 2, tall - 1, "m")
    return t
