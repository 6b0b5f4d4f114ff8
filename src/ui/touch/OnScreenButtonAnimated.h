#pragma once

#include "engine/math/Gradient.h"
#include "engine/picture/Sprite.h"
#include "ui/touch/OnScreenButtonExtended.h"

namespace engine {
class Graphic;
}

namespace Plotwright {

class CanvasGroupFader;

// An on-screen button that moves while it is pressed, and fades while it can't be used.
class OnScreenButtonAnimated : public OnScreenButtonExtended {
    ENGINE_CLASS(OnScreenButtonAnimated, OnScreenButtonExtended)

public:
    engine::Ref<engine::Graphic> graphic;
    bool useUnscaledTime = false;
    bool pressAnimationCanAbort = false;  // false: even a short tap plays to the pressed end

    std::vector<engine::Ref<engine::Sprite>> pressSprites;  // from idle to fully pressed
    float pressSpriteAnimInterval = 0.1f;                   // seconds
    bool disableImageIfNullSprite = true;

    bool useColorGradient = false;
    engine::Gradient pressGradient;  // 0 is idle, 1 fully pressed
    float pressGradientDuration = 1;

    engine::Ref<CanvasGroupFader> canvasGroupFader;
    float uninteractableAlpha = 0.1f;
    bool hidden = false;  // and can't be pressed

    void Press() override;
    bool CanInteract() const override { return OnScreenButtonExtended::CanInteract() && !hidden; }
    void RefreshSprite();
    void RefreshCanvasGroupFaderInstant();

protected:
    void FirstFrameStep() override { RefreshSprite(); }
    void FrameStep() override;

private:
    void AnimateSprite(float delta);
    void AnimateColor(float delta);
    void RefreshFader();

    int pressSpriteAnimIndex = 0;
    float pressSpriteAnimTimer = 0, pressGradientTimer = 0;
    bool forcePressSpriteAnimation = false, forcePressGradientAnimation = false;
};

}  // namespace Plotwright
