#include "database/records/BattleEventPageData.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(BattleEventPageData, span, whenAtEndOfTurn, useTurnNumber, turnStart, turnFrequency,
              useEnemy, enemyTroopIndex, enemyHpPercentage, useActor, actorDataIndex,
              actorHpPercentage, useSwitch, switchVariableReference)

namespace {

template <class T>
void ReadValue(const engine::Json& from, T& value) {
    engine::References none;
    engine::TypeOf<T>().Read(from, &value, none);
}

template <class First, class Second>
bool ReadPair(const engine::Json& from, const char* expected, First& first, Second& second) {
    if (!from.IsList() || from.Count() != 2) {
        from.ReportExpected(expected);
        return false;
    }
    ReadValue(*from.begin(), first);
    ReadValue(*++from.begin(), second);
    return true;
}

}  // namespace

void BattleEventPageData::ReadFrom(const engine::Json& from, engine::References&) {
    if (!from.IsObject()) return from.ReportExpected("conditions, such as {\"turns\": [2, 3]}");
    for (engine::Json part : from) {
        if (part.key() == "span")
            ReadValue(part, span);
        else if (part.key() == "atEndOfTurn")
            ReadValue(part, whenAtEndOfTurn);
        else if (part.key() == "turns")
            useTurnNumber = ReadPair(part, "the first turn and after how many it comes again",
                                     turnStart, turnFrequency);
        else if (part.key() == "enemy")
            useEnemy =
                ReadPair(part, "an enemy's place in the troop, from 0, and a share of its HP",
                         enemyTroopIndex, enemyHpPercentage);
        else if (part.key() == "actor")
            useActor = ReadPair(part, "an actor and a share of their HP", actorDataIndex,
                                actorHpPercentage);
        else if (part.key() == "switch")
            ReadValue(part, switchVariableReference), useSwitch = true;
        else
            part.Name().ReportExpected("one of span, atEndOfTurn, turns, enemy, actor, switch");
    }
}

}  // namespace Plotwright
