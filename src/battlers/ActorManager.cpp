/*
 * Decides who is in the party, who fights and what becomes of them. The list of actors owns them
 * by id, and the fighting slots merely point into it, so starting over must empty the slots as
 * well as renew the actors. ResetPartyMembers does both and then fills the slots from the system
 * record. Later, SetActorIsInParty sets the flag first and then takes or gives up a slot. A
 * running battle is told when somebody joins or leaves this way; outside battle, a departure is
 * followed by a check that somebody in the slots is alive.
 */
#include "battlers/ActorManager.h"

#include <algorithm>

#include "battle/BattleController.h"
#include "battlers/BattleStage.h"
#include "database/records/ActorsDatabase.h"
#include "database/records/SystemDatabase.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"

namespace Plotwright {

ENGINE_FIELDS(ActorManager)

// --- Who is there

ActorData* ActorManager::GetActor(int actorIndex) const {
    // A negative id turns into a huge number in the cast and fails the same check as one past the
    // end. The entry itself may also be empty, so callers must expect null either way.
    auto place = static_cast<size_t>(actorIndex);
    return place < actors.size() ? actors[place].get() : nullptr;
}

std::vector<ActorData*> ActorManager::curPartyMembers() const {
    std::vector<ActorData*> members;
    for (const auto& actor : actors)
        if (actor && actor->inParty) members.push_back(actor.get());
    return members;
}

std::vector<ActorData*> ActorManager::curPartyMembersEquippedFirst() const {
    std::vector<ActorData*> members;
    // The pointer itself serves as the condition, so empty slots are dropped and the fighters
    // close up.
    std::ranges::copy_if(equippedPartyMembers, std::back_inserter(members), std::identity());
    // Fighters are already in the list and must not appear twice. The slots are copied whatever
    // inParty says, so the list can hold a leader who isn't in the party.
    for (ActorData* member : curPartyMembers())
        if (std::ranges::count(equippedPartyMembers, member) == 0) members.push_back(member);
    return members;
}

// Translates between the two orders. With actors 1, 2, 3 in the party and 3 and 1 in the slots,
// the fighters-first order is 3, 1, 2, so index 0 gives 2, the place of actor 3 by id. A fighter
// who isn't in the party gives -1, and an index past the end throws.
int ActorManager::ConvertEquippedFirstIndexToCurPartyMemberIndex(int equippedFirstIndex) const {
    std::vector<ActorData*> ordered = curPartyMembersEquippedFirst(), members = curPartyMembers();
    auto place = static_cast<size_t>(equippedFirstIndex);
    if (place >= ordered.size())
        throw std::out_of_range(
            "ConvertEquippedFirstIndexToCurPartyMemberIndex: equippedFirstIndex: " +
            std::to_string(equippedFirstIndex) +
            "; curPartyMembersEquippedFirst.Count: " + std::to_string(ordered.size()));
    auto found = std::ranges::find(members, ordered[place]);
    return found == members.end() ? -1 : static_cast<int>(found - members.begin());
}

bool ActorManager::ActorIsEquipped(int actorIndex) const {
    const ActorData* actor = GetActor(actorIndex);
    return actor && std::ranges::count(equippedPartyMembers, actor) > 0;
}

bool ActorManager::ActorHasLearnedSkill(int actorIndex, int skillIndex) const {
    const ActorData* actor = GetActor(actorIndex);
    return actor && actor->HasLearnedSkill(skillIndex);
}

// --- Who comes and goes

// One for each record, as if nothing had happened yet.
void ActorManager::MakeActors() {
    const ActorsDatabase& records = *ActorsDatabase::Instance();
    actors.resize(static_cast<size_t>(records.list()->size()));
    for (size_t i = 0; i < actors.size(); ++i) {
        int id = static_cast<int>(i);
        if (!records.GetElement(id))
            actors[i].reset();
        else if (actors[i])
            *actors[i] = ActorData(id);
        else
            actors[i] = std::make_unique<ActorData>(id);
    }
    // The renewed actors are no longer in the party, and a slot could still point to one that was
    // just destroyed.
    equippedPartyMembers = {};
}

void ActorManager::ResetPartyMembers() {
    // This comes before the check of the initial party, so even with an empty one the old game's
    // actors and slots are gone.
    MakeActors();
    const SystemDatabase& system = *SystemDatabase::Instance();
    const auto& party = system.initialParty;
    if (party.empty())
        return engine::LogError(
            "ResetPartyMembers; SystemDatabase.initialParty has not been configured correctly. It "
            "must have at least one actor",
            &system);
    constexpr size_t slots = std::tuple_size<Slots>();
    if (party.size() > slots)
        engine::LogWarning("SystemDatabase.initialParty Length (" + std::to_string(party.size()) +
                               ") exceeds the maximum length allowed by equippedPartyMembers (" +
                               std::to_string(slots) + ")",
                           &system);
    // Surplus entries are ignored: of 6 actors the first 4 get a slot.
    for (size_t slot = 0; slot < std::min(party.size(), slots); ++slot) {
        ActorData* actor = GetActor(party[slot]);
        if (!actor) {
            engine::LogError("ResetPartyMembers; SystemDatabase.initialParty[" +
                                 std::to_string(slot) + "] actorIndex " +
                                 std::to_string(party[slot].value) +
                                 " invalid. actors.Length: " + std::to_string(actors.size()),
                             &system);
            // A bad id leaves its own slot empty and the others don't move up. If it is the first
            // one, there is no leader.
            continue;
        }
        actor->inParty = true;
        equippedPartyMembers[slot] = actor;
        actor->InitializeActor();
    }
}

void ActorManager::SetActorIsInParty(int actorIndex, bool inParty, bool initialize) {
    ActorData* actor = GetActor(actorIndex);
    if (!actor)
        return engine::LogError(std::string("SetActorIsInParty (") + (inParty ? "True" : "False") +
                                    "). invalid actorIndex: " + std::to_string(actorIndex),
                                this);
    actor->inParty = inParty;
    if (!inParty) {
        LeaveSlot(*actor);
    } else {
        // Somebody who was never initialized has no state to come back to, so they begin anew even
        // if the caller didn't ask for it. The others get back the gear that ClearEquippedItems
        // saved as they left.
        if (initialize || !actor->initialized)
            actor->InitializeActor();
        else
            actor->RestoreBackupEquips();
        // Without this check an actor who already fights would take a second slot.
        if (!ActorIsEquipped(actorIndex)) TakeFreeSlot(*actor);
    }
    actor->ValidateStatusVariables();
}

void ActorManager::TakeFreeSlot(ActorData& actor) {
    const auto free = std::ranges::find(equippedPartyMembers, nullptr);
    // With all slots taken, the actor stays in the party without fighting.
    if (free == equippedPartyMembers.end()) return;
    *free = &actor;
    auto& battle = *BattleSystem::BattleController::Instance();
    // The battle gets the slot number too: joining while the first two slots are taken passes 2.
    if (battle.InBattleSequence())
        battle.party.AddActor(actor, static_cast<int>(free - equippedPartyMembers.begin()));
}

// Those behind them move up. What they wore stays with the party.
void ActorManager::LeaveSlot(ActorData& actor) {
    actor.ClearEquippedItems();
    // Removing A from A, B, C and an empty slot leaves B, C and the empty slot in front, so B now
    // leads. What remains at the end is unspecified after the removal and has to be cleared by
    // hand.
    auto last = std::ranges::remove(equippedPartyMembers, &actor);
    std::ranges::fill(last, nullptr);
    auto& battle = *BattleSystem::BattleController::Instance();
    // During a battle nobody is revived here; that check is made only outside of one.
    if (battle.InBattleSequence())
        battle.party.RemoveActor(actor.actorIndex);
    else
        EnsureAliveEquippedParty();
}

void ActorManager::AssignEquippedPartyMember(int equipSlotIndex, int partyMemberIndex) {
    auto slot = static_cast<size_t>(equipSlotIndex);
    if (slot >= equippedPartyMembers.size())
        return engine::LogError("Bad equipMemberIndex: " + std::to_string(equipSlotIndex), this);
    ActorData* actor = GetActor(partyMemberIndex);
    // Only -1 empties a slot. Any other id without an actor is refused, so a wrong number can't
    // remove a fighter by accident.
    if (!actor && partyMemberIndex != -1)
        return engine::LogError("Bad partyMemberIndex: " + std::to_string(partyMemberIndex) +
                                    "; actors.Length: " + std::to_string(actors.size()),
                                this);
    // The first slot is exempt, so somebody outside the party can be made leader.
    if (actor && !actor->inParty && slot != 0)
        return engine::LogError("Tried to assign party member index " +
                                    std::to_string(partyMemberIndex) + " (" +
                                    actor->characterName() +
                                    ") to equipped party members, but this party member is marked "
                                    "as not in party",
                                this);
    equippedPartyMembers[slot] = actor;
}

void ActorManager::ForceUnequip(const AbstractItem& item, int removeCount) {
    // The actors are visited by id, in the party or not, and each gives up every copy before the
    // next one is asked. To remove 3 when the first wearer has 2, both are taken and one more from
    // the next.
    for (const auto& actor : actors)
        while (actor && removeCount > 0 && actor->TakeOff(item)) --removeCount;
}

void ActorManager::EnsureAliveEquippedParty() {
    // One living fighter is enough. Otherwise only the leader is revived, and without a leader
    // that is an error.
    if (std::ranges::any_of(equippedPartyMembers,
                            [](ActorData* actor) { return actor && actor->Alive(); }))
        return;
    if (!partyLeader())
        return engine::LogError("EnsureAliveEquippedParty: null partyLeader!", this);
    partyLeader()->Revive();
    partyLeader()->Refresh();
}

// --- How they look on the map

void ActorManager::SetActorCharacterGraphicData(int actorIndex, const IndexedStringKey& key) {
    ActorData* actor = GetActor(actorIndex);
    if (!actor)
        return engine::LogError(
            "Failed to update actor character graphic data; actorIndex out of range: " +
                std::to_string(actorIndex),
            this);
    // A key equal to the one in the actor's record is stored as Empty, so an override exists only
    // where it differs from the record.
    bool isTheirOwn = key == actor->baseData()->characterGraphicIndexedStringKey;
    actor->overrideCharacterGraphicIndexedStringKey = isTheirOwn ? IndexedStringKey::Empty : key;
    // Listeners hear of the leader alone, and also when the key is the one they already had.
    if (actor == partyLeader()) LeaderGraphicChanged.Raise();
}

IndexedStringKey ActorManager::GetCharacterGraphicIndexedStringKey(int actorIndex) const {
    if (const ActorData* actor = GetActor(actorIndex)) return actor->GetCharacterGraphicKey();
    engine::LogError("Cannot GetCharacterGraphicKey. actorIndex is out of range; actorIndex: " +
                         std::to_string(actorIndex) +
                         "; actors.Length: " + std::to_string(actors.size()),
                     this);
    return IndexedStringKey::Empty;
}

IndexedStringKey ActorManager::GetPlayerCharacterGraphicIndexedStringKey() const {
    return partyLeader() ? partyLeader()->GetCharacterGraphicKey() : IndexedStringKey::Empty;
}

// --- What happens to those who fight

void ActorManager::OnPlayerStep() {
    // This goes through the whole party, including those without a slot.
    for (ActorData* actor : curPartyMembers()) actor->TryRemoveStatesByPlayerStep();
}

void ActorManager::CheckForGameOver() {
    // Empty slots count as fallen, so a party without any fighters is also game over.
    if (std::ranges::none_of(equippedPartyMembers,
                             [](ActorData* actor) { return actor && actor->hp > 0; }))
        BattleSystem::BattleStage::Current().ShowGameOver();
}

float ActorManager::GetNormalizedEquippedPartyHealth() const {
    float hp = 0, most = 0;
    for (const ActorData* actor : equippedPartyMembers) {
        if (!actor) continue;
        hp += static_cast<float>(actor->hp);
        most += static_cast<float>(actor->mhp());
    }
    // The points are added up before dividing, so actors with more health weigh more: 50 of 100
    // and 300 of 300 give 350 / 400 = 0.875, not the average of 0.75. With no fighters the result
    // is 1, which avoids dividing by zero.
    return most == 0 ? 1 : hp / most;
}

int ActorManager::GetEquippedActorsWithStateCount(int stateId) const {
    return static_cast<int>(std::ranges::count_if(
        equippedPartyMembers, [&](ActorData* actor) { return actor && actor->HasState(stateId); }));
}

}  // namespace Plotwright
