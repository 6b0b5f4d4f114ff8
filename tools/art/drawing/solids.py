"""Simple solids that people are made of: x to their left hand's side of the picture, y up, z ahead.

A solid is (inside, box): inside(x, y, z) is below 0 within it; box is its middle and half its size.
"""

import math


def ball(x, y, z, wide, tall=None, deep=None):
    tall, deep = tall or wide, deep or wide
    a, b, c = 1 / wide, 1 / tall, 1 / deep

    def inside(px, py, pz):
        u, v, w = (px - x) * a, (py - y) * b, (pz - z) * c
        return u * u + v * v + w * w - 1

    return inside, (x, y, z, wide, tall, deep)


def limb(start, end, thick, thin=None):
    """From one point to another, round at both ends."""
    thin = thick if thin is None else thin
    (ax, ay, az), (bx, by, bz) = start, end
    dx, dy, dz = bx - ax, by - ay, bz - az
    length = dx * dx + dy * dy + dz * dz or 1e-6

    def inside(px, py, pz):
        u, v, w = px - ax, py - ay, pz - az
        t = (u * dx + v * dy + w * dz) / length
        t = 0.0 if t < 0 else 1.0 if t > 1 else t
        u, v, w = u - dx * t, v - dy * t, w - dz * t
        r = thick + (thin - thick) * t
        return (u * u + v * v + w * w) / (r * r) - 1

    r = max(thick, thin)
    middle = ((ax + bx) / 2, (ay + by) / 2, (az + bz) / 2)
    return inside, (*middle, abs(dx) / 2 + r, abs(dy) / 2 + r, abs(dz) / 2 + r)


def cloth(rings, folds=0, depth=0.0, turn=0.0):
    """Rings from the top down: height, half width, half depth, and how far its middle is moved in x and z."""
    rings = [tuple(ring) + (0.0,) * (5 - len(ring)) for ring in rings]
    top, low = rings[0][0], rings[-1][0]
    spans = [(*first, first[0] - second[0], *(q - p for p, q in zip(first[1:], second[1:]))) for first,
             second in zip(rings, rings[1:])]

    def inside(px, py, pz):
        if py >= top or py <= low:
            return 1.0 + abs(py - (top if py >= top else low))
        for high, wide, deep, mx, mz, drop, wider, deeper, dx, dz in spans:
            if py >= high - drop:
                break
        t = (high - py) / drop
        t = t * t * (3 - 2 * t) * 0.5 + t * 0.5
        u, w = (px - mx - dx * t) / (wide + wider * t), (pz - mz - dz * t) / (deep + deeper * t)
        if not folds:
            return u * u + w * w - 1
        down = (top - py) / (top - low)
        edge = 1 + depth * down * (2 - down) * math.sin(math.atan2(u, w) * folds + turn)
        return u * u + w * w - edge * edge

    wide = max(ring[1] + abs(ring[3]) for ring in rings) * (1 + depth)
    deep = max(ring[2] + abs(ring[4]) for ring in rings) * (1 + depth)
    return inside, (0.0, (top + low) / 2, 0.0, wide, (top - low) / 2, deep)


def carve(solid, other):
    """The first without the second."""
    a, b = solid[0], other[0]
    return (lambda x, y, z: max(a(x, y, z), -b(x, y, z))), solid[1]


def keep(solid, other):
    """Only what of the first is within the other."""
    a, b = solid[0], other[0]
    return (lambda x, y, z: max(a(x, y, z), b(x, y, z))), solid[1]


def melt(solid, other, soft=0.25):
    """Both in one, with a soft seam."""
    a, b = solid[0], other[0]

    def inside(x, y, z):
        p, q = a(x, y, z), b(x, y, z)
        share = max(soft - abs(p - q), 0.0) / soft
        return min(p, q) - share * share * soft / 4

    low = [min(solid[1][i] - solid[1][i + 3], other[1][i] - other[1][i + 3]) for i in range(3)]
    high = [max(solid[1][i] + solid[1][i + 3], other[1][i] + other[1][i + 3]) for i in range(3)]
    middle = [(p + q) / 2 for p, q in zip(low, high)]
    return inside, (*middle, *((q - p) / 2 + 0.4 for p, q in zip(low, high)))


def tilted(solid, y, z, angle):
    """Swung backwards around a height and depth, as by wind."""
    inside, (bx, by, bz, rx, ry, rz) = solid
    c, s = math.cos(angle), math.sin(angle)
    by, bz = by - y, bz - z
    box = (bx, y + by * c - bz * s, z + by * s + bz * c, rx, ry * abs(c) + rz * abs(s), ry * abs(s) + rz * abs(c))
    return (lambda px, py, pz: inside(px, y + (py - y) * c + (pz - z) * s, z - (py - y) * s + (pz - z) * c)), box


def layer(solid, other, thick=0.05):
    """A thin layer on the first, where the other is: hems, soot, cheeks."""
    a, b = solid[0], other[0]
    x, y, z, wide, tall, deep = solid[1]
    return (lambda x, y, z: max(a(x, y, z) - thick, b(x, y, z))), (x, y, z, wide + 1, tall + 1, deep + 1)


def below(y):
    """All that is lower, for layers and carving."""
    return (lambda px, py, pz: (py - y) / 4), None


def slit(top, low, narrow, wide, x=0.0):
    """What to carve out of a cloak that is open in front, from its top to its hem."""

    def inside(px, py, pz):
        half = narrow + (wide - narrow) * (top - py) / (top - low)
        return max(abs(px - x) / half - 1, (py - top) / 4, -pz / 4)

    return inside, (0, 0, 0, 1, 1, 1)


def front(y, z, lean=0.0, bow=0.0, x=0.0):
    """All that is before a plane, which comes forward by `lean` for each pixel up and by `bow` to the sides."""
    return (lambda px, py, pz: (z + lean * (py - y) + bow * abs(px - x) - pz) / 5), None
