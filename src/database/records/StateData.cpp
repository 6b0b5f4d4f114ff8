/*
 * Describes a state's fields to the reader and gives out its name and battle messages. Each getter
 * hands the plain text to the overrides that belong to it and returns their answer.
 */
#include "database/records/StateData.h"

#include "core/utilities/Text.h"
#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(StateDisplayInfo, termReferences, positive, Icon)
ENGINE_FIELDS(StateData, stateName, stateNamePlatformOverrides, icon, stateDisplayInfos,
              stateIconPriority, restriction, traitData, removeAtBattleEnd, removeByRestriction,
              autoRemovalTiming, minTurnDuration, maxTurnDuration, removeByDamage, chanceByDamage,
              removeByWalking, stepsToRemove, stateRemovalActions, actorEnteredStateMessage,
              enemyEnteredStateMessage, stateRemainsMessage, stateRemovedMessage,
              actorEnteredStateMessagePlatformOverrides, enemyEnteredStateMessagePlatformOverrides,
              stateRemainsMessagePlatformOverrides, stateRemovedMessagePlatformOverrides,
              hideAddPopups, hideRemovedPopups, hideStandByPopups)

std::string StateData::GetStateName() const {
    return stateNamePlatformOverrides.TryOverrideString(stateName);
}
// No battler's name is put in here, unlike in SkillData::GetUseMessage.
std::string StateData::GetActorEnteredStateMessage() const {
    return actorEnteredStateMessagePlatformOverrides.TryOverrideString(actorEnteredStateMessage);
}
std::string StateData::GetEnemyEnteredStateMessage() const {
    return enemyEnteredStateMessagePlatformOverrides.TryOverrideString(enemyEnteredStateMessage);
}
// Text and overrides are paired by hand in each getter. All of them have the same types, so a
// mixed-up pair would still compile.
std::string StateData::GetStateRemainsMessage() const {
    return stateRemainsMessagePlatformOverrides.TryOverrideString(stateRemainsMessage);
}
std::string StateData::GetStateRemovedMessage() const {
    return stateRemovedMessagePlatformOverrides.TryOverrideString(stateRemovedMessage);
}

// Counts the name and the four messages. The platform overrides and the terms in stateDisplayInfos
// are not included, and a new text field has to be added here to be counted.
int StateData::GetWordCount() const {
    return UtilityFunctions::CountWords(
        std::vector<std::string>{stateName, actorEnteredStateMessage, enemyEnteredStateMessage,
                                 stateRemainsMessage, stateRemovedMessage});
}

}  // namespace Plotwright
