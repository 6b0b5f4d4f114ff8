#include "database/records/SystemDatabase.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(SystemDatabase, initialParty, playerStartsTransparent, slipDamageKO, floorDamageKO,
              displayTPInBattle, disableBattleResultsGVRef, difficultyModeDisplayData,
              difficultyModeModifierData, defaultTCRMultiplier, titleScreenGraphic, gameOverBGColor)
ENGINE_FIELDS(SystemDatabase::DifficultyModeDisplayData, modeGVRef, secondaryBoolGVRef, term,
              displayColor, modeIcon)
ENGINE_FIELDS(SystemDatabase::DifficultyModeModifierData, modeGVRef, TCRMultiplier)

float SystemDatabase::GetDifficultyModeTCRMultiplier() const {
    for (const DifficultyModeModifierData& mode : difficultyModeModifierData)
        if (GameVariable* isOn = mode.modeGVRef.gameVariable(); isOn && isOn->boolValue())
            return mode.TCRMultiplier;
    return defaultTCRMultiplier;
}

}  // namespace Plotwright
