/*
 * Holds stateless helpers for float ranges, comparison, angles and rounding, besides a random
 * truth value and a type check. The comparison of two places goes through the one for single
 * floats, axis by axis.
 */
#include "core/utilities/Numbers.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <stdexcept>

#include "engine/kernel/Random.h"
#include "engine/math/Truncate.h"

namespace Plotwright::UtilityFunctions {
namespace {

bool Approximately(float a, float b) {
    // The tolerance grows with the larger number, about 0.001 at 1000. The tiny lower limit lets 0
    // equal 0, which < would refuse against a tolerance of 0.
    const float tolerance = 1e-6f * std::max(std::abs(a), std::abs(b));
    return std::abs(b - a) < std::max(tolerance, 8 * std::numeric_limits<float>::denorm_min());
}

template <class... Types>
bool HoldsOneOf(const std::any& value) {
    return ((value.type() == typeid(Types)) || ...);
}

}  // namespace

float Remap(float value, float minOld, float maxOld, float minNew, float maxNew, bool clampResult) {
    // 5 from 0..10 into 100..200 is 5 / 10 * 100 + 100 = 150. The old bounds must differ, as their
    // distance is the divisor.
    const float result = (value - minOld) / (maxOld - minOld) * (maxNew - minNew) + minNew;
    if (!clampResult) return result;
    return result < minNew ? minNew : std::min(result, maxNew);
}

bool Approximately(engine::Vector2 a, engine::Vector2 b) {
    return Approximately(a.x, b.x) && Approximately(a.y, b.y);
}

float AngleTo(engine::Vector2 pos, engine::Vector2 target) {
    const engine::Vector2 way = target - pos;
    const float length = way.Length();
    // Places this close have no usable direction, and the length is a divisor below.
    if (length < 1e-15f) return 0;
    // Rounding may push the quotient just past 1, where acos gives NaN.
    const double cosine = std::clamp(way.x / length, -1.f, 1.f);
    const float angle = static_cast<float>(std::acos(cosine)) * 57.29578f;
    // acos gives 0 to 180 only, so a target straight below comes out as 90 and is turned to -90
    // here.
    return target.y < pos.y ? -angle : angle;
}

bool GetRandomBool() { return engine::Random::Range(0, 2) == 1; }

bool IsNumericType(const std::any& o) {
    return HoldsOneOf<signed char, short, int, long, long long>(o) ||
           HoldsOneOf<unsigned char, unsigned short, unsigned, unsigned long, unsigned long long>(
               o) ||
           HoldsOneOf<float, double, long double>(o);
}

}  // namespace Plotwright::UtilityFunctions

namespace Plotwright::MathExt {

int Round(float value, RoundMode mode) {
    switch (mode) {
        case RoundMode::Floor:
            return engine::Truncate(std::floor(value));
        case RoundMode::Ceil:
            return engine::Truncate(std::ceil(value));
        case RoundMode::Nearest:
            return engine::Truncate(std::nearbyint(value));
    }
    throw std::invalid_argument("RoundMode out of range: " +
                                std::to_string(static_cast<int>(mode)));
}

}  // namespace Plotwright::MathExt
