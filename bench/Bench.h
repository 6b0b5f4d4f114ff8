#pragma once

#include <cstddef>
#include <string>

#include "engine/kernel/Game.h"

// What a benchmark may cost, as a multiple of its baseline's time per item in the same run:
//     const Limit stepLimit("FrameSteps", 3, "VirtualCalls");
// After the run each limit's ratio is printed, and the program fails when one is exceeded.
struct Limit {
    Limit(std::string benchmark, double atMost, std::string baseline);
};

// How often memory was taken from the heap so far, by anyone.
size_t Allocations();

// For a game without a window, as fast as it goes, in a scene that stays and has little in it.
engine::Options BenchOptions();

// What `game-bench --first-frame` does, to be timed from outside: it ends with that frame.
[[noreturn]] void ShowFirstFrame();

// What `game-bench --fights 50` does: prints how the game's fights go. Gives the exit code.
int ShowFights(int count);
