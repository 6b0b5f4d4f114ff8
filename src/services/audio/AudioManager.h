#pragma once

#include <map>
#include <optional>
#include <string>

#include "core/managers/GameManagementBehaviour.h"
#include "engine/data/Enum.h"
#include "engine/sound/SoundGroup.h"

namespace Plotwright {

// Owns the mixer groups that all sound goes through: music, sound effects and ambient sound. Each
// has a master volume, which the game fades around scene changes, and the user's own volume. Both
// are 0 to 1 here and decibels in the mixer.
class AudioManager : public GameManagementBehaviour<AudioManager> {
    ENGINE_CLASS(AudioManager, engine::Component)

public:
    enum class MixerGroupType { None, Music, SFX, Ambient };
    MEMBER_ENUM_NAMES(MixerGroupType, None, Music, SFX, Ambient)

    static constexpr const char* MASTER_MUSIC_VOLUME = "masterMusicVolume";
    static constexpr const char* MASTER_SFX_VOLUME = "masterSFXVolume";
    static constexpr const char* MASTER_AMBIENT_VOLUME = "masterAmbientVolume";
    static constexpr const char* USER_MUSIC_VOLUME = "userMusicVolume";
    static constexpr const char* USER_SFX_VOLUME = "userSFXVolume";
    static constexpr const char* USER_AMBIENT_VOLUME = "userAmbientVolume";

    engine::Ref<engine::SoundGroups> audioMixer;
    engine::Ref<engine::SoundGroup> musicMixerGroup, sfxMixerGroup, ambientMixerGroup;
    engine::SoundGroup* GetAudioMixerGroup(MixerGroupType type) const;

    // --- Master volumes. A fade runs on unscaled time and takes the place of the one before it.
    float masterMusicVolume = 1, masterSFXVolume = 1, masterAmbientVolume = 1;  // after a fade in
    float defaultFadeInTime = 1, defaultFadeOutTime = 1;

    // Seconds for the way from 0 to 1; -1 takes the default time.
    void FadeMasterAudioGroups(bool fadeIn, bool fadeMusic, bool fadeSFX, bool fadeAmbient,
                               float fadeTime);
    void SetMasterAudioGroupsInstant(bool setAudible, bool setMusic, bool setSFX, bool setAmbient);
    // A negative time takes one second.
    void FadeMasterAudioGroupsToTargetVolume(float targetVolume, float fadeTime, bool fadeMusic,
                                             bool fadeSFX, bool fadeAmbient);
    void FadeMasterAudioGroupsToTargetVolume(float musicTarget, float sfxTarget,
                                             float ambientTarget, float fadeTime, bool fadeMusic,
                                             bool fadeSFX, bool fadeAmbient);

    // --- The user's volumes
    void SetUserVolume_Music(float newVolume);
    void SetUserVolume_SFX(float newVolume);
    void SetUserVolume_Ambient(float newVolume);
    float GetUserVolume_Music();
    float GetUserVolume_SFX();
    float GetUserVolume_Ambient();

    // --- Any of the mixer's parameters as 0 to 1. What is softer than 0.001 reads as 0.
    void SetVolumeParameterNormalized(const std::string& parameterName, float value);
    float GetVolumeParameterNormalized(const std::string& parameterName);
    // One frame's step of a fade; true once the parameter is there.
    bool MoveToTargetVolume(const std::string& parameterName, float target, float fadeTime);

protected:
    void FirstFrameStep() override;

private:
    struct Fade {
        float time;
        struct Group {
            const char* parameter;
            float target;
            bool isChosen;
        } groups[3];
    };
    std::optional<float> GetDecibels(const std::string& parameterName) const;
    void StartFade(const Fade& fade);
    engine::Routine RunFade(Fade fade);

    engine::Routine audioFadeRoutine;  // none when no fade runs
    std::map<std::string, float> m_fadeLevels;
};

}  // namespace Plotwright
