"""The five who walk the road. Each has one mark that tells them apart in the dark."""

from functools import partial

from drawing.body import EYE, Person, sheet
from drawing.solids import ball, below, carve, cloth, front, keep, layer, limb, melt, slit, tilted

OLD_EYE, DARK_EYE, BIG_EYE = ("s",), ("k", "k"), ("ss", "ss")
NIGHT_LIGHT = (".c.", "CFC", "FWF", "cCc")
LANTERN = (
    "..c..",
    ".kbk.",
    "kbcCk",
    "kCFCk",
    "kFWFk",
    "kCFCk",
    "kbcbk",
    ".kkk.",
)
CLASP = ("CT", "cC")
WICK = (".C.", "CFC", "CWC", "EFE", "kck")


def ember(view, step, run=False, hood=True):
    it = Person(view, step, size=5.6, run=run)
    x, y, z = it.head
    it.legs()
    it.torso("leather", 0.55, 5.8, belt="brass")
    hand = (10.4 + it.x, 17 + it.drop + 2 * run, 6.6 + 3 * run)
    view.candle = (hand[0], hand[1] - 3, hand[2] + 2.5, 0.85)
    low = 7 + it.drop
    bend = it.stoop * 0.35
    rings = [(it.shoulder + 2.0, 3.8, 3.8, it.x, bend), (it.shoulder - 1.5, 7.0, 5.4, it.x, bend),
             (16 + it.drop, 8.4, 6.8, it.x, bend - 0.8), (low, 9.8, 8.0, it.x + it.lag, bend - 1.8)]
    if run:
        rings[2:] = [(18, 10.6, 4.6, it.x, bend), (6, 13.0, 3.6, it.x + it.lag * 0.6, bend + step)]
    fly = 0.88 + 0.16 * step if run else 0.0

    def blown(part):
        return tilted(part, it.shoulder, bend, fly) if run else part

    cloak = carve(cloth(rings, 7, 0.13, step * 0.6), slit(it.shoulder + 1, rings[-1][0], 0.8, 6.5, it.x + 0.5))
    view.add("red", blown(cloak), "cloak")
    view.add("trim", blown(layer(cloak, below(rings[-1][0] + 2.0))), "cloak")
    it.arm(1, "red", hand)
    cape = cloth(((it.shoulder + 2.4, 4.0, 4.0, it.x, bend), (it.shoulder - 1.0, 7.6, 6.0, it.x, bend - 0.4),
                  (it.shoulder - 5.4, 8.6, 7.4, it.x + it.lag * 0.4, bend - 1.4)))
    view.add("red", carve(cape, slit(it.shoulder + 1, it.shoulder - 5.4, 1.0, 5.0, it.x + 0.5)), "cape")
    y0, z0 = it.shoulder - (10.5 if run else 8.6), bend - (6.4 if run else 8.6)
    view.add("blanket", blown(limb((it.x - 6.0, y0, z0), (it.x + 6.0, y0, z0), 2.7)), "blanket")
    for side in (-1, 1):
        strap = it.x + side * 3.4
        view.add("leather", blown(cloth(((y0 + 3.1, 0.9, 3.2, strap, z0), (y0 - 3.1, 0.9, 3.2, strap, z0)))), "blanket")
    view.add("red", ball(x, it.shoulder + 0.6, 0.4 + bend, 6.4, 2.6, 5.6), "hood")
    it.face()
    if hood:
        whole = ball(x, y + 0.5, z - 0.8, 8.3, 8.3, 7.5)
        view.add("red", limb((x, y + 4, z - 5), (x + it.lag * 1.6, y - 3.4 + 4 * run, z - 10.5), 3.4, 1.2), "tip")
        view.add("red", carve(whole, front(y, z + 1.0 + it.open, 0.25 - it.open * 0.12)), "hood")
        inner = ball(x, y + 0.2, z - 0.4, 7.2, 7.2, 7.0)
        view.add("lining", carve(inner, front(y, z + 1.5 + it.open, 0.2 - it.open * 0.12)), "hood")
        it.hair("brown", 2.2, -2.0, 0.6, 3.5)
    else:  # it hangs down her back, and there is hair after all
        view.add("red", limb((x - 3.4, it.shoulder + 1.6, bend - 3.6), (x + 3.4, it.shoulder + 1.6, bend - 3.6), 3.0), "hood")
        it.hair("brown", *((2.0, 1.4, 0.9, 1.3) if it.open else (2.0, -1.8, 1.1, 1.3, 0.3)))
        view.add("brown", ball(x + it.lag * 0.4, y + 3.0, z - 9.2, 3.0), "knot")
    if view.facing == "down":
        view.type(CLASP, it.x, it.shoulder - 0.8, 6.0 + bend)
    view.type(LANTERN, hand[0], hand[1] - 5.5, hand[2] + 1.5)


