/*
 * Keeps track of the loaded variable sets by id and carries their values to and from the current
 * savegame. Sets add themselves when enabled and are removed when destroyed, and their updates are
 * passed on through one event. Before a save the values of all tracked sets are pushed into the
 * record; after a load each set is first reset and then given what the record holds. A mark on
 * each set tells whether its values still belong to an earlier game.
 */
#include "cutscene/variables/GameVariablesManager.h"

#include "core/saving/SavegameDataManager.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/SceneObject.h"

namespace Plotwright {

ENGINE_FIELDS(GameVariablesManager)

void GameVariablesManager::EnableStep() {
    SavegameDataManager* savegame = SavegameDataManager::Instance();
    savegame->PrepareCurSaveData.Subscribe(this, &GameVariablesManager::OnPrepareCurSaveData);
    savegame->DataSaved.Subscribe(this, &GameVariablesManager::OnDataSaved);
    savegame->NewGamePrepared.Subscribe(this, &GameVariablesManager::OnNewGamePrepared);
    savegame->LoadGamePrepared.Subscribe(this, &GameVariablesManager::OnLoadGamePrepared);
}

void GameVariablesManager::DisableStep() {
    if (!SavegameDataManager::HasInstance()) return;  // the game quits
    SavegameDataManager* savegame = SavegameDataManager::Instance();
    savegame->PrepareCurSaveData.Unsubscribe(this);
    savegame->DataSaved.Unsubscribe(this);
    savegame->NewGamePrepared.Unsubscribe(this);
    savegame->LoadGamePrepared.Unsubscribe(this);
}

// --- Sets

GameVariableSet* GameVariablesManager::TryFindGameVariableSet(int dataId) const {
    auto found = m_trackedSets.find(dataId);
    // An entry can outlast its set, so the result may be null even for a known id.
    return found == m_trackedSets.end() ? nullptr : found->second.Get();
}

GameVariableSet* GameVariablesManager::GetGameVariableSetFromPath(
    std::string_view hierarchyPath) const {
    for (auto& [id, set] : m_trackedSets)
        if (set && set->Owner()->Path() == hierarchyPath) return set;
    return nullptr;
}

void GameVariablesManager::AddSetInstance(GameVariableSet* set) {
    if (!set)
        return engine::LogError(
            "Can't AddDataInstance of GameVariableSet for tracking. GameVariableSet parameter is "
            "null!");
    if (!GameVariable::ValidId(set->id()))
        return engine::LogError(
            "Can't AddDataInstance of GameVariableSet for tracking. GameVariableSet data has an "
            "invalid id: " +
                std::to_string(set->id()),
            set);
    // A set reports each time it is enabled, and being tracked already is the normal case then.
    // Returning early avoids a second subscription.
    GameVariableSet* tracked = TryFindGameVariableSet(set->id());
    if (tracked == set) return;
    if (tracked) {
        engine::LogError(
            "GameVariablesData sets; found a duplicate set id that is already loaded as part of a "
            "different GameVariableSet. Overwriting old instance already in Dictionary. id: " +
                std::to_string(set->id()),
            set);
        // Has to happen before the new set takes the place, because RemoveSetInstance does nothing
        // for a set that its id no longer leads to. The old set would then keep its subscription
        // here.
        RemoveSetInstance(tracked);
    }
    m_trackedSets[set->id()] = set;
    // Lets listeners follow every tracked set through the manager, without knowing the sets.
    set->SetUpdated.Subscribe(this, [this](GameVariableSet& updated, GameVariable& variable) {
        GameVariableUpdated.Raise(updated, variable);
    });
}

void GameVariablesManager::RemoveSetInstance(GameVariableSet* set) {
    // Its id may be tracked for a newer set.
    if (TryFindGameVariableSet(set->id()) != set) return;
    m_trackedSets.erase(set->id());
    set->SetUpdated.Unsubscribe(this);
}

// --- The current savegame

void GameVariablesManager::PushAllGameVariableData() {
    for (auto& [id, set] : m_trackedSets) {
        if (!set) continue;
        // A set that hasn't started yet still has its authored values. RunStart pulls the saved
        // ones before it pushes, where a plain push would overwrite them.
        if (set->m_startHasRun)
            PushGameVariableData(*set, false);
        else
            set->RunStart();
        // The values are now in the record of the current game, so DestroyStep may push them
        // again.
        set->m_isOfAnotherGame = false;
    }
    SavegameDataManager::Instance()->SetDirty(true);
}

void GameVariablesManager::PushGameVariableData(GameVariableSet& set, bool runDataUpdatedAction) {
    if (set.disableSaving) return;
    SavegameDataManager* savegame = SavegameDataManager::Instance();
    auto& saved = savegame->curSavegameData().gameVariablesData;
    // An existing entry is merged into and not replaced, so saved variables that the set no longer
    // has survive. A variable that the entry lacks is appended. For example, an entry with ids 1
    // and 2 and a set with 2 and 3 give 1, 2 and 3, with the last two from the set.
    if (GameVariablesData* entry = saved.TryGetValue(set.id())) {
        for (const GameVariable& variable : set.data().gameVariables())
            if (variable.saveable &&
                !entry->ReplaceGameVariableAtId(variable.id(), variable.CloneForSaving()))
                entry->gameVariables().push_back(variable.CloneForSaving());
    } else {
        // The first push for this id stores the saveable variables as a new entry.
        saved.Add(set.id(), set.data().CloneOnlySaveable());
    }
    set.data().UndirtyVariables();
    savegame->SetDirty(runDataUpdatedAction);
}

bool GameVariablesManager::TryPullGameVariableData(GameVariableSet& set) {
    if (set.disableLoading) return false;
    auto& allSaved = SavegameDataManager::Instance()->curSavegameData().gameVariablesData;
    const GameVariablesData* entry = allSaved.TryGetValue(set.id());
    if (!entry) return false;
    for (const GameVariable& saved : entry->gameVariables()) {
        // A saved value is ignored when the set has the variable but no longer marks it as
        // saveable. One that the set lacks altogether is added to it if loadGhostVariables allows
        // that.
        GameVariable* variable = set.FindVariable(saved.id());
        if (variable && variable->saveable)
            *variable = saved.Clone_MergeExisting(*variable);
        else if (!variable && set.loadGhostVariables)
            set.data().gameVariables().push_back(saved);
    }
    // Variables were replaced or added above, so the subscriptions are renewed, and before the
    // event, so that changes made by its listeners are announced too.
    set.ListenToVariables();
    set.DataPulled.Raise();
    return true;
}

void GameVariablesManager::ResetAllGameVariablesData() {
    for (auto& [id, set] : m_trackedSets) {
        if (!set) continue;
        set->ResetGameVariablesData();
        // Until the next full push, DestroyStep won't write these values, so that a scene being
        // left can't spoil the record of the new game.
        set->m_isOfAnotherGame = true;
    }
}

void GameVariablesManager::OnLoadGamePrepared() {
    // Without the reset, variables that the loaded record doesn't mention would keep the values of
    // the game just left.
    ResetAllGameVariablesData();
    for (auto& [id, set] : m_trackedSets)
        if (set) TryPullGameVariableData(*set);
    // Raised after all sets are done, so that a listener may read variables of several sets.
    GameVariablesDataLoaded->Raise();
}

void GameVariablesManager::OnDataSaved(bool success, int) {
    if (!success) return;
    for (auto [id, data] : SavegameDataManager::Instance()->curSavegameData().gameVariablesData)
        data.UndirtyVariables();
}

bool GameVariablesManager::TryRemoveGameVariableFromCurSavegameData(int dataId, int variableId) {
    // Touches only the record. A live set that still has the variable as saveable adds it again
    // with its next push.
    auto& saved = SavegameDataManager::Instance()->curSavegameData().gameVariablesData;
    GameVariablesData* entry = saved.TryGetValue(dataId);
    return entry && entry->RemoveGameVariableAtId(variableId);
}

}  // namespace Plotwright
