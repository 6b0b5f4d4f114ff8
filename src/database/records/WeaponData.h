/*
 * Adds to AbstractItem what makes an item a weapon: its type, the animation of its blows, its
 * parameter changes and its traits.
 */
#pragma once

#include "database/records/AbstractItem.h"
#include "database/records/CharacterBattleStats.h"
#include "database/records/RecordId.h"
#include "database/records/TraitData.h"

namespace Plotwright {

class WeaponData : public AbstractItem {
    ENGINE_RECORD(WeaponData, AbstractItem)

    RecordId<Table::WeaponTypes> weaponTypeIndex;
    RecordId<Table::Animations> animationIndex;  // of its blows
    CharacterBattleStats parameterChanges;
    std::vector<TraitData> traitData;

    std::string GetAnimationAddress() const;  // empty without an animation
    // For a weapon the item type is a row of the weapon types, so the number has a meaning only
    // within that table.
    int GetItemTypeIndex() const override { return weaponTypeIndex; }
};

}  // namespace Plotwright
