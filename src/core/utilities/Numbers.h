#pragma once

#include "engine/math/Vector.h"

namespace Plotwright::UtilityFunctions {

// Where the value lies between the old bounds, it then lies between the new ones. It may lie beyond
// them, unless the result is clamped.
float Remap(float value, float minOld, float maxOld, float minNew, float maxNew, bool clampResult);

// Alike but for what rounding may have changed.
bool Approximately(engine::Vector2 a, engine::Vector2 b);

}  // namespace Plotwright::UtilityFunctions
