/*
 * Resolves a battle menu line to its skill or item, gives its text and icon, and reads it from a
 * file. The command's type decides which of the indices counts, so the lookups check it first and
 * give null for other types.
 */
#include "database/records/BattleCommand.h"

#include "database/records/ItemsDatabase.h"
#include "database/records/SkillsDatabase.h"
#include "database/text/TermsDatabase.h"
#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(BattleCommand, battleCommandType, skillIndex, actorDatabaseIndex, skillTypeIndex,
              ignoreSkillUnlockCheck, itemIndex, equipSlotCharacterIndex, targetMemberIndex)

SkillData* BattleCommand::skill() const {
    if (battleCommandType != BattleCommandType::Skill) return nullptr;
    return SkillsDatabase::Instance()->GetElement(skillIndex);
}
ItemData* BattleCommand::item() const {
    if (battleCommandType != BattleCommandType::Item) return nullptr;
    return ItemsDatabase::Instance()->GetElement(itemIndex);
}

// Needs the TermsDatabase to exist, whatever the type. A skill or item that can't be found still
// gives a text, such as "Null Item 7" for the item id 7.
std::string BattleCommand::GetDisplayString() const {
    const TermsDatabase& terms = *TermsDatabase::Instance();
    switch (battleCommandType) {
        case BattleCommandType::Skill:
            return skill() ? skill()->GetSkillName() : "ERROR";
        case BattleCommandType::SkillTypeMenu:
            return terms.GetSkillTypeString(skillTypeIndex);
        case BattleCommandType::Defend:
        case BattleCommandType::ItemsMenu:
            return terms.GetCommandTermString(battleCommandType);
        case BattleCommandType::Item:
            return item() ? item()->GetItemName() : "Null Item " + std::to_string(itemIndex.value);
        case BattleCommandType::CannotMove:
            return "[...]";
        default:
            return "ERROR";
    }
}

// Only a Skill can have an icon, since skill() is null for other types.
engine::Sprite* BattleCommand::GetIconSprite() const {
    return skill() ? skill()->GetIcon() : nullptr;
}

void BattleCommand::ReadFrom(const engine::Json& from, engine::References& references) {
    // An object holds the fields by name; the short forms below are a text or a list of two.
    if (from.IsObject()) return ClassInfo().ReadFields(from, this, references);
    bool isSkill = from.IsList() && from.Count() == 2;
    if (!isSkill && !from.IsText())
        return from.ReportExpected("[\"Skill\", its name], SkillTypeMenu, Defend or ItemsMenu");
    engine::TypeOf<BattleCommandType>().Read(isSkill ? *from.begin() : from, &battleCommandType,
                                             references);
    if (!isSkill) return;
    // The second element of the list: for ["Skill", "Attack"], the id of "Attack".
    skillIndex = ReadRecordId(Table::Skills, *++from.begin());
    // A skill listed by name in the short form is offered without having been learned.
    ignoreSkillUnlockCheck = true;
}

}  // namespace Plotwright
