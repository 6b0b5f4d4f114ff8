"""The tile sheets of the first chapter. Add new things and grounds at the end of a sheet, never between others."""

import json

from drawing.pixels import Pixels
from drawing.tilesheet import BLOCKED, TileSheet
from picture import ART
from places import cellar, ground, inn, outdoors, smithy, village, wayside
from screens.prompts import letter_rows

FLICKER = range(3)



def roadside():
    sheet = TileSheet("Roadside", 0)
    sheet.thing("Fir", outdoors.fir(1))
    sheet.thing("SmallFir", outdoors.fir(2, 56, 84))
    sheet.thing("DarkFir", outdoors.fir(3, 64, 94, 6, "kkmffMMM"))
    sheet.thing("RedTree", outdoors.leafy(1))
    sheet.thing("GreenTree", outdoors.leafy(2, "kmffMMMGG"))
    sheet.thing("Bush", outdoors.bush())
    sheet.thing("Berries", outdoors.bush(3, berries="YB"))
    sheet.thing("Lamp", [outdoors.lamp(frame=frame) for frame in FLICKER])
    sheet.thing("LampOut", outdoors.lamp(False))
    for name, piece in zip(("FenceLeft", "Fence", "FenceRight", "FenceUpright"), outdoors.fence()):
        sheet.thing(name, piece)
    sheet.thing("Signpost", outdoors.signpost())
    sheet.thing("Rocks", wayside.rock())
    sheet.thing("Rock", wayside.rock(1))
    sheet.thing("Stump", wayside.stump())
    sheet.thing("Log", wayside.log())
    sheet.thing("Milestone", wayside.milestone())
    sheet.thing("Shrine", [wayside.shrine(frame) for frame in FLICKER])
    sheet.thing("Mushrooms", wayside.mushrooms(), is_flat=True)
    sheet.thing("Glimmer", [outdoors.glimmer(frame) for frame in FLICKER], is_flat=True)
    sheet.thing("StairsLeft", ground.stairs(-1), is_flat=True)
    sheet.thing("Stairs", ground.stairs(0), is_flat=True)
    sheet.thing("StairsRight", ground.stairs(1), is_flat=True)
    for kind in range(3):
        sheet.thing(f"Bed{kind}", ground.bed(kind), is_flat=True)
    sheet.ground("Grass", [ground.grass(kind) for kind in range(8)], 1536)
    sheet.ground("CliffFoot", [ground.foot(1, 0)] + [ground.foot(0, 0, n) for n in range(4)] + [ground.foot(0, 1)],
                 1544, BLOCKED)
    sheet.terrain("Road", ground.road, 2816)
    sheet.terrain("LongGrass", lambda corners, variant: ground.deep(corners), 2880, 1)
    sheet.terrain("Cliff", ground.cliff, 2944, flags=BLOCKED)
    sheet.terrain("Water", ground.water, 2048, frames=3, flags=BLOCKED)
    return sheet


def villages():
    sheet = TileSheet("Village", 256)
    sheet.thing("Inn", village.inn(), 5, door=2)
    sheet.thing("Smithy", village.smithy(), 5, door=1)
    sheet.thing("House", village.house(4, 1, ((0, 1), (2, 0, 2), (3, 1)), smoke=2, colors=village.RED), 5, door=1)
    sheet.thing("GateClosed", village.gate(), 5, door=(2, 3, 4))
    sheet.thing("Well", outdoors.well())
    sheet.thing("Barrel", outdoors.barrel())
    sheet.thing("Crates", village.crates())
    sheet.thing("Hay", village.hay())
    sheet.thing("Cart", village.cart())
    sheet.thing("Trough", village.trough())
    sheet.thing("Board", village.board())
    sheet.thing("Laundry", village.laundry())
    sheet.thing("Anvil", smithy.anvil())
    sheet.thing("GateOpen", village.gate(True).cut(64, 64, 96, 128), is_flat=True)
    for kind in range(2):
        sheet.thing(f"Rampart{kind}", village.rampart(kind), 3)
    sheet.terrain("Cobbles", ground.cobbles, 3008)
    return sheet


