#pragma once

#include "cutscene/variables/GameVariableReference.h"
#include "database/records/RecordId.h"

namespace Plotwright {

// When a page of a troop's battle event runs: once all its conditions hold, of which it has one at
// least. A file names them:
//
//     {"turns": [2, 3]}                                     turns 2, 5, 8 ...; [2, 0] is only turn
//     2
//     {"atEndOfTurn": true, "enemy": [0, 0.5]}              the first enemy has half its HP or less
//     {"actor": ["Ember", 0.3], "switch": "Global.fogIsUp", "span": "Turn"}
//                                                           Ember has at least that share of hers
//
// It runs once in a battle, or, by its span, once in each turn that allows it ("Turn"), or whenever
// it is asked ("Moment").
class BattleEventPageData {
    ENGINE_RECORD(BattleEventPageData)

    enum class Span { Battle, Turn, Moment };
    MEMBER_ENUM_NAMES(Span, Battle, Turn, Moment)

    Span span = Span::Battle;
    bool whenAtEndOfTurn = false;
    bool useTurnNumber = false;
    int turnStart = 0, turnFrequency = 0;
    bool useEnemy = false;
    int enemyTroopIndex = 0;      // in the troop
    float enemyHpPercentage = 0;  // a share
    bool useActor = false;
    RecordId<Table::Actors> actorDataIndex;
    float actorHpPercentage = 0;
    bool useSwitch = false;
    GameVariableReference switchVariableReference{{GameVariableType::Bool}};

    // Whether it may run now, in the battle that is being fought.
    bool EvaluateCondition() const;

    void ReadFrom(const engine::Json& from, engine::References& references);

private:
    bool TurnHolds() const;
    bool EnemyHolds() const;
    bool ActorHolds() const;
    bool SwitchHolds() const;
};

}  // namespace Plotwright
