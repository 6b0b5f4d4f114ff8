// The fields of the stored records, in the order in which save files have them.

#include "core/containers/SDictionaryType.h"
#include "core/saving/SaveGameDataAsset.h"
#include "core/saving/UserSettingsData.h"
#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(SaveableDataBase, saveVersionNumber, dateTime)

ENGINE_FIELDS(SavegameData, gameTimer, gameVariablesData)

ENGINE_FIELDS(UserSettingsData, userLanguage, vSync, frameRateIndex, musicVolume, sfxVolume,
              ambientVolume, gamepadAudioEnabled, gamepadAudioVolume, adaptiveTriggersEnabled,
              hapticsEnabled, controllerLightIntensity, controlIconsOverrideTypeIndex)

ENGINE_FIELDS(SaveGameDataAsset)

}  // namespace Plotwright
