"""Faces for messages: each has a skull, an age and an attitude of its own; eyes and mouths are typed."""

from functools import partial

from drawing.materials import LIFT
from drawing.pixels import in_rows
from drawing.solids import ball, carve, cloth, front, layer, limb, melt, slit, tilted
from drawing.view import View

EXPRESSIONS = ("calm", "startled", "glad")
FACE_LIFT = LIFT | {"brown": 0.10, "dark skin": 0.34, "blue": -0.05, "red": -0.02, "violet": 0.04}

# Eyes, brows and mouths, calm, startled and glad. What is given for the left of the picture is mirrored for the right,
# unless that has its own; "-" is no row.
LOOKS = {
    "ember": {
        "left eye": """
            ...ssssss..  ....sssss..  ...........
            .ssssssssss  ..sssssssss  ....ssss...
            ss.abssba.s  .ssaWWWWWas  ..ssssssss.
            ..WWlsslWW.  s.aWbssbWWa  .sss....sss
            ..WWlsslWW.  ..WWlsslWWW  ss.......ss
            ..WWcsscWW.  ..WWlsslWWW  ...........
            ..aWCccCWa.  ..aWcsscWWa  ...........
            ....NNNNN..  ...aWCCWWa.  -
            -            ....NNNNN..  -
        """,
        "left brow": """
            ......pppp.  .........pp  ...pppppp..
            ..ppppppppp  ......ppppp  .pppppppppp
            ppppp......  ...ppppp...  ppp.....ppp
            -            .pppp......  -
            -            pp.........  -
        """,
        "mouth": """
            N........N  ..NNNN..  N..........N
            .NNNNNNNN.  .NssssN.  NNNNNNNNNNNN
            ...RRRR...  .NssssN.  .NWWWWWWWWN.
            -           .NkRRkN.  ..NRRRRRRN..
            -           ..NNNN..  ...NNNNNN...
        """,
    },
    "snuff": {
        "left eye": """
            ...AAAAAA..  ...ssssss..  ...........
            .ssssssssss  .ssaWWWWass  ....ssss...
            ss.adssda.s  ss.WdssdW.s  ..sss..sss.
            ..aWdssdWa.  ..WWdssdWW.  .ss......ss
            ...aaaaaa..  ..aWddddWa.  R..........
            R.........R  ....aaaa...  .R.RRRRRR..
            .RR.....RR.  R.........R  R..........
            ...RRRRR...  .RR.....RR.  -
            -            ...RRRRR...  -
        """,
        "left brow": """
            ......WWWWW.  ....WWWWWWW.  ...WWWWWW...
            ..WWWWWWWWWW  ..WWWWWWWWWW  .WWWWWWWWWW.
            WWWWWWWWWWWa  .WWWWaaaaaWW  WWWWWWWWWWWW
            WWaaaaa.....  WWWa........  Waa......aaW
        """,
        "right brow": """
            ..WWWWWW....  .WWWWWWW....  ...WWWWWW...
            WWWWWWWWWWW.  WWWWWWWWWW..  .WWWWWWWWWW.
            aWWWWWWWWWWW  WWaaaaaWWWW.  WWWWWWWWWWWW
            ......aaaWWW  ........aWWW  Waa......aaW
        """,
        "mouth": """
            -  .NNNN.  NNNNNNNN
            -  NkkkkN  .NRRRRN.
            -  NkkkkN  ..NNNN..
            -  .NNNN.  -
        """,
    },
    "rush": {
        "left eye": """
            ss..........  ss..sssss...  ss..........
            ssssssssss..  .ssssssssss.  ssss.ssss...
            .sssssssssss  ..sWWLsLWWss  ..sssssssss.
            ..sWLssLWWss  ..WWLsssLWW.  ...WLssLWsss
            ...WLssLWW..  ..aWLsssLWa.  ....bbbbbb..
            ...aWLLWWa..  ...aWLLLWa..  -
            ....bbbbb...  ....bbbb....  -
        """,
        "left brow": """
            ooo.........  ....ooooo...  oo..........
            oooooooo....  ..ooooooooo.  ooooooo.....
            .ooooooooooo  oooo....oooo  ..oooooooooo
            .....ooooooo  -             -
        """,
        "right brow": """
            ....oooooo..  ...ooooo....  ...oooooo...
            ..oooooooooo  .ooooooooo..  .ooooooooooo
            ooooooo..ooo  oooo....oooo  oooo......oo
            ooo.........  -             -
        """,
        "mouth": """
            ..........ss  ..pppp..  ...........ss
            .........ss.  .pssssp.  s........ssss
            ssssssssss..  .pssssp.  ssssssssssWs.
            ...bbbbb....  ..pppp..  .sWWWWWWWWs..
            -             -         ..ssssssss...
        """,
    },
    "bellows": {
        "left eye": """
            ..ssssss..  ..ssssss..  .........
            .ssssssss.  .sWWWWWWs.  ..sssss..
            .WWssWsWW.  sWWWWWWWWs  .ss...ss.
            .WWssssWW.  sWWssWWWWs  ss.....ss
            ..WlsslW..  sWWsssWWWs  .........
            ...RRRR...  .WWWWWWWW.  ..RRRRR..
            -           ..aWWWWa..  -
            -           ...RRRR...  -
        """,
        "left brow": """
            .........BB.  ........BBB.  ...BBBBBBB..
            ......BBBBBB  ......BBBBBB  .BBBBBBBBBBB
            ..BBBBBBBBBB  ....BBBBBBB.  BBBBBBBBBBBB
            BBBBBBBBB...  ..BBBBBB....  BBB.......BB
            BBBBB.......  BBBBBB......  -
            -             BBB.........  -
        """,
        "mouth": """
            ..NNNNNNN..  .NNNNNNNNNN.  NNNNNNNNNNNN
            .N.......N.  NWWWWWWWWWWN  .NWWWWWWWWN.
            -            NWWaWWWWaWWN  ..NRRRRRRN..
            -            NaWWWaaWWWaN  ...NNNNNN...
            -            .NNNNNNNNNN.  -
        """,
    },
    "taper": {
        "left eye": """
            ....ssssss...  ....sssss....  .............
            ..ssssssssss.  ..sssssssss..  ....sssss....
            .ssaWWWWWWass  .sWWWWWWWWWs.  ..sssssssss..
            ss.WWdsssdWWs  .sWWWWWWWWWWs  .sss.....sss.
            ...WWdsssdWW.  .WWWWdssdWWW.  sss.......sss
            ...WWdsssdWW.  .WWWWdssdWWW.  .............
            ...WWddsddWW.  .WWWWoddoWWW.  .............
            ...aWodddoWa.  .aWWWWWWWWWa.  -
            ....aWWWWWa..  ..aWWWWWWWa..  -
            .....NNNNN...  ....NNNNN....  -
        """,
        "left brow": """
            .......ccc  ......cccc  ...ccccc..
            ...cccccc.  ...ccccc..  .cccccccc.
            .cccc.....  .cccc.....  cc......cc
            cc........  cc........  -
        """,
        "mouth": """
            N.........N  .NNNN.  N..........N.b
            .NNNNNNNNNN  NkkkkN  NN........NN..
            ......NRRRN  NkRRkN  .NNNNNNNNNN..b
            ......NRRRN  .NNNN.  ....RRRR......
            .......NNN.  -       ..b......b....
        """,
    },
}
THINGS = {
    "brooch": """
        ..cccc..
        .cCTCCc.
        cCTFFCCc
        cCCFCCcc
        .cCCccl.
        ..llll..
    """,
    "glint": "WF W.",
    "great lantern": """
        ....kkkkkkk....
        ...kk.....kk...
        ...k.......k...
        ....kkbcckk....
        ..kkbbccCcbbkk.
        .kbbbbccCCcbbck
        .kkkkkkkkkkkkkk
        .kbkCCTTTCCkbck
        .kbkCTTFTTCkbck
        .kbkCTFWFTCkbck
        .kbkTFWWWFTkbck
        .kbkTFWWWFTkbck
        .kbkFFWWWFFkbck
        .kbkTFWWWFTkbck
        .kbkTFFWFFTkbck
        .kbkCTTkTTCkbck
        .kkkkkkkkkkkkkk
        ..kbbccCCccbbk.
        ...kkkkkkkkkk..
    """,
    "fingers": "TcTTcTTcT wcwwcwwcw .ll.ll.l.",
    "tally": """
        k..k..k..k.k
        k..k..k..kk.
        k..k..k.kk..
        k..k..kk.k..
        k..k.kk..k..
        k..kk.k..k..
        k.kk..k..k..
        kkk...k..k..
        kk.k..k..k..
    """,
    "soot": "....ccllllc. ..cllllllllc cllllbbllllc clllbbblllc. .cclllllc...",
    "speck": "..cclllc... cllllllllcc .cllllllllc ...clllc...",
    "candle end": """
        .....E.....
        ....ECE....
        ....CFC....
        ...ECWCE...
        ...CFWFC...
        ....CWC....
        ....ksk....
        ...kWWWk...
        ...kWWTk...
        ...kWFTk...
        bbbbbbbbbbb
        bcllllllllb
        blllllllllb
        bllllllllpb
        blllllllppb
        .bbbbbbbbb.
    """,
    "freckles": "l...l... ..l...l. ....l...",
}
THINGS = {name: tuple(rows.split()) for name, rows in THINGS.items()}


