/*
 * Lerps from the colour at the start, one step a frame, until time is up or the image is gone.
 */
#include "ui/behaviours/ImageExtensions.h"

#include <algorithm>

#include "engine/kernel/Time.h"

namespace Plotwright::ImageExtensions {

engine::Routine LerpToColorRoutine(engine::Ref<engine::Image> image, engine::Color target,
                                   float duration, EaseType ease) {
    const engine::Color start = image->color;
    for (float passed = 0; passed < duration && image; co_await engine::NextFrame()) {
        passed += engine::Time::Delta();
        float share = std::min(passed / duration, 1.0f);
        // Smoothstep, slow at both ends: 0.25 becomes 0.0625 * 2.5 = 0.156, 0.5 stays 0.5.
        if (ease == EaseType::EaseInOut) share *= share * (3 - 2 * share);
        image->color = start + (target - start) * share;
    }
}

}  // namespace Plotwright::ImageExtensions
