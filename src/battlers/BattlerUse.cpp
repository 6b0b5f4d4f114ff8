// What a battler can use, and what it costs.

#include "battle/BattleController.h"
#include "battlers/BattlerBase.h"
#include "database/records/ItemData.h"
#include "database/records/SkillData.h"
#include "engine/math/Truncate.h"

namespace BattleSystem {
namespace {

// The battle sequence decides which of the two permissions of the item or skill counts.
bool OccasionOK(const BaseItemSkillData& itemSkill) {
    return BattleController::Instance()->InBattleSequence() ? itemSkill.CanUseInBattle()
                                                            : itemSkill.CanUseFromMenu();
}

}  // namespace

// The fraction is dropped: a cost of 25 at a rate of 0.5 is 12. The check and the payment both
// come here, so they agree on the price.
int BattlerBase::SkillMPCost(const SkillData& skill) const {
    return engine::Truncate(static_cast<float>(skill.mpCost) * SParam(SpParameter::MCR));
}

bool BattlerBase::SkillCostPayable(const SkillData& skill) const {
    // Only the MP cost is scaled; TP is asked for as the record has it. Having exactly the cost is
    // enough.
    return tp >= skill.tpCost && mp >= SkillMPCost(skill);
}

// Checks nothing itself: ask SkillCostPayable before.
void BattlerBase::PaySkillCost(const SkillData& skill) {
    MP(mp - SkillMPCost(skill));
    TP(tp - skill.tpCost);
}

// The actual type of the record picks the conditions. Null fails both casts and so isn't usable.
bool BattlerBase::Usable(const BaseItemSkillData* itemSkill) const {
    if (auto* item = dynamic_cast<const ItemData*>(itemSkill)) return ItemConditionsMet(*item);
    if (auto* skill = dynamic_cast<const SkillData*>(itemSkill)) return SkillConditionsMet(*skill);
    return false;
}

bool BattlerBase::ItemConditionsMet(const ItemData& item) const {
    return CanPerformAction() && OccasionOK(item) &&
           BattleController::Instance()->party.HasItem(&item);
}

bool BattlerBase::SkillConditionsMet(const SkillData& skill) const {
    return CanPerformAction() && OccasionOK(skill) && HasRequiredWeaponForSkill(skill) &&
           SkillCostPayable(skill) && !HasFeature(TraitType::SealSkill, skill.id) &&
           !HasFeature(TraitType::SealSkillType, skill.skillTypeIndex);
}

bool BattlerBase::ComboConditionsMet(const SkillData& skill) const {
    // Holds back only an actor's combo skill during battle, until input combos are enabled. For
    // enemies, outside of battle and for skills without combos, the ordinary conditions alone
    // decide.
    bool waitsForCombo = IsActor() && BattleController::Instance()->party.inBattle &&
                         skill.hasCombos && !inputComboEnabled;
    return !waitsForCombo && SkillConditionsMet(skill);
}

}  // namespace BattleSystem
