#pragma once

namespace engine {

// The game's one source of random numbers. A run with a seed draws the same ones every time.
struct Random {
    static int Range(int from, int upTo);        // `upTo` itself never comes
    static float Range(float from, float upTo);  // both may come
};

}  // namespace engine
