/*
 * Keeps what a run shares with its commands: the current command, the scope for expressions, the
 * results that steer the run and the list of changed variables.
 */
#include "cutscene/parsing/CutsceneContext.h"

#include <algorithm>

#include "cutscene/commands/CutsceneGraph.h"
#include "cutscene/parsing/CutsceneParser.h"
#include "cutscene/parsing/CutsceneTrigger.h"
#include "engine/kernel/SceneObject.h"
#include "engine/kernel/Time.h"

namespace Plotwright {

CutsceneContext::CutsceneContext(CutsceneParser* parser, CutsceneParams params)
    : cutsceneParser(parser),
      cutsceneParams(std::move(params)),
      gameVariablesChanged(std::make_shared<ChangedGameVariables>()) {}

// The pointer is the parser's, not this run's: while a called page runs, the caller's context
// gives that page's command too.
Command* CutsceneContext::curCommand() const {
    return cutsceneParser ? cutsceneParser->commandPointer.Get() : nullptr;
}

CutsceneContext::operator VariableScope() const {
    return {.self = cutsceneGraph() ? cutsceneGraph()->Owner() : nullptr};
}

// The list of changed variables outlives this reset.
void CutsceneContext::ResetRunResultVariables() {
    runCommandResult = RunCommandResult::None;
    nextCommand = nullptr;
    isSkipping = false;
}

void CutsceneContext::AddGameVariableChange(const GameVariableReference& reference) {
    const GameVariableReference variable = reference.WithIds(*this);
    auto known = std::ranges::find_if(*gameVariablesChanged, [&](const auto& change) {
        return change.first.EqualDataPath(variable);
    });
    // A variable has one entry here: set in frame 100 and again in 120, it keeps that entry, now
    // with 120.
    if (known == gameVariablesChanged->end())
        gameVariablesChanged->emplace_back(variable, engine::Time::FrameCount());
    else
        known->second = engine::Time::FrameCount();
}

}  // namespace Plotwright
