/*
 * Names all fields of the touch control settings to the engine, so a new field of the struct
 * belongs in this list too.
 */
#include "overworld/rpg/OnScreenControlsUserSettings.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(OnScreenControlsUserSettings, initializedLayout, directionalInputPosNormalized,
              directionalInputScaleNormalized, mainActionButtonPosNormalized,
              mainActionButtonScaleNormalized, secondaryActionButtonPosNormalized,
              secondaryActionButtonScaleNormalized, buttonOpacityNormalized)

}  // namespace Plotwright