def column(rows, number):
    """One of several drawings side by side, without its empty rows."""
    return tuple(row for row in (line.split()[number] for line in rows.strip().splitlines()) if row != "-")


def features(view, look, expression, eyes, brow=9.5, mouth=None, glint=True):
    """Types eyes, brows and mouth; `eyes` is how far from the middle, how high and how far ahead."""
    look = {part: column(drawn, EXPRESSIONS.index(expression)) for part, drawn in look.items()}
    x, y, z = eyes
    brow += {"calm": 0, "startled": 3, "glad": 1.5}[expression]
    for side, way in (("left", -1), ("right", 1)):
        for part, height, near in (("eye", y, 9), ("brow", y + brow, 12)):
            rows = look.get(f"{side} {part}") or tuple(row[::-1] for row in look[f"left {part}"])
            view.type(rows, way * x, height, z, near)
    if look["mouth"]:
        view.type(look["mouth"], *mouth, 14)
    if glint and expression != "glad":
        view.type(THINGS["glint"], 1 - x, y + 0.6, z, 9)
        view.type(THINGS["glint"], x + 0.5, y + 0.6, z, 9)


def skull(view, skin, crown, jaw, cheeks, nose, neck, ears=None):
    """A head of its own: balls for crown, jaw and cheeks, a nose from its root to its tip, a neck and ears."""
    shape = melt(ball(*crown), ball(*jaw), 0.6)
    x, y, z, size = cheeks
    for side in (-1, 1):
        shape = melt(shape, ball(side * x, y, z, size, size * 0.9, size * 0.9), 0.5)
    view.add(skin, melt(shape, limb(*nose), 0.8), "head")
    top, low, thick = neck
    view.add(skin, limb((0, top, 0), (0, low, -2), thick, thick * 1.15), "neck")
    if ears:
        x, y, size = ears
        for side in (-1, 1):
            view.add(skin, ball(side * x, y, 0, size * 0.6, size, size * 0.7), f"ear {side}", shades=False)


