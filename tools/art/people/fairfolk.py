"""Who works on the fair of the hill town, and the chandler, who works there too."""

import math
from functools import partial

from drawing.body import Person, sheet
from drawing.solids import ball, below, carve, cloth, front, keep, layer, limb, melt, slit, tilted

OLD_EYE, GOLD_EYE = ("s",), ("C",)
BUTTONS = ("C", ".", "C", ".", "C")
GLASSES = ("lCCl.lCCl", "CooClCooC", "lCCl.lCCl")
TORCH = ("..E..", ".ECE.", "ECFCE", ".CFC.", "..c..", "..l..", "..b..")
CARDS = ("kWWk.", "kWBWk", ".kWWk", "..kk.")


def barker(view, step):
    """A striped hat, a cane that points at your purse."""
    it = Person(view, step, tall=1.04, wide=0.98, size=5.5)
    x, y, z = it.head
    it.legs("dark", stride=5.0)
    it.torso("red", 0.46, 7.0, 5, 0.08, belt="brass")
    rings = ((it.shoulder - 1.0, 6.2, 5.2, it.x), (it.hip + 0.6, 6.6, 5.6, it.x))
    view.add("straw", keep(cloth(rings), slit(it.shoulder, it.hip, 1.6, 3.4, it.x)), "waistcoat")
    hand = (10.2 + it.x, it.shoulder - 1.4 + abs(step), 6.0)
    it.arm(-1, "red")
    it.arm(1, "red", hand, skin="white")
    view.add("wood", limb((hand[0] - 1.6, hand[1] - 10, hand[2] + 1), (hand[0] + 1.6, hand[1] + 7, hand[2] + 1), 0.75), "pole")
    view.add("brass", ball(hand[0] + 1.8, hand[1] + 8, hand[2] + 1, 1.5), "knob")
    it.face(nose=1.3)
    it.hair("dark", 0.8, -1.2, 0.7)
    for side in (-1, 1):
        view.add("dark", limb((x + side * 0.8, y - 2.8, z + 5.2), (x + side * 4.8, y - 1.6, z + 3.8), 1.1, 0.6), "moustache")
    view.add("white", cloth(((y + 6.0, 6.8, 6.4, x, z - 0.8), (y + 5.0, 7.2, 6.6, x, z - 0.8))), "brim")
    for row in range(4):  # as on a stall's roof
        top = y + 16.0 - row * 2.6
        view.add("white" if row % 2 else "red", cloth(((top, 5.2, 5.2, x, z - 1.2), (top - 2.6, 5.0, 5.0, x, z - 1.2))), "hat")


def strong_man(view, step):
    """A striped vest, a moustache like a handle, and a very small dumb-bell."""
    it = Person(view, step, tall=1.06, wide=1.42, size=5.2)
    x, y, z = it.head
    it.legs("ruddy skin", "boots", apart=3.8, thick=3.0, stride=4.6)
    it.torso("white", 0.66, 5.8)
    rings = ((it.shoulder - 1.0, 8.6, 5.2, it.x), (it.hip + 2, 7.6, 6.6, it.x), (it.hip * 0.66, 8.4, 7.0, it.x))
    vest = cloth(rings)
    view.add("white", vest, "vest")
    for row in range(4):
        high = it.shoulder - 3.4 - row * 4.2
        view.add("red", layer(vest, carve(below(high), below(high - 2.1)), 0.05), "vest")
    for side in (-1, 1):
        it.arm(side, "ruddy skin", skin="ruddy skin", thick=3.9)
    hand = it.hand(1)
    ends = [(hand[0] + side * 2.8, hand[1] - 2, hand[2] + 3) for side in (-1, 1)]
    view.add("steel", limb(*ends, 0.8), "pole")
    for number, end in enumerate(ends):
        view.add("steel", ball(*end, 1.9), f"weight {number}")
    it.face("ruddy skin", nose=1.4)
    view.add("dark", carve(ball(x, y + 1.6, z - 0.6, 5.7, 5.0, 5.4), front(y + 3.2, z - 1, 0.6)), "hair")
    for side in (-1, 1):
        view.trail("dark", "moustache", (x + side * 0.6, y - 3.0, z + 4.8, 1.2), (x + side * 4.0, y - 3.2, z + 4.2, 1.1),
                   (x + side * 6.0, y - 0.6, z + 2.6, 0.7))


