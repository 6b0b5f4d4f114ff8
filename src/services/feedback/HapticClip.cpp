/*
 * Names the fields of a rumble clip and its records for the engine; playing the clip is left to
 * the haptics handlers.
 */
#include "services/feedback/HapticClip.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(HapticClip::GenericRumbleData, lowFrequencyBlendMode, highFrequencyBlendMode,
              priority, lowFrequencyMotor, highFrequencyMotor, intensity, lowFrequencyIntensity,
              highFrequencyIntensity, duration, speedMultiplier, generationLog)
ENGINE_FIELDS(HapticClip::SharedModifiers, intensity, pitch, overridePan, pan)
ENGINE_FIELDS(HapticClip, genericRumbleData)

}  // namespace Plotwright
