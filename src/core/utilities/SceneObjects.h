#pragma once

#include <vector>

#include "engine/kernel/Scene.h"

// Searches beside those of engine/kernel/Scene.h and SceneObject.h.

namespace Plotwright::UtilityFunctions {

// The first T that one of the objects has itself, such as the one at the top of a scene: among its
// Roots().
template <class T>
T* GetComponentOfTypeInGameObjectArray(const std::vector<engine::SceneObject*>& gameObjects) {
    for (const engine::SceneObject* object : gameObjects)
        if (T* found = object ? object->GetComponent<T>() : nullptr) return found;
    return nullptr;
}

// --- In one scene, depth first

template <class T>
std::vector<T*> GetComponentsOfTypeInScene(const engine::Scene& scene, bool inactiveToo = false) {
    std::vector<T*> all;
    for (const engine::SceneObject* root : scene.Roots())
        for (T* found : root->GetComponentsInChildren<T>(inactiveToo)) all.push_back(found);
    return all;
}
template <class T>
T* GetComponentOfTypeInScene(const engine::Scene& scene) {
    for (const engine::SceneObject* root : scene.Roots())
        if (T* found = root->GetComponentInChildren<T>()) return found;
    return nullptr;
}

// --- Everywhere

// In all loaded scenes, inactive ones too, but not what is kept across scene loads.
template <class T>
std::vector<T*> FindObjectsOfTypeAll() {
    std::vector<T*> all;
    for (const engine::Scene* scene : engine::Scenes::Loaded())
        for (T* found : GetComponentsOfTypeInScene<T>(*scene, true)) all.push_back(found);
    return all;
}
// Inactive ones and what is kept across scene loads too.
std::vector<const engine::SceneObject*> GetAllObjectsOnlyInScene();

// --- On one object; -1 when there is no such object

template <class T>
int GetComponentsOfTypeCount(const engine::SceneObject* gameObject) {
    if (!gameObject) return -1;
    int count = 0;
    for (engine::Component* component : gameObject->Components())
        count += engine::As<T>(component) != nullptr;
    return count;
}
// Also -1 when the component is another object's.
int GetComponentIndex(const engine::SceneObject* gameObject, const engine::Component* component);

}  // namespace Plotwright::UtilityFunctions