def ember(view, expression, hood=True):
    """Young, level, and lit by what is carried."""
    view.candle = (24, -20, 38, 0.92)
    drop = 2 if expression == "startled" else 0
    skull(view, "skin", crown=(0, 5, 0, 23.5, 24, 23), jaw=(0, -12 - drop, 5, 13.5, 14, 15),
          cheeks=(11, -7, 13, 8), nose=((0, 0, 22), (0, -6, 25), 1.6, 2.6), neck=(-16, -34, 8.5))
    view.add("brown", carve(ball(0, 7, -1, 26, 25, 25.5), front(10, 4, 1.2, 0.55)), "hair")
    locks = ((-18, 11, 17, 6.5), (-11, 15, 22, 5.5), (-3, 17, 24.5, 5), (9, 17, 22.5, 5), (18, 11, 17, 6))
    for x, y, z, thick in locks:
        view.add("brown", limb((5, 25, 7), (x, y, z), thick, 1.4), "hair")
    if hood:
        whole = melt(ball(0, 2, -4, 34, 35, 33), ball(-3, 19, -9, 22, 24, 22), 0.9)
        view.add("red", carve(whole, front(0, 8, 0.28)), "hood")
        view.add("lining", carve(ball(0, 3, -3, 30.5, 33, 31), front(0, 11, 0.24)), "hood")
    else:
        view.add("red", melt(ball(-14, -27, -8, 17, 9, 15), ball(14, -27, -8, 17, 9, 15), 0.8), "hood")
        view.add("brown", ball(-8, 31, -12, 12, 10, 11), "knot")
        for side in (-1, 1):
            view.trail("brown", f"lock {side}", (side * 21, 8, 4, 6), (side * 25, -6, 6, 5), (side * 23, -18, 10, 2))
    view.add("leather", cloth(((-28, 11, 10), (-34, 15, 13), (-70, 30, 22))), "tunic")
    cloak = cloth(((-30, 17, 14), (-34, 28, 21), (-43, 42, 28), (-75, 52, 36)), 7, 0.07, 2.2)
    view.add("red", carve(cloak, slit(-33, -60, 2, 20)), "cloak")
    view.add("red", ball(0, -33, 2, 21, 5.5, 17), "cloak")
    view.add("red", limb((50, -64, 14), (31, -27, 30), 9, 7), "arm")
    view.add("skin", melt(ball(28, -20, 33, 5.4, 4.4, 5), ball(25, -21, 36, 3, 3.6, 3), 0.4), "hand")
    features(view, LOOKS["ember"], expression, (9.5, -1, 22), mouth=(0, -15.5 - drop, 21))
    view.type(THINGS["great lantern"], 23, -32, 40, 40)
    view.type(THINGS["fingers"], 23.5, -22.5, 42, 40)
    view.type(THINGS["brooch"], 0, -38, 25, 9)


