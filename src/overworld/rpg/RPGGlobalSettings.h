/*
 * Adds this game's two settings records, one for authoring tools and one for the game, to the
 * shared settings manager. RPGGlobalSettings owns both; the base class reaches them through the
 * GetDerivedData overrides, and this game's code through the typed getters, which give the same
 * objects.
 */
#pragma once

#include "core/settings/GlobalSettings.h"
#include "engine/kernel/Platform.h"

namespace Plotwright {

class RPGGameSettingsData : public GameSettingsData {
    ENGINE_RECORD(RPGGameSettingsData, GameSettingsData)
};

class RPGEditorSettingsData : public EditorSettingsData {
    ENGINE_RECORD(RPGEditorSettingsData, EditorSettingsData)

    // Authoring tools then show the texts of this platform.
    bool previewPlatformOverrideStrings = false;
    engine::RuntimePlatform overrideStringPlatform = engine::RuntimePlatform::Android;
};

// The game's settings manager.
class RPGGlobalSettings : public DerivedManager<RPGGlobalSettings, GlobalSettings> {
    ENGINE_CLASS(RPGGlobalSettings, GlobalSettings)

public:
    const RPGEditorSettingsData& rpgEditorSettings() const { return m_rpgEditorSettingsData; }
    const RPGGameSettingsData& rpgGameSettings() const { return m_rpgGameSettingsData; }

protected:
    // The return type is narrower than the base's, which C++ allows for references to derived
    // classes, so no cast is needed here.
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

}  // namespace Plotwright
