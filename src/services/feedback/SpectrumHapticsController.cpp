/*
 * Turns the spectrum of a playing sound into four output values from 0 to 1. On each fixed step on
 * which haptics may update, it reads the spectrum with the settings for the current input device
 * and reduces each group of chosen indexes to one number. The results stay in outputData, where
 * MotorOutput picks up the frequency pair.
 */
#include "services/feedback/SpectrumHapticsController.h"

#include <algorithm>
#include <cmath>

#include "core/containers/SDictionaryType.h"
#include "engine/data/Fields.h"
#include "services/feedback/HapticsWrapper.h"

namespace Plotwright {

using ControllerSettings = OutputSpectrumSettings::ControllerSettings;
using GroupSettings = OutputSpectrumSettings::GroupSettings;

ENGINE_FIELDS(OutputSpectrumSettings::GroupSettings, indexesToSample, exponent, multiplier, floor,
              maxValue)
ENGINE_FIELDS(OutputSpectrumSettings::ControllerSettings, sampleCount, channel, fftWindow,
              sharedMultiplier, amplitudeLowSettings, amplitudeHighSettings, frequencyLowSettings,
              frequencyHighSettings)
ENGINE_FIELDS(OutputSpectrumSettings, defaultSettings, controllerOverrideSettings)
ENGINE_FIELDS(SpectrumHapticsController, runSpectrumOutput, spectrumOutputAudioSource,
              spectrumOutputSettings, outputIntensityMultiplier)

float SpectrumHapticsController::MotorOutput(bool isLow) {
    // Outputs of the last update stay stored after the spectrum is switched off, so the flag is
    // checked here to keep them from sounding on.
    if (!HasInstance() || !Instance()->runSpectrumOutput) return 0;
    // The positions follow the order in which UpdateOutputSpectrum fills the array: 2 is the low
    // frequency group and 3 the high one. Change both together.
    return Instance()->outputData[isLow ? 2 : 3];
}

void SpectrumHapticsController::FixedStep() {
    if (runSpectrumOutput && HapticsWrapper::Instance()->CanUpdateHaptics()) UpdateOutputSpectrum();
}

void SpectrumHapticsController::UpdateOutputSpectrum() {
    const ControllerSettings& settings = GetCurSpectrumOutputControllerSettings();
    // The size decides how many values are read, and it must be set before the groups look up
    // their indexes.
    spectrum.resize(static_cast<size_t>(std::clamp(settings.sampleCount, 0, 4096)));
    engine::ReadSpectrum(spectrumOutputAudioSource, std::clamp(settings.channel, 0, 1),
                         settings.fftWindow, spectrum);
    outputData = {UpdateGroup(settings, settings.amplitudeLowSettings),
                  UpdateGroup(settings, settings.amplitudeHighSettings),
                  UpdateGroup(settings, settings.frequencyLowSettings),
                  UpdateGroup(settings, settings.frequencyHighSettings)};
    compositeMotorOutputMax = std::ranges::max(outputData);
}

float SpectrumHapticsController::UpdateGroup(const ControllerSettings& settings,
                                             const GroupSettings& group) const {
    // This keeps the average below from dividing by 0.
    if (group.indexesToSample.empty()) return 0;
    float sum = 0;
    for (int index : group.indexesToSample)
        if (index >= 0 && index < static_cast<int>(spectrum.size())) sum += spectrum[index];
    // Indexes outside the spectrum add nothing but still count: of four indexes with one outside,
    // the sum of three is divided by 4.
    const float average = sum / static_cast<float>(group.indexesToSample.size());
    float value = std::pow(average, group.exponent) * group.multiplier;
    // The floor and the maximum apply before the shared multipliers. An average of 0.5 with
    // exponent 2 and multiplier 2 gives 0.5; a floor of 0.1 lets it pass, a maximum of 0.4 cuts it
    // to 0.4, and only then is it scaled.
    if (value < group.floor) value = 0;
    value = std::min(value, group.maxValue) * settings.sharedMultiplier * outputIntensityMultiplier;
    return std::clamp(value, 0.0f, 1.0f);
}

const ControllerSettings& SpectrumHapticsController::GetCurSpectrumOutputControllerSettings()
    const {
    const ControllerSettings* own =
        InputSystemHelper::HasInstance()
            ? spectrumOutputSettings.controllerOverrideSettings.TryGetValue(
                  InputSystemHelper::Instance()->inputType)
            : nullptr;
    // Devices without an entry of their own, or a missing input helper, get the default settings.
    return own ? *own : spectrumOutputSettings.defaultSettings;
}

bool SpectrumHapticsController::RestoreSpectrumOutputState(bool clearBackup) {
    if (!m_backup) return false;
    // Only the SpectrumOutputState part of this object is assigned; its other members stay as they
    // are.
    static_cast<SpectrumOutputState&>(*this) = *m_backup;
    // Without clearing, the backup remains and can be restored again. With it, a second call
    // returns false, and the audio source is let go as well.
    if (clearBackup) {
        m_backup.reset();
        spectrumOutputAudioSource = nullptr;
    }
    return true;
}

}  // namespace Plotwright
