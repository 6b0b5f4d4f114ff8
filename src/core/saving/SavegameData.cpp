/*
 * Adds play time and variable sets to a game's stored fields.
 */
#include "core/saving/SavegameData.h"

#include "core/containers/SDictionaryType.h"
#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(SavegameData, gameTimer, gameVariablesData)

}  // namespace Plotwright
