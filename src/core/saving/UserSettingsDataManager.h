#pragma once

#include "core/managers/GameManagementBehaviour.h"
#include "core/saving/AbstractSaveManager.h"
#include "core/saving/UserSettingsData.h"

namespace Plotwright {

// Owns the player's settings, applies them and saves them. The game derives the manager that holds
// its own record.
class UserSettingsDataManager
    : public GameManagementBehaviour<UserSettingsDataManager, AbstractSaveManager> {
    ENGINE_CLASS(UserSettingsDataManager, engine::Component)

public:
    std::string saveKeyName = "UserSettings";
    UserSettingsData& userSettingsData() { return GetDerivedData(); }

    // Applies the volumes and the frame rate, and tells everyone else to apply the rest.
    void ProcessSettingsData(UserSettingsData& setData);

    // --- There is one slot, 0.
    bool ValidFileIndex(int fileIndex) const { return fileIndex == 0; }
    int GetFileSlotsCount() override { return 1; }
    std::string GetSaveKeyName(int fileIndex) override;
    UserSettingsData* GetDataObject(int fileIndex) override;
    void SetDataObject(const SaveableDataBase& obj, int fileIndex) override;
    void ResetDataObject(int fileIndex) override;
    // Where none are stored, the settings become the defaults.
    bool LoadInData(int fileIndex) override;

protected:
    void EnableStep() override;
    void DisableStep() override;
    void FirstFrameStep() override { LoadInData(0); }
    void DestroyStep() override;

    // The settings themselves: changes still count until they are written.
    std::shared_ptr<const SaveableDataBase> RecordToWrite(int) override;
    virtual UserSettingsData& GetDerivedData() = 0;
    virtual void SetDerivedData(const UserSettingsData& data) = 0;
    virtual void InitializeDerivedData() = 0;  // a record with the defaults
    // Brings what an older version has saved up to date, and saves it.
    virtual void MigrateDataToLatestVersion();

private:
    void OnDataLoaded(bool success, int fileNum);
};

}  // namespace Plotwright
