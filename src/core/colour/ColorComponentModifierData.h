#pragma once

#include <string>

#include "core/colour/CombineColors.h"
#include "engine/data/Describe.h"
#include "engine/math/Curve.h"

namespace Plotwright::ColorHelpers {

// Flags: a mask holds several of them.
enum class ColorParameter {
    Red = 1,
    Green = 2,
    Blue = 4,
    Alpha = 8,
    Hue = 16,
    Saturation = 32,
    Brightness = 64,
};
ENUM_NAMES(ColorParameter, Red, Green, Blue, Alpha, Hue, Saturation, Brightness)

enum class ColorModifierType {
    Constant,
    ParameterCurve,
    SpectrumAudioOutput,      // follows the sound that plays
    RandomBetween2Constants,  // another one each time
};
ENUM_NAMES(ColorModifierType, Constant, ParameterCurve, SpectrumAudioOutput,
           RandomBetween2Constants)

// Merges a number into some channels of a colour.
struct ColorComponentModifierData {
    ENGINE_RECORD(ColorComponentModifierData)

    CombineMode combineMode = CombineMode::Set;
    ColorParameter colorParameterMask{};
    ColorModifierType modifierType = ColorModifierType::Constant;
    float constantValue1 = 1, constantValue2 = 1;
    engine::Curve parameterCurve = engine::Curve::Flat(1, 0, 1);
    engine::Curve remapCurve = engine::Curve::Line({0, 0}, {1, 1});  // for the sound

    engine::Color ApplyTo(engine::Color color, float time) const;
    std::string GetLogString() const;
};

}  // namespace Plotwright::ColorHelpers
