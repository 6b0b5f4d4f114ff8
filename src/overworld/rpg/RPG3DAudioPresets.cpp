#include "overworld/rpg/RPG3DAudioPresets.h"

#include "core/containers/SDictionaryType.h"
#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(RPG3DAudioPresets, presets)

}  // namespace Plotwright
