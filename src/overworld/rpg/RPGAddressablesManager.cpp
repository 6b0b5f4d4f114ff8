/*
 * Registers the manager with the engine; it lists no fields.
 */
#include "overworld/rpg/RPGAddressablesManager.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(RPGAddressablesManager)

}  // namespace Plotwright
