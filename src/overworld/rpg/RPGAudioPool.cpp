/*
 * Plays sounds in channels, each known to the underlying AudioPool by the name of its RPGSoundType
 * as a string tag. A Play call first asks Continue whether the channel already has that sound,
 * else starts one through AudioPool and passes it to Started. LateStep closes the frame: it fades
 * BGM out while an ME plays and back in afterwards, and clears the record with which
 * PlaySoundEffect avoids doubles. The cursor sound has a mute of its own, run by a routine.
 */
#include "overworld/rpg/RPGAudioPool.h"

#include "database/assets/SoundEffect.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Scene.h"
#include "overworld/rpg/RURUrezaUtils.h"
#include "services/feedback/HapticsWrapper.h"

namespace Plotwright {

using enum RPGSoundType;
using engine::EnumName;

ENGINE_FIELDS(RPGAudioPool, muteSelectedLength, bgmInterruptFadeOutSpeed, bgmInterruptFadeInSpeed)

namespace {

bool Loops(RPGSoundType soundType) { return soundType == BGM || soundType == BGS; }

}  // namespace

// --- Start a sound

AudioPoolElement* RPGAudioPool::Play(const AudioClipPreset* preset, RPGSoundType soundType,
                                     float startDelay, float fadeInTime, bool useUnscaledTime) {
    // Stands in for a null preset, so that Continue can still be asked and can end what the
    // channel plays.
    const AudioClipPreset nothing;
    const AudioClipPreset& asked = preset ? *preset : nothing;
    if (auto* playing = Continue(soundType, asked.GetSingleAudioClip(), asked.ChooseVolume(),
                                 asked.ChoosePitch(), asked.speakerMode))
        return playing;
    AudioPoolElement* element = AudioPool::Play(preset, Loops(soundType), startDelay, fadeInTime,
                                                useUnscaledTime, EnumName(soundType));
    // Otherwise the player's volume wouldn't apply to it.
    if (element && !element->audioSource->group)
        element->audioSource->group = RURUrezaUtils::GetAudioMixerGroup(soundType);
    return Started(soundType, element);
}

AudioPoolElement* RPGAudioPool::Play(const SoundEffect* soundEffect, RPGSoundType soundType) {
    // The cast picks the overload for clips. A null clip matches nothing in Continue, so any
    // channel but SE falls silent.
    if (!soundEffect) return Play(static_cast<engine::SoundClip*>(nullptr), soundType);
    // Volume and pitch are given in hundredths: 80 becomes 0.8 and 150 becomes 1.5. The pan is
    // passed on undivided.
    return Play(soundEffect->audioClip, soundType, static_cast<float>(soundEffect->volume) / 100,
                static_cast<float>(soundEffect->pitch) / 100, static_cast<float>(soundEffect->pan));
}

AudioPoolElement* RPGAudioPool::Play(engine::SoundClip* clip, RPGSoundType soundType, float volume,
                                     float pitch, float pan, float startDelay, float fadeInTime,
                                     bool useUnscaledTime, AudioSourceSpeakerMode speakerMode,
                                     float gamepadVolumeMultiplier) {
    bool alreadyPlaying;
    return Play(clip, soundType, alreadyPlaying, volume, pitch, pan, startDelay, fadeInTime,
                useUnscaledTime, speakerMode, gamepadVolumeMultiplier);
}

AudioPoolElement* RPGAudioPool::Play(engine::SoundClip* clip, RPGSoundType soundType,
                                     bool& alreadyPlaying, float volume, float pitch, float pan,
                                     float startDelay, float fadeInTime, bool useUnscaledTime,
                                     AudioSourceSpeakerMode speakerMode,
                                     float gamepadVolumeMultiplier) {
    AudioPoolElement* playing = Continue(soundType, clip, volume, pitch, speakerMode);
    // Tells the caller that the element was playing before, in which case the delay, the fade-in
    // and the pan asked for aren't applied.
    alreadyPlaying = playing;
    if (playing) return playing;
    return Started(soundType, AudioPool::Play(clip, RURUrezaUtils::GetAudioMixerGroup(soundType),
                                              volume, pitch, pan, Loops(soundType), startDelay,
                                              fadeInTime, useUnscaledTime, EnumName(soundType),
                                              speakerMode, gamepadVolumeMultiplier));
}

// The element that goes on with this sound. Whatever else the channel plays ends.
AudioPoolElement* RPGAudioPool::Continue(RPGSoundType soundType, const engine::SoundClip* clip,
                                         float volume, float pitch,
                                         AudioSourceSpeakerMode speakerMode) {
    // Effects may overlap, so a new one neither continues nor ends another.
    if (soundType == SE) return nullptr;
    for (AudioPoolElement* element : GetAudioPoolElementsPlayingRPGSoundType(soundType)) {
        const engine::SoundSource& source = *element->audioSource;
        // The pitch must be exactly the same: a clip playing at 1 and asked for at 1.5 is stopped
        // and started anew. NormalAndGamepad never continues.
        if (clip && source.Clip() == clip && source.pitch == pitch &&
            speakerMode != AudioSourceSpeakerMode::NormalAndGamepad) {
            // The sound runs on without a break and only takes over the new volume and speaker
            // mode.
            element->ScaleNativeVolume(volume);
            element->SetSpeakerMode(speakerMode);
            return element;
        }
        element->StopPlayRoutine();
    }
    return nullptr;
}

// In fast forward, sounds begin quicker than they end.
AudioPoolElement* RPGAudioPool::Prepare() {
    // At the size limit one SE gives way before the base class prepares the next element. BGM, BGS
    // and ME are left alone, so with no SE playing nothing is stopped.
    if (static_cast<int>(activePool().size()) >= maxPoolSize)
        if (const Elements sounds = GetAudioPoolElementsPlayingRPGSoundType(SE); !sounds.empty())
            sounds.front()->StopPlayRoutine();
    return AudioPool::Prepare();
}

AudioPoolElement* RPGAudioPool::Started(RPGSoundType soundType, AudioPoolElement* element) {
    // Music that starts during an ME waits in bgmPausedElements until LateStep resumes it. The
    // flag is as of the last LateStep that found active elements.
    if (element && soundType == BGM && m_playingME) {
        element->SetPaused(true);
        bgmPausedElements.push_back(element);
    }
    return element;
}

// --- The sounds of menus and battles

AudioPoolElement* RPGAudioPool::PlaySoundEffect(SoundEffectKey key, bool canPlayHaptics) {
    const SystemDatabase& system = *SystemDatabase::Instance();
    if (canPlayHaptics)
        if (HapticClip* felt = system.GetSoundEffectHapticClip(key))
            HapticsWrapper::Instance()->PlayHapticClip(felt);
    // Each key sounds once a frame: three requests for Cursor start one sound, and the later two
    // get the same element back, even if it is null. Haptics come before this check and are played
    // for each request that allows them.
    const auto [played, isNew] = m_playedInFrame.try_emplace(key);
    if (isNew) played->second = Play(system.GetSoundEffectAudioClipPreset(key), SE);
    return played->second;
}

AudioPoolElement* RPGAudioPool::PlaySoundEffectGamepadExclusive(SoundEffectKey key) {
    const AudioClipPreset* preset = SystemDatabase::Instance()->GetSoundEffectAudioClipPreset(key);
    if (!preset) return nullptr;
    // A copy, because the preset in the database is shared and must keep its own speaker mode.
    AudioClipPreset forGamepad = *preset;
    forGamepad.speakerMode = AudioSourceSpeakerMode::GamepadExclusive;
    return Play(&forGamepad, SE);
}

void RPGAudioPool::PlaySelectedSound() {
    // The routine's handle doubles as the mute flag: as long as it is set, the cursor makes no
    // sound.
    if (!muteSelectedRoutine) PlaySoundEffect(SoundEffectKey::Cursor, false);
}

void RPGAudioPool::MuteNextSelectedSound() {
    // Ends a mute that still runs, so that the new one lasts its full length and isn't cut short
    // by the old one.
    muteSelectedRoutine.Stop();
    muteSelectedRoutine = MuteSelectedRoutine(muteSelectedLength);
    StartRoutine(muteSelectedRoutine);
}

engine::Routine RPGAudioPool::MuteSelectedRoutine(float seconds) {
    // Real seconds, so that a changed time scale doesn't stretch or shorten the mute.
    co_await engine::WaitRealSeconds(seconds);
    // Clearing the handle is what lets the cursor be heard again.
    muteSelectedRoutine = nullptr;
}

void RPGAudioPool::EnableStep() {
    // Changing the active scene also mutes the cursor sound for a moment.
    engine::Scenes::ActiveChanged->Subscribe(this, &RPGAudioPool::MuteNextSelectedSound);
}
void RPGAudioPool::DisableStep() { engine::Scenes::ActiveChanged->Unsubscribe(this); }

// --- What a channel plays

AudioPool::Elements RPGAudioPool::GetAudioPoolElementsPlayingRPGSoundType(
    RPGSoundType soundType) const {
    return GetAudioPoolElementsWithStringTag(EnumName(soundType));
}
void RPGAudioPool::StopRPGSoundType(RPGSoundType soundType) {
    StopAudioPoolElementsWithStringTag({EnumName(soundType)});
}
void RPGAudioPool::StopAllRPGSoundTypes() {
    StopAudioPoolElementsWithStringTag({EnumName(BGM), EnumName(BGS), EnumName(ME), EnumName(SE)});
}
void RPGAudioPool::FadeoutRPGSoundType(RPGSoundType soundType, float duration) {
    FadeOutAudioPoolElementsWithStringTag(EnumName(soundType), duration);
}
void RPGAudioPool::SetCurrentlyPlayingAudioPaused(RPGSoundType soundType, bool paused) {
    SetCurrentlyPlayingAudioPaused(paused, EnumName(soundType));
}

// Music makes room for a short piece, and comes back after it.
void RPGAudioPool::LateStep() {
    // Must come before the early return, or an effect could stay recorded as played while the pool
    // is empty.
    m_playedInFrame.clear();
    if (activePool().empty()) return;
    m_playingME = !GetAudioPoolElementsPlayingRPGSoundType(ME).empty();
    // The exchange empties the list as it is read, so each paused element is resumed once.
    if (!m_playingME)
        for (AudioPoolElement* element : std::exchange(bgmPausedElements, {}))
            element->SetPaused(false);
    // The target is set anew in every frame with active elements, so music that began or resumed
    // in between is covered too. Coming back, it rises to its own nativeVolume, not to full
    // volume.
    for (AudioPoolElement* music : GetAudioPoolElementsPlayingRPGSoundType(BGM))
        if (m_playingME)
            music->SetMoveTargetVolume(0, bgmInterruptFadeOutSpeed);
        else
            music->SetMoveTargetVolume(music->nativeVolume(), bgmInterruptFadeInSpeed);
}

}  // namespace Plotwright
