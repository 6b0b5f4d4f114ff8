#pragma once

#include <string>

#include "cutscene/commands/Command.h"
#include "cutscene/variables/GameVariableReference.h"

namespace Plotwright {

// The base of commands that change something by a number.
class ChangeDataCommand : public Command {
    ENGINE_CLASS(ChangeDataCommand, Command)

public:
    bool operationIsAdd = false;     // otherwise it takes away
    bool operandIsConstant = false;  // by setValue, otherwise by the variable
    int setValue = 0;
    GameVariableReference operandVariableReference{{GameVariableType::Int}};

    void OnCommandStart(CutsceneContext& context) override = 0;
    void OnValidateData(const CutsceneScheme& scheme, int commandIndex) override;

protected:
    virtual bool NeedsOperand() const { return true; }
    // Below 0 if it takes away, whatever sign was authored. `errorInfo` tells in the log what it is
    // for.
    int GetNumberFromOperation(const CutsceneContext& context, const std::string& errorInfo) const;
};

}  // namespace Plotwright
