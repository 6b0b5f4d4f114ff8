/*
 * Collects scene objects by walking down from each root, and finds a component's place among its
 * object's components by comparing pointers.
 */
#include "core/utilities/SceneObjects.h"

#include <algorithm>

namespace Plotwright::UtilityFunctions {

std::vector<const engine::SceneObject*> GetAllObjectsOnlyInScene() {
    std::vector<const engine::SceneObject*> all;
    for (const engine::SceneObject* root : engine::Scenes::AllRoots())
        root->Visit(true, [&all](const engine::SceneObject& object) {
            all.push_back(&object);
            return true;
        });
    return all;
}

int GetComponentIndex(const engine::SceneObject* gameObject, const engine::Component* component) {
    if (!gameObject) return -1;
    const auto& components = gameObject->Components();
    auto found = std::ranges::find(components, component);
    // No object and a component that isn't found both give -1, so a caller can't tell them apart.
    return found == components.end() ? -1 : static_cast<int>(found - components.begin());
}

}  // namespace Plotwright::UtilityFunctions
