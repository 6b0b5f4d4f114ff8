#pragma once

#include "engine/kernel/SceneObject.h"

namespace engine {

[[noreturn]] void ThrowLacks(const SceneObject& object, std::string_view componentName);

// The component that must stand beside others. Where a template lacks it, this ends the step or
// routine that asked, which is logged with the object's path, and the game goes on.
template <class T>
T& Need(const SceneObject& object) {
    if (T* found = object.GetComponent<T>()) return *found;
    ThrowLacks(object, ShortName(TypeName<T>()));
}

}  // namespace engine
