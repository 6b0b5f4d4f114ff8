"""What grows along the road, and what people have put there."""

import math

from drawing.pixels import Pixels
from places.houses import shingles
from picture import clamp, scatter

LAMP = (
    "       k        ",
    "      kSk       ",
    "     kSSpk      ",
    "    kSpppsk     ",
    "   kSppppssk    ",
    "  kkkkkkkkkkk   ",
    "   kTFFkFTCk    ",
    "   kFWWFWFTk    ",
    "   kFWWFWWTk    ",
    "   kFWWWWFTk    ",
    "   kTFWWFFCk    ",
    "   kCTFkFTEk    ",
    "  kkkkkkkkkkk   ",
    "    kSpppsk     ",
    "     kkkkk      ",
    "      Spk       ",
    "      Spk       ",
    "     kSpsk      ",
    "      Spk       ",
)


SIGNPOST = (
    "             kk            ",
    "            klpk           ",
    "      kkkkkkkkkkkkkkk      ",
    "     kccccccccccccccck     ",
    "    kcllkllkklllkklllck    ",
    "    kclllkklllkklllllbk    ",
    "     kbbbbbbbbbbbbbbbk     ",
    "      kkkkkklpkkkkkkk      ",
    "            klpk           ",
    "    kkkkkkkkkkkkkkkk       ",
    "   kcccccccccccccccck      ",
    "  kclllkkllkllkkllllbk     ",
    "   kbbbbbbbbbbbbbbbbk      ",
    "    kkkkkkkklpkkkkkk       ",
    "            klpk           ",
    "            klpk           ",
    "            klpk           ",
    "            klpk           ",
    "            klpk           ",
    "            klpk           ",
    "          G klpk G         ",
    "         GMGklpkGMG        ",
    "         MGMMppMGMM        ",
    "           ffffffff        ",
)


