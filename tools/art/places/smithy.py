"""Inside the smithy of Dripping."""

from drawing.shapes import area, ball, blob, box, limb, ring
from drawing.small import SmallThing
from picture import scatter
from places.inn import flames


def forge(frame=0):
    """96 x 96: a hood over coals, and a chain that Bellows pulls when he thinks."""
    it = SmallThing(96, 96)
    it.add(box(30, 0, 36, 22), "iron", flat=2)
    it.add(area((30, 20), (66, 20), (88, 48), (8, 48)), "iron", 0.08)
    it.add(box(6, 46, 84, 5), "brass", flat=2)
    it.add(box(8, 64, 80, 28), "iron", flat=2)
    for row in range(4):
        for x in range(8 + 6 * (row % 2), 88, 13):
            tone = 3 if scatter(x, row) > 0.4 else 2
            it.add(box(x, 65 + row * 7, min(12, 88 - x), 6), "iron", flat=tone, line=False)
    it.add(box(5, 60, 86, 5), "iron", flat=4)
    it.add(box(10, 51, 6, 10) | box(80, 51, 6, 10), "iron", flat=2)
    picture = it.picture()
    flames(picture, 62, ((34, 16, 9), (48, 25, 12), (62, 18, 9)), frame)
    for each in range(17):
        letter = "BECkTEB"[(each + frame) % 7]
        picture.box(16 + each * 4, 58 + each % 2, 4, 3, letter)
    return picture.box(74, 40, 1, 20, "a").type(72, 60, ("kOOk", "OkkO", "kOOk"))


def flue():
    """96 x 32: what goes on above the hood."""
    it = SmallThing(96, 32)
    return it.add(box(30, 0, 36, 32), "iron", flat=2).add(box(28, 8, 40, 4), "iron", flat=3).picture()


def anvil():
    it = SmallThing(32)
    it.add(box(9, 20, 14, 9), "wood", 0.05)
    it.add(area((8, 18), (12, 15), (20, 15), (24, 18), (24, 21), (8, 21)), "steel", -0.1)
    it.add(blob((1, 9, 1), (9, 7, 1), (27, 7, 1), (27, 13, 1), (20, 14), (12, 15), (7, 12)), "steel", 0.0)
    return it.type(10, 7, ["WWWWWWWWWWWW"]).picture().shadowed(17, 29, 12, 3, "s")


def bellows():
    """Lungs of leather, as high as a child."""
    it = SmallThing(64)
    it.add(limb([(50, 44), (62, 49)], [2.2, 1.2]), "brass")
    it.add(blob((4, 30, 1), (20, 16), (44, 20), (53, 40), (50, 47), (34, 52), (12, 50)), "leather", 0.12)
    for each in range(4):
        it.add(limb([(10 + each * 8, 26 - each), (16 + each * 8, 38), (18 + each * 9, 51)], [0.6, 0.6]), "leather",
               flat=1, line=False)
    it.add(limb([(2, 31), (22, 15), (46, 19)], [2, 2.2, 1.8]), "wood", 0.1)
    it.add(limb([(2, 31), (0, 24)], [1.6, 1.4]), "wood", 0.1)
    it.add(box(14, 50, 4, 9) | box(40, 50, 4, 9), "wood")
    return it.picture().shadowed(30, 57, 26, 4, "s")


def tools():
    """On the wall: tongs, hammers, a horseshoe for luck and one for a horse."""
    it = SmallThing(64, 32)
    it.add(box(2, 4, 60, 3), "wood", flat=3)
    it.add(limb([(8, 7), (8, 25)], [1, 1]), "wood").add(box(4, 7, 9, 5), "iron", 0.1)
    it.add(limb([(20, 7), (22, 16), (19, 27)], [0.8, 0.8]) | limb([(25, 7), (22, 16), (25, 27)], [0.8, 0.8]), "iron",
           0.1)
    it.add(ring(36, 14, 6, 3.6) - box(33, 17, 7, 6), "steel", 0.0)
    it.add(ring(36, 25, 5, 3) - box(34, 27, 5, 6), "iron", 0.0)
    it.add(limb([(48, 7), (48, 26)], [1.4, 0.8]), "steel", 0.05).add(limb([(56, 7), (56, 22)], [1, 1]), "wood")
    return it.add(box(52, 7, 9, 4), "steel", 0.1).picture()