def snuff(view, expression):
    """Old, narrow, all nose and ears; he has heard it before."""
    lift = 2.5 if expression == "glad" else 0
    skull(view, "skin", crown=(0, 6, 0, 20.5, 24, 22), jaw=(0, -14, 4, 12, 14, 14),
          cheeks=(12, -4, 13, 7), nose=((0, 1, 21), (0, -8, 27), 2.2, 5.6), neck=(-16, -34, 8), ears=(21.5, -3, 8))
    view.add("white", carve(ball(0, 4, -5, 24, 24, 23), front(0, -4, 0.6, 0.2)), "hair")
    beard = melt(ball(0, -25, 11, 17, 12, 13), ball(2, -41, 14, 11, 19, 10), 0.6)
    view.add("white", carve(beard, ball(0, -11, 24, 10, 6, 14)), "beard")
    for side in (-1, 1):
        view.add("white", limb((side * 2, -13.5, 26), (side * 17, -19 + lift * 1.6, 18), 4.0, 1.6), f"moustache {side}")
    hat = (cloth(((23, 33, 31, 0, 2), (18, 36, 34, 0, 2)), 3, 0.05), cloth(((29, 24, 24), (21, 24.5, 24.5))),
           cloth(((47, 15, 15, 7, -8), (39, 19.5, 19.5, 2, -3), (26, 23.5, 23.5))))
    for part, name, group in zip(hat, ("dark", "brass", "dark"), ("brim", "band", "hat")):
        view.add(name, tilted(part, 10, 0, 0.10), group)
    view.add("blue", cloth(((-28, 19, 15), (-34, 32, 22), (-44, 43, 28), (-75, 50, 34)), 5, 0.05, 0.9), "coat")
    features(view, LOOKS["snuff"], expression, (9, -2, 21), brow=8, mouth=(0, -23, 25), glint=False)


