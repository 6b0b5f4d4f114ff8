#pragma once

#include <vector>

namespace engine {
class Class;
}

namespace Plotwright::ReflectionHelpers {

// The classes of engine objects below this one, also those further down and abstract ones. For an
// object's field see engine::Class::FindField.
std::vector<const engine::Class*> GetAllDerivedTypes(const engine::Class& aType);

}  // namespace Plotwright::ReflectionHelpers
