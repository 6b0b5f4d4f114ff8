#include "core/saving/AbstractSaveManager.h"

#include <cassert>

#include "core/saving/SaveActionController.h"
#include "core/saving/SavegameDataManager.h"
#include "core/saving/SavingWrapper.h"
#include "core/saving/UserSettingsDataManager.h"

namespace Plotwright {

// --- Saving

template <class T>
void AbstractSaveManager<T>::SaveData(int fileIndex) {
    if (!this->IsEnabled()) return;
    assert(GetDataObject(fileIndex) && "there is no such slot");
    PrepareSave(fileIndex);
    SaveActionController* controller = SaveActionController::Instance();
    if (!controller) {
        engine::LogError("Nothing can be saved without a SaveActionController", this);
        return DataSaved.Raise(false, fileIndex);
    }
    controller->EnqueueSaveAction(
        {GetDataObject(fileIndex), GetSaveKeyName(fileIndex), fileIndex, DataSaved}, true);
}

template <class T>
void AbstractSaveManager<T>::PrepareSave(int fileIndex) {
    Stamp(*GetDataObject(fileIndex));
    PrepareCurSaveData.Raise();
}

template <class T>
void AbstractSaveManager<T>::Stamp(SaveableDataBase& record) const {
    record.saveVersionNumber = saveVersionNumber();
    record.dateTime = engine::Date::Now().ToString();
}

template <class T>
void AbstractSaveManager<T>::SetDirty(bool runDataUpdatedAction) {
    m_isDirty = true;
    if (runDataUpdatedAction) DataUpdated.Raise();
}

// --- Loading

template <class T>
bool AbstractSaveManager<T>::LoadInData(int fileIndex) {
    if (!this->IsEnabled()) return false;
    std::unique_ptr<SaveableDataBase> record = NewSaveData();
    bool isSound = ReadDataFromDisk(*record, fileIndex);
    if (isSound) SetDataObject(*record, fileIndex);
    DataLoaded.Raise(isSound, fileIndex);
    return isSound;
}

template <class T>
bool AbstractSaveManager<T>::ReadDataFromDisk(SaveableDataBase& result, int fileIndex) {
    std::string key = GetSaveKeyName(fileIndex);
    if (!key.empty()) return SavingWrapper::LoadObject(result, key);
    engine::LogError("LoadDataFromDisk failed. Invalid saveKeyName at fileIndex: " +
                     std::to_string(fileIndex));
    return false;
}

template <class T>
void AbstractSaveManager<T>::LoadInData_All() {
    for (int i = 0; i < GetFileSlotsCount(); ++i) LoadInData(i);
}

template <class T>
void AbstractSaveManager<T>::ReloadData_All() {
    SaveActionController* controller = SaveActionController::Instance();
    for (int i = 0; i < GetFileSlotsCount(); ++i) {
        bool isWaiting = controller && controller->IsWaiting(GetSaveKeyName(i));
        if (FileExists(i) && !isWaiting) LoadInData(i);
    }
}

// --- Deleting

template <class T>
void AbstractSaveManager<T>::DeleteData(int fileIndex) {
    std::string key = GetSaveKeyName(fileIndex);
    if (!this->IsEnabled() || key.empty()) return;
    // What still waits to be written would bring the record back.
    if (SaveActionController* controller = SaveActionController::Instance())
        controller->DropSaveAction(key);
    FileDeleted.Raise(SavingWrapper::DeleteFile(key), fileIndex);
    ResetDataObject(fileIndex);
}

template <class T>
void AbstractSaveManager<T>::DeleteData_All() {
    for (int i = 0; i < GetFileSlotsCount(); ++i) DeleteData(i);
}

// --- Asking

template <class T>
bool AbstractSaveManager<T>::FileExists(int fileIndex) {
    std::string key = GetSaveKeyName(fileIndex);
    return !key.empty() && SavingWrapper::FileExists(key);
}

template <class T>
bool AbstractSaveManager<T>::FileExists_All() {
    for (int i = 0; i < GetFileSlotsCount(); ++i)
        if (!FileExists(i)) return false;
    return true;
}

template <class T>
bool AbstractSaveManager<T>::FileExists_Any() {
    for (int i = 0; i < GetFileSlotsCount(); ++i)
        if (FileExists(i)) return true;
    return false;
}

template <class T>
int AbstractSaveManager<T>::GetFileIndexOfMostRecentSave() {
    int best = -1;
    std::optional<engine::Date> bestDate;
    for (int i = 0; i < GetFileSlotsCount(); ++i) {
        if (!FileExists(i)) continue;
        std::optional<engine::Date> date = GetDataObject(i)->GetDateTime();
        if (!date || date < bestDate) continue;  // of equal ones the last
        best = i;
        bestDate = date;
    }
    return best;
}

template class AbstractSaveManager<SavegameDataManager>;
template class AbstractSaveManager<UserSettingsDataManager>;

}  // namespace Plotwright
