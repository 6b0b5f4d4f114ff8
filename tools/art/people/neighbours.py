"""Faces of those whom the travellers meet in the first chapter."""

from functools import partial

from drawing.solids import ball, below, carve, cloth, front, layer, limb, melt, slit, tilted
from people.faces import LOOKS, THINGS, face, features, skull

HAIR = "pWaoBc"  # the letters in which brows are typed
STALK = ("c.......", ".cc.....", "...cccT.", "......TT")
FLOUR = (".aWWWa..", "WWWWWWWa", ".aWWWa..")


def look(eyes, brows, mouth, hair, iris=""):
    """Somebody's eyes, somebody else's brows and mouth. `iris` pairs letters: "lM cG" makes brown eyes green."""
    swap = str.maketrans({pair[0]: pair[1] for pair in iris.split()})
    parts = {part: drawn.translate(swap) for part, drawn in LOOKS[eyes].items() if "eye" in part}
    parts |= {part: drawn.translate(str.maketrans(dict.fromkeys(HAIR, hair))) for part,
              drawn in LOOKS[brows].items() if "brow" in part}
    return parts | {"mouth": LOOKS[mouth]["mouth"]}


def innkeeper(view, expression):
    """Round, warm, and counting the empty mugs behind you."""
    drop = 2 if expression == "startled" else 0
    skull(view, "skin", crown=(0, 4, 0, 22.5, 22, 22), jaw=(0, -12 - drop, 4, 18, 14, 16),
          cheeks=(13, -8, 13, 9.5), nose=((0, 0, 21), (0, -6, 25), 1.8, 3.4), neck=(-16, -36, 11), ears=(22, -3, 6))
    view.add("brown", carve(ball(0, 7, -2, 25, 24, 24), front(12, 4, 1.1, 0.5)), "hair")
    view.add("brown", ball(4, 34, -6, 12, 9, 11), "bun")
    view.add("red", cloth(((31, 9, 8, 3, -5), (27, 11, 10, 3, -5))), "ribbon")
    dress = cloth(((-29, 18, 15), (-34, 36, 22), (-44, 50, 28), (-75, 56, 32)), 5, 0.04)
    view.add("linen", dress, "dress")
    view.add("red", layer(dress, slit(-37, -60, 17, 30), 0.05), "bodice")
    view.add("white", layer(dress, slit(-46, -70, 10, 20), 0.10), "apron")
    view.add("blanket", limb((-29, -30, 8), (-31, -66, 26), 8), "towel")
    for side in (-1, 1):
        view.add("brass", ball(side * 23, -11, 5, 2.2), f"ring {side}")
    features(view, look("ember", "taper", "ember", "p"), expression, (9.5, 0, 21), mouth=(0, -16 - drop, 21))


def baker(view, expression, dress="green", shawl="violet", hair=("rust", "dark rust"), brows="B"):
    """Up since three. The flour on her cheek has been there since five."""
    drop = 2 if expression == "startled" else 0
    skull(view, "skin", crown=(0, 5, 0, 21, 23, 22), jaw=(0, -12 - drop, 5, 13, 14, 15),
          cheeks=(11, -7, 12, 7.5), nose=((0, 0, 21), (0, -6, 24.5), 1.5, 2.6), neck=(-16, -36, 7.5), ears=(20.5, -3,
                  5.5))
    view.add(hair[0], carve(ball(0, 7, -2, 24.5, 24.5, 24), front(9, 3, 1.1, 0.6)), "hair")
    for x, y, z, thick in ((-19, 5, 14, 5.5), (-12, 13, 20, 5), (12, 12, 20, 5.5), (20, 3, 13, 5)):
        view.add(hair[0], limb((3, 27, 6), (x, y, z), thick, 1.4), "hair")
    view.trail(hair[0], "braid", (20, -8, -4, 6), (25, -22, 4, 6), (27, -36, 16, 6.5), (25, -52, 24, 6),
               (26, -70, 26, 5))
    for y, z in ((-29, 10), (-44, 20)):
        view.add(hair[1], ball(27, y, z + 3, 6.6, 1.0, 5), "braid")
    body = cloth(((-28, 14, 12), (-34, 28, 19), (-44, 40, 25), (-75, 46, 30)), 5, 0.04)
    view.add(dress, body, "dress")
    view.add(shawl, layer(body, carve(below(-30), below(-52)), 0.10), "shawl")
    features(view, look("ember", "ember", "ember", brows, "lM cG"), expression, (9, -1, 21), mouth=(0, -15.5 - drop, 20))
    view.type(FLOUR, -12, -9, 20, 9)


