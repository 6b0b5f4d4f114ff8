/*
 * Registers the fields of a removal action, and those of its chance overrides by actor, with the
 * engine.
 */
#include "database/records/StateRemovalAction.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(StateRemovalAction, mode, occasion, hideStateRemovalMessage, chance,
              chanceActorOverrides, stateId, tpValue)
ENGINE_FIELDS(StateRemovalAction::ChanceOverrideByActor, actorId, chance)

}  // namespace Plotwright