def house():
    sheet = TileSheet("House", 512)
    sheet.thing("Hearth", [inn.hearth(frame) for frame in FLICKER], 3)
    sheet.thing("Forge", [smithy.forge(frame) for frame in FLICKER], 3)
    sheet.thing("Steps", inn.steps(), 2, door=(0, 1))
    sheet.thing("Table", [inn.table(frame) for frame in FLICKER])
    sheet.thing("CounterLeft", inn.counter(-1))
    sheet.thing("Counter", inn.counter(0))
    sheet.thing("CounterRight", inn.counter(1))
    sheet.thing("Stool", inn.stool(), is_flat=True)
    for kind in range(4):
        sheet.thing(f"Shelf{kind}", inn.shelf(kind * 5 + 1))
    sheet.thing("Window", inn.window(), 2)
    sheet.thing("Sconce", [inn.sconce(frame) for frame in FLICKER])
    sheet.thing("Hooks", inn.hooks())
    sheet.thing("Mat", inn.mat(), is_flat=True)
    sheet.thing("SleepingCat", inn.cat())
    sheet.thing("Barrel", outdoors.barrel())
    sheet.thing("Bed", smithy.bed(), 2)
    sheet.thing("Cupboard", smithy.cupboard())
    sheet.thing("Anvil", smithy.anvil())
    sheet.thing("Bellows", smithy.bellows())
    sheet.thing("Tools", smithy.tools())
    sheet.thing("Weapons", smithy.weapons())
    sheet.thing("Bench", smithy.bench())
    sheet.thing("Coal", smithy.coal())
    sheet.thing("Grindstone", smithy.grindstone())
    sheet.thing("Quench", smithy.quench())
    sheet.thing("Candle", [inn.candle(9, frame) for frame in FLICKER])
    rug = Pixels(96, 96)
    for row in range(3):
        for column in range(3):
            rug.lay(inn.rug(column - 1, row - 1), column * 32, row * 32)
    sheet.thing("Rug", rug, is_flat=True)
    sheet.thing("NightStand", [inn.night_stand(frame) for frame in FLICKER])
    sheet.thing("Flue", smithy.flue())
    sheet.ground("Boards", [inn.floor(variant) for variant in range(4)], 1552)
    sheet.ground("Wall", [inn.wall(row) for row in (0, 2, 1)] + [inn.wall(row, True) for row in (0, 2, 1)], 5888,
                 BLOCKED)
    sheet.ground("Rim", [inn.rim(side) for side in ("left", "right", "below")], 5904, BLOCKED)
    return sheet


def cellars():
    sheet = TileSheet("Cellar", 768)
    sheet.thing("Vault", cellar.vault(), 4)
    sheet.thing("Pier", cellar.pier(), 4)
    sheet.thing("StepsUp", cellar.steps_up(), 4, door=1)
    sheet.thing("Watcher", cellar.watcher(), 4)
    sheet.thing("Casks", cellar.casks(), 3)
    for kind in range(3):
        sheet.thing(f"Rack{kind}", cellar.rack(kind))
    sheet.thing("Kettle", [cellar.kettle(frame) for frame in FLICKER], 2)
    sheet.thing("Blocks", cellar.blocks())
    sheet.thing("Tub", cellar.tub())
    sheet.thing("Candles", [cellar.stubs(0, frame) for frame in FLICKER])
    sheet.thing("FewCandles", [cellar.stubs(1, frame) for frame in FLICKER])
    sheet.thing("Sconce", [inn.sconce(frame) for frame in FLICKER])
    sheet.thing("Barrel", outdoors.barrel())
    sheet.thing("Drip", [cellar.drip(frame) for frame in range(6)], is_flat=True)
    sheet.thing("Web", cellar.web(), is_flat=True)
    sheet.ground("Flags", [ground.flags(variant) for variant in range(4)], 1568)
    sheet.terrain("Tallow", ground.wax, 3072)
    sheet.terrain("RedWax", lambda corners, variant: ground.wax(corners, variant, ground.RED), 3136)
    return sheet


class Regions:
    """Numbers to paint on a layer of their own: what steps sound like, who is met. Tile 5 is region 5."""

    def save(self, name):
        picture = Pixels(512, 128)
        for number in range(1, 64):
            left, top, letter = number % 16 * 32, number // 16 * 32, "NMeHclfPdBGRSEYL"[number % 16]
            picture.box(left + 1, top + 1, 30, 30, letter, 9)
            for place, digit in enumerate(str(number)):
                x = left + 16 - 3 * len(str(number)) + 6 * place
                picture.sign(x + 1, top + 13, letter_rows(digit), "k").sign(x, top + 12, letter_rows(digit), "W")
        picture.save(name)
        sheet = {"type": "tileset", "version": "1.10", "name": "Regions", "image": "Regions.png", "imagewidth": 512,
                 "imageheight": 128, "tilewidth": 32, "tileheight": 32, "columns": 16, "tilecount": 64, "margin": 0,
                 "spacing": 0}
        (ART / f"{name}.tsj").write_text(json.dumps(sheet) + "\n")


DRAWINGS = {"tiles/Regions": Regions, "tiles/Roadside": roadside, "tiles/Village": villages, "tiles/House": house,
            "tiles/Cellar": cellars, "pictures/OpenGate": lambda: village.gate(True).cut(64, 64, 96, 128),
            "pictures/PartingLegs": cellar.parting}
