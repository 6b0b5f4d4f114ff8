#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "core/managers/GameManagementBehaviour.h"
#include "cutscene/variables/GameVariableSet.h"
#include "engine/kernel/PerGame.h"

namespace Plotwright {

// A variable that was named as "Global.gold", or as "self.A".
struct NamedVariable {
    std::string selfVariableName;  // "A": which variable it is depends on who asks
    std::string setName;
    int dataId = 0;                          // of its set
    const GameVariable* variable = nullptr;  // none when there is no such variable
};

// Knows the sets of game variables that are loaded, and carries their variables into the savegame
// and back.
class GameVariablesManager : public GameManagementBehaviour<GameVariablesManager> {
    ENGINE_CLASS(GameVariablesManager, engine::Component)

public:
    // --- Sets, by id. Of two with the same id the newer one counts.
    GameVariableSet* TryFindGameVariableSet(int dataId) const;
    GameVariableSet* GetGameVariableSetFromPath(std::string_view hierarchyPath) const;
    void AddSetInstance(GameVariableSet* set);
    void RemoveSetInstance(GameVariableSet* set);
    engine::Event<GameVariableSet&, GameVariable&> GameVariableUpdated;

    // --- The current savegame
    void PushAllGameVariableData();
    void PushGameVariableData(GameVariableSet& set, bool runDataUpdatedAction);
    bool TryPullGameVariableData(GameVariableSet& set);  // false when nothing of it is saved
    void ResetAllGameVariablesData();
    bool TryRemoveGameVariableFromCurSavegameData(int dataId, int variableId);
    // A loaded game's values are in the sets.
    inline static engine::PerGame<engine::Event<>> GameVariablesDataLoaded;

    // --- Tags: GameVariablesManagerTags.cpp. A variable's place in a text, [set id.variable id].
    // People write and read them as [Global.gold], or with the path of the set's object.
    static std::string GetGameVariableLookupString(const GameVariableSet& set, int variableId,
                                                   bool isReadableVariant);
    static GameVariable* LookupGameVariableString(std::string_view lookupString);
    // What "Global.gold" names, also when that set isn't loaded. Here and below `error` says why
    // there is no such variable.
    static NamedVariable FindByName(std::string_view setAndName, std::string& error);
    static std::optional<std::string> ConvertReadableContentsToContents(std::string_view tag,
                                                                        std::string& error);
    static std::optional<std::string> ConvertContentsToReadableContents(std::string_view tag,
                                                                        std::string& error);

private:
    void EnableStep() override;
    void DisableStep() override;
    void OnPrepareCurSaveData() { PushAllGameVariableData(); }
    void OnDataSaved(bool success, int fileIndex);
    void OnNewGamePrepared() { ResetAllGameVariablesData(); }
    void OnLoadGamePrepared();

    std::map<int, engine::Ref<GameVariableSet>> m_trackedSets;
};

}  // namespace Plotwright
