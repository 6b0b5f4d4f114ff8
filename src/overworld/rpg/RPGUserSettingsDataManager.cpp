/*
 * Creates, resets and migrates the player's settings for the shared settings manager.
 */
#include "overworld/rpg/RPGUserSettingsDataManager.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(RPGUserSettingsDataManager, m_rpgUserSettingsData)

std::unique_ptr<SaveableDataBase> RPGUserSettingsDataManager::NewSaveData() const {
    return std::make_unique<RPGUserSettingsData>();
}

// Puts all settings back to their defaults but carries the unlocked strings over, as a reset must
// not take them from the player.
void RPGUserSettingsDataManager::InitializeDerivedData() {
    std::vector<std::string> unlocked = m_rpgUserSettingsData.persistentStrings;
    m_rpgUserSettingsData = {};
    m_rpgUserSettingsData.persistentStrings = std::move(unlocked);
}

void RPGUserSettingsDataManager::MigrateDataToLatestVersion() {
    // A number that names no mode comes from another version of the game.
    ScreenScalingMode& mode = m_rpgUserSettingsData.screenScalingMode;
    if (!engine::EnumFromName<ScreenScalingMode>(engine::EnumName(mode)))
        mode = ScreenScalingMode::FitToScreen;
    // In files of version 1 intScaling decides: true gives LetterboxedIntScale, false gives
    // FitToScreen, whatever the mode held before.
    if (m_rpgUserSettingsData.saveVersionNumber <= 1)
        m_rpgUserSettingsData.screenScalingMode = m_rpgUserSettingsData.intScaling
                                                      ? ScreenScalingMode::LetterboxedIntScale
                                                      : ScreenScalingMode::FitToScreen;
    // The base comes last, because the check above needs the version number that the file was
    // saved with.
    UserSettingsDataManager::MigrateDataToLatestVersion();
}

}  // namespace Plotwright
