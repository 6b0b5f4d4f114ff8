#pragma once

#include <string>

#include "engine/data/Describe.h"

namespace Plotwright {

// The game's fixed settings, authored with the settings manager.
class GameSettingsData {
    ENGINE_RECORD(GameSettingsData)

    bool allowDebugModeInProductionBuilds = false;
    // Keeps cutscene triggers that fire every frame or step from locking the player out.
    bool disableUpdateCutsceneTriggers = false;
    std::string standaloneSaveFileExt = ".dat";  // with its dot

    // Debugging aids may be used: always in a development build.
    bool debugAvailable() const;
    bool allowYButtonSkip() const { return m_allowYButtonSkip && debugAvailable(); }
    // Where local save files lie; ends with "/".
    std::string standaloneSaveFolderPath() const;

private:
    bool m_allowYButtonSkip = false;
};

// Options for authoring.
class EditorSettingsData {
    ENGINE_RECORD(EditorSettingsData)
};

}  // namespace Plotwright
