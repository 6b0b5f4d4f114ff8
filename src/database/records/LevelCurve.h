#pragma once

#include <cstddef>
#include <vector>

#include "engine/data/Describe.h"

namespace Plotwright {

// A whole number for each level from 0 to 99. A file writes a few points, between which it runs
// straight, or a formula:
//
//     {"1": 45, "30": 320, "99": 980}
//     "45 + 9 * level"
class LevelCurve {
    ENGINE_RECORD(LevelCurve)

    static constexpr int LEVELS = 100;

    std::vector<int> values;  // by level

    int size() const { return static_cast<int>(values.size()); }
    int operator[](int level) const { return values[static_cast<size_t>(level)]; }

    void ReadFrom(const engine::Json& from, engine::References& references);
};

}  // namespace Plotwright