def snuff(view, step):
    it = Person(view, step, tall=0.88, wide=1.12, stoop=2.6)
    x, y, z = it.head
    it.legs(stride=4.4, skirt=True)
    it.torso("blue", 0.50, 7.2, 5, 0.08, belt="leather", knee=1.8)
    hand = (-9.4 + it.x, 15.5 + it.drop, 10.4 if it.open else 8.0)
    it.arm(-1, "blue", hand)
    it.arm(1, "blue")
    it.face(eye=OLD_EYE, nose=1.7)
    it.hair("white", 2.5, -0.5, 1.2)
    view.add("blue", ball(x, it.shoulder + 0.8, it.stoop * 0.4 - 0.6, 5.6, 2.4, 5.0), "torso")
    beard = melt(ball(x, y - 4.6, z + 2.6, 4.8, 3.4, 4.0), ball(x + it.lag * 0.5, y - 8.4, z + 3.4, 2.8, 4.0, 2.2), 0.5)
    view.add("white", beard, "beard")
    y += 1.4
    view.add("dark", cloth(((y + 4.0, 8.4, 8.0, x, z), (y + 2.7, 8.8, 8.2, x, z))), "brim")
    crown = ((y + 12, 3.4, 3.4, x + 1.0, z - 2.0), (y + 9, 4.4, 4.4, x, z - 0.8), (y + 3.5, 5.4, 5.4, x, z))
    view.add("dark", cloth(crown), "hat")
    view.add("brass", cloth(((y + 5.6, 5.7, 5.7, x, z), (y + 3.9, 5.9, 5.9, x, z))), "band")
    pole = (-6.5, 12.5) if it.open else (-9.5, 9.5)
    view.candle = (pole[0], 39 + it.drop, pole[1], 0.5)
    view.add("wood", limb((pole[0], 0.5, pole[1]), (pole[0], 38 + it.drop, pole[1]), 0.72), "pole")
    view.type(WICK, pole[0], 39 + it.drop, pole[1])


def rush(view, step, run=False):
    """Lean, silver hair tied high, two blades crossed on the back."""
    it = Person(view, step, tall=1.08, wide=0.92, size=5.5, run=run)
    x, y, z = it.head
    bend = it.stoop * 0.35
    it.legs("dark", stride=5.6, apart=2.4, thick=2.2)
    it.torso("green", 0.66, 5.6, belt="brass")
    if view.facing != "down":
        rings = ((it.hip + 3, 4.8, 4.4, it.x, -0.6), (it.hip * 0.36, 5.2, 5.0, it.x + it.lag * 0.5, -2.0))
        view.add("green", carve(cloth(rings, 4, 0.12, step * 0.5), front(0, -0.5)), "tails")
    for side in (-1, 1):
        it.arm(side, "green", skin="dark skin", thick=2.1, bare="leather")
        guard, end = (it.x + side * 6.4, it.hip + 11.0 - bend, bend - 5.4), (it.x + side * 10.4, it.hip + 17.0 - bend,
                bend - 5.0)
        view.add("steel", limb((it.x - side * 6.4, it.hip - 1.0, -6.6), guard, 1.0), f"blade {side}")
        view.add("hilt", limb(guard, end, 0.9), f"blade {side}")
    view.add("silver", ball(it.x - 5.6, it.shoulder - 1.6, bend, 3.0, 2.4, 3.2), "plate")
    view.add("green", cloth(((it.shoulder + 3.0, 4.6, 4.4, it.x, bend), (it.shoulder - 0.6, 4.8, 4.6, it.x, bend))),
             "collar")
    it.face("dark skin", DARK_EYE)
    it.hair("silver", *((2.4, -1.4, 0.9, 1.3, 0.1) if it.open else (0.9, -1.4, 0.9, 1.3, 0.45)))
    view.add("brass", ball(x - 1.6, y + 5.0, z - 4.4, 2.2, 1.8, 2.0), "band")
    tail = ((x - 9.4, y - 0.5, z - 8.6, 2.1), (x - 9.0 + it.lag * 1.6, y - 8.6, z - 8.0, 0.7))
    if run:
        tail = ((x - 8.0, y + 6.0 + step, z - 12.0, 2.1), (x - 6.0, y + 3.6 - step * 1.6, z - 17.0, 0.7))
    view.trail("silver", "tail", (x - 3.0, y + 6.2, z - 5.4, 1.8), (x - 6.6, y + 5.4, z - 7.6, 2.3), *tail)


