#pragma once

namespace BattleSystem {
class Battler;
}

namespace Plotwright {

// What the commands of single fights have in common. They pair the party's battle slots with the
// enemies' places in the troop.

// Whether the player wants to see animations. Waits that only leave them time are skipped without.
bool BattleAnimationsAreShown();
void PlayBattleAnimation(int enemyIndex, int animationId, bool forceShow = false);  // -1: all

// Takes that much HP, as a blow that can't miss would: guarding and the like count.
void HitForCertain(BattleSystem::Battler& target, float damage);

}  // namespace Plotwright
