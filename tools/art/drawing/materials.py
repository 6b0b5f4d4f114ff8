"""What things are made of, in letters: from the dark side to the lamp."""

# Small things: the line where it lies behind something, and four tones.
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

# What people wear and are: a line, four tones, and last what a candle close by makes of it.
PEOPLE = {
    "red": "PNBYEC",
    "skin": "NRAwTF",
    "dark skin": "sblcwT",
    "ruddy skin": "NRAwTF",
    "leather": "spblcw",
    "brass": "plcCFF",
    "trim": "NlcCTF",
    "blue": "knedia",
    "white": "SOaWWW",
    "silver": "SdioWW",
    "steel": "ndioWW",
    "dark": "kspSOa",
    "green": "kfMGLT",
    "violet": "mPHRAw",
    "plumes": "kmnedi",
    "straw": "blcwTF",
    "crust": "pblcwT",
    "tallow": "lcwTFW",
    "fire": "blECTF",
    "rust": "sNBECT",
    "dark rust": "ssNBEE",
    "linen": "SOaaWF",
    "lining": "PPNNBE",
    "trousers": "kspblc",
    "boots": "kpblcw",
    "wood": "sblccw",
    "brown": "spblcw",
    "blanket": "medioa",
    "hilt": "sbcCTF",
}
# What must be seen is a little lighter.
LIFT = {"skin": 0.16, "dark skin": 0.20, "ruddy skin": 0.06, "white": 0.08, "crust": 0.20}

# Large bodies: from the dark side to the lamp, in as many tones as they need.
WING, FUR, HIDE, DARK = "PblcwT", "PbcwTF", "kPpblcw", "kspblc"
WAX, RED_WAX = "PHcwTFW", "kNBBYAF"
GLOW = "NBECTFW"
HOLE = "ksNB"
ROOT, TUB, BOOT, BRASS, IRON = "kPpblcw", "kspblcw", "kspblc", "sblcwTW", "ksSOa"
WICK, SHELL, ROPE, WATER = "kspSOa", "kmPPHRA", "spblcw", "mnedioW"
