#pragma once

#include <cstdint>

#include "engine/data/Describe.h"
#include "engine/data/Enum.h"
#include "engine/math/Curve.h"

namespace Plotwright {

// A whole number from 0 to 255 that stays the same or changes with time. Files may write it as a
// number, or as the keys of a curve: "strength": [[0, 2], [1, 8]].
struct NumValueSource {
    ENGINE_RECORD(NumValueSource)

    enum class DataSource { Constant, Curve };
    MEMBER_ENUM_NAMES(DataSource, Constant, Curve)

    NumValueSource() = default;
    // Within these bounds, whatever files write.
    NumValueSource(int constantValue, float minValue, float maxValue)
        : constantValue(constantValue), bounded(true), minValue(minValue), maxValue(maxValue) {}

    DataSource dataSource = DataSource::Constant;
    int constantValue = 0;
    engine::Curve curve;
    float curveMultiplier = 1;
    bool bounded = false;
    float minValue = 0, maxValue = 0;

    uint8_t Evaluate(float time) const;

    void ReadFrom(const engine::Json& from, engine::References& references);
};

}  // namespace Plotwright
