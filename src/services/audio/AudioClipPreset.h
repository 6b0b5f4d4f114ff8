#pragma once

#include <vector>

#include "engine/data/Enum.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundGroup.h"

namespace engine {
class SoundSource;
}

namespace Plotwright {

// Whether a sound is meant for the speaker inside a game controller. No such speaker can be reached
// here: Gamepad plays like Normal, and GamepadExclusive plays nothing.
enum class AudioSourceSpeakerMode { Normal, Gamepad, GamepadExclusive, NormalAndGamepad };
ENUM_NAMES(AudioSourceSpeakerMode, Normal, Gamepad, GamepadExclusive, NormalAndGamepad)

// Which fields of a preset another one replaces.
struct AudioClipPresetOverrides {
    ENGINE_RECORD(AudioClipPresetOverrides)
    bool subclips = false, audioMixerGroup = false;
    bool minRandomVolume = false, maxRandomVolume = false;
    bool minRandomPitch = false, maxRandomPitch = false;
    bool priority = false, stereoPan = false;
    bool bypassEffects = false, bypassListenerEffects = false, bypassReverbZones = false;
};

// An authored sound: one of several clips, each time a little different. AudioPool plays it. A file
// may write a single clip as its address.
struct AudioClipPreset {
    ENGINE_RECORD(AudioClipPreset)

    AudioClipPreset() = default;
    AudioClipPreset(engine::SoundClip* audioClip, engine::SoundGroup* audioMixerGroup, float volume,
                    float pitch);

    // A file may write just the clip's address.
    struct SubclipData {
        ENGINE_RECORD(SubclipData)
        engine::Ref<engine::SoundClip> audioClip;
        float chanceOfPlaying = 1;  // next to those of the other clips
        void ReadFrom(const engine::Json& from, engine::References& references);
    };
    std::vector<SubclipData> subclips;
    float minRandomVolume = 1, maxRandomVolume = 1;  // 0 to 1
    float minRandomPitch = 1, maxRandomPitch = 1;    // -3 to 3
    engine::Ref<engine::SoundGroup> audioMixerGroup;
    int priority = 128;  // when too many play at once, the lowest numbers are heard
    float stereoPan = 0;
    // The mixer has no effects yet that these could switch off.
    bool bypassEffects = false, bypassListenerEffects = false, bypassReverbZones = false;
    AudioSourceSpeakerMode speakerMode = AudioSourceSpeakerMode::Normal;
    float gamepadVolumeMultiplier = 1;

    void SetSingleAudioClip(engine::SoundClip* audioClip) { subclips = {{audioClip, 1}}; }
    void SetConstantVolume(float value);
    void SetConstantPitch(float value);

    engine::SoundClip* GetSingleAudioClip() const;  // the first one
    engine::SoundClip* ChooseAudioClip() const;
    float ChooseVolume() const;
    float ChoosePitch() const;

    void ReadFrom(const engine::Json& from, engine::References& references);

    // A copy in which the chosen fields are those of the other preset.
    AudioClipPreset CreateCloneWithOverrides(const AudioClipPresetOverrides& overrides,
                                             const AudioClipPreset& overridePreset) const;
    // Draws clip, volume and pitch; leaves alone whether the source plays and loops.
    static void ApplyPresetToAudioSource(const AudioClipPreset& preset,
                                         engine::SoundSource& audioSource);
};

}  // namespace Plotwright
