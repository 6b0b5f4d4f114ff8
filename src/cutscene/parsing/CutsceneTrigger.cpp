/*
 * Turns the engine's steps into starts of a command graph. Unless useExternalExecution is set,
 * each step calls its Run method, which compares triggerType with its own moment and goes on to
 * Start. Start gives the params to the parser, as a main or a parallel run. WakeStep fills in the
 * parser and the graph, so it has to come before the first start.
 */
#include "cutscene/parsing/CutsceneTrigger.h"

#include <algorithm>

#include "core/settings/GlobalSettings.h"
#include "cutscene/commands/CutsceneGraph.h"
#include "cutscene/commands/EntryCommand.h"
#include "cutscene/parsing/CutsceneParsingManager.h"
#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"

namespace Plotwright {

using Type = CutsceneTriggerType;

ENGINE_FIELDS(CutsceneTrigger, useExternalExecution, cutsceneParser, cutsceneParams, runAsParallel,
              triggerType)

void CutsceneTrigger::WakeStep() {
    hasSteps = !useExternalExecution;
    // A parser that was set beforehand stays. Otherwise the one on the same object is taken, and
    // only if there is none is one added.
    if (!cutsceneParser) cutsceneParser = Owner()->GetComponent<CutsceneParser>();
    if (!cutsceneParser) cutsceneParser = Owner()->AddComponent<CutsceneParser>();
    if (!cutsceneParams.cutsceneGraph)
        cutsceneParams.cutsceneGraph = Owner()->GetComponent<CutsceneGraph>();
    cutsceneParams.cutsceneTrigger = this;
}

void CutsceneTrigger::EnableStep() {
    // A trigger of the type OnEnable doesn't fire when it comes into being, only later.
    if (std::exchange(m_wasEnabled, true) && !useExternalExecution) RunOnEnable();
}

void CutsceneTrigger::FirstFrameStep() {
    if (!useExternalExecution) RunStart();
}

void CutsceneTrigger::FrameStep() {
    if (!useExternalExecution) RunUpdate();
}

void CutsceneTrigger::LateStep() {
    if (!useExternalExecution) RunLateUpdate();
}

void CutsceneTrigger::FixedStep() {
    if (!useExternalExecution) RunFixedUpdate();
}

void CutsceneTrigger::Start(const CutsceneParams& params) {
    // The result of BeginParsing is dropped: a refused start is not kept for later, but an update
    // trigger tries again at its next step.
    if (cutsceneParser) cutsceneParser->BeginParsing(params, !runAsParallel);
}

void CutsceneTrigger::TriggerCutscene() { Start(cutsceneParams); }

void CutsceneTrigger::TriggerCutsceneAtExplicitCommand(int explicitStartCommandIndex,
                                                       const std::vector<int>& inCalls) {
    // Works on a copy, so the explicit start holds for this run only and a later TriggerCutscene
    // begins at an entry as before.
    CutsceneParams params = cutsceneParams;
    params.useExplicitStartCommand = true;
    params.explicitStartCommandIndex = explicitStartCommandIndex;
    params.explicitStartInCalls = inCalls;
    Start(params);
}

void CutsceneTrigger::RunOnEnable() {
    if (triggerType == Type::OnEnable) Start(cutsceneParams);
}

void CutsceneTrigger::RunStart() {
    if (triggerType == Type::OnStart) Start(cutsceneParams);
}

bool CutsceneTrigger::RunUpdate() {
    bool mayStartInCutscene = runAsParallel && cutsceneParams.allowParallelParsingDuringMainParsing;
    // This comes before the type is looked at, so during a cutscene the answer is false for
    // triggers of other types too. Only a parallel trigger that may run beside the main one gets
    // past it.
    if (CutsceneParsingManager::Instance()->inCutscene() && !mayStartInCutscene) return false;
    return RunAtUpdate(Type::OnUpdate);
}

bool CutsceneTrigger::RunLateUpdate() { return RunAtUpdate(Type::OnLateUpdate); }
bool CutsceneTrigger::RunFixedUpdate() { return RunAtUpdate(Type::OnFixedUpdate); }

bool CutsceneTrigger::RunAtUpdate(const Type& moment) {
    if (triggerType != moment) return true;
    if (GlobalSettings::Instance()->gameSettings().disableUpdateCutsceneTriggers) return true;
    // The false below means that a start was tried, not that a run began, for the parser may be
    // busy.
    Start(cutsceneParams);
    return false;
}

bool CutsceneTrigger::CurrentModeIsUpdateType() const {
    return triggerType == Type::OnUpdate || triggerType == Type::OnLateUpdate ||
           triggerType == Type::OnFixedUpdate;
}

// Looks at the command right after the page's first entry in the graph's list. For page 2, a list
// of entry (1), command (1), entry (2), command (2) gives true; if the list ended after the third,
// or the fourth were on page 3, it would give false.
bool CutsceneTrigger::HasCommandsToExecute() const {
    const CutsceneGraph* graph = cutsceneParams.cutsceneGraph;
    if (!graph || !graph->cutsceneScheme) return false;
    const std::vector<Command*>& commands = graph->cutsceneScheme->Commands();
    auto isEntry = [](const Command* command) {
        return command->GetClass().IsA(EntryCommand::ClassInfo());
    };
    auto entry = std::ranges::find_if(commands, [&](const Command* command) {
        return isEntry(command) && command->page == cutsceneParams.page;
    });
    // The entry is compared with the end before it is advanced, because an end iterator must not
    // be incremented.
    if (entry == commands.end() || ++entry == commands.end()) return false;
    return !isEntry(*entry) && (*entry)->page == cutsceneParams.page;
}

}  // namespace Plotwright
