"""Makes the sounds that a place has without anybody doing anything, and writes them to game/Audio/BGS/.

    python3 tools/sound/ambience.py Cellar   writes game/Audio/BGS/Cellar.ogg; without a name all

Each goes round without an end. All of its time is therefore a circle: noises are made of waves that
fit into it, and what rings on beyond the end is heard at the beginning. The places are at the end of
this file, what they are made of before them. Needs the Debian packages python3-numpy, sox and ffmpeg.
"""

import pathlib
import re
import subprocess
import sys

import numpy

BGS = pathlib.Path(__file__).resolve().parents[2] / "game" / "Audio" / "BGS"
RATE = 44100


class Place:
    """Layers of sound around the player. Times are seconds, pitches hertz, pan -1 (left) to 1."""

    def __init__(self, seconds, loudness, seed, room, damp):
        """The loudness is in LUFS. The room rings for so many seconds, and swallows what is higher
        than damp; the same seed makes the same sound."""
        self.loudness, self.room, self.damp = loudness, room, damp
        self.count = seconds * RATE
        self.seconds = seconds
        self.chance = numpy.random.default_rng(seed)
        self.near = numpy.zeros((2, self.count))
        self.far = numpy.zeros((2, self.count))  # heard through the room

    # --- What lasts

    def noise(self, low, high):
        """A band of noise, as loud as any other."""
        pitches = numpy.fft.rfftfreq(self.count, 1 / RATE)
        middle, width = numpy.sqrt(low * high), numpy.log(high / low) / 2
        shape = numpy.exp(-(numpy.log(numpy.maximum(pitches, 1) / middle) / width) ** 2)
        shape /= numpy.sqrt(numpy.maximum(pitches, 20))
        turns = numpy.exp(2j * numpy.pi * self.chance.random(len(pitches)))
        samples = numpy.fft.irfft(shape * turns, self.count)
        return samples / samples.std()

    def swell(self, every, least=0.0):
        """Comes and goes about as often as this, between least and 1."""
        waves = max(2, round(1.5 * self.seconds / every))
        parts = numpy.zeros(self.count // 2 + 1, complex)
        parts[1:waves + 1] = self.chance.normal(size=waves) + 1j * self.chance.normal(size=waves)
        course = numpy.fft.irfft(parts, self.count)
        course = (course - course.min()) / (course.max() - course.min())
        return least + (1 - least) * course

    def add(self, samples, volume, pan=0.0, far=0.0, at=slice(None)):
        angle = (pan + 1) * numpy.pi / 4
        for ear, share in enumerate((numpy.cos(angle), numpy.sin(angle))):
            self.near[ear][at] += volume * share * (1 - far) * samples
            self.far[ear][at] += volume * share * far * samples

    def wide(self, low, high, volume, every=0.0, least=0.3, far=0.0):
        """Noise all around."""
        course = self.swell(every, least) if every else 1
        for pan in (-0.8, 0.8):
            self.add(self.noise(low, high) * course, volume, pan, far)

    def wind(self, volume, howl=0.3):
        self.wide(90, 500, volume, every=7)
        self.wide(300, 1400, 0.35 * volume, every=5, least=0.05)
        for pitch, pan in ((410, -0.5), (560, 0.3), (730, 0.6)):
            self.add(self.noise(pitch * 0.96, pitch * 1.04) * self.swell(6) ** 3, howl * volume, pan)

    def leaves(self, volume):
        for pan in (-0.7, 0.1, 0.8):
            self.add(self.noise(2500, 7000) * self.swell(4) ** 2, volume, pan)

    def fire(self, volume, pan=0.0, crackles=7, roar=1.0):
        flutter = 0.5 + 0.5 * self.swell(0.12)
        self.add(self.noise(70, 260) * flutter * self.swell(3, 0.6), roar * volume, pan)
        self.add(self.noise(500, 3000) * self.swell(0.3, 0.3), 0.12 * volume, pan)
        for when in self.moments(crackles):
            force = min(2.5, 0.4 / self.chance.random() ** 0.6)
            pitch = self.chance.uniform(900, 5200)
            self.once(when, snap(self.chance, pitch, 0.0015 * force ** 0.5), force * volume,
                      pan + self.chance.uniform(-0.25, 0.25), 0.15)

    # --- What happens now and then

    def moments(self, per_second, apart=0.0):
        """Times without a rhythm, at least so far apart."""
        now, wait = 0.0, 1 / per_second - apart
        while (now := now + apart + self.chance.exponential(wait)) < self.seconds - apart:
            yield now

    def once(self, when, samples, volume, pan=0.0, far=0.5):
        at = (round(when * RATE) + numpy.arange(len(samples))) % self.count
        self.add(samples, volume, pan, far, at)

    def drips(self, volume, per_second, low=700, high=1900, far=0.7):
        for when in self.moments(per_second, 0.15):
            pitch, pan = self.chance.uniform(low, high), self.chance.uniform(-0.8, 0.8)
            force = volume * self.chance.uniform(0.4, 1)
            self.once(when, drop(pitch), force, pan, far)
            if self.chance.random() < 0.4:
                self.once(when + 0.11, drop(pitch * 1.3), 0.4 * force, pan, far)

    def crickets(self, volume):
        for pitch, pan, every in ((4150, -0.7, 1.0), (3720, 0.5, 1.25), (4480, 0.9, 1.5)):
            silent = self.swell(9) < 0.3
            for when in numpy.linspace(0, self.seconds, round(self.seconds / every), endpoint=False):
                if not silent[int(when * RATE)]:
                    self.once(when + self.chance.uniform(0, 0.05), chirp(pitch), volume, pan, 0.2)

    # --- The end

    def write(self, path):
        time = numpy.arange(self.count) / RATE
        for ear in range(2):
            answer = self.noise(120, self.damp) * numpy.exp(-6.9 * time / self.room) * (time > 0.012)
            answer /= numpy.sqrt((answer ** 2).sum())
            self.near[ear] += numpy.fft.irfft(numpy.fft.rfft(self.far[ear]) * numpy.fft.rfft(answer),
                                              self.count)
        # The circle is cut where both ears are nearest to silence, since Vorbis clicks elsewhere.
        loudest = abs(self.near).max(0)
        unrest = numpy.convolve(loudest, numpy.ones(5), "same")
        unrest += numpy.convolve(loudest, numpy.full(801, 0.02), "same")
        both = numpy.roll(self.near, -unrest.argmin(), axis=1) / loudest.max() / 2
        samples = both.T.astype("<f4").tobytes()
        source = ["-t", "f32", "-r", str(RATE), "-c", "2", "-"]
        said = subprocess.run(["ffmpeg", "-nostats", "-f", "f32le", "-ar", str(RATE), "-ac", "2", "-i",
                               "-", "-af", "ebur128", "-f", "null", "-"], input=samples,
                              capture_output=True).stderr.decode()
        gain = self.loudness - float(re.findall(r"I: +(\S+) LUFS", said)[-1])
        subprocess.run(["sox", *source, "-C", "5", "--comment", "", path,
                        "gain", f"{gain:.2f}"], input=samples, check=True)
        print(f"{path.stem}: peak {20 * numpy.log10(0.5) + gain:.1f} dB")


# --- Single sounds


def seconds(length):
    return numpy.arange(round(length * RATE)) / RATE


def drop(pitch):
    """A bubble closes over what fell in; its ring rises."""
    time = seconds(0.12)
    phase = 2 * numpy.pi * pitch * (time + 2.5 * time ** 2)
    return numpy.sin(phase) * numpy.exp(-time / 0.018) * numpy.minimum(1, time / 0.001)


def snap(chance, pitch, length):
    """A splinter of wood gives way."""
    time = seconds(12 * length)
    ring = numpy.sin(2 * numpy.pi * pitch * time) + 0.7 * chance.normal(size=len(time))
    return ring * numpy.exp(-time / length)


def chirp(pitch):
    time = seconds(0.14)
    beats = numpy.maximum(0, numpy.sin(2 * numpy.pi * 28 * time)) ** 2
    return numpy.sin(2 * numpy.pi * pitch * time) * beats * numpy.sin(numpy.pi * time / 0.14)


def clang(pitch):
    """A hammer on an anvil."""
    time = seconds(1.6)
    ring = sum(force * numpy.sin(2 * numpy.pi * pitch * ratio * time) * numpy.exp(-time / fading)
               for ratio, force, fading in ((1, 1, 0.35), (1.51, 0.5, 0.22), (2.76, 0.6, 0.16),
                                            (4.2, 0.3, 0.08), (5.4, 0.25, 0.05)))
    return ring * numpy.minimum(1, time / 0.0008)


def hoot(length, pitch=365):
    time = seconds(length)
    bend = pitch * (1 - 0.05 * time / length)
    return numpy.sin(2 * numpy.pi * numpy.cumsum(bend) / RATE) * numpy.sin(numpy.pi * time / length)


def tick(pitch):
    time = seconds(0.03)
    return numpy.sin(2 * numpy.pi * pitch * time) * numpy.exp(-time / 0.004)


def puff(chance, length, pitch):
    """Air through a narrow mouth: a bellows, or a whisper."""
    time = seconds(length)
    air = numpy.convolve(chance.normal(size=len(time)), numpy.hanning(int(RATE / pitch)), "same")
    air = numpy.diff(air, prepend=air[0])
    return air / air.std() * numpy.sin(numpy.pi * time / length) ** 2


# --- Places


def night():
    """Beside the road: wind, crickets, and the pond."""
    it = Place(36, -33, seed=3, room=0.9, damp=3000)
    it.wind(0.5, howl=0.15)
    it.leaves(0.03)
    it.crickets(0.5)
    it.drips(0.35, 0.2, 500, 900, far=0.4)
    return it


def village():
    """The well of Dripping drips, and whispers; the smithy is never shut."""
    it = Place(40, -33, seed=4, room=1.6, damp=2200)
    it.wind(0.4, howl=0.25)
    it.crickets(0.15)
    it.drips(1.0, 0.45, 600, 1300, far=0.85)
    for when in (6.5, 19, 33.2):
        for syllable, length in enumerate((0.2, 0.14, 0.3, 0.22)):
            air = puff(it.chance, length, it.chance.uniform(1400, 3200))
            it.once(when + 0.27 * syllable, air, 0.16, -0.3, 0.8)
    for when in (11, 11.75, 12.5, 12.72, 26, 26.75, 27.5, 28.25, 28.47):
        it.once(when, clang(1270), 0.1, 0.8, 0.95)
    return it


def drizzle():
    """The same village while it rains: on roofs, on cobbles and into the well."""
    it = Place(30, -31, seed=27, room=1.1, damp=3600)
    it.wind(0.3, howl=0.1)
    it.wide(2600, 9000, 0.2, every=6, least=0.5)
    it.wide(500, 2000, 0.1, every=8, least=0.4)
    for when in it.moments(60):
        force, pan = 1.6 * it.chance.random() ** 2, it.chance.uniform(-0.9, 0.9)
        it.once(when, tick(it.chance.uniform(1800, 6000)), force, pan, 0.2)
    it.drips(0.7, 3, 900, 2400, far=0.4)
    it.drips(1.2, 0.45, 600, 1300, far=0.85)
    return it


def hearth():
    """The inn: a fire, and a clock that nobody winds."""
    it = Place(32, -32, seed=5, room=0.5, damp=3000)
    it.fire(0.7, pan=-0.4)
    it.wide(90, 300, 0.12, every=6)
    for second in range(32):
        it.once(second, tick(1900 if second % 2 else 1500), 0.5, 0.6, 0.5)
    return it


def forge():
    """The smithy's fire, with the bellows breathing into it."""
    it = Place(32, -30, seed=6, room=0.6, damp=3500)
    it.fire(0.9, pan=-0.2, crackles=11, roar=1.1)
    for when in range(1, 32, 4):
        it.once(when, puff(it.chance, 1.5, 900), 0.35, -0.5, 0.2)
        it.once(when + 1.9, puff(it.chance, 1.1, 500), 0.14, -0.5, 0.2)
    for when in (7.2, 18.9, 27.4):
        it.once(when, tick(2600), 0.6, 0.5, 0.5)
        it.once(when + 0.05, clang(2300), 0.05, 0.5, 0.6)
    return it


def cellar():
    """Under the village: drips near and far, and tallow that simmers."""
    it = Place(36, -33, seed=7, room=2.6, damp=2600)
    it.wide(80, 220, 0.2, every=9, least=0.5)
    it.drips(1.0, 0.8)
    it.drips(0.5, 0.5, 350, 600)
    for when in it.moments(5):
        it.once(when, drop(it.chance.uniform(170, 420)), 0.25, -0.5 + it.chance.uniform(-0.1, 0.1), 0.3)
    return it


def lair():
    """Where the keeper sits. It shifts its weight, leg after leg."""
    it = Place(36, -32, seed=8, room=3.2, damp=2000)
    it.wide(65, 170, 0.35, every=8, least=0.4)
    it.wide(200, 420, 0.06, every=5, least=0)
    it.drips(0.7, 0.35)
    it.fire(0.12, pan=0.1, crackles=1.5)
    for when, pan, way in ((5, -0.8, 0.12), (13.5, 0.7, -0.07), (21.2, 0.2, 0.08), (30, -0.3, -0.09)):
        for leg in range(it.chance.integers(5, 10)):
            step = when + 0.085 * leg + it.chance.uniform(0, 0.03)
            it.once(step, tick(it.chance.uniform(900, 2100)), 0.7, pan + way * leg, 0.6)
    return it


def wood():
    """Where the lamps are out: more leaves than wind, an owl, and something that stops when you do."""
    it = Place(40, -32, seed=9, room=1.4, damp=2400)
    it.wind(0.45, howl=0.3)
    it.leaves(0.06)
    for when, pan in ((9, -0.6), (27.5, 0.7)):
        it.once(when, hoot(0.32), 0.35, pan, 0.8)
        for later, length in ((0.75, 0.18), (1.0, 0.18), (1.25, 0.7)):
            it.once(when + later, hoot(length), 0.35, pan, 0.8)
    for when in (16, 16.6, 17.1, 35.2, 35.7):
        it.once(when, snap(it.chance, 480, 0.012), 0.5, 0.4, 0.5)
    return it


def upstairs():
    """Beds, and the wind at a window that never closed."""
    it = Place(32, -35, seed=10, room=0.5, damp=1800)
    it.wind(0.4, howl=0.6)
    it.fire(0.1, pan=0.2, crackles=1)
    for when in (4.5, 5.1, 14.8, 23.3, 23.8):
        it.once(when, snap(it.chance, 260, 0.02), 0.3, it.chance.uniform(-0.6, 0.6), 0.5)
    return it


def hill():
    """Behind the gate, where the wind has room."""
    it = Place(36, -31, seed=11, room=1.8, damp=2400)
    it.wind(0.8, howl=0.6)
    it.leaves(0.05)
    for when in (8, 21.5, 22.3, 31):
        it.once(when, clang(610), 0.05, 0.5, 0.8)
    return it


def murmur(it, volume, pan):
    """People who talk without a word of it being understood."""
    for when in it.moments(0.5, 0.8):
        pitch = it.chance.uniform(220, 480)
        for syllable in range(it.chance.integers(3, 9)):
            length = it.chance.uniform(0.09, 0.2)
            voice = hoot(length, pitch * it.chance.uniform(0.85, 1.2)) + 0.25 * puff(it.chance, length, pitch * 4)
            it.once(when + syllable * 0.17, voice, volume * it.chance.uniform(0.5, 1), pan + it.chance.uniform(-0.2, 0.2), 0.7)


def fair():
    """Voices on all sides, a fire, and the wheel that clacks to a stop. Always at the same place."""
    it = Place(40, -31, seed=21, room=0.9, damp=2600)
    it.wide(180, 900, 0.22, every=5, least=0.5)
    for pan in (-0.8, -0.2, 0.4, 0.9):
        murmur(it, 0.16, pan)
    it.fire(0.16, pan=-0.4, crackles=4)
    for start in (6, 25):
        when, wait = start, 0.07
        while wait < 0.7:
            it.once(when, tick(1100), 0.5, 0.25, 0.4)
            when, wait = when + wait, wait * 1.13
    return it


def tent():
    """Canvas in the wind, a stove, and a bear with nothing on its mind."""
    it = Place(32, -32, seed=22, room=0.3, damp=1800)
    it.wide(60, 260, 0.35, every=3, least=0.1)
    it.fire(0.4, pan=0.1, crackles=5)
    for when in range(2, 32, 6):
        it.once(when, puff(it.chance, 2.1, 130), 0.7, -0.5, 0.2)
        it.once(when + 2.9, puff(it.chance, 1.6, 90), 0.45, -0.5, 0.2)
    return it


def roofs():
    """Wind that has nothing to stop it, the fair far below, and a weathercock that needs oil."""
    it = Place(36, -31, seed=23, room=1.4, damp=2600)
    it.wind(0.9, howl=0.7)
    murmur(it, 0.05, 0.3)
    for when in (7, 18.5, 30):
        it.once(when, hoot(0.5, 1250), 0.1, 0.6, 0.4)
        it.once(when + 0.8, hoot(0.35, 1480), 0.08, 0.6, 0.4)
    return it


def ropes():
    """The same, but one hears the rope."""
    it = Place(36, -31, seed=24, room=1.0, damp=2400)
    it.wind(1.0, howl=0.9)
    for when in it.moments(0.5, 0.6):
        it.once(when, snap(it.chance, it.chance.uniform(140, 260), 0.02), 0.4, it.chance.uniform(-0.6, 0.6), 0.3)
    return it


def meadow():
    """A campfire, crickets, and the fair behind the trees."""
    it = Place(36, -32, seed=25, room=0.8, damp=2600)
    it.fire(0.8, pan=0.0, crackles=8)
    it.crickets(0.3)
    murmur(it, 0.04, -0.8)
    it.leaves(0.02)
    return it


def chandlery():
    """Nine candles, a clock that is fast, and somebody who polishes shoes."""
    it = Place(32, -34, seed=26, room=0.5, damp=3000)
    it.wide(90, 260, 0.12, every=8)
    it.fire(0.1, pan=0.0, crackles=2)
    for half in range(0, 32):
        it.once(half * 1.0, tick(2300 if half % 2 else 1900), 0.35, 0.5, 0.5)
    for start in (5, 15.5, 26):
        for stroke in range(8):
            it.once(start + stroke * 0.3, puff(it.chance, 0.2, 2400), 0.08, 0.9, 0.6)
    return it


def attic():
    """Legs, eight at a time, and lights that hum in their jars."""
    it = Place(36, -33, seed=27, room=0.7, damp=2400)
    it.wind(0.25, howl=0.4)
    for pitch, pan in ((392, -0.6), (494, 0.1), (588, 0.7)):
        it.add(it.noise(pitch * 0.995, pitch * 1.005) * it.swell(7) ** 2, 0.05, pan)
    for when in it.moments(0.35, 1.2):
        pan, way = it.chance.uniform(-0.8, 0.8), it.chance.uniform(-0.08, 0.08)
        for leg in range(8):
            it.once(when + 0.06 * leg + it.chance.uniform(0, 0.02), tick(it.chance.uniform(1200, 2600)), 0.5, pan + way * leg, 0.5)
    return it


def square():
    """Before the tower: slow drops, slow breath."""
    it = Place(40, -32, seed=28, room=2.4, damp=1800)
    it.wind(0.4, howl=0.5)
    it.drips(0.6, 0.35, 240, 520, far=0.8)
    for when in (3, 13, 23, 33):
        it.once(when, puff(it.chance, 3.2, 110), 0.5, 0.0, 0.9)
        it.once(when + 4.6, puff(it.chance, 3.6, 80), 0.4, 0.0, 0.9)
    return it


def dream():
    """No wind. Something large turns its head, one way and then the other."""
    it = Place(32, -35, seed=29, room=3.0, damp=1600)
    it.wide(50, 140, 0.4, every=11, least=0.4)
    for when, pan in ((6, -0.9), (14, 0.9), (22, -0.9), (29, 0.9)):
        it.once(when, snap(it.chance, 190, 0.03), 0.5, pan, 0.8)
    return it


def tower_top():
    """Above the clouds: the wind, and something very large that breathes in its sleep."""
    it = Place(36, -29, seed=12, room=2.6, damp=1900)
    it.wind(0.7, howl=1)
    it.wide(38, 90, 0.6, every=4.5, least=0)
    it.drips(0.5, 0.2)
    for when, pan in ((6, -0.5), (17.4, 0.6), (28, 0)):
        it.once(when, clang(148), 0.12, pan, 0.9)
    return it


PLACES = (night, village, drizzle, hearth, forge, cellar, lair, wood, upstairs, hill, fair, tent, roofs, ropes, meadow, chandlery,
          attic, square, dream, tower_top)

if __name__ == "__main__":
    for place in PLACES:
        name = place.__name__.title().replace("_", "")
        if not sys.argv[1:] or name in sys.argv[1:]:
            place().write(BGS / f"{name}.ogg")
