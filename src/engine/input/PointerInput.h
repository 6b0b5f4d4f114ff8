#pragma once

#include "engine/math/Vector.h"

namespace engine {

// Where a finger or the mouse is now, for the interface.
struct PointerInput {
    static constexpr int mouse = -1;

    int pointer = 0;   // a finger's number, from 0, or `mouse`
    Vector2 position;  // in pixels of the window, from its lower left
    bool isDown = false;
    // The player didn't mean to let go: the window was left, or the device is gone.
    bool isCancelled = false;
    bool isThere = true;  // a finger that was lifted isn't anywhere any more, but the mouse is
    Vector2 scroll;       // by the mouse's wheel, in notches
};

}  // namespace engine
