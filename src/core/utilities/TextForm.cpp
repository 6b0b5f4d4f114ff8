/*
 * Writes numbers and vectors as text, with std::to_chars finding the fewest digits that read back
 * as the same value.
 */
#include "core/utilities/TextForm.h"

#include <charconv>
#include <cmath>

namespace Plotwright {
namespace {

template <std::floating_point T>
std::string Shortest(T value) {
    // Nobody wants to read 1e+05 gold.
    bool isPlain = value == 0 || (std::abs(value) >= T(1e-5) && std::abs(value) < T(1e15));
    // The bounds above also keep plain notation within this buffer: -0.000012345678901234567 takes
    // 24 characters, but 1e300 would take 301.
    char digits[40];
    auto format = isPlain ? std::chars_format::fixed : std::chars_format::scientific;
    return {digits, std::to_chars(digits, digits + sizeof digits, value, format).ptr};
}

}  // namespace

std::string TextForm(int value) { return std::to_string(value); }
std::string TextForm(float value) { return Shortest(value); }
std::string TextForm(double value) { return Shortest(value); }
std::string TextForm(engine::Vector2 value) {
    return "(" + TextForm(value.x) + ", " + TextForm(value.y) + ")";
}
std::string TextForm(engine::Vector3 value) {
    return "(" + TextForm(value.x) + ", " + TextForm(value.y) + ", " + TextForm(value.z) + ")";
}

}  // namespace Plotwright
