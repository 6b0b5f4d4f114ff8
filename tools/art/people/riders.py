"""Ember on wheels: a bicycle of her own, and a motorcycle that burns lamplight."""

from functools import partial

from drawing.pixels import in_rows
from drawing.solids import ball, below, carve, cloth, layer, limb, tilted
from drawing.view import FACINGS, View
from people.fairfolk import spoke
from people.travellers import ember

HEADLIGHT = (".kk.", "kFWk", "kWWk", ".kk.")


def lift(view, high, ahead=0.0):
    """Moves all that was drawn so far: whoever rides sits above the ground."""
    def moved(solid):
        inside, (x, y, z, *size) = solid
        return (lambda px, py, pz: inside(px, py - high, pz - ahead)), (x, y + high, z + ahead, *size)

    view.solids = [(moved(solid), part, shades) for solid, part, shades in view.solids]
    view.stamps = [(rows, (x, y + high, z + ahead), near) for rows, (x, y, z), near in view.stamps]
    if view.candle:
        x, y, z, strength = view.candle
        view.candle = x, y + high, z + ahead, strength


def wheel(view, z, radius, thick, turn, group, tyre="dark"):
    rim = carve(ball(0, radius, z, thick, radius, radius), ball(0, radius, z, thick * 3, radius * 0.74, radius * 0.74))
    view.add(tyre, rim, group)
    up, ahead = ((0.0, 1.0), (0.7, 0.7), (1.0, 0.0))[turn + 1]
    for side in (-1, 1):
        view.add("steel", limb((0, radius, z), (0, radius + side * up * radius * 0.8, z + side * ahead * radius * 0.8), 0.5), group)
    view.add("brass", ball(0, radius, z, 1.4), group)


def bicycle(view, step):
    for z, group in ((-9.0, "rear"), (9.4, "front")):
        wheel(view, z, 6.6, 1.0, step, group)
    for start, end in (((0, 6.6, -9), (0, 12, -3.4)), ((0, 12, -3.4), (0, 13, 6.4)), ((0, 6.6, -9), (0, 5.6, 0)),
                       ((0, 5.6, 0), (0, 13, 6.4)), ((0, 17.4, 6.0), (0, 6.6, 9.4))):
        view.add("green", limb(start, end, 0.9), "frame")
    view.add("steel", limb((-5.0, 17.6, 5.2), (5.0, 17.6, 5.2), 0.8), "bar")
    view.type(("FF", "CC"), 0, 14.6, 10.0, 3)


def cyclist(view, step, hood=True):
    ember(view, 0, hood=hood)
    lift(view, 4.4 + 0.5 * abs(step), -1.0)
    bicycle(view, step)


def motorcycle(view, step):
    """What keeps it going burns behind glass, between the wheels."""
    for z, group in ((-10.0, "rear"), (10.4, "front")):
        wheel(view, z, 6.4, 2.0, step, group)
    view.add("red", limb((0, 13.0, -4), (0, 13.6, 4), 3.4, 2.8), "tank")
    view.add("leather", limb((0, 13.4, -11), (0, 12.8, -5), 2.4), "seat")
    view.add("brass", ball(0, 7.4, 0, 3.6, 4.2, 4.4), "boiler")
    view.add("fire", ball(0, 7.4, 0, 3.9, 2.6, 2.8), "glass")
    view.add("steel", limb((2.6, 5.0, 1), (3.2, 4.2, -13), 1.1), "pipe")
    view.add("steel", limb((0, 17.6, 6.0), (0, 6.4, 10.4), 1.1), "fork")
    view.add("steel", limb((-5.6, 18.2, 5.2), (5.6, 18.2, 5.2), 0.9), "bar")
    view.add("brass", ball(0, 15.4, 9.4, 2.7, 2.7, 2.4), "lamp")
    view.type(HEADLIGHT, 0, 15.4, 11.6, 3)


def rider(view, step, rise=0.0):
    ember(view, 0, run=True)
    lift(view, 5.6 + 0.4 * abs(step), -4.0)
    motorcycle(view, step)
    if rise:  # on its rear wheel
        rise *= 0.4 if view.facing == "down" else 1  # or her hood wouldn't fit into the picture
        view.solids = [(tilted(solid, 6.4, -10, rise), part, shades) for solid, part, shades in view.solids]
        # Eyes and lamps go up with the rest: a point is a ball without size.
        view.stamps = [(rows, tilted(ball(*point, 1), 6.4, -10, rise)[1][:3], near) for rows, point, near in view.stamps]
        lift(view, 0.0, 4.0)
    if view.candle:
        view.candle = (0, 12, 8, 0.9)


def cart(view, step, driver):
    """A crate that was promised a career."""
    driver(view, 0)
    lift(view, 5.0 + 0.7 * abs(step), -1.0)
    for z in (-7.6, 7.6):
        for side in (-1, 1):
            wheel(view, z, 4.2, 0.9, step, f"wheel {side} {z}", "leather")
            view.solids[-4:] = [(moved(solid, side * 7.4), part, shades) for solid, part, shades in view.solids[-4:]]
    walls = carve(cloth(((13.4, 8.6, 11.4), (4.4, 7.4, 10.2))), cloth(((15.0, 7.2, 10.0), (6.4, 6.2, 9.0))))
    view.add("wood", walls, "crate")
    for high in (11.6, 8.0):
        view.add("brown", layer(walls, carve(below(high), below(high - 0.9)), 0.05), "crate")
    view.add("red", cloth(((14.2, 8.9, 11.7), (13.0, 8.9, 11.7))), "rim")


def moved(solid, aside):
    inside, (x, *box) = solid
    return (lambda px, py, pz: inside(px - aside, py, pz)), (x + aside, *box)


def sheet(figure):
    frames = []
    for facing in FACINGS:
        for step in (-1, 0, 1):
            view = View(48, 48, 43, facing)
            figure(view, step)
            wide = 17 if facing in ("left", "right") else 8
            frames.append(view.picture().shadowed(24, 43, wide, 3, alpha=8))
    return in_rows(frames, 3).with_settings(pivot=[0.5, 0.3333])


DRAWINGS = {
    "people/Bicycle": partial(sheet, bicycle), "people/Motorcycle": partial(sheet, motorcycle),
    "people/EmberBicycle": partial(sheet, cyclist), "people/EmberMotorcycle": partial(sheet, rider),
    "people/EmberMorningBicycle": partial(sheet, partial(cyclist, hood=False)),
    "people/EmberWheelie": partial(sheet, partial(rider, rise=-0.55)),
    "people/EmberCart": partial(sheet, partial(cart, driver=ember)), "people/SpokeCart": partial(sheet, partial(cart, driver=spoke)),
}
