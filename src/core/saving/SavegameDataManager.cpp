/*
 * Moves game records between the current game and the save slots. Starting or loading replaces the
 * current record and then raises an event, so that listeners read the new state; saving stamps the
 * current record, raises PrepareCurSaveData and copies the result into a slot. OnDataSaved later
 * hears how the writing went and rereads the slot if it failed. Two indexes follow which slot
 * holds the current game and where it falls back to.
 */
#include "core/saving/SavegameDataManager.h"

#include "core/saving/SaveActionController.h"
#include "core/saving/SavingWrapper.h"
#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(SavegameDataManager)
ENGINE_FIELDS(SavegameDataManager::SavegameSlot, saveKeyName)

void SavegameDataManager::WakeStep() {
    DataSaved.Subscribe(this, &SavegameDataManager::OnDataSaved);
    LoadInData_All();
}

void SavegameDataManager::PrepareNewGame() {
    m_curFileIndex = -1;
    SetDerivedData(static_cast<const SavegameData&>(*NewSaveData()));
    // Called on the current record after its replacement, so what it sets up belongs to the game
    // being played.
    curSavegameData().OnDataInitialized();
    NewGamePrepared.Raise();
}

void SavegameDataManager::PrepareLoadedGame(int slotIndex) {
    if (const SavegameData* data = GetDataObject(slotIndex)) {
        SetDerivedData(*data);
        m_curFileIndex = slotIndex;
    }
    // Raised for an invalid index too; listeners then read the unchanged record.
    LoadGamePrepared.Raise();
}

void SavegameDataManager::PrepareLoadedGameFromAsset(const SaveGameDataAsset* saveAsset) {
    if (!saveAsset) return;
    m_curFileIndex = -1;
    SetDerivedData(saveAsset->data());
    LoadGamePrepared.Raise();
}

bool SavegameDataManager::ValidFileIndex(int fileIndex) {
    // With three slots, 0 to 2 pass, while -1, the mark for no slot, doesn't.
    return fileIndex >= 0 && fileIndex < GetFileSlotsCount();
}

int SavegameDataManager::GetFileSlotsCount() { return static_cast<int>(savegameSlots().size()); }

SavegameDataManager::SavegameSlot* SavegameDataManager::GetSlot(int fileIndex) {
    return ValidFileIndex(fileIndex) ? savegameSlots()[static_cast<size_t>(fileIndex)] : nullptr;
}

std::string SavegameDataManager::GetSaveKeyName(int fileIndex) {
    SavegameSlot* slot = GetSlot(fileIndex);
    return slot ? slot->saveKeyName : "";
}

SavegameData* SavegameDataManager::GetDataObject(int fileIndex) {
    SavegameSlot* slot = GetSlot(fileIndex);
    return slot ? &slot->savegameData() : nullptr;
}

void SavegameDataManager::SetDataObject(const SaveableDataBase& obj, int fileIndex) {
    // The slot's old content goes, so neither index may still name it as the home of the current
    // game.
    for (int* place : {&m_curFileIndex, &m_fileIndexBefore})
        if (*place == fileIndex) *place = -1;
    if (SavegameSlot* slot = GetSlot(fileIndex))
        slot->SetSavegameData(static_cast<const SavegameData&>(obj));
}

void SavegameDataManager::ResetDataObject(int fileIndex) {
    if (!ValidFileIndex(fileIndex)) return;
    SetDataObject(*NewSaveData(), fileIndex);
    GetDataObject(fileIndex)->OnDataInitialized();
}

void SavegameDataManager::PrepareSave(int fileIndex) {
    if (!ValidFileIndex(fileIndex)) return;
    Stamp(curSavegameData());
    PrepareCurSaveData.Raise();
    // Taken first, because SetDataObject clears both indexes where they name this slot. Saving a
    // game from slot 0 to slot 2 ends with 2 as current and 0 as fallback.
    const int before = m_curFileIndex;
    SetDataObject(curSavegameData(), fileIndex);
    m_curFileIndex = fileIndex;
    m_fileIndexBefore = before;
}

// What couldn't be written isn't there. The slot holds what it held before, or what another copy of
// the game has saved.
void SavegameDataManager::OnDataSaved(bool success, int fileIndex) {
    if (success || ReloadIfChanged(fileIndex)) return;
    // Both values are read before ReadAnew, which can clear them. If that save to slot 2 fails,
    // the game belongs to slot 0 again.
    const bool isOfCurGame = fileIndex == m_curFileIndex;
    const int before = m_fileIndexBefore;
    ReadAnew(fileIndex);
    if (isOfCurGame) m_curFileIndex = before;
}

bool SavegameDataManager::LoadInData(int fileIndex) {
    // Reading sets only the fields that the text has, so without this reset others would keep
    // values from the slot's previous game.
    if (IsEnabled() && FileExists(fileIndex)) ResetDataObject(fileIndex);
    return AbstractSaveManager::LoadInData(fileIndex);
}

void SavegameDataManager::ReadAnew(int fileIndex) {
    // With nothing stored, LoadInData doesn't reset the slot, so it is done here, as after a
    // failed read.
    if (!FileExists(fileIndex) || !LoadInData(fileIndex)) ResetDataObject(fileIndex);
}

bool SavegameDataManager::ReloadIfChanged(int fileIndex) {
    std::string key = GetSaveKeyName(fileIndex);
    SaveActionController* controller = SaveActionController::Instance();
    // A queued record has yet to be written, and rereading would replace it in the slot. Without a
    // controller nothing counts as waiting.
    bool isWaiting = controller && controller->IsWaiting(key);
    if (isWaiting || !SavingWrapper::HasChanged(key)) return false;
    ReadAnew(fileIndex);
    return true;
}

bool SavegameDataManager::Copy(int sourceFileIndex, int destinationFileIndex, bool allowOverwrite,
                               bool allowDelete) {
    auto refuse = [](const std::string& reason) {
        engine::LogError("SavegameDataManager.Copy: " + reason);
        return false;
    };
    std::string source = std::to_string(sourceFileIndex),
                destination = std::to_string(destinationFileIndex),
                outOfRange = ") out of range. slotsCount: " + std::to_string(GetFileSlotsCount());
    if (!ValidFileIndex(sourceFileIndex)) return refuse("sourceFileIndex (" + source + outOfRange);
    if (!ValidFileIndex(destinationFileIndex))
        return refuse("destinationFileIndex (" + destination + outOfRange);
    if (sourceFileIndex == destinationFileIndex)
        return refuse("sourceFileIndex and destinationFileIndex cannot be the same value (" +
                      source + ")");

    // A locked file still counts as existing though its game couldn't be read, so this comes
    // before the checks for existence.
    if (SavingWrapper::IsLocked(GetSaveKeyName(sourceFileIndex)) ||
        SavingWrapper::IsLocked(GetSaveKeyName(destinationFileIndex)))
        return refuse("one of the games can't be read");

    bool isTaken = FileExists(destinationFileIndex);
    if (isTaken && !allowOverwrite) return false;
    if (!FileExists(sourceFileIndex)) {
        if (isTaken && allowDelete) DeleteData(destinationFileIndex);
        // True only if there was something to delete and both flags allowed it; two empty slots
        // give false.
        return isTaken && allowDelete;
    }
    const SavegameData& game = *GetDataObject(sourceFileIndex);
    // Written before the slot changes, so a failed write leaves the slot and the indexes as they
    // were.
    if (!SavingWrapper::SaveObject(game, GetSaveKeyName(destinationFileIndex))) return false;
    SetDataObject(game, destinationFileIndex);
    return true;
}

}  // namespace Plotwright
