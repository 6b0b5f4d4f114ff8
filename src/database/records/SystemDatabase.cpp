/*
 * Registers the settings of the whole game and answers questions about them. On waking, it gives a
 * mixer group to the sounds that have none, so presets looked up by key afterwards already have
 * their group. The difficulty multiplier isn't stored: it is worked out from the game variables at
 * each call.
 */
#include "database/records/SystemDatabase.h"

#include "core/containers/SDictionaryType.h"
#include "engine/kernel/Log.h"

namespace Plotwright {

ENGINE_FIELDS(SystemDatabase, initialParty, playerStartData, playerStartsTransparent, slipDamageKO,
              floorDamageKO, displayTPInBattle, disableBattleResultsGVRef,
              difficultyModeDisplayData, difficultyModeModifierData, defaultTCRMultiplier,
              soundEffects, soundEffectHaptics, regionFootstepsData, titleScreenMusic,
              gameOverMusic, titleScreenGraphic, gameOverBGColor)
ENGINE_FIELDS(SystemDatabase::DifficultyModeDisplayData, modeGVRef, secondaryBoolGVRef, term,
              displayColor, modeIcon)
ENGINE_FIELDS(SystemDatabase::DifficultyModeModifierData, modeGVRef, TCRMultiplier)

// What doesn't say otherwise follows the player's volume for sounds or for music.
void SystemDatabase::OnAwake() {
    auto follow = [](AudioClipPreset& sound, const char* group) {
        // A group that the data has set is kept; only an empty one is replaced.
        if (!sound.audioMixerGroup)
            sound.audioMixerGroup = engine::Asset::Load<engine::SoundGroup>(group);
    };
    for (auto [key, sound] : soundEffects) follow(sound, "sound/mixer/SFX.json");
    follow(titleScreenMusic, "sound/mixer/Music.json");
    follow(gameOverMusic, "sound/mixer/Music.json");
}

const AudioClipPreset* SystemDatabase::GetSoundEffectAudioClipPreset(SoundEffectKey key) const {
    const AudioClipPreset* sound = soundEffects.TryGetValue(key);
    if (!sound)
        engine::LogError("Invalid SoundEffectKey " + engine::EnumName(key) +
                             "; Could not find index in soundEffects array (length: " +
                             std::to_string(soundEffects.Count()) + ")",
                         this);
    return sound;
}

HapticClip* SystemDatabase::GetSoundEffectHapticClip(SoundEffectKey key) const {
    const engine::Ref<HapticClip>* clip = soundEffectHaptics.TryGetValue(key);
    // A key without an entry and an entry with an empty reference both come out as null. Unlike a
    // missing sound, neither is logged.
    return clip ? clip->Get() : nullptr;
}

float SystemDatabase::GetDifficultyModeTCRMultiplier() const {
    // The order of the list decides when several modes are on: if the first has 0.5 and the second
    // 2, the result is 0.5. A mode whose variable isn't found is passed over.
    for (const DifficultyModeModifierData& mode : difficultyModeModifierData)
        if (GameVariable* isOn = mode.modeGVRef.gameVariable(); isOn && isOn->boolValue())
            return mode.TCRMultiplier;
    // Reached when no mode is on, and also when the list is empty.
    return defaultTCRMultiplier;
}

}  // namespace Plotwright