def weapons():
    """A rack of what others have brought; each has a story, none is paid for."""
    it = SmallThing(64)
    for x, low in ((10, 50), (20, 52), (31, 50), (42, 52), (53, 50)):
        kind = x % 3
        if kind == 1:
            it.add(box(x - 1, 12, 2, low - 12), "wood", flat=3).add(area((x - 3, 14), (x, 4), (x + 3, 14)), "steel",
                    0.1)
        elif kind == 2:
            it.add(area((x - 2, low - 8), (x - 2, 12), (x, 6), (x + 2, 12), (x + 2, low - 8)), "steel", 0.05)
            it.add(box(x - 5, low - 9, 10, 2), "brass", 0.1).add(box(x - 1, low - 7, 3, 8), "leather", 0.2)
        else:
            it.add(box(x - 1, 10, 2, low - 10), "wood", flat=3).add(blob((x, 10), (x + 9, 5, 1), (x + 8, 14),
                    (x + 9, 21, 1), (x, 17)), "steel", 0.05)
    it.add(box(3, 36, 58, 4), "wood", flat=3).add(box(3, 36, 58, 1), "wood", flat=4, line=False)
    it.add(box(3, 50, 58, 5), "wood", flat=3).add(box(4, 30, 4, 30) | box(56, 30, 4, 30), "wood", 0.05)
    return it.picture().shadowed(33, 59, 28, 3, "s")


def bench():
    it = SmallThing(64)
    it.add(box(6, 34, 5, 24) | box(53, 34, 5, 24), "wood", 0.0)
    it.add(box(2, 26, 60, 9), "wood", flat=3).add(box(2, 26, 60, 2), "wood", flat=4, line=False).add(box(2, 33, 60, 2),
            "wood", flat=2, line=False)
    it.add(area((8, 27), (26, 19), (29, 22), (12, 30)), "steel", 0.1).add(box(36, 20, 8, 8), "iron", 0.1)
    it.add(ball(52, 24, 4, 4), "brass", 0.1)
    it.add(box(11, 46, 42, 3), "wood", flat=2)
    return it.picture().shadowed(33, 58, 27, 3, "s")


def coal():
    it = SmallThing(32)
    for x, y, r in ((8, 23, 5), (24, 23, 5), (16, 22, 7), (12, 16, 5), (20, 15, 5), (16, 11, 4)):
        it.add(ball(x, y, r, r * 0.85), "iron", -0.35)
    return it.type(13, 12, ["E"]).picture().shadowed(17, 27, 14, 3, "s")


def grindstone():
    it = SmallThing(32)
    it.add(limb([(8, 18), (4, 30)], [1.4, 1.4]) | limb([(24, 18), (28, 30)], [1.4, 1.4]), "wood")
    it.add(ball(16, 15, 11), "iron", 0.12).add(ball(16, 15, 4), "wood", 0.1)
    return it.add(limb([(16, 15), (25, 19)], [1, 1]), "iron", 0.2).picture().shadowed(17, 30, 13, 2, "s")


def quench():
    """A tub of water that has heard every curse there is."""
    it = SmallThing(32)
    it.add(blob((5, 10, 1), (27, 10, 1), (25, 26), (16, 29), (7, 26)), "wood", 0.05)
    it.add(ball(16, 10, 11, 4), "wood", flat=4).add(ball(16, 10, 9, 2.8), "water", flat=2)
    it.type(11, 9, ["ii", " iii"]).add(limb([(6, 17), (16, 20), (26, 17)], [0.9, 0.9]), "iron", flat=3, line=False)
    return it.picture().shadowed(17, 28, 13, 3, "s")


def bed():
    """Upstairs at the inn, or wherever somebody sleeps."""
    it = SmallThing(32, 64)
    it.add(box(3, 8, 26, 52), "wood", flat=2).add(box(2, 4, 28, 10), "wood", 0.1)
    it.add(box(5, 14, 22, 40), "linen", flat=3).add(blob((7, 15), (25, 15), (25, 24), (7, 24)), "linen", 0.1)
    it.add(box(4, 27, 24, 28), "red", flat=3).add(box(4, 27, 24, 4), "linen", flat=4)
    for x in (10, 16, 22):
        it.add(box(x, 33, 1, 21), "red", flat=2, line=False)
    return it.add(box(2, 53, 28, 7), "wood", 0.1).picture()


def cupboard():
    it = SmallThing(32, 64)
    it.add(box(2, 8, 28, 52), "wood", flat=3).add(box(1, 6, 30, 4), "wood", flat=4)
    it.add(box(5, 13, 10, 43) | box(17, 13, 10, 43), "wood", flat=2)
    it.type(13, 34, ["C", "E"]).type(18, 34, ["C", "E"])
    return it.add(box(2, 57, 28, 3), "wood", flat=1).picture()
