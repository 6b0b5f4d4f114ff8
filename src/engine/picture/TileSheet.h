#pragma once

#include <vector>

#include "engine/picture/Tile.h"

namespace engine {

// A tileset of the Tiled editor, saved there as JSON (.tsj). Its class, or a tile's own, names the
// class that the tiles have here; without one they are of class Tile or AnimatedTile. A tile's
// animation fills the fields `sprites` and `animationSpeed`, its custom properties those of their
// names.
class TileSheet : public Asset {
    ENGINE_CLASS(TileSheet, Asset)

public:
    std::vector<Ref<Tile>> tiles;  // by their numbers in the editor

protected:
    void ReadFile(const std::string& path) override;
    void ReadJson(const Json& content) override;

private:
    Sprite* SpriteOf(int number) const;
    void ReadTile(const Json& from, const Class& sheetClass);
    Ref<Texture> m_texture;
    mutable Ref<Sprite> m_missing;  // stands in for all that lie outside the picture
    int m_width = 0, m_height = 0, m_columns = 1, m_spacing = 0, m_margin = 0;
};

}  // namespace engine
