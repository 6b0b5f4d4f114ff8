/*
 * Steps the arrow through one of two sprite lists, by a timer that runs on unscaled time while the
 * game's time stands still.
 */
#include "screens/messages/RPGTextTyperArrow.h"

#include "engine/data/Fields.h"
#include "engine/kernel/Time.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"

namespace Plotwright {

ENGINE_FIELDS(RPGTextTyperArrow, showOverlap, arrowSprites, arrowOverlapSprites,
              arrowAnimationInterval)

void RPGTextTyperArrow::FrameStep() {
    TextTyperArrow::FrameStep();
    const auto& sprites = showOverlap ? arrowOverlapSprites : arrowSprites;
    if (!image || !canvasGroup || sprites.empty()) return;
    if (canvasGroup->alpha == 0) {
        // Unseen, it waits on the last sprite with no time left, so the first visible frame wraps
        // round to sprite 0 at once.
        m_frame = sprites.size() - 1;
        m_frameTimer = 0;
        return;
    }
    using engine::Time;
    m_frameTimer -= Time::Scale() > 0 ? Time::Delta() : Time::UnscaledDelta();
    if (m_frameTimer > 0) return;
    // Adding keeps the overshoot, so late frames don't slow the animation.
    m_frameTimer += arrowAnimationInterval;
    m_frame = (m_frame + 1) % sprites.size();
    image->sprite = sprites[m_frame];
}

}  // namespace Plotwright
