"""Those who wait in the dark, as they are seen from afar: small, and already coming."""

from functools import partial

from drawing.body import sheet
from drawing.solids import ball, below, carve, cloth, layer, limb, melt

FLAME = (".E.", "ECE", "CFC", "CWC", "ECE")
GLINT, SPARK = ("C", "E"), ("FF", "CC")


def drip(view, step):
    """A candle that wants to be somebody. It leans to where it flows."""
    sway, squat = step * 1.2, 1.2 * abs(step)
    view.candle = (sway, 34 - squat, 3, 0.7)
    body = cloth(((27 - squat, 2.2, 2.2, sway), (20 - squat, 5.0, 4.6, sway * 0.7), (10, 7.4, 6.6, sway * 0.3),
                  (0.4, 10.6 + squat, 9.0 + squat)), 5, 0.08, step)
    view.add("tallow", body, "body")
    for side in (-1, 1):
        view.add("tallow", limb((side * 6 + sway, 17 - squat, 1), (side * (10 + step * side), 8 + step * side * 2,
                3.6), 2.2, 2.6), f"arm {side}")
        view.add("lining", layer(body, ball(sway * 0.6 + side * 3.0, 18.4 - squat, 6, 1.9, 2.5, 6), 0.12), "eyes")
    view.add("lining", layer(body, ball(sway * 0.5, 11.6 - squat * 0.5, 7, 3.0, 2.6 + squat, 6), 0.12), "mouth")
    view.add("dark", limb((sway, 26 - squat, 0), (sway * 1.3, 29 - squat, 0), 0.9), "pole")
    view.type(FLAME, sway * 1.4, 32 - squat, 0)


def moth(view, step):
    """Wings up, wings level, wings down; it never lands."""
    lift = 14 + step * 2
    for side in (-1, 1):
        tip = (side * (12 - abs(step) * 2), lift + 5 - step * 7, -2.0)
        low = (side * (9 - abs(step)), lift - 4 - step * 4, -3.0)
        view.add("straw", melt(limb((side * 2, lift + 3, -1), tip, 2.6, 4.4), limb((side * 2, lift, -1), low, 2.4,
                3.2), 0.4), f"wing {side}")
        view.add("fire", ball(*tip[:2], tip[2] + 2.6, 2.0), f"wing {side}")
        view.add("brown", limb((side * 1.4, lift + 7, 4), (side * 4.6, lift + 12, 6.4), 0.9, 0.7), "pole")
        view.type(SPARK, side * 2.4, lift + 5.6, 7.4, 5)
    view.add("white", limb((0, lift + 3, 2), (0, lift - 4, -4), 3.6, 2.0), "body")
    view.add("white", ball(0, lift + 5, 4, 3.8, 3.4, 3.4), "head")


def rat(view, step):
    """Brown, greasy, with a stump of candle that grew on."""
    bounce = 0.0 if step else 0.6
    for side in (-1, 1):
        for end in (-1, 1):
            foot = (side * 3.4, 1.2, end * 4.6 + step * side * end * 2.4)
            view.add("skin", limb((side * 3.0, 4, end * 4.4), foot, 1.4, 1.3), f"leg {side} {end}")
    view.candle = (0, 18, -2, 0.6)
    body = melt(ball(0, 7 + bounce, -2.5, 6.2, 5.8, 7.0), ball(0, 6.4 + bounce, 6, 4.0, 3.8, 4.6), 0.6)
    view.add("leather", body, "body")
    view.add("tallow", layer(body, carve(ball(0, 13, -3, 7, 6, 7), below(7.6 + bounce)), 0.08), "tallow")
    view.add("white", limb((0, 11, -3), (0, 15.4 + bounce, -3), 1.9), "stump")
    view.add("skin", ball(0, 6 + bounce, 10.6, 1.2), "nose")
    for side in (-1, 1):
        view.add("skin", ball(side * 3.4, 10.4 + bounce, 4.2, 2.1, 2.3, 1.2), f"ear {side}")
        view.type(GLINT, side * 1.9, 8 + bounce, 8.6, 5)
    view.trail("skin", "tail", (0, 5, -9, 1.2), (step * 2, 4, -13, 1.0), (step * 3, 8, -16, 0.9))
    view.type(FLAME[1:], 0, 19 + bounce, -3)


def snuffer(view, step):
    """A hat without anybody, in boots without anybody."""
    drop = -1.0 if step else 0.0
    for side in (-1, 1):
        foot = (side * 3.8, 2.4 + (2.0 if step * side < 0 else 0), step * side * 4.6)
        view.add("boots", limb((foot[0], 8.6 + drop, foot[2] * 0.6), foot, 2.8, 2.6), f"leg {side}")
        view.add("boots", limb(foot, (foot[0], foot[1] - 0.2, foot[2] + 3), 2.4, 2.2), f"leg {side}")
    hat = cloth(((38 + drop, 1.6, 1.6, step * 1.4, -1.6), (28 + drop, 4.6, 4.6, step * 0.8, -0.6),
                 (18 + drop, 9.0, 8.4, step * 0.4), (13.4 + drop, 12.4, 11.0)), 0)
    view.add("straw", carve(hat, cloth(((16 + drop, 8.0, 7.4), (13 + drop, 11.0, 9.8)))), "hat")
    for high in (19.5, 29):
        view.add("wood", layer(hat, carve(below(high + 1.4 + drop), below(high + drop)), 0.06), "hat")
    view.add("dark", cloth(((16 + drop, 7.4, 6.8), (12.8 + drop, 10.8, 9.6))), "dark")
    view.add("straw", ball(step * 1.5, 39.6 + drop, -1.8, 2.0), "ring")
    for side in (-1, 1):
        view.type(GLINT, side * 2.6, 9.8 + drop, 10.8, 20)


FIGURES = {"Drip": drip, "Moth": moth, "Rat": rat, "Snuffer": snuffer}
DRAWINGS = {f"people/{name}": partial(sheet, figure) for name, figure in FIGURES.items()}
DRAWINGS["people/Moth"] = partial(sheet, moth, 6)
