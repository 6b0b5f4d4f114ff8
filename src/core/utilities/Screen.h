#pragma once

#include "engine/data/Enum.h"
#include "engine/math/Rect.h"

namespace Plotwright {

// How the game's picture, which has a fixed size in pixels, fills a screen of any size.
enum class ScreenScalingMode {
    FitToScreen,          // as large as it can be with its own proportions
    LetterboxedIntScale,  // at the largest whole scale, so that all its pixels are alike
    StretchToFill,
};
ENUM_NAMES(ScreenScalingMode, FitToScreen, LetterboxedIntScale, StretchToFill)

namespace UtilityFunctions {

// The largest whole scale at which the picture fits on the screen; 0 when the screen is smaller.
int MaxIntScaleAtResolution(int screenWidth, int screenHeight, int nativePixelResWidth,
                            int nativePixelResHeight);
int MaxIntScaleAtCurrentResolution(int nativePixelResWidth, int nativePixelResHeight);

// The part of the screen that the picture fills, in its middle, in whole pixels.
engine::Rect PixelRectAtCurrentResolution(int nativePixelResWidth, int nativePixelResHeight,
                                          ScreenScalingMode screenScalingMode);

}  // namespace UtilityFunctions
}  // namespace Plotwright
