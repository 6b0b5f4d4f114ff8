#pragma once

#include "core/settings/GlobalSettings.h"

class RPGGameSettingsData : public Plotwright::GameSettingsData {
    ENGINE_RECORD(RPGGameSettingsData, Plotwright::GameSettingsData)
};

class RPGEditorSettingsData : public Plotwright::EditorSettingsData {
    ENGINE_RECORD(RPGEditorSettingsData, Plotwright::EditorSettingsData)
};

// The game's settings manager.
class RPGGlobalSettings : public Plotwright::GlobalSettings {
    ENGINE_CLASS(RPGGlobalSettings, Plotwright::GlobalSettings)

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
