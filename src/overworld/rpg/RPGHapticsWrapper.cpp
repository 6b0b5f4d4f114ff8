/*
 * Plays the haptic clips that belong to sounds, and steers the spectrum controller that makes
 * music felt. The controller holds the switch, the audio source and the preset, while this class
 * keeps the name of the clip to follow. A start by name leaves the source empty, and FixedStep
 * then searches until the audio pool plays that clip. A stop, called for or caused by the
 * unloading of all map scenes, clears switch, source and name.
 */
#include "overworld/rpg/RPGHapticsWrapper.h"

#include "core/utilities/FromText.h"
#include "database/assets/HapticsDatabase.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "overworld/maps/MapLoadingManager.h"
#include "services/audio/AudioPool.h"

namespace Plotwright {

ENGINE_FIELDS(RPGHapticsWrapper)

namespace {

SpectrumHapticsController& Spectrum() { return *SpectrumHapticsController::Instance(); }

}  // namespace

void RPGHapticsWrapper::TryPlayAudioCommandHaptics(
    const engine::SoundClip* clip, RPGSoundType soundType, bool overrideHaptics,
    const HapticClip::SharedModifiers& overrideModifiers) {
    const HapticsDatabase& database = *HapticsDatabase::Instance();
    const auto* felt =
        clip ? database.audioToHapticClipDictionary.TryGetValue(clip->Name()) : nullptr;
    // Two cases end here: the dictionary has no entry for the sound, or its entry holds no haptic
    // clip.
    if (!felt || !*felt) return;
    const auto* modifiers = &overrideModifiers;
    // Null means that nothing is felt. Music without an override ends so, even if the dictionary
    // has a haptic clip for it.
    if (!overrideHaptics)
        modifiers = soundType == RPGSoundType::SE
                        ? database.autoPlayAudioHaptics.TryGetValue(clip->Name())
                        : nullptr;
    if (modifiers) PlayHapticClip(*felt, false, *modifiers);
}

void RPGHapticsWrapper::StartSpectrumVibration(const std::string& audioClipName,
                                               const std::string& presetKey) {
    Spectrum().runSpectrumOutput = true;
    // The source of the clip before must go, since RefreshSpectrumOutputAudioSource returns at
    // once while one is set and would not look for the new clip.
    Spectrum().spectrumOutputAudioSource = nullptr;
    curSpectrumAudioClipName = audioClipName;
    ApplySpectrumPreset(presetKey);
}

void RPGHapticsWrapper::StartSpectrumVibrationAll(const std::string& presetKey) {
    // The empty name keeps FixedStep from searching, so the source stays null and the output is
    // not tied to one clip.
    StartSpectrumVibration("", presetKey);
}

void RPGHapticsWrapper::StopSpectrumVibration() {
    Spectrum().runSpectrumOutput = false;
    Spectrum().spectrumOutputAudioSource = nullptr;
    curSpectrumAudioClipName.clear();
}

// An unknown or blank key is logged and changes nothing: the settings and the multiplier from
// before stay.
void RPGHapticsWrapper::ApplySpectrumPreset(const std::string& presetKey) {
    if (Trim(presetKey).empty())
        return engine::LogError(
            "ApplySpectrumPreset: invalid presetKey; is null, empty, or white space", this);
    const auto* preset = HapticsDatabase::Instance()->spectrumOutputPresets.TryGetValue(presetKey);
    if (!preset)
        return engine::LogError(
            "ApplySpectrumPreset: presetKey \"" + presetKey + "\" not found in HapticsDatabase",
            this);
    Spectrum().spectrumOutputSettings = *preset;
    // A new preset starts at full strength, so a multiplier of 0.5 has to be set after the preset;
    // set before, it is lost.
    SetOuputIntensityMultiplier(1);
}

void RPGHapticsWrapper::SetOuputIntensityMultiplier(float multiplier) {
    Spectrum().outputIntensityMultiplier = multiplier;
}

void RPGHapticsWrapper::EnableStep() {
    MapLoadingManager::AllMapScenesUnloaded->Subscribe(this,
                                                       &RPGHapticsWrapper::StopSpectrumVibration);
}

void RPGHapticsWrapper::DisableStep() {
    HapticsWrapper::DisableStep();
    MapLoadingManager::AllMapScenesUnloaded->Unsubscribe(this);
}

void RPGHapticsWrapper::FixedStep() {
    HapticsWrapper::FixedStep();
    if (!curSpectrumAudioClipName.empty()) RefreshSpectrumOutputAudioSource();
}

void RPGHapticsWrapper::RefreshSpectrumOutputAudioSource() {
    // Once a source is bound the search rests, which spares the pool a lookup in each fixed step.
    if (!Spectrum().runSpectrumOutput || Spectrum().spectrumOutputAudioSource) return;
    const auto playing =
        AudioPool::Instance()->GetAudioPoolElementsPlayingClip(curSpectrumAudioClipName);
    if (playing.empty()) return;
    if (playing.size() > 1)
        engine::LogWarning(
            "RefreshSpectrumOutputAudioSource: Multiple AudioPoolElements found playing "
            "curSpectrumAudioClipName: \"" +
                curSpectrumAudioClipName + "\". Only the first will be used",
            this);
    Spectrum().spectrumOutputAudioSource = playing.front()->audioSource;
}

}  // namespace Plotwright
