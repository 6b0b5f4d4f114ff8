#pragma once

#include <array>
#include <span>
#include <vector>

#include "battlers/ActiveStateData.h"
#include "database/records/BaseItemSkillData.h"
#include "database/records/Parameters.h"
#include "database/records/StateData.h"
#include "database/records/TraitData.h"

namespace Plotwright {
class AbstractItem;
class ItemData;
class SkillData;
}  // namespace Plotwright

namespace BattleSystem {

// Where the rules treat a state or a skill in a way of its own, they know it by its id.
constexpr int DeathStateID = 1, GuardStateID = 9, UndyingStateID = 10, SecondWindStateID = 57;
constexpr int AttackSkillID = 1, GuardSkillID = 2;
constexpr int EndBattleTPResetValue = 10;  // everybody's TP between battles
constexpr int SPECIAL_EFFECT_ESCAPE = 0;

// What a battler has, and what follows from it: their parameters, computed from their traits
// whenever someone asks, and what they can do. The ways in which it changes are in Battler.
class BattlerBase {
    ENGINE_RECORD(BattlerBase)

    using TraitType = TraitData::TraitType;
    // Traits stay where they are: in a list for each of their owners.
    using TraitLists = std::vector<std::span<const TraitData>>;

    virtual ~BattlerBase() = default;

    int hp = 0, mp = 0, tp = 0;
    std::array<int, 8> paramPlus{};  // permanent, by BattleParameter
    static constexpr int MaxParamPlus = 999999;
    std::array<int, 8> buffs{};      // levels from -2 to 4
    std::array<int, 8> buffTurns{};  // how long they last
    const std::vector<ActiveStateData>& activeStates() const { return m_activeStates; }
    bool inputComboEnabled = false;
    bool hidden = false;  // not there yet: neither alive nor dead

    virtual bool IsActor() const { return false; }
    virtual bool IsEnemy() const { return false; }

    // --- Parameters. maxTP() is the same for everybody.
    int Param(BattleParameter parameter) const;
    float XParam(ExParameter parameter) const;
    float SParam(SpParameter parameter) const;
    virtual int mhp() const;
    int mmp() const { return Param(BattleParameter::MMP); }
    int atk() const { return Param(BattleParameter::ATK); }
    int def() const { return Param(BattleParameter::DEF); }
    int mat() const { return Param(BattleParameter::MAT); }
    int mdf() const { return Param(BattleParameter::MDF); }
    int agi() const { return Param(BattleParameter::AGI); }
    int luk() const { return Param(BattleParameter::LUK); }
    static constexpr int maxTP() { return 100; }
    virtual int ParamBase(BattleParameter) const { return 0; }
    virtual int ParamPlus(BattleParameter parameter) const;
    virtual int ParamMax(BattleParameter parameter) const;
    static int ParamMin(BattleParameter parameter);
    float ParamRate(BattleParameter parameter) const;
    float ParamBuffRate(BattleParameter parameter) const;

    // --- Traits. Values of the same kind are multiplied or added, as their type wants it.
    virtual TraitLists FeatureObjects() const { return StateTraits(); }
    TraitLists StateTraits() const;
    float FeaturesPi(TraitType type, int id) const;
    float FeaturesSum(TraitType type, int id) const;
    float FeaturesSumAll(TraitType type) const;
    std::vector<int> FeaturesSet(TraitType type) const;  // what each is about, in order
    std::vector<float> FeatureValues(TraitType type) const;
    bool HasFeature(TraitType type, int id) const;

    // --- What they do to hits
    float ElementRate(int elementId) const { return FeaturesPi(TraitType::ElementRate, elementId); }
    float DebuffRate(BattleParameter parameter) const;
    float StateRate(int stateId) const { return FeaturesPi(TraitType::StateRate, stateId); }
    bool StateResisted(int stateId) const { return HasFeature(TraitType::StateResist, stateId); }
    virtual std::vector<int> AttackElements() const { return FeaturesSet(TraitType::AtkElement); }
    std::vector<int> AttackStates() const { return FeaturesSet(TraitType::AtkState); }
    float AttackStatesRate(int stateId) const { return FeaturesSum(TraitType::AtkState, stateId); }
    float AttackSpeed() const { return FeaturesSumAll(TraitType::AtkSpeed); }
    float AttackTimesAdd() const;

    // --- What they allow
    std::vector<int> AddedSkills() const { return FeaturesSet(TraitType::AddSkill); }
    bool CanEquipWeaponType(int type) const { return HasFeature(TraitType::EquipWeapon, type); }
    bool CanEquipArmorType(int type) const { return HasFeature(TraitType::EquipArmor, type); }
    bool Equippable(const AbstractItem* item) const;
    virtual bool DualWield() const;
    bool SpecialFlag(TraitData::SpecialFlag flag) const;
    bool IsGuarding() const { return SpecialFlag(TraitData::SpecialFlag::Guard); }
    int CollapseType() const;  // 0: none in particular
    bool PartyAbility(TraitData::PartyAbility ability) const;

    // --- HP, MP and TP. The first three set them within their bounds.
    void HP(long long value);
    void MP(long long value);
    void TP(long long value);
    // At least 1 HP remains unless death is enabled.
    void ChangeHP(int change, bool enableDeath);
    void ClampHp();
    void ClampMp();
    float HPPercentage() const;  // shares from 0 to 1
    float MPPercentage() const;
    float TPPercentage() const { return static_cast<float>(tp) / 100; }
    void AddParam(BattleParameter parameter, int change);  // for good
    void ClearParamPlus() { paramPlus = {}; }
    void ClearBuffs();
    bool HasAnyBuff() const;

    // --- Presence
    void Hide() { hidden = true; }
    void Appear() { hidden = false; }
    bool Exist() const { return !hidden; }
    bool Dead() const { return Exist() && CheckState(DeathStateID); }
    bool Alive() const { return Exist() && !CheckState(DeathStateID); }
    bool CheckState(int stateId) const;
    StateData::Restriction HighestStateRestriction() const;
    bool CanPerformAction() const;
    bool Confusion() const;  // someone or something else chooses whom they attack
    bool Inputable() const;  // the player chooses what they do

    // --- What they can use now: BattlerUse.cpp
    int SkillMPCost(const SkillData& skill) const;
    bool SkillCostPayable(const SkillData& skill) const;
    void PaySkillCost(const SkillData& skill);
    bool Usable(const BaseItemSkillData* itemSkill) const;
    bool ItemConditionsMet(const ItemData& item) const;
    bool SkillConditionsMet(const SkillData& skill) const;
    virtual bool HasRequiredWeaponForSkill(const SkillData&) const { return true; }
    // Skills that begin a combo wait until the player may enter one.
    bool ComboConditionsMet(const SkillData& skill) const;

    // Puts everything in order after a change, death included.
    virtual void Refresh() = 0;

protected:
    void EraseState(int stateId);
    void SortStates();  // the most important first

    std::vector<ActiveStateData> m_activeStates;
};

}  // namespace BattleSystem
