#pragma once

#include "core/managers/GameManagementBehaviour.h"
#include "core/settings/GameSettingsData.h"

namespace Plotwright {

// Holds the game's fixed, authored settings. The game derives the manager that owns the records.
class GlobalSettings : public GameManagementBehaviour<GlobalSettings> {
    ENGINE_CLASS(GlobalSettings, engine::Component)

public:
    const GameSettingsData& gameSettings() const { return GetDerivedData_Game(); }
    const EditorSettingsData& editorSettings() const { return GetDerivedData_Editor(); }

protected:
    virtual const EditorSettingsData& GetDerivedData_Editor() const = 0;
    virtual const GameSettingsData& GetDerivedData_Game() const = 0;
};

}  // namespace Plotwright
