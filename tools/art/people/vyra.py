"""The keeper of the great lamp, once she stands on her own feet again."""

from functools import partial

from drawing.body import Person, sheet
from drawing.solids import cloth

KEY = (".C.", "CTC", ".C.", ".CC", ".C.")


def vyra(view, step):
    """Tall, barefoot, in a long coat, with more hair than anybody has time for."""
    it = Person(view, step, tall=1.04, wide=0.90, size=5.5)
    x, y, z = it.head
    it.legs("skin", "skin", stride=4.4, skirt=True)
    it.torso("blue", 0.28, 7.2, 6, 0.09, belt="leather", knee=1.6)
    for side in (-1, 1):
        it.arm(side, "blue", thick=2.2)
    view.add("blue", cloth(((it.shoulder + 2.0, 3.6, 3.4, it.x), (it.shoulder - 1.4, 5.6, 4.8, it.x))), "torso")
    it.face()
    it.hair("brown", 1.6, -1.2, 1.0, 1.4, 0.3)
    view.trail("brown", "tail", (x, y + 2.0, z - 4.4, 5.0), (x - 1.0, y - 6.0, z - 6.0, 4.6),
               (x - 1.4 + it.lag, y - 15.0, z - 6.2, 3.0), (x - 1.0 + it.lag * 1.8, y - 21.0, z - 5.6, 0.9))
    if view.facing == "down":
        view.type(KEY, it.x + 3.2, it.hip + 0.5, 6.6)


DRAWINGS = {"people/Vyra": partial(sheet, vyra)}
