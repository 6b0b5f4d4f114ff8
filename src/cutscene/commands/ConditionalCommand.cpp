/*
 * Branches a run: on start the command evaluates its conditions against the context and leaves the
 * chosen link in context.nextCommand.
 */
#include "cutscene/commands/ConditionalCommand.h"

#include "cutscene/parsing/CutsceneContext.h"
#include "engine/data/Fields.h"

namespace Plotwright {

COMMAND_FIELDS(ConditionalCommand, controlFlowColor, conditionalData, falseCommand)

void ConditionalCommand::PropertyDefinition(Properties& properties) const {
    const size_t count = conditionalData.elements.size();
    properties.infoString = std::to_string(count) + (count == 1 ? " Condition" : " Conditions");
}

void ConditionalCommand::OnCommandStart(CutsceneContext& context) {
    // Whichever link is chosen is stored as it is, even when it is null.
    context.nextCommand = conditionalData.Evaluate(context) ? nextCommand : falseCommand;
}

void ConditionalCommand::OnValidateData(const CutsceneScheme&, int) {
    // Only a warning, since such a command still runs.
    if (conditionalData.elements.empty())
        AddEditorWarning("without conditionalData it always goes on with nextCommand");
}

}  // namespace Plotwright
