#pragma once

#include "cutscene/variables/GameVariableReference.h"
#include "engine/kernel/Component.h"

namespace Plotwright {

// Shows a game variable's value in the label beside it.
class SetTextFromGameVariable : public engine::Component {
    ENGINE_CLASS(SetTextFromGameVariable, engine::Component)

public:
    GameVariableReference gameVarReference;

    void RefreshText();

protected:
    void FirstFrameStep() override { RefreshText(); }
};

}  // namespace Plotwright
