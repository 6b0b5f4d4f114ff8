#pragma once

#include <vector>

#include "database/events/EventPageData.h"
#include "engine/kernel/Asset.h"

namespace Plotwright {

// What a map event is. The map's object layer "events" has its place and its name, and the file of
// that name in the map's folder this:
//
//     maps/Map001/Snuff.json
//     {"pages": [{"spriteInfo": {"graphic": ["Snuff", 0], "facing": "Left"}, "walkAnimation":
//     true}]}
class MapEventData : public engine::Asset {
    ENGINE_CLASS(MapEventData, engine::Asset)

public:
    std::vector<EventPageData> pages;
};

}  // namespace Plotwright
