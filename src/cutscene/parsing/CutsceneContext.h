#pragma once

#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "cutscene/parsing/CutsceneParams.h"
#include "cutscene/variables/GameVariableReference.h"

namespace Plotwright {

class Command;
class CutsceneParser;
class CutsceneScheme;

// The state of one run of a graph, through which its commands and its parser talk to each other. It
// lasts as long as a command's routine runs or a routine waits with it (ParserWaits.h); whoever
// else keeps it holds shared_from_this().
class CutsceneContext : public std::enable_shared_from_this<CutsceneContext> {
public:
    CutsceneContext(CutsceneParser* parser, CutsceneParams params);

    // --- For commands
    engine::Ref<Command> nextCommand;  // the run goes on there; a command that branches changes it
    bool commandFinished = false;
    float commandExecutionProgress = 0;  // of the current command, 0 to 1
    bool isSkipping = false;             // stays until a command clears it or the run ends
    enum class RunCommandResult { None, StopParsing };
    RunCommandResult runCommandResult = RunCommandResult::None;

    // For whatever a command evaluates: expression.EvaluateNum(context).
    operator VariableScope() const;

    // --- The run
    engine::Ref<CutsceneParser> cutsceneParser;
    CutsceneParams cutsceneParams;
    // The commands that have led here, each on a page that the one before has called. None in the
    // run that was started.
    std::vector<Command*> callers;
    int routineDepth() const { return static_cast<int>(callers.size()); }
    CutsceneGraph* cutsceneGraph() const { return cutsceneParams.cutsceneGraph; }
    engine::Ref<CutsceneScheme> cutsceneScheme;  // keeps its commands loaded
    Command* curCommand() const;
    std::function<void()> ParserFinishedAction;
    void ResetRunResultVariables();

    // The game variables that the run and the pages it calls have set, each with the frame of its
    // last change.
    using ChangedGameVariables = std::vector<std::pair<GameVariableReference, int64_t>>;
    std::shared_ptr<ChangedGameVariables> gameVariablesChanged;
    void AddGameVariableChange(const GameVariableReference& reference);
};

}  // namespace Plotwright
