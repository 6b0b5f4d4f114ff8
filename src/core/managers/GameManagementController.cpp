/*
 * Finds managers for GameManagementBehaviour::Instance and gathers their objects below one root
 * that outlives scene loads. WakeStep marks the root to be kept; FindManager searches and then
 * moves what it found below the root, so a manager from elsewhere in the scenes is kept as well.
 */
#include "core/managers/GameManagementController.h"

#include <stdexcept>

#include "core/managers/GameManager.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Scene.h"

namespace Plotwright {

ENGINE_FIELDS(GameManagementController)

GameManagementController* GameManagementController::Instance() {
    if (GameManagementController* root = SceneSingleton::Instance()) return root;
    throw std::runtime_error(
        "Unable to find an existing GameManagementController in the scene. This cannot be "
        "instantiated at runtime");
}

engine::Component* GameManagementController::FindManager(const engine::Class& managerClass) {
    // Comes before Instance(), which throws if the root is already gone at quitting.
    if (GameManager::IsQuitting()) return nullptr;
    engine::Component* manager = Instance()->Owner()->GetComponentInChildren(managerClass);
    if (!manager) manager = engine::Scenes::FindComponent(managerClass);
    if (!manager)
        throw std::runtime_error(
            "GameManagement template does not have a GameManagementBehaviour of type " +
            std::string(managerClass.name) +
            ". Please add an Instance for the singleton reference to be valid.");
    Instance()->AddChild(manager->Owner());
    return manager;
}

void GameManagementController::AddChild(engine::SceneObject* object) {
    if (!object->IsInside(Owner())) object->SetParent(Owner());
}

void GameManagementController::RemoveSecond(engine::Component& manager) {
    engine::Destroy(manager.Owner());
}

void GameManagementController::WakeStep() {
    if (Instance() != this) engine::DestroyAtOnce(Owner());
    // Goes through Instance(), not this: a second root has just destroyed its own object.
    engine::Scenes::KeepAcrossLoads(Instance()->Owner());
}

}  // namespace Plotwright
