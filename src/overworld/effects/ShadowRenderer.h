#pragma once

#include "engine/picture/SpriteRenderer.h"

namespace Plotwright {

// The shadow that somebody on a map casts: the same picture, dark and turned about their feet. It
// stands on an object below theirs.
class ShadowRenderer : public engine::Component {
    ENGINE_CLASS(ShadowRenderer, engine::Component)

public:
    static void Ensure(engine::SceneObject& character);  // gives them one, unless they have it

    void Show(float darkness, float angle);  // 0 to 1; degrees from upright

protected:
    void PlaceStep() override;
    void LateStep() override;

private:
    engine::Ref<engine::SpriteRenderer> shadowRenderer, parentRenderer;
};

}  // namespace Plotwright
