#pragma once

#include <vector>

#include "engine/picture/MapObject.h"
#include "engine/picture/TileSheet.h"

namespace engine {

// A map painted in the Tiled editor and saved there as JSON (.tmj). What a game asks of a cell,
// such as whether it can be entered, stands in the fields of its tiles (see Tile).
class TiledMap : public Asset {
    ENGINE_CLASS(TiledMap, Asset)

public:
    struct Layer {
        std::string group;  // the editor's group that it is in, if any
        int number;         // its place there, or its custom property "layer"
        bool visible;
        std::vector<uint32_t> cells;  // the top row first; see TileOf
    };

    int width = 0, height = 0;  // in cells
    std::vector<Layer> layers;  // the lowest first
    // What was placed on the object layers, in the editor's order.
    std::vector<Ref<MapObject>> objects;
    MapObject* FindObject(std::string_view name) const;  // the first of that name, or none

    // The upper bits of a cell tell how its picture is turned.
    static constexpr uint32_t flipX = 1u << 31, flipY = 1u << 30, flipDiagonally = 1u << 29;
    Tile* TileOf(uint32_t cell) const {
        uint32_t number = cell & ~(flipX | flipY | flipDiagonally);
        return number < m_tiles.size() ? m_tiles[number].Get() : nullptr;
    }

protected:
    void ReadFile(const std::string& path) override;
    void ReadJson(const Json& content) override;

private:
    void ReadSheet(const Json& from);
    void ReadLayers(const Json& from, std::string_view group);
    void ReadObject(const Json& from, std::string_view layer);
    Vector2 m_tileSize;  // in pixels
    std::vector<Ref<TileSheet>> m_sheets;
    std::vector<Ref<Tile>> m_tiles;  // by the numbers that the cells hold; 0 is none
};

}  // namespace engine