def old_woman(view, expression):
    """She knew the road when it had fewer lamps and better manners."""
    drop = 2 if expression == "startled" else 0
    skull(view, "skin", crown=(0, 4, 0, 20, 21, 21), jaw=(0, -13 - drop, 6, 11, 11, 14),
          cheeks=(11, -6, 12, 7), nose=((0, 1, 20), (0, -9, 27), 2.0, 4.4), neck=(-16, -34, 7))
    view.add("white", carve(ball(0, 6, -2, 23, 23, 23), front(11, 3, 1.2, 0.6)), "hair")
    shawl = melt(ball(0, 2, -5, 29, 31, 29), ball(0, 10, -9, 24, 25, 23), 0.8)
    view.add("violet", carve(shawl, front(0, 7, 0.24)), "shawl")
    view.add("violet", cloth(((-22, 16, 14), (-32, 32, 22), (-44, 44, 28), (-75, 50, 34)), 7, 0.06, 1.2), "shoulders")
    view.add("violet", limb((-9, -25, 18), (5, -38, 24), 5.5, 4), "knot")
    view.add("brass", ball(4, -33, 27, 4.4), "brooch")
    features(view, look("snuff", "snuff", "ember", "a"), expression, (8.5, -1, 20), brow=8, mouth=(0, -18 - drop, 21),
             glint=False)


def farmer(view, expression):
    """Chews on a stalk, and on what you said."""
    drop = 2 if expression == "startled" else 0
    skull(view, "ruddy skin", crown=(0, 5, 0, 20.5, 22, 22), jaw=(0, -14 - drop, 4, 16, 15, 16),
          cheeks=(11, -6, 12, 7.5), nose=((0, 1, 21), (0, -6, 26.5), 2.2, 4.2), neck=(-16, -38, 10.5), ears=(21, -3, 7))
    view.add("straw", carve(ball(0, 4, -3, 23, 22, 23), front(6, 0, 0.8, 0.3)), "hair")
    hat = (cloth(((22, 37, 33, 0, 2), (16, 43, 38, 0, 3)), 4, 0.05), cloth(((28, 22.5, 22.5), (21, 23.5, 23.5))),
           cloth(((44, 13, 13, 2, -4), (37, 19, 19, 0, -1), (24, 22.5, 22.5))))
    for part, name, group in zip(hat, ("straw", "red", "straw"), ("brim", "band", "hat")):
        view.add(name, tilted(part, 10, 0, 0.12), group)
    shirt = cloth(((-29, 18, 15), (-34, 36, 22), (-44, 48, 27), (-75, 54, 30)), 5, 0.03)
    view.add("linen", shirt, "shirt")
    view.add("blue", layer(shirt, slit(-48, -60, 20, 24), 0.06), "bib")
    for side in (-1, 1):
        view.add("blue", layer(shirt, slit(-20, -60, 3.6, 3.6, side * 20), 0.08), "bib")
    features(view, look("bellows", "taper", "rush", "c", "le"), expression, (8.8, 0, 21), brow=7.5,
             mouth=(0, -18 - drop, 21), glint=False)
    if expression != "startled":
        view.type(STALK, 12, -20, 24, 20)


def gatekeeper(view, expression):
    """Has let nobody through since noon, and nobody has come."""
    drop = 2 if expression == "startled" else 0
    lift = 2 if expression == "glad" else 0
    skull(view, "skin", crown=(0, 5, 0, 20.5, 22, 22), jaw=(0, -14 - drop, 4, 15.5, 15, 16),
          cheeks=(11, -6, 12, 7.5), nose=((0, 1, 21), (0, -6, 26.5), 2.4, 4.0), neck=(-16, -38, 11), ears=(21, -3, 6))
    view.add("brown", carve(ball(0, 2, -4, 22.5, 21, 22), front(4, -2, 0.7, 0.3)), "hair")
    view.add("steel", cloth(((19, 29, 27, 0, 1), (14, 34, 31, 0, 2))), "brim")
    view.add("steel", carve(ball(0, 18, 0, 25, 24, 25), below(18)), "helmet")
    view.add("steel", ball(0, 30, 0, 4.5, 13, 24), "ridge")
    for side in (-1, 1):
        view.trail("brown", f"moustache {side}", (side * 2, -12.5, 26, 3.6), (side * 9, -14, 24, 3.4),
                   (side * 15, -18 + lift * 2, 20, 1.4))
    view.add("steel", cloth(((-26, 19, 17), (-33, 24, 20), (-37, 34, 24))), "collar")
    body = cloth(((-33, 30, 22), (-44, 48, 27), (-75, 54, 30)))
    view.add("steel", body, "plate")
    view.add("red", layer(body, slit(-34, -60, 18, 22), 0.07), "tabard")
    features(view, look("snuff", "bellows", "bellows", "p", "dl"), expression, (8.8, -1, 21), brow=7,
             mouth=(0, -20 - drop, 21), glint=False)


