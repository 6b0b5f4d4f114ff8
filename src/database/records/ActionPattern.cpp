#include "database/records/ActionPattern.h"

#include <array>

#include "database/records/SkillsDatabase.h"
#include "database/records/StatesDatabase.h"
#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(ActionPattern, skillIndex, rating, conditionType, turnOffset, turnFrequency, minPerc,
              maxPerc, stateIndex, partyLevel, switchGameVariableRef)

namespace {

using Condition = ActionPattern::ConditionType;

constexpr std::pair<std::string_view, Condition> conditions[] = {
    {"turns", Condition::TurnNo},
    {"hp", Condition::Hp},
    {"mp", Condition::Mp},
    {"state", Condition::State},
    {"partyLevel", Condition::PartyLevel},
    {"switch", Condition::Switch}};

Condition ConditionOfName(std::string_view name) {
    for (auto [each, condition] : conditions)
        if (each == name) return condition;
    return Condition::Always;
}

template <class T>
void ReadValue(const engine::Json& from, T& value) {
    engine::References none;
    engine::TypeOf<T>().Read(from, &value, none);
}

template <class T>
void ReadPair(const engine::Json& from, T& first, T& second) {
    if (!from.IsList() || from.Count() != 2) return from.ReportExpected("two numbers, [1, 3]");
    ReadValue(*from.begin(), first);
    ReadValue(*++from.begin(), second);
}

}  // namespace

SkillData* ActionPattern::skill() const {
    return SkillsDatabase::Instance()->GetElement(skillIndex);
}
StateData* ActionPattern::state() const {
    return StatesDatabase::Instance()->GetElement(stateIndex);
}

void ActionPattern::ReadFrom(const engine::Json& from, engine::References&) {
    if (!from.IsObject()) return from.ReportExpected("{\"skill\": ..., \"rating\": ...}");
    for (engine::Json part : from) {
        if (part.key() == "skill") {
            ReadValue(part, skillIndex);
        } else if (part.key() == "rating") {
            ReadValue(part, rating);
        } else if (ConditionOfName(part.key()) == Condition::Always) {
            part.Name().ReportExpected(
                "skill, rating or one of the conditions turns, hp, mp, state, partyLevel, switch");
        } else if (conditionType != Condition::Always) {
            part.Report("a pattern has only one condition");
        } else {
            conditionType = ConditionOfName(part.key());
            ReadCondition(part);
        }
    }
}

void ActionPattern::ReadCondition(const engine::Json& from) {
    switch (conditionType) {
        case Condition::TurnNo:
            return ReadPair(from, turnOffset, turnFrequency);
        case Condition::Hp:
        case Condition::Mp:
            return ReadPair(from, minPerc, maxPerc);
        case Condition::State:
            return ReadValue(from, stateIndex);
        case Condition::PartyLevel:
            return ReadValue(from, partyLevel);
        default:
            return ReadValue(from, switchGameVariableRef);
    }
}

}  // namespace Plotwright
