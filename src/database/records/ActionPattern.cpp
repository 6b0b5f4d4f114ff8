/*
 * Reads an enemy's habit from its short file form and looks up its skill and state by id.
 * ReadFrom() takes the keys in file order; a condition's key sets conditionType, and
 * ReadCondition() uses that to choose which members the value fills. The members of the other
 * conditions keep their defaults.
 */
#include "database/records/ActionPattern.h"

#include <array>

#include "database/records/ReadValues.h"
#include "database/records/SkillsDatabase.h"
#include "database/records/StatesDatabase.h"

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
    // Always stands for an unknown name here. That works because the table has no key for it: a
    // pattern is Always by naming no condition.
    return Condition::Always;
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
            // The first condition is kept and a later one is only reported: with "hp" and then
            // "mp", the pattern stays with Hp.
            part.Report("a pattern has only one condition");
        } else {
            // Has to be set before the call, because ReadCondition() switches on it.
            conditionType = ConditionOfName(part.key());
            ReadCondition(part);
        }
    }
}

void ActionPattern::ReadCondition(const engine::Json& from) {
    switch (conditionType) {
        case Condition::TurnNo:
            ReadPair(from, "the first turn and after how many it comes again", turnOffset,
                     turnFrequency);
            return;
        case Condition::Hp:
        case Condition::Mp:
            // Hp and Mp share these two members, so [0, 0.4] gives minPerc 0 and maxPerc 0.4 for
            // either; conditionType tells which is meant.
            ReadPair(from, "the least and the largest share", minPerc, maxPerc);
            return;
        case Condition::State:
            return ReadValue(from, stateIndex);
        case Condition::PartyLevel:
            return ReadValue(from, partyLevel);
        // Only Switch gets here, as ReadFrom() doesn't call this for Always.
        default:
            return ReadValue(from, switchGameVariableRef);
    }
}

}  // namespace Plotwright
