#pragma once

#include "engine/data/Enum.h"
#include "engine/math/Color.h"

namespace Plotwright::ColorHelpers {

// What a colour does to the one below it. The looped modes begin again at 0 where they pass 1.
enum class CombineMode { Set, Add, Multiply, Subtract, AddLooped, SubtractLooped };
ENUM_NAMES(CombineMode, Set, Add, Multiply, Subtract, AddLooped, SubtractLooped)

// A weight from 0 to 1 says how far the colour changes. The result isn't clamped.
engine::Color CombineColors(engine::Color startColor, engine::Color inputColor,
                            CombineMode combineMode, float colorLerp);
// A single channel. The result is clamped, except in the looped modes.
float CombineColorComponent(float startValue, float newValue, CombineMode combineMode);

enum class AlphaMode { Preserve, Discard, ConvertToBrightness };
ENUM_NAMES(AlphaMode, Preserve, Discard, ConvertToBrightness)

engine::Color GetColorFromAlphaMode(engine::Color inputColor, AlphaMode alphaMode);
// Opaque, and darker by the given alpha; the colour's own doesn't count.
engine::Color ConvertAlphaToBrightness(engine::Color input, float alpha);

}  // namespace Plotwright::ColorHelpers
