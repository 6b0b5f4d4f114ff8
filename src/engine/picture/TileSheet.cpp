/*
 * Builds the tiles of a Tiled tileset and the sprites they show. ReadJson checks the sheet's
 * sizes, lets ReadTile make those tiles that have an entry of their own, then fills the gaps with
 * plain ones and registers each under the sheet's address and its number. SpriteOf cuts the
 * picture and shares sprites through the asset store, so animation frames and tiles use the same
 * ones.
 */
#include "engine/picture/TileSheet.h"

#include <algorithm>

#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/picture/TiledProperties.h"

namespace engine {
namespace {

constexpr int mostTiles = 100'000;  // a damaged file may claim any number

template <class T>
T* FieldOf(Tile& tile, std::string_view name) {
    // Null when the class lacks the field or has it with another type, so the cast is only made on
    // an exact match.
    const Field* field = tile.GetClass().FindField(name);
    return field && field->type == &TypeOf<T>() ? static_cast<T*>(field->In(&tile)) : nullptr;
}

}  // namespace

ENGINE_FIELDS(TileSheet, tiles)

void TileSheet::ReadFile(const std::string& path) {
    ReadJson(JsonDocument::FromFile(path, Address())->root());
}

void TileSheet::ReadJson(const Json& content) {
    Json image = content["image"];
    if (!image) return content.ReportExpected("a tileset on a single image");
    m_texture = Load<Texture>(AddressBeside(Address(), image.Text()));
    if (!m_texture) {
        image.Report("there is no picture \"" + std::string(image.Text()) + "\"");
        // The tiles are still made, so that maps keep their properties.
        m_texture = Texture::StandIn();
    }
    int count = 0;
    content["tilecount"].ReadNumber(count);
    content["tilewidth"].ReadNumber(m_width);
    content["tileheight"].ReadNumber(m_height);
    content["columns"].ReadNumber(m_columns);
    content["spacing"].ReadNumber(m_spacing);
    content["margin"].ReadNumber(m_margin);
    const bool hasSizes = m_width > 0 && m_height > 0 && std::max(m_width, m_height) <= 4096 &&
                          m_spacing >= 0 && m_margin >= 0 && std::max(m_spacing, m_margin) <= 4096;
    // SpriteOf divides by the columns, and count sets the size of the list, so both are checked
    // before use.
    if (!hasSizes || m_columns < 1 || count < 0 || count > mostTiles)
        return content.ReportExpected("a tileset with tiles of some size, in columns");

    const Class& sheetClass =
        ClassNamedInTiled(content["class"], Tile::ClassInfo(), Tile::ClassInfo());
    // Comes before ReadTile, which refuses numbers beyond the list.
    tiles.resize(size_t(count));
    for (Json tile : content["tiles"]) ReadTile(tile, sheetClass);
    AssetStore& assets = *Game::Current().assets;
    for (int number = 0; number < count; ++number) {
        Ref<Tile>& tile = tiles[size_t(number)];
        if (!tile) tile = static_cast<Tile*>(sheetClass.create());
        // Set after the custom properties, so it replaces a sprite that they may have named.
        tile->sprite = SpriteOf(number);
        tile->number = number;
        assets.Add(*tile, Address() + "#" + std::to_string(number));
    }
}

Sprite* TileSheet::SpriteOf(int number) const {
    std::string address = Address() + "#" + std::to_string(number);
    AssetStore& assets = *Game::Current().assets;
    // A tile and its sprite share one address; the class tells them apart.
    if (auto* known = assets.Find(Sprite::ClassInfo(), address)) return static_cast<Sprite*>(known);
    int column = number % m_columns, row = number / m_columns;
    // In 64 bits, since a frame may name any number. With margin 1, spacing 2, 8 columns of 16
    // pixel tiles and a height of 128, number 10 is in column 2, row 1: x = 1 + 2 * 18 = 37, y =
    // 128 - 1 - 18 - 16 = 93.
    int64_t x = m_margin + int64_t(column) * (m_width + m_spacing);
    int64_t y = m_texture->Height() - m_margin - int64_t(row) * (m_height + m_spacing) - m_height;
    // What stands in for a missing picture is smaller than that.
    bool isThere = x + m_width <= m_texture->Width() && y >= 0;
    if (!isThere) {
        // Made once and shared, and not put into the store.
        if (!m_missing) m_missing = Sprite::StandIn();
        return m_missing;
    }
    auto* sprite = new Sprite(m_texture);
    assets.Add(*sprite, address);
    sprite->part = {float(x), float(y), float(m_width), float(m_height)};
    sprite->pixelsPerUnit = m_texture->pixelsPerUnit;
    return sprite;
}

void TileSheet::ReadTile(const Json& from, const Class& sheetClass) {
    size_t number = 0;
    if (!from["id"].ReadNumber(number) || number >= tiles.size())
        return from.ReportExpected("a tile of this tileset");
    Json animation = from["animation"], named = from["type"];  // called "class" by some versions
    // AnimatedTile is only the default where the sheet names no class of its own; a class named by
    // the tile goes before both.
    bool isPlain = &sheetClass == &Tile::ClassInfo();
    auto* tile = static_cast<Tile*>(
        ClassNamedInTiled(named ? named : from["class"], Tile::ClassInfo(),
                          animation && isPlain ? AnimatedTile::ClassInfo() : sheetClass)
            .create());
    tiles[number] = tile;
    // Comes before the animation, which adds its frames to the list and overwrites the speed.
    ReadTiledProperties(from["properties"], *tile);
    if (!animation) return;
    auto* sprites = FieldOf<std::vector<Ref<Sprite>>>(*tile, "sprites");
    auto* speed = FieldOf<float>(*tile, "animationSpeed");
    if (!sprites || !speed) return animation.Report("tiles of this class can't move");
    // In milliseconds. A tile has one speed, set by the last duration read: 250 gives 4 sprites a
    // second.
    float duration = 1000;
    for (Json frame : animation) {
        int shown = 0;
        frame["tileid"].ReadNumber(shown);
        frame["duration"].ReadNumber(duration);
        sprites->push_back(SpriteOf(shown));
    }
    *speed = 1000 / std::max(duration, 1.0f);
}

}  // namespace engine
