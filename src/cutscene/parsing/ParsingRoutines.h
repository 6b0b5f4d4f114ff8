#pragma once

#include <memory>

#include "engine/kernel/Routine.h"

namespace Plotwright {

class Command;
class CutsceneContext;

// What a parser does while it runs.
struct ParsingRoutines {
    // Runs the graph that the context asks for, from its entry to where a link leads nowhere.
    static engine::Routine ParseGraph(std::shared_ptr<CutsceneContext> run);

    // Calls a command's step. What it throws is logged and ends this step alone.
    static void Call(void (Command::*step)(CutsceneContext&), Command& command,
                     CutsceneContext& context);
};

}  // namespace Plotwright
