#pragma once

#include <deque>
#include <vector>

#include "cutscene/parsing/CutsceneTrigger.h"
#include "cutscene/variables/GameVariableReference.h"
#include "database/events/CommonEvent.h"
#include "database/records/RecordDatabase.h"

namespace Plotwright {

class CommonEventsCollection : public engine::Asset {
    ENGINE_CLASS(CommonEventsCollection, engine::Asset)

public:
    Records<CommonEventData> commonEvents;

private:
    void ReadJson(const engine::Json& content) override { commonEvents.Read(content); }
};

// Runs the common events: by their pages, while the player is free on a map, and when called.
class CommonEventsDatabase final : public GameManagementBehaviour<CommonEventsDatabase>,
                                   public IRURUrezaDatabase {
    ENGINE_CLASS(CommonEventsDatabase, engine::Component)

public:
    engine::Ref<CommonEventsCollection> commonEventsCollection;
    engine::Ref<CutsceneTrigger> independentCutsceneTrigger;  // runs those that are called

    CommonEvent* GetCommonEvent(int id) const;  // none when there is no such event
    // From the beginning, whatever its pages say: at once, or once those called before are over.
    void RunCommonEventIndependently(int id);
    void ForceStop();  // all of them, also those that still wait

    // A change of one of these may let an autorun begin.
    std::vector<GameVariableReference> CachedAutorunConditionRelevantGvRefSet;

    int GetWordCount() const override;

private:
    void OnAwake() override;
    void FirstFrameStep() override;
    void EnableStep() override;
    void DisableStep() override;
    void FrameStep() override;
    void RunWaiting();

    std::vector<engine::Ref<CommonEvent>> m_spawnedCommonEvents;  // by id
    std::deque<int> m_waiting;                                    // called, but not begun
};

}  // namespace Plotwright
