#pragma once

#include <vector>

#include "cutscene/variables/GameVariableReference.h"
#include "database/records/RecordDatabase.h"
#include "database/records/RecordId.h"
#include "database/text/TermReference.h"
#include "engine/math/Color.h"
#include "engine/picture/Sprite.h"

namespace Plotwright {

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

    // --- Pictures
    engine::Ref<engine::Sprite> titleScreenGraphic;
    engine::Color gameOverBGColor;

    int GetWordCount() const override { return 0; }
};

}  // namespace Plotwright
