/*
 * Reads the player's animation setting, starts battle animations and deals fixed damage for the
 * fight commands.
 */
#include "commands/EncounterActions.h"

#include "battle/BattleController.h"
#include "database/records/SkillData.h"
#include "overworld/rpg/RPGUserSettingsDataManager.h"

namespace Plotwright {

bool BattleAnimationsAreShown() {
    return RPGUserSettingsDataManager::Instance()->rpgUserSettingsData().showBattleAnimations;
}

void PlayBattleAnimation(int enemyIndex, int animationId, bool forceShow) {
    auto& battle = *BattleSystem::BattleController::Instance();
    // Only started, not awaited: a caller that wants the animation seen first has to wait itself.
    battle.StartRoutine(
        battle.AnimateSkillRoutine(enemyIndex, animationId, nullptr, 1, forceShow));
}

void HitForCertain(BattleSystem::Battler& target, float damage) {
    SkillData blow;
    blow.successRate = 100;
    blow.scope = UseScope::TheUser;
    blow.tpGain = 0;
    blow.damageData.damageType = DamageData::DamageType::HPDamage;
    blow.damageData.expression = ExpressionData::ConstantNumExpression(damage);
    // The target is its own attacker, which fits the scope set above.
    target.ItemSkillApply(target, blow);
}

}  // namespace Plotwright
