/*
 * Moves the fill amount to 0 or 1, rests, flips the fill direction and sets out for the other end.
 */
#include "ui/RadialLoadingCircleAnimation.h"

#include <cmath>

#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/kernel/Time.h"
#include "engine/math/MoveTowards.h"
#include "engine/ui/Image.h"

namespace Plotwright {

ENGINE_FIELDS(RadialLoadingCircleAnimation, speed, intervalDelayNoFill, intervalDelayFullFill)

void RadialLoadingCircleAnimation::WakeStep() { image = Owner()->GetComponent<engine::Image>(); }

void RadialLoadingCircleAnimation::EnableStep() {
    if (image) image->fillMethod = engine::Image::FillMethod::Radial;
}

void RadialLoadingCircleAnimation::FrameStep() {
    if (!image) return;
    if (intervalDelayTimer > 0) {
        intervalDelayTimer -= engine::Time::Delta();
        return;
    }
    // The direction doubles as the memory of the phase: at speed 1 a clockwise image empties to 0,
    // then flips, rests and fills to 1 counterclockwise. A negative speed swaps the two.
    const float target = image->fillsClockwise == (speed >= 0) ? 0 : 1;
    image->fillAmount =
        engine::MoveTowards(image->fillAmount, target, std::abs(speed) * engine::Time::Delta());
    if (image->fillAmount != target) return;
    image->fillsClockwise = !image->fillsClockwise;
    intervalDelayTimer = target == 1 ? intervalDelayFullFill : intervalDelayNoFill;
}

}  // namespace Plotwright
