/*
 * Finds the animation's address by its id and judges from the occasion whether battle use is
 * allowed.
 */
#include "database/records/BaseItemSkillData.h"

#include "database/records/AnimationsDatabase.h"

namespace Plotwright {

std::string BaseItemSkillData::GetAnimationAddress() const {
    return AnimationsDatabase::GetAnimationAddress(animationIndex);
}

// MenuScreen and Never both give false.
bool BaseItemSkillData::CanUseInBattle() const {
    return occasion == Plotwright::Occasion::Always ||
           occasion == Plotwright::Occasion::BattleScreen;
}

}  // namespace Plotwright
