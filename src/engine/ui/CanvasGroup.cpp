/*
 * Multiplies the alphas and joins the switches of nested groups, from the topmost parent down to
 * an object.
 */
#include "engine/ui/CanvasGroup.h"

#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"

namespace engine {

ENGINE_FIELDS(CanvasGroup, alpha, interactable, blocksTouches, ignoresParentGroups)

const CanvasGroup* CanvasGroup::Of(const SceneObject& object) {
    // Comparing the exact class is enough, as the class is final; a disabled group counts as none.
    for (const Component* component : object.Components())
        if (&component->GetClass() == &ClassInfo())
            return component->IsEnabled() ? static_cast<const CanvasGroup*>(component) : nullptr;
    return nullptr;
}

CanvasGroup::Sum CanvasGroup::Within(const Sum& outer) const {
    // Under an alpha of 0 the flag has no effect, which lets Canvas::Collect drop a hidden branch
    // whole.
    if (ignoresParentGroups && outer.alpha > 0) return {alpha, interactable, blocksTouches};
    return {outer.alpha * alpha, outer.interactable && interactable,
            outer.blocksTouches && blocksTouches};
}

CanvasGroup::Sum CanvasGroup::At(const SceneObject& object) {
    const Sum outer = object.Parent() ? At(*object.Parent()) : Sum();
    const CanvasGroup* group = Of(object);
    return group ? group->Within(outer) : outer;
}

}  // namespace engine
