/*
 * Does arithmetic on colours channel by channel, also at compile time. Alpha is treated like the
 * other three.
 */
#pragma once

namespace engine {

// Red, green, blue and alpha, nominally 0 to 1; arithmetic doesn't clamp them.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    constexpr bool operator==(const Color&) const = default;
    constexpr Color operator*(Color o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    // Half of White() is therefore half transparent too, not an opaque grey.
    constexpr Color operator*(float f) const { return {r * f, g * f, b * f, a * f}; }
    constexpr Color operator+(Color o) const { return {r + o.r, g + o.g, b + o.b, a + o.a}; }
    // Channels may come out negative, which mixing as from + (to - from) * share relies on.
    constexpr Color operator-(Color o) const { return {r - o.r, g - o.g, b - o.b, a - o.a}; }
    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }

    static constexpr Color White() { return {1, 1, 1, 1}; }
    static constexpr Color Black() { return {0, 0, 0, 1}; }
    static constexpr Color Clear() { return {0, 0, 0, 0}; }
};

}  // namespace engine
