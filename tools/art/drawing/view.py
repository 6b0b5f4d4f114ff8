"""Looks at solids from a little above and brings them to a few clear tones."""

import math
from dataclasses import dataclass

from drawing.clusters import AROUND, BESIDE, absorb, clusters
from drawing.light import unit
from drawing.materials import LIFT, PEOPLE
from drawing.pixels import Pixels, typed
from drawing.solids import limb

FACINGS = {"down": 0, "left": -math.pi / 2, "right": math.pi / 2, "up": math.pi}
THIN = ("pole", "blade -1", "blade 1")  # groups that may be one pixel wide
PLAIN = ("skin", "dark skin", "ruddy skin", "boots", "trousers")  # materials without a rim of light
CANDLE = 0.42  # as much light of a candle close by takes a material's last tone


@dataclass
class Hit:
    """Where a ray meets a solid."""

    depth: float
    part: tuple  # material and group
    point: tuple
    inside: object


@dataclass
class Spot:
    """What a pixel shows."""

    part: tuple
    depth: float
    light: float
    warmth: float  # the candle's share of it


class View:
    """A picture of solids. `size` is how much larger they are than a person of 44 pixels."""

    rays = 3  # to a pixel, across and down
    steps = (0.40, 0.68, 1.05)  # the brightness at which the next tone begins
    least = 4  # pixels that a cluster needs to be seen

    def __init__(self, width, height, foot, facing="down", pitch=0.40, turn=0.0, lamp=(-0.55, 0.62, 0.56), size=1.0):
        self.width, self.height, self.foot, self.facing, self.size = width, height, foot, facing, size
        self.sin, self.cos = math.sin(pitch), math.cos(pitch)
        turn += FACINGS[facing]
        self.turn_sin, self.turn_cos = math.sin(turn), math.cos(turn)
        self.lamp = self.to_body(*unit(*lamp))
        self.candle = None  # a light that is carried: place and strength
        self.solids, self.hits, self.stamps = [], {}, []

    def to_body(self, x, y, z):
        """From the picture's directions to the person's own."""
        return x * self.turn_cos - z * self.turn_sin, y, x * self.turn_sin + z * self.turn_cos

    def place(self, x, y, z):
        """Where a point of the person is on the picture, and how near."""
        x, z = x * self.turn_cos + z * self.turn_sin, z * self.turn_cos - x * self.turn_sin
        return self.width / 2 + x, self.foot - (y * self.cos - z * self.sin), y * self.sin + z * self.cos

    def add(self, material, solid, group=None, shades=True):
        """A part of a material. Lines are drawn between groups, not within them."""
        self.solids.append((solid, (material, group or material), shades))

    def trail(self, material, group, *way, shades=True):
        """Limbs from point to point, each with its thickness: hair, tails, ropes."""
        for first, second in zip(way, way[1:]):
            self.add(material, limb(first[:3], second[:3], first[3], second[3]), group, shades)

    def type(self, rows, x, y, z, near=2.0):
        """Typed pixels around a point. What stands more than `near` before it hides them."""
        self.stamps.append((rows, (x, y, z), near))

    # --- from solids to light

    def cast(self, solid, part):
        """Keeps what the rays meet, where nothing nearer was met before."""
        inside, (bx, by, bz, rx, ry, rz) = solid
        middle_x, middle_y, _ = self.place(bx, by, bz)
        wide = abs(rx * self.turn_cos) + abs(rz * self.turn_sin)
        deep = abs(rx * self.turn_sin) + abs(rz * self.turn_cos)
        tall = ry * self.cos + deep * self.sin
        rays, step = self.rays, 0.8 * max(self.size * 0.8, 1)
        first_row, last_row = max(int((middle_y - tall) * rays) - 1, 0), min(int((middle_y + tall) * rays) + 2,
                self.height * rays)
        first, last = max(int((middle_x - wide) * rays) - 1, 0), min(int((middle_x + wide) * rays) + 2,
                self.width * rays)
        dx, dy, dz = self.to_body(0, self.sin, self.cos)  # toward the viewer
        for row in range(first_row, last_row):
            y = self.foot - (row + 0.5) / rays
            for column in range(first, last):
                x, y0, z = self.to_body((column + 0.5) / rays - self.width / 2, y * self.cos, -y * self.sin)
                before = self.hits.get((column, row))
                end, t = before.depth if before else -1e9, 1e9
                for start, way, middle, half in ((x, dx, bx, rx), (y0, dy, by, ry),
                                                 (z, dz, bz, rz)):  # cut the ray to the box
                    if abs(way) > 1e-6:
                        one, other = (middle - half - start) / way, (middle + half - start) / way
                        end, t = max(end, min(one, other)), min(t, max(one, other))
                    elif abs(start - middle) > half:
                        t = end
                t += 0.1
                while t > end and inside(x + dx * t, y0 + dy * t, z + dz * t) >= 0:
                    t -= step
                if t <= end:  # a thin layer may lie right on what was met before
                    t = end
                    if inside(x + dx * t, y0 + dy * t, z + dz * t) >= 0:
                        continue
                within, outside = t, t + step
                for _ in range(5):
                    middle = (within + outside) / 2
                    if inside(x + dx * middle, y0 + dy * middle, z + dz * middle) < 0:
                        within = middle
                    else:
                        outside = middle
                point = x + dx * within, y0 + dy * within, z + dz * within
                self.hits[column, row] = Hit(within, part, point, inside)

    def light(self, hit):
        """The lamp's light on a spot, with what stands before it, and the candle's."""
        inside, (x, y, z) = hit.inside, hit.point
        e = 0.25
        nx, ny, nz = unit(
            inside(x + e, y, z) - inside(x - e, y, z), inside(x, y + e, z) - inside(x, y - e, z), inside(x, y,
                    z + e) - inside(x, y, z - e)
        )
        lx, ly, lz = self.lamp
        facing = nx * lx + ny * ly + nz * lz
        if facing > 0 and any(self.is_shaded(hit, (nx, ny, nz), step * self.size) for step in (2.0, 4.0, 6.5, 9.0)):
            facing *= 0.35
        return 0.30 + 0.08 * ny + 0.62 * facing, self.warmth(x, y, z, nx, ny, nz)

    def is_shaded(self, hit, normal, far):
        px, py, pz = (p + n + way * far for p, n, way in zip(hit.point, normal, self.lamp))
        for (other, (bx, by, bz, rx, ry, rz)), _, shades in self.solids:
            if shades and abs(px - bx) < rx and abs(py - by) < ry and abs(pz - bz) < rz and other is not hit.inside:
                if other(px, py, pz) < 0:
                    return True
        return False

    def warmth(self, x, y, z, nx, ny, nz):
        if not self.candle:
            return 0.0
        cx, cy, cz, strength = self.candle
        cx, cy, cz = cx - x, cy - y, cz - z
        far = math.sqrt(cx * cx + cy * cy + cz * cz) or 1
        return strength * max(0.0, (nx * cx + ny * cy + nz * cz) / far + 0.30) / (1 + (far / (9 * self.size)) ** 2)

    # --- from light to tones

    def spots(self):
        """What most rays of each pixel have met."""
        for solid, part, _ in sorted(self.solids, key=lambda each: -self.place(*each[0][1][:3])[2]):
            self.cast(solid, part)
        rays, spots = self.rays, {}
        for y in range(self.height):
            for x in range(self.width):
                keys = ((x * rays + dx, y * rays + dy) for dy in range(rays) for dx in range(rays))
                hits = [self.hits[key] for key in keys if key in self.hits]
                if len(hits) * 2 < rays * rays:
                    continue
                parts = [hit.part for hit in hits]
                part = max(sorted(set(parts)), key=parts.count)
                mine = [hit for hit in hits if hit.part == part]
                lamp, candle = (sum(each) / len(each) for each in zip(*(self.light(hit) for hit in mine[::2])))
                spots[x, y] = Spot(part, sum(hit.depth for hit in mine) / len(mine), lamp + candle, candle)
        return spots

    def toned(self, lift):
        """Spots with their tones, without specks that nobody could read."""
        spots = self.spots()
        for x, y in [place for place in spots if sum((place[0] + dx, place[1] + dy) in spots for dx, dy in BESIDE) < 2]:
            if spots[x, y].part[1] not in THIN:
                del spots[x, y]
        absorb(spots, self.least, kind=lambda spot: spot.part)
        tones = {}
        for place, spot in spots.items():
            tone = 1 + sum(spot.light + lift.get(spot.part[0], 0) > step for step in self.steps)
            tones[place] = spot.part, 5 if spot.warmth > CANDLE else 4 if spot.warmth > CANDLE * 0.75 else tone
        for _ in range(2):
            absorb(tones, self.least, within=lambda each: each[0])
        return spots, tones

    def picture(self, lift=LIFT):
        spots, tones = self.toned(lift)
        lines = self.lines(spots)
        result = Pixels(self.width, self.height)
        for (x, y), (part, tone) in tones.items():
            if (x, y) in lines:
                tone = max(0, min(tone - 2, 1))
            elif part[0] not in PLAIN and tone > 1 and ((x - 1, y) not in spots or (x, y - 1) not in spots):
                tone = max(tone, min(4, tone + 1))
            result.put(x, y, PEOPLE[part[0]][tone])
        result.outlined()
        for stamp in self.stamps:
            self.press(result, spots, *stamp)
        return result

    def lines(self, spots):
        """Where another part stands before one, if that makes a line long enough to be seen as one."""
        behind = {}
        for (x, y), spot in spots.items():
            for dx, dy in BESIDE:
                other = spots.get((x + dx, y + dy))
                if other and other.part[1] != spot.part[1] and other.depth - spot.depth > 1.2:
                    behind[x, y] = True
        return {place for line, _ in clusters(behind, steps=AROUND) if len(line) >= 4 for place in line}

    def press(self, result, spots, rows, point, lift):
        """Typed pixels, unless most of them are hidden."""
        x, y, near = self.place(*point)
        left, top = math.floor(x - len(rows[0]) / 2 + 0.5), math.floor(y - len(rows) / 2 + 0.5)
        letters = {(left + dx, top + dy): letter for dx, dy, letter in typed(rows)}
        seen = {place for place in letters if place not in spots or spots[place].depth < near + lift}
        if len(seen) * 5 >= len(letters) * 2:
            for place in seen:
                result.put(*place, letters[place])
