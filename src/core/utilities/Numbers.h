#pragma once

#include <any>

#include "engine/data/Enum.h"
#include "engine/math/Vector.h"

namespace Plotwright::UtilityFunctions {

// Where the value lies between the old bounds, it then lies between the new ones. It may lie beyond
// them, unless the result is clamped.
float Remap(float value, float minOld, float maxOld, float minNew, float maxNew, bool clampResult);

// Whether two places are alike, but for what rounding may have changed.
bool Approximately(engine::Vector2 a, engine::Vector2 b);

// The way from one place to another, in degrees from -180 to 180: 0 is to the right, 90 up.
float AngleTo(engine::Vector2 pos, engine::Vector2 target);

bool GetRandomBool();

// Whether it holds a whole number or a float of any size. A character, a truth value and an
// enumeration's value are no numbers.
bool IsNumericType(const std::any& o);

}  // namespace Plotwright::UtilityFunctions

namespace Plotwright::MathExt {

// To which of the allowed numbers beside it a number is rounded.
enum class RoundMode { Floor, Ceil, Nearest };
ENUM_NAMES(RoundMode, Floor, Ceil, Nearest)

// Of two numbers equally near, Nearest takes the even one. A mode that isn't one throws.
int Round(float value, RoundMode mode = RoundMode::Nearest);
inline engine::Vector2 Round(engine::Vector2 value) {
    return {static_cast<float>(Round(value.x)), static_cast<float>(Round(value.y))};
}

}  // namespace Plotwright::MathExt
