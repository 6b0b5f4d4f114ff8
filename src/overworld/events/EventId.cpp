/*
 * Reads who is meant from an authored file, as a number, "Self", "Player" or an event's name, and
 * turns it into an int. Names and positive numbers are checked against the map in whose folder the
 * file lies, and mistakes are reported at their place in the file.
 */
#include "overworld/events/EventId.h"

#include <algorithm>

#include "engine/data/Json.h"
#include "engine/data/JsonWriter.h"
#include "engine/data/Type.h"
#include "engine/picture/MapObject.h"
#include "engine/picture/TiledMap.h"

namespace Plotwright {
namespace {

using engine::Json;

// The map in whose folder the file lies that says this; none for a common event's file.
const engine::TiledMap* MapOf(const Json& from) {
    // From "maps/Map001/Snuff.json" the folder is "maps/Map001", and the map "maps/Map001.tmj".
    // For "maps/Snuff.json" the last slash is that of "maps/" itself, so there is no map.
    const std::string place = from.Place();
    const size_t maps = place.rfind("maps/"), folderEnd = place.rfind('/');
    if (maps == place.npos || folderEnd < maps + 5) return nullptr;
    return engine::Asset::Load<engine::TiledMap>(place.substr(maps, folderEnd - maps) + ".tmj");
}

int ReadNumber(const Json& from, int id) {
    // Only positive numbers are looked up, as 0 and -1 mean no event by id. An unknown one is
    // reported but still returned.
    const engine::TiledMap* map = id > 0 ? MapOf(from) : nullptr;
    if (map && std::ranges::none_of(map->objects, [id](const engine::MapObject* object) {
            return object->layer == "events" && object->number == id;
        }))
        from.Report("the map has no event " + std::to_string(id));
    return id;
}

int ReadEventId(const Json& from) {
    if (int id = 0; from.ReadNumber(id)) return ReadNumber(from, id);
    if (from.IsText() && from.Text() == "Self") return EventId::self;
    if (from.IsText() && from.Text() == "Player") return EventId::player;
    const engine::TiledMap* map = from.IsText() ? MapOf(from) : nullptr;
    if (!map) {
        from.ReportExpected("\"Self\", \"Player\" or, in a map's folder, the name of an event");
        return 0;
    }
    // Names needn't be unique on a map, so the matches are counted: only a single one gives its
    // id, and otherwise the result is 0 after a report.
    int id = 0, count = 0;
    for (const engine::MapObject* object : map->objects) {
        if (object->layer != "events" || object->name != from.Text()) continue;
        id = object->number;
        ++count;
    }
    if (count == 1) return id;
    from.Report("the map has " + std::string(count ? "several events" : "no event") + " \"" +
                std::string(from.Text()) + "\"" + (count ? ": give the number of one" : ""));
    return 0;
}

class EventIdType final : public engine::Type {
    // The number is written even where the file had a name.
    void Write(engine::JsonWriter& out, const void* id) const override {
        out.Integer(*static_cast<const int*>(id));
    }
    void Read(const Json& from, void* id, engine::References&) const override {
        *static_cast<int*>(id) = ReadEventId(from);
    }
    void Assign(void* to, const void* from) const override {
        *static_cast<int*>(to) = *static_cast<const int*>(from);
    }
};

}  // namespace

const engine::Type& EventId::FieldType() {
    static const EventIdType type;
    return type;
}

}  // namespace Plotwright
