#pragma once

#include <string>

#include "engine/kernel/SceneObject.h"
#include "engine/sound/SoundSource.h"
#include "services/audio/AudioClipPreset.h"

namespace Plotwright {

// Plays one sound at a time for AudioPool: after a delay, faded in, to its end or until it is faded
// out or stopped. Then it is free for another one. It is heard from the end of the frame in which
// it was started, so there is time to say where.
class AudioPoolElement : public engine::Component {
    ENGINE_CLASS(AudioPoolElement, engine::Component)

public:
    enum class State { NotPlaying, InStartDelay, FadeIn, Playing, FadeOut };
    MEMBER_ENUM_NAMES(State, NotPlaying, InStartDelay, FadeIn, Playing, FadeOut)

    engine::SoundSource* audioSource = nullptr;
    std::string stringTag;  // its caller's, empty when free
    int handOutNumber = 0;  // another one for each sound that it has played

    State state() const { return m_state; }
    bool InPlayRoutine() const { return static_cast<bool>(playRoutine); }  // it is in use

    // --- Where it is heard from, together with the source's own settings
    engine::Ref<engine::SceneObject> worldTransform;  // it follows that one, if there is any
    engine::Vector3 worldTransformOffset;
    void Reset3DSettings();  // the same from everywhere

    // --- Its volume. It moves on while the sound plays.
    float nativeVolume() const { return m_nativeVolume; }       // that it was started with
    void SetMoveTargetVolume(float targetVolume, float speed);  // so much a second
    void SetAllVolumeValues(float newVolume);                   // at once
    void ScaleNativeVolume(float newVolume);                    // keeps what it is relative to it

    // --- Its end
    void StopPlayRoutine();
    void StartFadeOut(float duration);  // seconds from full volume; not in the frame of its start
    void SetPaused(bool paused);        // also before it is heard

    AudioSourceSpeakerMode speakerMode() const { return m_speakerMode; }
    void SetSpeakerMode(AudioSourceSpeakerMode mode);
    float gamepadVolumeMultiplier = 1;
    // The half that a gamepad's speaker would play, when both play.
    engine::Ref<AudioPoolElement> linkedNormalAndGamepadAudioPoolElement;

protected:
    void WakeStep() override;

private:
    friend class AudioPool;
    void StartPlayRoutine(const AudioClipPreset& preset, bool loop, float startDelay,
                          float fadeInTime, bool unscaledTime);
    void StartPlayRoutine(engine::SoundClip* clip, engine::SoundGroup* audioMixerGroup,
                          float volume, float pitch, float pan, bool loop, float startDelay,
                          float fadeInTime, bool unscaledTime, AudioSourceSpeakerMode mode,
                          float gamepadMultiplier);
    void ResetState();
    void Begin(bool loop, float startDelay, float fadeInTime, bool unscaledTime);

    engine::Routine Play(float startDelay, float fadeInTime);
    void FollowWorldTransform();
    void MoveVolume(float fadeInTime);

    State m_state = State::NotPlaying;
    engine::Routine playRoutine;
    bool useUnscaledTime = false, m_isPaused = false;
    float m_nativeVolume = 1, curVolume = 1;
    float moveTargetVolume = 1, moveTargetVolumeSpeed = 0;
    float fadeOutDuration = 0;
    AudioSourceSpeakerMode m_speakerMode = AudioSourceSpeakerMode::Normal;
};

}  // namespace Plotwright
