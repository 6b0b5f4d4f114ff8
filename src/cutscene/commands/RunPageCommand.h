#pragma once

#include "cutscene/commands/Command.h"
#include "cutscene/parsing/CutsceneParams.h"

namespace Plotwright {

// Runs another page, or another graph, and comes back when that has ended.
class RunPageCommand : public Command {
    ENGINE_CLASS(RunPageCommand, Command)

public:
    CutsceneParams cutsceneParams;  // without a graph: a page of the graph that is running
    std::string pageName;           // in a file, names a page of its own graph

    Properties PropertyDefinition() const override;
    engine::Routine RunCommand(CutsceneContext& context) override;
    void OnValidateData(const CutsceneScheme& scheme, int commandIndex) override;
};

}  // namespace Plotwright
