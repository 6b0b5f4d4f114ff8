#pragma once

#include <array>
#include <memory>
#include <set>
#include <vector>

#include "battlers/Battler.h"
#include "core/managers/GameManagementBehaviour.h"

namespace Plotwright {

// An actor as they are in this game.
class ActorData : public BattleSystem::Battler {
public:
    bool inParty = false;
    int level = 0;
    std::set<int> skillsLearned;
};

// Knows the actors of this game, in the party or not.
class ActorManager : public GameManagementBehaviour<ActorManager> {
    ENGINE_CLASS(ActorManager, engine::Component)

public:
    std::vector<std::unique_ptr<ActorData>> actors;    // by id; none where there is no record
    std::array<ActorData*, 4> equippedPartyMembers{};  // who fights; the first one leads

    ActorData* GetActor(int actorIndex) const;  // none for an id that isn't an actor's
    bool ActorIsEquipped(int actorIndex) const;
    bool ActorHasLearnedSkill(int actorIndex, int skillIndex) const;
};

}  // namespace Plotwright
