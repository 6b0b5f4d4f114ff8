#pragma once

#include <string>
#include <vector>

#include "core/containers/SDictionary.h"
#include "database/records/RecordId.h"
#include "engine/data/Describe.h"

namespace Plotwright {

// What the buttons that a player presses during a combo turn into.
//
//     {"singleButtonSkills": {"Up": "Spark", "Down": "Hot wax"},
//      "multiInputSkills": [{"buttonInputs": ["Up", "Up", "Left"], "skillData": "Wildfire"}]}
class SkillComboDataCollection {
    ENGINE_RECORD(SkillComboDataCollection)

    enum class ButtonInput { Up, Left, Down, Right };
    MEMBER_ENUM_NAMES(ButtonInput, Up, Left, Down, Right)

    struct MultiInputSkill {
        ENGINE_RECORD(MultiInputSkill)
        std::vector<ButtonInput> buttonInputs;
        RecordId<Table::Skills> skillDataIndex;
    };

    SDictionary<ButtonInput, RecordId<Table::Skills>> singleButtonSkills;  // each adds one
    std::vector<MultiInputSkill> multiInputSkills;                         // each ends the combo

    // Whether exactly these buttons end the combo, and with which skill; -1 if they don't.
    bool IsCombo(int& skillDataIndex, const std::vector<ButtonInput>& chosenInputs) const;

    // For imports (src/import/): takes in what one line of a skill's notes says of its combos.
    void AddRawDataString(const std::string& rawString);
};

}  // namespace Plotwright
