/*
 * Changes chosen channels of a colour by a single number. ApplyTo takes the number from a
 * constant, a curve, the haptics controller's output or a random draw, and Merge puts it into the
 * channels that the mask names. Red, green, blue and alpha come first, then the hue, saturation
 * and brightness of what that gave. GetLogString puts the same step into words for the colour log.
 */
#include "core/colour/ColorComponentModifierData.h"

#include "core/utilities/Enums.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/Random.h"
#include "engine/math/Hsv.h"
#include "services/feedback/SpectrumHapticsController.h"

namespace Plotwright::ColorHelpers {

ENGINE_FIELDS(ColorComponentModifierData, combineMode, colorParameterMask, modifierType,
              constantValue1, constantValue2, parameterCurve, remapCurve)

namespace {

float SpectrumOutput(const engine::Curve& remapCurve) {
    // Without a controller the 0 is still merged like another number: Set brings a masked channel
    // to 0, while Add leaves one between 0 and 1 as it was.
    if (!SpectrumHapticsController::HasInstance()) {
        engine::LogError(
            "ColorHelpers.ApplyColorModifier with ColorModifierType.SpectrumAudioOutput: No "
            "SpectrumHapticsControllerInstance!");
        return 0;
    }
    const float output = SpectrumHapticsController::Instance()->compositeMotorOutputMax;
    // Without keys the curve is skipped and the output goes through unchanged.
    return remapCurve.keys.empty() ? output : remapCurve.At(output);
}

engine::Color Merge(engine::Color color, float value, ColorParameter mask, CombineMode mode) {
    auto merge = [&](ColorParameter parameter, float& channel) {
        if (UtilityFunctions::EnumMaskIncludes(mask, parameter))
            channel = CombineColorComponent(channel, value, mode);
    };
    merge(ColorParameter::Red, color.r);
    merge(ColorParameter::Green, color.g);
    merge(ColorParameter::Blue, color.b);
    merge(ColorParameter::Alpha, color.a);

    // Read after the merges above, so a mask of red and saturation changes the saturation of the
    // colour with its new red. The way back from hue, saturation and brightness needs the merged
    // alpha put in again.
    engine::Hsv hsv = engine::Hsv::Of(color);
    const engine::Hsv before = hsv;
    merge(ColorParameter::Hue, hsv.hue);
    merge(ColorParameter::Saturation, hsv.saturation);
    merge(ColorParameter::Brightness, hsv.brightness);
    // Going there and back isn't exact, and mostly there's no need to.
    return hsv == before ? color : hsv.ToColor().WithAlpha(color.a);
}

std::string Letters(ColorParameter mask) {
    std::string letters = "[";
    constexpr std::pair<ColorParameter, char> all[] = {
        {ColorParameter::Red, 'R'},        {ColorParameter::Green, 'G'},
        {ColorParameter::Blue, 'B'},       {ColorParameter::Hue, 'H'},
        {ColorParameter::Saturation, 'S'}, {ColorParameter::Brightness, 'V'}};
    for (auto [parameter, letter] : all)
        if (UtilityFunctions::EnumMaskIncludes(mask, parameter)) letters += letter;
    return letters + "]";
}

}  // namespace

engine::Color ColorComponentModifierData::ApplyTo(engine::Color color, float time) const {
    auto merged = [&](float value) { return Merge(color, value, colorParameterMask, combineMode); };
    switch (modifierType) {
        case ColorModifierType::Constant:
            return merged(constantValue1);
        case ColorModifierType::ParameterCurve:
            return merged(parameterCurve.At(time));
        case ColorModifierType::SpectrumAudioOutput:
            return merged(SpectrumOutput(remapCurve));
        case ColorModifierType::RandomBetween2Constants:
            // Drawn once per call, so the masked channels share one number, and the next call
            // draws again.
            return merged(engine::RandomForLooks::Range(constantValue1, constantValue2));
    }
    return color;
}

// Names the kind of number and not its amount: Set with a constant on red and hue reads "Set [RH]
// to Constant".
std::string ColorComponentModifierData::GetLogString() const {
    const std::string channels = Letters(colorParameterMask),
                      value = engine::EnumName(modifierType);
    switch (combineMode) {
        case CombineMode::Set:
            return "Set " + channels + " to " + value;
        case CombineMode::Add:
            return "Add " + value + " to " + channels;
        case CombineMode::Multiply:
            return "Multply " + channels + " by " + value;
        case CombineMode::Subtract:
            return "Subtract " + value + " from " + channels;
        case CombineMode::AddLooped:
            return "Add (looped) " + value + " to " + channels;
        case CombineMode::SubtractLooped:
            return "Subtract (looped)" + value + " from " + channels;
    }
    return "";
}

}  // namespace Plotwright::ColorHelpers
