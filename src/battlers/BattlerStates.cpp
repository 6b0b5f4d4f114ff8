// How a battler's states begin and end. Nearly every change can cause others: death takes all other
// states away, and the end of one state may begin another. So whoever walks the states walks over
// their ids, and asks for each of them again.

#include <algorithm>

#include "battlers/ActorManager.h"
#include "battlers/BattleStage.h"
#include "battlers/Battler.h"
#include "battlers/InBattle.h"
#include "cutscene/parsing/CutsceneParsingManager.h"
#include "database/records/StatesDatabase.h"
#include "database/text/TermsDatabase.h"
#include "engine/kernel/Random.h"
#include "screens/messages/RPGDialogueBoxManager.h"

namespace BattleSystem {
namespace {

// Gives null for an id the database has no entry for; the callers test for that.
StateData* StateOf(int stateId) { return StatesDatabase::Instance()->GetElement(stateId); }

bool Contains(const std::vector<int>& ids, int id) { return std::ranges::count(ids, id) > 0; }

// The first override made for this actor wins; whoever isn't an actor, or has none, gets the
// action's general chance.
float ChanceOf(const StateRemovalAction& action, const Battler& battler) {
    if (auto* actor = dynamic_cast<const ActorData*>(&battler))
        for (const auto& override : action.chanceActorOverrides)
            if (override.actorId == actor->actorIndex) return override.chance;
    return action.chance;
}

}  // namespace

bool Battler::HasState(int stateId) const { return StateOf(stateId) && CheckState(stateId); }

// --- Beginning

// What an action removed, the same action can't bring back.
bool Battler::StateAddable(int stateId) const {
    const StateData* state = StateOf(stateId);
    // The record of removed states counts in battle only; outside of it a state may return at
    // once.
    bool removedNow = Contains(result.removedStates, stateId) && InBattle();
    // A state that restriction ends can't begin under one: AddNewState would call OnRestrict,
    // which would take it away again.
    return Alive() && state && !StateResisted(stateId) && !removedNow &&
           !(state->removeByRestriction &&
             HighestStateRestriction() != StateData::Restriction::None);
}

void Battler::AddState(int stateId, bool showMessage) {
    if (!StateAddable(stateId)) return;
    // An active state isn't put in twice: its removal counts start afresh instead. The searches by
    // id in this file stop at the first match, so they need each id to be there once.
    auto active = std::ranges::find(m_activeStates, stateId, &ActiveStateData::stateDataIndex);
    if (active != m_activeStates.end())
        active->ResetRemovalCounts();
    else
        AddNewState(stateId, false, showMessage);
    // Recorded after AddNewState, which shows its popup only for an id that isn't yet among the
    // added ones.
    AddOnce(result.addedStates, stateId);
}

// Passes over StateAddable, so neither resistance nor death can refuse the state. One that is
// already active keeps its counts, unlike in AddState.
void Battler::ForceAddState(int stateId) {
    if (!CheckState(stateId)) AddNewState(stateId, false, true);
    AddOnce(result.addedStates, stateId);
}

// The caller must have checked that the state isn't active, as nothing here does. With isAuto the
// Refresh is left to whoever updates the auto states.
void Battler::AddNewState(int stateId, bool isAuto, bool showMessage) {
    if (showMessage && !Contains(result.addedStates, stateId))
        MakeStatePopup(stateId, StateChange::Added);
    m_activeStates.emplace_back().Initialize(stateId);
    if (stateId == DeathStateID) Die();
    // The walk in OnRestrict covers the new state too, so it may end right here if restriction
    // removes it.
    if (HighestStateRestriction() != StateData::Restriction::None) OnRestrict();
    SortStates();
    if (!isAuto) Refresh();
}

// --- Ending

void Battler::RemoveState(int stateId, bool showMessage) {
    if (!CheckState(stateId)) return;
    // Erased before its consequences, so that a nested call for the same id stops at CheckState.
    EraseState(stateId);
    // With no HP left, death is due as soon as this state stops holding it back. It is forced,
    // since StateAddable could refuse it.
    if (stateId == UndyingStateID && hp <= 0) ForceAddState(DeathStateID);
    // Comes before the removal actions, because AddState refuses whoever isn't alive.
    if (stateId == DeathStateID) Revive();
    if (const StateData* state = StateOf(stateId)) PerformRemovalActions(*state, showMessage);
    Refresh();
    if (showMessage && !RPGDialogueBoxManager::Instance()->showingAnyUI() &&
        !CutsceneParsingManager::Instance()->inCutscene())
        MakeStatePopup(stateId, StateChange::Removed);
    AddOnce(result.removedStates, stateId);
}

// Goes through the actions in order, each with a roll of its own, so several may happen.
// showMessage is a reference: an action can silence the popup that RemoveState would show
// afterwards.
void Battler::PerformRemovalActions(const StateData& state, bool& showMessage) {
    using Action = StateRemovalAction;
    for (const Action& action : state.stateRemovalActions) {
        // Skips what belongs to the other occasion: in battle, the actions for outside of it, and
        // the reverse. Any other occasion passes in both.
        if (action.occasion ==
            (InBattle() ? Action::Occasion::OnlyOutsideOfBattle : Action::Occasion::OnlyInBattle))
            continue;
        // With a chance of 0.3, a roll of 0.2 lets the action happen and one of 0.5 skips it.
        if (engine::Random::Range(0.0f, 1.0f) > ChanceOf(action, *this)) continue;
        if (action.mode == Action::Mode::SetTP)
            TP(action.tpValue);
        else
            AddState(action.stateId);
        // Reached only by an action that took place; once false, it stays so for the later ones.
        if (action.hideStateRemovalMessage) showMessage = false;
    }
}

// Empties the list at once: no removal actions, no revival and no popups, unlike RemoveState.
void Battler::ClearStates() {
    m_activeStates.clear();
    result.ClearStatusEffects();
}

// Asks from the last state to the first. With 4, 7 and 9 active, if the end of 9 takes 7 away, 7
// is no longer found and 4 is next. States that begin during the walk aren't in ids and aren't
// asked.
void Battler::RemoveStatesIf(const std::function<bool(ActiveStateData&)>& ends, bool showMessage) {
    std::vector<int> ids;
    for (const ActiveStateData& active : m_activeStates) ids.push_back(active.stateDataIndex);
    for (auto id = ids.rbegin(); id != ids.rend(); ++id) {
        auto active = std::ranges::find(m_activeStates, *id, &ActiveStateData::stateDataIndex);
        if (active != m_activeStates.end() && ends(*active)) RemoveState(*id, showMessage);
    }
}

// What gear and nature give would come back at once, and go again.
void Battler::OnRestrict() {
    RemoveStatesIf([this](const ActiveStateData& active) {
        const StateData* state = active.stateData();
        return state && state->removeByRestriction &&
               !Contains(currentAutoStates, active.stateDataIndex);
    });
}

void Battler::TryRemoveStatesByTurns(StateData::AutoRemovalTiming timing) {
    // Worked out anew, once for the whole walk. A state that gear or nature gives stays even when
    // its turns have run out.
    std::vector<int> lasting = AutoStates();
    RemoveStatesIf([&](const ActiveStateData& active) {
        // A state whose turns are over still waits for its own timing: one for TurnEnd outlives
        // the end of an action.
        return active.TestRemoveFromTurn() && active.stateData()->autoRemovalTiming == timing &&
               !Contains(lasting, active.stateDataIndex);
    });
}
void Battler::TryRemoveStatesByActionEnd() {
    TryRemoveStatesByTurns(StateData::AutoRemovalTiming::ActionEnd);
}
void Battler::TryRemoveStatesByTurnEnd() {
    TryRemoveStatesByTurns(StateData::AutoRemovalTiming::TurnEnd);
}
void Battler::TryRemoveStatesByPlayerStep() {
    RemoveStatesIf([](ActiveStateData& active) { return active.TestRemoveFromPlayerStep(); });
}
void Battler::TryRemoveStatesByDamage() {
    RemoveStatesIf([](ActiveStateData& active) { return active.TestRemoveFromDamage(); });
}

// In battle a chance of 0 never ends a state; outside of it, it does once in a hundred times.
void Battler::RemoveStatesByDamage() {
    RemoveStatesIf([](const ActiveStateData& active) {
        const StateData* state = active.stateData();
        // With a chance of 30, the rolls from 0 to 29 end the state.
        return state && state->removeByDamage &&
               engine::Random::Range(0, 100) < state->chanceByDamage;
    });
}

void Battler::RemoveBattleStates() {
    RemoveStatesIf(
        [](const ActiveStateData& active) {
            const StateData* state = active.stateData();
            return state && state->removeAtBattleEnd;
        },
        false);
}

// --- Those of gear and nature

void Battler::UpdateAutoStates() {
    // The new list is in place before any state is added, because OnRestrict spares only what
    // currentAutoStates holds. From 3 and 5 to 5 and 8: 3 is erased, 5 is left as it is, 8 is
    // added.
    std::vector<int> before = std::exchange(currentAutoStates, AutoStates());
    for (int stateId : before)
        if (!Contains(currentAutoStates, stateId)) EraseState(stateId);
    // Walks over a copy, since adding a state can set off further changes, and a new
    // currentAutoStates would break the loop.
    for (int stateId : std::vector(currentAutoStates))
        if (!CheckState(stateId)) AddNewState(stateId, true, false);
}

// --- What is said of it

void Battler::MakeStatePopup(int stateId, StateChange change) {
    const StateData* state = StateOf(stateId);
    bool isNew = change == StateChange::Added;
    // A state without an icon is neither shown nor put into words.
    if (!state || !state->icon) return;
    if (InBattle()) {
        // For an enemy these two stay unmentioned in battle; an actor's are shown on the stage.
        if (IsEnemy() && (stateId == DeathStateID || stateId == UndyingStateID)) return;
        BattleStage::Current().ShowState(*this, *state, isNew);
    } else if (stateId == DeathStateID) {
        return;
    }
    // Comes after ShowState: an actor's icon may appear in battle, but there is never a text for
    // this state.
    if (stateId == UndyingStateID) return;
    SpawnStateInfoPopup(!isNew      ? state->GetStateRemovedMessage()
                        : IsActor() ? state->GetActorEnteredStateMessage()
                                    : state->GetEnemyEnteredStateMessage());
}

void Battler::SpawnStateInfoPopup(const std::string& text) {
    if (text.empty() || battlerName.empty()) return;
    // The gender tags are resolved for this battler first; the name then goes in as the argument
    // of the looked-up text.
    std::string said = TermsDatabase::Instance()->GetString(
        TermReference(LocGender::ParseStringForGenderTags(text, GetCurGender())),
        {TermReference(battlerName)});
    if (InBattle())
        BattleStage::Current().ShowInfo(said, false);
    else
        BattleStage::Current().ShowMessage(said);
}

}  // namespace BattleSystem
