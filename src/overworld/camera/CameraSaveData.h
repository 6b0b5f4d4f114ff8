#pragma once

#include "database/events/MovementKinds.h"
#include "database/records/RPGDir.h"
#include "engine/data/Describe.h"
#include "engine/math/Vector.h"

namespace Plotwright {

// Moves the camera away from the player.
struct ScrollInstruction {
    ENGINE_RECORD(ScrollInstruction)

    RPGDir4 direction = RPGDir4::Undefined;
    int distance = 0;  // cells
    MoveSpeed moveSpeed = MoveSpeed::Undefined;

    engine::Vector2 GetOffset() const;
};

// Where the camera looks, as the savegame remembers it.
struct CameraSaveData {
    ENGINE_RECORD(CameraSaveData)

    engine::Vector2 scrollOffset;  // from the player, in cells
    bool isScrolling = false;
    engine::Vector2 targetScrollOffset;
    ScrollInstruction scrollInstruction;
};

}  // namespace Plotwright
