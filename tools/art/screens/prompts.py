"""Prompts of 16 pixels: a key's cap, or what a gamepad has in its place. What is pressed in a fight also has 24."""

from functools import partial

from drawing.pixels import Pixels
from screens.icons import seal, small_seal

LETTERS = {  # five columns from the left; the lowest bit is the top row
    "A": "7E1111117E", "B": "7F49494936", "C": "3E41414122", "D": "7F4141221C", "E": "7F49494941", "F": "7F09090901",
    "G": "3E4149497A", "H": "7F0808087F", "I": "00417F4100", "J": "2040413F01", "K": "7F08142241", "L": "7F40404040",
    "M": "7F020C027F", "N": "7F0408107F", "O": "3E4141413E", "P": "7F09090906", "Q": "3E4151215E", "R": "7F09192946",
    "S": "4649494931", "T": "01017F0101", "U": "3F4040403F", "V": "1F2040201F", "W": "3F4038403F", "X": "6314081463",
    "Y": "0708700807", "Z": "6151494543", "0": "3E5149453E", "1": "00427F4000", "2": "6251494946", "3": "2241494936",
    "4": "1814127F10", "5": "2745454539", "6": "3E49494932", "7": "0171090503", "8": "3649494936", "9": "264949493E",
}
SIGNS = {
    "Plus": (
        "....#....",
        "....#....",
        "....#....",
        ".#######.",
        "....#....",
        "....#....",
        "....#....",
    ),
    "Minus": (
        ".#######.",
    ),
    "Up": (
        "....#....",
        "...###...",
        "..#####..",
        ".#######.",
        "...###...",
        "...###...",
        "...###...",
    ),
    "Right": (
        "....#....",
        "....##...",
        "#######..",
        "########.",
        "#######..",
        "....##...",
        "....#....",
    ),
    "Down": (
        "...###...",
        "...###...",
        "...###...",
        ".#######.",
        "..#####..",
        "...###...",
        "....#....",
    ),
    "Left": (
        "....#....",
        "...##....",
        "..#######",
        ".########",
        "..#######",
        "...##....",
        "....#....",
    ),
    "Enter": (
        ".......##",
        ".......##",
        "..#....##",
        ".##....##",
        "#########",
        "#########",
        ".##......",
        "..#......",
    ),
    "Space": (
        ".........",
        ".........",
        "##.....##",
        "##.....##",
        "#########",
        "#########",
    ),
    "Shift": (
        "....#....",
        "...#.#...",
        "..#...#..",
        ".#.....#.",
        "###...###",
        "..#...#..",
        "..#####..",
    ),
    "Tab": (
        "..#....##",
        "..##...##",
        "######.##",
        "#########",
        "######.##",
        "..##...##",
        "..#....##",
    ),
    "PageUp": (
        "##..###",
        "#.#.#..",
        "##..#.#",
        "#...###",
        ".......",
        "...#...",
        "..###..",
        ".#####.",
    ),
    "PageDown": (
        "##..###",
        "#.#.#..",
        "##..#.#",
        "#...###",
        ".......",
        ".#####.",
        "..###..",
        "...#...",
    ),
    "Backspace": (
        "...#######",
        "..########",
        ".###.#.###",
        "#####.####",
        ".###.#.###",
        "..########",
        "...#######",
    ),
    "Escape": (
        "###..##..##",
        "#...#...#..",
        "##...#..#..",
        "#.....#.#..",
        "###.##...##",
    ),
}
SMALL_NUMBERS = {"1": (".#.", "##.", ".#.", ".#.", "###"), "2": ("##.", "..#", ".#.", "#..", "###")}


def letter_rows(letter):
    columns = bytes.fromhex(LETTERS[letter])
    return ["".join(".#"[column >> row & 1] for column in columns) for row in range(7)]


