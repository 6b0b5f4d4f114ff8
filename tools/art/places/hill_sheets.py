"""The tile sheets of the second chapter. Add new things and grounds at the end of a sheet, never between others."""

from drawing.pixels import Pixels
from drawing.tilesheet import BLOCKED, TileSheet
from places import chandlery, fairground, games, ground, hilltown, lamp_road, outdoors, roofs, tower, tower_inside, village, wayside

FLICKER, SWAY = range(3), range(4)


def hill_town():
    sheet = TileSheet("HillTown", 0)
    for name in hilltown.HOUSES:
        sheet.thing(name, hilltown.house(name), 4, door=(2, 3) if name == "WideHouse" else (1, 2))
    for kind in range(2):
        sheet.thing(f"FarHouses{kind}", hilltown.far_houses(kind), 4)
    for part, name in ((-1, "StairsLeft"), (0, "Stairs"), (1, "StairsRight")):
        sheet.thing(name, ground.stairs(part), is_flat=True)
    sheet.thing("Lamp", [outdoors.lamp(frame=frame) for frame in FLICKER])
    sheet.thing("LampOut", outdoors.lamp(False))
    sheet.thing("Pole", hilltown.pole())
    sheet.thing("UpperGate", hilltown.upper_gate(), 2, door=1)
    for part, name in ((-1, "RailingLeft"), (0, "Railing"), (1, "RailingRight")):
        sheet.thing(name, lamp_road.railing(part))
    sheet.thing("Rubble", lamp_road.rubble(), is_flat=True)
    sheet.ground("Paving", [hilltown.paving(variant) for variant in range(4)], 1584)
    sheet.ground("Bulwark", [hilltown.bulwark(row) for row in range(2)], 5920, BLOCKED)
    sheet.ground("LampRoad", [lamp_road.deck(row, variant) for row in range(4) for variant in range(4)], 1592)
    left, right = lamp_road.broken_ends(-1), lamp_road.broken_ends(1)
    sheet.ground("LampRoadEnds", left[:4] + right[:4], 1608)
    sheet.ground("BulwarkEnds", left[4:] + right[4:], 5924, BLOCKED)
    return sheet


def fair():
    sheet = TileSheet("Fair", 512)
    for name, colors, goods in (("CandleStall", "BNFw", 0), ("SweetStall", "MfWw", 1), ("MaskStall", "deio", 2),
                                ("LanternStall", "BNFw", 3), ("PieStall", "CEFw", 4)):
        sheet.thing(name, fairground.stall(colors, goods), 2)
    sheet.thing("Wheel", fairground.wheel(), 3)
    sheet.thing("Tent", fairground.tent(), 4, door=(2, 3))
    sheet.thing("StrengthTower", fairground.strength_tower())
    sheet.thing("Wagon", fairground.wagon(), 3)
    for string in hilltown.STRINGS:
        sheet.thing(string, [hilltown.garland(string, frame) for frame in SWAY], 0)
    sheet.thing("Brazier", [fairground.brazier(frame) for frame in FLICKER])
    sheet.thing("Bench", fairground.bench())
    sheet.thing("Straw", fairground.straw())
    sheet.thing("Drum", fairground.drum())
    sheet.thing("Barrel", outdoors.barrel())
    sheet.thing("Crates", village.crates())
    sheet.thing("Shrine", [wayside.shrine(frame) for frame in FLICKER])
    sheet.thing("TollHouse", fairground.toll_house(), 3)
    sheet.thing("TollBar", fairground.toll_bar(), is_flat=True)  # its events are in the way
    sheet.thing("Telescope", fairground.telescope())
    sheet.thing("Ramp", fairground.ramp(), is_flat=True)
    sheet.thing("Cot", fairground.cot())
    sheet.thing("RedCot", fairground.cot("red"))
    sheet.thing("Stove", [fairground.stove(frame) for frame in FLICKER])
    sheet.thing("HangingLantern", [fairground.hanging_lantern(frame) for frame in FLICKER], 0)
    sheet.thing("Bear", fairground.bear())
    sheet.ground("Canvas", [fairground.canvas(row) for row in range(3)], 5952, BLOCKED)
    sheet.ground("Matting", [fairground.matting(variant) for variant in range(4)], 1588)
    return sheet


