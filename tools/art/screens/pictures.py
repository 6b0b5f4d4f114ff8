"""Pictures that fill the screen."""

import math

from drawing.backdrop import HEIGHT, WIDTH, tone
from drawing.figure import Figure
from drawing.materials import DARK, WAX
from drawing.pixels import Pixels
from drawing.shapes import blob, limb
from picture import clamp, rough


def game_over():
    """The candle has gone out. Its smoke still looks for the way up."""
    s = Pixels(WIDTH, HEIGHT)
    for y in range(HEIGHT):
        for x in range(WIDTH):
            far = math.hypot((x - 272) / 300, (y - 330) / 120)
            grain = 0.10 * (rough(x / 60, y / 6, 4, 3) - 0.5)
            s.put(x, y, tone("kkkmmPp", clamp(0.62 - 0.62 * far + grain) * (y > 300) + 0.10 * (y <= 300), x, y, 0.4))
    f = Figure(WIDTH, HEIGHT)
    f.shadow(286, 350, 120, 12)
    f.add(blob((170, 346), (206, 334), (262, 330), (330, 332), (378, 344), (340, 358), (268, 362), (200, 358)), WAX,
          0.5, light=-0.26)
    f.add(blob((238, 262), (272, 254), (306, 262), (308, 300), (316, 344, 1), (272, 350), (228, 344, 1), (236, 300)),
          WAX,
          0.8, light=-0.20)
    f.add(blob((240, 262), (272, 254), (304, 262), (296, 270), (272, 273), (248, 270)), WAX, 0.3, light=-0.12,
          cast=None)
    for x, top, low, thick in ((244, 264, 318, 6), (262, 270, 296, 5), (286, 268, 334, 7), (302, 264, 304, 5)):
        f.add(limb([(x, top), (x, low - 8), (x, low)], [thick, thick * 0.7, thick]), WAX, 0.9, light=-0.18)
    f.add(limb([(272, 262), (271, 246), (278, 236)], [3, 2.4, 2]), DARK, light=0.05, rim=None)
    f.type(277, 233, (".E.", "ECE", ".B."))
    for (x, y), letter in f.letters().items():
        s.put(x, y, letter)
    for step in range(200):  # smoke
        sway = (2 + step * 0.13) * math.sin(step * 0.055) + 6 * math.sin(step * 0.021)
        wide = 1 + step / 34
        for column in range(int(278 + sway - wide), int(278 + sway + wide) + 1):
            if step < 90 or (column + step) % 2 or step < 150 and step % 3:
                s.put(column, 230 - step, "d" if step < 30 else "e" if step < 100 else "n")
    return s


DRAWINGS = {"pictures/GameOver": game_over}
