/*
 * Registers a troop with its members, and checks while reading that each member stands on the
 * battle screen. A member holds only the index of its enemy, and the record is looked up on
 * request.
 */
#include "database/records/TroopData.h"

#include "core/utilities/Text.h"
#include "database/records/EnemiesDatabase.h"
#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(TroopData, troopName, members, battleEventAddress, battleEventPageData,
              battleBackground1, battleBackground2, battleResultsAudioMode, overrideEscapeRatio,
              escapeRatioOverrideMin, escapeRatioOverrideMax)
ENGINE_FIELDS(TroopData::MemberData, enemyIndex, posX, posY, appearHalfway)

namespace {

// The battle screen has 544 x 416 pixels, and a member's height on it counts 3/4 pixels.
constexpr float mostX = 544, mostY = 416 / 0.75f;

// The edges count as on the screen. The limit for posY is 416 / 0.75, about 554.7, rather than
// 416.
bool IsOnScreen(const TroopData::MemberData& member) {
    return member.posX >= 0 && member.posX <= mostX && member.posY >= 0 && member.posY <= mostY;
}

}  // namespace

void TroopData::MemberData::ReadFrom(const engine::Json& from, engine::References& references) {
    // This has to come before the fields are read. The default of 0 would pass the check below as
    // a corner of the screen, and a missing place would go unnoticed.
    posX = posY = -1;  // nowhere, unless the file says where
    ClassInfo().ReadFields(from, this, references);
    if (!IsOnScreen(*this))
        from.Report("it needs a place on the battle screen, such as [\"Tallow rat\", 185, 325]");
}

EnemyData* TroopData::MemberData::enemyData() const {
    return EnemiesDatabase::Instance()->GetElement(enemyIndex);
}

int TroopData::GetWordCount() const {
    return UtilityFunctions::CountWords(std::vector<std::string>{troopName});
}

}  // namespace Plotwright
