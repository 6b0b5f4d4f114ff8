/*
 * Checks and computes the number by which derived commands change something. The number comes from
 * setValue or from a variable, and operationIsAdd alone gives it its sign.
 */
#include "commands/ChangeDataCommand.h"

#include <cstdlib>

#include "cutscene/parsing/CutsceneContext.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/math/Truncate.h"

namespace Plotwright {

COMMAND_FIELDS(ChangeDataCommand, dataColor, operationIsAdd, operandIsConstant, setValue,
               operandVariableReference)

void ChangeDataCommand::OnValidateData(const CutsceneScheme&, int) {
    if (setValue != 0 && !operandIsConstant)
        AddEditorError("setValue counts only together with \"operandIsConstant\": true");
    else if (NeedsOperand() && !operandIsConstant && operandVariableReference.IsNone())
        AddEditorError(
            "it lacks by how much: setValue with \"operandIsConstant\": true, or "
            "operandVariableReference");
}

int ChangeDataCommand::GetNumberFromOperation(const CutsceneContext& context,
                                              const std::string& errorInfo) const {
    int operand = setValue;
    if (!operandIsConstant) {
        const GameVariable* variable = operandVariableReference.gameVariable(context);
        if (!variable) {
            engine::LogError(
                "GetNumberFromOperation; operandVariableReference.gameVariable is null; "
                "errorInfo:\n" +
                errorInfo);
            // Added to something, 0 leaves it as it is, so derived commands can go on without a
            // test.
            return 0;
        }
        operand = engine::Truncate(variable->numValue());
    }
    // The sign is kept if it already fits the direction and turned otherwise. With operationIsAdd
    // both 5 and -5 give 5; without it both give -5.
    return operationIsAdd == (operand >= 0) ? operand : -operand;
}

}  // namespace Plotwright
