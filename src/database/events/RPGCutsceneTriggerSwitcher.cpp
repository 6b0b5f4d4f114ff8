/*
 * Chooses the active page of an event and replaces the parser when a parallel page is left while
 * still running. Waking, frames, the end of a main cutscene and TriggerCurCutscene() all lead to
 * RefreshActiveTrigger(), which stores the index and enables that page's trigger. With
 * useExternalExecution, waking and frames leave the refresh to others. When a tile event changes
 * pages, LeaveParallelPage() stops the old parser and HandOver() gives the pages a new one.
 */
#include "database/events/RPGCutsceneTriggerSwitcher.h"

#include <algorithm>

#include "cutscene/parsing/CutsceneParser.h"
#include "database/events/RPGCutsceneTrigger.h"
#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"

namespace Plotwright {

ENGINE_FIELDS(ConditionSwitchData, name, trigger, conditionalData)
ENGINE_FIELDS(RPGCutsceneTriggerSwitcher, useExternalExecution, eventParseType, conditions)

void RPGCutsceneTriggerSwitcher::EnableStep() {
    parser = Owner()->GetComponent<CutsceneParser>();
    if (parser)
        parser->parsingFinished.Subscribe(this, &RPGCutsceneTriggerSwitcher::OnParsingFinished);
}
void RPGCutsceneTriggerSwitcher::DisableStep() {
    if (parser) parser->parsingFinished.Unsubscribe(this);
}
void RPGCutsceneTriggerSwitcher::WakeStep() {
    hasSteps = !useExternalExecution;
    if (!useExternalExecution) RefreshActiveTrigger(true);
}
void RPGCutsceneTriggerSwitcher::FrameStep() {
    if (!useExternalExecution) RefreshActiveTrigger(true);
}
// What a cutscene changed counts as soon as it ends.
void RPGCutsceneTriggerSwitcher::OnParsingFinished(bool wasMain) {
    if (wasMain) RefreshActiveTrigger(true);
}

CutsceneTrigger* RPGCutsceneTriggerSwitcher::GetActiveTrigger() const {
    // An index of -1 becomes the largest size_t, so the one comparison below also covers the case
    // that no page is on.
    auto index = static_cast<size_t>(m_activeTriggerIndex);
    return index < conditions.size() ? conditions[index].trigger.Get() : nullptr;
}

void RPGCutsceneTriggerSwitcher::RefreshActiveTrigger(bool runActiveTriggerChangedCallback) {
    if (!IsEnabled()) return;
    // Searches from the last page down, so a later page wins: if pages 0 and 2 of three are on, it
    // stops at 2. If none is on, or there are no pages, it ends at -1.
    int index = static_cast<int>(conditions.size()) - 1;
    while (index >= 0 &&
           !conditions[static_cast<size_t>(index)].conditionalData.Evaluate({.self = Owner()}))
        --index;
    int previous = std::exchange(m_activeTriggerIndex, index);
    if (index != previous && eventParseType == EventParseType::TileEvent)
        LeaveParallelPage(previous);
    // Listeners are called before the loop below, so they see the new index while the triggers are
    // still enabled as before.
    if (index != previous && runActiveTriggerChangedCallback) ActiveTriggerChanged.Raise(index);
    // Runs even if the index stayed the same, which corrects triggers that were switched
    // elsewhere. It compares with the member, so a refresh made by a listener counts.
    for (int page = 0; page < static_cast<int>(conditions.size()); ++page)
        if (CutsceneTrigger* trigger = conditions[static_cast<size_t>(page)].trigger)
            trigger->SetEnabled(page == m_activeTriggerIndex);
}

void RPGCutsceneTriggerSwitcher::TriggerCurCutscene() {
    RefreshActiveTrigger(true);
    if (CutsceneTrigger* trigger = GetActiveTrigger()) trigger->TriggerCutscene();
}

// A parallel page that is still running ends its current command, while the next page can already
// start on a parser of its own.
void RPGCutsceneTriggerSwitcher::LeaveParallelPage(int previousIndex) {
    auto index = static_cast<size_t>(previousIndex);
    auto* trigger = index < conditions.size()
                        ? dynamic_cast<RPGCutsceneTrigger*>(conditions[index].trigger.Get())
                        : nullptr;
    if (!trigger || !trigger->isParallelProcess()) return;
    CutsceneParser* old = trigger->cutsceneParser;
    if (!old || !old->isRunning()) return;
    old->StopParsingAfterCurrentCommand();
    // With no page on, nothing needs a new parser, and the old one stays in place.
    if (m_activeTriggerIndex >= 0) StartRoutine(HandOver(old));
}

engine::Routine RPGCutsceneTriggerSwitcher::HandOver(engine::Ref<CutsceneParser> oldParser) {
    if (parser) parser->parsingFinished.Unsubscribe(this);
    parser = Owner()->AddComponent<CutsceneParser>();
    parser->parsingFinished.Subscribe(this, &RPGCutsceneTriggerSwitcher::OnParsingFinished);
    // Only pages that used the old parser move to the new one. This comes before ParserReplaced,
    // so its listeners find the pages already changed.
    for (ConditionSwitchData& page : conditions)
        if (page.trigger && page.trigger->cutsceneParser == oldParser)
            page.trigger->cutsceneParser = parser;
    ParserReplaced.Raise(parser);
    while (oldParser && oldParser->isRunning()) co_await engine::NextFrame();
    // The old parser is destroyed only after its last command has ended. The Ref also ends the
    // wait if it vanishes earlier.
    engine::Destroy(oldParser);
}

bool RPGCutsceneTriggerSwitcher::ContainsAutorunTriggers() const {
    return std::ranges::any_of(conditions, [](const ConditionSwitchData& page) {
        auto* trigger = dynamic_cast<RPGCutsceneTrigger*>(page.trigger.Get());
        return trigger && trigger->isAutorun();
    });
}

void RPGCutsceneTriggerSwitcher::AddGVRefsInvolvedInConditionsToSet(
    std::vector<GameVariableReference>& references) const {
    auto add = [&](const ExpressionData& side) {
        if (side.inputType != ExpressionData::InputType::GameVariable) return;
        // References are compared by data path after WithIds() has been applied for this object. A
        // variable used in several conditions is added once, and not at all if the caller's list
        // already has it.
        const GameVariableReference reference = side.inputGVRef.WithIds({.self = Owner()});
        auto isSame = [&](const auto& known) { return known.EqualDataPath(reference); };
        if (std::ranges::none_of(references, isSame)) references.push_back(reference);
    };
    for (const ConditionSwitchData& page : conditions)
        for (const ConditionalDataElement& element : page.conditionalData.elements) {
            add(element.leftExpression);
            add(element.rightExpression);
        }
}

}  // namespace Plotwright
