/*
 * Keeps the scene lookup out of the header, so its template needn't include Scene.h.
 */
#include "core/managers/SceneSingleton.h"

#include "engine/kernel/Scene.h"

namespace Plotwright {

engine::Component* FindInScenes(const engine::Class& componentClass) {
    return engine::Scenes::FindComponent(componentClass);
}

}  // namespace Plotwright
