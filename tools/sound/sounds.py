"""Plays the game's sounds from notes, and writes them to game/sound/. Music is made by music.py.

The pieces are at the end of this file, the instruments before them. To hear a change:

    python3 tools/sound/sounds.py splash/Chime && play game/sound/splash/Chime.ogg

Without a name it writes them all. It needs the Debian package sox, which gives each file a new
serial number: a piece that you didn't change differs all the same, and needs no commit.
"""

import array
import math
import pathlib
import random
import subprocess
import sys
from dataclasses import dataclass

SOUND = pathlib.Path(__file__).resolve().parent.parent.parent / "game" / "sound"
RATE = 44100


@dataclass
class Instrument:
    # Its overtones: how many times the note's frequency, how strong, and the seconds in which
    # each fades to a third.
    tones: tuple = ()
    attack: float = 0.005  # seconds until a note has its full strength
    release: float = 0.2  # seconds for which it sounds on after its written end
    vibrato: float = 0.0  # how far the pitch sways, as a share of it
    trill: float = 0.0  # how often a second the note is interrupted
    breath: float = 0.0  # noise around the note; the width of its band in hertz
    glide: float = 0.0  # octaves that the pitch has moved when the note is over


@dataclass
class Part:
    """What one instrument plays.

    A note is its name and its length in beats, "A4:1.5"; without a length it takes the part's
    own. "-" is a rest. Flats are written "Bb4", sharps "C#5". Bars are only for the eye.
    """

    instrument: Instrument
    notes: str
    length: float = 1.0
    volume: float = 1.0
    pan: float = 0.0  # -1 is left, 1 is right


@dataclass
class Piece:
    parts: tuple
    tempo: float = 60.0  # beats a minute
    room: int = 30  # how much the place echoes, up to 100
    peak: float = -6.0  # the loudest moment, in decibels below the limit


def frequency(name):
    steps = {"C": -9, "D": -7, "E": -5, "F": -4, "G": -2, "A": 0, "B": 2}[name[0]]
    steps += name.count("#") - name.count("b") + 12 * (int(name[-1]) - 4)
    return 440 * 2 ** (steps / 12)


def play_note(instrument, pitch, seconds):
    """The samples of a note."""
    count = int((seconds + instrument.release) * RATE)
    step = 2 * math.pi * pitch / RATE
    sway = instrument.vibrato * pitch / 5  # five times a second
    phases = [step * at + sway * math.sin(10 * math.pi * i / RATE)
              for i, at in enumerate(glided(count, instrument.glide))]
    samples = [0.0] * count
    for ratio, strength, fading in instrument.tones:
        if ratio * pitch > RATE / 2.2:
            continue
        fade = -1 / (fading * RATE)
        for i, phase in enumerate(phases):
            samples[i] += strength * math.exp(fade * i) * math.sin(ratio * phase)
    if instrument.breath:
        add_breath(samples, step, instrument.breath, instrument.glide)

    attack, release = instrument.attack * RATE, instrument.release * RATE
    for i in range(count):
        envelope = min(1, i / attack, (count - i) / release)
        if instrument.trill:
            envelope *= max(0, math.sin(2 * math.pi * instrument.trill * i / RATE))
        samples[i] *= envelope * envelope * (3 - 2 * envelope)
    return samples


def glided(count, octaves):
    """Where in its wave a note is at each sample, counted in samples of its first pitch."""
    if not octaves:
        return range(count)
    bend = octaves * math.log(2) / count
    return [math.expm1(bend * i) / bend for i in range(count)]


def add_breath(samples, step, width, octaves):
    """Noise that blows through a pipe of the note's length."""
    chance = random.Random(step)
    keep = math.exp(-math.pi * width / RATE)
    loss = keep * keep
    older = last = 0.0
    for i in range(len(samples)):
        if octaves or i == 0:
            now = min(step * 2 ** (octaves * i / len(samples)), 3)
            strength, turn = 2 * math.sin(now) * (1 - keep), 2 * keep * math.cos(now)
        older, last = last, chance.uniform(-strength, strength) + turn * last - loss * older
        samples[i] += last


