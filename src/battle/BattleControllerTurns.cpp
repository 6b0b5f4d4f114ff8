// How a turn goes. All of these routines run beside each other, and agree through the phase, the
// end phase and the forced actions.

#include <algorithm>

#include "battle/BattleController.h"
#include "battlers/ActorData.h"
#include "battlers/BattleStage.h"
#include "cutscene/parsing/CutsceneParsingManager.h"
#include "engine/kernel/Random.h"
#include "overworld/rpg/RPGDebugManager.h"
#include "screens/messages/RPGDialogueBoxManager.h"

namespace BattleSystem {

using engine::NextFrame;

namespace {

bool IsInCutscene() { return CutsceneParsingManager::Instance()->inCutscene(); }
bool IsShowingMessage() { return RPGDialogueBoxManager::Instance()->showingAnyUI(); }

bool AllDown(const Unit& unit) {
    return std::ranges::all_of(unit.Members(), [](Battler* member) { return member->hp <= 0; });
}

}  // namespace

// --- Who acts when

void BattleController::OnEncounter() {
    // Both chances are rolled separately, and when both come up the preemptive one wins, so the
    // two flags are not set together here. That matters to MakeActionOrders, which with both set
    // would leave out both sides.
    preemptive = engine::Random::Range(0.0f, 1.0f) < party.RatePreemptive(troop.Agi());
    bool isSurprise = engine::Random::Range(0.0f, 1.0f) < party.RateSurprise(troop.Agi());
    surprise = isSurprise && !preemptive;
}

void BattleController::StartTurn() {
    // Only a battle that waits for input can start a turn, so a second call in the same turn
    // changes nothing.
    if (phase != Phase::Input) return;
    subject = nullptr;
    phase = Phase::Turn;
    troop.IncreaseTurn();
    // The order is made before TurnStart is raised, so its listeners find the queue of the new
    // turn already filled.
    MakeActionOrders();
    TurnStart.Raise(m_turnCount);
}

void BattleController::MakeActionOrders() {
    actionBattlers.clear();
    if (!surprise) actionBattlers = party.Members();
    if (!preemptive) std::ranges::copy(troop.Members(), std::back_inserter(actionBattlers));
    for (Battler* battler : actionBattlers) battler->MakeSpeed();
    // Fastest first. The sort is stable and the party was put in first, so on a tie the party goes
    // ahead: party speeds 12 and 9 against a troop member's 12 give party 12, troop 12, party 9.
    std::ranges::stable_sort(actionBattlers, std::greater(), &Battler::speed);
}

// Takes battlers off the queue for good and passes over those who fell after it was made. Null
// means that nobody is left, and ProcessAction then ends the turn.
Battler* BattleController::NextSubject() {
    while (!actionBattlers.empty()) {
        Battler* next = actionBattlers.front();
        actionBattlers.erase(actionBattlers.begin());
        if (next->index >= 0 && next->Alive() && next->hp > 0) return next;
    }
    return nullptr;
}

// --- The loop of the whole battle

engine::Routine BattleController::UpdateRoutine() {
    while (battleState == BattleState::InBattle) {
        if (InTurn()) {
            const RPGDebugManager* debug = RPGDebugManager::Instance();
            if (debug && debug->skipBattlesOn) KillAllEnemies();
            co_await ProcessEvent();
            // The events may have ended the battle while this routine waited, and then no further
            // action may begin.
            if (battleState != BattleState::InBattle) co_return;
            co_await ProcessAction();
        }
        // Waits at least one frame, and on through a cutscene. A forced action breaks that wait,
        // because the cutscene may itself be waiting for the action, which runs only when the loop
        // comes round.
        do co_await NextFrame();
        while (IsInCutscene() && !forcedActionPending);
        JudgeWinLoss();
        co_await NextFrame();
    }
}

// Lets the troop's events run, and whoever they force to act. It takes no time when there is
// nothing to do.
engine::Routine BattleController::ProcessEvent() {
    // This stands outside the loop on purpose. Inside it, a page whose condition stays true would
    // be armed again on each round, and the loop might not end.
    battleEventTrigger->BeginMoment();
    while (BattleStage::Current().IsInFront()) {
        SetMapTrackEndPosition();
        if (battleState == BattleState::InBattle)
            StartRoutine(battleEventTrigger->UpdateBattleEvents());
        while (IsShowingMessage() || DeathAnimationsAreRunning()) co_await NextFrame();
        co_await ProcessForcedAction();
        JudgeWinLoss();
        StartRoutine(ProcessEndPhaseEvents());
        if (!IsInCutscene() && !battleEventTrigger->IsBusy()) co_return;
        co_await NextFrame();
    }
}

// --- One action

engine::Routine BattleController::ProcessAction() {
    // A subject with actions left keeps the turn. With two actions, the first call performs one
    // and returns before OnActionEnd, and the next call finds the same subject here and performs
    // the other.
    while (!subject || !subject->CurrentAction()) {
        subject = NextSubject();
        if (!subject) break;
    }
    if (!subject || AllDown(troop) || AllDown(party) || Aborting()) {
        StartRoutine(EndTurn());
        co_return;
    }
    Battler& acting = *subject;
    co_await PerformAction(acting);
    if (acting.CurrentAction()) co_return;  // it is their turn again
    acting.OnActionEnd();
    JudgeWinLoss();
    StartRoutine(ProcessEndPhaseEvents());
}

engine::Routine BattleController::PerformAction(Battler& acting) {
    m_DezurDamageThisCharacter = 0;
    acting.CurrentAction()->Prepare();
    if (acting.CurrentAction()->Valid()) co_await UseSkillOrItem(false);
    // Whoever was forced to act meanwhile has another action now.
    if (std::ranges::count(forcedActionBattlers, &acting) == 0) acting.RemoveCurrentAction();
    while (IsShowingMessage()) co_await NextFrame();
}

// --- Actions out of turn

void BattleController::ForceAction(Battler& battler) {
    // One fallen troop member is enough to refuse the forced action, even while others still
    // stand.
    bool someoneIsDown =
        std::ranges::any_of(troop.Members(), [](Battler* member) { return member->hp <= 0; });
    if (battleState != BattleState::InBattle || someoneIsDown) return;
    forcedActionBattlers.push_back(&battler);
    // The forced action takes the place of the battler's turn in the queue, so that they do not
    // act twice.
    auto turn = std::ranges::find(actionBattlers, &battler);
    if (turn != actionBattlers.end()) actionBattlers.erase(turn);
    forcedActionPending = true;
}

void BattleController::OnActorLeft(const ActorData& actor, bool leftParty) {
    if (inDezurBattle && leftParty) AddKilledByDezur(actor.actorIndex);
    std::erase(actionBattlers, &actor);
    std::erase(forcedActionBattlers, &actor);
}

// Several routines call this beside each other, and m_isForcing lets one at a time through.
// Between clearing the flag and setting it again for the next battler there is no wait, so the
// first caller empties the whole queue, and the others then find it empty.
engine::Routine BattleController::ProcessForcedAction() {
    while (m_isForcing) co_await NextFrame();
    while (!forcedActionBattlers.empty()) {
        m_isForcing = true;
        BattleStage::Current().ClosePanels();
        m_panelsClosed = true;
        Battler* interrupted = std::exchange(subject, forcedActionBattlers.front());
        // The entry goes before the action is performed. PerformAction looks for the battler in
        // this list to learn whether they were forced anew, and the old entry would make it keep
        // the finished action.
        forcedActionBattlers.erase(forcedActionBattlers.begin());
        bool isDecided = AllDown(troop) || AllDown(party) || Aborting();
        if (subject->CurrentAction() && !isDecided) co_await PerformAction(*subject);
        // The interrupted subject comes back, so that ProcessAction can go on with the actions
        // they had left.
        subject = interrupted;
        m_isForcing = false;
    }
    forcedActionPending = false;
}

// --- The turn's end

engine::Routine BattleController::EndTurn() {
    // Each loop goes over a copy of the members, so it stays valid if OnTurnEnd changes who
    // belongs to the unit.
    for (const Unit* unit : {static_cast<Unit*>(&party), static_cast<Unit*>(&troop)})
        for (Battler* member : std::vector(unit->Members())) member->OnTurnEnd();
    for (BattleCommand& command : chosenBattleCommands)
        command.battleCommandType = BattleCommand::BattleCommandType::None;
    phase = Phase::TurnEnd;
    // The advantage lasts for one turn; the next order takes in both sides.
    preemptive = surprise = false;
    // Listeners get the number of the turn that ends, the same that TurnStart gave. After turn 3
    // ends the count becomes 4.
    TurnEnd.Raise(m_turnCount);
    ++m_turnCount;
    co_await NextFrame();
    JudgeWinLoss();
    co_await ProcessEvent();
    if (endPhase == Phase::NoPhase && battleState == BattleState::InBattle && !Aborting())
        InputStart(false);
}

}  // namespace BattleSystem
