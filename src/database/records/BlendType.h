#pragma once

#include "engine/data/Enum.h"

namespace Plotwright {

// How a picture meets what is behind it.
enum class BlendType { Normal, Add, Sub };
ENUM_NAMES(BlendType, Normal, Add, Sub)

}  // namespace Plotwright
