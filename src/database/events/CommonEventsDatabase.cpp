/*
 * Brings every common event to life at the start and runs them in two ways. Those with pages are
 * updated each frame while no cutscene, battle, interface state or missing map scene forbids it.
 * Those called by id go through a queue to one shared parser, which takes them in the order of
 * their calls. ForceStop ends both kinds, and also happens when all map scenes are unloaded.
 */
#include "database/events/CommonEventsDatabase.h"

#include "battlers/InBattle.h"
#include "core/ui_states/UIStateController.h"
#include "cutscene/commands/CutsceneGraph.h"
#include "cutscene/parsing/CutsceneParsingManager.h"
#include "database/events/RPGCutsceneTriggerSwitcher.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "overworld/maps/MapLoadingManager.h"

namespace Plotwright {

ENGINE_FIELDS(CommonEventsCollection)
ENGINE_FIELDS(CommonEventsDatabase, commonEventsCollection, independentCutsceneTrigger)

void CommonEventsDatabase::OnAwake() {
    if (!commonEventsCollection) return;
    for (const auto& data : commonEventsCollection->commonEvents) {
        engine::Ref<CommonEvent> event = data ? CommonEvent::Create(*data, Owner()) : nullptr;
        // An empty record still takes its place, because GetCommonEvent uses the id as the index.
        // Skipping it would shift all later events by one.
        m_spawnedCommonEvents.push_back(event);
        RPGCutsceneTriggerSwitcher* pages = event ? event->triggerSwitcher.Get() : nullptr;
        if (pages && pages->ContainsAutorunTriggers())
            pages->AddGVRefsInvolvedInConditionsToSet(CachedAutorunConditionRelevantGvRefSet);
    }
}

// Common events are read with the first managers. By now all of them are there.
void CommonEventsDatabase::FirstFrameStep() {
    for (const auto& event : m_spawnedCommonEvents)
        if (event && event->cutsceneGraph->cutsceneScheme)
            event->cutsceneGraph->cutsceneScheme->CheckAgain();
}

void CommonEventsDatabase::EnableStep() {
    // DisableStep must undo this, or the event would go on calling a disabled database.
    MapLoadingManager::AllMapScenesUnloaded->Subscribe(this, &CommonEventsDatabase::ForceStop);
}
void CommonEventsDatabase::DisableStep() {
    MapLoadingManager::AllMapScenesUnloaded->Unsubscribe(this);
}

void CommonEventsDatabase::FrameStep() {
    // Comes before the checks, so called events aren't held back by them; whether one can start is
    // left to the trigger.
    RunWaiting();
    if (CutsceneParsingManager::Instance()->inCutscene() || BattleSystem::InBattle() ||
        UIStateController::Instance()->stateInterface() ||
        !MapLoadingManager::Instance()->InMapScene())
        return;
    for (const auto& event : m_spawnedCommonEvents)
        if (event) event->RunUpdate();
}

CommonEvent* CommonEventsDatabase::GetCommonEvent(int id) const {
    // A negative id becomes a huge number here, so -1 fails the size test like an id past the end.
    auto place = static_cast<size_t>(id);
    return place < m_spawnedCommonEvents.size() ? m_spawnedCommonEvents[place].Get() : nullptr;
}

void CommonEventsDatabase::RunCommonEventIndependently(int id) {
    if (!GetCommonEvent(id))
        return engine::LogError("RunCommonEventIndependently; invalid id: " + std::to_string(id),
                                this);
    // Always goes to the back: if 7 still waits and 4 is called, RunWaiting tries 7 first. The id
    // was checked above, so RunWaiting looks it up without another check.
    m_waiting.push_back(id);
    RunWaiting();
}

// There is one parser for all that are called. While it runs, or a cutscene keeps it from starting,
// the next one waits.
void CommonEventsDatabase::RunWaiting() {
    if (m_waiting.empty() || !independentCutsceneTrigger) return;
    CutsceneParser* parser = independentCutsceneTrigger->cutsceneParser;
    if (!parser || parser->isRunning()) return;
    int id = m_waiting.front();
    // Tells afterwards whether a run began. isRunning() couldn't, as it is also false for an event
    // that began and ended within TriggerCutscene.
    int lastRun = parser->runNumber();
    m_waiting.pop_front();
    independentCutsceneTrigger->cutsceneParams.cutsceneGraph = GetCommonEvent(id)->cutsceneGraph;
    independentCutsceneTrigger->TriggerCutscene();
    // Nothing began, so the id returns to the front and keeps its turn for the next frame.
    if (parser->runNumber() == lastRun) m_waiting.push_front(id);
}

void CommonEventsDatabase::ForceStop() {
    // Emptied before the parser stops, or the next frame would start the next event in line.
    m_waiting.clear();
    if (independentCutsceneTrigger && independentCutsceneTrigger->cutsceneParser)
        independentCutsceneTrigger->cutsceneParser->ForceStopParsing();
    for (const auto& event : m_spawnedCommonEvents)
        if (event) event->ForceStop();
}

int CommonEventsDatabase::GetWordCount() const {
    engine::LogWarning(
        "CommonEventsDatabase.GetWordCount() not implemented and will return a count of 0");
    return 0;
}

}  // namespace Plotwright
