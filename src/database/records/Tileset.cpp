/*
 * Sorts tiles into sheets by their ids and finds them again. Add works out the sheet from the id
 * and stores the tile in that sheet's dictionary, while GetTile and GetNumberOfTiles reach the
 * same dictionaries through GetDictionary. Whether a tile can be passed depends on its own flags
 * alone.
 */
#include "database/records/Tileset.h"

#include <bit>

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(RPGTile, tileId, RPGFlags)
ENGINE_FIELDS(RPGAnimatedTile, sprites, animationSpeed)

bool RPGTile::IsPassable(RPGDir4 direction) const {
    int flag = RPGDirExtensions::GetTilesetFlag(direction);
    // A direction that has no flag counts as blocked, whatever the tile's flags are.
    return flag != 0 && (RPGFlags & flag) == 0;
}

TilemapType TilemapTypeExtensions::GetTilemapTypeFromTileId(int tileId) {
    struct Range {
        int first, end;
        TilemapType type;
    };
    // The end of a range isn't part of it: 255 is TileB and 256 is TileC. Ids in the gaps, 1024 to
    // 1535 and 1664 to 2047, give None, as do negative ids and those from 8192 on.
    constexpr Range ranges[] = {
        {0, 256, TilemapType::TileB},      {256, 512, TilemapType::TileC},
        {512, 768, TilemapType::TileD},    {768, 1024, TilemapType::TileE},
        {1536, 1664, TilemapType::TileA5}, {2048, 2816, TilemapType::TileA1},
        {2816, 4352, TilemapType::TileA2}, {4352, 5888, TilemapType::TileA3},
        {5888, 8192, TilemapType::TileA4},
    };
    for (const Range& range : ranges)
        if (tileId >= range.first && tileId < range.end) return range.type;
    return TilemapType::None;
}

void Tileset::Add(const engine::TileSheet& sheet) {
    for (const engine::Ref<engine::Tile>& each : sheet.tiles)
        if (auto* tile = dynamic_cast<RPGTile*>(each.Get())) {
            TilemapType type = TilemapTypeExtensions::GetTilemapTypeFromTileId(tile->tileId);
            // A tile whose id belongs to no sheet is left out, and a later tile replaces an
            // earlier one with the same id.
            if (const Tiles* tiles = GetDictionary(type))
                const_cast<Tiles&>(*tiles)[tile->tileId] = tile;
        }
}

const Tileset::Tiles* Tileset::GetDictionary(TilemapType type) const {
    auto bits = static_cast<unsigned>(type);
    // The position of the single bit is the index: TileA5 is 16 and takes dictionary 4, TileE is
    // 256 and takes the last, 8. None and combined sheets have no dictionary.
    bool isOne = std::has_single_bit(bits) && bits <= static_cast<unsigned>(TilemapType::TileE);
    return isOne ? &m_tiles[static_cast<size_t>(std::countr_zero(bits))] : nullptr;
}

int Tileset::GetNumberOfTiles(TilemapType type) const {
    const Tiles* tiles = GetDictionary(type);
    return tiles ? static_cast<int>(tiles->size()) : 0;
}

RPGTile* Tileset::GetTile(TilemapType type, int tileId) const {
    const Tiles* tiles = GetDictionary(type);
    if (!tiles) return nullptr;
    auto found = tiles->find(tileId);
    return found == tiles->end() ? nullptr : found->second.Get();
}

}  // namespace Plotwright
