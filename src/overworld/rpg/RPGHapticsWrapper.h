#pragma once

#include "overworld/rpg/RPGSoundType.h"
#include "services/feedback/HapticsWrapper.h"

namespace engine {
class SoundClip;
}

namespace Plotwright {

// Lets the player feel what is heard: single sounds by the clips that the haptics database has for
// them, and music by its frequencies.
class RPGHapticsWrapper : public DerivedManager<RPGHapticsWrapper, HapticsWrapper> {
    ENGINE_CLASS(RPGHapticsWrapper, HapticsWrapper)

public:
    // For a sound that a command plays. Without modifiers of the command's own only sound effects
    // are felt, and of these only those that the database lists for it.
    void TryPlayAudioCommandHaptics(const engine::SoundClip* clip, RPGSoundType soundType,
                                    bool overrideHaptics,
                                    const HapticClip::SharedModifiers& overrideModifiers);

    // --- Music, until it is stopped or the player leaves the maps. The preset is one of the
    // database's spectrumOutputPresets.
    // That of the clip with this name, from when it is heard on.
    void StartSpectrumVibration(const std::string& audioClipName, const std::string& presetKey);
    void StartSpectrumVibrationAll(const std::string& presetKey);  // of all that is heard
    void StopSpectrumVibration();
    void ApplySpectrumPreset(const std::string& presetKey);
    void SetOuputIntensityMultiplier(float multiplier);

protected:
    void EnableStep() override;
    void DisableStep() override;
    void FixedStep() override;

private:
    void RefreshSpectrumOutputAudioSource();

    std::string curSpectrumAudioClipName;  // empty: none
};

}  // namespace Plotwright
