"""Pictures whose every pixel is one of the game's colours, typed as a letter."""

from drawing.clusters import BESIDE
from picture import PALETTE, distance, save_pixels

# The cold ones, earth, light, dusk, red, green, stone; each from dark to light.
LETTERS = dict(zip("kmnedio" "spblcw" "ECTFW" "PHRA" "NBY" "fMGL" "SOa", PALETTE))
SOLID = 16  # alphas are sixteenths


def typed(rows):
    """Each letter of the rows with its place. A space or a dot is nothing."""
    return [(x, y, letter) for y, row in enumerate(rows) for x, letter in enumerate(row) if letter not in " ."]


def grade(value, steps, last):
    """The letter of the first step that the value is below, as in ((0.2, "k"), (0.8, "S")), or the last one."""
    return next((letter for limit, letter in steps if value < limit), last)


class Pixels:
    """`spots` holds the letter of each place; a place without one is clear."""

    def __init__(self, width, height, fill=None):
        self.width, self.height = width, height
        self.spots, self.alphas = {}, {}
        self.settings = {}  # how the game is to use it: the fields of a Texture
        if fill:
            self.box(0, 0, width, height, fill)

    def holds(self, x, y):
        return 0 <= x < self.width and 0 <= y < self.height

    def get(self, x, y):
        return self.spots.get((x, y))

    def put(self, x, y, letter, alpha=SOLID):
        """A dot takes away what is there."""
        place = int(x), int(y)
        if not self.holds(*place):
            return
        self.alphas.pop(place, None)
        if letter == ".":
            self.spots.pop(place, None)
        else:
            self.spots[place] = letter
            if alpha != SOLID:
                self.alphas[place] = alpha

    def box(self, x, y, width, height, letter, alpha=SOLID):
        for row in range(int(y), int(y + height)):
            for column in range(int(x), int(x + width)):
                self.put(column, row, letter, alpha)
        return self

    def each(self, rule):
        """`rule(x, y)` gives a letter, or nothing to leave what is there."""
        for y in range(self.height):
            for x in range(self.width):
                letter = rule(x, y)
                if letter:
                    self.put(x, y, letter)
        return self

    def fill(self, area, letter):
        for x, y in area:
            self.put(x, y, letter)
        return self

    def type(self, x, y, rows, mirrored=False):
        """Rows of letters; a space or a dot leaves what is there."""
        for dx, dy, letter in typed([row[::-1] for row in rows] if mirrored else rows):
            self.put(x + dx, y + dy, letter)
        return self

    def sign(self, x, y, rows, letter):
        """Each # of the rows, in one colour."""
        return self.fill([(x + dx, y + dy) for dx, dy, dot in typed(rows) if dot == "#"], letter)

    def lay(self, other, x=0, y=0):
        """Another picture over this one. Where it is half clear, this one has gone."""
        x, y = round(x), round(y)
        for (column, row), letter in other.spots.items():
            self.put(x + column, y + row, letter, other.alphas.get((column, row), SOLID))
        return self

    def cut(self, x, y, width, height):
        result = Pixels(width, height)
        for row in range(height):
            for column in range(width):
                if letter := self.get(x + column, y + row):
                    result.put(column, row, letter, self.alphas.get((x + column, y + row), SOLID))
        return result

    def mirrored(self):
        result = Pixels(self.width, self.height)
        result.spots = {(self.width - 1 - x, y): letter for (x, y), letter in self.spots.items()}
        return result

    def recoloured(self, pairs):
        """`pairs` as in "WS Tn": wax becomes slate, tallow night."""
        swap = dict(pairs.split())
        result = Pixels(self.width, self.height)
        result.spots = {place: swap.get(letter, letter) for place, letter in self.spots.items()}
        return result

    def cleaned(self, wraps=False):
        """Without stray pixels: what has no like beside it takes its neighbours' colour."""
        old = dict(self.spots)
        for (x, y), letter in old.items():
            places = [(x + dx, y + dy) for dx, dy in BESIDE]
            if wraps:
                places = [(px % self.width, py % self.height) for px, py in places]
            near = [old.get(place, ".") for place in places if wraps or self.holds(*place)]
            if letter not in near:
                self.put(x, y, max(near, key=near.count))
        return self

    def outlined(self, toward="k", away="k"):
        """With a line around it, which may be softer toward the lamp."""
        inside = set(self.spots)
        for x, y in {(x + dx, y + dy) for x, y in inside for dx, dy in BESIDE} - inside:
            self.put(x, y, away if (x - 1, y) in inside or (x, y - 1) in inside else toward)
        return self

    def shadowed(self, x, y, wide, tall, letter="k", alpha=SOLID):
        """With a flat dark spot under it, where the thing leaves room."""
        for row in range(int(y - tall), int(y + tall) + 1):
            for column in range(int(x - wide), int(x + wide) + 1):
                far = ((column + 0.5 - x) / wide) ** 2 + ((row + 0.5 - y) / tall) ** 2
                if far < 1 and (column, row) not in self.spots:
                    self.put(column, row, letter, alpha)
        return self

    def with_settings(self, **settings):
        self.settings |= settings
        return self

    def save(self, name):
        """Writes game/art/NAME.png, and its settings beside it."""
        alphas = self.alphas.get
        spots = {place: (LETTERS[letter], alphas(place, SOLID) / SOLID) for place, letter in self.spots.items()}
        save_pixels(name, self.width, self.height, spots, self.settings)


def in_rows(pictures, columns):
    """Pictures of one size as a sheet."""
    pictures = list(pictures)
    width, height = pictures[0].width, pictures[0].height
    sheet = Pixels(width * columns, height * -(-len(pictures) // columns))
    for number, each in enumerate(pictures):
        sheet.lay(each, number % columns * width, number // columns * height)
    return sheet.with_settings(columns=columns, rows=sheet.height // height)


def nearest(picture):
    """A painted picture in the game's colours, without a pattern."""
    result = Pixels(picture.width, picture.height)
    names = dict(zip(PALETTE, LETTERS))
    for at, (color, alpha) in enumerate(zip(picture.colors, picture.alphas)):
        if alpha >= 0.5:
            found = min(PALETTE, key=lambda name: distance(PALETTE[name], color))
            result.put(at % picture.width, at // picture.width, names[found])
    return result
