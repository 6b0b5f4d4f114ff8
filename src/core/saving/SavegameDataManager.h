#pragma once

#include <vector>

#include "core/managers/GameManagementBehaviour.h"
#include "core/saving/AbstractSaveManager.h"
#include "core/saving/SaveGameDataAsset.h"
#include "core/saving/SavegameData.h"

namespace Plotwright {

// Owns the record of the game that is being played, and one for each save slot. The game derives
// the manager that holds them.
class SavegameDataManager
    : public GameManagementBehaviour<SavegameDataManager, AbstractSaveManager> {
    ENGINE_CLASS(SavegameDataManager, engine::Component)

public:
    // Where a game can be saved.
    class SavegameSlot {
        ENGINE_RECORD(SavegameSlot)

        virtual ~SavegameSlot() = default;
        virtual SavegameData& savegameData() = 0;
        virtual void SetSavegameData(const SavegameData& data) = 0;

        std::string saveKeyName;
    };

    // --- The game being played
    engine::Event<> NewGamePrepared;   // begin afresh: the current record is a new one
    engine::Event<> LoadGamePrepared;  // pull your state from the current record
    SavegameData& curSavegameData() { return GetDerivedData(); }

    void PrepareNewGame();
    // A slot or asset that isn't there leaves the current record as it is.
    void PrepareLoadedGame(int slotIndex);
    void PrepareLoadedGameFromAsset(const SaveGameDataAsset* saveAsset);
    // A new asset that holds a copy of the current record.
    template <std::derived_from<SaveGameDataAsset> T>
    T* InstantiateAssetFromCurSavegameData() {
        T* asset = new T;
        asset->SetData(curSavegameData());
        return asset;
    }

    // The slot that holds the game being played: where it was loaded from or last saved to, until
    // something else is put there. -1: none does.
    int curFileIndex() const { return m_curFileIndex; }

    // --- Slots
    std::vector<SavegameSlot*> savegameSlots() { return GetDerivedSavegameSlotArray(); }
    bool ValidFileIndex(int fileIndex);
    int GetFileSlotsCount() override;
    std::string GetSaveKeyName(int fileIndex) override;
    SavegameData* GetDataObject(int fileIndex) override;
    void SetDataObject(const SaveableDataBase& obj, int fileIndex) override;
    void ResetDataObject(int fileIndex) override;

    // Afterwards the slot holds a copy of the current record.
    void PrepareSave(int fileIndex) override;
    // A damaged record leaves an empty slot.
    bool LoadInData(int fileIndex) override;
    // Reads the slot anew if another copy of the game has changed it, and says whether that was so.
    bool ReloadIfChanged(int fileIndex);
    // Writes at once, and says whether it did. An empty source deletes the destination if both
    // flags allow it.
    bool Copy(int sourceFileIndex, int destinationFileIndex, bool allowOverwrite, bool allowDelete);

protected:
    void WakeStep() override;

    virtual SavegameData& GetDerivedData() = 0;
    virtual void SetDerivedData(const SavegameData& data) = 0;
    virtual std::vector<SavegameSlot*> GetDerivedSavegameSlotArray() = 0;

private:
    SavegameSlot* GetSlot(int fileIndex);  // null for an invalid index
    void ReadAnew(int fileIndex);
    void OnDataSaved(bool success, int fileIndex);

    int m_curFileIndex = -1;
    int m_fileIndexBefore = -1;  // where the game stays if it can't be saved there
};

}  // namespace Plotwright
