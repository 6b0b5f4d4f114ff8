#pragma once

#include "battle/BattleController.h"

namespace Plotwright {

// The member of the troop with that index, or all of them for one below 0.
inline std::vector<BattleSystem::Enemy*> EnemyTargets(int enemyIndex) {
    const BattleSystem::Troop& troop = BattleSystem::BattleController::Instance()->troop;
    if (enemyIndex < 0) return troop.Enemies();
    BattleSystem::Enemy* enemy = troop.FindEnemy(enemyIndex);
    return enemy ? std::vector{enemy} : std::vector<BattleSystem::Enemy*>();
}

}  // namespace Plotwright
