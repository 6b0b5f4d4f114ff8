#pragma once

#include "engine/data/Enum.h"

namespace Plotwright {

// How the game's picture is brought to the screen's size.
enum class ScreenScalingMode { FitToScreen, LetterboxedIntScale, StretchToFill };
ENUM_NAMES(ScreenScalingMode, FitToScreen, LetterboxedIntScale, StretchToFill)

}  // namespace Plotwright
