#pragma once

#include "core/managers/GameManagementBehaviour.h"
#include "core/saving/SaveableDataBase.h"
#include "engine/kernel/Event.h"

namespace Plotwright {

// The base of the managers that own the records of one kind: the games, or the player's settings.
// Each record has a slot, and a key under which it is saved.
template <class T>
class AbstractSaveManager : public GameManagementBehaviour<T> {
public:
    // --- What happens to the records. The numbers are slots.
    engine::Event<> PrepareCurSaveData;    // a save begins: push your state into the record now
    engine::Event<bool, int> DataSaved;    // whether it went well
    engine::Event<bool, int> DataLoaded;   // whether there was a sound record
    engine::Event<bool, int> FileDeleted;  // whether there was one
    engine::Event<> DataUpdated;           // apply what the records say

    // --- Slots
    virtual int GetFileSlotsCount() = 0;
    virtual std::string GetSaveKeyName(int fileIndex) = 0;       // empty: no such slot
    virtual SaveableDataBase* GetDataObject(int fileIndex) = 0;  // none: no such slot
    virtual void ResetDataObject(int fileIndex) = 0;             // gives it a fresh record

    // --- Changes since the game began
    bool isDirty() const { return m_isDirty; }
    void SetDirty(bool runDataUpdatedAction);

    // Stamps the record that is about to be saved and has everyone push their state into it.
    virtual void PrepareSave(int fileIndex);

protected:
    virtual std::unique_ptr<SaveableDataBase> NewSaveData() const = 0;  // of the game's own class
    virtual int saveVersionNumber() const = 0;
    void Stamp(SaveableDataBase& record) const;

private:
    bool m_isDirty = false;
};

}  // namespace Plotwright
