/*
 * Turns the samples of a sound into two motor curves and writes playback modifiers into rumble
 * data. For each motor the samples are cut into stretches, the peak of each stretch is shaped by
 * the settings into a key, needless keys are dropped, and the slopes are set to join the rest by
 * straight lines. Curve times run from 0 to 1, and the length in seconds is stored beside them.
 */
#include "services/feedback/HapticsExt.h"

#include <algorithm>
#include <cmath>

#include "core/utilities/TextForm.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundFile.h"

namespace Plotwright {
namespace {

using engine::Curve;
using Settings = HapticsExt::GenericRumbleDataGenerationSettings;

// A precision of 1000 gives keys at samples 0, 1000, 2000 and so on, a negative one gives a key at
// each sample, and 0 only at the first. Handling 0 first also keeps it out of the modulo.
bool HasKey(int sample, int precision) {
    if (precision == 0) return sample == 0;
    return precision < 0 || sample % precision == 0;
}

// A key that lies on a level line between its neighbours says nothing.
std::vector<Curve::Key> WithoutLevelKeys(const std::vector<Curve::Key>& keys) {
    std::vector<Curve::Key> kept;
    for (size_t i = 0; i < keys.size(); ++i) {
        const bool isInner = i > 0 && i + 1 < keys.size();
        // Neighbours are compared in the full list, not in the kept one, so a level run keeps both
        // its ends: of the values 0, 0, 0, 1 only the second goes.
        if (!isInner || keys[i].value != keys[i - 1].value || keys[i].value != keys[i + 1].value)
            kept.push_back(keys[i]);
    }
    return kept;
}

// `side` is 1 for the samples above 0 and -1 for those below.
Curve MotorCurve(const std::vector<float>& samples, float side, const Settings& settings) {
    const int count = static_cast<int>(samples.size());
    std::vector<Curve::Key> keys;
    float peak = 0;
    for (int i = 0; i < count; ++i) {
        // Samples of the other side turn negative here and can't raise the peak, which starts each
        // stretch at 0.
        peak = std::max(peak, side * samples[i]);
        if (!HasKey(i, settings.precision)) continue;
        float value = std::pow(peak, settings.exponent) * settings.multiplier;
        // Silence stays at 0 instead of being lifted by the offset. A peak of 0.5 with exponent 2,
        // multiplier 2 and offset 0.1 becomes 0.25 * 2 + 0.1 = 0.6.
        if (value > 0) value += settings.offset;
        keys.push_back(
            {static_cast<float>(i) / static_cast<float>(count), std::clamp(value, 0.0f, 1.0f)});
        peak = 0;
    }
    keys.push_back({1, std::max(side * samples.back(), 0.0f)});
    Curve curve{WithoutLevelKeys(keys)};
    for (size_t i = 1; i < curve.keys.size(); ++i) {
        Curve::Key &from = curve.keys[i - 1], &to = curve.keys[i];
        // Both ends of a segment get its own rise over run. This must come after the level keys
        // are dropped, since that changes which keys are neighbours.
        from.slopeBehind = to.slopeBefore = (to.value - from.value) / (to.time - from.time);
    }
    return curve;
}

std::string TextOf(const Settings& settings) {
    return " prec=" + TextForm(settings.precision) + " exp=" + TextForm(settings.exponent) +
           " mult=" + TextForm(settings.multiplier) + " offset=" + TextForm(settings.offset);
}

}  // namespace

void HapticsExt::GenerateFromAudioClip(HapticClip::GenericRumbleData& data,
                                       const engine::SoundClip* audioClip,
                                       const Settings& lowFrequencySettings,
                                       const Settings& highFrequencySettings,
                                       bool writeGenerationLog) {
    if (!audioClip) return;
    engine::SoundFile file(audioClip->Path());
    std::vector<float> samples(static_cast<size_t>(file.Frames() * file.Channels()));
    // MotorCurve reads the last sample and divides by the count, so it must not be given an empty
    // list. The data then keeps what it had.
    if (samples.empty()) return;
    file.Read(0, file.Frames(), samples.data());
    data.duration = audioClip->Seconds();
    data.lowFrequencyMotor = MotorCurve(samples, -1, lowFrequencySettings);
    data.highFrequencyMotor = MotorCurve(samples, 1, highFrequencySettings);
    if (writeGenerationLog)
        data.generationLog = "\"" + audioClip->Name() + "\" {Low}" + TextOf(lowFrequencySettings) +
                             "  {High}" + TextOf(highFrequencySettings);
}

void HapticsExt::OverwriteWithModifiers(HapticClip::GenericRumbleData& data, float intensity,
                                        float intensityLow, float intensityHigh, float pitch) {
    // The values replace the old ones and aren't multiplied into them, so calling this on each
    // frame doesn't add up.
    data.intensity = intensity;
    data.lowFrequencyIntensity = intensityLow;
    data.highFrequencyIntensity = intensityHigh;
    data.speedMultiplier = pitch;
}

}  // namespace Plotwright
