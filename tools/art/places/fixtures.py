"""What changes on a map when somebody touches it. Facing down, left, right and up are its four states."""

from drawing.pixels import Pixels, in_rows
from places.cellar import CHEST
from places.houses import door
from places.outdoors import lamp

OPEN = (
    "..kkkkkkkkkkkkkkkk..",
    ".kbbbbbbbbbbbbbbbbk.",
    "kbppppppppppppppppbk",
    "kpssssssssssssssssspk",
    "kpskkkkkkkkkkkkkkkspk",
    "kCCCCCCCCTTCCCCEEEEk",
    "kpkkkkkkkkkkkkkkkkpk",
    "kllkkkkkkkkkkkkkkbpk",
    "kllllllllTkCllbbbbpk",
    "klbbbbbbbCkEbbbbbbpk",
    "klbbbbbbbCEEbbbbbbpk",
    "klbbbbbbbbbbbbbbbppk",
    "kCCCCCCCCCCCCEEEEEEk",
    ".kkkkkkkkkkkkkkkkkk.",
)
LOOT = ("...T..F..T....", "..TFTCFFTCFT..", ".TFFTCTFFTCTT.", "TFTCTTFTCTFTCT")


def chest(state, frame):
    """Shut, open with what is in it, empty, and empty still."""
    t = Pixels(32, 48)
    if state == "shut":
        t.type(6, 31, CHEST)
        if frame == 2:
            t.type(9, 32, ["F"])
    else:
        t.type(6, 30, [row[:20] for row in OPEN])
        if state == "full":
            t.type(9, 32 - frame % 2, LOOT[frame % 2 :])
    return t.shadowed(17, 43, 13, 3)


def street_lamp(state, frame):
    """Lit, out, flaring up as somebody lights it, and just gone out."""
    if state == "lit":
        return lamp(frame=frame)
    if state == "flaring":
        t = lamp(frame=frame).type(13, 6 - frame, (["..F", ".FF", "FWF"], [".F.", "FWF", "FWF", "FWF"],
                                                   ["F..F", ".WW.", "FWWF", "FWWF"])[frame])
        return t.type(8, 9, ["C......C", "...", "E......E"]) if frame else t
    t = lamp(False)
    return t.type(14, 9, ((".i", "C", "E"), ("i.", "E", "B"), (".d", "B", "N"))[frame]) if state == "fading" else t


def house_door(state, frame):
    """Shut, ajar, open, and open with somebody's light behind it."""
    t = door()
    if state == "shut":
        return t
    wide = {"ajar": 7, "open": 15, "bright": 15}[state]
    for y in range(16, 60):
        for x in range(7 + (y < 18), 7 + wide):
            glow = "C" if y < 24 else "T" if y < 36 else "F"
            t.put(x, y, glow if state == "bright" else "k" if y < 52 else "s")
    return t


OPEN_BOOK = (
    "..kkkkkk.kkkkkk..",
    ".kWWWWWWkWWWWWWk.",
    ".kWwWwwWTWwwWwWk.",
    "kNWWWWWWTWWWWWWNk",
    "kNWwwWwWTWwWwwWNk",
    "kNTTTTTTwTTTTTTNk",
    "kNNNNNNNkNNNNNNNk",
    ".kkkkkkkkkkkkkkk.",
)


def lying_book(frame):
    """Something that somebody has put down. Now and then it catches the light."""
    t = Pixels(32, 48).type(8, 34, OPEN_BOOK)
    if frame == 0:
        t.type(20, 29, ["..F..", "..F..", "FFWFF", "..F..", "..F.."])
    return t.shadowed(16, 42, 10, 2)


HAT = (
    ".....kkkkkkkkkk.....",
    "....kmSOOOSSSmmk....",
    "....kmSOSSSSSmmk....",
    "....kmSOSSSSSmmk....",
    "....kmSOSSSSSmmk....",
    "....kmSOSSSSSmmk....",
    "....kNBYBBBBBNNk....",
    "....kNBYBBBBBNNk....",
    "....kNBBBBBBBNNk....",
    ".kkkkkmmmmmmmmkkkkk.",
    "kmSOOSSSSSSSSSSSSmmk",
    ".kkmmSSSSSSSSSmmkkk.",
    "...kkkkkkkkkkkkkk...",
)
PURSE = ("...cCc...", "...kCk...", "..kclbk..", ".kcllbbk.", ".kclCbbk.", ".klllbbk.", "..kkkkk..")


def hat(state, frame):
    """One of three on the ground: shut, lifted from a purse, lifted from nothing."""
    t = Pixels(32, 48)
    if state == "purse":
        t.type(12, 36, PURSE)
    return t.type(6, 31 if state == "shut" else 17 - frame % 2, HAT).shadowed(16, 43, 11, 3)


def states(draw, names):
    return in_rows([draw(name, frame) for name in names for frame in range(3)], 3)


DRAWINGS = {
    "people/Chest": lambda: states(chest, ("shut", "full", "empty", "empty")).with_settings(pivot=[0.5, 0.3333]),
    "people/Lamp": lambda: states(street_lamp, ("lit", "out", "flaring", "fading")).with_settings(pivot=[0.5, 0.25]),
    "people/Hat": lambda: states(hat, ("shut", "purse", "empty", "shut")).with_settings(pivot=[0.5, 0.3333]),
    "people/Book": lambda: in_rows([lying_book(frame) for _ in range(4) for frame in range(3)],
                                   3).with_settings(pivot=[0.5, 0.3333]),
    "people/Door": lambda: states(house_door, ("shut", "ajar", "open", "bright")).with_settings(pivot=[0.5, 0.25]),
}
