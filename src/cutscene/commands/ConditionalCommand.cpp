#include "cutscene/commands/ConditionalCommand.h"

#include "cutscene/parsing/CutsceneContext.h"
#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(ConditionalCommand, conditionalData, falseCommand)

Command::Properties ConditionalCommand::PropertyDefinition() const {
    const size_t count = conditionalData.elements.size();
    return {"Conditional", std::to_string(count) + (count == 1 ? " Condition" : " Conditions"),
            CommandColorPresets::controlFlowColor};
}

void ConditionalCommand::OnCommandStart(CutsceneContext& context) {
    context.nextCommand = conditionalData.Evaluate() ? nextCommand : falseCommand;
}

}  // namespace Plotwright