def fortune_teller(view, step):
    """Scarves in layers; the cards know her, too."""
    it = Person(view, step, tall=0.94, wide=1.04, stoop=1.4, size=5.6)
    x, y, z = it.head
    it.legs(stride=3.8, skirt=True)
    it.torso("violet", 0.26, 8.8, 8, 0.10, knee=1.8)
    view.add("red", cloth(((it.hip + 3.6, 5.8, 5.2, it.x), (it.hip - 2.0, 7.6, 6.6, it.x + it.lag * 0.4)), 6, 0.08), "sash")
    view.add("trim", cloth(((it.hip - 2.0, 7.7, 6.7, it.x), (it.hip - 3.2, 7.9, 6.9, it.x)), 6, 0.08), "sash")
    hand = (6.8 + it.x, it.hip + 6.6, 7.4)
    it.arm(-1, "green")
    it.arm(1, "green", hand, skin="dark skin")
    view.add("red", cloth(((it.shoulder + 1.6, 4.0, 3.8, it.x, 0.6), (it.shoulder - 1.4, 7.4, 5.8, it.x, 0.5),
                           (it.shoulder - 5.0, 8.4, 6.6, it.x, 0.4)), 6, 0.07), "shawl")
    it.face("dark skin", eye=GOLD_EYE, nose=1.4)
    it.hair("dark", 1.2, -2.6, 0.9, 1.2, 0.3)
    for side in (-1, 1):
        view.trail("dark", f"lock {side}", (x + side * 5.4, y - 1, z - 1, 2.0), (x + side * 6.4 + it.lag * 0.4, y - 9, z, 1.4))
        view.add("brass", ball(x + side * 6.2, y - 2.8, z + 1.4, 1.5), f"ring {side}")
    scarf = carve(ball(x, y + 1.8, z - 0.6, 7.0, 6.2, 6.6), front(y + 2.2, z, 0.9))
    view.add("green", scarf, "scarf")
    view.add("brass", layer(scarf, carve(below(y + 3.8), below(y + 2.6)), 0.06), "scarf")
    view.type(CARDS, hand[0] + 0.6, hand[1] + 1.4, hand[2] + 1.6)


def accordionist(view, step):
    """Flat cap, closed eyes. The squeeze goes on while he sleeps."""
    it = Person(view, step, tall=0.98, wide=1.0, size=5.5)
    x, y, z = it.head
    it.legs("brown", stride=4.4)
    it.torso("blue", 0.62, 6.0, belt="leather")
    wide = 6.4 + step * 2.0
    for side in (-1, 1):
        end = (it.x + side * (wide + 1.4), it.hip + 6.4, 7.0)
        it.arm(side, "white", end)
    for fold in range(7):
        fx = it.x + (fold - 3) * wide / 3.4
        view.add("tallow" if fold % 2 else "red", cloth(((it.hip + 10, 0.95, 2.6, fx, 7.2), (it.hip + 2.6, 0.95, 2.6, fx, 7.2))), f"fold {fold}")
    for side in (-1, 1):
        bx = it.x + side * wide
        view.add("red", cloth(((it.hip + 10.6, 1.5, 3.0, bx, 7.2), (it.hip + 2.0, 1.5, 3.0, bx, 7.2))), f"box {side}")
    it.face(eye=OLD_EYE, nose=1.6)
    it.hair("white", 0.6, -1.2, 0.6)
    view.add("white", ball(x, y - 3.4, z + 3.4, 3.2, 1.4, 2.2), "moustache")
    view.add("green", ball(x, y + 4.6, z - 0.2, 6.8, 2.9, 6.4), "cap")
    view.add("green", cloth(((y + 4.2, 4.6, 3.6, x, z + 4.6), (y + 3.2, 4.8, 3.8, x, z + 4.8))), "peak")


