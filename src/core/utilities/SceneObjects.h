#pragma once

#include <vector>

#include "engine/kernel/SceneObject.h"

namespace Plotwright::UtilityFunctions {

// The first T that one of the objects has itself, such as the one at the top of a scene: among its
// Roots().
template <class T>
T* GetComponentOfTypeInGameObjectArray(const std::vector<engine::SceneObject*>& gameObjects) {
    for (const engine::SceneObject* object : gameObjects)
        if (T* found = object->GetComponent<T>()) return found;
    return nullptr;
}

}  // namespace Plotwright::UtilityFunctions
