/*
 * Works out where a picture of fixed pixel size goes in the game's window. A size is chosen by the
 * scaling mode and then centred, while the whole-number scales are computed apart from that. The
 * window is asked at each call, so a result no longer fits once its size changes. Native sizes are
 * divisors and must not be 0.
 */
#include "core/utilities/Screen.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "engine/kernel/Game.h"
#include "engine/window/Window.h"

namespace Plotwright::UtilityFunctions {
namespace {

engine::Vector2 ScreenSize() {
    const engine::Window& window = *engine::Game::Current().window;
    return {static_cast<float>(window.Width()), static_cast<float>(window.Height())};
}

engine::Vector2 ScaledSize(engine::Vector2 screen, engine::Vector2 native, ScreenScalingMode mode) {
    switch (mode) {
        case ScreenScalingMode::FitToScreen:
            // A screen wider in proportion keeps its full height: 320 by 240 on 1920 by 1080
            // becomes 1440 by 1080.
            if (screen.x / screen.y > native.x / native.y)
                return {std::floor(screen.y / native.y * native.x), screen.y};
            return {screen.x, std::floor(screen.x / native.x * native.y)};
        case ScreenScalingMode::LetterboxedIntScale:
            // The tighter side decides: 1920 / 320 = 6 and 1080 / 240 = 4.5 give scale 4, so 1280
            // by 960.
            return native * std::floor(std::min(screen.x / native.x, screen.y / native.y));
        case ScreenScalingMode::StretchToFill:
            return screen;
    }
    throw std::out_of_range("screenScalingMode: " + engine::EnumName(mode));
}

}  // namespace

int MaxIntScaleAtResolution(int screenWidth, int screenHeight, int nativePixelResWidth,
                            int nativePixelResHeight) {
    return std::min(screenWidth / nativePixelResWidth, screenHeight / nativePixelResHeight);
}

int MaxIntScaleAtCurrentResolution(int nativePixelResWidth, int nativePixelResHeight) {
    const engine::Window& window = *engine::Game::Current().window;
    return MaxIntScaleAtResolution(window.Width(), window.Height(), nativePixelResWidth,
                                   nativePixelResHeight);
}

engine::Rect PixelRectAtCurrentResolution(int nativePixelResWidth, int nativePixelResHeight,
                                          ScreenScalingMode screenScalingMode) {
    const engine::Vector2 native{static_cast<float>(nativePixelResWidth),
                                 static_cast<float>(nativePixelResHeight)};
    const engine::Vector2 screen = ScreenSize();
    const engine::Vector2 size = ScaledSize(screen, native, screenScalingMode);
    const engine::Vector2 margin = (screen - size) / 2;
    // Half of an odd margin would fall between pixels: 60.5 becomes 60, and the spare pixel goes
    // to the far side.
    return {std::floor(margin.x), std::floor(margin.y), size.x, size.y};
}

}  // namespace Plotwright::UtilityFunctions
