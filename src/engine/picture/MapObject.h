#pragma once

#include "engine/kernel/Asset.h"
#include "engine/math/Vector.h"

namespace engine {

// Something that was placed on an object layer of a map in the Tiled editor: an event, a light, the
// place where the player comes in. A game may derive classes of its own. Its class in the editor
// then names one of them, whose fields are the object's custom properties; without a class the
// editor keeps the properties to itself.
class MapObject : public Asset {
    ENGINE_CLASS(MapObject, Asset)

public:
    std::string layer;  // the object layer's name; the object's own is `name`
    int number = 0;     // the editor's, which stays the same
    Vector2Int cell;    // counted from the map's upper left one, (0, 0)
    // Its exact place and size, in cells, as the editor draws it: from the map's upper left corner
    // to that of the object. A point has no size.
    Vector2 position, size;
};

}  // namespace engine
