#pragma once

#include "cutscene/commands/Command.h"
#include "cutscene/parsing/CutsceneParams.h"

namespace Plotwright {

// Runs another page, or another graph, and comes back when that has ended.
class RunPageCommand : public Command {
    ENGINE_CLASS(RunPageCommand, Command)

public:
    std::string pageName;           // in place of the page's number in cutsceneParams
    CutsceneParams cutsceneParams;  // without a graph: a page of the graph that is running

    engine::Routine RunCommand(CutsceneContext& context) override;
    void OnValidateData(const CutsceneScheme& scheme, int commandIndex) override;
    void ReadFrom(const engine::Json& from, engine::References& references);

    // Runs a graph within a command's own run.
    static engine::Routine RunNested(Command& caller, CutsceneContext& context,
                                     CutsceneParams params);

private:
    bool m_isOfThisGraph = false;  // the file names no other one
    std::optional<CutsceneParams> NestedParams(const CutsceneContext& outer) const;
};

}  // namespace Plotwright
