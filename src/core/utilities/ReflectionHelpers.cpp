/*
 * Tests every class that the engine lists against the given one, so the cost grows with all
 * classes, not the matches.
 */
#include "core/utilities/ReflectionHelpers.h"

#include "engine/data/Type.h"

namespace Plotwright {

std::vector<const engine::Class*> ReflectionHelpers::GetAllDerivedTypes(
    const engine::Class& aType) {
    std::vector<const engine::Class*> types;
    for (const engine::Class* type : engine::Class::All())
        if (type != &aType && type->IsA(aType)) types.push_back(type);
    return types;
}

}  // namespace Plotwright
