#pragma once

#include "core/saving/GameVariablesData.h"
#include "engine/kernel/Asset.h"

namespace Plotwright {

// The variables of one set, as people write them. The file's name is the set's: what
// variables/Global.json declares is read as "Global.gold".
//
//     {
//         "class": "VariableTable",
//         "id": 174078220,
//         "variables": {
//             "gold": {"at": 0, "value": 10},
//             "wind": {"at": 3, "value": 0.5, "saveable": false}
//         }
//     }
//
// `at` is the place in the set's list. Savegames, graphs and code know a variable by its id or by
// its place, so neither ever changes; a place that is no longer used stays empty. The value's form
// gives the type: 10 an Int, 0.5 a Float, true a Bool, "" a String, [0, 0] a Vector2, [0, 0, 0] a
// Vector3.
class VariableTable : public engine::Asset {
    ENGINE_CLASS(VariableTable, engine::Asset)

public:
    // The table of the set with that name, or none.
    static VariableTable* Find(std::string_view setName);

    int id = 0;
    const GameVariablesData& data() const { return m_data; }

private:
    void ReadJson(const engine::Json& content) override;

    GameVariablesData m_data;
};

}  // namespace Plotwright
