"""What lies around the game on wide and on tall screens: the place where the player is, seen from the side, its
lights, and a frame.

The game's pixels are as large as its own. Its middle lies behind the game; most screens show no more than the hundred
pixels to the left and to the right of that. The game tints the places, so they are drawn by day.
"""

import math
from functools import partial

from drawing.backdrop import tone
from drawing.pixels import Pixels
from picture import BAYER, noise, rough, scatter
from places import cellar, fairground, hilltown, inn, roofs, smithy, tower, tower_inside, village, wayside
from places.outdoors import barrel, bush, fir, lamp
from screens.windows import STUD

WIDE, HIGH = 1366, 1216
VIEW = (544, 416)
LEFT, TOP = (WIDE - VIEW[0]) // 2, (HIGH - VIEW[1]) // 2  # where the game begins
RIGHT, BOTTOM = LEFT + VIEW[0], TOP + VIEW[1]
GROUND = BOTTOM - 14  # where things stand
# The same further away: each letter's darker neighbour. Windows stay lit.
FAR = "aO OS Sn nm mk HP RH PH Bn NP YB cl lb bp ps sk en de ie od GM Mf fm"
HAZE = "kP sP mP pP nP fP NH BH bH eH MH SH PH lR OR cR dR YR HR RA"  # the same in the first light


def sky(low=GROUND, is_morning=False):
    s = Pixels(WIDE, HIGH)
    colours = "HHRRAATF" if is_morning else "kmmnneed"
    for y in range(low):
        for x in range(WIDE):
            drift = rough(x / 150, y / 34, 5, 3) - 0.5
            s.put(x, y, tone(colours, 0.10 + 0.74 * y / low + 0.34 * drift, x, y, 0.4))
    for star in range(0 if is_morning else 340):
        x, y = int(scatter(star, 1) * WIDE), int(scatter(star, 2) ** 1.3 * low * 0.8)
        s.put(x, y, "o" if scatter(star, 3) > 0.7 else "i" if y < low * 0.5 else "d")
    return s


def stand(s, thing, x, foot=GROUND):
    """With its left lower corner there."""
    return s.lay(thing, x, foot - thing.height)


