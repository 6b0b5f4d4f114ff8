/*
 * Fills a map from the JSON that the Tiled editor saves. ReadJson takes the size in cells first
 * and the layers last, because ReadLayers checks its cell counts against that size and ReadObject
 * divides pixels by m_tileSize. Without a valid size it stops there and the map stays 0 by 0. A
 * broken tileset or tile layer is reported and left out, while the rest is still read.
 */
#include "engine/picture/TiledMap.h"

#include <algorithm>
#include <cmath>

#include "engine/data/Fields.h"
#include "engine/picture/TiledProperties.h"

namespace engine {

ENGINE_FIELDS(TiledMap, width, height)

// A damaged file may claim any number.
constexpr int longestSide = 4096;
constexpr size_t mostTiles = 1'000'000;

void TiledMap::ReadFile(const std::string& path) {
    ReadJson(JsonDocument::FromFile(path, Address())->root());
}

void TiledMap::ReadJson(const Json& content) {
    content["width"].ReadNumber(width);
    content["height"].ReadNumber(height);
    if (std::min(width, height) < 1 || std::max(width, height) > longestSide) {
        width = height = 0;
        return content.ReportExpected("a map with a width and a height");
    }
    for (Json sheet : content["tilesets"]) ReadSheet(sheet);
    content["tilewidth"].ReadNumber(m_tileSize.x);
    content["tileheight"].ReadNumber(m_tileSize.y);
    // ReadObject divides by both sides, so one below a pixel makes them both 32.
    if (!(std::min(m_tileSize.x, m_tileSize.y) >= 1)) m_tileSize = {32, 32};
    ReadLayers(content["layers"], "");
}

void TiledMap::ReadObject(const Json& from, std::string_view layer) {
    Json type = from["type"], named = type ? type : from["class"];  // by the editor's version
    const Class& itsClass =
        ClassNamedInTiled(named, MapObject::ClassInfo(), MapObject::ClassInfo());
    // The cast holds because ClassNamedInTiled gives either MapObject or a class that derives from
    // it.
    auto* object = static_cast<MapObject*>(itsClass.create());
    object->standsInPlace = true;
    objects.push_back(object);
    object->name = from["name"].Text();
    object->layer = layer;
    from["id"].ReadNumber(object->number);
    from["x"].ReadNumber(object->position.x);
    from["y"].ReadNumber(object->position.y);
    from["width"].ReadNumber(object->size.x);
    from["height"].ReadNumber(object->size.y);
    // The editor knows a placed tile by its lower left corner. It stands on the cell above that.
    const bool isTile = bool(from["gid"]);
    // With cells of 32 pixels, a placed tile 32 high at y = 64 has its foot at 63, which is row 1,
    // and its top at 32, also row 1. Without the pixel taken off, 64 / 32 would give row 2, the
    // one below.
    const float foot = object->position.y - (isTile ? 1 : 0);
    if (isTile) object->position.y -= object->size.y;
    object->position = {object->position.x / m_tileSize.x, object->position.y / m_tileSize.y};
    object->size = {object->size.x / m_tileSize.x, object->size.y / m_tileSize.y};
    const float column = std::floor(object->position.x), row = std::floor(foot / m_tileSize.y);
    // Compared as floats, since casting one that int can't hold is undefined. An object outside
    // keeps the cell it was created with and stays in `objects`.
    if (column >= 0 && row >= 0 && column < float(width) && row < float(height))
        object->cell = {int(column), int(row)};
    else
        from.Report("\"" + object->name + "\" lies outside the map");
    if (&itsClass != &MapObject::ClassInfo()) ReadTiledProperties(from["properties"], *object);
}

MapObject* TiledMap::FindObject(std::string_view name) const {
    auto found = std::ranges::find(objects, name, [](auto& each) { return each->Name(); });
    return found == objects.end() ? nullptr : found->Get();
}

void TiledMap::ReadSheet(const Json& from) {
    size_t first = 0;
    Json source = from["source"];
    if (!from["firstgid"].ReadNumber(first) || first < 1 || first > mostTiles)
        return from["firstgid"].ReportExpected("the number of the tileset's first tile");
    if (!source.Text().ends_with(".tsj"))
        return from.ReportExpected("a tileset in a JSON file of its own (.tsj)");
    auto* sheet = Load<TileSheet>(AddressBeside(Address(), source.Text()));
    if (!sheet) return source.Report("there is no such tileset");
    m_sheets.push_back(sheet);
    // A tileset from number 1 with 4 tiles makes this 5 long, with slot 0 left empty; the next,
    // from 5 with 10 tiles, makes it 15. It never shrinks, so tilesets may come in any order.
    m_tiles.resize(std::max(m_tiles.size(), first + sheet->tiles.size()));
    std::ranges::copy(sheet->tiles, m_tiles.begin() + long(first));
}

void TiledMap::ReadLayers(const Json& from, std::string_view group) {
    int number = 0;
    for (Json layer : from) {
        if (layer["type"].Text() == "group") {
            ReadLayers(layer["layers"], layer["name"].Text());
            continue;
        }
        if (layer["type"].Text() == "objectgroup")
            for (Json object : layer["objects"]) ReadObject(object, layer["name"].Text());
        if (layer["type"].Text() != "tilelayer") continue;
        // The property also moves the count for what follows: after a layer set to 5 the next one
        // gets 6. Each group counts from 0 again, as it has a call of its own.
        for (Json property : layer["properties"])
            if (property["name"].Text() == "layer") property["value"].ReadNumber(number);
        Layer read{std::string(group), number++, layer["visible"].kind() != Json::Kind::False, {}};
        for (Json cell : layer["data"]) cell.ReadNumber(read.cells.emplace_back());
        if (read.cells.size() != size_t(width) * size_t(height)) {
            layer.ReportExpected("a cell for each place (not an infinite map; layer format CSV)");
            continue;
        }
        layers.push_back(std::move(read));
    }
}

}  // namespace engine
