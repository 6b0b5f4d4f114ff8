/*
 * Averages the frame rate over stretches of game time and shows it in a coloured label. FrameStep
 * gathers one rate per frame while game time runs; once timeleft is used up, Measure turns the
 * sums into text and a colour and starts the next stretch.
 */
#include "core/debug/FPSDisplay.h"

#include <algorithm>
#include <cstdio>

#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/kernel/Time.h"
#include "engine/ui/Label.h"

namespace Plotwright {

ENGINE_FIELDS(FPSDisplay, numberColors, displayLabel, updateInterval)
ENGINE_FIELDS(FPSDisplay::NumberColor, lowerThanNumber, lowerThanColor)

void FPSDisplay::EnableStep() {
    if (displayLabel) displayLabel->Owner()->SetActive(true);
}

void FPSDisplay::DisableStep() {
    if (displayLabel) displayLabel->Owner()->SetActive(false);
}

void FPSDisplay::FrameStep() {
    timeleft -= engine::Time::Delta();
    // While the game stands still there is nothing to measure.
    if (engine::Time::Delta() > 0) {
        accum += 1 / engine::Time::UnscaledDelta();
        ++frames;
    }
    // Without a counted frame Measure would divide by zero.
    if (timeleft <= 0 && frames > 0) Measure();
    if (!displayLabel) return;
    displayLabel->color = displayColor;
    displayLabel->text = displayString;
}

void FPSDisplay::Measure() {
    const float fps = accum / static_cast<float>(frames);
    char text[32];
    std::snprintf(text, sizeof text, "%.2f FPS", fps);
    displayString = text;
    auto color = std::ranges::find_if(
        numberColors, [fps](const NumberColor& each) { return fps < each.lowerThanNumber; });
    // No bound lies above this rate: 75 with the bounds 10, 30 and 60 steps back from the end to
    // the entry for 60.
    if (color == numberColors.end() && !numberColors.empty()) --color;
    displayColor = color == numberColors.end() ? engine::Color::Black() : color->lowerThanColor;
    accum = 0;
    frames = 0;
    timeleft = updateInterval;
}

}  // namespace Plotwright
