#pragma once

#include <vector>

#include "database/records/RecordId.h"
#include "engine/data/Describe.h"
#include "engine/data/Enum.h"

namespace Plotwright {

// What may happen when a state ends: another one begins, or the battler's TP change.
class StateRemovalAction {
    ENGINE_RECORD(StateRemovalAction)

    enum class Mode { AddState, SetTP };
    MEMBER_ENUM_NAMES(Mode, AddState, SetTP)
    enum class Occasion { Always, OnlyInBattle, OnlyOutsideOfBattle };
    MEMBER_ENUM_NAMES(Occasion, Always, OnlyInBattle, OnlyOutsideOfBattle)

    struct ChanceOverrideByActor {
        ENGINE_RECORD(ChanceOverrideByActor)
        RecordId<Table::Actors> actorId;
        float chance = 0;
    };

    Mode mode = Mode::AddState;
    Occasion occasion = Occasion::Always;
    bool hideStateRemovalMessage = false;
    float chance = 0;  // 0 to 1
    std::vector<ChanceOverrideByActor> chanceActorOverrides;
    RecordId<Table::States> stateId;  // for AddState
    int tpValue = 0;                  // for SetTP

    StateRemovalAction Clone() const { return *this; }
};

}  // namespace Plotwright
