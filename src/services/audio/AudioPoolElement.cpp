/*
 * Takes one sound through its states in a coroutine. StartPlayRoutine clears the element, fills
 * the source and calls Begin, which starts Play; that waits out the delay, starts the source at
 * the end of the frame, then steps position and volume each frame. StartFadeOut only changes the
 * state, which Play acts on later, while StopPlayRoutine ends the routine at once. Both a natural
 * end and a stop lead through StopPlayRoutine, which gives the element back to AudioPool.
 */
#include "services/audio/AudioPoolElement.h"

#include <algorithm>

#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/Time.h"
#include "engine/math/MoveTowards.h"
#include "services/audio/AudioExt.h"
#include "services/audio/AudioPool.h"

namespace Plotwright {

using engine::MoveTowards;
using enum AudioSourceSpeakerMode;

ENGINE_FIELDS(AudioPoolElement)

void AudioPoolElement::WakeStep() {
    // The other methods use the source without a test, so it has to exist before the first sound
    // is started.
    audioSource = Owner()->AddComponent<engine::SoundSource>();
    audioSource->playOnAwake = false;
}

void AudioPoolElement::StartPlayRoutine(const AudioClipPreset& preset, bool loop, float startDelay,
                                        float fadeInTime, bool unscaledTime) {
    // This comes first, since it would wipe the speaker mode, multiplier and clip set below.
    ResetState();
    m_speakerMode = preset.speakerMode;
    gamepadVolumeMultiplier = preset.gamepadVolumeMultiplier;
    // The sound is split in two: this element plays as Normal, and a second one gets a copy of the
    // preset marked GamepadExclusive. That mark also keeps the second call from splitting again.
    // If the pool is full, the link is null and this half plays alone.
    if (preset.speakerMode == NormalAndGamepad) {
        m_speakerMode = Normal;
        AudioClipPreset forGamepad = preset;
        forGamepad.speakerMode = GamepadExclusive;
        linkedNormalAndGamepadAudioPoolElement =
            AudioPool::Instance()->Play(&forGamepad, loop, startDelay, fadeInTime, unscaledTime);
    }
    AudioClipPreset::ApplyPresetToAudioSource(preset, *audioSource);
    Begin(loop, startDelay, fadeInTime, unscaledTime);
}

void AudioPoolElement::StartPlayRoutine(engine::SoundClip* clip,
                                        engine::SoundGroup* audioMixerGroup, float volume,
                                        float pitch, float pan, bool loop, float startDelay,
                                        float fadeInTime, bool unscaledTime,
                                        AudioSourceSpeakerMode mode, float gamepadMultiplier) {
    ResetState();
    m_speakerMode = mode;
    gamepadVolumeMultiplier = gamepadMultiplier;
    // The same split as for a preset, with the mode passed as an argument.
    if (mode == NormalAndGamepad) {
        m_speakerMode = Normal;
        linkedNormalAndGamepadAudioPoolElement = AudioPool::Instance()->Play(
            clip, audioMixerGroup, volume, pitch, pan, loop, startDelay, fadeInTime, unscaledTime,
            {}, GamepadExclusive, gamepadMultiplier);
    }
    audioSource->SetClip(clip);
    audioSource->group = audioMixerGroup;
    audioSource->volume = volume;
    audioSource->pitch = pitch;
    audioSource->pan = pan;
    // The element is reused, so this is set outright like the values above; an earlier sound may
    // have left another priority.
    audioSource->priority = 128;
    Begin(loop, startDelay, fadeInTime, unscaledTime);
}

void AudioPoolElement::Begin(bool loop, float startDelay, float fadeInTime, bool unscaledTime) {
    audioSource->loop = loop;
    // Reads the source's volume, so the callers must have filled the source before Begin.
    m_nativeVolume = moveTargetVolume = audioSource->volume;
    useUnscaledTime = unscaledTime;
    // Kept in the member before it starts, because InPlayRoutine and StopPlayRoutine go by it.
    playRoutine = Play(startDelay, fadeInTime);
    StartRoutine(playRoutine);
}

engine::Routine AudioPoolElement::Play(float startDelay, float fadeInTime) {
    if (startDelay > 0) {
        m_state = State::InStartDelay;
        if (useUnscaledTime)
            co_await engine::WaitRealSeconds(startDelay);
        else
            co_await engine::WaitSeconds(startDelay);
    }
    // Even without a delay this leaves the caller the rest of the frame to set a position, volume
    // or pause, which the lines below pick up.
    co_await engine::EndOfFrame();
    // A fade-out that was asked for during the delay leaves nothing to be heard.
    if (m_state == State::FadeOut || m_speakerMode == GamepadExclusive) {
        StopPlayRoutine();
        co_return;
    }
    if (m_speakerMode == Gamepad) m_speakerMode = Normal;
    FollowWorldTransform();
    // Silenced before the source starts, so that a fade-in does not open with a moment at full
    // volume.
    if (fadeInTime > 0) audioSource->volume = 0;
    curVolume = audioSource->volume;
    m_state = fadeInTime > 0 ? State::FadeIn : State::Playing;
    audioSource->Play();
    if (m_isPaused) audioSource->Pause();

    // A clip that is over is back at its beginning, where it may also stand for a moment at first.
    constexpr int mostFramesThere = 61;
    int framesThere = 0;
    bool hasMoved = false;
    // Back at 0 after having moved means over. A clip that never leaves 0 is given up on the 62nd
    // unpaused frame, so it cannot hold its element forever. A looping one passes 0 again and
    // again and goes on until it is stopped or faded out.
    for (;;) {
        co_await engine::NextFrame();
        const bool isThere = audioSource->Position() <= 0;
        hasMoved |= !isThere;
        if (isThere && !m_isPaused) ++framesThere;
        if (isThere && !audioSource->loop && (hasMoved || framesThere > mostFramesThere)) break;
        FollowWorldTransform();
        MoveVolume(fadeInTime);
        // Silence ends the sound only in a fade-out; a fade-in starts at 0, and
        // SetMoveTargetVolume may lead there and back.
        if (m_state == State::FadeOut && curVolume == 0) break;
    }
    StopPlayRoutine();
}

// One frame's step.
void AudioPoolElement::MoveVolume(float fadeInTime) {
    // The fades' speed is for the whole range: with a native volume of 0.5 and a fadeInTime of 2
    // seconds, the volume rises by 0.5 a second and arrives after 1. A fade-out without a duration
    // steps by 1, the whole range, in one frame.
    const float passed = useUnscaledTime ? engine::Time::UnscaledDelta() : engine::Time::Delta();
    if (m_state == State::FadeOut) {
        curVolume = MoveTowards(curVolume, 0, fadeOutDuration > 0 ? passed / fadeOutDuration : 1);
    } else if (m_state == State::FadeIn) {
        curVolume = MoveTowards(curVolume, m_nativeVolume, passed / fadeInTime);
        if (curVolume == m_nativeVolume) m_state = State::Playing;
    } else {
        curVolume = MoveTowards(curVolume, moveTargetVolume, passed * moveTargetVolumeSpeed);
    }
    // curVolume moves on even while the source is kept silent, so a later change of mode finds it
    // up to date.
    audioSource->volume = m_speakerMode == GamepadExclusive ? 0 : curVolume;
}

void AudioPoolElement::FollowWorldTransform() {
    if (worldTransform) Owner()->SetPosition(worldTransform->Position() + worldTransformOffset);
}

void AudioPoolElement::StopPlayRoutine() {
    ResetState();
    // A second stop ends here, so the element is not reported as finished twice.
    if (!playRoutine) return;
    // The member is emptied first, so the element counts as free before the pool gets it. Play
    // calls this on itself too and does nothing afterwards.
    std::exchange(playRoutine, nullptr).Stop();
    AudioPool::Instance()->AudioElementFinished(*this);
}

void AudioPoolElement::StartFadeOut(float duration) {
    fadeOutDuration = duration;
    // With no state to fade from, the request has no effect. In a start delay it makes Play give
    // up once the delay is over.
    if (m_state != State::NotPlaying) m_state = State::FadeOut;
}

void AudioPoolElement::SetPaused(bool paused) {
    // The flag is kept for Play, which starts the source later and then has to pause it again.
    m_isPaused = paused;
    paused ? audioSource->Pause() : audioSource->Resume();
}

// This takes effect in the Playing state; during a fade-in it waits until that is done. With a
// speed of 0.5, going from 1 to 0.5 takes a second.
void AudioPoolElement::SetMoveTargetVolume(float targetVolume, float speed) {
    moveTargetVolume = std::clamp(targetVolume, 0.0f, 1.0f);
    moveTargetVolumeSpeed = speed;
}

void AudioPoolElement::SetAllVolumeValues(float newVolume) {
    // With all of them equal, a running fade-in is over at its next step, and a fade-out goes on
    // from the new volume.
    m_nativeVolume = curVolume = moveTargetVolume = audioSource->volume =
        std::clamp(newVolume, 0.0f, 1.0f);
}

void AudioPoolElement::ScaleNativeVolume(float newVolume) {
    // Both ratios must be taken before the native volume changes. From native 0.8, output 0.4 and
    // target 0.8, a new volume of 0.5 gives output 0.25 and target 0.5. A native volume of 0 has
    // no ratio, so 1 is used.
    auto relative = [&](float volume) { return m_nativeVolume ? volume / m_nativeVolume : 1; };
    const float output = relative(audioSource->volume), target = relative(moveTargetVolume);
    m_nativeVolume = std::clamp(newVolume, 0.0f, 1.0f);
    curVolume = audioSource->volume = m_nativeVolume * output;
    moveTargetVolume = m_nativeVolume * target;
}

// Playing on both needs a second element, which only StartPlayRoutine gets; here that mode is
// refused and the old one stays.
void AudioPoolElement::SetSpeakerMode(AudioSourceSpeakerMode mode) {
    if (mode == NormalAndGamepad)
        engine::LogError(
            "AudioPoolElement.speakerMode cannot be set to AudioSourceSpeakerMode.NormalAndGamepad",
            this);
    else
        m_speakerMode = mode;
}

void AudioPoolElement::Reset3DSettings() {
    AudioExt::Reset3DSettings(*audioSource);
    worldTransform = nullptr;
    worldTransformOffset = {};
    Owner()->local.position = {};
}

// Runs both before a sound and after it. It leaves playRoutine alone, since StopPlayRoutine still
// has to see whether there is one to end, and the volumes, which Begin and Play set anew.
void AudioPoolElement::ResetState() {
    audioSource->Stop();
    audioSource->SetClip(nullptr);
    Reset3DSettings();
    stringTag.clear();
    m_state = State::NotPlaying;
    m_isPaused = false;
    m_speakerMode = Normal;
    linkedNormalAndGamepadAudioPoolElement = nullptr;
    gamepadVolumeMultiplier = 1;
    moveTargetVolumeSpeed = 0;
}

}  // namespace Plotwright
