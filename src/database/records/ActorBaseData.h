#pragma once

#include "database/assets/IndexedStringKey.h"
#include "database/records/RecordId.h"
#include "database/records/Records.h"
#include "database/records/TraitData.h"
#include "engine/picture/Sprite.h"
#include "services/localization/LocGender.h"
#include "services/localization/LocalizedString.h"

namespace Plotwright {

class ClassData;

// Who can join the party, as they are when they do.
class ActorBaseData : public Record {
    ENGINE_RECORD(ActorBaseData, Record)

    LocalizedString characterName, nickname, characterDescription;
    LocGender locGender;
    IndexedStringKey characterGraphicIndexedStringKey;  // how they look on the map
    engine::Ref<engine::Sprite> faceGraphic;
    RecordId<Table::Classes> classIndex;
    int initialLevel = 0, maxLevel = 0;
    std::vector<TraitData> traitData;
    std::vector<RecordId<Table::States>> autoStates;  // always

    // --- What they bring
    RecordId<Table::Weapons> weaponIndex;
    RecordId<Table::Armors> shieldIndex, headIndex, bodyIndex, accessoryIndex;
    // Whoever wields two weapons has the second one in the shield's place. Files name it here.
    RecordId<Table::Weapons> secondWeapon;
    int weapon2Index() const { return shieldIndex; }

    // --- What they say about a victory, a new level and what was left behind
    std::vector<LocalizedString> winQuotes, levelQuotes, dropsQuotes;

    // --- None when there is no such record
    ClassData* classData() const;
    WeaponData* weapon() const;
    ArmorData* shield() const;
    ArmorData* head() const;
    ArmorData* body() const;
    ArmorData* accessory() const;

    int GetWordCount() const override;
    void ReadFrom(const engine::Json& from, engine::References& references);
};

}  // namespace Plotwright
