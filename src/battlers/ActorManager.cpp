#include "battlers/ActorManager.h"

#include <algorithm>

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(ActorManager)

ActorData* ActorManager::GetActor(int actorIndex) const {
    auto place = static_cast<size_t>(actorIndex);
    return place < actors.size() ? actors[place].get() : nullptr;
}

bool ActorManager::ActorIsEquipped(int actorIndex) const {
    const ActorData* actor = GetActor(actorIndex);
    return actor && std::ranges::count(equippedPartyMembers, actor) > 0;
}

bool ActorManager::ActorHasLearnedSkill(int actorIndex, int skillIndex) const {
    const ActorData* actor = GetActor(actorIndex);
    return actor && actor->skillsLearned.contains(skillIndex);
}

}  // namespace Plotwright