def knight(view, expression):
    """Very brave, he says, and would you go first."""
    drop = 2 if expression == "startled" else 0
    skull(view, "skin", crown=(0, 5, 0, 20, 22, 21), jaw=(0, -13 - drop, 5, 13, 15, 15),
          cheeks=(10, -7, 12, 7), nose=((0, 1, 20), (0, -6, 24.5), 1.6, 2.6), neck=(-16, -36, 8))
    view.add("straw", carve(ball(0, 7, -1, 22.5, 21, 22.5), front(9, 4, 1.1, 0.5)), "hair")
    for x, y, z, thick in ((-13, 9, 19, 5), (-5, 12, 22, 5), (6, 11, 21, 5)):
        view.add("straw", limb((8, 22, 8), (x, y, z), thick, 1.4), "hair")
    helmet = ball(0, 4, -2, 28, 30, 28)
    view.add("silver", carve(helmet, front(0, 9, 0.1)), "helmet")
    view.add("brass", layer(carve(helmet, front(0, 9, 0.1)), carve(below(20), below(15)), 0.06), "helmet")
    view.trail("red", "plume", (0, 34, 8, 5), (4, 40, 0, 9), (14, 40, -12, 10), (26, 28, -20, 9), (34, 10, -22, 4))
    view.add("silver", cloth(((-26, 17, 16), (-34, 22, 19))), "collar")
    view.add("silver", cloth(((-33, 27, 20), (-44, 38, 25), (-75, 44, 28))), "plate")
    for side in (-1, 1):
        view.add("silver", ball(side * 35, -50, 2, 16, 14, 18), f"shoulder {side}")
    features(view, look("rush", "ember", "rush", "c", "Ld Md"), expression, (8.6, 0, 20), brow=8.5,
             mouth=(0, -17 - drop, 20))


def pedlar(view, expression):
    """Has one of everything, and a cousin who has the other."""
    drop = 2 if expression == "startled" else 0
    skull(view, "dark skin", crown=(0, 5, 0, 20.5, 22, 22), jaw=(0, -13 - drop, 4, 15, 14, 16),
          cheeks=(12, -5, 13, 8), nose=((0, 2, 21), (0, -7, 27.5), 2.4, 4.8), neck=(-16, -36, 9), ears=(21, -3, 7.5))
    beard = melt(ball(0, -19 - drop, 5, 19, 13, 17), ball(0, -31 - drop, 12, 10, 9, 9), 0.5)
    view.add("dark rust", carve(beard, ball(0, -10 - drop, 24, 14, 14, 16)), "beard")
    for side in (-1, 1):
        view.add("dark rust", limb((side * 2, -13, 26), (side * 13, -13, 22), 3.2, 1.4), f"moustache {side}")
        view.add("dark rust", limb((side * 20, 6, 4), (side * 19, -14, 6), 3.0, 4.5), "beard")
    view.add("brass", ball(-21.5, -11, 3, 2.6), "ring")
    view.add("green", cloth(((48, 4, 4, 20, -14), (40, 11, 11, 9, -9), (30, 19, 19, 2, -2), (14, 24, 24))), "cap")
    view.add("trim", cloth(((19, 25, 25), (12, 25.6, 25.6))), "cap band")
    view.add("violet", limb((-60, -22, -26), (60, -18, -26), 10), "carpet")
    view.add("brown", cloth(((-24, 44, 12, 0, -24), (-75, 50, 14, 0, -24))), "pack")
    view.add("green", cloth(((-29, 17, 14), (-34, 30, 20), (-44, 40, 26), (-75, 46, 30)), 5, 0.04), "coat")
    for side in (-1, 1):
        view.add("leather", limb((side * 22, -32, 12), (side * 24, -70, 30), 4), f"strap {side}")
    features(view, look("ember", "rush", "rush", "s", "lp"), expression, (9, 0, 21), brow=8,
             mouth=(0, -19.5 - drop, 22))


