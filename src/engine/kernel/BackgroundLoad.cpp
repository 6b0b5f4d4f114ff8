/*
 * Keeps track of which load is reading and, once a frame, asks the functions that wait for
 * decoding, newest first, until one isn't done or, unless the run is headless, two milliseconds
 * are over.
 */
#include "engine/kernel/BackgroundLoad.h"

#include <chrono>

#include "engine/kernel/Game.h"

namespace engine {
namespace {

BackgroundLoad* current = nullptr;

}  // namespace

// Readings nest: each remembers the load before it and puts it back.
BackgroundLoad::Reading::Reading(BackgroundLoad& load) : m_outer(std::exchange(current, &load)) {}
BackgroundLoad::Reading::~Reading() { current = m_outer; }

BackgroundLoad* BackgroundLoad::Current() { return current; }

bool BackgroundLoad::IsDone() {
    using Clock = std::chrono::steady_clock;
    const bool waits = Game::Current().options.headless;
    // Bringing pictures to the graphics card takes time, too.
    const auto end = Clock::now() + std::chrono::milliseconds(2);
    while (!m_awaited.empty() && (waits || Clock::now() < end)) {
        if (!m_awaited.back()(waits)) return false;
        m_awaited.pop_back();
    }
    return m_awaited.empty();
}

}  // namespace engine
