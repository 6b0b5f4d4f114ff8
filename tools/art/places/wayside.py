"""Small things along the road, and what steps throw up from the ground."""

import math
from functools import partial

from drawing.pixels import Pixels, in_rows
from drawing.shapes import area, ball, blob, box, limb
from drawing.small import SmallThing
from picture import scatter
from places.inn import candle, flames


def rock(kind=0):
    it = SmallThing(32)
    if kind:
        it.add(blob((4, 24), (8, 12), (16, 7), (25, 11), (29, 22), (24, 28), (9, 28)), "iron", 0.05)
        return it.type(11, 11, ["L G", "GG"]).picture().shadowed(17, 27, 15, 3, "f")
    it.add(blob((3, 24), (7, 18), (13, 18), (16, 25), (10, 28)), "iron", 0.05)
    it.add(blob((14, 25), (18, 14), (26, 15), (29, 24), (22, 28)), "iron", 0.0)
    return it.picture().shadowed(17, 27, 15, 3, "f")


def stump():
    it = SmallThing(32)
    it.add(blob((7, 14), (25, 14), (25, 24), (29, 28, 1), (18, 27), (3, 28, 1), (7, 23)), "leather", 0.08)
    it.add(ball(16, 13, 9.5, 4.2), "straw", flat=2).add(ball(16, 13, 6, 2.4), "straw", flat=3, line=False)
    return it.type(14, 12, ["lccl"]).type(23, 19, ["YY", "FY"]).picture().shadowed(17, 27, 14, 3, "f")


def log():
    it = SmallThing(64, 32)
    it.add(limb([(14, 19), (54, 17)], [8, 7]), "leather", 0.1)
    it.add(ball(12, 19, 6, 8), "straw", flat=2).add(ball(12, 19, 3.6, 5), "straw", flat=3, line=False)
    it.add(limb([(38, 12), (43, 4)], [2, 1.2]), "leather", 0.1)
    return it.type(24, 11, ["GMG GG", " GGMG"]).picture().shadowed(34, 26, 28, 3, "f")


def milestone():
    """One lamp, two lamps, three: that is how far it is."""
    it = SmallThing(32)
    it.add(blob((9, 29, 1), (9, 12), (16, 5), (23, 12), (23, 29, 1)), "iron", 0.1)
    it.type(15, 11, ["F", "C"]).type(12, 16, ["F  F", "C  C"])
    return it.picture().type(7, 27, ["G GM", "MGMM"]).shadowed(17, 28, 11, 3, "f")


def shrine(frame=0):
    """A candle for those who are still on their way. Whoever rests here is remembered."""
    it = SmallThing(32, 64)
    it.add(area((5, 62), (7, 26), (25, 26), (27, 62)), "iron", 0.05)
    it.add(area((2, 27), (16, 12), (30, 27)), "red", 0.05)
    it.add(blob((9, 48, 1), (9, 35), (16, 30), (23, 35), (23, 48, 1)), "dark", flat=1)
    it.add(box(7, 48, 18, 3), "iron", flat=4)
    picture = it.picture().lay(candle(8, frame), 8, 17).type(10, 44, ["ww", "WT"]).type(20, 45, ["T", "w"])
    return picture.type(5, 60, ["G G", "MGMG"]).type(22, 59, [" YG", "GMGM"]).shadowed(18, 60, 14, 3, "f")


def mushrooms():
    """They glow a little. Nobody here eats them twice."""
    it = SmallThing(32)
    for x, y, r in ((9, 20, 5), (19, 15, 6), (25, 23, 4)):
        it.add(box(x - 1, y, 3, 8), "linen", 0.0)
        it.add(blob((x - r, y + 1, 1), (x - r + 1, y - 3), (x, y - r), (x + r - 1, y - 3), (x + r, y + 1, 1)), "blue",
               0.25)
        it.type(x - 2, y - 3, ["o  i", " o"])
    return it.picture().shadowed(17, 28, 13, 3, "f")


