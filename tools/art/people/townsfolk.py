"""Those who live along the road, and who passes through."""

from functools import partial

from drawing.body import Person, sheet
from drawing.solids import ball, below, carve, cloth, front, keep, limb, melt, slit

OLD_EYE, CAT_EYE = ("s",), ("T",)
MUG = ("FWWF.", "lTTlb", "bllb.", "bllb.", "kbbk.")


def apron(it, material, low=0.44, wide=5.2):
    rings = ((it.hip + 3.4, 5.2 * it.wide, 5.0 * it.wide, it.x), (it.hip * low, 8.6 * it.wide, 7.9 * it.wide,
            it.x + it.lag * 0.6))
    it.view.add(material, keep(cloth(rings), slit(it.hip + 4, 0, 3.2, wide, it.x)), "apron")


def baker(view, step, dress="green", shawl="violet", hair="rust"):
    """Copper braid; a basket that is still warm."""
    it = Person(view, step, tall=0.96, wide=0.9)
    x, y, z = it.head
    it.legs(stride=4.4, skirt=True)
    it.torso(dress, 0.32, 8.4, 7, 0.09, knee=2.0)
    apron(it, "linen")
    view.add(shawl, cloth(((it.shoulder + 1.0, 4.0, 3.8, it.x), (it.shoulder - 0.8, 6.6, 5.2, it.x),
                              (it.shoulder - 4.6, 7.2, 5.8, it.x))), "shawl")
    it.arm(-1, dress)
    hand = (7.4 + it.x, 17 + it.drop, 4.5)
    it.arm(1, dress, hand)
    bx, by, bz = hand[0] + 0.6, hand[1] - 4.5 + abs(step) * 0.5, hand[2] + 1.2
    view.add("straw", cloth(((by + 2.4, 4.4, 3.6, bx, bz), (by - 2.6, 3.2, 2.6, bx, bz))), "basket")
    view.add("crust", ball(bx, by + 2.4, bz, 3.6, 2.0, 2.8), "bread")
    it.face()
    it.hair(hair, 1.6, -2.4, 1.0, 1.0, 0.4)
    end = (x - step * 1.6, y - 11.5, z - 6.6)
    view.add(hair, limb((x, y - 1, z - 5.4), end, 2.4, 1.6), "braid")
    view.add(shawl, ball(*end, 1.7, 1.2, 1.7), "ribbon")


def innkeeper(view, step):
    """As wide as her counter; a mug in one hand, a cloth over the shoulder."""
    it = Person(view, step, tall=0.98, wide=1.26, size=6.0)
    x, y, z = it.head
    it.legs(stride=4.2, skirt=True)
    it.torso("red", 0.30, 7.6, 7, 0.08, knee=2.0)
    apron(it, "white", 0.40, 6.6)
    it.arm(-1, "linen", thick=2.9, bare="skin")
    hand = (10.2 + it.x, it.hip + 5.4, 5.4)
    it.arm(1, "linen", hand, thick=2.9, bare="skin")
    view.add("blanket", limb((it.x - 5.4, it.shoulder + 1.4, -4.4), (it.x - 6.2, it.shoulder - 5.6, 5.4), 2.0), "towel")
    it.face(nose=1.3)
    it.hair("brown", 2.4, -1.6, 1.0, 1.2, 0.3)
    view.add("brown", ball(x, y + 6.6, z - 2.2, 3.4, 3.0, 3.4), "bun")
    view.type(MUG, hand[0] + 1, hand[1] + 0.6, hand[2] + 2)


def old_woman(view, step):
    """Bent, under a shawl; her stick knows the way."""
    it = Person(view, step, tall=0.80, wide=0.96, stoop=4.0, size=5.6)
    x, y, z = it.head
    it.legs(stride=3.4, skirt=True)
    it.torso("dark", 0.30, 8.0, 7, 0.08, knee=1.4)
    hand = (8.2 + it.x, it.hip + 3.4, 8.4)
    it.arm(-1, "violet")
    it.arm(1, "violet", hand)
    view.add("wood", limb((hand[0], 0.5, hand[2] + 1), (hand[0], hand[1] + 2, hand[2] + 1), 0.72), "pole")
    view.add("violet", cloth(((it.shoulder + 2, 4.4, 4.4, it.x, 1.4), (it.shoulder - 2, 7.6, 6.4, it.x, 1),
                              (it.shoulder - 7, 8.4, 7.2, it.x)), 6, 0.1), "shawl")
    it.face(eye=OLD_EYE, nose=1.7)
    it.hair("white", 2.6, -1.8, 0.5)
    view.add("violet", carve(ball(x, y + 0.6, z - 1.2, 7.2, 7.2, 6.8), front(y, z + 0.6 + it.open, 0.25)), "shawl")


