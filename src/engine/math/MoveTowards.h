#pragma once

#include <cmath>

#include "engine/math/Color.h"
#include "engine/math/Vector.h"

namespace engine {

// The way from one number, vector or colour to another: at 0 the first one, at 1 the second.
template <class T>
constexpr T Mix(T from, T to, float share) {
    return from + (to - from) * share;
}

// The value, nearer to the target by this step but never past it.
inline float MoveTowards(float value, float target, float step) {
    if (std::abs(target - value) <= step) return target;
    return target > value ? value + step : value - step;
}

inline float Length(Vector2 way) { return way.Length(); }
inline float Length(Vector3 way) { return way.Length(); }
inline float Length(Color c) { return std::sqrt(c.r * c.r + c.g * c.g + c.b * c.b + c.a * c.a); }

// The same for a vector or a colour, which go straight there.
template <class T>
T MoveTowards(T value, T target, float step) {
    const float distance = Length(target - value);
    return distance <= step ? target : Mix(value, target, step / distance);
}

}  // namespace engine
