#pragma once

#include "engine/math/Color.h"
#include "engine/picture/OwnMaterial.h"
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

    // The material as a copy that nothing else shares, from the first call on.
    Material* OwnMaterial() { return m_ownMaterial.Of(material); }

    float Reach() const override;
    void Draw(Painter& painter, const Placement& place, const Rect& view) override;

private:
    engine::OwnMaterial m_ownMaterial;
};

}  // namespace engine
