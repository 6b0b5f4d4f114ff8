#pragma once

#include "engine/picture/SpriteRenderer.h"
#include "engine/ui/CanvasGroup.h"

namespace Plotwright {

// Gives its object's canvas group the alpha of another group, of a sprite, or of both together.
class CanvasGroupInheritor : public engine::Component {
    ENGINE_CLASS(CanvasGroupInheritor, engine::Component)

public:
    engine::Ref<engine::CanvasGroup> sourceCanvasGroup;
    engine::Ref<engine::SpriteRenderer> sourceSpriteRenderer;
    bool setInvisibleIfSourceGameObjectInactive = false;  // its parents don't matter
    bool invert = false;

    engine::CanvasGroup* targetCanvasGroup();

protected:
    void WakeStep() override { targetCanvasGroup(); }
    void FrameStep() override;

private:
    engine::Ref<engine::CanvasGroup> canvasGroup;
};

}  // namespace Plotwright