def rush(view, expression):
    """Lean and sharp, a brow raised at your sums."""
    drop = 2 if expression == "startled" else 0
    skull(view, "dark skin", crown=(0, 5, 0, 20.5, 23, 22), jaw=(0, -12 - drop, 5, 14, 16, 16),
          cheeks=(6, -6, 8, 9), nose=((0, 3, 21), (0, -7, 25.5), 1.6, 2.4), neck=(-16, -38, 7.5), ears=(20, -3, 6))
    for side in (-1, 1):
        grip = limb((side * 31, -38, -18), (side * 39, -12, -20), 2.8)
        view.add("leather", grip, f"hilt {side}")
        for share in (0.3, 0.55, 0.8):
            band = ball(side * (31 + 8 * share), -38 + 26 * share, -14, 6, 1.1, 9)
            view.add("straw", layer(grip, band, 0.1), f"hilt {side}")
        view.add("brass", ball(side * 40.5, -8, -20, 4.2), f"pommel {side}")
    view.add("brass", ball(-20.5, -10, 2, 2.2), "ring")
    view.add("silver", carve(ball(0, 7, -2, 22.8, 23.5, 23), front(9, 5, 1.1, 0.45)), "hair")
    for end, thick in (((-18, 9, 14), 6), ((-13, 14, 19), 6), ((-4, 17, 22), 5), ((14, 14, 18), 5), ((19, 2, 14), 4.5)):
        view.add("silver", limb((4, 27, 4), end, thick, 1.4), "hair", shades=False)
    view.add("brass", ball(-7, 31, -8, 7.5, 5, 7), "band")
    view.trail("silver", "tail", (-9, 36, -10, 5), (-18, 40, -14, 7), (-28, 36, -17, 7.5), (-34, 25, -19, 7),
               (-36, 10, -20, 5.5), (-33, -6, -20, 3.5), (-37, -18, -20, 1), shades=False)
    view.add("green", carve(cloth(((-22, 15, 14), (-34, 15, 14))), front(-22, 8, 0.4)), "collar")
    view.add("green", cloth(((-30, 13, 12), (-35, 27, 18), (-44, 36, 22), (-75, 38, 26))), "coat")
    view.add("silver", ball(-30, -46, 6, 15, 13, 18), "plate")
    features(view, LOOKS["rush"], expression, (8.6, 0, 20.5), brow=8, mouth=(0, -18 - drop, 20))
    view.type(THINGS["tally"], -33, -41, 26, 30)


def bellows(view, expression):
    """Built like a door, with the brows of somebody who has heard a noise."""
    drop = 2 if expression == "startled" else 0
    lift = 3 if expression == "glad" else 0
    view.candle = (-20, -34, 40, 0.55)
    skull(view, "ruddy skin", crown=(0, 6, 0, 22, 22.5, 22), jaw=(0, -13 - drop, 3, 20.5, 15, 18),
          cheeks=(13, -5, 14, 8.5), nose=((0, 1, 21), (0, -5, 26.5), 3, 5.6), neck=(-14, -40, 19), ears=(23, -1, 6))
    for side in (-1, 1):
        view.add("rust", limb((side * 22, 5, 2), (side * 22, -12, 4), 3.0, 5.5), "beard")
        view.trail("dark rust", f"moustache {side}", (side * 2, -12.0, 27, 3.8), (side * 8, -14.5, 26, 3.8),
                   (side * 13.5, -11.5 + lift, 23, 1.4))
    beard = melt(ball(0, -18 - drop, 4, 24, 16, 19), ball(0, -32 - drop, 12, 14, 10, 11), 0.5)
    view.add("rust", carve(beard, ball(0, -9 - drop, 24, 18, 17, 18)), "beard")
    shirt = cloth(((-27, 24, 18), (-33, 42, 24), (-44, 57, 30), (-75, 62, 32)), 5, 0.03)
    view.add("linen", shirt, "shirt")
    view.add("leather", layer(shirt, slit(-41, -60, 22, 26), 0.06), "apron")
    for side in (-1, 1):
        view.add("leather", layer(shirt, slit(-20, -60, 3.4, 3.4, side * 23), 0.08), "apron")
    features(view, LOOKS["bellows"], expression, (9, 2, 21.5), brow=7.5, mouth=(0, -21.5 - drop, 22), glint=False)
    view.type(THINGS["soot"], 7, 20, 18, 9)
    view.type(THINGS["speck"], -15, -5, 20, 9)
    view.type(THINGS["candle end"], -20, -41, 34, 30)


