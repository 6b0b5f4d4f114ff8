/*
 * Drives a UI image or a world sprite through one set of accessors. ConstructWithGetComponent
 * finds the component on an object, or adds one on request; the accessors then hand a generic
 * lambda to OnTarget, which runs it on whichever reference is set. The image is tested first
 * throughout, so that the members agree on the target when both are set.
 */
#include "core/components/SpriteImageReference.h"

#include <stdexcept>

#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"

namespace Plotwright {

ENGINE_FIELDS(SpriteImageReference, image, spriteRenderer)

SpriteImageReference SpriteImageReference::ConstructWithGetComponent(
    engine::SceneObject& context, bool ensureSpriteImageComponent) {
    if (auto* image = context.GetComponent<engine::Image>()) return SpriteImageReference(image);
    if (auto* renderer = context.GetComponent<engine::SpriteRenderer>())
        return SpriteImageReference(renderer);
    if (!ensureSpriteImageComponent) return {};
    // A RectTransform places an object in the UI, where an Image is what draws; without one it
    // gets a sprite.
    if (context.GetComponent<engine::RectTransform>())
        return SpriteImageReference(context.AddComponent<engine::Image>());
    return SpriteImageReference(context.AddComponent<engine::SpriteRenderer>());
}

SpriteImageReference::TargetObjectType SpriteImageReference::objectType() const {
    if (image) return TargetObjectType::Image;
    return spriteRenderer ? TargetObjectType::Sprite : TargetObjectType::Null;
}

engine::Component* SpriteImageReference::targetObject() const {
    if (image) return image;
    return spriteRenderer;
}

// The return type is deduced from both calls, so an action has to give the same type for an Image
// as for a SpriteRenderer.
template <class Action>
auto SpriteImageReference::OnTarget(const Action& action) const {
    if (image) return action(*image);
    if (spriteRenderer) return action(*spriteRenderer);
    throw std::runtime_error("SpriteImageReference does not have a valid Image or SpriteRenderer");
}

bool SpriteImageReference::enabled() const {
    return OnTarget([](auto& target) { return target.IsEnabled(); });
}
void SpriteImageReference::SetEnabled(bool enable) const {
    OnTarget([=](auto& target) { target.SetEnabled(enable); });
}
engine::Sprite* SpriteImageReference::sprite() const {
    return OnTarget([](auto& target) { return target.sprite.Get(); });
}
void SpriteImageReference::SetSprite(engine::Sprite* sprite) const {
    OnTarget([=](auto& target) { target.sprite = sprite; });
}
engine::Color SpriteImageReference::color() const {
    return OnTarget([](auto& target) { return target.color; });
}
void SpriteImageReference::SetColor(engine::Color color) const {
    OnTarget([=](auto& target) { target.color = color; });
}
engine::SceneObject* SpriteImageReference::transform() const {
    return OnTarget([](auto& target) { return target.Owner(); });
}
engine::Material* SpriteImageReference::material() const {
    // The sprite is dealt with before OnTarget, whose shared lambda would hand out the plain
    // material field. An image goes on below, as does an empty reference, which has to throw.
    if (!image && spriteRenderer) return spriteRenderer->OwnMaterial();
    return OnTarget([](auto& target) { return target.material.Get(); });
}
void SpriteImageReference::SetMaterial(engine::Material* material) const {
    OnTarget([=](auto& target) { target.material = material; });
}

}  // namespace Plotwright
