/*
 * Turns volumes from 0 to 1 into the mixer's decibel parameters and back, and moves the master
 * volumes over time. The ways to fade meet in StartFade, which stops the running routine and
 * starts RunFade; that one sets the chosen parameters at once or steps them each frame through
 * MoveToTargetVolume until they have arrived. The levels in m_fadeLevels serve the running fade
 * and are dropped when a new one starts. On the first frame the master volumes go straight to
 * their audible values.
 */
#include "services/audio/AudioManager.h"

#include <algorithm>
#include <cmath>

#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/Time.h"
#include "engine/math/MoveTowards.h"

namespace Plotwright {
namespace {

// The floor keeps the logarithm finite: 0 becomes 20 * -4 = -80 decibels, while 1 becomes 0 and
// 0.5 about -6.
float ToDecibels(float volume) { return 20 * std::log10(std::max(volume, 0.0001f)); }
float ToVolume(float decibels) { return std::pow(10.0f, decibels / 20); }

}  // namespace

ENGINE_FIELDS(AudioManager, audioMixer, musicMixerGroup, sfxMixerGroup, ambientMixerGroup,
              masterMusicVolume, masterSFXVolume, masterAmbientVolume, defaultFadeInTime,
              defaultFadeOutTime)

void AudioManager::FirstFrameStep() { FadeMasterAudioGroups(true, true, true, true, 0); }

// None has no group and gives null.
engine::SoundGroup* AudioManager::GetAudioMixerGroup(MixerGroupType type) const {
    switch (type) {
        case MixerGroupType::Music:
            return musicMixerGroup;
        case MixerGroupType::SFX:
            return sfxMixerGroup;
        case MixerGroupType::Ambient:
            return ambientMixerGroup;
        default:
            return nullptr;
    }
}

void AudioManager::FadeMasterAudioGroups(bool fadeIn, bool fadeMusic, bool fadeSFX,
                                         bool fadeAmbient, float fadeTime) {
    // Only exactly -1 stands for the default. Zero and other negative times reach RunFade as they
    // are and set the volumes at once.
    if (fadeTime == -1) fadeTime = fadeIn ? defaultFadeInTime : defaultFadeOutTime;
    StartFade({fadeTime,
               {{MASTER_MUSIC_VOLUME, fadeIn ? masterMusicVolume : 0, fadeMusic},
                {MASTER_SFX_VOLUME, fadeIn ? masterSFXVolume : 0, fadeSFX},
                {MASTER_AMBIENT_VOLUME, fadeIn ? masterAmbientVolume : 0, fadeAmbient}}});
}

void AudioManager::SetMasterAudioGroupsInstant(bool setAudible, bool setMusic, bool setSFX,
                                               bool setAmbient) {
    FadeMasterAudioGroups(setAudible, setMusic, setSFX, setAmbient, 0);
}

void AudioManager::FadeMasterAudioGroupsToTargetVolume(float targetVolume, float fadeTime,
                                                       bool fadeMusic, bool fadeSFX,
                                                       bool fadeAmbient) {
    FadeMasterAudioGroupsToTargetVolume(targetVolume, targetVolume, targetVolume, fadeTime,
                                        fadeMusic, fadeSFX, fadeAmbient);
}

void AudioManager::FadeMasterAudioGroupsToTargetVolume(float musicTarget, float sfxTarget,
                                                       float ambientTarget, float fadeTime,
                                                       bool fadeMusic, bool fadeSFX,
                                                       bool fadeAmbient) {
    // Here a negative time means one second, and 0 is still instant. The time is for the whole
    // range: going from 1 to 0.25 with a time of 4 seconds takes 3.
    StartFade({fadeTime < 0 ? 1 : fadeTime,
               {{MASTER_MUSIC_VOLUME, std::clamp(musicTarget, 0.0f, 1.0f), fadeMusic},
                {MASTER_SFX_VOLUME, std::clamp(sfxTarget, 0.0f, 1.0f), fadeSFX},
                {MASTER_AMBIENT_VOLUME, std::clamp(ambientTarget, 0.0f, 1.0f), fadeAmbient}}});
}

void AudioManager::StartFade(const Fade& fade) {
    // A group that the new fade does not choose stays where the old one left it: music stopped on
    // its way at 0.4 remains at 0.4 when only the sound effects fade next.
    audioFadeRoutine.Stop();
    m_fadeLevels.clear();
    // The member is set before the routine starts, because RunFade sets it to null at its end and
    // an instant fade has no wait before that.
    audioFadeRoutine = RunFade(fade);
    StartRoutine(audioFadeRoutine);
}

// The fade is taken by value so that it lives in the coroutine; a reference would outlive the
// caller's temporary after the first wait.
engine::Routine AudioManager::RunFade(Fade fade) {
    for (bool isFinished = false; !isFinished;) {
        // One group still on its way makes this false again. With &= the later groups get their
        // step even then, where && would skip them for that frame.
        isFinished = true;
        for (const Fade::Group& group : fade.groups) {
            if (!group.isChosen) continue;
            if (fade.time <= 0)
                SetVolumeParameterNormalized(group.parameter, group.target);
            else
                isFinished &= MoveToTargetVolume(group.parameter, group.target, fade.time);
        }
        // An instant fade does not wait and is through in one pass.
        if (fade.time > 0) co_await engine::NextFrame();
    }
    audioFadeRoutine = nullptr;
}

void AudioManager::SetUserVolume_Music(float newVolume) {
    SetVolumeParameterNormalized(USER_MUSIC_VOLUME, newVolume);
}
void AudioManager::SetUserVolume_SFX(float newVolume) {
    SetVolumeParameterNormalized(USER_SFX_VOLUME, newVolume);
}
void AudioManager::SetUserVolume_Ambient(float newVolume) {
    SetVolumeParameterNormalized(USER_AMBIENT_VOLUME, newVolume);
}
float AudioManager::GetUserVolume_Music() {
    return GetVolumeParameterNormalized(USER_MUSIC_VOLUME);
}
float AudioManager::GetUserVolume_SFX() { return GetVolumeParameterNormalized(USER_SFX_VOLUME); }
float AudioManager::GetUserVolume_Ambient() {
    return GetVolumeParameterNormalized(USER_AMBIENT_VOLUME);
}

void AudioManager::SetVolumeParameterNormalized(const std::string& parameterName, float value) {
    float decibels = ToDecibels(std::clamp(value, 0.0f, 1.0f));
    if (!audioMixer || !audioMixer->SetParameter(parameterName, decibels))
        engine::LogError(
            "Failed to set normalized volume parameter in AudioMixer. The given parameter could "
            "not be found in the AudioMixer: " +
            parameterName);
}

std::optional<float> AudioManager::GetDecibels(const std::string& parameterName) const {
    if (!audioMixer) return {};
    return audioMixer->GetParameter(parameterName);
}

float AudioManager::GetVolumeParameterNormalized(const std::string& parameterName) {
    std::optional<float> decibels = GetDecibels(parameterName);
    if (!decibels) {
        engine::LogError(
            "Failed to get normalized volume parameter from AudioMixer. The given parameter could "
            "not be found in the AudioMixer: " +
            parameterName);
        return 0;
    }
    // A parameter put to 0 stands at -80 decibels, which is 0.0001, so the cut at 0.001 (-60
    // decibels) is what makes it read as 0 again.
    float volume = ToVolume(*decibels);
    return volume < 0.001f ? 0 : volume;
}

bool AudioManager::MoveToTargetVolume(const std::string& parameterName, float target,
                                      float fadeTime) {
    float current = GetVolumeParameterNormalized(parameterName);
    // The first small steps of a slow fade read back as 0. So as long as the parameter stands where
    // the fade has put it, the fade's own level counts.
    auto own = m_fadeLevels.find(parameterName);
    // At 60 frames a second a fade of 20 seconds steps by about 0.0008, which reads back as 0, so
    // without its own level it would begin anew each frame. If something else has set the
    // parameter since, the decibels differ and the mixer's value counts.
    if (own != m_fadeLevels.end() && GetDecibels(parameterName) == ToDecibels(own->second))
        current = own->second;
    float level = engine::MoveTowards(current, target, engine::Time::UnscaledDelta() / fadeTime);
    SetVolumeParameterNormalized(parameterName, level);
    m_fadeLevels[parameterName] = level;
    // This relies on MoveTowards landing exactly on the target; otherwise the fade would not end.
    return level == target;
}

}  // namespace Plotwright