def juggler(view, step):
    """Small, in two colours, and always one torch more than hands."""
    it = Person(view, step, tall=0.80, wide=0.88, size=5.4)
    x, y, z = it.head
    view.candle = (step * 5, 40, 5, 1.0)
    it.legs("straw", stride=3.4, apart=2.5, thick=2.2)
    it.torso("green", 0.60, 6.0, 5, 0.08, belt="brass", knee=0.8)
    rings = ((it.shoulder + 1.0, 3.4, 3.2, it.x), (it.shoulder - 1.6, 5.6, 4.6, it.x), (it.hip + 2, 4.9, 4.5, it.x),
             (it.hip * 0.60, 5.7, 5.2, it.x + it.lag * 0.6))
    view.add("straw", carve(cloth(rings, 5, 0.08), ball(it.x - 40, 16, 0, 40, 90, 90)), "half")
    for side, material in ((-1, "straw"), (1, "green")):
        it.arm(side, material, (side * 9.0 + it.x, it.hip + 6.5 + step * side * 2.4, 5.4), thick=2.1)
    view.add("white", cloth(((it.shoulder + 2.4, 3.8, 3.8, it.x), (it.shoulder - 0.8, 6.2, 5.6, it.x)), 7, 0.14), "collar")
    it.face()
    it.hair("dark rust", 1.2, -1.4, 0.7)
    view.add("green", ball(x, y + 4.2, z - 0.6, 6.3, 3.4, 6.0), "cap")
    for side, material in ((-1, "green"), (1, "straw")):
        view.trail(material, f"horn {side}", (x + side * 2.4, y + 5.0, z - 1, 2.8), (x + side * 7.0, y + 6.4, z - 1.6, 1.9),
                   (x + side * 8.6 + it.lag, y + 2.2, z - 1.4, 1.0))
        view.add("brass", ball(x + side * 8.8 + it.lag, y + 1.2, z - 1.2, 1.3), f"bell {side}")
    for across, high in ((-11 + step, 22 + step * 8), (step * 7, 41 - abs(step) * 3), (11 + step, 22 - step * 8)):
        view.type(TORCH, across, high, 9, 30)


def spoke(view, step):
    """Builds whatever has wheels. Goggles, a plait, oil up to the elbows."""
    it = Person(view, step, tall=0.96, wide=0.90, size=5.6)
    x, y, z = it.head
    it.legs("blue", stride=5.0, apart=2.6, thick=2.3)
    it.torso("linen", 0.74, 5.6, belt="leather")
    rings = ((it.shoulder - 3.0, 5.6, 5.0, it.x), (it.hip * 0.74, 6.2, 5.7, it.x))
    view.add("blue", keep(cloth(rings), slit(it.shoulder, 0, 3.8, 6.0, it.x)), "bib")
    hand = (8.6 + it.x, it.hip + 5.0, 5.6)
    it.arm(-1, "linen", skin="dark", bare="dark skin")
    it.arm(1, "linen", hand, skin="dark", bare="dark skin")
    view.add("steel", limb((hand[0] - 1, hand[1] - 4, hand[2] + 1), (hand[0] + 1.6, hand[1] + 5, hand[2] + 1), 0.9), "pole")
    view.add("steel", carve(ball(hand[0] + 2, hand[1] + 7, hand[2] + 1, 2.4, 2.4, 1.2), ball(hand[0] + 3, hand[1] + 8.8,
             hand[2] + 1, 1.4, 1.8, 3)), "pole")
    it.face("dark skin")
    it.hair("rust", 1.4, -1.8, 0.9, 1.2, 0.3)
    view.trail("rust", "plait", (x + 3.4, y - 1, z - 5.6, 2.0), (x + 5.6, y - 8, z - 5.0, 1.7), (x + 5.0 + it.lag, y - 14, z - 4, 0.9))
    view.add("leather", cloth(((y + 5.2, 6.7, 6.4, x, z - 0.2), (y + 3.4, 6.9, 6.6, x, z - 0.2))), "strap")
    for side in (-1, 1):
        view.add("brass", ball(x + side * 2.7, y + 4.4, z + 5.4, 2.2, 2.0, 1.2), f"goggle {side}")
        view.add("steel", ball(x + side * 2.7, y + 4.4, z + 6.2, 1.3, 1.2, 0.9), f"goggle {side}")


