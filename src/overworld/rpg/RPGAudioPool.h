#pragma once

#include <map>

#include "database/records/SystemDatabase.h"
#include "overworld/rpg/RPGSoundType.h"
#include "services/audio/AudioPool.h"

namespace Plotwright {

class SoundEffect;

// The game's audio pool, with a channel for each kind of sound. Music, ambience and short pieces of
// music play one at a time, and what plays already goes on when it is asked for again:
//
//     RPGAudioPool::Instance()->Play(theme, RPGSoundType::BGM);
//
// Music falls silent while a short piece (ME) plays, and comes back after it. When there is no room
// for another sound, the oldest sound effect ends.
class RPGAudioPool : public DerivedManager<RPGAudioPool, AudioPool> {
    ENGINE_CLASS(RPGAudioPool, AudioPool)

public:
    float bgmInterruptFadeOutSpeed = 1, bgmInterruptFadeInSpeed = 1;  // volume a second
    float muteSelectedLength = 0.2f;                                  // real seconds

    // --- Start a sound. Without a clip, the channel falls silent. None when there is nothing to
    // play, or no room for it.
    using AudioPool::Play;
    AudioPoolElement* Play(const AudioClipPreset* preset, RPGSoundType soundType,
                           float startDelay = 0, float fadeInTime = 0,
                           bool useUnscaledTime = false);
    AudioPoolElement* Play(const SoundEffect* soundEffect, RPGSoundType soundType);
    AudioPoolElement* Play(engine::SoundClip* clip, RPGSoundType soundType, float volume = 1,
                           float pitch = 1, float pan = 0, float startDelay = 0,
                           float fadeInTime = 0, bool useUnscaledTime = false,
                           AudioSourceSpeakerMode speakerMode = AudioSourceSpeakerMode::Normal,
                           float gamepadVolumeMultiplier = 1);
    // Also tells whether that sound played already. If so, only its volume changes.
    AudioPoolElement* Play(engine::SoundClip* clip, RPGSoundType soundType, bool& alreadyPlaying,
                           float volume = 1, float pitch = 1, float pan = 0, float startDelay = 0,
                           float fadeInTime = 0, bool useUnscaledTime = false,
                           AudioSourceSpeakerMode speakerMode = AudioSourceSpeakerMode::Normal,
                           float gamepadVolumeMultiplier = 1);

    // --- The sounds of menus and battles, which the system database has. One that is asked for
    // several times in a frame, as when all enemies fall at once, is heard once: it would only get
    // louder.
    AudioPoolElement* PlaySoundEffect(SoundEffectKey key, bool canPlayHaptics = true);
    AudioPoolElement* PlaySoundEffectGamepadExclusive(SoundEffectKey key);
    // For a line that gets selected. It is silent for a moment after a new screen has opened, whose
    // first line nobody chose.
    void PlaySelectedSound();
    void MuteNextSelectedSound();

    // --- What a channel plays
    Elements GetAudioPoolElementsPlayingRPGSoundType(RPGSoundType soundType) const;
    void StopRPGSoundType(RPGSoundType soundType);
    void StopAllRPGSoundTypes();
    void FadeoutRPGSoundType(RPGSoundType soundType, float duration);
    using AudioPool::SetCurrentlyPlayingAudioPaused;
    void SetCurrentlyPlayingAudioPaused(RPGSoundType soundType, bool paused);
    bool playingME() const { return m_playingME; }

protected:
    void EnableStep() override;
    void DisableStep() override;
    void LateStep() override;
    AudioPoolElement* Prepare() override;

private:
    AudioPoolElement* Continue(RPGSoundType soundType, const engine::SoundClip* clip, float volume,
                               float pitch, AudioSourceSpeakerMode speakerMode);
    AudioPoolElement* Started(RPGSoundType soundType, AudioPoolElement* element);
    engine::Routine MuteSelectedRoutine(float seconds);

    engine::Routine muteSelectedRoutine;  // none: the sound is heard
    bool m_playingME = false;
    std::map<SoundEffectKey, AudioPoolElement*> m_playedInFrame;
    Elements bgmPausedElements;  // music that began during an ME
};

}  // namespace Plotwright
