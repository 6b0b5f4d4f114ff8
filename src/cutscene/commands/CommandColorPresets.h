/*
 * Computes the tints for command categories at compile time, so they cost nothing at run time and
 * can be used in other constants. OfHue fixes value and alpha at 1 and hands hue and saturation to
 * HSVAToRGBA; related categories share a hue and differ in saturation.
 */
#pragma once

#include <algorithm>

#include "engine/math/Color.h"

// One colour for each category of commands.
namespace Plotwright::CommandColorPresets {

// One formula serves all three channels, each starting at its own offset on a circle of six
// sectors. For hue 210 and saturation 0.7, hueDegrees / 60 is 3.5: red gets sector 2.5 and becomes
// 0.3, green gets 0.5 and becomes 0.65, blue gets 4.5 and stays 1.
constexpr engine::Color HSVAToRGBA(float hueDegrees, float saturation, float value, float alpha) {
    auto channel = [=](float offset) {
        float sector = offset + hueDegrees / 60;
        // One subtraction undoes one turn, so the hue has to lie between 0 and 360.
        if (sector >= 6) sector -= 6;
        return value - value * saturation * std::clamp(std::min(sector, 4 - sector), 0.0f, 1.0f);
    };
    return {channel(5), channel(3), channel(1), alpha};
}

constexpr engine::Color OfHue(float degrees, float saturation = 0.7f) {
    return HSVAToRGBA(degrees, saturation, 1, 1);
}

inline constexpr engine::Color defaultColor = engine::Color::White();
inline constexpr engine::Color dialogueColor = OfHue(210);
inline constexpr engine::Color controlFlowColor = OfHue(60);
inline constexpr engine::Color flowLabelColor = OfHue(60, 0.25f);
inline constexpr engine::Color RURUrezaColor = OfHue(120);
inline constexpr engine::Color dataColor = OfHue(30);
inline constexpr engine::Color audioColor = OfHue(180);
inline constexpr engine::Color uiColor = OfHue(10, 0.35f);
inline constexpr engine::Color terminationColor = OfHue(0, 0.35f);
inline constexpr engine::Color moveColor = OfHue(80, 0.35f);
inline constexpr engine::Color screenEffectsColor = OfHue(140, 0.35f);
inline constexpr engine::Color debugColor = OfHue(60, 0.7f / 3);
inline constexpr engine::Color systemColor = OfHue(140, 0.7f / 3);
inline constexpr engine::Color animationColor = OfHue(160);

}  // namespace Plotwright::CommandColorPresets