def play(piece):
    """The samples of both ears."""
    beat = 60 / piece.tempo
    notes = []
    for part in piece.parts:
        now = 0.0
        for word in part.notes.replace("|", " ").split():
            name, _, length = word.partition(":")
            length = float(length or part.length)
            if name != "-":
                notes.append((now * beat, part, name, length * beat))
            now += length

    ends = [start + seconds + part.instrument.release for start, part, _, seconds in notes]
    count = round(max(ends) * RATE)
    left, right = [0.0] * count, [0.0] * count
    played = {}
    for start, part, name, seconds in notes:
        key = (id(part.instrument), name, seconds)
        if key not in played:
            played[key] = play_note(part.instrument, frequency(name), seconds)
        angle = (part.pan + 1) * math.pi / 4
        to_left, to_right = part.volume * math.cos(angle), part.volume * math.sin(angle)
        for at, sample in enumerate(played[key][:count - round(start * RATE)], round(start * RATE)):
            left[at] += sample * to_left
            right[at] += sample * to_right
    return left, right


def write(name, piece):
    """Gives the piece its room and its loudness, and writes game/sound/NAME.ogg."""
    left, right = play(piece)
    loudest = max(max(map(abs, left)), max(map(abs, right)))
    both = array.array("f", bytes(8 * len(left)))
    both[0::2] = array.array("f", (sample / loudest / 2 for sample in left))
    both[1::2] = array.array("f", (sample / loudest / 2 for sample in right))

    effects = ["pad", "0", "0.4", "reverb", str(piece.room),
               "fade", "0", f"{len(left) / RATE + 0.4}", "0.3"]
    path = SOUND / (name + ".ogg")
    path.parent.mkdir(parents=True, exist_ok=True)
    source = ["-t", "f32", "-r", str(RATE), "-c", "2", "-"]
    target = ["-C", "3", "--comment", "", str(path)]
    level = ["gain", "-n", str(piece.peak)]
    subprocess.run(["sox", *source, *target, *effects, *level], input=both.tobytes(), check=True)


# --- Instruments

FLUTE = Instrument(
    tones=((1, 1, 9), (2, 0.28, 5), (3, 0.1, 3), (4, 0.03, 2)),
    attack=0.09, release=0.28, vibrato=0.004, breath=80,
)
HARP = Instrument(
    tones=((1, 1, 0.9), (2, 0.5, 0.6), (3, 0.28, 0.4), (4, 0.15, 0.28), (5, 0.1, 0.2)),
    release=1.6,
)
STRINGS = Instrument(  # each tone twice, a little apart, as of several players
    tones=((0.998, 1, 99), (1.002, 1, 99), (1.997, 0.4, 99), (2.004, 0.4, 99), (3.003, 0.15, 99)),
    attack=0.9, release=1.1,
)
BELL = Instrument(
    tones=((1, 1, 0.9), (2.76, 0.35, 0.35), (5.4, 0.15, 0.12), (0.5, 0.2, 1.2)),
    attack=0.002, release=1.5,
)
WOOD = Instrument(
    tones=((1, 1, 0.035), (2.6, 0.4, 0.015), (4.1, 0.2, 0.008)),
    attack=0.002, release=0.15,
)
REED = Instrument(
    tones=((1, 1, 9), (3, 0.5, 9), (5, 0.3, 9), (7, 0.15, 9)),
    attack=0.008, release=0.06,
)

# What hits, scrapes and drips: mostly noise, as short as its release.
TAP = Instrument(attack=0.001, release=0.05, breath=900)
BRUSH = Instrument(attack=0.015, release=0.11, breath=1500)
THUMP = Instrument(tones=((1, 1, 0.09), (1.5, 0.5, 0.04)), attack=0.002, release=0.22, glide=-1.2)
CRASH = Instrument(tones=((1, 0.3, 0.2), (1.41, 0.2, 0.1)), attack=0.002, release=0.5, breath=1800, glide=-1)
WHOOSH = Instrument(attack=0.07, release=0.13, breath=500, glide=1.4)
SIGH = Instrument(attack=0.05, release=0.35, breath=350, glide=-1.3)
BLAZE = Instrument(attack=0.04, release=0.55, breath=700, glide=-0.6)
DROP = Instrument(tones=((1, 1, 0.06), (2, 0.2, 0.03)), attack=0.003, release=0.09, glide=1.1)
STEEL = Instrument(tones=((1, 1, 0.25), (2.32, 0.6, 0.18), (4.25, 0.4, 0.1)), attack=0.001, release=0.4)
COIN = Instrument(tones=((1, 1, 0.12), (1.51, 0.7, 0.09), (2.7, 0.3, 0.05)), attack=0.001, release=0.25)
GROWL = Instrument(
    tones=((1, 1, 2), (1.03, 0.9, 2), (2, 0.5, 1), (3.1, 0.3, 0.6)),
    attack=0.05, release=0.5, trill=17, glide=-0.7,
)

