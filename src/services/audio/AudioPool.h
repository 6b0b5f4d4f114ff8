#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/managers/GameManagementBehaviour.h"
#include "services/audio/AudioManager.h"
#include "services/audio/AudioPoolElement.h"

namespace Plotwright {

// Plays every sound that has no place of its own in a scene:
//
//     AudioPool::Instance()->Play(AudioLibrary::Instance()->GetPreset("Door"));
//
// Each one gets an element until it is over. Whoever keeps the element for longer than a moment
// compares its handOutNumber: it may be playing something else by then.
class AudioPool : public GameManagementBehaviour<AudioPool> {
    ENGINE_CLASS(AudioPool, engine::Component)

public:
    int maxPoolSize = 30;  // sounds at once

    // --- Start a sound. None when there is nothing to play, or no room for it. The tag is how
    // others find it again.
    AudioPoolElement* Play(const AudioClipPreset* preset, bool loop = false, float startDelay = 0,
                           float fadeInTime = 0, bool useUnscaledTime = false,
                           std::string_view stringTag = {});
    AudioPoolElement* Play(engine::SoundClip* clip, AudioManager::MixerGroupType mixerGroupType,
                           float volume = 1, float pitch = 1, float pan = 0, bool loop = false,
                           float startDelay = 0, float fadeInTime = 0, bool useUnscaledTime = false,
                           std::string_view stringTag = {},
                           AudioSourceSpeakerMode speakerMode = AudioSourceSpeakerMode::Normal,
                           float gamepadVolumeMultiplier = 1);
    AudioPoolElement* Play(engine::SoundClip* clip, engine::SoundGroup* audioMixerGroup,
                           float volume = 1, float pitch = 1, float pan = 0, bool loop = false,
                           float startDelay = 0, float fadeInTime = 0, bool useUnscaledTime = false,
                           std::string_view stringTag = {},
                           AudioSourceSpeakerMode speakerMode = AudioSourceSpeakerMode::Normal,
                           float gamepadVolumeMultiplier = 1);

    // --- Find what plays
    using Elements = std::vector<AudioPoolElement*>;
    const Elements& pool() const { return m_pool; }              // all that there are
    const Elements& unusedPool() const { return m_unusedPool; }  // the next one to be used first
    const Elements& activePool() const { return m_activePool; }  // the one used longest first
    bool AudioClipIsPlaying(const engine::SoundClip* audioClip) const;
    bool AudioClipIsPlaying(const engine::SoundClip* audioClip, float matchVolume,
                            float matchPitch) const;
    Elements GetAudioPoolElementsWithStringTag(std::string_view stringTag) const;
    // Clips of the same name count as the same.
    Elements GetAudioPoolElementsPlayingClip(const engine::SoundClip* audioClip) const;
    Elements GetAudioPoolElementsPlayingClip(std::string_view clipName) const;
    AudioPoolElement* GetAudioPoolElementPlayingClip(const engine::SoundClip* audioClip) const;

    // --- End or pause what plays. A fade-out takes `duration` seconds from full volume.
    void StopAudioPoolElementsPlayingClip(const engine::SoundClip* audioClip);
    void StopAudioPoolElementsWithStringTag(const std::vector<std::string>& stringTags);
    void StopAllAudioPoolElements();
    void FadeOutAudioPoolElementsWithStringTag(std::string_view stringTag, float duration);
    void FadeOutAllAudioPoolElements(float duration);
    void SetCurrentlyPlayingAudioPaused(bool setPaused, std::string_view stringTag);  // "": all

protected:
    virtual AudioPoolElement* Prepare();  // a free element; none when all are in use

private:
    friend class AudioPoolElement;
    void AudioElementFinished(AudioPoolElement& element);

    Elements m_pool, m_unusedPool, m_activePool;
};

}  // namespace Plotwright
