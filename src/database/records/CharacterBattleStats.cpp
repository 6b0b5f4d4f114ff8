/*
 * Keeps eight battle parameters as named fields and lets code reach them by number, so that sums,
 * differences and negation can run over all of them in one loop. FieldOf is the single place that
 * ties a parameter to its field, and GetStat and SetStat both go through it. MTP has no field: it
 * reads as a constant and can't be set. Reading accepts a savegame's field names as well as the
 * parameter names of hand-written files.
 */
#include "database/records/CharacterBattleStats.h"

#include <stdexcept>

#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"

namespace Plotwright {

ENGINE_FIELDS(CharacterBattleStats, atk, def, sAtk, sDef, agi, luck, mHp, mMp)

namespace {

// A set of stats in which each is what `stat` gives for its number.
template <class Function>
CharacterBattleStats ForEach(Function stat) {
    // Counts from 0 to 7 and casts each number to a BattleParameter, so it relies on those values
    // being the eight stored parameters. If their numbering changes, the arithmetic below breaks
    // with it.
    CharacterBattleStats stats;
    for (int i = 0; i < CharacterBattleStats::STAT_COUNT; ++i) stats.SetStat(i, stat(i));
    return stats;
}

}  // namespace

const int* CharacterBattleStats::FieldOf(BattleParameter parameter) const {
    switch (parameter) {
        case BattleParameter::MHP:
            return &mHp;
        case BattleParameter::MMP:
            return &mMp;
        case BattleParameter::ATK:
            return &atk;
        case BattleParameter::DEF:
            return &def;
        case BattleParameter::MAT:
            return &sAtk;
        case BattleParameter::MDF:
            return &sDef;
        case BattleParameter::AGI:
            return &agi;
        case BattleParameter::LUK:
            return &luck;
        // MTP ends here as well, which is why GetStat and SetStat deal with it beforehand.
        default:
            return nullptr;
    }
}

int CharacterBattleStats::GetStat(BattleParameter parameter) const {
    if (parameter == BattleParameter::MTP) return MTP;
    const int* field = FieldOf(parameter);
    // A parameter without a field reads as 0, with no error.
    return field ? *field : 0;
}

void CharacterBattleStats::SetStat(BattleParameter parameter, int value) {
    if (parameter == BattleParameter::MTP)
        return engine::LogError(
            "Trying to Set Stat BattleParameter.MTP, which is a constant. Doing nothing and "
            "returning");
    // FieldOf is const so that GetStat can use it too. Casting that away is allowed here, because
    // SetStat itself runs on an object that isn't const. A parameter without a field is ignored.
    if (const int* field = FieldOf(parameter)) *const_cast<int*>(field) = value;
}

// The negated set is built completely before it is assigned, so each value is read before it
// changes.
void CharacterBattleStats::Negate() {
    *this = ForEach([this](int i) { return -GetStat(i); });
}

// Adds the eight stored stats; the constant MTP isn't part of it.
int CharacterBattleStats::GetSum() const {
    int sum = 0;
    for (int i = 0; i < STAT_COUNT; ++i) sum += GetStat(i);
    return sum;
}

std::string CharacterBattleStats::GetDebugString(const std::string& header) const {
    std::string text = header + "\n";
    for (int i = 0; i < STAT_COUNT; ++i)
        text += "    Stat " + std::to_string(i) + ": " + std::to_string(GetStat(i)) + "\n";
    return text;
}

CharacterBattleStats CharacterBattleStats::CalculateStatsDifference(
    const CharacterBattleStats* oldStats, const CharacterBattleStats* newStats) {
    // With ATK 12 only in the new set the result is 12, and only in the old set -12. From 12 to 15
    // it is 3, and with neither set all are 0.
    if (!oldStats) return newStats ? *newStats : CharacterBattleStats();
    if (newStats) return SubtractStats(*newStats, *oldStats);
    // Works on a copy, since Negate changes its object and the old stats belong to the caller.
    CharacterBattleStats negated = *oldStats;
    negated.Negate();
    return negated;
}

CharacterBattleStats CharacterBattleStats::AddStats(const CharacterBattleStats& a,
                                                    const CharacterBattleStats& b) {
    return ForEach([&](int i) { return a.GetStat(i) + b.GetStat(i); });
}

CharacterBattleStats CharacterBattleStats::SubtractStats(const CharacterBattleStats& a,
                                                         const CharacterBattleStats& b) {
    return ForEach([&](int i) { return a.GetStat(i) - b.GetStat(i); });
}

std::span<const engine::EnumValue> CharacterBattleStats::GetRPGParameterType(
    RPGParameterType type) {
    // The values built here only tell EnumValues which enum is meant.
    switch (type) {
        case RPGParameterType::Status:
            return EnumValues(StatusParameter());
        case RPGParameterType::Battle:
            return EnumValues(BattleParameter());
        case RPGParameterType::Ex:
            return EnumValues(ExParameter());
        case RPGParameterType::Sp:
            return EnumValues(SpParameter());
    }
    // Reached only by a number that was cast to the type without being one of its values.
    throw std::out_of_range("there is no RPGParameterType " + engine::EnumName(type));
}

void CharacterBattleStats::ReadFrom(const engine::Json& from, engine::References& references) {
    if (!from.IsObject()) return from.ReportExpected("parameters, such as {\"ATK\": 12}");
    // The key mHp marks the form with field names. Hand-written files say MHP instead and go on to
    // the loop.
    if (from["mHp"]) return ClassInfo().ReadFields(from, this, references);  // of a savegame
    // Parameters that aren't named keep the value they had; nothing is reset to 0 first.
    for (engine::Json value : from) {
        auto parameter = engine::EnumFromName<BattleParameter>(value.key());
        int number = 0;
        engine::TypeOf<int>().Read(value, &number, references);
        // MTP is a valid name but a constant, so it is reported like an unknown one.
        if (parameter && *parameter != BattleParameter::MTP)
            SetStat(*parameter, number);
        else
            value.Name().ReportExpected("one of MHP, MMP, ATK, DEF, MAT, MDF, AGI, LUK");
    }
}

}  // namespace Plotwright
