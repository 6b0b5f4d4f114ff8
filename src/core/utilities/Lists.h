#pragma once

#include <utility>
#include <vector>

#include "engine/kernel/Random.h"

namespace Plotwright::UtilityFunctions {

template <class T>
void Shuffle(std::vector<T>& list) {
    const int count = static_cast<int>(list.size());
    for (int i = 0; i < count; ++i) std::swap(list[i], list[engine::Random::Range(i, count)]);
}

}  // namespace Plotwright::UtilityFunctions
