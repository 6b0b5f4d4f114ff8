/*
 * Queues records to be written and writes them from a routine that shows the saving icon
 * meanwhile. EnqueueSaveAction starts the routine if none is running; the routine waits until
 * saving isn't locked, fades the icon in, writes the queue, and repeats while more has come in.
 * The queue holds at most one action for each save name, the latest. On quitting, the rest is
 * written directly.
 */
#include "core/saving/SaveActionController.h"

#include <algorithm>

#include "core/saving/SaveableDataBase.h"
#include "core/saving/SavingIconDisplay.h"
#include "core/saving/SavingWrapper.h"
#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(SaveActionController)

bool SaveActionController::IsWaiting(const std::string& saveName) const {
    return std::ranges::count(m_saveActionQueue, saveName, &SavingAction::saveName);
}

// The dropped action's OnSaveAction isn't raised.
void SaveActionController::DropSaveAction(const std::string& saveName) {
    std::erase_if(m_saveActionQueue,
                  [&](const SavingAction& action) { return action.saveName == saveName; });
}

// Gives the waiting action a record of its own, so later changes to the one it was queued with
// don't reach the file.
void SaveActionController::CopyRecord(const std::string& saveName) {
    for (SavingAction& action : m_saveActionQueue)
        if (action.saveName == saveName) action.obj = action.obj->Clone();
}

bool SaveActionController::EnqueueSaveAction(SavingAction savingAction, bool allowReplaceInQueue) {
    if (!allowReplaceInQueue && IsWaiting(savingAction.saveName)) return false;
    DropSaveAction(savingAction.saveName);
    m_saveActionQueue.push_back(std::move(savingAction));
    // A routine that is still running looks at the queue again before it ends, so a second one is
    // never started beside it.
    if (!savingProcessRoutine || savingProcessRoutine.IsOver()) {
        savingProcessRoutine = SavingProcess();
        StartRoutine(savingProcessRoutine);
    }
    return true;
}

engine::Routine SaveActionController::SavingProcess() {
    for (;;) {
        while (lockSaving) co_await engine::NextFrame();
        // The icon can go with its scene during any of the waits below, which is why it is tested
        // again after them.
        engine::Ref<SavingIconDisplay> icon = SavingIconDisplay::Instance();
        if (!icon)
            engine::LogError(
                "No instance of saving icon. Cannot time saving process to the animation");
        bool showsIcon = icon && icon->useSaveIcon;
        if (showsIcon) {
            m_inSavingProcess = true;
            SavingRoutineStart.Raise();
            icon->SetHasFailed(false);
            // The fade takes time in which saving may be locked again, so the lock is waited for a
            // second time before anything is written.
            co_await icon->StartRoutine(icon->FadeIn());
            while (lockSaving) co_await engine::NextFrame();
        }
        bool hasFailed = !ExecuteSaveActionQueue();
        if (icon && hasFailed) {
            icon->SetHasFailed(true);
            // A failure is shown even when the icon is switched off for ordinary saves.
            if (!showsIcon) co_await icon->StartRoutine(icon->FadeIn());
        }
        if (icon && (showsIcon || hasFailed)) {
            co_await engine::WaitRealSeconds(hasFailed ? icon->failureHoldTime : icon->holdTime);
            if (icon) co_await icon->StartRoutine(icon->FadeOut());
        }
        m_inSavingProcess = false;
        SavingRoutineEnd.Raise();
        // Actions queued during the writing, the hold, the fade or by listeners of
        // SavingRoutineEnd get another round.
        if (m_saveActionQueue.empty()) co_return;
        // Whoever saves again whenever something was saved mustn't hold up the frame.
        if (!showsIcon) co_await engine::NextFrame();
    }
}

bool SaveActionController::ExecuteSaveActionQueue() {
    engine::Log("ExecuteSaveActionQueue");
    // Whoever hears that a record was written may want it written again. That waits for the next
    // time, or this one might never end.
    bool allWentWell = true;
    std::vector<std::string> written;
    auto isNew = [&written](const SavingAction& action) {
        return !std::ranges::count(written, action.saveName);
    };
    for (;;) {
        // If A and B wait and a listener queues A again once it is written, B is written next and
        // the second A stays in the queue.
        auto next = std::ranges::find_if(m_saveActionQueue, isNew);
        if (next == m_saveActionQueue.end()) return allWentWell;
        SavingAction action = std::move(*next);
        // The action is moved out and erased before its event is raised, because listeners may
        // change the queue and make the iterator invalid.
        m_saveActionQueue.erase(next);
        // A failed write is noted too, and isn't queued again by itself.
        written.push_back(action.saveName);
        bool success = SavingWrapper::SaveObject(*action.obj, action.saveName);
        allWentWell &= success;
        action.OnSaveAction.Raise(success, action.fileIndex);
    }
}

// Writes at once, without the icon and without regard to lockSaving, as the routine would need
// further frames.
void SaveActionController::QuitStep() {
    if (!m_saveActionQueue.empty()) ExecuteSaveActionQueue();
}

}  // namespace Plotwright
