#pragma once

#include <array>
#include <memory>
#include <vector>

#include "battlers/ActorData.h"
#include "core/managers/GameManagementBehaviour.h"
#include "engine/kernel/Event.h"

namespace Plotwright {

// Knows the actors of this game, in the party or not. They stay where they are in memory until the
// game ends, also when another game begins or is loaded.
class ActorManager : public GameManagementBehaviour<ActorManager> {
    ENGINE_CLASS(ActorManager, engine::Component)

public:
    using Slots = std::array<ActorData*, 4>;

    std::vector<std::unique_ptr<ActorData>> actors;  // by id; none where there is no record
    Slots equippedPartyMembers{};                    // who fights; the first one leads

    ActorData* GetActor(int actorIndex) const;  // none for an id that isn't an actor's
    ActorData* partyLeader() const { return equippedPartyMembers[0]; }  // may be none
    std::vector<ActorData*> curPartyMembers() const;                    // by id
    std::vector<ActorData*> curPartyMembersEquippedFirst() const;       // who fights, then the rest
    int ConvertEquippedFirstIndexToCurPartyMemberIndex(int equippedFirstIndex) const;
    bool ActorIsEquipped(int actorIndex) const;
    bool ActorHasLearnedSkill(int actorIndex, int skillIndex) const;

    // --- Who comes and goes. An id that isn't an actor's is an error and changes nothing.
    void ResetPartyMembers();  // as a new game begins
    // Whoever comes back has the gear that they left with, as far as it is free, unless they begin
    // anew.
    void SetActorIsInParty(int actorIndex, bool inParty, bool initialize);
    void AssignEquippedPartyMember(int equipSlotIndex, int partyMemberIndex);  // -1: nobody
    void ForceUnequip(const AbstractItem& item, int removeCount);  // from whoever wears it
    void EnsureAliveEquippedParty();  // the leader gets up if nobody else is

    // --- What happens to those who fight
    void OnPlayerStep();
    void CheckForGameOver();
    float GetNormalizedEquippedPartyHealth() const;  // 0 to 1
    int GetEquippedActorsWithStateCount(int stateId) const;

    // --- How they look on the map
    void SetActorCharacterGraphicData(int actorIndex, const IndexedStringKey& key);
    IndexedStringKey GetCharacterGraphicIndexedStringKey(int actorIndex) const;
    IndexedStringKey GetPlayerCharacterGraphicIndexedStringKey() const;  // the leader's
    engine::Event<> LeaderGraphicChanged;  // an event gave them another one, or another leader

    // --- The savegame record: ActorManagerSaving.cpp
    void PushPartyMemberSaveData();
    void PullPartyMemberSaveData();

private:
    void MakeActors();
    void TakeFreeSlot(ActorData& actor);
    void LeaveSlot(ActorData& actor);
    void EnsureLeader();
};

}  // namespace Plotwright
