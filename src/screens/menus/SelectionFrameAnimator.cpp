/*
 * Moves the alpha of the frame along a curve from 0.5 up to 1 and back within 0.8 seconds, as long
 * as the image beside it is enabled.
 */
#include "screens/menus/SelectionFrameAnimator.h"

#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/kernel/Time.h"
#include "engine/math/Curve.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"

namespace Plotwright {

ENGINE_FIELDS(SelectionFrameAnimator)

void SelectionFrameAnimator::FrameStep() {
    constexpr float selectedHoldAlpha = 0.5f, curveDuration = 0.8f;
    static const engine::Curve alphaCurve{{{0, 0.5f, 1, 1}, {0.5f, 1, 1, -1}, {1, 0.5f, -1, -1}}};
    auto* group = Owner()->GetComponent<engine::CanvasGroup>();
    const auto* image = Owner()->GetComponent<engine::Image>();
    if (!group || !image || !image->IsEnabled()) return;
    if (!selectedHold) {
        // A frame of 0.016 seconds adds 0.02. Past the end the excess is kept: 1.01 goes on at
        // 0.01.
        time += engine::Time::UnscaledDelta() / curveDuration;
        if (time > 1) time -= 1;
    }
    group->alpha = selectedHold ? selectedHoldAlpha : alphaCurve.At(time);
}

}  // namespace Plotwright
