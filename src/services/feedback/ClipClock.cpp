/*
 * Moves a clip's clock by one fixed step and decides at either end whether it stops, turns round
 * or jumps back.
 */
#include "services/feedback/ClipClock.h"

#include <algorithm>

#include "engine/kernel/Time.h"

namespace Plotwright {

using engine::Time;

bool ClipClock::Advance(const ClipTiming& timing, int endCount, bool useUnscaledTime) {
    const float lifetime = timing.lifetime;
    if (lifetime <= 0) return true;
    time += StepSeconds(useUnscaledTime) * timing.speedMultiplier * (reverse ? -1.0f : 1.0f);
    if (reverse ? time > 0 : time < lifetime) return false;
    if (!timing.loop && ++repeatCount >= endCount) return true;
    if (timing.pingPong) {
        // Carries the overshoot over: with a lifetime of 1, 1.1 becomes 0.9 running backwards, and
        // -0.1 becomes 0.1 running forwards.
        time = reverse ? -time : 2 * lifetime - time;
        reverse = !reverse;
    } else {
        time = std::clamp(timing.loopTime, 0.0f, lifetime);
    }
    return false;
}

// Fixed steps follow the game's time, so at double speed there are two in this time.
float ClipClock::StepSeconds(bool useUnscaledTime) {
    // At scale 2 a step of 0.02 counts as 0.01; scale 0 would divide by zero.
    return useUnscaledTime && Time::Scale() > 0 ? Time::fixedDelta / Time::Scale()
                                                : Time::fixedDelta;
}

}  // namespace Plotwright
