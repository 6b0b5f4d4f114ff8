/*
 * Moves records between a manager's slots and the store. A save stamps the record, lets the
 * listeners of PrepareCurSaveData fill it and queues it with the SaveActionController, so the
 * write and DataSaved come later. A load reads at once, into a new record that reaches the slot
 * only if it is sound. One key names a slot both in the queue and in the store, which is how
 * reloading and deleting find out what still waits.
 */
#include "core/saving/AbstractSaveManager.h"

#include <cassert>

#include "core/saving/SaveActionController.h"
#include "core/saving/SavingWrapper.h"

namespace Plotwright {

// --- Saving

void AbstractSaveManager::SaveData(int fileIndex) {
    if (!IsEnabled()) return;
    assert(GetDataObject(fileIndex) && "there is no such slot");
    // This has to come before RecordToWrite below, which by default clones the record: what
    // listeners push in later wouldn't be in the clone.
    PrepareSave(fileIndex);
    SaveActionController* controller = SaveActionController::Instance();
    if (!controller) {
        engine::LogError("Nothing can be saved without a SaveActionController", this);
        return DataSaved.Raise(false, fileIndex);
    }
    // With true, a save that still waits under this key is replaced. Two quick saves of a slot
    // thus give one write, with the later state, and one DataSaved.
    controller->EnqueueSaveAction(
        {RecordToWrite(fileIndex), GetSaveKeyName(fileIndex), fileIndex, DataSaved}, true);
}

void AbstractSaveManager::PrepareSave(int fileIndex) {
    Stamp(*GetDataObject(fileIndex));
    PrepareCurSaveData.Raise();
}

void AbstractSaveManager::Stamp(SaveableDataBase& record) const {
    record.saveVersionNumber = saveVersionNumber();
    record.dateTime = engine::Date::Now().ToString();
}

void AbstractSaveManager::SetDirty(bool runDataUpdatedAction) {
    m_isDirty = true;
    if (runDataUpdatedAction) DataUpdated.Raise();
}

// --- Loading

bool AbstractSaveManager::LoadInData(int fileIndex) {
    if (!IsEnabled()) return false;
    // Reading into a fresh record leaves the one in the slot as it was when the read fails.
    std::unique_ptr<SaveableDataBase> record = NewSaveData();
    bool isSound = ReadDataFromDisk(*record, fileIndex);
    // The slot is filled before DataLoaded is raised, so listeners already find the new record
    // there.
    if (isSound) SetDataObject(*record, fileIndex);
    DataLoaded.Raise(isSound, fileIndex);
    return isSound;
}

bool AbstractSaveManager::ReadDataFromDisk(SaveableDataBase& result, int fileIndex) {
    std::string key = GetSaveKeyName(fileIndex);
    if (!key.empty()) return SavingWrapper::LoadObject(result, key);
    engine::LogError("LoadDataFromDisk failed. Invalid saveKeyName at fileIndex: " +
                     std::to_string(fileIndex));
    return false;
}

void AbstractSaveManager::LoadInData_All() {
    for (int i = 0; i < GetFileSlotsCount(); ++i) LoadInData(i);
}

void AbstractSaveManager::ReloadData_All() {
    SaveActionController* controller = SaveActionController::Instance();
    for (int i = 0; i < GetFileSlotsCount(); ++i) {
        std::string key = GetSaveKeyName(i);
        // A record that still waits is newer than what is stored, so loading would lose it. Slots
        // without a file are passed over, as LoadInData would raise DataLoaded with false for
        // them.
        if (controller && controller->IsWaiting(key))
            SavingWrapper::MakeRoom(key);
        else if (FileExists(i))
            LoadInData(i);
    }
}

// --- Deleting

bool AbstractSaveManager::DeleteData(int fileIndex) {
    std::string key = GetSaveKeyName(fileIndex);
    if (!IsEnabled() || key.empty()) return false;
    const bool isDeleted = SavingWrapper::DeleteFile(key);
    FileDeleted.Raise(isDeleted, fileIndex);
    // A file that is still there after a failed delete keeps its record and its waiting save.
    // Where there was no file, the method goes on: a slot that was only queued loses its queued
    // save and gets a fresh record, though the result is false.
    if (!isDeleted && FileExists(fileIndex)) return false;
    // What still waits to be written would bring the record back.
    if (SaveActionController* controller = SaveActionController::Instance())
        controller->DropSaveAction(key);
    ResetDataObject(fileIndex);
    return isDeleted;
}

void AbstractSaveManager::DeleteData_All() {
    for (int i = 0; i < GetFileSlotsCount(); ++i) DeleteData(i);
}

// --- Asking

bool AbstractSaveManager::FileExists(int fileIndex) {
    std::string key = GetSaveKeyName(fileIndex);
    return !key.empty() && SavingWrapper::FileExists(key);
}

bool AbstractSaveManager::FileExists_All() {
    for (int i = 0; i < GetFileSlotsCount(); ++i)
        if (!FileExists(i)) return false;
    return true;
}

bool AbstractSaveManager::FileExists_Any() {
    for (int i = 0; i < GetFileSlotsCount(); ++i)
        if (FileExists(i)) return true;
    return false;
}

int AbstractSaveManager::GetFileIndexOfMostRecentSave() {
    int best = -1;
    std::optional<engine::Date> bestDate;
    for (int i = 0; i < GetFileSlotsCount(); ++i) {
        if (!FileExists(i)) continue;
        std::optional<engine::Date> date = GetDataObject(i)->GetDateTime();
        // An empty bestDate is less than any date, so the first dated record is taken. The dates
        // are those of the records in memory, not of the files. If slots 0, 1 and 2 hold the 5th,
        // the 7th and the 7th of a month, the result is 2.
        if (!date || date < bestDate) continue;  // of equal ones the last
        best = i;
        bestDate = date;
    }
    return best;
}

}  // namespace Plotwright
