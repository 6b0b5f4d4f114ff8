/*
 * Reaches switches and numbers by their index in two variable sets, and reads the difficulty from
 * two of the switches. Lookups give null when the set is missing, and IsOn takes a missing switch
 * as off.
 */
#include "overworld/rpg/NumberedVariables.h"

#include "cutscene/variables/GameVariablesManager.h"
#include "cutscene/variables/VariableTable.h"
#include "overworld/rpg/RURUrezaUtils.h"

namespace Plotwright {

namespace {

constexpr int painSwitch = 513, painlessSwitch = 523;

GameVariable* Find(int setId, int index) {
    GameVariableSet* set = GameVariablesManager::Instance()->TryFindGameVariableSet(setId);
    return set ? set->data().GetGameVariableAtIndex(index) : nullptr;
}

bool IsOn(int index) {
    const GameVariable* variable = FindSwitch(index);
    return variable && variable->boolValue();
}

}  // namespace

GameVariable* FindSwitch(int index) {
    return Find(RURUrezaUtils::CONDITION_SWITCHES_GVSETID, index);
}
GameVariable* FindNumber(int index) { return Find(RURUrezaUtils::INT_VARIABLES_GVSETID, index); }

std::string ProblemOfNumber(int index) {
    const VariableTable* table = VariableTable::Find("Numbers");
    if (!table) return "";
    const std::vector<GameVariable>& numbers = table->data().gameVariables();
    // A negative index turns into a huge one here, so the size check below reports it too.
    const auto place = static_cast<size_t>(index);
    // A place whose variable has no name counts as empty.
    if (place < numbers.size() && !numbers[place].name.empty()) return "";
    return "variables/Numbers.json has nothing at " + std::to_string(index);
}

Difficulty CurrentDifficulty() {
    // Painless wins if both switches are on; with neither, the difficulty is Normal.
    if (IsOn(painlessSwitch)) return Difficulty::Painless;
    return IsOn(painSwitch) ? Difficulty::Pain : Difficulty::Normal;
}

}  // namespace Plotwright
