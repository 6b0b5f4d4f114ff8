#include "engine/picture/TileSheet.h"

#include <filesystem>

#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"

namespace engine {
namespace {

// The class that the editor's text names; `standard` when it names none.
const Class& TileClass(const Json& named, const Class& standard) {
    if (!named || named.Text().empty()) return standard;
    const Class* found = Class::Find(named.Text());
    if (found && found->IsA(Tile::ClassInfo()) && found->create) return *found;
    named.ReportExpected("a class of tiles");
    return standard;
}

void ReadField(const Json& value, std::string_view name, Tile& tile) {
    References none;
    if (const Field* field = tile.GetClass().FindField(name))
        field->type->Read(value, field->In(&tile), none);
    else
        value.Report(std::string(tile.GetClass().ShortName()) + " has no field \"" +
                     std::string(name) + "\"");
}

template <class T>
T* FieldOf(Tile& tile, std::string_view name) {
    const Field* field = tile.GetClass().FindField(name);
    return field && field->type == &TypeOf<T>() ? static_cast<T*>(field->In(&tile)) : nullptr;
}

}  // namespace

ENGINE_FIELDS(TileSheet, tiles)

std::string AddressBeside(std::string_view address, std::string_view path) {
    return (std::filesystem::path(address).parent_path() / path).lexically_normal();
}

void TileSheet::ReadFile(const std::string& path) {
    ReadJson(JsonDocument::FromFile(path, Address())->root());
}

void TileSheet::ReadJson(const Json& content) {
    Json image = content["image"];
    if (!image) return content.ReportExpected("a tileset on a single image");
    m_texture = Load<Texture>(AddressBeside(Address(), image.Text()));
    if (!m_texture) {
        image.Report("there is no picture \"" + std::string(image.Text()) + "\"");
        m_texture = Texture::StandIn();
    }
    int count = 0;
    content["tilecount"].ReadNumber(count);
    content["tilewidth"].ReadNumber(m_width);
    content["tileheight"].ReadNumber(m_height);
    content["columns"].ReadNumber(m_columns);
    content["spacing"].ReadNumber(m_spacing);
    content["margin"].ReadNumber(m_margin);
    if (m_columns < 1 || count < 0 || count > 100'000)
        return content.ReportExpected("a tileset with columns and tiles");

    const Class& sheetClass = TileClass(content["class"], Tile::ClassInfo());
    tiles.resize(size_t(count));
    for (Json tile : content["tiles"]) ReadTile(tile, sheetClass);
    AssetStore& assets = *Game::Current().assets;
    for (int number = 0; number < count; ++number) {
        Ref<Tile>& tile = tiles[size_t(number)];
        if (!tile) tile = static_cast<Tile*>(sheetClass.create());
        tile->sprite = SpriteOf(number);
        assets.Add(*tile, Address() + "#" + std::to_string(number));
    }
}

Sprite* TileSheet::SpriteOf(int number) const {
    std::string address = Address() + "#" + std::to_string(number);
    AssetStore& assets = *Game::Current().assets;
    if (auto* known = assets.Find(Sprite::ClassInfo(), address)) return static_cast<Sprite*>(known);
    int column = number % m_columns, row = number / m_columns;
    int x = m_margin + column * (m_width + m_spacing);
    int y = m_texture->Height() - m_margin - row * (m_height + m_spacing) - m_height;
    // What stands in for a missing picture is smaller than that.
    bool isThere = x + m_width <= m_texture->Width() && y >= 0;
    auto* sprite = isThere ? new Sprite(m_texture) : Sprite::StandIn();
    assets.Add(*sprite, address);
    if (!isThere) return sprite;
    sprite->part = {float(x), float(y), float(m_width), float(m_height)};
    sprite->pixelsPerUnit = m_texture->pixelsPerUnit;
    return sprite;
}

void TileSheet::ReadTile(const Json& from, const Class& sheetClass) {
    size_t number = 0;
    if (!from["id"].ReadNumber(number) || number >= tiles.size())
        return from.ReportExpected("a tile of this tileset");
    Json animation = from["animation"], named = from["type"];  // called "class" by some versions
    bool isPlain = &sheetClass == &Tile::ClassInfo();
    auto* tile =
        static_cast<Tile*>(TileClass(named ? named : from["class"],
                                     animation && isPlain ? AnimatedTile::ClassInfo() : sheetClass)
                               .create());
    tiles[number] = tile;
    for (Json property : from["properties"])
        ReadField(property["value"], property["name"].Text(), *tile);
    if (!animation) return;
    auto* sprites = FieldOf<std::vector<Ref<Sprite>>>(*tile, "sprites");
    auto* speed = FieldOf<float>(*tile, "animationSpeed");
    if (!sprites || !speed) return animation.Report("tiles of this class can't move");
    float duration = 1000;
    for (Json frame : animation) {
        int shown = 0;
        frame["tileid"].ReadNumber(shown);
        frame["duration"].ReadNumber(duration);
        sprites->push_back(SpriteOf(shown));
    }
    *speed = 1000 / duration;
}

}  // namespace engine