def meadow(s):
    for y in range(GROUND - 6, HIGH):
        deep = y - GROUND
        for x in range(WIDE):
            if deep < 4 * (scatter(x // 2, 8) - 0.6):
                continue
            root = rough(x / 40, y / 9, 12, 3)
            letter = tone("GMMfff", deep / 26 + 0.5 * root - 0.2, x, y, 0.3) if deep < 20 + 14 * root else tone(
                "bppssskk", deep / 260 + 0.5 * root, x, y, 0.3)
            s.put(x, y, letter)
    return s


def wood():
    """Firs before firs. Who rests here has found the shrine."""
    s = sky()
    rows = ((GROUND - 130, 150, 24, FAR), (GROUND - 66, 196, 19, FAR), (GROUND + 2, 250, 13, None))
    for row, (foot, tall, count, swap) in enumerate(rows):
        kinds = [fir(seed, int(tall * 0.52), tall + 22 * seed, tall // 18) for seed in range(3)]
        if swap:
            kinds = [kind.recoloured(swap) for kind in kinds]
        if row == 0:
            kinds = [kind.recoloured("fm Mn Gn") for kind in kinds]
        for each in range(count):
            x = (each + 0.6 * scatter(each, row)) * WIDE / count - tall * 0.3
            stand(s, kinds[(each + row) % 3], x, foot + int(10 * scatter(each, row, 2)))
    meadow(s)
    for x, thing in ((LEFT - 92, wayside.milestone()), (RIGHT + 56, wayside.mushrooms()), (LEFT - 176, bush()),
                     (RIGHT + 118, wayside.log()), (LEFT - 250, wayside.rock()), (RIGHT + 226, bush(2))):
        stand(s, thing, x, GROUND + 6)
    return s


def paved(s):
    for y in range(GROUND - 2, HIGH):
        for x in range(WIDE):
            row = (y - GROUND) // 7
            stone = (x + 6 * (row % 2)) // 13
            joint = (x + 6 * (row % 2)) % 13 == 0 or (y - GROUND) % 7 == 0
            s.put(x, y, "m" if joint else tone("OSSnnmmk", (y - GROUND) / 300 + 0.3 * scatter(stone, row, 4), x, y, 0.1))
    return s


def street():
    """The houses of Dripping climb the hill on both sides."""
    s = sky()
    red = village.house(4, 1, ((0, 0), (0, 1), (3, 1)), colors=village.RED, smoke=2)
    inns, forge = village.inn(), village.smithy()
    rows = (
        (GROUND - 236, 2, ((20, inns), (236, red), (LEFT - 96, forge), (RIGHT - 70, red), (1068, inns), (1270, red))),
        (GROUND - 122, 1, ((-60, red), (86, inns), (LEFT - 132, red), (RIGHT + 4, inns), (1160, red), (1292, forge))),
        (GROUND, 0, ((-40, forge), (166, red), (LEFT - 110, inns), (RIGHT - 74, forge), (1086, red), (1228, inns))),
    )
    for foot, steps, houses in rows:
        for x, house in houses:
            for _ in range(steps):
                house = house.recoloured(FAR)
            stand(s, house, x, foot)
        for x in range(-40, WIDE, 104) if steps else ():
            tree = fir(x % 5, 60, 110, 5)
            stand(s, tree.recoloured(FAR) if steps == 2 else tree, x + 30 * scatter(x, steps), foot + 6)
    return paved(s)


def lanes(is_morning=False):
    """The hill town: houses lean over what is sold before them."""
    s = sky(is_morning=is_morning)
    for row, (foot, shift) in enumerate(((GROUND - 268, 40), (GROUND - 196, -56), (GROUND - 122, 10), (GROUND - 44, -90))):
        for each in range(-1, 8):
            houses = hilltown.far_houses((each + foot) % 2)
            for _ in range(3 - row // 2 if is_morning else 0):
                houses = houses.recoloured(HAZE)
            stand(s, houses, shift + each * 188, foot)
    names = ("WineHouse", "BlueHouse", "MossyHouse", "WideHouse")
    for side, x in ((1, LEFT - 104), (2, LEFT - 206), (3, LEFT - 336), (0, LEFT - 438), (1, RIGHT + 4), (0, RIGHT + 104),
                    (2, RIGHT + 206), (3, RIGHT + 308)):
        stand(s, hilltown.house(names[side]), x, GROUND)
    paved(s)
    for x, thing in ((LEFT - 98, fairground.stall()), (RIGHT + 2, fairground.stall("nedo", 1)), (LEFT - 230, fairground.brazier()),
                     (RIGHT + 130, fairground.straw()), (RIGHT + 180, fairground.stall("fMGw", 2))):
        stand(s, thing, x, GROUND + 12)
    return s


def stairwell():
    """The tower: red wax comes down its walls, past those who hoped that it was only a candle."""
    s = Pixels(WIDE, HIGH)
    for x in range(WIDE):
        low = TOP - 40 + 430 * noise(x / 40, 0, 41) ** 2 + 80 * (noise(x / 10, 4, 17) - 0.5)
        for y in range(HIGH):
            if y < low:
                ridge = rough(x / 7, y / 260, 9, 2) + 0.25 * (low - y < 7)
                s.put(x, y, tone("kNNBBBY", ridge * 1.1 - 0.1, x, y, 0.15))
            elif y < GROUND:
                s.put(x, y, "k" if y < low + 4 else cellar.masonry(x, y, 5))
            else:
                s.put(x, y, "k" if (y - GROUND) % 24 == 0 else "m")
    for x in range(-30, WIDE, 104):
        stand(s, tower.root(), x + int(40 * scatter(x, 1)), GROUND + 6)
        stand(s, tower_inside.dead(x // 104 % 2), x + 50, GROUND + 10)
    return s


def town():
    """The hill town, seen by somebody who stands where only chimneys do."""
    s = sky()
    stand(s, roofs.far_tower(), LEFT - 96, GROUND - 170)
    names = ("WineHouse", "WideHouse", "MossyHouse", "BlueHouse")
    for row, (foot, steps) in enumerate(((GROUND - 150, 2), (GROUND - 62, 1), (GROUND + 40, 0))):
        for number, x in enumerate(range(-70 + 41 * row, WIDE, 112)):
            house = hilltown.house(names[(number * 3 + row) % 4])
            for _ in range(steps):
                house = house.recoloured(FAR)
            stand(s, house, x, foot + int(22 * scatter(number, row)))
    for y in range(GROUND - 2, HIGH):
        for x in range(WIDE):
            row = (y - GROUND) // 9
            edge = (y - GROUND) % 9 == 0 or (x + 7 * (row % 2)) % 14 == 0
            shingle = scatter((x + 7 * (row % 2)) // 14, row, 6)
            s.put(x, y, "k" if edge else tone("YNNBssk", (y - GROUND) / 200 + 0.3 * shingle, x, y, 0.1))
    return s


def room():
    """A warm wall: what has been drunk, what has been hung up, and a fire."""
    s = Pixels(WIDE, HIGH, "k")
    floor_at, beam_at = GROUND - 8, TOP + 2
    for x in range(0, WIDE, 32):
        is_post = x // 32 % 5 == 2
        for y in range(floor_at, HIGH, 32):
            s.lay(inn.floor((x // 32 * 3 + y // 32) % 4), x, y)
        for y in range(beam_at, floor_at - 32, 32):
            s.lay(inn.wall(2 if y > beam_at else 0, is_post).recoloured("aS Om"), x, y)
        s.lay(inn.wall(1, is_post).recoloured("aS Om"), x, floor_at - 32)
    for y in range(beam_at):  # boards over the beams
        for x in range(WIDE):
            s.put(x, y, "k" if y % 12 == 0 else tone("kkssppb", 0.5 * y / beam_at + 0.4 * rough(x / 30, y / 3, 2, 2), x, y, 0.2))
    for side, x in ((0, LEFT - 98), (1, RIGHT + 2), (2, LEFT - 226), (3, RIGHT + 130), (4, LEFT - 354), (5, RIGHT + 258)):
        stand(s, inn.window(), x + 32, TOP + 176)
        for column in range(3):
            s.lay(inn.shelf(side + column), x + column * 32, TOP + 206)
        if side % 2:
            stand(s, inn.hearth(), x, floor_at + 4)
        else:
            s.lay(inn.hooks(), x + 6, TOP + 262)
            stand(s, smithy.cupboard(), x + 60, floor_at + 6)
            stand(s, barrel(), x + 8, floor_at + 10)
    return s


def vaults():
    """Stone on stone, candles hung up to cool, and the dark behind an arch."""
    s = Pixels(WIDE, HIGH)
    for y in range(HIGH):
        for x in range(WIDE):
            s.put(x, y, cellar.masonry(x, y) if y < GROUND else "k" if (y - GROUND) % 24 == 0 or (x + 17 * ((y - GROUND) // 24)) % 41 == 0 else "m")
    for run in range(46):  # wax has found its way down
        x, y = int(scatter(run, 1) * WIDE), int(scatter(run, 2) * GROUND * 0.9)
        for step in range(int(16 + 70 * scatter(run, 3) ** 2)):
            s.box(x, y + step, 3, 1, "w").put(x, y + step, "T")
            s.put(x + 2, y + step, "l")
        s.type(x - 1, y + step, [".TWw.", "TWwwl", ".wwl."])
    for side, x in ((0, LEFT - 98), (1, RIGHT + 2), (2, LEFT - 232), (3, RIGHT + 136), (4, LEFT - 366), (5, RIGHT + 270)):
        stand(s, cellar.vault(), x, GROUND + 2)
        if side % 2:
            stand(s, cellar.casks(), x + 2, GROUND + 4)
        else:
            stand(s, cellar.tub(), x + 18, GROUND + 6)
        s.lay(cellar.rack(side), x, TOP + 150)
        s.lay(cellar.web() if side % 2 else cellar.web().mirrored(), x + 30 * (side % 2 == 0), TOP + 6)
    return s


# --- Lights

def shine(s, x, y, radius, strength):
    """Light that lies over the place, in few steps and a pattern between them."""
    for py in range(int(y - radius), int(y + radius)):
        for px in range(int(x - radius), int(x + radius)):
            far = math.hypot(px - x, py - y) / radius
            alpha = int(strength * max(1 - far, 0) ** 1.6 * 16 + BAYER[py % 4][px % 4] / 16)
            if alpha > 0 and (px, py) not in s.spots:
                s.put(px, py, "E", min(alpha, 15))
    return s


def near_game(s):
    """Lights stand right beside the game: nothing else needs a place in their picture."""
    wide, high = VIEW[0] + 276, VIEW[1] + 64
    return s.cut((WIDE - wide) // 2, (HIGH - high) // 2, wide, high)


def lamps(is_lit):
    """One on each side, as near to the game as its frame lets them stand."""
    s = Pixels(WIDE, HIGH)
    for x in (LEFT - 62, RIGHT + 30):
        stand(s, lamp(is_lit), x, GROUND + 4)
        if is_lit:
            shine(s, x + 16, GROUND - 48, 74, 0.5)
    return near_game(s)


def candles():
    """What burns on the walls of a room."""
    s = Pixels(WIDE, HIGH)
    for x in (LEFT - 66, RIGHT + 34):
        s.lay(inn.sconce(), x, TOP + 92)
        shine(s, x + 16, TOP + 102, 70, 0.4)
    return near_game(shine(s, RIGHT + 50, GROUND - 34, 84, 0.4))


def stubs():
    """Somebody has left a light where the wall has room for one."""
    s = Pixels(WIDE, HIGH)
    for x in (LEFT - 66, RIGHT + 34):
        s.lay(cellar.stubs(), x, TOP + 246)
        shine(s, x + 16, TOP + 246, 78, 0.5)
    return near_game(s)


def lanterns():
    """Strings of them, from roof to roof."""
    s = Pixels(WIDE, HIGH)
    string = hilltown.garland("ShortString").cut(18, 0, 124, 64)  # without its poles
    for x, y in ((LEFT - 124, TOP + 34), (LEFT - 136, TOP + 150), (RIGHT, TOP + 52), (RIGHT + 12, TOP + 164)):
        s.lay(string, x, y)
        for number in range(5):
            shine(s, x + 14 + number * 23, y + 22, 30, 0.3)
    for x in (LEFT - 50, RIGHT + 50):
        shine(s, x, GROUND - 50, 70, 0.4)
    return near_game(s)


def frame():
    """The line of the game's windows, once more around everything."""
    picture = Pixels(VIEW[0] + 138, VIEW[1] + 138)
    left, top, wide, tall = 63, 63, VIEW[0] + 12, VIEW[1] + 12
    for depth, near, far in ((0, "k", "k"), (1, "w", "b"), (2, "c", "l"), (3, "b", "p"), (4, "k", "k"), (5, "k", "k")):
        x, y, w, h = left + depth, top + depth, wide - 2 * depth, tall - 2 * depth
        picture.box(x, y, w, 1, near).box(x, y, 1, h, near).box(x, y + h - 1, w, 1, far).box(x + w - 1, y, 1, h, far)
    for x in (left - 1, left + wide - 7):
        for y in (top - 1, top + tall - 7):
            picture.type(x, y, STUD)
    return picture


DRAWINGS = {
    "letterbox/Wood": wood,
    "letterbox/Street": street,
    "letterbox/Roofs": town,
    "letterbox/Lanes": lanes,
    "letterbox/Morning": partial(lanes, True),
    "letterbox/Stairwell": stairwell,
    "letterbox/Room": room,
    "letterbox/Vaults": vaults,
    "letterbox/Lamps": partial(lamps, True),
    "letterbox/LampsOut": partial(lamps, False),
    "letterbox/Lanterns": lanterns,
    "letterbox/Candles": candles,
    "letterbox/Stubs": stubs,
    "letterbox/Frame": frame,
}
