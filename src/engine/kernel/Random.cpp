#include "engine/kernel/Random.h"

#include <random>

namespace engine {

static std::mt19937_64 source;

void Random::Seed(uint64_t seed) { source.seed(seed ? seed : std::random_device()()); }

int Random::Range(int from, int upTo) {
    if (upTo <= from) return from;
    return std::uniform_int_distribution<int>(from, upTo - 1)(source);
}

float Random::Range(float from, float upTo) {
    return from + (upTo - from) * std::uniform_real_distribution<float>()(source);
}

}  // namespace engine
