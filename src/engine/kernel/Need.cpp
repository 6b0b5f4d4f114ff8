/*
 * Builds and throws the error for a missing component, naming the object's path.
 */
#include "engine/kernel/Need.h"

#include <stdexcept>

namespace engine {

void ThrowLacks(const SceneObject& object, std::string_view componentName) {
    throw std::logic_error("\"" + object.Path() + "\" has no " + std::string(componentName));
}

}  // namespace engine
