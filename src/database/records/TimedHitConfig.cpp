/*
 * Registers the fields that set the timing and the rewards of a timed hit.
 */
#include "database/records/TimedHitConfig.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(TimedHitConfig, successAnimId, successEffectMultiplier, successAddStateIds,
              startFrameTiming, hitFrameTiming, hitTimingWindowBuffer)

}  // namespace Plotwright
