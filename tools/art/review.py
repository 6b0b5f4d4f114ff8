"""Lays finished pictures side by side and enlarges them, to judge them:

    python3 tools/art/review.py build/review.png --scale 3 --ground f icons/ "people/Ember"

takes all pictures below game/art/ whose names hold one of the words. `--frames` takes sheets apart, so that a
movement can be read from left to right, and `--width` says when a new row begins, in pixels of the pictures.
"""

import argparse
import pathlib

from drawing.pixels import LETTERS, SOLID, Pixels
from drawing.reading import frames, read
from picture import ART, PALETTE, mix, write_colors


def side_by_side(pictures, width, ground, gap=4):
    places, x, y, tall = [], gap, gap, 0
    for each in pictures:
        if x > gap and x + each.width + gap > width:
            x, y, tall = gap, y + tall + gap, 0
        places.append((each, x, y))
        x, tall = x + each.width + gap, max(tall, each.height)
    sheet = Pixels(max(x + each.width for each, x, _ in places) + gap, y + tall + gap, ground)
    return places, sheet


def save(path, places, sheet, scale):
    """Mixes what is half clear with the ground."""
    colors = [[PALETTE[LETTERS[sheet.get(x, y)]] for x in range(sheet.width)] for y in range(sheet.height)]
    for picture, left, top in places:
        for (x, y), letter in picture.spots.items():
            share = picture.alphas.get((x, y), SOLID) / SOLID
            colors[top + y][left + x] = mix(colors[top + y][left + x], PALETTE[LETTERS[letter]], share)
    write_colors(path, [[color for color in row for _ in range(scale)] for row in colors for _ in range(scale)])


if __name__ == "__main__":
    parser = argparse.ArgumentParser(description=__doc__, formatter_class=argparse.RawDescriptionHelpFormatter)
    parser.add_argument("out", type=pathlib.Path)
    parser.add_argument("words", nargs="+")
    parser.add_argument("--scale", type=int, default=1)
    parser.add_argument("--ground", default="m", help="a colour's letter")
    parser.add_argument("--width", type=int, default=480)
    parser.add_argument("--frames", action="store_true")
    options = parser.parse_args()
    paths = sorted(ART.rglob("*.png"))
    pictures = [read(path) for path in paths if any(word in str(path.relative_to(ART)) for word in options.words)]
    if not pictures:
        parser.error(f"there is no picture whose name holds {' or '.join(options.words)}")
    if options.frames:
        pictures = [frame for picture in pictures for frame in frames(picture)]
    save(options.out, *side_by_side(pictures, options.width, options.ground), options.scale)
