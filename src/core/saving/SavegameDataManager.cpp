#include "core/saving/SavegameDataManager.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(SavegameDataManager)
ENGINE_FIELDS(SavegameDataManager::SavegameSlot, saveKeyName)

void SavegameDataManager::PrepareNewGame() {
    SetDerivedData(static_cast<const SavegameData&>(*NewSaveData()));
    curSavegameData().OnDataInitialized();
    NewGamePrepared.Raise();
}

void SavegameDataManager::PrepareLoadedGame(int slotIndex) {
    if (const SavegameData* data = GetDataObject(slotIndex)) SetDerivedData(*data);
    LoadGamePrepared.Raise();
}

void SavegameDataManager::PrepareLoadedGameFromAsset(const SaveGameDataAsset* saveAsset) {
    if (!saveAsset) return;
    SetDerivedData(saveAsset->data());
    LoadGamePrepared.Raise();
}

bool SavegameDataManager::ValidFileIndex(int fileIndex) {
    return fileIndex >= 0 && fileIndex < GetFileSlotsCount();
}

int SavegameDataManager::GetFileSlotsCount() { return static_cast<int>(savegameSlots().size()); }

std::string SavegameDataManager::GetSaveKeyName(int fileIndex) {
    return ValidFileIndex(fileIndex) ? savegameSlots()[static_cast<size_t>(fileIndex)]->saveKeyName
                                     : "";
}

SavegameData* SavegameDataManager::GetDataObject(int fileIndex) {
    return ValidFileIndex(fileIndex)
               ? &savegameSlots()[static_cast<size_t>(fileIndex)]->savegameData()
               : nullptr;
}

void SavegameDataManager::ResetDataObject(int fileIndex) {
    if (!ValidFileIndex(fileIndex)) return;
    SavegameSlot& slot = *savegameSlots()[static_cast<size_t>(fileIndex)];
    slot.SetSavegameData(static_cast<const SavegameData&>(*NewSaveData()));
    slot.savegameData().OnDataInitialized();
}

void SavegameDataManager::PrepareSave(int fileIndex) {
    if (!ValidFileIndex(fileIndex)) return;
    Stamp(curSavegameData());
    PrepareCurSaveData.Raise();
    savegameSlots()[static_cast<size_t>(fileIndex)]->SetSavegameData(curSavegameData());
}

}  // namespace Plotwright
