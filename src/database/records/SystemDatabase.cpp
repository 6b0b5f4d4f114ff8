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

// Those that don't say otherwise follow the player's volume for sounds.
void SystemDatabase::OnAwake() {
    for (auto [key, sound] : soundEffects)
        if (!sound.audioMixerGroup)
            sound.audioMixerGroup = engine::Asset::Load<engine::SoundGroup>("sound/mixer/SFX.json");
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
    return clip ? clip->Get() : nullptr;
}

float SystemDatabase::GetDifficultyModeTCRMultiplier() const {
    for (const DifficultyModeModifierData& mode : difficultyModeModifierData)
        if (GameVariable* isOn = mode.modeGVRef.gameVariable(); isOn && isOn->boolValue())
            return mode.TCRMultiplier;
    return defaultTCRMultiplier;
}

}  // namespace Plotwright
