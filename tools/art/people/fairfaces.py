"""Faces of those who work on the fair of the hill town."""

from functools import partial

from drawing.solids import ball, below, carve, cloth, front, layer, limb, melt, slit, tilted
from people.faces import face, features, skull
from people.fairfolk import chandlers_hat
from people.neighbours import look

PIPS = ("kWWWWWk", "kWBBBWk", "kWBWBWk", "kWWBWWk", "kWBWBWk", "kWBBBWk", "kWWWWWk", ".kkkkk.")
GLASS = ("..kkkkkk..", ".kCCCCCCk.", "kCooooiiCk", "kCoooiiiCk", "kCooiiiiCk", ".kCCCCCCk.", "..kkkkkk..")
TORCH = ("....E....", "...EE....", "...ECE...", "..ECCE.E.", "..ECFCE..", ".ECFFCE..", ".ECFWFCE.", ".ECFWFCE.", "..CFWFC..",
         "..kcFck..", "...klk...", "...klk...", "...klk...", "...kbk...", "...kbk...", "...kbk...", "....k....")
FLAME = ("...E...", "..ECE..", "..CFC..", ".ECWCE.", ".CFWFC.", "..CWC..", "...k...")


def striped(view, top, low, wide, materials, group, lean=0.0):
    """A hat or cap of bands, from the top down."""
    step = (top - low) / len(materials)
    for number, material in enumerate(materials):
        high = top - number * step
        band = cloth(((high, wide + 1, wide + 1, 0, -4), (high - step, wide, wide, 0, -3)))
        view.add(material, tilted(band, 10, 0, lean), group)


def barker(view, expression):
    """All teeth. He has never lost, and never played."""
    drop = 2 if expression == "startled" else 0
    lift = 3 if expression == "glad" else 0
    skull(view, "skin", crown=(0, 5, 0, 20, 22, 21), jaw=(0, -15 - drop, 5, 12, 14, 14),
          cheeks=(11, -5, 13, 7.5), nose=((0, 1, 20), (0, -6, 27), 2.0, 3.6), neck=(-16, -36, 8.5), ears=(20.5, -3, 6.5))
    view.add("dark", carve(ball(0, 3, -3, 22.5, 21, 22.5), front(7, 1, 0.8, 0.3)), "hair")
    for side in (-1, 1):
        view.trail("dark", f"moustache {side}", (side * 2, -12, 26, 3.0), (side * 10, -14, 24, 2.6),
                   (side * 17, -10 + lift, 18, 2.0), (side * 17, -5 + lift, 17, 1.0))
    striped(view, 50, 20, 22, ("red", "white", "red", "white", "red"), "hat", 0.08)
    view.add("white", tilted(cloth(((21, 31, 29, 0, 0), (17, 33, 31, 0, 0))), 10, 0, 0.08), "brim")
    coat = cloth(((-28, 17, 15), (-34, 31, 21), (-44, 42, 26), (-75, 48, 31)), 5, 0.04)
    view.add("red", coat, "coat")
    view.add("straw", layer(coat, slit(-34, -66, 8, 20), 0.06), "waistcoat")
    view.add("white", ball(0, -31, 14, 10, 6, 9), "bow")
    view.add("blue", melt(ball(-8, -32, 22, 7, 5, 4), ball(8, -32, 22, 7, 5, 4), 0.3), "bow tie")
    features(view, look("taper", "rush", "rush", "s", "dl ol"), expression, (8.8, 0, 20.5), brow=8, mouth=(0, -19.5 - drop, 21))


def strong_man(view, expression):
    """Can lift anything but his voice."""
    drop = 2 if expression == "startled" else 0
    skull(view, "ruddy skin", crown=(0, 4, 0, 20, 20, 21), jaw=(0, -14 - drop, 4, 18, 15, 17),
          cheeks=(12, -6, 13, 8.5), nose=((0, 1, 21), (0, -5, 26), 2.6, 4.4), neck=(-14, -40, 19), ears=(21, -2, 5.5))
    view.add("dark", carve(ball(0, 8, -2, 21.5, 19, 21.5), front(14, 2, 1.0, 0.4)), "hair")
    view.add("dark", limb((0, 26, 14), (9, 22, 19), 3.4, 1.2), "curl")
    for side in (-1, 1):
        view.trail("dark", f"moustache {side}", (side * 2, -12, 26, 3.8), (side * 11, -15, 24, 3.8), (side * 20, -13, 18, 2.8),
                   (side * 23, -6, 15, 1.2))
        view.add("ruddy skin", ball(side * 48, -46, 2, 22, 19, 20), f"shoulder {side}")
    vest = cloth(((-34, 30, 22), (-44, 44, 28), (-75, 50, 32)))
    view.add("white", vest, "vest")
    for high in (-42, -54, -66):
        view.add("red", layer(vest, carve(below(high), below(high - 6)), 0.05), "vest")
    view.add("ruddy skin", ball(0, -33, 12, 16, 10, 14), "chest")
    features(view, look("bellows", "bellows", "bellows", "s"), expression, (8.8, 1, 21), brow=7.5, mouth=(0, -21 - drop, 22),
             glint=False)


