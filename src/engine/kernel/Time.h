#pragma once

#include <cstdint>

namespace engine {

// The running game's clock. Game time follows the time scale; unscaled time doesn't. All of these
// stay the same within a frame, but for RealNow.
struct Time {
    static float Delta();  // of game time, since the last frame
    static float UnscaledDelta();
    static double Now();  // seconds of game time since the start
    static double UnscaledNow();
    static int64_t FrameCount();                // 0 in the first frame
    static constexpr float fixedDelta = 0.02f;  // of game time, between two fixed steps

    static float Scale();
    static void SetScale(float scale);  // from the next frame on

    // Seconds since the start, read now; also while a frame runs.
    static double RealNow();
};

}  // namespace engine
