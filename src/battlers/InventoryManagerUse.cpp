// Items that are used from the menu.

#include <algorithm>

#include "battlers/ActorManager.h"
#include "battlers/InventoryManager.h"
#include "database/records/ItemsDatabase.h"

namespace Plotwright {
namespace {

// Whoever knows most about medicine; none when nobody can.
ActorData* BestUser() {
    ActorData* best = nullptr;
    // Starting at 0 means that an actor with a value of 0 is never chosen. On a tie the earlier
    // one stays: 1.0, 1.5, 1.5 picks the second.
    float most = 0;
    for (ActorData* actor : ActorManager::Instance()->curPartyMembers()) {
        float skill = actor->SParam(SpParameter::PHA);
        if (!actor->CanPerformAction() || skill <= most) continue;
        best = actor;
        most = skill;
    }
    return best;
}

std::vector<ActorData*> Targets(UseScope scope, int targetIndex) {
    const ActorManager& party = *ActorManager::Instance();
    if (UseScopeExt::ForAll(scope)) return party.curPartyMembers();
    ActorData* target = party.GetActor(targetIndex);
    return target ? std::vector{target} : std::vector<ActorData*>();
}

}  // namespace

bool InventoryManager::TryUseItem(int itemIndex, int targetIndex) {
    ActorData* user = BestUser();
    const ItemData* item = ItemsDatabase::Instance()->GetElement(itemIndex);
    if (!user || !item || !user->Usable(item)) return false;
    if (item->scope != UseScope::None && !UseScopeExt::ForFriends(item->scope)) return false;

    std::vector<ActorData*> targets = Targets(item->scope, targetIndex);
    // One target that the item does something for is enough, and then the effect is applied to the
    // others, too. If there are targets but none like that, the call ends before UseItemSkill.
    bool helpsSomebody = std::ranges::any_of(
        targets, [&](ActorData* target) { return target->ItemSkillTest(*item); });
    if (!targets.empty() && !helpsSomebody) return false;

    // Called once for the whole use, however many targets and repeats follow.
    user->UseItemSkill(*item);
    // With no target the user gets the effect, once. Otherwise 3 targets and 2 repeats make 6
    // applications.
    if (targets.empty()) user->ItemSkillApply(*user, *item);
    for (ActorData* target : targets)
        for (int i = 0; i < item->repeats; ++i) target->ItemSkillApply(*user, *item);
    return true;
}

}  // namespace Plotwright
