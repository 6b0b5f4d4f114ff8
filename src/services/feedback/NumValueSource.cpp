/*
 * Evaluates a constant or a curve to a byte and reads it from any of three forms in a file: a
 * number, a list of curve keys, or an object with named fields.
 */
#include "services/feedback/NumValueSource.h"

#include <algorithm>
#include <cmath>

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(NumValueSource, dataSource, constantValue, curve, curveMultiplier, bounded, minValue,
              maxValue)

// Halves go to the even neighbour, which is how nearbyint rounds.
uint8_t NumValueSource::Evaluate(float time) const {
    // The curve is rounded before it is multiplied: 2.6 with a multiplier of 0.5 becomes 3 * 0.5 =
    // 1.5, and in the end 2.
    float value = dataSource == DataSource::Curve ? std::nearbyint(curve.At(time)) * curveMultiplier
                                                  : static_cast<float>(constantValue);
    if (bounded) value = std::clamp(value, minValue, maxValue);
    // The clamp must come before the cast, which is undefined for floats outside the byte's range.
    return static_cast<uint8_t>(std::clamp(std::nearbyint(value), 0.0f, 255.0f));
}

void NumValueSource::ReadFrom(const engine::Json& from, engine::References& references) {
    if (float number; from.ReadNumber(number)) {
        dataSource = DataSource::Constant;
        // The cast cuts off the fraction, so 7.9 is read as 7.
        constantValue = static_cast<int>(number);
    } else if (from.IsList()) {
        dataSource = DataSource::Curve;
        engine::TypeOf<engine::Curve>().Read(from, &curve, references);
    } else {
        ClassInfo().ReadFields(from, this, references);
    }
}

}  // namespace Plotwright
