#pragma once

#include "cutscene/commands/Command.h"
#include "cutscene/commands/PageEntryParams.h"

namespace Plotwright {

// Where a run of its page can begin.
class EntryCommand : public Command {
    ENGINE_CLASS(EntryCommand, Command)

public:
    PageEntryParams pageEntryParams;

    // What the run asks for is evaluated at this moment, and so is the entry's own value.
    bool MatchesCutsceneContext(const CutsceneContext& context) const;
    // It will do for a run of its page that finds no match.
    bool IsValidDefaultEntryCommand(const CutsceneContext& context) const;

    void PropertyDefinition(Properties& properties) const override;
    void OnValidateData(const CutsceneScheme& scheme, int commandIndex) override;
};

}  // namespace Plotwright
