/*
 * Loads those who can join the party, finds the records that their ids name, and counts the words
 * of their texts. Ids are looked up anew on each call, so no record pointers are kept here.
 */
#include "database/records/ActorBaseData.h"

#include "core/utilities/Text.h"
#include "database/records/ArmorsDatabase.h"
#include "database/records/ClassesDatabase.h"
#include "database/records/WeaponsDatabase.h"
#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(ActorBaseData, characterName, nickname, characterDescription, locGender,
              characterGraphicIndexedStringKey, faceGraphic, classIndex, initialLevel, maxLevel,
              traitData, autoStates, weaponIndex, shieldIndex, headIndex, bodyIndex, accessoryIndex,
              secondWeapon, winQuotes, levelQuotes, dropsQuotes)

void ActorBaseData::ReadFrom(const engine::Json& from, engine::References& references) {
    ClassInfo().ReadFields(from, this, references);
    // Has to follow ReadFields(), which fills both members. A second weapon replaces a shield from
    // the same file: with secondWeapon 7, shieldIndex becomes 7, a weapon's id that weapon2Index()
    // returns.
    if (secondWeapon) shieldIndex = secondWeapon.value;
}

ClassData* ActorBaseData::classData() const {
    return ClassesDatabase::Instance()->GetElement(classIndex);
}
WeaponData* ActorBaseData::weapon() const {
    return WeaponsDatabase::Instance()->GetElement(weaponIndex);
}
static ArmorData* Armor(int id) { return ArmorsDatabase::Instance()->GetElement(id); }
ArmorData* ActorBaseData::shield() const { return Armor(shieldIndex); }
ArmorData* ActorBaseData::head() const { return Armor(headIndex); }
ArmorData* ActorBaseData::body() const { return Armor(bodyIndex); }
ArmorData* ActorBaseData::accessory() const { return Armor(accessoryIndex); }

int ActorBaseData::GetWordCount() const {
    // Single texts form one group and each kind of quote another. A new text member has to be
    // added here to be counted.
    std::vector<std::vector<std::string>> texts = {{characterName, nickname, characterDescription},
                                                   ToStringArray(winQuotes),
                                                   ToStringArray(levelQuotes),
                                                   ToStringArray(dropsQuotes)};
    return UtilityFunctions::CountWords(texts);
}

}  // namespace Plotwright
