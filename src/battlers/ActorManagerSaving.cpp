// How the actors get into the savegame record and back.

#include <algorithm>

#include "battlers/ActorManager.h"
#include "engine/kernel/Log.h"
#include "overworld/rpg/RPGSavegameDataManager.h"

namespace Plotwright {

void ActorManager::PushPartyMemberSaveData() {
    RPGSavegameData& record = RPGSavegameDataManager::Instance()->curRPGSavegameData();
    // Each actor's place in the record is its place in `actors`. A missing actor leaves an empty
    // entry, so that those after it don't move up.
    record.m_actorStateData.assign(actors.size(), {});
    for (size_t i = 0; i < actors.size(); ++i)
        if (actors[i]) record.m_actorStateData[i] = *actors[i];
    for (size_t slot = 0; slot < equippedPartyMembers.size(); ++slot) {
        const ActorData* actor = equippedPartyMembers[slot];
        // -1 marks an empty slot; PullPartyMemberSaveData skips it.
        record.equippedPartyMemberIndexes()[slot] = actor ? actor->actorIndex : -1;
    }
}

// Actors that the record doesn't know are as in a new game: it may be older than they are.
void ActorManager::PullPartyMemberSaveData() {
    RPGSavegameData& record = RPGSavegameDataManager::Instance()->curRPGSavegameData();
    MakeActors();
    const auto& stored = record.m_actorStateData;
    // Either list may be the longer one; only the places that both have are copied.
    for (size_t i = 0; i < std::min(actors.size(), stored.size()); ++i) {
        if (!actors[i] || !stored[i]) continue;
        *actors[i] = *stored[i];
        // The copy brought the record's index along, so the place in the list is set again.
        actors[i]->actorIndex = static_cast<int>(i);
        actors[i]->RefreshData();
        actors[i]->TP(std::max(actors[i]->tp, BattleSystem::EndBattleTPResetValue));
    }
    // A slot is used up only when its actor really got in, which closes gaps: from 3, -1, 5 actor
    // 3 goes to slot 0 and actor 5 to slot 1. Zero and repeated indexes are passed over too.
    int slot = 0;
    for (int actorIndex : record.equippedPartyMemberIndexes()) {
        if (actorIndex <= 0 || ActorIsEquipped(actorIndex)) continue;
        AssignEquippedPartyMember(slot, actorIndex);
        if (ActorIsEquipped(actorIndex)) ++slot;
    }
    EnsureLeader();
}

// A present leader stays. Otherwise the first current member goes to slot 0, and the party is
// reset only if there are no members at all.
void ActorManager::EnsureLeader() {
    if (partyLeader()) return;
    std::vector<ActorData*> members = curPartyMembers();
    if (!members.empty()) {
        equippedPartyMembers[0] = members.front();
        return;
    }
    engine::LogWarning("The savegame has nobody in its party; the initial one takes their place",
                       this);
    ResetPartyMembers();
}

}  // namespace Plotwright
