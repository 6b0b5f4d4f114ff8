#pragma once

#include <array>
#include <optional>
#include <string>
#include <variant>

#include "engine/data/Describe.h"
#include "engine/data/Enum.h"
#include "engine/kernel/Event.h"
#include "engine/math/Vector.h"

namespace Plotwright {

enum class GameVariableType { Int, Float, Bool, String, Vector2, Vector3 };
ENUM_NAMES(GameVariableType, Int, Float, Bool, String, Vector2, Vector3)
// The type as lists of variables show it: "<int>".
std::string GetGameVariableTypeDisplayString(GameVariableType type);

// What a value is compared as.
enum class ComparisonType { Number, String, Bool, Vector };
ENUM_NAMES(ComparisonType, Number, String, Bool, Vector)

// One named value of the game's state: a switch, a counter, a remembered text or place. A copy has
// the original's subscribers too.
class GameVariable {
    ENGINE_RECORD(GameVariable)

    using Value = std::variant<std::monostate, float, bool, std::string, engine::Vector3>;

    GameVariable() = default;
    explicit GameVariable(GameVariableType type) : m_variableType(type) {}
    GameVariable(GameVariableType type, int discreteId);

    std::string name;
    bool saveable = false;  // written into the savegame
    bool isDirty = true;    // changed since it was last pushed into the savegame
    // For lists: "Unnamed variable", or "Unnamed variable 3", where the name is blank.
    std::string GetNonEmptyName(std::optional<int> appendIndex = {}) const;

    // --- Id within its set
    int id() const { return m_id; }
    void SetId(int id) { m_id = id; }
    static bool ValidId(int id) { return id != 0 && id != -1; }
    bool TrySetDiscreteId(int id);  // false when the id is invalid
    bool TryAssignId();             // draws one; false when it has one already
    void ResetId() { m_id = DrawId(); }
    static int DrawId();

    // --- Value
    GameVariableType variableType() const { return m_variableType; }
    void SetGameVariableType(GameVariableType type);
    ComparisonType GetComparisonType() const;

    float numValue() const { return m_numValue; }
    bool boolValue() const { return m_boolValue; }
    const std::string& stringValue() const { return m_stringValue; }
    engine::Vector3 vectorValue() const { return m_vectorValue; }
    std::array<int, 3> vectorIntValue() const;  // each part without its fraction
    Value GetValue() const;

    // A value of another kind than the variable's is refused with an error, and so is a number that
    // it can't hold, or that isn't one. With `registerDirty`, a change marks the variable and is
    // announced.
    void SetNumValue(float value, bool registerDirty);
    void AddToNumValue(float value, bool registerDirty);
    void SetBoolValue(bool value, bool registerDirty);
    void SetStringValue(const std::string& value, bool registerDirty);
    void SetVectorValue(engine::Vector3 value, bool registerDirty);
    void SetValue(const Value& value, bool registerDirty);

    // Returns the existing variable with this one's value.
    GameVariable Clone_MergeExisting(const GameVariable& existing) const;
    // A copy without the subscribers.
    GameVariable CloneForSaving() const;
    // True for the same type with the same value. Two missing variables are equal.
    static bool ValuesEqual(const GameVariable* first, const GameVariable* second);

    // --- Announced changes: of any kind; then with the old and the new value. Subscribers leave
    // the variable where it is.
    engine::Event<GameVariable&> ValueUpdated;
    engine::Event<GameVariable&, float, float> NumValueUpdated;
    engine::Event<GameVariable&, bool, bool> BoolValueUpdated;
    engine::Event<GameVariable&, std::string, std::string> StringValueUpdated;
    engine::Event<GameVariable&, engine::Vector3, engine::Vector3> VectorValueUpdated;

private:
    bool Accepts(ComparisonType kind, const std::string& kindName) const;
    bool CanHold(float number) const;
    void ReportRefused(const std::string& what) const;
    template <class T>
    void Announce(const engine::Event<GameVariable&, T, T>& updated, T oldValue, T newValue);

    int m_id = 0;
    GameVariableType m_variableType = GameVariableType::Int;
    // Only the value of the variable's own type has a meaning.
    float m_numValue = 0;  // always whole in an Int
    bool m_boolValue = false;
    std::string m_stringValue;
    engine::Vector3 m_vectorValue;
};

// The value as texts show it; an empty text for no value.
std::string ValueText(const GameVariable::Value& value);

}  // namespace Plotwright
