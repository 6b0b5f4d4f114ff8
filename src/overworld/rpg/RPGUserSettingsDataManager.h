/*
 * Fits the game's own settings record into the general settings manager by overriding its hooks
 * for creating, reading, replacing, resetting and migrating it, all around one live copy.
 */
#pragma once

#include "core/saving/UserSettingsDataManager.h"
#include "overworld/rpg/RPGUserSettingsData.h"

namespace Plotwright {

// The game's settings manager.
class RPGUserSettingsDataManager
    : public DerivedManager<RPGUserSettingsDataManager, UserSettingsDataManager> {
    ENGINE_CLASS(RPGUserSettingsDataManager, UserSettingsDataManager)

public:
    RPGUserSettingsData& rpgUserSettingsData() { return m_rpgUserSettingsData; }

protected:
    std::unique_ptr<SaveableDataBase> NewSaveData() const override;
    int saveVersionNumber() const override { return 2; }
    RPGUserSettingsData& GetDerivedData() override { return m_rpgUserSettingsData; }
    // The cast is unchecked, so data must really be an RPGUserSettingsData. The assignment keeps
    // references from rpgUserSettingsData() valid.
    void SetDerivedData(const UserSettingsData& data) override {
        m_rpgUserSettingsData = static_cast<const RPGUserSettingsData&>(data);
    }
    // Resets all but what the player has unlocked.
    void InitializeDerivedData() override;
    void MigrateDataToLatestVersion() override;

private:
    RPGUserSettingsData m_rpgUserSettingsData;
};

}  // namespace Plotwright
