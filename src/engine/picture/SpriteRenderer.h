#pragma once

#include "engine/math/Color.h"
#include "engine/picture/Renderer.h"
#include "engine/picture/Sprite.h"

namespace engine {

// Shows a sprite in the world.
class SpriteRenderer : public Renderer {
    ENGINE_CLASS(SpriteRenderer, Renderer)

public:
    Ref<Sprite> sprite;
    Color color;
    bool flipX = false, flipY = false;  // about the sprite's pivot

    // The material as a copy that no other renderer shares, from the first call on.
    Material* OwnMaterial();

    float Reach() const override;
    void Draw(Painter& painter, const Placement& place, const Rect& view) override;

protected:
    void DestroyStep() override;

private:
    Ref<Material> m_own;
};

}  // namespace engine