def farmer(view, step):
    """A hat like a hayrick. His fork has lost a tine, so he waits at the smithy."""
    it = Person(view, step, tall=1.02, wide=1.05)
    x, y, z = it.head
    it.legs("blue", stride=5.0)
    it.torso("linen", 0.72, 5.9)
    rings = ((it.shoulder - 3.4, 6.2, 5.4, it.x), (it.hip * 0.70, 6.4, 5.8, it.x + it.lag * 0.4))
    view.add("blue", keep(cloth(rings), slit(it.shoulder, 0, 4.6, 7.0, it.x)), "bib")
    hand = (9.6 + it.x, it.hip + 6.4, 5.6)
    it.arm(-1, "linen", bare="skin")
    it.arm(1, "linen", hand, bare="skin")
    view.add("wood", limb((hand[0], 1.0, hand[2] + 1), (hand[0], 33 + it.drop, hand[2] + 1), 0.72), "pole")
    for side in (-1, 1):
        view.add("steel", limb((hand[0], 33 + it.drop, hand[2] + 1),
                               (hand[0] + side * 2.4, 39 - (side > 0) * 3 + it.drop, hand[2] + 1), 0.72), "pole")
    it.face(nose=1.4)
    it.hair("straw", 0.8, -1.0, 0.7)
    view.add("straw", cloth(((y + 5.2, 7.8, 7.4, x, z), (y + 4.0, 9.8, 8.6, x, z)), 5, 0.05), "brim")
    view.add("straw", cloth(((y + 10.2, 3.4, 3.4, x, z - 0.6), (y + 4.6, 5.4, 5.4, x, z))), "hat")
    view.add("red", cloth(((y + 6.8, 5.3, 5.3, x, z), (y + 5.2, 5.8, 5.8, x, z))), "band")


def gatekeeper(view, step):
    """A helmet like a soup bowl, a red tabard, a halberd to lean on."""
    it = Person(view, step, tall=1.06, wide=1.08, size=5.5)
    x, y, z = it.head
    it.legs("steel", stride=5.0, thick=2.6)
    it.torso("steel", 0.62, 6.2, belt="leather")
    rings = ((it.shoulder + 0.8, 5.6, 4.8, it.x), (it.hip * 0.5, 7.0, 6.0, it.x + it.lag * 0.5))
    view.add("red", keep(cloth(rings), slit(it.shoulder + 2, 0, 3.6, 4.6, it.x)), "tabard")
    hand = (-9.6 + it.x, it.hip + 6.6, 5.2)
    it.arm(1, "steel", bare="leather")
    it.arm(-1, "steel", hand, bare="leather")
    top = 37 + it.drop
    view.add("wood", limb((hand[0], 0.5, hand[2] + 1), (hand[0], top + 3, hand[2] + 1), 0.72), "pole")
    view.add("steel", limb((hand[0], top + 3, hand[2] + 1), (hand[0], top + 6.5, hand[2] + 1), 0.9, 0.6), "pole")
    view.add("steel", melt(ball(hand[0] + 2.0, top - 0.4, hand[2] + 1, 2.4, 3.0, 1.0),
                           ball(hand[0] - 1.2, top, hand[2] + 1, 1.4, 1.0, 0.9)), "blade 1")
    it.face(nose=1.3)
    it.hair("brown", 0.6, -1.4, 0.7)
    view.add("brown", ball(x, y - 3.2, z + 4.4, 3.4, 1.2, 1.6), "moustache")
    view.add("steel", cloth(((y + 5.0, 6.2, 6.0, x, z), (y + 3.9, 7.8, 7.2, x, z))), "brim")
    view.add("steel", ball(x, y + 4.8, z - 0.4, 5.8, 4.6, 5.6), "helmet")


