"""Who has come to the fair and won't go home in the dark."""

from functools import partial

from drawing.body import Person, sheet
from drawing.solids import ball, carve, cloth, front, limb


def woman(view, step, dress, shawl, hair, tall=0.97):
    """A bonnet, a shawl, and something sweet on a stick."""
    it = Person(view, step, tall=tall, wide=0.94)
    x, y, z = it.head
    it.legs(stride=4.2, skirt=True)
    it.torso(dress, 0.30, 8.4, 7, 0.09, knee=2.0)
    view.add(shawl, cloth(((it.shoulder + 1.2, 4.0, 3.8, it.x), (it.shoulder - 1.0, 6.8, 5.4, it.x), (it.shoulder - 6.0, 7.6, 6.2, it.x))),
             "shawl")
    hand = (7.8 + it.x, it.hip + 7.6, 5.0)
    it.arm(-1, dress)
    it.arm(1, dress, hand)
    view.add("wood", limb((hand[0], hand[1] - 2, hand[2] + 1), (hand[0], hand[1] + 4, hand[2] + 1), 0.7), "stick")
    view.add("red", ball(hand[0], hand[1] + 5.6, hand[2] + 1, 2.3), "apple")
    it.face()
    it.hair(hair, 1.8, -1.4, 0.8, 1.0, 0.4)
    view.add("white", carve(ball(x, y + 1.8, z - 1.4, 6.8, 6.4, 6.2), front(y, z + 0.4 + it.open, 0.2)), "bonnet")


def man(view, step, coat, hat, hair, bag=None):
    """A long coat and a round hat; one of them also has a bag."""
    it = Person(view, step, tall=1.03, wide=1.04)
    x, y, z = it.head
    it.legs("trousers", stride=5.0)
    it.torso(coat, 0.44, 7.2, 5, 0.08, belt="leather")
    it.arm(-1, coat)
    it.arm(1, coat)
    if bag:
        view.add("leather", limb((it.x + 5.4, it.shoulder, 4.2), (it.x - 6.4, it.hip + 1, 4.6), 0.9), "strap")
        view.add(bag, cloth(((it.hip + 2.4, 4.4, 2.6, it.x - 7.0, 2), (it.hip - 5.6, 4.8, 3.0, it.x - 7.4, 2))), "bag")
    it.face(nose=1.4)
    it.hair(hair, 0.8, -1.2, 0.7)
    view.add(hat, cloth(((y + 4.8, 7.0, 6.6, x, z - 0.4), (y + 3.8, 7.4, 7.0, x, z - 0.4))), "brim")
    view.add(hat, ball(x, y + 6.0, z - 0.6, 5.0, 4.6, 5.0), "hat")


FIGURES = {
    "Seamstress": partial(woman, dress="blue", shawl="linen", hair="rust"),
    "Wife": partial(woman, dress="violet", shawl="green", hair="dark", tall=1.0),
    "Husband": partial(man, coat="brown", hat="dark", hair="straw"),
    "Postman": partial(man, coat="blue", hat="blue", hair="white", bag="leather"),
    "Clerk": partial(man, coat="green", hat="dark", hair="dark", bag="white"),
}
DRAWINGS = {f"people/{name}": partial(sheet, figure) for name, figure in FIGURES.items()}
