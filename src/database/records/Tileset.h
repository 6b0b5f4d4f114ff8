#pragma once

#include <array>
#include <unordered_map>

#include "database/records/RPGDir.h"
#include "engine/picture/TileSheet.h"

namespace Plotwright {

// What a tile's flags say. They are properties of the tile in the editor.
enum class TilesetFlag : unsigned {
    NONE = 0,
    IMPASSABLE_DOWN = 1,  // can't be left, nor entered, on that side; so the next three
    IMPASSABLE_LEFT = 2,
    IMPASSABLE_RIGHT = 4,
    IMPASSABLE_UP = 8,
    DISPLAY_ON_NORMAL_CHARACTER = 16,  // drawn above who stands there, and in nobody's way
    LADDER = 32,
    BUSH = 64,
    COUNTER = 128,
    DAMAGE_FLOOR = 256,
    IMPASSABLE_BY_BOAT = 512,
    IMPASSABLE_BY_SHIP = 1024,
    AIRSHIP_CANNOT_LAND = 2048,
    TERRAIN_TAG = 0xF000,  // a number from 0 to 15
};

// A tile of the game's maps.
class RPGTile : public engine::Tile {
    ENGINE_CLASS(RPGTile, engine::Tile)

public:
    int tileId = 0;
    int RPGFlags = 0;  // TilesetFlag

    bool IsPassable(RPGDir4 direction) const;
    bool IgnorePassableData() const { return Has(TilesetFlag::DISPLAY_ON_NORMAL_CHARACTER); }
    bool IsTileRenderedAbovePlayer() const { return IgnorePassableData(); }
    int GetTerrainId() const { return static_cast<int>(static_cast<unsigned>(RPGFlags) >> 12); }

private:
    bool Has(TilesetFlag flag) const {
        return static_cast<unsigned>(RPGFlags) & static_cast<unsigned>(flag);
    }
};

class RPGAnimatedTile : public RPGTile {
    ENGINE_CLASS(RPGAnimatedTile, RPGTile)

public:
    std::vector<engine::Ref<engine::Sprite>> sprites;
    float animationSpeed = 1.5f;  // sprites a second

    Animation GetAnimation() const override { return {sprites, animationSpeed}; }
};

// The sheets that a tile can be of, by its id.
enum class TilemapType {
    None = 0,
    TileA1 = 1,
    TileA2 = 2,
    TileA3 = 4,
    TileA4 = 8,
    TileA5 = 16,
    TileB = 32,
    TileC = 64,
    TileD = 128,
    TileE = 256
};

struct TilemapTypeExtensions {
    static TilemapType GetTilemapTypeFromTileId(int tileId);
};

// The tiles of a map by their ids, taken from the sheets of the editor.
class Tileset {
public:
    using Tiles = std::unordered_map<int, engine::Ref<RPGTile>>;

    explicit Tileset(int tilesetId = 0) : tilesetId(tilesetId) {}

    int tilesetId;
    void Add(const engine::TileSheet& sheet);

    const Tiles* GetDictionary(TilemapType type) const;  // none unless it is one sheet
    int GetNumberOfTiles(TilemapType type) const;
    RPGTile* GetTile(TilemapType type, int tileId) const;  // none when there is no such tile

private:
    std::array<Tiles, 9> m_tiles;  // by sheet
};

}  // namespace Plotwright
