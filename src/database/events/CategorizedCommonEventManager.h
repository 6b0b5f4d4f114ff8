#pragma once

#include "core/managers/GameManagementBehaviour.h"
#include "cutscene/variables/GameVariableReference.h"
#include "database/records/RecordId.h"
#include "engine/kernel/Asset.h"

namespace Plotwright {

// A common event that may be picked out of a pool, such as the talks at a campfire, once the party
// has what it asks for. What it doesn't name doesn't matter.
class CategorizedCommonEvent {
    ENGINE_RECORD(CategorizedCommonEvent)

    enum class Category { CampfireConversation_InterruptSleep, CampfireConversation_Embers };
    MEMBER_ENUM_NAMES(Category, CampfireConversation_InterruptSleep, CampfireConversation_Embers)

    struct ActorSkillUnlockRequirement {
        ENGINE_RECORD(ActorSkillUnlockRequirement)
        RecordId<Table::Actors> actorIndex;
        RecordId<Table::Skills> skillIndex;
    };
    struct ActorLevelReachedRequirement {
        ENGINE_RECORD(ActorLevelReachedRequirement)
        RecordId<Table::Actors> actorIndex;
        int level = 0;
    };
    struct VarMinValueRequirement {
        ENGINE_RECORD(VarMinValueRequirement)
        GameVariableReference var;
        int minValue = 0;
    };
    struct ItemPossessionRequirement {
        ENGINE_RECORD(ItemPossessionRequirement)
        RecordId<Table::Items> itemId;
        int quantity = 0;
    };

    Category category = Category::CampfireConversation_InterruptSleep;
    RecordId<Table::CommonEvents> commonEventId;
    std::vector<RecordId<Table::Actors>> actorsEquipped;  // they fight
    std::vector<RecordId<Table::Actors>> actorsAcquired;  // they are in the party
    std::vector<ActorSkillUnlockRequirement> actorSkillUnlocks;
    std::vector<ActorLevelReachedRequirement> actorLevelReachedRequirements;
    std::vector<GameVariableReference> controlSwitchesOn, controlSwitchesOff;
    std::vector<VarMinValueRequirement> varsSatisyingMinValue;
    std::vector<ItemPossessionRequirement> itemPossessionRequirements;
    std::vector<int> limitToMapIds;
    float chance = 1;  // once all else holds; 0 and less mean always

    bool IsEmbersType() const { return category == Category::CampfireConversation_Embers; }
    float ChanceOfExecution() const { return IsEmbersType() ? 1 : chance; }
    bool CanRun(int mapId) const;  // now, but for its chance
};

// The pools, and when none of them gives anything.
class CategorizedCommonEventsCollection : public engine::Asset {
    ENGINE_CLASS(CategorizedCommonEventsCollection, engine::Asset)

public:
    // While the variable holds the map's number.
    struct DisallowedMapByVarRequirement {
        ENGINE_RECORD(DisallowedMapByVarRequirement)
        std::string requirementDescription;
        GameVariableReference var;
        std::vector<int> alwaysAllowedMapIds;
    };
    // On these maps, while the variables' numbers are closer to each other.
    struct VariableDistanceRequirement {
        ENGINE_RECORD(VariableDistanceRequirement)
        std::string requirementDescription;
        std::vector<int> enforceForMapIds;
        GameVariableReference varOne, varTwo;
        float minDistance = 0;
    };

    bool pickAtRandom = false;  // else the first that can run
    std::vector<DisallowedMapByVarRequirement> disallowedMapByVarRequirements;
    std::vector<VariableDistanceRequirement> variableDistanceRequirements;
    std::vector<CategorizedCommonEvent> categorizedCommonEvents;

    bool AllowsMap(int mapId) const;
};

class CategorizedCommonEventManager final
    : public GameManagementBehaviour<CategorizedCommonEventManager> {
    ENGINE_CLASS(CategorizedCommonEventManager, engine::Component)

public:
    std::vector<CategorizedCommonEvent::Category> enabledCategories;
    engine::Ref<CategorizedCommonEventsCollection> collection;

    // The id of one that may run now, or -1.
    int NextExecutableCommonEventForCategory(CategorizedCommonEvent::Category category) const;
};

}  // namespace Plotwright
