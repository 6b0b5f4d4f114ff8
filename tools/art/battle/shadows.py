"""Dezur's first form: the party's own shadows, as large as the candle throws them. Only their outlines count."""

from functools import partial

from drawing.body import EYE
from drawing.pixels import Pixels
from drawing.shapes import ball
from drawing.view import View
from people.travellers import BIG_EYE, DARK_EYE, FIGURES, LANTERN, OLD_EYE, WICK

LARGER = 4  # than the person who throws it
BRIGHT = {EYE: (4, 5), OLD_EYE: (5, 3), DARK_EYE: (5, 4), BIG_EYE: (6, 6), LANTERN: (8, 11), WICK: (6, 9)}


def shadow(figure):
    """Light falls through its eyes, and through the flame that it carries."""
    view = View(32, 48, 45)
    view.rays = LARGER
    figure(view, 0)
    view.spots()
    s = Pixels(32 * LARGER, 48 * LARGER).fill(view.hits, "k")
    for rows, point, _ in view.stamps:
        if rows in BRIGHT:
            x, y, _ = view.place(*point)
            s.fill(ball(x * LARGER, y * LARGER, *BRIGHT[rows]), ".")
    return s


DRAWINGS = {f"foes/ShadowOf{name}": partial(shadow, figure) for name, figure in FIGURES.items() if "[" not in name}
