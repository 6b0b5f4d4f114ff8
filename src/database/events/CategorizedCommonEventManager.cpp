/*
 * Picks the common event that a category runs next on the current map.
 * NextExecutableCommonEventForCategory first asks whether the collection allows the map at all,
 * then goes through its events, in their order or shuffled, and takes the first of the category
 * whose requirements hold and whose chance comes up. The requirements read the party, the bag and
 * game variables as they are at that moment. Nothing is run here: the caller gets an id, or -1 for
 * none.
 */
#include "database/events/CategorizedCommonEventManager.h"

#include <algorithm>
#include <cmath>

#include "battlers/ActorManager.h"
#include "battlers/InventoryManager.h"
#include "core/utilities/Lists.h"
#include "core/utilities/ReportOnce.h"
#include "engine/data/Fields.h"
#include "overworld/maps/MapLoadingManager.h"

namespace Plotwright {

using Event = CategorizedCommonEvent;
using Collection = CategorizedCommonEventsCollection;

ENGINE_FIELDS(CategorizedCommonEvent, category, commonEventId, actorsEquipped, actorsAcquired,
              actorSkillUnlocks, actorLevelReachedRequirements, controlSwitchesOn,
              controlSwitchesOff, varsSatisyingMinValue, itemPossessionRequirements, limitToMapIds,
              chance)
ENGINE_FIELDS(Event::ActorSkillUnlockRequirement, actorIndex, skillIndex)
ENGINE_FIELDS(Event::ActorLevelReachedRequirement, actorIndex, level)
ENGINE_FIELDS(Event::VarMinValueRequirement, var, minValue)
ENGINE_FIELDS(Event::ItemPossessionRequirement, itemId, quantity)
ENGINE_FIELDS(CategorizedCommonEventsCollection, pickAtRandom, disallowedMapByVarRequirements,
              variableDistanceRequirements, categorizedCommonEvents)
ENGINE_FIELDS(Collection::DisallowedMapByVarRequirement, requirementDescription, var,
              alwaysAllowedMapIds)
ENGINE_FIELDS(Collection::VariableDistanceRequirement, requirementDescription, enforceForMapIds,
              varOne, varTwo, minDistance)
ENGINE_FIELDS(CategorizedCommonEventManager, enabledCategories, collection)

namespace {

bool Contains(const std::vector<int>& ids, int id) { return std::ranges::count(ids, id) > 0; }

// None, with an error, when the variable isn't there: the requirement then fails.
const GameVariable* Variable(const GameVariableReference& reference) {
    const GameVariable* variable = reference.gameVariable();
    if (!variable)
        ReportOnce("A common event's requirement lacks its variable " +
                   reference.GetCurDisplayString());
    return variable;
}

// A variable that isn't there fails both ways, so a missing switch doesn't count as off. The value
// is captured by copy because the returned function outlives this call.
auto IsSwitch(bool value) {
    return [value](const GameVariableReference& reference) {
        const GameVariable* variable = Variable(reference);
        return variable && variable->boolValue() == value;
    };
}

}  // namespace

// Every requirement must hold, and an empty list asks for nothing. The checks stop at the first
// that fails, so variables missing from later ones aren't reported in that call. Category and
// chance are left to the caller.
bool CategorizedCommonEvent::CanRun(int mapId) const {
    using std::ranges::all_of;
    const ActorManager& party = *ActorManager::Instance();
    const InventoryManager& bag = *InventoryManager::Instance();
    return (limitToMapIds.empty() || Contains(limitToMapIds, mapId)) &&
           all_of(actorsAcquired,
                  [&](int id) {
                      // An actor that isn't found fails the requirement, and so does one who
                      // exists but isn't in the party now.
                      const ActorData* actor = party.GetActor(id);
                      return actor && actor->inParty;
                  }) &&
           all_of(actorsEquipped, [&](int id) { return party.ActorIsEquipped(id); }) &&
           all_of(actorSkillUnlocks,
                  [&](const auto& unlock) {
                      return party.ActorHasLearnedSkill(unlock.actorIndex, unlock.skillIndex);
                  }) &&
           all_of(actorLevelReachedRequirements,
                  [&](const auto& reached) {
                      const ActorData* actor = party.GetActor(reached.actorIndex);
                      return actor && actor->level >= reached.level;
                  }) &&
           all_of(controlSwitchesOn, IsSwitch(true)) &&
           all_of(controlSwitchesOff, IsSwitch(false)) &&
           all_of(varsSatisyingMinValue,
                  [](const auto& least) {
                      const GameVariable* variable = Variable(least.var);
                      // The least value itself is enough: 10 meets a minValue of 10.
                      return variable && variable->numValue() >= static_cast<float>(least.minValue);
                  }) &&
           all_of(itemPossessionRequirements, [&](const auto& item) {
               return bag.GetItemCountInInventory(item.itemId) >= item.quantity;
           });
}

bool CategorizedCommonEventsCollection::AllowsMap(int mapId) const {
    // True forbids the map. With 12 in the variable, map 12 is refused and the others pass. The
    // maps that are always allowed come first, so for them the variable isn't even looked up;
    // elsewhere a missing variable forbids.
    auto disallows = [mapId](const DisallowedMapByVarRequirement& requirement) {
        if (Contains(requirement.alwaysAllowedMapIds, mapId)) return false;
        const GameVariable* map = Variable(requirement.var);
        return !map || map->numValue() == static_cast<float>(mapId);
    };
    // Holds only on the maps listed, so an empty list enforces nothing, unlike limitToMapIds,
    // where empty means every map. With values 5 and 8 the distance is 3: too close for a
    // minDistance of 4, enough for one of 3.
    auto isTooClose = [mapId](const VariableDistanceRequirement& requirement) {
        if (!Contains(requirement.enforceForMapIds, mapId)) return false;
        const GameVariable *one = Variable(requirement.varOne), *two = Variable(requirement.varTwo);
        return !one || !two ||
               std::abs(one->numValue() - two->numValue()) < requirement.minDistance;
    };
    return std::ranges::none_of(disallowedMapByVarRequirements, disallows) &&
           std::ranges::none_of(variableDistanceRequirements, isTooClose);
}

int CategorizedCommonEventManager::NextExecutableCommonEventForCategory(
    Event::Category category) const {
    int mapId = MapLoadingManager::Instance()->curMapId();
    // A category has to be listed to be picked from; with no enabled categories the answer is -1
    // every time.
    if (!collection || std::ranges::count(enabledCategories, category) == 0) return -1;
    if (mapId == 0) {
        ReportOnce("There is no map on which a common event could be picked");
        return -1;
    }
    if (!collection->AllowsMap(mapId)) return -1;
    // Pointers are shuffled instead of the events, so the collection keeps its own order for later
    // calls.
    std::vector<const Event*> candidates;
    for (const Event& event : collection->categorizedCommonEvents) candidates.push_back(&event);
    if (collection->pickAtRandom) UtilityFunctions::Shuffle(candidates);
    for (const Event* event : candidates) {
        // Tested before the chance, so that only events that could run use up a random number.
        if (event->category != category || !event->CanRun(mapId)) continue;
        float chance = event->ChanceOfExecution();
        // A chance of 0 or less means that the event always runs, not never. One that fails its
        // draw hands on to the next candidate: of two events with 0.5 each, the first is taken
        // about half the time, the second a quarter, and none in the remaining quarter.
        if (chance <= 0 || engine::Random::Range(0.0f, 1.0f) <= chance) return event->commonEventId;
    }
    return -1;
}

}  // namespace Plotwright