def campfire(state, frame):
    """Burning, down to its embers, or ready to be lit."""
    it = SmallThing(32, 48)
    for x, y in ((4, 39), (9, 43), (16, 44), (23, 43), (27, 39)):
        it.add(ball(x, y, 3.4, 2.8), "iron", 0.05)
    it.add(limb([(7, 41), (24, 35)], [1.8, 1.8]), "wood", 0.0).add(limb([(25, 41), (8, 35)], [1.8, 1.8]), "wood", 0.0)
    picture = it.picture().shadowed(16, 42, 15, 4, "s")
    if state == "burning":
        flames(picture, 41, ((10, 11, 5), (16, 18, 7), (22, 12, 5)), frame)
        for each in range(4):
            x, y = 16 + int(9 * math.sin(each * 2.4 + frame)), 18 - (each * 5 + frame * 4) % 15
            picture.put(x, y, "CE"[each % 2])
    elif state == "embers":
        for each in range(9):
            picture.box(8 + each * 2, 38 + each % 3, 2, 2, "BEBNEC"[(each + frame * 2) % 6])
    return picture


def campfire_sheet():
    """Facing down it burns, left it glows, right and up it is out. It lies so high that nobody before it wears it
    like a hat, and burns so low that nobody behind it stands in the flames."""
    states = ("burning", "embers", "out", "out")
    return in_rows([campfire(state, frame) for state in states for frame in range(3)],
                   3).with_settings(pivot=[0.5, 0.0417])


# --- What steps throw up: four frames, one below the other, in three variants


def grass_step(time, variant):
    picture = Pixels(32, 32)
    for blade in range(7):
        angle = math.pi * (1.08 + 0.84 * (blade + 0.6 * scatter(blade, variant)) / 7)
        far = 4 + time * 3.2 * (0.7 + 0.5 * scatter(blade, variant, 2))
        x, y = 16 + far * math.cos(angle) * 1.3, 26 + far * math.sin(angle) * 0.8 + time * time * 0.9
        picture.type(x, y, (["L", "G", "M"], ["LG", "G"], ["GM"], ["M"])[time])
    return picture


def dust_step(time, variant):
    picture = Pixels(32, 32)
    for puff in range(3):
        x, y = 9 + puff * 7 + 2 * scatter(puff, variant), 26 - time * 1.6 - puff % 2
        r = (2.6, 3.4, 2.8, 1.5)[time]
        picture.fill(ball(x + (puff - 1) * time, y, r, r * 0.8), "l").fill(ball(x + (puff - 1) * time - 0.8, y - 0.8,
                r * 0.6, r * 0.5), "c")
    return picture


def water_step(time, variant):
    picture, wide = Pixels(32, 32), 4 + time * 3.4
    hoop = ball(16, 25, wide, wide * 0.42) - ball(16, 25, wide - 1.4, (wide - 1.4) * 0.42)
    picture.fill({place for place in hoop if scatter(place[0] // 2, variant, time) > 0.12 * time}, "oidd"[time])
    for drop in range(4):
        x = 16 + (drop - 1.5) * (3 + time * 2) + 2 * scatter(drop, variant)
        y = 21 - (4, 8, 7, 1)[time] * (0.7 + 0.5 * scatter(drop, variant, 1))
        if time < 3:
            picture.box(x, y, 1, 2, "Woi"[time])
    return picture


def wax_step(time, variant):
    """Warm tallow keeps the print for a moment."""
    picture, shape = Pixels(32, 32), ball(13, 25, 3, 2) | ball(19, 24, 3, 2)
    picture.fill(shape, "clcw"[time] if time < 3 else "c").fill({(x, y + 1) for x, y in shape} - shape, "TTwc"[time])
    if time < 2:
        picture.type(9 + variant, 20, ["T", "w"]).type(22 - variant, 19, ["F"])
    return picture


def steps(draw):
    return in_rows([draw(time, variant) for time in range(4) for variant in range(3)], 3)


DRAWINGS = {
    "people/Campfire": campfire_sheet,
    "people/GrassStep": partial(steps, grass_step),
    "people/DustStep": partial(steps, dust_step),
    "people/WaterStep": partial(steps, water_step),
    "people/WaxStep": partial(steps, wax_step),
}