def leaves(t, field, ramp, cell=(4, 3), lean=None, seed=1):
    """field(x, y) gives 0 dark to 1 bright, or None beside the tree. A leaf is all in or all out, and of one colour."""
    cw, ch = cell
    known = {}

    def leaf(i, j):
        if (i, j) not in known:
            x = (i + 0.5 * (j % 2) + 0.25 + scatter(i, j, seed) * 0.5) * cw
            y = (j + 0.25 + scatter(i, j, seed, 2) * 0.5) * ch
            v = field(x, y)
            known[i, j] = (x, y, None if v is None else ramp[min(len(ramp) - 1, int(clamp(v, 0, 0.999) * len(ramp)))])
        return known[i, j]

    for y in range(t.height):
        for x in range(t.width):
            s = lean(x, y) if lean else 0.0
            best, letter = 1e9, None
            for j in range(y // ch - 1, y // ch + 2):
                for i in range(x // cw - 2, x // cw + 2):
                    a, b, l = leaf(i, j)
                    dy = (y + .5 - b) / ch
                    far = ((x + .5 - a - s * (y + .5 - b)) / cw) ** 2 + dy * dy
                    if far < best:
                        best, letter = far, l
            if letter:
                t.put(x, y, letter)


def trunk(t, x, y, w, h):
    for r in range(h):
        half = w / 2 + max(0, r - h + 5) * 0.8
        for q in range(int(x - half), int(x + half)):
            u = (q - x) / half
            t.put(q, y + r, "s" if r < 4 else "b" if u < -0.45 else "p" if u < 0.4 else "s")


def fir(seed=1, w=64, h=96, tiers=5, ramp="kmffMMMG"):
    t = Pixels(w, h)
    mid = w / 2
    trunk(t, mid, h - 20, 8, 17)
    rows = []
    for n in range(tiers):
        part = (n + 1) / tiers
        rows.append((2 + (h - 42) * (n / (tiers - 1)) ** 0.95, 5 + (mid - 7) * part ** 0.85, 19 + 11 * part))

    def field(x, y):
        above = -99
        for top, half, tall in rows:
            u = (x - mid) / half
            if abs(u) < 1:
                upper = top + tall * abs(u) ** 1.2 * 0.78
                hem = top + tall * (0.80 + 0.20 * abs(u) ** 2) + (2.5 if int(x + seed) // 5 % 2 else -1.5)
                if upper <= y < hem:
                    v = 0.98 - 0.85 * (y - upper) / (hem - upper + 2) - u * 0.28 - 0.12 * abs(u)
                    return v - 0.35 * (y - above < 5)
                above = max(above, hem if y >= hem else -99)
        return None

    leaves(t, field, ramp, (3, 5), lambda x, y: clamp((x - mid) / 14, -0.8, 0.8), seed)
    t.cleaned().outlined("f").shadowed(mid + 4, h - 6, w * 0.36, 5, "f")
    return t


# Where the parts of a crown are, how large, and how far in front.
LOBES = ((-.12, -.42, .52, 3), (.42, -.22, .46, 2), (-.58, -.02, .42, 2.5), (.02, .12, .50, 4), (.62, .22, .36, 1),
         (-.34, .44, .38, 3), (.30, .50, .36, 3.4))


def leafy(seed=1, ramp="kNNBBYYA", w=64, h=84, crown=27):
    t = Pixels(w, h)
    mid = w / 2
    trunk(t, mid, h - 38, 8, 35)
    t.type(mid - 8, h - 31, ["bb", " bbp", "  bpp"])
    t.type(mid + 3, h - 31, ["  pp", " pps", "pps"])
    lobes = [(mid + x * (w / 2 - 4), crown + 3 + y * crown, r * crown, z) for x, y, r, z in LOBES]

    def field(x, y):
        best = None
        for a, b, r, z in lobes:
            dx, dy = (x - a) / r, (y - b) / r / 0.92
            far = dx * dx + dy * dy
            if far < 1:
                up = math.sqrt(1 - far) * r + z
                if best is None or up > best[0]:
                    best = (up, -dx * 0.34 - dy * 0.50 + (0.12 if far < .8 else -0.08))
        if best is None:
            return None
        return 0.42 + best[1] * 0.62 - (y - crown) / crown * 0.22 - (x - mid) / w * 0.3

    leaves(t, field, ramp, (4, 3), lambda x, y: 0.5, seed)
    t.cleaned().outlined("f").shadowed(mid + 4, h - 6, w * 0.34, 5, "f")
    return t


def bush(seed=1, ramp="kmffMMMG", berries=""):
    t = Pixels(32, 32)

    def field(x, y):
        best = None
        for a, b, r in ((11, 18, 7), (20, 17, 8), (15, 22, 8), (24, 23, 5), (7, 23, 4)):
            dx, dy = (x - a) / r, (y - b) / r / 0.85
            far = dx * dx + dy * dy
            if far < 1 and y < 28 and (best is None or b + (1 - far) * 4 > best[0]):
                best = (b + (1 - far) * 4, 0.5 - dx * 0.2 - dy * 0.42)
        return best and best[1]

    leaves(t, field, ramp, (4, 3), lambda x, y: 0.5, seed)
    t.cleaned().outlined("f").shadowed(18, 26, 14, 4, "f")
    for x, y in ((9, 15), (15, 20), (20, 14), (13, 24), (24, 20)) if berries else ():
        t.type(x, y, [berries[0] * 2, berries[0] + berries[1]])
    return t


def lamp(lit=True, frame=0):
    t = Pixels(32, 64)
    t.type(8, 1, LAMP)
    for y in range(20, 58):
        t.type(14, y, ["Spk"])
    t.type(13, 38, ["kSpsk"])
    t.type(12, 57, [" kSpsk", "kSpppsk", "kpppssk", " fffffff"])
    if not lit:
        return t.recoloured("WS FS Tn Cn Em")
    return t.type(*((13, 8, ["FWWF", "TFFT"]), (13, 8, ["FWWW", "FWWF"]), (13, 9, ["TWWF", "FFFT"]))[frame])


def fence():
    """left end, middle, right end, upright: each 32 x 32."""
    def post(t, x, y=6, h=22):
        t.box(x, y, 5, h, "b")
        t.box(x, y, 2, h, "l")
        t.box(x + 4, y, 1, h, "p")
        t.box(x, y, 5, 1, "c")
        t.box(x, y + h - 1, 6, 1, "s")
        t.type(x - 1, y + h - 3, ["G  G", "MGMGM"])

    def rails(t, a, b):
        for y in (11, 19):
            t.box(a, y, b - a, 1, "c")
            t.box(a, y + 1, b - a, 2, "l")
            t.box(a, y + 3, b - a, 1, "p")
            t.box(a, y + 4, b - a, 1, "f")

    out = []
    for a, b in ((13, 32), (0, 32), (0, 18)):
        t = Pixels(32, 32)
        rails(t, a, b)
        post(t, 13)
        out.append(t)
    t = Pixels(32, 32)
    t.box(14, 0, 3, 32, "l")
    t.box(14, 0, 1, 32, "c")
    t.box(17, 0, 1, 32, "p")
    post(t, 13, 6, 20)
    out.append(t)
    return out


def barrel():
    t = Pixels(32, 32)
    for y in range(4, 29):
        half = 8.5 + 2.2 * math.sin((y - 4) / 24 * math.pi)
        for x in range(32):
            u = (x + 0.5 - 16) / half
            if abs(u) < 1:
                hoop = y in (9, 10, 22, 23)
                stave = int((u + 1) * 3.5) != int((u + 1 - 1 / half) * 3.5)
                wood = "p" if stave or u > 0.72 else "l" if u < -0.2 else "b"
                t.put(x, y, wood if not hoop else "S" if u < 0 else "s")
    for y in range(1, 8):
        for x in range(6, 26):
            far = ((x + .5 - 16) / 9) ** 2 + ((y - 4) / 3.4) ** 2
            if far < 1:
                t.put(x, y, "c" if far > 0.66 else "l" if (x + 1) % 5 else "b")
    return t.outlined("p")


def well():
    """64 x 64: a ring of stones under a little roof."""
    t = Pixels(64, 64)
    for y in range(30, 62):
        for x in range(64):
            u = (x + .5 - 32) / 21
            if abs(u) < 1:
                bow = 6 * math.sqrt(1 - u * u)
                if 38 - bow <= y <= 38 + bow:
                    far = ((x + .5 - 32) / 15.5) ** 2 + ((y - 38) / 4) ** 2
                    stone = "a" if y < 38 and u < 0.3 or x % 9 < 4 and u < 0 else "O" if x % 9 else "S"
                    t.put(x, y, "k" if far < 1 else stone)
                elif 38 < y <= 53 + bow:
                    r = int(y - bow - 38) // 5
                    v = int(y - bow - 38) % 5
                    k = (int((math.asin(u) + 3) * 13) + r * 5) % 9
                    stone = "P" if u > 0.5 else "O" if v < 3 and u < 0.1 else "S"
                    t.put(x, y, "m" if v == 0 or k == 0 else stone)
    for x in (13, 47):
        t.box(x, 16, 4, 26, "b")
        t.box(x, 16, 1, 26, "l")
        t.box(x + 3, 16, 1, 26, "p")
    t.box(13, 22, 38, 2, "b")
    t.box(13, 22, 38, 1, "l")
    t.box(31, 24, 1, 10, "c")
    t.type(28, 33, ["kSSSSk", "bllbbp", "SSSSSs", "bllbbp", " bbpp"])
    roof = Pixels(64, 24)
    shingles(roof, 0, 0, 64, 24, keep=lambda x, y: 2 <= y < 20 and 12 - y * 0.45 <= x <= 51 + y * 0.45)
    roof.box(12, 2, 40, 1, "R")
    for x in range(3, 61):
        roof.put(x, 20, "b")
        roof.put(x, 21, "k")
    t.lay(roof, 0, 0)
    return t.outlined()


def signpost():
    return Pixels(32, 48).type(3, 20, SIGNPOST)


def glimmer(frame=0):
    """A lamp's reflection in water."""
    t = Pixels(32, 64)
    for y in range(2, 52):
        wide = (5, 2, 7, 4, 1, 6, 3, 0)[(y // 2 + frame) % 8] * (1 - y / 64)
        shift = (0, 1, -1, 2, 0, -2, 1, 0)[(y // 2 + frame) % 8]
        if y % 2 and wide > 0.8:
            letter = "T" if y < 12 else "C" if y < 26 else "E" if y < 40 else "l"
            t.box(16 + shift - wide, y, wide * 2, 1, letter)
    return t


def smoke(frame=0):
    t = Pixels(48, 64)
    for n in range(6):
        y = 58 - n * 9 - frame * 3
        x = 10 + n * 3 + 3 * math.sin(n * 1.4)
        r = 3 + n * 0.9
        for q in range(48):
            for p in range(64):
                dx, dy = (q + .5 - x) / r, (p + .5 - y) / r / 0.8
                if dx * dx + dy * dy < 1 and (n < 3 or (q + p) % 2 == 0 or n == 3 and q % 2 == 0):
                    t.put(q, p, "O" if dx + dy < -0.5 and n < 4 else "S")
    return t
