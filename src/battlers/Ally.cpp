/*
 * Puts an actor's class, level and gear on top of the general rules for battlers. Parameters start
 * from the class record at the current level, and gear adds its changes. MakeActions has the base
 * class fill the action list, then settles the actions of those who are confused or fight by
 * themselves. For the others, Input, NextCommand and PriorCommand share actionInputIndex as a
 * cursor into that list.
 */
#include "battlers/Ally.h"

#include <algorithm>

#include "battle/BattleController.h"
#include "database/records/ArmorData.h"
#include "database/records/ClassesDatabase.h"
#include "database/records/SkillsDatabase.h"
#include "database/records/WeaponData.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"

namespace BattleSystem {

ENGINE_FIELDS(Ally, name, characterIndex, faceName, faceIndex, currentClassIndex, level,
              actionInputIndex)

ClassData* Ally::currentClass() const {
    return ClassesDatabase::Instance()->GetElement(currentClassIndex);
}

int Ally::ExperienceRequiredForLevel(int forLevel) const {
    const ClassData* data = currentClass();
    return data ? data->GetRelativeExpToNextlevel(forLevel) : -1;
}

bool Ally::UsesTp() const {
    const ClassData* data = currentClass();
    // Without a class the answer is false, so HasMp() says yes and HasTp() no.
    if (!data) engine::LogError("Ally.UsesTp(): null ClassData; characterName: " + name);
    return data && data->usesTp;
}

// --- Gear

bool Ally::WeaponTypeEquipped(int weaponTypeId) const {
    return std::ranges::any_of(equips(), [&](const AbstractItem* item) {
        // The cast gives null for an empty slot as well as for armor, so neither needs a check of
        // its own.
        auto* weapon = dynamic_cast<const WeaponData*>(item);
        return weapon && weapon->weaponTypeIndex == weaponTypeId;
    });
}

bool Ally::HasRequiredWeaponForSkill(const SkillData& skill) const {
    int first = skill.requiredWeapon1Index, second = skill.requiredWeapon2Index;
    // Zero stands for no demand, and one match of two is enough: with 0 and 3 only type 3 counts,
    // with 2 and 3 either will do.
    if (first == 0 && second == 0) return true;
    return (first > 0 && WeaponTypeEquipped(first)) || (second > 0 && WeaponTypeEquipped(second));
}

std::vector<int> Ally::AttackElements() const {
    constexpr int blow = 1;
    std::vector<int> elements = Battler::AttackElements();
    bool hasWeapon = std::ranges::any_of(
        equips(), [](auto* item) { return dynamic_cast<const WeaponData*>(item) != nullptr; });
    // Added to the elements that Battler found, not in their place.
    if (!hasWeapon) elements.push_back(blow);
    return elements;
}

// --- Parameters

int Ally::ParamBase(BattleParameter parameter) const {
    if (const ClassData* data = currentClass()) return data->GetParameterAtLevel(parameter, level);
    engine::LogError("Class for Ally " + battlerName + " is null");
    return -1;
}

int Ally::ParamPlus(BattleParameter parameter) const {
    int plus = Battler::ParamPlus(parameter);
    // Empty slots and items that are neither weapon nor armor add nothing.
    for (const AbstractItem* item : equips()) {
        if (auto* weapon = dynamic_cast<const WeaponData*>(item))
            plus += weapon->parameterChanges.GetStat(parameter);
        else if (auto* armor = dynamic_cast<const ArmorData*>(item))
            plus += armor->parameterChanges.GetStat(parameter);
    }
    return plus;
}

int Ally::ParamMax(BattleParameter parameter) const {
    return parameter == BattleParameter::MHP ? 9999 : Battler::ParamMax(parameter);
}

// --- Commands

void Ally::MakeActions() {
    Battler::MakeActions();
    const bool isConfused = Confusion();
    for (GameAction& action : actions) {
        // Confusion goes before AutoBattle. An automatic choice takes the highest value, and the
        // first of equals, so the attack wins a tie with a skill. The list is never empty, which
        // max() needs.
        if (isConfused)
            action.SetConfusion();
        else if (SpecialFlag(TraitData::SpecialFlag::AutoBattle))
            action = std::ranges::max(MakeActionList(), {}, &GameAction::value);
    }
}

// Battler::MakeActions calls this too, as it is virtual, so the cursor is back at the first action
// whenever the list is made anew.
void Ally::ClearActions() {
    Battler::ClearActions();
    actionInputIndex = 0;
}

std::vector<GameAction> Ally::MakeActionList() {
    std::vector<GameAction> list;
    // The attack goes in without a test, so there is at least one entry even if no skill is
    // usable.
    list.push_back(GameAction(*this).SetAttack().Evaluate());
    for (int skillId : AddedSkills())
        if (auto* skill = SkillsDatabase::Instance()->GetElement(skillId); Usable(skill))
            list.push_back(GameAction(*this).SetSkill(skill).Evaluate());
    return list;
}

GameAction* Ally::Input() {
    // A negative index becomes a huge number here, so the one comparison below covers both ends.
    auto place = static_cast<size_t>(actionInputIndex);
    return place < actions.size() ? &actions[place] : nullptr;
}

bool Ally::NextCommand() {
    // Also false for an empty list. With two actions the first call moves from 0 to 1 and the
    // second one stays there.
    if (actionInputIndex + 1 >= static_cast<int>(actions.size())) return false;
    ++actionInputIndex;
    return true;
}

bool Ally::PriorCommand() {
    if (actionInputIndex <= 0) return false;
    --actionInputIndex;
    return true;
}

engine::Color Ally::StatusColor() const {
    if (hp <= 0) return {1, 0, 0, 1};
    // Exactly half is still white: of 100 HP, 50 is white and 49 yellow.
    if (hp < mhp() / 2) return {1, 235 / 255.0f, 4 / 255.0f, 1};
    return engine::Color::White();
}

Unit& Ally::FriendsUnit() const { return BattleController::Instance()->party; }
Unit& Ally::OpponentsUnit() const { return BattleController::Instance()->troop; }

}  // namespace BattleSystem
