#pragma once

#include <array>
#include <string>
#include <vector>

#include "battlers/Battler.h"
#include "database/records/ClassData.h"
#include "engine/math/Color.h"

namespace Plotwright {
class AbstractItem;
}

namespace BattleSystem {

// An actor as a battler: a class at a level, and five slots of gear. What lasts beyond battles is
// in ActorData, which every ally is.
class Ally : public Battler {
    ENGINE_RECORD(Ally, Battler)

    static constexpr int MaxLevel = 99;
    // Weapon, shield or second weapon, head, body, accessory; none where a slot is empty.
    using Equips = std::array<const AbstractItem*, 5>;

    std::string name;  // in battle
    // Savegames have these; no rule reads them.
    int characterIndex = 0, faceIndex = 0;
    std::string faceName;
    int currentClassIndex = 0;
    int level = 0;
    int actionInputIndex = 0;  // the action that the player is choosing

    bool IsActor() const override { return true; }
    ClassData* currentClass() const;  // none when there is no such record
    bool AtMaxLevel() const { return level >= MaxLevel; }
    int ExperienceRequiredForLevel(int forLevel) const;  // -1 for one that there isn't
    bool UsesTp() const;                                 // in place of MP
    bool HasMp() const override { return !UsesTp(); }
    bool HasTp() const override { return UsesTp(); }

    virtual Equips equips() const = 0;
    bool WeaponTypeEquipped(int weaponTypeId) const;
    bool HasRequiredWeaponForSkill(const SkillData& skill) const override;
    std::vector<int> AttackElements() const override;  // a blow's where they have no weapon

    int ParamBase(BattleParameter parameter) const override;
    int ParamPlus(BattleParameter parameter) const override;
    int ParamMax(BattleParameter parameter) const override;

    // --- Commands
    void MakeActions() override;
    void ClearActions() override;
    // An attack and all that traits let them use, rated: for those who choose by themselves.
    std::vector<GameAction> MakeActionList();
    GameAction* Input();  // none where there is no action to choose
    bool NextCommand();   // false at the last one
    bool PriorCommand();  // false at the first one

    // Red, yellow or white, as they are well or not.
    engine::Color StatusColor() const;

    Unit& FriendsUnit() const override;
    Unit& OpponentsUnit() const override;
};

}  // namespace BattleSystem
