/*
 * Starts the cutscene of an event's page and decides which pages a per-frame check concerns.
 * TriggerCutscene() asks the page's parser to begin; a page that isn't parallel and is refused
 * waits for the busy main parser through RetryAfter().
 */
#include "database/events/RPGCutsceneTrigger.h"

#include "cutscene/parsing/CutsceneParsingManager.h"
#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(RPGCutsceneTrigger, debugImpassableIfInvincible)

const CutsceneTriggerType RPGCutsceneTriggerType::ActionButton =
    CutsceneTriggerType::Define(100, "ActionButton");
const CutsceneTriggerType RPGCutsceneTriggerType::PlayerTouch =
    CutsceneTriggerType::Define(101, "PlayerTouch");
const CutsceneTriggerType RPGCutsceneTriggerType::EventTouch =
    CutsceneTriggerType::Define(102, "EventTouch");

void RPGCutsceneTrigger::TriggerCutscene() {
    if (!IsActiveAndEnabled() || !cutsceneParser) return;
    // A parallel page gives up when it is refused. Another page goes on to wait, but if there is
    // no main parser either, the start is dropped.
    if (cutsceneParser->BeginParsing(cutsceneParams, !runAsParallel) || runAsParallel) return;
    if (CutsceneParser* busy = CutsceneParsingManager::Instance()->mainParser) RetryAfter(*busy);
}

void RPGCutsceneTrigger::RetryAfter(CutsceneParser& busyParser) {
    busyParser.parsingFinished.Subscribe(
        this, [this, busy = engine::Ref(&busyParser), page = cutsceneParams.page](bool wasMain) {
            // Unsubscribing comes first, so that the retry is spent whatever the check below says.
            // The page was captured when the wait began, because cutsceneParams can change
            // meanwhile.
            if (busy) busy->parsingFinished.Unsubscribe(this);
            if (cutsceneParser && wasMain && cutsceneParams.page == page)
                cutsceneParser->BeginParsing(cutsceneParams, !runAsParallel);
        });
}

void RPGCutsceneTrigger::RunStart() {
    if (triggerType == CutsceneTriggerType::OnStart) TriggerCutscene();
}

bool RPGCutsceneTrigger::RunUpdate() {
    return IsActiveAndEnabled() && CutsceneTrigger::RunUpdate();
}

void RPGCutsceneTrigger::RunUpdateByCategory(RPGTriggerCategory category) {
    auto belongs = [&] {
        switch (category) {
            case RPGTriggerCategory::ActionButton:
                return triggerType == RPGCutsceneTriggerType::ActionButton;
            case RPGTriggerCategory::PlayerTouch:
                return triggerType == RPGCutsceneTriggerType::PlayerTouch;
            case RPGTriggerCategory::EventTouch:
                return triggerType == RPGCutsceneTriggerType::EventTouch;
            case RPGTriggerCategory::Autorun:
                // Autorun and parallel pages share the OnUpdate type; runAsParallel alone tells
                // them apart.
                return isAutorun();
            case RPGTriggerCategory::ParallelProcess:
                return isParallelProcess();
        }
        return true;
    };
    if (belongs()) RunUpdate();
}

}  // namespace Plotwright
