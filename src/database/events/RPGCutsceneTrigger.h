#pragma once

#include "cutscene/parsing/CutsceneTrigger.h"

namespace Plotwright {

// When a page of a map event starts, besides the moments that any trigger knows.
struct RPGCutsceneTriggerType {
    static const CutsceneTriggerType ActionButton;  // the player presses the button before it
    static const CutsceneTriggerType PlayerTouch;   // the player runs into it or steps onto it
    static const CutsceneTriggerType EventTouch;    // the same, or it runs into the player
};

// Starts one page of an event. Only that of the active page is enabled.
class RPGCutsceneTrigger : public CutsceneTrigger {
    ENGINE_CLASS(RPGCutsceneTrigger, CutsceneTrigger)

public:
    enum class RPGTriggerCategory {
        ActionButton,
        PlayerTouch,
        EventTouch,
        Autorun,
        ParallelProcess
    };

    // The player can't pass the event while testing without being hurt.
    bool debugImpassableIfInvincible = false;

    bool isAutorun() const {
        return triggerType == CutsceneTriggerType::OnUpdate && !runAsParallel;
    }
    bool isParallelProcess() const {
        return triggerType == CutsceneTriggerType::OnUpdate && runAsParallel;
    }

    // A page that finds another cutscene running starts once that one ends, unless the trigger has
    // another page by then. It tries that once.
    void TriggerCutscene() override;
    void RunStart() override;
    bool RunUpdate() override;
    // The per-frame check of those that belong to the category.
    void RunUpdateByCategory(RPGTriggerCategory category);

private:
    void RetryAfter(CutsceneParser& busyParser);
};

}  // namespace Plotwright
