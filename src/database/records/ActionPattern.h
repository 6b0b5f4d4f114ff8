#pragma once

#include "cutscene/variables/GameVariableReference.h"
#include "database/records/RecordId.h"

namespace Plotwright {

class SkillData;
class StateData;

// A habit of an enemy: a skill, how much it likes it, and when. A file names the one condition:
//
//     {"skill": "Peck", "rating": 5}
//     {"skill": "Boo", "rating": 6, "turns": [1, 3]}        turns 1, 4, 7 ...; [2, 0]: only turn 2
//     {"skill": "Last flare", "rating": 9, "hp": [0, 0.4]}  while it has so much; also "mp"
//     {"skill": "Pass it on", "rating": 9, "state": "Burning"}
//     also "partyLevel": 5 and "switch": "Switches.secondLampIsOut"
class ActionPattern {
    ENGINE_RECORD(ActionPattern)

    enum class ConditionType { Always, TurnNo, Hp, Mp, State, PartyLevel, Switch };
    MEMBER_ENUM_NAMES(ConditionType, Always, TurnNo, Hp, Mp, State, PartyLevel, Switch)

    RecordId<Table::Skills> skillIndex;
    int rating = 0;
    ConditionType conditionType = ConditionType::Always;
    int turnOffset = 0, turnFrequency = 0;
    float minPerc = 0, maxPerc = 0;  // shares, both included
    RecordId<Table::States> stateIndex;
    int partyLevel = 0;  // the highest in the party
    GameVariableReference switchGameVariableRef{{GameVariableType::Bool}};

    SkillData* skill() const;  // none when there is no such record
    StateData* state() const;

    void ReadFrom(const engine::Json& from, engine::References& references);

private:
    void ReadCondition(const engine::Json& from);
};

}  // namespace Plotwright
