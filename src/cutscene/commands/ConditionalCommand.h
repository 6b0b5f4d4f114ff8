#pragma once

#include "cutscene/commands/Command.h"
#include "cutscene/variables/ConditionalData.h"

namespace Plotwright {

// Leads to one command or to another, also while the run is being skipped.
class ConditionalCommand : public Command {
    ENGINE_CLASS(ConditionalCommand, Command)

public:
    ConditionalData conditionalData;
    engine::Ref<Command> falseCommand;  // where the run goes on when the conditions fail

    void PropertyDefinition(Properties& properties) const override;
    void OnCommandStart(CutsceneContext& context) override;
    void RunCommandWithSkip(CutsceneContext& context) override { OnCommandStart(context); }
    void OnValidateData(const CutsceneScheme& scheme, int commandIndex) override;
};

}  // namespace Plotwright
