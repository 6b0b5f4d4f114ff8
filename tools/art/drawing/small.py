"""Small things of few pixels: shapes by hand, light from the upper left, one ink line around."""

from drawing.clusters import AROUND, BESIDE, absorb
from drawing.light import lit, unit
from drawing.materials import THINGS
from drawing.pixels import Pixels, typed
from drawing.shapes import swell

STEPS = (0.34, 0.60, 0.86)  # the brightness at which the next tone begins


class SmallThing:
    def __init__(self, width=24, height=None):
        self.width, self.height = width, height or width
        self.bodies, self.typed = {}, {}  # place -> letter and material; place -> letter

    def add(self, pixels, material, light=0.0, line=True, flat=None):
        """Lays a body over what is there. `flat` is one of its tones, from 1 to 4, in place of computed light."""
        pixels = {(x, y) for x, y in pixels if 0 <= x < self.width and 0 <= y < self.height}
        tones = THINGS[material]
        if line:
            for x, y in pixels:
                for dx, dy in BESIDE:
                    other = (x + dx, y + dy)
                    if other in self.bodies and other not in pixels:
                        behind = self.bodies[other][1]
                        self.bodies[other] = behind[0], behind
        heights = {} if flat or not pixels else swell(pixels, 40)
        for place in pixels:
            self.bodies[place] = tones[flat or self.tone(heights, *place, light)], tones
        return self

    def tone(self, heights, x, y, light):
        near = [[heights.get((x + dx, y + dy), 0) for dx in (-1, 0, 1)] for dy in (-1, 0, 1)]
        (nw, above, ne), (left, _, right), (sw, below, se) = near
        across = (nw + 2 * left + sw - ne - 2 * right - se) / 8
        down = (nw + 2 * above + ne - sw - 2 * below - se) / 8
        bright = light + 0.12 + 0.88 * lit(unit(across, down, 1))
        tone = 1 + sum(bright > step for step in STEPS)
        has_edge_to_lamp = (not left or not above) and right and below
        return min(tone + 1, 4) if has_edge_to_lamp else tone

    def type(self, x, y, rows):
        """Letters of colours, laid over everything; a space leaves what is there."""
        self.typed.update({(x + dx, y + dy): letter for dx, dy, letter in typed(rows)})
        return self

    def sign(self, rows, letter, shade):
        """Each # of the rows, in the middle, with a shadow of its own."""
        left, top = self.width // 2 - len(rows[0]) // 2, self.height // 2 - (len(rows) + 1) // 2
        marks = {(left + x, top + y) for y, row in enumerate(rows) for x, dot in enumerate(row) if dot == "#"}
        self.typed.update({(x + dx, y + dy): shade for x, y in marks for dx, dy in ((1, 0), (0, 1), (1, 1))})
        self.typed.update({place: letter for place in marks})
        return self

    def picture(self):
        letters = {place: body[0] for place, body in self.bodies.items()}
        absorb(letters, 2, steps=AROUND)
        letters.update(self.typed)
        result = Pixels(self.width, self.height)
        for x, y in letters:
            result.fill({(x + dx, y + dy) for dx, dy in BESIDE}, "k")
        for place, letter in letters.items():
            result.put(*place, letter)
        return result