def fortune_teller(view, expression):
    """Knows what you will say, and lets you say it."""
    drop = 2 if expression == "startled" else 0
    skull(view, "dark skin", crown=(0, 5, 0, 21, 23, 22), jaw=(0, -13 - drop, 5, 12.5, 14, 15),
          cheeks=(12, -5, 13, 8), nose=((0, 2, 21), (0, -7, 26.5), 1.8, 3.4), neck=(-16, -36, 7.5))
    for side in (-1, 1):
        view.trail("dark", f"lock {side}", (side * 20, 8, -2, 8), (side * 27, -12, 2, 8), (side * 28, -34, 8, 8.5), (side * 30, -60, 12, 6))
    scarf = carve(ball(0, 9, -3, 26.5, 25, 26), front(14, 4, 0.9, 0.3))
    view.add("green", scarf, "scarf")
    view.add("trim", layer(scarf, carve(below(19), below(15)), 0.05), "scarf")
    for side in (-1, 1):
        view.add("brass", carve(ball(side * 23, -14, 10, 5.4, 5.8, 3), ball(side * 23, -14, 10, 3, 3.4, 6)), f"ring {side}")
    dress = cloth(((-28, 15, 13), (-34, 29, 20), (-44, 40, 26), (-75, 47, 31)), 6, 0.05)
    view.add("violet", dress, "dress")
    view.add("red", cloth(((-31, 24, 19), (-38, 36, 25), (-46, 43, 29)), 7, 0.07), "shawl")
    for x, y in ((-14, -37), (-7, -40), (0, -41), (7, -40), (14, -37)):
        view.add("brass", ball(x, y, 27, 2.8, 2.8, 2), "coins")
    features(view, look("ember", "rush", "rush", "s", "lC cT"), expression, (9.2, 0, 21), brow=8.5, mouth=(0, -17.5 - drop, 21))
    view.type(PIPS, 25, -40, 40, 40)


def accordionist(view, expression):
    """Asleep since the second verse."""
    drop = 2 if expression == "startled" else 0
    skull(view, "skin", crown=(0, 4, 0, 20.5, 21, 22), jaw=(0, -13 - drop, 4, 16, 14, 16),
          cheeks=(12, -6, 13, 8.5), nose=((0, 1, 21), (0, -7, 27), 2.2, 5.2), neck=(-16, -36, 10), ears=(21.5, -3, 7.5))
    view.add("white", carve(ball(0, 1, -4, 23, 20, 22), front(0, -3, 0.6, 0.2)), "hair")
    view.add("white", melt(ball(-8, -14.5, 23, 9, 4.4, 5), ball(8, -14.5, 23, 9, 4.4, 5), 0.4), "moustache")
    view.add("green", melt(ball(0, 22, -3, 28, 12, 27), ball(-3, 26, -6, 22, 11, 21), 0.5), "cap")
    view.add("green", tilted(cloth(((17, 18, 14, 0, 18), (13, 19, 15, 0, 19))), 12, 10, -0.1), "peak")
    shirt = cloth(((-28, 17, 14), (-34, 30, 21), (-44, 41, 26), (-75, 47, 30)), 5, 0.04)
    view.add("white", shirt, "shirt")
    view.add("blue", layer(shirt, carve(slit(-24, -60, 25, 30), slit(-24, -62, 17, 1)), 0.06), "waistcoat")
    for fold in range(9):
        x = (fold - 4) * 8
        view.add("tallow" if fold % 2 else "red", cloth(((-48, 4.4, 8, x, 34), (-78, 4.4, 8, x, 34))), f"fold {fold}")
    features(view, look("snuff", "snuff", "ember", "a"), expression, (9, -1, 21), brow=7.5, mouth=(0, -21 - drop, 22), glint=False)