def boy(view, expression):
    """Sir Boy, of the pot."""
    drop = 2 if expression == "startled" else 0
    skull(view, "skin", crown=(0, 3, 0, 24, 22, 23), jaw=(0, -13 - drop, 6, 13, 12, 15),
          cheeks=(12, -9, 13, 8.5), nose=((0, -4, 22.5), (0, -7, 25.5), 1.4, 2.6), neck=(-18, -36, 5.6), ears=(25, -5,
                  7))
    view.add("straw", carve(ball(0, 5, -2, 26, 23, 24.5), front(9, 4, 1.0, 0.4)), "hair")
    for x, y, z in ((-14, 7, 20), (-4, 10, 24), (10, 8, 21)):
        view.add("straw", limb((4, 18, 10), (x, y, z), 5, 1.2), "hair")
    pot = tilted(carve(ball(0, 16, 0, 29, 26, 28), below(15)), 10, 0, 0.08)
    view.add("steel", pot, "pot")
    view.add("steel", cloth(((18, 30, 29), (14, 31, 30))), "rim")
    view.add("steel", limb((-28, 22, 2), (-50, 28, 0), 3.2), "handle")
    view.add("linen", cloth(((-28, 12, 10), (-34, 22, 15), (-43, 28, 20), (-75, 31, 22)), 5, 0.04), "shirt")
    view.add("wood", limb((22, -70, 20), (34, -14, 14), 4), "sword")
    view.add("wood", limb((17, -37, 22), (39, -42, 20), 3), "guard")
    features(view, look("taper", "taper", "taper", "c", "dl el"), expression, (10.5, -3, 22), brow=8,
             mouth=(0, -17 - drop, 22))
    view.type(THINGS["freckles"], -13, -11, 20, 9)
    view.type(THINGS["freckles"], 11, -11, 20, 9)


def girl(view, expression):
    """Will tell you about the well, whether you ask or not."""
    drop = 2 if expression == "startled" else 0
    view.candle = (20, -56, 46, 0.6)
    skull(view, "skin", crown=(0, 3, 0, 25, 23, 23.5), jaw=(0, -13 - drop, 6, 12.5, 12, 15),
          cheeks=(12, -9, 13, 8.5), nose=((0, -4, 23), (0, -7, 25.5), 1.3, 2.2), neck=(-18, -36, 5.4), ears=(25.5, -5,
                  6))
    view.add("fire", carve(ball(0, 6, -2, 27.5, 25, 26), front(10, 4, 1.1, 0.4)), "hair")
    for x, y, z, thick in ((-18, 4, 17, 6), (-9, 10, 23, 6), (3, 11, 24.5, 6), (13, 8, 21, 6)):
        view.add("fire", limb((-3, 26, 7), (x, y, z), thick, 1.6), "hair")
    for side in (-1, 1):
        view.trail("fire", f"braid {side}", (side * 26, 4, -4, 5), (side * 35, -4, -2, 6.5), (side * 38, -18, 2, 7),
                   (side * 35, -30, 4, 2))
        view.add("red", ball(side * 29, 4, -2, 3.6, 5.6, 5), f"ribbon {side}")
    dress = cloth(((-28, 11, 10), (-34, 21, 15), (-43, 27, 20), (-75, 31, 22)), 5, 0.05)
    view.add("linen", dress, "shirt")
    view.add("blue", layer(dress, slit(-40, -60, 14, 17), 0.07), "dress")
    features(view, look("taper", "taper", "ember", "C", "dG eM"), expression, (11, -4, 22.5), brow=9,
             mouth=(0, -17 - drop, 22))


FACES = {
    "Innkeeper": (innkeeper, 0.24, 0.06, 48),
    "Baker": (baker, -0.26, 0.06, 46),
    "OldWoman": (old_woman, 0.30, 0.16, 50),
    "Farmer": (farmer, -0.30, 0.04, 50),
    "Gatekeeper": (gatekeeper, 0.16, 0.02, 48),
    "Knight": (knight, 0.34, -0.04, 48),
    "Pedlar": (pedlar, 0.26, 0.08, 52),
    "Boy": (boy, 0.22, 0.12, 54),
    "Girl": (girl, 0.26, 0.14, 54),
    "PieSeller": (partial(baker, dress="red", shawl="blue", hair=("dark", "brown"), brows="p"), 0.26, 0.10, 46),
}
DRAWINGS = {f"faces/{name}": partial(face, *seen) for name, seen in FACES.items()}
