#pragma once

#include "engine/picture/Renderer.h"
#include "engine/picture/TiledMap.h"

namespace engine {

// Shows layers of a map in the world. A cell is one unit large. Cells are counted from the lower
// left one, (0, 0), whose middle lies at the object's place.
class TileMap : public Renderer {
    ENGINE_CLASS(TileMap, Renderer)

public:
    Ref<TiledMap> map;
    std::string group;  // shows the layers in this group of the editor; otherwise those in none

    // The tile in a cell of that layer; null where there is none, and outside the map.
    Tile* GetTile(int x, int y, int layer) const;

    void Draw(Painter& painter, const Placement& place, const Rect& view) override;

private:
    void DrawCell(Painter& painter, const Placement& place, int x, int y, uint32_t cell) const;
};

}  // namespace engine
