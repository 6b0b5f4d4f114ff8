"""The roofs of the hill town, as those see them who have a reason not to use the street."""

import math
from functools import partial

from drawing.pixels import SOLID, Pixels
from drawing.shapes import area, ball, blob, box, limb
from drawing.small import SmallThing
from picture import scatter
from places import houses
from places.cellar import masonry, tube
from places.hilltown import BLUE, HEATHER, MOSSY, WINE, far_house

COLORS = {"Wine": WINE, "Blue": BLUE, "Mossy": MOSSY, "Heather": HEATHER, "Sooty": "mPSk"}
DEEP = "aS OS SP wl cb lb bp ps Pm mk HP RP AP BN YN NP Mf Gf fm ed dn on in"  # a street lower, half in the dark
DEEPER = "Sm Pk lb bp ps sk Fc Tl Cl El ed dn fk"  # from there on
DEEPEST = "mk ps sk"
SUNDAY = "Sm Pm mk bb ps sk lc cC wT aS OP FF TT CC ET Nm BN HP Mf fm en dn on io"  # the same with all windows lit
LANTERN = ("..E..", ".ECE.", "ECFCE", ".ECE.", "..E..")
FAR_BELOW = "Sm Pm mk bs ps sk lp cb wb aS OP Fc Tl Cl El Nm BN HP Mf fm en dn on io"


def slopes(color):
    """Nine tiles: ridge, slope and eave, each at the left, in the middle and at the right."""
    return [houses.roof(row, side, COLORS[color]) for row in range(3) for side in (-1, 0, 1)]


def storey(wall):
    """Left, middle and right, a lit window and a dark one."""
    windows = [wall(0).lay(houses.window(is_lit).cut(0, 4, 32, 28)) for is_lit in (True, False)]
    return [wall(side) for side in (-1, 0, 1)] + windows


def lower_wall(side):
    """It goes on from the storey above, where the one under the eave lies in its shadow."""
    t = houses.wall(0, side)
    return t.lay(t.cut(0, 12, 32, 9))


def fronts():
    """What is below an eave; then the same a floor lower."""
    return storey(partial(houses.wall, 0)) + [tile.recoloured(DEEP) for tile in storey(lower_wall)]


def depths():
    """A floor lower still; then left, middle and right of what one can just make out."""
    dark = [tile.recoloured(DEEP).recoloured(DEEPER) for tile in storey(lower_wall)]
    return dark + [into_the_dark(tile.recoloured(DEEPEST)) for tile in dark[:3]]


