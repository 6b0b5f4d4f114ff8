/*
 * Finds the skill that a row of pressed buttons stands for.
 */
#include "database/records/SkillComboDataCollection.h"

#include <algorithm>

#include "core/containers/SDictionaryType.h"

namespace Plotwright {

ENGINE_FIELDS(SkillComboDataCollection, singleButtonSkills, multiInputSkills)
ENGINE_FIELDS(SkillComboDataCollection::MultiInputSkill, buttonInputs, skillDataIndex)

bool SkillComboDataCollection::IsCombo(int& skillDataIndex,
                                       const std::vector<ButtonInput>& chosenInputs) const {
    // Length and order must both match: where Up, Up, Left is listed, Up, Up finds nothing. Of
    // equal entries the first wins.
    auto found = std::ranges::find(multiInputSkills, chosenInputs, &MultiInputSkill::buttonInputs);
    bool isCombo = found != multiInputSkills.end();
    skillDataIndex = isCombo ? found->skillDataIndex.value : -1;
    return isCombo;
}

}  // namespace Plotwright
