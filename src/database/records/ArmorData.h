#pragma once

#include "database/records/AbstractItem.h"
#include "database/records/CharacterBattleStats.h"
#include "database/records/RecordId.h"
#include "database/records/TraitData.h"

namespace Plotwright {

class StateData;

// Anything worn that isn't a weapon: shields, hats, coats, rings.
class ArmorData : public AbstractItem {
    ENGINE_RECORD(ArmorData, AbstractItem)

    enum class EquipType { Undefined, Shield, Head, Body, Accessory };
    MEMBER_ENUM_NAMES(EquipType, Undefined, Shield, Head, Body, Accessory)

    RecordId<Table::ArmorTypes> armorTypeIndex;
    EquipType equipType = EquipType::Undefined;  // where it is worn
    CharacterBattleStats parameterChanges;
    std::vector<TraitData> traitData;
    std::vector<RecordId<Table::States>> autoStates;  // as long as it is worn

    StateData* GetAutoState(int autoStateListIndex) const;  // none when there is none
    int GetItemTypeIndex() const override { return armorTypeIndex; }
};

}  // namespace Plotwright