def knight(view, step):
    """Everything of him shines but the dent that he has come about."""
    it = Person(view, step, tall=1.06, wide=1.12, size=5.6)
    x, y, z = it.head
    it.legs("steel", "steel", stride=5.0, thick=2.7)
    it.torso("silver", 0.62, 6.2, belt="brass")
    for side in (-1, 1):
        it.arm(side, "silver", skin="steel", thick=2.6)
        view.add("silver", ball(it.x + side * 6.8, it.shoulder - 1.6, 0, 3.4, 3.0, 3.6), f"plate {side}")
    view.add("dark", ball(it.x - 2.0, it.shoulder - 6.0, 5.2, 2.0, 1.6, 1.4), "dent")
    if view.facing != "down":
        rings = ((it.shoulder, 5.6, 4.4, it.x, -1.6), (it.hip * 0.36, 7.8, 5.6, it.x + it.lag, -2.8))
        view.add("blue", carve(cloth(rings, 5, 0.1), front(0, -2.4)), "cape")
    it.face()
    view.add("silver", carve(ball(x, y + 0.4, z - 0.2, 6.8, 7.0, 6.6), front(y, z + 2.0 + it.open, 0.12)), "helmet")
    view.add("brass", carve(ball(x, y + 2.6, z, 7.0, 1.0, 6.9), front(y, z + 2.0 + it.open, 0.0)), "helmet")
    view.trail("red", "plume", (x, y + 7.0, z + 1, 1.8), (x, y + 9.4, z - 2.6, 2.6),
               (x + it.lag, y + 6.6, z - 7.0, 2.2), (x + it.lag * 2, y + 1.0, z - 8.6, 0.9))


def pedlar(view, step):
    """More house than man: pots, a lantern, a rolled carpet."""
    it = Person(view, step, tall=0.94, wide=1.0, stoop=3.0, size=5.5)
    x, y, z = it.head
    it.legs("dark", stride=4.4)
    it.torso("green", 0.46, 7.0, 6, 0.07, belt="leather")
    for side in (-1, 1):
        it.arm(side, "green", (side * 6.4 + it.x, it.shoulder - 5.0, 5.8))
    low, high = it.hip + 1, it.shoulder + 6
    view.add("brown", cloth(((high, 6.4, 4.4, it.x, -8.2), (low, 8.0, 5.4, it.x, -8.2))), "pack")
    view.add("violet", limb((it.x - 9.4, high + 1.4, -7.6), (it.x + 9.4, high + 1.4, -7.6), 2.5), "carpet")
    view.add("brass", ball(it.x + 9.0, low + 5, -6.6, 2.6, 2.8, 2.6), "pot")
    view.add("steel", ball(it.x - 9.0, low + 4, -6.6, 2.8, 2.4, 2.8), "pan")
    for side in (-1, 1):
        view.add("leather", limb((it.x + side * 4.6, it.shoulder + 0.8, 1), (it.x + side * 5.2, it.hip + 4, 4.6), 0.9),
                 "strap")
    it.face(nose=1.5)
    view.add("dark rust", carve(ball(x, y - 3.4, z + 0.8, 5.6, 4.4, 5.2), ball(x, y + 0.8, z + 5, 4.6, 4.4, 6)),
             "beard")
    it.hair("dark rust", 1.8, -1.4, 0.6)
    view.add("green", cloth(((y + 10.0, 2.0, 2.0, x, z - 4), (y + 7.0, 4.6, 4.6, x, z - 1.4),
                             (y + 3.8, 6.2, 6.2, x, z - 0.4))), "cap")


