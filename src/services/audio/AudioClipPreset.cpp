/*
 * Decides how an authored sound plays each time: a clip drawn by weight, and a volume and pitch
 * drawn from ranges. Presets are read from JSON, in full or as a bare clip address, or built in
 * code with fixed values. ApplyPresetToAudioSource makes the draws and writes them to a source,
 * while CreateCloneWithOverrides mixes two presets and changes neither. Drawing leaves a preset as
 * it was, so one can serve many sources.
 */
#include "services/audio/AudioClipPreset.h"

#include <algorithm>

#include "engine/data/Fields.h"
#include "engine/kernel/Random.h"
#include "engine/sound/SoundSource.h"

namespace Plotwright {

ENGINE_FIELDS(AudioClipPresetOverrides, subclips, audioMixerGroup, minRandomVolume, maxRandomVolume,
              minRandomPitch, maxRandomPitch, priority, stereoPan, bypassEffects,
              bypassListenerEffects, bypassReverbZones)
ENGINE_FIELDS(AudioClipPreset::SubclipData, audioClip, chanceOfPlaying)
ENGINE_FIELDS(AudioClipPreset, subclips, minRandomVolume, maxRandomVolume, minRandomPitch,
              maxRandomPitch, audioMixerGroup, priority, stereoPan, bypassEffects,
              bypassListenerEffects, bypassReverbZones, speakerMode, gamepadVolumeMultiplier)

void AudioClipPreset::ReadFrom(const engine::Json& from, engine::References& references) {
    if (!from.IsText()) return ClassInfo().ReadFields(from, this, references);
    // The same text is passed on to a new entry, which takes it as the clip's address. The other
    // fields keep their values, by default a chance, volume and pitch of 1.
    engine::TypeOf<SubclipData>().Read(from, &subclips.emplace_back(), references);
}

AudioClipPreset::AudioClipPreset(engine::SoundClip* audioClip, engine::SoundGroup* audioMixerGroup,
                                 float volume, float pitch)
    : audioMixerGroup(audioMixerGroup) {
    // A null clip still makes an entry, so subclips isn't empty, but choosing from it gives null.
    SetSingleAudioClip(audioClip);
    SetConstantVolume(volume);
    SetConstantPitch(pitch);
}

void AudioClipPreset::SubclipData::ReadFrom(const engine::Json& from,
                                            engine::References& references) {
    if (from.IsText())
        engine::TypeOf<decltype(audioClip)>().Read(from, &audioClip, references);
    else
        ClassInfo().ReadFields(from, this, references);
}

void AudioClipPreset::SetConstantVolume(float value) {
    // Equal ends leave the draw one possible result. A value of 1.5 becomes 1.
    minRandomVolume = maxRandomVolume = std::clamp(value, 0.0f, 1.0f);
}
void AudioClipPreset::SetConstantPitch(float value) {
    minRandomPitch = maxRandomPitch = std::clamp(value, -3.0f, 3.0f);
}

engine::SoundClip* AudioClipPreset::GetSingleAudioClip() const {
    // Null can mean that there are no entries or that the first has no clip.
    return subclips.empty() ? nullptr : subclips.front().audioClip.Get();
}

engine::SoundClip* AudioClipPreset::ChooseAudioClip() const {
    if (subclips.empty()) return nullptr;
    float total = 0;
    // Negative chances count as 0, here and in the loop below; the two must agree or the shares
    // would shift.
    for (const SubclipData& each : subclips) total += std::max(each.chanceOfPlaying, 0.0f);
    const float drawn = engine::RandomForLooks::Range(0.0f, total);
    float sum = 0;
    // With chances 1 and 3 the total is 4: a draw of 0.5 is below the first sum, 1, and takes the
    // first clip; 2.5 is only below the second sum, 4, and takes the second. As the comparison is
    // strict, a draw of 0 passes over a leading clip with chance 0.
    for (const SubclipData& each : subclips)
        if ((sum += std::max(each.chanceOfPlaying, 0.0f)) > drawn) return each.audioClip;
    // Reached when the draw isn't below the total, as when all chances are 0.
    return subclips.back().audioClip;
}

float AudioClipPreset::ChooseVolume() const {
    return engine::RandomForLooks::Range(minRandomVolume, maxRandomVolume);
}
float AudioClipPreset::ChoosePitch() const {
    return engine::RandomForLooks::Range(minRandomPitch, maxRandomPitch);
}

AudioClipPreset AudioClipPreset::CreateCloneWithOverrides(
    const AudioClipPresetOverrides& overrides, const AudioClipPreset& overridePreset) const {
    AudioClipPreset clone = *this;
    // Copies one field from the other preset if its flag is set. A new field needs a flag and a
    // line below; speakerMode and gamepadVolumeMultiplier have neither and stay those of this
    // preset.
    auto override = [&](bool isChosen, auto AudioClipPreset::*field) {
        if (isChosen) clone.*field = overridePreset.*field;
    };
    override(overrides.subclips, &AudioClipPreset::subclips);
    override(overrides.audioMixerGroup, &AudioClipPreset::audioMixerGroup);
    // The ends of a range are chosen separately: with only this flag set, the other preset's
    // minimum joins this one's maximum.
    override(overrides.minRandomVolume, &AudioClipPreset::minRandomVolume);
    override(overrides.maxRandomVolume, &AudioClipPreset::maxRandomVolume);
    override(overrides.minRandomPitch, &AudioClipPreset::minRandomPitch);
    override(overrides.maxRandomPitch, &AudioClipPreset::maxRandomPitch);
    override(overrides.priority, &AudioClipPreset::priority);
    override(overrides.stereoPan, &AudioClipPreset::stereoPan);
    override(overrides.bypassEffects, &AudioClipPreset::bypassEffects);
    override(overrides.bypassListenerEffects, &AudioClipPreset::bypassListenerEffects);
    override(overrides.bypassReverbZones, &AudioClipPreset::bypassReverbZones);
    return clone;
}

void AudioClipPreset::ApplyPresetToAudioSource(const AudioClipPreset& preset,
                                               engine::SoundSource& audioSource) {
    // Every call draws anew, so applying a preset twice can give different clips. The bypass flags
    // and the two gamepad settings aren't passed on.
    audioSource.SetClip(preset.ChooseAudioClip());
    audioSource.volume = preset.ChooseVolume();
    audioSource.pitch = preset.ChoosePitch();
    audioSource.group = preset.audioMixerGroup;
    audioSource.priority = preset.priority;
    audioSource.pan = preset.stereoPan;
}

}  // namespace Plotwright
