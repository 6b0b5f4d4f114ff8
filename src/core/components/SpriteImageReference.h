#pragma once

#include "engine/data/Enum.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/ui/Image.h"

namespace Plotwright {

// A picture to drive, whether it is an image of the UI or a sprite in the world. Where both are
// set, it is the image.
class SpriteImageReference {
    ENGINE_RECORD(SpriteImageReference)

    engine::Ref<engine::Image> image;
    engine::Ref<engine::SpriteRenderer> spriteRenderer;

    SpriteImageReference() = default;
    explicit SpriteImageReference(engine::Image* image) : image(image) {}
    explicit SpriteImageReference(engine::SpriteRenderer* renderer) : spriteRenderer(renderer) {}
    // The picture that the object has. To one without, what suits it may be added.
    static SpriteImageReference ConstructWithGetComponent(engine::SceneObject& context,
                                                          bool ensureSpriteImageComponent = false);

    enum class TargetObjectType { Null, Image, Sprite };
    MEMBER_ENUM_NAMES(TargetObjectType, Null, Image, Sprite)
    TargetObjectType objectType() const;
    engine::Component* targetObject() const;  // none when nothing is set

    // --- All of these throw when nothing is set.
    bool enabled() const;
    void SetEnabled(bool enable) const;
    engine::Sprite* sprite() const;
    void SetSprite(engine::Sprite* sprite) const;
    engine::Color color() const;
    void SetColor(engine::Color color) const;
    float alpha() const { return color().a; }
    void SetAlpha(float alpha) const { SetColor(color().WithAlpha(alpha)); }
    engine::SceneObject* transform() const;
    // A sprite has a material of its own: no other one changes with it.
    engine::Material* material() const;
    void SetMaterial(engine::Material* material) const;

private:
    template <class Action>
    auto OnTarget(const Action& action) const;
};

}  // namespace Plotwright
