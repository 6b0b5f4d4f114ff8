#pragma once

#include "core/saving/SaveableDataBase.h"
#include "core/settings/ExtendedSystemLanguage.h"

namespace Plotwright {

// What the player has chosen in the options. The game derives its own record.
class UserSettingsData : public SaveableDataBase {
    ENGINE_CLASS(UserSettingsData, SaveableDataBase)

public:
    ExtendedSystemLanguage userLanguage = ExtendedSystemLanguage::Afrikaans;
    bool vSync = true;
    int frameRateIndex = 0;  // among the frame-rate manager's options
    float musicVolume = 1;   // 0 to 1, as all volumes
    float sfxVolume = 1;
    float ambientVolume = 1;
    bool gamepadAudioEnabled = true;
    float gamepadAudioVolume = 1;
    bool adaptiveTriggersEnabled = true;
    bool hapticsEnabled = true;
    float controllerLightIntensity = 1;
    int controlIconsOverrideTypeIndex = -1;  // below 0: the icons of the device in use
};

}  // namespace Plotwright
