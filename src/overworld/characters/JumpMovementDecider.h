#pragma once

#include <vector>

#include "overworld/characters/JumpMovement.h"

namespace Plotwright {

// Picks the way in which somebody jumps.
class JumpMovementDecider : public engine::Asset {
    ENGINE_CLASS(JumpMovementDecider, engine::Asset)

public:
    std::vector<engine::Ref<JumpMovement>> jumpMovementOptions;  // the first that can be used
    engine::Ref<JumpMovement> defaultJumpMovement;               // when none of them can

    JumpMovement* GetJumpMovement(const JumpData& jump) const;
};

}  // namespace Plotwright
