/*
 * Goes through the options in their order, skipping empty ones, and returns the first that accepts
 * the jump, or else the default.
 */
#include "overworld/characters/JumpMovementDecider.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(JumpMovementDecider, jumpMovementOptions, defaultJumpMovement)

JumpMovement* JumpMovementDecider::GetJumpMovement(const JumpData& jump) const {
    for (JumpMovement* option : jumpMovementOptions)
        if (option && option->CanUseJumpMovement(jump)) return option;
    return defaultJumpMovement;
}

}  // namespace Plotwright
