#include "engine/ui/CanvasGroup.h"

#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"

namespace engine {

ENGINE_FIELDS(CanvasGroup, alpha, interactable, blocksTouches, ignoresParentGroups)

CanvasGroup::Sum CanvasGroup::Within(const Sum& outer) const {
    if (ignoresParentGroups) return {alpha, interactable, blocksTouches};
    return {outer.alpha * alpha, outer.interactable && interactable,
            outer.blocksTouches && blocksTouches};
}

CanvasGroup::Sum CanvasGroup::At(const SceneObject& object) {
    const Sum outer = object.Parent() ? At(*object.Parent()) : Sum();
    const auto* group = object.GetComponent<CanvasGroup>();
    return group && group->IsEnabled() ? group->Within(outer) : outer;
}

}  // namespace engine
