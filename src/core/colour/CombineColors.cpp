/*
 * Holds the arithmetic for merging colours and channels. CombineColors merges whole colours by a
 * weight and lets them leave the range from 0 to 1, so a later layer can bring an overshoot back.
 * CombineColorComponent merges one channel without a weight. The alpha modes turn a source's
 * colour into the one that a layer uses.
 */
#include "core/colour/CombineColors.h"

#include <algorithm>
#include <cmath>

#include "engine/math/Hsv.h"

namespace Plotwright::ColorHelpers {
namespace {

// 1.25 becomes 0.25, and exactly 1 becomes 0.
float Loop(float value) { return std::fmod(value, 1.f); }
// Alpha doesn't take part and comes out as 1.
engine::Color Loop(engine::Color color) { return {Loop(color.r), Loop(color.g), Loop(color.b), 1}; }

float Clamp(float value) { return std::clamp(value, 0.f, 1.f); }

engine::Color Combine(engine::Color start, engine::Color input, CombineMode mode) {
    switch (mode) {
        case CombineMode::Set:
            return input;
        case CombineMode::Add:
            return start + input;
        case CombineMode::Multiply:
            return start * input;
        case CombineMode::Subtract:
            return start - input;
        case CombineMode::AddLooped:
            return Loop(start + input);
        case CombineMode::SubtractLooped:
            return Loop(start - input);
    }
    return engine::Color::White();
}

}  // namespace

engine::Color CombineColors(engine::Color startColor, engine::Color inputColor,
                            CombineMode combineMode, float colorLerp) {
    const engine::Color combined = Combine(startColor, inputColor, combineMode);
    // The weight blends from the start to the finished result, after any looping: 0.9 plus 0.3
    // loops to 0.2, and at weight 0.5 that gives 0.55.
    return startColor + (combined - startColor) * Clamp(colorLerp);
}

// Adding 0.6 to 0.7 gives 1 with Add and 0.3 with AddLooped.
float CombineColorComponent(float startValue, float newValue, CombineMode combineMode) {
    switch (combineMode) {
        case CombineMode::Set:
            return Clamp(newValue);
        case CombineMode::Add:
            return Clamp(startValue + newValue);
        case CombineMode::Multiply:
            return Clamp(startValue * newValue);
        case CombineMode::Subtract:
            return Clamp(startValue - newValue);
        case CombineMode::AddLooped:
            return Loop(startValue + newValue);
        case CombineMode::SubtractLooped:
            return Loop(startValue - newValue);
    }
    return 0;
}

engine::Color GetColorFromAlphaMode(engine::Color inputColor, AlphaMode alphaMode) {
    if (alphaMode == AlphaMode::Discard) return inputColor.WithAlpha(1);
    if (alphaMode == AlphaMode::ConvertToBrightness)
        return ConvertAlphaToBrightness(inputColor, inputColor.a);
    return inputColor;
}

engine::Color ConvertAlphaToBrightness(engine::Color input, float alpha) {
    engine::Hsv hsv = engine::Hsv::Of(input);
    // A brightness of 0.8 with an alpha of 0.5 becomes 0.4; hue and saturation stay.
    hsv.brightness *= alpha;
    return hsv.ToColor();
}

}  // namespace Plotwright::ColorHelpers
