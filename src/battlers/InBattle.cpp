/*
 * Without a controller the answer is false; otherwise its battle sequence decides.
 */
#include "battlers/InBattle.h"

#include "battle/BattleController.h"

namespace BattleSystem {

bool InBattle() {
    return BattleController::HasInstance() && BattleController::Instance()->InBattleSequence();
}

}  // namespace BattleSystem
