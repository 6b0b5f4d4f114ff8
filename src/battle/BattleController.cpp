/*
 * Takes a battle from its start to its end and clears away what the last one left. StartBattle
 * sets up both sides and starts a routine that opens the stage, runs the first events and only
 * then begins the input and the loop of turns. BattleEnd records the outcome and starts another
 * routine, which waits until animations, events and messages are over before it shows the results
 * or closes the stage. What may happen at a given moment hangs on battleState: a new battle needs
 * Inactive, an end needs InBattle.
 */
#include "battle/BattleController.h"

#include <algorithm>
#include <numeric>
#include <utility>

#include "battle/TimedHitsHandler.h"
#include "battlers/ActorManager.h"
#include "battlers/BattleStage.h"
#include "core/saving/SavegameDataManager.h"
#include "core/ui_states/UIStateController.h"
#include "cutscene/parsing/CutsceneParsingManager.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "overworld/rpg/RPGAddressablesManager.h"
#include "overworld/rpg/RURUrezaSaveHelper.h"
#include "screens/messages/RPGDialogueBoxManager.h"
#include "services/localization/LocalizationManager.h"

namespace BattleSystem {
ENGINE_FIELDS(BattleController::ActorSpiderStruct, id, sprite)
ENGINE_FIELDS(BattleController, battleEventTrigger, ComboSuccess, ComboButton, dezurBossTroopID,
              dezurBossMemberID, dezurSpiderBossTroopID, dezurHeartMemberID,
              numberOfSpiderBossSpiders, dezurBloodBossTroopID, dezurHPGVRef, spiderSacGVRef,
              actorIDSpiderSpriteList, dezurTentacleHeadPrefab, dezurBossForm2HP,
              derezaVuriAppearHP, dezurMaxDamagePerCharacter, dezurDamageReductionPercentage)

void BattleController::EnableStep() {
    LocalizationManager::Instance()->RefreshAction.Subscribe(
        this, [this] { party.RefreshCachedBattlerNames(); });
    SavegameDataManager& games = *SavegameDataManager::Instance();
    // Reset leaves this list alone because it lasts from one battle to the next; only another game
    // empties it.
    for (engine::Event<>* anotherGame : {&games.NewGamePrepared, &games.LoadGamePrepared})
        anotherGame->Subscribe(this, [this] { killedByDezurBoss.clear(); });
}
void BattleController::DisableStep() {
    // The managers may be gone before this component, so each is used only if it still exists.
    if (LocalizationManager::HasInstance())
        LocalizationManager::Instance()->RefreshAction.Unsubscribe(this);
    if (!SavegameDataManager::HasInstance()) return;
    SavegameDataManager::Instance()->NewGamePrepared.Unsubscribe(this);
    SavegameDataManager::Instance()->LoadGamePrepared.Unsubscribe(this);
}

// --- The start

bool BattleController::CanStartBattle() const {
    // A won battle still counts as a sequence, since Won isn't Inactive.
    return !InBattleSequence() && BattleStage::Current().IsClosed() &&
           !UIStateController::Instance()->IsChangingState();
}

namespace {

// The battle screen walks over enemies from left to right, and draws the ones in front last.
void SortMembers(TroopData& troop) {
    // Fills the list with 0, 1, 2 and so on, then orders these by the members' positions: 300,
    // 100, 200 gives 1, 2, 0. Members at the same position keep their order. The list isn't
    // resized, so it must already have one entry for each member.
    auto sort = [&](std::vector<int>& indexes, float TroopData::MemberData::*place) {
        std::iota(indexes.begin(), indexes.end(), 0);
        std::ranges::stable_sort(indexes, {}, [&](int index) {
            return troop.members[static_cast<size_t>(index)].*place;
        });
    };
    sort(troop.posXSortedMemberIndexes(), &TroopData::MemberData::posX);
    sort(troop.posYSortedMemberIndexes(), &TroopData::MemberData::posY);
}

}  // namespace

void BattleController::StartBattle(TroopData* troopData, bool escapable, bool mayLose) {
    if (!troopData) return engine::LogError("Cannot Start Battle. TroopData is null", this);
    // Checked before Reset, so that a refused start leaves the running battle as it is.
    if (!CanStartBattle())
        return engine::LogError("Cannot start the battle against \"" + troopData->troopName +
                                    "\" while another one isn't over",
                                this);
    Reset();
    curTroopData = troopData;
    canEscape = escapable;
    continueWhenLoser = mayLose;
    ActorManager::Instance()->EnsureAliveEquippedParty();
    MakeEscapeRatio();
    SortMembers(*troopData);
    troop.Setup(*troopData);
    SetUpDezurBattle();
    party.Initialize();
    RURUrezaSaveHelper::Instance()->AddToBattleCount();
    party.OnBattleStart();
    troop.OnBattleStart();
    // Up to here BattleEnd and Abort return at once, so nothing in the setup can end the battle
    // through them.
    battleState = BattleState::InBattle;
    for (Battler* member : party.Members()) member->UpdateAutoStates();
    StartRoutine(StartBattleTransition());
}

// Whatever the last battle left.
void BattleController::Reset() {
    // First of all, so that no routine of the last battle goes on with the values that are cleared
    // below.
    StopAllRoutines();
    m_battleResult = BattleResult::None;
    phase = Phase::Init;
    endPhase = Phase::NoPhase;
    m_turnCount = 0;
    preemptive = surprise = false;
    allowInput = false;
    curChoosingActorSlotIndex = -1;
    curChoosingActor = nullptr;
    curCharacterBattleCommands.clear();
    chosenBattleCommands = {};
    actionBattlers.clear();
    forcedActionBattlers.clear();
    forcedActionPending = m_isForcing = m_panelsClosed = false;
    subject = curSkillEffectsBattler = nullptr;
    timedHitMultiplier.reset();
    m_deathAnimations.clear();
    animationHandler.Clear();
    CloseCombo();
    TimedHitsHandler::Instance()->TerminateTimedHitSequence();
}

engine::Routine BattleController::StartBattleTransition() {
    co_await BattleStage::Current().Open();
    co_await battleEventTrigger->InitializeBattleEvents(curTroopData);
    co_await ProcessEvent();
    // The first events may already have decided the battle. Then neither the input nor the loop of
    // turns begins.
    if (battleState != BattleState::InBattle || endPhase != Phase::NoPhase) co_return;
    InputStart(true);
    StartRoutine(UpdateRoutine());
    for (Enemy* enemy : troop.Enemies()) enemy->MotionStandby();
    allowInput = true;
}

void BattleController::MakeEnemiesAppear() const {
    for (Enemy* enemy : troop.Enemies()) enemy->MotionAppear();
}

// --- The end

void BattleController::BattleEnd(BattleResult result) {
    if (battleState != BattleState::InBattle) return;
    m_battleResult = result;
    // Whatever is neither won nor lost counts as an escape, even None.
    battleState = result == BattleResult::Won    ? BattleState::Won
                  : result == BattleResult::Lost ? BattleState::Lost
                                                 : BattleState::Escaped;
    if (battleState == BattleState::Escaped) phase = Phase::Aborting;
    LeaveDezur();
    forcedActionBattlers.clear();
    forcedActionPending = false;
    StartRoutine(WaitForAnimationsBeforeEndBattle());
}

// Only marks the battle and lets the running event finish its current command. battleState stays
// InBattle here, so BattleEnd can still record the result.
void BattleController::Abort() {
    if (battleState != BattleState::InBattle) return;
    phase = Phase::Aborting;
    battleEventTrigger->parser->StopParsingAfterCurrentCommand();
}

// Unlike BattleEnd, it waits for nothing, raises no BattleEnded and keeps the last result. The
// routines stop first, or a pending end could call OnBattleEnd a second time.
void BattleController::BreakOff() {
    if (!InBattleSequence()) return;
    StopAllRoutines();
    battleState = BattleState::Inactive;
    phase = Phase::NoPhase;
    party.OnBattleEnd();
    troop.OnBattleEnd();
}

engine::Routine BattleController::WaitForAnimationsBeforeEndBattle() {
    auto isBusy = [this] {
        return CutsceneParsingManager::Instance()->inCutscene() || battleEventTrigger->IsBusy() ||
               DeathAnimationsAreRunning() || RPGDialogueBoxManager::Instance()->showingAnyUI();
    };
    // At least a second passes, even if nothing is busy.
    co_await engine::WaitSeconds(1);
    while (!animationHandler.IsEmpty() || isBusy()) co_await engine::NextFrame();

    // Raised before battleState changes, so listeners can still read the outcome from it.
    BattleEnded.Raise();
    // The state stays Won here, so CanStartBattle refuses another battle until something sets it
    // to Inactive.
    if (battleState == BattleState::Won) {
        BattleStage::Current().ShowResults();
    } else {
        // Reads the outcome and sets Inactive in one step. After a defeat that may not be
        // survived, the stage stays open and nobody is revived.
        const bool isLost = std::exchange(battleState, BattleState::Inactive) == BattleState::Lost;
        if (!isLost || continueWhenLoser) BattleStage::Current().Close();
        if (isLost && continueWhenLoser) ReviveBattleMembers();
    }
    phase = Phase::NoPhase;
    party.OnBattleEnd();
    troop.OnBattleEnd();
}

void BattleController::ReviveBattleMembers() {
    for (Battler* member : party.Members()) {
        member->Revive();
        member->Refresh();
    }
}

void BattleController::ReleaseEverything() {
    DestroyTentacle();
    // The animations that BattleAnimationHandler has loaded are in this category, too, so none of
    // them may still be playing.
    RPGAddressablesManager::Instance()->ReleaseAssets(RPGAddressableCategory::BattleAssets);
    battleEventTrigger->ReleaseBattleEventsScheme();
}

// --- Who is who

ActorData* BattleController::GetAllyByPartyIndex(int slot) {
    const auto& slots = ActorManager::Instance()->equippedPartyMembers;
    // A negative slot turns into a huge number, so the one comparison catches both ends: -1 gives
    // null just as a slot behind the last does.
    auto place = static_cast<size_t>(slot);
    return place < slots.size() ? slots[place] : nullptr;
}

ActorData* BattleController::GetAllyByActorIndex(int actorIndex) const {
    auto actors = party.Actors();
    auto found = std::ranges::find(actors, actorIndex, &ActorData::actorIndex);
    return found == actors.end() ? nullptr : *found;
}

// If several enemies share the id, the first in the troop is returned.
Enemy* BattleController::GetEnemyByDatabaseIndex(int enemyId) const {
    auto enemies = troop.Enemies();
    auto found = std::ranges::find(enemies, enemyId, &Enemy::enemyID);
    return found == enemies.end() ? nullptr : *found;
}

// --- Collapses

void BattleController::FinishedDeathAnimForBattler(int index) {
    // Removes one entry at a time: if 2 was started twice, it still counts as running after the
    // first call. An index that isn't listed is ignored. Each start needs its finish, as the end
    // of the battle waits for an empty list.
    auto found = std::ranges::find(m_deathAnimations, index);
    if (found != m_deathAnimations.end()) m_deathAnimations.erase(found);
}

bool BattleController::DeathAnimationIsRunningForBattler(int index) const {
    return std::ranges::count(m_deathAnimations, index) > 0;
}

}  // namespace BattleSystem