# --- Pieces

PIECES = {
    # The maker's sign: a light goes on.
    "splash/Chime": Piece(tempo=100, room=60, peak=-16, parts=(
        Part(BELL, volume=0.5, notes="- D5:.5 A5:.5 E6:3"),
        Part(HARP, length=0.25, volume=0.5, notes="D3 A3 D4 F#4 A4:3"),
    )),
    # A lamp goes on, a lamp goes out.
    "events/LampLit": Piece(room=55, peak=-9, parts=(
        Part(BRUSH, volume=0.6, notes="E6:.05"), Part(BLAZE, volume=0.8, notes="-:.12 C4:.3"),
        Part(BELL, volume=0.35, notes="-:.35 D5:.15 F#5:.15 A5:.15 D6:1.2"),
        Part(HARP, volume=0.4, notes="-:.35 D3:1.5"))),
    "events/LampOut": Piece(room=60, peak=-10, parts=(
        Part(SIGH, notes="A5:.15"), Part(BELL, volume=0.2, notes="A4:.25 F4:.25 D4:1"),
        Part(STRINGS, volume=0.12, notes="-:.3 D2:1.4"))),
    "events/Coins": Piece(room=12, peak=-12, parts=(
        Part(COIN, notes="E7:.05 B6:.07 F#7:.04 D7:.06 -:.05 G7:.05"),)),
    "events/Chest": Piece(room=22, peak=-12, parts=(
        Part(WOOD, notes="A3:.05 -:.03 D3:.05"), Part(REED, volume=0.05, notes="-:.1 G2:.12 A2:.1"),
        Part(HARP, volume=0.6, notes="-:.3 D4:.07 A4:.07 D5:.3"))),
    "events/Door": Piece(room=18, peak=-13, parts=(
        Part(WOOD, notes="E3:.04 -:.1 B2:.05"), Part(REED, volume=0.05, notes="-:.05 D2:.16 E2:.08"),
        Part(THUMP, volume=0.6, notes="-:.14 G2:.03"))),

    # On the fair: a bell that hardly anybody has rung, and wood on wood.
    "events/Bell": Piece(room=50, peak=-9, parts=(
        Part(THUMP, volume=0.5, notes="A2:.04"), Part(BELL, volume=0.6, notes="-:.03 A5:1.6"),
        Part(BELL, volume=0.3, notes="-:.28 A5:1.2 E6:.8"))),
    "events/Stroke": Piece(room=8, peak=-13, parts=(Part(WOOD, notes="A4:.03"), Part(TAP, volume=0.5, notes="E6:.01"))),
    # In the smithy: a blow, and the hammer's own small one after it.
    "events/Anvil": Piece(room=25, peak=-14, parts=(
        Part(TAP, volume=0.6, notes="E6:.01"), Part(STEEL, notes="C6:.3"),
        Part(STEEL, volume=0.25, notes="-:.17 C6:.2"))),

    # --- Fights: what a turn sounds like
    "battle/Start": Piece(room=45, peak=-7, parts=(
        Part(WHOOSH, notes="A4:.35"), Part(THUMP, notes="-:.4 D2:.1"), Part(BELL, volume=0.35, notes="-:.4 D4:.02"),
        Part(BELL, volume=0.3, notes="-:.42 Ab4:.9"))),
    "battle/Escape": Piece(room=15, peak=-12, parts=(
        Part(TAP, notes="C5:.01 -:.09 E5:.01 -:.08 C5:.01 -:.07 E5:.01 -:.06 C5:.01"),
        Part(WHOOSH, volume=0.6, notes="-:.1 D5:.25"))),
    "battle/EnemyAttack": Piece(room=12, peak=-10, parts=(
        Part(GROWL, volume=0.5, notes="D3:.06"), Part(WHOOSH, volume=0.5, notes="G4:.05"))),
    "battle/EnemyHurt": Piece(room=10, peak=-7, parts=(
        Part(THUMP, notes="A3:.02"), Part(TAP, volume=0.9, notes="A5:.02"))),
    "battle/EnemyGone": Piece(room=30, peak=-11, parts=(
        Part(SIGH, notes="E6:.1"), Part(DROP, volume=0.5, notes="-:.25 A4:.04 -:.08 E4:.04"))),
    "battle/BossCracks": Piece(room=45, peak=-7, parts=(
        Part(CRASH, notes="A2:.15 -:.2 D3:.1 -:.1 G2:.3"), Part(GROWL, volume=0.6, notes="A1:1"))),
    "battle/BossFalls": Piece(room=60, peak=-6, parts=(
        Part(CRASH, notes="-:.3 D2:.6"), Part(THUMP, notes="-:.3 D2:.3"), Part(SIGH, volume=0.7, notes="C6:.9"),
        Part(BELL, volume=0.25, notes="-:.9 D5:.2 F#5:.2 A5:1.2"))),
    "battle/Hurt": Piece(room=10, peak=-7, parts=(
        Part(THUMP, notes="E3:.03"), Part(TAP, volume=0.7, notes="D5:.02"))),
    "battle/GoneOut": Piece(room=45, peak=-10, parts=(
        Part(SIGH, notes="G5:.2"), Part(HARP, volume=0.5, notes="-:.1 A4:.14 F4:.14 D4:.14 A3:.8"))),
    "battle/Recovery": Piece(room=40, peak=-11, parts=(
        Part(BELL, volume=0.4, notes="-:.1 F5:.09 A5:.09 C6:.09 F6:.4"),
        Part(HARP, volume=0.4, notes="F3:.09 C4:.09 F4:.09 A4:.5"))),
    "battle/Miss": Piece(room=8, peak=-12, parts=(Part(WHOOSH, notes="E5:.06"),)),
    "battle/Evasion": Piece(room=8, peak=-12, parts=(
        Part(WHOOSH, notes="B4:.05"), Part(TAP, volume=0.4, notes="-:.16 C5:.01"))),
    "battle/MagicEvasion": Piece(room=35, peak=-14, parts=(
        Part(WHOOSH, notes="A5:.1"), Part(BELL, volume=0.2, notes="-:.1 C6:.08 A5:.2"))),
    "battle/Reflection": Piece(room=35, peak=-11, parts=(
        Part(STEEL, notes="D6:.04 A6:.3"), Part(WHOOSH, volume=0.4, notes="-:.03 C5:.1"))),
    "battle/UseSkill": Piece(room=35, peak=-13, parts=(
        Part(HARP, notes="D4:.05 A4:.05 D5:.05 E5:.2"), Part(BRUSH, volume=0.2, notes="A6:.1"))),
    "battle/LevelUp": Piece(tempo=132, room=45, peak=-8, parts=(
        Part(FLUTE, length=0.25, volume=0.5, notes="D5 E5 F#5 A5:.75 G5 E5 D5:1.5"),
        Part(BELL, length=0.25, volume=0.25, notes="D6 E6 F#6 A6:.75 G6 E6 D6:1.5"),
        Part(HARP, volume=0.4, notes="D3:.25 A3:.25 D4:.25 F#4:.75 G3:.25 A3:.25 D3:1.5"))),
    "battle/ComboButton": Piece(room=10, peak=-12, parts=(
        Part(WOOD, notes="D5:.03"), Part(HARP, volume=0.6, notes="D5:.12"))),
    "battle/ComboSuccess": Piece(room=35, peak=-9, parts=(
        Part(HARP, notes="D5:.05 F#5:.05 A5:.05 D6:.3"), Part(BELL, volume=0.4, notes="-:.15 D6:.4"))),

    # --- What animations sound like
    "battle/Slash": Piece(room=10, peak=-7, parts=(
        Part(WHOOSH, notes="A5:.03"), Part(STEEL, volume=0.2, notes="-:.1 G6:.03"),
        Part(TAP, notes="-:.13 F5:.02"))),
    "battle/Blow": Piece(room=12, peak=-6, parts=(
        Part(THUMP, notes="G3:.03"), Part(WOOD, volume=0.7, notes="D4:.03"), Part(TAP, volume=0.5, notes="C5:.02"))),
    "battle/Hammer": Piece(room=28, peak=-6, parts=(
        Part(WHOOSH, volume=0.4, notes="D4:.05"), Part(THUMP, notes="-:.13 C2:.05"),
        Part(STEEL, volume=0.45, notes="-:.13 E5:.05"), Part(CRASH, volume=0.5, notes="-:.13 G3:.05"))),
    "battle/Claw": Piece(room=8, peak=-7, parts=(
        Part(BRUSH, notes="C6:.01 -:.03 E6:.01 -:.03 G6:.01"), Part(TAP, notes="-:.1 A4:.02"))),
    "battle/Flare": Piece(room=25, peak=-9, parts=(
        Part(BRUSH, volume=0.5, notes="A6:.03"), Part(BLAZE, notes="-:.1 A3:.12"),
        Part(THUMP, volume=0.4, notes="-:.1 A2:.05"))),
    "battle/Heal": Piece(room=50, peak=-12, parts=(
        Part(DROP, volume=0.5, notes="A5:.03"), Part(BELL, volume=0.35, notes="-:.2 D5:.08 G5:.08 B5:.08 D6:.4"))),
    "battle/Light": Piece(room=50, peak=-11, parts=(
        Part(DROP, volume=0.4, notes="D6:.03"), Part(BELL, volume=0.4, notes="-:.2 A5:.05 E6:.6"),
        Part(HARP, volume=0.4, notes="-:.2 A3:.05 E4:.05 A4:.4"))),
    "battle/Splash": Piece(room=15, peak=-11, parts=(
        Part(TAP, notes="A4:.02"), Part(BRUSH, notes="E5:.06"),
        Part(DROP, volume=0.6, notes="-:.12 G4:.03 -:.07 C5:.03 -:.12 E4:.03"))),
    "battle/Sleep": Piece(room=60, peak=-13, parts=(
        Part(BELL, volume=0.4, notes="A5:.2 F5:.2 G5:.2 D5:.6"), Part(SIGH, volume=0.3, notes="C5:.5"))),
    "battle/Smoke": Piece(room=25, peak=-12, parts=(Part(SIGH, notes="D5:.25"), Part(BLAZE, notes="F3:.2"))),
    "battle/Dark": Piece(room=60, peak=-7, parts=(
        Part(GROWL, volume=0.5, notes="D2:.5"), Part(SIGH, notes="A5:.4"), Part(THUMP, notes="-:.3 A1:.1"))),
    "battle/Count": Piece(room=8, peak=-12, parts=(Part(WOOD, notes="E5:.03"), Part(COIN, volume=0.3, notes="E6:.02"))),
    "battle/Lucky": Piece(room=30, peak=-9, parts=(
        Part(STEEL, volume=0.5, notes="A6:.04"), Part(BELL, volume=0.5, notes="A5:.04 E6:.3"))),

    "battle/InTime": Piece(room=14, peak=-8, parts=(
        Part(STEEL, volume=0.6, notes="E6:.03"), Part(THUMP, notes="E3:.03"), Part(BELL, volume=0.3, notes="-:.02 B5:.12"))),
    "battle/Sting": Piece(room=8, peak=-8, parts=(
        Part(WHOOSH, volume=0.5, notes="E6:.02"), Part(TAP, notes="-:.12 A5:.01"), Part(DROP, notes="-:.13 E5:.03"))),
    "battle/Gust": Piece(room=30, peak=-8, parts=(
        Part(WHOOSH, notes="D5:.2 -:.02 A4:.25"), Part(SIGH, volume=0.7, notes="-:.22 G5:.2"))),
    "battle/Song": Piece(room=55, peak=-11, parts=(
        Part(FLUTE, notes="D5:.14 F5:.14 Ab5:.4"), Part(FLUTE, volume=0.7, notes="Bb4:.14 D5:.14 E5:.4"),
        Part(GROWL, volume=0.12, notes="-:.2 D3:.3"))),
    "battle/Word": Piece(room=10, peak=-13, parts=(
        Part(REED, volume=0.5, notes="A3:.05 -:.03 D4:.05 -:.03 A3:.09"), Part(WOOD, notes="D4:.02"))),
    "battle/Shield": Piece(room=30, peak=-15, parts=(
        Part(STEEL, volume=0.5, notes="D6:.05 A6:.2"), Part(THUMP, volume=0.5, notes="A3:.02"))),
    "battle/Jar": Piece(room=18, peak=-9, parts=(
        Part(WHOOSH, volume=0.5, notes="G4:.08"), Part(BELL, volume=0.3, notes="-:.2 E7:.02 B6:.02 G#7:.02 F7:.1"),
        Part(TAP, notes="-:.2 C6:.02"), Part(CRASH, volume=0.3, notes="-:.2 A5:.04"))),

    # Someone is given a light.
    "events/Candle": Piece(tempo=100, room=45, peak=-11, parts=(
        Part(BELL, volume=0.4, notes="-:.3 A5:.3 D6:.3 F#6:2"),
        Part(HARP, length=0.15, volume=0.5, notes="D4 F#4 A4 D5:1.5"),
    )),
    # The voice behind a message's letters.
    "talk/Low": Piece(room=4, peak=-14, parts=(Part(WOOD, notes="D4:.02"),)),
    "talk/Middle": Piece(room=4, peak=-14, parts=(Part(WOOD, notes="E4:.02"),)),
    "talk/High": Piece(room=4, peak=-14, parts=(Part(WOOD, notes="G4:.02"),)),
    "menu/Move": Piece(room=8, peak=-12, parts=(Part(WOOD, notes="A5:.03"),)),
    "menu/Accept": Piece(room=15, peak=-15, parts=(Part(HARP, notes="D5:.08 A5:.1"),)),
    "menu/Back": Piece(room=15, peak=-16, parts=(Part(HARP, notes="A4:.08 D4:.1"),)),
    "menu/Buzzer": Piece(room=8, peak=-16, parts=(Part(REED, notes="D3:.07 -:.03 D3:.15"),)),
    "menu/Load": Piece(room=30, peak=-12, parts=(Part(BELL, notes="D6:.1 A5:.1 F5:.1 D5:.3"),)),
    "menu/Equip": Piece(room=8, peak=-10, parts=(
        Part(BRUSH, notes="C6:.02 -:.05"), Part(STEEL, volume=0.25, notes="-:.07 B5:.02"),
        Part(WOOD, notes="-:.07 E4:.03"))),
    "menu/Shop": Piece(room=10, peak=-12, parts=(
        Part(COIN, notes="B6:.06 E7:.04 D7:.05 -:.04 F#7:.05"), Part(WOOD, volume=0.5, notes="-:.19 A3:.03"))),
    "menu/UseItem": Piece(room=18, peak=-12, parts=(
        Part(TAP, volume=0.5, notes="G5:.01"), Part(HARP, notes="-:.03 A4:.06 D5:.06 F5:.1"))),
    "menu/Save": Piece(room=30, peak=-12, parts=(Part(BELL, notes="D5:.1 F5:.1 A5:.1 D6:.3"),)),
}

# A ground's steps differ a little, so that nobody walks like a clock: heel, then sole.
STEPS = {
    "Gravel": (TAP, BRUSH, "A5 G5 B5", "E6 F6 D6", -17), "Grass": (BRUSH, BRUSH, "D6 C6 E6", "G6 A6 F6", -18),
    "Water": (DROP, BRUSH, "E4 G4 D4", "C6 D6 B5", -17), "Wax": (TAP, DROP, "D4 C4 E4", "A3 G3 B3", -17),
    "Wood": (WOOD, THUMP, "G3 A3 F3", "D3 E3 C3", -16), "Stone": (TAP, WOOD, "E5 F5 D5", "A4 G4 B4", -15),
}
for ground, (heel, sole, low, high, loud) in STEPS.items():
    for number, (first, then) in enumerate(zip(low.split(), high.split()), 1):
        PIECES[f"steps/{ground}{number}"] = Piece(room=4, peak=loud, parts=(
            Part(heel, notes=f"{first}:.01"), Part(sole, volume=0.5, notes=f"-:.05 {then}:.01")))

if __name__ == "__main__":
    for name in sys.argv[1:] or PIECES:
        write(name, PIECES[name])
