// What the player decides: a command for each battle slot, or to run.

#include <algorithm>
#include <numeric>

#include "battle/BattleController.h"
#include "battlers/ActorManager.h"
#include "battlers/BattleStage.h"
#include "battlers/BattleWords.h"
#include "database/records/EnemyData.h"
#include "database/records/SkillsDatabase.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/Random.h"
#include "overworld/rpg/RPGAudioPool.h"
#include "screens/messages/RPGDialogueBoxManager.h"

namespace BattleSystem {
namespace {

// Gathers a command for each battle slot and settles attempts to run. InputStart puts
// curChoosingActorSlotIndex before the first slot, the two Move methods step it over slots that
// can't choose, and ChooseBattleCommand turns a command into the actor's action and moves on. An
// index of slotCount means that nobody is left to choose. TryEscape draws against escapeRatio,
// which MakeEscapeRatio has to set beforehand, and either ends the battle or starts the turn
// without the party's actions.
constexpr int slotCount = Party::MaxBattleMembers;

// Nobody commands those who choose by themselves.
bool CanChoose(int slot) {
    const ActorData* actor = BattleController::GetAllyByPartyIndex(slot);
    return actor && actor->Alive() && !actor->SpecialFlag(TraitData::SpecialFlag::AutoBattle);
}

}  // namespace

void BattleController::InputStart(bool isFirst) {
    // A second call during input must not make the actions anew, as some may be chosen already.
    if (phase == Phase::Input) return;
    // The first panel is there already, unless somebody has acted before it.
    if (!isFirst || m_panelsClosed) PlayerTurnStart.Raise();
    // One before the first slot, so that the next step forward can land on slot 0.
    curChoosingActorSlotIndex = -1;
    phase = Phase::Input;
    party.MakeActions();
    troop.MakeActions();
}

int BattleController::MoveToNextEquippedCharacterChoice(bool runCommandChosenAction) {
    int& slot = curChoosingActorSlotIndex;
    // If slot 1 has fallen, this goes from 0 to 2. It stops at slotCount, and the event is raised
    // with that value too.
    do slot = std::min(slot + 1, slotCount);
    while (slot < slotCount && !CanChoose(slot));
    if (runCommandChosenAction) BattleCommandChosen.Raise(slot);
    return curChoosingActorSlotIndex;
}

int BattleController::MoveToPrevEquippedCharacterChoice(bool runCommandChosenAction) {
    int& slot = curChoosingActorSlotIndex;
    // Stops at -1 when nobody before can choose. Unlike the way forward, no event is raised then.
    do slot = std::max(slot - 1, -1);
    while (slot >= 0 && !CanChoose(slot));
    if (runCommandChosenAction && slot >= 0) BattleCommandChosen.Raise(slot);
    return curChoosingActorSlotIndex;
}

void BattleController::RefreshCurActorAndBattleCommands() {
    curChoosingActor = GetAllyByPartyIndex(curChoosingActorSlotIndex);
    // Cleared first, so that without an actor the list is empty rather than that of the last one.
    curCharacterBattleCommands.clear();
    if (curChoosingActor)
        curCharacterBattleCommands = curChoosingActor->GetAvailableBattleCommands();
}

void BattleController::ChooseBattleCommand(const BattleCommand& chosenCommand) {
    using Type = BattleCommand::BattleCommandType;
    if (phase != Phase::Input) return;
    int slot = curChoosingActorSlotIndex;
    // The slot is an index into chosenBattleCommands below, so it has to lie between 0 and
    // slotCount - 1.
    if (slot < 0 || slot >= slotCount) {
        engine::LogWarning("ChooseBattleCommand: curChoosingActorSlotIndex (" +
                           std::to_string(slot) +
                           ") out of range; chosenCommand: " + chosenCommand.GetDisplayString());
        slot = 0;
    }
    curChoosingActor = GetAllyByPartyIndex(slot);
    if (!curChoosingActor) return;
    ActorData& actor = *curChoosingActor;
    // Refers to the stored copy, so the actor's index is written there and not into the caller's
    // command.
    BattleCommand& command = chosenBattleCommands[static_cast<size_t>(slot)] = chosenCommand;
    command.actorDatabaseIndex = actor.actorIndex;

    // Choosing again replaces the earlier choice: the actor ends up with exactly one action.
    actor.ClearActions();
    GameAction& action = actor.actions.emplace_back(actor);
    action.targetIndex = chosenCommand.targetMemberIndex;
    if (chosenCommand.battleCommandType == Type::Item) action.SetItem(chosenCommand.itemIndex);
    if (chosenCommand.battleCommandType == Type::Skill) action.SetSkill(chosenCommand.skillIndex);
    // If the actor can't use the guard skill, the new action stays as it was made, and the choice
    // moves on all the same.
    if (chosenCommand.battleCommandType == Type::Defend &&
        actor.Usable(SkillsDatabase::Instance()->GetElement(GuardSkillID)))
        action.SetGuard();
    MoveToNextEquippedCharacterChoice(true);
}

// --- Running away

void BattleController::MakeEscapeRatio() {
    // A troop with its own range gets a random ratio from it, and agility plays no part.
    if (curTroopData->overrideEscapeRatio) {
        escapeRatio = engine::Random::Range(curTroopData->escapeRatioOverrideMin,
                                            curTroopData->escapeRatioOverrideMax);
        return;
    }
    float theirs = 0, ours = 0;
    for (const TroopData::MemberData& member : curTroopData->members)
        if (const EnemyData* enemy = member.enemyData())
            theirs += static_cast<float>(enemy->battleStats.GetStat(BattleParameter::AGI));
    for (const ActorData* actor : ActorManager::Instance()->equippedPartyMembers)
        if (actor) ours += static_cast<float>(actor->GetCurBattleParameter(BattleParameter::AGI));
    theirs /= static_cast<float>(curTroopData->members.size());
    ours /= slotCount;  // empty slots, too
    // With an average agility of 30 against 40 the ratio is 1.5 - 0.75 = 0.75; equal sides give
    // 0.5, and enemies half as quick again give 0.
    float ratio = 1.5f - theirs / ours;
    // Dividing by zero gives an infinity or NaN. NaN fails this comparison, so it ends as 0 as
    // well.
    escapeRatio = ratio > 0 ? ratio : 0;  // also where there is nobody
}

engine::Routine BattleController::TryEscape() {
    if (!canEscape || !allowInput || phase != Phase::Input) co_return;
    // Shut while the message is typed, so a second attempt returns at the check above.
    allowInput = false;
    // Drawn before the text is built, because a failure adds its line to the same message. A
    // preemptive battle can always be left.
    bool succeeds = preemptive || engine::Random::Range(0.0f, 1.0f) < escapeRatio;
    std::string text = BattleMessage(TermsDatabase::MessageTerm::EscapeStart, party.Name());
    if (!succeeds) text += "\n" + BattleMessage(TermsDatabase::MessageTerm::EscapeFailure);
    RPGDialogueData message;
    message.dialogueString = LocalizedString(text);
    message.dialogueString.p_lockRefresh = true;
    RPGDialogueBoxManager& window = *RPGDialogueBoxManager::Instance();
    co_await window.StartRoutine(window.TypeText(message, false, nullptr, false));

    allowInput = true;
    if (succeeds) {
        RPGAudioPool::Instance()->PlaySoundEffect(SoundEffectKey::Escape);
        BattleEnd(BattleResult::Escaped);
    } else {
        chosenBattleCommands = {};
        BattleStage::Current().ClosePanels();
        // Each failure makes the next attempt likelier, say from 0.35 to 0.45.
        escapeRatio += 0.1f;
        // Before StartTurn, so that the party loses its turn while the troop keeps its actions.
        party.ClearActions();
        StartTurn();
    }
}

}  // namespace BattleSystem
