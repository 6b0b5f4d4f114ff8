#pragma once

#include "engine/math/Vector.h"

namespace engine {

// A rectangle by its lower left corner and its size.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    constexpr bool operator==(const Rect&) const = default;
    constexpr float Right() const { return x + width; }
    constexpr float Top() const { return y + height; }
    constexpr Vector2 Position() const { return {x, y}; }
    constexpr Vector2 Size() const { return {width, height}; }
    constexpr Vector2 Center() const { return {x + width / 2, y + height / 2}; }
    constexpr bool Contains(Vector2 p) const {
        return p.x >= x && p.x < Right() && p.y >= y && p.y < Top();
    }
};

// Widths at the four sides of a rectangle.
struct Border {
    float left = 0, bottom = 0, right = 0, top = 0;

    constexpr bool operator==(const Border&) const = default;
};

}  // namespace engine
