#pragma once

#include "database/records/Records.h"
#include "database/records/StateRemovalAction.h"
#include "database/records/TraitData.h"
#include "database/text/PlatformStringOverrides.h"
#include "database/text/TermReference.h"
#include "engine/picture/Sprite.h"
#include "services/localization/LocalizedString.h"

namespace Plotwright {

// What the status screen tells of a state: the words, and whether that is good.
struct StateDisplayInfo {
    ENGINE_RECORD(StateDisplayInfo)
    std::vector<TermReference> termReferences;
    bool positive = false;
    engine::Ref<engine::Sprite> Icon;
};

// A condition that a battler can be in. State 1 is death.
class StateData : public Record {
    ENGINE_RECORD(StateData, Record)

    enum class Restriction { None, AttackAnEnemy, AttackAnyone, AttackAnAlly, CannotMove };
    MEMBER_ENUM_NAMES(Restriction, None, AttackAnEnemy, AttackAnyone, AttackAnAlly, CannotMove)
    enum class AutoRemovalTiming { None, ActionEnd, TurnEnd };
    MEMBER_ENUM_NAMES(AutoRemovalTiming, None, ActionEnd, TurnEnd)

    LocalizedString stateName;
    PlatformStringOverrides stateNamePlatformOverrides;
    engine::Ref<engine::Sprite> icon;
    std::vector<StateDisplayInfo> stateDisplayInfos;
    int stateIconPriority = 0;  // the highest stands first
    Restriction restriction = Restriction::None;
    std::vector<TraitData> traitData;  // while it lasts

    // --- How it ends
    bool removeAtBattleEnd = false;
    bool removeByRestriction = false;
    AutoRemovalTiming autoRemovalTiming = AutoRemovalTiming::None;
    int minTurnDuration = 0, maxTurnDuration = 0;
    bool removeByDamage = false;
    int chanceByDamage = 0;  // percent
    bool removeByWalking = false;
    int stepsToRemove = 0;
    std::vector<StateRemovalAction> stateRemovalActions;

    // --- What is said of it in battle
    LocalizedString actorEnteredStateMessage, enemyEnteredStateMessage;
    LocalizedString stateRemainsMessage, stateRemovedMessage;
    PlatformStringOverrides actorEnteredStateMessagePlatformOverrides,
        enemyEnteredStateMessagePlatformOverrides, stateRemainsMessagePlatformOverrides,
        stateRemovedMessagePlatformOverrides;
    bool hideAddPopups = false, hideRemovedPopups = false, hideStandByPopups = false;

    std::string GetStateName() const;
    std::string GetActorEnteredStateMessage() const;
    std::string GetEnemyEnteredStateMessage() const;
    std::string GetStateRemainsMessage() const;
    std::string GetStateRemovedMessage() const;
    int GetWordCount() const override;
};

}  // namespace Plotwright
