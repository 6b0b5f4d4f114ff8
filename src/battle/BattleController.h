#pragma once

#include "battlers/Battler.h"
#include "core/managers/GameManagementBehaviour.h"

namespace BattleSystem {

// Runs the battles. So far it only holds what the rest of the game asks about them.
class BattleController : public Plotwright::GameManagementBehaviour<BattleController> {
    ENGINE_CLASS(BattleController, engine::Component)

public:
    enum class Phase { NoPhase, Init, Turn, TurnEnd, Aborting, Input, Lose, Win };

    Phase phase = Phase::NoPhase;
    bool inBattle = false;
    int m_turnCount = 0;
    Troop troop;

    bool InBattleSequence() const { return inBattle; }  // from a battle's start to its end
    bool InTurnEnd() const { return phase == Phase::TurnEnd; }
};

}  // namespace BattleSystem
