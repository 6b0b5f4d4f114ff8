#pragma once

#include "core/settings/GlobalSettings.h"
#include "engine/kernel/Platform.h"

class RPGGameSettingsData : public Plotwright::GameSettingsData {
    ENGINE_RECORD(RPGGameSettingsData, Plotwright::GameSettingsData)
};

class RPGEditorSettingsData : public Plotwright::EditorSettingsData {
    ENGINE_RECORD(RPGEditorSettingsData, Plotwright::EditorSettingsData)

    // Authoring tools then show the texts of this platform.
    bool previewPlatformOverrideStrings = false;
    engine::RuntimePlatform overrideStringPlatform = engine::RuntimePlatform::Android;
};

// The game's settings manager.
class RPGGlobalSettings : public Plotwright::GlobalSettings {
    ENGINE_CLASS(RPGGlobalSettings, Plotwright::GlobalSettings)

public:
    // None when the game's settings manager is another one.
    static RPGGlobalSettings* Instance();

    const RPGEditorSettingsData& rpgEditorSettings() const { return m_rpgEditorSettingsData; }
    const RPGGameSettingsData& rpgGameSettings() const { return m_rpgGameSettingsData; }

protected:
    const RPGEditorSettingsData& GetDerivedData_Editor() const override {
        return m_rpgEditorSettingsData;
    }
    const RPGGameSettingsData& GetDerivedData_Game() const override {
        return m_rpgGameSettingsData;
    }

private:
    RPGEditorSettingsData m_rpgEditorSettingsData;
    RPGGameSettingsData m_rpgGameSettingsData;
};
