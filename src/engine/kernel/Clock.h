#pragma once

#include <cstdint>

#include "engine/kernel/Time.h"

namespace engine {

// Keeps a game's time. With a frame time it is stepped: every frame takes exactly that long,
// however fast or slow the machine is.
class Clock {
public:
    explicit Clock(double stepTime);

    void BeginFrame();
    // Gives true once for each fixed step that this frame owes.
    bool TakeFixedStep();
    double RealNow() const;

    float scale = 1;
    float delta = 0, unscaledDelta = 0;
    double now = 0, unscaledNow = 0;
    int64_t frameCount = -1;

private:
    static constexpr double longestFrame = 1.0 / 3;  // after a stall the game goes on, not ahead

    double m_stepTime;  // 0: the machine's clock
    double m_lastReal = 0;
    double m_fixedOwed = 0;
    double m_start;  // on the machine's clock
};

}  // namespace engine
