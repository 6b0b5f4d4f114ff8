#pragma once

#include <algorithm>
#include <vector>

#include "engine/data/Enum.h"

namespace Plotwright::UtilityFunctions {

// Whether a mask of flags has all that the value has.
template <engine::NamedEnum E>
bool EnumMaskIncludes(E mask, E enumValue) {
    return !(static_cast<int>(enumValue) & ~static_cast<int>(mask));
}

// All values of an enumeration, the lowest first and negative ones last.
template <engine::NamedEnum E>
const std::vector<E>& EnumEnumerable() {
    static const std::vector<E> cache = [] {
        std::vector<E> values;
        for (const engine::EnumValue& each : EnumValues(E()))
            values.push_back(static_cast<E>(each.value));
        std::ranges::sort(values, {}, [](E value) { return static_cast<unsigned>(value); });
        return values;
    }();
    return cache;
}

}  // namespace Plotwright::UtilityFunctions
