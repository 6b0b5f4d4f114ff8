#pragma once

#include "engine/kernel/Routine.h"
#include "engine/math/Color.h"
#include "engine/ui/Image.h"

namespace Plotwright::ImageExtensions {

enum class EaseType { Linear, EaseInOut };

// Fades an image's colour within so many seconds of game time.
engine::Routine LerpToColorRoutine(engine::Ref<engine::Image> image, engine::Color target,
                                   float duration, EaseType ease);

}  // namespace Plotwright::ImageExtensions
