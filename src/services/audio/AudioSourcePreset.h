#pragma once

#include <string>

#include "engine/kernel/Component.h"
#include "services/audio/AudioClipPreset.h"

namespace engine {
class SoundSource;
}

namespace Plotwright {

// Lets the sound source of its object play a preset of the library. Whatever starts the source, it
// begins again with a clip, a volume and a pitch drawn from the preset.
class AudioSourcePreset : public engine::Component {
    ENGINE_CLASS(AudioSourcePreset, engine::Component)

public:
    std::string presetKey;
    // The fields of customPreset that take the place of the library's.
    AudioClipPresetOverrides presetOverrides;
    AudioClipPreset customPreset;

    void PlayWithPreset();

    // --- Replace a field, or take the library's again. Heard from the next start on.
    void SetOverrideClip(engine::SoundClip* clip);
    void SetOverrideMinVolume(float minVolume);
    void SetOverrideMaxVolume(float maxVolume);
    void SetOverrideMinMaxVolume(float minVolume, float maxVolume);
    void SetOverrideVolume(float volume) { SetOverrideMinMaxVolume(volume, volume); }
    void SetOverrideMinPitch(float minPitch);
    void SetOverrideMaxPitch(float maxPitch);
    void SetOverrideMinMaxPitch(float minPitch, float maxPitch);
    void SetOverridePitch(float pitch) { SetOverrideMinMaxPitch(pitch, pitch); }
    void SetOverridePriority(int priority);
    void SetOverrideStereoPan(float pan);
    void SetOverrideBypassEffects(bool bypass);
    void SetOverrideBypassListenerEffects(bool bypass);
    void SetOverrideBypassReverbZones(bool bypass);

    void RemoveAllOverrides() { presetOverrides = {}; }
    void RemoveOverrideClip() { presetOverrides.subclips = false; }
    void RemoveOverrideMinVolume() { presetOverrides.minRandomVolume = false; }
    void RemoveOverrideMaxVolume() { presetOverrides.maxRandomVolume = false; }
    void RemoveOverrideVolume();
    void RemoveOverrideMinPitch() { presetOverrides.minRandomPitch = false; }
    void RemoveOverrideMaxPitch() { presetOverrides.maxRandomPitch = false; }
    void RemoveOverridePitch();
    void RemoveOverridePriority() { presetOverrides.priority = false; }
    void RemoveOverrideStereoPan() { presetOverrides.stereoPan = false; }
    void RemoveOverrideBypassEffects() { presetOverrides.bypassEffects = false; }
    void RemoveOverrideBypassListenerEffects() { presetOverrides.bypassListenerEffects = false; }
    void RemoveBypassReverbZones() { presetOverrides.bypassReverbZones = false; }

protected:
    void WakeStep() override;
    void FrameStep() override;

private:
    engine::SoundSource* m_audioSource = nullptr;
    bool isPlaying = false;  // as of the last frame
};

}  // namespace Plotwright