def juggler(view, expression):
    """Looks up: something is always about to come down."""
    drop = 2 if expression == "startled" else 0
    view.candle = (-26, 34, 30, 0.95)
    skull(view, "skin", crown=(0, 4, 0, 21, 21, 21.5), jaw=(0, -12 - drop, 5, 12, 13, 14),
          cheeks=(11, -6, 13, 9), nose=((0, 0, 21), (0, -5, 26), 1.8, 4.2), neck=(-16, -36, 7), ears=(21.5, -3, 6.5))
    view.add("dark rust", carve(ball(0, 4, -2, 23.5, 21, 23), front(8, 3, 1.0, 0.4)), "hair")
    view.add("green", melt(ball(0, 17, -2, 25, 12, 24), ball(0, 22, -5, 20, 11, 20), 0.5), "cap")
    for side, material in ((-1, "green"), (1, "straw")):
        view.trail(material, f"horn {side}", (side * 8, 24, -2, 13), (side * 26, 34, -4, 9), (side * 38, 24, -2, 6), (side * 41, 10, 0, 3))
        view.add("brass", ball(side * 41.5, 6, 0, 4.6), f"bell {side}")
    coat = cloth(((-28, 14, 12), (-34, 26, 19), (-44, 36, 24), (-75, 42, 29)), 5, 0.04)
    view.add("green", coat, "coat")
    view.add("straw", layer(coat, ball(60, -50, 0, 60, 90, 90), 0.05), "coat")
    view.add("white", cloth(((-26, 17, 15), (-36, 34, 26)), 9, 0.12), "collar")
    features(view, look("taper", "ember", "ember", "B", "dM"), expression, (9.4, -1, 21), brow=8.5, mouth=(0, -16.5 - drop, 21))
    for x, y in ((-46, -18), (44, -30), (7, 44)):
        view.type(TORCH, x, y, 40, 60)


def spoke(view, expression):
    """Has an idea. It has three wheels more than it needs."""
    drop = 2 if expression == "startled" else 0
    skull(view, "dark skin", crown=(0, 4, 0, 22, 22.5, 22), jaw=(0, -12 - drop, 5, 13, 13, 15),
          cheeks=(12, -7, 13, 8), nose=((0, -1, 21.5), (0, -6, 25.5), 1.6, 3.0), neck=(-16, -36, 7.2), ears=(22, -3, 6))
    view.add("rust", carve(ball(0, 7, -2, 25, 24, 24), front(9, 4, 1.1, 0.5)), "hair")
    for x, y, z, thick in ((-17, 7, 17, 5.5), (-9, 11, 22, 5), (7, 12, 22, 5), (17, 6, 17, 5)):
        view.add("rust", limb((2, 26, 7), (x, y, z), thick, 1.4), "hair")
    view.trail("rust", "plait", (19, -4, -6, 6.5), (28, -16, -2, 7), (30, -32, 6, 7), (28, -48, 14, 5.5), (29, -58, 16, 2))
    view.add("leather", carve(ball(0, 12, -1, 26.6, 15, 25.6), carve(ball(0, 12, -1, 40, 40, 40), carve(below(21), below(14)))), "strap")
    view.add("linen", cloth(((-28, 15, 13), (-34, 27, 19), (-44, 37, 24), (-75, 43, 29)), 5, 0.04), "shirt")
    bib = cloth(((-44, 20, 27), (-75, 26, 32)))
    view.add("blue", bib, "bib")
    for side in (-1, 1):
        view.add("blue", limb((side * 19, -30, 14), (side * 17, -48, 27), 4), f"strap {side}")
    view.add("steel", limb((-38, -72, 20), (-30, -30, 26), 3.4), "spanner")
    view.add("steel", carve(ball(-28, -22, 27, 8, 9, 4), ball(-26, -15, 27, 4.4, 7, 9)), "spanner")
    features(view, look("ember", "taper", "taper", "B", "lG cM"), expression, (9.4, -1, 21.5), brow=8.5, mouth=(0, -16.5 - drop, 21))
    for side in (-1, 1):
        view.type(GLASS, side * 9.5, 17, 27, 20)


