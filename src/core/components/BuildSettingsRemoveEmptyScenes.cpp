/*
 * Registers a component that has no fields and no steps.
 */
#include "core/components/BuildSettingsRemoveEmptyScenes.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(BuildSettingsRemoveEmptyScenes)

}  // namespace Plotwright
