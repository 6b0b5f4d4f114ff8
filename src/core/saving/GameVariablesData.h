#pragma once

#include <vector>

#include "core/saving/GameVariable.h"

namespace Plotwright {

// The variables of one set, where it is authored and where it is saved. A pointer to a variable
// lasts until the list changes; what has to last longer keeps the id.
class GameVariablesData {
    ENGINE_RECORD(GameVariablesData)

    std::vector<GameVariable>& gameVariables() { return m_gameVariables; }
    const std::vector<GameVariable>& gameVariables() const { return m_gameVariables; }

    // The first that matches, or null.
    GameVariable* GetGameVariableById(int id);
    GameVariable* GetGameVariableByName(std::string_view name);
    GameVariable* GetGameVariableAtIndex(int index);
    const GameVariable* GetGameVariableById(int id) const;
    const GameVariable* GetGameVariableByName(std::string_view name) const;
    // -1 when there is none.
    int GetGameVariableIndex(int id) const;
    int GetGameVariableIndex(const GameVariable* variable) const;

    // False when there is no variable with this id.
    bool ReplaceGameVariableAtId(int id, GameVariable replacement);
    bool RemoveGameVariableAtId(int id);

    void UndirtyVariables();
    GameVariablesData CloneOnlySaveable() const;  // for the savegame

private:
    std::vector<GameVariable> m_gameVariables;
};

}  // namespace Plotwright
