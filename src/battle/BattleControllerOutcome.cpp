// Who has won, and what that brings.

#include "battle/BattleController.h"
#include "battlers/ActorManager.h"
#include "battlers/BattleStage.h"

namespace BattleSystem {

// Within a turn it only notes how things stand, so that the action comes to its end.
void BattleController::JudgeWinLoss() {
    if (Aborting()) return ProcessWinLoss();
    if (battleEventTrigger->blockJudgeWinLoss) {
        endPhase = Phase::NoPhase;
    } else if (party.Members().empty()) {
        endPhase = Phase::Aborting;
    } else if (party.AllDead()) {
        endPhase = Phase::Lose;
    } else if (troop.AllDead()) {
        endPhase = Phase::Win;
        if (!InTurn()) phase = Phase::Win;
    } else {
        endPhase = Phase::NoPhase;
    }
    if (!InTurn()) StartRoutine(ProcessEndPhaseEvents());
}

// Whoever was forced to act before it was decided still does.
engine::Routine BattleController::ProcessEndPhaseEvents() {
    if (endPhase == Phase::NoPhase) co_return;
    co_await ProcessForcedAction();
    co_await engine::NextFrame();
    if (endPhase != Phase::NoPhase) ProcessWinLoss();
}

void BattleController::ProcessWinLoss() {
    if (battleState != BattleState::InBattle) return;
    bool canBeDecided = !battleEventTrigger->blockJudgeWinLoss && !party.Members().empty();
    if (canBeDecided && party.AllDead())
        ProcessDefeat();
    else if (canBeDecided && troop.AllDead())
        ProcessVictory();
    else if (Aborting() || party.Members().empty())
        BattleEnd(BattleResult::Escaped);
}

void BattleController::ProcessDefeat() {
    if (!continueWhenLoser) BattleStage::Current().ShowGameOver();
    BattleEnd(BattleResult::Lost);
}

// Those who fought get their experience, and the party its money, on the results screen.
void BattleController::ProcessVictory() {
    goldGain = troop.GoldTotal();
    party.GainGold(goldGain);
    GainDropItems();
    GainExp();
    BattleEnd(BattleResult::Won);
    PlaySystemBattleEndME();
}

void BattleController::GainDropItems() {
    droppedItems = troop.MakeDropItems();
    for (const EnemyData::DropItemData& drop : droppedItems)
        party.GainItem(drop.GetAbstractItem(), 1);
}

void BattleController::GainExp() {
    expGain = troop.ExpTotal();
    for (ActorData* actor : ActorManager::Instance()->curPartyMembers())
        if (!ActorManager::Instance()->ActorIsEquipped(actor->actorIndex) && !actor->Dead())
            actor->AddExp(expGain / 2);
}

void BattleController::KillAllEnemies() {
    for (Battler* enemy : std::vector(troop.Members())) enemy->HP(0);
}

}  // namespace BattleSystem
