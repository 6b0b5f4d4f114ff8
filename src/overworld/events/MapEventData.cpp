#include "overworld/events/MapEventData.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(MapEventData, pages)

}  // namespace Plotwright
