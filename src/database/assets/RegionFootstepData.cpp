/*
 * Names the fields of a region's footstep record for the engine's reading.
 */
#include "database/assets/RegionFootstepData.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(RegionFootstepData, footstepAudio, effectGraphic, commonEventId, hapticClip,
              hapticModifiers)

}  // namespace Plotwright
