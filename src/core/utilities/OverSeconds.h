#pragma once

#include <algorithm>

#include "engine/kernel/Routine.h"
#include "engine/kernel/Time.h"

namespace Plotwright {

// Calls `change` once a frame with the share of so many seconds of game time that has passed; the
// last call gets 1. Wait for it where it stands: a lambda's references have to outlast it.
template <class Change>
engine::Routine OverSeconds(float seconds, Change change) {
    for (float share = 0; share < 1;) {
        share = seconds > 0 ? std::min(share + engine::Time::Delta() / seconds, 1.0f) : 1;
        change(share);
        co_await engine::NextFrame();
    }
}

}  // namespace Plotwright
