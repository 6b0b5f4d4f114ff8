#pragma once

#include <string>

#include "engine/kernel/Component.h"

namespace Plotwright {

// How one scene change goes. Made by whoever asks for it, and handed to everyone who hears of it.
struct SceneTransitionParameters {
    virtual ~SceneTransitionParameters() = default;

    std::string newSceneName;
    bool changeUIState = true;
    engine::Ref<engine::Component> setUIState;  // none: no UI state is current afterwards
    bool useLoadingScreen = false;
    bool performSave = false;  // shows the saving screen, if there is something to save

    // Seconds for the screen to fade; 0: at once; below 0: the screen fade's default time.
    float fadeOutTime = -1, fadeInTime = -1;
    // Which sounds fade with the screen.
    bool affectMusicAudio = true, affectSFXAudio = true, affectAmbientAudio = true;
    bool audioFadeOutIsInstant = false, audioFadeInIsInstant = true;

    // For the game's own way of loading.
    bool stopAllHaptics = false, stopAllLightbarClips = false;
};

}  // namespace Plotwright
