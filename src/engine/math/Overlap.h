/*
 * Tells whether one rectangle holds another, and which area two have in common.
 */
#pragma once

#include <algorithm>

#include "engine/math/Rect.h"

namespace engine {

// Shared edges count, so a rectangle covers itself.
constexpr bool Covers(const Rect& a, const Rect& b) {
    return b.x >= a.x && b.Right() <= a.Right() && b.y >= a.y && b.Top() <= a.Top();
}

// Empty where they don't meet.
constexpr Rect Intersection(const Rect& a, const Rect& b) {
    // Spans 0 to 2 and 5 to 6 start at 5 with width 2 - 5 = -3, which is cut to 0.
    const float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
    return {x, y, std::max(0.0f, std::min(a.Right(), b.Right()) - x),
            std::max(0.0f, std::min(a.Top(), b.Top()) - y)};
}

}  // namespace engine
