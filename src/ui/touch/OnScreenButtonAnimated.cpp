/*
 * Adds looks to a button whose pressing is handled by the base class. Each frame it moves the
 * sprite and the color towards the pressed end while the button is held or a press is forced to
 * play out, and otherwise back towards idle. It also tells the fader whether the button can be
 * used.
 */
#include "ui/touch/OnScreenButtonAnimated.h"

#include <algorithm>

#include "engine/data/Fields.h"
#include "engine/kernel/Time.h"
#include "engine/ui/Image.h"
#include "ui/CanvasGroupFader.h"

namespace Plotwright {

ENGINE_FIELDS(OnScreenButtonAnimated, graphic, useUnscaledTime, pressSprites,
              pressSpriteAnimInterval, disableImageIfNullSprite, pressAnimationCanAbort,
              useColorGradient, pressGradient, pressGradientDuration, canvasGroupFader,
              uninteractableAlpha, hidden)

void OnScreenButtonAnimated::Press() {
    OnScreenButtonExtended::Press();
    // AnimateSprite and AnimateColor each clear their own flag once they reach the pressed end.
    if (!pressAnimationCanAbort) forcePressSpriteAnimation = forcePressGradientAnimation = true;
}

void OnScreenButtonAnimated::FrameStep() {
    // The base class goes first, so that a press it makes in this frame is animated at once.
    OnScreenButtonExtended::FrameStep();
    const float delta = useUnscaledTime ? engine::Time::UnscaledDelta() : engine::Time::Delta();
    AnimateSprite(delta);
    AnimateColor(delta);
    RefreshFader();
}

void OnScreenButtonAnimated::AnimateSprite(float delta) {
    const int last = static_cast<int>(pressSprites.size()) - 1;
    const bool pressing = isPressed() || forcePressSpriteAnimation;
    if (last < 0 || (!pressing && pressSpriteAnimIndex == 0)) return;
    pressSpriteAnimTimer -= delta;
    // The timer rests at 0 while idle, so a press shows in its first frame. With three sprites and
    // 0.1 seconds, index 1 comes at once and index 2 about 0.1 seconds later.
    if (pressSpriteAnimTimer <= 0) {
        pressSpriteAnimTimer += pressSpriteAnimInterval;
        pressSpriteAnimIndex = std::clamp(pressSpriteAnimIndex + (pressing ? 1 : -1), 0, last);
        RefreshSprite();
    }
    // The interval begins anew here in each frame, so the last sprite stays that long after the
    // release.
    if (pressing && pressSpriteAnimIndex == last) {
        forcePressSpriteAnimation = false;
        pressSpriteAnimTimer = pressSpriteAnimInterval;
    }
    if (!pressing && pressSpriteAnimIndex == 0) pressSpriteAnimTimer = 0;
}

void OnScreenButtonAnimated::AnimateColor(float delta) {
    if (!useColorGradient || !graphic) return;
    const bool pressing = isPressed() || forcePressGradientAnimation;
    // The clamp lands exactly on the duration, which is why the comparison below can use equality.
    pressGradientTimer =
        std::clamp(pressGradientTimer + (pressing ? delta : -delta), 0.0f, pressGradientDuration);
    if (pressGradientTimer == pressGradientDuration) forcePressGradientAnimation = false;
    graphic->color =
        pressGradient.At(pressGradientTimer == 0 ? 0 : pressGradientTimer / pressGradientDuration);
}

void OnScreenButtonAnimated::RefreshSprite() {
    auto* image = dynamic_cast<engine::Image*>(graphic.Get());
    if (!image || pressSprites.empty()) return;
    image->sprite = pressSprites[static_cast<size_t>(pressSpriteAnimIndex)];
    if (disableImageIfNullSprite) image->SetEnabled(image->sprite);
}

void OnScreenButtonAnimated::RefreshFader() {
    if (!canvasGroupFader) return;
    canvasGroupFader->isVisible = CanInteract();
    if (!CanInteract()) canvasGroupFader->hiddenAlpha = hidden ? 0 : uninteractableAlpha;
}

void OnScreenButtonAnimated::RefreshCanvasGroupFaderInstant() {
    // The fader needs its new goal before it can jump there.
    RefreshFader();
    if (canvasGroupFader) canvasGroupFader->MoveToTargetAlphaInstant();
}

}  // namespace Plotwright
