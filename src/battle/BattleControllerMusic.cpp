// The battle's music. The map's own comes back after it, from where it was.

#include <algorithm>

#include "battle/BattleController.h"
#include "engine/sound/SoundSource.h"
#include "overworld/rpg/RPGAudioPool.h"
#include "overworld/rpg/RURUrezaSaveHelper.h"

namespace BattleSystem {
namespace {

// Exchanges the map's music for the battle's and brings it back. PlaySystemBattleBGM and
// PlaySystemBattleBGS note what is playing before they stop it, and ReleaseMusic plays from those
// notes, so they have to come first. If both use the same clip, it simply plays on, and
// SetMapTrackEndPosition brings the noted position up to date.
RPGAudioPool& Pool() { return *RPGAudioPool::Instance(); }

}  // namespace

BattleController::MapTrack BattleController::PlayingTrack(RPGSoundType soundType) {
    MapTrack track;
    // If several are playing, the last one is kept; if none is, the track stays as it was made.
    for (AudioPoolElement* element : Pool().GetAudioPoolElementsPlayingRPGSoundType(soundType)) {
        const engine::SoundSource& source = *element->audioSource;
        track = {source.Clip(), element->nativeVolume(), source.pitch, source.pan,
                 source.Position()};
    }
    return track;
}

// Without a clip the channel falls silent.
void BattleController::Resume(const MapTrack& track, RPGSoundType soundType) {
    bool alreadyPlaying = false;
    AudioPoolElement* element = Pool().Play(track.clip, soundType, alreadyPlaying, track.volume,
                                            track.pitch, track.pan, 0, 1);
    // Music that is already running keeps its place instead of jumping back.
    if (element && !alreadyPlaying)
        element->audioSource->SetPosition(std::max(0.0f, track.position - 0.001f));
}

void BattleController::PlaySystemBattleBGM() {
    mapBGM = PlayingTrack(RPGSoundType::BGM);
    const RURUrezaSaveHelper& memory = *RURUrezaSaveHelper::Instance();
    engine::SoundClip* music = memory.battleBGMClip();
    // Two null clips count as the same, too.
    battleBGMSameAsMap = mapBGM.clip == music;
    if (battleBGMSameAsMap) return;
    // Also done when the battle has no music of its own, which then leaves silence.
    Pool().StopRPGSoundType(RPGSoundType::BGM);
    const auto settings = memory.GetBattleAudioSettings(true);
    if (music) Pool().Play(music, RPGSoundType::BGM, settings.volume, settings.pitch, settings.pan);
}

void BattleController::PlaySystemBattleBGS() {
    mapBGS = PlayingTrack(RPGSoundType::BGS);
    Pool().StopRPGSoundType(RPGSoundType::BGS);
}

void BattleController::SetMapTrackEndPosition() {
    if (!battleBGMSameAsMap) return;
    MapTrack track = PlayingTrack(RPGSoundType::BGM);
    // Another clip's position would mean nothing for the map's track, hence the comparison.
    if (track.clip && track.clip == mapBGM.clip) mapBGM.position = track.position;
}

void BattleController::ReleaseMusic() {
    Resume(mapBGM, RPGSoundType::BGM);
    Resume(mapBGS, RPGSoundType::BGS);
}

// Without the clips, a later ReleaseMusic has nothing to bring back.
void BattleController::ClearMapResumeAudio() { mapBGM.clip = mapBGS.clip = nullptr; }

void BattleController::PlaySystemBattleEndME() {
    const RURUrezaSaveHelper& memory = *RURUrezaSaveHelper::Instance();
    Pool().StopRPGSoundType(RPGSoundType::ME);
    const auto settings = memory.GetBattleAudioSettings(false);
    if (memory.battleEndMEClip())
        Pool().Play(memory.battleEndMEClip(), RPGSoundType::ME, settings.volume, settings.pitch,
                    settings.pan);
}

}  // namespace BattleSystem
