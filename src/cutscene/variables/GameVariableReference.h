#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "cutscene/variables/SupportedGameVariableTypes.h"
#include "cutscene/variables/VariableScope.h"

namespace Plotwright {

class GameVariableSet;

// Names a game variable by the ids of its set and its own. It finds the variable when asked and
// remembers where. An authored file writes "Global.gold", also where that set isn't loaded, or
// "self.A" for a variable of whoever asks: the object on which the running graph stands.
class GameVariableReference {
    ENGINE_RECORD(GameVariableReference)

    GameVariableReference() = default;
    explicit GameVariableReference(SupportedGameVariableTypes supportedTypes)
        : supportedTypesInfo(supportedTypes) {}
    GameVariableReference(int dataId, int variableId,
                          SupportedGameVariableTypes supportedTypes = {})
        : dataId(dataId), variableId(variableId), supportedTypesInfo(supportedTypes) {}

    // The variable that "Global.gold" names; one that leads nowhere, with an error, when there is
    // no such variable.
    static GameVariableReference FromName(std::string_view setAndName, std::string& error);

    int dataId = 0;                // of the set; 0 and -1 mean none, here and below
    int variableId = 0;            // within the set
    std::string selfVariableName;  // "A" for "self.A", which has no ids
    SupportedGameVariableTypes supportedTypesInfo;

    // None when there is no such set at the moment.
    GameVariableSet* gameVariableSet(const VariableScope& scope = {}) const;
    // None when the set isn't there; an error when the set lacks it. The pointer lasts until the
    // set's list changes. Commands pass their context.
    GameVariable* gameVariable(const VariableScope& scope = {}) const;
    // The same variable by its ids, for whoever looks at it later.
    GameVariableReference WithIds(const VariableScope& scope) const;

    bool IsNone() const;  // nobody has said which
    // Of the variable, as far as a table tells.
    std::optional<ComparisonType> KnownKind() const;
    bool InvalidTypeFound() const;  // it leads to a variable of a type that it doesn't accept
    // Both lead to the same variable.
    bool EqualDataPath(const GameVariableReference& other) const {
        return dataId == other.dataId && variableId == other.variableId;
    }

    // --- For messages: the names of what it led to last.
    mutable std::string cachedDataName;  // of the set's object
    mutable std::string cachedPathName;  // its path, in quotes
    mutable std::string cachedVarName;
    std::string ToString() const;
    std::string GetCurDisplayString() const;
    std::string GetPathDisplayString() const;

    void ReadFrom(const engine::Json& from, engine::References& references);

private:
    mutable engine::Ref<GameVariableSet> m_cachedGameVariableSet;
    mutable int m_cachedSetInstanceId = 0;
    mutable int m_cachedGameVariableIndex = -1;
};

}  // namespace Plotwright
