/*
 * Takes a set of game variables through its life in a scene. On waking it takes its variables from
 * the table and keeps a copy for later resets; when enabled it gets an id if it has none and
 * reports to GameVariablesManager. The first frame pulls saved values and writes the result back,
 * and destruction writes the values once more before the set is removed. Whatever replaces or
 * extends the list of variables has to call ListenToVariables afterwards, or changes are no longer
 * passed on.
 */
#include "cutscene/variables/GameVariableSet.h"

#include <algorithm>

#include "core/managers/GameManager.h"
#include "cutscene/variables/GameVariablesManager.h"
#include "cutscene/variables/VariableTable.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/SceneObject.h"

namespace Plotwright {

ENGINE_FIELDS(GameVariableSet, table, m_data, staticId, m_id, loadGhostVariables, disableSaving,
              disableLoading, displaySortPriority)

void GameVariableSet::WakeStep() {
    // Variables and an id given on the object itself take precedence over those of the table.
    if (table && m_data.gameVariables().empty()) m_data = table->data();
    if (table && !GameVariable::ValidId(m_id)) m_id = table->id;
    // Must follow the copy from the table, or a reset would bring back an empty list.
    m_backupData = m_data;
}

void GameVariableSet::EnableStep() {
    // The manager refuses a set without a valid id, so one is drawn before the set is added.
    if (!GameVariable::ValidId(id())) ResetId();
    GameVariablesManager::Instance()->AddSetInstance(this);
    ListenToVariables();
}

// The set stays with the manager while disabled; only DestroyStep takes it out.
void GameVariableSet::DisableStep() { ListenToVariables(); }

void GameVariableSet::FirstFrameStep() {
    // The manager may have run the start already, when a savegame was prepared before this frame.
    if (!m_startHasRun) RunStart();
}

void GameVariableSet::DestroyStep() {
    if (!GameVariablesManager::HasInstance() || GameManager::IsQuitting()) return;
    GameVariablesManager* manager = GameVariablesManager::Instance();
    // Its values may be of the game that was left, while the record is that of the next one.
    if (m_startHasRun && !m_isOfAnotherGame) manager->PushGameVariableData(*this, true);
    manager->RemoveSetInstance(this);
}

void GameVariableSet::RunStart() {
    GameVariablesManager* manager = GameVariablesManager::Instance();
    // Pulling comes first: a push before it would overwrite the saved values with the authored
    // ones.
    manager->TryPullGameVariableData(*this);
    manager->PushGameVariableData(*this, true);
    m_startHasRun = true;
}

void GameVariableSet::ListenToVariables() {
    for (GameVariable& variable : m_data.gameVariables()) {
        // Unsubscribing first keeps it at one subscription per variable, however often this runs.
        variable.ValueUpdated.Unsubscribe(this);
        if (IsActiveAndEnabled())
            variable.ValueUpdated.Subscribe(this, &GameVariableSet::OnValueUpdated);
    }
}

void GameVariableSet::ResetId() {
    // An authored id would hide the drawn one, since id() prefers it.
    m_id = 0;
    m_drawnId = GameVariable::DrawId();
}

bool GameVariableSet::TrySetDiscreteId(int setId) {
    if (GameVariable::ValidId(setId)) m_id = setId;
    return GameVariable::ValidId(setId);
}

GameVariable* GameVariableSet::FindVariable(int variableId) {
    // An id not asked for before starts at -1, which leads to no variable and so to the search
    // below. The place found is written through the reference into the map, and a place that has
    // gone stale is noticed by its id.
    int& place = m_places.try_emplace(variableId, -1).first->second;
    GameVariable* known = m_data.GetGameVariableAtIndex(place);
    if (known && known->id() == variableId) return known;
    place = m_data.GetGameVariableIndex(variableId);
    return m_data.GetGameVariableAtIndex(place);
}

GameVariableSet* GameVariableSet::OfSelf(const VariableScope& scope) {
    GameVariableSet* set =
        scope.self ? scope.self->GetComponentInParents<GameVariableSet>() : nullptr;
    if (!set)
        engine::LogError(scope.self ? "\"self\" has no GameVariableSet"
                                    : "\"self\" means nothing here: nobody said who asks",
                         scope.self);
    return set;
}

GameVariable* GameVariableSet::FindOfSelf(const VariableScope& scope, std::string_view name) {
    GameVariableSet* set = OfSelf(scope);
    GameVariable* variable = set ? set->data().GetGameVariableByName(name) : nullptr;
    if (set && !variable)
        engine::LogError("there is no variable \"self." + std::string(name) + "\"", set);
    return variable;
}

void GameVariableSet::ResetGameVariablesData() {
    if (!m_backupData)
        return engine::LogError(
            "Couldn't reset GameVariablesData. backupData is null and not yet been assigned", this);
    // Works on a copy, which leaves the backup intact for the next reset and m_data in place while
    // FindVariable still reads from it. Variables that came only from a savegame aren't in the
    // backup and are gone afterwards.
    GameVariablesData restored = *m_backupData;
    for (GameVariable& variable : restored.gameVariables())
        if (const GameVariable* current = FindVariable(variable.id()))
            variable = variable.Clone_MergeExisting(*current);
    m_data = std::move(restored);
    ListenToVariables();
}

std::string GameVariableSet::GetFormattedPath() const { return "\"" + Owner()->Path() + "\""; }

std::vector<std::string> GameVariableSet::GetPopupOptions(
    const SupportedGameVariableTypes& supportedTypes, bool allowPathDisplay) const {
    std::string path = GetFormattedPath();
    // The label uses '/' to separate the set from its variable, so the path inside it must not
    // contain any.
    std::ranges::replace(path, '/', '.');
    std::vector<std::string> options;
    for (const GameVariable& variable : m_data.gameVariables()) {
        GameVariableType type = variable.variableType();
        options.push_back(!supportedTypes.TypeIsSupported(type)
                              ? ""
                              : Name() + (allowPathDisplay ? " (" + path + ")" : "") + "/" +
                                    GetGameVariableTypeDisplayString(type) + " " + variable.name);
    }
    return options;
}

}  // namespace Plotwright
