"""What the gallery's people walk on: each ground of the first chapter."""

from drawing.placing import Place


def place():
    it = Place(17, 13, "Roadside", "Village", "House", "Cellar")
    it.fill("Grass", (2, 2, 3, 2, 1, 1, 1, 1), height=9)
    it.terrain("Road", "\n".join(["#" * 18] * 3), 0, 1)
    it.terrain("Cobbles", "\n".join(["#" * 18] * 4), 0, 5)
    it.fill("Boards", y=9, width=9, height=4)
    it.fill("Flags", x=9, y=9, width=8, height=4)
    return it