def into_the_dark(picture):
    """It is there above, and gone below."""
    result = Pixels(picture.width, picture.height)
    for (x, y), letter in picture.spots.items():
        alpha = SOLID - 3 * int(6 * (y + 5 * scatter(x // 4, y // 4)) / picture.height)
        if alpha > 0:
            result.put(x, y, letter, alpha)
    return result


def rope(part):
    """A rope that somebody has stretched for laundry, or for you: its left end, its middle, its right end."""
    t = Pixels(32, 32)
    for x in range(32):
        t.box(x, 18, 1, 4, "k").box(x, 19, 1, 2, "c" if (x // 2) % 2 else "l").put(x, 19, "w" if (x // 2) % 2 else "c")
    if part:
        x = 2 if part < 0 else 24
        t.box(x, 8, 6, 18, "k").box(x + 1, 9, 4, 16, "S").box(x + 1, 9, 1, 16, "O")
        t.type(x - 1, 16, ["kkkkkkkk", "kclclclk", "klclclck", "kclclclk", "kkkkkkkk"])
    return t


def plank():
    """A board from roof to roof. It gives a little."""
    t = Pixels(32, 32)
    for y in range(9, 24):
        for x in range(32):
            v = (y - 9) % 5
            t.put(x, y, "p" if v == 4 else "c" if v == 0 and scatter(x // 6, y) > 0.5 else "l" if scatter(x // 9, y // 5, 2) > 0.3 else "b")
    return t.box(0, 24, 32, 2, "s").box(0, 26, 32, 1, "k").box(0, 8, 32, 1, "k").type(4, 11, ["k"]).type(26, 21, ["k"])


def ladder():
    """32 x 128, leaning."""
    t = Pixels(32, 128)
    for x in (7, 21):
        t.box(x, 2, 4, 122, "k").box(x, 2, 3, 121, "b").box(x, 2, 1, 121, "c")
    for y in range(10, 120, 11):
        t.box(9, y, 14, 4, "k").box(9, y, 14, 3, "l").box(9, y, 14, 1, "w")
    return t


def drainpipe():
    """32 x 128, from the gutter to the next roof. It holds, and complains."""
    t = Pixels(32, 128)
    t.type(8, 0, ["kkkkkkkkkkkkkkkk", "kaOOOOSSSSSSSmmk", ".kOOOSSSSSSSmmk.", "..kOOSSSSSSmmk..", "...kOSSSSSSmk..."])
    tube(t, [(15.5, 4), (15.5, 50), (17.5, 66), (15, 82), (15.5, 117), (18, 122), (24, 123)], 3.4, 3.4, "mSSOa")
    for y in (22, 54, 96):  # what holds it
        t.type(9, y, ["kkkkkkkkkkkkk", "klccllllbbbsk", "kbbbbbbbssssk", "kkkkkkkkkkkkk"])
    return t.type(23, 118, [".kkk.", "kaOOk", "kOSkk", "kOkkk", "kOkkk", "kOkkk", "kOSkk", "kSSSk", ".kkk."])


def chimney(frame=0):
    """32 x 64: somebody below is making soup."""
    t = Pixels(32, 64)
    for puff in range(4):
        x, y = 16 + puff * 2 + (frame + puff) % 3, 18 - puff * 5 - frame
        t.fill(ball(x, y, 3.4 + puff * 0.8, 2.6 + puff * 0.5), "S" if puff < 2 else "P")
    return t.lay(houses.chimney(), 0, 16)


def skylight():
    """64 x 64: it can be opened from outside, which was an oversight."""
    t = Pixels(64, 64)
    t.fill(area((10, 12), (54, 12), (60, 54), (4, 54)), "k").fill(area((12, 14), (52, 14), (57, 52), (7, 52)), "b")
    t.fill(area((15, 17), (49, 17), (53, 48), (11, 48)), "E").fill(area((17, 20), (47, 20), (50, 46), (14, 46)), "C")
    t.fill(ball(32, 34, 12, 8), "T").fill(ball(32, 35, 6, 4), "F")
    t.fill(area((31, 17), (33, 17), (33, 48), (31, 48)), "b").fill(area((12, 31), (52, 31), (52, 33), (12, 33)), "b")
    t.type(36, 18, ["......k.k", "k....kkkk", ".k.kkkkkk", "..kkkk.k.", ".k.kkkkk.", "k....k..k"])  # somebody small looks up
    return t.box(7, 52, 50, 2, "l").box(7, 54, 50, 1, "p")


def weathercock(frame=0):
    """It points at the tower, whatever the wind does."""
    t = Pixels(32, 64)
    t.box(15, 22, 3, 40, "k").box(15, 22, 1, 40, "S")
    t.type(5, 34, ["k.....kkk.....k.k....", "kkkkkkkkkkkkkkkkkk...", "k.....kkk.....k.k...."])
    rooster = ("......kk.......", ".....kBBk......", "....kCCCkk....k", "...kECCCCk..kCk", "....kCFCCk.kCEk",
               "....kCCCCCkCCEk", ".....kCCCCCCEk.", ".....kCCCCCEk..", "......kCCEEk...", ".......kEEk....", "........k......")
    return t.type(8 + frame % 2, 10, rooster)


def nest():
    """What the crows of this town find worth keeping."""
    it = SmallThing(32)
    it.add(blob((4, 20), (16, 14), (28, 20), (24, 27), (8, 27)), "leather", 0.0)
    it.add(ball(16, 19, 8, 3.4), "dark", flat=1)
    it.type(10, 17, ["oi.CF", ".d..C"]).type(18, 18, ["WW", "Ww"])
    return it.picture().type(3, 22, ["b...l", ".lb.b"]).type(22, 20, ["l.b", ".b.l"])


def loose_slates():
    """32 x 32: a few have gone already, and the next ones only wait for somebody to step on them."""
    t = Pixels(32, 32)
    for row, (left, right) in enumerate(((12, 24), (7, 28), (7, 26), (10, 22))):
        t.box(left, 2 + row * 5, right - left, 5, "k")
    for y in (8, 16):  # what they lay on
        t.box(8, y, 17, 2, "b").box(8, y, 17, 1, "l")
    shade, middle, light, _ = HEATHER
    for x, y, lean in ((9, 10, 1), (18, 5, -1), (20, 14, 1), (13, 17, -1)):
        t.fill(area((x, y), (x + 6, y + lean), (x + 6 - lean, y + 6 + lean), (x - lean, y + 6)), shade)
        t.fill(area((x, y), (x + 6, y + lean), (x + 5 - lean, y + 5 + lean), (x - lean, y + 5)), middle)
        t.box(x + 1, y + (lean > 0), 4, 1, light)
    return t


def far_tower(tall=224):
    """96 wide: where the road ends. Something on it drips."""
    t = Pixels(96, tall)

    def rule(x, y):
        half = 22 + max(0, y - 70) * 0.06 if y > 58 else 29 if y > 44 else 24 if y > 18 else (y - 2) * 1.5
        u = (x + 0.5 - 48) / max(half, 0.1)
        if abs(u) >= 1 or y < 2:
            return None
        if y < 18:
            return "m" if u < 0 else "k"
        if 20 < y < 44:  # the lamp room
            return "k" if abs(u) > 0.86 or abs(u * 24) % 9 < 1.4 else "N" if y > 34 else "s"
        stone = masonry(x, y, 9)
        return "k" if u > 0.5 or stone == "m" else "m" if u > -0.4 or stone == "P" else "P"

    t.each(rule)
    for x, y, long in ((34, 44, 40), (42, 44, 74), (55, 44, 52), (61, 46, 24)):
        tube(t, [(x, y), (x + 1, y + long / 2), (x, y + long)], 2.6, 1.6, "NNBB", None)
    return t


def streets(are_lit=False):
    """What lies under the roofs: more roofs, more windows, and lanterns that look like crumbs. Lit, as on a Sunday."""
    t = Pixels(576, 416, "k")
    for row in range(-1, 6):  # rows and houses go on where the picture begins again
        for each in range(8):
            house = far_house(int(6 * scatter(row % 5, each)), are_lit).recoloured(SUNDAY if are_lit else FAR_BELOW)
            x = (row % 5 * 77 + each * 72 + 14 * scatter(each, row % 5, 1)) % 576
            for copy in (x, x - 576):
                t.lay(house, copy, 102 + round(row * 83.2) - house.height + 12 * (each % 2))
    for each in range(90):
        x, y = int(576 * scatter(each, 4)), int(416 * scatter(each, 5))
        if are_lit and 12 < x < 564 and 12 < y < 404:
            halo = [(dx, dy) for dy in range(-9, 10) for dx in range(-12, 13) if scatter(x + dx, y + dy) > 0.35 + math.hypot(dx / 12, dy / 9)]
            for dx, dy in halo:
                t.put(x + dx, y + dy, {"k": "s", "m": "p", "s": "p"}.get(t.get(x + dx, y + dy), t.get(x + dx, y + dy)))
            t.type(x - 2, y - 2, LANTERN)
        else:
            t.put(x, y, "CBdE"[each % 4])
    return t


DRAWINGS = {"parallaxes/Streets": streets, "parallaxes/StreetsLit": partial(streets, True)}
