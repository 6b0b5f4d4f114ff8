/*
 * Loads the player's settings, applies them and saves them, all in the one slot 0. The DataLoaded
 * event drives the second half: its handler first lets a record from an older version be saved
 * again, then hands the settings to the audio and frame-rate managers. A reset raises that event
 * itself, so fresh defaults are applied along the same path. The record belongs to the derived
 * class and is reached through userSettingsData().
 */
#include "core/saving/UserSettingsDataManager.h"

#include "core/managers/GameManager.h"
#include "core/saving/SaveActionController.h"
#include "core/settings/FrameRateManager.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/window/Window.h"
#include "services/audio/AudioManager.h"
#include "services/localization/LocalizationManager.h"

namespace Plotwright {

ENGINE_FIELDS(UserSettingsDataManager, saveKeyName)

void UserSettingsDataManager::EnableStep() {
    DataLoaded.Subscribe(this, &UserSettingsDataManager::OnDataLoaded);
}

void UserSettingsDataManager::DisableStep() { DataLoaded.Unsubscribe(this); }

void UserSettingsDataManager::DestroyStep() {
    if (GameManager::IsQuitting()) return;  // all was written then
    if (auto* controller = SaveActionController::Instance()) controller->CopyRecord(saveKeyName);
}

std::shared_ptr<const SaveableDataBase> UserSettingsDataManager::RecordToWrite(int) {
    // Built on an empty owner, the pointer leads to the live record and never deletes it, so the
    // record must outlive whoever holds the pointer.
    return {std::shared_ptr<void>(), &userSettingsData()};  // it stays ours
}

void UserSettingsDataManager::OnDataLoaded(bool success, int) {
    // A failed load skips only the migration; what the record holds is applied all the same.
    if (success) MigrateDataToLatestVersion();
    ProcessSettingsData(userSettingsData());
}

void UserSettingsDataManager::MigrateDataToLatestVersion() {
    if (userSettingsData().saveVersionNumber < saveVersionNumber()) SaveData(0);
}

void UserSettingsDataManager::ProcessSettingsData(UserSettingsData& setData) {
    AudioManager& audio = *AudioManager::Instance();
    audio.SetUserVolume_Music(setData.musicVolume);
    audio.SetUserVolume_SFX(setData.sfxVolume);
    audio.SetUserVolume_Ambient(setData.ambientVolume);
    // Takes the index by reference and may correct it in the record: with three options, a stored
    // 5 becomes the default's index.
    FrameRateManager::Instance()->ApplyFrameRateOption(setData.frameRateIndex);
    DataUpdated.Raise();
}

std::string UserSettingsDataManager::GetSaveKeyName(int fileIndex) {
    return ValidFileIndex(fileIndex) ? saveKeyName : "";
}

UserSettingsData* UserSettingsDataManager::GetDataObject(int fileIndex) {
    return ValidFileIndex(fileIndex) ? &userSettingsData() : nullptr;
}

void UserSettingsDataManager::SetDataObject(const SaveableDataBase& obj, int fileIndex) {
    // The cast isn't checked, so obj must really be a UserSettingsData.
    if (ValidFileIndex(fileIndex)) SetDerivedData(static_cast<const UserSettingsData&>(obj));
}

bool UserSettingsDataManager::LoadInData(int fileIndex) {
    bool isLoaded = AbstractSaveManager::LoadInData(fileIndex);
    if (!isLoaded) ResetDataObject(0);
    return isLoaded;
}

void UserSettingsDataManager::ResetDataObject(int fileIndex) {
    if (!ValidFileIndex(fileIndex)) return;
    // This must come first, as a new record would wipe the language and frame rate set below; the
    // event comes last, as its handler applies them.
    InitializeDerivedData();
    const engine::Game& game = engine::Game::Current();
    if (engine::Window::HasUsualSize(game.options)) game.window->SetFullScreen(true);
    userSettingsData().userLanguage =
        LocalizationManager::Instance()->GetDefaultSupportedSystemLanguage();
    userSettingsData().frameRateIndex = FrameRateManager::Instance()->GetCurOptionsDefaultIndex();
    DataLoaded.Raise(true, 0);
}

}  // namespace Plotwright