def bellows(view, step):
    """Broad, bare arms, apron; a hammer on the shoulder, and on the belt a small light that nobody asks about."""
    it = Person(view, step, tall=1.02, wide=1.34, stoop=1.2, size=5.3)
    x, y, z = it.head
    view.candle = (-6.4, it.hip + 2, 11, 0.52)
    it.legs(apart=3.8, thick=3.0, stride=4.6)
    it.torso("linen", 0.75, 5.6)
    rings = ((it.shoulder - 2.4, 6.0, 5.6, it.x, 0.5), (it.hip + 3, 7.2, 6.7, it.x, 0.2),
             (it.hip * 0.42, 8.0, 7.0, it.x + it.lag * 0.5, 0.4))
    view.add("leather", keep(cloth(rings), slit(it.shoulder, 0, 5.6, 7.6, it.x)), "apron")
    view.add("leather", cloth(((it.hip + 2.6, 7.3, 6.5, it.x, 0), (it.hip + 0.8, 7.4, 6.6, it.x, 0))), "belt")
    hand = (9.8 + it.x, it.hip + 5.5, 6.4)
    it.arm(-1, "linen", skin="ruddy skin", thick=3.5, bare="ruddy skin")
    it.arm(1, "linen", hand, "ruddy skin", 3.5, "ruddy skin")
    hx, hy, hz = 9.0 + it.x, it.shoulder + 4.6, -8.5
    view.add("wood", limb((hand[0], hand[1] - 3, hand[2] + 1.5), (hx, hy - 0.6, hz + 1), 1.0), "pole")
    view.add("steel", limb((hx - 2.2, hy, hz), (hx + 2.6, hy, hz), 2.9), "hammer")
    for side in (-1, 1):
        top, low = (it.x + side * 5.4, it.shoulder - 1.0, -3.2), (it.x - side * 4.0, it.hip + 2.4, -5.6)
        view.add("leather", limb(top, low, 1.2), "strap")
    it.face("ruddy skin", nose=1.6)
    view.add("rust", carve(ball(x, y - 1.0, z - 1.2, 5.9, 5.0, 5.6), front(y, z - 1.6, 0.2)), "hair")
    chops = carve(ball(x, y - 2.8, z + 0.6, 6.2, 5.2, 5.8), ball(x, y + 0.8, z + 5, 4.4, 3.6, 6))
    view.add("rust", chops, "beard")
    view.type(NIGHT_LIGHT, -6.4 + it.x, it.hip + 0.5, 6.0)


def taper(view, step):
    """Small, in a shirt too long, hair like a flame, a loaf on the back as others carry a sword."""
    it = Person(view, step, tall=0.72, wide=0.80, size=5.6)
    x, y, z = it.head
    it.legs(stride=4.6, apart=2.5, thick=2.1)
    it.torso("violet", 0.58, 6.2, 5, 0.07, belt="leather", knee=0.8)
    low, high = (it.x - 5.0, it.hip - 0.5, -5.4), (it.x + 7.8, it.shoulder + 6.4, -5.6)
    loaf = limb(low, high, 2.3, 2.0)
    view.add("crust", loaf, "loaf")
    for share in (0.2, 0.5, 0.8):
        cut = ball(*(p + (q - p) * share for p, q in zip(low, high)), 0.9, 1.6, 6)
        view.add("tallow", layer(loaf, cut, 0.2), "loaf")
    for side in (-1, 1):
        it.arm(side, "violet", thick=2.2)
    view.add("tallow", cloth(((it.shoulder + 2.2, 3.6, 3.6, it.x), (it.shoulder - 1.6, 5.4, 4.8, it.x))), "scarf")
    it.face(eye=EYE if it.open else BIG_EYE, nose=0.9)
    it.hair("fire", 1.4, -1.4, 1.0, 1.4)
    tufts = (((0, 5, -1), (2.6, 13.0, -3), 3.6), ((-3, 4, 0), (-6.4, 8.6, -1), 2.6),
             ((3.6, 3, -1), (7.0, 7.4, -2), 2.4), ((-1, 5, 3), (-3.4, 10.4, 1), 2.6))
    for start, end, thick in tufts:  # spread in the picture, whichever way the head looks
        (px, py, pz), (qx, qy, qz) = view.to_body(*start), view.to_body(*end)
        tuft = limb((x + px, y + py, z + pz), (x + qx + it.lag, y + qy, z + qz), thick, 0.7)
        view.add("fire", tuft, "hair", shades=False)


FIGURES = {
    "Ember": ember, "Ember[dsh]": partial(ember, run=True), "Rush": rush, "Rush[dsh]": partial(rush,
            run=True), "Snuff": snuff, "Bellows": bellows,
    "Taper": taper,
}
DRAWINGS = {f"people/{name}": partial(sheet, figure) for name, figure in FIGURES.items()}
DRAWINGS["people/EmberMorning"] = partial(sheet, partial(ember, hood=False))
DRAWINGS["people/EmberMorning[dsh]"] = partial(sheet, partial(ember, run=True, hood=False))
