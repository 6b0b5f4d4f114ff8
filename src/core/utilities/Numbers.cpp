#include "core/utilities/Numbers.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace Plotwright::UtilityFunctions {

float Remap(float value, float minOld, float maxOld, float minNew, float maxNew, bool clampResult) {
    const float result = (value - minOld) / (maxOld - minOld) * (maxNew - minNew) + minNew;
    if (!clampResult) return result;
    return result < minNew ? minNew : std::min(result, maxNew);
}

static bool Approximately(float a, float b) {
    const float tolerance = 1e-6f * std::max(std::abs(a), std::abs(b));
    return std::abs(b - a) < std::max(tolerance, 8 * std::numeric_limits<float>::denorm_min());
}

bool Approximately(engine::Vector2 a, engine::Vector2 b) {
    return Approximately(a.x, b.x) && Approximately(a.y, b.y);
}

}  // namespace Plotwright::UtilityFunctions
