#pragma once

#include <cmath>

namespace engine {

// The value, nearer to the target by this step but never past it.
inline float MoveTowards(float value, float target, float step) {
    if (std::abs(target - value) <= step) return target;
    return target > value ? value + step : value - step;
}

}  // namespace engine
