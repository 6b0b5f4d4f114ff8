"""Figures of soft bodies: outlines are drawn by hand, roundness and light are computed, colours come in few steps."""

import math

from drawing.clusters import AROUND, absorb
from drawing.light import DUSK, facing, lit, unit
from drawing.pixels import Pixels, typed
from drawing.shapes import ball, blob, limb, swell


class Figure:
    """Bodies are laid one over the other, the last in front."""

    def __init__(self, width, height):
        self.width, self.height = width, height
        self.spots = {}  # place -> [brightness, colours, letter of its rim of light]
        self.typed = {}  # place -> letter, laid over everything

    def add(self, pixels, colors, bulge=1.0, light=0.0, key=0.88, flat=False, rim="d", rim_at=0.80, cast=(3, 2, 0.28),
            edge=True, carve=None, tone=None, form=None):
        """Lays a body over what is there, and its shadow beside it.

        `key` is how much of the lamp it takes; what glows takes none. `flat` is for what lies on a body or glows.
        `carve` changes its heights, `tone` its brightness; `form` is a larger shape that it is a part of.
        """
        pixels = {(x, y) for x, y in pixels if 0 <= x < self.width and 0 <= y < self.height}
        if not pixels:
            return
        if cast and not flat:
            self.shade(pixels, *cast)
        heights = swell(pixels | (form or set())) if key else {}
        if carve:
            heights = {place: height + carve(*place) for place, height in heights.items()}
        for x, y in pixels:
            across = heights.get((x - 1, y), 0) - heights.get((x + 1, y), 0)
            down = heights.get((x, y - 1), 0) - heights.get((x, y + 1), 0)
            normal = unit(across / 2 * bulge, down / 2 * bulge, 1)
            bright = 0.10 + light + key * lit(normal) + (tone(x, y) if tone else 0)
            has_rim = rim and not flat and facing(normal, DUSK) > rim_at
            self.spots[x, y] = [bright, colors, rim if has_rim else None]
        if edge and not flat:  # a dark line where it turns away from the light before another body
            for x, y in pixels:
                for other in ((x + 1, y), (x, y + 1)):
                    if other not in pixels and other in self.spots:
                        self.spots[other][0] -= 0.45

    def shade(self, pixels, right, down, strength):
        fallen = {(x + dx, y + dy) for x, y in pixels for dx, dy in ((right, down), (right // 2, down // 2))}
        for place in fallen - pixels:
            if place in self.spots:
                self.spots[place][0] -= strength

    def shadow(self, x, y, wide, tall):
        """Where it stands."""
        for place in ball(x, y, wide, tall):
            if 0 <= place[0] < self.width and 0 <= place[1] < self.height:
                self.spots[place] = [0, "k", None]

    def glow(self, x, y, radius, strength):
        """A small light within the figure."""
        for place, spot in self.spots.items():
            far = math.dist(place, (x, y)) / radius
            if far < 1:
                spot[0] += strength * (1 - far) ** 1.5

    def leg(self, points, thick, colors, light=0.0, **more):
        """Hard pieces from the body to the foot: each is thickest in its middle, with a knob at each joint."""
        pieces = list(zip(points, points[1:], thick, thick[1:]))
        for number in range(len(pieces) - 1, -1, -1):
            (x1, y1), (x2, y2), r1, r2 = pieces[number]
            long = math.hypot(x2 - x1, y2 - y1) or 1
            bow = 0.06 * long * (1 if x2 > x1 else -1)
            middle = ((x1 + x2) / 2 + (y2 - y1) / long * bow, (y1 + y2) / 2 - (x2 - x1) / long * bow)
            is_foot = number == len(pieces) - 1
            radii = [r1 * 0.72, (r1 + r2) * 0.56, 0.5 if is_foot else r2 * 0.66]
            self.add(limb([(x1, y1), middle, (x2, y2)], radii), colors, light=light, **more)
            if not is_foot:
                self.add(ball(x2, y2, r2 * 1.12), colors, light=light + 0.10, cast=None)

    def flame(self, x, foot, wide, tall):
        """With a bright heart."""
        for share, color in ((1, "E"), (0.82, "C"), (0.62, "F"), (0.36, "W")):
            w, t, low = wide * share / 2, tall * share, foot - (1 - share) * tall * 0.14
            outline = ((x + 0.12 * t, low - t, 1), (x + w * 0.55, low - t * 0.58), (x + w, low - t * 0.26),
                       (x + w * 0.5, low - 1),
                       (x, low), (x - w * 0.5, low - 1), (x - w, low - t * 0.28), (x - w * 0.35, low - t * 0.62))
            self.add(blob(*outline), color, key=0, flat=True)

    def type(self, x, y, rows):
        """Letters of colours, laid over everything; a space leaves what is there."""
        self.typed.update({(x + dx, y + dy): letter for dx, dy, letter in typed(rows)})

    def trim(self, rows):
        """Takes rows off the top."""
        self.spots = {(x, y - rows): spot for (x, y), spot in self.spots.items()}
        self.typed = {(x, y - rows): letter for (x, y), letter in self.typed.items()}
        self.height -= rows

    def letters(self):
        result = {}
        for (x, y), (bright, colors, rim) in self.spots.items():
            step = min(max(int(bright * len(colors)), 0), len(colors) - 1)
            is_dark = step < len(colors) * 0.55
            is_outside = any((x + dx, y + dy) not in self.spots for dx, dy in ((1, 0), (0, -1), (1, -1), (2, 0),
                    (0, -2)))
            result[x, y] = rim if rim and is_dark and is_outside else colors[step]
        for _ in range(3):
            absorb(result, 4, steps=AROUND)
        return result | self.typed

    def picture(self):
        result = Pixels(self.width, self.height)
        for place, letter in self.letters().items():
            result.put(*place, letter)
        return result
