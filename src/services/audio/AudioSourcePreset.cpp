/*
 * Makes a sound source play a library preset whichever way it was started. Each frame compares the
 * source's playing state with the one before, and a change from silent to playing restarts it
 * through PlayWithPreset. The setters don't touch the source: each stores a value in customPreset
 * and raises its flag in presetOverrides, and both go to the library at the next start. Taking an
 * override back only lowers the flag, so the value stays behind unused. WakeStep has to run first,
 * as the other steps use m_audioSource unchecked.
 */
#include "services/audio/AudioSourcePreset.h"

#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/sound/SoundSource.h"
#include "services/audio/AudioLibrary.h"

namespace Plotwright {

ENGINE_FIELDS(AudioSourcePreset, presetKey, presetOverrides, customPreset)

void AudioSourcePreset::WakeStep() {
    m_audioSource = Owner()->GetComponent<engine::SoundSource>();
    if (!m_audioSource) m_audioSource = Owner()->AddComponent<engine::SoundSource>();
}

void AudioSourcePreset::FrameStep() {
    // exchange stores the new state and hands back the old one, so a sound that plays on over many
    // frames is restarted just once.
    const bool wasPlaying = std::exchange(isPlaying, m_audioSource->IsPlaying());
    if (isPlaying && !wasPlaying) PlayWithPreset();
}

void AudioSourcePreset::PlayWithPreset() {
    m_audioSource->Stop();
    const auto preset =
        AudioLibrary::Instance()->CreateOverridePreset(presetKey, presetOverrides, customPreset);
    // The source has been stopped by now, so without a preset it stays silent rather than playing
    // what it was started with.
    if (!preset) return;
    AudioClipPreset::ApplyPresetToAudioSource(*preset, *m_audioSource);
    m_audioSource->Play();
}

void AudioSourcePreset::SetOverrideClip(engine::SoundClip* clip) {
    // The flag is needed as well as the value: without it the library's own clips would count.
    presetOverrides.subclips = true;
    customPreset.SetSingleAudioClip(clip);
}

void AudioSourcePreset::SetOverrideMinVolume(float minVolume) {
    presetOverrides.minRandomVolume = true;
    customPreset.minRandomVolume = minVolume;
}
void AudioSourcePreset::SetOverrideMaxVolume(float maxVolume) {
    presetOverrides.maxRandomVolume = true;
    customPreset.maxRandomVolume = maxVolume;
}
void AudioSourcePreset::SetOverrideMinMaxVolume(float minVolume, float maxVolume) {
    SetOverrideMinVolume(minVolume);
    SetOverrideMaxVolume(maxVolume);
}
void AudioSourcePreset::RemoveOverrideVolume() {
    presetOverrides.minRandomVolume = presetOverrides.maxRandomVolume = false;
}

void AudioSourcePreset::SetOverrideMinPitch(float minPitch) {
    presetOverrides.minRandomPitch = true;
    customPreset.minRandomPitch = minPitch;
}
void AudioSourcePreset::SetOverrideMaxPitch(float maxPitch) {
    presetOverrides.maxRandomPitch = true;
    customPreset.maxRandomPitch = maxPitch;
}
void AudioSourcePreset::SetOverrideMinMaxPitch(float minPitch, float maxPitch) {
    SetOverrideMinPitch(minPitch);
    SetOverrideMaxPitch(maxPitch);
}
void AudioSourcePreset::RemoveOverridePitch() {
    presetOverrides.minRandomPitch = presetOverrides.maxRandomPitch = false;
}

void AudioSourcePreset::SetOverridePriority(int priority) {
    presetOverrides.priority = true;
    customPreset.priority = priority;
}
void AudioSourcePreset::SetOverrideStereoPan(float pan) {
    presetOverrides.stereoPan = true;
    customPreset.stereoPan = pan;
}
void AudioSourcePreset::SetOverrideBypassEffects(bool bypass) {
    presetOverrides.bypassEffects = true;
    customPreset.bypassEffects = bypass;
}
void AudioSourcePreset::SetOverrideBypassListenerEffects(bool bypass) {
    presetOverrides.bypassListenerEffects = true;
    customPreset.bypassListenerEffects = bypass;
}
void AudioSourcePreset::SetOverrideBypassReverbZones(bool bypass) {
    presetOverrides.bypassReverbZones = true;
    customPreset.bypassReverbZones = bypass;
}

}  // namespace Plotwright
