#include "engine/picture/TiledMap.h"

#include <algorithm>

#include "engine/data/Fields.h"

namespace engine {

ENGINE_FIELDS(TiledMap, width, height)

void TiledMap::ReadFile(const std::string& path) {
    ReadJson(JsonDocument::FromFile(path, Address())->root());
}

void TiledMap::ReadJson(const Json& content) {
    content["width"].ReadNumber(width);
    content["height"].ReadNumber(height);
    if (width < 1 || height < 1) return content.ReportExpected("a map with a width and a height");
    for (Json sheet : content["tilesets"]) ReadSheet(sheet);
    ReadLayers(content["layers"], "");
}

void TiledMap::ReadSheet(const Json& from) {
    size_t first = 0;
    Json source = from["source"];
    if (!from["firstgid"].ReadNumber(first) || !source.Text().ends_with(".tsj"))
        return from.ReportExpected("a tileset in a JSON file of its own (.tsj)");
    auto* sheet = Load<TileSheet>(AddressBeside(Address(), source.Text()));
    if (!sheet) return source.Report("there is no such tileset");
    m_sheets.push_back(sheet);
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
        if (layer["type"].Text() != "tilelayer") continue;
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
