#pragma once

#include "services/feedback/HapticClip.h"

namespace engine {
class SoundClip;
}

namespace Plotwright::HapticsExt {

// How loudness becomes the value of a motor: loudness ^ exponent * multiplier, and the offset where
// that isn't 0.
struct GenericRumbleDataGenerationSettings {
    int precision = 1000;  // a key for so many samples; -1: for each of them
    float exponent = 1, multiplier = 1, offset = 0;
};

// Makes the rumble of a sound, for authors: what lies above 0 in its samples drives the fast motor,
// what lies below 0 the slow one.
void GenerateFromAudioClip(HapticClip::GenericRumbleData& data, const engine::SoundClip* audioClip,
                           const GenericRumbleDataGenerationSettings& lowFrequencySettings,
                           const GenericRumbleDataGenerationSettings& highFrequencySettings,
                           bool writeGenerationLog);

void OverwriteWithModifiers(HapticClip::GenericRumbleData& data, float intensity,
                            float intensityLow, float intensityHigh, float pitch);

}  // namespace Plotwright::HapticsExt
