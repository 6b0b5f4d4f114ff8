#include "database/records/SystemDatabase.h"

#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"

namespace Plotwright {

ENGINE_FIELDS(SystemDatabase, initialParty, playerStartData, playerStartsTransparent, slipDamageKO,
              floorDamageKO, displayTPInBattle, disableBattleResultsGVRef,
              difficultyModeDisplayData, difficultyModeModifierData, defaultTCRMultiplier,
              soundEffects, titleScreenMusic, gameOverMusic, titleScreenGraphic, gameOverBGColor)
ENGINE_FIELDS(SystemDatabase::DifficultyModeDisplayData, modeGVRef, secondaryBoolGVRef, term,
              displayColor, modeIcon)
ENGINE_FIELDS(SystemDatabase::DifficultyModeModifierData, modeGVRef, TCRMultiplier)

ENGINE_FIELDS(SystemSounds, presets)

void SystemSounds::ReadFrom(const engine::Json& from, engine::References& references) {
    for (engine::Json sound : from) {
        auto key = engine::EnumFromName<SoundEffectKey>(sound.key());
        if (!key) {
            sound.Name().Report("there is no system sound \"" + std::string(sound.key()) + "\"");
            continue;
        }
        auto place = static_cast<size_t>(*key);
        if (presets.size() <= place) presets.resize(place + 1);
        AudioClipPreset& preset = presets[place];
        engine::TypeOf<AudioClipPreset>().Read(sound, &preset, references);
        if (!preset.audioMixerGroup)
            preset.audioMixerGroup =
                engine::Asset::Load<engine::SoundGroup>("sound/mixer/SFX.json");
    }
}

const AudioClipPreset* SystemDatabase::GetSoundEffectAudioClipPreset(SoundEffectKey key) const {
    auto place = static_cast<size_t>(key);
    if (place < soundEffects.presets.size()) return &soundEffects.presets[place];
    engine::LogError("Invalid SoundEffectKey " + engine::EnumName(key) +
                         "; Could not find index in soundEffects array (length: " +
                         std::to_string(soundEffects.presets.size()) + ")",
                     this);
    return nullptr;
}

float SystemDatabase::GetDifficultyModeTCRMultiplier() const {
    for (const DifficultyModeModifierData& mode : difficultyModeModifierData)
        if (GameVariable* isOn = mode.modeGVRef.gameVariable(); isOn && isOn->boolValue())
            return mode.TCRMultiplier;
    return defaultTCRMultiplier;
}

}  // namespace Plotwright
