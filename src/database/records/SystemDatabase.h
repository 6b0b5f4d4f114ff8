#pragma once

#include <vector>

#include "core/containers/SDictionary.h"
#include "cutscene/variables/GameVariableReference.h"
#include "database/assets/RegionFootstepData.h"
#include "database/events/TransferPlayerData.h"
#include "database/records/RecordDatabase.h"
#include "database/records/RecordId.h"
#include "database/text/TermReference.h"
#include "engine/math/Color.h"
#include "engine/picture/Sprite.h"

namespace Plotwright {

// The sounds of menus and battles.
enum class SoundEffectKey {
    Cursor,
    OK,
    Cancel,
    Buzzer,
    Equip,
    Save,
    Load,
    BattleStart,
    Escape,
    EnemyAttack,
    EnemyDamage,
    EnemyCollapse,
    BossCollapse1,
    BossCollapse2,
    ActorDamage,
    ActorCollapse,
    Recovery,
    Miss,
    Evasion,
    MagicEvasion,
    Reflection,
    Shop,
    UseItem,
    UseSkill
};
ENUM_NAMES(SoundEffectKey, Cursor, OK, Cancel, Buzzer, Equip, Save, Load, BattleStart, Escape,
           EnemyAttack, EnemyDamage, EnemyCollapse, BossCollapse1, BossCollapse2, ActorDamage,
           ActorCollapse, Recovery, Miss, Evasion, MagicEvasion, Reflection, Shop, UseItem,
           UseSkill)

// What holds for the whole game: how it begins, its own sounds and pictures, its difficulty modes.
class SystemDatabase final : public GameManagementBehaviour<SystemDatabase>,
                             public IRURUrezaDatabase {
    ENGINE_CLASS(SystemDatabase, engine::Component)

public:
    struct DifficultyModeDisplayData {
        ENGINE_RECORD(DifficultyModeDisplayData)
        GameVariableReference modeGVRef{{GameVariableType::Bool}};
        GameVariableReference secondaryBoolGVRef{{GameVariableType::Bool}};
        TermReference term;
        engine::Color displayColor;
        engine::Ref<engine::Sprite> modeIcon;  // may be none
    };
    struct DifficultyModeModifierData {
        ENGINE_RECORD(DifficultyModeModifierData)
        GameVariableReference modeGVRef{{GameVariableType::Bool}};
        float TCRMultiplier = 0;  // on the TP that battlers gain
    };

    // --- A new game
    std::vector<RecordId<Table::Actors>> initialParty;  // by battle slot; the first leads
    TransferPlayerData playerStartData;
    bool playerStartsTransparent = false;

    // --- Rules
    bool slipDamageKO = false;  // poison can kill
    bool floorDamageKO = false;
    bool displayTPInBattle = false;
    GameVariableReference disableBattleResultsGVRef{{GameVariableType::Bool}};

    // --- Difficulty; each mode is a switch.
    std::vector<DifficultyModeDisplayData> difficultyModeDisplayData;
    std::vector<DifficultyModeModifierData> difficultyModeModifierData;
    float defaultTCRMultiplier = 1;
    float GetDifficultyModeTCRMultiplier() const;  // of the first mode that is on

    // --- Sounds
    SDictionary<SoundEffectKey, AudioClipPreset> soundEffects;
    SDictionary<SoundEffectKey, engine::Ref<HapticClip>> soundEffectHaptics;  // may be none
    AudioClipPreset titleScreenMusic, gameOverMusic;
    SDictionary<int, RegionFootstepData> regionFootstepsData;  // by the region's number
    // None, with an error, when there is no such sound.
    const AudioClipPreset* GetSoundEffectAudioClipPreset(SoundEffectKey key) const;
    HapticClip* GetSoundEffectHapticClip(SoundEffectKey key) const;

    // --- Pictures
    engine::Ref<engine::Sprite> titleScreenGraphic;
    engine::Color gameOverBGColor;

    int GetWordCount() const override { return 0; }

private:
    void OnAwake() override;
};

}  // namespace Plotwright
