#pragma once

#include <string>

#include "engine/data/Enum.h"
#include "engine/kernel/Asset.h"
#include "engine/math/Curve.h"

namespace Plotwright {

// An authored rumble: what the slow, heavy motor of a gamepad does over the clip's time, and what
// the fast, light one does. Everyone who plays it shares it.
class HapticClip : public engine::Asset {
    ENGINE_CLASS(HapticClip, engine::Asset)

public:
    // How a motor's value goes together with those of other clips.
    enum class BlendMode { Additive, Max, Exclusive };
    MEMBER_ENUM_NAMES(BlendMode, Additive, Max, Exclusive)

    struct GenericRumbleData {
        ENGINE_RECORD(GenericRumbleData)
        BlendMode lowFrequencyBlendMode = BlendMode::Additive;
        BlendMode highFrequencyBlendMode = BlendMode::Additive;
        int priority = 128;  // the lowest one counts among the exclusive clips
        // 0 to 1, while the clip goes from 0 to 1.
        engine::Curve lowFrequencyMotor = engine::Curve::Line({0, 1}, {1, 0});
        engine::Curve highFrequencyMotor = engine::Curve::Line({0, 1}, {1, 0});
        float intensity = 1, lowFrequencyIntensity = 1, highFrequencyIntensity = 1;
        float duration = 1;  // in seconds
        float speedMultiplier = 1;
        std::string generationLog;  // how HapticsExt made the curves, if it did
    };
    GenericRumbleData genericRumbleData;

    // What a single play of it changes.
    struct SharedModifiers {
        ENGINE_RECORD(SharedModifiers)
        float intensity = 1, pitch = 1;  // its strength and its speed
        bool overridePan = false;        // no gamepad of ours has a left and a right
        float pan = 0;
    };
};

}  // namespace Plotwright
