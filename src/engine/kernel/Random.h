#pragma once

#include <cstdint>

namespace engine {

// The game's one source of random numbers. A run with a seed draws the same ones every time.
struct Random {
    static void Seed(uint64_t seed);             // as a game begins; 0: another one each time
    static int Range(int from, int upTo);        // `upTo` itself never comes
    static float Range(float from, float upTo);  // both may come
};

}  // namespace engine
