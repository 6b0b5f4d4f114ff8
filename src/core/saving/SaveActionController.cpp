#include "core/saving/SaveActionController.h"

#include <algorithm>

#include "core/saving/SavingIconDisplay.h"
#include "core/saving/SavingWrapper.h"
#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(SaveActionController)

bool SaveActionController::IsWaiting(const std::string& saveName) const {
    return std::ranges::count(m_saveActionQueue, saveName, &SavingAction::saveName);
}

void SaveActionController::DropSaveAction(const std::string& saveName) {
    std::erase_if(m_saveActionQueue,
                  [&](const SavingAction& action) { return action.saveName == saveName; });
}

bool SaveActionController::EnqueueSaveAction(SavingAction savingAction, bool allowReplaceInQueue) {
    if (!allowReplaceInQueue && IsWaiting(savingAction.saveName)) return false;
    DropSaveAction(savingAction.saveName);
    m_saveActionQueue.push_back(std::move(savingAction));
    if (!savingProcessRoutine || savingProcessRoutine.IsOver()) {
        savingProcessRoutine = SavingProcess();
        StartRoutine(savingProcessRoutine);
    }
    return true;
}

engine::Routine SaveActionController::SavingProcess() {
    for (;;) {
        while (lockSaving) co_await engine::NextFrame();
        engine::Ref<SavingIconDisplay> icon = SavingIconDisplay::Instance();
        if (!icon)
            engine::LogError(
                "No instance of saving icon. Cannot time saving process to the animation");
        bool showsIcon = icon && icon->useSaveIcon;
        if (showsIcon) {
            m_inSavingProcess = true;
            SavingRoutineStart.Raise();
            co_await icon->StartRoutine(icon->FadeIn());
            while (lockSaving) co_await engine::NextFrame();
        }
        ExecuteSaveActionQueue();
        if (showsIcon && icon) {
            co_await engine::WaitRealSeconds(icon->holdTime);
            if (icon) co_await icon->StartRoutine(icon->FadeOut());
        }
        m_inSavingProcess = false;
        SavingRoutineEnd.Raise();
        if (m_saveActionQueue.empty()) co_return;
        co_await engine::NextFrame();
    }
}

void SaveActionController::ExecuteSaveActionQueue() {
    engine::Log("ExecuteSaveActionQueue");
    // Whoever hears that a record was written may want it written again. That waits for the next
    // time, or this one might never end.
    std::vector<std::string> written;
    auto isNew = [&written](const SavingAction& action) {
        return !std::ranges::count(written, action.saveName);
    };
    for (;;) {
        auto next = std::ranges::find_if(m_saveActionQueue, isNew);
        if (next == m_saveActionQueue.end()) return;
        SavingAction action = std::move(*next);
        m_saveActionQueue.erase(next);
        written.push_back(action.saveName);
        bool success = SavingWrapper::SaveObject(*action.obj, action.saveName);
        action.OnSaveAction.Raise(success, action.fileIndex);
    }
}

void SaveActionController::QuitStep() {
    if (!m_saveActionQueue.empty()) ExecuteSaveActionQueue();
}

}  // namespace Plotwright