def boy(view, step):
    """A pot for a helmet and half a fence for a sword."""
    it = Person(view, step, tall=0.64, wide=0.78, size=5.6)
    x, y, z = it.head
    it.legs("brown", stride=4.2, apart=2.4, thick=2.0)
    it.torso("linen", 0.7, 5.4)
    hand = (7.6 + it.x, it.hip + 4.4 + abs(step), 5.0)
    it.arm(-1, "linen", thick=2.0, bare="skin")
    it.arm(1, "linen", hand, thick=2.0, bare="skin")
    view.add("wood", limb((hand[0], hand[1] - 1, hand[2] + 1), (hand[0] + 2.4, hand[1] + 11, hand[2] - 1), 1.0), "pole")
    view.add("wood", limb((hand[0] - 1.8, hand[1] + 2.4, hand[2] + 1), (hand[0] + 2.8, hand[1] + 1.4, hand[2] + 1),
                          0.9), "pole")
    it.face()
    it.hair("straw", 0.9, -1.4, 0.8)
    view.add("steel", carve(ball(x, y + 2.4, z - 0.2, 6.9, 5.8, 6.6), below(y + 2.2)), "pot")
    view.add("steel", limb((x - 6.0, y + 3.4, z - 1), (x - 10.4, y + 4.6, z - 1), 0.9), "handle")


def girl(view, step):
    """Two braids that stick out, and a lamp of her own, made of a turnip."""
    it = Person(view, step, tall=0.62, wide=0.76, size=5.7)
    x, y, z = it.head
    it.legs(stride=3.6, skirt=True, apart=2.2, thick=2.0)
    it.torso("blue", 0.34, 7.6, 6, 0.08, knee=1.0)
    hand = (7.8 + it.x, it.hip + 4.2, 5.4)
    view.candle = (hand[0], hand[1] - 2, hand[2] + 2, 0.75)
    it.arm(-1, "linen", thick=2.0)
    it.arm(1, "linen", hand, thick=2.0)
    it.face()
    it.hair("fire", 1.5, -1.6, 0.9, 1.2, 0.2)
    for side in (-1, 1):
        end = (x + side * 9.0, y - 7.0 + abs(step) * 1.2, z - 1.0)
        view.add("fire", limb((x + side * 6.4, y - 1.0, z - 1.4), end, 1.5, 1.7), f"braid {side}")
        view.add("red", ball(x + side * 7.0, y - 1.4, z - 1.0, 1.5, 1.1, 1.5), f"ribbon {side}")
    view.type((".G.G.", "kTFTk", "TFWFT", "CsWsC", ".CTC."), hand[0], hand[1] - 3.4, hand[2] + 2)


def cat(view, step):
    """Grey, and nobody's."""
    bounce = 0.0 if step else 0.7
    for side in (-1, 1):
        for end in (-1, 1):
            swing = step * side * end * 2.4
            view.add("dark", limb((side * 2.0, 5.4, end * 4.4), (side * 2.0, 1.2, end * 4.4 + swing), 1.3, 1.1),
                     f"leg {side} {end}")
    view.add("dark", limb((0, 6.4 + bounce, -4.4), (0, 6.6 + bounce, 4.4), 3.3, 3.0), "body")
    x, y, z = 0, 10.0 + bounce, 7.0
    view.trail("dark", "tail", (0, 7.4, -6.6, 1.4), (step * 1.2, 11.4, -9.4, 1.2), (step * 2.4, 16.0, -8.6, 0.9))
    view.add("dark", ball(x, y, z, 3.9, 3.4, 3.5), "head")
    for side in (-1, 1):
        view.add("dark", limb((x + side * 2.4, y + 2.0, z - 0.4), (x + side * 3.0, y + 5.0, z - 0.6), 1.4, 0.6), "head")
        view.type(CAT_EYE, x + side * 1.6, y + 0.2, z + 3.2, 4.0)
    view.add("white", ball(x, y - 1.8, z + 2.6, 1.7, 1.3, 1.6), "muzzle")


FIGURES = {
    "Baker": baker, "Innkeeper": innkeeper, "OldWoman": old_woman, "Farmer": farmer, "Gatekeeper": gatekeeper,
    "Knight": knight, "Pedlar": pedlar, "Boy": boy, "Girl": girl, "Cat": cat,
    "PieSeller": partial(baker, dress="red", shawl="blue", hair="dark"),
}
DRAWINGS = {f"people/{name}": partial(sheet, figure) for name, figure in FIGURES.items()}
DRAWINGS["people/Cat"] = partial(sheet, cat, 6)
