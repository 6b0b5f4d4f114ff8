/*
 * Keeps one value in four fields, of which the variable's type says which one counts. The setters
 * share one path: Accepts compares the kind, CanHold checks numbers, the field is written, and
 * Announce marks the variable and raises the events if the caller asked for it and the value
 * really changed. Reading, comparing and cloning go by the same type, and a type outside the enum
 * yields no value and equals nothing but a missing check's false.
 */
#include "core/saving/GameVariable.h"

#include <algorithm>
#include <cctype>
#include <cmath>

#include "core/utilities/FromText.h"
#include "core/utilities/Text.h"
#include "core/utilities/TextForm.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/Random.h"
#include "engine/math/Truncate.h"

namespace Plotwright {
namespace {

// Vectors this near to each other, squared, are the same.
constexpr float nearSquared = 9.9999994e-11f;

// Passes through an int, so 2.7 becomes 2 and the result has no fraction.
float Whole(float number) { return static_cast<float>(engine::Truncate(number)); }
engine::Vector3 Flat(engine::Vector3 vector) { return {vector.x, vector.y, 0}; }

}  // namespace

// The dirty flag and the events aren't in this list, so what copies by fields, like
// CloneForSaving, leaves them out.
ENGINE_FIELDS(GameVariable, name, m_id, m_variableType, saveable, m_numValue, m_boolValue,
              m_stringValue, m_vectorValue)

GameVariable::GameVariable(GameVariableType type, int discreteId) : m_variableType(type) {
    if (!TrySetDiscreteId(discreteId))
        engine::LogError("Failed to set id to discreteId parameter " + std::to_string(discreteId));
}

// An invalid id leaves the present one as it is.
bool GameVariable::TrySetDiscreteId(int id) {
    if (ValidId(id)) m_id = id;
    return ValidId(id);
}

bool GameVariable::TryAssignId() {
    if (ValidId(m_id)) return false;
    ResetId();
    return true;
}

int GameVariable::DrawId() {
    using Int = std::numeric_limits<int>;
    // Zero is itself invalid, so the loop draws at least once, and again whenever it hits 0 or -1.
    int id = 0;
    while (!ValidId(id)) id = engine::Random::Range(Int::min(), Int::max());
    return id;
}

// The fields of the other types keep their contents, and nothing is announced. The two corrections
// keep the rules that the setters also keep: an Int is whole, and a Vector2 has z at 0.
void GameVariable::SetGameVariableType(GameVariableType type) {
    m_variableType = type;
    if (type == GameVariableType::Int) m_numValue = Whole(m_numValue);
    if (type == GameVariableType::Vector2) m_vectorValue = Flat(m_vectorValue);
}

ComparisonType GameVariable::GetComparisonType() const {
    switch (m_variableType) {
        case GameVariableType::Int:
        case GameVariableType::Float:
            return ComparisonType::Number;
        case GameVariableType::Bool:
            return ComparisonType::Bool;
        case GameVariableType::Vector2:
        case GameVariableType::Vector3:
            return ComparisonType::Vector;
        default:
            return ComparisonType::String;
    }
}

std::array<int, 3> GameVariable::vectorIntValue() const {
    return {engine::Truncate(m_vectorValue.x), engine::Truncate(m_vectorValue.y),
            engine::Truncate(m_vectorValue.z)};
}

// Int and Float both come out as a float, so the type can't be told from the returned value alone.
GameVariable::Value GameVariable::GetValue() const {
    switch (m_variableType) {
        case GameVariableType::Int:
        case GameVariableType::Float:
            return m_numValue;
        case GameVariableType::Bool:
            return m_boolValue;
        case GameVariableType::String:
            return m_stringValue;
        case GameVariableType::Vector2:
        case GameVariableType::Vector3:
            return m_vectorValue;
    }
    engine::LogError("GetValue failed. Unrecognized GameVariableType: " +
                     engine::EnumName(m_variableType));
    // This is the empty alternative, which SetValue ignores and ValueText shows as an empty text.
    return {};
}

// A type that a damaged file brought compares as a text, but takes none.
bool GameVariable::Accepts(ComparisonType kind, const std::string& kindName) const {
    bool isText = m_variableType == GameVariableType::String;
    if (GetComparisonType() == kind && (kind != ComparisonType::String || isText)) return true;
    ReportRefused(kindName + "Value. variableType must be a " + kindName + " type");
    return false;
}

// What isn't a finite number would make the savegame unreadable.
bool GameVariable::CanHold(float number) const {
    // This is 2 to the power of 31. The largest int, 2147483647, has no exact float and would
    // round up to this number, so the upper bound is exclusive, while the lower one is an int
    // itself and is allowed. A NaN fails both comparisons and is refused too.
    constexpr float beyondInt = 2147483648.0f;
    if (m_variableType != GameVariableType::Int) return std::isfinite(number);
    return number >= -beyondInt && number < beyondInt;
}

void GameVariable::ReportRefused(const std::string& what) const {
    engine::LogError("GameVariable \"" + name + "\": Cannot set " + what +
                     ". variableType: " + engine::EnumName(m_variableType));
}

// The value is already stored and the flag set before the first event, so subscribers see the new
// state. Old and new value are taken as copies: if a subscriber of ValueUpdated sets the variable
// again, the second event still tells of this change.
template <class T>
void GameVariable::Announce(const engine::Event<GameVariable&, T, T>& updated, T oldValue,
                            T newValue) {
    isDirty = true;
    ValueUpdated.Raise(*this);
    updated.Raise(*this, oldValue, newValue);
}

void GameVariable::SetNumValue(float value, bool registerDirty) {
    if (!Accepts(ComparisonType::Number, "num")) return;
    // A refused number leaves the old value in place, and no event is raised.
    if (!CanHold(value)) return ReportRefused("numValue to " + TextForm(value));
    float old = m_numValue;
    m_numValue = m_variableType == GameVariableType::Int ? Whole(value) : value;
    // Compares what was stored, not what was passed. Setting an Int of 2 to 2.9 stores 2 again, so
    // nothing is announced.
    if (registerDirty && m_numValue != old) Announce(NumValueUpdated, old, m_numValue);
}

// The sum goes through all checks of SetNumValue. An Int drops the fraction at each call: adding
// 0.5 to 2 gives 2, however often it is repeated.
void GameVariable::AddToNumValue(float value, bool registerDirty) {
    SetNumValue(m_numValue + value, registerDirty);
}

void GameVariable::SetBoolValue(bool value, bool registerDirty) {
    if (!Accepts(ComparisonType::Bool, "bool")) return;
    // The value is stored even without registerDirty; then only the mark and the events are left
    // out.
    bool old = std::exchange(m_boolValue, value);
    if (registerDirty && value != old) Announce(BoolValueUpdated, old, value);
}

void GameVariable::SetStringValue(const std::string& value, bool registerDirty) {
    if (!Accepts(ComparisonType::String, "string")) return;
    std::string old = std::exchange(m_stringValue, value);
    if (registerDirty && value != old) Announce(StringValueUpdated, old, value);
}

void GameVariable::SetVectorValue(engine::Vector3 value, bool registerDirty) {
    if (!Accepts(ComparisonType::Vector, "vector")) return;
    if (!CanHold(value.x) || !CanHold(value.y) || !CanHold(value.z))
        return ReportRefused("vectorValue to " + TextForm(value));
    engine::Vector3 old = m_vectorValue;
    m_vectorValue = m_variableType == GameVariableType::Vector2 ? Flat(value) : value;
    // The bound is a distance of about 0.00001. A smaller move is stored but not announced:
    // 0.000001 squared is 1e-12, below the bound, while 0.001 squared is 1e-6, above it. A Vector2
    // was flattened first, so a different z alone is no change.
    if (registerDirty && (m_vectorValue - old).SquaredLength() >= nearSquared)
        Announce(VectorValueUpdated, old, m_vectorValue);
}

// A variant holds one alternative, so at most one of these setters runs, and none for an empty
// value. That setter also reports a value of the wrong kind.
void GameVariable::SetValue(const Value& value, bool registerDirty) {
    if (auto* number = std::get_if<float>(&value)) SetNumValue(*number, registerDirty);
    if (auto* truth = std::get_if<bool>(&value)) SetBoolValue(*truth, registerDirty);
    if (auto* text = std::get_if<std::string>(&value)) SetStringValue(*text, registerDirty);
    if (auto* vector = std::get_if<engine::Vector3>(&value)) SetVectorValue(*vector, registerDirty);
}

// Name, id, type, saveable, the dirty flag and the subscribers stay those of the existing
// variable. All four value fields are taken over, whichever of them the type uses.
GameVariable GameVariable::Clone_MergeExisting(const GameVariable& existing) const {
    GameVariable merged = existing;
    merged.m_numValue = m_numValue;
    merged.m_boolValue = m_boolValue;
    merged.m_stringValue = m_stringValue;
    merged.m_vectorValue = m_vectorValue;
    return merged;
}

GameVariable GameVariable::CloneForSaving() const {
    // Starting from a new variable instead of copying this one is what keeps the subscribers out.
    // The dirty flag isn't among the listed fields and is carried over by hand.
    GameVariable clone;
    ClassInfo().Assign(&clone, this);
    clone.isDirty = isDirty;
    return clone;
}

bool GameVariable::ValuesEqual(const GameVariable* first, const GameVariable* second) {
    // Two nulls are equal, but a null never equals a variable.
    if (!first || !second) return first == second;
    if (first->m_variableType != second->m_variableType) return false;
    engine::Vector3 apart = first->m_vectorValue - second->m_vectorValue;
    switch (first->m_variableType) {
        case GameVariableType::Int:
            // The fraction is dropped on both sides, so 2.4 and 2 would count as the same Int.
            return Whole(first->m_numValue) == Whole(second->m_numValue);
        case GameVariableType::Float:
            return first->m_numValue == second->m_numValue;
        case GameVariableType::Bool:
            return first->m_boolValue == second->m_boolValue;
        case GameVariableType::String:
            return first->m_stringValue == second->m_stringValue;
        case GameVariableType::Vector2:
            // The difference in z is ignored here, whereas a Vector3 compares all three parts.
            return Flat(apart).SquaredLength() < nearSquared;
        case GameVariableType::Vector3:
            return apart.SquaredLength() < nearSquared;
    }
    // Only a type outside the enum gets here, and it equals nothing, not even itself.
    return false;
}

std::string GameVariable::GetNonEmptyName(std::optional<int> appendIndex) const {
    // A name of blanks only counts as empty. Any other name is returned as it is, with the spaces
    // around it.
    if (!Trim(name).empty()) return name;
    return "Unnamed variable" + (appendIndex ? " " + std::to_string(*appendIndex) : "");
}

std::string ValueText(const GameVariable::Value& value) {
    if (auto* number = std::get_if<float>(&value)) return TextForm(*number);
    if (auto* truth = std::get_if<bool>(&value)) return TextForm(*truth);
    if (auto* text = std::get_if<std::string>(&value)) return *text;
    if (auto* vector = std::get_if<engine::Vector3>(&value)) return TextForm(*vector);
    return {};
}

std::string GetGameVariableTypeDisplayString(GameVariableType type) {
    return UtilityFunctions::ToLowerCase("<" + engine::EnumName(type) + ">");
}

}  // namespace Plotwright
