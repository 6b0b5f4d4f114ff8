#pragma once

#include <cstdint>

namespace engine {

// The random numbers that decide what happens. A run with a seed draws the same ones every time.
struct Random {
    static void Seed(uint64_t seed);             // as a game begins; 0: another one each time
    static int Range(int from, int upTo);        // `upTo` itself never comes
    static float Range(float from, float upTo);  // both may come
};

// Those for what is only seen or heard: however much of that there is, the game goes the same way.
struct RandomForLooks {
    static int Range(int from, int upTo);
    static float Range(float from, float upTo);
};

}  // namespace engine
