/*
 * Declares the component that ties the game's counters, permissions and music to game variables
 * chosen in its data. The public references say which variables are meant, and the methods write
 * through them. For each of three pieces a private KeptMusic joins the reference to its name with
 * the clip in memory and a loading flag. Callers get the clip without waiting, so they should
 * expect null and can ask whether it is still loading.
 */
#pragma once

#include "core/managers/GameManagementBehaviour.h"
#include "cutscene/variables/GameVariableReference.h"
#include "engine/sound/SoundClip.h"
#include "overworld/rpg/RPGSoundType.h"

namespace engine {
class SoundSource;
}

namespace Plotwright {

// What the role-playing game remembers in game variables, which are saved with all others. Which
// variables these are is authored with it.
class RURUrezaSaveHelper : public GameManagementBehaviour<RURUrezaSaveHelper> {
    ENGINE_CLASS(RURUrezaSaveHelper, engine::Component)

public:
    // --- Counters
    GameVariableReference stepsGVRef{{GameVariableType::Int}};
    GameVariableReference saveCountGVRef{{GameVariableType::Int}};
    GameVariableReference battleCountGVRef{{GameVariableType::Int}};
    void IncrementStepCount();
    void AddToSaveCount();
    void AddToBattleCount();

    // --- What the player may do
    GameVariableReference disablePlayerDashingGVRef{{GameVariableType::Bool}};
    GameVariableReference saveAccessGVRef{{GameVariableType::Bool}};
    GameVariableReference menuAccessGVRef{{GameVariableType::Bool}};
    GameVariableReference disablePauseMenuGVRef{{GameVariableType::Bool}};
    GameVariableReference formationAccessGVRef{{GameVariableType::Bool}};

    // --- Music. A variable has its name; the clip is kept in memory, and there is none until it is
    // loaded.

    // That was put aside, with its place in samples.
    GameVariableReference savedBGMNameGVRef{{GameVariableType::String}};
    // Belongs to the name above; SaveBGM writes both or neither.
    GameVariableReference savedBGMPosGVRef{{GameVariableType::Int}};
    void SaveBGM(const engine::SoundSource& audioSource);
    // Hands out the routine itself, so a caller can wait for it. It ends at once when no name is
    // stored.
    engine::Routine LoadReplayBGM() { return Load(m_savedBGM); }
    engine::SoundClip* savedBGMClip() const { return m_savedBGM.clip; }
    // Tells a null clip that is still on its way from one that is absent or failed to load.
    bool bgmClipIsLoading() const { return m_savedBGM.isLoading; }

    // Of the battles that come, and after them.
    GameVariableReference battleBGMNameGVRef{{GameVariableType::String}};
    // Holds volume, pitch and pan as x, y and z, in that order for writing and reading; the end
    // piece's settings do the same.
    GameVariableReference battleBGMSettingsGVRef{{GameVariableType::Vector3}};
    GameVariableReference battleEndMENameGVRef{{GameVariableType::String}};
    GameVariableReference battleEndMESettingsGVRef{{GameVariableType::Vector3}};
    struct AudioSettings {
        float volume = 1, pitch = 1, pan = 0;
    };
    void SetBattleBGM(engine::SoundClip* clip, const AudioSettings& settings);
    void SetBattleEndME(engine::SoundClip* clip, const AudioSettings& settings);
    // True asks for the battle's music, false for the piece after it.
    AudioSettings GetBattleAudioSettings(bool isBattleBGM) const;
    engine::SoundClip* battleBGMClip() const { return m_battleBGM.clip; }
    engine::SoundClip* battleEndMEClip() const { return m_battleEndME.clip; }
    bool battleBGMClipIsLoading() const { return m_battleBGM.isLoading; }
    bool battleEndMEClipIsLoading() const { return m_battleEndME.isLoading; }

protected:
    void EnableStep() override;
    void DisableStep() override;

private:
    // One piece of music: where its name is stored, how to load it, and what is in memory now.
    struct KeptMusic {
        // Refers to a public field of the same helper, so a later change to that field is seen
        // here. Copying a KeptMusic into another helper would leave it bound to the first one's
        // field.
        const GameVariableReference& nameGVRef;
        RPGSoundType soundType;
        const char *label, *refreshError, *loadError;  // for messages
        engine::Ref<engine::SoundClip> clip{};
        // True only while Load waits for the asset; Refresh does nothing during that time.
        bool isLoading = false;
    };
    GameVariable* Find(const GameVariableReference& reference, const std::string& label,
                       const std::string& message) const;
    void AddOne(const GameVariableReference& reference, const std::string& label,
                const std::string& message) const;
    void SetBattleAudio(KeptMusic& music, const GameVariableReference& settingsGVRef,
                        const std::string& name, engine::SoundClip* clip,
                        const AudioSettings& settings);
    void RefreshAddressableAudioLoaded();
    void Refresh(KeptMusic& music);
    // The routine uses the reference after its wait, so music must outlive it. The members below
    // do so as long as the helper exists.
    engine::Routine Load(KeptMusic& music);

    KeptMusic m_savedBGM{savedBGMNameGVRef, RPGSoundType::BGM, "savedBGMName", "Could not SaveBGM",
                         "ReplayBGM audioClip"};
    KeptMusic m_battleBGM{battleBGMNameGVRef, RPGSoundType::BGM, "battleBgmName",
                          "Could not refresh battleBGM", "audioClip for battleBGM"};
    KeptMusic m_battleEndME{battleEndMENameGVRef, RPGSoundType::ME, "battleEndMeName",
                            "Could not refresh battleEndBGM", "audioClip for battleEndME"};
};

}  // namespace Plotwright
