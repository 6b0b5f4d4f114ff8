#pragma once

#include "cutscene/variables/GameVariableReference.h"
#include "engine/kernel/Component.h"

namespace Plotwright {

// Puts its object where a game variable says, so that a cutscene can decide where it stands.
class SetPosFromGameVariable : public engine::Component {
    ENGINE_CLASS(SetPosFromGameVariable, engine::Component)

public:
    bool setOnStart = true;  // otherwise only when it is asked to
    GameVariableReference gameVarReference{{GameVariableType::Vector2, GameVariableType::Vector3}};

    void RefreshPosition();

private:
    void FirstFrameStep() override;
};

}  // namespace Plotwright