def taper(view, expression):
    """Small, all eyes, ears and hair; a loaf is never far."""
    full = expression == "glad"
    skull(view, "skin", crown=(0, 3, 0, 26, 23, 24), jaw=(0, -13, 6, 13, 12, 15),
          cheeks=(12, -10, 13, 11.5 if full else 8), nose=((0, -4, 23.5), (0, -7, 26.5), 1.4, 2.6),
          neck=(-18, -36, 5.6), ears=(27, -4, 8))
    view.add("fire", carve(ball(0, 6, -2, 28, 24, 26), front(11, 4, 1.2, 0.4)), "hair")
    spikes = (((0, 20, 0), (10, 46, -6), 14), ((-10, 18, 0), (-24, 36, -4), 9), ((13, 16, 0), (30, 29, -6), 8),
              ((-4, 22, 4), (-9, 42, 0), 8), ((-20, 10, 0), (-36, 18, -4), 7), ((4, 26, 8), (-13, 11, 25), 6),
              ((4, 26, 8), (-1, 13, 27), 5), ((4, 26, 8), (11, 12, 25), 5.5), ((12, 22, 6), (22, 7, 17), 5))
    for start, end, thick in spikes:
        view.add("fire", limb(start, end, thick, 1.2), "hair", shades=False)
    loaf = limb((-14, -60, -18), (-33, -8, -20), 9, 7.5)
    if full:
        crumb = limb((-14, -60, -18), (-33, -8, -20), 8.4, 6.9)
        for x, y, size in ((-23, -8, 10), (-35, 1, 8.5)):
            crumb = carve(crumb, ball(x, y, -18, size - 2, size - 2, 20))
            loaf = carve(loaf, ball(x, y, -18, size, size, 20))
        view.add("tallow", crumb, "loaf")
    view.add("crust", loaf, "loaf")
    for share in (0.45, 0.65, 0.85):
        view.add("tallow", layer(loaf, ball(-14 - 19 * share, -60 + 52 * share, -10, 6, 2, 9)), "loaf")
    view.add("violet", cloth(((-28, 12, 10), (-34, 22, 15), (-43, 28, 20), (-75, 30, 22)), 5, 0.04), "coat")
    view.add("tallow", cloth(((-23, 11, 11), (-27, 16, 14), (-33, 17, 15)), 5, 0.05), "scarf")
    features(view, LOOKS["taper"], expression, (11, -4, 23), brow=9, mouth=(0, -17, 23))
    view.type(THINGS["freckles"], -14, -12, 21, 9)
    view.type(THINGS["freckles"], 12, -12, 21, 9)


def face(build, turn, pitch, middle):
    """How far the head is turned, from how far above it is seen, and where its middle is."""
    expressions = []
    for expression in EXPRESSIONS:
        view = View(96, 96, middle, pitch=pitch, lamp=(-0.5, 0.5, 0.7), turn=turn, size=2.6)
        view.rays, view.steps, view.least = 2, (0.42, 0.64, 1.0), 10
        build(view, expression)
        expressions.append(view.picture(FACE_LIFT))
    return in_rows(expressions, len(EXPRESSIONS))


FACES = {
    "Ember": (ember, 0.30, 0.06, 48),
    "EmberMorning": (partial(ember, hood=False), 0.30, 0.06, 48),
    "Snuff": (snuff, 0.36, 0.10, 50),
    "Rush": (rush, 0.42, 0.00, 48),
    "Bellows": (bellows, 0.12, 0.02, 40),
    "Taper": (taper, 0.28, 0.16, 56),
}
DRAWINGS = {f"faces/{name}": partial(face, *seen) for name, seen in FACES.items()}
