/*
 * Describes the class to the engine, listing none of its members as fields.
 */
#include "engine/picture/MapObject.h"

#include "engine/data/Fields.h"

namespace engine {

ENGINE_FIELDS(MapObject)

}  // namespace engine