def rooftops():
    sheet = TileSheet("Roofs", 768)
    sheet.thing("Chimney", [roofs.chimney(frame) for frame in FLICKER])
    sheet.thing("Skylight", roofs.skylight(), is_flat=True)
    sheet.thing("Weathercock", [roofs.weathercock(frame) for frame in range(2)])
    sheet.thing("Nest", roofs.nest())
    tower = roofs.far_tower(288)
    sheet.thing("FarTower", tower.cut(0, 0, 96, 224), 7)
    sheet.thing("Ladder", roofs.ladder(), is_flat=True)
    for part, name in ((-1, "RopeLeft"), (0, "Rope"), (1, "RopeRight")):
        sheet.thing(name, roofs.rope(part), is_flat=True)
    sheet.thing("Plank", roofs.plank(), is_flat=True)
    sheet.thing("LooseSlates", roofs.loose_slates(), is_flat=True)
    sheet.thing("Drainpipe", roofs.drainpipe(), is_flat=True)
    sheet.thing("FarTowerFoot", roofs.into_the_dark(tower.cut(0, 224, 96, 64)), 2)
    for number, color in enumerate(roofs.COLORS):
        sheet.ground(f"{color}Roof", roofs.slopes(color), 1616 + number * 9)
    sheet.ground("Fronts", roofs.fronts(), 5936, BLOCKED)
    sheet.ground("Depths", roofs.depths(), 5968, BLOCKED)
    return sheet


def chandlers():
    sheet = TileSheet("Chandlery", 256)
    for kind in range(3):
        sheet.thing(f"CandleShelf{kind}", chandlery.candle_shelf(kind), 2)
    sheet.thing("Till", chandlery.till())
    sheet.thing("Chandelier", [chandlery.chandelier(frame) for frame in FLICKER], 0)
    sheet.thing("FlameJars", [chandlery.flame_jars(frame) for frame in FLICKER], 2)
    sheet.thing("Cocoon", [chandlery.cocoon(frame) for frame in FLICKER], 0)
    sheet.thing("GreatWeb", chandlery.great_web(), is_flat=True)
    sheet.thing("Curtain", chandlery.curtain(), 3)
    sheet.thing("CoatStand", chandlery.coat_stand())
    sheet.thing("Moulds", chandlery.moulds())
    sheet.thing("CandleRing", [chandlery.candle_ring(frame) for frame in FLICKER], is_flat=True)
    sheet.thing("TowerWindow", chandlery.window_to_tower(), 3)
    sheet.thing("JarCase", [chandlery.jar_case(frame) for frame in FLICKER], 2)
    return sheet


def game_booths():
    sheet = TileSheet("Games", 256)
    sheet.thing("GreatWheel", games.great_wheel(), 6)
    sheet.thing("GreatTower", games.great_tower(), 5)
    sheet.thing("Arch", games.arch(), 0)
    sheet.thing("Flag", [games.flag(frame) for frame in SWAY])
    sheet.thing("Hammers", games.hammers())
    return sheet


def backstage():
    sheet = TileSheet("Backstage", 256)
    sheet.thing("WheelBack", games.wheel_back(), 8)
    return sheet


def tower_foot():
    sheet = TileSheet("TowerFoot", 256)
    sheet.thing("Tower", tower.foot(), 5, door=4)
    sheet.thing("DeadCandles", tower_inside.dead())
    sheet.thing("MoreDeadCandles", tower_inside.dead(1))
    sheet.thing("Root", tower.root(), is_flat=True)
    # The last door of the story has a cell to itself, so that she stands right before it.
    sheet.thing("Home", Pixels(160, 160).lay(hilltown.house("MossyHouse"), 13, 1), 4, door=2)
    return sheet


DRAWINGS = {
    "tiles/HillTown": hill_town, "tiles/Fair": fair, "tiles/Roofs": rooftops, "tiles/Chandlery": chandlers,
    "tiles/Games": game_booths, "tiles/Backstage": backstage,
    "tiles/TowerFoot": tower_foot, "pictures/OpenUpperGate": lambda: hilltown.upper_gate(True).cut(0, 64, 96, 64),
    "pictures/ChandlersWindow": lambda: hilltown.house("ChandlersHouse", spider=False).cut(56, 78, 18, 12),
    "pictures/SmallThread": fairground.thread,
    "pictures/EmptyJars": lambda: chandlery.jar_case(burns=False).cut(0, 32, 64, 64),
}
