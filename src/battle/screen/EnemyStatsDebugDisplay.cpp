/*
 * Writes an enemy's HP as "now/most" and fills the bar to match, but only when somebody calls
 * UpdateStats.
 */
#include "battle/screen/EnemyStatsDebugDisplay.h"

#include "battlers/Enemy.h"
#include "engine/data/Fields.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace BattleSystem {

ENGINE_FIELDS(EnemyStatsDebugDisplay, hpLabel, hpBar)

void EnemyStatsDebugDisplay::UpdateStats(const Enemy& enemy) {
    hpLabel->text = std::to_string(enemy.hp) + "/" + std::to_string(enemy.mhp());
    hpBar->fillAmount = enemy.HPPercentage();
}

}  // namespace BattleSystem
