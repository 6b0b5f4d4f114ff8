/*
 * Keeps two generators, one for each struct of the header, so that draws from one don't move the
 * other along. Seed sets both.
 */
#include "engine/kernel/Random.h"

#include <random>

namespace engine {
namespace {

using Source = std::mt19937_64;
Source rules, looks;

// The distribution includes both its ends, hence the - 1: from 0 up to 3 gives 0, 1 or 2. An empty
// or reversed range gives `from` and draws nothing.
int Draw(Source& source, int from, int upTo) {
    if (upTo <= from) return from;
    return std::uniform_int_distribution<int>(from, upTo - 1)(source);
}

float Draw(Source& source, float from, float upTo) {
    return from + (upTo - from) * std::uniform_real_distribution<float>()(source);
}

}  // namespace

void Random::Seed(uint64_t seed) {
    rules.seed(seed ? seed : std::random_device()());
    looks.seed(seed ? seed : std::random_device()());
}

int Random::Range(int from, int upTo) { return Draw(rules, from, upTo); }
float Random::Range(float from, float upTo) { return Draw(rules, from, upTo); }
int RandomForLooks::Range(int from, int upTo) { return Draw(looks, from, upTo); }
float RandomForLooks::Range(float from, float upTo) { return Draw(looks, from, upTo); }

}  // namespace engine
