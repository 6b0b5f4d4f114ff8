#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/managers/SceneSingleton.h"
#include "engine/kernel/Event.h"

namespace Plotwright {

class SaveableDataBase;

// A record that is to be written.
struct SavingAction {
    std::shared_ptr<const SaveableDataBase> obj;  // written as it then is
    std::string saveName;
    int fileIndex;
    engine::Event<bool, int> OnSaveAction;  // hears whether it was written, and the fileIndex
};

// Writes what is to be saved, all at once, while the saving icon shows. There has to be one when
// something is saved.
class SaveActionController : public SceneSingleton<SaveActionController> {
    ENGINE_CLASS(SaveActionController, engine::Component)

public:
    // Of several requests for a key only the last is written, in its place in the queue. Without
    // `allowReplaceInQueue`, says false and keeps the one that waits.
    bool EnqueueSaveAction(SavingAction savingAction, bool allowReplaceInQueue);
    bool IsWaiting(const std::string& saveName) const;
    void DropSaveAction(const std::string& saveName);
    // The record that waits under this name is about to go: what it says now will be written.
    void CopyRecord(const std::string& saveName);

    bool lockSaving = false;  // requests wait until it is false
    // From the icon's appearance until it is gone.
    bool InSavingProcess() const { return m_inSavingProcess; }
    engine::Event<> SavingRoutineStart, SavingRoutineEnd;

protected:
    void QuitStep() override;

private:
    engine::Routine SavingProcess();
    bool ExecuteSaveActionQueue();  // returns whether all went well

    std::vector<SavingAction> m_saveActionQueue;
    bool m_inSavingProcess = false;
    engine::Routine savingProcessRoutine;
};

}  // namespace Plotwright
