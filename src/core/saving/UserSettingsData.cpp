/*
 * Lists the language, display, sound and controller settings that are stored; records are written
 * and read by these fields.
 */
#include "core/saving/UserSettingsData.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(UserSettingsData, userLanguage, vSync, frameRateIndex, musicVolume, sfxVolume,
              ambientVolume, gamepadAudioEnabled, gamepadAudioVolume, adaptiveTriggersEnabled,
              hapticsEnabled, controllerLightIntensity, controlIconsOverrideTypeIndex)

}  // namespace Plotwright
