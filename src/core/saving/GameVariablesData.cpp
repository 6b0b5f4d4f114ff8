/*
 * Keeps the variables in a plain list and searches it from the front, so of duplicates the first
 * wins. Lookups by id go through the index, and replacing and removing build on them. For the
 * savegame, the saveable variables are cloned into a separate list.
 */
#include "core/saving/GameVariablesData.h"

#include <algorithm>

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(GameVariablesData, m_gameVariables)

int GameVariablesData::GetGameVariableIndex(int id) const {
    // A variable without an id holds 0, so without this check a search for 0 would find it.
    if (!GameVariable::ValidId(id)) return -1;
    auto found = std::ranges::find(m_gameVariables, id, &GameVariable::id);
    return found == m_gameVariables.end() ? -1 : static_cast<int>(found - m_gameVariables.begin());
}

// Compares addresses, not contents: a copy of a listed variable gives -1, and so does null.
int GameVariablesData::GetGameVariableIndex(const GameVariable* variable) const {
    for (size_t i = 0; i < m_gameVariables.size(); ++i)
        if (&m_gameVariables[i] == variable) return static_cast<int>(i);
    return -1;
}

GameVariable* GameVariablesData::GetGameVariableAtIndex(int index) {
    bool isThere = index >= 0 && index < static_cast<int>(m_gameVariables.size());
    return isThere ? &m_gameVariables[static_cast<size_t>(index)] : nullptr;
}

GameVariable* GameVariablesData::GetGameVariableById(int id) {
    return GetGameVariableAtIndex(GetGameVariableIndex(id));
}

GameVariable* GameVariablesData::GetGameVariableByName(std::string_view name) {
    auto found = std::ranges::find(m_gameVariables, name, &GameVariable::name);
    return found == m_gameVariables.end() ? nullptr : &*found;
}

const GameVariable* GameVariablesData::GetGameVariableById(int id) const {
    // The cast only reaches the other overload, which changes nothing, and the result is const
    // again.
    return const_cast<GameVariablesData*>(this)->GetGameVariableById(id);
}

const GameVariable* GameVariablesData::GetGameVariableByName(std::string_view name) const {
    return const_cast<GameVariablesData*>(this)->GetGameVariableByName(name);
}

// The id is replaced as well: if 7 is replaced by a variable with id 9, it is found under 9 from
// then on.
bool GameVariablesData::ReplaceGameVariableAtId(int id, GameVariable replacement) {
    GameVariable* variable = GetGameVariableById(id);
    if (variable) *variable = std::move(replacement);
    return variable;
}

bool GameVariablesData::RemoveGameVariableAtId(int id) {
    int index = GetGameVariableIndex(id);
    // Later variables move up one place, so pointers and indices to them no longer fit.
    if (index >= 0) m_gameVariables.erase(m_gameVariables.begin() + index);
    return index >= 0;
}

void GameVariablesData::UndirtyVariables() {
    for (GameVariable& variable : m_gameVariables) variable.isDirty = false;
}

// The clones keep their order and their dirty flags, but an index here may differ from the one in
// the full list.
GameVariablesData GameVariablesData::CloneOnlySaveable() const {
    GameVariablesData clone;
    for (const GameVariable& variable : m_gameVariables)
        if (variable.saveable) clone.m_gameVariables.push_back(variable.CloneForSaving());
    return clone;
}

}  // namespace Plotwright