def landlady(view, step):
    """A nightcap and a lantern: she has been about to go to bed since the lamps went out."""
    it = Person(view, step, tall=1.08, wide=0.86, size=5.4)
    x, y, z = it.head
    it.legs(stride=3.8, skirt=True, boots="blanket")
    it.torso("tallow", 0.22, 8.0, 7, 0.08, knee=1.6)
    view.add("blanket", cloth(((it.shoulder + 1.4, 4.4, 4.2, it.x), (it.shoulder - 2, 7.2, 5.8, it.x), (it.shoulder - 8,
             7.8, 6.4, it.x)), 5, 0.07), "shawl")
    hand = (9.2 + it.x, it.hip + 5.4, 5.8)
    view.candle = (hand[0], hand[1] - 1, hand[2] + 2, 0.7)
    it.arm(-1, "tallow")
    it.arm(1, "tallow", hand)
    it.face(nose=1.3)
    it.hair("silver", 1.8, -2.0, 0.8, 1.2, 0.3)
    view.trail("green", "nightcap", (x, y + 5.4, z - 0.8, 6.0), (x + 3.0, y + 10.0, z - 2, 3.4), (x + 8.0, y + 7.4 - step, z - 2.4, 2.0),
               (x + 9.0, y + 3.2 - step, z - 2, 1.1))
    view.add("white", ball(x + 9.2, y + 1.8 - step, z - 2, 1.9), "tassel")
    view.type((".kbk.", "kCFCk", "kFWFk", "kCFCk", ".kkk."), hand[0], hand[1] - 3.6, hand[2] + 1.6)


