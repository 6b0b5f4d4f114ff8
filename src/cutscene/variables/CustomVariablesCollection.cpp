/*
 * Holds a list of custom variables and finds them by kind or by name. The lookups return pointers
 * into customVariables, not copies, so adding, erasing or reading variables can make earlier
 * results invalid. Names are compared exactly, with their "$", and when two variables share a name
 * the earlier one is found.
 */
#include "cutscene/variables/CustomVariablesCollection.h"

#include <algorithm>

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(CustomVariablesCollection, customVariables)

CustomVariablesCollection::List CustomVariablesCollection::GetCustomExpressionVariablesOfType(
    ComparisonType comparisonType) const {
    List list;
    for (const CustomExpressionVariable& variable : customVariables)
        if (variable.comparisonType == comparisonType) list.push_back(&variable);
    return list;
}

const CustomExpressionVariable* CustomVariablesCollection::GetCustomExpressionVariable(
    std::string_view name) const {
    auto found = std::ranges::find(customVariables, name, &CustomExpressionVariable::varRefName);
    return found == customVariables.end() ? nullptr : &*found;
}

const CustomExpressionVariable* CustomVariablesCollection::GetCustomExpressionVariable(
    std::string_view name, ComparisonType kind) const {
    // Name and kind must match on the same variable, so a namesake of another kind is passed over.
    for (const CustomExpressionVariable& variable : customVariables)
        if (variable.varRefName == name && variable.comparisonType == kind) return &variable;
    return nullptr;
}

void CustomVariablesCollection::ClearVariablesOfType(ComparisonType comparisonType) {
    std::erase_if(customVariables,
                  [=](auto& variable) { return variable.comparisonType == comparisonType; });
}

std::vector<std::string> CustomVariablesCollection::GetAvailVariableNames(
    const SupportedGameVariableTypes& types) const {
    std::vector<std::string> names;
    // A temporary GameVariable tells which kind each supported type has. The break lists a
    // variable once even when several of the types share its kind.
    for (const CustomExpressionVariable& variable : customVariables)
        for (GameVariableType type : types.GetSupportedTypes())
            if (GameVariable(type).GetComparisonType() == variable.comparisonType) {
                names.push_back(variable.GetValidatedName());
                break;
            }
    return names;
}

void CustomVariablesCollection::ReadFrom(const engine::Json& from, engine::References& references) {
    // A bare JSON list is taken as the variables themselves; anything else is read field by field.
    if (from.IsList())
        engine::TypeOf<decltype(customVariables)>().Read(from, &customVariables, references);
    else
        ClassInfo().ReadFields(from, this, references);
}

}  // namespace Plotwright
