/*
 * Lists both records' stored members for the engine's field system; PlatformingEventData names
 * only what it adds to its base.
 */
#include "database/events/PlatformingEventData.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(PlatformEventInfo, platformActionType, fallDistance, jumpVector, fallDamagePage1,
              fallDamagePage2, fallDamageAnimationPage1, fallDamageAnimationPage2, bikeDirIsLeft,
              motorcycleJumpVector)
ENGINE_FIELDS(PlatformingEventData, commonEventId)

}  // namespace Plotwright