def chandlers_hat(view, x, y, z, size):
    """What Dereza Vuri wears on a head of this size, the same as in battle/hilltown.py: pointed, with candles in its band."""
    def part(*rings):
        return tilted(cloth([(y + high * size, wide * size, wide * size, x + aside * size, z - back * size)
                             for high, wide, aside, back in rings]), y, z, 0.05)
    view.add("straw", part((0.94, 1.40, 0, 0), (0.74, 1.80, 0, 0)), "brim")
    view.add("straw", part((2.54, 0.04, 0.62, 0.2), (2.46, 0.17, 0.60, 0.2), (2.1, 0.36, 0.40, 0.2), (1.5, 0.72, 0.08, 0.1),
                           (0.84, 1.06, 0, 0)), "hat")
    view.add("red", part((1.26, 0.94, 0.04, 0), (0.88, 1.16, 0, 0)), "band")
    wax = "WWWFTc"[:round(0.27 * size)] + "l"
    wick = (" " * (len(wax) // 2 - 1) + "s").ljust(len(wax))
    for turn, tall in ((-0.8, 0.6), (-0.2, 0.9), (0.85, 0.55), (2.7, 0.8)):
        rows = (wick,) * round(0.12 * size) + (wax,) * round(tall * size)
        view.type(rows, x + math.sin(turn) * size, y + (1.0 + tall / 2) * size, z + math.cos(turn) * size, 0.4 * size)


def vuri(view, step, coat=True):
    """Dereza Vuri: tall, bent politely, a long dark coat, and light where its lining shows."""
    it = Person(view, step, tall=1.03, wide=0.84, stoop=2.0, size=5.2)
    x, y, z = it.head
    it.legs("dark", stride=4.6, apart=2.2, thick=2.0)
    it.torso("red", 0.80, 5.0, belt="brass")
    if coat:
        vuris_coat(view, it)
    sleeve, glove = ("violet", "white") if coat else ("white", "tallow")
    it.arm(-1, sleeve, skin=glove, thick=2.1)
    it.arm(1, sleeve, (7.2 + it.x, it.hip + 4.6, 7.2), skin=glove, thick=2.1)
    view.add("white", cloth(((it.shoulder + 2.6, 3.4, 3.6, it.x, 0.8), (it.shoulder - 0.6, 4.4, 4.4, it.x, 0.9)), 6, 0.12), "collar")
    it.face("tallow", eye=("M",), nose=1.5)
    it.hair("dark", 2.6, -0.6, 0.5, 1.0, 0.9)
    view.add("dark", limb((x, y - 4.4, z + 4.6), (x, y - 6.4, z + 5.2), 1.1, 0.5), "beard")
    chandlers_hat(view, x, y + 0.8, z - 0.6, it.size)


def vuris_coat(view, it):
    view.candle = (it.x + 1, it.hip - 4, 9, 0.4)
    rings = ((it.shoulder + 1.6, 4.0, 3.8, it.x, 0.6), (it.shoulder - 2, 7.0, 5.2, it.x, 0.4),
             (it.hip, 7.2, 6.0, it.x), (4.6 + it.drop, 9.4, 7.8, it.x + it.lag))
    outer = cloth(rings, 5, 0.08, it.step * 0.5)
    view.add("violet", carve(outer, slit(it.shoulder - 3, 4.6, 1.0, 4.2, it.x + 0.4)), "coat")
    inner = cloth([(high, wide - 0.8, deep - 0.8, *more) for high, wide, deep, *more in rings], 5, 0.08, it.step * 0.5)
    view.add("fire", carve(inner, slit(it.shoulder - 3, 4.6, 0.6, 3.6, it.x + 0.4)), "lining")


def spider(view, step):
    """It carries its wages in its belly."""
    view.candle = (0, 12, -4, 1.0)
    for side in (-1, 1):
        for number, (way, far) in enumerate(((-7.0, 11.0), (-2.6, 13.0), (2.6, 13.0), (7.4, 10.6))):
            lift = 2.4 if (number + (side > 0)) % 2 == (step > 0) and step else 0
            knee = (side * far * 0.66, 13.5 + lift, way * 0.9)
            view.add("brown", limb((side * 2.6, 7.0, way * 0.4), knee, 1.2, 1.0), f"leg {side} {number}")
            view.add("brown", limb(knee, (side * far, 1.0 + lift, way * 1.5 + step * side), 1.0, 0.7), f"leg {side} {number}")
    view.add("fire", ball(0, 10.4, -5.0, 6.2, 5.8, 6.6), "belly")
    for turn in (-2.6, 2.6):
        view.add("brown", carve(ball(turn, 10.4, -5.0, 4.0, 6.0, 6.9), ball(turn * 0.6, 10.4, -5, 3.9, 7, 8)), "bars")
    view.add("brown", ball(0, 7.6, 3.6, 4.6, 3.8, 4.2), "head")
    for px, py in ((-1.8, 8.8), (1.8, 8.8), (-3.2, 7.4), (3.2, 7.4)):
        view.type(("Y",), px, py, 7.6, 5)


def crow(view, step):
    """It has walked here. It could have flown."""
    bounce = abs(step) * 0.8
    for side in (-1, 1):
        view.add("straw", limb((side * 1.8, 5, 0), (side * 1.8, 1, step * side * 2.4), 0.8), f"leg {side}")
        view.add("straw", limb((side * 1.8, 0.9, step * side * 2.4), (side * 1.8, 0.8, step * side * 2.4 + 2.4), 0.7), f"leg {side}")
    view.add("plumes", melt(ball(0, 9 + bounce, -1, 5.4, 5.2, 6.6), ball(0, 13 + bounce, 3.0, 3.6, 3.8, 3.6), 0.6), "body")
    for side in (-1, 1):
        view.add("plumes", limb((side * 4.4, 11 + bounce, 1), (side * 4.2, 6.4 + bounce, -9), 2.6, 1.0), f"wing {side}")
    view.add("plumes", limb((0, 7.4 + bounce, -6), (0, 6 + bounce, -12), 2.2, 1.2), "tail")
    view.add("plumes", ball(0, 17.4 + bounce, 4.6, 4.2, 4.0, 4.2), "head")
    view.add("steel", limb((0, 16.8 + bounce, 8), (0, 15.6 + bounce, 12.8), 1.6, 0.6), "beak")
    for side in (-1, 1):
        view.type(("C",), side * 2.4, 18.2 + bounce, 7.6, 4)


FIGURES = {
    "Barker": barker, "Juggler": juggler, "StrongMan": strong_man, "FortuneTeller": fortune_teller, "Accordionist": accordionist,
    "Spoke": spoke, "Landlady": landlady, "Vuri": vuri, "VuriMorning": partial(vuri, coat=False),
    "Spider": spider, "Crow": crow,
}
DRAWINGS = {f"people/{name}": partial(sheet, figure) for name, figure in FIGURES.items()}
DRAWINGS["people/Spider"] = partial(sheet, spider, 12)
DRAWINGS["people/Crow"] = partial(sheet, crow, 6)
