#pragma once

#include <string>
#include <vector>

#include "core/colour/ColorChangelog.h"
#include "core/colour/ColorComponentModifierData.h"
#include "core/colour/IColorSourceBehaviour.h"
#include "engine/math/Gradient.h"

namespace Plotwright::ColorHelpers {

enum class ColorSource {
    PreviousColor,  // what the layers below made
    Constant,
    Gradient,
    RGBCurve,
    HSVCurve,
    StartColor,  // what the lowest layer began with
    ColorSourceBehaviour,
};
ENUM_NAMES(ColorSource, PreviousColor, Constant, Gradient, RGBCurve, HSVCurve, StartColor,
           ColorSourceBehaviour)

// A layer of a colour that is made of several: it takes a colour from its source, changes it, and
// merges it with what lies below.
class ColorSourceData {
    ENGINE_RECORD(ColorSourceData)

    CombineMode combineMode = CombineMode::Set;
    ColorSource colorSource = ColorSource::PreviousColor;
    engine::Curve colorLerpCurve = engine::Curve::Flat(1, 0, 1);  // its weight, by time

    engine::Color constantColor;
    engine::Gradient gradient;

    // Red, green and blue, or hue, saturation and brightness; and alpha.
    struct ColorCurveData {
        ENGINE_RECORD(ColorCurveData)
        engine::Curve x = engine::Curve::Flat(1, 0, 1), y = x, z = x, a = x;
    };
    ColorCurveData colorCurveData;

    // --- When the source is a component in the scene
    std::string hierarchyPath;  // of its object: "A/B/C"
    bool alphaAffectsColorLerp = false;
    AlphaMode alphaMode = AlphaMode::Preserve;
    int valueId = 0;  // which of the component's colours

    std::vector<ColorComponentModifierData> componentModifiers;

    // The layer's own colour, before it is merged.
    engine::Color GetColor(engine::Color startColor, engine::Color prevColor, float time,
                           ColorChangelog* log = nullptr, int indentLevel = 0) const;
    float GetColorLerpValue(float time) const;
    std::string GetLogString() const;

private:
    engine::Color GetSourceColor(engine::Color startColor, engine::Color prevColor,
                                 float time) const;
    engine::Color GetColorSourceBehaviourValue() const;

    mutable engine::Ref<IColorSourceBehaviour> colorSourceBehaviour;  // null until it is needed
};

// All layers, from the lowest on.
engine::Color CombineColorSourceData(const std::vector<ColorSourceData>& data,
                                     engine::Color startColor, float time,
                                     ColorChangelog* log = nullptr, int indentLevel = 0);

}  // namespace Plotwright::ColorHelpers
