#pragma once

#include "engine/picture/SpriteRenderer.h"
#include "engine/ui/Image.h"

namespace Plotwright {

// Shows on its object what another object shows: a UI image or else a sprite renderer.
class SpriteInheritor : public engine::Component {
    ENGINE_CLASS(SpriteInheritor, engine::Component)

public:
    engine::Ref<engine::SpriteRenderer> sourceSpriteRenderer;
    engine::Ref<engine::Image> sourceImage;
    bool refreshOnUpdate = true;  // false: only when it is enabled

    void RefreshSprite();

protected:
    void WakeStep() override;
    void EnableStep() override { RefreshSprite(); }
    void FrameStep() override {
        if (refreshOnUpdate) RefreshSprite();
    }

private:
    engine::Ref<engine::SpriteRenderer> spriteRenderer;
    engine::Ref<engine::Image> image;
};

}  // namespace Plotwright
