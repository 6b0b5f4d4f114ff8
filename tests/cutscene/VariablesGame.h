#pragma once

#include "TestGame.h"
#include "cutscene/variables/GameVariablesManager.h"

// A game with the managers that game variables need, and the set "Global": gold and tmp as in any
// game, and one variable of each other type.
class VariablesGame : public TestGame {
public:
    VariablesGame() {
        WriteContent("variables/Global.json", R"({"class": "VariableTable", "id": 12, "variables": {
            "gold": {"at": 0, "id": 34, "value": 10},
            "tmp": {"at": 1, "value": 1, "saveable": false},
            "luck": {"at": 3, "value": 0.5},
            "isOpen": {"at": 4, "value": true},
            "name": {"at": 5, "value": "Bob"},
            "place": {"at": 6, "value": [1.5, -2.5, 3]}
        }})");
        Load("Managers", R"([{"name": "Root", "GameManagementController": {},
                              "RPGSavegameDataManager": {"enabled": false}, "GameVariablesManager": {}, "SystemDatabase": {}}])");
        Load("Map", R"([{"name": "Variables", "children": [
            {"name": "Global", "GameVariableSet": {"table": "variables/Global.json"}}]}])");
    }

    Plotwright::GameVariablesManager& Manager() {
        return *Plotwright::GameVariablesManager::Instance();
    }
    Plotwright::GameVariableSet& Global() { return *Manager().TryFindGameVariableSet(12); }
    Plotwright::GameVariable& operator[](std::string_view name) {
        return *Global().data().GetGameVariableByName(name);
    }
};
