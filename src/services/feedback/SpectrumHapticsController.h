#pragma once

#include <array>
#include <optional>
#include <vector>

#include "core/containers/SDictionary.h"
#include "core/managers/GameManagementBehaviour.h"
#include "engine/sound/SoundSource.h"
#include "engine/sound/Spectrum.h"
#include "services/input/InputSystemHelper.h"

namespace Plotwright {

// How the frequencies that are heard become four numbers.
struct OutputSpectrumSettings {
    ENGINE_RECORD(OutputSpectrumSettings)

    struct GroupSettings {
        ENGINE_RECORD(GroupSettings)
        std::vector<int> indexesToSample;  // in the spectrum; their average counts
        float exponent = 1, multiplier = 1;
        float floor = 0, maxValue = 1;  // what is less than the floor counts as 0
    };
    struct ControllerSettings {
        ENGINE_RECORD(ControllerSettings)
        int sampleCount = 64;  // frequencies in the spectrum, up to 4096
        int channel = 0;       // left; 1 is right
        engine::SpectrumWindow fftWindow = engine::SpectrumWindow::Rectangular;
        float sharedMultiplier = 1;
        GroupSettings amplitudeLowSettings, amplitudeHighSettings;
        GroupSettings frequencyLowSettings, frequencyHighSettings;
    };
    ControllerSettings defaultSettings;
    SDictionary<InputSystemHelper::InputType, ControllerSettings> controllerOverrideSettings;
};

struct SpectrumOutputState {
    bool runSpectrumOutput = false;
    engine::Ref<engine::SoundSource> spectrumOutputAudioSource;  // none: all that is heard
    OutputSpectrumSettings spectrumOutputSettings;
    float outputIntensityMultiplier = 1;
};

// Turns the sound that plays into numbers for rumble and for lights.
class SpectrumHapticsController : public GameManagementBehaviour<SpectrumHapticsController>,
                                  public SpectrumOutputState {
    ENGINE_CLASS(SpectrumHapticsController, engine::Component)

public:
    // Low and high amplitude, low and high frequency, each 0 to 1; and the largest of them.
    std::array<float, 4> outputData{};
    float compositeMotorOutputMax = 0;
    // Where a motor begins, before any clips: the slow one when isLow. 0 while this doesn't run.
    static float MotorOutput(bool isLow);

    // --- For who borrows it for a while
    void BackupCurSpectrumOutputState() { m_backup = *this; }
    // False without a backup. Clearing that also lets go of the source.
    bool RestoreSpectrumOutputState(bool clearBackup);

protected:
    void FixedStep() override;

private:
    const OutputSpectrumSettings::ControllerSettings& GetCurSpectrumOutputControllerSettings()
        const;
    void UpdateOutputSpectrum();
    float UpdateGroup(const OutputSpectrumSettings::ControllerSettings& settings,
                      const OutputSpectrumSettings::GroupSettings& group) const;

    std::vector<float> spectrum;
    std::optional<SpectrumOutputState> m_backup;
};

}  // namespace Plotwright
