/*
 * Turns machine time or a fixed frame time into scaled and unscaled time, and gathers the scaled
 * time until it makes up whole fixed steps.
 */
#include "engine/kernel/Clock.h"

#include <algorithm>
#include <chrono>

namespace engine {
namespace {

double MachineSeconds() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch())
        .count();
}

}  // namespace

Clock::Clock(double stepTime) : m_stepTime(stepTime), m_start(MachineSeconds()) {}

void Clock::BeginFrame() {
    ++frameCount;
    double real = RealNow();
    double passed = m_stepTime > 0 ? m_stepTime : std::min(real - m_lastReal, longestFrame);
    // The count starts at -1, so this is the first frame: what passed since construction doesn't
    // count.
    if (frameCount == 0) passed = 0;
    m_lastReal = real;
    unscaledDelta = static_cast<float>(passed);
    delta = static_cast<float>(passed * scale);
    unscaledNow += passed;
    now += passed * scale;
    m_fixedOwed += passed * scale;
}

bool Clock::TakeFixedStep() {
    constexpr double slack = 1e-6;  // summed-up frame times fall a hair short
    // At scale 0 no step is given, even if one is still owed.
    if (scale == 0 || m_fixedOwed + slack < Time::fixedDelta) return false;
    // What is left over counts towards later frames.
    m_fixedOwed -= Time::fixedDelta;
    return true;
}

double Clock::RealNow() const {
    if (m_stepTime > 0) return static_cast<double>(frameCount) * m_stepTime;
    return MachineSeconds() - m_start;
}

}  // namespace engine
