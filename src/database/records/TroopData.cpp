#include "database/records/TroopData.h"

#include "core/utilities/Text.h"
#include "database/records/EnemiesDatabase.h"
#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(TroopData, troopName, members, battleEventAddress, battleEventPageData,
              battleBackground1, battleBackground2, battleResultsAudioMode, overrideEscapeRatio,
              escapeRatioOverrideMin, escapeRatioOverrideMax)
ENGINE_FIELDS(TroopData::MemberData, enemyIndex, posX, posY, appearHalfway)

EnemyData* TroopData::MemberData::enemyData() const {
    return EnemiesDatabase::Instance()->GetElement(enemyIndex);
}

int TroopData::GetWordCount() const {
    return UtilityFunctions::CountWords(std::vector<std::string>{troopName});
}

}  // namespace Plotwright