def cap(rows):
    """A key, worn and warm."""
    key = Pixels(16, 16)
    for x, y, width, height, letter in (
        (1, 0, 14, 16, "k"), (0, 1, 16, 14, "k"), (1, 1, 14, 14, "c"), (1, 13, 14, 2, "l"), (2, 1, 12, 11, "F"),
        (1, 2, 1, 9, "F"), (14, 2, 1, 9, "T"), (2, 11, 12, 1, "T"),
    ):
        key.box(x, y, width, height, letter)
    return key.sign(8 - len(rows[0]) // 2, 2 + (9 - len(rows)) // 2, rows, "p")


def place(number):
    """Four buttons in a cross, one of them lit: for pads that write something else on them."""
    picture = Pixels(16, 16)
    for each, (x, y) in enumerate(((5, 0), (10, 5), (5, 10), (0, 5))):
        rows = ("kFTTCk", "kTTCCk", "kTCCEk", "kCCEEk") if each == number else ("kOSSmk", "kSSSmk", "kSSmmk", "kmmmmk")
        picture.type(x, y, (" kkkk ", *rows, " kkkk "))
    return picture


def shoulder(label, is_trigger=False):
    """Ash with ink on it: seen at once on the dark of a window. Each family of gamepads writes something else on it."""
    picture, top = Pixels(16, 16), 1 if is_trigger else 3
    picture.box(1, top, 14, 14 - top, "k").box(0, top + 2, 16, 10 - top, "k")
    picture.box(1, top + 2, 14, 10 - top, "a").box(2, top + 1, 12, 12 - top, "a")
    picture.box(2, top + 1, 12, 1, "W").box(2, 12, 12, 1, "O")
    signs = [SMALL_NUMBERS.get(each) or letter_rows(each) for each in label]
    x = 8 - (sum(len(rows[0]) + 1 for rows in signs) - 1) // 2
    for rows in signs:
        picture.sign(x, (4 if is_trigger else 5) + 7 - len(rows), rows, "k")
        x += len(rows[0]) + 1
    return picture


def cross(number=None):
    """The pad's cross; one arm is lit."""
    picture = Pixels(16, 16)
    for x, y, width, height, letter in (
        (4, 0, 8, 16, "k"), (0, 4, 16, 8, "k"), (5, 1, 6, 14, "S"), (1, 5, 14, 6, "S"), (5, 1, 6, 1, "O"),
        (1, 5, 4, 1, "O"), (11, 5, 4, 1, "O"),
    ):
        picture.box(x, y, width, height, letter)
    if number is not None:
        x, y, width, height = ((5, 1, 6, 5), (10, 5, 5, 6), (5, 10, 6, 5), (1, 5, 5, 6))[number]
        picture.box(x, y, width, height, "C").box(x, y, width, 1, "F")
    return picture


def pill(rows):
    picture = Pixels(16, 16)
    picture.box(1, 4, 14, 8, "k").box(0, 5, 16, 6, "k").box(1, 5, 14, 6, "S").box(2, 5, 12, 1, "O")
    return picture.sign(5, 6, rows, "F")


SIDES = ("Up", "Right", "Down", "Left")
DRAWINGS = {f"prompts/Key{letter}": partial(lambda each: cap(letter_rows(each)), letter) for letter in LETTERS}
DRAWINGS |= {f"prompts/Key{name}": partial(cap, rows) for name, rows in SIGNS.items()}
for letter, wax in (("A", "green"), ("B", "red"), ("X", "blue"), ("Y", "leather")):
    DRAWINGS[f"prompts/Pad{letter}"] = partial(lambda *made: small_seal(*made).picture(), letter_rows(letter), wax)
    DRAWINGS[f"prompts/large/{letter}"] = partial(lambda *made: seal(*made).picture(), letter_rows(letter), wax)
for side in SIDES:
    DRAWINGS[f"prompts/large/{side}"] = partial(lambda *made: seal(*made).picture(), SIGNS[side], "iron")
for number, side in enumerate(SIDES):
    DRAWINGS[f"prompts/PadButton{side}"] = partial(place, number)
    DRAWINGS[f"prompts/PadCross{side}"] = partial(cross, number)
for side in "LR":
    for label in (side, f"{side}B", f"{side}1"):
        DRAWINGS[f"prompts/Pad{label}"] = partial(shoulder, label)
    for label in (f"Z{side}", f"{side}T", f"{side}2"):
        DRAWINGS[f"prompts/Pad{label}"] = partial(shoulder, label, True)
DRAWINGS |= {
    "prompts/PadCross": cross,
    "prompts/PadMenu": partial(pill, ("######", "......", "######")),
    "prompts/PadStart": partial(pill, (".##...", ".####.", ".####.", ".##...")),
}
