#pragma once

#include <string>

#include "database/records/RecordId.h"
#include "engine/data/Describe.h"
#include "engine/data/Enum.h"
#include "engine/picture/Sprite.h"

namespace Plotwright {

class ItemData;
class SkillData;

// A line of a party member's menu in battle. A class lists its own as
//     [["Skill", "Attack"], "SkillTypeMenu", "Defend", "ItemsMenu"]
// in which "SkillTypeMenu" stands for a line for each type of skills that the member has.
class BattleCommand {
    ENGINE_RECORD(BattleCommand)

    enum class BattleCommandType {
        None,
        Skill,
        SkillTypeMenu,
        Defend,
        ItemsMenu,
        Item,
        CannotMove
    };
    MEMBER_ENUM_NAMES(BattleCommandType, None, Skill, SkillTypeMenu, Defend, ItemsMenu, Item,
                      CannotMove)

    BattleCommandType battleCommandType = BattleCommandType::None;
    RecordId<Table::Skills> skillIndex;
    RecordId<Table::Actors> actorDatabaseIndex;  // whose command it is
    RecordId<Table::SkillTypes> skillTypeIndex;  // the menu that it stands in; 0: the first one
    bool ignoreSkillUnlockCheck = false;         // a skill that needn't be learned
    RecordId<Table::Items> itemIndex;
    int equipSlotCharacterIndex = 0;  // the member's battle slot
    int targetMemberIndex = 0;        // whom the player chose

    SkillData* skill() const;  // none unless it is a Skill
    ItemData* item() const;    // none unless it is an Item
    bool IsTopLevelBattleCommand() const { return skillTypeIndex == 0; }

    std::string GetDisplayString() const;
    engine::Sprite* GetIconSprite() const;
    BattleCommand Clone() const { return *this; }

    void ReadFrom(const engine::Json& from, engine::References& references);
};

}  // namespace Plotwright
