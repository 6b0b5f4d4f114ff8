"""What things are made of, in letters: first the line where it lies behind something, then from the dark side to the lamp."""

# Small things: a line and four tones.
THINGS = {
    "red": "NNBYE",
    "blue": "nnedi",
    "green": "ffMGL",
    "violet": "PPHRA",
    "brass": "plcCF",
    "gold": "lcCTF",
    "steel": "nSOao",
    "iron": "kmSOa",
    "leather": "spblc",
    "wood": "pblcw",
    "straw": "blcwT",
    "linen": "SOaWW",
    "tallow": "lcwTF",
    "wax": "cwTFW",
    "glass": "mnedi",
    "dark": "kkmnS",
    "flame": "BECTF",
    "water": "nddio",
    "cold": "nediW",
    "paper": "lwTFW",
}
