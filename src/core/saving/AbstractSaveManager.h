#pragma once

#include "core/saving/SaveableDataBase.h"
#include "engine/kernel/Component.h"
#include "engine/kernel/Event.h"

namespace Plotwright {

// The base of the managers that own the records of one kind: the games, or the player's settings.
// Each record has a slot, and a key under which it is saved.
class AbstractSaveManager : public engine::Component {
public:
    // --- What happens to the records. The numbers are slots.
    engine::Event<> PrepareCurSaveData;    // a save begins: push your state into the record now
    engine::Event<bool, int> DataSaved;    // whether it went well
    engine::Event<bool, int> DataLoaded;   // whether there was a sound record
    engine::Event<bool, int> FileDeleted;  // whether there was one, and it is gone
    engine::Event<> DataUpdated;           // apply what the records say

    // --- Slots
    virtual int GetFileSlotsCount() = 0;
    virtual std::string GetSaveKeyName(int fileIndex) = 0;       // empty: no such slot
    virtual SaveableDataBase* GetDataObject(int fileIndex) = 0;  // null: no such slot
    virtual void SetDataObject(const SaveableDataBase& obj, int fileIndex) = 0;
    virtual void ResetDataObject(int fileIndex) = 0;  // gives it a fresh record

    // --- Saving. The record is written a little later, when the saving icon shows.
    void SaveData(int fileIndex);
    // Stamps the record that is about to be saved and has everyone push their state into it.
    virtual void PrepareSave(int fileIndex);

    // --- What is stored. A disabled manager leaves it alone.
    virtual bool LoadInData(int fileIndex);  // returns what DataLoaded tells
    void LoadInData_All();
    // After a change to the other store: what that one lacks keeps its record, and so does what is
    // still to be written there.
    void ReloadData_All();
    bool DeleteData(int fileIndex);  // returns what FileDeleted tells
    void DeleteData_All();
    bool FileExists(int fileIndex);
    bool FileExists_All();
    bool FileExists_Any();
    int GetFileIndexOfMostRecentSave();  // -1: nothing is stored

    // --- Changes since the game began
    bool isDirty() const { return m_isDirty; }
    void SetDirty(bool runDataUpdatedAction);

protected:
    // What waits to be written: a copy, which nothing changes any more.
    virtual std::shared_ptr<const SaveableDataBase> RecordToWrite(int fileIndex) {
        return GetDataObject(fileIndex)->Clone();
    }
    virtual std::unique_ptr<SaveableDataBase> NewSaveData() const = 0;  // of the game's own class
    virtual int saveVersionNumber() const = 0;
    void Stamp(SaveableDataBase& record) const;

private:
    bool ReadDataFromDisk(SaveableDataBase& result, int fileIndex);

    bool m_isDirty = false;
};

}  // namespace Plotwright
