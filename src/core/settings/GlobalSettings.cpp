/*
 * Registers GlobalSettings with no fields of its own.
 */
#include "core/settings/GlobalSettings.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(GlobalSettings)

}  // namespace Plotwright
