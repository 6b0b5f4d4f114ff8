#pragma once

#include <array>
#include <optional>
#include <vector>

#include "battlers/Party.h"
#include "battlers/Troop.h"
#include "core/managers/GameManagementBehaviour.h"
#include "database/records/BattleCommand.h"

namespace BattleSystem {

// Runs the battles. So far it only holds what the rest of the game asks about them.
class BattleController : public Plotwright::GameManagementBehaviour<BattleController> {
    ENGINE_CLASS(BattleController, engine::Component)

public:
    enum class BattleState { Inactive, InBattle, Won, Lost, Escaped };
    enum class Phase { NoPhase, Init, Turn, TurnEnd, Aborting, Input, Lose, Win };

    BattleState battleState = BattleState::Inactive;
    Phase phase = Phase::NoPhase;
    int m_turnCount = 0;  // turns that are over
    Party party;
    Troop troop;
    std::array<BattleCommand, 4> chosenBattleCommands;  // by battle slot

    bool InBattleSequence() const { return battleState != BattleState::Inactive; }
    bool InTurnEnd() const { return phase == Phase::TurnEnd; }
    bool Aborting() const { return phase == Phase::Aborting; }

    // The factor of a button that was pressed in time for the action that goes on; none without.
    std::optional<float> timedHitMultiplier;
    void ForceAction(Battler& battler);  // they act out of turn

    // --- The last boss
    bool inDezurBattle = false, inDezurPhase3 = false;
    int dezurBossMemberID = 0;  // in the troop
    int dezurMaxDamagePerCharacter = 1000;
    float dezurDamageReductionPercentage = 0.05f;  // of what goes beyond that
    int m_DezurDamageThisCharacter = 0;
    std::vector<int> killedByDezurBoss;  // the last six
    void AddKilledByDezur(int actorId);

private:
    std::vector<Battler*> forcedActionBattlers;
};

}  // namespace BattleSystem