def landlady(view, expression):
    """One eye is already asleep."""
    drop = 2 if expression == "startled" else 0
    view.candle = (24, -50, 40, 0.7)
    skull(view, "skin", crown=(0, 6, 0, 19, 23, 21), jaw=(0, -15 - drop, 5, 11, 14, 14),
          cheeks=(10, -6, 12, 7), nose=((0, 2, 20), (0, -8, 26.5), 1.8, 3.4), neck=(-16, -38, 7), ears=(19.5, -3, 6))
    view.add("silver", carve(ball(0, 6, -2, 22, 24, 22.5), front(9, 3, 1.1, 0.5)), "hair")
    for side in (-1, 1):
        view.trail("silver", f"curl {side}", (side * 18, 4, 10, 5), (side * 21, -8, 11, 5), (side * 19, -18, 12, 3.6))
    view.trail("green", "nightcap", (0, 19, -3, 23), (4, 36, -8, 15), (18, 40, -10, 10), (31, 26, -9, 7.5), (36, 8, -6, 5))
    view.add("tallow", cloth(((17, 25, 24.5), (11, 25.5, 25))), "cap's rim")
    view.add("white", ball(37, -1, -4, 7.5), "tassel")
    view.add("tallow", cloth(((-28, 14, 12), (-34, 26, 18), (-44, 37, 24), (-75, 43, 29)), 6, 0.05), "gown")
    view.add("blanket", cloth(((-27, 20, 17), (-36, 34, 24), (-52, 42, 29)), 6, 0.07, 1.0), "shawl")
    features(view, look("snuff", "ember", "ember", "a", "dM"), expression, (8.4, 0, 20), brow=9, mouth=(0, -19 - drop, 20), glint=False)


def vuri(view, expression, coat=True):
    """Polite. The light on his chin comes from his own coat, of which he is rid in the morning."""
    drop = 2 if expression == "startled" else 0
    skull(view, "tallow", crown=(0, 7, 0, 18.5, 24, 21), jaw=(0, -17 - drop, 6, 9.5, 14, 13),
          cheeks=(11, -4, 12, 6.5), nose=((0, 3, 20), (0, -9, 28.5), 1.6, 3.0), neck=(-18, -38, 6.4), ears=(19, -2, 6.5))
    view.add("dark", carve(ball(0, 6, -3, 21, 24, 22), front(14, 1, 1.3, 0.9)), "hair")
    view.add("dark", limb((0, -26 - drop, 20), (0, -36 - drop, 26), 3.2, 0.8), "beard")
    for side in (-1, 1):
        view.trail("dark", f"moustache {side}", (side * 2, -13, 25, 1.8), (side * 9, -15, 23, 1.8), (side * 15, -13, 20, 1.3),
                   (side * 17, -8, 20, 0.9))
    chandlers_hat(view, 0, 3, 0, 21)
    view.add("red", cloth(((-29, 17, 14), (-34, 29, 20), (-44, 39, 25), (-75, 46, 30)), 5, 0.04), "waistcoat")
    for side in (-1, 1):
        view.add("violet" if coat else "white", limb((side * 30, -34, 8), (side * 34, -74, 24), 15), f"sleeve {side}")
    if coat:
        view.candle = (4, -46, 36, 0.6)
        for side in (-1, 1):
            collar = melt(ball(side * 19, -33, 10, 9, 13, 9), ball(side * 24, -46, 18, 9, 13, 8), 0.5)
            view.add("violet", collar, f"collar {side}")
            view.type(FLAME, side * 14, -34, 34, 40)
    view.add("white", melt(ball(0, -33, 15, 9, 7, 8), ball(0, -42, 22, 7, 9, 6), 0.5), "jabot")
    features(view, look("rush", "rush", "rush", "s", "LM"), expression, (8.2, 1, 20), brow=8.5, mouth=(0, -21 - drop, 20))


FACES = {
    "Barker": (barker, 0.28, 0.02, 54),
    "Juggler": (juggler, 0.24, 0.10, 46),
    "StrongMan": (strong_man, -0.18, 0.00, 44),
    "FortuneTeller": (fortune_teller, 0.26, 0.06, 48),
    "Accordionist": (accordionist, -0.26, 0.10, 46),
    "Spoke": (spoke, 0.30, 0.08, 48),
    "Landlady": (landlady, 0.24, 0.06, 52),
    "Vuri": (vuri, 0.34, 0.02, 56),
    "VuriMorning": (partial(vuri, coat=False), 0.34, 0.02, 56),
}
DRAWINGS = {f"faces/{name}": partial(face, *seen) for name, seen in FACES.items()}
