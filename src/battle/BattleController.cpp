#include "battle/BattleController.h"

#include "engine/data/Fields.h"

namespace BattleSystem {

ENGINE_FIELDS(BattleController)

void BattleController::ForceAction(Battler& battler) { forcedActionBattlers.push_back(&battler); }

void BattleController::AddKilledByDezur(int actorId) {
    killedByDezurBoss.push_back(actorId);
    if (killedByDezurBoss.size() > 6) killedByDezurBoss.erase(killedByDezurBoss.begin());
}

}  // namespace BattleSystem
