/*
 * Builds a common event as a living object and drives it. Create gives the object its own parser
 * and graph, then one trigger for each page that the graph also has, held in a switcher with the
 * page's condition. RunUpdate lets the switcher choose among these triggers again and updates the
 * chosen one. An event without usable pages gets no switcher, so it runs when it is called from
 * elsewhere.
 */
#include "database/events/CommonEvent.h"

#include <algorithm>
#include <span>

#include "cutscene/commands/CutsceneGraph.h"
#include "cutscene/parsing/CutsceneParser.h"
#include "database/events/RPGCutsceneTrigger.h"
#include "database/events/RPGCutsceneTriggerSwitcher.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/SceneObject.h"

namespace Plotwright {

ENGINE_FIELDS(CommonEventData, graph, pages)
ENGINE_FIELDS(CommonEventData::Page, condition, starts)
ENGINE_FIELDS(CommonEvent, commonEventId, cutsceneGraph, cutsceneParser, triggerSwitcher)

namespace {

// The event's cutsceneGraph must be set before this, as the trigger takes it over here. A
// WhenCalled page keeps the trigger's default type; the other two start on update.
RPGCutsceneTrigger* AddTrigger(CommonEvent& event, int page, CommonEventData::Page::Starts starts) {
    using Starts = CommonEventData::Page::Starts;
    auto* trigger = event.Owner()->AddComponent<RPGCutsceneTrigger>();
    trigger->useExternalExecution = true;
    trigger->cutsceneParams.cutsceneGraph = event.cutsceneGraph;
    trigger->cutsceneParams.page = page;
    trigger->runAsParallel = starts == Starts::Parallel;
    if (starts != Starts::WhenCalled) trigger->triggerType = CutsceneTriggerType::OnUpdate;
    return trigger;
}

}  // namespace

CommonEvent* CommonEvent::Create(const CommonEventData& data, engine::SceneObject* parent) {
    auto* object = engine::SceneObject::Create(data.name, parent);
    auto* event = object->AddComponent<CommonEvent>();
    event->commonEventId = data.id;
    event->cutsceneParser = object->AddComponent<CutsceneParser>();
    event->cutsceneGraph = object->AddComponent<CutsceneGraph>();
    event->cutsceneGraph->cutsceneScheme = data.graph;
    const size_t graphPages = data.graph ? data.graph->GetPageNames().size() : 0;
    if (data.pages.size() > graphPages)
        engine::LogError("The common event \"" + data.name + "\" has " +
                         std::to_string(data.pages.size()) + " pages, but its graph " +
                         std::to_string(graphPages) + ": the others never start");
    // The shorter of the two counts: three pages on a graph of two give triggers for pages 0 and
    // 1. Without a graph the count is 0 and no switcher is made.
    const std::span pages(data.pages.data(), std::min(data.pages.size(), graphPages));
    if (pages.empty()) return event;
    auto* switcher = object->AddComponent<RPGCutsceneTriggerSwitcher>();
    switcher->useExternalExecution = true;
    switcher->eventParseType = RPGCutsceneTriggerSwitcher::EventParseType::CommonEvent;
    for (const CommonEventData::Page& page : pages) {
        // Taken before the push, so the first page gets 0 and each number matches its page in the
        // graph.
        int number = static_cast<int>(switcher->conditions.size());
        switcher->conditions.push_back(
            {"", AddTrigger(*event, number, page.starts), page.condition});
    }
    event->triggerSwitcher = switcher;
    return event;
}

void CommonEvent::RunUpdate() {
    if (!triggerSwitcher) return;
    // Refreshed first, so that the trigger fetched next fits the conditions as they are now.
    triggerSwitcher->RefreshActiveTrigger(true);
    CutsceneTrigger* trigger = triggerSwitcher->GetActiveTrigger();
    if (trigger && trigger->IsEnabled()) trigger->RunUpdate();
}

void CommonEvent::ForceStop() {
    if (cutsceneParser) cutsceneParser->ForceStopParsing();
}

}  // namespace Plotwright
