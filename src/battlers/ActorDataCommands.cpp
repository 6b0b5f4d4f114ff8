// The menus from which the player chooses what an actor does in battle.

#include <algorithm>

#include "battlers/ActorData.h"
#include "database/records/SkillsDatabase.h"
#include "database/text/TermsDatabase.h"
#include "engine/kernel/Log.h"
#include "overworld/rpg/RPGDebugManager.h"

namespace Plotwright {
namespace {

using CommandType = BattleCommand::BattleCommandType;

// Without a debug manager the answer is false, so play outside debugging depends on learned skills
// alone.
bool AllSkillsAvailable() {
    const RPGDebugManager* debug = RPGDebugManager::Instance();
    return debug && debug->allSkillsAvailableOn;
}

// Empty entries in the list are skipped here, which is why the function gets a reference and need
// not check for null.
template <class Function>
void ForEachSkill(Function function) {
    for (const auto& skill : *SkillsDatabase::Instance()->list())
        if (skill) function(*skill);
}

}  // namespace

BattleCommand ActorData::SkillCommand(int skillIndex, int skillTypeIndex) const {
    BattleCommand command;
    command.battleCommandType = CommandType::Skill;
    command.skillIndex = skillIndex;
    command.skillTypeIndex = skillTypeIndex;
    command.actorDatabaseIndex = actorIndex;
    return command;
}

// The restriction is checked before the class, so an actor who cannot move gets that single
// command even without a class. Without a class the list is empty, and callers must cope with
// that.
std::vector<BattleCommand> ActorData::GetAvailableBattleCommands() const {
    std::vector<BattleCommand> commands;
    // The command is taken by value: writing the actor's id into it leaves the entry in the class
    // record, which other actors may share, unchanged.
    auto add = [&](BattleCommand command) {
        command.actorDatabaseIndex = actorIndex;
        commands.push_back(command);
    };
    if (HighestStateRestriction() == StateData::Restriction::CannotMove) {
        BattleCommand cannotMove;
        cannotMove.battleCommandType = CommandType::CannotMove;
        add(cannotMove);
        return commands;
    }
    const ClassData* data = currentClass();
    if (!data) {
        engine::LogWarning("GetAvailableBattleCommands (" + characterName() +
                           "): No classData assigned. Can't get BattleCommands.");
        return commands;
    }
    for (const BattleCommand& command : data->allBattleCommands) {
        switch (command.battleCommandType) {
            case CommandType::Skill:
                if (command.ignoreSkillUnlockCheck || HasLearnedSkill(command.skillIndex))
                    add(command);
                break;
            case CommandType::SkillTypeMenu:
                // One menu entry in the class record becomes one menu per skill type. If the
                // learned skills have types 0, 2 and 3 and the traits add 2 and 3, two menus
                // appear, for 2 and 3.
                for (int type : GetSkillTypesUnlocked(true)) {
                    if (!HasFeature(TraitType::AddSkillType, type)) continue;
                    BattleCommand menu = command;
                    menu.skillTypeIndex = type;
                    add(menu);
                }
                break;
            case CommandType::Defend:
            case CommandType::ItemsMenu:
                add(command);
                break;
            default:
                break;
        }
    }
    return commands;
}

// A type counts as unlocked once a single learned skill has it. Types of 0 or below are left out
// unless includeSkillTypeNone is set.
std::vector<int> ActorData::GetSkillTypesUnlocked(bool includeSkillTypeNone) const {
    std::vector<int> types;
    ForEachSkill([&](const SkillData& skill) {
        int type = skill.skillTypeIndex;
        if (HasLearnedSkill(skill.id) && (type > 0 || includeSkillTypeNone))
            BattleSystem::AddOnce(types, type);
    });
    return types;
}

// The cheapest skills come first.
std::vector<SkillData*> ActorData::GetAvailableSkillsOfSkillType(int skillTypeIndex) const {
    std::vector<SkillData*> skills;
    auto typeCount = static_cast<int>(TermsDatabase::Instance()->skillTypes.size());
    // The index must be below the number of types: with 4 types, 0 to 3 pass and 4 is logged and
    // gives an empty list.
    if (skillTypeIndex < 0 || skillTypeIndex >= typeCount) {
        engine::LogError("Invalid skillTypeIndex: " + std::to_string(skillTypeIndex));
        return skills;
    }
    for (const auto& skill : *SkillsDatabase::Instance()->list())
        if (skill && (AllSkillsAvailable() ||
                      (HasLearnedSkill(skill->id) && skill->skillTypeIndex == skillTypeIndex)))
            skills.push_back(skill.get());
    // The sort is stable, so skills of equal cost keep their order from the database. Costs of 5,
    // 0, 5 become 0, 5, 5 with the two fives in their old order.
    std::ranges::stable_sort(skills, {}, &SkillData::SkillCost);
    return skills;
}

std::vector<BattleCommand> ActorData::GetAvailableBattleCommandsOfSkillType(
    int skillTypeIndex) const {
    std::vector<BattleCommand> commands;
    // The commands keep the cost order of the skills, and each carries the type that was asked for
    // rather than one read from the skill.
    for (const SkillData* skill : GetAvailableSkillsOfSkillType(skillTypeIndex))
        commands.push_back(SkillCommand(skill->id, skillTypeIndex));
    return commands;
}

}  // namespace Plotwright
