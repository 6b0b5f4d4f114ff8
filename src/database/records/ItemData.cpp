/*
 * Reads an item, with defaults of its own for files, and decides whether the menu offers it for
 * use.
 */
#include "database/records/ItemData.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(ItemData, itemType, consumable, scope, occasion, speed, successRate, repeats, tpGain,
              hitType, animationIndex, damageData, effectsData, timedHitConfig, antiFail,
              oneAnimation, canUseOnDeadMember, skipPostSkillDelay)

void ItemData::ReadFrom(const engine::Json& from, engine::References& references) {
    // Set before the fields are read, so that a value in the file replaces them.
    successRate = 100;
    repeats = 1;
    ClassInfo().ReadFields(from, this, references);
}

bool ItemData::CanUseFromMenu() const {
    if (occasion == Plotwright::Occasion::Always) return true;
    // In the menu there are no enemies to choose from, so such scopes are ruled out. AllEnemies
    // needs no choice and passes. An item for Always has already returned true, whatever its
    // scope.
    bool isForChosenEnemies = UseScopeExt::ForOpponents(scope) && scope != UseScope::AllEnemies;
    return occasion == Plotwright::Occasion::MenuScreen && !isForChosenEnemies;
}

}  // namespace Plotwright
